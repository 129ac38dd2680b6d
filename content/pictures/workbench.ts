// biome-ignore-all format: a drawing reads best with one shape a line
/** The appliances of the compose house, drawn about the middle of their scene, and the props that it uses. */
import { food, mouse } from '../art/figures';
import { confetti, glint, large, RIM } from '../art/focal';
import { icon } from '../art/icons';
import { leaves } from '../art/props';
import { bricks } from '../art/scenery';
import { at, box, C, dot, each, edge, FLAT, flame, ink, line, oval, shape, times } from '../art/shapes';
import type { FoodName } from '../cast';
import { PROPS } from '../tables/propIDs';
import { CLOVERS, FORMULAS, GLUTTON, SPICES } from '../tables/workbench';
import { mark } from './marks';
import type { PictureSource } from './picture';


/**
 * Where the middles of two vessels on one slab lie. A wok reaches 92 to either side, so two of
 * them at these places leave a gap of 12 for the arrow.
 */
const TWINS = [-98, 98];
const floor = shape('M-376,176 H376 v6 q0,10 -10,10 H-366 q-10,0 -10,-10z', '#A06238') + box(-376, 174, 752, 6, 0, '#E0B278');
const slab = ink(box(-234, 48, 468, 30, 10, '#E7DCC5'), 4);
/**
 * `x` is the middle of the board, not its left edge. The board is blank: no text is drawn here.
 */
const nameBoard = (x = 0) => box(x - 74, 3, 148, 32, 8, C.rim, edge());
/**
 * The opacity belongs to the group, so overlapping puffs blend into one cloud instead of showing
 * darker seams. The last circle, with radius 76, fills the middle.
 */
const steam = `<g opacity=".92">${each([[-96, -26, 30], [-88, -70, 28], [-48, -110, 30], [4, -122, 32], [54, -106, 28], [92, -66, 28], [98, -26, 30], [0, -54, 76]], ([x, y, r]) => dot(x, y, r, '#FFF4DC', FLAT))}</g>`;
const company = (helper: FoodName) => at(-304, 184, large(food(helper, RIM), 1.3)) + at(280, 148, icon('sauce', 1.9)) + at(336, 162, icon('garlic', 1.2));
/**
 * The bricks end at y 190, level with the wall, and would cover the inner half of its outline. The
 * last box, which has no fill, draws that outline again on top.
 */
const masonry = box(-222, 60, 444, 130, 6, '#AE4F3A') + bricks(-222, 74, 444, 116, [56, 30], ['#BC5942', '#C9674A']) + box(-222, 60, 444, 130, 6, 'none', edge(4));
const cabinet = (colour: string, inside: string) => ink(box(-222, 60, 444, 130, 6, colour), 4) + box(-196, 88, 392, 92, 12, inside, edge());
/**
 * `way` is 1 for right and -1 for left; it mirrors the x values only. With 1 the shaft starts at
 * -14, the head at -2, and the tip is at 18.
 */
const arrow = (way: number) => ink(shape(`M${-14 * way},-57 h${12 * way} v-10 l${20 * way},18 l${-20 * way},18 v-10 h${-12 * way}z`, C.yolk));

/**
 * The origin is the middle of the threshold, so the door grows upwards from y 184. The dashed
 * place and the faint card come after the flames to stay visible in front of them.
 */
const door = (x: number) => at(x, 184, ink(shape('M-65,0 v-70 q0,-28 30,-28 h70 q30,0 30,28 v70z', '#43201D'))
  + `<g ${FLAT}>${flame(-30, -80, 0.8) + flame(30, -80, 0.8) + flame(0, -80, 0.95)}</g>`
  + box(-55, -72, 110, 64, 11, '#43201D', `${edge(2, C.crust)} stroke-dasharray="7 6"`) + `<g opacity=".4">${at(0, -40, icon('card', 0.8))}</g>`);

