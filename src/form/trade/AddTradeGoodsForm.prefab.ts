/*
 * Lays out the pop-up in which the player puts goods on sale. `goodsDialog` gets the parts of the
 * base class through `ui.for(GoodsDialog)`, while the boxes, the fee label and the button belong
 * to `AddTradeGoodsForm` and bear the names of its fields. The boxes for the terms come from one
 * table, a row for each entry.
 */
import { button, COLOR, editBox, LEFT, label, POPUP, picture, text } from '../../components/kit';
import { COST_TYPE } from '../../define';
import { prefab } from '../../engine';
import { AddTradeGoodsForm } from './AddTradeGoodsForm';
import { GoodsDialog } from './GoodsDialog';
import { DEAL_BUTTON, FACTS, goodsDialog, secretMark } from './look';

/**
 * Name of the box, caption, currency and placeholder. An entry whose currency is null gets the
 * secret mark instead of a currency picture.
 */
const TERMS = [
  ['coinBox', '金币交易:', COST_TYPE.COIN, '输入交易金币'],
  ['moneyBox', '元宝交易:', COST_TYPE.MONEY, ''],
  ['buyerBox', '私密对方游戏id', null, ''],
] as const;

export default prefab(AddTradeGoodsForm, POPUP, (ui) =>
  goodsDialog(ui.for(GoodsDialog), {
    title: '寄售商品',
    card: [],
    count: editBox(ui, 'countBox', { width: 160, inputMode: 'numeric', at: [FACTS.left + 204, 90] }),
    terms: [
      ...TERMS.flatMap(([box, caption, currency, placeholder], i) => {
        // Rows are 58 apart around the middle: 58, 0 and -58 for the three entries.
        const y = 58 - i * 58;
        return [
          ui.plain({ at: [-198, y] }, [
            currency ? ui.plain({ sprite: picture(`currency_${currency}`), size: [30, 30] }) : secretMark(ui),
          ]),
          text(ui, caption, { ...LEFT, at: [-174, y] }),
          editBox(ui, box, { width: 210, inputMode: 'numeric', text: '0', placeholder, at: [108, y] }),
        ];
      }),
      // The fee stands above the section of the terms: the facts about cards and about props leave this place free.
      label(ui, 'feeLabel', { ...LEFT, color: COLOR.chilliDark, maxWidth: FACTS.width, at: [-FACTS.width / 2, 114] }),
    ],
    button: button(ui, 'addBtn', { ...DEAL_BUTTON, text: '寄售' }),
  }),
);
