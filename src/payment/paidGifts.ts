/** Gifts for real money: awards of activities that can be claimed once their payment has a bill. */
import { analysesActivityConfig } from '../config/analysesActivityConfig';
import type { ActivityAwardInfo } from '../config/records/activity';
import { isPaidFor, periodOf, takenCount } from '../data/activityEntries';
import { awardRecords } from '../data/items';
import { logicClient } from '../net/LogicClient';
import type { PaidGoods } from './paidGoods';

export function giftOf(gift: ActivityAwardInfo): PaidGoods {
  const taken = takenCount(gift);
  // Each day, week or month the count begins anew.
  const { beginTime } = periodOf(analysesActivityConfig.getActivityInfoById(gift.uniqueId ?? 0));
  return {
    state: ['gift', gift.uniqueId, gift.awardIndex, beginTime, taken].join(),
    take: () => logicClient.ApiReceiveGameActivityReward(gift.uniqueId ?? 0, gift.awardIndex),
    content: awardRecords(gift.arrAwardPropInfoList),
    isTaken: () => takenCount(gift) > taken,
  };
}

export const giftsToClaim = (): PaidGoods[] =>
  Object.values(analysesActivityConfig.getActivityInfos())
    .flatMap((info) => info.arrActivityAwardInfoList)
    .filter(isPaidFor)
    .map(giftOf);
