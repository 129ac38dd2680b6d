import { ACTIVITY_EXCHANGE_TYPE } from '../../define';
import { byNumber, type Held, key, list, needed, num, optional, or, row, text } from '../columns';
import { hours } from './guild';
import { AwardPropInfo } from './prop';

/** One step of an activity's awards. */
export const ActivityAwardInfo = row({
  awardIndex: num,
  activityExchangeType: or(num, ACTIVITY_EXCHANGE_TYPE.AWARD),
  /** Conditions and parameters, by ACTIVITY_AWARD_VERIFY_TYPE. */
  verifyAwardValues: byNumber(num),
  arrAwardPropInfoList: list(AwardPropInfo),
  // The rest is not in the table: the client fills it in.
  uniqueId: optional(num),
  awardDesc: optional(text),
  activityId: optional(num),
  activityIndex: optional(num),
  receiveStatus: optional(num),
});
export type ActivityAwardInfo = Held<typeof ActivityAwardInfo>;

export const ActivityInfo = row({
  uniqueId: key(num),
  activityId: num,
  activityIndex: num,
  title: text,
  titleDesc: text,
  awardDesc: text,
  activityResetType: num,
  /** By ACTIVITY_VERIFY_TYPE. */
  verifyActivityValues: byNumber(num),
  arrActivityAwardInfoList: list(ActivityAwardInfo),
});
export type ActivityInfo = Held<typeof ActivityInfo>;

export const SeaGodScript = row({
  scriptName: text,
  /** Limits by SEA_VERIFY_PASS_TYPE. */
  verifyPassValues: byNumber(num),
  scriptDesc: text,
});
export type SeaGodScript = Held<typeof SeaGodScript>;

export const SeaGodRule = row({
  mapId: key(num),
  mapName: text,
  arrSeaGodScriptList: list(SeaGodScript),
});
export type SeaGodRule = Held<typeof SeaGodRule>;

export const FourPassBattleInfo = row({
  ...hours,
  mapId: needed(num),
  mapName: text,
  awardPropID: text,
  propCount: num,
  limitStar: num,
  arrFixedBattleCardList: list(row({ modelID: needed(text), star: num })),
});
export type FourPassBattleInfo = Held<typeof FourPassBattleInfo>;

export const WarOrderAwardInfo = row({
  awardIndex: num,
  awardDesc: text,
  /** By WAR_ORDER_AWARD_VERIFY_TYPE. */
  verifyAwardValues: byNumber(num),
  /** Price of the paid track; 0 for a free step. */
  rechargeValue: num,
  arrFreeAwardPropInfoList: list(AwardPropInfo),
  arrAwardPropInfoList: list(AwardPropInfo),
  /** Not in the table: screens fill it in. */
  uniqueId: optional(num),
});
export type WarOrderAwardInfo = Held<typeof WarOrderAwardInfo>;

export const WarOrderInfo = row({
  uniqueId: key(num),
  activityId: needed(num),
  orderName: text,
  orderDesc: text,
  rechargeValue: needed(num),
  totalValue: num,
  arrWarOrderAwardInfoList: list(WarOrderAwardInfo),
});
export type WarOrderInfo = Held<typeof WarOrderInfo>;

export const TreasureAwardInfo = row({
  ...AwardPropInfo.columns,
  awardIndex: num,
  /** How often this prize can be drawn. */
  awardCount: or(num, 1),
  probability: num,
  rareAward: num,
});
export type TreasureAwardInfo = Held<typeof TreasureAwardInfo>;

export const TreasureActivityInfo = row({
  uniqueId: key(num),
  buyPropID: needed(text),
  buyMaxCount: num,
  /** The price of a key in ingots; 0 if none are sold. */
  costMoney: num,
  totalAwardCount: num,
  arrOpenPropInfoList: list(row({ openAwardCount: or(num, 1), propCount: or(num, 1) })),
  arrTreasureAwardInfoList: list(TreasureAwardInfo),
});
export type TreasureActivityInfo = Held<typeof TreasureActivityInfo>;

export const FullGroupBuyPropInfo = row({
  ...AwardPropInfo.columns,
  awardIndex: num,
  costType: needed(num),
  costValue: needed(num),
  fullCostValue: or(num, ({ costValue }) => Number(costValue)),
  buyMaxCount: num,
  /** Not in the table: screens fill it in. */
  uniqueId: optional(num),
});
export type FullGroupBuyPropInfo = Held<typeof FullGroupBuyPropInfo>;

export const FullGroupBuyActivityInfo = row({
  uniqueId: key(num),
  arrFullGroupBuyPropInfoList: list(FullGroupBuyPropInfo),
});
export type FullGroupBuyActivityInfo = Held<typeof FullGroupBuyActivityInfo>;
