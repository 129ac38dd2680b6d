import { onTap } from '../../components/base';
import { EventListener } from '../../core/EventListener';
import { gameServerData } from '../../data/gameServerData';
import { roleServerData } from '../../data/roleServerData';
import { COST_TYPE, GAME_CODE } from '../../define';
import { FORM_EVENT, FormPath } from '../../define/client';
import { told } from '../../dialog/fetchFor';
import { baseTips } from '../../dialog/messageBox';
import { type Button, type Label, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { PersonalShop, TradeGoodsData } from '../../protocols/records';
import { talentText } from '../bag/tipTexts';
import type { AttrGrid, AttrValueData } from '../base/AttrGrid';
import { GoodsDialog } from './GoodsDialog';
import { shortPrice } from './goods';

/**
 * How much the player has bought, as his own shop counts it. After a lost reply, only this tells whether he has got the
 * goods: if they are gone from the market, somebody else may have bought them.
 */
const boughtBy = (shop: PersonalShop | null | undefined) => (shop ? shop.buyCardCount + shop.buyPropCount : undefined);

async function hasBoughtSince(before: number | undefined): Promise<boolean | undefined> {
  const reply = await told(logicClient.ApiGetPersonalShopByUin(roleServerData.getCurrentUin()));
  const now = boughtBy(reply?.personalShop);
  // The shop counts from 0 again each month, so a lower number tells nothing.
  return before === undefined || now === undefined || now < before ? undefined : now > before;
}

export class BuyTradeGoodsForm extends GoodsDialog {
  static override prefabPath = FormPath.BUY_TRADE_GOODS_FORM;

  shortPriceLabel!: Label;
  buyBtn!: Button;

  override loadForm(): void {
    super.loadForm();
    onTap(this.buyBtn, () => this.onClickBuyTradeGoods());
  }

  override initForm(goods: TradeGoodsData): Promise<void> {
    this.showTerms(goods, goods.roleUin);
    this.showTalentTime(goods);
    const short = goods.priceType === COST_TYPE.COIN ? shortPrice(goods) : '';
    this.shortPriceLabel.text = short === String(goods.priceValue) ? '' : short;
    this.tradeCountLabel.text = `当前卡牌已经交易【${goods.tradeCount}】次`;
    return this.showGoods(goods);
  }

  override onClickAttrGridEvent(_cell: AttrGrid, talent: AttrValueData): unknown {
    const text = talentText(talent);
    return text && baseTips.openView(`${text} `);
  }

  onClickBuyTradeGoods(): Promise<void> {
    const { goods } = this;
    const before = boughtBy(gameServerData.getPersonalShopData());
    return this.deal(this.buyBtn, {
      waiting: '购买中...',
      longestDelayMs: 2000,
      call: () => logicClient.ApiBuyTradeGoodsData(goods),
      spends: true,
      lookAgain: async () => (await hasBoughtSince(before)) && { code: GAME_CODE.SUCCESS },
      granted: ({ tradeGoodsData = goods }) => {
        void baseTips.openView('购买成功');
        EventListener.emit(FORM_EVENT.TRADE_BUY_GOODS_SUCCESS, tradeGoodsData);
      },
    });
  }
}
register('BuyTradeGoodsForm', BuyTradeGoodsForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.BUY_TRADE_GOODS_FORM]: BuyTradeGoodsForm;
  }
}

declare module '../../core/events' {
  interface Events {
    [FORM_EVENT.TRADE_BUY_GOODS_SUCCESS]: [goods: TradeGoodsData];
  }
}
