import { button, COLOR, column, LEFT, label, POPUP, panel, price, row, section, text } from '../../components/kit';
import { prefab } from '../../engine';
import { BaseTips, SENTENCE } from './BaseTips';
import { MESSAGE_KINDS } from './message';

const part = (name: string) => `image/form/message/${name}`;
const WORDS = 372;
const SUM = { fontSize: 36, color: COLOR.ink };

export default prefab(BaseTips, POPUP, (ui) =>
  panel(ui, { size: [640, 284], title: '提示', titleName: 'titleText' }, [
    ui.node(
      'picturesNode',
      { at: [-198, -2] },
      MESSAGE_KINDS.map((kind) => ui.plain({ name: kind, sprite: part(kind) })),
    ),
    column(ui, { bind: 'wordsNode', gap: 12, size: [WORDS, 0], at: [102, 25] }, [
      ui.node(
        'lossNode',
        {
          sprite: part('loss'),
          size: [WORDS + 4, 48],
          layout: { kind: 'vertical', resize: 'container', padding: { left: 0, right: 0, top: 11, bottom: 11 } },
        },
        [
          ui.label(
            'lossLabel',
            {
              ...LEFT,
              fontSize: 18,
              lineHeight: 26,
              bold: true,
              color: COLOR.chilliDark,
              wrapWidth: 304,
              at: [-138, 0],
            },
            [ui.plain({ sprite: part('warning'), at: [-22, 0] })],
          ),
        ],
      ),
      label(ui, 'descLabel', { ...LEFT, ...SENTENCE, color: COLOR.ink, wrapWidth: WORDS, at: [-WORDS / 2, 0] }),
      ui.node('priceNode', { size: [WORDS, 66] }, [
        section(ui, { size: [WORDS + 4, 66] }),
        text(ui, '花费', { ...LEFT, at: [18 - WORDS / 2, 0] }),
        row(ui, { gap: 20, anchor: [1, 0.5], at: [WORDS / 2 - 18, 0] }, [
          price(ui, 'sum1Node', SUM),
          price(ui, 'sum2Node', SUM),
        ]),
      ]),
    ]),
    ui.node('buttonsNode', {}, [
      button(ui, 'closeBtn', { text: '取消', textName: 'cancelDesc', kind: 'secondary', width: 180 }),
      button(ui, 'sureBtn', { text: '确定', textName: 'sureDesc', width: 180 }),
    ]),
  ]),
);
