// biome-ignore-all format: a drawing reads best with one shape a line
// The kit of the screens: panels, buttons, cells and the small parts. They start at their top left corner.

import { type IconName, icon } from './icons';
import { label, lettering } from './lettering';
import { fade } from './scenery';
import { at, box, C, dot, edge, FLAT, flame, GRADES, line, mix, shape, star } from './shapes';

/** Title ribbon, 56 high, centred on (0, 0). */
export const ribbon = (title: string, w = Math.max(200, title.length * 32 + 96)) => {
  const tail = (side: number) =>
    shape(`M${side * (w / 2 - 16)},-14 h${side * 46} l${side * -14},19 l${side * 14},19 h${side * -46}z`, C.chilliDark, edge());
  return tail(-1) + tail(1)
    + box(-w / 2, -30, w, 56, 16, C.chilli, edge()) + box(-w / 2 + 6, -24, w - 12, 44, 11, 'none', edge(2, '#F7B48A'))
    + dot(-w / 2 + 20, -2, 4, C.yolk, edge(2)) + dot(w / 2 - 20, -2, 4, C.yolk, edge(2))
    + label(title, 0, -2, { size: 28, fill: C.enamel });
};

export const closeButton = () => dot(0, 3, 23, C.ink) + dot(0, 0, 22, C.chilli, edge())
  + line('M-8,-8 L8,8 M8,-8 L-8,8', 6, C.enamel);

/** Pop-up: an enamel tray with a teal rim; its content starts 30 px from the edges. */
export const panel = (w: number, h: number, { title = '', close = true } = {}) =>
  box(4, 10, w - 8, h, 26, C.ink, 'opacity=".35"') // shadow
  + box(0, 0, w, h, 26, C.rim, edge(4)) + box(5, 5, w - 10, h - 10, 22, 'none', edge(2.5, '#7FC0B4'))
  + box(13, 13, w - 26, h - 26, 16, C.enamel, edge(3, C.rimDark))
  + (title && at(w / 2, 4, ribbon(title))) + (close ? at(w - 16, 16, closeButton()) : '');

/** Quiet box inside a panel: ink outlines are for buttons, cells and whatever is chosen. */
export const section = (w: number, h: number, fill = C.dough) => box(0, 0, w, h, 14, fill, edge(2, C.crust));

/** The shade over the lower edge of a list that can be scrolled further, 56 x 24, with soft ends. */
export const moreBelow = () => `<mask id="ends">${fade('end', [0, 0, 56, 24], [[0, '#FFF', 0], [0.45, '#FFF'], [0.55, '#FFF'], [1, '#FFF', 0]])}</mask>`
  + `<g mask="url(#ends)">${fade('more_below', [0, 0, 56, 24], [[0, C.ink, 0], [1, C.ink, 0.32]], true)}</g>`;

export type ButtonKind = 'primary' | 'secondary' | 'danger' | 'disabled';
export type ButtonSize = 'l' | 'm' | 's';
type Triple<T> = readonly [T, T, T];
const BUTTON_COLOURS: Record<ButtonKind, Triple<string>> = { // face, lower lip, text
  primary: [C.yolk, C.yolkDark, C.ink], secondary: [C.rim, C.rimDark, C.enamel],
  danger: [C.chilli, C.chilliDark, C.enamel], disabled: [C.off, '#B7A78D', C.offText],
};
export const BUTTON_SIZES: Record<ButtonSize, Triple<number>> = { l: [200, 64, 28], m: [150, 50, 22], s: [104, 38, 18] }; // width, height, font
export const button = (text: string, { kind = 'primary', size = 'm', width = BUTTON_SIZES[size][0] }:
  { kind?: ButtonKind; size?: ButtonSize; width?: number } = {}) => {
  const [face, lip, ink] = BUTTON_COLOURS[kind];
  const [, h, font] = BUTTON_SIZES[size];
  const r = h * 0.32;
  return box(0, 0, width, h, r, lip, edge()) + box(1.5, 1.5, width - 3, h - 8, r - 2, face)
    + box(r * 0.7, 5, width - r * 1.4, 4, 2, '#FFF', 'opacity=".45"')
    + label(text, width / 2, h / 2 - 2, { size: font, fill: ink });
};

