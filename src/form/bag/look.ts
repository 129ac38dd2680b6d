/** What the tip panels are put together from. Each is placed from its middle. */
import {
  COLOR,
  column,
  HEADING,
  heading,
  LEFT,
  label,
  NOTE,
  type Pair,
  picture,
  RIGHT,
  row,
  section,
  stage,
  text,
} from '../../components/kit';
import { type Bound, CacheMode, type Entry, type Label, type Node, type NodeOptions, type Ui } from '../../engine';
import { PropPanel } from './PropPanel';

export const TIP_SIZE: Pair = [564, 520];
export const WIDTH = 524;
export const EDGE_X = WIDTH / 2;

export const TIP: NodeOptions = { size: TIP_SIZE, sprite: picture('section') };

/** Words, and behind them a value that the panel writes. */
export const captioned = <C>(ui: Ui<C>, caption: string, name: Bound<C, Label>, at: Pair, maxWidth = 180): Entry =>
  row(ui, { at, anchor: [0, 0.5], gap: 2 }, [
    text(ui, caption),
    label(ui, name, { bold: true, color: COLOR.rim, maxWidth }),
  ]);

/** Cell, name, type and trade. */
export function head<C extends PropPanel>(panelUi: Ui<C>): Entry[] {
  const ui = panelUi.for(PropPanel);
  return [
    ui.node('propIconNode', { at: [40 - EDGE_X, 204], scale: 1.15 }),
    label(ui, 'propNameLabel', { ...HEADING, ...LEFT, fontSize: 24, maxWidth: 280, at: [96 - EDGE_X, 222] }),
    captioned(ui, '类型：', 'propTypeLabel', [96 - EDGE_X, 186]),
    label(ui, 'tradeTypeLabel', { ...RIGHT, color: COLOR.chilliDark, maxWidth: 220, at: [EDGE_X, 186] }),
  ];
}

/** From cached characters, since every push of the prop changes it. */
export const count = <C>(ui: Ui<C>, name: Bound<C, Label>): Entry =>
  label(ui, name, { ...RIGHT, bold: true, cacheMode: CacheMode.CHAR, maxWidth: 140, at: [EDGE_X, 222] });

/** The parts below the head, which close up when one is hidden. */
export const body = <C>(ui: Ui<C>, parts: readonly Entry[], x = 0): Entry =>
  column(ui, { at: [x, 148], anchor: [0.5, 1], gap: 12 }, parts);

/** A heading with what it tells of. */
export const chapter = <C>(
  ui: Ui<C>,
  title: string,
  parts: readonly Entry[],
  { width = WIDTH, bind }: { width?: number; bind?: Bound<C, Node> } = {},
): Entry => column(ui, { gap: 6, bind }, [heading(ui, title, { width }), ...parts]);

export const sentences = <C>(ui: Ui<C>, name: Bound<C, Label>, width = WIDTH): Entry =>
  label(ui, name, { ...LEFT, wrapWidth: width, lineHeight: 26, at: [-width / 2, 0] });

/** In place of a list that is empty. */
export const nothing = <C>(ui: Ui<C>, name: Bound<C, Node>, words: string, height: number): Entry =>
  ui.node(name, { at: [0, height / 2 - 24] }, [
    section(ui, { size: [WIDTH, 44], light: true, opacity: 140 }),
    text(ui, words, NOTE),
  ]);

export function sources<C extends PropPanel>(panelUi: Ui<C>, height: number): Entry {
  const ui = panelUi.for(PropPanel);
  return chapter(ui, '来源', [
    ui.plain({ size: [WIDTH, height] }, [
      ui.scrollList('fromScrollViewNode', { size: [WIDTH, height] }),
      nothing(ui, 'noSourceNode', '暂无获取途径', height),
    ]),
  ]);
}

export const actions = <C>(ui: Ui<C>, buttons: readonly Entry[]): Entry => row(ui, { at: [0, -216], gap: 16 }, buttons);

/** For a figure, whose holder is among the children. */
export const showcase = <C>(ui: Ui<C>, options: NodeOptions & { size: Pair }, children: readonly Entry[]): Entry =>
  stage(ui, { color: COLOR.rim, ...options }, children);

export const attrSlots = <C>(
  ui: Ui<C>,
  name: Bound<C, Node>,
  length: number,
  options: { columns?: number; at?: Pair } = {},
): Entry => ui.slots(name, length, { size: [52, 52], row: 62, column: 58, ...options });
