// biome-ignore-all format: a drawing reads best with one shape a line
/** The kitchen things of the sweep, the elite stages, the golems, the challenge and the exchange, and their props. */
import { GAME_PROP_ID } from '../../src/define';
import { basket, basketLid } from '../art/chapter';
import { food, mouse } from '../art/figures';
import { confetti, glint, large, RIM } from '../art/focal';
import { type IconName, icon } from '../art/icons';
import { ticket } from '../art/props';
import { at, box, C, dark, dot, each, edge, FLAT, flame, flip, ink, line, oval, shape, star, times, turnedAt } from '../art/shapes';
import { GOLEM_PARTS } from '../art/things';
import { GOLEMS } from '../tables/golems';
import { mark } from './marks';
import type { PictureSource } from './picture';


/**
 * Builds the scenes of the stage screens and a few props as SVG strings drawn around (0, 0). Most
 * scenes begin with a table whose side and lower edge follow from half the picture's size, then
 * stack figures and things on it; later strings cover earlier ones. The tower and the nugget are
 * each used in two pictures, so a change to either shows in both. stagePictures binds the drawings
 * to paths and sizes, which must stay in step with the numbers in the drawings.
 */
const TIMBER = '#A06238';
/**
 * The tilt follows from the place in the list: -14, 0 and 14 degrees, then again from -14.
 * Inserting a thing in the middle therefore turns those after it.
 */
const strewn = (things: readonly (readonly [IconName, x: number, y: number, scale: number])[]) => each(things, ([name, x, y, scale], i) => turnedAt(x, y, (i % 3) * 14 - 14, icon(name, scale)));
/** A table from `top` down to the lower edge of a picture of that half width and half height. */
const table = (top: number, right: number, bottom: number) => box(-right, top, 2 * right, bottom - top, 9, TIMBER) + box(-right - 4, top, 2 * right + 8, 16, 0, '#E0B278', edge());

/** A rice cooker does the work while the guard sleeps. */
const sweep = table(124, 275, 279)
  + line('M-50,-66 q-26,-30 -4,-56 M0,-70 q22,-40 0,-72 M52,-66 q26,-26 8,-54', 9, '#DDF0D0')
  + ink(each([-70, 46], (x) => box(x, 108, 26, 18, 5, C.ink)) + each([-134, 104], (x) => box(x, 0, 30, 18, 8, C.rim))
    + shape('M-112,-34 H112 V72 q0,42 -42,42 H-70 q-42,0 -42,-42Z', C.enamel) + shape('M110,-32 V72 q0,40 -40,40 H50 q36,-10 36,-56 V-32Z', C.dough, FLAT)
    + box(-120, -46, 240, 20, 10, C.rim) + box(-52, 22, 104, 70, 14, C.rim) + dot(0, 57, 25, C.enamel) + line('M0,57 V41 M0,57 l11,7', 4, C.chilli)
    + line('M-92,-6 v56', 7, '#FFF')
    + turnedAt(-150, -96, -38, dot(0, -46, 11, C.chilli) + shape('M-84,0 q8,-40 84,-42 q76,2 84,42Z', C.steel) + line('M-54,-14 q14,-14 36,-16', 5, '#FFF')), 4)
  + strewn([['anise', -30, -150, 1.2], ['gift', 44, -174, 1.4], ['clover', 112, -122, 1.2], ['coin', 176, -160, 1], ['bag', 180, -70, 1.2]])
  + at(-204, 128, large(food('xiaolong', { ...RIM, mood: 'sleepy' }), 1.3)) + line('M-236,-8 h14 l-14,16 h14 M-254,-34 h10 l-10,12 h10', 3.5, C.enamel)
  + at(204, 128, flip(large(food('teapot', RIM), 1.3))) + glint(-60, -196) + glint(228, -118, 7);

