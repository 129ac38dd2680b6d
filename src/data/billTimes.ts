/**
 * When payments were made, and on which day of the server. A bill tells it in the local time of its server, and nothing
 * tells the server's time zone. But a bill that comes as a message has just been written. An older one has a tag with the time
 * of its order, which is the same everywhere.
 */
import { type ActivityWindow, analysesActivityConfig } from '../config/analysesActivityConfig';
import { fromServerClock, inUtc, keepServerZone, onServerClock, serverZone } from '../core/serverZone';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { HOUR, TimeUtil } from '../core/timeUtil';
import type { RechargeData, RechargeRecord } from '../protocols/records';
import { isTag, readTag } from './billTags';
import { isBetween } from './lists';

type Bill = Pick<RechargeData, 'billTag' | 'dateTime'>;

/** Time zones lie whole half-hours apart. */
const STEP = HOUR / 2;
const GREATEST_ZONE = 14 * HOUR;
/** Seconds by which the clocks of the device, the app around it and the servers may differ. */
export const CLOCKS_DIFFER = 5 * 60;
/** Seconds by which an app's clock may be fast that was set by hand, or for another season. */
const TAGS_ARE_FAST_BY = HOUR + CLOCKS_DIFFER;

/** The bill's time as it would be in UTC. */
const readAsUtc = ({ dateTime }: Bill) => inUtc(TimeUtil.getTime(dateTime));

/** When an order was placed, by the server's clock: that of the device may be wrong, and its tags are so by as much. */
export const orderedAt = (tag: string): number =>
  systemTimeMgr.systemTime - (TimeUtil.getTimestamp() - readTag(tag).time);

/** The time zone of the server that has written this bill some time ago. Undefined if the bill doesn't tell it for certain. */
function zoneToldBy(bill: Bill): number | undefined {
  if (!isTag(bill.billTag)) return;
  const now = systemTimeMgr.systemTime;
  const ordered = orderedAt(bill.billTag);
  const fits = (time: number, tagIsFastBy = CLOCKS_DIFFER) =>
    isBetween(time, ordered - tagIsFastBy, now + CLOCKS_DIFFER);
  // The hall may hear of a payment hours late, and an app's clock may be fast. So an older bill tells nothing, unless it
  // can't be from the device's zone.
  const isNew = now - ordered < STEP - CLOCKS_DIFFER;
  if (!isNew && fits(TimeUtil.getTime(bill.dateTime), TAGS_ARE_FAST_BY)) return;
  const zone = STEP * Math.floor((readAsUtc(bill) - ordered + CLOCKS_DIFFER) / STEP);
  return Math.abs(zone) <= GREATEST_ZONE && fits(readAsUtc(bill) - zone) ? zone : undefined;
}

function learnZone(zone: number | undefined): void {
  if (zone === undefined || zone === serverZone()) return;
  keepServerZone(zone);
  times = new WeakMap();
}

/**
 * Whether a server in the zone that we know has written this bill some time ago. It may tell a bill hours later, for
 * example at the player's next login.
 */
function isToldLate({ billTag, dateTime }: Bill): boolean {
  const written = fromServerClock(TimeUtil.getTime(dateTime));
  return (
    isTag(billTag) && isBetween(written, orderedAt(billTag) - CLOCKS_DIFFER, systemTimeMgr.systemTime - CLOCKS_DIFFER)
  );
}

/** Call this with a bill that the server has just told: a new one tells the zone best, whatever clock its tag goes by. */
export function noteNewBill(bill: Bill): void {
  if (!systemTimeMgr.isSet || isToldLate(bill)) return;
  const ahead = readAsUtc(bill) - systemTimeMgr.systemTime;
  const zone = STEP * Math.round(ahead / STEP);
  if (Math.abs(ahead - zone) <= CLOCKS_DIFFER && Math.abs(zone) <= GREATEST_ZONE) learnZone(zone);
}

/** Each record is read only once: every check of the awards needs the times of all. */
let times = new WeakMap<Bill | RechargeRecord, number>();

function read(bill: Bill): number {
  const written = TimeUtil.getTime(bill.dateTime);
  // Without the server's clock, nothing tells its zone.
  if (!systemTimeMgr.isSet) return written;
  // However a server writes its dates, nobody must pay again because his bill has none.
  if (Number.isNaN(written)) return orderedAt(bill.billTag);
  if (serverZone() === undefined) learnZone(zoneToldBy(bill));
  return fromServerClock(written);
}

function readOnce<T extends Bill | RechargeRecord>(record: T, readTime: (record: T) => number): number {
  const time = times.get(record) ?? readTime(record);
  times.set(record, time);
  return time;
}

export const paidAt = (bill: Bill): number => readOnce(bill, read);

/** Whether a payment was made after this time for certain, whatever time zone and clocks its bill goes by. */
export const isPaidAfter = (time: number, bill: Bill): boolean =>
  Math.min(paidAt(bill), orderedAt(bill.billTag)) > time + CLOCKS_DIFFER;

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
