/** The privileges as their screen shows them. */
import { analysesPropConfig } from '../../config/analysesPropConfig';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { TimeUtil } from '../../core/timeUtil';
import { accountServerData } from '../../data/accountServerData';
import { activityServerData } from '../../data/activityServerData';
import { roleServerData } from '../../data/roleServerData';
import { ARR_SYSTEM_PRIVILEGE_LIST, ROLE_BASE_ID } from '../../define';
import { ownPrivilege, PRICE_FACTORS, type Privilege } from '../base/privilege';

export const DAILY_PICKS = 3;

export const picksUsed = (): number => roleServerData.getRoleBaseValueById(ROLE_BASE_ID.DAILY_PRIVILEGE_COUNT);

export const propDesc = (propID = ''): string | undefined => analysesPropConfig.getPropInfoByID(propID)?.propDesc;

/** The best one that the player has himself or with his whole server group. Of two equal ones, the longer counts. */
export function activePrivilege(kind: number): Privilege | null {
  const now = systemTimeMgr.systemTime;
  const midnight = TimeUtil.systemZeroTime(0, now);
  const { value = 0, privilegeTime = 0 } = ownPrivilege(kind) ?? {};
  const granted = activityServerData
    .getSystemPrivilegeDataByType(accountServerData.getCurrentLogicGroupId(), kind)
    .flatMap(({ privilegeValue, arrDailyIntervalTimeList }) =>
      arrDailyIntervalTimeList
        .filter(({ startSecondTime }) => midnight + startSecondTime <= now)
        .map(({ endSecondTime }) => ({ value: privilegeValue, endTime: midnight + endSecondTime })),
    );
  const isPrice = PRICE_FACTORS.includes(kind);
  const [best] = [{ value, endTime: privilegeTime }, ...granted]
    .filter((one) => one.value > 0 && one.endTime > now)
    .sort((a, b) => (isPrice ? a.value - b.value : b.value - a.value) || b.endTime - a.endTime);
  return best ?? null;
}

/** The privilege in words; undefined when its value isn't in the tables. */
export function describeActive(kind: number, { value }: Privilege): string | undefined {
  const template = ARR_SYSTEM_PRIVILEGE_LIST.find(
    (entry) => entry.privilegeType === kind && entry.arrPrivilegeInfoList.some((info) => info.value === value),
  );
  // Discounts are named by what is left to pay, in tenths: 0.85 is 8.5折.
  return template?.privilegeDesc.replace('VALUE', String(value < 1 ? Math.round(value * 100) / 10 : value));
}
