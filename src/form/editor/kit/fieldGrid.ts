/*
 * Turns a list of fields into the nodes of a form, each a caption with a control, filled in from
 * left to right and wrapped into rows. `fieldGrid` works out the place of each field and the room
 * left for its control; `control` then builds the nodes that suit the field's kind and names one
 * of them after its key.
 */
import { LEFT, RIGHT } from '../../../components/kit';
import { type Bound, EditBox, type Entry, feature, type Node, type NodeOptions, type Ui } from '../../../engine';
import type { Field } from './fields';
import { boxStyle, CONTROL_HEIGHT, caption, editorPicture, GAP, VALUE } from './look';

interface GridOptions extends Pick<NodeOptions, 'at' | 'active' | 'widget'> {
  columns?: number;
  /** The width of one column, with caption and control. */
  width?: number;
  captionWidth?: number;
}

export const ROW_STEP = CONTROL_HEIGHT + GAP;

/** Lays out fields in rows that are `ROW_STEP` apart. `at` is the middle of the grid's upper edge. */
export function fieldGrid<C, R>(
  ui: Ui<C>,
  name: Bound<C, Node>,
  fields: readonly Field<R>[],
  { columns = 1, width = 280, captionWidth = 104, ...rest }: GridOptions = {},
): Entry {
  // Counts grid cells rather than fields, since a field may take several and a wrap may skip some.
  let next = 0;
  const entries = fields.map((field) => {
    const span = Math.min(field.span ?? 1, columns);
    // With 2 columns, a field of span 2 that comes at cell 1 moves on to cell 2, and cell 1 stays
    // empty.
    if ((next % columns) + span > columns) next += columns - (next % columns);
    // The left edge of the control, counted from the grid's middle. For 2 columns of 280 and a
    // caption of 104, the first is at -176.
    const left = ((next % columns) - columns / 2) * width + captionWidth;
    const y = -CONTROL_HEIGHT / 2 - Math.floor(next / columns) * ROW_STEP;
    const room = span * width - captionWidth - GAP;
    next += span;
    return ui.plain({ at: [left + room / 2, y] }, [
      caption(ui, field.caption, { ...RIGHT, maxWidth: captionWidth - GAP, at: [-room / 2 - GAP, 0] }),
      ...control(ui, field, room),
    ]);
  });
  const height = Math.ceil(next / columns) * ROW_STEP - GAP;
  return ui.node(name, { size: [columns * width, height], anchor: [0.5, 1], ...rest }, entries);
}

function control<C, R>(ui: Ui<C>, { key: name, kind, hint }: Field<R>, width: number): Entry[] {
  const size = [width, CONTROL_HEIGHT] as const;
  const value = (room: number) => ui.text('', { ...VALUE, ...LEFT, maxWidth: room, at: [10 - width / 2, 0] });
  if (kind === 'label') return [ui.plain({ name, size }, [value(width - 12)])];
  if (kind === 'pick') {
    const arrow = ui.plain({ sprite: editorPicture('arrow'), at: [width / 2 - 16, 0] });
    return [ui.plain({ name, size, sprite: editorPicture('row') }, [value(width - 40), arrow])];
  }
  // The key names the inner edit box, not its background, which is 10 wider on either side.
  return [
    ui.plain({ size, sprite: editorPicture('box') }),
    ui.plain({ name, size: [width - 20, CONTROL_HEIGHT], with: [feature(EditBox, boxStyle(hint))] }),
  ];
}
