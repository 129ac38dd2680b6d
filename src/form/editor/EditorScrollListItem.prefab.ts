/*
 * Lays out a list row from the common row parts alone.
 */
import { prefab } from '../../engine';
import { EditorScrollListItem } from './EditorScrollListItem';
import { ROW, rowParts } from './kit/rowLook';

export default prefab(EditorScrollListItem, ROW, rowParts);
