import { analysesActivityConfig } from '../config/analysesActivityConfig';
import type { ActivityAwardInfo } from '../config/records/activity';
import { serverMidnight } from '../core/serverZone';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { type ACTIVITY_AWARD_RECEIVE_STATUS, ACTIVITY_AWARD_VERIFY_TYPE, ACTIVITY_ID } from '../define';
import { ACTIVITY_INDEX } from '../define/client';
import type { GameActivityData, RechargeData, SystemPrivilegeData } from '../protocols/records';
import { ActivityStores } from './activityStores';
import { type AwardCheck, activityAwardStatus, dailyRechargeAwardStatus, monthCardAwardStatus } from './awardRules';
import { dayOf, paidAt, serverPeriod } from './billTimes';
import { isBetween, sum } from './lists';
import { systemPrivileges } from './systemPrivileges';

/** Answers questions about the player's activities: what was paid, and which awards can be claimed. */
export class ActivityServerData extends ActivityStores {
  logout(): void {
    Object.assign(this, new ActivityServerData());
    systemPrivileges.list = [];
  }

  getRechargeDataListByPayMoney(begin: number, end: number, amount: number): RechargeData[] {
    return this.billsBetween(begin, end).filter((bill) => bill.payMoney === amount);
  }

  /** The bills of one offer, found by the parts of their tags: see `billTags.ts`. */
  getRechargeDataListByPayRmb(
    begin: number,
    end: number,
    amount: number,
    activityId: number,
    awardIndex: number,
    rechargeType: number,
  ): RechargeData[] {
    const purchase = [rechargeType, amount, activityId, awardIndex];
    const isBillOf = ({ payRmb, billTag }: RechargeData) => {
      const [, ...fields] = billTag.split('_');
      // Servers that cut in place of rounding write 1989 for 19.9 yuan.
      return Math.abs(payRmb - 100 * amount) < 1 && purchase.every((value, i) => Number(fields[i]) === value);
    };
    return this.billsBetween(begin, end).filter(isBillOf);
  }

  getTotalRechargeMoney(begin: number, end: number): number {
    return sum(this.billsBetween(begin, end).map((bill) => bill.payMoney));
  }

  getTotalConsumeMoney(begin: number, end: number): number {
    return sum(this.daysBetween(begin, end).map((day) => day.consumeMoney));
  }

  /** The number of days on which at least `amount` was credited. */
  getRechargeRecordListByDate(begin: number, end: number, amount: number): number {
    return this.daysBetween(begin, end).filter((day) => day.payMoney >= amount).length;
  }

  /**
   * How often an award was taken. Only what was taken in the present day, week, month or quarter counts, or in the present
   * run of an activity that comes again: a server may leave the record of an earlier one as it was, since that tells its
   * time.
   */
  takenCount({ activityId = 0, activityIndex = 0, awardIndex, uniqueId }: ActivityAwardInfo): number {
    const { awardCount, awardTime } = this.getActivityAwardDataById(activityId, awardIndex) ?? {};
    if (!awardCount || !awardTime) return awardCount ?? 0;
    // Weekly and monthly packs may run side by side, with the same numbers but for `uniqueId`.
    const activity = analysesActivityConfig.getActivityInfoById(uniqueId ?? 0);
    const since = serverPeriod(activity).beginTime || this.beginOfRun(activityId, activityIndex, uniqueId);
    return awardTime < since ? 0 : awardCount;
  }

  /** 0 if the activity isn't running. A first payment is made once and for all, however often its activity is listed. */
  private beginOfRun(activityId: number, activityIndex: number, uniqueId?: number): number {
    const run = this.getGameActivityDataByActivityIndex(activityId, activityIndex, uniqueId);
    const isOn = run && isBetween(systemTimeMgr.systemTime, run.beginTime, run.endTime);
    return isOn && activityId !== ACTIVITY_ID.FIRST_RECHARGE_RMB ? run.beginTime : 0;
  }

  checkActivityAwardReceiveStatus(
    award: ActivityAwardInfo,
    map: AwardCheck['map'] = null,
    begin = 0,
    end = 0,
  ): ACTIVITY_AWARD_RECEIVE_STATUS {
    return activityAwardStatus({ cache: this, award, map, begin, end });
  }

  checkDailyRechargeAwardReceiveStatus(award: ActivityAwardInfo, begin = 0, end = 0): ACTIVITY_AWARD_RECEIVE_STATUS {
    return dailyRechargeAwardStatus({ cache: this, award, map: null, begin, end });
  }

  checkMonthCardAwardReceiveStatus(award: ActivityAwardInfo, begin = 0, end = 0): ACTIVITY_AWARD_RECEIVE_STATUS {
    return monthCardAwardStatus({ cache: this, award, map: null, begin, end });
  }

  /**
   * Whether a daily award was taken since midnight. An award taken earlier is open again, even if the server has not
   * reset it yet.
   */
  isTakenToday({ activityId = 0, awardIndex, verifyAwardValues }: ActivityAwardInfo): boolean {
    const taken = this.getActivityAwardDataById(activityId, awardIndex);
    const limit = verifyAwardValues[ACTIVITY_AWARD_VERIFY_TYPE.MAX_COUNT] || 1;
    const midnight = serverMidnight(0, systemTimeMgr.systemTime);
    return taken !== undefined && taken.awardCount >= limit && taken.awardTime >= midnight;
  }

  getSystemPrivilegeDataByType(logicGroupId: number, privilegeType: number): SystemPrivilegeData[] {
    return systemPrivileges.holdingNow(logicGroupId, privilegeType);
  }

  private billsBetween(begin: number, end: number) {
    return this.arrRechargeDataList.filter((bill) => isBetween(paidAt(bill), begin, end));
  }

  private daysBetween(begin: number, end: number) {
    return this.arrRechargeRecordList.filter((day) => isBetween(dayOf(day), begin, end));
  }
}

export const activityServerData = new ActivityServerData();

/** What is sold on every day of the year. Servers need not list it, but may list a festival's packs in its place. */
const isStandingOffer = (activityId: number, activityIndex: number) =>
  [ACTIVITY_ID.FIRST_RECHARGE_RMB, ACTIVITY_ID.MONTH_CARD_RMB, ACTIVITY_ID.MONTH_DOUBLE_RECHARGE].includes(
    activityId,
  ) ||
  (activityId === ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB &&
    activityIndex === ACTIVITY_INDEX.DAILY_FIRST_RECHARGE_RMB.ALL_PLAYERS);

/** The list is loaded anew on each day: if it still names what has ended before, it names all that ever had an end. */
function isOff({ beginTime, endTime }: GameActivityData): boolean {
  const now = systemTimeMgr.systemTime;
  return beginTime > now || endTime < serverMidnight(0, now);
}

/** A new server group may have activities of its own, beside those with the same numbers that older groups had. */
analysesActivityConfig.isReplaced = ({ uniqueId, activityId, activityIndex }) => {
  const isItself = (activity: { uniqueId: number }) => activity.uniqueId === uniqueId;
  const runs = activityServerData
    .getGameActivityDataByActivityId(activityId)
    .filter((activity) => activity.activityIndex === activityIndex);
  const [running] = runs;
  if (running)
    return isStandingOffer(activityId, activityIndex) && isOff(running) ? runs.some(isItself) : !isItself(running);
  const ofNewGroup = activityServerData.arrOpenGroupActivityDataList.filter(
    (activity) => activity.activityId === activityId && activity.activityIndex === activityIndex,
  );
  return ofNewGroup.length > 0 && !ofNewGroup.some(isItself);
};
