/*
 * Lays out the equipment exchange dialog, with the equipment on the scene beside the cell for the
 * prop it yields.
 */
import { POPUP } from '../../components/kit';
import { prefab } from '../../engine';
import { EquipExchangeForm } from './EquipExchangeForm';
import { CELL_SCALE, itemDialog } from './item/dialogLook';

export default prefab(EquipExchangeForm, POPUP, (ui) =>
  itemDialog(ui, {
    scene: 'shelves',
    title: '过期装备兑换',
    cell: [40, -78],
    onScene: [ui.node('equipNode', { at: [-40, 102], scale: CELL_SCALE })],
  }),
);
