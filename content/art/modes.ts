// biome-ignore-all format: a drawing reads best with one shape a line
/** The pictures of the side modes, each made of one thing from the kitchen. Scenes are drawn about their middle. */
import { basket } from './chapter';
import { food, mouse } from './figures';
import { glint, large, RIM } from './focal';
import { icon } from './icons';
import { at, box, C, dark, dot, each, edge, FLAT, flame, flip, ink, light, line, oval, shape, star, times, turned } from './shapes';

const SNOW = '#F7FCFD';
const STONE = '#B5B29A';
const LAVA = '#F0622D';

const glints = (...places: (readonly [number, number])[]) => each(places, ([x, y], i) => glint(x, y, 7 + (i % 3) * 2));
export const cloud = (x: number, y: number, scale = 1) => at(x, y, shape('M-48,14 a16,16 0 0 1 2,-32 a24,24 0 0 1 44,-12 a20,20 0 0 1 34,12 a16,16 0 0 1 12,32z', SNOW), scale);

// ---------------------------------------------------------------- the ruins: a cracked cauldron between broken rolling pins
const pin = (x: number, top: number) => shape(`M${x - 22},170 V${top + 14} l12,-14 10,16 10,-10 12,12 V170z`, '#D8D5B8') + line(`M${x - 8},${top + 34} V160 M${x + 8},${top + 44} V160`, 2.5, STONE)
  + line(`M${x - 22},${top + 90} q22,-4 44,-26 M${x - 22},${top + 150} q22,-4 44,-26`, 7, C.scallion);
export const ruins = () => glints([-70, -200], [90, -170], [10, -226]) + ink(pin(-130, -170) + pin(130, -110)
  + box(-130, 130, 260, 44, 6, '#D0CDB4') + box(-163, 170, 326, 83, 8, STONE) + line('M-163,210 H163 M-60,170 v40 M70,170 v40 M0,210 v42', 3)
  + each([-62, 0, 62], (x) => shape(`M${x - 16},60 h32 l-6,72 h-20z`, C.rimDark)) + flame(-22, -62, 3) + flame(26, -76, 4.2)
  + each([-92, 66], (x) => box(x, -76, 26, 52, 8, C.rimDark)) + shape('M-98,-26 H98 Q104,86 0,88 Q-104,86 -98,-26Z', '#4E9A8A') + box(-108, -42, 216, 24, 10, '#6FB5A2')
  + line('M58,-18 l-12,24 16,14 -10,24', 3) + dot(-6, 30, 26, C.yolk) + star(-6, 30, 15, C.chilli), 4) + at(-92, 238, large(food('xiaolong', RIM), 1.35));
export const tablet = () => ink(box(-116, -73, 232, 146, 14, STONE) + box(-106, -65, 212, 100, 10, '#D8D5B8', FLAT) + box(-106, 37, 212, 31, 10, C.night, FLAT)
  + line('M-100,-30 l14,8 -6,14 M98,-56 l-14,12 6,12', 2, '#8C8A72'));

// ---------------------------------------------------------------- the sea: a mirror that rises from a bowl of soup
const waves = (y: number, colour: string) => shape(`M-160,${y} ${'q20,-26 40,0 '.repeat(8)} V${y + 60} H-160Z`, colour);
export const mirror = () => each([[-156, -150], [150, -120], [162, -20], [-164, -40]], ([x, y], i) => dot(x, y, 7 + i * 2, 'none', edge(2.5, C.mint)))
  + ink(oval(0, -36, 142, 156, C.yolk) + oval(0, -36, 124, 138, '#A9DCE6') + times(10, (i) => dot(133 * Math.sin(i * 0.628), -36 - 147 * Math.cos(i * 0.628), 6, C.enamel, edge(2)))
  + line('M-84,-90 l44,-44 M-88,-58 l72,-76', 7, SNOW) + waves(76, '#3E9AA3')
  + shape('M-172,100 H172 Q160,216 64,232 v8 h-128 v-8 Q-160,216 -172,100Z', C.enamel) + line(`M-120,146 ${'q15,-18 30,0 q15,18 30,0 '.repeat(4)}`, 7, C.porcelain), 4);
