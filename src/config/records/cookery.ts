import type { AwardPropInfo, CurrencyMap } from './prop';

export interface CookeryInfo {
  cookeryID: string;
  cookeryType: number;
  name: string;
  /** The prop that teaches the dish, and its picture. */
  formulaID: string;
  desc: string;
  distCostCurrency: CurrencyMap;
}

/** A card that a dish asks for. */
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
  /** `add` counts in a battle, `real` is what the player reads. */
  arrAttrValues: { level: number; add: number; real: number }[];
}

export interface CookeryMaterial extends AwardPropInfo {
  /** The level that the material leads to. */
  level: number;
}

export interface CookeryUpgradeRule {
  arrUpgradeMaterialList: CookeryMaterial[];
}

/** What a dish does to a card at one level. */
export interface CookeryBonus {
  attrType: number;
  addType: number;
  attrAddValue: number;
}
