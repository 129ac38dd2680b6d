/** Prices of which an operator's tables may take any currency, and more than one at a time. */
import { setShown } from '../../components/base';
import { type Pair, price, row, showPrice } from '../../components/kit';
import type { CurrencyMap } from '../../config/records/prop';
import { MathUtil } from '../../core/mathUtil';
import { COST_TYPE } from '../../define';
import type { Bound, Entry, Node, Ui } from '../../engine';
import { BENCH } from './workbench';

const MAX_WIDTH = 72;
/** The height of one line, and of all lines of a stack: between the edge of the terms and the check box below. */
const [LINE_HEIGHT, STACK_HEIGHT] = [26, 44];
/** The width of the first column, and of the amount in the second. */
const [COLUMN_WIDTH, THIRD_WIDTH] = [100, 54];

/** Up to three currencies side by side, from `at` to the right; `showCosts` fills them. */
export const costs = <C>(ui: Ui<C>, name: Bound<C, Node>, at: Pair): Entry =>
  row(
    ui,
    { bind: name, gap: 14, anchor: [0, 0.5], at },
    [0, 1, 2].map(() => price(ui, undefined, { maxWidth: MAX_WIDTH })),
  );

/** The same for the terms of a workbench, where other things stand to the right. `stackCosts` fills them. */
export const stackedCosts = <C>(ui: Ui<C>, name: Bound<C, Node>): Entry =>
  ui.node(
    name,
    { at: [BENCH.price, BENCH.lines[0]] },
    [MAX_WIDTH, MAX_WIDTH, THIRD_WIDTH].map((maxWidth) => price(ui, undefined, { maxWidth, anchor: [0, 0.5] })),
  );

/** What is free costs no coins. The signs of the amounts don't matter. */
export function showCosts(place: Node, amounts: CurrencyMap, format: (amount: number) => string = MathUtil.toFixedWan) {
  const taken = Object.entries(amounts).filter(([, amount]) => amount);
  const shown = taken.length ? taken : [[COST_TYPE.COIN, 0] as const];
  place.children.forEach((part, i) => {
    const [currency, amount] = shown[i] ?? [];
    part.active = currency !== undefined;
    if (amount !== undefined) showPrice(part, Number(currency), format(Math.abs(amount)));
  });
}

/**
 * Two prices stand one below the other. A third stands beside them: there is room for it without the caption, and the
 * signs of the currencies tell the same.
 */
export function stackCosts(place: Node, caption: Node, amounts: CurrencyMap): void {
  showCosts(place, amounts);
  const { length } = place.children.filter(({ active }) => active);
  const lines = Math.min(2, length);
  place.children.forEach((part, i) => {
    part.setPosition(i < 2 ? 0 : COLUMN_WIDTH, ((lines - 1) / 2 - (i % 2)) * LINE_HEIGHT);
  });
  place.setScale(Math.min(1, STACK_HEIGHT / (LINE_HEIGHT * lines)));
  place.x = length > 2 ? BENCH.terms - 12 : BENCH.price;
  setShown(length <= 2, caption);
}
