/*
 * Builds the row for an action from the editor's common row parts.
 */
import { prefab } from '../../engine';
import { EditorActionListItem } from './EditorActionListItem';
import { ROW, rowParts } from './kit';

export default prefab(EditorActionListItem, ROW, rowParts);
