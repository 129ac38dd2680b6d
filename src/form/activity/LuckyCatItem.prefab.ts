/*
 * Lays out the lucky cat's panel: the cat and the title on the left, and on the right the period,
 * the task, the watch, the button, the list of awards received and a hint. The named nodes match
 * the fields of `LuckyCatItem`.
 */
import {
  button,
  COLOR,
  HEADING,
  heading,
  LEFT,
  label,
  NOTE,
  onPicture,
  picture,
  plate,
  section,
  stage,
} from '../../components/kit';
import { prefab } from '../../engine';
import { LuckyCatItem } from './LuckyCatItem';
import { HUB_PANEL } from './look';

/**
 * The watch has six plates, one for each character of `watchText`, and they are centred: (i - 2.5)
 * * 74 runs from -185 to 185. Keep the two numbers equal, as `displayTime` writes one character
 * into each child. The start and stop buttons share one place; `showStop` shows one and hides the
 * other.
 */
export default prefab(LuckyCatItem, HUB_PANEL, (ui) => [
  stage(ui, { size: [368, 568], color: '#DE8420', at: [-260, 0] }, [
    ui.plain({ sprite: 'image/form/activity/lucky_cat' }),
    ui.text('招财进宝', { ...onPicture(44), at: [0, 186] }),
  ]),
  section(ui, { size: [508, 572], at: [192, 0] }, [
    label(ui, 'activityTimeLabel', { ...NOTE, text: '活动时间', maxWidth: 470, at: [0, 254] }),
    label(ui, 'luckyDescLabel', { ...HEADING, maxWidth: 470, at: [0, 208] }),
    ui.node(
      'watchNode',
      { at: [0, 130] },
      Array.from({ length: 6 }, (_, i) =>
        plate(ui, { size: [66, 88], at: [(i - 2.5) * 74, 0] }, [
          ui.text('0', { fontSize: 52, bold: true, color: COLOR.yolk }),
        ]),
      ),
    ),
    button(ui, 'startBtn', { text: '开始', look: 'l', at: [0, 32] }),
    button(ui, 'stopBtn', { text: '停止', look: 'l', kind: 'danger', active: false, at: [0, 32] }),
    heading(ui, '招财记录', { width: 440, at: [0, -34] }),
    ui.scrollList('recordListNode', { size: [440, 134], at: [0, -120] }),
    ui.node('propNode', { size: [72, 72], sprite: picture('cell'), at: [-186, -234] }),
    label(ui, 'hintLabel', { ...LEFT, text: '提高vip可以获得更多招财机会', maxWidth: 360, at: [-138, -234] }),
  ]),
]);
