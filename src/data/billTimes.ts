/**
 * When payments were made. A bill tells it in the local time of its server, and nothing tells the server's time zone. But
 * the bill's tag holds the time of the order, which is the same everywhere, and the bill follows within minutes.
 */
import { local } from '../core/local';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { HOUR, TimeUtil } from '../core/timeUtil';
import type { RechargeData } from '../protocols/records';
import { isTag, readTag } from './billTags';

type Bill = Pick<RechargeData, 'billTag' | 'dateTime'>;

/** The device keeps the server's time zone: seconds by which its clocks are ahead of UTC. */
const STORED_AS = 'serverZone';
/** Time zones lie whole half-hours apart. */
const STEP = HOUR / 2;
const GREATEST_ZONE = 14 * HOUR;
/** Seconds by which the clocks of the device, the app around it and the servers may differ. */
const CLOCKS_DIFFER = 5 * 60;

/** The bill's time as it would be in UTC. */
function readAsUtc({ dateTime }: Bill): number {
  const time = TimeUtil.getTime(dateTime);
  return time - 60 * new Date(time * 1000).getTimezoneOffset();
}

/** When an order was placed, by the server's clock: that of the device may be wrong, and its tags are so by as much. */
export const orderedAt = (tag: string): number =>
  systemTimeMgr.systemTime - (TimeUtil.getTimestamp() - readTag(tag).time);

/** The time zone of the server that has written this bill. Undefined if the bill doesn't tell it for certain. */
function zoneToldBy(bill: Bill, isKnown: boolean): number | undefined {
  if (!isTag(bill.billTag)) return;
  const now = systemTimeMgr.systemTime;
  const ordered = orderedAt(bill.billTag);
  const isBetween = (time: number) => ordered - CLOCKS_DIFFER <= time && time <= now + CLOCKS_DIFFER;
  // The hall may hear of a payment hours late. So an older bill tells nothing, unless it can't be from the device's zone.
  const isNew = now - ordered < STEP - CLOCKS_DIFFER;
  if (!isNew && (isKnown || isBetween(TimeUtil.getTime(bill.dateTime)))) return;
  const zone = STEP * Math.floor((readAsUtc(bill) - ordered + CLOCKS_DIFFER) / STEP);
  return Math.abs(zone) <= GREATEST_ZONE && isBetween(readAsUtc(bill) - zone) ? zone : undefined;
}

/** Each bill is read only once: every check of the awards needs the times of all. */
let times = new WeakMap<Bill, number>();

function read(bill: Bill): number {
  // Without the server's clock, nothing tells its zone.
  if (!systemTimeMgr.isSet) return TimeUtil.getTime(bill.dateTime);
  const known = local.getGlobalData<number>(STORED_AS);
  const zone = zoneToldBy(bill, known !== undefined) ?? known;
  if (zone === undefined) return TimeUtil.getTime(bill.dateTime);
  if (zone !== known) {
    local.setGlobalData(STORED_AS, zone);
    times = new WeakMap();
  }
  return readAsUtc(bill) - zone;
}

export function paidAt(bill: Bill): number {
  const time = times.get(bill) ?? read(bill);
  times.set(bill, time);
  return time;
}
