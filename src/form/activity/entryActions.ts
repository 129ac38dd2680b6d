/** What the button of an award entry can do. */
import { isDoubleTap } from '../../components/base/taps';
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { analysesConfig } from '../../config/analysesConfig';
import { analysesRoleConfig } from '../../config/analysesRoleConfig';
import type { ActivityAwardInfo } from '../../config/records/activity';
import { formMgr } from '../../core/formMgr';
import { systemTimeMgr } from '../../core/systemTimeMgr';
import { isOnSale } from '../../data/activityEntries';
import { type PropRecord, splitOffer } from '../../data/items';
import { ACTIVITY_EXCHANGE_TYPE, ACTIVITY_AWARD_VERIFY_TYPE as KEY, RECHARGE_TYPE } from '../../define';
import { FormPath } from '../../define/client';
import { ask, askToPay } from '../../dialog/ask';
import { claiming } from '../../dialog/claim';
import { request } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import type { Button } from '../../engine';
import { takeGift } from '../../payment/paidGoods';
import { purchase } from '../../payment/purchase';
import { pricesOf, priceWithCount } from '../base/price';
import { COST_PLACES } from '../base/rows/AwardRow';
import { objectionTo } from './paidTerms';

const SHOP_TIERS = 1;

/** Claims any entry. Paid ones are also claimed by themselves: `takeGift` keeps both from happening at once. */
export function claimEntry(button: Button | null, entry: ActivityAwardInfo) {
  return request(button, () => takeGift(entry), claiming({ lost: null }));
}

/**
 * Whether the player has enough for the exchange is only checked by the server. If it costs more than its row can show, he
 * is asked first, with the whole price.
 */
export function exchangeEntry(button: Button, entry: ActivityAwardInfo): unknown {
  if (isDoubleTap(button.node)) return;
  const prices = pricesOf(entry);
  const shown = exchangeOf(entry)?.costs ?? [];
  if (prices.length <= Math.min(shown.length, COST_PLACES)) return claimEntry(button, entry);
  return ask(`兑换需要${prices.map(priceWithCount).join('、')}，是否确定？`, () => void claimEntry(button, entry));
}

/** Buys an entry that costs a currency. The player is asked first. */
export function buyEntry(button: Button, entry: ActivityAwardInfo): unknown {
  const question = analysesActivityConfig.dealActivityAwardDesc(entry.awardDesc, entry.verifyAwardValues, null);
  return askToPay(question, pricesOf(entry), () => void claimEntry(button, entry));
}

/** Buys an entry that costs real money. The player can claim it when the payment has arrived. */
export async function payForEntry(entry: ActivityAwardInfo): Promise<void> {
  const { activityId, awardIndex } = entry;
  const yuan = entry.verifyAwardValues[KEY.PAY_RMB] ?? 0;
  if (!activityId || yuan <= 0) return;
  const objection = objectionTo(entry);
  if (objection) return void slideTips.addTips(objection);
  await purchase(
    { yuan, rechargeType: RECHARGE_TYPE.RMB, activityId, awardIndex },
    {
      paidToast: analysesConfig.getLabelById('award_success_2'),
      tellsPendingCode: true,
      isOnSale: (time) => isOnSale(entry, time),
    },
  );
}

/** For awards that demand a single recharge of some amount: opens the shop's offer of that amount, if there is one. */
export function rechargeForEntry(entry: ActivityAwardInfo): unknown {
  if (!isOnSale(entry, systemTimeMgr.systemTime)) return slideTips.addTips('活动已结束');
  const tiers = analysesRoleConfig.getRechargeInfosById(SHOP_TIERS) ?? [];
  const tier = tiers.find(({ money }) => money === entry.verifyAwardValues[KEY.PAY_MONEY]);
  return tier && formMgr.openFormPath(FormPath.RECHARGE_AWARD_FORM, tier);
}

/** What an exchange costs, and the one item that it gives. Undefined for entries that are no exchanges. */
export function exchangeOf(entry: ActivityAwardInfo): { costs: PropRecord[]; goods: PropRecord[] } | undefined {
  const { costs, goods } = splitOffer(entry.arrAwardPropInfoList);
  const type = entry.activityExchangeType;
  if (type === ACTIVITY_EXCHANGE_TYPE.SINGLE_EXCHANGE) return { costs: costs.slice(-1), goods: goods.slice(-1) };
  return type === ACTIVITY_EXCHANGE_TYPE.MULTIPLE_EXCHANGE ? { costs, goods: goods.slice(-1) } : undefined;
}
