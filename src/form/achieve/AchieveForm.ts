/*
 * Shows one achievement at a time, chosen by type and level in a side menu, with its tasks, its
 * badge and the progress towards claiming it. `loadForm` builds the menu and the list, which
 * `initForm` needs. Both `initForm` and a tap in the menu lead to `updateSelectMenu`, which stores
 * the achievement and draws its fixed parts. The parts that depend on the player's progress are
 * left to `draw`, which is passed to `follow`.
 */
import { BaseForm, fillSlots, follow, loadPrefab, setPicture } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { SlideMenu } from '../../components/menu';
import { analysesConfig } from '../../config/analysesConfig';
import { analysesEquipConfig } from '../../config/analysesEquipConfig';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import { analysesTaskConfig } from '../../config/analysesTaskConfig';
import type { AchieveTaskInfo } from '../../config/records/task';
import { waits } from '../../core/waits';
import { baseData } from '../../data/baseData';
import { roleServerData } from '../../data/roleServerData';
import { taskServerData } from '../../data/taskServerData';
import { TASK_STATUS } from '../../define';
import { FormPath } from '../../define/client';
import { onClaim } from '../../dialog/claim';
import { type Button, type Label, type Node, type ProgressBar, register, type Sprite } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { goToTask } from '../task/goTo';
import { placeOf } from '../task/tasks';
import { AchieveAttrItem } from './AchieveAttrItem';
import { AchieveListItem, type AchieveRow } from './AchieveListItem';

/** The names of the badges' pictures, by the type of achievement. */
const ACHIEVE_ID_ICON: Record<number, string> = { 1: 'chengzhang', 2: 'juese', 3: 'jingji', 4: 'gonghui', 5: 'zonghe' };

/**
 * Ids without a configured task are dropped, because `flatMap` flattens the empty array away. The
 * result can therefore be shorter than `arrTaskIds`.
 */
const tasksOf = ({ arrTaskIds }: AchieveTaskInfo) =>
  arrTaskIds.flatMap((id) => analysesTaskConfig.getTaskInfoById(id) ?? []);
/**
 * A task for which there is no server data counts as not complete.
 */
const completeIn = (info: AchieveTaskInfo) =>
  tasksOf(info).filter(({ taskId }) => taskServerData.getTaskDataById(taskId)?.complete === 1).length;
const isClaimed = ({ achieveId }: AchieveTaskInfo) =>
  roleServerData.checkAchieveStatus(achieveId) === TASK_STATUS.AWARDED;
/**
 * Compares with the number of ids, not of configured tasks, so an id without a task keeps the
 * badge locked. With 5 ids and 4 complete tasks the result is false.
 */
const isClaimable = (info: AchieveTaskInfo | null) =>
  info !== null && !isClaimed(info) && completeIn(info) >= info.arrTaskIds.length;

/** Tasks that are done anywhere lead nowhere. */
function goToPlace(task: AchieveRow): unknown {
  const place = placeOf(task);
  return place && goToTask(place, FormPath.ACHIEVE_FORM);
}

/** Groups of tasks, each of which earns a badge. */
export class AchieveForm extends BaseForm {
  static override prefabPath = FormPath.ACHIEVE_FORM;

  closeBtn!: Button;
  slideMenuNode!: Node;
  taskListNode!: Node;
  badgeSprite!: Sprite;
  nameLabel!: Label;
  attrNode!: Node;
  progressBar!: ProgressBar;
  progressLabel!: Label;
  receiveBtn!: Button;
  receiveLabel!: Label;

