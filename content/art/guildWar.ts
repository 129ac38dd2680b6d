// biome-ignore-all format: a drawing reads best with one shape a line
/** The guild's buildings, its battles and their props. All are drawn about their middle. */
import { food } from './figures';
import { glint, large, RIM } from './focal';
import { at, box, C, dot, each, edge, FLAT, flame, flip, ink, line, oval, rod, shape, star, times, turned, turnedAt } from './shapes';

const IRON = '#5A5560';
const BRICK = '#BC5942';
const BOARD = '#D9A763';

/**
 * The size follows the position in the list: 7, 9, 11, then 7 again. Reordering the places
 * therefore changes which glint is largest.
 */
const glints = (...places: (readonly [number, number])[]) => each(places, ([x, y], i) => glint(x, y, 7 + (i % 3) * 2));
/**
 * Callers put it first, so that everything else stands on it. With 150 to either side it just fits
 * a picture 320 wide.
 */
const floor = (y: number) => oval(0, y, 150, 14, C.ink, 'opacity=".25"');
/**
 * (x, y) is the foot of the pole. The cloth flies to the right and ends 45 px past the pole, so
 * one at x = 100 reaches 145, still inside the edge at 160.
 */
const pennant = (x: number, y: number, height: number, colour: string) => rod(`M${x},${y} v${-height}`, 4) + ink(shape(`M${x + 3},${y - height} l42,14 -42,16z`, colour));
/**
 * Food looks to the right, so a guard right of the middle is flipped to face inwards. The flip
 * comes before the placing and mirrors the figure about its own feet; done afterwards, it would
 * throw the guard to the other side of the picture.
 */
const guard = (name: Parameters<typeof food>[0], x: number, y: number, scale = 1.25) => at(x, y, x > 0 ? flip(large(food(name, RIM), scale)) : large(food(name, RIM), scale));

/**
 * A joint is drawn every 26 px below `top`: a height of 76 gives two, 106 gives four, the last 2
 * px above the ground. The slab comes last to cover the upper edge. Like the door, wok and pot
 * below, it relies on the caller's `ink` for its outline.
 */
const hearth = (width: number, top: number, height: number) => box(-width / 2, top, width, height, 8, BRICK)
  + times(Math.floor(height / 26), (i) => line(`M${-width / 2},${top + 26 * i + 26} h${width}`, 2, C.chilliDark)) + box(-width / 2 - 10, top - 12, width + 20, 18, 7, '#E7DCC5');
/**
 * (x, y) is the middle of the sill. The opening is 52 wide and 48 high, so two doors side by side
 * need centres more than 52 apart; the ring has them at -48 and 48.
 */
const fireDoor = (x: number, y: number) => shape(`M${x - 26},${y} v-22 a26,26 0 0 1 52,0 v22z`, C.ink) + flame(x, y - 18, 1.3);
/**
 * `y` is the height of the rim, and the bowl hangs 74 below it. The rim is painted last, since it
 * hides the inner ends of the handles and the bowl's straight upper edge.
 */
const wok = (y: number) => each([-146, 106], (x) => box(x, y - 4, 40, 14, 7, C.wood)) + shape(`M-116,${y} H116 Q104,${y + 72} 0,${y + 74} Q-104,${y + 72} -116,${y}Z`, IRON)
  + line(`M-88,${y + 22} q10,26 44,34`, 5, '#8A8592') + box(-122, y - 8, 244, 16, 8, C.steel);
/**
 * `y` is the base. The bar behind the body is 108 wide against 84, so 12 px stick out on each side
 * as handles. On the stove the base is 24, the top of the hearth's slab: 36 - 12.
 */
const pot = (x: number, y: number, colour: string) => box(x - 54, y - 48, 108, 12, 6, C.steel) + box(x - 42, y - 62, 84, 62, 12, colour) + shape(`M${x - 46},${y - 62} q46,-40 92,0z`, C.enamel) + dot(x, y - 88, 8, C.yolk);
/**
 * Has its own edges because the notes are added after the board's `ink` group has closed. Paper,
 * writing and pin turn together about the middle of the sheet.
 */
const note = (x: number, y: number, angle: number, paper: string) => turnedAt(x, y, angle, box(-30, -36, 60, 72, 4, paper, edge()) + line('M-17,-10 h34 M-17,4 h34 M-17,18 h20', 3, C.crust) + dot(0, -28, 5, C.chilli, edge(2)));

/**
 * The guild's buildings, 320 x 320, in the order of their ids: a chopping board with orders, a wok as a ring, a tent of
 * steamer cloth, a stove for two.
 */
