import { FOREVER } from '../../config/analysesCardConfig';
import { TimeUtil } from '../../core/timeUtil';

export const hasExpired = (randAttrTime: number, now: number): boolean => randAttrTime > 0 && randAttrTime < now;

/** The server's clock says whether a whole day is left; the device's counts the days. */
export function talentTime(randAttrTime: number, now: number): string {
  if (randAttrTime === FOREVER) return '[永久]';
  return randAttrTime > 0 && TimeUtil.daysBetween(randAttrTime, now) >= 1
    ? `[${TimeUtil.daysBetween(randAttrTime)}天]`
    : '[过期]';
}
