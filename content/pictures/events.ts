// biome-ignore-all format: a drawing reads best with one shape a line
/** The pictures of the new-server days, the vote and the recall. */
import { basket } from '../art/chapter';
import { food } from '../art/figures';
import { confetti, counter, glint, large, RIM } from '../art/focal';
import { icon } from '../art/icons';
import { at, C, dot, edge, flip, shape } from '../art/shapes';
import { garland } from '../art/street';
import { cup, stick } from '../art/vote';
import { RETURN_GIFT } from '../tables/recall';
import { VOTING_STICK } from '../tables/vote';
import { digit, mark, upTo } from './marks';
import type { PictureSource } from './picture';


/** A bamboo cup full of sticks, and a voter beside it. */
const ballotBox = glint(30, 40, 10) + glint(214, 30, 8) + confetti([[70, 20], [150, 14], [226, 90], [16, 110]])
  + at(160, 238, cup([-22, 0, 22]))
  + at(66, 238, large(food('xiaolong', { ...RIM, mood: 'shout' }), 1.5));

/**
 * Laid out from the top left corner of a picture of 250 by 558. The garland runs from -4 to 254,
 * so its ends fall outside the picture. The counter precedes the basket and the cooks that stand
 * on it, and the bun follows the basket to lie over it. The mooncake on the right is mirrored.
 */
const reunion = garland(-4, -10, 254, -10) + confetti([[24, 210], [226, 200], [60, 250], [200, 260]]) + glint(125, 220, 11)
  + counter(463, 250, 558) + at(125, 464, large(basket(), 1.3)) + at(125, 408, large(food('bun', { ...RIM, mood: 'shout' }), 1.6))
  + at(48, 468, large(food('zongzi', RIM), 1.05)) + at(204, 468, flip(large(food('mooncake', RIM), 1.05)));

/**
 * The ribbons go first so that the disc, which reaches down to 14, hides their upper ends at 6.
 * The number shares the disc's middle at -6; move the two together.
 */
const rosette = (colour: string, place: number) =>
  shape('M-13,6 L-17,28 L0,20 L17,28 L13,6Z', C.chilli, edge(2.5)) + dot(0, -6, 20, colour, edge()) + at(0, -6, digit(place, 24));

/**
 * The four colours stand in order of rank: index 0 gives both the file name ending in 1 and the
 * digit 1. The ticket numbers likewise use one n for name and drawing, so the two cannot drift
 * apart.
 */
export const eventPictures: PictureSource[] = [
  { path: 'image/form/strategy/ballot_box', size: [244, 250], svg: ballotBox },
  { path: 'image/form/recall/reunion', size: [250, 558], svg: reunion },
  mark('image/form/activity/discount', [60, 60], dot(0, 0, 26, C.chilli, edge()) + dot(0, 0, 21, 'none', edge(1.5, C.yolk))),
  mark(`image/props/${VOTING_STICK}`, [56, 56], at(-11, 18, stick(30, C.chilli), 0.85)),
  mark(`image/props/${RETURN_GIFT}`, [56, 56], at(0, 22, basket(), 0.42) + at(0, -8, icon('gift', 0.7))),
  ...['#FFC74A', '#C6D0D4', '#D98A5A', C.rim].map((colour, i) => mark(`texture/form/strategy/rank_index_${i + 1}`, [48, 62], rosette(colour, i + 1))),
  ...upTo(10, 0).map((n) => mark(`texture/form/strategy/ticket_nub_${n}`, [22, 30], digit(n, 26))),
];
