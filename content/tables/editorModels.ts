/** The menu of the editor's model list: an entry for each type of model, and below it the classes of that type. */
import { CARD_BASE_TYPE, DIST_CARD_BASE_TYPE, EQUIP_POS_TYPE, MODEL_TYPE } from '../../src/define';
import type { FeatureTables } from './feature';
import { unfolding } from './menus';

type Class = [label: string, filter: number | number[]];

/**
 * The model type is both the menu's number and the key of each filter below it. The two have to
 * stay equal, because a sub-entry's filter is stored under the number of its menu.
 */
const modelType = (type: MODEL_TYPE, label: string, ...classes: Class[]) =>
  unfolding(
    type,
    label,
    1,
    ...classes.map(([name, filter]): [string, Record<number, unknown>] => [name, { [type]: filter }]),
  );

const { PRODUCTION, LINEAR_ATTACK, THROW_ATTACK, EXPLOSIVE_ATTACK, SPECIAL_ATTACK } = CARD_BASE_TYPE;
const { DEFENSIVE, AUXILIARY, COLLISION_ATTACK, COLLECTION } = CARD_BASE_TYPE;
const { MAIN_WEAPON, SUB_WEAPON, SUPER_WEAPON, COSTUME, WING, NECKLACE, BADGE, RING, TITLE, VIP } = EQUIP_POS_TYPE;

/**
 * Labels come from `DIST_CARD_BASE_TYPE`, so a type passed here needs a name there; the `!` would
 * let a missing one through as an undefined label.
 */
const classes = (...types: CARD_BASE_TYPE[]) => types.map((type): Class => [DIST_CARD_BASE_TYPE[type]!, type]);
/** Where a new model is found until it has a card. */
const UNCLASSED: Class = ['未分类', CARD_BASE_TYPE.NONE];
const ALL: Class = ['全部', 0];

/**
 * The classes of cards are listed by hand, while the mice take all keys of `DIST_CARD_BASE_TYPE`,
 * turned back from strings into numbers. A class added to that table reaches the mice by itself
 * but needs an entry here to show among the cards.
 */
const model = [
  modelType(
    MODEL_TYPE.CARD,
    '美食',
    ...classes(PRODUCTION, LINEAR_ATTACK, THROW_ATTACK, EXPLOSIVE_ATTACK, SPECIAL_ATTACK, DEFENSIVE, AUXILIARY),
    ['其他', [COLLISION_ATTACK, COLLECTION]],
    UNCLASSED,
  ),
  modelType(MODEL_TYPE.ENEMY, '老鼠', ['全部', Object.keys(DIST_CARD_BASE_TYPE).map(Number)], UNCLASSED),
  modelType(MODEL_TYPE.BULLET, '子弹', ALL),
  modelType(MODEL_TYPE.FIRE, '火苗', ALL),
  modelType(MODEL_TYPE.SPECIAL, '特殊', ALL),
  modelType(
    MODEL_TYPE.EQUIP,
    '装备',
    ['主武器', MAIN_WEAPON],
    ['副武器', SUB_WEAPON],
    ['超级武器', SUPER_WEAPON],
    ['时装', COSTUME],
    ['饰品', [WING, NECKLACE, BADGE, RING, TITLE, VIP]],
  ),
  modelType(MODEL_TYPE.SKILL, '技能', ALL),
  modelType(MODEL_TYPE.GRID, '地形', ALL),
];

export default { label: { model } } satisfies FeatureTables;
