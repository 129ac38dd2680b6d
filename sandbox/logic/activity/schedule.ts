/** Which activities are on: all of the table, placed around today. */
import { type ActivityWindow, analysesActivityConfig } from '../../../src/config/analysesActivityConfig';
import type { ActivityInfo } from '../../../src/config/records/activity';
import { TimeUtil } from '../../../src/core/timeUtil';
import {
  ACTIVITY_RESET_TYPE,
  ACTIVITY_VERIFY_TYPE,
  ACTIVITY_ID as ID,
  ACTIVITY_TAB_TYPE as TAB,
} from '../../../src/define';
import { FUSION_SEASON_INDEX } from '../../../src/define/constant';
import type { GameActivityData } from '../../../src/protocols/records';
import type { Player } from '../../Player';
import { onLogin, serveEmpty } from '../../serve';
import { onNewMonth } from '../daily';

/** What the hub lists. All others have screens of their own, and stand under the tab that is never shown. */
const HUB: [tab: TAB, activityId: ID, activityIndex: number][] = [
  [TAB.ACTIVITY_WELFARE, ID.DAILY_PASS, 1],
  [TAB.ACTIVITY_WELFARE, ID.FIXED, 1],
  [TAB.ACTIVITY_EXCHANGE, ID.EXCHANGE, 1],
  [TAB.ACTIVITY_LIMITED_TIME, ID.SINGLE_RECHARGE, 1],
  [TAB.ACTIVITY_LIMITED_TIME, ID.FIXED, 2],
  [TAB.CONSUME, ID.CONSUME, 1],
  [TAB.DAILY_WELFARE, ID.DAILY_ONLINE, 1],
  [TAB.CONTINUOUS_DAILY_RECHARGE, ID.CONTINUOUS_DAILY_RECHARGE, 1],
  [TAB.RECHARGE_RMB, ID.RECHARGE_RMB, 1],
];

const placeInHub = ({ activityId, activityIndex }: ActivityInfo) =>
  HUB.findIndex(([, id, index]) => id === activityId && index === activityIndex);

/** Until three weeks from now. It takes in the role's whole life: claims are kept, so their bills must go on counting. */
export const season = ({ world, role }: Player): ActivityWindow => ({
  beginTime: Math.min(TimeUtil.systemZeroTime(-7, world.now()), TimeUtil.systemZeroTime(0, role.buildTime)),
  endTime: TimeUtil.systemZeroTime(22, world.now()) - 1,
});

/** The time in which deeds and payments count for an activity. */
export function periodOf(player: Player, info: ActivityInfo): ActivityWindow {
  const period = analysesActivityConfig.getActivityTime(info, player.world.now());
  return period.beginTime ? period : season(player);
}

/** Only the islands' season has an end that players see coming: that of the month. */
function openTimes(player: Player, { activityId, activityIndex }: ActivityInfo): ActivityWindow {
  const isIslands = activityId === ID.PASS_RANK && activityIndex === FUSION_SEASON_INDEX;
  if (!isIslands) return season(player);
  return analysesActivityConfig.getActivityTime({ activityResetType: ACTIVITY_RESET_TYPE.MONTH }, player.world.now());
}

function switchOn(player: Player, info: ActivityInfo): GameActivityData {
  const { uniqueId, activityId, activityIndex, title, verifyActivityValues: values } = info;
  return {
    ...{ id: uniqueId, uniqueId, activityId, activityIndex, title, activityName: title, activityDesc: info.titleDesc },
    ...openTimes(player, info),
    beginWeekDay: values[ACTIVITY_VERIFY_TYPE.BEGIN_WEEK_DAY] ?? 0,
    endWeekDay: values[ACTIVITY_VERIFY_TYPE.END_WEEK_DAY] ?? 0,
    activityTabType: HUB[placeInHub(info)]?.[0] ?? TAB.GAME_EXCHANGE,
    activitySort: placeInHub(info) + 1,
    ...{ platform: '', logicGroupId: player.role.groupId, goTag: 0, delayActivity: 0, open: 1 },
  };
}

function announce(player: Player): void {
  const arrGameActivityDataList = Object.values(analysesActivityConfig.getActivityInfos())
    // The others count from the day on which the group opened, or the role was made.
    .filter((info) => info.activityId < ID.OPEN_SUPER_DISCOUNT)
    .map((info) => switchOn(player, info))
    .sort((a, b) => a.activitySort - b.activitySort);
  player.push('logic/notify/NotifyGameActivityDataList', { arrGameActivityDataList });
}
onLogin(announce);
onNewMonth(announce);

// Every login asks for these, and the demo has none.
serveEmpty('logic/activity/GetTimeLimitActivityDataByUin');
