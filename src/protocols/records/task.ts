import { f, num, record, type ValueOf } from '../schema';

export const TaskData = record(f('uin', num), f('taskId', num), f('taskProgress', num), f('complete', num));
export type TaskData = ValueOf<typeof TaskData>;

/** For a group of 30 tasks, one bit for each taken award. */
export const TaskAwardData = record(f('uin', num), f('awardIndex', num), f('awardValue', num));
export type TaskAwardData = ValueOf<typeof TaskAwardData>;
