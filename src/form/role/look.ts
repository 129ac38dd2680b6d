/** What the work places for equipment share. */
import { HEADING, label, niche, type Pair, section, text } from '../../components/kit';
import type { Bound, Entry, Label, Ui } from '../../engine';

export const art = (name: string) => `image/form/role/${name}`;

/** The tiled recess with its kitchen thing. */
export const workPlace = <C>(
  ui: Ui<C>,
  name: string,
  options: { size: Pair; at: Pair },
  children: readonly Entry[],
): Entry => niche(ui, options, [ui.plain({ sprite: art(name) }), ...children]);

/** The deciding number. */
export const chanceCard = <C>(ui: Ui<C>, name: Bound<C, Label>, at: Pair): Entry =>
  section(ui, { size: [132, 108], at, light: true }, [
    text(ui, '成功率', { bold: true, at: [0, 26] }),
    label(ui, name, { ...HEADING, text: '0%', fontSize: 34, color: '#3F7A22', maxWidth: 120, at: [0, -16] }),
  ]);

export const coinIcon = <C>(ui: Ui<C>, currency: number): Entry =>
  ui.plain({ sprite: `image/form/base/currency_${currency}`, size: [30, 30] });
