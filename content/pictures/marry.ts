// biome-ignore-all format: a drawing reads best with one shape a line
/** The marriage hall and its pop-ups, and the props of couples. */
import { MAP_TYPE } from '../../src/define';
import { pot } from '../art/chapter';
import { food, mouse } from '../art/figures';
import { confetti, counter, glint, large, RIM } from '../art/focal';
import { at, box, C, dot, edge, FLAT, flip, ink, line, oval, rod, shape, times, turnedAt } from '../art/shapes';
import { garland } from '../art/street';
import { LOVE_PROPS } from '../tables/marry';
import { mark } from './marks';
import type { PictureSource } from './picture';


/**
 * Composes the wedding scenes, the couples' trials and the prop icons as SVG text while the module
 * loads. Small motifs such as the heart, the cake and the sweets are built first and reused at
 * several scales, so a change to one shows in the scenes that contain it, and a motif must be
 * declared above its first use. The list at the end joins the drawings to paths and sizes. Large
 * scenes count from their upper left corner, while icons and loose pieces are drawn around (0, 0).
 */
const PINK = '#F7B3B0';
/**
 * The tip lies at (0, 19), the notch at (0, -10) and the sides at x -21 and 21, so that scaling
 * keeps the heart roughly around its origin.
 */
const HEART = 'M0,19 C-8,12 -21,4 -21,-7 C-21,-20 -5,-22 0,-10 C5,-22 21,-20 21,-7 C21,4 8,12 0,19Z';

/**
 * Dividing the edge by the root of the scale lets the outline grow more slowly than the heart: at
 * scale 4 an edge of 1.5 is enlarged to 6 instead of 12. The scale must be above 0. The white
 * gleam has no such correction and grows in full.
 */
const heart = (x: number, y: number, scale = 1, colour = C.chilli) =>
  at(x, y, shape(HEART, colour, edge(3 / Math.sqrt(scale))) + line('M-14,-7 q0,-6 6,-6', 2.4, '#FFF'), scale);

/**
 * The drop is the length of the cord. The body hangs 40 below its end and its upper cap starts at
 * -41, so with a drop of 84 the cap begins at y 83 and overlaps the cord by 1. The tassel ends 110
 * below the drop.
 */
const lantern = (x: number, drop: number) => line(`M${x},0 V${drop}`, 3) + at(x, drop + 40, ink(
  line('M0,36 v34', 6, C.yolk) + oval(0, 0, 42, 34, C.chilli) + oval(0, 0, 20, 34, 'none', edge(2, C.chilliDark))
  + box(-17, -41, 34, 11, 3, C.yolk) + box(-17, 30, 34, 11, 3, C.yolk)));

/** One tier of the cake, standing on y, with icing that runs down in lobes. */
const tier = (y: number, half: number, height: number) => {
  // A whole number of lobes, each about 36 wide, makes the icing end exactly at the side of the
  // tier: a half width of 144 gives 8 lobes, 108 gives 6 and 72 gives 4. A half width under 9
  // would round to no lobes and an infinite width.
  const lobes = Math.round(half / 18);
  const lobe = (2 * half) / lobes;
  // The icing path goes up the left side, across the top and down to the same height at the right;
  // the lobes then step back leftwards by the full width, so the closing line has no length. The
  // dots sit where two lobes meet, hence one fewer than there are lobes.
  return box(-half, y - height, 2 * half, height, 10, PINK) + box(half - 26, y - height + 4, 23, height - 7, 6, '#E8928F', FLAT)
    + shape(`M${-half},${y - height + 20} v-10 q0,-10 10,-10 H${half - 10} q10,0 10,10 v10 ${times(lobes, () => `q${-lobe / 2},22 ${-lobe},0 `)}Z`, C.enamel)
    + times(lobes - 1, (i) => dot(-half + lobe * (i + 1), y - 16, 5, C.chilli, edge(2)));
};

/** The wedding cake. Its plate stands on (0, 0). */
const cake = ink(box(-170, -14, 340, 14, 7, C.steel) + tier(-14, 144, 84) + tier(-98, 108, 76) + tier(-174, 72, 68), 4) + heart(0, -276, 2);

/**
 * The foot of the holder is on (x, y) and the flame reaches 148 above it. The stick ends at -14, 2
 * below the top of the holder, which is drawn later and hides the joint.
 */
