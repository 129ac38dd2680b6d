/** The look of both forms for phone numbers. */
import { column, label, NOTE, section } from '../../components/kit';
import type { Bound, Entry, Label, NodeOptions, Ui } from '../../engine';
import { FORM } from '../login/look';

/** A row that keeps its visible buttons in the middle. */
export const BUTTON_ROW: NodeOptions = {
  layout: { kind: 'horizontal', spacingX: 12, resize: 'container' },
  size: [0, 68],
  at: [0, -118],
};
export const BUTTON = { look: 'l', width: 176 } as const;

/** A box with the rules that the player should know, one label for each. */
export const rules = <C>(ui: Ui<C>, ...names: Bound<C, Label>[]): Entry =>
  section(ui, { size: [FORM.width, 104], at: [0, -26] }, [
    column(
      ui,
      { gap: 4 },
      names.map((name) =>
        label(ui, name, {
          ...NOTE,
          align: 'left',
          anchor: [0, 0.5],
          wrapWidth: FORM.width - 24,
          lineHeight: 28,
          at: [12 - FORM.width / 2, 0],
        }),
      ),
    ),
  ]);
