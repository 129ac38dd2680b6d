/** The rules by which a battle plays itself. */
import type { BattleAIScript } from '../../src/config/records/chapter';
import { BATTLE_AI_SCRIPT_NAME, BATTLE_AI_SCRIPT_TYPE, BATTLE_CARD_TYPE, MAP_GRID_STATUS } from '../../src/define';
import type { FeatureTables } from './feature';

const { CARD_AI_TYPE, ENEMY_AI_TYPE, MAP_AI_TYPE } = BATTLE_AI_SCRIPT_TYPE;
const Name = BATTLE_AI_SCRIPT_NAME;
const T = BATTLE_CARD_TYPE;

/** Keeps up to so many cards of a kind on the field, in a span of columns. */
const place = (
  battleCardType: BATTLE_CARD_TYPE,
  priority: number,
  minColumn: number,
  maxColumn: number,
  maxCardCount: number,
): BattleAIScript => ({
  battleAIScriptType: CARD_AI_TYPE,
  taskScriptName: Name.CheckPutCardOnMapGrid,
  battleCardType,
  priority,
  minColumn,
  maxColumn,
  maxCardCount,
});

const battleAIScript: BattleAIScript[] = [
  place(T.PRODUCTION_FIRE, 900, 1, 1, 5),
  place(T.SHOOTING_COMMON, 800, 2, 3, 10),
  place(T.SHOOTING_ICE, 700, 2, 4, 5),
  place(T.THROWING_COMMON, 600, 3, 4, 10),
  place(T.SPECIAL_SHOOTING_COMMON, 500, 4, 5, 3),
  place(T.DEFENSIVE_BREAD, 400, 6, 6, 6),
  place(T.AUXILIARY_TYPE, 300, 3, 4, 2),
  {
    battleAIScriptType: CARD_AI_TYPE,
    taskScriptName: Name.CheckEndColumnUseCardOnMapGrid,
    battleCardType: T.RANGE_BOMB,
    priority: 200,
    maxColumn: 3,
  },
  { battleAIScriptType: ENEMY_AI_TYPE, taskScriptName: Name.CheckEnemyColumn, column: 4 },
  {
    battleAIScriptType: MAP_AI_TYPE,
    taskScriptName: Name.CheckMapGridType,
    putBattleCardType: T.IN_WATER,
    gridType: MAP_GRID_STATUS.WATER,
    minColumn: 1,
    maxColumn: 5,
    considerCount: 2,
    currentConsider: 0,
  },
];

export default { battleAIScript } satisfies FeatureTables;
