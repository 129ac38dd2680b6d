import { MODEL_TYPE } from '../../define';
import { type Held, key, list, needed, num, optional, or, row, steps, text } from '../columns';
import { AttrLevel } from './attrLevel';
import { AwardPropInfo, CurrencyMap } from './prop';

const { CARD, ENEMY, BULLET, FIRE, SPECIAL, EQUIP, SKILL, GRID } = MODEL_TYPE;
/** How the ids of each type begin. The first match counts. */
const ID_STARTS: readonly (readonly [string, MODEL_TYPE])[] = [
  ['0x0000', ENEMY],
  ['0x0002', BULLET],
  ['0x0003', FIRE],
  ['0x00', SPECIAL],
  ['0x148', SKILL],
  ['0x14', EQUIP],
  ['0x15', EQUIP],
  ['0x50', GRID],
];
const typeOf = ({ modelID }: Record<string, unknown>): number =>
  ID_STARTS.find(([start]) => String(modelID).startsWith(start))?.[1] ?? CARD;

export const ModelInfo = row({
  modelID: key(text),
  modelType: or(num, typeOf),
  /** The name of the model's art, usually the same as `modelID`. */
  resourceID: or(text, ({ modelID }) => String(modelID)),
  modelName: text,
  modelDesc: text,
  scale: or(num, 0.5),
  /** Models are only loaded for battles if this is above 0. */
  status: optional(num),
  /** EQUIP_POS_TYPE of equipment, 0 otherwise. */
  pos: num,
});
export type ModelInfo = Held<typeof ModelInfo>;

/** A card's values in battle, which CARD_BATTLE_ATTR_TYPE explains. Times are in logic frames. */
export const CardBattleValues = row({
  fireCost: num,
  upFireCost: num,
  coolingTime: num,
  startCool: num,
  removeTime: num,
  defaultHp1: num,
  defaultHp2: num,
  defaultAttack1: num,
  defaultAttack2: num,
  defaultTime1: num,
  defaultTime2: num,
});
export type CardBattleValues = Held<typeof CardBattleValues>;

export const CardInfo = row({
  ...CardBattleValues.columns,
  modelID: key(text),
  /** `modelID` as a number. */
  cardId: key(num),
  /** The first card of the transfer line; the same for all cards in it. */
  baseCardId: or(num, ({ cardId }) => Number(cardId)),
  cardTransGrade: num,
  battleCardType: num,
  modelType: or(num, typeOf),
  trade: num,
  /** How many of this card may stand on the map at the same time; 0 means no limit. */
  maxPutOnMap: num,
  pvpLevel: num,
  pos: num,
  miniMapID: num,
  miniMapCD: num,
  miniMapEndTime: num,
  newCardShowLevel: num,
  /** The rule for drawing random attributes. From 100 on, the attributes are fixed. */
  randAttrType: num,
  weightId: num,
  baseType: num,
  conditionType: num,
  upgradeType: num,
  skillType: num,
  originType: num,
});
export type CardInfo = Held<typeof CardInfo>;

export const CardStar = row({
  modelID: key(text),
  /** The CARD_BATTLE_ATTR_TYPE that the star level replaces; 0 for none. */
  starType: num,
  starDesc: text,
  /** By star level, from 0. */
  arrStarValues: steps,
});
export type CardStar = Held<typeof CardStar>;

export const RandAttr = row({
  attrId: key(num),
  name: text,
  /** "$1" and "$2" are replaced by the values of the attribute's level. */
  desc: text,
  arrRandAttrTypes: list(num),
  arrAttrLevelList: list(AttrLevel),
});
export type RandAttr = Held<typeof RandAttr>;

export const RandAttrRule = row({
  /** The slot that the attribute may be in: 1, 2, or 0 for both. */
  attrPos: num,
  attrId: needed(num),
  attrLevel: or(num, 1),
  /** The weight of this row in the draw. */
  probability: num,
});
export type RandAttrRule = Held<typeof RandAttrRule>;

