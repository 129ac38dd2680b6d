import type { CardRandAttr } from '../../protocols/records';
import type { AwardPropInfo, CurrencyMap } from './prop';

export interface ModelInfo {
  modelID: string;
  modelType: number;
  /** Names the art; as a rule the model id itself. */
  resourceID: string;
  modelName: string;
  modelDesc: string;
  scale: number;
  /** Above 0: in use. Others are not loaded for battles. */
  status?: number;
  /** EQUIP_POS_TYPE of equipment, 0 otherwise. */
  pos: number;
}

/** The values that a card brings into battle. */
export interface CardBattleValues {
  fireCost: number;
  upFireCost: number;
  /** In model action frames, as all times here. */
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
  /** Shared by the cards of one transfer line. */
  baseCardId: number;
  cardTransGrade: number;
  battleCardType: number;
  modelType: number;
  trade: number;
  /** Most copies on the map at once; 0 for no limit. */
  maxPutOnMap: number;
  pvpLevel: number;
  pos: number;
  miniMapID: number;
  miniMapCD: number;
  miniMapEndTime: number;
  newCardShowLevel: number;
  /** Rule of the random attributes; from 100 on they are fixed. */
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
  /** "$1" and "$2" stand for the level's values. */
  desc: string;
  arrRandAttrTypes: number[];
  arrAttrLevelList: CardRandAttr[];
}

export interface RandAttrRule {
  /** 0: either slot; 1, 2: that slot alone. */
  attrPos: number;
  attrId: number;
  attrLevel: number;
  /** Relative weight. */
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
  /** Points that this level costs. */
  skillPoint: number;
  time: number;
  exp: number;
}

export interface TrainInfo {
  modelID: string;
  order: number;
  arrSkillBookList: { propID: string; point: number }[];
}

/** Rates are hundredths of a percent, by COST_TYPE: COIN is the base rate, the others a bonus for paying them. */
export interface CardUpgradeRule {
  distProbability: CurrencyMap;
  distCostCurrency: CurrencyMap;
  arrWeightLevel: { level: number; weightId: number; probability: number }[];
  protectPropCount: number;
  protectPropID: string;
  protectBindID: string;
}

export interface CardUpgradeInsurance {
  beginInsurance: number;
  arrInsuranceCounts: { index: number; changeInsurance: number }[];
}

export interface CardTransferRule {
  /** Star level needed. */
  level: number;
  distCostCurrency: CurrencyMap;
  distProbability: CurrencyMap;
  /** The transfer line; a card's grade is its index. */
  arrTransCardIDList: string[];
  arrTransPropIDList: string[];
}

export interface CardComposeRule {
  /** The card made; also the rule's key. */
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
  /** In the order of the card's materials. */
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
