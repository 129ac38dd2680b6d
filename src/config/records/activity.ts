import type { AwardPropInfo } from './prop';

/** One step of an activity's awards. The optional fields are not in the table: the client fills them in. */
export interface ActivityAwardInfo {
  awardIndex: number;
  activityExchangeType: number;
  /** Conditions and parameters, by ACTIVITY_AWARD_VERIFY_TYPE. */
  verifyAwardValues: Record<number, number>;
  arrAwardPropInfoList: AwardPropInfo[];
  uniqueId?: number;
  awardDesc?: string;
  activityId?: number;
  activityIndex?: number;
  receiveStatus?: number;
}

export interface ActivityInfo {
  uniqueId: number;
  activityId: number;
  activityIndex: number;
  title: string;
  titleDesc: string;
  awardDesc: string;
  activityResetType: number;
  /** By ACTIVITY_VERIFY_TYPE. */
  verifyActivityValues: Record<number, number>;
  arrActivityAwardInfoList: ActivityAwardInfo[];
}

export interface SeaGodScript {
  scriptName: string;
  /** Limits by SEA_VERIFY_PASS_TYPE. */
  verifyPassValues: Record<number, number>;
  scriptDesc: string;
}

export interface SeaGodRule {
  mapId: number;
  mapName: string;
  arrSeaGodScriptList: SeaGodScript[];
}

export interface FourPassBattleInfo {
  mapId: number;
  mapName: string;
  awardPropID: string;
  propCount: number;
  /** When the battle opens and closes each day, as "hours:minutes:seconds". */
  startData: string;
  endData: string;
  limitStar: number;
  arrFixedBattleCardList: { modelID: string; star: number }[];
}

export interface WarOrderAwardInfo {
  awardIndex: number;
  awardDesc: string;
  /** By WAR_ORDER_AWARD_VERIFY_TYPE. */
  verifyAwardValues: Record<number, number>;
  /** Price of the paid track; 0 for a free step. */
  rechargeValue: number;
  arrFreeAwardPropInfoList: AwardPropInfo[];
  arrAwardPropInfoList: AwardPropInfo[];
  /** Not in the table: screens fill it in. */
  uniqueId?: number;
}

export interface WarOrderInfo {
  uniqueId: number;
  activityId: number;
  orderName: string;
  orderDesc: string;
  rechargeValue: number;
  totalValue: number;
  arrWarOrderAwardInfoList: WarOrderAwardInfo[];
}

export interface TreasureAwardInfo extends AwardPropInfo {
  awardIndex: number;
  /** How often this prize can be drawn. */
  awardCount: number;
  probability: number;
  rareAward: number;
}

export interface TreasureActivityInfo {
  uniqueId: number;
  buyPropID: string;
  buyMaxCount: number;
  costMoney: number;
  totalAwardCount: number;
  arrOpenPropInfoList: { openAwardCount: number; propCount: number }[];
  arrTreasureAwardInfoList: TreasureAwardInfo[];
}

export interface FullGroupBuyPropInfo extends AwardPropInfo {
  awardIndex: number;
  costType: number;
  costValue: number;
  fullCostValue: number;
  buyMaxCount: number;
  /** Not in the table: screens fill it in. */
  uniqueId?: number;
}

export interface FullGroupBuyActivityInfo {
  uniqueId: number;
  arrFullGroupBuyPropInfoList: FullGroupBuyPropInfo[];
}
