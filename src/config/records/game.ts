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

export interface PersonalShopInfo {
  shopType: number;
  title: string;
  day: number;
  /** In percent. */
  tax: number;
  cardSellCount: number;
  propSellCount: number;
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
