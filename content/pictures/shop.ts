// biome-ignore-all format: a drawing reads best with one shape a line
/** The stall with its keeper, and the pictures of the offers. */
import { basket } from '../art/chapter';
import { food, mouse } from '../art/figures';
import { confetti, counter, glint, large, RIM } from '../art/focal';
import { type IconName, icon } from '../art/icons';
import { at, box, C, each, edge, flame, GRADES, ink, line, oval, shape, times } from '../art/shapes';
import { garland } from '../art/street';
import type { FoodName } from '../cast';
import { CARD_PROPS } from '../tables/offers';
import { PRIVILEGE_PROPS } from '../tables/privileges';
import { mark } from './marks';
import type { PictureSource } from './picture';
import { PRIVILEGES } from './role';

/**
 * Composes the shop's pictures as SVG strings, from small parts up to whole scenes. SVG paints in
 * document order, so in every sum of strings the later part covers the earlier one, and swapping
 * terms changes what is hidden. The constants are evaluated from top to bottom when the module
 * loads, so a part must stand above the drawing that uses it. shopPictures then gives each drawing
 * its path and size, and adds one ticket for each row of the two prop tables.
 */
const TIMBER = '#C98A4E';

/**
 * Jars stand on y 150 and grow upwards, while the label stays at y 130. With height 44 the glass
 * starts at 106, and the lid spans 98 to 109, overlapping it by 3.
 */
const jar = (x: number, colour: string, height: number) =>
  box(x, 150 - height, 34, height, 9, colour) + box(x + 2, 142 - height, 30, 11, 4, C.enamel) + box(x + 8, 130, 18, 12, 2, C.enamel, edge(2));
/**
 * Rods stand 24 apart, from x -48 to 48 for i from 0 to 4. The top bead sits above the crossbar at
 * y -10; the middle one moves between 1 and 10, so neighbouring rods differ.
 */
const beads = (i: number) => line(`M${-48 + i * 24},-28 v56`) + each([-19, 1 + (i % 2) * 9, 20], (y) => oval(-48 + i * 24, y, 9, 5, i % 2 ? C.chilli : C.yolk, edge(2)));
/**
 * Drawn around (0, 0), so that the keeper can tilt it about its own middle before moving it to the
 * counter.
 */
const abacus = box(-70, -36, 140, 72, 8, '#8E4A2E') + box(-62, -28, 124, 56, 3, C.dough, edge(2)) + line('M-62,-10 h124', 3) + times(5, beads);

/**
 * Coordinates start at the left edge of the keeper's part, which the stall moves to x 652. The
 * teapot stands at y 472 and the counter, whose top starts at 460, is painted after it and covers
 * its foot. The counter reaches past both sides on purpose: the cupboard and the clip cut it off.
 */
const keeper = line('M38,30 v110', 3) + times(3, (i) => at(i % 2 ? 43 : 33, 84 + i * 30, icon('garlic', 0.95)))
  + ink(jar(84, C.scallion, 44) + jar(128, C.chilli, 56) + jar(172, C.taro, 40) + box(72, 150, 150, 10, 4, TIMBER))
  + at(114, 472, large(food('teapot', RIM), 2.35))
  + ink(box(-4, 474, 250, 110, 0, TIMBER) + box(-4, 460, 250, 18, 5, C.wood)) + at(118, 520, `<g transform="rotate(-4)">${ink(abacus)}</g>`, 0.92)
  + at(204, 447, icon('ingot', 0.9)) + at(30, 448, icon('coin', 0.7));
/**
 * The post at x 646 is 10 wide and hides the seam at 652, where the keeper's part begins.
 */
const cupboard = box(0, 0, 652, 568, 0, '#7A4A36') + times(8, (i) => line(`M${i * 82 + 40},0 v568`, 2.5, '#6B4032')) + box(646, 0, 10, 570, 0, TIMBER, edge(2.5));
/**
 * Twelve scallops of 74 make 888, the width of the stall, so a new width needs a new count or
 * step. The beam is painted last and covers their straight tops.
 */
const awning = ink(times(12, (i) => shape(`M${i * 74},-4 h74 v26 q0,20 -37,20 q-37,0 -37,-20z`, i % 2 ? C.enamel : C.rim))) + box(0, -4, 888, 14, 0, TIMBER, edge(2.5));
/**
 * The clip lies 2 inside the 888 x 568 picture and trims whatever sticks out. The id and the url
 * that refers to it must change together.
 */
const stall = `<clipPath id="stall">${box(2, 2, 884, 564, 13, C.ink)}</clipPath><g clip-path="url(#stall)">${at(652, 0, keeper) + cupboard + awning}</g>`;

/** A preserving jar on (0, 0); `inside` looks out over its rim. */
const preserve = (w: number, h: number, colour: string, name: IconName, inside = '') =>
  inside + ink(box(-w / 2, -h, w, h, 14, colour)
    + (inside ? box(-w / 2 + 3, -h - 4, w - 6, 11, 5, '#DDF0F2') : box(-w / 2 + 4, -h - 9, w - 8, 15, 5, C.enamel))
    + box(-w / 2 + 10, -h * 0.66, w - 20, h * 0.44, 5, C.enamel, 'stroke-width="2"'))
  + at(0, -h * 0.44, icon(name, 0.56)) + line(`M${-w / 2 + 8},${-h + 16} v${h * 0.14}`, 4, '#FFF');
