// biome-ignore-all format: a drawing reads best with one shape a line
import { box, C, dot, each, edge, FLAT, flame, flip, line, oval, shape, star, times } from '../shapes';
import { figures, hands, type Point, scallop, scarf, shadow, stick, type Tones } from './pieces';

// All mice have one body and look left. Each wears things from the drawer of odds and ends, and never red.
export const PINK = '#F2ABA0';
/**
 * Draws a white oval a fifth taller than wide at each place, then its pupil on top. All sizes hang
 * on `r`, so eyes of another size keep their look. The pupil sits `r / 3` to the left and `r / 5`
 * down, which gives the gaze to the left; its far side is 5/6 of `r` from the middle, so it stays
 * within the white. For `r` = 5.6 at (-17, -57) the oval is 6.72 from middle to top, and the pupil
 * has radius 2.8 at about (-18.9, -55.9).
 */
export const eyes = (r: number, ...places: Point[]) => each<Point>(places, ([x, y]) => oval(x, y, r, r * 1.2, '#FFF', edge(r / 3))
  + dot(x - r / 3, y + r / 5, r / 2, C.ink, FLAT));
/**
 * The pink inside is 0.6 of the ear and sits 1 unit lower, whatever the size, so the rim is
 * thicker above than below: with `r` = 12.5 the inner radius is 7.5, which leaves 6 on top and 4
 * at the bottom. Below `r` = 2.5 the pink would stick out of the ear. `c` is one plain colour
 * here, not a set of tones as in `mouseBase`.
 */
export const ear = (x: number, y: number, r: number, c: string) => dot(x, y, r, c) + dot(x, y + 1, r * 0.6, PINK, FLAT);
/**
 * Builds the parts that the mice below start from. A part set after the spread replaces this one
 * whole, so to add to it a mouse must put `mouseBase(c).back` or `mouseBase(c).body` in front;
 * otherwise it loses its tail, or its trunk, ears and head together. An empty string drops a part,
 * as with the legs of `racer`. Within `body` the order counts: the ears come before the head,
 * which hides their lower edges. `face` has fixed positions that fit this head, so moving one
 * means moving the other. No mood comes in, so the face stays the same.
 */
const mouseBase = (c: Tones) => ({
  shadow: shadow(24),
  back: stick('M18,-12 C34,-4 42,-18 34,-28', 3, PINK), // tail
  leg1: oval(-9, -4, 8, 4.5, PINK),
  leg2: oval(12, -4, 8, 4.5, PINK),
  body: shape('M-18,-18 C-20,-36 -8,-44 4,-44 C18,-44 25,-30 22,-16 C20,-5 12,-4 2,-4 C-10,-4 -17,-6 -18,-18Z', c.main)
    + oval(-3, -18, 12, 12, '#F3E6D8', FLAT) + ear(16, -70, 12.5, c.main) + ear(-12, -75, 11, c.main)
    + shape('M24,-54 C24,-40 11,-33 -4,-33 C-17,-33 -34,-38 -36,-46 C-36,-52 -29,-54 -25,-60 C-20,-70 -11,-75 0,-75 C14,-75 24,-66 24,-54Z', c.main)
    + shape('M24,-54 C24,-40 11,-33 -4,-33 C-10,-33 -16,-34 -22,-36 C2,-36 16,-46 15,-70 C21,-66 24,-60 24,-54Z', c.dark, FLAT),
  face: box(-26, -39, 7, 7, 1.5, '#FFF', edge(2)) + line('M-33,-43 q8,6 18,3', 2.4) + dot(-35, -49, 4.5, '#7B4A5E', edge(2.4))
    + eyes(5.6, [-17, -57], [1, -58]) + line('M-22,-65 l9,2.5 M10,-67 l-13,3.5', 3) + line('M10,-44 l12,-2 M10,-41 l11,3', 1.6),
  arms: hands(c.main, [-18, -24], [16, -24]),
});

/**
 * In each `draw` the base is spread first and the mouse's own parts follow; the other way round
 * the base would win. `index.ts` merges this table with `LEADERS`, whose entry would replace one
 * here under the same key. Positions are worked out by hand against the base body. The rungs of
 * `ladder`, for one, step 18 up and 1.5 left, so with `i` from 0 they start at (-46, -14), (-47.5,
 * -32), (-49, -50) and (-50.5, -68). That follows the rails, which lean 7 to the left over a
 * height of 80 and stand 18 apart, the length of a rung.
 */
