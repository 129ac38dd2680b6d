/** The field that a player leaves standing when he has won, and finds again in his next stage. */
import { beforeAll, expect, it } from 'vitest';
import { FOOD_IDS } from '../../content/cast';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { DIST_CHAPTER_GRID_MAP_TYPE, MAP_HASH_LAYER, MAP_TYPE } from '../../src/define';
import type { BattleGridData } from '../../src/protocols/records';
import type { BattleLogicControl } from '../../src/scene/battle/control/BattleLogicControl';
import { fieldToKeep } from '../../src/scene/battle/rules/layout';
import { loadDemoTables } from '../../tools/battles/demoTables';
import { newPlayer } from '../../tools/battles/players';
import { runLogicFrame, startBattle } from '../../tools/battles/stage';

beforeAll(loadDemoTables);

const { stove, xiaolong, saucer, ricecake, wonton, bun } = FOOD_IDS;
const [WITH_HOLES, WITHOUT_HOLES, WITH_WATER] = [10107, 10108, 10103];
const HOLE = { column: 2, row: 1 };

function enter(mapId: number, field: BattleGridData[] = []): BattleLogicControl {
  const battle = startBattle(mapId, [newPlayer(1)], 1, undefined, structuredClone(field));
  for (let frame = 0; frame < 3; frame++) runLogicFrame(battle);
  return battle;
}

function plant(battle: BattleLogicControl, modelID: string, column: number, row: number, star = 0): void {
  const { x, y } = battle.grid.getGridPos(column, row);
  battle.addBattleEntityModel({ ...battle.getBattleCardDataByID(1, modelID)!, star }, x, y);
  runLogicFrame(battle);
}

const standing = (battle: BattleLogicControl) => new Set(battle.getBattleGameOverCardGridDataList());

/** The stages that hand a field on to each other. */
function roads(): Map<string, number[]> {
  const { CHALLENGE, GUILD_EXPEDITION } = MAP_TYPE;
  const byRoad = new Map<string, number[]>();
  for (const { mapId, mapType, chapterId } of Object.values(analysesChapterConfig.distMapInfos)) {
    const isChapter = mapType in DIST_CHAPTER_GRID_MAP_TYPE;
    if (!isChapter && mapType !== CHALLENGE && mapType !== GUILD_EXPEDITION) continue;
    const road = `${isChapter ? 'chapter' : `mode ${mapType}`} ${chapterId}`;
    byRoad.set(road, [...(byRoad.get(road) ?? []), mapId]);
  }
  return byRoad;
}

it('a full field stands there again after a way through all other stages that share it', () => {
  for (const [road, maps] of roads()) {
    const home = maps[Math.floor(maps.length / 2)]!;
    const first = enter(home);
    for (const modelID of [wonton, saucer, stove, bun]) {
      for (let column = 1; column < first.grid.mapColumnCount; column++)
        for (let row = 0; row < first.grid.mapRowCount; row++) plant(first, modelID, column, row);
    }
    let field = fieldToKeep(first);
    const planted = standing(enter(home, field));
    expect(planted.size, road).toBeGreaterThan(20);
    for (const mapId of maps) field = fieldToKeep(enter(mapId, field));
    expect(standing(enter(home, field)), road).toEqual(planted);
  }
});

it.each([
  ['the old card, which has more stars', 3, 2, 3],
  ['the new card, which has as many', 2, 2, 2],
])('a cell that was planted anew where a hole had been keeps %s', (_name, old, star, kept) => {
  const battle = enter(WITH_HOLES, [{ ...HOLE, modelID: stove, level: old }]);
  const { column, row } = HOLE;
  battle.deleteEntityModel(battle.hash.getMapGridModel(MAP_HASH_LAYER.MOUSE_TOOL, column, row));
  plant(battle, xiaolong, column, row, star);
  const modelID = old > star ? stove : xiaolong;
  expect(fieldToKeep(battle)).toEqual([{ ...HOLE, modelID, level: kept }]);
});

it('a plug is for its hole alone, and waits for no other', () => {
  const battle = enter(WITH_HOLES);
  plant(battle, ricecake, HOLE.column, HOLE.row);
  const field = fieldToKeep(battle);
  expect(field.map(({ modelID }) => modelID)).toEqual([ricecake]);
  expect(fieldToKeep(enter(WITHOUT_HOLES, field))).toEqual([]);
});

it('who waits for a plate steps onto it, though it was put down later', () => {
  const cell = { column: 1, row: 5 };
  const battle = enter(WITH_WATER, [{ ...cell, modelID: stove, level: 1 }]);
  expect(standing(battle).size).toBe(0);
  plant(battle, saucer, cell.column, cell.row);
  expect(standing(enter(WITH_WATER, fieldToKeep(battle))).size).toBe(2);
});
