// Spare: tells how fast a phone is, and so which effects it is too slow for.

import { platform } from '../../engine';

/** Phone models by their level. A model in two lists has the lower level. */
const PHONE_LEVELS: [level: number, models: string[]][] = [
  [5, ['1,1', '1,2', '2,1', '3,1', '3,3', '4,1', '5,1', '5,2', '5,3', '5,4', '6,1', '6,2']],
  [10, ['6,2', '7,1', '7,2', '8,1', '8,2', '8,4']],
  [20, ['9,1', '9,2', '9,3', '9,4', '10,1', '10,2', '10,3', '10,4', '10,5', '10,6']],
  [30, ['11,2', '11,4', '11,6', '11,8', '12,1', '12,3', '12,5', '12,8']],
];
const UNKNOWN_PHONE = -1;
const ELSEWHERE = 50;
const LOW = 22;

/** How fast the device is: a higher number means faster, and -1 that the phone is unknown. */
export function getBenchmarkLevel(): number {
  if (platform.host !== 'wechat') return ELSEWHERE;
  const { system, model, benchmarkLevel } = platform.native?.systemInfo ?? {};
  if (!String(system).includes('iOS')) return Number(benchmarkLevel);
  const found = PHONE_LEVELS.find(([, models]) => models.some((name) => String(model).includes(`iPhone${name}`)));
  return found?.[0] ?? UNKNOWN_PHONE;
}

export const checkIsLowPhone = (): boolean => getBenchmarkLevel() < LOW;
