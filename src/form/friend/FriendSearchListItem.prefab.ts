/*
 * Builds the result row: an info area over the full width, then the add button near its right end.
 */
import { button } from '../../components/kit';
import { roleRowPrefab } from '../base/rows/look';
import { FriendSearchListItem } from './FriendSearchListItem';

export default roleRowPrefab(FriendSearchListItem, 800, (ui) => [
  ui.node('infoNode', { size: [800, 80] }),
  button(ui, 'addFriendBtn', { text: '添加', kind: 'secondary', at: [310, 0] }),
]);
