import { COLOR, label, onPicture } from '../../components/kit';
import { prefab } from '../../engine';
import { PrivilegeGrid } from './PrivilegeGrid';

export default prefab(PrivilegeGrid, { size: [96, 112] }, (ui) => [
  ui.sprite('iconSprite', { size: [64, 68], at: [0, 22] }),
  label(ui, 'nameLabel', { ...onPicture(16), at: [0, -22] }),
  label(ui, 'timeLabel', { ...onPicture(16), color: COLOR.yolk, at: [0, -44] }),
]);
