import { roleRowPrefab } from '../base/rows/looks';
import { FriendRankListItem } from './FriendRankListItem';

export default roleRowPrefab(FriendRankListItem, 800);