const candle = (x: number, y: number) => at(x, y, ink(box(-11, -110, 22, 96, 4, C.chilli) + shape('M-30,0 l14,-16 h32 l14,16z', C.yolk)
  + shape('M0,-148 q16,22 0,34 q-16,-12 0,-34z', C.yolk)));

/**
 * The hall is symmetric about x 535: a thing at x has its partner at 1070 - x, as the lanterns at
 * 96 and 974 or the guests at 72 and 998. The counter comes before the cake, candles and guests,
 * which stand on its upper edge at y 450.
 */
const hall = garland(-4, -6, 535, -6) + garland(535, -6, 1074, -6) + lantern(96, 84) + lantern(974, 84) + lantern(216, 44) + lantern(854, 44)
  + confetti([[330, 130], [730, 120], [60, 290], [1010, 280], [410, 84], [660, 96], [170, 230], [900, 220]]) + glint(440, 170, 12) + glint(640, 190, 9)
  + counter(450, 1070, 590) + at(535, 450, cake, 1.12) + candle(160, 450) + candle(910, 450)
  + at(72, 450, large(food('xiaolong', RIM), 1.15)) + at(998, 450, flip(large(food('zongzi', RIM), 1.15)));

/** Two noodles that make a heart over the place where the two stand. */
const arch = garland(-4, -6, 305, -6) + garland(305, -6, 614, -6)
  + at(305, 184, rod('M0,130 C-60,86 -150,30 -150,-44 C-150,-130 -36,-140 0,-66 C36,-140 150,-130 150,-44 C150,30 60,86 0,130Z', 12, '#FFE2A0'), 0.86)
  + heart(305, 196, 1.7) + confetti([[50, 110], [560, 120], [90, 70], [520, 76]]) + glint(44, 200) + glint(570, 220) + counter(340, 610, 410);

/**
 * The same motifs for a ground of 358 x 558 with its middle at x 179. The guests follow the
 * counter, because their feet at y 466 are 3 below its edge and would otherwise be painted over.
 */
const ranking = garland(-4, -10, 179, -10) + garland(179, -10, 362, -10) + confetti([[40, 120], [322, 132], [76, 200], [296, 214]])
  + glint(100, 120, 10) + glint(262, 150, 8) + at(179, 463, cake, 0.98) + counter(463, 358, 558)
  + at(52, 466, large(food('xiaolong', RIM), 1.05)) + at(306, 466, flip(large(food('mooncake', RIM), 1.05)));

/**
 * The oval is drawn after the two wrapper ends and hides their tips, which lie at x -12 and 12,
 * inside its radius of 16.
 */
const sweet = (x: number, y: number, turn: number, colour: string) =>
  turnedAt(x, y, turn, ink(shape('M-12,0 l-14,-10 v20z M12,0 l14,-10 v20z', C.enamel) + oval(0, 0, 16, 12, colour)));
/**
 * The outline follows the same root rule as the heart. The box reaches 20 below its origin before
 * scaling, so at 3.4 it has to be placed 68 above the floor to stand on it.
 */
const sweetBox = (scale: number) => at(0, 0, ink(box(-20, -8, 40, 28, 4, C.chilli) + box(-23, -18, 46, 12, 4, C.chilliDark), 3 / Math.sqrt(scale)) + heart(0, 7, 0.42, C.yolk), scale);
const cup = (x: number) => at(x, 0, ink(shape('M-40,-64 H40 Q40,-10 14,-8 v8 h-28 v-8 Q-40,-10 -40,-64Z', C.enamel) + oval(0, -64, 40, 9, '#C98B4A'), 4) + heart(0, -32, 0.6));

/** A stage of the couples' trial, 340 x 280, with the floor on y 236. */
const trial = (sky: string, thing: string, foe: string) => box(0, 0, 340, 280, 10, sky) + glint(40, 50) + glint(296, 70, 12) + heart(70, 96, 0.6, PINK) + heart(256, 36, 0.5, PINK)
  + counter(236, 340, 280) + at(150, 236, thing) + at(290, 238, foe);
/**
 * The position in this list gives the file number, starting at 1. The things count from a point on
 * the floor, so what stands above it has a negative y.
 */