const steamer = ink(box(-120, -4, 240, 50, 8, '#E2B56A') + times(11, (i) => line(`M${(i - 5) * 21},8 v26`, 2.5, '#C08D45'))
  + box(-125, -6, 250, 12, 6, '#C98F49') + box(-125, 36, 250, 11, 5, '#C98F49'), 4);

/**
 * The nine marks turn from -88 to 88 degrees in steps of 22, so they fill only the upper half of
 * the dial.
 */
const dial = dot(0, 0, 74, C.chilli, edge(4)) + dot(0, 0, 62, C.enamel, edge())
  + times(9, (i) => `<g transform="rotate(${(i - 4) * 22})">${line('M0,-56 v9', 3)}</g>`) + line('M0,-10 L22,-42', 5, C.chilli);
const scales = at(0, -100, dial) + ink(shape('M-100,48 l12,-48 h176 l12,48z', C.chilli) + box(-132, -8, 264, 12, 6, C.steel), 4);

/**
 * The spoon comes first, so that the flour and the bowl hide its lower end. Its handle is drawn
 * twice, 14 wide and then 8 wide in wood, which leaves 3 of outline on either side.
 */
const bowl = ink(shape('M60,-20 L128,-128', 'none', 'stroke-width="14"')) + line('M60,-20 L128,-128', 8, C.wood) + ink(oval(134, -138, 17, 22, C.wood))
  + ink(shape('M-128,-8 q4,-56 60,-56 q68,-90 136,0 q56,0 60,56z', '#FFF4DC') + shape('M-140,-6 H140 Q132,40 84,48 H-84 Q-132,40 -140,-6Z', C.porcelain) + box(-146, -12, 292, 12, 6, '#CFE3F2'), 4);

/**
 * `at` moves only the pan. The board is added outside it and needs `x` itself.
 */
const wok = (x: number) => at(x, 0, ink(shape('M-88,-6 H88 Q84,42 56,48 H-56 Q-84,42 -88,-6Z', '#5B5560') + box(-92, -10, 184, 10, 5, C.steel), 4)) + nameBoard(x);
const blaze = at(98, -96, each([[-52, 1.6], [52, 1.6], [-20, 2.2], [20, 2.5]], ([x, scale]) => flame(x, 0, scale)));

const jar = (x: number, colour: string) => at(x, 0, ink(box(-84, -112, 168, 160, 34, colour) + box(-56, -130, 112, 22, 8, C.wood) + dot(0, -136, 9, C.chilli), 4)) + nameBoard(x);

/**
 * The parts of a scene are painted from left to right: the slab has to follow the masonry or
 * cabinet whose top it covers, and the vessels have to follow the slab. The keys become picture
 * names in PARTS, which also puts the floor behind them all.
 */
const APPLIANCES = {
  stove: masonry + each([-140, 0, 140], door) + slab + steam + steamer + nameBoard() + company('stove'),
  scales: cabinet('#B9743C', '#6B4032') + slab + scales + nameBoard() + company('xiaolong') + glint(-150, -80) + glint(160, -40, 12),
  bowl: cabinet(C.wood, '#B9743C') + slab + bowl + nameBoard() + company('flourBag'),
  woks: masonry + box(-150, 88, 300, 92, 16, '#43201D', edge()) + slab + blaze + each(TWINS, wok) + arrow(1) + company('pepper'),
  jars: cabinet(C.taro, '#4C3A6B') + slab + jar(-98, C.mint) + jar(98, '#F6D9A8') + arrow(-1) + company('teapot'),
};

const cheer = confetti([[-240, -120], [-170, -90], [-220, -30], [230, -116], [176, -84], [244, -24], [-60, -132], [80, -130]])
  + ink(oval(0, 62, 168, 30, C.enamel) + oval(0, 58, 128, 18, C.dough, edge(2, C.crust)), 4)
  + at(-210, 140, large(food('bun', RIM), 1.25)) + at(210, 140, large(food('egg', RIM), 1.25));

/**
 * The parts get bare names first, and the last step puts the folder before them: 'help' becomes
 * image/form/workbench/help. A picture for another folder must be added outside this list, as the
 * glutton's card is.
 */
