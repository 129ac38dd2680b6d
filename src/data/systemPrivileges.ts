import { systemTimeMgr } from '../core/systemTimeMgr';
import { TimeUtil } from '../core/timeUtil';
import type { SystemPrivilegeData } from '../protocols/records';
import { isBetween } from './store';

/** Privileges for everybody. The activities bring them and the role asks for them, so they belong to neither. */
class SystemPrivileges {
  list: SystemPrivilegeData[] = [];

  /** The privileges that hold now for a logic group. One without daily hours never holds. */
  holdingNow(logicGroupId: number, privilegeType: number): SystemPrivilegeData[] {
    const now = TimeUtil.systemTime(0, systemTimeMgr.systemTime);
    const secondOfDay = now - TimeUtil.systemZeroTime(0, now);
    const weekDay = TimeUtil.getWeekDay(now * 1000);
    return this.list.filter(
      (privilege) =>
        privilege.logicGroupId === logicGroupId &&
        privilege.privilegeType === privilegeType &&
        isBetween(now, privilege.beginTime, privilege.endTime) &&
        (privilege.arrWeeklyDayList.length === 0 || privilege.arrWeeklyDayList.includes(weekDay)) &&
        privilege.arrDailyIntervalTimeList.some((hours) =>
          isBetween(secondOfDay, hours.startSecondTime, hours.endSecondTime),
        ),
    );
  }
}

export const systemPrivileges = new SystemPrivileges();
