/*
 * Shows a listing that the player has on sale and cancels it at a tap. `initForm` fills the pop-up
 * and sets `goods`; the tap then passes the id of the listing to the inherited `deal`.
 */
import { onTap } from '../../components/base';
import { FormPath } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { type Button, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { TradeGoodsData } from '../../protocols/records';
import { GoodsDialog } from './GoodsDialog';

/** Takes one of the player's own listings off the market. */
export class DeleteTradeGoodsForm extends GoodsDialog {
  static override prefabPath = FormPath.DELETE_TRADE_GOODS_FORM;

  deleteBtn!: Button;

  override loadForm(): void {
    super.loadForm();
    onTap(this.deleteBtn, () => this.onClickDeleteTradeGoods());
  }

  override initForm(goods: TradeGoodsData): Promise<void> {
    // The partner is the buyer for whom the goods are reserved, not the seller as in
    // `BuyTradeGoodsForm`.
    this.showTerms(goods, goods.tradeUin);
    this.tradeCountLabel.text = `已交易【${goods.tradeCount}】次`;
    return this.showGoods(goods);
  }

  onClickDeleteTradeGoods(): Promise<void> {
    // Read before the delay in `deal`, so the request is about the listing that was shown at the
    // tap.
    const { uniqueId } = this.goods;
    return this.deal(this.deleteBtn, {
      waiting: '取消寄售中...',
      longestDelayMs: 3000,
      call: () => logicClient.ApiCancelTradeGoodsData(uniqueId),
      granted: () => baseTips.openView('取消寄售成功'),
      staysIfLost: true,
    });
  }
}
register('DeleteTradeGoodsForm', DeleteTradeGoodsForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.DELETE_TRADE_GOODS_FORM]: DeleteTradeGoodsForm;
  }
}
