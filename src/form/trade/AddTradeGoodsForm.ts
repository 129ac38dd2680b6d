import { onTap } from '../../components/base';
import { feeOf, goodsOfCard, goodsOfProp, kindOf, reservedFor } from '../../config/tradeRules';
import { ObjectUtil } from '../../core/objectUtil';
import type { PropRecord } from '../../data/items';
import { COST_TYPE, DIST_COST_TYPE_NAME, TRADE_GOODS_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { fetchFor } from '../../dialog/fetchFor';
import { baseTips } from '../../dialog/messageBox';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type EditBox, type Label, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import type { CardData, TradeGoodsData } from '../../protocols/records';
import { fillIn, isLeftOut, onCountTyped, onTyped, wholeNumberIn } from '../base/typed';
import { GoodsDialog } from './GoodsDialog';

const { COIN, MONEY } = COST_TYPE;

/** Why the goods can't be put on sale like this; null if they can. Everything else is checked by the server. */
function complaintAbout(listing: TradeGoodsData): string | null {
  if (kindOf(listing) === TRADE_GOODS_TYPE.PROP && !listing.goodsAttr) return '寄售道具数量不能为0';
  if (!listing.priceValue) return '寄售价格不能为0';
  return listing.priceValue < (feeOf(listing) ?? 0) ? '寄售价格不能小于扣除价格,物品无法上架' : null;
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
    if (this.isValid && 'cardId' in item) this.updateTradeCostValue();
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

  /** Shows what the sale costs. Cards that have been traded more often than the table covers have no fee. */
  updateTradeCostValue(): void {
    const listing = this.readListing();
    const fee = feeOf(listing);
    if (fee !== undefined) this.feeLabel.text = `交易成功后会系统扣除${fee}${DIST_COST_TYPE_NAME[listing.priceType]}`;
  }

  /** Reads the terms from the boxes. This is done again at every tap, so that the goods are sold on the terms shown. */
  private readListing(): TradeGoodsData {
    const { goods } = this;
    const coins = wholeNumberIn(this.coinBox);
    return {
      ...reservedFor(goods, wholeNumberIn(this.buyerBox)),
      goodsAttr: this.count,
      priceType: coins ? COIN : MONEY,
      priceValue: coins || wholeNumberIn(this.moneyBox),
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
