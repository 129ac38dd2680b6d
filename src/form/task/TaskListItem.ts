/*
 * Fills a goal row with a task and claims its award. The list hands a record to updateItem, which
 * stores it and then has refreshItem derive the progress and button state from the server data. A
 * tap on the claim button sends the request for the stored task.
 */
import { onTap } from '../../components/base';
import { analysesTaskConfig } from '../../config/analysesTaskConfig';
import type { TaskInfo } from '../../config/records/task';
import { awardRecords } from '../../data/items';
import { taskServerData } from '../../data/taskServerData';
import { TASK_STATUS } from '../../define';
import { claiming } from '../../dialog/claim';
import { request } from '../../dialog/request';
import { register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { GoalRow } from './GoalRow';
import { isClaimable, progressOf } from './tasks';

/** A task in any list of tasks. Its button "立即前往" (go there) calls the list's callback. */
export class TaskListItem extends GoalRow<TaskInfo> {
  override bindComponent(): void {
    super.bindComponent();
    // The task is read at the moment of the tap, since updateItem may have given the row another
    // one.
    onTap(this.claimBtn, () => this.itemData && this.claim(this.itemData));
  }

  override updateItem(row: TaskInfo | null, index: number): Promise<unknown> {
    // A record without a task id counts as an empty row, with blank texts and no awards.
    const task = row?.taskId ? row : null;
    this.itemData = task;
    this.scrollItemIdx = index;
    this.nameLabel.text = task ? `${task.taskName} ` : '';
    this.descLabel.text = task?.taskDesc ?? '';
    if (task) this.setTaskItemType(task.taskType);
    // Must follow the assignment of itemData, which refreshItem reads.
    this.refreshItem();
    return this.showGoods(task ? analysesTaskConfig.getTaskAwardInfoById(task.taskId) : []);
  }

  override refreshItem(): void {
    const task = this.itemData;
    const progress = task ? progressOf(task) : undefined;
    // A task with a list of scripts has no progress, so it ends up as 'unmet' without a bar,
    // whatever its status.
    const isTaken = task && progress && taskServerData.checkTaskAwardStatus(task.taskId) === TASK_STATUS.AWARDED;
    this.showProgress(isTaken ? undefined : progress);
    if (isTaken) this.showState('done');
    else this.showState(task && progress && isClaimable(task) ? 'ready' : 'unmet');
  }

  private claim({ taskId, taskName }: TaskInfo): Promise<unknown> {
    const rules = claiming({
      title: `领取${taskName}奖励`,
      as: 'toast',
      lost: null,
      // The awards are looked up only when this function is called.
      awards: () => awardRecords(analysesTaskConfig.getTaskAwardInfoById(taskId)),
    });
    return request(this.claimBtn, () => logicClient.ApiGetTaskAward(taskId), rules);
  }
}
register('TaskListItem', TaskListItem);
