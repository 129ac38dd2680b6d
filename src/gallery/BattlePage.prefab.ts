/*
 * Gives the page one empty node, to which `BattlePage` adds its battle component.
 */
import { PAGE } from '../components/kit';
import { prefab } from '../engine';
import { BattlePage } from './BattlePage';

export default prefab(BattlePage, PAGE, (ui) => [ui.node('fieldNode', {})]);
