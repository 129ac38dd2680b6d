/** The parts of the tip panels. Positions count from the middle of the panel. */
import {
  COLOR,
  column,
  FONT,
  heading,
  LEFT,
  label,
  NOTE,
  type Pair,
  picture,
  RIGHT,
  row,
  scrollBar,
  section,
  stage,
  text,
} from '../../components/kit';
import {
  type Bound,
  CacheMode,
  type Entry,
  type Label,
  Mask,
  type Node,
  type NodeOptions,
  type Ui,
} from '../../engine';
import { PropPanel } from './PropPanel';
import { ACTIONS_Y, BODY_TOP, GAP, HEAD_COLORS, MOST_SOURCES, TIP_SIZE } from './tipMeasures';

export const WIDTH = 524;
export const EDGE_X = WIDTH / 2;

export const TIP: NodeOptions = { size: TIP_SIZE };

type Colors = readonly [caption: string, value: string];

/** A caption, and after it a value that the panel sets. */
export const captioned = <C>(
  ui: Ui<C>,
  caption: string,
  name: Bound<C, Label>,
  at: Pair,
  maxWidth = 180,
  colors: Colors = [COLOR.text, COLOR.rim],
): Entry =>
  row(ui, { at, anchor: [0, 0.5], gap: 2 }, [
    text(ui, caption, { color: colors[0] }),
    label(ui, name, { bold: true, color: colors[1], maxWidth }),
  ]);

const ON_HEAD: Colors = [COLOR.enamel, COLOR.enamel];
const NAMED = { bold: true, color: COLOR.enamel } as const;
const HEAD: Pair = [544, 108];
const HEAD_Y = 200;

/** The head of a panel: cell, name, type and trade, on the colour of the item's grade. */
export function head<C extends PropPanel>(panelUi: Ui<C>): Entry[] {
  const ui = panelUi.for(PropPanel);
  return [
    ui.node('headNode', { sprite: { path: picture('ground'), color: HEAD_COLORS[0] }, size: HEAD, at: [0, HEAD_Y] }, [
      ui.plain({ size: [HEAD[0] - 10, HEAD[1] - 10], with: [Mask] }, [
        ui.plain({ sprite: picture('rays'), size: [1100, 1100], at: [56 - EDGE_X, 0] }),
      ]),
      ui.plain({ sprite: picture('ground_rim'), size: HEAD }),
    ]),
    ui.node('propIconNode', { at: [48 - EDGE_X, HEAD_Y], scale: 1.2 }),
    label(ui, 'propNameLabel', {
      ...NAMED,
      ...LEFT,
      fontSize: FONT.name,
      maxWidth: 280,
      at: [110 - EDGE_X, HEAD_Y + 20],
    }),
    captioned(ui, '类型：', 'propTypeLabel', [110 - EDGE_X, HEAD_Y - 20], 180, ON_HEAD),
    label(ui, 'tradeTypeLabel', { ...RIGHT, color: COLOR.enamel, maxWidth: 220, at: [EDGE_X - 8, HEAD_Y - 20] }),
  ];
}

/** The item's count. It may change with every message of the server, so its digits come from a shared picture. */
export const count = <C>(ui: Ui<C>, name: Bound<C, Label>): Entry =>
  label(ui, name, { ...RIGHT, ...NAMED, cacheMode: CacheMode.CHAR, maxWidth: 140, at: [EDGE_X - 8, HEAD_Y + 20] });

/** The parts below the head. If one is hidden, the parts below it move up. */
export const body = <C extends PropPanel>(ui: Ui<C>, parts: readonly Entry[], x = 0): Entry =>
  column(ui.for(PropPanel), { bind: 'bodyNode', at: [x, BODY_TOP], anchor: [0.5, 1], gap: GAP }, parts);

/** A heading and the parts below it. */
export const titled = <C>(
  ui: Ui<C>,
  title: string,
  parts: readonly Entry[],
  { width = WIDTH, bind }: { width?: number; bind?: Bound<C, Node> } = {},
): Entry => column(ui, { gap: 6, bind }, [heading(ui, title, { width }), ...parts]);

export const sentences = <C>(ui: Ui<C>, name: Bound<C, Label>, width = WIDTH): Entry =>
  label(ui, name, { ...LEFT, wrapWidth: width, lineHeight: 26, at: [-width / 2, 0] });

/** The text in place of an empty list. */
export const nothing = <C>(ui: Ui<C>, name: Bound<C, Node>, words: string): Entry =>
  ui.node(name, { size: [WIDTH, 44] }, [
    section(ui, { size: [WIDTH, 44], light: true, opacity: 140 }),
    text(ui, words, NOTE),
  ]);

export function sources<C extends PropPanel>(panelUi: Ui<C>): Entry {
  const ui = panelUi.for(PropPanel);
  const list = ui.scrollList('fromScrollViewNode', { size: [WIDTH, MOST_SOURCES], bar: scrollBar(EDGE_X + 10) });
  return titled(ui, '来源', [list], { bind: 'fromNode' });
}

export const actions = <C extends PropPanel>(ui: Ui<C>, buttons: readonly Entry[]): Entry =>
  row(ui.for(PropPanel), { bind: 'actionsNode', at: [0, ACTIONS_Y], gap: 16 }, buttons);

/** The stage behind a figure. `children` includes the node that holds the figure. */
export const showcase = <C>(ui: Ui<C>, options: NodeOptions & { size: Pair }, children: readonly Entry[]): Entry =>
  stage(ui, { color: COLOR.rim, ...options }, children);

export const attrSlots = <C>(
  ui: Ui<C>,
  name: Bound<C, Node>,
  length: number,
  options: { columns?: number; at?: Pair } = {},
): Entry => ui.slots(name, length, { size: [52, 52], stepX: 62, stepY: 58, ...options });
