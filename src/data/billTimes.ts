/** When payments were made, by the server's clock. */
import { systemTimeMgr } from '../core/systemTimeMgr';
import { HOUR, TimeUtil } from '../core/timeUtil';
import type { RechargeData } from '../protocols/records';
import { readTag } from './billTags';

/** Time zones lie whole half-hours apart, up to 26 hours from each other. */
const STEP = HOUR / 2;
const FARTHEST = 26 * HOUR;
/** Seconds that a payment takes at most, or by which clocks differ. */
const GIVE_OR_TAKE = 5 * 60;

/** When an order was placed: the device's clock may be wrong, and its tags are so by as much. */
export const orderedAt = (tag: string): number =>
  systemTimeMgr.systemTime - (TimeUtil.getTimestamp() - readTag(tag).time);

/**
 * A bill tells its time as the clocks at its server show it. For a player abroad that is hours away from the time of his
 * order, which the tag tells.
 */
export function paidAt({ billTag, dateTime }: Pick<RechargeData, 'billTag' | 'dateTime'>): number {
  const written = TimeUtil.getTime(dateTime);
  const ahead = written - orderedAt(billTag);
  const zones = STEP * Math.round(ahead / STEP);
  const isAbroad = Math.abs(ahead - zones) <= GIVE_OR_TAKE && Math.abs(zones) <= FARTHEST;
  return isAbroad ? written - zones : written;
}
