import { COLOR, label, picture, stage } from '../../components/kit';
import { prefab } from '../../engine';
import { BattleDropEquipGrid } from './BattleDropEquipGrid';
import { hudPicture } from './hud/look';

export default prefab(BattleDropEquipGrid, { size: [240, 280], sprite: picture('section') }, (ui) => [
  stage(ui, { size: [216, 160], color: COLOR.rim, at: [0, 48] }),
  // Off the middle, since a weapon is drawn where a hand would hold it.
  ui.node('equipNode', { scale: 1.6, at: [88, -26] }),
  label(ui, 'equipDescLabel', { wrapWidth: 222, lineHeight: 26, at: [0, -84] }),
  ui.node('equipSelectNode', { sprite: hudPicture('chosen'), size: [250, 290], active: false }, [
    ui.plain({ sprite: picture('tick'), size: [36, 36], at: [-104, 124] }),
  ]),
]);
