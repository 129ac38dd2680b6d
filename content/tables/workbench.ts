/** The compose house: stars, levels, forms and making, with the props that they use up. */
import type {
  CardComposeRule,
  CardInheritAttrRule,
  CardLevelUpInfo,
  CardTransferRule,
  CardUpgradeInsurance,
  CardUpgradeRule,
  MouseUpgradeRule,
} from '../../src/config/records/card';
import {
  BATTLE_CARD_TYPE,
  CARD_MAX_LEVEL,
  CARD_UPGRADE_TYPE,
  COST_TYPE,
  ITEM_BIND_STATUS,
  MATERIAL_SUBTYPE,
  MODEL_TYPE,
  PROP_SUBTYPE,
  PROP_TYPE,
  TRADE_TYPE,
} from '../../src/define';
import { SingleCardID } from '../../src/define/client';
import { FOOD_IDS, type FoodName, foodName, HIGHER_FORMS, MOUSE_IDS } from '../cast';
import { foods } from './battle/foods';
import { cardInfo, modelInfo } from './battle/models';
import type { FeatureTables } from './feature';
import { PROPS } from './propIDs';
import { boundProp } from './tokens';

const { COIN, MONEY, INSURANCE } = COST_TYPE;
const { UN_BIND, BIND_ED } = ITEM_BIND_STATUS;

const byKey = <T>(rows: T[], key: (row: T) => string): Record<string, T> =>
  Object.fromEntries(rows.map((row) => [key(row), row]));
const tableOf = <T>(keys: readonly (string | number)[], record: (key: number) => T): Record<string, T> =>
  Object.fromEntries(keys.map((key) => [key, record(Number(key))]));
const starLevels = Array.from({ length: CARD_MAX_LEVEL }, (_, star) => star);

/** Chances are in hundredths of a percent: certain at first, 2 % for the last star before anything helps. */
const baseChance = (star: number) =>
  Math.max(200, Math.round((10000 * (CARD_MAX_LEVEL - star) ** 2) / CARD_MAX_LEVEL ** 2));
const WEIGHTS = [1, 2, 3];
/** How many stars a material may have above the card that it raises. */
export const MATERIAL_LEAD = 1;

const cardUpgradeRule: Record<number, CardUpgradeRule> = tableOf(starLevels, (star) => ({
  distProbability: { [COST_TYPE.COIN]: baseChance(star), [COST_TYPE.MONEY]: 500, [COST_TYPE.INSURANCE]: 800 },
  distCostCurrency: {
    [COST_TYPE.COIN]: 200 * (star + 1),
    [COST_TYPE.MONEY]: 5 * (star + 1),
    [COST_TYPE.INSURANCE]: 3 * (star + 1),
  },
  // The more valuable a material is, and the more stars it has, the more it adds to the chance.
  arrWeightLevel: Array.from({ length: star + MATERIAL_LEAD + 1 }, (_, level) => level).flatMap((level) =>
    WEIGHTS.map((weightId) => ({
      level,
      weightId,
      probability: Math.min(10000, Math.round(baseChance(star) * 0.5 * weightId * (1 + level / 20))),
    })),
  ),
  protectPropCount: 1 + Math.floor(star / 6),
  protectPropID: PROPS.charm,
  protectBindID: PROPS.boundCharm,
}));

/** A card that is only made as a material for others. It counts as the most valuable one. */
export const GLUTTON = SingleCardID.SINGLE_ZONG_ZI;

const cardUpgradeWeight: Record<string, { weightId: number }> = Object.fromEntries([
  ...foods.flatMap(({ card }) => (card ? [[card.modelID, { weightId: Math.min(card.weightId, WEIGHTS.length) }]] : [])),
  ...Object.values(MOUSE_IDS).map((modelID) => [modelID, { weightId: 2 }]),
  [GLUTTON, { weightId: WEIGHTS.length }],
]);

/** What a better chance costs in ingots or diamonds. Repeated failures make it cheaper. */
const cardUpgradeInsurance: Record<number, CardUpgradeInsurance> = tableOf(starLevels, (star) => ({
  beginInsurance: 10 * (star + 1),
  arrInsuranceCounts: [
    { index: 3, changeInsurance: 7 * (star + 1) },
    { index: 6, changeInsurance: 4 * (star + 1) },
  ],
}));

/** Each form but the last has a rule. Ingots make up for all that the chance lacks. */
const cardTransferRule: Record<string, CardTransferRule> = {};
for (const base of new Set(HIGHER_FORMS.map((form) => form.base))) {
  const line = [FOOD_IDS[base], ...HIGHER_FORMS.filter((form) => form.base === base).map(({ modelID }) => modelID)];
  line.slice(0, -1).forEach((modelID, grade) => {
    const chance = 4000 - 1000 * grade;
    cardTransferRule[modelID] = {
      level: 9 + 2 * grade,
      distCostCurrency: { [COIN]: 20000 * (grade + 1), [MONEY]: 200 * (grade + 1), [INSURANCE]: 80 * (grade + 1) },
      distProbability: { [COIN]: chance, [MONEY]: 10000 - chance, [INSURANCE]: 5000 },
      arrTransCardIDList: line,
      arrTransPropIDList: [PROPS.transfer],
    };
  });
}

/** The client knows these ids, and picks among them by itself. */
export const CLOVERS = [
  { bind: UN_BIND, ids: [PROPS.clover, PROPS.goldClover, '0x12320030', '0x12320040', '0x12320090'] },
  { bind: BIND_ED, ids: ['0x12320050', '0x12320060', '0x12320070', '0x12320080', '0x123200a0'] },
].flatMap(({ bind, ids }) =>
  ids.map((propID, i) => ({ propID, bind, level: i + 1, ratio: 1.5 + i / 2, distCostCurrency: {} })),
);

