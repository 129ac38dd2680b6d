/** Parts that show a state: progress, amounts, prices, stars and seals. */
import {
  type Bound,
  type Entry,
  Label,
  type LabelOptions,
  type Node,
  type NodeOptions,
  type ProgressBar,
  Sprite,
  type Ui,
} from '../../engine';
import { setPicture } from '../base/pictures';
import { plate } from './frames';
import { row } from './layout';
import { COLOR, EDGE, FONT, type Pair, picture } from './look';
import { HEADING, text } from './texts';

export const progressBar = <C>(
  ui: Ui<C>,
  name: Bound<C, ProgressBar>,
  options: NodeOptions & { width: number; fill?: string },
  children: readonly Entry[] = [],
): Entry => {
  const { width, fill = picture('progress_fill'), ...rest } = options;
  const bar = { sprite: fill, size: [width - 5, 21], at: [-(width - 5) / 2, 0] } as const;
  const track: NodeOptions = { sprite: picture('progress_track'), size: [width + 2 * EDGE, 30] };
  return ui.progressBar(name, { ...track, totalLength: width - 5, bar, ...rest }, children);
};

/** An icon, an amount, and a plus sign on which the player taps to get more. */
export const currency = <C>(ui: Ui<C>, name: Bound<C, Label>, options: NodeOptions & { icon: string }): Entry => {
  const { icon, ...rest } = options;
  return plate(ui, { size: [140, 34], ...rest }, [
    ui.plain({ sprite: `image/icon/${icon}`, at: [-64, 0], scale: 0.75 }),
    ui.label(name, { fontSize: FONT.note, bold: true, color: COLOR.enamel, maxWidth: 80, at: [-2, 0] }),
    ui.plain({ sprite: picture('plus'), at: [56, 0] }),
  ]);
};

/** Places for item cells. */
export const cells = <C>(
  ui: Ui<C>,
  name: Bound<C, Node>,
  count: number,
  options: { columns?: number; at?: Pair } = {},
): Entry => ui.slots(name, count, { size: [72, 72], stepX: 80, stepY: 75, sprite: picture('cell'), ...options });

type PriceOptions = Pick<LabelOptions, 'at' | 'anchor' | 'fontSize' | 'color' | 'outline' | 'maxWidth'>;

/** What something costs, as an icon and an amount; `showPrice` fills it. */
export function price<C>(ui: Ui<C>, name?: Bound<C, Node>, { at, anchor, ...style }: PriceOptions = {}): Entry {
  const side = (style.fontSize ?? 20) * 1.5;
  return row(ui, { bind: name, gap: 4, at, anchor }, [
    ui.plain({ name: 'icon', sprite: {}, size: [side, side] }),
    text(ui, '', { ...HEADING, ...style, name: 'amount' }),
    text(ui, '', { ...HEADING, ...style, color: COLOR.chilli, name: 'short', active: false }),
  ]);
}

/** `currency` is the number of a currency, or the path of any picture. An amount that `isShort` is red. */
export function showPrice(
  node: Node | null,
  currency: number | string,
  amount: number | string,
  isShort = false,
): void {
  if (!node) return;
  const path = typeof currency === 'number' ? picture(`currency_${currency}`) : currency;
  void setPicture(node.child('icon')!.getComponent(Sprite), path);
  for (const part of [node.child('amount')!, node.child('short')!]) {
    part.active = isShort === (part.name === 'short');
    part.getComponent(Label)!.text = amount;
  }
}

/** A line of empty stars, by default three; `showStars` lights them. */
export function stars<C>(
  ui: Ui<C>,
  name: Bound<C, Node>,
  { count = 3, side = 28, at }: { count?: number; side?: number; at?: Pair } = {},
): Entry {
  const size: Pair = [side, side];
  return ui.slots(name, count, { size, sprite: picture('star_off'), at }, () => [
    ui.plain({ name: 'lit', sprite: picture('star_on'), size, active: false }),
  ]);
}

export function showStars(node: Node | null, count: number): void {
  node?.children.forEach((star, i) => {
    star.child('lit')!.active = i < count;
  });
}

/** The green stamp on things that are done or received. */
export const seal = <C>(ui: Ui<C>, name: Bound<C, Node>, value: string, options: NodeOptions = {}): Entry =>
  ui.node(name, { sprite: picture('seal'), angle: 12, ...options }, [
    text(ui, value, { fontSize: FONT.body, bold: true, color: COLOR.enamel, maxWidth: 84 }),
  ]);
