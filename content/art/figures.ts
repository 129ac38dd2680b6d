// biome-ignore-all format: a drawing reads best with one shape a line
// Food, mice and the player. A figure stands with its feet on (0, 0).
import { box, C, dark, dot, each, edge, FLAT, flame, light, line, oval, shape, star } from './shapes';

// ---------------------------------------------------------------- figures: common pieces
export type Mood = 'smile' | 'brave' | 'shout' | 'sleepy' | 'hurt';
type Point = readonly [x: number, y: number];
/**
 * SVG text by part. A figure leaves out what it does not have: the saucer has just a shadow, a
 * body and a face.
 */
type Parts = Partial<Record<Part, string>>;
/**
 * The shades are derived from `main` in `painter`, so a recoloured figure keeps matching shadows
 * and highlights. Colours written as fixed values in a drawing stay as they are.
 */
interface Tones { main: string; dark: string; light: string }
/**
 * `colour` and `mood` are read by `painter`, `only` and `rim` by `figure`. A mood changes foods
 * alone, since the mice draw their own faces, and `avatar` takes neither a mood nor a `colour`.
 */
export interface FigureOptions { colour?: string; mood?: Mood; only?: readonly Part[]; rim?: boolean }
/**
 * One entry of FOODS or MICE: the defaults of a figure and the function that draws it.
 */
interface Figure {
  /**
   * The name as text. Code picks a figure by its key in the table, not by this.
   */
  name: string;
  /** What a food does on the field. */
  role?: string;
  /**
   * The main colour when the caller gives none.
   */
  colour: string;
  /**
   * The mood when the caller gives none; without this one too, `painter` falls back to a smile.
   */
  mood?: Mood;
  /**
   * Line width of the whole figure, 3 if left out. The two big mice, king and general, take 4.
   */
  outline?: number;
  /** How far the figure sits above the lower edge of its card. */
  lift?: number;
  /**
   * Runs anew for each picture. `look` already knows the mood, so a drawing merely says where the
   * face goes and, for narrow or wide ones, how far apart the eyes are. The order of the returned
   * keys has no effect, because PARTS sets the order of painting.
   */
  draw(c: Tones, look: (x: number, y: number, gap?: number) => string): Parts;
}
/**
 * Returns its argument unchanged. It is there for the types: entries are checked against Figure
 * while the keys stay known, so `food` and `mouse` accept just the kinds in their tables.
 */
const figures = <K extends string>(table: Record<K, Figure>) => table;

/** The parts of a figure from back to front; each is one picture of an animation. */
export type Part = 'shadow' | 'back' | 'leg1' | 'leg2' | 'body' | 'face' | 'hat' | 'tool' | 'arms';
/**
 * This order is the order of painting, later parts over earlier ones. The shadow must stay first,
 * because `figure` drops it from the cream edge with `slice(1)`.
 */
export const PARTS: readonly Part[] = ['shadow', 'back', 'leg1', 'leg2', 'body', 'face', 'hat', 'tool', 'arms'];

/** Joins parts. `only` picks some of them, `rim` lays the cream sticker edge under them (dark maps, cells, title screens). */
const figure = (parts: Parts, { only = PARTS, rim = false }: FigureOptions, width: number) => {
  // A part is drawn when the figure has it, with text that is not empty, and the caller asked for
  // it. The order within `only` does not matter.
  const wanted = (name: Part) => parts[name] && only.includes(name);
  // The line width and colour sit on the outer group and are inherited by shapes that set none of
  // their own. Each part gets its own group with a `data-part`, so it can be found in the markup.
  const draw = (names: readonly Part[]) => `<g ${edge(width)}>${each(names.filter(wanted), (name) => `<g data-part="${name}">${parts[name]}</g>`)}</g>`;
  // The widened copy goes first and the real figure covers its middle, leaving a cream band. The
  // shadow is left out of the copy, or it would get an edge as well. With `rim` set, each drawn
  // part except the shadow therefore appears twice in the markup under the same `data-part`.
  return (rim ? halo(draw(PARTS.slice(1))) : '') + draw(PARTS);
};
/**
 * Works on the finished text: hex strokes turn cream and each width grows by 6, which is 3 more on
 * either side of the line. A width of 2.4 becomes 8.4. Fills are kept, as the figure on top hides
 * them. Strokes written in another way, such as "none" or with single quotes, do not match, so
 * shapes have to keep to this form. The captured width arrives as text, hence `Number`.
 */
const halo = (svg: string) => svg.replace(/stroke="#\w+"/g, `stroke="${C.enamel}"`)
  .replace(/stroke-width="([\d.]+)"/g, (_, width: number) => `stroke-width="${Number(width) + 6}"`);

