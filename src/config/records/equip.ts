import { type Held, key, list, needed, num, row, text } from '../columns';
import { AttrLevel } from './attrLevel';
import { AwardPropInfo, CurrencyMap } from './prop';

export const BadgeAttr = row({
  attrType: needed(num),
  attrValue: num,
});
export type BadgeAttr = Held<typeof BadgeAttr>;

export const EquipFixedAttr = row({
  attrId: needed(num),
  attrLevel: num,
});
export type EquipFixedAttr = Held<typeof EquipFixedAttr>;

/** An attribute that equipment can have. `value1` of its level is added to the role's attribute. */
export const EquipRandAttr = row({
  /** The EQUIP_ATTR_TYPE that it raises. */
  attrType: needed(num),
  name: text,
  /** "$1" and "$2" are replaced by the values of the attribute's level. */
  desc: text,
  arrAttrLevelList: list(AttrLevel),
});
export type EquipRandAttr = Held<typeof EquipRandAttr>;

export const GemLevel = row({
  baseGemID: needed(text),
  level: num,
  value: num,
  /** The pause between two uses of the gem's skill, in seconds. */
  cd: num,
});
export type GemLevel = Held<typeof GemLevel>;

export const EquipGem = row({
  gemID: key(text),
  gemName: text,
  gemSkillType: num,
  skillName: text,
  arrInlayEquipList: list(row({ modelID: needed(text) })),
});
export type EquipGem = Held<typeof EquipGem>;

export const GemUpgrade = row({
  distCurrencyCost: CurrencyMap,
  arrUpgradeGemPropList: list(AwardPropInfo),
});
export type GemUpgrade = Held<typeof GemUpgrade>;

export const DecomposeInfo = row({
  type: num,
  cost: num,
  arrDecomposeProps: list(AwardPropInfo),
});
export type DecomposeInfo = Held<typeof DecomposeInfo>;

/** The price of taking a gem out, in props or ingots. */
export const EquipDetachGem = row({
  id: num,
  type: needed(num),
  propID: text,
  count: num,
  cost: num,
});
export type EquipDetachGem = Held<typeof EquipDetachGem>;

export const EquipOpenSlot = row({
  ...EquipDetachGem.columns,
  /** The number of the gem slot that is opened for this price. */
  index: num,
});
export type EquipOpenSlot = Held<typeof EquipOpenSlot>;

export const TrainEquipRule = row({
  distCostCurrency: CurrencyMap,
  arrMaterialInfoList: list(AwardPropInfo),
});
export type TrainEquipRule = Held<typeof TrainEquipRule>;

export const MakeEquipRule = row({
  ...TrainEquipRule.columns,
  pos: num,
  /** In percent. */
  probability: num,
});
export type MakeEquipRule = Held<typeof MakeEquipRule>;

export const EquipExchange = row({
  ...AwardPropInfo.columns,
  equipID: key(text),
  propName: text,
});
export type EquipExchange = Held<typeof EquipExchange>;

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
