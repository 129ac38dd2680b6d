/*
 * Lays out one attribute row on a plate of 236 by 34, with the name on the left and the value on
 * the right.
 */
import { COLOR, LEFT, label, picture, RIGHT } from '../../components/kit';
import { prefab } from '../../engine';
import { AchieveAttrItem } from './AchieveAttrItem';

export default prefab(AchieveAttrItem, { size: [236, 34], sprite: picture('plate') }, (ui) => [
  label(ui, 'nameLabel', { ...LEFT, color: COLOR.enamel, maxWidth: 130, at: [-100, 0] }),
  label(ui, 'valueLabel', { ...RIGHT, bold: true, color: COLOR.yolk, at: [100, 0] }),
]);
