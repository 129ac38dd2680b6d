// biome-ignore-all format: a drawing reads best with one shape a line
/** The pictures beside forms and pages of text. */
import { food, mouse } from './figures';
import { large, RIM } from './focal';
import { type IconName, icon } from './icons';
import { within } from './result';
import { bricks } from './scenery';
import { at, box, C, dot, each, edge, FLAT, ink, line, shape, star, times, turned, turnedAt } from './shapes';

const STONE = '#E7DCC5';
const PAVEMENT = '#D3A570';

/** A speech bubble whose tail ends in (0, 0). The screen adds the words. */
const bubble = (width: number) => box(-width / 2, -54, width, 42, 14, C.enamel, edge()) + shape('M-8,-13.5 L2,0 L10,-13.5', C.enamel, edge());

const wall = box(0, 0, 190, 320, 0, '#8C3F30') + bricks(0, 0, 190, 320, [54, 32], ['#A84E3B', '#B95B43'])
  + box(0, 0, 190, 52, 0, '#1C484D') + dot(122, 22, 14, '#F5A436', edge(2.5, '#FFD27E')) + each([[26, 14], [70, 22], [164, 12]], ([x, y]) => dot(x, y, 1.8, '#FFF0CF'))
  + ink(each([-20, 44, 108, 172], (x) => box(x, 28, 38, 28, 5, '#B95B43')) + box(-6, 50, 202, 11, 4, STONE));
const doorway = ink(shape('M14,296 V150 a81,81 0 0 1 162,0 V296z', STONE) + shape('M30,296 V150 a65,65 0 0 1 130,0 V296z', '#F3A23C'), 4)
  + shape('M60,296 V150 q4,-42 35,-48 q31,6 35,48 V296z', '#FFD27E') + shape('M78,296 V176 q4,-26 17,-30 q13,4 17,30 V296z', '#FFF0C4')
  + ink(shape('M30,296 V150 q2,-34 26,-52 V282z M160,296 V150 q-2,-34 -26,-52 V282z', '#8E4A2E'))
  + each([[42, 150], [42, 196], [42, 242], [148, 150], [148, 196], [148, 242]], ([x, y]) => dot(x, y, 3.5, C.yolk, edge(2)))
  + box(0, 292, 190, 30, 0, PAVEMENT) + box(0, 290, 190, 5, 0, C.ink, 'opacity=".3"');
/** The open city gate, 190 x 320, with whoever is on guard. */
const gateway = (id: string, guard: string) => within(id, box(0, 0, 190, 320, 14, C.ink), wall + doorway + guard) + box(0, 0, 190, 320, 14, 'none', edge(2.5, '#6B2F26'));

/** A paper cup on a string, through which the guard asks for the code. */
const cup = line('M40,250 Q16,262 -10,226', 6) + line('M40,250 Q16,262 -10,226', 2.4, C.enamel)
  + turnedAt(44, 250, -62, ink(shape('M-13,-16 h26 l-5,32 h-16z', C.enamel) + shape('M-11,-6 h22 l-1.6,10 h-18.8z', C.chilli, FLAT)));

export const GATES = {
  watch: gateway('gate-watch', at(84, 306, large(food('pepper', { mood: 'smile', ...RIM }), 1.95)) + at(96, 142, bubble(92))),
  operator: gateway('gate-operator', at(92, 306, large(food('teapot', RIM), 1.75)) + cup + at(96, 172, bubble(152))),
};

const floor = box(0, 420, 268, 58, 0, PAVEMENT) + box(-4, 416, 276, 8, 0, STONE, edge());
/** Cuts a picture off at the rim of its column, which is 268 x 478. */
const column = (id: string, svg: string) => within(id, box(5, 5, 258, 468, 9, C.ink), svg);

const slip = ([x, y, degrees, colour, name]: readonly [number, number, number, string, IconName]) => turnedAt(x, y, degrees,
  box(-32, -34, 64, 72, 4, colour, edge(2.5)) + at(0, -8, icon(name, 0.72)) + line('M-18,17 h36 M-18,26 h24', 3, '#E3BF8A') + dot(0, -32, 5, C.chilli, edge(2)));
const string = 'M134,-4 L96,44 M134,-4 L172,44';

