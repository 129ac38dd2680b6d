/**
 * What a player learns from the success of his own claims. A claimed award is marked at once, so that
 * nobody claims it again while the server's message is on its way.
 */
import { activityServerData } from '../../data/activityServerData';
import { roleServerData, roleValue } from '../../data/roleServerData';
import { taskServerData } from '../../data/taskServerData';
import { ROLE_BASE_ID, TASK_DEFINE } from '../../define';
import type { OwnNews } from './news';

/** Later awards of a type are noted in a record of their own. */
const AWARDS_PER_RECORD = 30;
const { TASK_BIT_COUNT } = TASK_DEFINE;
const { ACHIEVE_STATUS } = ROLE_BASE_ID;

export const claimNews: OwnNews = {
  'logic/award/RequestGetAward'({ awardType, awardIndex }) {
    if (awardIndex >= AWARDS_PER_RECORD || activityServerData.checkIsGetAward(awardType, awardIndex)) return [];
    const taken = activityServerData.distAwardStatusList[awardType]?.awardStatus ?? 0;
    const awardStatus = { awardIndex: awardType, awardStatus: taken | (1 << awardIndex) };
    return [['logic/notify/NotifyUpdateAwardStatus', { awardStatus }]];
  },
  'logic/award/RequestGetStarAward'({ mapType, chapterId, awardIndex }) {
    if (activityServerData.checkAcceptStarAward(mapType, chapterId, awardIndex)) return [];
    const known = activityServerData.arrStarAwardStatusList.find(
      (entry) => entry.mapType === mapType && entry.chapterId === chapterId,
    );
    const starAwardStatus = { mapType, chapterId, awardStatus: (known?.awardStatus ?? 0) | (1 << awardIndex) };
    return [['logic/notify/NotifyUpdateStarAwardStatus', { starAwardStatus }]];
  },
  'logic/award/RequestGetAchieveAward'({ achieveId }) {
    const badges = roleValue(ACHIEVE_STATUS);
    if (badges & (1 << achieveId)) return [];
    return [
      [
        'logic/notify/NotifyUpdateBaseValue',
        { distUpdateRoleBaseValue: { [ACHIEVE_STATUS]: badges | (1 << achieveId) } },
      ],
    ];
  },
  'logic/task/GetTaskAward'({ taskId }) {
    const awardIndex = Math.floor(taskId / TASK_BIT_COUNT) + 1;
    const taken = taskServerData.distTaskAwardValues[awardIndex] ?? 0;
    const bit = 1 << (taskId % TASK_BIT_COUNT);
    if (taken & bit) return [];
    const taskAwardData = { uin: roleServerData.getCurrentUin(), awardIndex, awardValue: taken | bit };
    return [['logic/notify/NotifyUpdateTaskAwardData', { taskAwardData }]];
  },
};
