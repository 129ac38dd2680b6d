import { TASK_DEFINE, TASK_STATUS } from '../define';
import type { TaskAwardData, TaskData } from '../protocols/records';
import { mergeInto } from './lists';

const { TASK_BIT_COUNT, TASK_AWARD_GROUP_COUNT } = TASK_DEFINE;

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

  logout(): void {
    Object.assign(this, new TaskServerData());
  }

  setTaskDataList(list: TaskData[]): void {
    mergeInto(this.distTaskDatas, list, 'taskId');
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
