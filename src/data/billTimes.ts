/**
 * When payments were made, and on which day of the server. A bill tells it in the local time of its server, and nothing
 * tells the server's time zone. But the bill's tag holds the time of the order, which is the same everywhere, and the bill
 * follows within minutes.
 */
import { type ActivityWindow, analysesActivityConfig } from '../config/analysesActivityConfig';
import { fromServerClock, inUtc, keepServerZone, onServerClock, serverZone } from '../core/serverZone';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { HOUR, TimeUtil } from '../core/timeUtil';
import type { RechargeData, RechargeRecord } from '../protocols/records';
import { isTag, readTag } from './billTags';

type Bill = Pick<RechargeData, 'billTag' | 'dateTime'>;

/** Time zones lie whole half-hours apart. */
const STEP = HOUR / 2;
const GREATEST_ZONE = 14 * HOUR;
/** Seconds by which the clocks of the device, the app around it and the servers may differ. */
const CLOCKS_DIFFER = 5 * 60;

/** The bill's time as it would be in UTC. */
const readAsUtc = ({ dateTime }: Bill) => inUtc(TimeUtil.getTime(dateTime));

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

/** Each record is read only once: every check of the awards needs the times of all. */
let times = new WeakMap<Bill | RechargeRecord, number>();

function read(bill: Bill): number {
  // Without the server's clock, nothing tells its zone.
  if (!systemTimeMgr.isSet) return TimeUtil.getTime(bill.dateTime);
  const known = serverZone();
  const zone = zoneToldBy(bill, known !== undefined) ?? known;
  if (zone === undefined) return TimeUtil.getTime(bill.dateTime);
  if (zone !== known) {
    keepServerZone(zone);
    times = new WeakMap();
  }
  return readAsUtc(bill) - zone;
}

function readOnce<T extends Bill | RechargeRecord>(record: T, readTime: (record: T) => number): number {
  const time = times.get(record) ?? readTime(record);
  times.set(record, time);
  return time;
}

export const paidAt = (bill: Bill): number => readOnce(bill, read);

/** When the day began whose payments this record sums up. */
export const dayOf = (day: RechargeRecord): number =>
  readOnce(day, ({ statDate }) => fromServerClock(TimeUtil.getTime(statDate)));

/**
 * The current day, week, month or quarter of an activity that repeats, by the calendar of the servers: by this one payments
 * count, and packs are sold anew.
 */
export function serverPeriod(info: Parameters<typeof analysesActivityConfig.getActivityTime>[0]): ActivityWindow {
  const now = systemTimeMgr.systemTime;
  const { beginTime, endTime } = analysesActivityConfig.getActivityTime(info, onServerClock(now));
  return { beginTime: beginTime && fromServerClock(beginTime), endTime: fromServerClock(endTime) };
}
