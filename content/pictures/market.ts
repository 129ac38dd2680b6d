// biome-ignore-all format: a drawing reads best with one shape a line
/** The market's stall with its weigher, the scale that shows off goods, and a shop of each level. */
import { food } from '../art/figures';
import { counter, glint, large, RIM } from '../art/focal';
import { type IconName, icon } from '../art/icons';
import { at, box, C, dot, each, edge, FLAT, GRADES, ink, line, oval, rod, shape, star, times, turnedAt } from '../art/shapes';
import { garland } from '../art/street';
import { mark } from './marks';
import type { PictureSource } from './picture';


const TIMBER = '#C98A4E';
const BRASS = '#E2A83C';
const path = (name: string) => `image/form/trade/${name}`;
/**
 * Cuts a drawing to a rounded box that leaves 4 free on each side. The id is the same each time,
 * so one picture can hold only one clipped drawing: with two, both would refer to the same id.
 */
const clipped = (width: number, height: number, svg: string) =>
  `<clipPath id="rim">${box(4, 4, width - 8, height - 8, 11, C.ink)}</clipPath><g clip-path="url(#rim)">${svg}</g>`;

/** Scalloped stripes that hang from (x, y). */
const awning = (x: number, y: number, width: number, height: number, stripes: number, colour: string) => {
  // The stripes share the width evenly: the stall's 888 in 12 stripes gives 74 each.
  const w = width / stripes;
  // The sides fall straight for 0.55 of the height, and two curves that meet in the middle make up
  // the other 0.45. Stripes alternate from `colour`, so an odd number ends in `colour` on both
  // sides, as on the shops.
  return times(stripes, (i) => shape(`M${x + i * w},${y} h${w} v${height * 0.55} q0,${height * 0.45} ${-w / 2},${height * 0.45} q${-w / 2},0 ${-w / 2},${-height * 0.45}z`, i % 2 ? C.enamel : colour));
};

// ---------------------------------------------------------------- the stall

const shelves = box(0, 0, 624, 568, 0, '#6E4433') + times(8, (i) => line(`M${i * 78 + 39},0 v568`, 2.5, '#613B2D')) + box(619, 0, 9, 570, 0, TIMBER, edge(2.5));
/**
 * The awning hangs over the shelves, and the beam comes last to cover its upper edge.
 */
const stall = clipped(888, 568, shelves + ink(awning(0, -4, 888, 46, 12, C.chilli)) + box(0, -4, 888, 14, 0, TIMBER, edge(2.5)));

/**
 * Two mirrored curves meet at the bottom, a fifth of the width below the rim: a pan of 80 is 16
 * deep.
 */
const pan = (width: number) => shape(`M${-width / 2},0 h${width} q-6,${width / 5} ${-width / 2},${width / 5} q${6 - width / 2},0 ${-width / 2},${-width / 5}z`, BRASS, edge());
/**
 * The beam is turned by -7 degrees around (104, 100), but the strings have fixed ends that were
 * fitted to it. At x = 50 the beam is about 6.6 lower than its pivot, near the string's 106, and
 * at x = 206 about 12.5 higher, near 88. Whoever changes the angle must move both strings, the pan
 * and the weight. The beam is painted last, over the ends of the strings.
 */
const steelyard = line('M104,30 V96', 3) + line('M50,106 L18,226 M50,106 L84,226', 2.5) + at(51, 204, icon('chilli', 0.95)) + at(51, 226, pan(80))
  + line('M206,88 V142', 2.5) + ink(dot(206, 144, 6, 'none') + shape('M196,150 h20 l8,34 h-36z', C.steel))
  + turnedAt(104, 100, -7, rod('M-62,0 H136', 8, '#8E4A2E') + times(8, (i) => dot(20 + i * 14, 0, 1.8, C.yolk, FLAT)) + dot(0, 0, 7, BRASS, edge(2.5)));
/**
 * The goods come first, so that the sack and its cuff cover their lower half and they seem to
 * stick out of it.
 */
const sack = (x: number, content: IconName) => at(x, 530, at(0, -24, icon(content, 0.85)) + ink(shape('M-28,-14 h56 q8,24 0,42 h-56 q-8,-18 0,-42z', C.wood) + box(-32, -18, 64, 12, 6, C.dough)));
/**
 * Painted from back to front: the keeper stands at y = 478, and the table, whose top begins at
 * 470, hides the feet. The sacks come after the table and stand before it. The table runs from -4
 * to 266 in a picture 262 wide, so its ends don't show.
 */
const keeper = steelyard + glint(190, 240, 10) + glint(36, 330, 8) + at(128, 478, large(food('anise', RIM), 2.1))
  + ink(box(-4, 484, 270, 90, 0, TIMBER) + box(-4, 470, 270, 18, 5, C.wood)) + sack(48, 'garlic') + sack(128, 'anise') + sack(208, 'clover') + at(226, 456, icon('ingot', 0.85));

/**
 * Each board is painted after what stands on it and covers its foot.
 */
