/** Which activities are on, and from when to when. All activities of the table are always on. */
import { type ActivityWindow, analysesActivityConfig } from '../../../src/config/analysesActivityConfig';
import type { ActivityInfo } from '../../../src/config/records/activity';
import { DAY, TimeUtil } from '../../../src/core/timeUtil';
import {
  ACTIVITY_RESET_TYPE,
  ACTIVITY_VERIFY_TYPE,
  ACTIVITY_ID as ID,
  ACTIVITY_TAB_TYPE as TAB,
} from '../../../src/define';
import { ACTIVITY_INDEX } from '../../../src/define/client';
import type { GameActivityData } from '../../../src/protocols/records';
import { keptByWorld } from '../../kept';
import type { Player } from '../../Player';
import { onLogin, serveEmpty } from '../../serve';
import type { World } from '../../World';
import { onNewDay } from '../daily';

/** The activities that the hub lists. All others have screens of their own, and get a tab that the hub never shows. */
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

const ROUND = 28 * DAY;
/** Activities whose awards a role can have only once. They go on from round to round. */
const LASTING: number[] = [ID.FIXED, ID.FIRST_RECHARGE_RMB, ID.GODDESS, ID.GUILD_BUILD, ID.RECALL_ROLE];

/** Activities run in rounds. The first had been on for a week when this world was made. */
const opening = keptByWorld('activityRounds', (world) => ({ time: TimeUtil.systemZeroTime(-7, world.now()) }));

/** The current round. Claims and payments count only in the round in which they were made. */
function roundOf(world: World): ActivityWindow {
  const { time } = opening(world);
  const beginTime = time + ROUND * Math.floor((world.now() - time) / ROUND);
  return { beginTime, endTime: beginTime + ROUND - 1 };
}

/** The period of activities that go on from round to round. */
export const sinceOpening = (world: World): ActivityWindow => ({
  beginTime: opening(world).time,
  endTime: roundOf(world).endTime,
});

/** When an activity is open. The season of the floating islands ends with the month. */
function openTimes(world: World, { activityId, activityIndex }: ActivityInfo): ActivityWindow {
  if (activityId === ID.PASS_RANK && activityIndex === ACTIVITY_INDEX.PASS_RANK.FUSION)
    return analysesActivityConfig.getActivityTime({ activityResetType: ACTIVITY_RESET_TYPE.MONTH }, world.now());
  return LASTING.includes(activityId) ? sinceOpening(world) : roundOf(world);
}

/** The time in which deeds and payments count for an activity. */
export function periodOf({ world }: Player, info: ActivityInfo): ActivityWindow {
  const period = analysesActivityConfig.getActivityTime(info, world.now());
  return period.beginTime ? period : openTimes(world, info);
}

function switchOn(player: Player, info: ActivityInfo): GameActivityData {
  const { uniqueId, activityId, activityIndex, title, verifyActivityValues: values } = info;
  return {
    id: uniqueId,
    uniqueId,
    activityId,
    activityIndex,
    title,
    activityName: title,
    activityDesc: info.titleDesc,
    ...openTimes(player.world, info),
    beginWeekDay: values[ACTIVITY_VERIFY_TYPE.BEGIN_WEEK_DAY] ?? 0,
    endWeekDay: values[ACTIVITY_VERIFY_TYPE.END_WEEK_DAY] ?? 0,
    activityTabType: HUB[placeInHub(info)]?.[0] ?? TAB.GAME_EXCHANGE,
    activitySort: placeInHub(info) + 1,
    platform: '',
    logicGroupId: player.role.groupId,
    goTag: 0,
    delayActivity: 0,
    open: 1,
  };
}

function announce(player: Player): void {
  const arrGameActivityDataList = Object.values(analysesActivityConfig.getActivityInfos())
    // The activities named "OPEN_…" count from the day on which the group opened, or the role was made.
    .filter((info) => info.activityId < ID.OPEN_SUPER_DISCOUNT)
    .map((info) => switchOn(player, info))
    .sort((a, b) => a.activitySort - b.activitySort);
  player.push('logic/notify/NotifyGameActivityDataList', { arrGameActivityDataList });
}
onLogin(announce);
onNewDay(announce);

// Every login asks for activities with a time limit of their own, and the demo has none.
serveEmpty('logic/activity/GetTimeLimitActivityDataByUin');
