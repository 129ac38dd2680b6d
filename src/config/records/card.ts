import type { CardRandAttr } from '../../protocols/records';
import type { AwardPropInfo, CurrencyMap } from './prop';

export interface ModelInfo {
  modelID: string;
  modelType: number;
  /** The name of the model's art, usually the same as `modelID`. */
  resourceID: string;
  modelName: string;
  modelDesc: string;
  scale: number;
  /** Models are only loaded for battles if this is above 0. */
  status?: number;
  /** EQUIP_POS_TYPE of equipment, 0 otherwise. */
  pos: number;
}

/** A card's values in battle, which CARD_BATTLE_ATTR_TYPE explains. Times are in logic frames. */
export interface CardBattleValues {
  fireCost: number;
  upFireCost: number;
  coolingTime: number;
  startCool: number;
  removeTime: number;
  defaultHp1: number;
  defaultHp2: number;
  defaultAttack1: number;
  defaultAttack2: number;
  defaultTime1: number;
  defaultTime2: number;
}

export interface CardInfo extends CardBattleValues {
  modelID: string;
  /** `modelID` as a number. */
  cardId: number;
  /** The first card of the transfer line; the same for all cards in it. */
  baseCardId: number;
  cardTransGrade: number;
  battleCardType: number;
  modelType: number;
  trade: number;
  /** How many of this card may stand on the map at the same time; 0 means no limit. */
  maxPutOnMap: number;
  pvpLevel: number;
  pos: number;
  miniMapID: number;
  miniMapCD: number;
  miniMapEndTime: number;
  newCardShowLevel: number;
  /** The rule for drawing random attributes. From 100 on, the attributes are fixed. */
  randAttrType: number;
  weightId: number;
  baseType: number;
  conditionType: number;
  upgradeType: number;
  skillType: number;
  originType: number;
}

export interface CardStar {
  modelID: string;
  /** The CARD_BATTLE_ATTR_TYPE that the star level replaces; 0 for none. */
  starType: number;
  starDesc: string;
  /** By star level, from 0. */
  arrStarValues: number[];
}

export interface RandAttr {
  attrId: number;
  name: string;
  /** "$1" and "$2" are replaced by the values of the attribute's level. */
  desc: string;
  arrRandAttrTypes: number[];
  arrAttrLevelList: CardRandAttr[];
}

export interface RandAttrRule {
  /** The slot that the attribute may be in: 1, 2, or 0 for both. */
  attrPos: number;
  attrId: number;
  attrLevel: number;
  /** The weight of this row in the draw. */
  probability: number;
}

export interface CardSkillAttr {
  modelID: string;
  /** `modelID` as a number; the editor writes it. */
  cardID?: number;
  /** The CARD_BATTLE_ATTR_TYPE that the skill replaces. */
  skillType: number;
  skillDesc: string;
  /** By skill level. */
  arrSkillAttrValues: number[];
}

export interface TrainSkillLevel {
  level: number;
  /** The points that this level costs. */
  skillPoint: number;
  time: number;
  exp: number;
}

export interface TrainInfo {
  modelID: string;
  order: number;
  arrSkillBookList: { propID: string; point: number }[];
}

/**
 * Chances in hundredths of a percent, by COST_TYPE: COIN has the basic chance, others the bonus for paying with them.
 */
export interface CardUpgradeRule {
  distProbability: CurrencyMap;
  distCostCurrency: CurrencyMap;
  arrWeightLevel: { level: number; weightId: number; probability: number }[];
  protectPropCount: number;
  protectPropID: string;
  protectBindID: string;
}

/** What a better chance of an upgrade costs, in ingots or diamonds: at first, and after `index` failures in a row. */
export interface CardUpgradeInsurance {
  beginInsurance: number;
  arrInsuranceCounts: { index: number; changeInsurance: number }[];
}

export interface CardTransferRule {
  /** The star level that the card needs. */
  level: number;
  distCostCurrency: CurrencyMap;
  distProbability: CurrencyMap;
  /** The cards of the transfer line in order. A card's grade is its index here. */
  arrTransCardIDList: string[];
  arrTransPropIDList: string[];
}

export interface CardComposeRule {
  /** The card that is made; also the rule's key in the table. */
  cardID: string;
  formulaID: string;
  arrMaterialInfoList: AwardPropInfo[];
  distCostCurrency: CurrencyMap;
  probability: number;
}

export interface CardInheritAttrRule {
  arrBackMaterials: AwardPropInfo[];
}

export interface PropsInheritAttrRule {
  propID: string;
  attrId: number;
  attrLevel: number;
}

export interface MouseUpgradeRule {
  level: number;
  distProbability: CurrencyMap;
  distCostCurrency: CurrencyMap;
}

export interface FusionModelInfo {
  modelID: string;
  sort: number;
  level: number;
  unlockID: string;
  unlockPropCount: number;
  nextModelID: string;
  arrLevelUpInfoList: { level: number; propID: string; propCount: number }[];
}

export interface CardLevelUpCostInfo {
  minLevel: number;
  maxLevel: number;
  arrCostCurrencyList: { value: number }[];
  /** The number of each material, in the order of `CardLevelUpInfo.arrMaterialInfoList`. */
  arrMaterialCountList: number[];
}

export interface CardLevelUpInfo {
  modelID: string;
  order: number;
  limitLevel: number;
  /** Attack bonus by level. */
  arrLevelValueList: number[];
  arrMaterialInfoList: { propID: string }[];
  arrCardLevelUpCostInfoList: CardLevelUpCostInfo[];
}
