/*
 * Draws the selected pin over the plain one; it stays hidden until the marker is selected.
 */
import { prefab } from '../../engine';
import { EditorEnemyFrameItem } from './EditorEnemyFrameItem';
import { editorPicture } from './kit';

export default prefab(EditorEnemyFrameItem, { size: [16, 26] }, (ui) => [
  ui.plain({ sprite: editorPicture('pin') }),
  ui.node('selectStatusNode', { sprite: editorPicture('pin_on'), active: false }),
]);
