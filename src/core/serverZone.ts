/** The time zone of the servers, which may stand in another one than the device. Bills tell it: `billTimes.ts`. */
import { local } from './local';
import { TimeUtil } from './timeUtil';

/** The device keeps it: seconds by which the servers' clocks are ahead of UTC. */
const STORED_AS = 'serverZone';

/**
 * Undefined until a bill has told it. Every check of the awards asks for it: so it is read as this window knows it, not from
 * the device's store.
 */
export const serverZone = () => local.jsonData[STORED_AS] as number | undefined;

export const keepServerZone = (zone: number): void => local.setGlobalData(STORED_AS, zone);

/** Seconds by which the device's clocks are ahead of UTC at this time. */
const deviceZone = (time: number) => -60 * new Date(time * 1000).getTimezoneOffset();

/** What the device's clocks show at this time, as the time at which clocks in UTC show it. */
export const inUtc = (time: number): number => time + deviceZone(time);

/** When the device's clocks show what the servers' clocks show now. */
export function onServerClock(now: number): number {
  const zone = serverZone();
  return zone === undefined ? now : now + zone - deviceZone(now);
}

/** When the servers' clocks show what the device's clocks show at this time: the reverse of `onServerClock`. */
export function fromServerClock(time: number): number {
  const zone = serverZone();
  return zone === undefined ? time : inUtc(time) - zone;
}

/**
 * Midnight of the day that holds this time at the servers, moved by some days. What is sold for some days ends by this one,
 * and counts no later payment.
 */
export const serverMidnight = (days: number, time: number): number =>
  fromServerClock(TimeUtil.systemZeroTime(days, onServerClock(time)));
