/** The hours of the day in which battles of a mode can be started. */
import { systemTimeMgr } from './systemTimeMgr';
import { TimeUtil } from './timeUtil';

/** As the tables write them: '08:00:00'. */
export interface Hours {
  startData: string;
  endData: string;
}

export const hoursText = ({ startData, endData }: Hours) => `活动时间:${startData}-${endData}`;

/** Whether it is now within these hours, by the server's clock. The first second always counts. */
export function isWithin({ startData, endData }: Hours, lastSecond: 'counts' | 'is over' = 'counts'): boolean {
  const now = Math.floor(systemTimeMgr.systemTime);
  const second = now - TimeUtil.systemZeroTime(0, now);
  const last = TimeUtil.formatHourTimeStr(endData) - (lastSecond === 'counts' ? 0 : 1);
  return TimeUtil.formatHourTimeStr(startData) <= second && second <= last;
}
