// biome-ignore-all format: a drawing reads best with one shape a line
// What maps and buildings share: brickwork, light, hills.
import { box, each, line, oval, shape, times } from './shapes';

/** How far grounds go on above and below the design. */
export const BEYOND = 240;

/** Soft light around a point. Ids must be unique in a document. */
export const glow = (id: string, colour: string, x: number, y: number, rx: number, ry: number, strength = 1) =>
  `<radialGradient id="${id}"><stop stop-color="${colour}"/><stop offset="1" stop-color="${colour}" stop-opacity="0"/></radialGradient>`
  + oval(x, y, rx, ry, `url(#${id})`, `opacity="${strength}"`);
/** Rectangle with a gradient, from left to right or (`down`) from top to bottom; stops are [offset, colour, opacity]. */
export const fade = (id: string, [x, y, w, h]: readonly [number, number, number, number],
  stops: readonly (readonly [offset: number, colour: string, alpha?: number])[], down = false) =>
  `<linearGradient id="${id}" ${down ? 'x2="0" y2="1"' : ''}>${each(stops, ([offset, colour, alpha = 1]) =>
    `<stop offset="${offset}" stop-color="${colour}" stop-opacity="${alpha}"/>`)}</linearGradient>` + box(x, y, w, h, 0, `url(#${id})`);
/** Brickwork from (x, y): `tones` are the common and the rare colour of a brick. */
export const bricks = (x: number, y: number, w: number, h: number, [bw, bh]: readonly [number, number],
  tones: readonly [string, string]) => times(Math.ceil(h / bh), (j: number) => times(Math.ceil(w / bw) + 1, (i: number) => {
  const left = Math.max(x, x + i * bw - (j % 2) * (bw / 2));
  const right = Math.min(x + w, x + (i + 1) * bw - (j % 2) * (bw / 2) - 4);
  return right - left < 8 ? '' : box(left, y + j * bh, right - left, bh - 4, 5, tones[(i * 3 + j * 5) % 7 < 2 ? 1 : 0]);
}));
/** Hills in the shape of buns. */
export const hill = (x: number, y: number, r: number, colour: string, fold = '') => {
  const [top, waist] = [y - r * 0.62, y - r * 0.52];
  return shape(`M${x - r},${y + 60} Q${x - r},${waist} ${x},${top} Q${x + r},${waist} ${x + r},${y + 60}Z`, colour)
    + (fold && line(`M${x},${top + 5} q-18,26 -50,38 M${x},${top + 5} q-2,30 -6,54 M${x},${top + 5} q18,26 54,36`, 5, fold));
};

