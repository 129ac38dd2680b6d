import { COLOR, type Pair, picture, plate, text } from '../../../components/kit';
import type { Entry, Ui } from '../../../engine';
import { ItemTipsForm, TRAY_WIDTH } from './ItemTipsForm';

/** Tells how to close a pop-up. It lies below the box, where the screen behind has buttons of its own. */
export const closeHint = <C>(ui: Ui<C>, at?: Pair): Entry =>
  plate(ui, { size: [212, 36], at }, [text(ui, '点击空白区域关闭', { color: COLOR.enamel })]);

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
    ui.node('hintNode', {}, [closeHint(ui)]),
  ];
}
