// biome-ignore-all format: a drawing reads best with one shape a line
// What windows show above and below the grounds if they are higher than the design: 90 units each way on a usual
// monitor, 240 at most. Colours, joints and lights are those of the ground. Whatever stands up to 90 units away is
// drawn whole.

import { food, mouse } from './figures';
import { BEYOND, bricks, fade, glow } from './scenery';
import { at, box, C, dot, each, edge, FLAT, ink, line, oval, shape, star, times } from './shapes';
import { bush, tree } from './town';

const BOTTOM = 720;

// ---------------------------------------------------------------- the city wall
const skyLantern = ([x, y, scale]: readonly [number, number, number]) => at(x, y, dot(0, -14, 26, C.yolk, 'opacity=".22"')
  + ink(shape('M-11,0 L-14,-22 Q0,-36 14,-22 L11,0Z', '#F58A2B') + shape('M-6,-1 Q-7,-16 0,-18 Q7,-16 6,-1Z', '#FFD97A', FLAT), 2.4), scale);

/** Above the wall a night sky with stars and sky lanterns, and below the pavement a moat with scallion rings. */
export const aroundCityWall = () => {
  const ladle = [[96, -74], [142, -56], [186, -58], [232, -44], [246, -20], [322, -24], [330, -52]] as const;
  const spark = (i: number) => dot((i * 173 + 40) % 1600, -8 - ((i * 67) % 226), 1.4 + (i % 3) * 0.6, '#FFF0CF', `opacity="${0.4 + (i % 4) * 0.15}"`);
  const wave = ([x, y]: readonly [number, number]) => line(`M${x},${y} q8,-6 16,0 t16,0 t16,0`, 2.5, '#7DBFC2');
  const ring = ([x, y]: readonly [number, number]) => oval(x, y, 8, 4, 'none', edge(3.5, '#8CC152'));
  const dusk = (id: string, y: number) => fade(id, [1000, y, 600, BEYOND], [[0, '#1A1F3E', 0], [1, '#1A1F3E', 0.45]]);
  return fade('far-night', [0, -BEYOND, 1600, BEYOND + 1], [[0, '#061A21'], [0.62, '#0B242B'], [1, '#123238']], true) + times(66, spark)
    + glow('far-moonlight', '#FFC35A', 800, 220, 470, 400)
    + line(`M${[...ladle, ladle[3]].join('L')}`, 2, '#7FC0B4') + each(ladle, ([x, y]) => star(x, y, 6.5, '#FFF0CF', FLAT))
    + each([[470, -30, 0.9], [596, -46, 0.7], [1010, -40, 0.75], [1130, -18, 1], [1236, -52, 0.6], [690, -130, 0.5], [930, -166, 0.42], [1380, -128, 0.5]], skyLantern)
    + dusk('far-dusk', -BEYOND)
    + box(0, BOTTOM, 1600, BEYOND, 0, '#B98856') + bricks(0, BOTTOM, 1600, 38, [120, 38], ['#C89763', '#D3A570'])
    + fade('moat', [0, 770, 1600, 190], [[0, '#2C7079'], [1, '#1B4C57']], true)
    + each([[90, 790], [330, 790], [610, 790], [760, 790], [900, 790], [1190, 790], [1420, 790], [180, 846], [480, 862], [820, 842], [1080, 866], [1360, 848], [300, 916], [700, 922], [980, 912], [1500, 920]], wave)
    + each([[210, 796], [240, 788], [520, 794], [1010, 798], [1330, 790], [1540, 797], [410, 884], [640, 858], [1230, 890], [100, 900], [860, 894]], ring)
    + box(-10, 756, 1620, 16, 5, '#E7DCC5', edge(4)) + at(1130, 806, food('saucer', { rim: true }), 0.86)
    + glow('far-hearth', '#FF9A2E', 800, 610, 520, 190, 0.45) + dusk('near-dusk', BOTTOM);
};

// ---------------------------------------------------------------- the town
const cloud = ([x, y, scale]: readonly [number, number, number]) =>
  at(x, y, `<g opacity=".9">${each([[0, 0, 15], [20, -9, 20], [44, -2, 15], [62, 3, 10]], ([a, b, r]) => dot(a, b, r, '#FFF'))}</g>`, scale);
const balloon = () => ink(line('M-16,-34 L-8,-14 M16,-34 L8,-14', 2) + box(-11, -15, 22, 14, 4, '#E2B56A')
  + shape('M-30,-42 Q-34,-78 0,-82 Q34,-78 30,-42 Q0,-22 -30,-42Z', '#FFF9EC') + line('M0,-80 q-6,12 -18,16 M0,-80 v18 M0,-80 q6,12 18,16', 2.4, '#DDC7A0')
  + line('M-29,-46 Q0,-28 29,-46', 4, C.chilli), 3);
const goose = ([x, y]: readonly [number, number]) => at(x, y, ink(shape('M-14,-7 Q-5,-9 0,0 Q5,-9 14,-7 Q9,6 0,7 Q-9,6 -14,-7Z', '#FFF9EC'), 2.2));

/** The sky over the town, with a bun for a balloon and wontons for geese. */
export const highSky = (width: number) => {
  const part = (i: number) => at(i * 1100, 0, each([[90, -34, 1.1], [640, -30, 0.8], [1010, -44, 1], [330, -150, 1.3], [860, -176, 1]], cloud) + at(430, -14, balloon(), 0.88)
    + each([[770, -50], [800, -62], [802, -38], [832, -72], [836, -28]], goose));
  return fade('high-sky', [0, -BEYOND, width, BEYOND + 1], [[0, '#3F958F'], [0.62, '#5BADA5'], [1, '#7CC4B8']], true) + times(Math.ceil(width / 1100), part);
};

