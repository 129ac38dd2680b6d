/*
 * Lays out the message box that `BaseTips` fills. Words and prices stand in one column inside a
 * scroll view, beside the picture of the message's kind, with the buttons below. Heights and
 * button places here are only a start: `showDesc` sets them anew for each message.
 */
import {
  button,
  COLOR,
  column,
  LEFT,
  label,
  POPUP,
  panel,
  price,
  row,
  scrollBar,
  section,
  text,
  unseen,
} from '../../components/kit';
import { COLUMN } from '../../components/list';
import { MoreBelow } from '../../components/list/MoreBelow';
import { prefab } from '../../engine';
import { BaseTips, part, WIDTH } from './BaseTips';

/**
 * Shared by both price places, so that two prices look alike.
 */
const SUM = { fontSize: 36, color: COLOR.ink };

/**
 * The height 284 is that of the smallest box: 154 around the words plus the least 130 for them.
 * The scroll view starts with height 0 and gets its real one in `fitWords`, which reads the height
 * of `wordsNode`. The sign's centre is at 28 - 186 = -158, left of a warning's text, which starts
 * at 50 - 186 = -136.
 */
export default prefab(BaseTips, POPUP, (ui) => [
  ...panel(ui, { size: [640, 284], title: '提示', titleName: 'titleText' }, [
    ui.sprite('kindSprite', { at: [-198, -2] }),
    ui.scrollView(
      'wordsView',
      { ...COLUMN, size: [WIDTH + 4, 0], at: [102, 25], bar: scrollBar(WIDTH / 2 + 10), with: [MoreBelow] },
      [
        column(ui, { bind: 'wordsNode', gap: 12, size: [WIDTH, 0] }, [
          ui.node('sentenceNode', { size: [WIDTH, 0] }, [
            ui.node('warningNode', { sprite: part('warning'), size: [WIDTH + 4, 52] }, [
              ui.plain({ sprite: part('sign'), at: [28 - WIDTH / 2, 0] }),
            ]),
            label(ui, 'descLabel', LEFT),
          ]),
          ui.node('priceNode', { size: [WIDTH, 66] }, [
            section(ui, { size: [WIDTH + 4, 66] }),
            text(ui, '花费', { ...LEFT, at: [18 - WIDTH / 2, 0] }),
            row(ui, { gap: 20, anchor: [1, 0.5], at: [WIDTH / 2 - 18, 0] }, [
              price(ui, 'sum1Node', SUM),
              price(ui, 'sum2Node', SUM),
            ]),
          ]),
        ]),
      ],
    ),
    ui.node('buttonsNode', {}, [
      button(ui, 'closeBtn', { text: '取消', textName: 'cancelDesc', kind: 'secondary', width: 180 }),
      button(ui, 'sureBtn', { text: '确定', textName: 'sureDesc', width: 180 }),
    ]),
  ]),
  unseen(ui),
]);
