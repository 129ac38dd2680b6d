/*
 * Shows the recalled players in a scroll list whose rows are RecallRoleListGrid. bindComponent
 * must finish before updateData runs, because it creates the list that updateData fills.
 */
import { BinderForm, binder } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { activityServerData } from '../../data/activityServerData';
import { type Node, register } from '../../engine';
import type { RecallRoleData } from '../../protocols/records';
import { RecallRoleListGrid } from './RecallRoleListGrid';

/** The list of players whom the logged-in player has called back. */
export class RecallRoleListItem extends BinderForm {
  roleScrollViewNode!: Node;
  roleScrollList!: ScrollList<RecallRoleData>;

  async bindComponent(): Promise<void> {
    binder.bindComponent(this);
    this.roleScrollList = await setUpList(this.roleScrollViewNode, RecallRoleListGrid, { itemSpaceY: 5 });
  }

  /**
   * Hands over the whole list from activityServerData, so it can be called again whenever that
   * data changes.
   */
  updateData(): void {
    this.roleScrollList.updateListData(activityServerData.getRecallRoleDataList());
  }
}
register('RecallRoleListItem', RecallRoleListItem);
