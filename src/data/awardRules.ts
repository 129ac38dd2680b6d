import type { ActivityAwardInfo } from '../config/records/activity';
import type { MapInfo } from '../config/records/chapter';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { TimeUtil } from '../core/timeUtil';
import {
  ACTIVITY_ID,
  DAILY_COUNTER_CONDITIONS,
  DAILY_RECHARGE_RMB_DATA,
  DIST_MONTH_CARD_LEVEL,
  GUILD_BUILDING_ID,
  ACTIVITY_AWARD_VERIFY_TYPE as KEY,
  RECHARGE_TYPE,
  ROLE_BASE_ID,
  ACTIVITY_AWARD_RECEIVE_STATUS as STATUS,
} from '../define';
import type { DailyUpdateData } from '../protocols/records';
import type { ActivityServerData } from './activityServerData';
import { paidAt } from './billTimes';
import { contributionLevelOf } from './guildLevels';
import { guildServerData } from './guildServerData';
import { sum } from './lists';
import { roleLevel, roleServerData, roleValue, vipLevel } from './roleServerData';

/** One step of an activity's awards, with everything that decides whether it can be claimed. */
export interface AwardCheck {
  cache: ActivityServerData;
  award: ActivityAwardInfo;
  /** For awards of the goddess ruins only: the map that has to be won. */
  map: Pick<MapInfo, 'mapId' | 'index'> | null;
  /** Only payments between these times count, in seconds. */
  begin: number;
  end: number;
}

/** Returns how many of the step's conditions are met: one function can answer for several keys. */
type Condition = (target: number, check: AwardCheck) => boolean | number;

/** The measured value must reach the target. A missing value never does, not even a target of 0. */
const atLeast =
  (measure: (check: AwardCheck) => number | undefined): Condition =>
  (target, check) =>
    (measure(check) ?? Number.NaN) >= target;

const counter = (baseId: number) => atLeast(() => roleValue(baseId));
const today = (field: keyof DailyUpdateData) => atLeast(({ cache }) => cache.dailyUpdateData?.[field]);
const contributionLevel = (baseId: number) => atLeast(() => contributionLevelOf(baseId));
const buildingLevel = (buildingId: number) => atLeast(() => guildServerData.getGuildBuildingById(buildingId)?.level);

const takenCount = ({ cache, award }: AwardCheck) => cache.takenCount(award);

const rmbBills = ({ cache, award, begin, end }: AwardCheck, amount: number, rechargeType: RECHARGE_TYPE) =>
  cache.getRechargeDataListByPayRmb(begin, end, amount, award.activityId ?? 0, award.awardIndex, rechargeType);

/** The progress that the server counts for a time-limited activity, or for one of its steps. */
const serverProgress = ({ cache, award }: AwardCheck, awardIndex = 0) =>
  cache.getLimitTimeActivityData(award.activityId ?? 0, award.activityIndex ?? 0, awardIndex)?.activityValue;

/** Counts the day of the first recharge as day 1. */
function daysSinceFirstRecharge({ cache, award }: AwardCheck): number | undefined {
  const bill = cache.getFirstRechargeRmbData(award.verifyAwardValues[KEY.FIRST_RECHARGE_RMB] ?? 0);
  const firstDay = bill && TimeUtil.systemZeroTime(0, paidAt(bill));
  return firstDay && TimeUtil.daysBetween(systemTimeMgr.systemTime, firstDay) + 1;
}

