/** A model with everything that the tables say of it, and the builders that fill in what most models share. */
import type { CardBattleValues, CardInfo, CardStar, ModelInfo } from '../../../src/config/records/card';
import {
  ATTACK_TYPE,
  BATTLE_CARD_TYPE,
  CARD_BASE_TYPE,
  CARD_BATTLE_ATTR_TYPE,
  CARD_CONDITION_TYPE,
  CARD_MAX_LEVEL,
  CARD_UPGRADE_TYPE,
  MAP_HASH_LAYER,
  MODEL_LAYER_TYPE,
  type MODEL_TYPE,
  RAND_ATTR_TYPE,
} from '../../../src/define';
import type { ModelData } from '../../../src/protocols/records';

export interface Model {
  info: ModelInfo;
  /** Missing for things that are only worn, or only shown in the town. */
  data?: ModelData;
  card?: CardInfo;
  star?: CardStar;
}

/** Logic frames of a battle second. */
export const FPS = 15;
export const seconds = (value: number) => Math.round(value * FPS);

const HASH_LAYERS: Record<number, MAP_HASH_LAYER> = {
  [MODEL_LAYER_TYPE.LAYER_ROW_FOOD_BOTTOM]: MAP_HASH_LAYER.FOOD_BOTTOM,
  [MODEL_LAYER_TYPE.LAYER_ROW_FOOD_MEDIUM]: MAP_HASH_LAYER.FOOD_MIDDLE,
  [MODEL_LAYER_TYPE.LAYER_ROW_FOOD_TOP]: MAP_HASH_LAYER.FOOD_TOP,
  [MODEL_LAYER_TYPE.LAYER_ROW_MOUSE_TOOL_BOTTOM]: MAP_HASH_LAYER.MOUSE_TOOL,
};

/** What a model does, and where it is drawn. */
export type Conduct = Pick<ModelData, 'layer' | 'arrActionList'> & Partial<ModelData>;

/** Values without a card of their own: one hit point, one hit, no attack. */
export const modelData = (data: Conduct & Pick<ModelData, 'modelID' | 'modelType'>): ModelData => ({
  resourceID: data.modelID,
  initialActionID: 0,
  cardActionID: 0,
  hpParaValue: 1,
  shieldHpParaValue: 0,
  attackParaValue: 0,
  attribute: 0,
  hitCount: 1,
  needModelID: '',
  bgModelID: 0,
  attackType: ATTACK_TYPE.NONE,
  autoCheckHpDie: 1,
  ignoreShield: 0,
  mapHashValue: HASH_LAYERS[data.layer] ?? MAP_HASH_LAYER.LAYER_NULL,
  scale: 1,
  ...data,
});

export const modelInfo = (
  modelID: string,
  modelType: MODEL_TYPE,
  modelName: string,
  more: Partial<ModelInfo> = {},
): ModelInfo => ({
  modelID,
  modelType,
  resourceID: modelID,
  modelName,
  modelDesc: '',
  scale: 1,
  status: 1,
  pos: 0,
  ...more,
});

const NO_VALUES: CardBattleValues = {
  fireCost: 0,
  upFireCost: 0,
  coolingTime: 0,
  startCool: 0,
  removeTime: 0,
  defaultHp1: 0,
  defaultHp2: 0,
  defaultAttack1: 0,
  defaultAttack2: 0,
  defaultTime1: 0,
  defaultTime2: 0,
};

export const cardInfo = (modelID: string, modelType: MODEL_TYPE, more: Partial<CardInfo>): CardInfo => ({
  ...NO_VALUES,
  modelID,
  cardId: Number(modelID),
  baseCardId: Number(modelID),
  cardTransGrade: 0,
  battleCardType: BATTLE_CARD_TYPE.NONE,
  modelType,
  trade: 0,
  maxPutOnMap: 0,
  pvpLevel: 0,
  pos: 0,
  miniMapID: 0,
  miniMapCD: 0,
  miniMapEndTime: 0,
  newCardShowLevel: 0,
  randAttrType: RAND_ATTR_TYPE.NONE,
  weightId: 0,
  baseType: CARD_BASE_TYPE.NONE,
  conditionType: CARD_CONDITION_TYPE.DAY | CARD_CONDITION_TYPE.NIGHT,
  upgradeType: CARD_UPGRADE_TYPE.NONE,
  skillType: 0,
  originType: 0,
  ...more,
});

/** What the stars of a card raise. */
export interface Growth {
  /** The battle value that changes with each star. */
  value: 'defaultHp1' | 'defaultAttack1' | 'defaultTime1' | 'coolingTime';
  desc: string;
  shown: CARD_UPGRADE_TYPE;
  /** By how much the highest star multiplies the value. Times get shorter, so it is below 1 for them. */
  most: number;
}

const GROWN_ATTRIBUTES = {
  defaultHp1: CARD_BATTLE_ATTR_TYPE.HP1,
  defaultAttack1: CARD_BATTLE_ATTR_TYPE.ATTACK1,
  defaultTime1: CARD_BATTLE_ATTR_TYPE.TIME1,
  coolingTime: CARD_BATTLE_ATTR_TYPE.COOLING_TIME,
};

/** The values of a card's stars. They rise slowly at first, so that the last stars, which cost most, are worth it. */
export function cardStar(
  card: CardInfo,
  { value, desc, most }: Growth,
  highest = CARD_MAX_LEVEL,
  levels = highest,
): CardStar {
  const base = card[value];
  const share = (star: number) => (0.4 * star) / highest + 0.6 * (star / highest) ** 2;
  return {
    modelID: card.modelID,
    starType: GROWN_ATTRIBUTES[value],
    starDesc: desc,
    arrStarValues: Array.from({ length: levels + 1 }, (_, star) => Math.round(base * (1 + (most - 1) * share(star)))),
  };
}
