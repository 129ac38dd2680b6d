/** The wheels, the treasures and the stalls of the exchanges. */
import { GAME_PROP_ID, WISH_AWARD_TYPE } from '../../src/define';
import { HISTORY_PROPS } from '../../src/define/client';
import * as art from '../art/draws';
import { food } from '../art/figures';
import { label } from '../art/lettering';
import { propIcon } from '../art/props';
import { at, C, dot, line } from '../art/shapes';
import { PROPS } from '../tables/propIDs';
import { mark, type Size, series } from './marks';
import type { PictureSource } from './picture';

/**
 * Collects the pictures of the wheels, treasures and exchange stalls, mostly by handing finished
 * drawings to one helper that adds the folder and size. Stalls go through a second helper that
 * also moves their origin. Tables keyed by prop or award identifiers supply the drawings that
 * differ only by kind, and the token table feeds two sets of pictures, so a new token is added in
 * one place.
 */
const drawn = (name: string, size: Size, svg: string) => mark(`image/form/draw/${name}`, size, svg);
/**
 * The origin is the middle of the lower edge: 121 is half of 242, and y equals the height. The
 * same height also goes to the drawing, so a stall of 300 is drawn for 300 and stands on its
 * ground line.
 */
const stall = (name: string, height: number, draw: (height: number) => string) => ({
  ...drawn(`stall_${name}`, [242, height], draw(height)),
  origin: [121, height] as const,
});

const TOKENS = {
  [GAME_PROP_ID.HAPPY_PROP]: art.TOKENS.happyKey,
  [GAME_PROP_ID.GROUP_PROP]: art.TOKENS.ration,
  [HISTORY_PROPS.TOKEN]: art.TOKENS.tally,
  [HISTORY_PROPS.COUPON]: art.TOKENS.coupon,
};
/**
 * The key identifies the award in the picture's name, while the colour is what the bowl's drawing
 * receives.
 */
const BOWLS = {
  [WISH_AWARD_TYPE.COIN]: C.rim,
  [WISH_AWARD_TYPE.PROP]: C.porcelain,
  [WISH_AWARD_TYPE.SUPPER]: C.chilli,
};
const RIM = { rim: true };

/**
 * The index of a treasure title is part of its file name, so reordering the three titles would put
 * them on the wrong pictures. The small jar reuses the large drawing at 0.64, which turns 386 by
 * 320 into about 247 by 205, inside its 278 by 294.
 */
export const drawPictures: PictureSource[] = [
  drawn('hot_pot', [480, 480], art.hotPot()),
  drawn('hearth', [670, 558], art.hearth()),
  drawn('chimney', [102, 102], art.chimney()),
  drawn('chilli', [52, 92], art.chilli()),
  drawn('showcase', [428, 236], art.showcase()),
  drawn('won', [32, 32], dot(0, 0, 15, '#3F7A22') + line('M-7,0 l5,6 l9,-11', 4, C.enamel)),
  ...series('award/round', BOWLS, [536, 536], art.wishBowl),
  drawn('night', [670, 558], art.night()),
  drawn('spoon', [96, 320], art.spoon()),
  drawn('sticks', [64, 144], art.sticks()),
  drawn('jar', [386, 320], art.jar()),
  drawn('small_jar', [278, 294], at(0, 0, art.jar(), 0.64)),
  ...['神秘宝藏', '策略寻宝', '隐藏宝藏'].map((title, type) =>
    mark(
      `texture/form/treasure/treasure_title_${type}`,
      [280, 64],
      label(title, 0, 0, { size: 46, fill: C.yolk, outline: C.ink }),
    ),
  ),
  stall('group', 300, (height) => art.stall(food('zongzi', RIM), C.chilli, ['clover', 'chest', 'book'], height)),
  stall('happy', 320, (height) => art.stall(food('hotpot', RIM), C.yolkDark, ['gem', 'gift', 'clover'], height)),
  stall('history', 248, (height) => art.stall(food('mooncake', RIM), C.rim, ['card', 'gift', 'equip'], height)),
  drawn('tag', [54, 30], art.tag()),
  ...Object.entries(TOKENS).map(([id, svg]) => mark(`image/props/${id}`, [56, 56], svg)),
  // The icons that stand beside prices in tokens, wishes and keys.
  ...series(
    'base/',
    { ...TOKENS, [PROPS.wish]: propIcon('wish'), [PROPS.key]: propIcon('key') },
    [56, 56],
    (svg) => svg,
  ),
];
