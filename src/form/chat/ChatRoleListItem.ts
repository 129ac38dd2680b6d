/*
 * Shows one player as a row that can be tapped. A tap hands the row and the player's record to
 * `callBack`.
 */
import { onTap } from '../../components/base';
import { register } from '../../engine';
import type { RoomRoleData } from '../../protocols/records';
import { RoleRow } from '../base/rows/RoleRow';
import { rowLookOf } from './roleRecords';

/** A player in the list of a `RolePicker`. */
export class ChatRoleListItem extends RoleRow<RoomRoleData> {
  override updateItem(role: RoomRoleData, index: number): Promise<void> {
    super.updateItem(role, index);
    onTap(this.node, () => this.callBack?.(this, role));
    // The promise of `showRole` is passed on, so a caller can wait for it.
    return this.showRole(rowLookOf(role));
  }
}
register('ChatRoleListItem', ChatRoleListItem);
