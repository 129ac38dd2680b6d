/**
 * The shared look of screens that make or improve cards and equipment: a scene with an appliance, below it the terms
 * (cost, chance and so on), and two buttons. Each job has its own appliance; all else stays where it is. Positions are
 * measured from the middle of the scene.
 */
import {
  button,
  COLOR,
  FONT,
  HEADING,
  LEFT,
  label,
  niche,
  onPicture,
  type Pair,
  picture,
  plate,
  row,
  section,
  text,
} from '../../components/kit';
import type { Bound, Button, Entry, Label, LabelOptions, Node, Ui } from '../../engine';

export const benchPicture = (name: string) => `image/form/workbench/${name}`;

export const BENCH = {
  /** The tray behind everything. */
  panel: { size: [1360, 616], at: [54, -34] },
  /** The middle of the scene on the tray. */
  scene: [-270, 66],
  /** The middle of the list on the tray. */
  list: [388, -8],
  /** Height (y) of the card or the piece that is worked on. */
  subject: 56,
  /** Height (y) of the subject's name. */
  name: -19,
  /** Height (y) of the caption above the materials. */
  materialCaption: -63,
  /** Height (y) of the materials. */
  materials: -144,
  /** Distance (x) of both shelves from the middle. */
  shelf: 272,
  /** Height (y) of what stands on a shelf. */
  onShelf: 34,
  /** Height (y) of a shelf's edge. */
  shelfEdge: -17,
  /** Left end (x) of the three lines of the terms. */
  terms: -220,
  /** Left end (x) of the first price. */
  price: -174,
  /** Heights (y) of the three lines of the terms. There is room for two lines of text at the second. */
  lines: [-232, -273, -324],
} as const;

export const CAPTION: LabelOptions = { fontSize: FONT.note, bold: true, color: COLOR.ink };
export const SUBJECT_NAME: LabelOptions = { fontSize: FONT.body, bold: true, color: COLOR.enamel, maxWidth: 136 };

/** `note` is a second line on the title's plate. */
export function workScene<C>(ui: Ui<C>, appliance: string, title: string, note?: Bound<C, Label>): Entry {
  const height = note ? 66 : 44;
  return niche(ui, { size: [760, 392] }, [
    ui.plain({ sprite: appliance }),
    plate(ui, { size: [176, height], at: [-276, 182 - height / 2] }),
    text(ui, title, { ...HEADING, ...LEFT, fontSize: FONT.name, color: COLOR.enamel, at: [-348, 160] }),
    ...(note
      ? [label(ui, note, { ...LEFT, fontSize: FONT.note, color: COLOR.mint, maxWidth: 150, at: [-348, 133] })]
      : []),
  ]);
}

/** A shelf at the left (-1) or the right (1) of the scene. */
export const shelf = <C>(ui: Ui<C>, side: -1 | 1): Entry =>
  ui.plain({ sprite: benchPicture('shelf'), at: [side * BENCH.shelf, BENCH.shelfEdge - 8] });

/** A small button in the scene's upper right corner; `place` counts from the right. */
export const tool = <C>(ui: Ui<C>, name: Bound<C, Button>, icon: string, caption: string, place = 0): Entry =>
  ui.button(name, { size: [64, 64], at: [338 - 72 * place, 158] }, [
    ui.plain({ sprite: picture('feature'), size: [52, 55] }),
    ui.plain({ sprite: icon, size: [32, 32], at: [0, 2] }),
    ui.text(caption, { ...onPicture(FONT.note), at: [0, -30] }),
  ]);

/** The most important number of the terms, such as the chance of success, in a box of its own. */
export const numberBox = <C>(
  ui: Ui<C>,
  caption: string,
  number: Bound<C, Label>,
  at: Pair,
  style: LabelOptions = {},
): Entry =>
  section(ui, { size: [132, 112], at, light: true }, [
    text(ui, caption, { bold: true, at: [0, 26] }),
    label(ui, number, { fontSize: 34, bold: true, color: COLOR.good, maxWidth: 108, at: [0, -16], ...style }),
  ]);

/** The box behind the terms, with their most important number at its left. */
export const terms = <C>(ui: Ui<C>, caption: string, number: Bound<C, Label>, style: LabelOptions = {}): Entry[] => [
  section(ui, { size: [548, 136], at: [-106, -276] }),
  numberBox(ui, caption, number, [-302, -276], style),
  ui.plain({ sprite: picture('divider'), size: [372, 2], at: [-34, -302] }),
];

/** A line of the terms, with a text that the screen sets. */
export const termsLine = <C>(ui: Ui<C>, name: Bound<C, Label>, line: 1 | 2, style: LabelOptions = {}): Entry =>
  label(ui, name, {
    ...LEFT,
    fontSize: FONT.note,
    ...(line === 1 ? { wrapWidth: 372, lineHeight: 22 } : { bold: true, maxWidth: 372 }),
    at: [BENCH.terms, BENCH.lines[line]],
    ...style,
  });

/** An amount, with the icon of its currency before it. */
export function amount<C>(ui: Ui<C>, name: Bound<C, Label>, currency: number, at: Pair, icon?: Bound<C, Node>): Entry {
  const look = { sprite: picture(`currency_${currency}`), size: [30, 30] } as const;
  return row(ui, { gap: 3, anchor: [0, 0.5], at }, [
    icon ? ui.node(icon, look) : ui.plain(look),
    label(ui, name, { ...HEADING, text: '0', maxWidth: 72 }),
  ]);
}

/** A price in the first line of the terms. */
export const cost = <C>(ui: Ui<C>, name: Bound<C, Label>, currency: number, x: number, icon?: Bound<C, Node>): Entry =>
  amount(ui, name, currency, [x, BENCH.lines[0]], icon);

export const costCaption = <C>(ui: Ui<C>): Entry =>
  text(ui, '花费', { ...LEFT, fontSize: FONT.note, bold: true, at: [BENCH.terms, BENCH.lines[0]] });

/** A check box whose screen decides what a tap does to its mark. */
export const tick = <C>(ui: Ui<C>, area: Bound<C, Node>, mark: Bound<C, Node>, at: Pair): Entry =>
  ui.node(area, { size: [52, 52], at }, [
    ui.plain({ sprite: picture('check_off'), size: [34, 34] }),
    ui.node(mark, { sprite: picture('check_on'), size: [34, 34], active: false }),
  ]);

export const mainButton = <C>(ui: Ui<C>, name: Bound<C, Button>, caption: string, textName?: Bound<C, Label>): Entry =>
  button(ui, name, { text: caption, textName, look: 'l', at: [280, -310] });

export const sideButton = <C>(ui: Ui<C>, name: Bound<C, Button>, caption: string, textName?: Bound<C, Label>): Entry =>
  button(ui, name, { text: caption, textName, kind: 'secondary', width: 200, at: [280, -235] });
