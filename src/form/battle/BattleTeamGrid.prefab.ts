import { button, COLOR, label, onPicture } from '../../components/kit';
import { prefab } from '../../engine';
import { BattleTeamGrid } from './BattleTeamGrid';
import { hudPicture, PLAYER_NAME } from './hud/look';

const LEVEL = { fontSize: 14, bold: true, color: COLOR.chilliDark };

export default prefab(BattleTeamGrid, { size: [160, 70], sprite: hudPicture('role_cell') }, (ui) => [
  ui.node('headNode', { at: [-46, 8] }),
  ui.text('Lv', { ...LEVEL, anchor: [1, 0.5], at: [30, 20] }),
  label(ui, 'roleLevelLabel', { ...LEVEL, anchor: [0, 0.5], at: [32, 20] }),
  label(ui, 'roleUinLabel', { fontSize: 14, maxWidth: 84, color: COLOR.ink, at: [32, 4] }),
  label(ui, 'roleNameLabel', { ...PLAYER_NAME, maxWidth: 150, at: [0, -21] }),
  label(ui, 'teamStatusLabel', { ...onPicture(18), color: COLOR.yolk, at: [0, 52] }),
  button(ui, 'leaveTeamBtn', { textName: 'leaveTeamLabel', kind: 'secondary', look: 's', at: [0, -64], active: false }),
]);