/** Below the street is a bed of cabbages and spring onions. */
export const vegetableBeds = (width: number) => {
  const row = (y: number, scale: number, shift: number) => times(Math.ceil(width / 330) + 1, (i: number) =>
    at(i * 330 + shift + ((i * 53) % 60), y, bush(), scale + (i % 3) * 0.08) + at(i * 330 + shift + 160 + ((i * 31) % 50), y, tree(), scale * 0.7));
  return box(0, 776, width, 6, 0, '#6E9138') + box(0, 782, width, 200, 0, '#8DB24E') + each([826, 894], (y) => box(0, y, width, 12, 6, '#7C9F42'))
    + row(812, 0.66, 30) + row(884, 0.84, -90) + row(962, 1, 20);
};

// ---------------------------------------------------------------- kitchens
const pot = (x: number, colour: string, h = 42) => at(x, 0, box(-17, -h, 34, h, 8, colour) + box(-19, -h - 7, 38, 12, 4, C.enamel) + box(-10, 10 - h, 5, h - 20, 2.5, '#FFF', `${FLAT} opacity=".45"`));
const steamer = (x: number, n: number) => at(x, 0, times(n, (i: number) => box(-34, -18 * (i + 1), 68, 18, 5, i % 2 ? '#EDC985' : '#E2B56A')) + shape(`M-34,${-18 * n} q34,-24 68,0z`, '#C98F49'));
const bowls = (x: number) => at(x, 0, times(3, (i: number) => shape(`M-26,${-20 - i * 9} h52 q-4,18 -16,20 h-20 q-12,-2 -16,-20z`, i % 2 ? C.enamel : '#7FA9D0')));
const shelf = (y: number, things: string) => at(0, y, box(0, 0, 1800, 14, 0, '#A8693B') + box(0, 0, 1800, 4, 0, '#C98A52') + box(0, 14, 1800, 10, 0, C.ink, 'opacity=".22"') + ink(things, 2.6));
const cold = (id: string, x: number, y: number) => fade(id, [x - 260, y, 700, BEYOND], [[0, '#2B2A5E', 0], [1, '#2B2A5E', 0.5]]);

/** The wall above a field, with the shelf from which things hang, and a thief. `right` is the grid's right edge. */
const shelves = ([mortar, ...tones]: readonly [string, string, string], right: number, hungFrom: number) => box(0, -BEYOND, 1800, BEYOND, 0, mortar) + bricks(0, -268, 1800, 264, [56, 44], tones)
  + each([0, 52, 104], (dx) => line(`M${hungFrom + dx},-12 v14`, 3))
  + shelf(-24, pot(170, C.chilli) + pot(212, C.yolk, 34) + steamer(300, 2) + bowls(470) + pot(724, C.scallion, 36) + pot(768, C.taro) + steamer(856, 2) + bowls(1060)
    + pot(1130, C.porcelain, 34) + steamer(1300, 1) + at(1466, 0, mouse('scout', { only: ['body', 'face', 'tool'] }), 0.72) + pot(1496, '#8A4B33', 40) + pot(1540, C.rim, 32) + bowls(1640))
  + shelf(-150, bowls(230) + steamer(390, 3) + pot(560, C.porcelain) + pot(602, C.chilli, 34) + bowls(800) + pot(960, '#8A4B33', 44) + steamer(1180, 2) + pot(1370, C.yolk, 36) + pot(1412, C.scallion) + bowls(1560))
  + cold('cold-wall', right, -BEYOND);

const towel = () => ink(shape('M0,0 h56 v42 q-28,6 -56,0z', C.enamel) + line('M3,31 h50 M3,37 h50', 3, C.chilli) + line('M-14,0 h84', 8) + line('M-14,0 h84', 3.5, C.steel), 2.6);
/** Below the counter's doors the tiled floor begins. */
const floor = () => box(0, 784, 1800, 26, 0, '#5B3328') + box(0, 784, 1800, 5, 0, '#B97A48') + box(0, 810, 1800, 150, 0, '#4A2B27')
  + bricks(0, 814, 1800, 146, [150, 49], ['#6B4038', '#74483E']) + box(0, 810, 1800, 12, 0, C.ink, 'opacity=".3"')
  + each([[330, 0.9], [1210, 1]], ([x, scale]) => at(x, 916, each([-34, 0, 34], (dx) => at(dx, -34, bush(), 0.6)) + ink(shape('M-66,-44 h132 l-12,48 h-108z', '#E2B56A') + line('M-62,-28 h124 M-58,-12 h116', 3, '#C98F49')), scale));
const door = (i: number, top: number) => box(i * 160 + 10, top, 140, 776 - top, 8, '#A06238') + box(i * 160 + 18, 766, 124, 4, 2, '#8E5330')
  + dot(i * 160 + (i % 2 ? 28 : 132), Math.max(734, top + 14), 6, C.yolk, edge(2.5));

/** What lies above and below a field: its own wall, and the counter's doors down to the floor. */
export const aroundField = (wall: readonly [string, string, string], right: number, hungFrom: number) => shelves(wall, right, hungFrom)
  + box(0, BOTTOM, 1800, 90, 0, '#8E5330') + times(12, (i: number) => door(i, 672)) + at(994, 736, towel()) + floor() + cold('cold-floor', right, BOTTOM);

/** The front of the counter on which the chapters lie. */
export const counterFront = () => box(0, BOTTOM, 1800, 90, 0, '#8E5330') + box(0, BOTTOM, 1800, 16, 0, '#E0B278') + line('M0,720 H1800', 4) + box(0, 736, 1800, 5, 0, C.ink, 'opacity=".35"')
  + times(12, (i: number) => door(i, 746)) + floor() + cold('cold-front', 1360, BOTTOM);