export const shell = () => ink(shape('M-30,50 L-88,-40 q-4,-36 28,-38 q8,-30 38,-20 q22,-20 44,0 q30,-10 38,20 q32,2 28,38 L30,50Z', '#F9CDBE')
  + line('M-18,40 L-58,-70 M-6,40 L-22,-90 M6,40 L22,-90 M18,40 L58,-70', 3, C.blush) + box(-46, 42, 92, 22, 10, C.blush), 4);

// ---------------------------------------------------------------- the tower: steamers, 500 x 140 a floor
const steamer = (height: number) => box(-180, -70, 240, height, 6, '#E2B56A') + times(9, (i) => line(`M${i * 26 - 164},-48 v${height - 44}`, 2.5, '#C08D45')) + box(-190, -68, 260, 18, 8, '#C98F49');
export const TOWER = {
  middle: ink(steamer(140), 4) + glints([-224, -40], [232, -52]),
  down: ink(steamer(124) + box(-246, 50, 492, 18, 6, '#AE4F3A') + shape('M-84,0 v-18 a24,24 0 0 1 48,0 v18z', C.ink) + flame(-60, -16, 1.2), 4),
  top: ink(dot(-60, -22, 14, C.chilli) + shape('M-184,56 Q-164,-10 -60,-12 Q44,-10 64,56Z', '#EDC985') + line('M-130,52 Q-112,0 -60,-10 Q-8,0 10,52 M-60,52 V-10', 3, '#C08D45')
    + box(-194, 52, 268, 17, 8, '#C98F49'), 4) + cloud(150, 10, 0.9),
};
export const TRIMMINGS = {
  window: ink(each([-60, 0, 60], (x) => shape(`M${x - 15},20 v-20 a15,15 0 0 1 30,0 v20z`, C.yolk) + line(`M${x},-14 v34`, 2))),
  ball: ink(each([-60, 0, 60], (x) => line(`M${x},-24 v10`) + oval(x, 2, 18, 16, C.chilli) + oval(x, 2, 7, 16, 'none', edge(2)))),
  ice: ink(shape(`M-120,0 ${'l10,22 10,-22 h35 '.repeat(4)} l10,22 10,-22z`, '#DDF3F8'), 2.5),
};
export const balcony = () => ink(box(-190, -8, 424, 16, 7, '#C98F49'));
export const keeper = () => times(2, (i) => at(0, 140 - i * 42, basket(), 1.2 - i * 0.1)) + at(0, 50, large(food('teapot', RIM), 1.8)) + glints([-84, -80], [86, -40]);
/** The way up, with a prize on the highest floor. */
export const spire = () => glints([-84, -196], [88, -170], [-98, -20], [98, -40]) + at(0, -204, icon('chest', 2)) + star(-56, -226, 10, C.yolk) + star(58, -232, 8, C.enamel)
  + each([0.92, 1.04, 1.16, 1.28, 1.4, 1.52, 1.64], (scale, i) => at(0, -128 + i * 44 + i * i * 3, basket(), scale))
  + ink(cloud(-78, -70, 0.7) + cloud(80, 34, 0.8)) + at(-54, 244, large(food('teapot', RIM), 1.3));

// ---------------------------------------------------------------- the islands: loaves that rose too well
const isle = (top: string) => at(0, 9, ink(shape('M-36,-2 Q-26,26 0,30 Q26,26 36,-2Z', '#D99A55') + shape('M12,26 Q28,18 34,2 H20 Q22,16 12,26Z', '#C07F3E', FLAT)
  + shape('M-40,0 q-2,-10 12,-10 h56 q14,0 12,10 q-7,11 -15,2 q-8,11 -16,1 q-9,12 -18,0 q-8,11 -16,-1 q-8,9 -15,-2z', '#A5CF6B') + at(0, -1, top, 0.84)));