/**
 * Centred on the ground line, so half of it shows below the feet. The saucer and the cork mouse
 * use a pale oval instead.
 */
const shadow = (r: number) => oval(0, 0, r, r / 5, C.ink, `${FLAT} opacity=".25"`);
/**
 * The rotation names the highlight's own centre; without it the oval would swing around the feet
 * at (0, 0).
 */
const shine = (x: number, y: number, rx: number, ry: number, turn = -25) => oval(x, y, rx, ry, '#FFF', `${FLAT} opacity=".8" transform="rotate(${turn} ${x} ${y})"`);
const speck = (x: number, y: number) => dot(x, y, 1.3, '#FFD9A0', FLAT);
/**
 * Hands go in `arms`, the last part painted, so they lie over the tool and seem to hold it.
 */
const hands = (c: string, ...places: Point[]) => each<Point>(places, ([x, y]) => dot(x, y, 5.5, c));
/**
 * A shoe reaches from 5 left of `x` to 8 right, so the toes point right, the way the food looks.
 * The shoes come first in a body, which then covers their tops.
 */
const shoes = (...xs: number[]) => each(xs, (x: number) => shape(`M${x - 5},-1 q-2,-8 4,-8 q8,0 9,8z`, C.ink)
  + line(`M${x - 4},-1 h11`, 2.2, C.enamel));
/** Any long thin thing: an ink line with a coloured line inside. */
const stick = (path: string, width = 3, colour = C.wood) => line(path, width + 4) + line(path, width, colour);
/** The kerchief of the city guard, `w` wide, its knot behind. */
const scarf = (x: number, y: number, w: number, colour = C.chilli) => shape(`M${x - w / 2 + 2},${y} l-11,-5 l2,6 l-5,5 l14,1z`, dark(colour), edge(2.4))
  + shape(`M${x - w / 2},${y - 4} q${w / 2},7 ${w},0 v6 q${-w / 2},8 ${-w},0z`, colour, edge(2.4));
/** A ring of `n` round lobes: cake edges, bottle caps, paper frills. */
const scallop = (x: number, y: number, r: number, n: number) => {
  // The angle of step `i` in radians, with `n` steps to a full turn. Halves are allowed: `lobe`
  // asks for step 0.5.
  const turn = (i: number) => (i * 2 * Math.PI) / n;
  // Steps run clockwise from the top, rounded to a tenth.
  const point = (i: number) => `${(x + r * Math.sin(turn(i))).toFixed(1)},${(y - r * Math.cos(turn(i))).toFixed(1)}`;
  // Half the distance between two neighbouring points, plus 15 percent. The arcs are thus a little
  // flatter than half circles, and the radius is large enough to span the gap. For a radius of 28
  // with 12 lobes the half distance is about 7.2 and the result 8.3.
  const lobe = (r * Math.sin(turn(0.5)) * 1.15).toFixed(1);
  // The path draws `n` arcs, and the last one ends at point `n`, which is point 0 again. As the
  // points run clockwise, the sweep flag 1 makes the lobes bulge outwards; 0 would turn them in.
  return `M${point(0)}${Array.from({ length: n }, (_, i) => `A${lobe},${lobe} 0 0 1 ${point(i + 1)}`).join('')}Z`;
};

