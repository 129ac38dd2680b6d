// biome-ignore-all format: a drawing reads best with one shape a line
/** Dishes and skill books as they lie in a cell, 48 x 48 around (0, 0). */
import type { DishName } from '../tables/cookery';
import { at, box, C, dot, each, FLAT, ink, light, line, oval, shape, star, times } from './shapes';

/**
 * An element's own stroke-width beats the one it inherits from its group, so this thins single
 * pieces inside a drawing inked at 2.5.
 */
const THIN = 'stroke-width="1.8"';
const BROWN = '#A9552F';
/**
 * Six places in a pile, centred on the origin. The listing order does not matter for depth,
 * because `heap` sorts by y.
 */
const HEAP = [[-11, 3], [11, 3], [-6, -6], [6, -6], [0, 5], [0, -14]] as const;

/**
 * The food comes last and so lies on the plate. The rim carries its own 2.5 line, while the food
 * takes the group's 1.8.
 */
const plate = (rim: string, food: string) => ink(oval(0, 10, 25, 12, rim, 'stroke-width="2.5"') + oval(0, 9, 19, 8, C.enamel, FLAT) + food, 1.8);
/**
 * The food is drawn first and the bowl over it, so the wall from y 0 downwards hides the food's
 * lower edge.
 */
const bowl = (glaze: string, food: string) => ink(food, 1.8)
  + ink(shape('M-23,0 H23 q-1,15 -14,18 v4 h-18 v-4 q-13,-3 -14,-18z', glaze) + line('M-15,8 q5,-4 10,0 t10,0 t10,0', 2, C.enamel), 2.5);
/**
 * Places with a smaller y are drawn first, so nearer pieces overlap those behind. Pieces are dealt
 * out in that sorted order: with three, the first lands on (0, -14) and (-11, 3). The spread
 * copies HEAP, since `sort` works in place. Give at least one piece, as `i % 0` is NaN.
 */
const heap = (...pieces: string[]) => each([...HEAP].sort((a, b) => a[1] - b[1]), ([x, y], i) => at(x, y, pieces[i % pieces.length]!));
const cube = (colour: string) => box(-6, -6, 12, 12, 3, colour);
/**
 * The strip is centred on the origin, so the rotation tilts it in place instead of swinging it
 * away.
 */
const strip = (colour: string, degrees: number) => `<g transform="rotate(${degrees})">${box(-9, -3.5, 18, 7, 3.5, colour)}</g>`;
const ball = (colour: string) => dot(0, 0, 6.5, colour);
const leaf = (colour: string) => shape('M-9,5 Q-8,-9 9,-6 Q8,8 -9,5Z', colour) + line('M-8,4 L3,-2', 1.6, C.enamel);
const prawn = shape('M-9,7 Q-12,-11 3,-11 Q13,-9 10,3 L14,9 L4,8 Q6,-2 1,-2 Q-3,-1 -2,7Z', '#F0622D') + line('M-7,-3 l5,1 M1,-10 v6', 1.5, C.enamel);
/**
 * Five holes, 1.257 radians or a fifth of a turn apart, with the first at the top.
 */
const lotus = dot(0, 0, 10, '#E8B08A') + times(5, (i) => dot(5.4 * Math.sin(i * 1.257), -5.4 * Math.cos(i * 1.257), 1.9, BROWN, FLAT));
/**
 * The base at y 1 lies just under the bowl's rim at y 0, which covers it.
 */
const mound = (colour: string) => shape('M-20,1 Q-18,-18 0,-18 Q18,-18 20,1Z', colour);

/**
 * The strings are built while the module loads, so the helpers must be defined above. The Record
 * type demands an entry for every DishName.
 */
export const DISHES: Record<DishName, string> = {
  pepperPork: plate(C.porcelain, heap(strip(C.scallion, 25), strip(BROWN, -20), strip(C.chilli, 10))),
  hawthornRibs: plate(C.rim, heap(ball(C.chilli), strip(C.enamel, -25) + cube(BROWN))),
  tomatoEggs: plate(C.porcelain, heap(ball(C.yolk), cube(C.chilli), ball('#FFD95E'))),
  prawns: plate(C.rim, at(0, -7, prawn) + at(-10, 4, prawn) + at(9, 5, prawn)),
  mapoTofu: bowl(C.night, mound(C.chilli) + at(-9, -4, cube(C.enamel)) + at(8, -3, cube(C.enamel)) + at(0, -14, cube(C.enamel))),
  chestnutChicken: plate(C.taro, line('M4,-6 L16,-17', 7) + line('M4,-6 L16,-17', 3.6, C.enamel) + oval(-2, -1, 14, 11, '#D08D4E') + at(-13, 8, ball(C.yolk)) + at(12, 7, ball(C.yolk))),
  braisedPork: bowl('#8A4B33', each([[-11, -4], [11, -4], [0, -12]], ([x, y]) => box(x - 8, y - 8, 16, 16, 3, C.chilliDark) + line(`M${x - 5},${y} h10`, 3, '#F7C58F'))),
  greens: plate(C.blush, heap(leaf(C.scallion), leaf('#8CC152'))),
  fish: plate(C.porcelain, shape('M10,0 L23,-12 L21,8Z', C.yolkDark) + shape('M-23,1 Q-8,-20 14,0 Q-6,17 -23,1Z', '#F09A1E') + dot(-14, -1, 2, C.ink, FLAT) + line('M-6,-6 q3,6 0,12 M1,-4 q3,4 0,8', 1.8, C.chilliDark)),
  lotus: plate(C.scallion, at(0, -8, lotus) + at(-10, 4, lotus) + at(10, 4, lotus)),
  friedRice: bowl(C.chilli, mound('#FFD95E') + each([[-10, -5], [0, -12], [9, -6], [-1, -4]], ([x, y], i) => dot(x, y, 2.2, i % 2 ? C.blush : C.scallion, FLAT))),
  noodles: bowl(C.porcelain, mound('#FFF0C2') + line('M-13,0 q0,-12 9,-13 M-6,0 q0,-8 7,-9 M2,0 q1,-5 6,-5', 1.6, C.yolkDark) + line('M4,-8 L22,-22 M8,-4 L25,-16', 2.6, C.chilliDark)),
  plumJuice: ink(line('M3,-8 L9,-23 h7', 3.5, C.yolk) + shape('M-15,-15 H15 L11,22 H-11Z', '#DDF0F2') + shape('M-12,-6 H12 L9.5,20 H-9.5Z', '#8E3050', FLAT) + box(-7, -9, 9, 9, 2, '#FFF', THIN) + dot(3, 11, 4, C.blush, THIN), 2.5),
};

/** A stitched book with a sign on its label. */
const stitched = (cover: string, sign: string) => ink(box(-16, -19, 35, 41, 4, C.enamel) + box(-19, -22, 35, 41, 4, cover)
  + line('M-12,-21 V18 M-18,-12 h6 M-18,-1 h6 M-18,10 h6', 1.8, light(cover)) + dot(2, -2, 10, C.enamel, THIN) + at(2, -2, sign), 2.5);

/**
 * Books are told apart by position alone. Signs are drawn around (0, 0), and `stitched` moves them
 * to a label of radius 10.
 */
export const SKILL_BOOKS = [
  stitched(C.chilli, dot(0, 0, 5.5, 'none', THIN) + dot(0, 0, 2, C.chilli, FLAT)),
  stitched(C.porcelain, line('M-6,5 Q-3,-9 5,0', 2) + dot(5, 2, 2.8, C.yolk, THIN)),
  stitched(C.scallion, star(0, 0, 7, C.yolk)),
];
