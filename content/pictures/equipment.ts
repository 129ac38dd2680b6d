// biome-ignore-all format: a drawing reads best with one shape a line
/** The cupboard of the role screen, the kitchen things that work on equipment, and their tools. */
import { food } from '../art/figures';
import { counter, glint, large, RIM } from '../art/focal';
import { awl, banner, crystal, kettle, necklace, potLid, tongs } from '../art/gear';
import { icon } from '../art/icons';
import { stick } from '../art/result';
import { bricks } from '../art/scenery';
import { at, box, C, dot, each, edge, FLAT, flame, flip, ink, line, oval, shape, times, turned } from '../art/shapes';
import { THINGS, TRINKETS } from '../cast';
import { TOOLS } from '../tables/equipment';
import { mark } from './marks';
import type { PictureSource } from './picture';


/**
 * Draws the furniture and tools of the equipment screens from a few shared pieces: a dish, a
 * block, a worktop, a shelf and a bench. Larger scenes are sums of these, from back to front, so
 * the order of the terms decides what hides what. The cupboard is laid out from its top left
 * corner, while the worktop scenes and icons are drawn about their middle, and the list at the end
 * wraps them accordingly.
 */
const OAK = '#B9743C';
/**
 * The id is what ties the group to its window, so it must be unique wherever several of these
 * drawings share one document.
 */
const clipped = (id: string, window: string, svg: string) => `<clipPath id="${id}">${window}</clipPath><g clip-path="url(#${id})">${svg}</g>`;

/**
 * The beaded ring is a dashed circle with a period of 13.2. For r = 108 the ring has radius 99 and
 * a length of about 622, or 47.1 beads; for r = 76 it comes to 31.9. Both are near whole numbers,
 * so the seam hardly shows. Check this for a new radius.
 */
const dish = (r: number) => dot(0, 0, r, '#F4F7F2', edge(3.4)) + dot(0, 0, r - 9, 'none', `${edge(5, C.porcelain)} stroke-dasharray="1 12.2"`) + dot(0, 0, r - 19, C.mint, edge(2.5, C.porcelain));
/**
 * The wedges' corners lie about 87.7 from the middle, just inside the inner disc of a dish of 108,
 * whose radius is 89. A smaller dish would let them spill over.
 */
const rays = `<g opacity=".5">${times(12, (i) => turned(i * 30, shape('M0,0 L-11,-87 H11Z', '#FFF', FLAT)))}</g>`;
const block = ink(shape('M-88,0 v22 a88,20 0 0 0 176,0 v-22z', OAK) + oval(0, 0, 88, 20, C.wood), 3.4) + oval(0, 0, 62, 13, 'none', edge(2, '#CFA765'));
const platter = dish(108) + rays + at(0, 116, block);

/**
 * The hinge is at x = 0 and the door swings to the left. Its outer edge is 468 high against 432 at
 * the hinge, which makes it seem to come forward. The things hang at -52, halfway across.
 */
const door = (things: string) => ink(shape('M0,14 L-104,-2 V466 L0,446Z', C.rim) + shape('M-16,34 L-88,24 V440 L-16,428Z', C.rimDark, edge(2.5, '#7FC0B4')), 4) + at(-52, 0, things);
const hook = (y: number, drop: number) => line(`M0,${y} v${drop}`, 3, C.wood) + dot(0, y, 5, C.steel, edge(2));
/**
 * The garlic goes from 104 to 206, where its string of 150 from 56 ends. Odd and even pieces lean
 * to opposite sides of the string.
 */
const bunches = hook(56, 150) + times(4, (i) => at(i % 2 ? 9 : -9, 104 + i * 34, icon('garlic', 0.95)))
  + hook(270, 100) + times(5, (i) => at(i % 2 ? 9 : -9, 306 + i * 20, i % 2 ? flip(icon('chilli', 0.9)) : icon('chilli', 0.9)));
const towel = hook(56, 14) + stick('M0,72 V190', 7, C.steel, 3) + ink(shape('M-26,190 h52 q0,32 -26,32 q-26,0 -26,-32z', C.steel) + oval(0, 190, 26, 7, '#8FA3AD')
  + box(-26, 270, 52, 132, 6, C.enamel) + line('M-22,372 h44 M-22,384 h44', 4, C.chilli) + box(-26, 266, 52, 64, 6, '#FFF') + line('M-22,316 h44', 4, C.chilli) + box(-33, 260, 66, 10, 5, C.wood));
const cupboard = clipped('cupboard', box(1, 1, 738, 518, 14, C.ink),
  box(0, 0, 740, 520, 0, '#E9D2A6') + bricks(0, 0, 740, 490, [64, 48], ['#F6E3BE', '#F1DAB0']) + box(0, 486, 740, 34, 0, '#D3A468')
  + ink(box(114, 6, 512, 520, 10, OAK) + box(126, 12, 488, 440, 6, '#6B4032'), 4) + times(7, (i) => line(`M${187 + i * 61},15 V450`, 2.5, '#5C362B'))
  + at(114, 10, door(bunches)) + at(626, 10, flip(door(towel))) + at(370, 258, platter, 1.15) + box(126, 462, 488, 48, 10, C.wood, edge()))
  + box(1, 1, 738, 518, 14, 'none', edge(2, C.rimDark));

