/*
 * Lays out one recharge tier as a card: a picture, the amount of ingots, a VIP line, a corner tag
 * for doubled awards and the face of a price button. The names given to the labels and nodes have
 * to match the fields that `RechargeGrid` fills. The button's face has no tap of its own, since
 * the whole cell takes the tap.
 */
import { COLOR, FONT, HEADING, label, NOTE, onPicture, picture, row, text } from '../../components/kit';
import { prefab } from '../../engine';
import { yuanTag } from '../base/yuan';
import { RechargeGrid } from './RechargeGrid';

export default prefab(RechargeGrid, { size: [206, 204], sprite: picture('section_light') }, (ui) => [
  ui.plain({ sprite: picture('row_ready'), size: [194, 140], at: [0, 26] }),
  ui.sprite('iconSprite', { size: [138, 88], at: [0, 52] }),
  row(ui, { gap: 4, at: [0, -3] }, [label(ui, 'moneyLabel', HEADING), text(ui, '元宝', NOTE)]),
  row(ui, { gap: 4, at: [0, -26] }, [text(ui, 'VIP', NOTE), label(ui, 'giveLabel', { ...NOTE, bold: true })]),
  ui.node('doubleNode', { sprite: 'image/form/shop/tag', at: [-66, 82] }, [text(ui, '双倍', onPicture(FONT.note))]),
  ui.plain({ sprite: picture('button_secondary_m'), size: [170, 50], at: [0, -72] }, [
    yuanTag(ui, { color: COLOR.enamel }),
  ]),
]);
