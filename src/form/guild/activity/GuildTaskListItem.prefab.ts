/*
 * Builds the row of a guild task from the shared goal layout.
 */
import { goalRowPrefab } from '../../task/look';
import { GuildTaskListItem } from './GuildTaskListItem';

export default goalRowPrefab(GuildTaskListItem);
