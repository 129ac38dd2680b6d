import type { ActivityAwardInfo } from '../config/records/activity';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { TimeUtil } from '../core/timeUtil';
import { type ACTIVITY_AWARD_RECEIVE_STATUS, ACTIVITY_AWARD_VERIFY_TYPE } from '../define';
import type { RechargeData, SystemPrivilegeData } from '../protocols/records';
import { ActivityStores } from './activityStores';
import { type AwardCheck, activityAwardStatus, dailyRechargeAwardStatus, monthCardAwardStatus } from './awardRules';
import { paidAt } from './billTimes';
import { isBetween, sum } from './lists';
import { systemPrivileges } from './systemPrivileges';

/** Answers questions about the player's activities: what was paid, and which awards can be claimed. */
export class ActivityServerData extends ActivityStores {
  logout(): void {
    Object.assign(this, new ActivityServerData());
    systemPrivileges.list = [];
  }

  getRechargeDataListByPayMoney(begin: number, end: number, amount: number): RechargeData[] {
    return this.billsBetween(begin, end, (bill) => bill.payMoney === amount);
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
      return payRmb === Math.round(100 * amount) && purchase.every((value, i) => Number(fields[i]) === value);
    };
    return this.billsBetween(begin, end, isBillOf);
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

  /** How often an award was taken in the present day, week, month or run: the server begins the count anew. */
  takenCount({ activityId = 0, awardIndex }: ActivityAwardInfo): number {
    return this.getActivityAwardDataById(activityId, awardIndex)?.awardCount ?? 0;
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
    const midnight = TimeUtil.systemZeroTime(0, systemTimeMgr.systemTime);
    return taken !== undefined && taken.awardCount >= limit && taken.awardTime >= midnight;
  }

  getSystemPrivilegeDataByType(logicGroupId: number, privilegeType: number): SystemPrivilegeData[] {
    return systemPrivileges.holdingNow(logicGroupId, privilegeType);
  }

  /** Every check of the awards asks for bills, so their dates are read last. */
  private billsBetween(begin: number, end: number, isMeant = (_bill: RechargeData): boolean => true) {
    return this.arrRechargeDataList.filter((bill) => isMeant(bill) && isBetween(paidAt(bill), begin, end));
  }

  private daysBetween(begin: number, end: number) {
    return this.arrRechargeRecordList.filter((day) => isBetween(TimeUtil.getTime(day.statDate), begin, end));
  }
}

export const activityServerData = new ActivityServerData();
