/** The field that a player leaves standing when he has won, and finds again in his next stage. */
import { beforeAll, expect, it } from 'vitest';
import { FOOD_IDS } from '../../content/cast';
import { MAP_HASH_LAYER } from '../../src/define';
import type { BattleGridData } from '../../src/protocols/records';
import type { BattleLogicControl } from '../../src/scene/battle/control/BattleLogicControl';
import { fieldToKeep } from '../../src/scene/battle/rules/layout';
import { loadDemoTables } from '../../tools/battles/demoTables';
import { newPlayer } from '../../tools/battles/players';
import { runLogicFrame, startBattle } from '../../tools/battles/stage';

beforeAll(loadDemoTables);

const { stove, xiaolong, bun } = FOOD_IDS;
const [WITH_HOLES, WITH_WATER] = [10107, 10103];
const HOLE = { column: 2, row: 1 };

/**
 * Starts a one-player battle and runs three frames, after which the tests expect the kept field to
 * stand. The field is cloned because the same card objects are used for several battles and for
 * the comparisons.
 */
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

/**
 * A set, since the order of the list is of no interest here.
 */
const standing = (battle: BattleLogicControl) => new Set(battle.getBattleGameOverCardGridDataList());

it('all cards of the field are placed, on any ground, but for those in whose cells the map has put holes', () => {
  const cards = [
    { column: 1, row: 0, modelID: stove, level: 1 },
    { column: 1, row: 5, modelID: bun, level: 2 },
    { ...HOLE, modelID: xiaolong, level: 3 },
  ];
  const [first, second, hidden] = cards;
  expect(standing(enter(WITH_WATER, cards))).toEqual(new Set(cards));
  const battle = enter(WITH_HOLES, cards);
  // The xiaolong is missing from the map, as a hole lies in its cell, yet fieldToKeep still
  // returns it, so one stage with holes does not cost the player that card.
  expect(standing(battle)).toEqual(new Set([first, second]));
  expect(new Set(fieldToKeep(battle))).toEqual(new Set(cards));
  // Once the hole is gone and a stove stands in the cell, the hidden card has lost its place and
  // must not be kept beside the stove.
  battle.deleteEntityModel(battle.hash.getMapGridModel(MAP_HASH_LAYER.MOUSE_TOOL, HOLE.column, HOLE.row));
  plant(battle, stove, HOLE.column, HOLE.row);
  expect(fieldToKeep(battle)).not.toContainEqual(hidden);
});
