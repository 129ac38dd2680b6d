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

/** The yard for training, 760 x 392: a chopping block, shelves for the books and the prize, and a flour sack to hit. */
export const trainingYard = floor(318, 760, 392)
  + dot(380, 150, 112, C.yolk, `${FLAT} opacity="0.22"`) + dot(380, 150, 84, C.yolk, `${FLAT} opacity="0.22"`)
  + ink(shape('M256,236 V308 Q380,340 504,308 V236Z', TIMBER) + oval(380, 236, 124, 22, C.wood)) + oval(380, 236, 84, 13, 'none', edge(2, '#C9A263'))
  + shelf(22, 196, 184) + shelf(578, 196, 160)
  + at(150, 322, large(food('lemon', RIM), 0.82))
  + at(548, 322, ink(box(-4, -30, 8, 30, 2, C.wood) + dot(-17, -72, 10, '#D8C7A4') + dot(17, -72, 10, '#D8C7A4') + dot(0, -50, 25, '#EADCBB') + dot(0, -50, 15, C.chilli) + dot(0, -50, 6, C.enamel)))
  + at(690, 298, icon('sauce')) + at(648, 304, icon('garlic'), 0.8);

/** The counter for dishes, 552 x 292. The chosen dish lies on a plate in the lamp's light, 46 below the middle. */
export const servingCounter = counter(230, 552, 292)
  + shape('M242,0 H310 L418,230 H134Z', '#FFE2A0', `${FLAT} opacity=".2"`) + ink(shape('M242,0 H310 L326,22 H226Z', C.chilli) + oval(276, 22, 50, 6, C.yolk))
  + at(276, 234, ink(shape('M-16,-38 h32 q4,20 26,36 h-84 q22,-16 26,-36z', C.yolkDark) + oval(0, -38, 112, 17, C.yolk) + oval(0, -42, 98, 11, '#FFE2A0', 'stroke-width="2"')))
  + each([[184, 112], [368, 112]], ([x, y]) => line(`M${x},${y} q-10,-10 0,-20 q10,-10 0,-20`, 6, '#FFF4DC'))
  + at(78, 234, large(food('hotpot', RIM), 1.35)) + at(480, 236, large(mouse('scout', RIM), 1.15))
  + at(468, 164, `<g transform="rotate(-9)">${ink(shape('M-44,0 Q-41,-42 0,-44 Q41,-42 44,0Z', C.steel) + box(-49, -4, 98, 9, 4, '#E4EBED') + dot(0, -48, 6, C.yolk)) + line('M-30,-9 Q-27,-27 -11,-34', 4, '#FFF')}</g>`); // the cover makes a helmet

const bowls = (x: number, colours: readonly string[]) => at(x, 0, each(colours, (colour, i) => at(0, -i * 15, ink(shape('M-34,-30 H34 Q32,-6 12,-4 v4 h-24 v-4 Q-32,-6 -34,-30Z', colour) + line('M-20,-18 q7,5 14,0 M8,-18 q7,5 14,0', 2.4, C.enamel)))));
/** Things in place of dishes, for the parts of the menu that have none yet. 360 x 112 each. */
export const crockery = at(0, 110, bowls(62, [C.porcelain, C.rim, C.blush]) + at(180, 0, large(food('saucer', { mood: 'sleepy' }), 1.1)) + bowls(292, [C.yolk, C.taro]));
export const spices = at(0, 110, at(46, -26, icon('sauce', 1.1)) + at(94, -18, icon('garlic', 0.9)) + at(186, 0, large(food('teapot', { mood: 'sleepy' }), 1.05)) + at(268, -18, icon('anise', 0.8)) + at(314, -22, icon('chilli')));

const page = (side: number) => `<g transform="scale(${side} 1)">${ink(shape('M0,8 Q70,-22 160,-4 L172,124 Q80,104 0,132Z', C.enamel))}</g>`;

/** The open collection book, 684 x 236, with things that climb out of it. */
export const openBook = confetti([[60, 50], [130, 28], [560, 34], [626, 70], [210, 40], [480, 24]])
  + at(342, 36, ink(shape('M-174,6 H174 L188,136 H16 Q0,148 -16,136 H-188Z', C.chilliDark)) + page(1) + page(-1)
    + ink(shape('M-7,128 h14 v26 l-7,-7 l-7,7z', C.yolk), 2)
    + at(-84, 98, large(food('xiaolong'), 1.05)) + at(88, 100, large(mouse('thimble'), 0.95)))
  + at(88, 168, large(food('zongzi', RIM), 1.15)) + at(600, 168, large(mouse('umbrella', RIM), 1.05));

/** The first story, 1300 x 540: the guard holds the counter against the mice. */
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
