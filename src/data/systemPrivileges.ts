import { systemTimeMgr } from '../core/systemTimeMgr';
import { TimeUtil, weekDayOf } from '../core/timeUtil';
import type { SystemPrivilegeData } from '../protocols/records';
import { isBetween } from './lists';

/** Privileges that all players have at certain times. Both `activityServerData` and `roleServerData` need them. */
class SystemPrivileges {
  list: SystemPrivilegeData[] = [];

  /** The privileges that a logic group has now. A privilege without daily hours is never valid. */
  holdingNow(logicGroupId: number, privilegeType: number): SystemPrivilegeData[] {
    const now = TimeUtil.systemTime(0, systemTimeMgr.systemTime);
    const secondOfDay = now - TimeUtil.systemZeroTime(0, now);
    const weekDay = weekDayOf(now);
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