/** All spices but the star anise, which is among the common props. */
export const SPICES = [
  { propID: '0x12500020', name: '桂皮', level: 2 },
  { propID: '0x12500030', name: '花椒', level: 3 },
];

/** All recipes but that of the soup dumpling, which is among the common props. */
export const FORMULAS = (['stove', 'mooncake', 'ice', 'zongzi', 'egg', 'tofu', 'bun'] satisfies FoodName[]).map(
  (food, i) => ({
    food,
    propID: `0x122000${i + 2}0`,
  }),
);

const MATERIALS = [PROPS.flour, PROPS.jujube, PROPS.thimble];

const makingRules = [{ food: 'xiaolong' as const, propID: PROPS.recipe }, ...FORMULAS].map(
  ({ food, propID }, i): CardComposeRule => ({
    cardID: FOOD_IDS[food],
    formulaID: propID,
    arrMaterialInfoList: MATERIALS.slice(0, i < 3 ? 2 : 3).map((material) => ({ propID: material, propCount: 1 })),
    distCostCurrency: { [COIN]: 500 + 100 * i },
    probability: 10000,
  }),
);

const TOP_LEVEL = 10;
const levelCost = (minLevel: number, maxLevel: number, value: number, ...arrMaterialCountList: number[]) => ({
  minLevel,
  maxLevel,
  arrCostCurrencyList: [{ value }],
  arrMaterialCountList,
});

/** A level adds a twentieth to the attack, so only foods that attack have levels. The first is within a beginner's reach. */
const levelInfos = foods
  .flatMap(({ card, star }) =>
    card && card.cardId === card.baseCardId && star && card.upgradeType === CARD_UPGRADE_TYPE.ATTACK_POWER
      ? [star]
      : [],
  )
  .map(
    ({ modelID, arrStarValues }, i): CardLevelUpInfo => ({
      modelID,
      order: i + 1,
      limitLevel: TOP_LEVEL,
      arrLevelValueList: Array.from({ length: TOP_LEVEL + 1 }, (_, level) => level * Math.ceil(arrStarValues[0]! / 20)),
      arrMaterialInfoList: MATERIALS.slice(0, 1 + (i % 3)).map((propID) => ({ propID })),
      arrCardLevelUpCostInfoList: [
        levelCost(0, 1, 300, 1, 1, 1),
        levelCost(2, 4, 1000, 5, 2, 2),
        levelCost(5, TOP_LEVEL, 2500, 12, 5, 5),
      ],
    }),
  );

const cardInheritAttrRule: Record<number, CardInheritAttrRule> = tableOf(starLevels, (star) => ({
  arrBackMaterials: [{ propID: PROPS.spice, propCount: 1 + star }],
}));

const mouseUpgradeRule: Record<string, MouseUpgradeRule[]> = Object.fromEntries(
  Object.values(MOUSE_IDS).map((modelID) => [
    modelID,
    starLevels.map((level) => ({
      level: level + 1,
      distProbability: { [COST_TYPE.CHEESE]: baseChance(level) },
      distCostCurrency: { [COST_TYPE.CHEESE]: 10 * (level + 1) },
    })),
  ]),
);

const props = [
  ...CLOVERS.filter(({ propID }) => propID !== PROPS.clover && propID !== PROPS.goldClover).map(
    ({ propID, level, bind, ratio }) =>
      boundProp(
        propID,
        `${level}级四叶草${bind ? '（绑定）' : ''}`,
        `强化时放上它，成功率变为${ratio}倍。`,
        level,
        PROP_SUBTYPE.CLOVER,
      ),
  ),
  ...SPICES.map(({ propID, name, level }) =>
    boundProp(propID, name, `制作卡牌时放五份，出锅就是${level}星。`, level, PROP_SUBTYPE.SPICE),
  ),
  ...FORMULAS.map(({ propID, food }) => ({
    ...boundProp(propID, `${foodName(food)}配方`, `照着做，就能多一张${foodName(food)}。`, 2, MATERIAL_SUBTYPE.FORMULA),
    propType: PROP_TYPE.MATERIAL,
    trade: TRADE_TYPE.TRADABLE,
  })),
];

const spices = [{ propID: PROPS.spice, level: 1 }, ...SPICES].map(({ propID, level }) => ({
  propID,
  level,
  propCount: 5,
  bind: UN_BIND,
  distCostCurrency: { [COIN]: 200 * level },
}));

/** Thimbles buy formulas. */
const exchanges = props
  .filter(({ propType }) => propType === PROP_TYPE.MATERIAL)
  .map(({ propID, propName }) => ({ propID, propName, costPropID: PROPS.thimble, costCount: 4, maxCount: 20 }));

const byProp = <T extends { propID: string }>(rows: T[]) => byKey(rows, ({ propID }) => propID);

export default {
  modelInfos: {
    [GLUTTON]: modelInfo(GLUTTON, MODEL_TYPE.CARD, '吃货饭团', { modelDesc: '不上战场，当副卡正合适。' }),
  },
  cardInfos: { [GLUTTON]: cardInfo(GLUTTON, MODEL_TYPE.CARD, { battleCardType: BATTLE_CARD_TYPE.OTHER }) },
  cardUpgradeRule,
  cardUpgradeWeight,
  cardUpgradeInsurance,
  cardTransferRule,
  cardComposeRule: byKey(makingRules, ({ cardID }) => cardID),
  cardLevelUpInfos: byKey(levelInfos, ({ modelID }) => modelID),
  cardInheritAttrRule,
  mouseUpgradeRule,
  propInfos: byProp(props),
  assistantInfos: byProp(CLOVERS),
  spiceInfos: byProp(spices),
  materialExchanges: byProp(exchanges),
} satisfies FeatureTables;
