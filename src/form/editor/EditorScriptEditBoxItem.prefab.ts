/*
 * Lays out one script parameter: a caption in the left half of the row and its text box in the
 * right half.
 */
import { RIGHT } from '../../components/kit';
import { prefab } from '../../engine';
import { EditorScriptEditBoxItem } from './EditorScriptEditBoxItem';
import { CAPTION, inputBox, ROW_STEP } from './kit';

export default prefab(EditorScriptEditBoxItem, { size: [250, ROW_STEP] }, (ui) => [
  ui.label('editorItemText', { ...CAPTION, ...RIGHT, maxWidth: 122, at: [-2, 0] }),
  inputBox(ui, 'editorItemEditBox', { width: 120, at: [64, 0] }),
]);
