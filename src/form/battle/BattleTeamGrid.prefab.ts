import { button, COLOR, FONT, label, onPicture } from '../../components/kit';
import { prefab } from '../../engine';
import { BattleTeamGrid } from './BattleTeamGrid';
import { hudPicture, playerName } from './hud/look';

const LEVEL = { fontSize: FONT.note, bold: true, color: COLOR.chilliDark };

export default prefab(BattleTeamGrid, { size: [160, 70], sprite: hudPicture('role_cell') }, (ui) => [
  ui.node('headNode', { at: [-51, 0] }),
  ui.text('Lv', { ...LEVEL, anchor: [0, 0.5], at: [-21, 22] }),
  label(ui, 'roleLevelLabel', { ...LEVEL, anchor: [0, 0.5], at: [-4, 22] }),
  label(ui, 'roleUinLabel', { fontSize: FONT.note, anchor: [1, 0.5], maxWidth: 56, color: COLOR.ink, at: [71, 22] }),
  label(ui, 'roleNameLabel', { ...playerName(4, 20), at: [25, -8] }),
  label(ui, 'teamStatusLabel', { ...onPicture(FONT.note), color: COLOR.yolk, at: [0, 52] }),
  button(ui, 'leaveTeamBtn', { textName: 'leaveTeamLabel', kind: 'secondary', look: 's', at: [0, -64], active: false }),
]);
