// biome-ignore-all format: a drawing reads best with one shape a line
/** The kitchen things on which the small pop-ups show their item. The item's cell, 94 across, is laid on by the screen. */
import { food } from '../art/figures';
import { arrow } from '../art/focal';
import { icon } from '../art/icons';
import { at, box, C, dark, dot, each, edge, FLAT, flip, ink, light, line, oval, shape, star, times, turnedAt } from '../art/shapes';
import { cup, stick } from '../art/vote';
import { mark } from './marks';
import type { PictureSource } from './picture';


/**
 * Builds SVG strings for the props of the pop-ups and lists them as pictures. The small helpers at
 * the top supply outlines, shadows, cooks and plates, and the drawings combine them around a
 * middle at 0, 0 with y growing downwards. Order in a sum is depth: what is added later covers
 * what came before. Stars and cooks are mostly added outside the inked group, so they do not take
 * part in its outline.
 */
const TIMBER = '#B9743C';
const ICE = '#CFEAF2';
const inked = (svg: string) => ink(svg, 3.5);
const shadow = (y: number, r: number) => oval(0, y, r, r / 8, C.ink, `${FLAT} opacity=".25"`);
const cook = (name: Parameters<typeof food>[0], scale = 1) => at(0, 0, food(name, { rim: true }), scale);
/**
 * The rounded ends take 34 units on either side, so r has to be well above 34. With r = 100 the
 * outline runs from -100 to 100, curves in to 66, goes back to -66 and closes at its start.
 */
const plate = (x: number, y: number, r: number) => at(x, y, shape(`M${-r},0 H${r} q-8,20 -34,20 H${34 - r} q-26,0 -34,-20Z`, C.enamel) + line(`M${16 - r},8 H${r - 16}`, 3, C.porcelain));

/**
 * The awning's six stripes are 30 wide at the top and 38 at the bottom, so it spreads from 180 to
 * 228. On the skewers the first piece sits at 81 or 88, above the line at 94, and turns yellow;
 * the lower ones are red. Move that line and the test for 94 together.
 */
const stall = inked(
  shadow(158, 110)
  + each([-98, 88], (x) => box(x, -120, 10, 170, 3, TIMBER))
  + times(6, (i) => shape(`M${-90 + i * 30},-156 h30 L${-76 + i * 38},-116 a19,17 0 0 1 -38,0Z`, i % 2 ? C.enamel : C.rim))
  + box(-100, 52, 200, 104, 8, TIMBER) + box(-112, 36, 224, 20, 8, C.wood)
  + box(-72, 74, 144, 64, 6, C.dough) + line('M-72,94 h144', 3)
  + times(6, (i) => line(`M${-55 + i * 22},74 v64`, 2.2) + each([i % 3 ? 81 : 88, i % 2 ? 101 : 120, 130], (y) => oval(-55 + i * 22, y, 8.5, 4.6, y < 94 ? C.yolk : C.chilli, edge(2.2))))
  + at(-72, 18, icon('garlic', 0.8)) + at(70, 17, icon('sauce', 0.85)));

/**
 * Seven marks stand 36 degrees apart, from -108 to 108, which leaves the bottom of the dial open.
 */
const scales = inked(
  shadow(158, 100)
  + box(-12, 50, 24, 24, 2, C.steel)
  + shape('M-88,36 H88 q-8,22 -36,22 H-52 q-28,0 -36,-22Z', C.steel)
  + shape('M-44,70 H44 q10,0 12,10 l14,64 H-70 l14,-64 q2,-10 12,-10Z', C.chilli) + box(-78, 142, 156, 15, 7, C.chilliDark)
  + dot(0, 107, 30, C.enamel) + times(7, (i) => turnedAt(0, 107, (i - 3) * 36, line('M0,-24 v5', 2.2)))
  + line('M0,107 l14,-13', 4, C.chilli) + dot(0, 107, 4, C.ink, FLAT)
  + at(-66, -96, icon('coin', 0.9)) + at(0, -122, icon('coin', 1.25)) + at(66, -96, icon('coin', 0.9)) + at(88, 142, icon('coin', 0.75)))
  + star(-88, -40, 9, C.enamel) + star(90, -30, 11, C.yolk) + star(46, -148, 7, C.enamel);

