// biome-ignore-all format: a drawing reads best with one shape a line
// The pieces from which food, mice and people are made. A figure stands with its feet on (0, 0).
import { C, dark, dot, each, edge, FLAT, light, line, oval, rod, shape } from '../shapes';

export type Mood = 'smile' | 'brave' | 'shout' | 'sleepy' | 'hurt';
export type Point = readonly [x: number, y: number];
type Parts = Partial<Record<Part, string>>;
export interface Tones { main: string; dark: string; light: string }
export interface FigureOptions { colour?: string; mood?: Mood; only?: readonly Part[]; rim?: boolean }
interface Figure {
  name: string;
  /** What a food does on the field. */
  role?: string;
  colour: string;
  mood?: Mood;
  outline?: number;
  /** How far the figure sits above the lower edge of its card. */
  lift?: number;
  draw(c: Tones, look: (x: number, y: number, gap?: number) => string): Parts;
}
export const figures = <K extends string>(table: Record<K, Figure>) => table;

/** The parts of a figure from back to front; each is one picture of an animation. */
export type Part = 'shadow' | 'back' | 'leg1' | 'leg2' | 'body' | 'face' | 'hat' | 'tool' | 'arms';
export const PARTS: readonly Part[] = ['shadow', 'back', 'leg1', 'leg2', 'body', 'face', 'hat', 'tool', 'arms'];

/** Joins parts. `only` picks some of them, `rim` lays the cream sticker edge under them (dark maps, cells, title screens). */
export const figure = (parts: Parts, { only = PARTS, rim = false }: FigureOptions, width: number) => {
  const wanted = (name: Part) => parts[name] && only.includes(name);
  const draw = (names: readonly Part[]) => `<g ${edge(width)}>${each(names.filter(wanted), (name) => `<g data-part="${name}">${parts[name]}</g>`)}</g>`;
  return (rim ? halo(draw(PARTS.slice(1))) : '') + draw(PARTS);
};
const halo = (svg: string) => svg.replace(/stroke="#\w+"/g, `stroke="${C.enamel}"`)
  .replace(/stroke-width="([\d.]+)"/g, (_, width: number) => `stroke-width="${Number(width) + 6}"`);

export const shadow = (r: number) => oval(0, 0, r, r / 5, C.ink, `${FLAT} opacity=".25"`);
export const shine = (x: number, y: number, rx: number, ry: number, turn = -25) => oval(x, y, rx, ry, '#FFF', `${FLAT} opacity=".8" transform="rotate(${turn} ${x} ${y})"`);
export const speck = (x: number, y: number) => dot(x, y, 1.3, '#FFD9A0', FLAT);
export const hands = (c: string, ...places: Point[]) => each<Point>(places, ([x, y]) => dot(x, y, 5.5, c));
export const shoes = (...xs: number[]) => each(xs, (x: number) => shape(`M${x - 5},-1 q-2,-8 4,-8 q8,0 9,8z`, C.ink)
  + line(`M${x - 4},-1 h11`, 2.2, C.enamel));
/** Any long thin thing: an ink line with a coloured line inside. */
export const stick = (path: string, width = 3, colour = C.wood) => rod(path, width, colour, 2);
/** The kerchief of the city guard, `w` wide, its knot behind. */
export const scarf = (x: number, y: number, w: number, colour = C.chilli) => shape(`M${x - w / 2 + 2},${y} l-11,-5 l2,6 l-5,5 l14,1z`, dark(colour), edge(2.4))
  + shape(`M${x - w / 2},${y - 4} q${w / 2},7 ${w},0 v6 q${-w / 2},8 ${-w},0z`, colour, edge(2.4));
/** A ring of `n` round lobes: cake edges, bottle caps, paper frills. */
export const scallop = (x: number, y: number, r: number, n: number) => {
  const turn = (i: number) => (i * 2 * Math.PI) / n;
  const point = (i: number) => `${(x + r * Math.sin(turn(i))).toFixed(1)},${(y - r * Math.cos(turn(i))).toFixed(1)}`;
  const lobe = (r * Math.sin(turn(0.5)) * 1.15).toFixed(1);
  return `M${point(0)}${Array.from({ length: n }, (_, i) => `A${lobe},${lobe} 0 0 1 ${point(i + 1)}`).join('')}Z`;
};

/** Bean eyes `gap` apart, cheeks and a mouth. All food looks right: the glints sit right and the face 3 to 5 px off the middle. */
export const face = (x: number, y: number, mood: Mood, gap = 17) => {
  const [l, r] = [x - gap / 2, x + gap / 2];
  const open = (ex: number) => oval(ex, y, 3.7, 5.2, C.ink, FLAT) + dot(ex + 1.2, y - 2.2, 1.7, '#FFF', FLAT);
  const closed = (ex: number) => line(`M${ex - 4},${y} q4,4 8,0`, 2.6);
  const pinched = (ex: number) => line(ex < x ? `M${ex - 3},${y - 4} l6,4 l-6,4` : `M${ex + 3},${y - 4} l-6,4 l6,4`, 2.6);
  const brows = line(`M${l - 4.5},${y - 9.5} l7,2.6 M${r + 4.5},${y - 9.5} l-7,2.6`, 2.6);
  const [eye, rest] = ({
    smile: [open, line(`M${x - 4},${y + 6} q4,4.5 8,0`, 2.4)],
    brave: [open, brows + line(`M${x - 3},${y + 7.5} q5,1.5 7.5,-2.5`, 2.4)],
    shout: [open, shape(`M${x - 5},${y + 5.5} h10 q0,8 -5,8 q-5,0 -5,-8z`, C.chilliDark, edge(2))],
    sleepy: [closed, oval(x, y + 8, 2.2, 2.8, C.chilliDark, edge(1.6))],
    hurt: [pinched, line(`M${x - 5},${y + 9} l3,-3 l3,3 l3,-3`, 2.2)],
  } satisfies Record<Mood, [(ex: number) => string, string]>)[mood];
  return each([l - 4.5, r + 4.5], (cx: number) => oval(cx, y + 6.5, 3.6, 2.3, C.blush, `${FLAT} opacity=".8"`)) + eye(l) + eye(r) + rest;
};

/** A figure by its kind; options: `colour`, `mood`, `only` (parts) and `rim`. */
export const painter = <K extends string>(table: Record<K, Figure>) => (kind: K, options: FigureOptions = {}) => {
  const { colour, mood = 'smile', outline = 3, draw } = table[kind];
  const main = options.colour ?? colour;
  const look = (x: number, y: number, gap?: number) => face(x, y, options.mood ?? mood, gap);
  return figure(draw({ main, dark: dark(main), light: light(main) }, look), options, outline);
};
