import { analysesTaskConfig } from '../config/analysesTaskConfig';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { BEGINNING, TimeUtil } from '../core/timeUtil';
import { TASK_DEFINE, TASK_STATUS, TASK_TYPE } from '../define';
import type { TaskAwardData, TaskData } from '../protocols/records';
import { mergeInto } from './lists';

const { TASK_BIT_COUNT, TASK_AWARD_GROUP_COUNT } = TASK_DEFINE;

/** Seconds in which all messages of a long list arrive. */
const LIST_ARRIVES_IN = 2;

/** When the tasks of a type began anew the last time. Other types never do. */
const BEGINNINGS: { readonly [type in TASK_TYPE]?: (now: number) => number } = {
  [TASK_TYPE.ACTIVE]: BEGINNING.day,
  [TASK_TYPE.FUSION_DAILY]: BEGINNING.day,
  [TASK_TYPE.WEEKLY]: BEGINNING.week,
  [TASK_TYPE.WEEKLY_COUPLE]: BEGINNING.week,
  [TASK_TYPE.GUILD_WEEKLY_TASK]: BEGINNING.week,
  [TASK_TYPE.FUSION_ACTIVITY]: BEGINNING.month,
};

function beginsToday(taskId: number): boolean {
  const now = systemTimeMgr.systemTime;
  const type = analysesTaskConfig.getTaskInfoById(taskId)?.taskType ?? TASK_TYPE.NONE;
  return (BEGINNINGS[type as TASK_TYPE]?.(now) ?? 0) >= BEGINNING.day(now);
}

/** Where it is noted that a task's award is taken: a bit in a group of 30 tasks. The groups count from 1. */
export const placeOfAward = (taskId: number) => ({
  group: Math.floor(taskId / TASK_BIT_COUNT) + 1,
  bit: taskId % TASK_BIT_COUNT,
});

/** The player's progress in tasks, and which task awards are taken. */
export class TaskServerData {
  distTaskDatas: Record<number, TaskData> = {};
  /** One bit for each taken award: see `placeOfAward`. */
  distTaskAwardValues: Record<number, number> = {};

  /** The latest whole list: when it began to arrive, in seconds, and what it has told so far. */
  private latestList = { began: 0, taskIds: new Set<number>() };

  logout(): void {
    Object.assign(this, new TaskServerData());
  }

  setTaskDataList(list: TaskData[]): void {
    mergeInto(this.distTaskDatas, list, 'taskId');
  }

  /**
   * Takes a list of all tasks, which the server sends at the login and perhaps on a new day. It may lack tasks that begin
   * anew on that day: what the player had done in them no longer counts.
   */
  takeWholeList(list: TaskData[]): void {
    if (!this.isContinued(list)) {
      this.latestList = { began: TimeUtil.getTimestamp(), taskIds: new Set() };
      for (const taskId of Object.keys(this.distTaskDatas).map(Number))
        if (beginsToday(taskId)) delete this.distTaskDatas[taskId];
    }
    for (const { taskId } of list) this.latestList.taskIds.add(taskId);
    this.setTaskDataList(list);
  }

  /** A long list comes in several messages, each with other tasks. */
  private isContinued(list: TaskData[]): boolean {
    const { began, taskIds } = this.latestList;
    const isSoon = TimeUtil.getTimestamp() - began <= LIST_ARRIVES_IN;
    return isSoon && list.length > 0 && !list.some(({ taskId }) => taskIds.has(taskId));
  }

  updateTaskData(updated: TaskData[], deletedTaskId: number): void {
    this.setTaskDataList(updated);
    if (deletedTaskId !== 0) delete this.distTaskDatas[deletedTaskId];
  }

  setTaskAwardDataList(list: TaskAwardData[]): void {
    for (const taskAwardData of list) this.updateTaskAwardData(taskAwardData);
  }

  updateTaskAwardData({ awardIndex, awardValue }: TaskAwardData): void {
    this.distTaskAwardValues[awardIndex] = awardValue;
  }

  getTaskDataById(taskId: number): TaskData | undefined {
    return this.distTaskDatas[taskId];
  }

  /** Spare. */
  getTaskAwardValues(): Record<number, number> {
    return this.distTaskAwardValues;
  }

  /** If the server has not sent the award bits of a task's group, the task counts as awarded. */
  checkTaskAwardStatus(taskId: number): TASK_STATUS {
    const { group, bit } = placeOfAward(taskId);
    const awardBits = this.distTaskAwardValues[group];
    const isKnown = taskId >= 0 && taskId < TASK_BIT_COUNT * TASK_AWARD_GROUP_COUNT && awardBits !== undefined;
    if (!isKnown || awardBits & (1 << bit)) return TASK_STATUS.AWARDED;
    return this.distTaskDatas[taskId]?.complete ? TASK_STATUS.COMPLETE : TASK_STATUS.ACCEPT;
  }
}

export const taskServerData = new TaskServerData();
