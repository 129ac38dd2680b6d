/** Prices of which an operator's tables may take any currency, and more than one at a time. */
import { column, type Pair, price, row, showPrice } from '../../components/kit';
import type { CurrencyMap } from '../../config/records/prop';
import { MathUtil } from '../../core/mathUtil';
import { COST_TYPE } from '../../define';
import type { Bound, Entry, Node, Ui } from '../../engine';

const MAX_WIDTH = 72;
/** The height of one line, and of all lines of a stack: between the edge of the terms and the check box below. */
const [LINE_HEIGHT, STACK_HEIGHT] = [26, 44];

/** Up to three currencies side by side, from `at` to the right; `showCosts` fills them. */
export const costs = <C>(ui: Ui<C>, name: Bound<C, Node>, at: Pair): Entry =>
  row(
    ui,
    { bind: name, gap: 14, anchor: [0, 0.5], at },
    [0, 1, 2].map(() => price(ui, undefined, { maxWidth: MAX_WIDTH })),
  );

/** The same for a narrow place: one below the other, and smaller the more there are. `stackCosts` fills them. */
export const stackedCosts = <C>(ui: Ui<C>, name: Bound<C, Node>, at: Pair): Entry =>
  column(
    ui,
    { bind: name, gap: 0, anchor: [0, 0.5], at },
    [0, 1, 2].map(() => price(ui, undefined, { maxWidth: MAX_WIDTH, anchor: [0, 0.5] })),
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

export const stackCosts = (place: Node, amounts: CurrencyMap): void => {
  showCosts(place, amounts);
  const lines = place.children.filter(({ active }) => active).length;
  place.setScale(Math.min(1, STACK_HEIGHT / (LINE_HEIGHT * lines)));
};
