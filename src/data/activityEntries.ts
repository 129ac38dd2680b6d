/** The rules for the award entries of activities: their periods, their status, and the player's progress. */
import { type ActivityWindow, analysesActivityConfig } from '../config/analysesActivityConfig';
import { analysesChapterConfig } from '../config/analysesChapterConfig';
import type { ActivityAwardInfo, ActivityInfo } from '../config/records/activity';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { TimeUtil } from '../core/timeUtil';
import {
  ACTIVITY_ID,
  ACTIVITY_RESET_TYPE,
  ACTIVITY_AWARD_VERIFY_TYPE as KEY,
  ROLE_BASE_ID,
  ACTIVITY_AWARD_RECEIVE_STATUS as STATUS,
} from '../define';
import { accountServerData } from './accountServerData';
import { activityServerData } from './activityServerData';
import { guildServerData } from './guildServerData';
import { roleValue } from './roleServerData';

export const NO_WINDOW: ActivityWindow = { beginTime: 0, endTime: 0 };

const infoOf = ({ uniqueId = 0 }: ActivityAwardInfo) => analysesActivityConfig.getActivityInfoById(uniqueId);

/** The current day, week, month or quarter of an activity that repeats. For others, the time of `switchedOn`. */
export function periodOf(
  info: Pick<ActivityInfo, 'activityResetType'> | null | undefined,
  switchedOn?: ActivityWindow,
): ActivityWindow {
  const period = analysesActivityConfig.getActivityTime(info, systemTimeMgr.systemTime);
  return period.beginTime && period.endTime ? period : (switchedOn ?? period);
}

/** The period of the new-server activity of this kind that is running now, if there is one. */
export function openGroupWindow(activityId: number): ActivityWindow | undefined {
  const running = activityServerData.getOpenGroupActivityDataById(activityId, accountServerData.getOpenGroupDay());
  return running && accountServerData.getCurrentGroup() ? accountServerData.getOpenGroupWindow(running) : undefined;
}

/** The activity of this kind that is running now. In its very first and last second it isn't running. */
export function runningActivity(activityId: number) {
  const now = systemTimeMgr.systemTime;
  return activityServerData
    .getGameActivityDataByActivityId(activityId)
    .find(({ beginTime, endTime }) => beginTime < now && now < endTime);
}

const isIn = ({ beginTime, endTime }: ActivityWindow, time: number) => beginTime <= time && time <= endTime;

const runOf = ({ activityId = 0, activityIndex = 0 }: ActivityAwardInfo) =>
  activityServerData.getGameActivityDataByActivityIndex(activityId, activityIndex);

/** Whether an entry's activity is on at this time. Entries that are paid for later are worth nothing. */
export function isOnSale(entry: ActivityAwardInfo, time: number): boolean {
  const run = openGroupWindow(entry.activityId ?? 0) ?? runOf(entry);
  return run !== undefined && isIn(run, time);
}

/** The same for what is sold all year. It ends only if the server lists it with an end. */
export function hasEndedBy(time: number, activityId: number, activityIndex: number): boolean {
  const run = activityServerData.getGameActivityDataByActivityIndex(activityId, activityIndex);
  return run !== undefined && run.endTime > 0 && run.endTime < time;
}

/** The time in which payments count for an entry. */
function awardWindow(entry: ActivityAwardInfo): ActivityWindow {
  const activity = runOf(entry);
  return openGroupWindow(entry.activityId ?? 0) ?? (activity ? periodOf(infoOf(entry), activity) : NO_WINDOW);
}

function mapOf({ verifyAwardValues: { [KEY.MAP_ID]: mapId } }: ActivityAwardInfo) {
  return mapId ? analysesChapterConfig.getMapInfoById(mapId) : null;
}

/** What the server tells only in sums of whole days. */
const SUMMED_BY_DAY = [KEY.CONTINUOUS_RECHARGE_DAY, KEY.CONSUME_MONEY];

/**
 * The time whose sums count for an entry. Many activities open after a maintenance in the morning: their first day counts
 * as a whole, or what is paid on it would count for nothing.
 */
export function summedTime({ verifyAwardValues }: ActivityAwardInfo, window: ActivityWindow): ActivityWindow {
  const isByDay = window.beginTime > 0 && SUMMED_BY_DAY.some((key) => verifyAwardValues[key]);
  return isByDay ? { ...window, beginTime: TimeUtil.systemZeroTime(0, window.beginTime) } : window;
}

export function statusOf(entry: ActivityAwardInfo, window = awardWindow(entry)): STATUS {
  const { beginTime, endTime } = summedTime(entry, window);
  return activityServerData.checkActivityAwardReceiveStatus(entry, mapOf(entry), beginTime, endTime);
}