const BOOK = at(0, 44, ink(box(34, 214, 200, 16, 6, '#C98F49') + shape('M20,60 Q80,34 134,62 Q188,34 248,60 V222 Q188,200 134,226 Q80,200 20,222Z', C.chilliDark)
    + shape('M30,52 Q84,30 134,56 V214 Q84,190 30,210Z M134,56 Q184,30 238,52 V210 Q184,190 134,214Z', C.enamel), 4)
  + at(82, 92, icon('card', 1.2)) + line('M82,122 v16 M75,132 l7,8 l7,-8', 4, C.yolkDark) + star(82, 168, 20, C.yolk, edge())
  + line('M156,80 q30,-12 60,-4 M156,102 q30,-12 60,-4 M156,124 q30,-12 44,-6 M156,154 q30,-12 60,-4 M156,176 q30,-12 36,-8', 4, '#E3BF8A'));

export const PAGES = {
  /** A chopping board for a notice board; the night watch calls, a mouse reads along. */
  notice: column('page-notice', line(string, 7) + line(string, 3, C.wood)
    + ink(box(22, 38, 224, 214, 22, '#C98F49') + box(22, 34, 224, 208, 22, '#E9C07C'), 4) + line('M40,92 q90,-10 190,2 M38,150 q100,12 192,0 M44,206 q80,-8 180,0', 2.5, '#D3A25C')
    + each([[76, 96, -5, '#FFF', 'gift'], [150, 90, 4, '#FFF3C9', 'task'], [206, 160, 7, '#FFF', 'mail'], [78, 184, 3, '#E4F1E6', 'stage'], [146, 180, -4, '#FFF', 'clover']], slip)
    + floor + at(76, 452, large(food('pepper', { mood: 'shout', ...RIM }), 1.95)) + at(222, 456, large(mouse('scout', RIM), 1.02))),
  /** The big cookery book; granny explains, one pupil has dozed off. */
  lesson: column('page-lesson', line('M70,260 L40,424 M198,260 L228,424', 14) + line('M70,260 L40,424 M198,260 L228,424', 7, C.wood) + BOOK
    + floor + at(86, 452, large(food('teapot', RIM), 2)) + at(212, 458, large(food('stove', { mood: 'sleepy', ...RIM }), 1.15))),
  /** The city's seal under a contract as long as a scroll; the dumpling has read all of it. */
  contract: column('page-contract', turned(0, ink(box(52, 66, 164, 250, 6, C.enamel) + box(38, 48, 192, 26, 13, C.wood) + box(38, 304, 192, 26, 13, C.wood) + each([38, 230], (x) => dot(x, 61, 11, C.chilli) + dot(x, 317, 11, C.chilli)), 4))
    + at(134, 112, icon('lock', 1.2)) + line('M76,148 h116 M76,170 h116 M76,192 h116 M76,214 h84', 4, '#E3BF8A')
    + at(176, 258, ink(star(0, 0, 30, C.chilli, edge()) + dot(0, 0, 17, C.chilliDark)) + at(0, 0, icon('fire', 0.6)))
    + floor + at(70, 452, large(food('xiaolong', { mood: 'smile', ...RIM }), 1.8)) + at(206, 456, large(mouse('thimble', RIM), 1))),
  /** A roll of paper that runs on with the day; the alarm clock notes each hour. */
  diary: column('page-diary', ink(shape('M64,64 H204 V384 q0,34 30,34 q-8,18 -36,18 H86 q-22,0 -22,-30Z', C.enamel) + box(36, 42, 196, 34, 17, C.chilli) + each([36, 232], (x) => dot(x, 59, 13, C.yolk)), 4)
    + line('M92,104 V392', 4, '#E3BF8A') + times(6, (i) => dot(92, 112 + i * 48, 9, [C.scallion, C.yolk, C.porcelain][i % 3]!, edge(2.5)) + line(`M114,${106 + i * 48} h${[66, 48, 70, 56, 64, 40][i]} M114,${120 + i * 48} h${[40, 62, 34, 66, 30, 52][i]}`, 4, '#E3BF8A'))
    + floor + at(76, 452, large(food('lemon', RIM), 1.9)) + at(212, 456, large(mouse('scout', RIM), 1))),
};
