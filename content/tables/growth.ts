/** The talents of cards. */
import type { PropsInheritAttrRule, RandAttr, RandAttrRule } from '../../src/config/records/card';
import type { PropInfo } from '../../src/config/records/prop';
import { CARD_RAND_ATTR, PROP_SUBTYPE, PROP_TYPE, RAND_ATTR_TYPE, TRADE_TYPE } from '../../src/define';
import { foodName } from '../cast';
import { HELPER_CARD } from './battle/foods/food';
import { type FeatureTables, numbered } from './feature';
import { talentID } from './propIDs';

/**
 * Builds the tables for the talents that cards can learn, all from the one list TALENTS. From it
 * come the lookup by talent, the rules for drawing one for each kind of card, and a prop for each
 * level, so a talent added to the list reaches all of these tables. A level's number is its place
 * in the list of value pairs plus one, which makes the order of those pairs part of the data.
 */
const { ATTACK_CARD, DEFENSE_CARD, PRODUCTION_CARD, BOMB_CARD } = RAND_ATTR_TYPE;
const EVERY_CARD = [ATTACK_CARD, DEFENSE_CARD, PRODUCTION_CARD, BOMB_CARD, HELPER_CARD];
/** Foods that neither fight nor are bitten can only use one talent. */
export const TALENT_TERMS = `卡牌到7星开启第一个天赋，到11星开启第二个。${foodName('lemon')}和${foodName('ricecake')}只有一个，老鼠卡没有。`;

const talent = (
  attrId: CARD_RAND_ATTR,
  name: string,
  desc: string,
  arrRandAttrTypes: number[],
  levels: [value1: number, value2: number][],
): RandAttr => ({
  attrId,
  name,
  desc,
  arrRandAttrTypes,
  arrAttrLevelList: levels.map(([value1, value2], i) => ({ attrLevel: i + 1, value1, value2 })),
});
/** In the descriptions, $1 and $2 stand for the two values of a level. */
const TALENTS = [
  talent(CARD_RAND_ATTR.COST, '精打细算', '$1%机会少花$2%火苗', EVERY_CARD, [
    [20, 20],
    [30, 25],
    [40, 30],
  ]),
  talent(
    CARD_RAND_ATTR.ATTACK_ADD,
    '真材实料',
    '攻击提高$1%',
    [ATTACK_CARD, BOMB_CARD],
    [
      [5, 5],
      [10, 10],
      [18, 18],
    ],
  ),
  talent(
    CARD_RAND_ATTR.BULLET_DOUBLE,
    '买一送一',
    '$1%机会一次打出两发，每发少$2%攻击',
    [ATTACK_CARD],
    [
      [10, 30],
      [15, 25],
      [20, 20],
    ],
  ),
  talent(
    CARD_RAND_ATTR.HP_INCREASE,
    '皮糙肉厚',
    '生命提高$1%',
    [DEFENSE_CARD, PRODUCTION_CARD],
    [
      [10, 0],
      [20, 0],
      [35, 0],
    ],
  ),
  talent(
    CARD_RAND_ATTR.HURT_DECREASE,
    '外酥里嫩',
    '被咬时$1%机会少受$2%伤害',
    [DEFENSE_CARD],
    [
      [20, 30],
      [30, 40],
      [40, 50],
    ],
  ),
  talent(
    CARD_RAND_ATTR.FIRE_DOUBLE,
    '火上浇油',
    '$1%机会多冒一朵火苗',
    [PRODUCTION_CARD],
    [
      [8, 0],
      [14, 0],
      [20, 0],
    ],
  ),
];
/**
 * Keyed by attrId, so two talents with the same id would leave just the later one here.
 */
const randAttrs: Record<number, RandAttr> = Object.fromEntries(TALENTS.map((attr) => [attr.attrId, attr]));

/**
 * One weight for each level, in level order. The list has to be as long as a talent's list of
 * levels: a fourth level would get its prop, but no rule here.
 */
const LEVEL_WEIGHTS = [70, 25, 5];
/**
 * Weights add up to 100 within one talent, not within a kind of card. An attack card matches three
 * talents and gets nine rows with a total of 300; a helper card matches just the first talent and
 * gets three rows.
 */
const randAttrRules: Record<number, RandAttrRule[]> = Object.fromEntries(
  EVERY_CARD.map((type) => [
    type,
    TALENTS.filter(({ arrRandAttrTypes }) => arrRandAttrTypes.includes(type)).flatMap(({ attrId }) =>
      LEVEL_WEIGHTS.map((probability, i) => ({ attrPos: 0, attrId, attrLevel: i + 1, probability })),
    ),
  ]),
);

// Every level of a talent is also a prop, whose picture the talent's cell shows.
const propsInheritAttr: Record<string, PropsInheritAttrRule> = {};
const propInfos: Record<string, PropInfo> = {};
for (const { attrId, name, arrAttrLevelList } of TALENTS) {
  for (const { attrLevel } of arrAttrLevelList) {
    // The same id serves as key, propID and icon. It has to differ for every pair of talent and
    // level, or a later prop would replace an earlier one.
    const propID = talentID(attrId, attrLevel);
    propsInheritAttr[propID] = { propID, attrId, attrLevel };
    propInfos[propID] = {
      propID,
      icon: propID,
      propName: `${attrLevel}级${name}`,
      propDesc: '卡牌强化到7星和11星时，有机会学会它。',
      propType: PROP_TYPE.PROP,
      subType: PROP_SUBTYPE.TALENT_ITEM,
      grade: attrLevel,
      trade: TRADE_TYPE.NON_TRADABLE,
    };
  }
}

export default {
  randAttrs,
  randAttrRules,
  propsInheritAttr,
  propInfos,
  labels: {
    ...numbered('trans_desc_', { 0: '初始', 1: '一转', 2: '二转', 3: '三转' }),
    card_lock: '已锁定',
    card_un_lock: '已解锁',
    card_attr_lock: '尚未拥有',
    card_fresh_attr: '天赋保鲜',
    card_fresh_attr_tip: '请先选好保鲜材料',
    card_fresh_attr_success: '保鲜成功',
    card_attr_type_tip: TALENT_TERMS,
  },
} satisfies FeatureTables;