const takings = glint(24, 60, 9) + glint(122, 36, 7) + at(73, 200, large(food('saucer', RIM), 1.35)) + at(52, 104, icon('coin', 0.8)) + at(92, 84, icon('ingot', 0.9))
  + ink(box(2, 200, 142, 12, 4, TIMBER)) + at(73, 312, icon('chest', 1.9)) + ink(box(2, 346, 142, 12, 4, TIMBER));

/** The scale, 300 x 464. Goods stand on its pan. */
const scale = clipped(300, 464, glint(44, 190, 11) + glint(258, 160, 9) + glint(262, 262, 7) + counter(426, 300, 464)
  + ink(box(138, 326, 24, 26, 3, C.steel) + shape('M104,346 h92 q10,0 12,10 l12,72 h-140 l12,-72 q2,-10 12,-10z', C.chilli) + dot(150, 388, 30, C.enamel))
  + times(7, (i) => turnedAt(150, 388, i * 36 - 108, line('M0,-24 v5', 2))) + turnedAt(150, 388, 38, line('M0,4 V-20', 3, C.chilli)) + dot(150, 388, 4, C.ink)
  + ink(shape('M36,314 q114,52 228,0z', BRASS) + oval(150, 312, 114, 14, '#F5CE74')) + at(44, 410, icon('coin', 0.8)) + at(258, 410, icon('ingot', 0.9)));

// ---------------------------------------------------------------- the player's own stall

/** One column of a row of shelves: planks, and a board with a price tag. */
const bay = box(-78, -87, 156, 174, 0, '#F3D7A4') + line('M-26,-87 v174 M48,-87 v174', 2.5, '#E8C68C')
  + box(-82, 51, 164, 12, 0, '#D9A566', edge(2.5)) + box(-78, 64, 156, 6, 0, C.ink, 'opacity=".16"') + line('M0,54 v8', 2) + ink(box(-20, 60, 40, 16, 4, C.enamel), 2);
/**
 * Ends at y = 45, just above the board of a bay, whose top is at 51 when both are drawn from the
 * same point.
 */
const freePlace = box(-69, -78, 138, 123, 14, '#FAE8C4', `${edge(2.5, '#CFA468')} stroke-dasharray="8 9"`) + oval(0, 32, 40, 6, '#EBCB98');
/**
 * Has the same box as `freePlace`, which lets both pictures use one size and one origin.
 */
const firstPlace = box(-69, -78, 138, 123, 14, '#FFF3CF', `${edge(4.5, C.yolkDark)} stroke-dasharray="13 10"`)
  + dot(0, -30, 29, C.ink) + dot(0, -33, 28, C.yolk, edge()) + line('M0,-47 v28 M-14,-33 h28', 7);
/** Goods that the player could put there, as pale lines. */
const outlined = (svg: string) => svg.replace(/fill="#\w+"/g, 'fill="#FBEACA"').replace(/stroke="#\w+"/g, 'stroke="#BF9560"');
/**
 * The position gives the picture its number, from `dream0` to `dream7`, so reordering the names
 * changes what a number shows.
 */
const DREAMS = ['xiaolong', 'mooncake', 'zongzi', 'teapot', 'chestnut', 'ice', 'pepper', 'egg'] as const;
/**
 * `only` names the parts of the food to draw. `outlined` then gives all hex fills one pale colour
 * and all hex strokes another, while a fill of none stays as it is.
 */
const dreams = DREAMS.map((name, i) =>
  mark(path(`dream${i}`), [120, 120], at(0, 50, `<g opacity=".6">${outlined(food(name, { only: ['back', 'body', 'face', 'hat', 'tool', 'arms'] }))}</g>`, 1.05)));

/**
 * The garlands meet at 166, the middle of the width, and their outer ends lie outside the picture.
 */
const street = clipped(332, 476, garland(-4, -26, 166, -26) + garland(166, -26, 336, -26) + glint(36, 200, 10) + glint(298, 170, 8) + counter(352, 332, 476));

// ---------------------------------------------------------------- shops, 136 x 120, standing on (0, 56)

const wares = (y: number, names: readonly IconName[], step = 26) => each(names, (name, i) => at((i - (names.length - 1) / 2) * step, y, icon(name, 0.5)));
/**
 * Reaches from y - 18 down to y + 2, and 8 beyond the given width on either side: a roof of 92 is
 * 108 wide at its eaves.
 */
const roof = (y: number, width: number, colour: string) => shape(`M${-width / 2 - 8},${y - 4} q14,0 22,-14 h${width - 28} q8,14 22,14 q-2,6 -10,6 h${4 - width} q-8,0 -10,-6z`, colour);
/**
 * The string is 28 long and runs behind the lantern, so 6 of it shows above and below.
 */
const lantern = (x: number, y: number) => line(`M${x},${y - 14} v28`, 2) + oval(x, y, 7, 8, C.chilli);
/**
 * `y` is the upper edge of the wall, which is 26 high. Windows are 12 wide and 20 apart, centred
 * for any number: four of them reach from -36 to 36.
 */
const storey = (y: number, width: number, windows: number) =>
  box(-width / 2, y, width, 26, 2, C.dough) + times(windows, (i) => box((i - windows / 2) * 20 + 4, y + 7, 12, 12, 3, C.yolk, edge(2)));