  /**
   * The achievement on show. It is null until a chosen level has one, and a level without one
   * leaves the former value, so the claim button still belongs to what is on the screen.
   */
  achieveTaskInfo: AchieveTaskInfo | null = null;
  achieveLevel = 1;
  private menu!: SlideMenu;
  private taskList!: ScrollList<AchieveRow>;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    onClaim(this.receiveBtn, () => this.receiveAchieveAward(), { lost: null });
    this.menu = this.slideMenuNode.getComponent(SlideMenu)!;
    this.taskList = await setUpList(this.taskListNode, AchieveListItem, {
      itemSpaceY: 4,
      callBack: (_row, task) => goToPlace(task),
    });
    // Awaited, because `updateSelectMenu` works on the finished menu, and `dottedLevels` reads the
    // labels given here back from `menu.option`.
    await this.menu.init({
      menuNode: await loadPrefab(this.node, 'AchieveSlideMenuGrid'),
      subMenuNode: await loadPrefab(this.node, 'AchieveSlideSubMenuGrid'),
      rowSpaceY: 2,
      subSpaceY: 2,
      arrMenuLabelInfoList: analysesConfig.getFormMenuLabelByType('achieve') ?? [],
      callBack: (type, level) => this.onClickSlideMenuGrid(type, level),
    });
  }

  /**
   * The player's tasks are requested before the first achievement is drawn. The form may be gone
   * after the wait, so `isValid` is checked before the menu is touched.
   */
  override async initForm(achieveType = 1, level = 1): Promise<void> {
    await waits.soon(logicClient.ApiGetTaskByUin(roleServerData.getCurrentUin()));
    if (this.isValid) this.updateSelectMenu(achieveType, level);
  }

  onClickSlideMenuGrid(achieveType: number, level: number): void {
    this.updateSelectMenu(achieveType, level);
  }

  /** If the level has no achievement, only the menu changes. */
  updateSelectMenu(achieveType: number, level: number): void {
    this.achieveLevel = level;
    // Has to come before `draw`, which takes the type for the red dots from the menu's
    // `selectIndex`.
    this.menu.updateMenuStatus(achieveType, level);
    const info = analysesTaskConfig.getAchieveTaskInfoByLevel(achieveType, level);
    if (info) this.showAchievement(info);
    void follow(this, this.draw);
  }

  /** Shows the player's progress, and marks the menu entries where he can claim a badge. */
  private draw(): void {
    const info = this.achieveTaskInfo;
    if (info) this.showProgress(info);
    this.menu.showRedDots(baseData.dottedPlaces(FormPath.ACHIEVE_FORM), this.dottedLevels(this.menu.selectIndex));
  }

  /**
   * Finds the levels of a type in the menu's own labels and keeps those whose badge can be claimed
   * now. A type without submenus gives an empty list.
   */
  private dottedLevels(achieveType: number): number[] {
    const entry = this.menu.option.arrMenuLabelInfoList.find(({ menuIndex }) => menuIndex === achieveType);
    const levels = entry?.arrSubMenuLabelList?.map(({ subMenuIndex }) => subMenuIndex) ?? [];
    return levels.filter((level) => isClaimable(analysesTaskConfig.getAchieveTaskInfoByLevel(achieveType, level)));
  }

  /**
   * Sends nothing if no achievement is on show or its badge is already claimed. Whether the tasks
   * are complete isn't checked here: `showProgress` disables the button until they are.
   */
  receiveAchieveAward() {
    const info = this.achieveTaskInfo;
    return info && !isClaimed(info) ? logicClient.ApiRequestGetAchieveAward(info.achieveId) : undefined;
  }

  private showAchievement(info: AchieveTaskInfo): void {
    const { achieveName, achieveLevel } = info;
    this.achieveTaskInfo = info;
    this.nameLabel.text = achieveName;
    this.showBadge(info);
    // Each row gets a copy of its task with the achievement's level added, by which the row
    // chooses its picture. The configured task itself stays unchanged.
    this.taskList.updateListData(tasksOf(info).map((task) => ({ ...task, achieveLevel })));
  }

  private showProgress(info: AchieveTaskInfo): void {
    const { arrTaskIds } = info;
    this.taskList.refreshItemData();
    // `Math.max` prevents a division by 0 for an achievement without tasks. With 3 of 4 tasks
    // complete, the bar stands at 0.75 and the label reads "3/4".
    this.progressBar.progress = completeIn(info) / Math.max(1, arrTaskIds.length);
    this.progressLabel.text = `${completeIn(info)}/${arrTaskIds.length}`;
    this.receiveLabel.text = isClaimed(info) ? '已领取' : '领取';
    this.receiveBtn.interactable = isClaimable(info);
  }

  /**
   * The badge's attributes are looked up through the award's gift. That works only if the gift has
   * exactly one content and this has an `equipID`, since with several contents it would be unclear
   * which one is the badge.
   */
  private showBadge({ awardID, achieveType, achieveLevel }: AchieveTaskInfo): void {
    const contents = analysesPropConfig.getGiftInfoByID(awardID)?.arrGiftContentList ?? [];
    const badge = contents.length === 1 && 'equipID' in contents[0]! ? contents[0].equipID : '';
    const attrs = analysesEquipConfig.getBadgeAttrListByID(badge) ?? [];
    void fillSlots(this.attrNode, AchieveAttrItem, attrs);
    // Type 2 at level 1 gives "image/form/achieve/badge/juese1". A new type therefore needs an
    // entry in `ACHIEVE_ID_ICON` and one picture for each level.
    void setPicture(this.badgeSprite, `image/form/achieve/badge/${ACHIEVE_ID_ICON[achieveType]}${achieveLevel}`);
  }
}
register('AchieveForm', AchieveForm);

/**
 * Merges the form into the `Screens` interface under its path. This exists for the type checker
 * and leaves nothing at run time.
 */
declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.ACHIEVE_FORM]: AchieveForm;
  }
}
