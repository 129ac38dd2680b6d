/*
 * Lists the tasks of one tab at a time, claims their awards and leads the player to the place
 * where a task is done. Opening the screen and tapping a tab both go through updateSelectMenu,
 * which puts the rows of that tab into tasks, hands them to the list and starts follow with draw.
 * After that, draw only refreshes the rows, the button and the red dots. The claim button works on
 * tasks too, so it covers just the tab on show.
 */
import { BaseForm, follow, onTap, setShown } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { BaseMenu } from '../../components/menu';
import { analysesConfig } from '../../config/analysesConfig';
import { analysesTaskConfig } from '../../config/analysesTaskConfig';
import type { TaskInfo } from '../../config/records/task';
import { baseData } from '../../data/baseData';
import { awardRecords, type ItemRecord } from '../../data/items';
import { TASK_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { showAwards } from '../../dialog/claim';
import { request } from '../../dialog/request';
import { type Button, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { goToTask, TASK_WAYS } from '../task/goTo';
import { TaskListItem } from '../task/TaskListItem';
import { AWARD_TITLE, isClaimable, placeOf, taskRows } from '../task/tasks';

/** The type of the tasks in each tab. */
const TASK_TYPES = [TASK_TYPE.FUSION_DAILY, TASK_TYPE.FUSION_ACTIVITY];
const DAILY_TAB = 0;

/**
 * Red dots are recorded by task type, while the menu counts tabs. The position in TASK_TYPES turns
 * one into the other: FUSION_ACTIVITY becomes 1.
 */
const dottedTabs = (): number[] =>
  baseData.dottedPlaces(FormPath.FUSION_TASK_FORM).map((type) => TASK_TYPES.indexOf(type));

/** The tasks of the floating islands, for the day and for the season. */
export class FusionTaskForm extends BaseForm {
  override currencyBar = 'wanted' as const;

  closeBtn!: Button;
  baseMenuNode!: Node;
  scrollViewNode!: Node;
  receiveTaskAwardBtn!: Button;

  private baseMenu!: BaseMenu;
  private taskScrollList!: ScrollList<TaskInfo | null>;
  private tasks: TaskInfo[] = [];

  override async loadForm(): Promise<void> {
    onTap(this.closeBtn, () => this.close(), { sound: null });
    onTap(this.receiveTaskAwardBtn, () => this.claimAll());
    this.baseMenu = this.baseMenuNode.getComponent(BaseMenu)!;
    [this.taskScrollList] = await Promise.all([
      setUpList(this.scrollViewNode, TaskListItem, {
        itemSpaceY: 5,
        callBack: (_row, task) => this.onClickTaskGridEvent(task),
      }),
      this.baseMenu.init({
        direction: 'vertical',
        arrMenuLabelInfoList: analysesConfig.getFormMenuLabelByType('fusion_task') ?? [],
        arrMenuItemDataList: TASK_TYPES,
        callBack: (tab) => this.updateSelectMenu(tab),
      }),
    ]);
  }

  /** If no tab is given, opens the first one with something to claim. */
  override initForm(tab?: number): void {
    // With ?? a given tab 0 is respected; || would pass over it and go on to the dotted tabs.
    this.updateSelectMenu(tab ?? dottedTabs()[0] ?? DAILY_TAB);
  }

  updateSelectMenu(tab: number): void {
    // Set before follow starts, because draw reads tasks to decide whether the button can be used.
    this.tasks = taskRows(TASK_TYPES[tab] ?? TASK_TYPE.FUSION_DAILY);
    this.baseMenu.updateMenuStatus(tab);
    this.taskScrollList.updateListData(this.tasks);
    setShown(tab !== DAILY_TAB, this.receiveTaskAwardBtn);
    void follow(this, this.draw);
  }

  /** Claims all awards, one after the other. Stops at the first failure, or when the screen is closed. */
  private async claimAll(): Promise<void> {
    const awards: ItemRecord[] = [];
    // The claimable tasks are picked once, before the first request, so changing the tab meanwhile
    // doesn't alter what is claimed.
    for (const { taskId } of this.tasks.filter(isClaimable)) {
      // Awards are collected per granted claim. If the third of five fails, the window after the
      // loop still shows those of the first two.
      const granted = () => awards.push(...awardRecords(analysesTaskConfig.getTaskAwardInfoById(taskId)));
      const claim = () => logicClient.ApiGetTaskAward(taskId);
      if (!(await request(this.receiveTaskAwardBtn, claim, { as: 'toast', lost: null, granted }))) break;
    }
    if (awards.length) showAwards(awards, AWARD_TITLE);
  }

  private draw(): void {
    this.taskScrollList.refreshItemData();
    this.receiveTaskAwardBtn.interactable = this.tasks.some(isClaimable);
    this.baseMenu.showRedDots(dottedTabs());
  }

  private onClickTaskGridEvent(task: TaskInfo): unknown {
    return goToTask(placeOf(task, TASK_WAYS), FormPath.FUSION_TASK_FORM, FormPath.TASK_FORM);
  }
}
register('FusionTaskForm', FusionTaskForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.FUSION_TASK_FORM]: FusionTaskForm;
  }
}
