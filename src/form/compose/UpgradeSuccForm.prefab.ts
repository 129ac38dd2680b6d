/*
 * Lays out the popup that shows an upgraded card. The title is only a default, since initForm
 * writes its own into formTitleLabel. upgradeCardNode and succViewNode are empty holders, which
 * UpgradeSuccForm fills with the card's cell and the animated effect.
 */
import { button, COLOR, FONT, label, onPicture, POPUP, panel, stage } from '../../components/kit';
import { prefab } from '../../engine';
import { benchPicture } from '../base/workbench';
import { UpgradeSuccForm } from './UpgradeSuccForm';

export default prefab(UpgradeSuccForm, POPUP, (ui) => [
  ...panel(ui, { size: [620, 480], titleName: 'formTitleLabel', title: '恭喜您强化成功' }, [
    stage(ui, { size: [560, 316], color: COLOR.chilli, at: [0, 36] }, [
      ui.plain({ sprite: benchPicture('cheer') }),
      ui.node('upgradeCardNode', { at: [0, 24], scale: 2 }),
      ui.node('succViewNode', { at: [0, 10], scale: 4.5 }),
      label(ui, 'cardNameLabel', { ...onPicture(FONT.name), maxWidth: 260, at: [0, -122] }),
    ]),
    button(ui, 'shareBtn', { text: '分享', kind: 'secondary', width: 180, at: [-110, -174] }),
    button(ui, 'closeBtn', { text: '知道了', width: 180, at: [110, -174] }),
  ]),
]);