export const CardSkillAttr = row({
  modelID: key(text),
  /** `modelID` as a number; the editor writes it. */
  cardID: optional(num),
  /** The CARD_BATTLE_ATTR_TYPE that the skill replaces. */
  skillType: num,
  skillDesc: text,
  /** By skill level. */
  arrSkillAttrValues: steps,
});
export type CardSkillAttr = Held<typeof CardSkillAttr>;

export const TrainSkillLevel = row({
  level: num,
  /** The points that this level costs. */
  skillPoint: num,
  time: num,
  exp: num,
});
export type TrainSkillLevel = Held<typeof TrainSkillLevel>;

export const TrainInfo = row({
  modelID: needed(text),
  order: num,
  arrSkillBookList: list(row({ propID: needed(text), point: num })),
});
export type TrainInfo = Held<typeof TrainInfo>;

/**
 * Chances in hundredths of a percent, by COST_TYPE: COIN has the basic chance, others the bonus for paying with them.
 */
export const CardUpgradeRule = row({
  distProbability: CurrencyMap,
  distCostCurrency: CurrencyMap,
  arrWeightLevel: list(row({ level: num, weightId: num, probability: num })),
  protectPropCount: num,
  protectPropID: text,
  protectBindID: text,
});
export type CardUpgradeRule = Held<typeof CardUpgradeRule>;

/** What a better chance of an upgrade costs, in ingots or diamonds: at first, and after `index` failures in a row. */
export const CardUpgradeInsurance = row({
  beginInsurance: num,
  arrInsuranceCounts: list(row({ index: num, changeInsurance: needed(num) })),
});
export type CardUpgradeInsurance = Held<typeof CardUpgradeInsurance>;

export const CardTransferRule = row({
  /** The star level that the card needs. */
  level: num,
  distCostCurrency: CurrencyMap,
  distProbability: CurrencyMap,
  /** The cards of the transfer line in order. A card's grade is its index here. */
  arrTransCardIDList: list(text),
  arrTransPropIDList: list(text),
});
export type CardTransferRule = Held<typeof CardTransferRule>;

export const CardComposeRule = row({
  /** The card that is made; also the rule's key in the table. */
  cardID: key(text),
  formulaID: text,
  arrMaterialInfoList: list(AwardPropInfo),
  distCostCurrency: CurrencyMap,
  probability: num,
});
export type CardComposeRule = Held<typeof CardComposeRule>;

export const CardInheritAttrRule = row({
  arrBackMaterials: list(AwardPropInfo),
});
export type CardInheritAttrRule = Held<typeof CardInheritAttrRule>;

export const PropsInheritAttrRule = row({
  propID: key(text),
  attrId: needed(num),
  attrLevel: or(num, 1),
});
export type PropsInheritAttrRule = Held<typeof PropsInheritAttrRule>;

export const MouseUpgradeRule = row({
  level: num,
  distProbability: CurrencyMap,
  distCostCurrency: CurrencyMap,
});
export type MouseUpgradeRule = Held<typeof MouseUpgradeRule>;

export const FusionModelInfo = row({
  modelID: needed(text),
  sort: num,
  level: num,
  unlockID: text,
  unlockPropCount: num,
  nextModelID: text,
  arrLevelUpInfoList: list(row({ level: num, propID: needed(text), propCount: or(num, 1) })),
});
export type FusionModelInfo = Held<typeof FusionModelInfo>;

export const CardLevelUpCostInfo = row({
  minLevel: num,
  maxLevel: or(num, Number.MAX_SAFE_INTEGER),
  arrCostCurrencyList: list(row({ value: num })),
  /** The number of each material, in the order of `CardLevelUpInfo.arrMaterialInfoList`. */
  arrMaterialCountList: steps,
});
export type CardLevelUpCostInfo = Held<typeof CardLevelUpCostInfo>;

export const CardLevelUpInfo = row({
  modelID: key(text),
  order: num,
  limitLevel: or(num, ({ arrLevelValueList: values }) => (Array.isArray(values) ? values.length - 1 : 0)),
  /** Attack bonus by level. */
  arrLevelValueList: steps,
  arrMaterialInfoList: list(row({ propID: needed(text) })),
  arrCardLevelUpCostInfoList: list(CardLevelUpCostInfo),
});
export type CardLevelUpInfo = Held<typeof CardLevelUpInfo>;