/**
 * The stem starts at 54 and the plate's underside reaches 56, so the plate, drawn second, hides
 * the joint. The lid's rim ends about 75 above the middle and the plate lies 36 below it, which
 * leaves roughly 111 between them for the item.
 */
const cloche = inked(
  shadow(152, 100)
  + shape('M-14,54 H14 q0,60 38,94 H-52 q38,-34 38,-94Z', C.steel) + plate(0, 36, 100)
  + turnedAt(8, -84, 14, dot(0, -66, 9, C.yolk) + shape('M-76,0 q4,-58 76,-60 q72,2 76,60Z', C.steel) + line('M-52,-16 q10,-26 38,-31', 5, '#FFF') + box(-84, -3, 168, 12, 6, light(C.steel))))
  + star(-84, -44, 12, C.yolk) + star(86, -6, 9, C.enamel) + star(-92, -134, 8, C.enamel)
  + at(-66, 160, cook('bun', 1));

/**
 * An arrow is given the end of its path a second time, as the place of its head. Change both
 * together, or the head comes away from the line.
 */
const swap = inked(
  arrow('M-88,-34 A92,92 0 0 1 68,-76', 68, -76, 48, C.yolk) + arrow('M90,6 A92,92 0 0 1 -64,58', -64, 58, 224, C.enamel)
  + dot(0, -10, 70, C.rimDark))
  + star(-84, -130, 10, C.yolk) + star(88, -136, 7, C.enamel)
  + at(-62, 166, cook('xiaolong', 0.9)) + at(62, 166, flip(cook('teapot', 0.9)));

/**
 * The path here is relative, so its end has to be worked out: 36 + 30 and -104 + 96 give the
 * head's place, 66, -8.
 */
const shelves = inked(
  plate(-40, -56, 68) + plate(40, 124, 68)
  + arrow('M36,-104 q52,20 30,96', 66, -8, 106, C.yolk))
  + star(84, -142, 9, C.enamel) + star(-84, 8, 10, C.yolk)
  + at(-72, 152, cook('teapot', 0.9));

/**
 * The cord comes first, so that the board, whose top is at -126, covers the cord's ends at -122.
 */
const signboard = inked(
  line('M-66,-122 L0,-160 L66,-122', 4) + dot(0, -160, 6, C.steel)
  + box(-102, -126, 204, 128, 14, C.chilli) + box(-90, -115, 180, 106, 8, C.wood, edge(2.5))
  + each([-70, 70], (x) => dot(x, -62, 6, C.yolk, edge(2.4)))
  + at(62, 0, shadow(158, 44) + box(-38, 130, 76, 26, 10, C.steel) + oval(0, 132, 28, 7, C.ink))
  + turnedAt(62, 126, 16, box(-6, -104, 12, 76, 5, C.yolk) + shape('M-9,-32 h18 q5,20 -9,36 q-14,-16 -9,-36Z', C.enamel) + shape('M-8,-12 h16 q-2,9 -8,16 q-6,-7 -8,-16Z', C.ink)))
  + at(-44, 160, cook('stove', 1.35));

/** The chosen stick falls into the cup, and two voters cheer. */
const ballot = inked(
  shadow(158, 104)
  + at(0, 158, cup([-40, 40]), 1.1)
  + at(-66, -82, stick(-24, C.chilli), 1.2) + at(4, -92, stick(8, C.yolk), 1.2) + at(74, -78, stick(30, C.rim), 1.2))
  + star(-34, -140, 7, C.enamel) + star(40, -146, 9, C.yolk) + star(-96, -30, 8, C.yolk) + star(98, -34, 7, C.enamel)
  + at(-78, 162, cook('bun', 0.95)) + at(80, 162, flip(cook('xiaolong', 0.9)));

