/** What the editor offers for a map's cells and waves. A sub-entry's filter stands under the number of its menu. */
import { BATTLE_CARD_TYPE, CARD_BASE_TYPE, MODEL_TYPE } from '../../src/define';
import type { FeatureTables } from './feature';
import { cardClass, cardClasses, unfolding } from './menus';

const CLASSES = [...cardClasses, CARD_BASE_TYPE.EXPLOSIVE_ATTACK, CARD_BASE_TYPE.COLLISION_ATTACK];

const mice = (menuIndex: number) =>
  unfolding(
    menuIndex,
    '老鼠',
    1,
    ['小兵', { [menuIndex]: [BATTLE_CARD_TYPE.ENEMY] }],
    ['BOSS', { [menuIndex]: [BATTLE_CARD_TYPE.BOSS] }],
    // A new mouse has no type before its author chooses one.
    ['其他', { [menuIndex]: [BATTLE_CARD_TYPE.OTHER, BATTLE_CARD_TYPE.NONE] }],
  );

export default {
  label: {
    enemy: [mice(1)],
    edit_entity: [unfolding(MODEL_TYPE.CARD, '美食', 1, ...CLASSES.map(cardClass)), mice(MODEL_TYPE.ENEMY)],
  },
} satisfies FeatureTables;
