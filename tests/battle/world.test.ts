/*
 * Tests the world that battle logic stands on: the grid with its cells, fog and platforms, the
 * table of who occupies which cell, and the lists that hold the models. Grid tests build a bare
 * Ground through newGrid, while tests with models use a PlainBattle, whose grid, hash and lists
 * work on the same models. Positions are in scene units with cells 70 wide and 70 high, and
 * columns and rows count from the lower left. Additions and removals are queued until the end of a
 * frame, so list tests run frames before they look.
 */
import { describe, expect, it } from 'vitest';
import { analysesCardConfig } from '../../src/config/analysesCardConfig';
import type { CardInfo } from '../../src/config/records/card';
import type { MapEnemyInfo, MapGridInfo, MapInfo } from '../../src/config/records/chapter';
import {
  BATTLE_CARD_TYPE,
  CUSTOM_STATUS,
  MAP_GRID_STATUS,
  MAP_HASH_LAYER,
  MODEL_ATTRIBUTE,
  MODEL_ID,
  MODEL_LAYER_TYPE,
  MODEL_TYPE,
} from '../../src/define';
import type { ModelData } from '../../src/protocols/records';
import { targetAt } from '../../src/scene/battle/scenes/battleInput';
import { BATTLE_MODEL_ORDER, Ground } from '../../src/scene/battle/world/Ground';
import type { ModelLists } from '../../src/scene/battle/world/ModelLists';
import { cardData, cube, MICE, modelData, mouseData, OURS, PlainBattle } from './fixture';

/**
 * The shape and the cells need to name just what differs from a map of 7 by 10 without fog. A cell
 * is land without a model unless it says otherwise, because its own fields are spread last.
 */
function newGrid(shape: Partial<MapInfo> = {}, cells: Partial<MapGridInfo>[] = []): Ground {
  const grid = new Ground();
  const noModel = { modelID: '', level: 0 };
  const arrMapGridInfoList = cells.map((cell) => ({ mapGridType: MAP_GRID_STATUS.LAND, modelLevel: noModel, ...cell }));
  grid.initMap(
    { mapRowCount: 7, mapColumnCount: 10, smogLength: 0, ...shape } as MapInfo,
    {
      arrMapGridInfoList,
    } as MapEnemyInfo,
  );
  return grid;
}

describe('geometry', () => {
  it('takes no touch before the map is there', () => {
    const point = newGrid().getGridPos(1, 1);
    expect(targetAt(newGrid(), point)).toMatchObject({ column: 1, row: 1 });
    // A bare Ground has had no initMap, and the same point that gives cell (1, 1) on a loaded grid
    // gives null here.
    expect(targetAt(new Ground(), point)).toBeNull();
  });

  it('cuts maps to the largest grid and refuses shapes without a place on the screen', () => {
    // Eight rows are cut to seven. The ends are the last unit inside: -258 + 10 x 70 - 1 = 441 and
    // -256 + 7 x 70 - 1 = 233. The game is over one cell left of the map, at -258 - 70 = -328.
    expect(newGrid({ mapRowCount: 8 }).battleMapData).toEqual({
      homeGunCount: 0,
      mapRowCount: 7,
      mapColumnCount: 10,
      mapStartX: -258,
      mapStartY: -256,
      mapEndX: 441,
      mapEndY: 233,
      gridOriginX: -223,
      gridOriginY: -246,
      enemyStartX: 542,
      gameOverX: -328,
      playerStartX: -223,
    });
    expect(() => newGrid({ mapRowCount: 2 })).toThrow('2 rows');
  });

  // From the lower left corner: the cell under a point, and column and row as numbers that go on beyond the map.
  it.each([
    [0, 0, [-1, 0], [0, 0]],
    [-1, -1, [-1, -1], [-2, -2]],
    [69.5, 69.5, [0, 0], [0, 0]],
    [70, 70, [0, 1], [1, 1]],
    [70.5, 70.5, [1, 1], [1, 1]],
    [700, 489, [9, 6], [10, 6]],
    [701, 490, [-1, -1], [10, 7]],
  ])('finds the cell of (%d, %d)', (dx, dy, [column, row], numbers) => {
    const grid = newGrid();
    const [x, y] = [-258 + dx, -256 + dy];
    // The two ways of asking differ on borders. In getGridByPos a column owns its right edge but
    // not its left: 0 gives -1 and 70 still gives column 0. A row owns its lower edge, so 70 is
    // already row 1. The number functions don't stop at the map: at 700 the cell is column 9 but
    // the column number is 10.
    expect(grid.getGridByPos({ x, y })).toEqual({ column, row });
    expect([grid.getMapColumnByX(x), grid.getMapRowByY(y)]).toEqual(numbers);
  });

  it.each([
    [0, 10],
    [3, 7],
    [99_999_999, 0],
  ])('lets fog that is %d columns long begin at column %d', (smogLength, column) => {
    // The start is the column count less the length: 10 - 3 = 7. No fog begins at 10, one past the
    // last column, and a length beyond the map is held at 0.
    expect(newGrid({ smogLength }).smogStartColumn).toBe(column);
  });

  it('draws lower lanes and left columns in front', () => {
    // The larger number is in front: 1413 for the first row and column against 37 for row 6,
    // column 12, although the latter has the higher third value.
    expect([BATTLE_MODEL_ORDER(0, 0, 3), BATTLE_MODEL_ORDER(6, 12, 7)]).toEqual([1413, 37]);
  });

  it('lets bullets a little out of the map', () => {
    const grid = newGrid();
    const { mapEndX, mapStartY } = grid.battleMapData;
    // The margin is one cell: with mapEndX at 441, a bullet at 511 still counts as inside and one
    // at 512 does not.
    expect([70, 71].map((dx) => grid.checkBulletInMap(mapEndX + dx, mapStartY))).toEqual([true, false]);
  });
});

