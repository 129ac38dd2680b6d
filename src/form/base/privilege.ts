/** Discounts and better chances: what the player holds himself, and what his server group grants at certain hours. */
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { TimeUtil } from '../../core/timeUtil';
import { accountServerData } from '../../data/accountServerData';
import { activityServerData } from '../../data/activityServerData';
import { roleServerData } from '../../data/roleServerData';
import { ROLE_PRIVILEGE_TYPE } from '../../define';
import type { RolePrivilegeData } from '../../protocols/records';

const { SHOP_MONEY_DISCOUNT, PRESTIGE_DISCOUNT, COMPOSE_COIN_DISCOUNT } = ROLE_PRIVILEGE_TYPE;
/** Discounts are stored as what is left to pay, so of these the lowest is the best. */
export const PRICE_FACTORS: number[] = [SHOP_MONEY_DISCOUNT, PRESTIGE_DISCOUNT, COMPOSE_COIN_DISCOUNT];

export interface Privilege {
  /** A price factor such as 0.8, or percentage points; 0 for none. */
  value: number;
  endTime: number;
}

/** The player's own best privilege of this kind: the lowest price factor, or else the highest bonus. */
export const ownPrivilege = (kind: number): RolePrivilegeData | undefined =>
  PRICE_FACTORS.includes(kind)
    ? roleServerData.getRolePrivilegeDataByType(kind)
    : roleServerData.getPrivilegeRatioDataByType(kind);

/**
 * The privilege that counts now. If both the player and his server group have one, `better` chooses: use `Math.max` for
 * chances, and the default for prices.
 */
export function privilege(kind: ROLE_PRIVILEGE_TYPE, better = Math.min): Privilege {
  const { value = 0, privilegeTime = 0 } = ownPrivilege(kind) ?? {};
  const [granted] = activityServerData
    .getSystemPrivilegeDataByType(accountServerData.getCurrentLogicGroupId(), kind)
    .toSorted((one, other) => other.privilegeValue - one.privilegeValue);
  if (!granted) return { value, endTime: privilegeTime };

  const now = systemTimeMgr.systemTime;
  const midnight = TimeUtil.systemZeroTime(0, now);
  const hours = granted.arrDailyIntervalTimeList.find(
    ({ startSecondTime, endSecondTime }) => midnight + startSecondTime <= now && now <= midnight + endSecondTime,
  );
  return {
    value: value > 0 ? better(value, granted.privilegeValue) : granted.privilegeValue,
    endTime: hours ? midnight + hours.endSecondTime : privilegeTime,
  };
}

export const timeLeft = ({ endTime }: Privilege): string =>
  TimeUtil.formatTimeForSecond(endTime - systemTimeMgr.systemTime, true);

/** For example "8.5折" for a factor of 0.85. */
export const discountText = ({ value }: Privilege): string => `${Math.round(value * 1000) / 100}折`;

export const discounted = (price: number, { value }: Privilege): number =>
  value > 0 ? Math.floor(price * value) : price;
