/** Measures and parts that the panels of the guild's battles share. */
import { button, COLOR, HEADING, LEFT, label, NOTE, type Pair, plate, section } from '../../../components/kit';
import type { Entry, Ui } from '../../../engine';
import { GuildBattlePanel } from './GuildBattlePanel';

/** Width and middle of the two columns: a picture on the left, everything else on the right. */
export const PICTURE = { width: 340, x: -274 };
export const BOARD = { width: 532, x: 178 };

export const buildingPlate = <C extends GuildBattlePanel>(own: Ui<C>, at: Pair): Entry =>
  plate(own, { size: [200, 38], at }, [
    label(own.for(GuildBattlePanel), 'buildingLabel', { ...HEADING, color: COLOR.yolk, maxWidth: 180 }),
  ]);

/**
 * The bottom of a panel, 88 high: the price in keys and the start button. `alternatives` are shown in place of the start
 * button while it is hidden.
 */
export function startLine<C extends GuildBattlePanel>(
  own: Ui<C>,
  { width, x }: typeof BOARD,
  alternatives: readonly Entry[] = [],
): Entry {
  const ui = own.for(GuildBattlePanel);
  const left = -width / 2;
  return section(ui, { size: [width, 88], at: [x, -240] }, [
    ui.node('costPropNode', { size: [72, 72], at: [left + 46, 0] }),
    label(ui, 'costLabel', { ...HEADING, ...LEFT, maxWidth: 220, at: [left + 92, 14] }),
    label(ui, 'heldLabel', { ...NOTE, ...LEFT, maxWidth: 220, at: [left + 92, -16] }),
    ui.plain({ at: [width / 2 - 112, 0] }, [
      button(ui, 'startBattleBtn', { text: '开始战斗', look: 'l' }),
      ...alternatives,
    ]),
  ]);
}
