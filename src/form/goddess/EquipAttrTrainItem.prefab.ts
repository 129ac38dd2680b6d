/*
 * Lays out the refining panel: the common workshop frame with the price line inside it, and the
 * button that starts the work.
 */
import { button, HEADING, LEFT, label, text } from '../../components/kit';
import { prefab } from '../../engine';
import { costs } from '../base/costs';
import { EquipAttrTrainItem } from './EquipAttrTrainItem';
import { EquipWorkshop } from './EquipWorkshop';
import { WORK_BUTTON, WORKSHOP, workshop } from './workshopLook';

const LOOK = {
  picture: 'basin',
  attrs: '点击属性可以固定',
  none: '还没有能洗练的，先打造一件',
  more: '能洗练的都在这里了',
} as const;

/**
 * The frame is built for EquipWorkshop, whose fields it fills; costNode and trainEquipAttrBtn
 * belong to EquipAttrTrainItem itself.
 */
export default prefab(EquipAttrTrainItem, WORKSHOP, (ui) => [
  ...workshop(ui.for(EquipWorkshop), LOOK, [
    label(ui, 'makeEquipDescLabel', { ...HEADING, ...LEFT, at: [-226, 26] }),
    text(ui, '花费', { ...LEFT, at: [-226, -22] }),
    costs(ui, 'costNode', [-174, -22]),
  ]),
  button(ui, 'trainEquipAttrBtn', { ...WORK_BUTTON, text: '洗练' }),
]);
