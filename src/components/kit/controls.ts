/** Buttons and other controls. Even a small one is easy to tap, since the engine gives it room for a finger. */
import {
  type Bound,
  type Button,
  type EditBox,
  type Entry,
  feature,
  type Label,
  type LabelOptions,
  type NodeOptions,
  type Toggle,
  type Ui,
} from '../../engine';
import { ButtonLook } from './ButtonLook';
import {
  BUTTONS,
  type ButtonKind,
  type ButtonSize,
  buttonPicture,
  CAPTION_COLORS,
  COLOR,
  EDGE,
  FONT,
  type Pair,
  picture,
} from './look';
import { ToggleWords } from './ToggleWords';
import { LEFT, onPicture, text } from './texts';

interface ButtonOptions<C> extends NodeOptions {
  text?: string;
  /** The field for the caption's label, if the screen writes the caption. */
  textName?: Bound<C, Label>;
  kind?: ButtonKind;
  look?: ButtonSize;
  width?: number;
}

/** A button that looks disabled while it is not `interactable`; see also `setGrey` and `setButtonKind`. */
export function button<C>(
  ui: Ui<C>,
  name: Bound<C, Button>,
  options: ButtonOptions<C> = {},
  children: readonly Entry[] = [],
): Entry {
  const { text: value = '', textName, kind = 'primary', look = 'm', width = BUTTONS[look].width, ...rest } = options;
  const { height, fontSize, captionY } = BUTTONS[look];
  const style: LabelOptions = {
    fontSize,
    bold: true,
    color: CAPTION_COLORS[kind],
    maxWidth: width - 16,
    at: [0, captionY],
  };
  const caption = textName ? ui.label(textName, { text: value, ...style }) : ui.text(value, style);
  const size: Pair = [width + 2 * EDGE, height + 2 * EDGE];
  const features = [feature(ButtonLook, { kind, size: look }), ...(rest.with ?? [])];
  return ui.button(name, { sprite: buttonPicture(kind, look), size, ...rest, with: features }, [caption, ...children]);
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
    ui.text(value, { ...onPicture(FONT.note), at: [0, -32] }),
  ]);
};

export const checkBox = <C>(
  ui: Ui<C>,
  name: Bound<C, Toggle>,
  options: NodeOptions & { text?: string } & Pick<LabelOptions, 'maxWidth' | 'wrapWidth' | 'lineHeight'> = {},
): Entry => {
  const { text: value, maxWidth, wrapWidth, lineHeight, ...rest } = options;
  const words = {
    fontSize: FONT.note,
    maxWidth,
    wrapWidth,
    lineHeight,
    ...LEFT,
    at: [26, 0],
    with: [ToggleWords],
  } as const;
  const caption = value ? [text(ui, value, words)] : [];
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
      fontSize: FONT.note,
      color: COLOR.ink,
      placeholderColor: COLOR.muted,
      ...rest,
    }),
  ]);
};
