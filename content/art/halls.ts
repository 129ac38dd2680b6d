// biome-ignore-all format: a drawing reads best with one shape a line
/**
 * A podium for each ranking, made of what the ranking is about. It stands on (0, 0), and reaches 179 to either side and
 * 460 up. The winner is the largest and stands highest, and the others look at him.
 */
import { food, type Mood, mouse } from './figures';
import { confetti, large, RIM } from './focal';
import { icon } from './icons';
import { loaf } from './modes';
import { at, box, C, dot, each, edge, FLAT, flame, flip, ink, light, line, mix, oval, rod, shape, star, times, turned, turnedAt } from './shapes';

type Who = Parameters<typeof food>[0];
type Place = 1 | 2 | 3;
const METALS: Record<Place, string> = { 1: C.yolk, 2: C.steel, 3: '#D9925A' };

const toothed = Array.from({ length: 28 }, (_, i) => {
  const [turn, r] = [(i * Math.PI) / 14, i % 2 ? 21 : 25];
  return `${(r * Math.sin(turn)).toFixed(1)},${(-r * Math.cos(turn)).toFixed(1)}`;
}).join('L');
const rosette = (place: Place) => ink(shape('M-14,8 l-7,22 l10,-3 l6,8 l5,-20 l5,20 l6,-8 l10,3 l-7,-22z', C.chilli) + shape(`M${toothed}Z`, METALS[place]), 2.5)
  + dot(0, 0, 16.5, mix(METALS[place], '#FFFFFF', 0.45)) + star(0, 0, 11, METALS[place], edge(2));

const guard = (who: Who, scale: number, mood: Mood, looksLeft = false) => {
  const figure = large(food(who, { ...RIM, mood }), scale);
  return looksLeft ? flip(figure) : figure;
};
/** The winner with the feet on (x, y). The rosette lies `below` them. */
const champion = (who: Who, x: number, y: number, below = 26) => at(x, y, guard(who, 1.65, 'shout')) + at(x, y + below, rosette(1));
const runnerUp = (place: 2 | 3, who: Who, x: number, y: number, mood: Mood, [dx, dy] = [0, 26]) =>
  at(x, y, guard(who, 1.2, mood, x > 0)) + at(x + dx, y + dy, rosette(place), 0.8);

/** A closed pot that a runner-up stands on. */
const pot = (x: number, colour: string) => at(x, 0, ink(box(-36, -42, 72, 42, 10, colour) + box(-41, -48, 82, 13, 6, mix(colour, C.enamel, 0.6))));
const onPots = (colour: string, second: Who, third: Who, mood: Mood) =>
  pot(-134, colour) + runnerUp(2, second, -134, -48, mood) + pot(134, colour) + runnerUp(3, third, 134, -48, mood);

const basket = (w: number, h: number) => {
  const slats = Math.floor(w / 20) - 1;
  return ink(box(-w / 2, -h, w, h, 8, '#E2B56A') + times(slats, (i) => line(`M${(i - (slats - 1) / 2) * 20},${-h + 12} v${h - 22}`, 2.5, '#C08D45'))
    + box(-w / 2 - 5, -h - 2, w + 10, 12, 6, '#C98F49') + box(-w / 2 - 5, -11, w + 10, 11, 5, '#C98F49'));
};
/** A bowl 104 wide; whoever sits in it is drawn between its back and its front. */
const bowl = (colour: string, inside: string) => ink(oval(0, -50, 52, 13, mix(colour, C.ink, 0.35))) + inside
  + ink(shape('M-52,-50 Q0,-30 52,-50 Q50,-12 20,-8 v8 h-40 v-8 Q-50,-12 -52,-50Z', colour) + line('M-34,-26 q8,6 16,0 M18,-26 q8,6 16,0', 3, mix(colour, '#FFFFFF', 0.6)));
const sack = (x: number, scale: number, colour = '#EBD3A2') => at(x, 0, ink(shape('M-40,0 Q-54,-34 -30,-58 Q-36,-70 -20,-72 Q0,-64 20,-72 Q36,-70 30,-58 Q54,-34 40,0 Q0,6 -40,0Z', colour) + line('M-28,-58 Q0,-50 28,-58', 4, C.chilli)), scale);
const cloud = (x: number, y: number) => `<g opacity=".5">${each([[-28, 12, 22], [0, 0, 28], [30, 12, 20]], ([dx, dy, r]) => dot(x + dx, y + dy, r, C.enamel, FLAT))}</g>`;