export const BUILDINGS = [
  floor(142) + glints([-134, -110], [132, -76]) + rod('M-76,140 V60 M76,140 V60', 12) + ink(box(-26, -150, 52, 60, 20, BOARD) + box(-116, -104, 232, 190, 22, BOARD) + dot(0, -128, 9, C.rimDark), 4)
    + note(-66, -46, -7, C.enamel) + note(4, -40, 4, '#FFE2A0') + note(70, -48, 9, C.enamel) + note(-8, 40, -4, C.mint) + note(62, 36, 6, C.enamel) + guard('xiaolong', -96, 146),
  floor(142) + glints([0, -140], [-140, -20]) + pennant(-104, -4, 130, C.chilli) + pennant(100, -4, 130, C.rim) + guard('hotpot', -46, -2, 1.15) + guard('egg', 48, -2, 1.15)
    + ink(hearth(200, 66, 76) + wok(-4) + fireDoor(-48, 142) + fireDoor(48, 142), 4),
  floor(142) + glints([-120, -90], [126, -50]) + pennant(0, -96, 54, C.yolk) + rod('M-22,-128 L130,138 M22,-128 L-130,138', 7)
    + ink(shape('M0,-96 Q60,40 140,138 H-140 Q-60,40 0,-96Z', C.enamel) + line('M-34,-18 H34 M-56,20 H56', 9, C.porcelain) + shape('M0,36 Q16,100 48,138 H-48 Q-16,100 0,36Z', C.night), 4) + flame(0, 114, 1.4) + guard('mooncake', 104, 148, 1.15),
  floor(142) + glints([0, -136], [-134, -84], [136, -96]) + line('M-62,-84 q-14,-16 0,-30 t0,-28 M62,-84 q-14,-16 0,-30 t0,-28', 7, C.enamel)
    + ink(pot(-62, 24, C.chilli) + pot(62, 24, C.porcelain) + hearth(250, 36, 106) + fireDoor(0, 142), 4) + guard('stove', -104, 150, 1.1) + guard('saucer', 104, 150, 1.1),
];

/** A pot lid as the ground of a boss's head. */
export const lid = () => ink(dot(0, 0, 94, C.yolk) + dot(0, 0, 80, C.night) + times(12, (i) => turned(i * 30, dot(0, -87, 3.5, C.enamel, edge(1.5)))), 4);

/** 330 x 340: the boss rises out of the wok, whose lid stands at (0, -56). */
export const bossWok = () => glints([-136, -130], [138, -100]) + ink(flame(-112, 18, 3.2) + flame(112, 18, 3.2), 2) + at(0, -56, lid()) + ink(flame(-62, 134, 2.2) + flame(62, 134, 2.2), 2) + ink(wok(56), 4) + ink(flame(0, 142, 2), 2);

/** 330 x 240: two guards face the boss, whose lid stands at (0, -14). */
export const twoGuards = () => floor(106) + glints([-130, -80], [134, -60]) + at(0, -14, lid()) + guard('xiaolong', -108, 108, 1.3) + guard('mooncake', 108, 108, 1.3);

/**
 * Each is drawn about (0, 0) and reaches roughly 25 px from it. Iron and brick share their colours
 * with the wok and the hearth, so a change to those constants shows in both.
 */
export const GUILD_ICONS = {
  key: ink(turned(40, box(-4, -6, 8, 31, 3, C.yolk) + box(3, 10, 10, 5, 1, C.yolk) + box(3, 19, 8, 5, 1, C.yolk) + shape('M-13,-24 H13 V-12 Q12,-2 0,2 Q-12,-2 -13,-12Z', C.rim) + star(0, -12, 6, C.enamel, FLAT))),
  plank: ink(turned(-24, box(-23, -2, 46, 16, 4, '#C98F49') + box(-21, -16, 46, 16, 4, C.wood) + line('M-12,-8 h14 M8,-9 h8 M-14,7 h20', 2, '#A8743A'))),
  iron: ink(shape('M-23,14 L-15,-4 H15 L23,14Z', IRON) + shape('M-15,-4 L-8,-15 H14 L21,-4 L23,14 L15,-4Z', C.steel) + line('M-12,3 l-2,5', 2.5, C.steel)),
  cloth: ink(box(-21, -2, 42, 19, 7, C.enamel) + box(-19, -17, 38, 17, 7, C.enamel) + line('M-9,-15 v13 M9,-15 v13 M-10,2 v13 M10,2 v13', 3.5, C.porcelain)),
  brick: ink(box(-23, 0, 23, 17, 3, BRICK) + box(0, 0, 23, 17, 3, '#C9674A') + box(-13, -17, 26, 17, 3, C.blush)),
};
