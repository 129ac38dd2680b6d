/*
 * Builds the map row entirely from the layout and parts in `./kit`.
 */
import { prefab } from '../../engine';
import { EditorMapListItem } from './EditorMapListItem';
import { ROW, rowParts } from './kit';

export default prefab(EditorMapListItem, ROW, rowParts);
