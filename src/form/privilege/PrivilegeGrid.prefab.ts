/*
 * Lays out one slot of the stage: icon, name and remaining time, over a darker ground that starts
 * hidden and is larger than the cell, so it shows around the edge.
 */
import { COLOR, FONT, label, onPicture, picture } from '../../components/kit';
import { prefab } from '../../engine';
import { PrivilegeGrid } from './PrivilegeGrid';

export default prefab(PrivilegeGrid, { size: [96, 112] }, (ui) => [
  ui.node('runningNode', {
    sprite: { path: picture('ground'), color: '#25507E' },
    size: [102, 122],
    at: [0, -4],
    active: false,
  }),
  ui.sprite('iconSprite', { size: [64, 68], at: [0, 22] }),
  label(ui, 'nameLabel', { ...onPicture(FONT.note), at: [0, -22] }),
  label(ui, 'timeLabel', { ...onPicture(FONT.count), color: COLOR.yolk, at: [0, -44] }),
]);
