import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import type { ActivityAwardInfo } from '../../config/records/activity';
import { activityServerData } from '../../data/activityServerData';
import { sum } from '../../data/lists';
import { ACTIVITY_EXCHANGE_TYPE, ACTIVITY_AWARD_VERIFY_TYPE as KEY } from '../../define';
import { changeOf } from './changeOf';
import type { Rows } from './consequence';

const entryOf = (uniqueId: number, awardIndex: number): ActivityAwardInfo | undefined =>
  analysesActivityConfig
    .getActivityInfoById(uniqueId)
    ?.arrActivityAwardInfoList.find((entry) => entry.awardIndex === awardIndex);

/** Whether the entry is sold or exchanged. Most entries are awards, and so is what real money has paid for. */
const hasPrice = ({ activityExchangeType, verifyAwardValues }: ActivityAwardInfo) =>
  activityExchangeType !== ACTIVITY_EXCHANGE_TYPE.AWARD || (verifyAwardValues[KEY.COST_VALUE] ?? 0) > 0;

/** How many prizes the player has drawn from a treasure's pool. */
const drawnFrom = (uniqueId: number) =>
  sum(activityServerData.getTreasureAwardDataList(uniqueId).map(({ receiveAwardCount }) => receiveAwardCount));

export const activity: Rows<'activity'> = {
  BuyFullGroupPropData: {
    spends: true,
    // No message tells how many were bought.
    learns({ uniqueId, awardIndex }, { distAwardIndexCount, buyCount = 0 }) {
      activityServerData.updateFullGroupBuyOpenCount(uniqueId, distAwardIndexCount);
      const bought = { uin: 0, uniqueId, awardIndex, buyCount, logicGroupId: 0 };
      activityServerData.updateFullGroupBuyDataByUid(uniqueId, awardIndex, bought);
    },
  },
  BuyTreasureProp: { spends: true },
  GetLuckyCatAwardData: { spends: false },
  OpenTreasureAward: {
    spends: true,
    // After the last rare prize, the player gets the rest of the pool for nothing.
    tells: ({ uniqueId }) => changeOf(() => drawnFrom(uniqueId)),
  },
  ReceiveGameActivityReward: {
    spends({ uniqueId, awardIndex }) {
      const entry = entryOf(uniqueId, awardIndex);
      return entry !== undefined && hasPrice(entry);
    },
  },
  ReceiveStrategyVoteData: { spends: false },
  ReceiveTreasureSurplusAward: { spends: false },
  ReceiveWarOrderReward: { spends: false },
  RequestVoteStrategy: { spends: true },
  SaveWarOrderRecharge: { spends: false },
  StartLuckyWatch: { spends: false },
};
