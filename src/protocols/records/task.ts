import { f, num, record, type ValueOf } from '../schema';

export const TaskData = record(f('uin', num), f('taskId', num), f('taskProgress', num), f('complete', num));
export type TaskData = ValueOf<typeof TaskData>;

/** The award-taken bits of 30 tasks. */
export const TaskAwardData = record(f('uin', num), f('awardIndex', num), f('awardValue', num));
export type TaskAwardData = ValueOf<typeof TaskAwardData>;
