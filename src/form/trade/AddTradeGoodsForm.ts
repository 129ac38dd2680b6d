import { onTap } from '../../components/base';
import { analysesGameConfig } from '../../config/analysesGameConfig';
import { feeOf, goodsOfCard, goodsOfProp, kindOf, proceedsOf, reservedFor } from '../../config/tradeRules';
import { ObjectUtil } from '../../core/objectUtil';
import { cardServerData } from '../../data/cardServerData';
import { gameServerData } from '../../data/gameServerData';
import { modelNameOf, type PropRecord } from '../../data/items';
import { roleServerData } from '../../data/roleServerData';
import { COST_TYPE, DIST_COST_TYPE_NAME, TRADE_GOODS_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { askBeforeLoss } from '../../dialog/ask';
import { fetchFor } from '../../dialog/fetchFor';
import { baseTips } from '../../dialog/messageBox';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type EditBox, type Label, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { CardData, TradeGoodsData } from '../../protocols/records';
import { isLastOne } from '../base/lastCard';
import { keepsLocked } from '../base/lockCard';
import { fillIn, isLeftOut, onCountTyped, onTyped, wholeNumberIn } from '../base/typed';
import { GoodsDialog } from './GoodsDialog';

const { COIN, MONEY } = COST_TYPE;

/**
 * Why the goods cannot be put on sale like this; null if they can. Free places and limits are checked by the server.
 */
function complaintAbout(listing: TradeGoodsData): string | null {
  if (kindOf(listing) === TRADE_GOODS_TYPE.PROP && !listing.goodsAttr) return '寄售道具数量不能为0';
  if (!listing.priceValue) return '寄售价格不能为0';
  // Nobody could buy them, and the private trade would be used up.
  if (listing.tradeUin === roleServerData.getCurrentUin()) return '私密交易要填对方的id，不是自己的';
  return listing.priceValue < (feeOf(listing) ?? 0) ? '寄售价格不能小于扣除价格,物品无法上架' : null;
}

/**
 * A text with the fee and the tax of a sale, and what the seller gets. The server may round these numbers differently.
 */
function termsOf(listing: TradeGoodsData): string {
  const sum = (amount: number) => amount + DIST_COST_TYPE_NAME[listing.priceType]!;
  const fee = feeOf(listing);
  const tax = analysesGameConfig.getPersonalShopInfoByType(gameServerData.getPersonalShopData()?.shopType ?? 0)?.tax;
  const costs = [fee ? sum(fee) : '', tax ? `${tax}%税费` : ''].filter(Boolean).join('和');
  const proceeds = proceedsOf(listing, tax ?? 0);
  return costs && `交易成功后扣除${costs}${proceeds > 0 ? `，到账约${sum(proceeds)}` : ''}`;
}

/** Writes a number back in plain digits, and an empty box as 0. Any other text stays, for the player to mend. */
function tidy(box: EditBox): void {
  if (wholeNumberIn(box) || isLeftOut(box)) fillIn(box, wholeNumberIn(box));
}

/** Puts a card, or a stack of props or part of it, on sale. */
export class AddTradeGoodsForm extends GoodsDialog {
  static override prefabPath = FormPath.ADD_TRADE_GOODS_FORM;

  feeLabel!: Label;
  countBox!: EditBox;
  coinBox!: EditBox;
  moneyBox!: EditBox;
  buyerBox!: EditBox;
  addBtn!: Button;

  /** How many props of the stack are offered; the level of a card. */
  private count = 0;
  /** Called with the goods once they are on sale. */
  private onListed!: (goods: TradeGoodsData) => void;

  override loadForm(): void {
    super.loadForm();
    onCountTyped(this.countBox, { most: () => this.goods.goodsAttr, take: (count) => this.setCount(count) });
    onTyped(this.coinBox, () => this.onPriceChange(this.coinBox, this.moneyBox));
    onTyped(this.moneyBox, () => this.onPriceChange(this.moneyBox, this.coinBox));
    onTyped(this.buyerBox, () => tidy(this.buyerBox));
    onTap(this.addBtn, () => this.onClickAddTradeGoods());
  }

  override async initForm(item: CardData | PropRecord, onListed = (_goods: TradeGoodsData) => {}): Promise<void> {
    this.onListed = onListed;
    const goods = 'cardId' in item ? goodsOfCard(item) : goodsOfProp(item.propsId, item.propsCount);
    this.setCount(goods.goodsAttr);
    this.tradeCountLabel.text = `当前卡牌已交易${goods.tradeCount}次`;
    this.showTalentTime(goods);
    await this.showGoods(goods);
    if (this.isValid) this.updateTradeCostValue();
  }

  private setCount(count: number): void {
    this.count = count;
    fillIn(this.countBox, count);
  }

  /** A price has only one currency, so what is typed in one box clears the other box. */
  private onPriceChange(box: EditBox, other: EditBox): void {
    tidy(box);
    if (!isLeftOut(box)) other.text = '0';
    this.updateTradeCostValue();
  }

  updateTradeCostValue(): void {
    this.feeLabel.text = termsOf(this.readListing());
  }

  /** Reads the terms from the boxes. This is done again at every tap, so that the goods are sold on the terms shown. */
  private readListing(): TradeGoodsData {
    const { goods } = this;
    const money = wholeNumberIn(this.moneyBox);
    return {
      ...reservedFor(goods, wholeNumberIn(this.buyerBox)),
      goodsAttr: this.count,
      priceType: money ? MONEY : COIN,
      priceValue: money || wholeNumberIn(this.coinBox),
      // The server takes this from the card itself.
      randAttrTime: 0,
    };
  }

  async onClickAddTradeGoods(): Promise<void> {
    const listing = this.readListing();
    const { tradeUin } = listing;
    const lookUp = () => tradeUin && fetchFor(this, () => logicClient.ApiGetRoomRoleDataByUin(tradeUin));
    // A name instead of an id finds nobody: the goods are not offered to everybody then.
    const buyer = isLeftOut(this.buyerBox) ? 'anybody' : await lookUp();
    if (buyer === undefined) return;
    if (!ObjectUtil.isEqual(listing, this.readListing())) return slideTips.addTips('寄售内容已改动，请确认后再寄售');
    const complaint = buyer ? complaintAbout(listing) : '未查询到指定交易用户';
    if (complaint) return baseTips.openView(complaint);
    const card = cardServerData.getCardDataByUID(listing.uniqueId);
    if (keepsLocked(card)) return;
    if (!card || !isLastOne(card)) return this.offer(listing);
    void askBeforeLoss(
      `卖掉它，你就没有${modelNameOf(card.cardId)}了，确定寄售吗？`,
      () => this.isValid && this.offer(listing),
    );
  }

  private offer(listing: TradeGoodsData): Promise<void> {
    return this.deal(this.addBtn, {
      waiting: '寄售中...',
      longestDelayMs: 2000,
      call: () => logicClient.ApiAddTradeGoodsData(listing),
      granted: ({ tradeGoodsData = listing }) => {
        void baseTips.openView('寄售成功');
        this.onListed(tradeGoodsData);
      },
    });
  }
}
register('AddTradeGoodsForm', AddTradeGoodsForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.ADD_TRADE_GOODS_FORM]: AddTradeGoodsForm;
  }
}
