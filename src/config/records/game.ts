import { byNumber, type Held, key, list, needed, num, optional, or, row, text } from '../columns';
import { AwardPropInfo, CurrencyMap } from './prop';

export const ShopPropInfo = row({
  propIndex: num,
  propID: needed(text),
  /** How many props one purchase gives; 1 if missing. */
  propCount: optional(num),
  /** The price. `costPropID` is only there if it is paid in props. */
  costCurrency: row({ costType: needed(num), costValue: needed(num), costPropID: optional(text) }),
  /** The most that one purchase may buy; no limit if missing. */
  maxBuyCount: or(num, Number.MAX_SAFE_INTEGER),
  /** Conditions of the purchase, by SHOP_VERIFY_TYPE. */
  distVerifyType: byNumber(num),
  sort: num,
  /** The tab that lists the goods, only in shops with tabs. */
  level: optional(num),
});
export type ShopPropInfo = Held<typeof ShopPropInfo>;

/** A grade of the players' own market stalls. */
export const PersonalShopInfo = row({
  shopType: key(num),
  title: text,
  /** How many days the stall stays open for its price. */
  day: num,
  /** In percent. */
  tax: num,
  /** How many cards and props may be on offer at the same time. */
  cardSellCount: num,
  propSellCount: num,
  /** The most that may be sold, and bought, while the stall is open. */
  sellCardCount: num,
  sellPropCount: num,
  buyCardCount: num,
  buyPropCount: num,
  distCostCurrency: CurrencyMap,
  distPrivateCostCurrency: CurrencyMap,
  privateTradeCount: num,
});
export type PersonalShopInfo = Held<typeof PersonalShopInfo>;

export const GoddessSelectCardInfo = row({
  arrSelectCardInfoList: list(row({ cardID: needed(text), probability: num })),
  arrStarProbabilityList: list(row({ star: num, probability: num })),
});
export type GoddessSelectCardInfo = Held<typeof GoddessSelectCardInfo>;

export const MailPostage = row({
  stampID: needed(text),
  postCount: or(num, 1),
});
export type MailPostage = Held<typeof MailPostage>;

export const WeddingInfo = row({
  weddingType: needed(num),
  weddingName: text,
  /** In seconds. */
  durationTime: num,
  mapId: num,
  distCostCurrency: CurrencyMap,
  /** The wedding gifts, by the figure that the player has chosen. */
  distAwardPropInfos: byNumber(list(AwardPropInfo)),
});
export type WeddingInfo = Held<typeof WeddingInfo>;

export const LoveLevelInfo = row({
  loveLevel: num,
  lovePoint: num,
  loveLevelName: text,
  distCostCurrency: CurrencyMap,
});
export type LoveLevelInfo = Held<typeof LoveLevelInfo>;

export const LovePassMapInfo = row({
  lovePassMapId: needed(num),
  passLoveLevel: num,
  /** Names the picture. */
  passIndex: or(num, 1),
});
export type LovePassMapInfo = Held<typeof LovePassMapInfo>;

export const HelpInfo = row({
  titleName: text,
  desc: text,
});
export type HelpInfo = Held<typeof HelpInfo>;