describe('cells', () => {
  it('hold what the map says, and nothing outside', () => {
    const skyID = '0x0000e001';
    const sky = { modelID: skyID, modelType: MODEL_TYPE.CARD, battleCardType: BATTLE_CARD_TYPE.ON_SKY };
    // The card goes into the shared config before the grid is built, because the map refers to it
    // by id alone.
    analysesCardConfig.updateCardInfo(sky as CardInfo);
    const grid = newGrid({}, [
      { column: 3, row: 1, mapGridType: MAP_GRID_STATUS.OBSTACLE },
      { column: 4, row: 2, modelLevel: { modelID: skyID, level: 0 } },
      { column: 5, row: 3, modelLevel: { modelID: skyID, level: 0, speedValue: 2, startColumn: 6, endColumn: 5 } },
      { column: 6, row: 0, mapGridType: MAP_GRID_STATUS.MAGMA, modelLevel: { modelID: skyID, level: 0 } },
      { column: 10, row: 0, mapGridType: MAP_GRID_STATUS.WATER },
    ]);
    const { OBSTACLE, AIR, MAGMA, OUT, LAND } = MAP_GRID_STATUS;
    const cells = [
      [3, 1],
      [4, 2],
      [5, 3],
      [6, 3],
      [7, 3],
      [6, 0],
      [10, 0],
      [-1, 0],
    ] as const;
    // A sky model turns land into air, but magma stays magma. The moving one opens its whole span,
    // columns 5 to 6 of row 3, though the span is given from the larger column to the smaller;
    // column 7 remains land. The water in column 10 lies outside a map of ten columns and is
    // dropped.
    expect(cells.map(([column, row]) => grid.getMapGridStatus(column, row))).toEqual([
      OBSTACLE,
      AIR,
      AIR,
      AIR,
      LAND,
      MAGMA,
      OUT,
      OUT,
    ]);
    // Of the three rows with a sky model, just the one whose model has a speed and a span is
    // listed.
    expect({ obstacle: grid.getMapGridObstacleAi(3, 1), skyRows: grid.arrSkyRowList }).toEqual({
      obstacle: OBSTACLE,
      skyRows: [3],
    });
  });

  it('lie under platforms, whose way is closed to the automatic battle', () => {
    const moveGridInfo = { startRow: 1, startColumn: 2, endRow: 1, endColumn: 5, intervalTime: 30, speedValue: 5 };
    const grid = newGrid({}, [{ column: 2, row: 1, moveGridInfo } as Partial<MapGridInfo>]);
    const [platform] = grid.arrMoveGridDataList;
    // From column 2 to 5 are 3 x 70 = 210 units, and at a speed of 5 that takes 42 frames.
    expect(platform).toMatchObject({ id: '1-2', distanceX: 210, distanceY: 0, moveTime: 42, direction: 1 });
    // The whole way is marked, end cells included, and not just the cell where the platform stands
    // now.
    expect([1, 2, 5, 6].map((column) => grid.getMapGridObstacleAi(column, 1))).toEqual([0, 4, 4, 0]);
    platform!.x += 70;
    // The lookup follows the present position: one cell further on, column 2 is free and column 3
    // has the platform.
    expect([grid.getMapMoveGrid(2, 1), grid.getMapMoveGrid(3, 1)]).toEqual([null, platform]);
    expect(grid.getMapMoveGridByPos(platform!.x + 35, platform!.y - 35)).toBe(platform);
  });
});

