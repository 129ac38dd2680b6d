import { button, COLOR, HEADING, label, onPicture } from '../../components/kit';
import { prefab } from '../../engine';
import { BattleTeamGrid } from './BattleTeamGrid';
import { hudPicture } from './hud/look';

export default prefab(BattleTeamGrid, { size: [160, 70], sprite: hudPicture('role_cell') }, (ui) => [
  ui.node('headNode', { at: [-44, 0] }),
  label(ui, 'roleLevelLabel', { ...onPicture(14), anchor: [0, 0.5], at: [-73, -22] }),
  label(ui, 'roleNameLabel', { ...HEADING, fontSize: 16, maxWidth: 84, at: [32, 12] }),
  label(ui, 'roleUinLabel', { fontSize: 14, maxWidth: 84, color: COLOR.ink, at: [32, -12] }),
  label(ui, 'teamStatusLabel', { ...onPicture(18), color: COLOR.yolk, at: [0, 52] }),
  button(ui, 'leaveTeamBtn', { text: '离队', kind: 'danger', look: 's', at: [0, -64], active: false }),
]);