/** An endless tower of steamers that sways, while the others still climb it. */
const endless = cloud(-118, -274) + cloud(126, -328)
  + times(8, (i) => at([0, 7, 12, 6, -5, -13, -9, 0][i]!, -i * 38, turned([0, 1, 0, -2, -2, 0, 2, 1][i]!, basket(108 - i * 2, 39))))
  + rod('M-162,0 L-78,-250 M-124,0 L-48,-236', 6) + times(6, (i) => rod(`M${i * 13 - 148},${-36 - i * 37} l38,2`, 5))
  + runnerUp(2, 'xiaolong', -110, -112, 'smile', [0, 12]) + at(124, 0, basket(84, 40)) + runnerUp(3, 'teapot', 124, -42, 'shout', [0, 22]) + champion('zongzi', 0, -306, 22);

const sitting = (colour: string, who: Who, scale: number, looksLeft = false) => bowl(colour, at(0, -27, guard(who, scale, 'shout', looksLeft)));
/** Four friends in four bowls on a tiered stand, since all four win together. */
const four = ink(shape('M-60,0 Q-20,-8 -10,-40 H10 Q20,-8 60,0Z', C.steel)) + rod('M0,-30 V-236', 12, C.steel)
  + ink(oval(0, -92, 170, 19, C.enamel) + oval(0, -100, 154, 13, '#E9DCC0', FLAT) + oval(0, -240, 86, 15, C.enamel))
  + at(0, -240, sitting(C.chilli, 'egg', 1.35), 1.25) + at(-104, -96, sitting(C.porcelain, 'ice', 1.15), 1.2)
  + at(104, -96, sitting(C.scallion, 'mooncake', 1.1, true), 1.2) + at(0, -2, sitting(C.yolk, 'stove', 1.1), 1.25)
  + at(0, -270, rosette(1), 0.9) + confetti([[-150, -330], [-92, -380], [96, -392], [152, -322], [118, -268], [-126, -272]]);

const bell = (side: number) => at(side * 82, -256, turned(side * 24, box(-4, -20, 8, 24, 3, C.steel) + shape('M-34,-14 Q-34,-52 0,-52 Q34,-52 34,-14Z', C.yolk) + dot(0, -54, 6, C.yolkDark) + line('M-20,-24 Q-18,-38 -6,-42', 4, '#FFF3C9')));
const day = (i: number) => {
  const turn = ((i + 0.5) * 2 * Math.PI) / 7;
  return at(Math.sin(turn) * 57, -118 - Math.cos(turn) * 57, ink(flame(0, 0, 0.85), 2.4));
};
/** A stove that is an alarm clock: seven flames for seven days. */
const week = ink(box(-86, -22, 26, 22, 4, C.steel) + box(60, -22, 26, 22, 4, C.steel) + each([-1, 1], bell) + box(-94, -240, 188, 226, 24, C.chilli) + box(-106, -258, 212, 24, 10, C.enamel), 4)
  + ink(dot(0, -118, 80, C.enamel), 4) + times(7, day) + rod('M0,-118 L-30,-100 M0,-118 L16,-148', 5, C.rim) + dot(0, -118, 8, C.yolk, edge())
  + onPots(C.porcelain, 'ice', 'lemon', 'smile') + champion('pepper', 0, -258);

const COPPER = '#F0B070';
/** A hot pot that erupts. Shaved ice rides on top, and the others bathe in it. */
const volcano = ink(shape('M-66,0 L-50,-24 H50 L66,0Z', '#9A5530') + oval(0, -106, 162, 34, '#E0492C'), 4) + oval(0, -104, 148, 26, '#F0703A', FLAT)
  + ink(shape('M-20,-196 Q-26,-268 -66,-276 Q-30,-306 0,-292 Q30,-306 66,-276 Q26,-268 20,-196Z', '#E0492C')) + line('M-6,-206 Q-8,-246 -20,-268 M9,-206 Q10,-240 22,-262', 5, C.yolk)
  + ink(shape('M-84,-94 Q-42,-130 -34,-204 H34 Q42,-130 84,-94 Q0,-66 -84,-94Z', '#D98A4C'), 4)
  + shape('M-26,-204 H26 Q30,-180 22,-160 Q16,-148 12,-164 Q6,-188 0,-160 Q-6,-118 -14,-140 Q-18,-174 -26,-168Z', '#F0703A', edge(2.6)) + ink(box(-42, -212, 84, 14, 7, COPPER))
  + at(-104, -56, guard('tofu', 1.2, 'sleepy')) + at(106, -62, guard('tangyuan', 1.2, 'smile', true))
  + ink(shape('M-162,-106 Q-118,-70 0,-70 Q118,-70 162,-106 Q156,-20 50,-18 H-50 Q-156,-20 -162,-106Z', '#C9793F') + line('M-134,-66 Q-108,-34 -56,-31', 6, COPPER), 4)
  + at(-98, -50, rosette(2), 0.8) + at(98, -50, rosette(3), 0.8)
  + turnedAt(-124, -262, -20, icon('chilli')) + turnedAt(122, -276, 24, icon('garlic')) + at(-104, -352, icon('anise', 0.8)) + at(104, -370, ink(dot(0, 0, 13, C.enamel) + dot(-4, -4, 3, '#FFF', FLAT)))
  + champion('ice', 0, -284);

