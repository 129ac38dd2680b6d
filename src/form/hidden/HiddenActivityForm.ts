/*
 * Shows the hidden tasks, the time left for them and a rare prize from the treasure. `loadForm`
 * builds the list and has to finish before `initForm`, which hands it the tasks. The time and the
 * rows are then brought up to date in `notifyUpdateTaskDatas`. A tap on a row leads to where the
 * task is done, while the treasure button first asks whether the activity is unlocked.
 */
import { BaseForm, follow, onTap } from '../../components/base';
import { type ScrollList, setUpList } from '../../components/list';
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { analysesTaskConfig } from '../../config/analysesTaskConfig';
import type { TaskInfo } from '../../config/records/task';
import { formMgr } from '../../core/formMgr';
import { activityServerData } from '../../data/activityServerData';
import { TASK_TYPE } from '../../define';
import { FormPath, TREASURE_TYPE } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { type Button, type Label, type Node, register } from '../../engine';
import { goToTask, HIDDEN_TASK_WAYS } from '../task/goTo';
import { placeOf } from '../task/tasks';
import { holdsCard, rarePrizesOf, showRarePrize } from '../treasure/rarePrize';
import { HiddenActivityItem } from './HiddenActivityItem';
import { HIDDEN_TREASURE_ID, hiddenTimeLeft, isHiddenUnlocked } from './hiddenTime';

const LOCKED = '首充解锁';

/** The tasks that a player's first recharge unlocks, and the button to the treasure that they lead to. */
export class HiddenActivityForm extends BaseForm {
  static override prefabPath = FormPath.HIDDEN_ACTIVITY_FORM;

  closeBtn!: Button;
  treasureBtn!: Button;
  rareAwardNode!: Node;
  taskDescLabel!: Label;
  scrollViewNode!: Node;
  taskScrollList!: ScrollList<TaskInfo | null>;

  override async loadForm(): Promise<void> {
    this.closeWith(this.closeBtn);
    onTap(this.treasureBtn, () => this.onClickTreasure());
    this.taskScrollList = await setUpList(this.scrollViewNode, HiddenActivityItem, {
      itemSpaceY: 5,
      callBack: (_cell, task) => this.onClickTaskGridEvent(task),
    });
  }

  override initForm(): Promise<void> {
    // The default covers both a missing record and a record without an id, so a prize can be
    // looked up while the activity is still locked.
    const { uniqueId = HIDDEN_TREASURE_ID } = activityServerData.getTreasureAwardOpenData(TREASURE_TYPE.HIDDEN) ?? {};
    const card = rarePrizesOf(analysesActivityConfig.getTreasureActivityInfoByUid(uniqueId)).find(holdsCard);
    // The first prize that holds a card is shown; if there is none, the node stays empty. The
    // drawing is not awaited, so it doesn't hold up the task list.
    if (card) void showRarePrize(this.rareAwardNode, card);
    // The tasks come as a keyed object, and the list needs an array. No tasks at all gives an
    // empty list.
    this.taskScrollList.updateListData(Object.values(analysesTaskConfig.getAcceptTaskByType(TASK_TYPE.HIDDEN) ?? {}));
    return follow(this, this.notifyUpdateTaskDatas);
  }

  notifyUpdateTaskDatas(): void {
    // `hiddenTimeLeft` gives undefined while locked, and the label then shows the same words as
    // the tip in `onClickTreasure`.
    this.taskDescLabel.text = hiddenTimeLeft() ?? LOCKED;
    this.taskScrollList.refreshItemData();
  }

  onClickTaskGridEvent(task: TaskInfo): unknown {
    const { HIDDEN_ACTIVITY_FORM, FIRST_PAY_FROM, TASK_FORM } = FormPath;
    return goToTask(placeOf(task, HIDDEN_TASK_WAYS), HIDDEN_ACTIVITY_FORM, FIRST_PAY_FROM, TASK_FORM);
  }

  onClickTreasure(): unknown {
    return isHiddenUnlocked()
      ? formMgr.openFormPath(FormPath.TREASURE_FORM, TREASURE_TYPE.HIDDEN)
      : baseTips.openView(LOCKED);
  }
}
register('HiddenActivityForm', HiddenActivityForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.HIDDEN_ACTIVITY_FORM]: HiddenActivityForm;
  }
}