/** One for each stage: dough, toast, a cream puff, cotton candy, meringue and a soufflé. */
export const ISLETS = [
  shape('M-30,-6 q-4,-30 26,-30 q34,-2 34,30z', '#F6E3BC') + line('M-16,-14 q4,-14 16,-14 M4,-8 q12,-2 14,-14', 2, '#CFAE78'),
  shape('M-24,-6 V-28 q-8,-14 6,-15 h36 q14,1 6,15 V-6z', '#C98A44') + shape('M-18,-8 V-27 q-6,-10 4,-10 h28 q10,0 4,10 V-8z', '#F8DA9C', FLAT) + box(-7, -28, 14, 11, 3, C.yolk, edge(1.6)),
  shape('M-30,-6 q-6,-12 6,-14 h48 q12,2 6,14z', '#E2A650') + box(-30, -24, 60, 9, 4.5, C.enamel) + shape('M-27,-22 q-4,-12 8,-14 q6,-12 19,-8 q14,-4 19,8 q12,2 8,14z', '#EDB963') + dot(0, -44, 5, C.chilli),
  line('M0,-6 V-22', 4, C.enamel) + shape('M-18,-16 a12,12 0 0 1 -4,-20 a15,14 0 0 1 24,-12 a14,13 0 0 1 22,12 a12,12 0 0 1 -6,20z', '#F9B8C4') + line('M-10,-28 q6,-10 14,-4 M4,-22 q10,2 12,-8', 2, C.blush),
  shape('M-28,-6 q-4,-14 10,-13 q-4,-12 8,-11 q-2,-11 10,-20 q12,9 10,20 q12,-1 8,11 q14,-1 10,13z', '#FFFDF6') + line('M-17,-18 q16,7 33,-2 M-9,-30 q9,5 18,-1', 2, '#D9CDB4'),
  shape('M-26,-20 q-6,-22 10,-20 q16,-9 32,0 q16,-2 10,20z', '#EDB963') + line('M-8,-36 q4,-4 9,-2', 2, '#B9763A') + shape('M-27,-22 H27 L22,-5 H-22Z', C.enamel) + line('M-14,-18 l2,9 M0,-18 v9 M14,-18 l-2,9', 2, C.porcelain),
].map(isle);
/** An island with a guest. */
export const loaf = (x: number, y: number, scale: number, guest: string) => at(x, y, ink(shape('M-100,6 Q-84,84 0,100 Q84,84 100,6Z', '#D99A55') + shape('M40,88 Q84,66 96,14 H66 Q66,60 40,88Z', '#C07F3E', FLAT)
  + each([[-44, 48], [6, 70], [30, 42]], ([px, py]) => oval(px, py, 8, 5, '#B9763A', FLAT))
  + shape('M-108,6 q-6,-26 30,-26 h156 q36,0 30,26 q-14,26 -36,6 q-18,26 -36,2 q-18,30 -38,0 q-18,24 -36,0 q-16,22 -34,0 q-24,16 -36,-8z', '#A5CF6B'), 4 / scale) + at(0, -6, guest), scale);
export const islands = () => cloud(-300, -90, 1) + cloud(316, -130, 0.9) + cloud(150, 110, 1.3) + cloud(-150, 96, 1.1) + glints([-130, -110], [170, -140], [340, -70])
  + loaf(-262, 22, 0.8, large(food('stove', RIM), 1.4)) + loaf(264, 4, 0.8, flip(large(food('mooncake', RIM), 1.4)))
  + loaf(4, -6, 1.25, large(food('xiaolong', { ...RIM, mood: 'shout' }), 1.45));
export const arrow = () => ink(shape('M-34,-12 H4 V-28 L36,0 L4,28 V12 H-34Z', C.yolk));

