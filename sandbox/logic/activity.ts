/*
 * At each login, sends the player an empty list of activity awards and then the open activities,
 * which are built afresh from the tables and not stored.
 */
import { analysesActivityConfig } from '../../src/config/analysesActivityConfig';
import { ACTIVITY_ID, ACTIVITY_TAB_TYPE } from '../../src/define';
import type { GameActivityData } from '../../src/protocols/records';
import type { Player } from '../Player';
import { onLogin } from '../serve';

/**
 * In seconds, like the times from `world.now()`.
 */
const DAY = 86400;

onLogin((player) => {
  player.push('logic/notify/NotifyActivityAwardData', { arrActivityAwardDataList: [] });
  player.push('logic/notify/NotifyGameActivityDataList', { arrGameActivityDataList: openActivities(player) });
});

/** All activities of the tables are on, but those that count from a group's opening day. */
function openActivities({ world, role }: Player): GameActivityData[] {
  // Read once, so all activities share one window, from a day before this login to 30 days after
  // it.
  const now = world.now();
  const infos = Object.values(analysesActivityConfig.getActivityInfos());
  // Numbering follows the filter, so ids have no gaps: if the second of three infos is dropped,
  // the third gets 2 as `id` and `activitySort`.
  return infos
    .filter((info) => info.activityId < ACTIVITY_ID.OPEN_SUPER_DISCOUNT)
    .map((info, i) => ({
      id: i + 1,
      uniqueId: info.uniqueId,
      activityName: info.title,
      platform: '',
      logicGroupId: role.groupId,
      activityId: info.activityId,
      activityIndex: info.activityIndex,
      beginTime: now - DAY,
      endTime: now + 30 * DAY,
      beginWeekDay: 0,
      endWeekDay: 0,
      title: info.title,
      activityDesc: info.titleDesc,
      activityTabType: ACTIVITY_TAB_TYPE.ACTIVITY_WELFARE,
      goTag: 0,
      delayActivity: 0,
      open: 1,
      activitySort: i + 1,
    }));
}
