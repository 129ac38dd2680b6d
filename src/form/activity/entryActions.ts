/** What the button of an award entry can do. */
import { isDoubleTap } from '../../components/base/taps';
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import { analysesConfig } from '../../config/analysesConfig';
import { analysesRoleConfig } from '../../config/analysesRoleConfig';
import type { ActivityAwardInfo } from '../../config/records/activity';
import { formMgr } from '../../core/formMgr';
import { isOnSale, statusOf } from '../../data/activityEntries';
import { type PropRecord, propNameOf, splitOffer } from '../../data/items';
import {
  ACTIVITY_EXCHANGE_TYPE,
  DIST_MONTH_CARD_LEVEL,
  ACTIVITY_AWARD_VERIFY_TYPE as KEY,
  RECHARGE_TYPE,
  ACTIVITY_AWARD_RECEIVE_STATUS as STATUS,
} from '../../define';
import { FormPath } from '../../define/client';
import { ask, askToPay } from '../../dialog/ask';
import { claiming } from '../../dialog/claim';
import { request } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import type { Button } from '../../engine';
import { takeGift } from '../../payment/paidGoods';
import { purchase } from '../../payment/purchase';
import { COST_PLACES } from '../base/rows/AwardRow';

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
  const { costs } = splitOffer(entry.arrAwardPropInfoList);
  const shown = exchangeOf(entry)?.costs ?? [];
  if (costs.length <= Math.min(shown.length, COST_PLACES)) return claimEntry(button, entry);
  const price = costs.map(({ propsId, propsCount }) => `${propNameOf(propsId)}x${propsCount}`).join('、');
  return ask(`兑换需要${price}，是否确定？`, () => void claimEntry(button, entry));
}

/** Buys an entry that costs a currency. The player is asked first. */
export function buyEntry(button: Button, entry: ActivityAwardInfo): unknown {
  const values = entry.verifyAwardValues;
  const question = analysesActivityConfig.dealActivityAwardDesc(entry.awardDesc, values, null);
  const price = { costType: values[KEY.COST_TYPE] ?? 0, costValue: values[KEY.COST_VALUE] ?? 0 };
  return askToPay(question, price.costValue ? price : [], () => void claimEntry(button, entry));
}

/** What an operator may demand of those who buy. All other conditions can still be met after the payment. */
const TERMS: [key: KEY, words: (goal: number) => string][] = [
  [KEY.ROLE_LEVEL, (level) => `角色等级达到${level}级`],
  [KEY.ROLE_VIP_LEVEL, (level) => `vip等级达到${level}级`],
  [KEY.NEED_MONTH_CARD, (level) => `持有${DIST_MONTH_CARD_LEVEL[level]?.monthLevelName ?? '月卡'}`],
];

/** What the player lacks for an entry: the server would not give it to him, though he has paid. */
function missingFor(entry: ActivityAwardInfo): string {
  const lacks = (key: KEY, goal: number) => {
    const alone = { ...entry, verifyAwardValues: { [key]: goal, [KEY.MAX_COUNT]: Number.POSITIVE_INFINITY } };
    return goal > 0 && statusOf(alone) === STATUS.NOT_FINISHED;
  };
  return TERMS.flatMap(([key, words]) => {
    const goal = entry.verifyAwardValues[key] ?? 0;
    return lacks(key, goal) ? words(goal) : [];
  }).join('，');
}

/** Buys an entry that costs real money. The player can claim it when the payment has arrived. */
export async function payForEntry(entry: ActivityAwardInfo): Promise<void> {
  const { activityId, awardIndex } = entry;
  const yuan = entry.verifyAwardValues[KEY.PAY_RMB] ?? 0;
  if (!activityId || yuan <= 0) return;
  // Without a limit, a pack is given once.
  if (statusOf(entry) === STATUS.RECEIVED) return void slideTips.addTips('这一件已经领过了，不能再买');
  const missing = missingFor(entry);
  if (missing) return void slideTips.addTips(`${missing}才能购买`);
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
export function rechargeForEntry({ verifyAwardValues }: ActivityAwardInfo): unknown {
  const tiers = analysesRoleConfig.getRechargeInfosById(SHOP_TIERS) ?? [];
  const tier = tiers.find(({ money }) => money === verifyAwardValues[KEY.PAY_MONEY]);
  return tier && formMgr.openFormPath(FormPath.RECHARGE_AWARD_FORM, tier);
}

/** What an exchange costs, and the one item that it gives. Undefined for entries that are no exchanges. */
export function exchangeOf(entry: ActivityAwardInfo): { costs: PropRecord[]; goods: PropRecord[] } | undefined {
  const { costs, goods } = splitOffer(entry.arrAwardPropInfoList);
  const type = entry.activityExchangeType;
  if (type === ACTIVITY_EXCHANGE_TYPE.SINGLE_EXCHANGE) return { costs: costs.slice(-1), goods: goods.slice(-1) };
  return type === ACTIVITY_EXCHANGE_TYPE.MULTIPLE_EXCHANGE ? { costs, goods: goods.slice(-1) } : undefined;
}
