import { onTap } from '../../components/base';
import { EventListener } from '../../core/EventListener';
import { accountServerData } from '../../data/accountServerData';
import { cardServerData } from '../../data/cardServerData';
import { roleServerData } from '../../data/roleServerData';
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
import { fetchOwnShop } from './ownShop';

const OWN_GOODS = '这是你自己寄售的，取消寄售就能收回';

/**
 * How much the player has bought, as his own shop counts it. After a lost reply, only this tells whether he has got the
 * goods: if they are gone from the market, somebody else may have bought them.
 */
async function countBought(): Promise<number | undefined> {
  const shop = await fetchOwnShop();
  return shop ? shop.buyCardCount + shop.buyPropCount : undefined;
}

/** Whether a purchase whose reply was lost has worked; undefined if that cannot be known. */
async function wasBoughtSince(before: number | undefined): Promise<boolean | undefined> {
  const now = await countBought();
  // The shop counts from 0 again each month, so a lower number tells nothing.
  if (before === undefined || now === undefined || now < before) return undefined;
  return now > before;
}

const PRICE = ['priceType', 'priceValue'] as const;
const TRAITS = ['goodsId', 'goodsAttr', 'randAttr1', 'randAttr2', 'randAttr3', 'randAttr4'] as const;

/**
 * What the seller asks for the goods now; null if he no longer offers them, undefined if nobody tells. A seller who was
 * found by a search may live in another server group, which his shop names.
 */
async function offerOf({ roleUin, uniqueId }: TradeGoodsData, logicGroupId: number) {
  const lookIn = async (group: number) => {
    const offers = await logicClient.ApiGetTradeGoodsDataListByUin(roleUin, group);
    return offers && (offers.find((offer) => offer.uniqueId === uniqueId) ?? null);
  };
  const offered = await lookIn(logicGroupId);
  if (offered !== null) return offered;
  const reply = await logicClient.ApiGetPersonalShopByUin(roleUin);
  const shop = reply.isSucc ? reply.res.personalShop : undefined;
  return shop && (shop.serverId === logicGroupId ? null : lookIn(shop.serverId));
}

/**
 * Why the buyer has to look at the goods again; null if they are still what he has seen. A card that its seller has taken
 * back, stripped of its stars and put on sale anew is the same to the market, and some markets sell it as it is now,
 * whatever the buyer has seen. The record, which is also that of the list from which he came, then takes over what is new.
 */
async function changeIn(goods: TradeGoodsData, logicGroupId: number) {
  const offered = await offerOf(goods, logicGroupId);
  // It is also the same to the market when somebody has bought it and sells it at a price of his own. The player himself may
  // have bought it unheard: the market's refusal leads him to his bag. What is reserved for him may be missing in the list.
  const isResold = offered === null && !cardServerData.getCardDataByUID(goods.uniqueId);
  if (isResold && goods.goodsType === TRADE_GOODS_TYPE.CARD) return GAME_CODE.TRADE_GOODS_HAS_SOLD;
  if (!offered) return null;
  const differs = (fields: readonly (keyof TradeGoodsData)[]) =>
    fields.some((field) => offered[field] !== goods[field]);
  const [hasNewPrice, hasNewTraits] = [differs(PRICE), differs(TRAITS)];
  Object.assign(goods, offered);
  if (hasNewPrice) return GAME_CODE.TRADE_PRICE_CHANGED;
  return hasNewTraits ? GAME_CODE.TRADE_STAR_NOT_SAME : null;
}

export class BuyTradeGoodsForm extends GoodsDialog {
  static override prefabPath = FormPath.BUY_TRADE_GOODS_FORM;

  shortPriceLabel!: Label;
  buyBtn!: Button;

  /** Where the seller has his shop: a friend may live in another server group. */
  private logicGroupId = 0;

  override loadForm(): void {
    super.loadForm();
    onTap(this.buyBtn, () => this.onClickBuyTradeGoods());
  }

  override initForm(goods: TradeGoodsData, logicGroupId = accountServerData.getCurrentLogicGroupId()): Promise<void> {
    this.logicGroupId = logicGroupId;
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
    // Some markets sell him his own goods, and keep their fee and tax.
    if (goods.roleUin === roleServerData.getCurrentUin()) return baseTips.openView(OWN_GOODS);
    // The cache may not know of the purchase before this one.
    const before = countBought();
    return this.deal(this.buyBtn, {
      waiting: '购买中...',
      longestDelayMs: 2000,
      call: async () => {
        await before;
        const change = await changeIn(goods, this.logicGroupId);
        if (change) return { isSucc: true, res: { code: change } };
        return logicClient.ApiBuyTradeGoodsData(goods);
      },
      lookAgain: async () => (await wasBoughtSince(await before)) && { code: GAME_CODE.SUCCESS, tradeGoodsData: goods },
      granted: ({ tradeGoodsData }) => {
        void baseTips.openView('购买成功');
        EventListener.emit(FORM_EVENT.TRADE_BUY_GOODS_SUCCESS, tradeGoodsData!);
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
