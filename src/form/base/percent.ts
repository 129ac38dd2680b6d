import { MathUtil } from '../../core/mathUtil';

/** A chance in hundredths of a percent as it is shown: at most two decimals, and no zeros at the end. */
export const percent = (hundredths: number): string => `${MathUtil.toFixedStr(hundredths / 100, 2)}%`;

export const winRateText = (wins: number, losses: number): string =>
  wins + losses === 0 ? '0%' : `${((wins / (wins + losses)) * 100).toFixed(2)}%`;
