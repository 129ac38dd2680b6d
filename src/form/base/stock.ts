import { MathUtil } from '../../core/mathUtil';

/** From this amount on, the cell shows "充足" (plenty): there is no room for more digits beside a price. */
const PLENTY = 1_000_000;

/** How much the player has of something that costs `needed`, short enough for an item cell. */
export const stockText = (held: number, needed: number): string =>
  held >= Math.max(PLENTY, needed) ? '充足' : MathUtil.formatMoney(held);
