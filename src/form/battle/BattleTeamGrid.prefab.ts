/*
 * Lays out the cell of 160 by 80 that BattleTeamGrid fills, with the figure and level on the left
 * and the number and name on the right. The status sits above the cell and the button below it,
 * which stays hidden until the class shows it.
 */
import { button, COLOR, FONT, label, onPicture, row } from '../../components/kit';
import { prefab } from '../../engine';
import { BattleTeamGrid } from './BattleTeamGrid';
import { hudPicture, playerName } from './hud/look';

/**
 * Shared by the fixed "Lv" and the number after it, so that the two read as one text.
 */
const LEVEL = onPicture(FONT.count);

export default prefab(BattleTeamGrid, { size: [160, 80], sprite: hudPicture('role_cell') }, (ui) => [
  ui.node('headNode', { at: [-51, 4] }),
  row(ui, { gap: 0, at: [-50, -26] }, [ui.text('Lv', LEVEL), label(ui, 'roleLevelLabel', { ...LEVEL, maxWidth: 36 })]),
  label(ui, 'roleUinLabel', { fontSize: FONT.note, maxWidth: 92, color: COLOR.text, at: [25, 21] }),
  label(ui, 'roleNameLabel', { ...playerName(4, FONT.note), at: [25, -12] }),
  label(ui, 'teamStatusLabel', { ...onPicture(FONT.note), color: COLOR.yolk, at: [0, 57] }),
  button(ui, 'leaveTeamBtn', { textName: 'leaveTeamLabel', kind: 'secondary', look: 's', at: [0, -69], active: false }),
]);
