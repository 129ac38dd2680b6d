/*
 * Lays out the screen for taking equipment apart: cells for the chosen pieces above four cells for
 * materials, then the success rate, the cost, a tip and the button. The number of upper cells is
 * `MOST_CHOSEN`, so the layout follows that limit.
 */
import { button, cells, FONT, LEFT, label, onPicture, section, text } from '../../components/kit';
import { prefab } from '../../engine';
import { costs } from '../base/costs';
import { numberBox } from '../base/workbench';
import { workPlace } from './look';
import { MOST_CHOSEN, RoleEquipDecompose } from './RoleEquipDecompose';

/**
 * The two parts fill the height of 520: the upper spans 260 to -120 and the lower -132 to -260,
 * with a gap of 12.
 */
export default prefab(RoleEquipDecompose, { size: [740, 520] }, (ui) => [
  workPlace(ui, 'mill', { size: [740, 380], at: [0, 70] }, [
    cells(ui, 'decomposeEquipNode', MOST_CHOSEN, { at: [0, 132] }),
    text(ui, '获得', { ...onPicture(FONT.body), at: [-192, -132] }),
    cells(ui, 'decomposeMaterialNode', 4, { at: [0, -132] }),
  ]),
  section(ui, { size: [524, 128], at: [-108, -196] }, [
    numberBox(ui, '成功率', 'probabilityLabel', [-186, 0]),
    text(ui, '花费', { ...LEFT, at: [-100, 24] }),
    costs(ui, 'decomposeCostNode', [-54, 24]),
    label(ui, 'decomposeTipLabel', { ...LEFT, at: [-100, -22] }),
  ]),
  button(ui, 'equipDecomposeBtn', { text: '分解', look: 'l', at: [268, -196] }),
]);
