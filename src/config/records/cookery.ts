import { type Held, key, list, needed, num, or, row, text } from '../columns';
import { AwardPropInfo, CurrencyMap } from './prop';

export const CookeryInfo = row({
  cookeryID: key(text),
  cookeryType: num,
  name: text,
  /** The prop that teaches the dish. Its picture is also the dish's. */
  formulaID: text,
  desc: text,
  distCostCurrency: CurrencyMap,
});
export type CookeryInfo = Held<typeof CookeryInfo>;

/** A card that the player needs to make a dish. */
export const CookeryCard = row({
  modelID: needed(text),
  star: num,
});
export type CookeryCard = Held<typeof CookeryCard>;

export const CookeryAttr = row({
  /** The CARD_BATTLE_ATTR_TYPE that the dish changes. */
  attrType: num,
  addType: num,
  desc: text,
  arrAttrCardList: list(text),
  /** `add` is the value used in battles, `real` the one shown to the player. */
  arrAttrValues: list(row({ level: num, add: num, real: or(num, ({ add }) => Number(add)) })),
});
export type CookeryAttr = Held<typeof CookeryAttr>;

export const CookeryMaterial = row({
  ...AwardPropInfo.columns,
  /** The dish's level after the upgrade that costs this material. */
  level: num,
});
export type CookeryMaterial = Held<typeof CookeryMaterial>;

export const CookeryUpgradeRule = row({
  arrUpgradeMaterialList: list(CookeryMaterial),
});
export type CookeryUpgradeRule = Held<typeof CookeryUpgradeRule>;

/** The effect of a dish on a card, for one level of the dish. */
export interface CookeryBonus {
  attrType: number;
  addType: number;
  attrAddValue: number;
}