/** The guild's flag on a heap of gifts. */
const member = rod('M-66,-60 V-416', 9) + dot(-66, -424, 11, C.chilli, edge())
  + ink(shape('M-60,-408 Q-10,-432 46,-406 Q96,-386 152,-408 L130,-350 L152,-296 Q96,-274 46,-296 Q-10,-320 -60,-298Z', C.rim), 4)
  + line('M-50,-394 Q-10,-416 44,-392 Q84,-374 130,-388', 3, '#7FC0B4') + dot(34, -350, 36, C.enamel, edge()) + ink(flame(34, -346, 1.5))
  + sack(-112, 1.05) + sack(112, 0.9, '#D9E0D2') + sack(0, 1.85) + at(-50, -14, icon('coin', 0.8)) + at(-18, -12, icon('ingot')) + at(46, -14, icon('coin', 0.8))
  + runnerUp(2, 'flourBag', -116, -72, 'smile', [4, 40]) + runnerUp(3, 'zongzi', 112, -62, 'smile', [-2, 34]) + champion('mooncake', 6, -128, 34);

/** The season's brazier, with a roast chestnut in it and a mouse beside it. */
const season = at(0, -270, ink(flame(0, 0, 8.6), 0.5)) + at(0, -286, shape('M1,-7 C2,-2 7,0 6,5 C5,9 3,10 0,10 C-4,10 -6,7 -6,4 C-6,0 -1,-2 1,-7Z', C.yolk, FLAT), 11.5)
  + at(0, -194, guard('chestnut', 1.8, 'shout'))
  + ink(shape('M-64,-100 L-78,0 h20 L-36,-96z M64,-100 L78,0 h-20 L36,-96z', '#4E6A68') + shape('M-118,-196 Q-112,-100 -46,-88 H46 Q112,-100 118,-196Z', '#5F8480') + box(-130, -208, 260, 22, 9, '#86AAA2') + line('M-92,-166 Q-82,-118 -44,-108', 5, '#A9C8BF'), 4)
  + at(0, -142, rosette(1), 1.15) + at(6, 0, mouse('scout', RIM), 0.82) + turnedAt(-30, -29, -20, shape('M-10,6 H10 L7,-8Z', '#FFD45E', edge(2.4)) + dot(2, 1, 1.8, C.yolkDark, FLAT))
  + onPots('#B9743C', 'xiaolong', 'pepper', 'smile');

/** Crossed chopsticks before a plate, the arms of the arena. */
const arena = at(14, -316, mouse('thimble', RIM), 0.95) + ink(dot(0, -232, 124, '#F4F7F2'), 4) + dot(0, -232, 108, 'none', edge(5, C.porcelain))
  + times(16, (i) => turnedAt(0, -232, i * 22.5, line('M-8,-92 q8,-10 16,0', 3, light(C.porcelain))))
  + rod('M-72,0 L150,-392', 13, C.chilli, 4) + rod('M72,0 L-150,-392', 13, C.chilli, 4) + rod('M118,-336 L150,-392 M-118,-336 L-150,-392', 13, C.yolk, 4)
  + onPots(C.rim, 'egg', 'ice', 'hurt') + champion('noodle', 0, -142, 18);

const afloat = (place: 2 | 3, who: Who, x: number, y: number) => loaf(x, y, 0.68, guard(who, 1.2 / 0.68, 'shout', x > 0)) + at(x, y + 26, rosette(place), 0.8);
/** Three islands in the air, with a flying wonton as the winner. */
const islands = cloud(-120, -352) + cloud(126, -256) + cloud(-10, -50) + afloat(2, 'bun', -98, -128) + afloat(3, 'lemon', 98, -104)
  + loaf(0, -280, 0.95, '') + at(0, -330, guard('wonton', 1.65, 'shout')) + at(0, -248, rosette(1)) + confetti([[-150, -290], [-84, -404], [92, -398], [148, -330], [60, -190]]);

export const HALLS = { endless, four, week, volcano, member, season, arena, islands };