/** Bean eyes `gap` apart, cheeks and a mouth. All food looks right: the glints sit right and the face 3 to 5 px off the middle. */
const face = (x: number, y: number, mood: Mood, gap = 17) => {
  // The centres of the eyes: with x 4 and a gap of 17 they are -4.5 and 12.5.
  const [l, r] = [x - gap / 2, x + gap / 2];
  // The glint sits to the right of the middle in both eyes, which gives the look to the right.
  const open = (ex: number) => oval(ex, y, 3.7, 5.2, C.ink, FLAT) + dot(ex + 1.2, y - 2.2, 1.7, '#FFF', FLAT);
  const closed = (ex: number) => line(`M${ex - 4},${y} q4,4 8,0`, 2.6);
  // The left eye is drawn as ">" and the right as "<", both pointing to the middle. The comparison
  // with `x` tells which one it is, so the gap must be above 0.
  const pinched = (ex: number) => line(ex < x ? `M${ex - 3},${y - 4} l6,4 l-6,4` : `M${ex + 3},${y - 4} l-6,4 l6,4`, 2.6);
  // The inner ends are 2.6 lower than the outer ones, which makes a frown. They belong to the
  // brave mood alone.
  const brows = line(`M${l - 4.5},${y - 9.5} l7,2.6 M${r + 4.5},${y - 9.5} l-7,2.6`, 2.6);
  // The table is built in full on each call and one pair is taken from it: a function that draws
  // one eye, and the finished text of the mouth with any brows. `satisfies` makes a new Mood fail
  // to compile until it has an entry here.
  const [eye, rest] = ({
    smile: [open, line(`M${x - 4},${y + 6} q4,4.5 8,0`, 2.4)],
    brave: [open, brows + line(`M${x - 3},${y + 7.5} q5,1.5 7.5,-2.5`, 2.4)],
    shout: [open, shape(`M${x - 5},${y + 5.5} h10 q0,8 -5,8 q-5,0 -5,-8z`, C.chilliDark, edge(2))],
    sleepy: [closed, oval(x, y + 8, 2.2, 2.8, C.chilliDark, edge(1.6))],
    hurt: [pinched, line(`M${x - 5},${y + 9} l3,-3 l3,3 l3,-3`, 2.2)],
  } satisfies Record<Mood, [(ex: number) => string, string]>)[mood];
  // The cheeks lie 4.5 outside the eyes and 6.5 below them, and are drawn first so the eyes
  // overlap them. With x 4 and a gap of 17 they are centred at -9 and 17.
  return each([l - 4.5, r + 4.5], (cx: number) => oval(cx, y + 6.5, 3.6, 2.3, C.blush, `${FLAT} opacity=".8"`)) + eye(l) + eye(r) + rest;
};

