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

export interface CookeryUpgradeRule {
  /** `level` is the level that the material leads to. */
  arrUpgradeMaterialList: { level: number; propID: string; propCount: number }[];
}

/** What a dish does to a card at one level. */
export interface CookeryBonus {
  attrType: number;
  addType: number;
  attrAddValue: number;
}
