/** The skills that foods train, and the books that teach them. */
import type { CardBattleValues, CardSkillAttr, TrainInfo, TrainSkillLevel } from '../../src/config/records/card';
import type { PropInfo } from '../../src/config/records/prop';
import {
  CARD_SKILL_MAX_LEVEL,
  CARD_SKILL_TYPE,
  CARD_TRAIN_TYPE,
  PROP_SUBTYPE,
  PROP_TYPE,
  TRADE_TYPE,
} from '../../src/define';
import { FOOD_IDS, type FoodName, HIGHER_FORMS } from '../cast';
import { foods } from './battle/foods';
import type { FeatureTables } from './feature';
import { PROPS } from './propIDs';

/** `top` is the factor by which the highest level multiplies the card's own value. */
const SKILLS = {
  speed: { skillType: CARD_SKILL_TYPE.ATTACK_SPEED, skillDesc: '攻击间隔', field: 'defaultTime1', top: 0.66 },
  cooling: { skillType: CARD_SKILL_TYPE.COOLING, skillDesc: '冷却时间', field: 'coolingTime', top: 0.6 },
  yield: { skillType: CARD_SKILL_TYPE.HIGH_PRODUCTION, skillDesc: '火苗产量', field: 'defaultAttack1', top: 1.8 },
} satisfies Record<string, { field: keyof CardBattleValues } & Record<string, unknown>>;

/**
 * The order of `pupils` matters, as it becomes the `order` of the cards in the list of this
 * training.
 */
type School = { propID: string; name: string; about: string; pupils: Partial<Record<FoodName, keyof typeof SKILLS>> };

/** Each kind of training has a book of its own. A general book works for all cards, but gives half of the points. */
export const SCHOOLS: Record<number, School> = {
  [CARD_TRAIN_TYPE.LINE]: {
    propID: '0x12600020',
    name: '准头要诀',
    about: '直线攻击',
    pupils: { xiaolong: 'speed', ice: 'speed', egg: 'speed', tangyuan: 'speed', anise: 'speed', shrimp: 'speed' },
  },
  [CARD_TRAIN_TYPE.THROW]: {
    propID: '0x12600030',
    name: '颠勺心法',
    about: '投掷和爆炸',
    pupils: { zongzi: 'speed', bun: 'speed', chestnut: 'cooling', noodle: 'cooling' },
  },
  [CARD_TRAIN_TYPE.AUXILIARY]: {
    propID: '0x12600040',
    name: '帮厨守则',
    about: '生火和防守',
    pupils: { stove: 'cooling', pepper: 'yield', mooncake: 'cooling', steamer: 'cooling', teapot: 'cooling' },
  },
};
/**
 * What a school's own book gives. It also appears in the book's description, so text and value
 * change together.
 */
const BOOK_POINTS = 100;

/**
 * Works out the value of a skill at each level from the food's own battle value, so a change to
 * the food carries over to its training.
 */
function skillOf(food: FoodName, wanted: keyof typeof SKILLS): CardSkillAttr {
  // A skill's value replaces the card's own, so a pace that fits the first form would slow its higher forms down.
  const hasForms = HIGHER_FORMS.some(({ base }) => base === food);
  const { field, top, ...skill } = SKILLS[hasForms ? 'cooling' : wanted];
  // Throws while loading if the food has no entry in `foods` or its entry has no card, so each
  // pupil needs both.
  const own = foods.find(({ info }) => info.modelID === FOOD_IDS[food])!.card![field];
  // Goes in a straight line from the card's own value at level 0 to `top` times that value at the
  // highest level. With a value of 1000 and a `top` of 0.6 that is 1000 at the start, 800 halfway
  // and 600 at the end. Small values can round to the same number on neighbouring levels.
  const valueAt = (level: number) => Math.round(own * (1 + ((top - 1) * level) / CARD_SKILL_MAX_LEVEL));
  // One entry more than there are levels, so that the index is the level and index 0 holds the
  // untrained value.
  const arrSkillAttrValues = Array.from({ length: CARD_SKILL_MAX_LEVEL + 1 }, (_, level) => valueAt(level));
  return { modelID: FOOD_IDS[food], ...skill, arrSkillAttrValues };
}

/**
 * Starts at level 1, unlike the skill values. The points rise by 100 a level: level 3 has 300, as
 * much as three of a school's own books or six general ones give. Only the last level has a time
 * and experience.
 */
const LEVELS: TrainSkillLevel[] = Array.from({ length: CARD_SKILL_MAX_LEVEL }, (_, i) => ({
  level: i + 1,
  skillPoint: 100 * (i + 1),
  ...(i + 1 === CARD_SKILL_MAX_LEVEL ? { time: 30, exp: 500 } : { time: 0, exp: 0 }),
}));

const cardSkillAttrs: Record<string, CardSkillAttr> = {};
const trainSkillLevels: Record<string, TrainSkillLevel[]> = {};
const trainInfos: Record<number, TrainInfo[]> = {};
const propInfos: Record<string, PropInfo> = {};

// A food should be the pupil of one school only. In a second one its later skill would replace the
// first in `cardSkillAttrs`, while both lists of trainings would still name it.
for (const [kind, { propID, name, about, pupils }] of Object.entries(SCHOOLS)) {
  const skills = Object.entries(pupils).map(([food, skill]) => skillOf(food as FoodName, skill));
  const arrSkillBookList = [
    { propID, point: BOOK_POINTS },
    { propID: PROPS.skillBook, point: BOOK_POINTS / 2 },
  ];
  for (const skill of skills) {
    cardSkillAttrs[skill.modelID] = skill;
    // All cards share this one array, so changing it for one card would change it for all.
    trainSkillLevels[skill.modelID] = LEVELS;
  }
  trainInfos[Number(kind)] = skills.map(({ modelID }, i) => ({ modelID, order: i + 1, arrSkillBookList }));
  propInfos[propID] = {
    propID,
    icon: propID,
    propName: name,
    propDesc: `写给${about}的卡牌，读一本加${BOOK_POINTS}个训练点。`,
    propType: PROP_TYPE.PROP,
    subType: PROP_SUBTYPE.SKILL_BOOK,
    grade: 3,
    trade: TRADE_TYPE.NON_TRADABLE,
  };
}

export default { cardSkillAttrs, trainSkillLevels, trainInfos, propInfos } satisfies FeatureTables;
