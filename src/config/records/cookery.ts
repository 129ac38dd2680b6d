import type { AwardPropInfo, CurrencyMap } from './prop';

export interface CookeryInfo {
  cookeryID: string;
  cookeryType: number;
  name: string;
  /** The prop that teaches the dish. Its picture is also the dish's. */
  formulaID: string;
  desc: string;
  distCostCurrency: CurrencyMap;
}

/** A card that the player needs to make a dish. */
export interface CookeryCard {
  modelID: string;
  star: number;
}

export interface CookeryAttr {
  /** The CARD_BATTLE_ATTR_TYPE that the dish changes. */
  attrType: number;
  addType: number;
  desc: string;
  arrAttrCardList: string[];
  /** `add` is the value used in battles, `real` the one shown to the player. */
  arrAttrValues: { level: number; add: number; real: number }[];
}

export interface CookeryMaterial extends AwardPropInfo {
  /** The dish's level after the upgrade that costs this material. */
  level: number;
}

export interface CookeryUpgradeRule {
  arrUpgradeMaterialList: CookeryMaterial[];
}

/** The effect of a dish on a card, for one level of the dish. */
export interface CookeryBonus {
  attrType: number;
  addType: number;
  attrAddValue: number;
}
