/*
 * Draws one player of the friend list and reports a tap on him to the owner of the list.
 */
import { onTap } from '../../components/base';
import { register } from '../../engine';
import type { FriendData } from '../../protocols/records';
import { RoleRow } from '../base/rows/RoleRow';
import { roleOfFriend, rowLookOf } from '../chat/roleRecords';

/** A friend, or somebody on the black list. */
export class FriendListItem extends RoleRow<FriendData> {
  override updateItem(friend: FriendData, index: number): Promise<void> {
    super.updateItem(friend, index);
    // Bound anew on each update, because the handler holds the friend it was made for. A list set
    // up without a callback, such as the ranking, simply ignores the tap.
    onTap(this.node, () => this.callBack?.(this, friend));
    return this.showRole(rowLookOf(roleOfFriend(friend)));
  }
}
register('FriendListItem', FriendListItem);