/** The elite stage: curtains, candles and a platter. The screen puts the boss on it, at y 116. */
const curtain = ink(shape('M-206,-262 H-96 Q-110,-120 -176,-40 Q-158,60 -170,176 H-206Z', C.chilli) + line('M-138,-250 Q-146,-130 -188,-52 M-172,-250 Q-174,-140 -196,-76 M-190,-16 V160', 3, C.chilliDark) + box(-208, -50, 42, 14, 7, C.yolk), 3.5);
/**
 * The glow shares its centre, y -96, with the flame and stays outside `ink`, apart from the inked
 * parts. The foot ends at y 0, which lands at 176, on the table top that starts at 172. This is
 * the left candle; the elite scene mirrors it to x 160.
 */
const candle = at(-160, 176, dot(0, -96, 24, C.yolk, 'opacity=".3"') + ink(box(-8, -80, 16, 58, 3, C.enamel) + shape('M-20,-26 H20 l-14,12 l12,14 H-18 l12,-14Z', C.yolk) + flame(0, -96, 0.9), 2.6));
/**
 * Five valance pieces of 82 run from -205 to 205, a little past the picture's half width of 201,
 * and are painted after the curtains to cover their tops. The platter's upper face is centred on y
 * 114, just under the point where the boss is put, so the two must move together.
 */
const elite = curtain + flip(curtain) + ink(times(5, (i) => shape(`M${-205 + i * 82},-262 h82 v18 q-41,44 -82,0Z`, i % 2 ? C.chilliDark : C.chilli)), 3.5)
  + table(172, 201, 257) + ink(shape('M-22,132 H22 q2,28 44,42 H-66 q42,-14 44,-42Z', dark(C.steel)) + oval(0, 122, 146, 26, dark(C.steel)) + oval(0, 114, 146, 26, C.steel) + oval(0, 114, 116, 17, '#E9F0F2', edge(2.5, '#9FB0B7')), 4)
  + candle + flip(candle) + glint(-104, -130) + glint(112, -96, 11);

/**
 * The golem scene joins these from shadow to hat. That order is the stacking: the body covers the
 * back, and the hat lies over the face.
 */
const { shadow, back, leg1, leg2, body, face, hat } = GOLEM_PARTS;
/**
 * `x` is the middle of the pile. The lowest coin spans y 136 to 148, just into the table top at
 * 146, and each further one sits 12 higher; a pile of five starts at 88. Odd coins shift 3 to the
 * right, so the pile looks stacked by hand.
 */
const coins = (x: number, count: number) => times(count, (i) => box(x - 24 + (i % 2) * 3, 136 - i * 12, 48, 12, 6, C.yolk, edge(2.6)));
/**
 * The golem's feet are at y 150 and the scout's at 152, both on the table top. Piles and scout
 * come later in the sum, so they stand in front of the golem.
 */
const golem = table(146, 201, 257) + at(14, 150, large(shadow + back + leg1 + leg2 + body + face + hat, 1.85))
  + coins(-166, 5) + coins(-116, 2) + at(150, 152, large(mouse('scout', RIM), 0.95))
  + strewn([['coin', -150, -96, 1], ['book', 156, -128, 1], ['anise', -166, -14, 0.9]]) + glint(-96, -150) + glint(168, -56, 7);

/** How far each steamer of the endless tower stands to the right. */
const SWAY = [0, 10, -8, 8, -10, 4];
/**
 * Steamers are painted from the bottom up, 55 apart, from y 130 to -145. The lid repeats the last
 * sway, 4, and its height is fixed like that of the steam, so adding a steamer to SWAY means
 * moving both.
 */
const tower = each(SWAY, (x, i) => at(x, 130 - i * 55, basket(), 1.25)) + at(4, -224, basketLid(), 1.25)
  + line('M-70,-210 q-24,-22 -6,-48 M78,-206 q24,-24 8,-50', 7, '#F6C9B8');
/**
 * The table top at 128 lies just above the lowest steamer's origin at 130. In the ascent the tower
 * shrinks to 0.85 and moves down 31, which puts that origin at 141.5, again just below the table's
 * 140.
 */
const challenge = table(128, 151, 279) + tower
  + at(-104, 132, large(food('xiaolong', { ...RIM, mood: 'brave' }), 1.1)) + at(110, 132, large(mouse('ladder', RIM), 0.85))
  + at(108, -50, large(mouse('glider', RIM), 0.75)) + confetti([[-112, -150], [-96, -60], [-124, -10], [122, -170]]) + star(-116, -216, 11, C.yolk);

