/**
 * The privileges as their screen shows them. A privilege of the whole server group hides the player's own of that kind.
 */
import { analysesPropConfig } from '../../config/analysesPropConfig';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { TimeUtil } from '../../core/timeUtil';
import { accountServerData } from '../../data/accountServerData';
import { activityServerData } from '../../data/activityServerData';
import { roleServerData } from '../../data/roleServerData';
import { ARR_SYSTEM_PRIVILEGE_LIST, ROLE_BASE_ID, ROLE_PRIVILEGE_TYPE } from '../../define';
import { ownPrivilege, type Privilege } from '../base/privilege';

export const DAILY_PICKS = 3;

/** Of these the highest value is the best. Discounts are stored as what is left to pay, so there it is the lowest. */
const CHANCES: number[] = [ROLE_PRIVILEGE_TYPE.UPGRADE_RATIO, ROLE_PRIVILEGE_TYPE.TRANSLATE_RATIO];

export const picksUsed = (): number => roleServerData.getRoleBaseValueById(ROLE_BASE_ID.DAILY_PRIVILEGE_COUNT);

export const propDesc = (propID = ''): string | undefined => analysesPropConfig.getPropInfoByID(propID)?.propDesc;

export function activePrivilege(kind: number): Privilege | null {
  const now = systemTimeMgr.systemTime;
  const midnight = TimeUtil.systemZeroTime(0, now);
  const granted = activityServerData
    .getSystemPrivilegeDataByType(accountServerData.getCurrentLogicGroupId(), kind)
    .toSorted((one, other) => one.privilegeValue - other.privilegeValue)
    .at(CHANCES.includes(kind) ? -1 : 0);
  const hours = granted?.arrDailyIntervalTimeList.find(
    ({ startSecondTime, endSecondTime }) => midnight + startSecondTime <= now && now <= midnight + endSecondTime,
  );
  const { value = 0, privilegeTime = 0 } = ownPrivilege(kind) ?? {};
  const active =
    granted && hours
      ? { value: granted.privilegeValue, endTime: midnight + hours.endSecondTime }
      : { value, endTime: privilegeTime };
  return active.value > 0 && active.endTime > now ? active : null;
}

/** The privilege in words; undefined when its value isn't in the tables. */
export function describeActive(kind: number, { value }: Privilege): string | undefined {
  const template = ARR_SYSTEM_PRIVILEGE_LIST.find(
    (entry) => entry.privilegeType === kind && entry.arrPrivilegeInfoList.some((info) => info.value === value),
  );
  // Discounts are named by what is left to pay, in tenths: 0.85 is 8.5折.
  return template?.privilegeDesc.replace('VALUE', String(value < 1 ? Math.round(value * 100) / 10 : value));
}