const PARTS = [
  ...Object.entries(APPLIANCES).map(([name, svg]) => mark(name, [760, 392], floor + svg)),
  mark('cheer', [560, 316], cheer),
  mark('shelf', [190, 48], at(-92, -21, ink(shape('M22,20 v22 l20,-22z M162,20 v22 l-20,-22z', '#8E5330') + box(0, 0, 184, 26, 7, C.wood)))),
  mark('card_place', [118, 72], box(-56, -33, 112, 66, 11, C.dough, `${edge(2, C.muted)} stroke-dasharray="7 6"`)),
  mark('help', [48, 48], dot(0, 0, 20, C.mint, edge()) + line('M-7,-6 q0,-7 7,-7 q8,0 8,7 q0,4 -8,8 v2', 4) + dot(0, 12, 2.6, C.ink)),
  mark('peek', [64, 44], at(0, 33, mouse('scout'), 0.6)),
].map((part) => ({ ...part, path: `image/form/workbench/${part.path}` }));

/**
 * Indexed by a clover's level less one. A level above 5 would find no colour, and the `!` where it
 * is read only quiets the type checker.
 */
const LEAF_COLOURS = [C.scallion, '#F2C53D', '#5BB7D8', '#B08AE0', C.blush];
const ribbon = line('M-2,15 l12,-2 M4,14 l-6,8 M4,14 l9,6', 3.5, C.chilli);
/**
 * Matched with SPICES by position, so both lists need the same order, and another spice needs
 * another drawing here.
 */
const SPICE_ICONS = [
  each([-9, 0, 9], (x) => `<g transform="rotate(28)">${box(x - 5, -20, 10, 40, 4, '#A8612F')}</g>`) + line('M-13,-6 L13,8', 4, C.wood),
  line('M0,20 V0 L-10,-8 M0,0 L10,-10 M0,8 l12,2', 3, C.scallion) + each([[-11, -9], [0, -15], [11, -11], [13, 6], [-8, 5]], ([x, y]) => dot(x, y, 7, C.chilli)),
];
const scroll = (name: FoodName) => ink(box(-17, -19, 34, 38, 3, C.enamel) + box(-21, -25, 42, 8, 4, C.wood) + box(-21, 17, 42, 8, 4, C.wood)) + at(0, 15, food(name), 0.38);

const glutton = ink(shape('M-22,14 Q-26,6 -8,-18 Q0,-27 8,-18 Q26,6 22,14 Q20,20 0,20 Q-20,20 -22,14Z', '#FFFDF5') + box(-9, 10, 18, 10, 2, C.rimDark))
  + each([-7, 7], (x) => dot(x, -4, 2.2, C.ink) + dot(x * 1.9, 2, 3, C.blush)) + oval(0, 3, 3.5, 3, C.chilli);

/**
 * A clover of level 1 asks for 3 leaves in the first colour, one of level 2 for 4 in the second.
 * Bound clovers differ from unbound ones by the ribbon alone, which is laid over the leaves.
 */
const PROP_ICONS: (readonly [propID: string, svg: string])[] = [
  ...CLOVERS.filter(({ propID }) => propID !== PROPS.clover && propID !== PROPS.goldClover)
    .map(({ propID, level, bind }) => [propID, ink(leaves(level + 2, LEAF_COLOURS[level - 1]!)) + (bind ? ribbon : '')] as const),
  [GLUTTON, glutton],
  ...SPICES.map(({ propID }, i) => [propID, ink(SPICE_ICONS[i]!)] as const),
  ...FORMULAS.map(({ propID, food: name }) => [propID, scroll(name)] as const),
];

export const workbenchPictures: PictureSource[] = [
  ...PARTS, mark(`image/card/${GLUTTON}`, [110, 64], at(-16, 2, glutton, 1.25)),
  ...PROP_ICONS.map(([propID, svg]) => mark(`image/props/${propID}`, [56, 56], svg)),
];
