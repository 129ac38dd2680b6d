/** The editor is plain and dense: flat docks, controls 32 high and 8 apart, and yellow only for what is selected. */
import { COLOR, LEFT, type Pair, POPUP, text } from '../../../components/kit';
import { ClearOfCamera } from '../../../core/ClearOfCamera';
import type { Bound, Button, EditBox, Entry, Label, LabelOptions, NodeOptions, Ui } from '../../../engine';

export const CONTROL_HEIGHT = 32;
export const GAP = 8;
const BAR_HEIGHT = 40;

export const editorPicture = (name: string) => `image/form/editor/${name}`;

/** It is made for large screens, so its letters are smaller than a phone's. */
const SMALL: LabelOptions = { fontSize: 16, smallestFont: 14 };
export const CAPTION: LabelOptions = { ...SMALL, bold: true, color: COLOR.text };
export const VALUE: LabelOptions = { ...SMALL, color: COLOR.ink };
export const NOTE: LabelOptions = { ...SMALL, color: COLOR.muted };

/** Root of a screen that lies over the map without hiding it. */
export const OVER_MAP: NodeOptions = { size: [1600, 720], widget: 'fill' };
/** Root of a window. */
export const WINDOW = POPUP;

interface DockOptions<C> extends NodeOptions {
  size: Pair;
  /** A dock with a title has a bar at its top, `BAR_HEIGHT` high. */
  title?: string;
  titleName?: Bound<C, Label>;
  close?: Bound<C, Button>;
}

/** A flat panel that blocks touches to everything behind it. The places of children count from its middle. */
export function dock<C>(ui: Ui<C>, options: DockOptions<C>, children: readonly Entry[] = []): Entry {
  const { title, titleName, close, ...rest } = options;
  const [width] = rest.size;
  const heading: LabelOptions = { ...LEFT, fontSize: 20, bold: true, color: COLOR.enamel, widget: { left: 14 } };
  const bar = ui.plain(
    { sprite: editorPicture('bar'), size: [width, BAR_HEIGHT], widget: { left: 1, right: 1, top: 1 } },
    [
      titleName ? ui.label(titleName, { text: title, ...heading }) : ui.text(title ?? '', heading),
      ...(close
        ? [
            ui.button(close, { size: [48, BAR_HEIGHT], widget: { right: 0 } }, [
              ui.plain({ sprite: editorPicture('cross') }),
            ]),
          ]
        : []),
    ],
  );
  const hasBar = title !== undefined || titleName;
  const ground = { sprite: editorPicture('dock'), blocker: true, with: [ClearOfCamera] };
  // The bar comes last, so that nothing can cover its close button.
  return ui.plain({ ...ground, ...rest }, hasBar ? [...children, bar] : children);
}

/** A plain area inside a dock, for a preview or a group of controls. */
export const well = <C>(ui: Ui<C>, options: NodeOptions & { size: Pair }, children: readonly Entry[] = []): Entry =>
  ui.plain({ sprite: editorPicture('row'), ...options }, children);

const TOOL_COLORS = { plain: COLOR.enamel, quiet: COLOR.ink, danger: COLOR.chilli };

interface ToolOptions<C> extends NodeOptions {
  text: string;
  /** The name of the caption's label, for screens that change it. */
  textName?: Bound<C, Label>;
  /** `danger` is for deleting, `quiet` for less important buttons. */
  kind?: keyof typeof TOOL_COLORS;
  /** By default, the button is as wide as its caption needs. */
  width?: number;
}

export function tool<C>(ui: Ui<C>, name: Bound<C, Button>, options: ToolOptions<C>): Entry {
  const { text: value, textName, kind = 'plain', width = Math.max(72, value.length * 16 + 28), ...rest } = options;
  const style: LabelOptions = { ...CAPTION, color: TOOL_COLORS[kind], maxWidth: width - 12 };
  return ui.button(name, { sprite: editorPicture(`tool_${kind}`), size: [width, CONTROL_HEIGHT], ...rest }, [
    textName ? ui.label(textName, { text: value, ...style }) : ui.text(value, style),
  ]);
}

export const caption = <C>(ui: Ui<C>, value: string, options: LabelOptions = {}): Entry =>
  text(ui, value, { ...CAPTION, ...options });

export const boxStyle = (hint = '') => ({
  fontSize: 16,
  color: COLOR.ink,
  placeholder: hint,
  placeholderColor: '#A8927F',
});

/** A single text box without a caption. For several with captions there is `fieldGrid`. */
export function inputBox<C>(
  ui: Ui<C>,
  name: Bound<C, EditBox>,
  { width, hint, ...rest }: NodeOptions & { width: number; hint?: string },
): Entry {
  return ui.plain({ sprite: editorPicture('box'), size: [width, CONTROL_HEIGHT], ...rest }, [
    ui.editBox(name, { size: [width - 20, CONTROL_HEIGHT], ...boxStyle(hint) }),
  ]);
}