// ---------------------------------------------------------------- the volcano and the castle, 750 x 510
type Trail = readonly (readonly [x: number, y: number])[];
const trailOf = (trail: Trail, colour: string) => shape(`M${trail.map(([x, y]) => `${x},${-y}`).join('L')}`, 'none', `${edge(9, colour)} stroke-dasharray="1 20"`);
export const volcano = (trail: Trail) => cloud(-270, -50, 1.1) + cloud(300, -110, 0.8) + ink(flame(16, -124, 2.5) + flame(126, -122, 2.3) + flame(72, -136, 2.9), 1.5)
  + ink(shape('M-390,236 Q-120,150 -20,-104 H160 Q220,90 390,179 V270 H-390Z', '#7A4634') + shape('M160,-100 Q220,90 390,182 V270 H237 Q170,90 130,-100Z', '#623527', FLAT)
  + line('M10,-20 Q-10,70 30,120 T20,270', 20, LAVA) + line('M10,-20 Q-10,70 30,120 T20,270', 6, C.yolk)
  + shape('M-20,-104 H160 L192,-16 q-20,26 -38,-6 q-14,40 -42,4 q-22,34 -48,0 q-26,36 -50,-2 q-24,34 -44,2 q-18,14 -32,4Z', SNOW) + oval(70, -104, 92, 16, LAVA)
  + at(-200, 214, icon('chilli', 1.2)) + at(130, 212, icon('anise', 1.1)), 4) + trailOf(trail, C.enamel)
  + at(-52, 76, mouse('general', RIM), 0.62) + at(-24, 238, food('stove', RIM), 0.8);
const turret = (x: number, y: number, height: number, colour: string) => box(x - 32, y - height, 64, height, 6, '#DDF3F8') + shape(`M${x + 30},${y} V${y - height + 4} h-16 V${y}z`, '#B9DDE8', FLAT)
  + shape(`M${x - 11},${y - height + 56} v-16 a11,11 0 0 1 22,0 v16z`, C.yolk) + shape(`M${x - 37},${y - height} a37,38 0 0 1 74,0z`, colour) + line(`M${x - 25},${y - height - 10} a27,28 0 0 1 16,-16`, 5, SNOW)
  + shape(`M${x - 43},${y - height - 4} h86 q4,14 -10,15 q-8,12 -19,2 q-10,12 -24,0 q-12,10 -20,-2 q-14,0 -13,-15z`, light(colour)) + dot(x, y - height - 42, 8, C.chilli);
const lolly = (x: number, y: number, colour: string) => box(x - 4, y - 20, 8, 22, 3, C.wood) + shape(`M${x - 15},${y - 16} v-32 a15,15 0 0 1 30,0 v32 q0,4 -4,4 h-22 q-4,0 -4,-4z`, colour) + line(`M${x - 6},${y - 46} v22`, 4, SNOW);
const cubes = (y: number) => times(6, (i) => box(i * 34 - 12, y, 24, 20, 5, SNOW));
/** Ice cream for roofs, sugar for battlements, lollies for trees. */
export const castle = (trail: Trail) => times(22, (i) => dot(((i * 173) % 720) - 360, ((i * 97) % 230) - 136, 3 + (i % 3), SNOW))
  + ink(shape('M-390,163 Q-290,-20 -170,90 V270 H-390Z', '#BCD9EA') + shape('M200,140 Q300,-40 390,60 V270 H200Z', '#BCD9EA')
  + turret(90, 20, 150, '#FFD98A') + cubes(-80) + box(-20, -64, 220, 120, 4, '#F1FAFC') + turret(-24, 56, 134, '#F9B8C4') + turret(204, 56, 134, '#A5CF6B')
  + shape('M48,40 V-8 a42,42 0 0 1 84,0 V40z', C.porcelain) + shape('M60,40 V-6 a30,30 0 0 1 60,0 V40z', '#24415F')
  + shape('M-390,174 C-260,150 -200,56 -20,40 Q130,26 270,44 Q320,112 390,136 V270 H-390Z', SNOW) + shape('M270,44 Q320,112 390,138 V270 H200 Q320,180 270,44Z', '#D3E5EA', FLAT), 4)
  + ink(lolly(-226, 134, '#F9B8C4') + lolly(-190, 112, '#A5CF6B') + lolly(-60, 96, C.yolk) + lolly(-26, 84, '#F9B8C4')) + trailOf(trail, C.porcelain)
  + at(296, 96, mouse('empress', RIM), 0.62) + at(-196, 236, food('ice', RIM), 0.9);
