/** How both forms for phone numbers look. */
import { label, NOTE, section } from '../../components/kit';
import type { Bound, Entry, Label, NodeOptions, Ui } from '../../engine';

/** Whichever buttons show stand in the middle. */
export const BUTTON_ROW: NodeOptions = {
  layout: { kind: 'horizontal', spacingX: 24, resize: 'container' },
  size: [0, 54],
  at: [0, -126],
};

/** What the player should know, in two lines. */
export const rules = <C>(ui: Ui<C>, ...names: Bound<C, Label>[]): Entry =>
  section(
    ui,
    { size: [500, 84], at: [0, -32] },
    names.map((name, i) => label(ui, name, { ...NOTE, anchor: [0, 0.5], at: [-226, 16 - 32 * i] })),
  );
