import type { CardRandAttr } from '../../protocols/records';
import type { AwardPropInfo, CurrencyMap } from './prop';

export interface BadgeAttr {
  attrType: number;
  attrValue: number;
}

export interface EquipFixedAttr {
  attrId: number;
  attrLevel: number;
}

/** An attribute that equipment can have. `value1` of its level is added to the role's attribute. */
export interface EquipRandAttr {
  /** The EQUIP_ATTR_TYPE that it raises. */
  attrType: number;
  name: string;
  /** "$1" and "$2" are replaced by the values of the attribute's level. */
  desc: string;
  arrAttrLevelList: CardRandAttr[];
}

export interface GemLevel {
  baseGemID: string;
  level: number;
  value: number;
  /** The pause between two uses of the gem's skill, in seconds. */
  cd: number;
}

export interface EquipGem {
  gemID: string;
  gemName: string;
  gemSkillType: number;
  skillName: string;
  arrInlayEquipList: { modelID: string }[];
}

export interface GemUpgrade {
  distCurrencyCost: CurrencyMap;
  arrUpgradeGemPropList: AwardPropInfo[];
}

export interface DecomposeInfo {
  type: number;
  cost: number;
  arrDecomposeProps: AwardPropInfo[];
}

/** The price of taking a gem out, in props or ingots. */
export interface EquipDetachGem {
  id: number;
  type: number;
  propID: string;
  count: number;
  cost: number;
}

export interface EquipOpenSlot extends EquipDetachGem {
  /** The number of the gem slot that is opened for this price. */
  index: number;
}

export interface TrainEquipRule {
  distCostCurrency: CurrencyMap;
  arrMaterialInfoList: AwardPropInfo[];
}

export interface MakeEquipRule extends TrainEquipRule {
  pos: number;
  /** In percent. */
  probability: number;
}

export interface EquipExchange extends AwardPropInfo {
  equipID: string;
  propName: string;
}

export interface SeaGodEquip {
  equipID: string;
  arrGemIDList: string[];
  distSirdarInfos: Record<
    number,
    { sirdarId: number; distGunIDs: Record<number, string>; distBodyIDs: Record<number, string> }
  >;
}

/** An attribute of one piece of equipment, with the values of its level. */
export interface EquipAttrValue {
  itemType: number;
  equipId: number;
  /** 0 for a fixed attribute, 1 to 3 for a random one. */
  slotIndex: number;
  attrId: number;
  attrLevel: number;
  attrValue1: number;
  attrValue2: number;
}
