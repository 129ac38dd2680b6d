/*
 * Gives the log's lines the shared look of log rows.
 */
import { logRowPrefab } from '../../base/rows/look';
import { GuildLogListItem } from './GuildLogListItem';

export default logRowPrefab(GuildLogListItem, 852, 1);
