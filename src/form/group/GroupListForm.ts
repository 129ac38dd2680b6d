import { BaseForm } from '../../components/base';
import { ScrollList, type ScrollListItem, type ScrollListOption } from '../../components/list';
import { formMgr } from '../../core/formMgr';
import { TimeUtil } from '../../core/timeUtil';
import { type AreaGroup, accountServerData } from '../../data/accountServerData';
import { FORM_TYPE, FormPath, SELECT_STATUS } from '../../define/constant';
import { type Button, type Node, register } from '../../engine';
import type { RoleGroupData } from '../../protocols/records';
import type { WelcomeForm } from '../welcome/WelcomeForm';
import './AreaListItem';
import './GroupListItem';

/** So many days back a visit counts as recent. */
const RECENT_DAYS = 15;

/** Lets the player choose the server group to enter: areas on the left, the groups of one on the right. */
export class GroupListForm extends BaseForm {
  static override prefabPath = FormPath.GROUP_LIST_FORM;
  override formType = FORM_TYPE.UI_POP_UP;
  override canDestroy = true;

  closeBtn: Button | null = null;
  groupScrollViewNode: Node | null = null;
  areaScrollViewNode: Node | null = null;
  groupScrollList: ScrollList | null = null;
  areaScrollList: ScrollList | null = null;
  selectAreaGroupOpen: AreaGroup | null = null;

  groupOption: ScrollListOption = {
    updateInterval: 0.1,
    rowCount: 10,
    colCount: 2,
    itemSpaceY: 8,
    itemSpaceX: 12,
    delayItemCount: 10,
    itemClassName: 'GroupListItem',
    callBack: (_cell, group) => this.onClickGroupItemEvent(_cell, group as RoleGroupData),
  };
  areaOption: ScrollListOption = {
    updateInterval: 0.1,
    rowCount: 10,
    colCount: 1,
    itemSpaceY: 7,
    itemSpaceX: 2,
    delayItemCount: 10,
    itemClassName: 'AreaListItem',
    callBack: (cell, area, select) => this.onClickAreaItemEvent(cell, area as AreaGroup, select as boolean),
  };

  override loadForm(): void {
    this.closeWith(this.closeBtn);
    this.groupScrollList = this.groupScrollViewNode!.getComponent(ScrollList);
    this.areaScrollList = this.areaScrollViewNode!.getComponent(ScrollList);
  }

  override async initForm(): Promise<void> {
    const [groupCell, areaCell] = await Promise.all([
      this.loadAsset('prefabs/form/group/GroupListItem', 'prefab'),
      this.loadAsset('prefabs/form/group/AreaListItem', 'prefab'),
    ]);
    if (!this.isValid) return;
    this.groupScrollList!.init(groupCell, this.groupOption);
    this.areaScrollList!.init(areaCell, this.areaOption);
    const areas = accountServerData.getAreaGroupOpenList();
    this.areaScrollList!.updateListData(areas);
    this.selectAreaGroupOpen = areas[0] ?? null;
    this.areaScrollList!.updateItemStatus(this.selectAreaGroupOpen, SELECT_STATUS.SELECT);
    this.updateGroupList(0);
  }

  /** The groups of the selected area; those visited lately for the first area, and when none is selected. */
  updateGroupList(areaIndex: number): void {
    const area = areaIndex > 0 ? this.selectAreaGroupOpen : null;
    const groups = area
      ? accountServerData.getGroupOpenList().filter(({ groupId }) => area.groupIds.includes(groupId))
      : recentGroups();
    this.groupScrollList!.updateListData(groups.sort((one, other) => other.groupId - one.groupId));
  }

  onClickAreaItemEvent(cell: ScrollListItem, area: AreaGroup, select: boolean): void {
    this.selectAreaGroupOpen = select ? area : null;
    this.areaScrollList!.resetItemStatus(SELECT_STATUS.UNSELECT);
    if (select) this.areaScrollList!.updateItemStatus(area, SELECT_STATUS.SELECT);
    this.updateGroupList(cell.scrollItemIdx);
  }

  onClickGroupItemEvent(_cell: ScrollListItem, { groupId }: RoleGroupData): void {
    accountServerData.setGroupId(groupId);
    formMgr.getBaseForm<WelcomeForm>('WelcomeForm')?.updateCurrentGroup();
    this.close();
  }
}
register('GroupListForm', GroupListForm);

function recentGroups(): RoleGroupData[] {
  const visited = accountServerData.getGroupOpenList().filter(({ loginTime }) => loginTime > 0);
  const recent = visited.filter(({ loginTime }) => loginTime > TimeUtil.systemTime(-RECENT_DAYS));
  return recent.length ? recent : visited;
}