export const point = (colour: string, sign: string) => ink(oval(0, 26, 38, 12, C.enamel) + shape('M-28,-6 H28 V14 q0,14 -14,14 h-28 q-14,0 -14,-14z', colour) + box(-33, -12, 66, 11, 5, dark(colour))) + at(0, -18, sign);

// ---------------------------------------------------------------- props
const ticket = (colour: string) => ink(shape('M-23,-15 H23 v9 a6,6 0 0 0 0,12 v9 H-23 v-9 a6,6 0 0 0 0,-12z', colour) + star(0, 0, 9, C.enamel, edge(2)));
const treasure = (sign: string) => ink(dot(0, 0, 22, C.yolk) + dot(0, 0, 17, C.porcelain, edge(2))) + ink(sign, 2);
export const MODE_ICONS = {
  prestige: ink(shape('M-14,4 l-6,20 12,-5 8,-10 8,10 12,5 -6,-20z', C.chilli) + dot(0, -5, 18, C.taro) + star(0, -5, 11, C.yolk, edge(2))),
  crystal: ink(shape('M0,-24 L17,-6 L10,21 H-10 L-17,-6Z', '#8FD0FF') + line('M0,-22 V20 M-16,-6 L0,2 L16,-6', 2, SNOW)),
  seaHp: treasure(shape('M-9,-9 H9 V2 Q8,9 0,12 Q-8,9 -9,2Z', C.enamel)),
  seaAttack: treasure(shape('M3,-13 L-8,2 H-1 L-3,13 L8,-2 H1Z', C.enamel)),
  seaCount: treasure(each([[0, -7], [-7, 5], [7, 5]], ([x, y]) => dot(x, y, 5, C.enamel))),
  ember: ink(flame(4, -8, 1) + shape('M-20,4 L-8,-6 H14 L21,8 L10,21 H-12Z', '#5A4A4A') + shape('M-20,4 L-8,-6 L0,6 L-12,21Z', '#BFE6F5')),
  yeast: ink(shape('M-10,-12 Q-22,-2 -19,12 Q-17,22 0,22 Q17,22 19,12 Q22,-2 10,-12Z', C.taro) + box(-13, -16, 26, 8, 4, C.wood) + dot(0, 7, 8, C.enamel, edge(2)) + dot(-6, -22, 3, SNOW, edge(2)) + dot(17, -21, 4, SNOW, edge(2))),
  candy: ink(line('M0,6 V24', 5) + shape('M-16,8 a10,10 0 0 1 -2,-19 a13,13 0 0 1 24,-6 a11,11 0 0 1 14,12 a8,8 0 0 1 -4,13z', '#F9B8C4')),
  volcanoTicket: ticket(LAVA), snowTicket: ticket('#8FD0FF'), islandTicket: ticket(C.scallion),
};
/** The sea god's javelin rises from its shell, 226 x 502. */
export const armoury = () => glints([-78, -150], [84, -96], [-70, -20]) + at(0, -56, turned(-45, large(javelin(), 5.4)))
  + at(0, 122, shell(), 0.95) + shape(`M-114,168 ${'q19,-24 38,0 '.repeat(6)} V239 q0,12 -12,12 H-102 q-12,0 -12,-12Z`, '#3E9AA3')
  + line(`M-114,168 ${'q19,-24 38,0 '.repeat(6)}`, 3.5)
  + line(`M-84,212 ${'q14,-14 28,0 '.repeat(6)}`, 5, C.mint) + at(-66, 190, large(food('shrimp', { ...RIM, mood: 'shout' }), 1.05));
export const javelin = () => ink(each([[9, C.ink], [4, C.yolk]], ([width, colour]) => line('M-19,19 L18,-18 M6,-22 L-3,-12 Q-4,4 12,3 L22,-6', width, colour)));
