/*
 * Draws one search result, opens the player's details on a tap and lets him be added as a friend.
 * updateItem fills the whole row, while refreshItem settles only whether the add button is shown,
 * so it can run again alone when the friend data changes.
 */
import { onTap, setShown } from '../../components/base';
import { formMgr } from '../../core/formMgr';
import { accountServerData } from '../../data/accountServerData';
import { roleServerData } from '../../data/roleServerData';
import { FRIEND_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { onRequest } from '../../dialog/request';
import { type Button, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { RoomRoleData } from '../../protocols/records';
import { RoleRow } from '../base/rows/RoleRow';
import { rowLookOf } from '../chat/roleRecords';

/** A player whom the search has found. */
export class FriendSearchListItem extends RoleRow<RoomRoleData> {
  /** The whole row except for its button. */
  infoNode!: Node;
  addFriendBtn!: Button;

  override updateItem(role: RoomRoleData, index: number): Promise<void> {
    super.updateItem(role, index);
    const { uin, equipIds } = role;
    const group = accountServerData.getCurrentGroup();
    // Bound to the info area and not to the row, so that the add button keeps a tap of its own.
    onTap(this.infoNode, () => formMgr.openFormPath(FormPath.ROLE_INFO_FORM, uin));
    this.refreshItem(role);
    onRequest(
      this.addFriendBtn,
      () => (group ? logicClient.ApiAddFriendData(uin, FRIEND_TYPE.WHITE, group.logicGroupId) : undefined),
      { as: 'toast', granted: () => baseTips.openView('添加好友成功') },
    );
    // Later keys win in the spread, so isOnline is cleared whatever rowLookOf gave.
    return this.showRole({ ...rowLookOf(role), equipIds, isOnline: undefined });
  }

  override refreshItem({ uin }: RoomRoleData): void {
    // The button is hidden for the player himself and for anybody who already has a friend record.
    const isOther = uin !== roleServerData.getCurrentUin();
    setShown(isOther && !roleServerData.getFriendDataByUin(uin), this.addFriendBtn);
  }
}
register('FriendSearchListItem', FriendSearchListItem);
