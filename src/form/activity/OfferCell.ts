import { onTap } from '../../components/base';
import { showPrice } from '../../components/kit';
import { ScrollListItem } from '../../components/list';
import { analysesConfig } from '../../config/analysesConfig';
import { analysesPropConfig } from '../../config/analysesPropConfig';
import type { ActivityAwardInfo } from '../../config/records/activity';
import { AudioMgr } from '../../core/AudioMgr';
import { MathUtil } from '../../core/mathUtil';
import { counted, limitOf } from '../../data/activityEntries';
import { activityServerData } from '../../data/activityServerData';
import { awardRecords, type ItemRecord, type PropRecord, propNameOf, splitOffer } from '../../data/items';
import {
  ACTIVITY_AWARD_RECEIVE_STATUS,
  ACTIVITY_EXCHANGE_TYPE,
  AUDIO_FILE_PATH,
  COST_TYPE,
  ACTIVITY_AWARD_VERIFY_TYPE as KEY,
} from '../../define';
import { askToPay } from '../../dialog/ask';
import { showAwards } from '../../dialog/claim';
import type { Price } from '../../dialog/message';
import { request } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import type { Button, Label, Node } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { openAtOnce } from '../bag/opening';
import { payIcon } from '../base/itemLook';
import { showItem } from '../base/PropGrid';
import { priceInProps, priceInWords, pricesOf, priceWithCount } from '../base/price';

/** An activity's entry as goods in a shop. They are either sold for a price or exchanged for a prop. */
export interface Offer {
  entry: ActivityAwardInfo;
  isSold: boolean;
  /** `type` and `value` are 0 if the entry has no price. */
  price: { type: number; value: number };
  cost?: PropRecord;
  /** Undefined for several things that are sold for one price. */
  goods?: PropRecord;
}

/** The question before a purchase, its price, and what is done with the goods. */
export interface Deal {
  question: string;
  price: Price;
  receive(goods: ItemRecord[]): unknown;
}

function offerOf(entry: ActivityAwardInfo): Offer {
  const { verifyAwardValues: values, arrAwardPropInfoList: props } = entry;
  const price = { type: values[KEY.COST_TYPE] ?? 0, value: values[KEY.COST_VALUE] ?? 0 };
  if (entry.activityExchangeType === ACTIVITY_EXCHANGE_TYPE.AWARD) {
    return { entry, isSold: true, price, goods: props.length === 1 ? awardRecords(props)[0] : undefined };
  }
  const { costs, goods } = splitOffer(props);
  return { entry, isSold: false, price, cost: costs[0], goods: goods.find(({ propsCount }) => propsCount > 0) };
}

const isUsedUp = (entry: ActivityAwardInfo) =>
  activityServerData.checkActivityAwardReceiveStatus(entry, null) === ACTIVITY_AWARD_RECEIVE_STATUS.RECEIVED;

const configError = () => analysesConfig.getLabelById('config_error');

/** Handles a tap on an offer that can't be bought because of a mistake in the tables. */
export const faulty = (): void => slideTips.addTips(configError());

/** The deal for an offer that costs a currency. */
export function priceDeal({ price: { type, value } }: Offer, receive: Deal['receive'], verb = '购买'): Deal {
  const price = { costType: type, costValue: value };
  return { question: `花费${priceInWords(price)}${verb}`, price, receive };
}

/** The deal for an offer that costs a prop. */
export const costDeal = (cost: PropRecord, verb: string): Deal => ({
  question: `消耗x${cost.propsCount}个${propNameOf(cost.propsId)} ${verb}物品`,
  price: priceInProps(cost),
  receive: showAwards,
});

/** Opens bought gifts, one after the other. */
export async function unwrap(goods: readonly ItemRecord[]): Promise<void> {
  AudioMgr.instance().playSound(AUDIO_FILE_PATH.UPGRADE_SUCCESS);
  for (const { propsId = 0, propsCount = 0 } of goods) {
    if (analysesPropConfig.getGiftInfoByID(MathUtil.dec2hex(propsId))) await openAtOnce(propsId, propsCount);
  }
  slideTips.addTips(analysesConfig.getLabelById('buy_success'));
}

