import { onPicture, picture, text } from '../../components/kit';
import type { Entry, Ui } from '../../engine';
import { TIP_SIZE } from '../bag/look';
import { ItemTipsForm } from './ItemTipsForm';

const [WIDTH, HEIGHT] = [TIP_SIZE[0] + 64, TIP_SIZE[1] + 64];

/** Unlike the kit's panel this tray keeps no touches, and its cross is a mere picture: the whole pop-up closes. */
export const itemTipsTray = <C extends ItemTipsForm>(ui: Ui<C>): Entry[] => [
  ui
    .for(ItemTipsForm)
    .node('trayNode', {}, [
      ui.plain({ sprite: picture('panel'), size: [WIDTH, HEIGHT + 8], at: [0, -4] }),
      ui.for(ItemTipsForm).node('tipsNode'),
      ui.plain({ sprite: picture('close'), at: [WIDTH / 2 - 18, HEIGHT / 2 - 18] }),
    ]),
  text(ui, '点击空白区域关闭', { ...onPicture(20), at: [0, -HEIGHT / 2 - 32] }),
];