// ---------------------------------------------------------------- food
// A food is its own shape with shoes, one kitchen tool and one red piece (red food: a teal one).
// `draw` gets the main colour with a dark and a light tone (`c`) and the face in the wanted mood.
export const FOODS = figures({
  yam: { name: '烤薯火头', role: '产火', colour: '#B04A66', draw: (c, look) => ({
    shadow: shadow(22),
    body: shoes(-10, 8) + flame(1, -63, 0.9)
      + shape('M-21,-24 C-24,-42 -17,-58 0,-58 C17,-58 25,-42 21,-24 C19,-9 10,-5 0,-5 C-10,-5 -19,-9 -21,-24Z', c.main)
      + shape('M21,-24 C19,-9 10,-5 0,-5 C-6,-5 -11,-6 -15,-10 C2,-7 13,-14 15,-38 h7 q1,8 -1,14Z', c.dark, FLAT)
      + shape('M-21,-38 l7,4 5,-6 7,5 6,-6 7,5 10,-4 C19,-52 12,-58 0,-58 C-12,-58 -20,-50 -21,-38Z', '#FFC74A') // peeled top
      + shine(-8, -50, 6, 2.4),
    face: look(4, -25),
    tool: stick('M24,-14 L30,-33', 2.6) + shape('M31,-33 q-14,-10 -4,-25 q17,-2 19,15 q-6,12 -15,10z', '#F0D9A0') // palm fan
      + line('M31,-34 v-20 M31,-34 l9,-15', 1.6),
    arms: hands(c.main, [-22, -18], [24, -18]),
  }) },
  haw: { name: '山楂弹弓手', role: '直射', mood: 'brave', colour: '#DB3C33', draw: (c, look) => ({
    shadow: shadow(19),
    body: shoes(-8, 7) + stick('M0,-70 v-10', 2.5) + dot(0, -67, 9, c.main) + dot(0, -51, 13, c.main) + dot(0, -26, 21, c.main)
      + shape('M18,-37 A21,21 0 0 1 -13,-10 C2,-7 15,-17 18,-37Z', c.dark, FLAT)
      + shine(-4, -70, 3, 1.8) + shine(-6, -56, 4, 2.2) + shine(-13, -36, 5, 2.6, -50)
      + speck(7, -54) + speck(3, -60) + speck(4, -64) + speck(-16, -24) + speck(-12, -16) + speck(1, -10),
    face: look(4, -26),
    tool: stick('M29,-8 v-13 q-8,-2 -7,-14 M29,-21 q8,-2 7,-14') + line('M22,-35 q7,6 14,0', 2)
      + dot(29, -34, 4.5, c.main, edge(2)),
    arms: scarf(0, -43, 23, C.rim) + hands(c.main, [29, -14], [-20, -17]),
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
  youtiao: { name: '油条枪兵', role: '近战', mood: 'brave', colour: '#E6A045', draw: (c, look) => ({
    shadow: shadow(19),
    back: stick('M22,-4 L30,-74', 2.4) + shape('M27,-72 l5,-12 3,13z', C.steel),
    body: shoes(-9, 7)
      + shape('M-17,-14 C-21,-22 -13,-28 -17,-36 C-21,-44 -13,-50 -16,-58 C-17,-71 -3,-73 0,-65 C3,-73 18,-71 17,-58 C14,-50 22,-44 18,-36 C14,-28 22,-22 18,-14 C16,-3 3,-3 0,-7 C-3,-3 -16,-3 -17,-14Z', c.main)
      + shape('M17,-58 C14,-50 22,-44 18,-36 C14,-28 22,-22 18,-14 C16,-3 3,-3 0,-7 C10,-10 12,-20 9,-28 C14,-38 8,-46 11,-68 q7,3 6,10z', c.dark, FLAT)
      + line('M0,-64 q-4,6 0,12 M-11,-60 q4,2 4,6 M-12,-15 q5,-1 6,-5', 2.2, c.dark) + shine(-12, -49, 4, 2.2, -75),
    face: look(3, -36, 16),
    arms: scarf(1, -19, 35) + hands(c.main, [-19, -19], [24, -20]),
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
    back: line('M-18,-56 q-7,-7 0,-13 t0,-12 M0,-60 q-7,-7 0,-13 t0,-11 M17,-56 q-7,-7 0,-13 t0,-12', 3.4, '#8FB25A'), // it smells
    body: shoes(-13, 10) + box(-26, -55, 53, 50, 9, c.main) + shape('M27,-46 v32 q0,9 -9,9 h-28 q26,-6 27,-50 h1 q9,0 9,9z', c.dark, FLAT)
      + shape('M-26,-46 q0,-9 9,-9 h35 q9,0 9,9 q-5,7 -10,1 q-5,9 -11,0 q-6,8 -11,0 q-7,8 -12,0 q-5,5 -9,-1z', C.chilli) // chilli sauce
      + shape('M-19,-20 C-20,-34 -9,-38 3,-38 C17,-38 25,-33 24,-20 C22,-10 13,-8 3,-8 C-7,-8 -18,-10 -19,-20Z', '#EFE3C4', edge(2.2))
      + dot(-18, -30, 1.6, c.light, FLAT) + dot(-20, -14, 1.6, c.light, FLAT),
    face: look(4, -25, 16),
    tool: stick('M25,-6 L36,-62', 2.4) + stick('M31,-6 L43,-60', 2.4), // chopsticks
    arms: hands(c.main, [-28, -20], [29, -20]),
  }) },
});

// ---------------------------------------------------------------- mice
// One body for all; each wears what it stole from the drawer of odds and ends, and never red. They look left.
const PINK = '#F2ABA0';
/**
 * The pupil is shifted left by a third of `r` and slightly down, so the mice look left, towards
 * the food. The outline grows with the eye: at `r` 9 the line is 3 wide and the pupil 4.5 in
 * radius.
 */
const eyes = (r: number, ...places: Point[]) => each<Point>(places, ([x, y]) => oval(x, y, r, r * 1.2, '#FFF', edge(r / 3))
  + dot(x - r / 3, y + r / 5, r / 2, C.ink, FLAT));
/**
 * Ears are drawn before the head, which covers their lower part.
 */
const ear = (x: number, y: number, r: number, c: string) => dot(x, y, r, c) + dot(x, y + 1, r * 0.6, PINK, FLAT);
/**
 * Gives seven parts, without a hat or a tool. A mouse spreads them and then sets its own keys,
 * which win because they come later. To add to a part instead of replacing it, a mouse has to
 * start from `mouseBase(c).back` or `.body` again, as the umbrella and the cork do; otherwise the
 * tail or the body would be lost.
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
 * Eight of the mice build on `mouseBase`. The king and the general draw all their parts themselves
 * at about twice the size, so a change to the common body does not reach them. The drawings ignore
 * `look`, and with it the mood.
 */
export const MICE = figures({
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
  king: { name: '叉冠大王', colour: '#8A7690', outline: 4, draw: (c) => ({
    shadow: shadow(56),
    back: stick('M40,-18 C70,-8 80,-34 64,-46', 5, PINK)
      + shape('M-30,-92 Q-58,-50 -52,-8 L60,-8 Q66,-56 40,-92Z', C.rim) // tea towel
      + line('M-50,-34 h108 M40,-90 q14,40 10,82 M-38,-80 q-8,40 -4,72', 4, '#7FC0B4'),
    leg1: oval(-20, -6, 18, 8, PINK),
    leg2: oval(22, -6, 18, 8, PINK),
    body: shape('M-46,-38 C-48,-72 -26,-88 2,-88 C32,-88 50,-68 48,-36 C46,-10 24,-7 0,-7 C-24,-7 -44,-12 -46,-38Z', c.main)
      + oval(-6, -38, 30, 28, '#F3E6D8', FLAT) + line('M-10,-24 q4,4 8,0', 3) + ear(34, -116, 20, c.main)
      + ear(-22, -122, 18, c.main)
      + shape('M46,-88 C46,-64 26,-54 0,-54 C-24,-54 -54,-60 -58,-74 C-58,-84 -46,-88 -38,-98 C-30,-114 -16,-122 4,-122 C30,-122 46,-108 46,-88Z', c.main)
      + shape('M46,-88 C46,-64 26,-54 0,-54 C-10,-54 -22,-55 -32,-57 C10,-58 34,-74 30,-115 C40,-109 46,-100 46,-88Z', c.dark, FLAT),
    face: box(-42, -64, 11, 12, 2, '#FFF') + dot(-57, -80, 7.5, '#7B4A5E') + eyes(9, [-26, -93], [4, -95])
      + line('M-34,-105 l15,4 M18,-109 l-22,6', 5.5)
      + shape('M-46,-74 q-2,14 -18,14 q14,12 28,-4 q16,14 34,0 q-16,0 -18,-12 q-14,-8 -26,2z', '#5B4660'), // moustache
    hat: shape('M-24,-112 L-28,-144 q4,-6 8,0 l4,18 h4 v-21 q4,-6 8,0 l1,20 h6 l2,-20 q4,-6 8,0 l-1,21 h4 l5,-18 q5,-5 8,1 L28,-110 Q2,-124 -24,-112Z', C.steel)
      + dot(2, -120, 4.5, C.yolk),
    tool: stick('M50,-4 L62,-92', 4, C.steel)
      + shape('M44,-108 h36 q0,21 -18,21 q-18,0 -18,-21z', C.steel) + oval(62, -108, 18, 5, '#8FA3AD'),
    arms: dot(-46, -38, 10, c.main) + dot(55, -40, 10, c.main),
  }) },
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
  general: { name: '漏勺元帅', colour: '#A8825E', outline: 4, draw: (c) => ({
    shadow: shadow(54),
    back: stick('M38,-16 C70,-10 78,-38 60,-50', 5, PINK) + stick('M-56,-4 L-66,-112', 4, C.steel)
      + stick('M-66,-110 q-20,-14 -14,-38 q14,-12 28,0 q6,24 -14,38 M-66,-110 v-44 M-75,-116 q-6,-16 2,-34 M-57,-116 q6,-16 -2,-34', 3.4, C.steel), // a whisk for a standard
    leg1: oval(-20, -6, 18, 8, PINK),
    leg2: oval(22, -6, 18, 8, PINK),
    body: shape('M-44,-40 C-46,-74 -24,-90 4,-90 C34,-90 50,-68 48,-38 C46,-12 24,-7 2,-7 C-22,-7 -42,-14 -44,-40Z', '#3E6E8C')
      + shape('M48,-38 C46,-12 24,-7 2,-7 C-6,-7 -14,-8 -20,-10 C20,-12 36,-40 32,-80 Q50,-66 48,-38Z', dark('#3E6E8C'), FLAT)
      + line('M-30,-74 L36,-16', 13) + line('M-30,-74 L36,-16', 7.5, C.yolk) + line('M-24,-72 l5,-6 M-12,-62 l5,-6 M0,-51 l5,-6 M12,-40 l5,-6 M24,-30 l5,-6', 2.2) // tape measure
      + ear(36, -112, 19, c.main) + ear(-24, -118, 17, c.main)
      + shape('M46,-88 C46,-64 26,-54 0,-54 C-24,-54 -54,-60 -58,-74 C-58,-84 -46,-88 -38,-98 C-30,-114 -16,-122 4,-122 C30,-122 46,-108 46,-88Z', c.main)
      + shape('M46,-88 C46,-64 26,-54 0,-54 C-10,-54 -22,-55 -32,-57 C10,-58 34,-74 30,-115 C40,-109 46,-100 46,-88Z', c.dark, FLAT),
    face: box(-42, -64, 11, 12, 2, '#FFF') + dot(-57, -80, 7.5, '#7B4A5E') + eyes(9, [-26, -92], [4, -94])
      + line('M-36,-103 l17,4 M20,-107 l-24,6', 5.5) + line('M-48,-66 q14,9 30,3', 4) + line('M22,-78 l16,-3 M22,-72 l15,4', 2.4),
    hat: shape('M-42,-104 Q-40,-150 6,-152 Q50,-150 50,-102 Q4,-124 -42,-104Z', C.steel) // a colander for a helmet
      + shape('M-50,-100 Q4,-126 58,-98 l-3,-9 Q4,-134 -48,-109z', '#8FA3AD')
      + each([[-20, -124], [-4, -130], [12, -131], [28, -126], [-10, -141], [6, -143], [20, -140]], ([x, y]) => dot(x, y, 2.8, '#6B7C86', FLAT))
      + shape('M6,-152 q-4,-16 8,-22 q14,4 8,18 q-6,6 -16,4z', C.scallion), // an onion top for a plume
    arms: dot(-54, -42, 10, c.main) + dot(54, -44, 10, c.main),
  }) },
});

/** A figure by its kind; options: `colour`, `mood`, `only` (parts) and `rim`. */
const painter = <K extends string>(table: Record<K, Figure>) => (kind: K, options: FigureOptions = {}) => {
  // `draw` is taken off its entry and called on its own, so a drawing cannot use `this`. The
  // defaults apply to entries that leave out the mood or the outline.
  const { colour, mood = 'smile', outline = 3, draw } = table[kind];
  // The caller's colour wins. Just null and undefined fall back to the figure's own; an empty
  // string would be used as it is.
  const main = options.colour ?? colour;
  // The caller's mood comes before the figure's. A gap left out stays undefined here, which lets
  // `face` use its default of 17.
  const look = (x: number, y: number, gap?: number) => face(x, y, options.mood ?? mood, gap);
  // The whole figure is drawn before `figure` picks the parts, so `only` shortens the markup but
  // does not save the work of drawing.
  return figure(draw({ main, dark: dark(main), light: light(main) }, look), options, outline);
};
/**
 * Takes a key of FOODS: `food('haw')` gives the brave face from its entry, `food('haw', { mood:
 * 'hurt' })` the pinched eyes. The result is a piece of SVG standing on (0, 0), to be placed by
 * the caller.
 */
export const food = painter(FOODS);
export const mouse = painter(MICE);

// ---------------------------------------------------------------- people
// One body for players and townspeople; an outfit replaces coat, chest and hat, never the face.
const SKIN = '#FCD9B4';
/**
 * The chest of outfits that bring none of their own. It is painted over the coat and before the
 * head.
 */
const APRON = shape('M-12,-58 h30 l5,32 q-20,7 -40,0z', C.enamel) + flame(3, -39, 0.62);
/**
 * Hair for the back layer. It is a little wider than the head, so it shows at both sides of the
 * face.
 */
const shortHair = (hair: string) => shape('M-42,-128 Q-46,-98 -32,-92 H42 Q56,-98 54,-128Z', hair);
/**
 * Hair for the front. Its flat top is at y -146 while the head goes up to -170, so it needs a hat
 * over it, as the boy and the winter outfit have.
 */
const fringe = (hair: string) => shape('M-40,-112 Q-46,-140 -34,-146 H48 Q58,-136 52,-112 Q46,-122 44,-134 L30,-140 L22,-132 L10,-141 L-2,-132 L-12,-141 L-28,-132 Q-34,-124 -40,-112Z', hair);
/**
 * Also for the back layer. It hangs to y -70, below the chin at -80.
 */
const longHair = (hair: string) => shape('M-42,-140 Q-52,-80 -30,-70 H40 Q62,-80 54,-140Z', hair);
/**
 * Front hair that covers the crown of the head too, up to about y -178. It can be worn without a
 * hat, as the girl does.
 */
const curtain = (hair: string) => shape('M-40,-118 C-46,-160 -16,-178 8,-176 C36,-176 58,-156 52,-116 Q44,-128 42,-142 Q28,-138 22,-150 Q10,-136 -14,-140 Q-30,-136 -40,-118Z', hair);

/**
 * What may differ between people. Hair is drawn by functions that are given its colour, so the
 * same outfit works with whatever colour `avatar` settles on.
 */
interface Outfit {
  /**
   * The default colour of the body and the sleeves; a `coat` given to `avatar` replaces it.
   */
  coat: string;
  /**
   * The outfit's own hair colour. Without it, and without one from the caller, `avatar` uses a
   * dark brown.
   */
  hair?: string;
  /**
   * Replaces the apron. Its coordinates are those of the whole figure, with the feet on (0, 0).
   */
  chest?: string;
  /**
   * Painted before the legs and the body, so the head hides its middle.
   */
  back(hair: string): string;
  /**
   * Front hair and headgear together. `avatar` adds them to the `face` part and has no `hat` part,
   * so picking parts with `only` shows or hides the hat along with the face.
   */
  front(hair: string): string;
}
/**
 * Like `figures`, it returns the table as it is, checks the entries and keeps the keys for
 * OutfitName.
 */
const outfits = <K extends string>(table: Record<K, Outfit>) => table;
/**
 * All outfits are fitted to one head, which spans x -38 to 50 and y -170 to -80. If that head
 * moves in `avatar`, the hair and hats here must move with it.
 */
const OUTFITS = outfits({
  boy: {
    coat: C.rim,
    back: shortHair,
    // The basin comes after the fringe and covers its flat top, and the rim then hides the line
    // where the two meet.
    front: (hair) => fringe(hair) + shape('M-40,-146 C-38,-176 -16,-188 8,-188 C34,-188 54,-176 56,-146Z', C.enamel) // an enamel basin for a helmet
      + shape('M-50,-146 Q8,-160 66,-146 q4,9 -5,11 Q8,-148 -45,-135 q-9,-2 -5,-11z', C.rim) + flame(8, -168, 0.7),
  },
  girl: {
    coat: '#C9586B',
    // The two buns of hair lie evenly around x 7, close to the head's middle at 6, and the long
    // hair is drawn over their inner edge.
    back: (hair) => dot(-28, -168, 17, hair) + dot(42, -168, 17, hair) + longHair(hair),
    // The gleam is a lighter tone of the given hair colour, so it follows a change. The ribbons
    // are drawn in front, where the buns at the back meet the head.
    front: (hair) => curtain(hair) + line('M-22,-160 q12,-8 26,-8', 4, light(hair))
      + shape('M-36,-152 q4,-12 18,-15 l3,8 q-10,3 -13,11z M50,-152 q-4,-12 -18,-15 l-3,8 q10,3 13,11z', C.chilli),
  },
  winter: { // the padded coat of New Year prints: a golden carp, and a tiger's head for a hat
    coat: C.chilli,
    chest: shape('M-14,-40 q12,-16 30,-2 l11,-9 q-3,10 1,18 l-12,-6 q-18,12 -30,-1z', C.yolk, edge(2.4)) + dot(-6, -41, 2, C.ink, FLAT)
      + line('M2,-48 q5,7 0,14 M10,-46 q4,6 0,11', 2, C.yolkDark),
    // The round ears of the hat stand in the back layer, so the hat drawn in front covers their
    // lower part. Their colours are fixed and do not follow the hair.
    back: (hair) => dot(-30, -178, 14, C.yolk) + dot(46, -178, 14, C.yolk) + dot(-30, -178, 7, C.chilli, FLAT)
      + dot(46, -178, 7, C.chilli, FLAT) + shortHair(hair),
    // Order matters here: the hat covers the fringe's top, its marks and eyes lie on the hat, and
    // the pale band closes the lower edge last.
    front: (hair) => fringe(hair) + shape('M-46,-134 C-48,-176 -18,-190 8,-190 C36,-190 64,-176 62,-134 Q8,-156 -46,-134Z', C.yolk)
      + line('M8,-186 v14 M-2,-180 h20 M0,-172 h16', 4) + dot(-18, -162, 4, C.ink, FLAT) + dot(34, -162, 4, C.ink, FLAT)
      + shape('M-50,-132 Q8,-154 66,-132 q3,9 -6,10 Q8,-140 -45,-122 q-8,-1 -5,-10z', C.enamel),
  },
  chief: {
    coat: '#7A8C4A',
    hair: '#F2EEE4',
    back: shortHair,
    // The beard takes the hair colour, and both change together. Being part of the face, it lies
    // over the coat, but the scarf in `arms` is painted later and crosses it. There is no front
    // hair; the wide hat covers the forehead.
    front: (hair) => shape('M-30,-98 Q8,-88 46,-98 Q44,-58 8,-46 Q-26,-58 -30,-98Z', hair) + line('M-2,-92 q10,6 20,0', 5, '#D8CFBE')
      + shape('M-74,-140 Q-6,-164 8,-200 Q22,-164 90,-140 Q8,-122 -74,-140Z', '#E2B56A') // a pot lid of straw
      + line('M8,-196 L-36,-140 M8,-196 V-134 M8,-196 L52,-140', 3, '#C08D45') + dot(8, -200, 7, C.chilli),
  },
  fireGirl: {
    coat: '#D9682E',
    hair: '#C9402C',
    // The lower edge rises and falls in points instead of ending straight, and stands out on both
    // sides of the head.
    back: (hair) => shape('M-44,-132 Q-58,-92 -40,-62 q4,-12 10,-14 q2,12 10,16 H40 q4,-10 8,-16 q8,6 10,16 Q68,-92 56,-132Z', hair),
    // The flame is drawn at the origin and set on the head by its own group. Its line is scaled
    // too, so 2.6 comes out as 3.9, near the 4.5 of the rest of the figure.
    front: (hair) => curtain(hair) + `<g transform="translate(8 -184) scale(1.5)" ${edge(2.6)}>${flame(0, 0)}</g>`,
  },
  witch: {
    coat: C.taro,
    hair: '#7FA0A8',
    back: longHair,
    // The cone comes first, then the brim over its lower edge, and the band with its star on top
    // of both.
    front: (hair) => curtain(hair) + shape('M-30,-152 Q-6,-176 -2,-218 Q4,-232 26,-226 Q14,-214 22,-196 Q30,-170 48,-152Z', '#5B4660')
      + shape('M-62,-146 Q8,-172 80,-146 Q8,-126 -62,-146Z', '#5B4660') + line('M-26,-159 Q8,-170 43,-159', 8, C.yolk) + star(8, -164, 9, C.chilli, edge(2)),
  },
});
/**
 * Taken from the table, so a new outfit is accepted by `avatar` without a second list.
 */
export type OutfitName = keyof typeof OUTFITS;

/** A player or one of the townspeople, 180 high, head around (6, -125); `coat` and `hair` are free colours. */
export const avatar = (kind: OutfitName = 'boy', { coat, hair, ...options }: FigureOptions & { coat?: string; hair?: string } = {}) => {
  const outfit = OUTFITS[kind];
  const cloth = coat ?? outfit.coat;
  // The caller's hair colour comes first, then the outfit's, then the common brown: the chief is
  // pale by default, the boy brown.
  const locks = hair ?? outfit.hair ?? '#4B2F33';
  // The eyes stand at x -6 and 28, a little right of the head's middle, which turns the face
  // slightly to the right. Both have their glints on the same side, or they would seem to squint.
  const eye = (x: number) => oval(x, -118, 6, 9, C.ink, FLAT) + dot(x + 2, -122, 3, '#FFF', FLAT) + dot(x - 2, -113, 1.6, '#FFF', FLAT);
  // `x` is the left edge of the boot, which is 25 wide. The boot is drawn after the trouser leg
  // and covers its end at y -6. With x -24 and 4 the boots leave a gap of 3.
  const leg = (x: number) => box(x + 3, -30, 18, 24, 3, '#4A4E63') + shape(`M${x},-1 v-6 q2,-8 12,-7 q12,0 13,13z`, '#5C3A34');
  // From `options` just `only` and `rim` have an effect here. In `body` the coat, the chest and
  // the head follow one another, so the head lies over the collar. The scarf is in `arms`, the
  // last part, and thus passes over the chin and any beard; leaving out `arms` removes it too.
  return figure({
    shadow: shadow(36),
    back: outfit.back(locks),
    leg1: leg(-24),
    leg2: leg(4),
    body: shape('M-18,-78 Q-30,-50 -28,-24 Q2,-14 32,-24 Q32,-52 22,-78Z', cloth) + (outfit.chest ?? APRON)
      + shape('M-38,-126 C-38,-158 -14,-170 8,-170 C34,-170 50,-152 50,-126 C50,-98 32,-80 8,-80 C-18,-80 -38,-98 -38,-126Z', SKIN),
    face: eye(-6) + eye(28) + line('M-14,-134 q7,-5 14,-2 M22,-136 q7,-3 13,2', 3.4)
      + shape('M5,-104 h14 q-1,9 -7,9 q-6,0 -7,-9z', C.chilliDark, edge(3))
      + each([-16, 38], (x: number) => oval(x, -104, 7, 4.5, C.blush, `${FLAT} opacity=".7"`)) + outfit.front(locks),
    tool: stick('M40,-34 L54,-92', 5) + oval(57, -104, 9, 14, C.wood), // cooking spoon
    arms: shape('M-20,-72 Q-40,-60 -38,-42 l12,2 q2,-14 10,-20z', cloth) + dot(-32, -38, 8, SKIN)
      + shape('M22,-72 Q42,-62 46,-50 l-10,8 q-8,-10 -14,-12z', cloth) + dot(43, -44, 8, SKIN)
      + shape('M-18,-82 Q2,-68 24,-82 l3,9 Q2,-56 -21,-73z', C.chilli)
      + shape('M-20,-76 l-16,4 6,6 -4,9 18,-10z', C.chilliDark), // scarf
  }, options, 4.5);
};