/**
 * The wall stands on y = 56, with its windows at 0.31 of the width from the middle. The awning
 * comes last, over the wall, and juts out by 5 on either side.
 */
const front = (width: number, colour: string) =>
  box(-width / 2, 8, width, 48, 2, C.dough) + shape('M-11,56 v-16 a11,11 0 0 1 22,0 v16z', '#8E4A2E')
  + each([-1, 1], (side) => box(side * width * 0.31 - 9, 31, 18, 15, 3, C.yolk, edge(2))) + awning(-width / 2 - 5, 4, width + 10, 20, 7, colour);

/**
 * One drawing for each level, from the lowest up, coloured by the caller. In the taller shops the
 * upper parts come first and lower roofs cover their feet: in the fifth, the top storey ends at
 * -14, and the roof below it covers -32 to -12.
 */
const SHOPS: ((colour: string) => string)[] = [
  (colour) => rod('M0,44 V-16', 3, C.wood, 2) + shape('M-44,-6 Q0,-58 44,-6 q-11,-8 -22,0 q-11,-8 -22,0 q-11,-8 -22,0 q-11,-8 -22,0z', colour) + shape('M-42,38 h84 l12,18 h-108z', C.blush) + wares(38, ['garlic', 'chilli', 'clover']),
  (colour) => rod('M-38,30 V-20 M38,30 V-20', 3, C.wood, 2) + wares(12, ['sauce', 'garlic'], 30) + box(-46, 22, 92, 24, 4, TIMBER) + dot(-26, 46, 10, C.wood) + dot(26, 46, 10, C.wood) + awning(-50, -34, 100, 26, 5, colour),
  (colour) => box(-40, -14, 80, 24, 0, C.dough) + front(88, colour) + roof(-14, 92, colour) + dot(0, -36, 13, C.enamel) + at(0, -36, icon('sauce', 0.4)),
  (colour) => storey(-20, 100, 4) + front(112, colour) + roof(-20, 108, colour) + box(-24, -52, 48, 22, 6, C.enamel) + wares(-41, ['bag']),
  (colour) => storey(-40, 60, 2) + roof(-40, 68, colour) + storey(-18, 104, 5) + roof(-14, 112, colour) + front(116, colour) + lantern(-58, 34) + lantern(58, 34),
  (colour) => storey(-38, 76, 3) + roof(-34, 88, colour) + storey(-16, 108, 5) + roof(-10, 116, colour) + front(120, colour) + lantern(-59, 34) + lantern(59, 34) + star(0, -47, 12, C.yolk, edge(2.2)),
];
const shops = SHOPS.flatMap((draw, i) => {
  // `GRADES` needs a colour for each shop. The exclamation mark only quiets the compiler, and a
  // missing colour would end up in the drawing as the word undefined.
  const svg = ink(draw(GRADES[i]!), 2.5);
  // All three sizes scale one drawing of 136 by 120: 1.5 gives 204 by 180, 0.75 gives 102 by 90,
  // and 44 / 120 gives about 50 by 44.
  return [
    mark(`image/form/icon/shop${i + 1}`, [204, 180], at(0, 0, svg, 1.5)),
    mark(path(`shop${i + 1}_big`), [102, 90], at(0, 0, svg, 0.75)),
    // A picture of its own for the tabs, since a large one would lose most of its dots when it is shown so small.
    mark(`image/form/icon/small_shop${i + 1}`, [50, 44], at(0, 0, svg, 44 / 120)),
  ];
});

/**
 * Large scenes count from their upper left corner and are plain entries, while small pieces are
 * drawn around (0, 0) and use `mark`. The two places sit higher than their middle, from -78 to 45,
 * so they bring their own origin. The bay is drawn 4 larger than its picture each way, so its
 * outer edge is cut off and bays can join.
 */
export const marketPictures: PictureSource[] = [
  { path: path('stall'), size: [888, 568], svg: stall },
  { path: path('keeper'), size: [262, 568], svg: clipped(262, 568, keeper) },
  { path: path('takings'), size: [146, 360], svg: takings },
  { path: path('scale'), size: [300, 464], svg: scale },
  { path: path('street'), size: [332, 476], svg: street },
  mark(path('place'), [48, 48], box(-22, -22, 44, 44, 12, '#5A3629', edge(2, '#86573F')), { border: 16 }),
  mark(path('add'), [40, 40], line('M-14,0 h28 M0,-14 v28', 7, '#86573F')),
  mark(path('mat'), [134, 112], box(-67, -56, 134, 112, 10, C.dough) + oval(0, 46, 44, 6, C.crust)),
  mark(path('secret'), [32, 32], dot(0, 0, 14, C.taro, edge(2.5))),
  mark(path('bay'), [152, 170], bay),
  mark(path('free_place'), [146, 132], freePlace, { origin: [73, 82] }),
  mark(path('first_place'), [146, 132], firstPlace, { origin: [73, 82] }),
  mark(path('tag'), [116, 30], box(-55, -12, 110, 24, 6, C.enamel, edge(2.5))),
  ...dreams,
  ...shops,
];
