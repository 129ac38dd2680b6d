/**
 * The kit for prefabs. A screen names its parts and places them; how they look stands here alone:
 *
 *     export default prefab(BagForm, POPUP, (ui) => [
 *       ...panel(ui, { size: [900, 560], title: '我的背包', close: 'closeBtn' }),
 *       button(ui, 'useBtn', { text: '使用', at: [300, -200] }),
 *     ]);
 */
import type {
  Bound,
  Button,
  EditBox,
  Entry,
  Label,
  LabelOptions,
  Node,
  NodeOptions,
  ProgressBar,
  Toggle,
  Ui,
} from '../../engine';
import { BUTTONS, type ButtonKind, type ButtonSize, CAPTION_COLORS, COLOR, EDGE, picture } from './look';

export { COLOR, picture } from './look';

type Pair = readonly [x: number, y: number];

/** Root of a pop-up: it fills the screen, darkens what lies behind and keeps touches from it. */
export const POPUP: NodeOptions = {
  size: [1600, 720],
  widget: 'fill',
  blocker: true,
  sprite: picture('mask'),
};

/** Root of a page that covers the screen. */
export const PAGE: NodeOptions = { size: [1600, 720], widget: 'fill', blocker: true, sprite: picture('backdrop') };

// ---------------------------------------------------------------- texts

/** A text in the common style: regular, brown, 18. */
export const text = <C>(ui: Ui<C>, value: string, options: LabelOptions = {}): Entry =>
  ui.text(value, { fontSize: 18, color: COLOR.text, ...options });

/** A text that the screen writes. */
export const label = <C>(ui: Ui<C>, name: Bound<C, Label>, options: LabelOptions = {}): Entry =>
  ui.label(name, { fontSize: 18, color: COLOR.text, ...options });

/** Names, titles of entries: bold and dark. */
export const HEADING: LabelOptions = { fontSize: 20, bold: true, color: COLOR.ink };
export const NOTE: LabelOptions = { fontSize: 16, color: COLOR.muted };
/** For texts that lie on a picture without a plate. */
export const onPicture = (fontSize: number): LabelOptions => ({
  fontSize,
  bold: true,
  color: COLOR.enamel,
  outline: { color: COLOR.ink, width: fontSize / 10 },
});

// ---------------------------------------------------------------- frames

interface PanelOptions<C> {
  size: Pair;
  at?: Pair;
  title?: string;
  /** The title's own label, when the screen writes it. */
  titleName?: Bound<C, Label>;
  close?: Bound<C, Button>;
}

/** The tray with its ribbon and close button; children are placed from its centre. */
export function panel<C>(ui: Ui<C>, options: PanelOptions<C>, children: readonly Entry[] = []): Entry[] {
  const { size, at = [0, 0], title, titleName, close } = options;
  const [width, height] = size;
  const heading: LabelOptions = { fontSize: 28, bold: true, color: COLOR.enamel, at: [0, 1] };
  const caption = titleName ? ui.label(titleName, { text: title ?? '', ...heading }) : ui.text(title ?? '', heading);
  const letters = title?.length ?? 6;
  const ribbonWidth = Math.max(200, letters * 32 + 96) + 92;
  const side = (ribbonWidth - letters * 28) / 2;
  const ribbon = ui.plain(
    {
      name: 'ribbon',
      sprite: picture('ribbon'),
      size: [ribbonWidth, 64],
      at: [0, height / 2 - 4],
      // Titles that the screen writes may be longer.
      layout: titleName && { resize: 'container', padding: { left: side, right: side, top: 0, bottom: 0 } },
    },
    [caption],
  );
  return [
    ui.plain({
      name: 'panel',
      sprite: picture('panel'),
      size: [width + 2 * EDGE, height + 2 * EDGE + 8],
      at: [at[0], at[1] - 4],
      blocker: true,
    }),
    ui.plain({ name: 'panelContent', at }, [
      ...children,
      ...(title !== undefined || titleName ? [ribbon] : []),
      ...(close ? [closeButton(ui, close, [width / 2 - 16, height / 2 - 16])] : []),
    ]),
  ];
}

/** Its touch area is larger than its picture. */
export const closeButton = <C>(ui: Ui<C>, name: Bound<C, Button>, at: Pair): Entry =>
  ui.button(name, { size: [64, 64], at }, [ui.plain({ sprite: picture('close') })]);

/** Head of a page: the way back and the title; currencies go to its right end. */
export const pageHead = <C>(ui: Ui<C>, options: { title: string; back: Bound<C, Button> }): Entry =>
  ui.plain({ name: 'head', sprite: picture('head'), size: [1600, 74], widget: { left: 0, right: 0, top: 0 } }, [
    ui.button(options.back, { size: [64, 64], widget: { left: 12 }, at: [0, 2] }, [
      ui.plain({ sprite: picture('back') }),
    ]),
    ui.text(options.title, {
      fontSize: 30,
      bold: true,
      color: COLOR.enamel,
      anchor: [0, 0.5],
      widget: { left: 84 },
      at: [0, 2],
    }),
  ]);

