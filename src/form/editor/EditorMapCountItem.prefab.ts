/*
 * Lays out a row 288 wide, the caption at its left end and the count at its right; updateItem
 * replaces the sample caption.
 */
import { LEFT, RIGHT } from '../../components/kit';
import { prefab } from '../../engine';
import { EditorMapCountItem } from './EditorMapCountItem';
import { CAPTION, VALUE } from './kit';

export default prefab(EditorMapCountItem, { size: [288, 28] }, (ui) => [
  ui.label('mapCountText', { ...CAPTION, ...LEFT, text: '普通关卡数量:', maxWidth: 230, at: [-144, 0] }),
  ui.label('mapCountLabel', { ...VALUE, ...RIGHT, at: [144, 0] }),
]);
