/** What money buys. */
import { DIST_MONTH_CARD_LEVEL } from '../../src/define';
import { icon } from '../art/icons';
import { button } from '../art/kit';
import { label } from '../art/lettering';
import { at, box, C, each, edge, flame, mix, oval } from '../art/shapes';
import { mark, numbered, type Size, series, upTo } from './marks';
import type { PictureSource } from './picture';

/** A button with its price, for pictures to which the screen adds no text. */
const priced = (yuan: number) => at(-75, -25, button(`￥${yuan}`));
/**
 * Taken by the position of the card in DIST_MONTH_CARD_LEVEL, so a further card needs a colour
 * here.
 */
const CARD_COLOURS = [C.scallion, C.porcelain, C.taro, '#F09A1E'];
/**
 * Five pictures come from one card. Its position chooses the colour, but the file names use
 * monthLevel.
 */
const monthCards = Object.values(DIST_MONTH_CARD_LEVEL).flatMap(({ monthLevel, rechargeRmb }, i) => {
  const colour = CARD_COLOURS[i]!;
  const pale = mix(colour, C.enamel, 0.75);
  const card =
    box(-37, -27, 74, 54, 9, colour, edge()) + box(-31, -21, 62, 14, 5, C.enamel, edge(2)) + flame(0, 10, 0.9);
  // The part is joined directly to the level, so it brings its own underscore; an empty part gives
  // the plain card.
  const picture = (part: string, size: Size, svg: string, border?: number) =>
    mark(`image/form/shop/month_card_${part}${monthLevel}`, size, svg, { border });
  // Only the two grounds have an inset and can be stretched; the other three are shown whole.
  return [
    picture('', [80, 60], card),
    picture('bg_', [64, 64], box(-30, -30, 60, 60, 14, pale, edge(2.5, colour)), 20),
    picture('top_', [64, 44], box(-30, -20, 60, 40, 12, colour, edge()), 16),
    picture('btn_', [154, 58], priced(rechargeRmb)),
    picture('reward_', [80, 60], box(-37, -27, 74, 54, 9, pale, edge(2.5, colour)) + icon('gift', 0.9)),
  ];
});
/** The places of the things in a heap, from the top down. */
const HEAP: (readonly [x: number, y: number])[] = [
  [0, -34],
  [-26, -6],
  [26, -6],
  [-52, 24],
  [52, 24],
  [0, 26],
];
/**
 * Taking places from the end of the heap fills it from the bottom: 1 is the middle of the lowest
 * row, 3 the whole row, 6 the full heap. Two would come out lopsided that way, so they use x -26
 * and 26 at y 24. The count must be 1 to 6, as slice(-0) would return the full heap.
 */
const ingots = (count: number) =>
  oval(0, 44, 92, 15, C.enamel, edge()) +
  each(count === 2 ? HEAP.slice(1, 3).map(([x]) => [x, 24] as const) : HEAP.slice(-count), ([x, y]) =>
    at(x, y, icon('ingot', 1.35)),
  );

/**
 * Each amount is both the end of the file name and the price on the button.
 */
const FIRST_RECHARGES = [6, 12, 30];
const DAYS = 7;

/**
 * Numbering the result of upTo makes key and value equal, so the day in the file name is the day
 * on the label. The daily icons are numbered from 1 by their order in the list.
 */
export const rechargePictures: PictureSource[] = [
  ...monthCards,
  ...FIRST_RECHARGES.map((yuan) => mark(`image/form/recharge/recharge_button_${yuan}`, [154, 58], priced(yuan))),
  ...series(
    'recharge/recharge_day_',
    numbered(upTo(DAYS)),
    [90, 34],
    (day) => box(-43, -15, 86, 30, 12, C.chilli, edge(2.5)) + label(`第${day}天`, 0, 0, { size: 18, fill: C.enamel }),
  ),
  ...series('recharge/ingots_', numbered(upTo(6)), [200, 128], ingots),
  mark('image/form/recharge/host_coin', [44, 44], icon('gem')),
  ...(['garlic', 'bag', 'gift', 'chest'] as const).map((name, i) =>
    mark(
      `texture/form/daily/icon${i + 1}`,
      [96, 72],
      oval(0, 22, 44, 10, C.enamel, edge()) + at(0, -4, icon(name, 1.25)),
    ),
  ),
];