it('lights cells and darkens the very same, wherever the light has gone', () => {
  const battle = new PlainBattle({ mapRowCount: 7, mapColumnCount: 10 });
  const { grid } = battle;
  grid.initSmogInfo(5);
  // The second cube reaches 105 to both sides of column 4, which is one and a half cells and so
  // covers columns 3 to 5. The first cube is tiny, so a light taken from it alone would not reach
  // them.
  const lamp = battle.add(
    modelData({ arrAttackCollisionCubes: [cube([0, 0, 0], [1, 1, 1]), cube([-105, 0, 0], [105, 500, 60])] }),
    4,
    5,
  );
  const lit = () => [2, 3, 5, 6].map((column) => grid.isLightField(grid.getGridPos(column, 6)));
  expect(lit()).toEqual([false, false, false, false]);
  grid.updateLightStatus(lamp, 1);
  expect(lit()).toEqual([false, true, true, false]);
  // The lamp moves away, cubes included, before its light is taken back. Removal must use the
  // cells that were lit and not work them out from the new place, or the old cells would stay
  // bright.
  lamp.position = grid.getGridPos(0, 0);
  lamp.updateAttackCollisionCube();
  grid.updateLightStatus(lamp, -1);
  expect(lit()).toEqual([false, false, false, false]);
  // A second removal has nothing left to take back and must not lower any cell again.
  grid.updateLightStatus(lamp, -1);
  expect(new Set(grid.arrSmogStatusList.flat())).toEqual(new Set([0, -1]));
});

describe('who stands where', () => {
  const { FOOD_MIDDLE, FOOD_TOP, LAYER_ALL, LAYER_NULL } = MAP_HASH_LAYER;

  it('is known by layer and cell', () => {
    const battle = new PlainBattle();
    const { hash, grid } = battle;
    const card = battle.add(modelData(), 3, 2);
    expect(hash.getMapGridModel(FOOD_MIDDLE, 3, 2)).toBe(card);
    const exists = () =>
      [FOOD_MIDDLE, FOOD_TOP, LAYER_ALL, LAYER_NULL].map((layer) => hash.checkExistFixedByLocation(layer, 3, 2));
    // LAYER_ALL asks whether the cell is taken on some layer, so it is true for the card in the
    // middle layer, while LAYER_NULL matches nothing.
    expect(exists()).toEqual([true, false, true, false]);
    hash.clearMapGridModelHash(card, 3, 2);
    expect(exists()).toEqual([false, false, false, false]);
    // A fixed mouse takes the cell without belonging to a food layer, so LAYER_ALL alone reports
    // it.
    grid.addGridFixedMouse(3, 2, 1);
    expect(exists()).toEqual([false, false, true, false]);
    // An empty layer gives null, and a column outside the map counts as not taken.
    expect({ model: hash.getMapGridModel(4, 3, 2), isTaken: hash.checkExistFixedByLocation(LAYER_ALL, -1, 2) }).toEqual(
      { model: null, isTaken: false },
    );
  });

  it('leaves sleepers to be woken once', () => {
    const battle = new PlainBattle();
    battle.add(modelData(), 0, 0).battleState.customStatus = CUSTOM_STATUS.SLEEP;
    // The result tells whether somebody was woken, so the second call finds no sleeper and returns
    // false.
    expect([1, 2].map(() => battle.hash.wakeUpOfFixedFood(FOOD_MIDDLE, 0, 0))).toEqual([true, false]);
  });
});

