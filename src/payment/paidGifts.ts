/** Gifts for real money: awards of activities that can be claimed once their payment has a bill. */
import { analysesActivityConfig } from '../config/analysesActivityConfig';
import type { ActivityAwardInfo } from '../config/records/activity';
import { isPaidFor, periodOf, takenCount } from '../data/activityEntries';
import { awardRecords, type ItemRecord } from '../data/items';
import { logicClient } from '../net/LogicClient';

export interface Gift {
  /** Changes when the server tells that the gift was taken. In each state it is asked for only once. */
  state: string;
  take(): ReturnType<typeof logicClient.ApiReceiveGameActivityReward>;
  /** What the player receives, for a lost reply. */
  content: readonly ItemRecord[];
  /** Whether the server's messages tell that the gift was taken. Asked after a lost reply. */
  isTaken(): boolean;
}

export function giftOf(entry: ActivityAwardInfo): Gift {
  const { uniqueId = 0, awardIndex } = entry;
  const taken = takenCount(entry);
  // Each day, week or month the count begins anew.
  const { beginTime } = periodOf(analysesActivityConfig.getActivityInfoById(uniqueId));
  return {
    state: [uniqueId, awardIndex, beginTime, taken].join(),
    take: () => logicClient.ApiReceiveGameActivityReward(uniqueId, awardIndex),
    content: awardRecords(entry.arrAwardPropInfoList),
    isTaken: () => takenCount(entry) > taken,
  };
}

export const giftsToClaim = (): Gift[] =>
  Object.values(analysesActivityConfig.getActivityInfos())
    .flatMap((info) => info.arrActivityAwardInfoList)
    .filter(isPaidFor)
    .map(giftOf);
