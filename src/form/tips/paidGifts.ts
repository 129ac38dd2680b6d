/** Gifts for real money: awards of activities that can be claimed once their payment has a bill. */
import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import type { ActivityAwardInfo } from '../../config/records/activity';
import { logicClient } from '../../net/LogicClient';
import { isPaidFor, takenCount } from '../activity/entries';
import type { PaidGoods } from './paidGoods';

export const giftOf = (gift: ActivityAwardInfo): PaidGoods => ({
  state: ['gift', gift.uniqueId, gift.awardIndex, takenCount(gift)].join(),
  take: () => logicClient.ApiReceiveGameActivityReward(gift.uniqueId ?? 0, gift.awardIndex),
});

export const giftsToClaim = (): PaidGoods[] =>
  Object.values(analysesActivityConfig.getActivityInfos())
    .flatMap((info) => info.arrActivityAwardInfoList)
    .filter(isPaidFor)
    .map(giftOf);
