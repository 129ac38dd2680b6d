/** The rules of an activity's award entries: when they count, how they stand, and how far the player has come. */
import { type ActivityWindow, analysesActivityConfig } from '../../config/analysesActivityConfig';
import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import type { ActivityAwardInfo, ActivityInfo } from '../../config/records/activity';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { TimeUtil } from '../../core/timeUtil';
import { accountServerData } from '../../data/accountServerData';
import { activityServerData } from '../../data/activityServerData';
import { guildServerData } from '../../data/guildServerData';
import { roleValue } from '../../data/roleServerData';
import { ACTIVITY_ID, ACTIVITY_AWARD_VERIFY_TYPE as KEY, ROLE_BASE_ID } from '../../define';

export const NO_WINDOW: ActivityWindow = { beginTime: 0, endTime: 0 };

/** The current day, week, month or quarter of an activity that repeats; otherwise the time for which it is on. */
export function periodOf(info: ActivityInfo | null | undefined, switchedOn?: ActivityWindow): ActivityWindow {
  const period = analysesActivityConfig.getActivityTime(info, systemTimeMgr.systemTime);
  return period.beginTime && period.endTime ? period : (switchedOn ?? period);
}

/** The days of a new-server activity of this kind, while one is running. */
export function openGroupWindow(activityId: number): ActivityWindow | undefined {
  const running = activityServerData.getOpenGroupActivityDataById(activityId, accountServerData.getOpenGroupDay());
  return running && accountServerData.getCurrentGroup() ? accountServerData.getOpenGroupWindow(running) : undefined;
}

/** The first activity of a kind that has begun and not ended; at both of those very seconds it is off. */
export function runningActivity(activityId: number) {
  const now = systemTimeMgr.systemTime;
  return activityServerData
    .getGameActivityDataByActivityId(activityId)
    .find(({ beginTime, endTime }) => beginTime < now && now < endTime);
}

/** The time in which payments count for an entry. */
function awardWindow({ activityId = 0, activityIndex = 0 }: ActivityAwardInfo): ActivityWindow {
  const game = activityServerData.getGameActivityDataByActivityIndex(activityId, activityIndex);
  const info = analysesActivityConfig.getActivityInfoByActivityIndex(activityId, activityIndex);
  return openGroupWindow(activityId) ?? (game ? periodOf(info, game) : NO_WINDOW);
}

function mapOf({ verifyAwardValues: { [KEY.MAP_ID]: mapId } }: ActivityAwardInfo) {
  return mapId ? analysesChapterConfig.getMapInfoById(mapId) : null;
}

export const statusOf = (entry: ActivityAwardInfo, { beginTime, endTime } = awardWindow(entry)) =>
  activityServerData.checkActivityAwardReceiveStatus(entry, mapOf(entry), beginTime, endTime);

/** Claimable entries first and received ones last. The table keeps its own order: others count on its positions. */
export function rateAndSort(info: ActivityInfo | null | undefined, window?: ActivityWindow): ActivityAwardInfo[] {
  const entries = [...(info?.arrActivityAwardInfoList ?? [])];
  for (const entry of entries) entry.receiveStatus = statusOf(entry, window);
  return entries.sort((a, b) => a.receiveStatus! - b.receiveStatus!);
}

export const takenCount = ({ activityId = 0, awardIndex }: ActivityAwardInfo): number =>
  activityServerData.getActivityAwardDataById(activityId, awardIndex)?.awardCount ?? 0;

/** 0 where the entry names no limit. */
export const limitOf = (entry: ActivityAwardInfo): number => entry.verifyAwardValues[KEY.MAX_COUNT] ?? 0;

/** Such as "领取1/3"; the verb alone without a limit. */
export const counted = (verb: string, entry: ActivityAwardInfo): string =>
  limitOf(entry) > 0 ? `${verb}${takenCount(entry)}/${limitOf(entry)}` : verb;

