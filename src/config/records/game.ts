import type { AwardPropInfo, CurrencyMap } from './prop';

export interface ShopPropInfo {
  propIndex: number;
  propID: string;
  /** How many props one purchase gives; 1 if missing. */
  propCount?: number;
  /** The price. `costPropID` is only there if it is paid in props. */
  costCurrency: { costType: number; costValue: number; costPropID?: string };
  maxBuyCount: number;
  /** Conditions of the purchase, by SHOP_VERIFY_TYPE. */
  distVerifyType: Record<number, number>;
  sort: number;
  /** The tab that lists the goods, only in shops with tabs. */
  level?: number;
}

/** A grade of the players' own market stalls. */
export interface PersonalShopInfo {
  shopType: number;
  title: string;
  /** How many days the stall stays open for its price. */
  day: number;
  /** In percent. */
  tax: number;
  /** How many cards and props may be on offer at the same time. */
  cardSellCount: number;
  propSellCount: number;
  /** The most that may be sold, and bought, while the stall is open. */
  sellCardCount: number;
  sellPropCount: number;
  buyCardCount: number;
  buyPropCount: number;
  distCostCurrency: CurrencyMap;
  distPrivateCostCurrency: CurrencyMap;
  privateTradeCount: number;
}

export interface GoddessSelectCardInfo {
  arrSelectCardInfoList: { cardID: string; probability: number }[];
  arrStarProbabilityList: { star: number; probability: number }[];
}

export interface MailPostage {
  stampID: string;
  postCount: number;
}

export interface WeddingInfo {
  weddingType: number;
  weddingName: string;
  /** In seconds. */
  durationTime: number;
  mapId: number;
  distCostCurrency: CurrencyMap;
  /** The wedding gifts, by the figure that the player has chosen. */
  distAwardPropInfos: Record<number, AwardPropInfo[]>;
}

export interface LoveLevelInfo {
  loveLevel: number;
  lovePoint: number;
  loveLevelName: string;
  distCostCurrency: CurrencyMap;
}

export interface LovePassMapInfo {
  lovePassMapId: number;
  passLoveLevel: number;
  passIndex: number;
}

export interface HelpInfo {
  titleName: string;
  desc: string;
}
