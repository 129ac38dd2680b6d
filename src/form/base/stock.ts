import { MathUtil } from '../../core/mathUtil';

/** Beside a price, an item cell has no room for more digits. */
const PLENTY = 1_000_000;

/** What the player holds of something that costs `needed`, as short as a cell needs it. */
export const stockText = (held: number, needed: number): string =>
  held >= Math.max(PLENTY, needed) ? '充足' : MathUtil.formatMoney(held);