export function describeEntry(entry: ActivityAwardInfo): string {
  const text = analysesActivityConfig.dealActivityAwardDesc(entry.awardDesc, entry.verifyAwardValues, mapOf(entry));
  if (!entry.verifyAwardValues[KEY.PASS_ELITE_COUNT]) return text;
  return text.replace('DAILY_PASS_COUNT', String(roleValue(ROLE_BASE_ID.DAILY_ELITE_PASS_COUNT)));
}

type Measure = (entry: ActivityAwardInfo, begin: number, end: number) => number | undefined;
/** Of several keys that an entry holds, the last one here is shown. */
export type Measures = readonly (readonly [key: KEY, measure: Measure])[];

const countedByServer = ({ activityId = 0, activityIndex = 0 }: ActivityAwardInfo, awardIndex = 0) =>
  activityServerData.getLimitTimeActivityData(activityId, activityIndex, awardIndex)?.activityValue;

function cardCount(entry: ActivityAwardInfo): number | undefined {
  if (entry.activityId === ACTIVITY_ID.CARD_UPGRADE) return countedByServer(entry, entry.awardIndex);
  return entry.activityId === ACTIVITY_ID.CARD_TRANSLATE ? countedByServer(entry) : 0;
}

const billCount: Measure = ({ verifyAwardValues }, begin, end) =>
  activityServerData.getRechargeDataListByPayMoney(begin, end, verifyAwardValues[KEY.PAY_MONEY]!).length;

/** In ingots, since the server's midnight. */
export function rechargedToday(): number {
  const now = systemTimeMgr.systemTime;
  return activityServerData.getTotalRechargeMoney(TimeUtil.systemZeroTime(0, now), TimeUtil.systemZeroTime(1, now) - 1);
}

/** Days that count, for awards that also name the amount of a day. */
const rechargeDays: Measure = ({ verifyAwardValues }, begin, end) =>
  activityServerData.getRechargeRecordListByDate(begin, end, verifyAwardValues[KEY.TOTAL_RECHARGE] ?? 0);

export const MEASURES: Measures = [
  [KEY.ONLINE_TIME, () => activityServerData.getDailyUpdateData()?.onlineAwardTime],
  [KEY.PASS_MAP_COUNT, () => activityServerData.getDailyUpdateData()?.mapCount],
  [KEY.DAILY_COST_VITALITY, () => roleValue(ROLE_BASE_ID.DAILY_COST_VITALITY)],
  [KEY.PVP_COUNT, () => activityServerData.getDailyUpdateData()?.pvpCount],
  [KEY.DAILY_ACTIVE, () => roleValue(ROLE_BASE_ID.TASK_ACTIVE_VALUE)],
  [KEY.TOTAL_RECHARGE, (_entry, begin, end) => activityServerData.getTotalRechargeMoney(begin, end)],
  [KEY.CONTINUOUS_RECHARGE_DAY, rechargeDays],
  [KEY.PAY_MONEY, billCount],
  [KEY.CONSUME_MONEY, (_entry, begin, end) => activityServerData.getTotalConsumeMoney(begin, end)],
  [KEY.CONSUME_TYPE_MONEY, (entry) => countedByServer(entry)],
  [KEY.CARD_COUNT, cardCount],
  [KEY.GUILD_RECHARGE, (_entry, begin, end) => guildServerData.getGuildRechargeValue(begin, end)],
];

/** Nothing for an entry that counts nothing, or stands for a map. */
export function progressOf(
  entry: ActivityAwardInfo,
  { beginTime, endTime } = awardWindow(entry),
  measures = MEASURES,
): [value: number, goal: number] | undefined {
  const values = entry.verifyAwardValues;
  const shown = measures.filter(([key]) => values[key]).at(-1);
  if (!shown || values[KEY.MAP_ID]) return undefined;
  const [key, measure] = shown;
  const value = measure(entry, beginTime, endTime) ?? 0;
  // The words of an entry name minutes.
  if (key === KEY.ONLINE_TIME) return [Math.floor(value / 60), Math.floor(values[key]! / 60)];
  // Single recharges are counted in bills, not in ingots.
  return [value, key === KEY.PAY_MONEY ? limitOf(entry) || 1 : values[key]!];
}