/** Quiet box inside a panel. */
export const section = <C>(
  ui: Ui<C>,
  options: NodeOptions & { size: Pair; light?: boolean },
  children: readonly Entry[] = [],
): Entry => {
  const { light, ...rest } = options;
  return ui.plain({ sprite: picture(light ? 'section_light' : 'section'), ...rest }, children);
};

/** Dark plate under whatever lies on a map. */
export const plate = <C>(ui: Ui<C>, options: NodeOptions & { size: Pair }, children: readonly Entry[] = []): Entry =>
  ui.plain({ sprite: picture('plate'), ...options }, children);

// ---------------------------------------------------------------- what the player presses

interface ButtonOptions<C> extends NodeOptions {
  text?: string;
  /** The caption's own label, when the screen writes it. */
  textName?: Bound<C, Label>;
  kind?: ButtonKind;
  look?: ButtonSize;
  width?: number;
}

export function button<C>(
  ui: Ui<C>,
  name: Bound<C, Button>,
  options: ButtonOptions<C> = {},
  children: readonly Entry[] = [],
): Entry {
  const { text: value = '', textName, kind = 'primary', look = 'm', width = BUTTONS[look].width, ...rest } = options;
  const { height, fontSize } = BUTTONS[look];
  const style: LabelOptions = { fontSize, bold: true, color: CAPTION_COLORS[kind], at: [0, 2] };
  const caption = textName ? ui.label(textName, { text: value, ...style }) : ui.text(value, style);
  const size: Pair = [width + 2 * EDGE, height + 2 * EDGE];
  return ui.button(name, { sprite: picture(`button_${kind}_${look}`), size, ...rest }, [caption, ...children]);
}

/** A round lid with an icon and its caption below, as in the town and in battle. */
export const featureButton = <C>(
  ui: Ui<C>,
  name: Bound<C, Button>,
  options: NodeOptions & { icon: string; text: string },
): Entry => {
  const { icon, text: value, ...rest } = options;
  return ui.button(name, { sprite: picture('feature'), size: [64, 68], ...rest }, [
    ui.plain({ sprite: `image/icon/${icon}`, at: [0, 2], scale: 0.85 }),
    ui.text(value, { ...onPicture(16), at: [0, -32] }),
  ]);
};

export const checkBox = <C>(
  ui: Ui<C>,
  name: Bound<C, Toggle>,
  options: NodeOptions & { text?: string } = {},
): Entry => {
  const { text: value, ...rest } = options;
  const caption = value ? [text(ui, value, { anchor: [0, 0.5], at: [26, 0] })] : [];
  return ui.toggle(name, { sprite: picture('check_off'), size: [34, 34], mark: picture('check_on'), ...rest }, caption);
};

export const editBox = <C>(
  ui: Ui<C>,
  name: Bound<C, EditBox>,
  options: NodeOptions & { width: number } & Parameters<Ui<C>['editBox']>[1],
): Entry => {
  const { width, at, ...rest } = options;
  return ui.plain({ sprite: picture('edit_box'), size: [width + 2 * EDGE, 48], at }, [
    ui.editBox(name, {
      size: [width - 28, 40],
      fontSize: 18,
      color: COLOR.ink,
      placeholderColor: COLOR.muted,
      ...rest,
    }),
  ]);
};

// ---------------------------------------------------------------- what tells

export const progressBar = <C>(
  ui: Ui<C>,
  name: Bound<C, ProgressBar>,
  options: NodeOptions & { width: number },
  children: readonly Entry[] = [],
): Entry => {
  const { width, ...rest } = options;
  const bar = { sprite: picture('progress_fill'), size: [width - 5, 17], at: [-(width - 5) / 2, 0] } as const;
  const track: NodeOptions = { sprite: picture('progress_track'), size: [width + 2 * EDGE, 26] };
  return ui.progressBar(name, { ...track, totalLength: width - 5, bar, ...rest }, children);
};

/** Icon, amount and the plus that leads to more. */
export const currency = <C>(ui: Ui<C>, name: Bound<C, Label>, options: NodeOptions & { icon: string }): Entry => {
  const { icon, ...rest } = options;
  return plate(ui, { size: [140, 34], ...rest }, [
    ui.plain({ sprite: `image/icon/${icon}`, at: [-64, 0], scale: 0.75 }),
    ui.label(name, { fontSize: 18, bold: true, color: COLOR.enamel }),
    ui.plain({ sprite: picture('plus'), at: [56, 0] }),
  ]);
};

/** Places for item cells. */
export const cells = <C>(
  ui: Ui<C>,
  name: Bound<C, Node>,
  count: number,
  options: { columns?: number; at?: Pair } = {},
): Entry => ui.slots(name, count, { size: [72, 72], row: 80, column: 75, sprite: picture('cell'), ...options });

/** A row of a list: place for a cell, a name, a note, and what else is given. */
export const listRow = <C>(ui: Ui<C>, width: number, children: readonly Entry[] = []): Entry =>
  section(ui, { size: [width + 2 * EDGE, 88 + 2 * EDGE] }, children);