/** A mooncake with a crane that lifts bricks for the city's wall. */
const hoist = inked(
  shadow(158, 108)
  + box(86, -140, 14, 298, 4, TIMBER) + line('M92,-74 L40,-128', 14) + line('M92,-74 L40,-128', 8, TIMBER) + box(-76, -150, 186, 16, 5, C.wood)
  + line('M-62,-120 L-84,112', 4) + line('M0,-118 L-50,38 M0,-118 L50,38', 4)
  + dot(-52, -122, 14, C.steel) + dot(-52, -122, 4, C.ink) + dot(0, -122, 14, C.steel) + dot(0, -122, 4, C.ink)
  + box(-60, 35, 120, 12, 4, C.wood)
  + each([[-30, 132, 42], [14, 132, 42], [58, 132, 42], [-8, 108, 42], [36, 108, 42], [14, 84, 42]], ([x, y, w], i) => box(x, y, w, 24, 4, i % 3 ? '#C9573F' : '#E0785A')))
  + star(-98, -60, 9, C.enamel) + star(62, -30, 8, C.yolk)
  + at(-72, 160, cook('mooncake', 1));

/**
 * The order is the order on the tray, clockwise from the top. There must be six, one for each
 * sector that the tray draws.
 */
const SWEETS = ['clover', 'coin', 'card', 'gem', 'anise', 'gift'] as const;
/**
 * Gives the point i sixths of a turn clockwise from the top at distance r. The cosine is negated
 * because y grows downwards: i = 1 with r = 63 gives about 54.6, -31.5.
 */
const round = (i: number, r: number) => [r * Math.sin((i * Math.PI) / 3), -r * Math.cos((i * Math.PI) / 3)] as const;
/**
 * The half step puts the dividing lines between the sweets: the first ends at about 48, -83. In
 * the template the pair of numbers becomes text joined by a comma, which is just what a path
 * needs. The middle disc follows the lines to cover the point where they meet.
 */
const tray = inked(at(0, 34,
  dot(0, 10, 108, C.rimDark) + dot(0, 0, 108, C.rim) + dot(0, 0, 96, C.dough)
  + times(6, (i) => line(`M0,0 L${round(i + 0.5, 96)}`, 3)) + dot(0, 0, 30, C.yolk) + star(0, 1, 17, C.enamel)
  + each(SWEETS, (name, i) => at(...round(i, 63), icon(name, 0.9))))
  + turnedAt(4, -44, 24, shape('M-3,0 L-13,-126 h11Z', C.wood, edge(3))) + turnedAt(16, -40, 36, shape('M0,0 L-3,-126 h11Z', C.wood, edge(3))))
  + star(-78, -112, 13, C.yolk) + star(-36, -142, 8, C.enamel);

/**
 * Three strokes run right through the middle, 60 degrees apart, and so make six arms.
 */
const flake = (x: number, y: number, r: number) => times(3, (i) => turnedAt(x, y, i * 60, line(`M0,${-r} v${2 * r}`, 3, '#FFF')));
const cube = (x: number, y: number, degrees: number) => turnedAt(x, y, degrees, box(-17, -17, 34, 34, 8, ICE, edge(3)) + line('M-9,0 v-8 h8', 3, '#FFF'));
/**
 * The body reaches 122 to either side and the flakes sit at 144 to 146, so this drawing needs the
 * width of 330; a width of 240 would end at 120 and cut the body.
 */
const icebox = inked(
  shadow(154, 130)
  + shape('M-88,-88 H88 q34,14 34,54 V122 q0,30 -30,30 H-92 q-30,0 -30,-30 V-34 q0,-40 34,-54Z', '#8FD0E2')
  + line('M-106,-30 v70 M-106,56 v10', 6, '#FFF')
  + box(-102, -128, 204, 44, 12, C.chilli) + box(-24, -144, 48, 17, 7, dark(C.chilli))
  + cube(-74, 62, -12) + cube(-30, 60, 8) + cube(30, 62, -6) + cube(76, 60, 14)
  + box(-96, 80, 192, 44, 10, C.enamel))
  + flake(-146, -120, 12) + flake(144, -96, 14) + flake(-146, 30, 9) + flake(146, 70, 10);

/**
 * The names of the constants become the file names, so renaming a drawing also changes its path.
 */
export const dialogPictures: PictureSource[] = [
  ...Object.entries({ stall, scales, cloche, swap, shelves, signboard, ballot, hoist, tray }).map(([name, svg]) => mark(`image/form/dialog/${name}`, [240, 350], svg)),
  mark('image/form/dialog/icebox', [330, 350], icebox),
];
