import { BaseForm, fillSlots, follow, setShown } from '../../components/base';
import { showPrice } from '../../components/kit';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import { analysesConfig } from '../../config/analysesConfig';
import { cardOfGoods, kindOf, NO_GOODS } from '../../config/tradeRules';
import { MathUtil } from '../../core/mathUtil';
import { modelNameOf, propInfoById } from '../../data/items';
import { ARR_CARD_BASE_TYPE, DATA_TYPE, TRADE_GOODS_TYPE } from '../../define';
import { fixed } from '../../define/fixed';
import { baseTips } from '../../dialog/messageBox';
import { type Call, type Reply, type RequestRules, request } from '../../dialog/request';
import { type Button, type Label, type Node, timers } from '../../engine';
import { refusalAsReply } from '../../net/success';
import type { CardData, TradeGoodsData } from '../../protocols/records';
import { talentExpiry, tradeLine } from '../bag/tipTexts';
import { AttrGrid, type AttrValueData } from '../base/AttrGrid';
import { CardGrid } from '../base/CardGrid';
import { CardView } from '../base/CardView';
import { showItem } from '../base/PropGrid';
import { propOf } from './goods';

interface Deal<R extends Reply> extends Pick<RequestRules<R>, 'granted' | 'refused' | 'lookAgain'> {
  /** Text of the message box until there is a result. */
  waiting: string;
  longestDelayMs: number;
  call(): Call<R>;
  /** True if the pop-up stays open after a lost reply, so that the player can try again. */
  staysIfLost?: boolean;
}

/** A pop-up that shows one card or one stack of props, and makes one deal about it. */
export class GoodsDialog extends BaseForm {
  override isAboutOne = true;

  closeBtn!: Button;
  nameLabel!: Label;
  cardNode!: Node;
  cardViewNode!: Node;
  cardGridNode!: Node;
  baseTypeLabel!: Label;
  talentsNode!: Node;
  talentTimeLabel!: Label;
  tradeCountLabel!: Label;
  propNode!: Node;
  propGridNode!: Node;
  propTypeLabel!: Label;
  tradeTypeLabel!: Label;
  countLabel: Label | null = null;
  priceNode: Node | null = null;
  privateNode: Node | null = null;
  privateUinLabel: Label | null = null;

  goods = NO_GOODS;

  override loadForm(): void {
    this.closeWith(this.closeBtn);
  }

  protected async showGoods(goods: TradeGoodsData): Promise<void> {
    this.goods = goods;
    const isCard = kindOf(goods) === TRADE_GOODS_TYPE.CARD;
    setShown(isCard, this.cardNode);
    setShown(!isCard, this.propNode);
    if (isCard) await this.showCard(cardOfGoods(goods));
    else this.showProp(goods);
  }

  /** Shows the terms of goods that are on sale. `partnerUin` is the other player in a private deal. */
  protected showTerms({ goodsAttr, priceType, priceValue, tradeUin }: TradeGoodsData, partnerUin: number): void {
    this.countLabel!.text = goodsAttr;
    showPrice(this.priceNode, priceType, priceValue);
    setShown(tradeUin > 0, this.privateNode);
    this.privateUinLabel!.text = partnerUin;
  }

  protected showTalentTime({ randAttrTime }: TradeGoodsData): void {
    void follow(this, () => {
      this.talentTimeLabel.text = `天赋:${talentExpiry(randAttrTime)}`;
    });
  }

  onClickAttrGridEvent(_cell: AttrGrid, _talent: AttrValueData): unknown {
    return undefined;
  }

  /**
   * Makes the call after a random delay, so that players with a fast connection do not get all the goods. The call is
   * made, and its result is told, even if the pop-up was closed meanwhile.
   */
  protected async deal<R extends Reply>(button: Button | null, deal: Deal<R>): Promise<void> {
    let isAnswered = false;
    const send = async () => {
      await baseTips.openView(deal.waiting);
      await new Promise<void>((go) => timers.after(Math.floor(deal.longestDelayMs * Math.random()), go));
      const reply = await deal.call();
      isAnswered = reply !== null && refusalAsReply(reply).isSucc;
      return reply;
    };
    await request(button, send, { ...deal, done: () => this.close() });
    baseTips.withdraw(deal.waiting);
    // If this pop-up is gone already, `close` would close the one that has replaced it.
    if (this.isValid && (isAnswered || !deal.staysIfLost)) this.close();
  }

  private async showCard(card: CardData): Promise<void> {
    const modelID = MathUtil.dec2hex(card.cardId);
    const info = analysesCardConfig.getCardInfoByID(modelID);
    this.nameLabel.text = modelNameOf(modelID);
    this.baseTypeLabel.text = ARR_CARD_BASE_TYPE.find(({ baseType }) => baseType === info?.baseType)?.label ?? '';
    if (analysesConfig.getSingleCardInfo(modelID)) {
      CardGrid.create(this.cardGridNode).updateItem({ ...card, dataType: DATA_TYPE.CARD });
    } else {
      void CardView.create(this.cardViewNode).updateView(modelID, card.level);
    }
    await fillSlots(this.talentsNode, AttrGrid, analysesCardConfig.getCardAttrValueList(card), {
      onMake: (cell) => cell.addGridEvent(this.onClickAttrGridEvent),
    });
  }

  private showProp(goods: TradeGoodsData): void {
    showItem(this.propGridNode, propOf(goods));
    const info = propInfoById(goods.goodsId);
    if (!info) return;
    this.nameLabel.text = info.propName;
    this.propTypeLabel.text = fixed.distPropType[info.propType] ?? '';
    this.tradeTypeLabel.text = tradeLine(info.trade);
  }
}
