/*
 * Lays out the forging panel: a success-rate box, a cost row and a description line go into the
 * shared workshop frame, and the button that starts the work follows as a node of its own. The
 * quoted names must match fields of GoddessForgeItem, which fills them in showTerms.
 */
import { button, LEFT, label, text } from '../../components/kit';
import { prefab } from '../../engine';
import { costs } from '../base/costs';
import { numberBox } from '../base/workbench';
import { EquipWorkshop } from './EquipWorkshop';
import { GoddessForgeItem } from './GoddessForgeItem';
import { WORK_BUTTON, WORKSHOP, workshop } from './workshopLook';

const LOOK = {
  picture: 'forge',
  attrs: '可能出现的属性',
  none: '这个部位没有能打造的装备',
  more: '能打造的都在这里了',
} as const;

export default prefab(GoddessForgeItem, WORKSHOP, (ui) => [
  ...workshop(ui.for(EquipWorkshop), LOOK, [
    numberBox(ui, '成功率', 'probabilityLabel', [-174, 0]),
    text(ui, '花费', { ...LEFT, at: [-92, 24] }),
    costs(ui, 'costNode', [-40, 24]),
    label(ui, 'makeEquipDescLabel', { ...LEFT, maxWidth: 330, at: [-92, -22] }),
  ]),
  button(ui, 'makeEquipBtn', { ...WORK_BUTTON, text: '打造' }),
]);