const PRICE_CAPTION = '现价:';

/** The base of the cells in which an activity sells goods, each up to a limit. Their prefab is `offerPrefab(Class)`. */
export abstract class OfferCell extends ScrollListItem<ActivityAwardInfo> {
  propNode!: Node;
  propNameLabel!: Label;
  costNode!: Node;
  costTextLabel: Label | null = null;
  awardCountLabel!: Label;
  buyBtn!: Button;

  /** The verb in the text of the limit: "兑换" (exchange) or "购买" (buy). */
  protected abstract verb: string;
  protected withoutLimit = '限购1次';
  protected costIcon = payIcon;
  /** Whether the name of the prop that an exchange takes stands before its count. */
  protected namesCost = false;
  /** Undefined if the player can't buy. He has then been told why. */
  // biome-ignore lint/suspicious/noConfusingVoidType: checks end in `return faulty()`.
  protected abstract dealOf(offer: Offer): Deal | void;

  override bindComponent(): void {
    super.bindComponent();
    onTap(this.buyBtn, () => this.onClickActivityAward());
  }

  override updateItem(entry: ActivityAwardInfo, index: number): void {
    if (!entry || entry.awardIndex < 0) return;
    this.itemData = entry;
    this.scrollItemIdx = index;
    const offer = offerOf(entry);
    const { goods } = offer;
    showItem(this.propNode, goods ?? null);
    this.propNameLabel.text = goods ? propNameOf(goods.propsId) : '';
    this.showCost(offer);
    this.showLimit(entry);
  }

  override refreshItem(entry: ActivityAwardInfo, index: number): void {
    this.updateItem(entry, index);
  }

  /** Whether the offer has a valid price. If not, the cell shows an error text in its place. */
  protected isPriced({ type, value }: Offer['price']): boolean {
    return type > 0 && (type !== COST_TYPE.PROP || value > 0);
  }

  private showCost({ price: { type, value }, cost }: Offer): void {
    if (this.costTextLabel) this.costTextLabel.text = cost && this.namesCost ? propNameOf(cost.propsId) : PRICE_CAPTION;
    if (cost) showPrice(this.costNode, this.costIcon(MathUtil.dec2hex(cost.propsId)), cost.propsCount);
    else if (this.isPriced({ type, value })) showPrice(this.costNode, type, value);
    else showPrice(this.costNode, '', configError());
  }

  private showLimit(entry: ActivityAwardInfo): void {
    const limit = limitOf(entry) > 0 ? counted(this.verb, entry) : this.withoutLimit;
    this.awardCountLabel.text = isUsedUp(entry) ? `已${this.verb}` : limit;
  }

  /**
   * Buys the entry that was tapped, even if the cell shows another one when the player answers the question. Whether he
   * still may is for the server to say.
   */
  onClickActivityAward(): unknown {
    const entry = this.itemData;
    if (!entry) return;
    const offer = offerOf(entry);
    const deal = this.dealOf(offer);
    if (!deal) return;
    const { costType: type, costPropID: propID } = deal.price;
    const isMain = ({ costType, costPropID }: Price) => costType === type && (!propID || costPropID === propID);
    // The cell has no room for them, so the question names them.
    const otherPrices = pricesOf(entry).filter((price) => !isMain(price));
    const others = otherPrices.map((price) => `，还要${priceWithCount(price)}`).join('');
    const buy = () =>
      request(this.buyBtn, () => logicClient.ApiReceiveGameActivityReward(entry.uniqueId ?? 0, entry.awardIndex), {
        lost: null,
        granted: ({ arrBasePropList }) => deal.receive(arrBasePropList),
      });
    return askToPay(deal.question + others, [deal.price, ...otherPrices], () => void buy());
  }
}
