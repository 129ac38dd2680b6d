import { roleRowPrefab } from '../base/rows/looks';
import { FriendListItem } from './FriendListItem';

export default roleRowPrefab(FriendListItem, 400);
