import { button, HEADING, LEFT, label, price, text } from '../../components/kit';
import { prefab } from '../../engine';
import { EquipAttrTrainItem } from './EquipAttrTrainItem';
import { EquipWorkshop } from './EquipWorkshop';
import { WORK_BUTTON, WORKSHOP, workshop } from './workshopLook';

const LOOK = {
  picture: 'basin',
  attrs: '点击属性可以固定',
  none: '还没有能洗练的，先打造一件',
  more: '能洗练的都在这里了',
} as const;

export default prefab(EquipAttrTrainItem, WORKSHOP, (ui) => [
  ...workshop(ui.for(EquipWorkshop), LOOK, [
    label(ui, 'makeEquipDescLabel', { ...HEADING, ...LEFT, at: [-226, 26] }),
    text(ui, '金币', { ...LEFT, at: [-226, -22] }),
    price(ui, 'costCoinNode', { anchor: [0, 0.5], at: [-174, -22] }),
    text(ui, '元宝', { ...LEFT, at: [0, -22] }),
    price(ui, 'costMoneyNode', { anchor: [0, 0.5], at: [52, -22] }),
  ]),
  button(ui, 'trainEquipAttrBtn', { ...WORK_BUTTON, text: '洗练' }),
]);
