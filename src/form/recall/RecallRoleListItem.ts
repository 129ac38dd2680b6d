import { BinderForm, binder } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { activityServerData } from '../../data/activityServerData';
import { type Label, type Node, register } from '../../engine';
import type { RecallRoleData } from '../../protocols/records';
import { RecallRoleListGrid } from './RecallRoleListGrid';

/** Those whom the player has called back. */
export class RecallRoleListItem extends BinderForm {
  hintLabel: Label | null = null;
  roleScrollViewNode: Node | null = null;
  roleScrollList: ScrollList<RecallRoleData> | null = null;

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    this.roleScrollList = await setUpList(this.roleScrollViewNode, RecallRoleListGrid, { itemSpaceY: 5 });
  }

  updateData(): void {
    const invitees = activityServerData.getRecallRoleDataList();
    this.hintLabel!.text = invitees.length ? '' : '分享自己的游戏ID给你的好友,对方在厨灶守城回归中绑定即可。';
    this.roleScrollList!.updateListData(invitees);
  }
}
register('RecallRoleListItem', RecallRoleListItem);
