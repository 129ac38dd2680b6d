/** Functions that all lists of tasks share. */
import { analysesTaskConfig } from '../../config/analysesTaskConfig';
import type { TaskInfo, TaskScript } from '../../config/records/task';
import { taskTypeValue } from '../../config/taskTypeValue';
import { roleServerData } from '../../data/roleServerData';
import { taskServerData } from '../../data/taskServerData';
import { TASK_STATUS, TASK_TYPE } from '../../define';
import { claiming } from '../../dialog/claim';
import { request } from '../../dialog/request';
import type { Button } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { placeOfTask, type Ways } from './goTo';

export interface TaskRow extends TaskInfo {
  /** The task's status when the list was made. */
  taskStatus: TASK_STATUS;
}

export const AWARD_TITLE = '领取奖励';

/**
 * The tasks that a list shows: claimable ones first, claimed ones last. Claimed growth tasks are left out. A new chapter
 * begins at its first stage, so tasks that need a later one are no longer offered then, but a finished one can be claimed.
 */
export function taskRows(taskType: number): TaskRow[] {
  const offered = analysesTaskConfig.getAcceptTaskAwardByType(taskType, roleServerData.getRoleBaseValues());
  return Object.values(analysesTaskConfig.getAcceptTaskByType(taskType) ?? {})
    .filter((task) => offered.includes(task) || isClaimable(task))
    .map((task) => ({ ...task, taskStatus: taskServerData.checkTaskAwardStatus(task.taskId) }))
    .filter(({ taskStatus }) => taskType !== TASK_TYPE.DEVELOP || taskStatus !== TASK_STATUS.AWARDED)
    .sort((a, b) => a.taskStatus - b.taskStatus);
}

export function singleScriptOf({ taskId }: TaskInfo): TaskScript | undefined {
  const script = analysesTaskConfig.getTaskScriptById(taskId);
  return Array.isArray(script) ? undefined : script;
}

/** Undefined for a task with a list of scripts. */
export function progressOf(task: TaskInfo): readonly [done: number, target: number] | undefined {
  const script = singleScriptOf(task);
  const done = taskServerData.getTaskDataById(task.taskId)?.taskProgress ?? 0;
  return script && [done, taskTypeValue.getTaskScriptValue(script)];
}

export const isClaimable = ({ taskId }: TaskInfo): boolean =>
  taskServerData.checkTaskAwardStatus(taskId) === TASK_STATUS.COMPLETE;

export const placeOf = ({ taskId, taskScriptType }: TaskInfo, ways?: Ways) =>
  placeOfTask(taskScriptType, analysesTaskConfig.getTaskScriptById(taskId), ways);

/** Claims all of these tasks that are complete, in one call. Resolves with null when nothing was claimed. */
export function claimTasks(button: Button | null, tasks: readonly TaskInfo[]): Promise<unknown> {
  const taskIds = tasks.filter((task) => singleScriptOf(task) && isClaimable(task)).map(({ taskId }) => taskId);
  const send = () => (taskIds.length ? logicClient.ApiRequestGetTaskAwardList(taskIds) : undefined);
  return request(button, send, claiming({ title: AWARD_TITLE, as: 'toast', lost: null }));
}
