/*
 * Draws one row of the tower list: a tower picture across the row, with decorations, boss, name
 * plate and marks placed on it. Names such as `towerBall` are the fields through which
 * MagicListItem shows or hides the parts, so a name must change in both places. The frame of the
 * chosen row starts hidden.
 */
import { COLOR, label, plate } from '../../components/kit';
import { prefab } from '../../engine';
import { MagicListItem } from './MagicListItem';

const piece = (name: string) => `image/form/magic/${name}`;

export default prefab(MagicListItem, { size: [510, 140] }, (ui) => [
  ui.sprite('magicIconSprite', { size: [500, 140] }),
  ui.node('towerBottom', { sprite: piece('balcony'), at: [0, -60] }),
  ui.node('towerWindow', { sprite: piece('window'), at: [-60, 26] }),
  ui.node('towerBall', { sprite: piece('ball'), at: [-60, 26] }),
  ui.node('towerIce', { sprite: piece('ice'), at: [-60, 56] }),
  ui.node('bossNode', { at: [160, -52], scale: 0.7 }),
  ui.node('mapNameNode', { at: [-60, -26] }, [
    plate(ui, { size: [210, 36], solid: true }, [
      label(ui, 'mapNameLabel', { bold: true, color: COLOR.enamel, maxWidth: 194 }),
    ]),
  ]),
  ui.node('mapStatusNode', { sprite: 'image/icon/fire', at: [-216, -28], scale: 0.9 }),
  ui.node('selectNode', { sprite: 'image/form/modes/chosen', size: [502, 138], active: false }),
]);
