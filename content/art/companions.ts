// biome-ignore-all format: a drawing reads best with one shape a line
// The figures that go along with the player: his pet and the guide. Both look left and stand on (0, 0).
import { box, C, dot, each, edge, FLAT, ink, line, oval, shape } from './shapes';

const shadow = (r: number) => oval(0, 0, r, r / 5, C.ink, `${FLAT} opacity=".25"`);
const eye = (x: number, y: number, r: number) => oval(x, y, r * 0.7, r, C.ink, FLAT) + dot(x - r * 0.2, y - r * 0.4, r * 0.32, '#FFF', FLAT);
const cheek = (x: number, y: number, r: number) => oval(x, y, r, r * 0.62, C.blush, `${FLAT} opacity=".7"`);
const paws = (x: number) => ink(each([x, x + 28], (left: number) => box(left, -13, 10, 13, 4.5, '#F3E2C0')));

/** The pet: a steamed bun that has become a puppy, with a spring onion for a tail. */
export const PUPPY_PARTS = {
  shadow: shadow(30),
  back: line('M24,-26 Q40,-28 40,-46', 10) + line('M24,-26 Q40,-28 40,-46', 5, C.scallion),
  leg1: paws(-16),
  leg2: paws(-23),
  body: ink(shape('M-31,-22 C-33,-42 -18,-52 -4,-55 q2,-8 7,-6 q5,0 4,7 C22,-50 32,-40 30,-22 C28,-4 -29,-4 -31,-22Z', '#FFF9EC')
    + shape('M28,-22 C26,-12 12,-10 2,-10 Q22,-20 18,-46 Q30,-38 28,-22Z', '#EBD9B8', FLAT) + line('M-2,-54 q-8,3 -12,8 M3,-53 q0,5 -2,9 M7,-53 q6,3 8,8', 2, C.crust)
    + shape('M-26,-13 q14,7 30,2 l-14,11z', C.chilli, edge(2.4))),
  face: eye(-21, -31, 4.4) + eye(-3, -31, 4.4) + cheek(4, -23, 4.5) + oval(-13, -26, 3.4, 2.4, C.ink) + line('M-19,-21 q3,3 6,-2 q3,5 6,2', 1.8),
  hat: ink(shape('M8,-46 q14,-2 14,16 q-2,8 -8,4 q-6,-8 -6,-20z M-24,-46 q-12,0 -13,14 q2,7 6,2 q2,-10 7,-16z', '#C98F49'), 2.6),
};

/** The guide: the stove's own flame, in a cook's hat, with a chopstick to point with. */
export const GUIDE_PARTS = {
  shadow: shadow(44),
  leg1: ink(shape('M-8,-2 v-18 h-14 v8 q-14,2 -14,10z', '#5C3A34'), 4),
  leg2: ink(shape('M26,-2 v-18 h-14 v8 q-14,2 -14,10z', '#5C3A34'), 4),
  body: ink(shape('M-2,-142 C6,-122 22,-120 30,-106 q8,-6 8,-18 C56,-102 58,-76 54,-58 C48,-26 24,-14 0,-14 C-30,-14 -54,-34 -54,-64 C-54,-86 -44,-96 -42,-114 q8,4 12,12 C-22,-116 -8,-122 -2,-142Z', '#F0622D')
    + shape('M-4,-108 C4,-94 36,-88 36,-58 C34,-34 16,-24 -4,-24 C-28,-24 -44,-38 -44,-60 C-44,-86 -12,-90 -4,-108Z', C.yolk, FLAT)
    + shape('M-40,-32 Q0,-14 42,-32 l-5,11 Q0,-4 -35,-21z', C.rim) + shape('M30,-24 l22,4 -8,7 4,10 -20,-12z', C.rimDark), 4),
  face: eye(-22, -66, 9) + eye(10, -66, 9) + cheek(-33, -52, 7) + cheek(22, -52, 7) + shape('M-14,-52 h16 q-1,11 -8,11 q-7,0 -8,-11z', C.chilliDark, edge(3)),
  hat: ink(shape('M-26,-122 l-2,-22 q-20,-4 -14,-22 q6,-12 20,-8 q6,-16 22,-14 q14,0 18,14 q16,-4 20,10 q4,16 -16,20 l-2,22z', C.enamel)
    + box(-29, -130, 52, 14, 6, C.rim) + line('M-10,-142 v-14 M6,-142 v-14', 2.6, C.crust), 4),
  tool: line('M-52,-46 L-84,-116', 9) + line('M-52,-46 L-84,-116', 4, C.wood) + ink(dot(-56, -54, 10, '#F0622D'), 4),
  arms: ink(dot(52, -46, 10, '#F0622D'), 4),
};
