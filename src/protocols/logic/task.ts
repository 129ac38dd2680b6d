/*
 * Defines the calls that list tasks and claim their awards. Only the claim for a list of tasks
 * replies with `awards`.
 */
import { awards, code } from '../fields';
import { TaskData } from '../records';
import { api, f, list, num, opt } from '../schema';

export const task = {
  GetTaskAward: api(414, [f('taskId', num)], [code]),
  GetTaskByUin: api(415, [f('uin', num)], [code, opt('arrTaskDatas', list(TaskData))]),
  RequestGetTaskAwardList: api(478, [f('arrTaskIdList', list(num))], [code, awards]),
};