export const starMarkWidth = (level: number) => (level > 9 ? 48 : 38);

/** Star level 1 to 21: the number, and a star that changes its colour every three levels. On a map it hides the shoes. */
export const starMark = (level: number) => {
  const tier = [...GRADES, '#FF7FA8'][Math.ceil(level / 3) - 1]!;
  const w = starMarkWidth(level);
  return box(0, 0, w, 20, 10, C.ink, 'opacity=".85"') + star(10.5, 10, 10, mix(tier, '#FFFFFF', 0.15))
    // A phone shows the digits at a quarter of their size: thinner ones would fade.
    + shape(lettering(String(level), w / 2 + 9, 10, 18, 'middle', true), '#FFFFFF', edge(0.9, '#FFFFFF'));
};

/** Item cell 68 x 68. `icon` is drawn around the middle; without one the cell is an empty slot. */
export const itemCell = (icon = '', { grade = 0, count = '', selected = false }:
  { grade?: number; count?: string | number; selected?: boolean } = {}) => {
  if (!icon) return box(2, 2, 64, 64, 11, '#F3DFBA', edge(2, C.crust)) + box(6, 6, 56, 5, 3, C.crust, 'opacity=".35"');
  return (selected ? box(-5, -5, 78, 78, 16, 'none', edge(5, C.yolk)) : '')
    + box(1, 1, 66, 66, 12, GRADES[grade]!, edge(2.5))
    + box(5.5, 5.5, 57, 57, 8, mix(GRADES[grade]!, C.enamel, 0.72), edge(1.5, mix(GRADES[grade]!, '#FFFFFF', 0.7)))
    + at(34, 34, icon) + (count && label(count, 61, 55, { size: 16, fill: '#FFF', anchor: 'end', outline: C.ink }));
};

export const progress = (w: number, value: number, { h = 26, fill = C.yolk, text = '' } = {}) => {
  const full = Math.max(h - 5, (w - 5) * value);
  return box(0, 0, w, h, h / 2, C.ink) + box(2.5, 2.5, w - 5, h - 5, h / 2 - 2.5, '#6E4F43')
    + box(2.5, 2.5, full, h - 5, h / 2 - 2.5, fill) + box(h / 2, 5, Math.max(0, full - h + 5), 3, 1.5, '#FFF', 'opacity=".55"')
    + (text && label(text, w / 2, h / 2, { size: h * 0.68, fill: C.enamel, outline: C.ink }));
};

// ---------------------------------------------------------------- grounds
/** Full-screen ground: dark enamel tiles, a few of them painted with a flame. */
export const backdrop = (w = 1600, h = 720, above = 0) => {
  const [columns, rows] = [Math.ceil(w / 80), Math.ceil((h + above) / 80)];
  const tile = (x: number, y: number) => box(x * 80 + 2, y * 80 + 2, 76, 76, 9, (x + y) % 2 ? '#225457' : '#1F4F52')
    + ((x * 3 + y * 5) % 13 === 4 ? `<g opacity=".13" ${FLAT}>${flame(x * 80 + 40, y * 80 + 42, 1.4)}</g>` : '');
  return box(0, -above, w, h + above, 0, '#1A474A')
    + Array.from({ length: columns * rows }, (_, i) => tile(i % columns, Math.floor(i / columns) - above / 80)).join('');
};
/** Full-screen page: backdrop and a 72 px head with the way back and the title; currencies go to its right end. */
export const screen = (title: string) => backdrop() + box(0, 0, 1600, 72, 0, C.rim) + box(0, 62, 1600, 3, 0, '#7FC0B4')
  + box(0, 70, 1600, 4, 0, C.ink)
  + dot(44, 37, 24, C.ink) + dot(44, 34, 23, C.enamel, edge()) + line('M50,24 L38,34 L50,44', 6)
  + label(title, 84, 35, { size: 30, fill: C.enamel, anchor: 'start' });

