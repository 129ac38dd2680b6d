// biome-ignore-all format: a drawing reads best with one shape a line
// The cells of a battle, each by its top left corner; neighbours alternate by `odd`.
import { box, C, dot, each, edge, FLAT, ink, line, oval, shape, times } from './shapes';

export const CELL = 70;
export type Tiles = readonly [even: string, odd: string];
const GLAZE: Tiles = ['#F4E2BC', '#EBD2A0'];

export const cells = {
  land: (x: number, y: number, odd: number, tiles = GLAZE) => box(x + 1, y + 1, 68, 68, 8, tiles[odd]!)
    + box(x + 4, y + 4, 62, 4, 2, '#FFF', 'opacity=".35"'),
  water: (x: number, y: number, odd: number) => line(`M${x + 12},${y + (odd ? 22 : 46)} q8,-6 16,0 t16,0`, 2.5, '#9AD3D6')
    + (odd ? line(`M${x + 38},${y + 52} q6,-5 12,0`, 2.5, '#9AD3D6') : ''),
  // boiling chilli oil
  magma: (x: number, y: number, odd: number) => box(x + 1, y + 1, 68, 68, 10, '#7A2A1E') + box(x + 5, y + 5, 60, 60, 8, '#D9481F')
    + shape(`M${x + 8},${y + 30} q14,-14 26,-2 t28,-4 v30 q-14,8 -27,0 t-27,2z`, '#F58A2B')
    + dot(x + (odd ? 22 : 46), y + 22, 5, '#FFC65A') + dot(x + (odd ? 44 : 20), y + 46, 7, '#FFC65A')
    + dot(x + (odd ? 42 : 18), y + 44, 2.4, '#FFF'),
  // the edge of the counter: far below lies the floor, and steam drifts by
  air: (x: number, y: number, odd: number) => `<g opacity="${odd ? 0.85 : 0.5}">${each([[20, 0, 8], [32, -5, 11], [45, 0, 8]], ([dx, dy, r]) => dot(x + dx, y + (odd ? 50 : 30) + dy, r, '#FFF'))}</g>`
    + line(`M${x},${y + 14} v46`, 1.5, '#B4D6E6'),
  pot: (x: number, y: number) => oval(x + 35, y + 58, 29, 7, C.ink, 'opacity=".25"')
    + ink(box(x + 3, y + 30, 64, 8, 4, '#6B7C86') + shape(`M${x + 10},${y + 25} h50 v22 q0,13 -13,13 h-24 q-13,0 -13,-13z`, '#8FA3AD')
      + shape(`M${x + 58.5},${y + 27} v20 q0,11.5 -12,11.5 q5,-10 4,-31.5z`, '#6B7C86', FLAT) + dot(x + 35, y + 10, 4.5, C.ink)
      + shape(`M${x + 7},${y + 27} q4,-15 28,-15 q24,0 28,15z`, C.steel) + line(`M${x + 17},${y + 36} v11`, 3, C.steel), 2.6),
  rail: (x: number, y: number) => box(x + 1, y, 68, 70, 0, '#8E6540') + times(3, (i) => box(x + 8, y + 7 + i * 23.3, 54, 9, 3, '#B98850'))
    + each([17, 48], (dx: number) => box(x + dx - 1.5, y, 8, 70, 0, C.ink) + box(x + dx, y, 5, 70, 0, C.steel)),
};
const HEARTH = { joint: '#C27A56', bricks: ['#DF9C76', '#E6A983'], print: '#8F4A34' } as const;
const shoe = (x: number, y: number) => `<g transform="translate(${x},${y}) rotate(6)" opacity=".42">${oval(0, -6, 6, 8.5, HEARTH.print) + oval(0, 9, 4.6, 5, HEARTH.print)}</g>`;

/** The cooks' own way along the stoves. On land it is paved like a hearth; a cord of floats leads it over water and air. */
export const way = (x: number, y: number, odd: number, isLand: boolean) => isLand
  ? box(x - 8, y, 78, 70, 0, HEARTH.joint)
    + times(3, (i) => each((i + odd) % 2 ? [[-6, 33], [29, 33]] : [[-6, 15], [11, 33], [46, 16]], ([dx, width]: readonly [number, number]) =>
      box(x + dx, y + 1 + i * 23.4, width, 21, 3, HEARTH.bricks[(i + dx) % 2 ? 1 : 0])))
    + (odd ? shoe(x + 17, y + 42) + shoe(x + 40, y + 26) : '')
    + box(x + 63, y, 8, 70, 0, '#E7DCC5') + box(x + 68, y, 3, 70, 0, '#C4B292')
  : line(`M${x + 67},${y + 4} v64`, 2, '#F3E7CF') + times(3, (i) => dot(x + 67, y + 14 + i * 21, 5, i % 2 ? '#FFF7E4' : C.chilli, edge(1.5)));

export const flower = (x: number, y: number) => `<g opacity=".32">${dot(x, y - 9, 6.5, C.rim) + dot(x + 9, y, 6.5, C.rim) + dot(x, y + 9, 6.5, C.rim)
  + dot(x - 9, y, 6.5, C.rim) + dot(x, y, 4, C.chilli)}</g>`;

/** The trolley that runs on the rails, 80 x 80 around (0, 0). */
export const trolley = () => box(-37, -30, 76, 69, 13, C.ink, 'opacity=".3"') + ink(box(-37, -36, 74, 70, 13, C.rim)) + box(-29, -29, 58, 54, 8, C.enamel)
  + line('M-24,-32 h30', 2, '#7FC0B4') + flower(0, -2);

/** A lace mat on a tile, around (0, 0). */
export const doily = () => times(14, (i) => `<g transform="rotate(${(i * 360) / 14})">${dot(0, -24, 6.5, '#FFFDF6') + dot(0, -24, 2, C.crust)}</g>`)
  + dot(0, 0, 21, '#FFFDF6') + dot(0, 0, 15, 'none', edge(1.6, C.crust));
