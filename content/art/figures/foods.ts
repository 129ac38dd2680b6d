// biome-ignore-all format: a drawing reads best with one shape a line
import { box, C, dark, dot, each, edge, FLAT, flame, line, oval, shape, star, times } from '../shapes';
import { face, figures, hands, scallop, scarf, shadow, shine, shoes, speck, stick } from './pieces';

/** A pleated bun, `r` to each side, that sits on (x, y). */
const dumpling = (x: number, y: number, r: number, colour: string) => {
  // Turns bun measures into an SVG point: `across` and `up` count in units of `r` from the spot
  // where the bun rests. SVG's y axis runs downwards, so `up` is subtracted. With x = 0, y = -6
  // and r = 24, `to(-0.2, 1.5)` gives "-4.8,-42.0". The result is an absolute position, so it
  // belongs behind capital path commands; after a small letter it would count from the pen's last
  // place and the bun would fly apart. Rounding to a tenth keeps the path text short.
  const to = (across: number, up: number) => `${(x + across * r).toFixed(1)},${(y - up * r).toFixed(1)}`;
  // The outline leaves the resting point, climbs the left side, rounds the knot and mirrors itself
  // down the right. Its control points lie 1.5 `r` out, but the curve itself bulges only to about
  // `r`. In the same way the knot's control point at 1.9 gives a top at 1.7 `r`: for r = 24 at y =
  // -6 that is y = -46.8, so a second bun set at y = -45 covers the tip and leaves no gap. The
  // shade and the pleats must follow the outline, since later shapes paint over earlier ones. The
  // pleats' width, 1.6, does not grow with `r`.
  return shape(`M${to(0, 0)} C${to(-1.5, 0)} ${to(-1.1, 1.3)} ${to(-0.2, 1.5)} Q${to(0, 1.9)} ${to(0.2, 1.5)} C${to(1.1, 1.3)} ${to(1.5, 0)} ${to(0, 0)}Z`, colour)
    + shape(`M${to(0, 0.08)} C${to(1.1, 0.08)} ${to(1.1, 0.7)} ${to(0.7, 1.1)} Q${to(0.9, 0.2)} ${to(0, 0.08)}Z`, '#E3D0B0', FLAT)
    + line(`M${to(-0.2, 1.4)} L${to(-0.5, 1.1)} M${to(0, 1.4)} L${to(0, 1.1)} M${to(0.2, 1.4)} L${to(0.5, 1.1)}`, 1.6, '#C9AE84');
};

