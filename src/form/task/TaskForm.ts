/*
 * Shows tasks by tab and claims their awards, one tab at a time or through the rows. `loadForm`
 * sets up two lists and the menu; `initForm` then picks a tab, and `updateSelectMenu` takes the
 * rows for it, shows the fitting list and has `draw` update states, points and red dots. The rows
 * in `tasks` and `steps` are also what the button for claiming all works on. The beginner's guide
 * is checked on opening and on leaving.
 */
import { BaseForm, follow, onTap, setShown } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { BaseMenu } from '../../components/menu';
import { analysesConfig } from '../../config/analysesConfig';
import type { TaskInfo } from '../../config/records/task';
import { baseData } from '../../data/baseData';
import { BEGINNER_GUIDE_PROGRESS, DIST_TASK_GUIDE_LIST, guideData } from '../../data/guide';
import { roleServerData } from '../../data/roleServerData';
import { TASK_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { type Button, type Label, type Node, register } from '../../engine';
import { ActiveTaskListItem } from './ActiveTaskListItem';
import { type ActiveStep, activeSteps, claimSteps, DAILY, isStepClaimable, pointsText, WEEKLY } from './activePoints';
import { goToTask, TASK_WAYS } from './goTo';
import { TaskListItem } from './TaskListItem';
import { claimTasks, isClaimable, placeOf, taskRows } from './tasks';

/** The types of tasks on the first three tabs. */
const TASK_TYPES = [TASK_TYPE.ACTIVE, TASK_TYPE.DEVELOP, TASK_TYPE.WEEKLY];
/**
 * Tab numbers up to 2 are indexes into `TASK_TYPES`; the award tab lies one past its end.
 */
const DAILY_TAB = 0;
/** Holds the awards for active points. */
const TASK_AWARD_TAB = 3;

/**
 * The award tab has no entry in `TASK_TYPES` and so gets no tasks.
 */
const tasksOn = (tab: number): TaskInfo[] => (TASK_TYPES[tab] ? taskRows(TASK_TYPES[tab]) : []);
/** The screen opens on the first of these that has something to claim. */
const OPENED_FIRST = [TASK_TYPE.DEVELOP, TASK_TYPE.WEEKLY, TASK_TYPE.ACTIVE];

/** Daily, growth and weekly tasks, and the awards for the active points that they give. */
export class TaskForm extends BaseForm {
  static override prefabPath = FormPath.TASK_FORM;
  override currencyBar = 'wanted' as const;

  closeBtn!: Button;
  baseMenuNode!: Node;
  tabNameLabel!: Label;
  pointsLabel!: Label;
  receiveAllBtn!: Button;
  taskListNode!: Node;
  activeListNode!: Node;

  private menu!: BaseMenu;
  private taskList!: ScrollList<TaskInfo | null>;
  private activeList!: ScrollList<ActiveStep | null>;
  /**
   * The rows of the chosen tab. `tasks` is empty on the award tab and `steps` on the others, so at
   * most one of them has content.
   */
  private tasks: TaskInfo[] = [];
  private steps: ActiveStep[] = [];

  /**
   * Both lists and the menu must be ready before a tab can be chosen, because `updateSelectMenu`
   * uses all three.
   */
  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    onTap(this.receiveAllBtn, () => this.onClickReceiveTaskAward());
    this.menu = this.baseMenuNode.getComponent(BaseMenu)!;
    [this.taskList, this.activeList] = await Promise.all([
      setUpList(this.taskListNode, TaskListItem, {
        itemSpaceY: 4,
        callBack: (_row, task) => this.onClickTaskGridEvent(task),
      }),
      setUpList(this.activeListNode, ActiveTaskListItem, {
        itemSpaceY: 4,
        // Active points are earned by daily tasks, so the button of an award row leads to the
        // daily tab and not to another screen.
        callBack: () => this.onClickActiveTaskGridEvent(),
      }),
      this.menu.init({
        direction: 'vertical',
        arrMenuLabelInfoList: analysesConfig.getFormMenuLabelByType('task') ?? [],
        arrMenuItemDataList: TASK_TYPES,
        callBack: (tab) => this.updateSelectMenu(tab),
      }),
    ]);
  }

  /** Opens on `tab`, unless there are tasks to claim. */
  override initForm(tab = DAILY_TAB): void {
    // Dots outrank the caller's tab: with dots on weekly and daily tasks, weekly comes first in
    // `OPENED_FIRST`, and its index 2 is opened. Awards for active points have no part in this
    // choice.
    const dotted = baseData.dottedPlaces(FormPath.TASK_FORM);
    const type = OPENED_FIRST.find((one) => dotted.includes(one));
    this.updateSelectMenu(type === undefined ? tab : TASK_TYPES.indexOf(type));
    checkGuide(BEGINNER_GUIDE_PROGRESS.BEGIN_TASK_GUIDE);
  }

  updateSelectMenu(tab: number): void {
    // The rows are taken before anything is drawn, since `draw` reads `tasks` and `steps` to
    // decide whether the button can be used.
    this.tasks = tasksOn(tab);
    this.steps = tab === TASK_AWARD_TAB ? activeSteps() : [];
    this.menu.updateMenuStatus(tab);
    this.tabNameLabel.text =
      this.menu.option.arrMenuLabelInfoList.find((one) => one.menuIndex === tab)?.menuLabel ?? '';
    setShown(tab !== TASK_AWARD_TAB, this.taskListNode);
    setShown(tab === TASK_AWARD_TAB, this.activeListNode);
    // Daily tasks can't be claimed all at once from here; their rows remain.
    setShown(tab !== DAILY_TAB, this.receiveAllBtn);
    // Both lists are set, which also empties the one that is hidden.
    this.taskList.updateListData(this.tasks);
    this.activeList.updateListData(this.steps);
    void follow(this, this.draw);
  }

  onClickTaskGridEvent(task: TaskInfo): unknown {
    return goToTask(placeOf(task, TASK_WAYS), FormPath.TASK_FORM);
  }

  onClickActiveTaskGridEvent(): void {
    this.updateSelectMenu(DAILY_TAB);
  }

  onClickReceiveTaskAward(): Promise<unknown> {
    const button = this.receiveAllBtn;
    // Claims what the chosen tab lists, so an award for active points is never claimed from a task
    // tab by this button.
    return this.menu.selectIndex === TASK_AWARD_TAB ? claimSteps(button, this.steps) : claimTasks(button, this.tasks);
  }

  /** Updates the rows. The list itself changes only when a tab is chosen again. */
  private draw(): void {
    this.taskList.refreshItemData();
    this.activeList.refreshItemData();
    this.pointsLabel.text = `${pointsText(DAILY)}　${pointsText(WEEKLY)}`;
    // One of the two arrays is empty, so the rows of the chosen tab decide alone.
    this.receiveAllBtn.interactable = this.tasks.some(isClaimable) || this.steps.some(isStepClaimable);
    // The dots come as types of tasks, while the menu wants tab numbers.
    const dotted = baseData.dottedPlaces(FormPath.TASK_FORM).map((type) => TASK_TYPES.indexOf(type));
    // Asks for the steps anew, because `this.steps` is empty on the task tabs and the award tab
    // needs its dot there too. A dot on growth tasks and a claimable step give [1, 3].
    this.menu.showRedDots(activeSteps().some(isStepClaimable) ? [...dotted, TASK_AWARD_TAB] : dotted);
  }

  override leave(): true {
    this.close();
    const { END_TASK_GUIDE } = BEGINNER_GUIDE_PROGRESS;
    // `checkGuide` hides the guide before it compares the progress, so without this test leaving
    // the screen would hide a guide at any other stage.
    if (roleServerData.beginnerGuideProgress === END_TASK_GUIDE) checkGuide(END_TASK_GUIDE);
    return true;
  }
}
register('TaskForm', TaskForm);

/**
 * Hides the current guide in any case, then shows the row for `progress` only if the player is
 * exactly at that stage.
 */
function checkGuide(progress: BEGINNER_GUIDE_PROGRESS): void {
  guideData.hide();
  if (roleServerData.beginnerGuideProgress !== progress) return;
  void guideData.show(DIST_TASK_GUIDE_LIST.find((row) => row.guideProgress === progress));
}

/**
 * Ties the path to this class in the types of `formMgr`; it has no effect at run time.
 */
declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.TASK_FORM]: TaskForm;
  }
}