/**
 * `y` is the top of the board. The shadow ends 19 below it, so the board at 158 reaches 177 in a
 * picture 180 high.
 */
const shelfBoard = (y: number) => box(0, y, 640, 12, 0, '#D9A566', edge(2.5)) + box(0, y + 14, 640, 5, 0, C.ink, 'opacity=".16"');
/** Two shelves for shops that sell only a few things: the goods stand on the upper one, and the lower one is filled. */
const shelves = shelfBoard(4) + shelfBoard(158)
  + at(62, 157, preserve(76, 92, C.scallion, 'clover')) + at(150, 157, preserve(72, 70, C.chilli, 'chilli'))
  + at(250, 157, preserve(96, 78, '#A9CFD6', 'garlic', at(6, -48, large(mouse('scout', { only: ['back', 'body', 'face'] }), 0.98))))
  + at(352, 157, preserve(72, 96, C.taro, 'anise')) + at(448, 157, large(food('pepper'), 1.2))
  + at(552, 157, preserve(88, 62, '#F09A1E', 'fire')) + at(552, 86, preserve(60, 40, '#D9705A', 'coin'));
/**
 * Five icons hang 38 apart, from y -66 to 86, and swing 6 to the left and right of the cord in
 * turn.
 */
const string = (name: IconName) => line('M0,-120 V100', 3) + times(5, (i) => at(i % 2 ? 6 : -6, i * 38 - 66, icon(name, 1.2)));

/**
 * The outline spans 212 x 104 with its tail, centred on (0, 0). The 218 x 110 picture leaves 3 on
 * each side for the stroke.
 */
const speech = shape('M-92,-52 H92 q14,0 14,14 v58 q0,14 -14,14 H10 l-16,18 l-8,-18 H-92 q-14,0 -14,-14 v-58 q0,-14 14,-14z', C.enamel, edge());

/**
 * The inner transform makes the basket wide and flat first; `scale` then applies to the squat
 * shape.
 */
const steamer = (scale: number) => large(`<g transform="scale(1.45 0.9)">${basket()}</g>`, scale);
/**
 * Two garlands meet at half the width. Their outer ends hang 4 beyond the picture, out of sight.
 */
const bunting = (width: number) => garland(-4, -10, width / 2, -10) + garland(width / 2, -10, width + 4, -10);

/** 358 x 558: a food shows off two things on a steamer. */
const feast = (figure: FoodName, left: IconName, right: IconName, scale: number) =>
  bunting(358) + confetti([[40, 250], [322, 242], [24, 330], [338, 340]]) + glint(70, 290, 10) + glint(292, 280, 8) + counter(463, 358, 558)
  + at(179, 464, steamer(1.6)) + at(179, 402, large(food(figure, { ...RIM, mood: 'shout' }), scale)) + at(62, 434, icon(left, 1.5)) + at(298, 434, icon(right, 1.5));

/**
 * Like a feast without its food, leaving the steamer empty. The numbers 470 and 478 given to the
 * counter repeat the picture's size below, so change them together.
 */
const pedestal = bunting(470) + confetti([[50, 200], [420, 130], [90, 280], [400, 250], [340, 90]]) + glint(140, 150, 11) + glint(350, 190, 9)
  + counter(400, 470, 478) + at(235, 401, steamer(1.6)) + at(66, 374, icon('gift', 1.4)) + at(404, 374, icon('gem', 1.4));

/**
 * `sign` must be drawn around (0, 0); it comes last and lies on the paper's inner field of 38 x
 * 30.
 */
const ticket = (colour: string, sign: string) => box(-24, -19, 48, 38, 6, colour, edge()) + box(-19, -15, 38, 30, 4, C.enamel) + sign;

/**
 * monthLevel counts from 1, so level 1 takes GRADES[0], while `grade` is used as an index
 * directly. Every privilegeType in the table needs an entry in PRIVILEGES, since the assertion
 * checks nothing at run time.
 */
export const shopPictures: PictureSource[] = [
  { path: 'image/form/shop/stall', size: [888, 568], svg: stall },
    { path: 'image/form/shop/shelves', size: [640, 180], svg: shelves },
    { path: 'image/form/shop/vip_feast', size: [358, 558], svg: feast('hotpot', 'rank', 'ingot', 2.7) },
    { path: 'image/form/shop/war_feast', size: [358, 558], svg: feast('stove', 'guild', 'chest', 2) },
    { path: 'image/form/shop/pedestal', size: [470, 478], svg: pedestal },
    mark('image/form/shop/garlic', [64, 240], string('garlic')),
    mark('image/form/shop/chillies', [64, 240], string('chilli')),
    mark('image/form/shop/speech', [218, 110], speech),
    mark('image/form/shop/tag', [60, 32], box(-27, -13, 54, 26, 9, C.chilli, edge(2.5))),
  ...CARD_PROPS.map(({ propID, monthLevel }) => mark(`image/props/${propID}`, [56, 56], ticket(GRADES[monthLevel - 1]!, ink(flame(0, 2, 0.7))))),
    ...PRIVILEGE_PROPS.map(({ propID, privilegeType, grade }) =>
      mark(`image/props/${propID}`, [56, 56], ticket(GRADES[grade]!, icon(PRIVILEGES[privilegeType as keyof typeof PRIVILEGES]!, 0.6)))),
];
