/*
 * Lays out the panel as one scroll list, named after the field `propListNode`.
 */
import { prefab } from '../../engine';
import { PantryPanel } from './PantryPanel';

export default prefab(PantryPanel, {}, (ui) => [ui.scrollList('propListNode', { size: [500, 292] })]);