/** A worktop from y down to the lower edge of a picture that is drawn about its middle. */
const worktop = (y: number, width: number, height: number) => at(-width / 2, 0, counter(y, width, height / 2));
const helper = (name: Parameters<typeof food>[0], x: number, y: number) => at(x, y, large(food(name, RIM), 1.25));
/**
 * The sign s mirrors the brackets: for a width of 440 they stand 196 to either side of x. The
 * board comes after them and lies on top.
 */
const shelf = (x: number, y: number, width: number) => ink(each([-1, 1], (s) => shape(`M${x + s * (width / 2 - 24) - 8},${y + 10} h16 l-8,18z`, OAK)) + box(x - width / 2, y, width, 13, 5, C.wood));

/** A mooncake mould has as many hollows as a weapon has sockets. */
const mould = worktop(104, 730, 370) + at(0, -102, dish(76))
  + ink(box(220, 30, 116, 36, 18, OAK) + box(-236, -16, 472, 128, 30, '#D9A35C'), 4) + dot(314, 48, 7, C.ink)
  + each([-150, 0, 150], (x) => at(x, 48, times(14, (i) => turned((i * 360) / 14, dot(0, -47, 11, '#8A5230', FLAT))) + dot(0, 0, 48, '#8A5230', FLAT) + dot(0, 0, 40, '#6B4032', FLAT)))
  + helper('mooncake', -300, 106) + glint(-110, -130) + glint(112, -84, 12) + glint(136, -140, 7);

/**
 * The crank starts at x = 84, behind a body that reaches 104, so it must come before the body to
 * seem to stick out of it.
 */
const mill = worktop(62, 730, 370) + shelf(0, -96, 440)
  + stick('M84,-22 H150 V-58', 10, C.wood, 3)
  + ink(box(-140, 30, 280, 34, 12, '#8FA3AD') + box(-104, -2, 208, 36, 8, C.steel) + box(-104, -44, 208, 42, 10, '#DCE3E5') + shape('M-44,-72 H44 L20,-44 H-20Z', C.wood), 4)
  + times(7, (i) => line(`M${-78 + i * 26},-32 l-7,18`, 2.5, '#8FA3AD'))
  + helper('flourBag', -280, 64) + at(262, 34, crystal('#8FD0FF'), 1.3) + at(306, 46, crystal('#C9A8F0'), 0.8) + glint(226, -4);

/**
 * The tool comes after the worktop and before the helper. It should end at y = 52, the height of
 * the top, or it will float or sink.
 */
const bench = (thing: string, name: Parameters<typeof food>[0]) => worktop(52, 686, 390) + box(-343, 52, 686, 32, 0, '#E7DCC5', edge()) + thing + helper(name, -230, 52);
/**
 * Flames come first, so the anvil covers their lower ends.
 */
const forge = bench(
  each([[-74, -58, 2.3], [74, -58, 2.3], [0, -128, 3.2]], ([x, y, s]) => flame(x, y, s))
  + ink(shape('M-128,-54 H104 V-24 Q76,-20 76,4 L96,52 H-96 L-76,4 Q-76,-22 -128,-54Z', '#5B6770') + box(-96, -60, 204, 14, 6, C.steel), 4), 'stove');
/**
 * Foam lies behind the bowl, whose rim cuts it off. The wave repeats every 36 units, so four
 * pieces lead from -72 to 72.
 */
const basin = bench(
  each([[-76, -72, 30], [-58, -128, 34], [0, -146, 38], [60, -126, 34], [78, -72, 30], [0, -80, 60]], ([x, y, r]) => dot(x, y, r, '#EAF6F8', FLAT))
  + each([[-118, -122, 10], [-132, -88, 6], [112, -160, 8]], ([x, y, r]) => dot(x, y, r, 'none', edge(2.5, '#EAF6F8')))
  + ink(shape('M-112,-48 H112 Q106,30 64,52 H-64 Q-106,30 -112,-48Z', C.porcelain) + box(-122, -58, 244, 16, 8, '#F4F7F2'), 4) + line('M-72,14 q18,16 36,0 t36,0 t36,0 t36,0', 3.5, '#CFE3F2'), 'teapot');

/**
 * The keys become file names. The last two share one banner, and a glint tells them apart.
 */
const ICONS = {
  [TOOLS.boundCrystal]: crystal('#C9A8F0'),
  [TOOLS.crystal]: crystal('#8FD0FF'),
  [TOOLS.awl]: awl,
  [TOOLS.tongs]: tongs,
  [THINGS.potLid.modelID]: potLid,
  [THINGS.kettle.modelID]: kettle,
  [TRINKETS.necklace.modelID]: necklace,
  [TRINKETS.title.modelID]: banner,
  [TRINKETS.patron.modelID]: banner + glint(14, -14, 8),
};

/**
 * The sizes of the mould, mill, forge and basin must match the widths and heights given to their
 * worktops, or the worktop will not reach the picture's edges.
 */
export const equipmentPictures: PictureSource[] = [
  ...Object.entries(ICONS).map(([id, svg]) => mark(`image/props/${id}`, [56, 56], svg)),
  { path: 'image/form/role/cupboard', size: [740, 520], svg: cupboard },
    mark('image/form/role/platter', [224, 300], at(0, -20, platter)),
    mark('image/form/role/mould', [730, 370], mould),
  mark('image/form/role/forge', [686, 390], forge), mark('image/form/role/basin', [686, 390], basin),
  mark('image/form/role/mill', [730, 370], mill),
];
