/*
 * Takes size and parts unchanged from the shared row look.
 */
import { prefab } from '../../engine';
import { EditorComboBoxItem } from './EditorComboBoxItem';
import { ROW, rowParts } from './kit/rowLook';

export default prefab(EditorComboBoxItem, ROW, rowParts);