/** The status of an entry that is sold for real money, by the condition that holds its price. */
const SOLD: [price: KEY, status: (entry: ActivityAwardInfo, begin: number, end: number) => STATUS][] = [
  [KEY.PAY_RMB, (entry, beginTime, endTime) => statusOf(entry, { beginTime, endTime })],
  [KEY.DAILY_PAY_RMB, (...entry) => activityServerData.checkDailyRechargeAwardReceiveStatus(...entry)],
  [KEY.MONTH_CARD_RMB, (...entry) => activityServerData.checkMonthCardAwardReceiveStatus(...entry)],
];

/** Whether the player has paid real money for this entry and can claim it now. */
export function isPaidFor(entry: ActivityAwardInfo): boolean {
  const { beginTime, endTime } = entry.verifyAwardValues[KEY.PAY_RMB] ? awardWindow(entry) : periodOf(infoOf(entry));
  const [, status] = SOLD.find(([price]) => entry.verifyAwardValues[price]) ?? [];
  return status?.(entry, beginTime, endTime) === STATUS.RECEIVE_AWARD;
}

/** Entries to claim come first, received ones last. The table isn't sorted, since other code uses its positions. */
export function rateAndSort(info: ActivityInfo | null | undefined, window?: ActivityWindow): ActivityAwardInfo[] {
  const entries = [...(info?.arrActivityAwardInfoList ?? [])];
  for (const entry of entries) entry.receiveStatus = statusOf(entry, window);
  return entries.sort((a, b) => a.receiveStatus! - b.receiveStatus!);
}

export const takenCount = (entry: ActivityAwardInfo): number => activityServerData.takenCount(entry);

/** 0 if the entry has no limit. */
export const limitOf = (entry: ActivityAwardInfo): number => entry.verifyAwardValues[KEY.MAX_COUNT] ?? 0;

/** The verb with the entry's count, such as "领取1/3"; only the verb if there is no limit. */
export const counted = (verb: string, entry: ActivityAwardInfo): string =>
  limitOf(entry) > 0 ? `${verb}${takenCount(entry)}/${limitOf(entry)}` : verb;

/** What the entry is or asks for. */
export function describeEntry(entry: ActivityAwardInfo): string {
  const text = analysesActivityConfig.dealActivityAwardDesc(entry.awardDesc, entry.verifyAwardValues, mapOf(entry));
  if (!entry.verifyAwardValues[KEY.PASS_ELITE_COUNT]) return text;
  return text.replace('DAILY_PASS_COUNT', String(roleValue(ROLE_BASE_ID.DAILY_ELITE_PASS_COUNT)));
}

type Measure = (entry: ActivityAwardInfo, begin: number, end: number) => number | undefined;
/** How to measure progress for each condition. If an entry has several, the last one in this list is shown. */
export type Measures = readonly (readonly [key: KEY, measure: Measure])[];

const countedByServer = ({ activityId = 0, activityIndex = 0 }: ActivityAwardInfo, awardIndex = 0) =>
  activityServerData.getLimitTimeActivityData(activityId, activityIndex, awardIndex)?.activityValue;

function cardCount(entry: ActivityAwardInfo): number | undefined {
  if (entry.activityId === ACTIVITY_ID.CARD_UPGRADE) return countedByServer(entry, entry.awardIndex);
  return entry.activityId === ACTIVITY_ID.CARD_TRANSLATE ? countedByServer(entry) : 0;
}

const billCount: Measure = ({ verifyAwardValues }, begin, end) =>
  activityServerData.getRechargeDataListByPayMoney(begin, end, verifyAwardValues[KEY.PAY_MONEY]!).length;

/** How many ingots the player has bought since midnight. */
export function rechargedToday(): number {
  const { beginTime, endTime } = periodOf({ activityResetType: ACTIVITY_RESET_TYPE.DAILY });
  return activityServerData.getTotalRechargeMoney(beginTime, endTime - 1);
}

/** The number of days on which the player has recharged as much as the award demands for each day. */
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

/** The player's progress. Undefined for entries that count nothing, and for entries that belong to a map. */
export function progressOf(
  entry: ActivityAwardInfo,
  window = awardWindow(entry),
  measures = MEASURES,
): [value: number, goal: number] | undefined {
  const values = entry.verifyAwardValues;
  const shown = measures.filter(([key]) => values[key]).at(-1);
  if (!shown || values[KEY.MAP_ID]) return undefined;
  const [key, measure] = shown;
  const { beginTime, endTime } = summedTime(entry, window);
  const value = measure(entry, beginTime, endTime) ?? 0;
  // Awards for single recharges count payments, not ingots.
  return [value, key === KEY.PAY_MONEY ? limitOf(entry) || 1 : values[key]!];
}
