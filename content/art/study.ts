// biome-ignore-all format: a drawing reads best with one shape a line
/** The places where cards are trained, dishes are served and the collection is kept. */
import { DISHES } from './dishes';
import { food, mouse } from './figures';
import { confetti, counter, glint, large, RIM } from './focal';
import { icon } from './icons';
import { at, box, C, dark, dot, each, edge, FLAT, ink, light, line, oval, shape, times } from './shapes';

const TIMBER = '#B9773F';

const shelf = (x: number, y: number, width: number) =>
  ink(each([x + 20, x + width - 34], (left) => shape(`M${left},${y + 26} h14 l-14,16z`, dark(TIMBER))) + box(x, y, width, 28, 6, C.wood));
const floor = (y: number, width: number, height: number) => box(5, y, width - 10, height - y - 5, 8, '#A5623A') + box(5, y, width - 10, 8, 0, '#D9A873');

/** 760 x 392: a chopping block to stand on, a shelf for the books and one for the prize, a flour sack to practise on. */
export const trainingYard = floor(318, 760, 392)
  + dot(380, 150, 112, C.yolk, `${FLAT} opacity="0.22"`) + dot(380, 150, 84, C.yolk, `${FLAT} opacity="0.22"`)
  + ink(shape('M256,236 V308 Q380,340 504,308 V236Z', TIMBER) + oval(380, 236, 124, 22, C.wood)) + oval(380, 236, 84, 13, 'none', edge(2, '#C9A263'))
  + shelf(22, 196, 184) + shelf(578, 196, 160)
  + at(150, 322, large(food('lemon', RIM), 0.82))
  + at(548, 322, ink(box(-4, -30, 8, 30, 2, C.wood) + dot(-17, -72, 10, '#D8C7A4') + dot(17, -72, 10, '#D8C7A4') + dot(0, -50, 25, '#EADCBB') + dot(0, -50, 15, C.chilli) + dot(0, -50, 6, C.enamel)))
  + at(690, 298, icon('sauce')) + at(648, 304, icon('garlic'), 0.8);

/** 760 x 392: a platter under its lifted cover, on a counter where the guests stand. */
export const servingCounter = at(4, 0, counter(236, 752, 387))
  + each([[262, 120], [498, 112], [470, 58]], ([x, y]) => glint(x, y, 11))
  + dot(380, 130, 98, C.yolk, `${FLAT} opacity="0.22"`)
  + ink(shape('M338,206 h84 l14,30 h-112z', C.porcelain) + oval(380, 196, 132, 22, C.enamel)) + oval(380, 195, 108, 14, 'none', edge(3, C.porcelain))
  + at(612, 236, ink(dot(0, -96, 10, C.yolk) + shape('M-78,-8 Q-74,-88 0,-88 Q74,-88 78,-8Z', C.steel) + box(-88, -12, 176, 12, 6, dark(C.steel))) + line('M-54,-30 q6,-30 32,-42', 5, '#FFF'))
  + at(128, 238, large(food('hotpot', RIM), 1.25)) + at(216, 214, icon('chilli'), 0.9);

const page = (side: number) => `<g transform="scale(${side} 1)">${ink(shape('M0,8 Q70,-22 160,-4 L172,124 Q80,104 0,132Z', C.enamel))}</g>`;

/** 684 x 236: the book lies open, and what it holds climbs out. */
export const openBook = confetti([[60, 50], [130, 28], [560, 34], [626, 70], [210, 40], [480, 24]])
  + at(342, 36, ink(shape('M-174,6 H174 L188,136 H16 Q0,148 -16,136 H-188Z', C.chilliDark)) + page(1) + page(-1)
    + ink(shape('M-7,128 h14 v26 l-7,-7 l-7,7z', C.yolk), 2)
    + at(-84, 98, large(food('xiaolong'), 1.05)) + at(88, 100, large(mouse('thimble'), 0.95)))
  + at(88, 168, large(food('zongzi', RIM), 1.15)) + at(600, 168, large(mouse('umbrella', RIM), 1.05));

/** 1300 x 540: how it all began. The guard holds the counter against the mice. */
export const firstStory = box(0, 0, 1300, 540, 14, '#F3D9A4') + shape('M760,0 H1286 q14,0 14,14 V420 H600Z', '#55598C')
  + times(6, (i) => dot(860 + i * 76, 60 + ((i * 53) % 90), 3, C.enamel, FLAT)) + dot(1130, 92, 44, light(C.yolk), FLAT) + dot(1112, 80, 40, '#55598C', FLAT)
  + dot(200, 300, 190, C.yolk, `${FLAT} opacity="0.3"`) + dot(200, 300, 130, C.yolk, `${FLAT} opacity="0.3"`)
  + line('M40,56 Q330,110 640,50', 3) + each(['garlic', 'chilli', 'anise', 'chilli', 'garlic'], (name, i) => at(120 + i * 110, 92 + 14 * Math.sin((i * Math.PI) / 4), icon(name)))
  + ink(shape('M1160,400 V300 a62,62 0 0 1 124,0 V400Z', '#241C30'), 4)
  + counter(396, 1300, 540)
  + at(130, 400, large(food('stove', RIM), 2.2)) + at(310, 400, large(food('xiaolong', RIM), 2.1)) + at(490, 400, large(food('mooncake', RIM), 2))
  + at(652, 372, DISHES.fish, 1.6)
  + at(800, 400, large(mouse('scout', RIM), 1.5)) + at(930, 400, large(mouse('thimble', RIM), 1.6)) + at(1110, 400, large(mouse('king', RIM), 1.6))
  + glint(600, 250, 16) + box(1.5, 1.5, 1297, 537, 14, 'none', edge(3));
