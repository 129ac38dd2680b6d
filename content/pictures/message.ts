// biome-ignore-all format: a drawing reads best with one shape a line
/** The pictures at the left of the message box: they tell what kind of message it is before one reads. */
import { food } from '../art/figures';
import { large, RIM } from '../art/focal';
import { icon } from '../art/icons';
import { within } from '../art/result';
import { at, box, C, each, edge, ink, line, mix, shape, star, times, turned } from '../art/shapes';
import { mark } from './marks';
import type { PictureSource } from './picture';


const SIZE = [184, 212] as const;

/** A ground of one colour with rays, in a rounded frame; the figure stands on y 194. */
const scene = (name: string, colour: string, figure: string) => mark(`image/form/message/${name}`, [SIZE[0] + 4, SIZE[1] + 4],
  at(-SIZE[0] / 2, -SIZE[1] / 2, within(name, box(0, 0, ...SIZE, 14, C.ink), box(0, 0, ...SIZE, 0, colour)
    + at(92, 116, times(12, (i) => turned(i * 30, shape('M0,0 L0,-260 L68,-251Z', mix(colour, '#FFF3E0', 0.1))))) + figure)
    + box(0, 0, ...SIZE, 14, 'none', edge(2.5, mix(colour, C.ink, 0.5)))));

const QUESTION_MARK = 'M134,42 q0,-15 14,-15 q15,1 14,14 q0,10 -10,14 q-6,3 -6,11 M146,84 v.1';
const steam = each([[17, C.enamel], [13, C.ink], [7, '#FFF']], ([width, colour]) => line(QUESTION_MARK, width, colour));
const tornFlag = line('M-46,0 L-20,-150', 9) + line('M-46,0 L-20,-150', 4, C.wood)
  + ink(shape('M-20,-146 L44,-128 L26,-110 L40,-92 L22,-96 L14,-78 L4,-92 L-28,-100Z', C.rim) + star(0, -116, 11, C.yolk));

export const messagePictures: PictureSource[] = [
  scene('question', C.rim, at(82, 194, large(food('teapot', { ...RIM, only: ['shadow', 'back', 'body', 'face'] }), 1.7)) + steam),
  scene('payment', '#B5622E', at(92, 190, large(food('saucer', RIM), 2)) + at(92, 116, large(icon('ingot'), 2))),
  scene('danger', C.chilliDark, at(130, 190, tornFlag) + at(72, 196, large(food('stove', { ...RIM, mood: 'hurt' }), 1.6))),
  scene('notice', C.porcelain, at(78, 196, large(food('pepper', { ...RIM, mood: 'shout' }), 1.8))),
  mark('image/form/message/warning', [52, 52], box(-24, -24, 48, 48, 12, '#F8D9C8', edge(2, '#E29A83')), { border: 18 }),
  mark('image/form/message/sign', [34, 30], shape('M0,-12 L13,10 H-13Z', C.chilli, edge(5, C.chilli)) + line('M0,-6 V2 M0,8 v.1', 3.5, C.enamel)),
];
