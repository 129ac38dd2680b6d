/** The dishes: which cards they strengthen, and what it takes to learn and improve them. */
import type { CookeryAttr, CookeryInfo } from '../../src/config/records/cookery';
import type { PropInfo } from '../../src/config/records/prop';
import {
  BATTLE_ATTR_ADD_TYPE,
  CARD_BATTLE_ATTR_TYPE,
  CARD_COOKER_TYPE,
  CARD_COOKERY_MAX_LEVEL,
  COST_TYPE,
  PROP_SUBTYPE,
  PROP_TYPE,
  TRADE_TYPE,
} from '../../src/define';
import { FOOD_IDS, type FoodName, foodName, HIGHER_FORMS } from '../cast';
import type { FeatureTables } from './feature';
import { PROPS } from './propIDs';

const { INCREASE_ATTACK: ATTACK, INCREASE_STRENGTH: STRENGTH, COOLING_TIME: COOLING } = CARD_COOKER_TYPE;
/**
 * The way of adding decides the unit of `add`. As a share, 200 stands for 2 percent; as an amount
 * of cooling time, 6 frames stand for 0.4 seconds, which is 15 frames a second. Whoever changes a
 * course's way or its `add` must change `real` to match.
 */
const { ATTR_ADD_TYPE_1: MORE_BY_SHARE, ATTR_ADD_TYPE_4: LESS_BY_AMOUNT } = BATTLE_ATTR_ADD_TYPE;
const { ATTACK1, HP1, COOLING_TIME } = CARD_BATTLE_ATTR_TYPE;

/** What each level adds: `add` in hundredths of a percent or in frames, `real` in percent or seconds. */
const COURSES = {
  [ATTACK]: {
    tab: '热炒',
    effect: '攻击提高',
    attrType: ATTACK1,
    addType: MORE_BY_SHARE,
    add: 200,
    real: 2,
    material: PROPS.jujube,
  },
  [STRENGTH]: {
    tab: '主食',
    effect: '生命提高',
    attrType: HP1,
    addType: MORE_BY_SHARE,
    add: 400,
    real: 4,
    material: PROPS.flour,
  },
  [COOLING]: {
    tab: '汤饮',
    effect: '冷却缩短',
    attrType: COOLING_TIME,
    addType: LESS_BY_AMOUNT,
    add: 6,
    real: 0.4,
    material: PROPS.spice,
  },
};

/**
 * The guests are both the cards that a dish strengthens and those needed to learn it, so adding
 * one changes both rules. Their order is the order of the names in the description.
 */
type Dish = [course: keyof typeof COURSES, name: string, desc: string, ...guests: FoodName[]];

/** To learn a dish, the player must have collected the cards that it strengthens. */
const MENU = {
  pepperPork: [ATTACK, '青椒小炒', '锅气十足，吃完抡勺更有劲。', 'zongzi', 'bun'],
  hawthornRibs: [ATTACK, '山楂排骨', '酸甜开胃，肉丸打得又狠又准。', 'xiaolong', 'egg'],
  tomatoEggs: [ATTACK, '番茄炒蛋', '人人会做，做好的不多。', 'egg', 'tangyuan', 'ice'],
  prawns: [ATTACK, '油焖大虾', '红亮亮的一盘，哨兵看了都精神。', 'shrimp'],
  mapoTofu: [ATTACK, '麻婆豆腐', '又麻又烫，隔着三格都呛鼻子。', 'tofu', 'hotpot'],
  chestnutChicken: [ATTACK, '板栗烧鸡', '栗子烧得透，炸起来才响。', 'chestnut', 'flourBag'],
  braisedPork: [ATTACK, '红烧肉', '多放两颗八角，小火慢慢来。', 'anise', 'zongzi'],
  greens: [ATTACK, '蒜蓉青菜', '大火快炒，脆生生的。', 'ice', 'shrimp'],
  fish: [ATTACK, '糖醋鱼', '灶台猫盯了它一整天。', 'noodle', 'chestnut'],
  lotus: [ATTACK, '桂花糖藕', '心眼多，打得也巧。', 'tangyuan', 'anise', 'bun', 'xiaolong'],
  friedRice: [STRENGTH, '黄金炒饭', '一碗下肚，城墙厚三分。', 'mooncake', 'steamer'],
  noodles: [STRENGTH, '阳春面', '清清爽爽，最是顶饱。', 'stove', 'saucer', 'wonton'],
  plumJuice: [COOLING, '酸梅汤', '喝一口，歇得比谁都快。', 'chestnut', 'noodle', 'mooncake'],
} satisfies Record<string, Dish>;

