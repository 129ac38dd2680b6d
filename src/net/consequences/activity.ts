import { analysesActivityConfig } from '../../config/analysesActivityConfig';
import type { ActivityAwardInfo } from '../../config/records/activity';
import { activityServerData } from '../../data/activityServerData';
import { propRecord, splitOffer } from '../../data/items';
import { ACTIVITY_EXCHANGE_TYPE, ACTIVITY_AWARD_VERIFY_TYPE as KEY } from '../../define';
import type { Rows } from './consequence';

const entryOf = (uniqueId: number, awardIndex: number): ActivityAwardInfo | undefined =>
  analysesActivityConfig
    .getActivityInfoById(uniqueId)
    ?.arrActivityAwardInfoList.find((entry) => entry.awardIndex === awardIndex);

/** Whether the entry is sold or exchanged. Most entries are awards. */
const hasPrice = ({ activityExchangeType, verifyAwardValues }: ActivityAwardInfo) =>
  activityExchangeType !== ACTIVITY_EXCHANGE_TYPE.AWARD || (verifyAwardValues[KEY.COST_VALUE] ?? 0) > 0;

export const activity: Rows<'activity'> = {
  BuyFullGroupPropData: {
    spends: true,
    unsaid: ['buyCount'],
    // No message tells how many were bought. A reply may hold only the count that this purchase has changed.
    learns({ uniqueId, awardIndex }, { distAwardIndexCount, buyCount }) {
      const earlier = activityServerData.getFullGroupBuyDataByUid(uniqueId, awardIndex)?.buyCount ?? 0;
      const bought = { uin: 0, uniqueId, awardIndex, buyCount: buyCount ?? earlier + 1, logicGroupId: 0 };
      const stocks = activityServerData.getFullGroupBuyOpenDataByUid(uniqueId)?.distAwardIndexCount;
      activityServerData.updateFullGroupBuyOpenCount(uniqueId, { ...stocks, ...distAwardIndexCount });
      activityServerData.updateFullGroupBuyDataByUid(uniqueId, awardIndex, bought);
    },
    inDoubt: () => (client) => client.ApiGetFullGroupBuyOpenDataList(),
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
  OpenTreasureAward: { spends: true },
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
