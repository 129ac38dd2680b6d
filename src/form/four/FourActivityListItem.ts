import { onTap } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import { analysesConfig } from '../../config/analysesConfig';
import type { ActivityAwardInfo } from '../../config/records/activity';
import {
  ACTIVITY_AWARD_RECEIVE_STATUS,
  ACTIVITY_EXCHANGE_TYPE,
  COST_TYPE,
  DIST_COST_TYPE_NAME,
  ACTIVITY_AWARD_VERIFY_TYPE as VERIFY,
} from '../../define';
import { type Button, type Label, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { counted, limitOf, statusOf } from '../activity/entries';
import { openGifts } from '../activity/entryActions';
import { awardRecords, type ItemRecord, type PropRecord, propNameOf, splitOffer } from '../base/items';
import { showItem } from '../base/PropGrid';
import { baseTips } from '../tips/BaseTips';
import { showAwards } from '../tips/claim';
import { request } from '../tips/request';
import { slideTips } from '../tips/slideTips';

interface Terms {
  goods?: PropRecord;
  caption: string;
  price: string | number;
  /** Missing where the table names no price. */
  question?: string;
  /** What is done with the things received. */
  take(received?: ItemRecord[]): unknown;
}

const configError = () => analysesConfig.getLabelById('config_error');

function purchaseTerms({ verifyAwardValues, arrAwardPropInfoList: awards }: ActivityAwardInfo): Terms {
  const { [VERIFY.COST_TYPE]: costType = 0, [VERIFY.COST_VALUE]: price = 0 } = verifyAwardValues;
  const terms = { goods: awards.length === 1 ? awardRecords(awards)[0] : undefined, caption: '现价:', take: openGifts };
  if (!costType || !price) return { ...terms, price: configError() };
  const currency = DIST_COST_TYPE_NAME[costType] ?? '';
  return {
    ...terms,
    price: costType === COST_TYPE.PROP ? '' : price + currency,
    question: `花费${price}${currency}兑换`,
  };
}

function tradeTerms({ arrAwardPropInfoList }: ActivityAwardInfo): Terms {
  const { costs, goods } = splitOffer(arrAwardPropInfoList);
  const [cost] = costs;
  const terms = { goods: goods[0], take: showAwards };
  if (!cost) return { ...terms, caption: '现价:', price: configError() };
  const caption = propNameOf(cost.propsId);
  return { ...terms, caption, price: cost.propsCount, question: `消耗x${cost.propsCount}个${caption} 兑换物品` };
}

const termsOf = (offer: ActivityAwardInfo) =>
  offer.activityExchangeType === ACTIVITY_EXCHANGE_TYPE.AWARD ? purchaseTerms(offer) : tradeTerms(offer);

function countText(offer: ActivityAwardInfo): string {
  if (statusOf(offer) === ACTIVITY_AWARD_RECEIVE_STATUS.RECEIVED) return '已兑换';
  return limitOf(offer) > 0 ? counted('兑换', offer) : '限购1次';
}

/** Goods that are bought for a currency, or traded for props. */
export class FourActivityListItem extends ScrollListItem<ActivityAwardInfo> {
  nameLabel: Label | null = null;
  propNode: Node | null = null;
  costText: Label | null = null;
  costLabel: Label | null = null;
  countLabel: Label | null = null;
  exchangeBtn: Button | null = null;

  override updateItem(offer: ActivityAwardInfo, index: number): void {
    super.updateItem(offer, index);
    const { goods, caption, price } = termsOf(offer);
    this.nameLabel!.text = goods && propNameOf(goods.propsId);
    this.costText!.text = caption;
    this.costLabel!.text = price;
    this.countLabel!.text = countText(offer);
    showItem(this.propNode!, goods ?? null);
    onTap(this.exchangeBtn, () => this.onClickActivityAward(offer));
  }

  private onClickActivityAward(offer: ActivityAwardInfo): unknown {
    const { uniqueId, awardIndex } = offer;
    const { question, take } = termsOf(offer);
    if (!question || !uniqueId) return slideTips.addTips(configError());
    const exchange = () =>
      request(this.exchangeBtn, () => logicClient.ApiReceiveGameActivityReward(uniqueId, awardIndex), {
        spends: true,
        granted: (res) => take(res.arrBasePropList),
        done: () => (this.countLabel!.text = countText(this.itemData ?? offer)),
      });
    return baseTips.openView(question, exchange, () => {});
  }
}
register('FourActivityListItem', FourActivityListItem);
