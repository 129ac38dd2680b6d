import type { AwardPropInfo } from './prop';

export interface CookeryInfo {
  cookeryID: string;
  cookeryType: number;
  formulaID: string;
  desc: string;
}

export interface CookeryAttr {
  /** The CARD_BATTLE_ATTR_TYPE that the dish changes. */
  attrType: number;
  addType: number;
  desc: string;
  arrAttrCardList: string[];
  arrAttrValues: { level: number; add: number }[];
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