/** The conditions that the client can judge. A step with any other key never counts as claimable. */
const CONDITIONS: Partial<Record<number, Condition>> = {
  [KEY.ROLE_LEVEL]: atLeast(roleLevel),
  [KEY.ROLE_VIP_LEVEL]: atLeast(vipLevel),
  // Month cards have the levels from 2 on.
  [KEY.NEED_MONTH_CARD]: (level) => {
    const card = DIST_MONTH_CARD_LEVEL[level];
    // Month cards begin at level 2: 0 and 1 ask for none.
    return level <= 1 || (card !== undefined && roleValue(card.baseId) >= systemTimeMgr.systemTime);
  },
  [KEY.MAP_ID]: (mapId, { award, map }) => {
    if (award.activityId !== ACTIVITY_ID.GODDESS || map?.mapId !== mapId) return false;
    const progress = roleValue(ROLE_BASE_ID.GODDESS_PROGRESS_DATA);
    return roleServerData.getGoddessProgress(progress, award.activityIndex ?? 0) >= map.index;
  },

  [KEY.ONLINE_TIME]: today('onlineAwardTime'),
  [KEY.PASS_MAP_COUNT]: today('mapCount'),
  [KEY.PASS_FOUR_COUNT]: today('fourCount'),
  [KEY.TEAM_COUNT]: today('teamCount'),
  [KEY.PVP_COUNT]: today('pvpCount'),
  ...Object.fromEntries(DAILY_COUNTER_CONDITIONS.map(([key, baseId]) => [key, counter(baseId)])),
  [KEY.HOT_LOVE_POINT]: counter(ROLE_BASE_ID.MARRY_HOT_LOVE_POINT),

  [KEY.CONSUME_MONEY]: atLeast(({ cache, begin, end }) => cache.getTotalConsumeMoney(begin, end)),
  [KEY.TOTAL_RECHARGE]: atLeast(({ cache, begin, end }) => cache.getTotalRechargeMoney(begin, end)),
  [KEY.CONTINUOUS_RECHARGE_DAY]: atLeast(({ cache, award, begin, end }) =>
    cache.getRechargeRecordListByDate(begin, end, award.verifyAwardValues[KEY.TOTAL_RECHARGE] ?? Number.NaN),
  ),
  // Each payment pays for one award.
  [KEY.PAY_MONEY]: (amount, check) =>
    check.cache.getRechargeDataListByPayMoney(check.begin, check.end, amount).length > takenCount(check),
  [KEY.PAY_RMB]: (amount, check) =>
    amount === 0 || rmbBills(check, amount, RECHARGE_TYPE.RMB).length > takenCount(check),
  [KEY.FIRST_RECHARGE_RMB]: (amount, check) =>
    check.cache.getFirstRechargeRmbData(amount) !== undefined && takenCount(check) === 0,
  [KEY.FIRST_PAY_RMB]: (amount, check) =>
    check.cache.getFirstPayRmbData(amount) !== undefined && takenCount(check) === 0,
  [KEY.RECHARGE_LOGIN_DAY]: atLeast(daysSinceFirstRecharge),

  [KEY.CONSUME_TYPE_MONEY]: atLeast((check) => serverProgress(check)),
  [KEY.CARD_COUNT]: (count, check) => {
    const isUpgrade = check.award.activityId === ACTIVITY_ID.CARD_UPGRADE;
    const isReached = (serverProgress(check, isUpgrade ? check.award.awardIndex : 0) ?? Number.NaN) >= count;
    // The server only counts upgrades with the right star level and outcome, so the two keys for these are met too.
    return isReached && (isUpgrade ? 3 : 1);
  },

  [KEY.GUILD_RECHARGE]: atLeast(({ begin, end }) => guildServerData.getGuildRechargeValue(begin, end)),
  [KEY.CONTRIBUTION]: atLeast(() => roleValue(ROLE_BASE_ID.GUILD_CONTRIBUTION) || undefined),
  [KEY.TASK_LEVEL]: contributionLevel(ROLE_BASE_ID.GUILD_TASK_CONTRIBUTION),
  [KEY.BATTLE_LEVEL]: contributionLevel(ROLE_BASE_ID.GUILD_BATTLE_CONTRIBUTION),
  [KEY.EXPEDITION_LEVEL]: contributionLevel(ROLE_BASE_ID.GUILD_EXPEDITION_CONTRIBUTION),
  [KEY.TEAM_LEVEL]: contributionLevel(ROLE_BASE_ID.GUILD_TEAM_CONTRIBUTION),
  [KEY.TASK_BUILD_LEVEL]: buildingLevel(GUILD_BUILDING_ID.TASK),
  [KEY.BATTLE_BUILD_LEVEL]: buildingLevel(GUILD_BUILDING_ID.BATTLE),
  [KEY.EXPEDITION_BUILD_LEVEL]: buildingLevel(GUILD_BUILDING_ID.EXPEDITION),
  [KEY.TEAM_BUILD_LEVEL]: buildingLevel(GUILD_BUILDING_ID.TEAM),

  [KEY.RECALL_INVITE_COUNT]: atLeast(({ cache }) => cache.arrRecallRoleDataList.length),
  [KEY.RECALL_RECHARGE_VALUE]: atLeast(({ cache }) =>
    sum(cache.arrRecallRoleDataList.map((role) => role.rechargeMoney)),
  ),
  [KEY.RECALL_BIND_TEAM_COUNT]: atLeast(({ cache }) =>
    sum(cache.arrRecallRoleDataList.map((role) => role.bindTeamCount)),
  ),
  [KEY.RECALL_LOGIN_DAY]: atLeast(({ cache }) => cache.recallRoleData?.loginDayCount),
  [KEY.RECALL_TEAM_COUNT]: atLeast(({ cache }) => cache.recallRoleData?.teamCount),
};

