/**
 * Texts. Give `maxWidth` to texts that come from players or tables: long ones shrink, and then end in "…". `wrapWidth`
 * breaks a text into lines instead.
 */
import type { Bound, Entry, Label, LabelOptions, Ui } from '../../engine';
import { COLOR, FONT, type Pair, picture } from './look';

/** A text in the common style: regular and brown. */
export const text = <C>(ui: Ui<C>, value: string, options: LabelOptions = {}): Entry =>
  ui.text(value, { fontSize: FONT.body, color: COLOR.text, ...options });

/** A text that the screen writes. */
export const label = <C>(ui: Ui<C>, name: Bound<C, Label>, options: LabelOptions = {}): Entry =>
  ui.label(name, { fontSize: FONT.body, color: COLOR.text, ...options });

/** Names, titles of entries: bold and dark. */
export const HEADING: LabelOptions = { fontSize: FONT.body, bold: true, color: COLOR.ink };
export const NOTE: LabelOptions = { fontSize: FONT.note, color: COLOR.muted };
/** For texts that lie on a picture without a plate. */
export const onPicture = (fontSize: number): LabelOptions => ({
  fontSize,
  bold: true,
  color: COLOR.enamel,
  // With a thinner outline, small numbers would be hard to read on a yellow bar.
  outline: { color: COLOR.ink, width: Math.max(2.4, fontSize / 10) },
});

/** The numbers in a progress bar, as large as the bar allows, because a phone shows them at half the size. */
export const IN_BAR: LabelOptions = onPicture(FONT.note);

/** Makes `at` the left end of a text, not its middle. */
export const LEFT: LabelOptions = { anchor: [0, 0.5], align: 'left' };
/** Makes `at` the right end of a text, not its middle. */
export const RIGHT: LabelOptions = { anchor: [1, 0.5], align: 'right' };

/** The caption of a section, with a line after it that fills the rest of the width. */
export function heading<C>(ui: Ui<C>, value: string, { width, at }: { width: number; at?: Pair }): Entry {
  const rule = Math.max(0, width - value.length * FONT.body - 12);
  return ui.plain({ size: [width, 28], at }, [
    text(ui, value, { ...HEADING, ...LEFT, at: [-width / 2, 0] }),
    ui.plain({ sprite: picture('divider'), size: [rule, 2], at: [(width - rule) / 2, 0] }),
  ]);
}

/**
 * A row with an icon and a name at the left, and at the right a bold value that the screen writes. The icons stand in
 * `content/art/icons.ts`.
 */
export function fact<C>(
  ui: Ui<C>,
  name: Bound<C, Label>,
  { text: words, icon, width, at }: { text: string; icon?: string; width: number; at?: Pair },
): Entry {
  const indent = icon ? 40 : 0;
  const room = width - indent - words.length * FONT.body - 8;
  return ui.plain({ size: [width, 36], at }, [
    ...(icon ? [ui.plain({ sprite: `image/icon/${icon}`, size: [34, 34], at: [17 - width / 2, 0] })] : []),
    text(ui, words, { ...LEFT, at: [indent - width / 2, 0] }),
    label(ui, name, { ...HEADING, ...RIGHT, maxWidth: room, at: [width / 2, 0] }),
  ]);
}
