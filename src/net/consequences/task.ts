import { roleServerData } from '../../data/roleServerData';
import { placeOfAward, taskServerData } from '../../data/taskServerData';
import type { Rows } from './consequence';
import type { News } from './news';

/** The awards of these tasks are taken. Where the server has told that of one of them, it also tells of the others. */
function takenTasks(taskIds: readonly number[]): News[] {
  const known = taskServerData.distTaskAwardValues;
  const groups: Record<number, number> = {};
  for (const taskId of taskIds) {
    const { group, bit } = placeOfAward(taskId);
    const taken = known[group] ?? 0;
    if (taken & (1 << bit)) return [];
    groups[group] = (groups[group] ?? taken) | (1 << bit);
  }
  const uin = roleServerData.getCurrentUin();
  return Object.entries(groups).map(([awardIndex, awardValue]) => [
    'logic/notify/NotifyUpdateTaskAwardData',
    { taskAwardData: { uin, awardIndex: Number(awardIndex), awardValue } },
  ]);
}

export const task: Rows<'task'> = {
  GetTaskAward: { spends: false, learns: ({ taskId }) => takenTasks([taskId]) },
  RequestGetTaskAwardList: {
    spends: false,
    learns: ({ arrTaskIdList }) => takenTasks(arrTaskIdList),
  },
};