/**
 * `satisfies` checks the rows yet keeps the literal keys, so a misspelt dish in another table
 * fails to compile.
 */
export type DishName = keyof typeof MENU;
/**
 * The order of the menu decides the IDs below. New dishes belong at the end: one put in between
 * would shift the IDs of all that follow it.
 */
export const DISH_NAMES = Object.keys(MENU) as DishName[];

/**
 * Counts from 1 and writes three hexadecimal digits. `lotus` is tenth, so its serial is 00a, its
 * dish ID 0x160000a0 and its formula ID 0x12b000a0.
 */
const serial = (dish: DishName) => (DISH_NAMES.indexOf(dish) + 1).toString(16).padStart(3, '0');
export const dishID = (dish: DishName) => `0x1600${serial(dish)}0`;
export const formulaID = (dish: DishName) => `0x12b0${serial(dish)}0`;

/**
 * Both ends are included, hence the `+ 1`. The attributes need the row for level 0, which adds
 * nothing; the upgrade costs leave it out.
 */
const levels = Array.from({ length: CARD_COOKERY_MAX_LEVEL + 1 }, (_, level) => level);
/**
 * Higher forms have model IDs of their own, so a dish has to list them beside the base card. A
 * food without any yields an empty list.
 */
const formsOf = (food: FoodName) => HIGHER_FORMS.filter(({ base }) => base === food).map(({ modelID }) => modelID);
/**
 * Makes one row for each dish and files it under its dish ID, unless another key is passed.
 */
const byDish = <T>(row: (dish: Dish, name: DishName) => T, key = dishID): Record<string, T> =>
  Object.fromEntries(DISH_NAMES.map((name) => [key(name), row(MENU[name], name)]));

const cookeryInfos = byDish(
  ([cookeryType, name, desc], dish): CookeryInfo => ({
    cookeryID: dishID(dish),
    cookeryType,
    name,
    desc: `配方是收集册的奖励。\n${desc}`,
    formulaID: formulaID(dish),
    distCostCurrency: { [COST_TYPE.MONEY]: 300 },
  }),
);

const cookeryAttrs = byDish(([course, , , ...guests]): CookeryAttr => {
  const { effect, attrType, addType, add, real } = COURSES[course];
  // Both values grow in step with the level: at level 3 an attack dish has `add` 600 and `real` 6.
  // The rounding to one decimal removes floating point noise, as 0.4 * 3 gives 1.2000000000000002.
  return {
    attrType,
    addType,
    desc: `${guests.map(foodName).join('、')}${effect}`,
    arrAttrCardList: guests.flatMap((food) => [FOOD_IDS[food], ...formsOf(food)]),
    arrAttrValues: levels.map((level) => ({ level, add: add * level, real: Number((real * level).toFixed(1)) })),
  };
});

/**
 * These are keyed by formula ID, not dish ID, since awards and `cookeryInfos` refer to the prop by
 * that ID.
 */
const propInfos = byDish(
  ([, name], dish): PropInfo => ({
    propID: formulaID(dish),
    icon: formulaID(dish),
    propName: `${name}配方`,
    propDesc: `在食神谱里照着它做，就能学会${name}。`,
    propType: PROP_TYPE.PROP,
    subType: PROP_SUBTYPE.GOD_FOOD,
    grade: 2,
    trade: TRADE_TYPE.NON_TRADABLE,
  }),
  formulaID,
);

/**
 * Learning asks for the base form of each guest with `star` 3. An upgrade's material depends on
 * the course and its count on the level: 2 for level 1, 4 for level 2, so 6 in all to get from 0
 * to 2.
 */
export default {
  cookeryInfos,
  cookeryAttrs,
  cookeryComposeRule: byDish(([, , , ...guests]) => guests.map((food) => ({ modelID: FOOD_IDS[food], star: 3 }))),
  cookeryUpgradeRule: byDish(([course]) => ({
    // Some servers let a dish begin at level 0.
    arrUpgradeMaterialList: levels
      .slice(1)
      .map((level) => ({ level, propID: COURSES[course].material, propCount: 2 * level })),
  })),
  propInfos,
  label: {
    cookery: ([ATTACK, STRENGTH, COOLING] as const).map((course, menuIndex) => ({
      menuIndex,
      menuLabel: COURSES[course].tab,
      distMenuVerifyType: { [menuIndex]: course },
    })),
  },
} satisfies FeatureTables;
