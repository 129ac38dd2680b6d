// biome-ignore-all format: a drawing reads best with one shape a line
import { box, C, dot, each, edge, FLAT, flame, line, oval, shape, star, turned } from './shapes';

// 48 x 48 around (0, 0): three to six shapes, one ink outline, light from the upper left.
const ring = (svg: string) => [0, 45, 90, 135, 180, 225, 270, 315].map((degrees) => turned(degrees, svg)).join('');
const ICONS = {
  timer: () => shape('M-12,-16 H12 Q12,-4 3,0 Q12,4 12,16 H-12 Q-12,4 -3,0 Q-12,-4 -12,-16Z', C.mint)
    + shape('M-8,14 Q0,2 8,14z M-6,-8 h12 l-6,6z', C.yolkDark, FLAT) + box(-16, -21, 32, 7, 3, C.chilli) + box(-16, 14, 32, 7, 3, C.chilli),
  rise: () => shape('M0,-21 L19,0 H9 V19 H-9 V0 H-19Z', C.scallion) + line('M-9,-4 L0,-14', 2.5, '#FFF'),
  fire: () => flame(0, 2, 1.3),
  coin: () => dot(0, 0, 18, C.yolk) + dot(0, 0, 12.5, 'none', `stroke="${C.yolkDark}" stroke-width="2.5"`)
    + box(-4.5, -4.5, 9, 9, 1, C.ink),
  ingot: () => shape('M-22,-4 Q-16,4 -10,2 Q0,8 10,2 Q16,4 22,-4 Q21,16 0,16 Q-21,16 -22,-4Z', C.yolk)
    + oval(0, -3, 10.5, 8, '#FFD97A') + line('M-12,9 q6,3 12,3', 2.5, '#FFF'),
  gem: () => shape('M-12,-15 H12 L20,-4 L0,18 L-20,-4Z', '#5BB7D8')
    + shape('M-12,-15 L-6,-4 L0,18 L6,-4 L12,-15 M-20,-4 H20', 'none', 'stroke-width="2"')
    + shape('M-10,-12 h8 l-3,6 h-9z', '#FFF', `${FLAT} opacity=".6"`),
  guildCoin: () => shape('M0,-20 L18,-10 V10 L0,20 L-18,10 V-10Z', C.rim)
    + shape('M0,-14 L12.5,-7 V7 L0,14 L-12.5,7 V-7Z', 'none', `stroke="${C.enamel}" stroke-width="2"`) + star(0, 0, 8.5, C.yolk),
  cheese: () => shape('M-21,-2 L8,-17 Q19,-12 21,-2Z', '#FFE08A') + box(-21, -2, 42, 19, 3, '#FFCB4F')
    + each([[-11, 7, 3.5], [2, 10, 2.5], [12, 5, 4]], ([x, y, r]) => dot(x, y, r, C.yolkDark, FLAT)),
  bag: () => shape('M-9,-10 Q-24,2 -17,17 Q0,23 17,17 Q24,2 9,-10Z', '#C98A4E')
    + shape('M-11,-19 q11,6 22,0 l-2,10 h-18z', '#E0A867') + line('M-10,-9 h20', 4, C.chilli)
    + line('M-8,4 q8,5 16,0', 2.5, '#8A5A33'),
  shop: () => box(-17, -4, 34, 22, 3, C.enamel)
    + shape('M-20,-18 H20 L23,-4 q-4,5 -9,0 q-5,5 -9,0 q-5,5 -10,0 q-5,5 -9,0 q-5,5 -9,0z', C.chilli)
    + shape('M-9,-18 h8 l0,14 q-5,5 -10,0z M8,-18 h8 l-2,14 q-5,5 -9,0z', C.enamel, 'stroke-width="2"')
    + box(-6, 5, 12, 13, 2, C.rim),
  card: () => turned(-12, box(-19, -17, 24, 32, 5, C.porcelain))
    + turned(8, box(-7, -17, 25, 34, 5, C.enamel) + flame(5, 1, 0.65)),
  equip: () => oval(0, 6, 21, 7, C.rim) + shape('M-15,5 C-15,-13 -8,-18 0,-18 C8,-18 15,-13 15,5 Q0,11 -15,5Z', C.enamel)
    + flame(0, -5, 0.5),
  guild: () => line('M-13,-20 V20', 6) + line('M-13,-20 V20', 2.4, C.wood) + shape('M-11,-18 H20 l-7,11 7,11 H-11z', C.rim)
    + star(1, -7, 7, C.yolk),
  mail: () => box(-20, -13, 40, 28, 4, C.enamel) + line('M-19,-11 L0,5 L19,-11', 3) + dot(0, 5, 6, C.chilli),
  friend: () => dot(8, -5, 10, '#E9B88A') + shape('M-6,18 q0,-14 14,-14 q14,0 14,14z', C.rim) + dot(-8, -3, 11, '#FCD9B4')
    + shape('M-24,19 q0,-14 16,-14 q15,0 15,14z', C.chilli),
  task: () => box(-14, -17, 28, 34, 3, C.enamel) + box(-18, -21, 36, 8, 4, C.wood) + box(-18, 13, 36, 8, 4, C.wood)
    + line('M-8,-6 h16 M-8,1 h16 M-8,8 h9', 2.5, C.muted),
  rank: () => line('M-12,-14 q-12,0 -8,9 q3,6 11,6 M12,-14 q12,0 8,9 q-3,6 -11,6', 4)
    + shape('M-13,-18 H13 q0,20 -9,23 v6 h-8 v-6 q-9,-3 -9,-23z', C.yolk) + box(-11, 11, 22, 8, 3, C.chilli)
    + star(0, -7, 6, C.enamel),
  gift: () => box(-17, -4, 34, 22, 4, C.chilli) + box(-20, -11, 40, 10, 4, '#E0604A')
    + box(-4, -11, 8, 29, 0, C.yolk, 'stroke-width="2"')
    + shape('M0,-11 q-16,-1 -12,-9 q7,-5 12,9 q5,-14 12,-9 q4,8 -12,9z', C.yolk),
  event: () => line('M0,-22 V22', 3) + oval(0, 0, 18, 14, C.chilli) + oval(0, 0, 8, 14, '#E0604A', 'stroke-width="2"')
    + box(-8, -17, 16, 6, 2, C.yolk) + box(-8, 11, 16, 6, 2, C.yolk) + line('M-4,20 v4 M4,20 v4', 2.5, C.chilli),
  stage: () => line('M-15,17 L13,-13 M15,17 L-9,-9', 8) + line('M-15,17 L13,-13', 4, C.wood) + line('M15,17 L-9,-9', 4, C.steel)
    + shape('M-20,-20 h12 l4,12 -6,5 -11,-6z', C.steel) + oval(15, -15, 7, 7, C.wood),
  clover: () => line('M1,4 q1,10 8,14', 4) + each([[-7, -7], [7, -8], [-7, 6], [8, 5]], ([x, y]) => dot(x, y, 8, C.scallion))
    + dot(0, -1, 4, '#A5CF6B', FLAT),
  cat: () => shape('M-17,-2 L-17,-20 L-7,-14 h14 L17,-20 L17,-2 q2,19 -17,19 q-19,0 -17,-19z', '#E8923C')
    + line('M-12,6 h-9 M12,6 h9', 2) + dot(-7, -1, 2.6, C.ink, FLAT) + dot(7, -1, 2.6, C.ink, FLAT) + oval(0, 5, 3, 2.2, C.chilli, FLAT),
  key: () => line('M4,-4 L-16,16 M-11,11 l6,6 M-6,6 l5,5', 8) + line('M4,-4 L-16,16 M-11,11 l6,6 M-6,6 l5,5', 3.5, C.yolk)
    + dot(9, -9, 10, C.yolk) + dot(10, -10, 3.5, C.ink),
  book: () => box(-16, -18, 32, 36, 4, C.porcelain) + box(-10, -18, 26, 31, 3, '#5E95CC')
    + box(-4, -12, 14, 15, 2, C.enamel, 'stroke-width="2"') + flame(3, -3, 0.42),
  chest: () => box(-20, -4, 40, 21, 4, '#B9743C') + shape('M-20,-4 q0,-14 12,-14 h16 q12,0 12,14z', '#D08D4E')
    + line('M-20,-4 h40', 4) + box(-5, -8, 10, 11, 3, C.yolk),
  sauce: () => shape('M-6,-20 h12 v8 q10,4 10,13 v13 q0,4 -4,4 h-24 q-4,0 -4,-4 v-13 q0,-9 10,-13z', '#8A3F2C')
    + box(-7, -23, 14, 7, 2, C.chilli) + box(-12, 0, 24, 11, 2, C.enamel, 'stroke-width="2"') + dot(0, 5.5, 3, C.scallion, FLAT),
  garlic: () => shape('M0,-20 q2,9 8,13 q13,8 10,17 q-3,9 -18,9 q-15,0 -18,-9 q-3,-9 10,-17 q6,-4 8,-13z', '#F7EFE6')
    + line('M-3,-5 q-7,12 -2,22 M4,-5 q7,12 2,22', 2.2, '#C9A9BC'),
  anise: () => ring(shape('M0,0 Q-7,-10 0,-20 Q7,-10 0,0Z', '#A5623A') + oval(0, -11, 1.8, 3, C.yolk, FLAT))
    + dot(0, 0, 4, '#7A4326'),
  chilli: () => shape('M10,-12 q10,4 3,18 q-9,15 -28,13 q14,-6 14,-18 q0,-14 11,-13z', C.chilli)
    + shape('M4,-11 q6,-7 13,1 q-7,3 -13,-1z', C.scallion) + line('M10,-13 q0,-6 6,-7', 4, C.scallion),
  pause: () => box(-12, -14, 9, 28, 3, C.rim) + box(3, -14, 9, 28, 3, C.rim),
  auto: () => line('M-13,4 a14,14 0 0 1 24,-12 M13,-4 a14,14 0 0 1 -24,12', 8)
    + line('M-13,4 a14,14 0 0 1 24,-12 M13,-4 a14,14 0 0 1 -24,12', 3.5, C.rim)
    + shape('M6,-16 l12,1 -3,11z M-6,16 l-12,-1 3,-11z', C.rim, 'stroke-width="2.4"'),
  shovel: () => line('M17,-18 L2,-2', 9) + line('M17,-18 L2,-2', 4, C.wood)
    + shape('M6,-8 L-2,8 L-14,19 Q-21,17 -20,9 L-9,-3 L0,-12z', C.steel) + line('M-5,0 L-13,10 M-1,3 L-8,13', 2, '#8FA3AD'),
  exit: () => box(-18, -18, 22, 36, 4, C.wood) + dot(-2, 1, 2, C.ink, FLAT) + line('M6,0 h12', 9)
    + shape('M12,-9 l11,9 -11,9z', C.rim) + line('M6,0 h10', 4, C.rim),
  gear: () => ring(box(-4.5, -21, 9, 12, 2.5, C.steel)) + dot(0, 0, 15, C.steel) + dot(0, 0, 15, C.steel, FLAT)
    + dot(0, 0, 6, C.ink),
  chat: () => shape('M-20,-14 q0,-4 4,-4 h32 q4,0 4,4 v18 q0,4 -4,4 h-18 l-10,9 v-9 h-4 q-4,0 -4,-4z', C.mint) + [-9, 0, 9].map((x) => dot(x, -4, 2.6, C.ink, FLAT)).join(''),
  speed: () => shape('M-15,-13 L1,0 L-15,13Z M1,-13 L18,0 L1,13Z', C.rim),
  lock: () => line('M-8,-4 v-6 a8,8 0 0 1 16,0 v6', 5) + box(-13, -5, 26, 21, 5, C.yolk) + dot(0, 5, 3.2, C.ink),
};

export type IconName = keyof typeof ICONS;
export const iconNames = Object.keys(ICONS) as IconName[];
/** icon('coin', 0.7): the outline stays readable when the icon shrinks. */
export const icon = (name: IconName, scale = 1) => `<g transform="scale(${scale})" ${edge(Math.min(4, 3 / Math.sqrt(scale)))}>${ICONS[name]()}</g>`;
