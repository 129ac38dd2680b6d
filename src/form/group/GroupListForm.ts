/*
 * Runs two linked lists. A tap on an area changes the selection and refills the list of groups; a
 * tap on a group stores its id, refreshes the welcome form and closes this one. The selected area
 * is the state that links them: it is set on opening and on each tap on an area, and
 * `updateGroupList` reads it together with the tapped index. Both lists must be set up by
 * `loadForm` before `initForm` fills them.
 */
import { BaseForm } from '../../components/base';
import { type ScrollList, type ScrollListItem, setUpList } from '../../components/list';
import { formMgr } from '../../core/formMgr';
import { TimeUtil } from '../../core/timeUtil';
import { type AreaGroup, accountServerData } from '../../data/accountServerData';
import { FormPath, SELECT_STATUS } from '../../define/client';
import { type Button, type Node, register } from '../../engine';
import type { RoleGroupData } from '../../protocols/records';
import type { WelcomeForm } from '../welcome/WelcomeForm';
import { AreaListItem } from './AreaListItem';
import { GroupListItem } from './GroupListItem';

/** A visit to a group counts as recent for this many days. */
const RECENT_DAYS = 15;

/** Lets the player choose a server group: areas on the left, the groups of the chosen area on the right. */
export class GroupListForm extends BaseForm {
  static override prefabPath = FormPath.GROUP_LIST_FORM;

  closeBtn!: Button;
  groupScrollViewNode!: Node;
  areaScrollViewNode!: Node;
  groupScrollList!: ScrollList<RoleGroupData>;
  areaScrollList!: ScrollList<AreaGroup>;
  /**
   * Null when there are no areas, and after a tap on the selected area, which unselects it.
   */
  selectAreaGroupOpen: AreaGroup | null = null;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    this.groupScrollList = await setUpList(this.groupScrollViewNode, GroupListItem, {
      colCount: 2,
      itemSpaceX: 12,
      itemSpaceY: 8,
      callBack: (cell, group) => this.onClickGroupItemEvent(cell, group),
    });
    this.areaScrollList = await setUpList(this.areaScrollViewNode, AreaListItem, {
      itemSpaceY: 7,
      callBack: (cell, area, select: boolean) => this.onClickAreaItemEvent(cell, area, select),
    });
  }

  override initForm(): void {
    const areas = accountServerData.getAreaGroupOpenList();
    this.areaScrollList.updateListData(areas);
    this.selectAreaGroupOpen = areas[0] ?? null;
    // The status is set after the list is filled, because `AreaListItem.updateItem` switches the
    // highlight off.
    this.areaScrollList.updateItemStatus(this.selectAreaGroupOpen, SELECT_STATUS.SELECT);
    this.updateGroupList(0);
  }

  /**
   * Shows the selected area's groups. For the first area, or without any, it shows the groups that were visited lately.
   */
  updateGroupList(areaIndex: number): void {
    // Index 0 stands for the recent groups even though the first area is selected then. A tap on
    // the third area passes 2 and shows that area's groups; a second tap on it clears the
    // selection, so the recent groups return.
    const area = areaIndex > 0 ? this.selectAreaGroupOpen : null;
    const groups = area
      ? accountServerData.getGroupOpenList().filter(({ groupId }) => area.groupIds.includes(groupId))
      : recentGroups();
    // Puts the highest id first. `sort` works in place, which is fine here since both branches
    // yield a fresh array from `filter`.
    this.groupScrollList.updateListData(groups.sort((one, other) => other.groupId - one.groupId));
  }

  onClickAreaItemEvent(cell: ScrollListItem, area: AreaGroup, select: boolean): void {
    this.selectAreaGroupOpen = select ? area : null;
    // Clears every highlight before one is set, so that the previously selected area doesn't stay
    // lit. `select` was worked out by the cell before this.
    this.areaScrollList.resetItemStatus(SELECT_STATUS.UNSELECT);
    if (select) this.areaScrollList.updateItemStatus(area, SELECT_STATUS.SELECT);
    this.updateGroupList(cell.scrollItemIdx);
  }

  /**
   * Without a welcome form to refresh, the choice is still stored and the list closes.
   */
  onClickGroupItemEvent(_cell: ScrollListItem, { groupId }: RoleGroupData): void {
    accountServerData.setGroupId(groupId);
    formMgr.getBaseForm<WelcomeForm>('WelcomeForm')?.updateCurrentGroup();
    this.close();
  }
}
register('GroupListForm', GroupListForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.GROUP_LIST_FORM]: GroupListForm;
  }
}

/**
 * Falls back to all visited groups when none of the visits is recent. With visits 3 and 40 days
 * ago only the first group is returned; with visits 20 and 40 days ago both are. The result is
 * empty only if no open group was ever visited.
 */
function recentGroups(): RoleGroupData[] {
  const visited = accountServerData.getGroupOpenList().filter(({ loginTime }) => loginTime > 0);
  const recent = visited.filter(({ loginTime }) => loginTime > TimeUtil.systemTime(-RECENT_DAYS));
  return recent.length ? recent : visited;
}
