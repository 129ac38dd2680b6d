import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import type { ActivityAwardInfo } from '../../config/records/activity';
import { activityServerData } from '../../data/activityServerData';
import { propRecord, splitOffer } from '../../data/items';
import { sum } from '../../data/lists';
import { ACTIVITY_EXCHANGE_TYPE, ACTIVITY_AWARD_VERIFY_TYPE as KEY } from '../../define';
import type { Errand } from '../Errands';
import type { LogicClient } from '../LogicClient';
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

const loadGroupBuy: Errand<LogicClient> = (client) => client.ApiGetFullGroupBuyOpenDataList();

export const activity: Rows<'activity'> = {
  BuyFullGroupPropData: {
    spends: true,
    unsaid: ['buyCount'],
    // No message tells how many were bought. A reply may hold only the count that this purchase has changed.
    learns({ uniqueId, awardIndex }, { distAwardIndexCount, buyCount }) {
      const stocks = activityServerData.getFullGroupBuyOpenDataByUid(uniqueId)?.distAwardIndexCount;
      activityServerData.updateFullGroupBuyOpenCount(uniqueId, { ...stocks, ...distAwardIndexCount });
      if (buyCount === undefined) return;
      const bought = { uin: 0, uniqueId, awardIndex, buyCount, logicGroupId: 0 };
      activityServerData.updateFullGroupBuyDataByUid(uniqueId, awardIndex, bought);
    },
    // Not counted here: when a late reply comes, the fetched count may hold its purchase already.
    fetches: (_request, { buyCount }) => (buyCount === undefined ? loadGroupBuy : undefined),
    inDoubt: () => loadGroupBuy,
  },
  BuyTreasureProp: {
    spends: true,
    fills: ({ uniqueId, buyCount }) => ({
      arrBasePropList() {
        const { buyPropID } = analysesActivityConfig.getTreasureActivityInfoByUid(uniqueId) ?? {};
        return buyPropID ? [propRecord(buyPropID, buyCount)] : [];
      },
    }),
  },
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
    fills: ({ uniqueId, awardIndex }) => ({
      arrBasePropList() {
        const entry = entryOf(uniqueId, awardIndex);
        return entry ? splitOffer(entry.arrAwardPropInfoList).goods.filter(({ propsCount }) => propsCount > 0) : [];
      },
    }),
  },
  ReceiveStrategyVoteData: { spends: false },
  ReceiveTreasureSurplusAward: { spends: false },
  ReceiveWarOrderReward: { spends: false },
  RequestVoteStrategy: { spends: true },
  SaveWarOrderRecharge: { spends: false },
  StartLuckyWatch: { spends: false },
};
