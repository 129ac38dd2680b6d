import { logRowPrefab } from '../../base/rows/looks';
import { GuildLogListItem } from './GuildLogListItem';

export default logRowPrefab(GuildLogListItem, 852, 1);
