/*
 * Lays out the choice of dropped equipment: a row of cells with a cancel and a confirm button
 * below. `BattleDropEquipForm` fills the row and shrinks it if there are many cells; both buttons
 * send an answer to the battle.
 */
import { button, HEADING, label, POPUP, panel, unseen } from '../../components/kit';
import { prefab } from '../../engine';
import { BattleDropEquipForm } from './BattleDropEquipForm';

const MOST_CHOICES = 12;

export default prefab(BattleDropEquipForm, POPUP, (ui) => [
  ...panel(ui, { size: [840, 490], title: '选择穿戴装备', titleName: 'formTitleLabel' }, [
    label(ui, 'descLabel', { ...HEADING, at: [0, 184] }),
    ui.slots('equipSelectNode', MOST_CHOICES, {
      size: [240, 280],
      at: [0, 16],
      layout: { kind: 'horizontal', spacingX: 20, resize: 'container' },
    }),
    button(ui, 'closeBtn', { text: '取消', kind: 'secondary', width: 180, at: [-110, -180] }),
    button(ui, 'sureBtn', { text: '确定', width: 180, at: [110, -180] }),
  ]),
  unseen(ui),
]);
