/*
 * Lays out a model's row: the common row parts and a dot of 10 by 10, 8 from the right edge.
 */
import { prefab } from '../../engine';
import { EditorModelListItem } from './EditorModelListItem';
import { editorPicture, ROW, rowParts } from './kit';

export default prefab(EditorModelListItem, ROW, (ui) => [
  ...rowParts(ui),
  ui.node('modelStatusNode', { sprite: editorPicture('in_use'), size: [10, 10], widget: { right: 8 } }),
]);