/** Keys that describe a step but are no conditions. */
const PARAMETERS: number[] = [KEY.MAX_COUNT, KEY.AWARD_INDEX, KEY.COST_TYPE, KEY.COST_VALUE];

const isReceived = (check: AwardCheck) => takenCount(check) >= (check.award.verifyAwardValues[KEY.MAX_COUNT] || 1);

export function activityAwardStatus(check: AwardCheck): STATUS {
  if (isReceived(check)) return STATUS.RECEIVED;
  let required = 0;
  let met = 0;
  for (const [key, target] of Object.entries(check.award.verifyAwardValues)) {
    if (PARAMETERS.includes(Number(key))) continue;
    required++;
    met += Number(CONDITIONS[Number(key)]?.(target, check) ?? 0);
  }
  return met > 0 && met === required ? STATUS.RECEIVE_AWARD : STATUS.NOT_FINISHED;
}

/** A step of the daily purchases can be claimed when the player has bought this step, or the pack with all steps. */
export function dailyRechargeAwardStatus(check: AwardCheck): STATUS {
  if (isReceived(check)) return STATUS.RECEIVED;
  const { award, cache, begin, end } = check;
  if (!award.uniqueId || award.activityId !== ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB) return STATUS.NOT_FINISHED;
  const amount = award.verifyAwardValues[KEY.DAILY_PAY_RMB] ?? Number.NaN;
  const pack = DAILY_RECHARGE_RMB_DATA;
  const isBought =
    amount === 0 ||
    rmbBills(check, amount, RECHARGE_TYPE.RMB).length > 0 ||
    cache.getRechargeDataListByPayRmb(begin, end, pack.dailyPayRmb, pack.activityId, pack.awardIndex, RECHARGE_TYPE.RMB)
      .length > 0;
  return claimableOnce(check, isBought);
}

export function monthCardAwardStatus(check: AwardCheck): STATUS {
  if (isReceived(check)) return STATUS.RECEIVED;
  const { uniqueId, activityId, verifyAwardValues } = check.award;
  if (!uniqueId || activityId !== ACTIVITY_ID.MONTH_CARD_RMB) return STATUS.NOT_FINISHED;
  const amount = verifyAwardValues[KEY.MONTH_CARD_RMB] ?? Number.NaN;
  return claimableOnce(check, rmbBills(check, amount, RECHARGE_TYPE.MONTH).length > 0);
}

function claimableOnce(check: AwardCheck, isBought: boolean): STATUS {
  if (!isBought) return STATUS.NOT_FINISHED;
  return takenCount(check) > 0 ? STATUS.RECEIVED : STATUS.RECEIVE_AWARD;
}
