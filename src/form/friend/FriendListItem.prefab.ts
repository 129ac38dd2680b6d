/*
 * Builds the friend row 400 wide, so two columns and their gap of 4 take 804.
 */
import { roleRowPrefab } from '../base/rows/look';
import { FriendListItem } from './FriendListItem';

export default roleRowPrefab(FriendListItem, 400);
