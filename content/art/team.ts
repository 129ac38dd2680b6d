// biome-ignore-all format: a drawing reads best with one shape a line
/** The pictures of the modes that are played together. */
import { basket } from './chapter';
import { food, mouse } from './figures';
import { confetti, counter, glint, large, RIM } from './focal';
import { icon } from './icons';
import { stick } from './result';
import { at, box, C, dot, each, edge, FLAT, flame, flip, ink, line, oval, shape, star, times, turned } from './shapes';
import { garland } from './street';

const TIMBER = '#A06238';
const steam = (x: number, y: number) => `<g opacity=".75">${line(`M${x},${y} q-12,-14 0,-28 t0,-28`, 7, C.enamel)}</g>`;
const block = (x: number, y: number) => ink(shape(`M${x - 74},${y} v14 a74,14 0 0 0 148,0 v-14z`, '#C98A4E') + oval(x, y, 74, 14, C.wood)) + oval(x, y, 46, 7, 'none', edge(2, '#CFA968'));

/** 570 x 402: one pot with two broths, and a chopping block on either side for those who share it. */
export const twinPot = counter(306, 570, 402) + block(107, 288) + block(463, 288)
  + steam(252, 176) + steam(288, 158) + steam(322, 178) + glint(214, 120) + glint(362, 140, 7)
  + at(285, 226, each([-96, 96], (x) => oval(x, 14, 14, 11, 'none', edge(10)) + oval(x, 14, 14, 11, 'none', edge(4.5, C.yolk)))
    + ink(box(-52, 50, 104, 32, 6, '#54423C') + flame(-24, 70, 0.8) + flame(0, 68) + flame(24, 70, 0.8)
      + shape('M-90,0 Q-86,58 0,58 Q86,58 90,0Z', '#D08D4E') + shape('M86,12 Q74,54 8,55 Q62,42 70,18Z', '#A96A38', FLAT)
      + oval(0, 0, 92, 32, '#E9B06E') + oval(0, 0, 80, 24, '#FFF1D0') + shape('M0,-24 A80,24 0 0 0 0,24 C-34,8 34,-8 0,-24Z', '#DD4A2E'), 4)
    + at(-44, -2, icon('chilli', 0.55)) + at(44, -2, icon('garlic', 0.5)) + dot(20, 10, 3, C.scallion) + dot(64, 4, 3, C.scallion) + dot(-20, -10, 3, C.yolk));

/** The outline of a cook who is not there yet. */
export const vacancy = `<g opacity=".4">${dot(0, -22, 38, C.enamel) + box(-30, -80, 60, 34, 16, C.enamel) + shape('M-36,86 Q-40,18 0,14 Q40,18 36,86Z', C.enamel)}</g>`;

export const pennant = ink(shape('M-24,-26 h48 v52 l-24,-13 l-24,13z', C.chilli) + box(-28, -30, 56, 7, 3, C.yolk), 2.5);

const bowl = (x: number, colour: string) => at(x, 372, stick('M10,-26 L34,-52 M16,-24 L42,-46', 3, C.wood, 2)
  + ink(shape('M-26,-20 q4,-18 26,-18 q22,0 26,18z', '#FFF') + shape('M-32,-20 H32 Q30,4 12,8 v5 h-24 v-5 Q-30,4 -32,-20Z', colour)) + line('M-22,-10 H22', 3, C.enamel));

/** 530 x 558: a table laid for four, in front of the boss who has sat down at it. */
export const squareTable = glint(96, 170, 11) + glint(420, 230, 9) + glint(130, 270, 7)
  + counter(490, 530, 558)
  + ink(each([52, 446], (x) => box(x, 410, 32, 80, 4, '#7E4526')) + shape('M64,338 H466 L506,398 H24Z', '#C27A45') + box(24, 398, 482, 24, 6, TIMBER)
    + shape('M196,338 H334 L350,398 V452 L265,476 L180,452 V398Z', C.chilli), 4)
  + line('M180,398 H350', 2.5, C.chilliDark) + at(265, 436, icon('fire', 0.95))
  + each([[96, C.porcelain], [206, C.scallion], [322, C.yolkDark], [432, C.rim]], ([x, colour]) => bowl(x, colour));

/** The box that holds the nine cards; they lie 20 below its middle. */
export const lunchBox = stick('M-70,-134 v-18 q0,-14 14,-14 h112 q14,0 14,14 v18', 9, C.yolk)
  + ink(box(-222, -134, 444, 308, 30, C.chilli) + box(-204, -116, 408, 272, 16, C.chilliDark), 4) + line('M-190,-125 H-90', 4, '#E8705C');

const tower = (x: number, colour: string) => at(x, 356, times(2, (i) => at(0, -i * 35, basket(), 0.8))
  + stick('M0,-72 V-176', 4, C.wood, 2.5) + ink(shape(`M0,-176 l${x < 353 ? 58 : -58},20 L0,-136z`, colour)));

/** 706 x 514: a dumpling and a mouse face each other on the long table, with a ladle and a fork crossed above them. */
export const longTable = garland(-4, -10, 353, -10) + garland(353, -10, 710, -10)
  + confetti([[60, 120], [170, 96], [540, 100], [650, 126], [250, 70], [462, 76]])
  + counter(446, 706, 514) + tower(64, C.yolk) + tower(642, C.taro)
  + ink(each([44, 630], (x) => box(x, 380, 32, 66, 4, '#7E4526')) + box(12, 356, 682, 30, 8, C.wood), 4)
  + each([[110, C.rim], [356, '#4A4F86']], ([x, colour]) => ink(shape(`M${x},356 h240 v46 ${'q-15,20 -30,0 '.repeat(8)}z`, colour)))
  + at(353, 160, star(0, 0, 74, C.yolk, edge(4)) + stick('M-52,58 L34,-34', 8, C.steel) + ink(dot(44, -44, 22, C.steel), 4) + dot(46, -46, 12, '#9FAEB5')
    + stick('M52,58 L-30,-30 M-58,-38 L-40,-20 Q-30,-12 -20,-20 Q-12,-30 -20,-40 L-38,-58 M-30,-30 L-50,-50', 7, C.wood, 3.5))
  + at(216, 354, large(food('xiaolong', { ...RIM, mood: 'brave' }), 2.2)) + at(496, 354, large(mouse('thimble', RIM), 2));

/** Two sprigs of bay leaves, to stand around a badge. */
const sprig = line('M8,58 Q84,46 72,-36', 4, '#4C7A2A') + each([[34, 54, 80], [58, 40, 56], [76, 16, 32], [81, -12, 12], [74, -42, -12]], ([x, y, turn]) =>
  at(x, y, turned(turn, oval(0, 0, 8, 16, C.scallion, edge(2.5)))));
export const wreath = sprig + flip(sprig);

const shelf = (y: number) => ink(box(14, y, 198, 12, 5, C.wood));

/** 226 x 420: the prizes on their shelves, and who keeps them. */
export const trophies = shelf(84) + at(60, 52, icon('rank', 1.4)) + at(160, 60, icon('chest', 1.1)) + glint(110, 24, 8)
  + shelf(170) + at(52, 148, icon('clover', 0.95)) + at(113, 148, icon('book', 0.95)) + at(174, 148, icon('gem', 0.95))
  + counter(350, 226, 420) + at(113, 349, flip(large(food('zongzi', RIM), 1.75)));