/** The endless tower, with prizes at its foot for players who have come far. */
const ascent = table(140, 111, 249) + at(0, 31, tower, 0.85) + at(68, -60, large(mouse('glider', RIM), 0.7)) + star(-88, -180, 11, C.yolk)
  + confetti([[-92, -110], [-84, -30], [90, -150], [-94, 40]]) + at(-78, 144, large(food('xiaolong', { ...RIM, mood: 'shout' }), 0.95))
  + strewn([['chest', -52, 202, 1.7], ['gift', 18, 198, 1.6], ['ingot', 76, 212, 1.3]]);

/**
 * The flip is inside `at`, so the second food turns about its own middle and stays at x 84. Around
 * the whole, as with the curtain, it would send the food to the other side.
 */
const pair = at(-80, 96, large(food('xiaolong', { ...RIM, mood: 'brave' }), 2)) + at(84, 96, flip(large(food('zongzi', RIM), 2))) + star(0, -84, 20, C.yolk)
  + confetti([[-220, -70], [-190, 40], [200, -60], [226, 50]]);

/**
 * The shaded facet lies on the lower contour and covers part of its stroke, so the same outline is
 * drawn once more without a fill, and the highlight goes on top.
 */
const nugget = ink(shape('M-18,-4 L-8,-17 L9,-15 L19,-1 L12,14 L-11,16Z', C.yolk) + shape('M19,-1 L12,14 L-11,16 L4,4Z', C.yolkDark, FLAT) + shape('M-18,-4 L-8,-17 L9,-15 L19,-1 L12,14 L-11,16Z', 'none') + line('M-10,-4 l5,-7 h7', 2.6, '#FFF3C9'));
/** A sieve of broken gold. */
const exchange = table(150, 139, 257) + each([[-52, 62], [54, 64], [0, 56], [-26, 20], [30, 18], [2, -20]], ([x, y], i) => turnedAt(x, y, i * 50, large(nugget, 1.7)))
  + ink(box(-100, 72, 200, 78, 12, '#E2B56A') + times(9, (i) => line(`M${i * 20 - 80},94 v40`, 2.5, '#C08D45')) + box(-108, 64, 216, 20, 9, '#C98F48') + box(-104, 134, 208, 18, 8, '#C98F48'), 4)
  + strewn([['gift', -76, -110, 1.2], ['chest', 10, -160, 1.4], ['clover', 84, -92, 1.1]]) + glint(-92, -24, 11) + glint(96, -8) + glint(-60, -190, 7);

/**
 * Paired by position with GOLEMS: the first look is for the ticket of GOLEMS[0]. A look without a
 * golem would fail on load, and a golem without a look gets no ticket picture here.
 */
const TICKET_LOOKS: [paper: string, sign: IconName][] = [['#F4B6B0', 'coin'], ['#B8D8F0', 'book'], ['#D8E4A6', 'anise']];

/**
 * Half of each size is what the scene's table was given: 550 x 558 goes with 275 and 279. The
 * ascent's table is narrower, 111, so that its top, 4 wider on each side, ends exactly at 115,
 * half of 230.
 */
export const stagePictures: PictureSource[] = [
  mark('image/form/stages/sweep', [550, 558], sweep),
  mark('image/form/stages/elite', [402, 514], elite),
  mark('image/form/stages/golem', [402, 514], golem),
  mark('image/form/stages/challenge', [302, 558], challenge),
  mark('image/form/stages/ascent', [230, 502], ascent),
  mark('image/form/stages/pair', [500, 240], pair),
  mark('image/form/stages/exchange', [278, 514], exchange),
  mark(`image/props/${GAME_PROP_ID.BROKEN_GOLD}`, [56, 56], nugget + glint(17, -17, 6)),
  ...TICKET_LOOKS.map(([paper, sign], i) => mark(`image/props/${GOLEMS[i]!.ticket}`, [56, 56], turnedAt(0, 0, -10, ink(ticket(paper)) + icon(sign, 0.5)))),
];
