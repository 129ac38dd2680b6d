/*
 * Lays out one talent as a line. The picture ends at 16 + 50 = 66, and the text starts at 80.
 */
import { LEFT, label } from '../../components/kit';
import { prefab } from '../../engine';
import { WIDTH } from './look';
import { RandAttrItem } from './RandAttrItem';

export default prefab(RandAttrItem, { size: [WIDTH, 36] }, (ui) => [
  ui.sprite('attrSprite', { size: [50, 30], widget: { left: 16 } }),
  label(ui, 'attrDescLabel', { ...LEFT, color: '#74553E', maxWidth: WIDTH - 96, widget: { left: 80 } }),
]);