describe('model lists', () => {
  const { HOLE, PART_SLAVE } = MODEL_ATTRIBUTE;
  const { LAYER_ROW_MOUSE_TOOL_FLOAT, LAYER_ROW_MOUSE_COMMON, LAYER_ROW_FOOD_TOP, LAYER_ROW_FOOD_BG } =
    MODEL_LAYER_TYPE;

  // Type and layer are not enough to choose a list: on the common mouse layer PART_SLAVE moves an
  // enemy to the priority list, and on the floating tool layer the attribute decides between tools
  // and holes.
  it.each([
    ['arrCardMiddleModelList', {}],
    ['arrCardTopModelList', { layer: LAYER_ROW_FOOD_TOP }],
    ['arrSpecialModelList', { layer: LAYER_ROW_FOOD_BG }],
    ['arrEnemyCommonModelList', { modelType: MODEL_TYPE.ENEMY, layer: LAYER_ROW_MOUSE_COMMON }],
    [
      'arrEnemyPriorityModelList',
      { modelType: MODEL_TYPE.ENEMY, layer: LAYER_ROW_MOUSE_COMMON, attribute: PART_SLAVE },
    ],
    [
      'arrEnemyToolModelList',
      { modelType: MODEL_TYPE.ENEMY, layer: LAYER_ROW_MOUSE_TOOL_FLOAT, attribute: PART_SLAVE },
    ],
    ['arrEnemyHoleModelList', { modelType: MODEL_TYPE.ENEMY, layer: LAYER_ROW_MOUSE_TOOL_FLOAT, attribute: HOLE }],
    ['arrGridModelList', { modelType: MODEL_TYPE.GRID }],
  ] as [keyof ModelLists, Partial<ModelData>][])('%s takes %j', (name, data) => {
    const battle = new PlainBattle();
    const model = battle.add(modelData(data), 1, 1);
    expect(battle.lists[name]).toEqual([model]);
    // Flattening all lists shows that the model is in one of them and in no second.
    expect(battle.lists.all.flat()).toEqual([model]);
  });

  it('read a tool layer out of 0', () => {
    const { lists } = new PlainBattle();
    // Checks for the very array and not an equal one, since an empty list would equal any other
    // empty list.
    expect(lists.getEntityModelList(MODEL_TYPE.ENEMY, 0, PART_SLAVE, 0)).toBe(lists.arrEnemyToolModelList);
    expect(lists.getEntityModelList(MODEL_TYPE.PET, 0, 0, 0)).toEqual([]);
  });

  it('let models join and leave at the end of a frame, the last first', () => {
    const battle = new PlainBattle();
    const { lists } = battle;
    const make = () => battle.initEntityModel(modelData().modelID, battle.grid.getGridPos(1, 1), 1, 1, OURS, null)!;
    const models = [make(), make(), make()];
    for (const model of models) lists.delayAddEntityModel(model);
    const [first, second] = models;
    // The second model is deleted while it still waits to join. It must never reach the list or
    // announce a view, so its removal is the first event and just two additions follow.
    battle.deleteEntityModel(second!);
    expect(lists.arrCardMiddleModelList).toEqual([]);
    battle.runFrames(1);
    // The queue is worked from its end, which puts the third model before the first.
    expect(lists.arrCardMiddleModelList).toEqual([models[2], first]);
    expect(battle.events.map(([name]) => name)).toEqual(['REMOVE_ENTITY_VIEW', 'ADD_ENTITY_VIEW', 'ADD_ENTITY_VIEW']);
  });

  it('find a mouse again that a bomb has made another kind of model', () => {
    const battle = new PlainBattle();
    const boss = battle.add(mouseData(), 5, 1, MICE, cardData({ battleCardType: BATTLE_CARD_TYPE.BOSS }));
    expect(battle.lists.getBattleBossModelList()).toEqual([boss]);
    // Lists are chosen by the model's data, and this swap changes the attribute after the boss has
    // joined. A removal that looked just where the new data points could miss him and leave him
    // counted as alive.
    boss.modelData = mouseData({ modelID: MODEL_ID.MODEL_MOUSE_BOOM_DIE, attribute: HOLE });
    battle.deleteEntityModel(boss);
    battle.runFrames(1);
    expect({ mice: battle.lists.getSurplusEnemyCount(), bosses: battle.lists.checkBattleBossCount() }).toEqual({
      mice: 0,
      bosses: 0,
    });
  });

  it('know when every enemy is beaten', () => {
    const battle = new PlainBattle();
    // Empty lists don't count as a victory; there has to be an enemy that was beaten.
    expect(battle.lists.checkAllEntityDie()).toBe(false);
    // The two mice differ in attribute, so the check has to look beyond a single list: with one at
    // zero and the other alive the answer is still no.
    const mice = [battle.add(mouseData(), 5, 1), battle.add(mouseData({ attribute: PART_SLAVE }), 5, 1)];
    mice[0]!.battleData.hp = 0;
    expect(battle.lists.checkAllEntityDie()).toBe(false);
    battle.lists.setAllEntityDie();
    expect(battle.lists.checkAllEntityDie()).toBe(true);
  });
});
