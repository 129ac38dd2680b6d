/**
 * What a player learns from the success of his own claims. A claimed award is marked at once, so that
 * nobody claims it again while the server's message is on its way.
 */
import { activityServerData } from '../../data/activityServerData';
import { roleServerData, roleValue } from '../../data/roleServerData';
import { placeOfAward, taskServerData } from '../../data/taskServerData';
import { ROLE_BASE_ID } from '../../define';
import type { News, OwnNews } from './news';

/** Later awards of a type are noted in a record of their own. */
const AWARDS_PER_RECORD = 30;
const { ACHIEVE_STATUS } = ROLE_BASE_ID;

/** Tells the bits of the taken awards with the bit of a new one. If it was noted already, there is no news. */
const newsOfAward = (taken: number, bit: number, tell: (taken: number) => News): News[] =>
  taken & (1 << bit) ? [] : [tell(taken | (1 << bit))];

export const claimNews: OwnNews = {
  'logic/award/RequestGetAward': ({ awardType, awardIndex }) =>
    awardIndex >= AWARDS_PER_RECORD
      ? []
      : newsOfAward(activityServerData.takenAwards(awardType), awardIndex, (awardStatus) => [
          'logic/notify/NotifyUpdateAwardStatus',
          { awardStatus: { awardIndex: awardType, awardStatus } },
        ]),
  'logic/award/RequestGetStarAward': ({ mapType, chapterId, awardIndex }) =>
    newsOfAward(activityServerData.takenStarAwards(mapType, chapterId), awardIndex, (awardStatus) => [
      'logic/notify/NotifyUpdateStarAwardStatus',
      { starAwardStatus: { mapType, chapterId, awardStatus } },
    ]),
  'logic/award/RequestGetAchieveAward': ({ achieveId }) =>
    newsOfAward(roleValue(ACHIEVE_STATUS), achieveId, (badges) => [
      'logic/notify/NotifyUpdateBaseValue',
      { distUpdateRoleBaseValue: { [ACHIEVE_STATUS]: badges } },
    ]),
  'logic/task/GetTaskAward': ({ taskId }) => takenTasks([taskId]),
  'logic/task/RequestGetTaskAwardList': ({ arrTaskIdList }) => takenTasks(arrTaskIdList),
};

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
