/*
 * Shows one listing of another player and buys it at a tap. `initForm` has to run before the tap,
 * since it leaves the listing in `goods`, from which the purchase takes it. The inherited `deal`
 * waits, sends the request and closes the pop-up, even after a lost reply. A success is announced
 * as an event with the goods, and a refusal makes the screen behind list its goods anew.
 */
import { onTap } from '../../components/base';
import { kindOf } from '../../config/tradeRules';
import { EventListener } from '../../core/EventListener';
import { cardServerData } from '../../data/cardServerData';
import { heldCount } from '../../data/items';
import { COST_TYPE, GAME_CODE, TRADE_GOODS_TYPE } from '../../define';
import { FORM_EVENT, FormPath } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { type Button, type Label, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { TradeGoodsData } from '../../protocols/records';
import { talentText } from '../bag/tipTexts';
import type { AttrGrid, AttrValueData } from '../base/AttrGrid';
import { GoodsDialog } from './GoodsDialog';
import { shortPrice } from './goods';

/** How many of these goods the player has. After a lost reply, this tells whether he has got them. */
const countHeld = (goods: TradeGoodsData): number =>
  kindOf(goods) === TRADE_GOODS_TYPE.CARD
    ? Number(cardServerData.getCardDataByUID(goods.uniqueId) !== undefined)
    : heldCount(goods.goodsId);

export class BuyTradeGoodsForm extends GoodsDialog {
  static override prefabPath = FormPath.BUY_TRADE_GOODS_FORM;

  shortPriceLabel!: Label;
  buyBtn!: Button;

  /** Lists the goods anew for the screen that has led here, since those that it shows are out of date. */
  private refresh!: () => unknown;

  override loadForm(): void {
    super.loadForm();
    onTap(this.buyBtn, () => this.onClickBuyTradeGoods());
  }

  /**
   * The private deal is shown with the seller, `roleUin`, as the partner, because the player
   * himself is the buyer here.
   */
  override initForm(goods: TradeGoodsData, refresh = (): unknown => undefined): Promise<void> {
    this.refresh = refresh;
    this.showTerms(goods, goods.roleUin);
    this.showTalentTime(goods);
    this.shortPriceLabel.text = goods.priceType === COST_TYPE.COIN ? shortPrice(goods) : '';
    this.tradeCountLabel.text = `当前卡牌已经交易【${goods.tradeCount}】次`;
    return this.showGoods(goods);
  }

  /**
   * Replaces the empty handler of the base class, so that a tap on a talent explains it. The cells
   * get this method unbound, so it must not use `this`. A talent without text opens nothing.
   */
  override onClickAttrGridEvent(_cell: AttrGrid, talent: AttrValueData): unknown {
    const text = talentText(talent);
    return text && baseTips.openView(`${text} `);
  }

  onClickBuyTradeGoods(): Promise<void> {
    const { goods } = this;
    let before = 0;
    return this.deal(this.buyBtn, {
      waiting: '购买中...',
      longestDelayMs: 2000,
      call() {
        // Counted after the delay in `deal`, just before the request, so that props gained while
        // waiting are not taken for the purchase.
        before = countHeld(goods);
        return logicClient.ApiBuyTradeGoodsData(goods);
      },
      // Only a rise in the count is a success: with 3 props before and 8 now, the purchase went
      // through; with 3 still, the result stays unknown. A card goes from 0 to 1.
      lookAgain: async () => (countHeld(goods) > before ? { code: GAME_CODE.SUCCESS } : undefined),
      granted() {
        void baseTips.openView('购买成功');
        EventListener.emit(FORM_EVENT.TRADE_BUY_GOODS_SUCCESS, goods);
      },
      refused: () => this.refresh(),
    });
  }
}
register('BuyTradeGoodsForm', BuyTradeGoodsForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.BUY_TRADE_GOODS_FORM]: BuyTradeGoodsForm;
  }
}

/**
 * Gives the event its payload type, which the `emit` above has to match.
 */
declare module '../../core/events' {
  interface Events {
    [FORM_EVENT.TRADE_BUY_GOODS_SUCCESS]: [goods: TradeGoodsData];
  }
}
