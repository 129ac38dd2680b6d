// biome-ignore-all format: a drawing reads best with one shape a line
/** The pot that a guild shares, and the card that renames it. */
import { GAME_PROP_ID } from '../../src/define';
import { food } from '../art/figures';
import { confetti, counter, glint, large, RIM } from '../art/focal';
import { icon } from '../art/icons';
import { at, box, C, dot, edge, flame, flip, ink, line, oval, rod, shape, turned } from '../art/shapes';
import { garland } from '../art/street';
import { GUILD_COIN } from '../tables/guildGifts';
import { mark } from './marks';
import type { PictureSource } from './picture';


/**
 * The pole's foot is at (0, 0) and the cloth points right, so turning or flipping a flag keeps its
 * foot in place.
 */
const flag = (colour: string) => rod('M0,0 V-132', 4) + dot(0, -136, 6, C.yolk, edge())
  + shape('M5,-126 H66 l-13,22 l13,22 H5Z', colour, edge()) + ink(flame(28, -100, 0.6));

/**
 * Later shapes cover earlier ones: the counter hides the feet of the flags, and the foods come
 * last to stand in front of it. The left flag is flipped, so that the two cloths point away from
 * each other.
 */
const feast = at(104, 186, turned(-10, flip(flag(C.rim)))) + at(254, 186, turned(10, flag(C.rim)))
  + glint(24, 104, 8) + glint(336, 112, 9) + counter(184, 358, 230)
  + at(179, 186, large(food('hotpot', { ...RIM, mood: 'shout' }), 1.9))
  + at(66, 186, large(food('zongzi', RIM), 1.05)) + at(292, 186, flip(large(food('xiaolong', RIM), 1.05)));

/** What the pot throws up, where there is room above it. */
const bounty = garland(-4, -10, 179, -10) + garland(179, -10, 362, -10)
  + confetti([[44, 226], [310, 214], [128, 310], [236, 318], [36, 316], [322, 312]]) + glint(132, 222, 9) + glint(232, 236, 7)
  + at(86, 274, turned(-14, icon('chest', 1.3))) + at(180, 256, icon('guildCoin', 1.5)) + at(274, 276, turned(14, icon('gift', 1.3)));

const empty = oval(0, 68, 84, 11, C.crust) + at(0, 66, large(food('teapot', { mood: 'sleepy' }), 1.6));

/**
 * The brush is turned as a whole, handle and tip together, and only then moved to the card's
 * corner.
 */
const renameCard = box(-23, -16, 42, 32, 5, C.enamel, edge()) + at(-9, 0, icon('guild', 0.52)) + line('M4,9 h9', 2.2, C.muted)
  + at(14, -7, turned(35, box(-3, -16, 6, 20, 2, C.chilli, edge(2)) + shape('M-4,4 h8 q1,7 -4,12 q-5,-5 -4,-12z', C.ink, edge(2))));

/**
 * The first two are drawn from their upper left corner, with x = 179 as the middle of 358, and are
 * plain entries. The others are drawn around (0, 0) and go through `mark`. Prop paths take their
 * numbers from the tables.
 */
export const guildPictures: PictureSource[] = [
  { path: 'image/form/guild/feast', size: [358, 216], svg: feast },
  { path: 'image/form/guild/bounty', size: [358, 340], svg: bounty },
  mark(`image/props/${GUILD_COIN}`, [56, 56], icon('guildCoin')),
  mark('image/form/guild/empty', [200, 170], empty),
  mark(`image/props/${GAME_PROP_ID.GUILD_NAME}`, [56, 56], renameCard),
];