export const RANK_AND_FILE = figures({
  scout: { name: '牙签探子', colour: '#A89AA8', draw: (c) => ({ ...mouseBase(c),
    hat: shape('M-25,-64 Q-8,-84 14,-76 Q24,-70 26,-60 Q2,-72 -25,-64Z', '#5E8FB8')
      + shape('M24,-62 l11,-5 -2,8 5,7 -14,-3z', '#5E8FB8')
      + line('M-13,-71 l6,4 M-3,-75 l5,6 M9,-74 l5,7', 2, C.enamel),
    tool: stick('M12,-17 L-34,-25', 2)
      + shape('M-34,-28 l-9,1 8,5z', C.wood, edge(2)) }) },
  thimble: { name: '顶针铁头', colour: '#B08A6E', draw: (c) => ({ ...mouseBase(c),
    hat: shape('M-17,-66 L-11,-89 Q1,-95 12,-88 L20,-65 Q1,-74 -17,-66Z', C.steel)
      + shape('M-19,-63 Q1,-73 22,-62 l1,-6 Q1,-79 -18,-69z', '#8FA3AD')
      + each([[-5, -83], [4, -84], [-7, -77], [1, -78], [9, -78]], ([x, y]) => dot(x, y, 1.6, '#7C919B', FLAT)),
    tool: dot(-23, -20, 14, '#D8AE4A') + dot(-23, -20, 9, '#EBCB77', edge(2)) // coat button as a shield
      + each([[-26, -23], [-20, -23], [-26, -17], [-20, -17]], ([x, y]) => dot(x, y, 1.6, C.ink, FLAT)) }) },
  umbrella: { name: '纸伞飞贼', colour: '#8E9BB5', draw: (c) => ({ ...mouseBase(c),
    back: mouseBase(c).back + stick('M16,-20 L5,-100', 2),
    hat: shape('M-36,-80 Q-24,-108 5,-106 Q33,-100 38,-72 Q30,-80 21,-75 Q14,-85 2,-80 Q-8,-89 -17,-82 Q-27,-87 -36,-80Z', C.taro)
      + shape('M5,-106 Q-12,-98 -17,-82 Q-8,-89 2,-80 Q14,-85 21,-75 Q18,-96 5,-106Z', '#F3DFA6', edge(2))
      + dot(6, -107, 3, C.yolk),
    tool: stick('M15,-34 L17,-8', 2) }) },
  cork: { name: '软木水手', colour: '#C4A27E', draw: (c) => ({ ...mouseBase(c),
    shadow: oval(0, 0, 38, 7, '#FFF', `${FLAT} opacity=".5"`),
    body: mouseBase(c).body + shape('M-36,-16 Q0,0 36,-16 V-7 Q28,3 0,3 Q-28,3 -36,-7Z', '#C58A55')
      + line('M-25,-4 h3 M-8,-1 h3 M9,-3 h4 M24,-6 h3', 2.4, '#94603A'),
    hat: shape('M-24,-64 L-27,-74 L-9,-72 L3,-93 L14,-71 L30,-70 L24,-60 Q2,-72 -24,-64Z', '#F4F4EC')
      + line('M-9,-72 Q4,-66 14,-71', 2), // paper hat
    tool: stick('M-12,-34 L-34,6') }) },
  yarn: { name: '毛线力士', colour: '#8C6F66', draw: (c) => ({ ...mouseBase(c),
    tool: dot(-23, -19, 19, '#4FA39B') + line('M-12,-3 q12,7 22,2 t20,0', 3, '#4FA39B')
      + line('M-38,-26 q14,-12 28,-2 M-41,-18 q18,-10 34,4 M-38,-9 q14,-6 27,2 M-30,-34 q-6,16 4,32 M-18,-37 q-3,18 4,34', 2.2, '#2B6F6B') }) },
  spring: { name: '弹簧跳跳', colour: '#B7A27C', draw: (c) => ({ ...mouseBase(c),
    back: mouseBase(c).back + line('M-17,-2 h34 l-30,5 h26', 4, C.steel),
    hat: line('M-8,-78 l20,-5 l-18,-6 l20,-5 l-18,-6 l16,-5', 6.5) + line('M-8,-78 l20,-5 l-18,-6 l20,-5 l-18,-6 l16,-5', 2.6, C.steel)
      + dot(9, -110, 6, C.yolk) + box(-19, -79, 40, 8, 4, C.taro) }) },
  drummer: { name: '瓶盖鼓手', colour: '#9C8FA6', draw: (c) => ({ ...mouseBase(c),
    tool: shape(scallop(-14, -19, 16, 14), C.yolk) + dot(-14, -19, 10.5, '#FFE2A0', edge(2)) + star(-14, -19, 6, C.rim, edge(1.6)) // a bottle cap
      + stick('M-34,-40 L-20,-26', 2) + stick('M8,-42 L-6,-28', 2),
    hat: shape('M-20,-66 Q-14,-86 4,-86 Q22,-84 24,-64 Q2,-74 -20,-66Z', C.rim) + line('M4,-86 v-9', 3) + dot(4, -97, 4.5, C.yolk) }) },
  candle: { name: '烛头巫师', colour: '#7F8A9C', draw: (c) => ({ ...mouseBase(c),
    back: mouseBase(c).back + shape('M-14,-36 Q-26,-18 -24,-2 H30 Q34,-22 18,-38Z', C.taro),
    hat: shape('M-16,-66 L-13,-96 q4,-6 9,-1 q5,-6 10,0 q5,-4 8,2 L18,-64 Q2,-74 -16,-66Z', '#F6EBD2')
      + line('M-10,-84 v9 M12,-86 v12', 2.4, '#D9C49A') + line('M1,-98 v-6', 3) + flame(1, -112, 0.62),
    tool: stick('M-20,-6 L-28,-50', 2.2) + dot(-29, -54, 6, C.mint) }) },
  cracker: { name: '炮仗莽汉', colour: '#9A8478', draw: (c) => ({ ...mouseBase(c),
    back: mouseBase(c).back + `<g transform="rotate(16 30 -40)">${line('M31,-78 q0,-10 8,-11', 2.6) + box(20, -78, 22, 62, 5, C.taro) // a firecracker on his back
      + box(20, -69, 22, 7, 0, C.yolk, edge(2)) + box(20, -33, 22, 7, 0, C.yolk, edge(2)) + star(41, -92, 8, C.yolk, edge(2))}</g>`,
    hat: line('M-22,-68 Q0,-78 22,-65', 5) + each([[-12, -73], [4, -74]], ([x, y]) => dot(x, y, 7.5, '#D8AE4A', edge(2.4)) + dot(x, y, 4.2, C.mint, FLAT)), // goggles
    tool: stick('M-14,-16 L-40,-34', 2.4) + dot(-41, -35, 4.5, C.porcelain, edge(2.2)) + flame(-43, -45, 0.5) }) },
  ladder: { name: '筷梯工兵', colour: '#A8A08A', draw: (c) => ({ ...mouseBase(c),
    hat: shape('M-21,-66 C-22,-80 -10,-90 1,-91 C14,-90 24,-78 23,-63 Q1,-73 -21,-66Z', '#B9824A') // half a walnut
      + line('M1,-90 v19 M-12,-81 q5,1 3,6 t4,3 M13,-80 q-5,1 -3,5 t-3,4', 2, '#7F5430'),
    tool: times(4, (i) => stick(`M${-46 - i * 1.5},${-14 - i * 18} h18`, 2.2)) + stick('M-44,-2 L-51,-82', 3, C.rim) + stick('M-26,-2 L-33,-82', 3, C.rim) }) },
  racer: { name: '罐头车手', colour: '#C2956A', draw: (c) => ({ ...mouseBase(c),
    shadow: shadow(38),
    leg1: '',
    leg2: '',
    body: mouseBase(c).body + line('M34,-26 v-12', 3) + oval(34, -43, 5, 6, 'none', edge(3)) // a sardine tin with its key
      + box(-41, -28, 80, 21, 8, C.porcelain) + box(-43, -31, 84, 6, 3, C.steel, edge(2.4))
      + shape('M-12,-17 q9,-8 18,-1 l7,-4 v9 l-7,-3 q-9,6 -18,-1z', C.enamel, FLAT),
    hat: shape('M-22,-65 C-22,-82 -10,-89 2,-89 C16,-89 27,-78 25,-58 Q2,-74 -22,-65Z', C.enamel) + shape('M-5,-88 q10,7 10,19 l8,2 q1,-15 -7,-22z', C.porcelain, FLAT),
    tool: each([-25, 25], (x: number) => dot(x, -9, 10, '#D8AE4A') + dot(x - 3, -9, 1.6, C.ink, FLAT) + dot(x + 3, -9, 1.6, C.ink, FLAT)), // buttons for wheels
    arms: hands(c.main, [-20, -31], [14, -31]) }) },
  digger: { name: '茶匙矿工', colour: '#7E6E6A', draw: (c) => ({ ...mouseBase(c),
    hat: shape('M-19,-68 C-18,-84 -8,-89 2,-89 C14,-89 22,-80 22,-66Z', C.yolk) + shape('M-28,-66 Q0,-78 27,-62 l-1,-6 Q0,-82 -27,-72z', C.yolkDark, edge(2.4))
      + dot(-12, -81, 6, '#FFF9D8', edge(2.4)),
    tool: stick('M18,-33 L-28,-16', 3, C.steel) + `<g transform="rotate(-20 -36 -13)">${oval(-36, -13, 14, 9, C.steel) + oval(-37, -15, 8, 4, '#8A5A40', FLAT)}</g>` }) },
  glider: { name: '纸镖飞行员', colour: '#B9A8B8', draw: (c) => ({ ...mouseBase(c),
    shadow: '',
    leg1: '',
    leg2: '',
    back: mouseBase(c).back + shape('M-40,-14 L30,-40 L22,-14Z', '#C9DCE6'),
    body: mouseBase(c).body + shape('M-52,-13 L26,-10 L32,6Z', '#C9DCE6') + shape('M-52,-13 L44,-23 L36,-4Z', '#F4F4EC') // a paper dart
      + line('M-8,-14 L34,-17 M4,-10 L32,-10', 1.6, '#8FB4D4'),
    hat: shape('M-21,-66 C-18,-82 16,-88 25,-62 l1,14 q-8,3 -10,-4 l-2,-14 Q-4,-72 -21,-66Z', '#8A5A40') + dot(-8, -74, 5.5, C.mint, edge(2.4)) + dot(4, -75, 5.5, C.mint, edge(2.4)),
    arms: flip(scarf(0, -33, 36, C.yolk)) + hands(c.main, [-20, -21]) }) },
  sock: { name: '袜子隐士', colour: '#6F7484', draw: (c) => ({ ...mouseBase(c),
    hat: shape('M-23,-66 C-22,-84 -8,-96 10,-98 C26,-100 42,-94 44,-80 q1,12 -9,12 q-8,-1 -9,-12 L25,-60 Q2,-74 -23,-66Z', '#4A4E73') // a sock for a hood
      + line('M-16,-80 Q4,-86 23,-76 M-5,-91 Q10,-92 24,-86', 4, C.mint) + shape('M27,-79 q9,-4 16,-2 q1,12 -8,12 q-7,-1 -8,-10z', C.mint, FLAT)
      + shape('M-25,-64 Q2,-73 26,-58 l1,-7 Q2,-80 -24,-71z', C.enamel, edge(2.4)),
    tool: shape('M-19,-36 Q2,-26 22,-38 L29,-8 l-9,-4 -6,7 -8,-6 -8,6 -7,-6 -9,3Z', '#4A4E73'),
    arms: hands(c.main, [-21, -26]) }) },
  wok: { name: '铁锅硬汉', colour: '#A3907E', draw: (c) => ({ ...mouseBase(c),
    hat: stick('M26,-70 l17,-5', 4) + shape('M-28,-66 C-24,-88 -8,-92 1,-92 C12,-92 26,-86 29,-66 Q0,-74 -28,-66Z', '#565B66') // a doll's wok
      + shape('M-31,-63 Q0,-72 32,-63 v-5 Q0,-78 -31,-68z', '#8FA3AD', edge(2.4)) + line('M-14,-81 q5,-6 12,-6', 2.6, C.steel) }) },
  domino: { name: '骨牌盾手', colour: '#8F9A8C', draw: (c) => ({ ...mouseBase(c),
    tool: box(-43, -43, 24, 42, 5, '#C9DCE6') + box(-47, -43, 23, 42, 5, '#F4F4EC') + line('M-42,-22 h13', 2)
      + each([[-40, -37], [-35.5, -32.5], [-31, -28], [-40, -16], [-31, -16], [-40, -8], [-31, -8]], ([x, y]) => dot(x, y, 2.2, C.ink, FLAT)) }) },
});
