/** The rules by which a battle plays itself. Flames come first whatever their number says. */
import type { BattleAIScript } from '../../src/config/records/chapter';
import { BATTLE_AI_SCRIPT_NAME, BATTLE_AI_SCRIPT_TYPE, BATTLE_CARD_TYPE, MAP_GRID_STATUS } from '../../src/define';
import { MOUSE_IDS, type MouseName } from '../cast';
import type { FeatureTables } from './feature';

const { CARD_AI_TYPE, ENEMY_AI_TYPE, MAP_AI_TYPE } = BATTLE_AI_SCRIPT_TYPE;
const Name = BATTLE_AI_SCRIPT_NAME;
const T = BATTLE_CARD_TYPE;

const forCard = (
  taskScriptName: BATTLE_AI_SCRIPT_NAME,
  battleCardType: BATTLE_CARD_TYPE,
  priority: number,
  more: Partial<BattleAIScript>,
): BattleAIScript => ({
  battleAIScriptType: CARD_AI_TYPE,
  taskScriptName,
  battleCardType,
  priority,
  ...more,
});

/** Fills a span of columns with a kind of card. */
const fill = (type: BATTLE_CARD_TYPE, priority: number, minColumn: number, maxColumn: number, maxCardCount = 99) =>
  forCard(Name.CheckPutCardOnMapGrid, type, priority, { minColumn, maxColumn, maxCardCount });

const against = (
  taskScriptName: BATTLE_AI_SCRIPT_NAME,
  mice: MouseName[],
  more: Partial<BattleAIScript>,
): BattleAIScript => ({
  battleAIScriptType: ENEMY_AI_TYPE,
  taskScriptName,
  arrEnemyIDList: mice.map((mouse) => MOUSE_IDS[mouse]),
  ...more,
});

/** Lays plates on a ground that carries nothing by itself. */
const cover = (gridType: MAP_GRID_STATUS, putBattleCardType: BATTLE_CARD_TYPE): BattleAIScript => ({
  battleAIScriptType: MAP_AI_TYPE,
  taskScriptName: Name.CheckMapGridType,
  putBattleCardType,
  gridType,
  minColumn: 1,
  maxColumn: 4,
  considerCount: 10,
  currentConsider: 0,
});

/** Two lanterns light seven lanes, if they stand in one of these pairs of rows. The first free cell counts. */
const LANTERN_CELLS = [
  [1, 4],
  [2, 5],
].flatMap((rows) => [6, 5, 7, 8, 9].flatMap((column) => rows.map((row) => ({ row, column }))));

const battleAIScript: BattleAIScript[] = [
  // Only this rule builds walls, and only right before a mouse, since the fire is needed for other cards.
  against(Name.CheckEnemyColumn, [], { column: 5 }),
  against(Name.CheckFixedEnemyUseCard, [], { putBattleCardType: T.SPECIAL_REMOVE_HOLE }),
  // It lies in wait in the lane, so it also meets those that land there or come along the water.
  against(Name.CheckFixedEnemyUseTwoCard, ['yarn', 'racer', 'umbrella', 'cork'], {
    putBattleCardType: T.BOMBING_TO_CLOSE,
  }),
  against(Name.CheckBossEnemyUseCard, [], { arrPutBattleCardTypeList: [T.RANGE_BOMB, T.LINEAR_BOMB] }),

  cover(MAP_GRID_STATUS.WATER, T.IN_WATER),
  cover(MAP_GRID_STATUS.AIR, T.ON_SKY),
  cover(MAP_GRID_STATUS.MAGMA, T.ON_SKY),

  fill(T.PRODUCTION_FIRE, 0, 1, 1),
  fill(T.SHOOTING_TRACKING, 900, 2, 4, 4),
  // A chapter's first stage ends with three full columns. The fourth takes the fire of the next ones, and leaves the
  // fifth to lights and braziers.
  fill(T.SHOOTING_COMMON, 800, 2, 5),
  fill(T.SHOOTING_ICE, 700, 3, 5, 7),
  fill(T.THROWING_COMMON, 600, 3, 5),
  fill(T.SHOOTING_EIGHT_DIRECTION, 550, 4, 6, 4),
  fill(T.SPECIAL_SHOOTING_COMMON, 500, 5, 6, 5),
  // These cards sleep by day.
  fill(T.SHOOTING_LINE3, 100, 2, 4, 4),
  // Others take the place of lanterns that mice have eaten.
  forCard(Name.CheckPutDefAirCardOnMapGrid, T.SPECIAL_LIGHT, 850, {
    arrRowColumnList: LANTERN_CELLS,
    maxCardCount: 6,
  }),
  forCard(Name.CheckPutBrazierCardOnMapGrid, T.BRAZIER, 450, { minColumn: 6, maxColumn: 6, maxCardCount: 10 }),
  fill(T.AUXILIARY_TYPE, 300, 5, 5, 2),
  forCard(Name.CheckProtectCardOnMapGrid, T.DEFENSIVE_SHIELD, 200, {
    arrBattleCardTypeList: [T.BRAZIER, T.DEFENSIVE_BREAD],
    minFireValue: 400,
    maxCardCount: 7,
  }),
];

export default { battleAIScript } satisfies FeatureTables;
