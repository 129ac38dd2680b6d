import { FOREVER } from '../../config/analysesCardConfig';
import { TimeUtil } from '../../core/timeUtil';

export const hasExpired = (randAttrTime: number, now: number): boolean => randAttrTime > 0 && randAttrTime < now;

/** How long a talent still lasts, in whole days. */
export function talentTime(randAttrTime: number, now: number): string {
  if (randAttrTime === FOREVER) return '[永久]';
  const days = TimeUtil.daysBetween(randAttrTime, now);
  return randAttrTime > 0 && days >= 1 ? `[${days}天]` : '[过期]';
}
