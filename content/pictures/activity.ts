// biome-ignore-all format: a drawing reads best with one shape a line
/** The banners and pictures of the activities. */
import { basket, basketLid } from '../art/chapter';
import { food } from '../art/figures';
import { arrow, confetti, counter, glint, large, RIM } from '../art/focal';
import { type IconName, icon } from '../art/icons';
import { at, box, C, dot, each, edge, FLAT, flame, line, oval, shape, star, times, turned } from '../art/shapes';
import { garland } from '../art/street';
import { cup, stick } from '../art/vote';
import type { FoodName } from '../cast';
import { WARDROBE } from '../tables/activity';
import type { PictureSource } from './picture';


/**
 * Builds SVG text by joining small drawings with `+`, and whatever is joined later covers what
 * came before. The small pieces, such as the steam, the basket and the cat, are made when the
 * module loads, so each must stand above the constants that use it. `BANNERS` pairs a food with a
 * thing and `banner` lays both out on a wide strip, while `showcase` puts a drawing on a counter
 * in a tall picture. The exported list gives each drawing its path, size and, where it is drawn
 * round its middle, an origin.
 */
const thing = (name: IconName, x: number, y: number, scale: number, angle = 0) => at(x, y, turned(angle, icon(name, scale)));
/**
 * Each entry is x, y and radius. `heaped` joins the steam first, so the goods stand in front of
 * it.
 */
const steam = each([[-66, -56, 26], [-42, -80, 24], [0, -82, 30], [40, -78, 24], [64, -56, 25], [0, -46, 36]], ([x, y, r]) => dot(x, y, r, '#FFF4DC'));
/**
 * Stretched to 1.45 of its width and 0.9 of its height, so that three things fit side by side
 * behind its rim.
 */
const wideBasket = `<g transform="scale(1.45 0.9)">${basket()}</g>`;

/** An open steamer, heaped with good things; its foot is at (0, 0). */
const heaped = (left: IconName, middle: IconName, right: IconName) =>
  steam + thing(left, -54, -56, 1.2, -18) + thing(right, 56, -56, 1.1, 16) + thing(middle, 0, -66, 1.5, -5) + wideBasket;

/**
 * Three logs below and two above, in the gaps. Each is 44 wide, so the lower ones touch at x -44,
 * 0 and 44. The rows are 26 apart though a log is 28 high, so the upper ones overlap the lower by
 * 2 and hide the seam. The lowest edge is -14 + 14 = 0, the foot line.
 */
const logs = each([[-44, -14], [0, -14], [44, -14], [-22, -40], [22, -40]], ([x, y]) => oval(x, y, 22, 14, C.wood, edge()) + oval(x, y, 10, 6, 'none', edge(2, '#C08D45')));

/**
 * The legs come first, so that the panel, which ends at y -24, hides their tops at -50. The three
 * notes hang at slightly different angles, each turned round its own middle before it is moved
 * into place.
 */
const board = box(-70, -50, 10, 50, 2, '#C98A4E', edge()) + box(60, -50, 10, 50, 2, '#C98A4E', edge()) + box(-92, -108, 184, 84, 10, '#C98A4E', edge())
  + each([[-52, -4], [2, 3], [54, -2]], ([x, angle]) => at(x, -66, turned(angle, box(-22, -30, 44, 60, 3, C.enamel, edge(2))
    + line('M-13,-10 h26 M-13,2 h26 M-13,14 h16', 2.5, C.crust) + dot(0, -24, 4, C.chilli, edge(1.5)))));

/**
 * The rim spans y -80 to -66 and so covers the pot's upper edge at -70. The patch and its dots are
 * turned together, which keeps the dots in line with the wood.
 */
const patchedPot = shape('M-70,-70 H70 V-24 Q70,0 44,0 H-44 Q-70,0 -70,-24Z', C.steel, edge()) + box(-80, -80, 160, 14, 7, C.enamel, edge())
  + at(22, -36, turned(-14, box(-24, -12, 48, 24, 5, C.wood, edge(2.5)) + each([-14, 0, 14], (x) => dot(x, 0, 2, C.ink)))) + thing('gear', -34, -36, 0.9) + thing('ingot', 0, -94, 0.9);

/**
 * The middle star is larger and joined after its neighbours, so it overlaps them. The basket comes
 * last and stands in front of all three.
 */
const threeStars = star(-64, -62, 27, C.yolk, edge()) + star(64, -62, 27, C.yolk, edge()) + star(0, -76, 37, C.yolk, edge()) + wideBasket;

/** Old things go over the counter, new ones come back. */
const barter = thing('bag', -62, -64, 1.35, -6) + thing('gift', 62, -62, 1.3, 6)
  + arrow('M-22,-82 H12', 12, -82, 0, C.yolk) + arrow('M22,-48 H-12', -12, -48, 180, C.enamel)
  + box(-84, -26, 168, 30, 4, C.chilli, edge()) + box(-94, -36, 188, 14, 5, C.wood, edge());

const votes = at(-56, -34, stick(-28, C.rim), 1.3) + at(30, 0, cup([-22, 0, 22]), 0.66);

/** The right end of a banner: a food shows off a thing. */
const BANNERS: Record<string, [figure: FoodName, thing: string]> = {
  feast: ['stove', heaped('ingot', 'gift', 'gem')],
  notice: ['teapot', board],
  repair: ['chestnut', patchedPot],
  firewood: ['pepper', flame(0, -74, 2.6) + logs],
  breakfast: ['xiaolong', heaped('clover', 'chest', 'coin')],
  stars: ['mooncake', threeStars],
  opening: ['bun', heaped('coin', 'gift', 'ingot')],
  laurels: ['zongzi', heaped('ingot', 'rank', 'gem')],
  barter: ['egg', barter],
  votes: ['shrimp', votes],
};
/**
 * Lays out a strip of 400 x 120. The feet of the thing and the food, at y 118 and 117, rest just
 * above the lower edge, so a thing must be drawn upwards from (0, 0). The food is joined last and
 * stays whole if a wide thing reaches it.
 */
