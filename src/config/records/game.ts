import type { AwardPropInfo, CurrencyMap } from './prop';

export interface ShopPropInfo {
  propIndex: number;
  propID: string;
  /** How many one purchase gives, where that is more than one. */
  propCount?: number;
  /** `costPropID` names the prop paid when the price is in props. */
  costCurrency: { costType: number; costValue: number; costPropID?: string };
  maxBuyCount: number;
  /** Conditions of the purchase, by SHOP_VERIFY_TYPE. */
  distVerifyType: Record<number, number>;
  sort: number;
  /** The tab that lists the goods, in shops with tabs. */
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
  /** The gift, by the role's figure. */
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
