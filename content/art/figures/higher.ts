// biome-ignore-all format: a drawing reads best with one shape a line
// A higher form is its base food with two more pieces. One of them is on its head, so that even a small card shows it.
import { at, C, dot, each, edge, FLAT, line, shape } from '../shapes';
import { FOODS } from './foods';
import { figures, stick } from './pieces';

const SHELL = '#EE6A2E';
const GOLDEN_DOUGH = '#FFD77E';

/** A crab's shell with its eyes, for the smallest of the three buns. */
const crabHat = at(0, -13, line('M-6,-88 L-9,-97 M6,-88 L9,-97', 3) + dot(-9.5, -99, 3.6, '#FFF', edge(2)) + dot(9.5, -99, 3.6, '#FFF', edge(2)) + dot(-8.5, -99, 1.4, C.ink, FLAT) + dot(10.5, -99, 1.4, C.ink, FLAT)
  + shape('M-19,-75 Q-19,-92 0,-92 Q19,-92 19,-75 Q10,-71 0,-73 Q-10,-71 -19,-75Z', SHELL) + line('M-12,-80 q2,-6 8,-7', 2.4, '#FFC08A'), 0.88);
/** A pincer that serves as a slingshot. */
const crabClaw = stick('M31,-6 V-24') + shape('M31,-19 C10,-22 9,-46 20,-58 C19,-47 25,-41 31,-39 C37,-41 43,-47 42,-59 C54,-46 52,-22 31,-19Z', SHELL)
  + line('M17,-38 q2,10 9,13', 2.4, '#FFC08A') + line('M20,-55 Q31,-44 42,-56', 2) + dot(31, -49, 4.6, C.yolk, edge(2));

/** A golden crown with a bobble. */
const soupCrown = at(0, -14, dot(0, -101, 5, C.chilli) + shape('M-15,-75 L-20,-94 L-9,-87 L0,-99 L9,-87 L20,-94 L15,-75 Q0,-70 -15,-75Z', C.yolk) + line('M-11,-79 Q0,-76 11,-79', 2.2, C.yolkDark), 0.86);
/** The two flags on a general's back. */
const backFlags = each([-1, 1], (side) => `<g transform="scale(${side} 1)">${stick('M10,-34 L34,-92', 2.6) + shape('M34,-94 L58,-72 L50,-68 L54,-56 L23,-64Z', C.chilli) + dot(39, -74, 4.5, C.yolk, edge(2))}</g>`);

/** A bow as wide as the head. */
const bow = `<g transform="translate(-9 -56) rotate(-10)">${shape('M0,0 Q-12,-17 -24,-13 Q-28,0 -23,11 Q-10,13 0,0 Q12,-17 24,-13 Q28,0 23,11 Q10,13 0,0Z', C.chilli) + line('M-19,-6 q6,1 10,4 M19,-6 q-6,1 -10,4', 2, C.chilliDark) + dot(0, 0, 6, C.yolk)}</g>`;
/** A skirt with flounces. It hides the lower quarter of a body 58 wide. */
const skirt = shape('M-29,-19 Q0,-11 28,-19 L42,-5 q-6,7 -12,1 q-6,7 -12,1 q-6,7 -12,1 q-6,6 -12,0 q-6,6 -12,-1 q-6,6 -12,-1 q-6,6 -13,-2Z', C.taro)
  + line('M-36,-10 q6,5 11,1 q6,5 12,1 q6,5 12,1 q6,4 12,-1 q6,4 12,-1 q6,4 12,-2', 2.6, '#F3E6FF') + line('M-28,-18 Q0,-10 27,-18', 3.4, C.enamel);

/** Tall foods are drawn lower on a card, so that it cuts off their feet and not their hats. */
const TOWER = { ...FOODS.xiaolong, lift: -3 };

export const HIGHER = figures({
  crabXiaolong: { ...TOWER, name: '蟹粉神射手', draw: (...tones) => ({ ...FOODS.xiaolong.draw(...tones), hat: crabHat, tool: crabClaw }) },
  soupXiaolong: { ...TOWER, name: '金汤小笼都统', mood: 'smile', colour: GOLDEN_DOUGH,
    draw: (...tones) => ({ ...FOODS.xiaolong.draw(...tones), back: backFlags, hat: soupCrown }) },
  lolita: { ...FOODS.shrimp, name: '洛丽塔', mood: 'shout', draw: (...tones) => {
    const parts = FOODS.shrimp.draw(...tones);
    return { ...parts, body: parts.body + skirt, hat: bow };
  } },
});