const banner = (figure: FoodName, svg: string) =>
  glint(16, 26, 9) + glint(132, 16, 6) + glint(372, 22, 9)
  + at(352, 78, turned(56, basketLid()), 0.8) + at(232, 118, svg) + at(76, 117, large(food(figure, { ...RIM, mood: 'shout' }), 1.25));

/** 358 x 558, with something standing on a counter. */
const showcase = (svg: string) =>
  garland(-4, -10, 179, -10) + garland(179, -10, 362, -10)
  + confetti([[40, 150], [322, 142], [66, 216], [304, 224], [24, 284], [338, 290]]) + glint(96, 130, 10) + glint(270, 170, 8)
  + counter(463, 358, 558) + svg;

/** A china cat that waves and hugs a coin; it sits on (0, 0). */
const cat = `<g ${edge(3.5)}>${
  shape('M52,-14 q44,-4 36,-52 q-10,-12 -18,2 q4,26 -22,26Z', C.yolk)
  + shape('M-60,-16 Q-70,-80 -36,-108 H36 Q70,-80 60,-16 Q58,0 40,0 H-40 Q-58,0 -60,-16Z', C.enamel)
  + at(-66, -122, turned(-14, box(-17, -40, 34, 76, 17, C.enamel) + oval(0, -20, 8, 7, C.blush, FLAT)))
  + each([-1, 1], (s) => shape(`M${s * 54},-156 L${s * 52},-204 L${s * 14},-182Z`, s > 0 ? C.yolk : C.enamel) + shape(`M${s * 45},-172 L${s * 45},-191 L${s * 29},-181Z`, C.blush, FLAT))
  + box(-42, -108, 84, 18, 9, C.chilli) + oval(0, -144, 62, 46, C.enamel)
  + shape('M16,-186 Q46,-180 56,-158 Q28,-158 16,-186Z', C.yolk, FLAT)
  + line('M-36,-146 q10,-12 20,0 M16,-146 q10,-12 20,0 M-14,-128 q7,9 14,-2 q7,11 14,2', 3.5)
  + each([-1, 1], (s) => oval(s * 39, -130, 9, 6, C.blush, FLAT) + line(`M${s * 52},-136 l${s * 20},-4 M${s * 51},-127 l${s * 19},4`, 2.4) + oval(s * 36, -8, 22, 11, C.enamel))
  + oval(0, -134, 5, 3.5, C.chilli, FLAT) + dot(0, -88, 9, C.yolk) + thing('coin', 0, -46, 1.45) + oval(36, -54, 18, 14, C.enamel)
}</g>`;

const parcel = showcase(at(179, 464, large(heaped('ingot', 'gift', 'gem'), 1.75)) + at(179, 290, large(food('bun', { ...RIM, mood: 'shout' }), 1.7)));
/**
 * The basket stands at y 464, on the counter's edge at 463. The cat is joined after it and sits 62
 * higher, in front of the basket's back. The ingots mirror each other, 121 to either side of the
 * middle at 179.
 */
const luckyCat = showcase(at(179, 464, large(wideBasket, 1.6)) + at(179, 402, cat, 1.2) + thing('ingot', 58, 444, 1.4, -14) + thing('ingot', 300, 444, 1.4, 14));

/**
 * The plates count from the middle of a picture 878 wide, 439, and lie at x 109, 279 and 449. The
 * last one ends at 511, which leaves the right part of the counter bare.
 */
const hearth = each([-330, -160, 10], (x) => oval(439 + x, 26, 62, 11, C.enamel, edge()));
/**
 * Drawn round (0, 0), which the origin [140, 145] puts in the middle of the picture. Both lists of
 * glint positions need an entry for each of the three rounds; the sizes shrink from 12 to 10 and
 * 8.
 */
const prizeCard = dot(0, -10, 118, C.yolk, `${FLAT} opacity=".3"`) + times(3, (i) => glint([-104, 108, 84][i]!, [-90, -50, -120][i]!, 12 - i * 2))
  + at(0, 142, large(wideBasket, 1.2)) + at(0, 96, cat, 1.05);

const wardrobe = box(-18, -21, 36, 40, 5, '#C98A4E', edge()) + line('M0,-21 V19') + dot(-5, 0, 2.2, C.yolk) + dot(5, 0, 2.2, C.yolk) + box(-21, -23, 42, 7, 3, C.chilli, edge(2.5));

const path = (name: string) => `image/form/activity/${name}`;

/**
 * A key of `BANNERS` becomes the file name, so renaming a key moves the picture. Each pair is
 * spread into `banner`, so its order must match the parameters. `as const` keeps the size a pair
 * instead of a plain list of numbers.
 */
export const activityPictures: PictureSource[] = [
  ...Object.entries(BANNERS).map(([name, parts]) => ({ path: path(name), size: [400, 120] as const, svg: banner(...parts) })),
  { path: path('parcel'), size: [358, 558], svg: parcel },
  { path: path('lucky_cat'), size: [358, 558], svg: luckyCat },
  { path: path('hearth'), size: [878, 90], svg: counter(24, 878, 90) + hearth },
  { path: path('prize_card'), size: [280, 290], origin: [140, 145], svg: prizeCard },
  { path: `image/props/${WARDROBE}`, size: [52, 52], origin: [26, 26], svg: wardrobe },
];
