import { COLOR, picture, text } from '../../components/kit';
import type { Entry, Ui } from '../../engine';
import { ItemTipsForm, TRAY_WIDTH } from './ItemTipsForm';

/**
 * The box around a tip. A touch anywhere closes the pop-up, so the box blocks none, and its cross is only a picture.
 */
export function itemTipsTray<C extends ItemTipsForm>(formUi: Ui<C>): Entry[] {
  const ui = formUi.for(ItemTipsForm);
  return [
    ui.plain({ name: 'panel', sprite: picture('panel'), size: [TRAY_WIDTH, 500] }, [
      ui.node('tipsNode'),
      ui.node('crossNode', { sprite: picture('close'), at: [TRAY_WIDTH / 2 - 18, 0] }),
    ]),
    ui.node('hintNode', { sprite: picture('plate'), size: [212, 36] }, [
      text(ui, '点击空白区域关闭', { color: COLOR.enamel }),
    ]),
  ];
}
