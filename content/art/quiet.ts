// biome-ignore-all format: a drawing reads best with one shape a line
/** What an empty list shows: a small scene that stands on (0, 0), about 240 x 130, over a quiet disc. */
import { food, mouse } from './figures';
import { large } from './focal';
import { at, box, C, dot, each, edge, FLAT, ink, line, oval, shape, times, turned } from './shapes';

const [STRAW, HOOP, SLAT] = ['#E2B56A', '#C98F49', '#C08D45'];
const [PLANK, POST] = ['#E0B278', '#B9743C'];

const bowl = (x: number, y: number) => at(x, y, ink(shape('M-24,-24 H24 Q22,-4 10,-3 v3 h-20 v-3 Q-22,-4 -24,-24Z', C.porcelain) + oval(0, -24, 24, 6, '#E4EFF2')
  + line('M-14,-13 q5,4 9,0 q5,-4 9,0 q5,4 9,0', 2, '#CFE3F2')));
/** The outline of a thing that isn't there. */
const missing = (x: number) => box(x - 15, -76, 30, 34, 7, 'none', `${edge(2.5, '#B98F5E')} stroke-dasharray="6 6"`);
const footprint = (x: number, y: number, i: number) => oval(x, y, 7, 4, C.muted, `opacity="${0.8 - i * 0.12}"`);
const cord = 'M-16,-48 q27,26 54,0 M46,-48 q27,26 54,0';

/** The open basket of a steamer, 380 wide; what sits in it is drawn between its back and its front. */
const steamer = (inside: string) => ink(oval(0, -90, 189, 30, '#6B4032'), 5)
  + each([[-140, -92, 26], [-98, -98, 34], [-46, -102, 38], [8, -98, 38], [60, -104, 40], [108, -96, 32], [144, -90, 24]], ([x, y, r]) => dot(x, y, r, '#FFF4DC', FLAT))
  + oval(0, -90, 156, 33, '#FFF4DC', FLAT) + inside
  + ink(shape('M-184,-92 Q-180,-62 0,-62 Q180,-62 184,-92 V-14 Q180,12 0,12 Q-180,12 -184,-14Z', STRAW)
    + times(15, (i) => line(`M${(i - 7) * 23},${-46 - (i - 7) ** 2 * 0.3} v38`, 3, SLAT))
    + shape('M-190,-94 Q-184,-62 0,-62 Q184,-62 190,-94 v18 Q184,-42 0,-42 Q-184,-42 -190,-76Z', HOOP)
    + shape('M-188,-26 Q-182,2 0,2 Q182,2 188,-26 v14 Q182,20 0,20 Q-182,20 -188,-12Z', HOOP), 5);
const lid = ink(shape('M-138,-6 Q-116,-84 0,-88 Q116,-84 138,-6Z', '#EDC985')
  + line('M-98,-10 Q-72,-66 0,-86 M98,-10 Q72,-66 0,-86 M0,-10 V-86 M-112,-42 Q0,-26 112,-42', 3, SLAT)
  + box(-150, -14, 300, 20, 9, HOOP) + oval(0, -94, 22, 12, C.chilli), 7);

const SCENES = {
  /** Nobody was found: the night watch follows a trail that ends. */
  search: at(-46, 0, food('pepper', { mood: 'brave' }), 1.35) + each([[30, -3], [46, -12], [62, -4], [78, -13], [94, -5], [110, -14]], ([x, y], i) => footprint(x, y, i)),
  /** No company yet: a laid table with nobody beside it. */
  table: at(0, -34, food('hotpot', { mood: 'shout' }), 1.1) + ink(box(-118, -40, 236, 15, 7, PLANK) + box(-100, -26, 14, 26, 3, POST) + box(86, -26, 14, 26, 3, POST)) + bowl(-78, -40) + bowl(74, -40),
  /** All is taken, and there will be more another day: a guard sleeps in an empty steamer. */
  steamer: at(-16, -5, steamer(at(0, -72, large(food('chestnut', { mood: 'sleepy' }), 2))), 0.5) + at(94, -46, turned(72, lid), 0.32),
  /** Nothing to buy: a customer at a stall without goods. */
  shelf: ink(box(-106, -112, 8, 112, 3, POST) + box(42, -112, 8, 112, 3, POST) + box(-114, -40, 172, 40, 6, '#C98A4E') + box(-118, -46, 180, 12, 5, PLANK)
    + times(5, (i) => shape(`M${i * 36 - 118},-98 L${i * 33 - 111},-128 h33 L${i * 36 - 82},-98 q-18,17 -36,0z`, i % 2 ? C.enamel : C.chilli)))
    + each([-74, -28, 18], missing) + at(88, 0, mouse('scout')),
  /** Nothing has happened yet: a book with white pages. */
  ledger: at(-78, 0, food('ice'), 1.25) + ink(shape('M-34,-8 L-22,-70 Q16,-82 38,-66 Q66,-82 102,-70 L114,-8 Q66,-20 40,-4 Q10,-20 -34,-8Z', C.enamel) + line('M38,-66 L40,-4', 3)
    + line('M-8,-56 q18,-5 34,2 M-12,-40 q20,-5 38,2 M52,-54 q18,-7 36,-2', 2, C.crust)) + line('M64,-30 L98,-92', 9) + line('M70,-41 L98,-92', 4, C.chilli),
  /** Nobody waits: a rope for a queue without people. */
  queue: at(-82, 0, food('mooncake', { mood: 'shout' }), 1.25) + ink(each([-20, 42, 104], (x) => box(x - 4, -54, 8, 54, 3, C.wood) + dot(x, -58, 7, C.yolk))) + line(cord, 9) + line(cord, 4, C.chilli),
};

export const quietScenes = Object.entries(SCENES).map(([name, scene]) => ({
  name,
  svg: at(0, 0, oval(0, -58, 112, 82, '#F5DDB0') + oval(0, 0, 122, 11, '#EBCB98') + scene, 1.16),
}));
