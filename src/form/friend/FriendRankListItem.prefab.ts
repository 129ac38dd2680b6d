/*
 * Builds the ranking row 800 wide, twice the width of a friend row.
 */
import { roleRowPrefab } from '../base/rows/look';
import { FriendRankListItem } from './FriendRankListItem';

export default roleRowPrefab(FriendRankListItem, 800);