const TRIALS = [
  trial('#D9728A', at(0, -68, sweetBox(3.4)) + sweet(-100, -14, -12, C.yolk) + sweet(-30, -150, 20, C.scallion) + sweet(34, -160, -24, C.yolk), mouse('scout', RIM)),
  trial('#4F9A8C', rod('M-56,-4 C-40,-150 40,-150 56,-4', 5, C.chilli) + cup(-58) + cup(46) + heart(-4, -150, 1.2), mouse('thimble', RIM)),
  trial(C.taro, at(-14, 0, cake, 0.68), mouse('spring', RIM)),
];

const stall = at(70, 104, large(food('mooncake', RIM), 1.05)) + at(170, 70, sweetBox(1.6)) + sweet(246, 88, -14, C.yolk) + sweet(290, 50, 24, C.scallion)
  + heart(228, 30, 0.6, PINK) + heart(340, 80, 0.8) + glint(130, 24);

/** The couples' weekly award: a box of sweets that runs over, 232 x 420 around its middle. */
const sweets = sweet(-64, -172, -24, C.yolk) + sweet(58, -158, 20, C.scallion) + sweet(-2, -118, -8, C.porcelain) + heart(0, -184, 0.7) + heart(-78, -112, 0.5, PINK) + heart(80, -100, 0.6, PINK)
  + ink(turnedAt(8, -44, 12, box(-80, -18, 160, 34, 9, C.chilliDark)), 4) + sweet(-34, 8, -30, C.taro) + sweet(36, 10, 28, C.yolk) + sweet(0, 2, 80, C.scallion)
  + ink(box(-72, 20, 144, 112, 9, C.chilli), 4) + heart(0, 62, 1.3, C.yolk) + glint(-96, -14) + glint(98, 6, 7)
  + at(-58, 196, large(food('xiaolong', RIM), 1.25)) + at(58, 196, flip(large(food('bun', RIM), 1.25)));

/**
 * The record type asks for one drawing for each key of LOVE_PROPS, so a new prop without an icon
 * fails the type check. Drawings must stay within 28 of (0, 0) to fit their 56 x 56 pictures.
 */
const PROP_ICONS: Record<keyof typeof LOVE_PROPS, string> = {
  coin: ink(dot(0, 0, 22, PINK) + dot(0, 0, 17, C.enamel, edge(1.6))) + heart(0, 1, 0.6),
  sweets: sweetBox(1),
  groomsGift: ink(box(-16, -23, 32, 46, 4, C.chilli) + shape('M-16,-19 q0,-4 4,-4 h24 q4,0 4,4 v8 Q0,0 -16,-11Z', C.chilliDark) + dot(0, -5, 6, C.yolk)),
  bridesGift: ink(dot(0, -9, 14, C.yolk) + dot(0, -9, 9, C.mint, edge(1.6)) + box(-22, 2, 44, 20, 4, '#C9586B') + dot(0, 12, 3.5, C.yolk, edge(2))),
  lock: rod('M-10,-4 v-8 a10,10 0 0 1 20,0 v8', 3, C.steel, 2) + heart(0, 6, 1, C.yolk) + dot(0, 5, 3.5, C.ink) + line('M0,5 v8', 3),
};

/**
 * Sets no origin, so the drawing counts from the upper left corner. A drawing made around (0, 0)
 * must go through mark instead, or three quarters of it would fall outside.
 */
const form = (name: string, size: [number, number], svg: string) => ({ path: `image/form/marry/${name}`, size, svg });

/**
 * The inset of 22 on the chosen frame keeps its rounded corners out of the stretched part and
 * leaves 20 of the 64 to stretch.
 */
export const marryPictures: PictureSource[] = [
  form('hall', [1070, 590], hall),
    form('arch', [610, 410], arch),
    form('ranking', [358, 558], ranking),
    form('stall', [380, 110], stall),
    mark(`image/form/chapter/map_type_${MAP_TYPE.COUPLE_COPY}`, [50, 48], pot('#D9728A')),
    ...TRIALS.map((svg, i) => form(`marry_pic_${i + 1}`, [340, 280], svg)),
    mark('image/form/marry/sweets', [232, 420], sweets),
    mark('image/form/marry/heart', [96, 88], heart(0, 2, 2)),
    mark('image/form/marry/chosen', [64, 64], box(-29, -29, 58, 58, 13, 'none', edge(6, C.yolk)), { border: 22 }),
  ...Object.entries(LOVE_PROPS).map(([name, propID]) =>
    mark(`image/props/${propID}`, [56, 56], PROP_ICONS[name as keyof typeof LOVE_PROPS])),
];
