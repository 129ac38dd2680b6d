// biome-ignore-all format: a drawing reads best with one shape a line
/** The recipes by which cards are raised on their own, and the stove that explains them. */
import { food } from '../art/figures';
import { large, RIM } from '../art/focal';
import { icon } from '../art/icons';
import { within } from '../art/result';
import { bricks } from '../art/scenery';
import { at, box, C, dark, dot, each, edge, FLAT, flame, flip, ink, line, shape, star, times, turned } from '../art/shapes';
import { mark } from './marks';
import type { PictureSource } from './picture';


/**
 * Draws the large stove and the small signs of the recipe screen. The stove is assembled from back
 * to front out of steam, card, steamer, brickwork and fireplaces, and within cuts the whole to a
 * rounded frame. It counts from its upper left corner, whereas the signs are drawn around (0, 0).
 * In this list, each fireplace has its x and whether it burns.
 */
const FIREPLACES = [[-84, true], [0, true], [84, false]] as const;
const billet = turned(-6, ink(box(-15, -20, 30, 40, 5, C.enamel) + flame(0, 3, 0.6), 2.5));
/**
 * The foot is on y 0. FLAT is set on the group around the flames only, so the billet, drawn over
 * them, keeps its own outline. An unlit fireplace is just the dark mouth.
 */
const fireplace = ([x, isLit]: (typeof FIREPLACES)[number]) => at(x, 0, ink(shape('M-37,0 v-52 q0,-24 24,-24 h26 q24,0 24,24 v52z', '#43201D'))
  + (isLit ? `<g ${FLAT}>${flame(-16, -46, 0.9) + flame(16, -46, 0.9) + flame(0, -50, 1.1)}</g>${at(0, -26, billet)}` : ''));
/**
 * The last, largest puff fills the gap that the others leave in the middle.
 */
const steam = each([[72, 214, 26], [88, 176, 28], [124, 142, 30], [166, 132, 32], [208, 148, 28], [232, 182, 26], [240, 216, 24], [156, 200, 60]], ([x, y, r]) => dot(x, y, r, '#FFF4DC', FLAT));
/**
 * Subtracting 4.5 centres the ten slats: they run from x -90 to 90 in steps of 20.
 */
const steamer = ink(box(-111, -48, 222, 48, 8, '#E2B56A') + times(10, (i) => line(`M${(i - 4.5) * 20},-36 v26`, 2.5, '#C08D45')) + box(-116, -50, 232, 11, 5, '#C98F49'), 4);
const card = ink(box(-82, -50, 164, 100, 16, C.porcelain) + box(-75, -43, 150, 86, 11, '#C8D9E6', FLAT)) + at(-16, 40, large(food('xiaolong', RIM), 1)) + star(56, -24, 15, C.yolk);

/** 312 x 540: the main card cooks, the others burn, and clovers bring luck. */
const stove = within('recipe-stove', box(5, 5, 302, 530, 9, C.ink), steam + at(156, 204, card) + at(156, 302, steamer)
  + at(156, 312, ink(box(-132, -10, 264, 150, 8, '#AE4F3A'), 4) + bricks(-126, 14, 252, 120, [64, 27], ['#BC5942', '#C9674A']) + box(-144, -16, 288, 26, 10, '#E7DCC5', edge(4)))
  + at(156, 448, each(FIREPLACES, fireplace)) + box(0, 448, 312, 92, 0, '#D3A570') + box(0, 446, 312, 5, 0, C.ink)
  + at(50, 96, icon('clover', 1.15)) + at(262, 96, icon('clover', 0.9)) + at(250, 528, flip(large(food('stove', { mood: 'brave', ...RIM }), 1.2))));

/**
 * Makes a fan for i from 0 to 2: x -15, 0 and 15, turned by -12, 0 and 12 degrees, with the outer
 * two 3 lower.
 */
const portion = (i: number) => at((i - 1) * 15, Math.abs(i - 1) * 3, turned((i - 1) * 12, ink(box(-11, -18, 22, 36, 5, C.enamel) + flame(0, 3, 0.5), 2.4)));
/**
 * The front is shorter than the dark box behind it, so 5.5 of the dark shows below and 1.5 above,
 * which makes the key look raised.
 */
const key = (sign: string) => box(-22, -22, 44, 44, 12, dark(C.rim), edge(2.5)) + box(-20.5, -20.5, 41, 37, 10, C.rim) + line(sign, 5, C.enamel);
/**
 * The keys are the file names.
 */
const PARTS = {
  materialLevel: turned(5, ink(box(-19, -25, 38, 50, 7, C.enamel) + flame(0, -3, 0.85))) + star(11, 15, 12, C.yolk, edge(2.5)),
  materialCount: times(3, portion),
  assistantLevel: icon('clover', 1.15),
  star: star(0, 0, 25, C.yolk, edge()),
  arrow: line('M-9,0 H8 M1,-7 L9,0 L1,7', 5, C.yolkDark),
  less: key('M-8,-2 h16'),
  more: key('M-8,-2 h16 M0,-10 v16'),
};

/**
 * The stove is moved back by half of 312 x 540, because mark puts the origin in the middle; the
 * extra 4 in the size leave a margin of 2 on each side.
 */
export const recipePictures: PictureSource[] = [
  mark('image/form/recipes/stove', [316, 544], at(-156, -270, stove)),
  ...Object.entries(PARTS).map(([name, svg]) => mark(`image/form/recipes/${name}`, name === 'arrow' ? [30, 26] : [60, 60], svg)),
];
