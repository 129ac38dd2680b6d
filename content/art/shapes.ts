// biome-ignore-all format: a drawing reads best with one shape a line
// Colours and basic shapes of all drawings. Every function returns SVG text.
export const C = {
  ink: '#3B2320', text: '#6B4A3A', muted: '#7D5B45', // outlines and headings, body text, notes
  enamel: '#FFF7E4', dough: '#FBE8C6', crust: '#E3BF8A', // panel, section, quiet border
  rim: '#2B7A75', rimDark: '#1E5A59', night: '#1E4F52', mint: '#BFE0D2', // the teal ware and texts on it
  chilli: '#C93A2A', chilliDark: '#95261F', yolk: '#FFB938', yolkDark: '#DE8420', // titles and danger, call to action
  scallion: '#6FA83A', porcelain: '#3C78B4', taro: '#8763B5', blush: '#F2836B',
  off: '#D9CBB3', offText: '#5F5146', wood: '#E9C98A', steel: '#C6D0D4',
};
/** Grades 0 to 5: coarse china, scallion, porcelain, taro, yolk, chilli. */
export const GRADES = ['#A8957F', C.scallion, C.porcelain, C.taro, '#F09A1E', C.chilli];

/** Blends two hex colours; t = 0 gives a, t = 1 gives b. */
export const mix = (a: string, b: string, t: number) => {
  const channel = (hex: string, i: number) => Number.parseInt(hex.slice(i, i + 2), 16);
  const blend = (i: number) => Math.round(channel(a, i) * (1 - t) + channel(b, i) * t);
  return `#${[1, 3, 5].map((i) => blend(i).toString(16).padStart(2, '0')).join('')}`;
};
export const dark = (c: string) => mix(c, '#2A0A2A', 0.24);
export const light = (c: string) => mix(c, '#FFF3C9', 0.45);

// ---------------------------------------------------------------- shapes
// A shape inherits the outline of its group. FLAT takes the outline away, edge() sets another one.
export const FLAT = 'stroke="none"';
export const edge = (width = 3, colour = C.ink) =>
  `stroke="${colour}" stroke-width="${width}" stroke-linejoin="round" stroke-linecap="round"`;
export const dot = (x: number, y: number, r: number, fill: string, more = '') => `<circle cx="${x}" cy="${y}" r="${r}" fill="${fill}" ${more}/>`;
export const oval = (x: number, y: number, rx: number, ry: number, fill: string, more = '') => `<ellipse cx="${x}" cy="${y}" rx="${rx}" ry="${ry}" fill="${fill}" ${more}/>`;
export const box = (x: number, y: number, w: number, h: number, r: number, fill: string, more = '') =>
  `<rect x="${x}" y="${y}" width="${w}" height="${h}" rx="${r}" fill="${fill}" ${more}/>`;
export const shape = (path: string, fill: string, more = '') => `<path d="${path}" fill="${fill}" ${more}/>`;
export const line = (path: string, width = 2.5, colour = C.ink) => shape(path, 'none', edge(width, colour));
export const at = (x: number, y: number, svg: string, scale = 1) => `<g transform="translate(${x} ${y}) scale(${scale})">${svg}</g>`;
export const turned = (degrees: number, svg: string) => `<g transform="rotate(${degrees})">${svg}</g>`;
export const turnedAt = (x: number, y: number, degrees: number, svg: string) => `<g transform="translate(${x} ${y}) rotate(${degrees})">${svg}</g>`;
/** Outlines all that has no outline of its own. */
export const ink = (svg: string, width = 3) => `<g ${edge(width)}>${svg}</g>`;
/** A line with an outline. */
export const rod = (path: string, width: number, colour = C.wood, outline = 3) => line(path, width + 2 * outline) + line(path, width, colour);
/** The path of a star of four points around (0, 0). */
export const sparkPath = (r: number) => `M0,${-r} Q0,0 ${r},0 Q0,0 0,${r} Q0,0 ${-r},0 Q0,0 0,${-r}Z`;
export const flip = (svg: string) => `<g transform="scale(-1 1)">${svg}</g>`;
/** A standalone picture of w x h px at twice that resolution; (x, y) is where the drawing's origin lies in it. */
export const picture = (w: number, h: number, svg: string, { x = 0, y = 0, scale = 2 }: { x?: number; y?: number; scale?: number } = {}) =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${w * scale}" height="${h * scale}" viewBox="${-x} ${-y} ${w} ${h}">${svg}</svg>`;
/** Draws every item of a list. */
export const each = <const T>(list: readonly T[], draw: (item: T, i: number) => string) => list.map(draw).join('');
export const times = (n: number, draw: (i: number) => string) => Array.from({ length: n }, (_, i) => draw(i)).join('');

export const flame = (x: number, y: number, scale = 1) => at(x, y,
  shape('M1,-18 C3,-10 12,-7 11,3 C10,10 5,13 0,13 C-6,13 -11,9 -11,2 C-11,-4 -7,-6 -6,-11 C-3,-10 -1,-13 1,-18Z', '#F0622D')
  + shape('M1,-7 C2,-2 7,0 6,5 C5,9 3,10 0,10 C-4,10 -6,7 -6,4 C-6,0 -1,-2 1,-7Z', C.yolk, FLAT), scale);

export const heart = (x: number, y: number, scale = 1) => at(x, y, shape('M0,17 C-30,-4 -12,-26 0,-9 C12,-26 30,-4 0,17Z', C.chilli, edge(2.4 / scale)), scale);

export const star = (x: number, y: number, r: number, fill: string, more = edge(r / 4)) => {
  const point = (i: number) => {
    const [turn, reach] = [(i * Math.PI) / 5, i % 2 ? r / 2 : r];
    return `${(x + reach * Math.sin(turn)).toFixed(1)},${(y - reach * Math.cos(turn)).toFixed(1)}`;
  };
  return shape(`M${Array.from({ length: 10 }, (_, i) => point(i)).join('L')}Z`, fill, more);
};
