/*
 * Lays out the dialog for a chest whose content the player chooses: a tray with the scroll list,
 * and below it a text that wraps at the width of the column.
 */
import { label, POPUP, section } from '../../components/kit';
import { prefab } from '../../engine';
import { COLUMN_WIDTH, dialogFrame } from '../tips/item/dialogLook';
import { OpenSelectChestForm } from './OpenSelectChestForm';

export default prefab(OpenSelectChestForm, POPUP, (ui) =>
  dialogFrame(ui, { scene: 'tray', title: '开启自选宝箱' }, [
    section(ui, { size: [COLUMN_WIDTH, 208], at: [0, 78] }, [
      ui.scrollList('giftScrollViewNode', { size: [380, 184], at: [0, -8] }),
    ]),
    label(ui, 'descLabel', { lineHeight: 28, wrapWidth: COLUMN_WIDTH, at: [0, -76] }),
  ]),
);