// A food is its own shape with shoes, one kitchen tool and one red piece (red food: a teal one).
// `draw` gets the main colour with a dark and a light tone (`c`) and the face in the wanted mood.
export const FOODS = figures({
  stove: { name: '小火炉', role: '产火', colour: '#C9683C', draw: (c, look) => ({ // a clay brazier for tea
    shadow: shadow(22),
    body: shoes(-10, 8) + flame(-11, -58, 0.6) + flame(1, -64, 1)
      + shape('M-22,-47 C-27,-32 -22,-16 -16,-12 l-2,7 h36 l-2,-7 C22,-16 27,-32 22,-47Z', c.main)
      + shape('M21,-45 C25,-32 21,-17 14.5,-12.5 l1.5,6 h-13 C14,-16 18,-28 16,-45Z', c.dark, FLAT)
      + shape('M-25,-45 v-11 h9 l2,4 h8 l2,-4 h8 l2,4 h8 l2,-4 h9 v11 Q0,-40 -25,-45Z', c.light) // a rim like battlements
      + box(-7, -14, 15, 8, 3, C.yolk, edge(2)) + shine(-17, -35, 4, 2.2, -80), // the draught hole
    face: look(3, -29),
    tool: stick('M24,-14 L30,-33', 2.6) + shape('M31,-33 q-14,-10 -4,-25 q17,-2 19,15 q-6,12 -15,10z', '#F0D9A0') // palm fan
      + line('M31,-34 v-20 M31,-34 l9,-15', 1.6),
    arms: hands(c.main, [-24, -20], [24, -18]),
  }) },
  xiaolong: { name: '小笼包', role: '直射', mood: 'brave', colour: '#FFF3DC', draw: (c, look) => ({ // three brothers, one on the other
    shadow: shadow(21),
    body: shoes(-9, 7) + dumpling(0, -6, 24, c.main) + dumpling(-1, -45, 15, c.main) + dumpling(0, -65, 9.5, c.main)
      + box(-25, -13, 50, 8, 3, C.wood, edge(2.6)) + line('M-15,-11 v4 M0,-11 v4 M15,-11 v4', 1.6, '#A9803F') // a slip of a steamer
      + each([[-4, -53], [5, -53], [-2, -70], [4, -70]], ([x, y]) => dot(x, y, 1.5, C.ink, FLAT)),
    face: look(3, -24),
    tool: stick('M31,-8 v-13 q-8,-2 -7,-14 M31,-21 q8,-2 7,-14') + line('M24,-35 q7,6 14,0', 2)
      + dot(31, -34, 4.5, '#C9683C', edge(2)),
    arms: scarf(-1, -44, 25) + hands(c.main, [31, -14], [-23, -16]),
  }) },
  mooncake: { name: '月饼城砖', role: '城墙', mood: 'brave', colour: '#DE9440', draw: (c, look) => ({
    shadow: shadow(30),
    body: shoes(-13, 9) + shape(scallop(-5, -36, 28, 12), c.dark) + shape(scallop(1, -36, 28, 12), c.main)
      + dot(1, -36, 23, c.light, FLAT)
      + each([15, 45, 75, 105, 135, 165, 195, 225, 255, 285, 315, 345], (turn: number) =>
        `<g transform="rotate(${turn} 1 -36)">${line('M1,-55 v-5', 2.4, c.dark)}</g>`) // the mould's pattern
      + line('M-18,-36 a19,19 0 0 1 38,0 a19,19 0 0 1 -38,0', 2, c.dark) + shine(-13, -56, 6, 2.6, -38),
    face: look(4, -37),
    tool: shape('M27,-60 q13,4 13,26 q0,20 -13,26z', C.mint) + box(23, -62, 6, 56, 3, C.chilli)
      + dot(41, -34, 3.5, C.yolk), // pot lid
    arms: hands(c.main, [-29, -24], [23, -22]),
  }) },
  chestnut: { name: '爆栗', role: '爆炸', mood: 'shout', colour: '#8B4A30', draw: (c, look) => ({
    shadow: shadow(24),
    body: shoes(-11, 9) + line('M0,-64 q1,-9 9,-9', 3)
      + shape('M0,-67 C7,-56 30,-50 29,-26 C28,-9 14,-5 0,-5 C-14,-5 -28,-9 -29,-26 C-30,-50 -7,-56 0,-67Z', c.main)
      + line('M-11,-52 l8,6 -4,5 M-3,-46 l9,-4 3,5 M6,-50 v-7', 2.6, C.yolk) // glowing cracks
      + shape('M-22,-22 C-23,-38 -10,-42 3,-42 C18,-42 28,-36 27,-22 C25,-10 14,-8 3,-8 C-8,-8 -21,-10 -22,-22Z', '#F3D3A0', edge(2.4))
      + shine(-18, -43, 5, 2.4, -50),
    face: look(5, -27, 19),
    tool: shape('M12,-82 l2,6 6,-3 -3,6 6,3 -7,1 1,7 -5,-5 -5,4 1,-6 -6,-3 7,-2z', C.yolk, edge(2)), // spark
    arms: hands(c.main, [-30, -24], [31, -30]),
  }) },
  saucer: { name: '青花渡碟', role: '水上', lift: 16, colour: '#F6F8F2', draw: (c, look) => ({ // others stand on it, 20 px up
    shadow: oval(0, -1, 35, 6, '#FFF', `${FLAT} opacity=".45"`),
    body: shape('M-33,-27 C-31,-7 -16,-1 0,-1 C16,-1 31,-7 33,-27Z', c.main)
      + shape('M33,-27 C31,-7 16,-1 0,-1 C-6,-1 -10,-1.6 -14,-3 C8,-3 22,-8 25,-24Z', '#C9DCE6', FLAT)
      + oval(0, -27, 33, 8, C.porcelain) + oval(0, -26.5, 27, 5, '#E4EFF2', FLAT)
      + line('M-27,-14 q4,-6 8,0 q-4,5 -8,0', 2.2, C.porcelain) + box(21, -17, 7, 7, 1.5, C.chilli, edge(1.6)),
    face: look(2, -13, 15),
  }) },
  teapot: { name: '姜茶阿婆', role: '辅助', colour: '#86C2A6', draw: (c, look) => ({
    shadow: shadow(23),
    back: stick('M-20,-42 C-40,-46 -40,-16 -20,-16', 4.5, c.main)
      + shape('M16,-16 C30,-18 24,-38 33,-46 l7,5 C34,-28 38,-10 16,-8Z', c.main),
    body: shoes(-10, 8) + dot(0, -29, 24.5, c.main) + shape('M20,-43 A24.5,24.5 0 0 1 -16,-11 C4,-7 18,-20 20,-43Z', c.dark, FLAT)
      + shape('M-18,-46 q18,-18 36,0 q-18,8 -36,0z', c.light) + dot(0, -59, 5.5, C.chilli) + shine(-16, -37, 5, 2.6, -60),
    face: look(4, -28),
    tool: shape('M38,-54 c-11,-6 -7,-17 0,-11 c7,-6 11,5 0,11z', '#FFF', edge(2.2)), // a heart of steam
  }) },
  zongzi: { name: '粽子投手', role: '投掷', mood: 'brave', colour: '#6E9E3C', draw: (c, look) => ({
    shadow: shadow(26),
    back: stick('M-20,-18 L-29,-56') + oval(-30, -60, 8, 6, C.wood) + dot(-30, -66, 7, '#B5533C'), // loaded spoon
    body: shoes(-12, 10) + shape('M-6,-64 Q1,-74 8,-64 L30,-17 Q33,-5 22,-5 L-20,-5 Q-32,-5 -28,-17Z', '#FFFBEF')
      + shape('M8,-64 L30,-17 Q33,-5 22,-5 L10,-5 Q20,-20 2,-69z', '#E9DFC8', FLAT)
      + each([[-3, -57], [3, -62], [-7, -49], [1, -51]], ([x, y]) => oval(x, y, 2.6, 1.4, '#E3D6BA', FLAT)) // grains
      + shape('M-25,-26 L7,-11 L28,-24 L31,-14 Q32,-5 22,-5 L-20,-5 Q-32,-5 -28,-17Z', c.main) // leaf robe
      + shape('M31,-22 Q2,-18 -9,-5 L22,-5 Q32,-5 31,-14z', c.light) + shape('M-25,-26 q-8,-2 -10,-9 q9,-1 14,6z', c.light),
    face: look(3, -34, 16),
    tool: line('M-27,-13 L28,-11', 5.5) + line('M-27,-13 L28,-11', 2.6, C.chilli),
    arms: hands(c.main, [-25, -22], [28, -22]),
  }) },
  pepper: { name: '打更椒', role: '守夜', mood: 'sleepy', colour: '#F4A62A', draw: (c, look) => ({
    shadow: shadow(24),
    back: stick('M25,-6 L29,-66 h8', 2.4),
    body: shoes(-10, 8)
      + shape('M-24,-30 C-30,-56 -13,-60 -7,-54 C-3,-59 5,-59 9,-54 C16,-60 31,-54 25,-28 C22,-8 13,-4 7,-7 C2,-4 -4,-4 -8,-7 C-16,-4 -22,-10 -24,-30Z', c.main)
      + shape('M25,-28 C22,-8 13,-4 7,-7 C2,-4 -4,-4 -8,-7 C10,-8 17,-24 16,-56 C24,-56 29,-46 25,-28Z', c.dark, FLAT)
      + shape('M-14,-53 Q-6,-62 -2,-61 Q-4,-72 -11,-73 l5,-5 Q6,-74 6,-61 Q12,-61 17,-53 Q8,-49 1,-52 Q-6,-48 -14,-53Z', C.scallion)
      + shine(-17, -42, 5, 2.6, -65),
    face: look(3, -30),
    tool: dot(37, -50, 17, C.yolk, `${FLAT} opacity=".3"`) + oval(37, -50, 8.5, 9.5, C.chilli) // lantern
      + line('M32.5,-58 h9 M32.5,-42 h9', 3.5, C.yolk) + oval(36, -50, 3, 5.5, C.yolk, FLAT),
    arms: hands(c.main, [-24, -21], [26, -20]),
  }) },
  flourBag: { name: '面粉袋', role: '近战', mood: 'brave', colour: '#D9B987', draw: (c, look) => ({
    shadow: shadow(25),
    back: stick('M24,-12 L33,-76', 2.4) + stick('M27,-33 L31.5,-64', 8), // a rolling pin
    body: shoes(-10, 8) + shape('M-14,-66 q1,-9 8,-8 q5,-7 11,-1 q8,-1 8,9z', '#FFF')
      + shape('M-9,-54 L-18,-68 q9,4 12,1 q6,4 11,0 q5,3 12,-1 L9,-54Z', c.light)
      + shape('M-9,-54 C-22,-46 -26,-30 -23,-14 l-5,9 l10,-1 Q0,-3 18,-6 l10,1 l-5,-9 C26,-30 22,-46 9,-54Z', c.main)
      + shape('M21.5,-14 l3.5,7 -7,-0.5 Q10,-6 2,-6 C16,-12 20,-32 12,-49 C21,-42 24,-29 21.5,-14Z', c.dark, FLAT)
      + line('M-14,-8 v-8 M-9,-7 v-8', 2.4, C.porcelain) + shine(-15, -39, 5, 2.4, -60), // the mill's stripes
    face: look(3, -30, 16),
    arms: scarf(0, -55, 21) + hands(c.main, [-24, -22], [25, -21]),
  }) },
  ice: { name: '刨冰婆婆', role: '减速', colour: '#CFEAF2', draw: (c, look) => ({
    shadow: shadow(23),
    body: shoes(-9, 7)
      + shape('M-25,-20 C-31,-34 -22,-42 -20,-46 C-19,-58 -8,-60 0,-68 C6,-60 18,-58 20,-46 C24,-40 31,-34 26,-20Z', c.light)
      + shape('M-20,-46 C-19,-58 -8,-60 0,-68 C6,-60 18,-58 20,-46 q-4,7 -8,1 q-4,8 -9,1 q-6,9 -10,0 q-6,7 -13,2z', C.taro) // syrup
      + shape('M-28,-19 h56 q-3,14 -17,14 h-22 q-14,0 -17,-14z', C.porcelain)
      + shape('M28,-19 q-3,14 -17,14 h-14 q16,-2 18,-14z', dark(C.porcelain), FLAT) + dot(0, -69, 5.5, C.chilli)
      + shine(-12, -53, 5, 2, -50),
    face: look(3, -34),
    arms: hands(c.main, [-27, -14], [28, -14]),
  }) },
  bun: { name: '汤包炮手', role: '溅射', mood: 'shout', colour: '#F7EBD6', draw: (c, look) => ({
    shadow: shadow(26),
    back: stick('M-24,-10 L-31,-48', 2.6) + oval(-32, -54, 9, 7, C.steel) + oval(-32, -56, 6, 3, '#F0C46A', edge(1.8)), // ladle of soup
    body: shoes(-11, 9)
      + shape('M-29,-22 C-32,-42 -18,-52 -4,-60 Q1,-68 7,-60 C20,-52 33,-42 30,-22 C28,-8 14,-5 0,-5 C-14,-5 -27,-8 -29,-22Z', c.main)
      + shape('M30,-22 C28,-8 14,-5 0,-5 C-6,-5 -12,-6 -17,-8 C8,-7 22,-18 20,-48 C28,-42 32,-34 30,-22Z', '#E3D0B0', FLAT)
      + line('M-2,-59 q-4,9 -15,14 M1,-60 q0,8 -3,15 M4,-60 q5,9 15,14', 2.2, '#C9AE84') + shine(-19, -36, 5, 2.4, -60),
    face: look(4, -28),
    tool: shape('M-5,-64 q-5,-8 2,-12 q-4,-7 5,-8 q8,2 4,9 q6,5 0,11z', '#FFF', edge(2)), // steam
    arms: scarf(1, -10, 42) + hands(c.main, [-29, -20], [31, -24]),
  }) },
  tofu: { name: '臭豆腐墩子', role: '熏退', mood: 'brave', colour: '#6E6A72', draw: (c, look) => ({
    shadow: shadow(26),
    back: line('M-18,-56 q-7,-7 0,-13 t0,-12 M0,-60 q-7,-7 0,-13 t0,-11 M17,-56 q-7,-7 0,-13 t0,-12', 3.4, '#8FB25A'), // stench
    body: shoes(-13, 10) + box(-26, -55, 53, 50, 9, c.main) + shape('M27,-46 v32 q0,9 -9,9 h-28 q26,-6 27,-50 h1 q9,0 9,9z', c.dark, FLAT)
      + shape('M-26,-46 q0,-9 9,-9 h35 q9,0 9,9 q-5,7 -10,1 q-5,9 -11,0 q-6,8 -11,0 q-7,8 -12,0 q-5,5 -9,-1z', C.chilli) // chilli sauce
      + shape('M-19,-20 C-20,-34 -9,-38 3,-38 C17,-38 25,-33 24,-20 C22,-10 13,-8 3,-8 C-7,-8 -18,-10 -19,-20Z', '#EFE3C4', edge(2.2))
      + dot(-18, -30, 1.6, c.light, FLAT) + dot(-20, -14, 1.6, c.light, FLAT),
    face: look(4, -25, 16),
    tool: stick('M25,-6 L36,-62', 2.4) + stick('M31,-6 L43,-60', 2.4), // chopsticks
    arms: hands(c.main, [-28, -20], [29, -20]),
  }) },
  egg: { name: '双黄蛋炮手', role: '连射', mood: 'brave', colour: '#E8BC8A', draw: (c, look) => ({
    shadow: shadow(23),
    body: shoes(-10, 8) + dot(-9, -55, 11.5, C.yolk) + dot(10, -56, 11.5, C.yolk) + shine(-12, -60, 3.4, 2) + shine(8, -61, 3.4, 2)
      + shape('M-25,-27 C-25,-38 -24,-45 -21,-52 l8,7 6,-8 7,8 7,-8 7,8 7,-7 C24,-45 25,-38 25,-27 C25,-11 14,-5 0,-5 C-14,-5 -25,-11 -25,-27Z', c.main)
      + shape('M23.5,-27 C23.5,-12 14,-6.5 0,-6.5 C-5,-6.5 -10,-7 -14,-9 C6,-9 18,-20 17,-45 l3.5,-3 Q23.5,-40 23.5,-27Z', c.dark, FLAT)
      + shine(-18, -36, 5, 2.4, -75) + speck(-16, -17) + speck(-11, -13),
    face: look(2, -28, 16),
    hat: shape('M-20,-68 C-17,-82 3,-86 12,-75 l-6,2 -3,5 -6,-4 -4,6 -6,-4z', c.main, edge(2.6)), // the top of its shell
    tool: each([-33, -23], (y: number) => box(20, y, 23, 8, 3, C.enamel, edge(2.4)) + box(36, y - 1, 7, 10, 2, C.chilli, edge(2.4))), // two straws
    arms: hands(c.main, [-25, -19], [25, -14]),
  }) },
  hotpot: { name: '铜锅师傅', role: '点火', mood: 'shout', colour: '#D9853B', draw: (c, look) => ({
    shadow: shadow(26),
    body: shoes(-12, 10) + shape('M-13,-18 L-18,-7 H18 L13,-18Z', c.dark) + dot(-32, -33, 5.5, 'none') + dot(32, -33, 5.5, 'none')
      + shape('M-30,-44 C-31,-22 -18,-13 0,-13 C18,-13 31,-22 30,-44Z', c.main)
      + shape('M28.5,-42 C29,-23 18,-14.5 0,-14.5 C14,-18 22,-26 22,-42Z', c.dark, FLAT)
      + oval(0, -45, 31, 7, c.light) + oval(0, -45, 25, 4, C.chilli, FLAT) + dot(-18, -45, 2.2, C.scallion, FLAT) + dot(18, -44.5, 2.2, C.enamel, FLAT)
      + shape('M-11,-44 L-7,-63 H7 L11,-44 Q0,-40 -11,-44Z', c.main) + box(-10, -67, 20, 6, 3, c.light) + shine(-22, -32, 4.5, 2.2, 60),
    face: look(3, -30, 18),
    hat: flame(0, -76, 0.8),
  }) },
  steamer: { name: '蒸笼围子', role: '护罩', mood: 'brave', lift: 22, colour: '#DDB56E', draw: (c, look) => ({ // stands around another food
    shadow: oval(0, 3, 36, 6, C.ink, `${FLAT} opacity=".25"`),
    body: each([-1, 1], (side: number) => shape(`M${34 * side},-22 V-36 L${29 * side},-43 L${25 * side},-35 V-18Z`, c.dark, edge(2.4))) // splinters
      + shape('M-34,-25 Q0,-15 34,-25 V-2 Q0,11 -34,-2Z', c.main) + shape('M32.5,-20 V-3 Q26,-0.5 20,1 V-17Z', c.dark, FLAT)
      + line('M-27,-18 V-2 M-20,-16 V0 M27,-18 V-2', 1.8, '#A9803F')
      + shape('M-36,-28 Q0,-18 36,-28 v6 Q0,-12 -36,-22Z', c.light, edge(2.6)) + box(-30, -28, 6, 11, 2, C.chilli, edge(2)),
    face: look(2, -7, 17),
  }) },
  tangyuan: { name: '宵夜汤圆', role: '三路', colour: '#FFF8EC', draw: (c, look) => ({
    shadow: shadow(29),
    body: shoes(-10, 8) + dot(0, -30, 24, c.main) + shape('M19,-42 A22.5,22.5 0 0 1 -12,-11 C6,-10 19,-22 19,-42Z', '#E9DFC8', FLAT)
      + shape('M-23,-40 C-24,-62 -10,-70 -27,-70 C-12,-84 16,-74 21,-44 Q0,-53 -23,-40Z', C.porcelain) // a nightcap
      + star(0, -62, 5, C.yolk, FLAT) + shape('M-25,-42 Q0,-57 23,-46 l1,6 Q0,-50 -24,-35z', C.enamel, edge(2.4)) + dot(-29, -68, 5.5, C.chilli),
    face: look(3, -29, 16),
    hat: oval(3, -26, 17, 12, c.main, FLAT) + face(3, -29, 'sleepy', 16), // only seen while it sleeps
    arms: each([[-25, '#F6B9B4'], [26, '#B9D68C']], ([x, colour]) => dot(x, -14, 11, colour) + dot(x - 2, -15, 1.6, C.ink, FLAT) + dot(x + 5, -15, 1.6, C.ink, FLAT)),
  }) },
  lemon: { name: '闹钟柠檬', role: '唤醒', mood: 'shout', colour: '#F7D63E', draw: (c, look) => ({
    shadow: shadow(22),
    back: each([-32, 32], (turn: number) => `<g transform="rotate(${turn} 0 -30)">${stick('M0,-50 v-20', 2, C.steel) + shape('M-12,-57 q0,-13 12,-13 q12,0 12,13z', C.chilli)}</g>`), // bells
    body: shoes(-10, 8) + shape('M0,-53 q-5,-12 4,-18 q7,9 -4,18z', C.scallion, edge(2.4))
      + shape('M-35,-30 q0,-5 7,-7 C-22,-49 -12,-54 0,-54 C12,-54 22,-49 28,-37 q7,2 7,7 q0,5 -7,7 C22,-11 12,-6 0,-6 C-12,-6 -22,-11 -28,-23 q-7,-2 -7,-7Z', c.main)
      + shape('M27,-24 C21,-12 12,-7.5 0,-7.5 C-6,-7.5 -11,-9 -15,-11 C6,-10 21,-20 23,-42 l4,6.5 q6.5,2 6.5,5.5 q0,4 -6.5,6Z', '#DDAE28', FLAT)
      + shine(-15, -43, 6, 2.4, -35) + each([[-23, -29], [-19, -22], [-18, -33]], ([x, y]) => dot(x, y, 1.1, '#C99A1C', FLAT)),
    face: look(3, -32),
  }) },
  ricecake: { name: '年糕塞子', role: '堵洞', mood: 'brave', colour: '#FBF1DC', draw: (c, look) => ({
    shadow: shadow(19),
    back: stick('M-24,-20 L-31,-58') + `<g transform="rotate(-10 -31 -62)">${box(-43, -70, 25, 15, 4, '#B9824A')}</g>`, // a mallet
    body: shoes(-8, 6) + box(-23, -43, 46, 38, 10, c.main) + shape('M21.5,-36 v21 q0,8.5 -8.5,8.5 h-18 q20,-4 20,-35z', '#E3D0B0', FLAT)
      + box(-20, -55, 40, 14, 7, '#F6B9B4') + box(-16, -66, 32, 13, 6.5, '#B9D68C') + oval(0, -69, 7, 5, C.chilli) // three layers and a date
      + shine(-11, -50, 4, 1.6, 0) + shine(-8, -61, 3.4, 1.5, 0),
    face: look(3, -26, 16),
    arms: hands(c.main, [-23, -24], [22, -22]),
  }) },
  wonton: { name: '腾云馄饨', role: '浮空', lift: 24, colour: '#FFF3D2', draw: (c, look) => ({ // others stand on it
    back: shape('M-22,-16 L-40,-36 q7,-3 10,1 q3,-8 9,-5 q6,-4 9,2 L-12,-18Z', '#F6DE9E', edge(2.6)), // its pleated tail
    body: shape('M-27,7 a10,10 0 0 1 -4,-19 a13,11 0 0 1 20,-8 a16,11 0 0 1 26,0 a12,10 0 0 1 17,9 a9.5,9.5 0 0 1 -4,18 q-7,6 -15,1 q-12,6 -24,0 q-9,5 -16,-1z', c.main)
      + shape('M30,-10 a8,8 0 0 1 -3,15.5 q-7,5 -14,1 q15,-3 17,-16.5z', '#EBD6A4', FLAT)
      + line('M-28,-1 q-1,-6 5,-6 q5,1 2,5', 2, '#D9BC7C') + line('M-23,-21 l8,-3', 4, C.chilli) + dot(22, -14, 2, C.scallion, FLAT),
    face: look(3, -7, 16),
  }) },
  anise: { name: '八角镖师', role: '八方', mood: 'brave', colour: '#9C5232', draw: (c, look) => ({
    shadow: shadow(24),
    body: shoes(-10, 8) + times(8, (i) => `<g transform="rotate(${22.5 + i * 45} 0 -39)">${shape('M-8,-52 Q-11,-66 0,-76 Q11,-66 8,-52Z', i < 4 ? c.dark : c.main)
      + oval(0, -64, 2.6, 4.2, C.yolk, FLAT)}</g>`) + dot(0, -39, 20, c.main) + dot(1.5, -37, 16, '#F3D3A0', FLAT),
    face: look(2, -36, 15),
    hat: scarf(0, -52, 32),
  }) },
  noodle: { name: '拉面师傅', role: '扫行', mood: 'shout', colour: '#F6DC92', draw: (c, look) => ({
    shadow: shadow(26),
    body: shoes(-11, 9) + stick('M-33,-70 L38,-62', 3, C.chilli)
      + shape('M-15,-70 q0,-8 7,-7 q8,-3 15,1 q8,0 8,9 C15,-52 24,-48 22,-36 C21,-26 31,-22 28,-12 q-3,8 -11,5 q-7,5 -13,1 q-7,4 -13,0 q-14,5 -19,-5 C-30,-22 -20,-28 -22,-38 C-23,-50 -14,-54 -15,-70Z', c.main)
      + line('M-8,-74 q1,14 -5,26 M0,-75 q2,12 -1,26 M8,-74 q-1,14 5,26 M-17,-26 q-1,8 -6,14 M-9,-19 q2,6 -1,10 M4,-16 v7 M17,-21 q4,5 1,11', 2, '#CFA650')
      + stick('M-33,-61 L38,-68', 3, C.chilli) + each([[-18, -17], [22, -15], [-3, -12]], ([x, y]) => dot(x, y, 2.2, C.scallion, FLAT)),
    face: look(2, -36, 16),
    arms: hands(c.main, [-25, -34], [26, -36]),
  }) },
  shrimp: { name: '虾饺哨兵', role: '追踪', colour: '#F9CDB8', draw: (c, look) => ({
    shadow: shadow(26),
    back: line('M2,-54 Q4,-78 22,-78 M8,-52 Q14,-68 29,-67', 2.2) + shape('M-24,-22 l-15,-14 q7,-4 10,1 q0,-8 8,-8 l4,16z', C.chilli, edge(2.6)), // feelers and tail
    body: shoes(-11, 9) + shape('M-29,-14 C-31,-28 -25,-36 -22,-42 q0,-9 9,-8 q3,-9 11,-6 q7,-5 12,2 q9,-1 9,8 C26,-38 30,-28 28,-14 Q26,-5 0,-5 Q-27,-5 -29,-14Z', c.main)
      + shape('M26.5,-14 Q24,-6.5 0,-6.5 Q20,-12 19,-43 C25,-36 28,-26 26.5,-14Z', '#EBAA92', FLAT)
      + line('M-13,-49 q-1,6 1,10 M-2,-55 q-2,7 0,12 M10,-53 q-1,5 0,10', 2.2, '#D98C72') + shine(-21, -28, 5, 2.4, -70),
    face: look(1, -26, 16),
    tool: shape('M17,-33 l10,-2 13,-10 2,23 -14,-6 -10,1z', C.steel, edge(2.4)) + oval(41, -33.5, 3.5, 11.5, '#8FA3AD', edge(2.4)), // a funnel for a spyglass
    arms: hands(c.main, [27, -22]),
  }) },
});