// ---------------------------------------------------------------- choosing
/** Tabs: `side` ones hang on the left edge of a panel (draw the open one after the panel, it covers the rim), others stand on its surface. */
export const tab = (text: string, { on = false, side = false } = {}) => (side
  ? shape(`M${on ? 123 : 110},0 H14 Q0,0 0,14 V44 Q0,58 14,58 H${on ? 123 : 110}`, on ? C.enamel : C.rimDark, edge())
    + label(text, 56, 29, { size: 22, fill: on ? C.chilli : C.mint })
  : box(0, 0, 116, 42, 12, on ? C.rim : C.dough, on ? edge() : edge(2, C.crust))
    + label(text, 58, 21, { size: 20, fill: on ? C.enamel : C.text }));
/** Accordion menu: 200 x 52 headers, 184 x 42 entries (level 2) under the open one. */
export const menuEntry = (text: string, { level = 1, on = false } = {}) => (level === 1
  ? box(0, 0, 200, 52, 12, on ? C.rim : C.dough, on ? edge() : edge(2, C.crust))
    + label(text, 20, 26, { size: 21, anchor: 'start', fill: on ? C.enamel : C.text })
    + line(on ? 'M170,22 l8,8 l8,-8' : 'M174,18 l8,8 l-8,8', 4, on ? C.enamel : C.muted)
  : box(8, 0, 184, 42, 9, on ? C.yolk : 'none', on ? edge(2.5) : '')
    + label(text, 34, 21, { size: 19, anchor: 'start', fill: on ? C.ink : C.text }));
export const listRow = (w: number, { picture, grade, title, note, action = '' }:
  { picture: string; grade: number; title: string; note: string; action?: string }) => section(w, 88)
  + at(12, 10, itemCell(picture, { grade }))
  + label(title, 96, 31, { size: 20, fill: C.ink, anchor: 'start' })
  + label(note, 96, 60, { size: 16, fill: C.muted, anchor: 'start', bold: false })
  + at(w - 118, 25, action);
export const checkBox = (on: boolean) => box(0, 0, 30, 30, 8, on ? C.scallion : '#FFF', edge())
  + (on ? line('M7,15 l6,6 L23,9', 5, '#FFF') : '');
export const editBox = (w: number, text: string, filled = false) => box(0, 0, w, 44, 10, '#FFF', edge(2.5, '#B98F5E'))
  + box(3, 3, w - 6, 5, 3, C.crust, 'opacity=".45"')
  + label(text, 14, 23, { size: 18, fill: filled ? C.ink : C.muted, anchor: 'start', bold: false });

// ---------------------------------------------------------------- telling
export const redDot = () => dot(0, 0, 9, C.chilli, edge(2.5, C.enamel));
/** Dark plate under anything that lies on a map: names, chat, counters. */
export const plate = (w: number, h: number, r = 14) => box(0, 0, w, h, r, C.ink, 'opacity=".82"');
export const toast = (text: string, w = text.length * 21 + 70) => box(-w / 2, -25, w, 50, 25, C.ink, 'opacity=".92"')
  + box(-w / 2 + 4, -21, w - 8, 42, 21, 'none', edge(1.5, C.yolk)) + label(text, 0, 0, { size: 20, fill: C.enamel });
export const currency = (name: IconName, amount: number, w = 150) => at(10, 3, plate(w - 10, 32, 16)) + at(19, 19, icon(name, 0.72))
  + label(amount, w / 2 + 4, 19, { size: 18, fill: C.enamel }) + dot(w - 16, 19, 11, C.yolk, edge(2))
  + line(`M${w - 21},19 h10 M${w - 16},14 v10`, 3);
/** Feature button of the town and the battle: a round enamel lid with its caption below. */
export const feature = (name: IconName, text: string, { size = 58, dotted = false } = {}) => dot(0, 3, size / 2, C.ink)
  + dot(0, 0, size / 2, C.rim, edge()) + dot(0, 0, size / 2 - 6, C.enamel)
  + icon(name, size / 68) + label(text, 0, size / 2 + 4, { size: 16, fill: '#FFF', outline: C.ink })
  + (dotted ? at(size * 0.37, size * -0.37, redDot()) : '');
