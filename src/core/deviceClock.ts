/**
 * Before the login, only the device's clock tells the time. On some devices it is wrong for good, mostly by hours: where two
 * systems share a computer, or somebody has set the time in place of the time zone.
 */
import { local } from './local';
import { TimeUtil } from './timeUtil';

/** The device keeps it: seconds by which the server's clock was ahead of the device's at the latest login. */
const STORED_AS = 'clockGap';
/** Seconds. A smaller gap keeps nobody waiting. */
const WORTH_KEEPING = 60;

const keptGap = () => (local.jsonData[STORED_AS] as number | undefined) ?? 0;

/** Call this when a server has told its time. */
export function compareClocks(serverTime: number): void {
  const gap = serverTime - TimeUtil.systemTime();
  if (Math.abs(gap - keptGap()) > WORTH_KEEPING)
    local.setGlobalData(STORED_AS, Math.abs(gap) > WORTH_KEEPING ? gap : 0);
}

/** The time by the device's clock, as the latest login has corrected it. */
export const correctedTime = (): number => TimeUtil.systemTime() + keptGap();

/**
 * What time it may be at the servers. Nobody may be kept out by the corrected time alone, since the clock may have been set
 * right since then.
 */
export const possibleTimes = (): number[] => [TimeUtil.systemTime(), correctedTime()];
