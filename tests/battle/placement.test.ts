/*
 * Asks checkCanPutOnMapGrid for its verdict on a single cell under many conditions. A case first
 * lays the ground with small functions that change a fresh PlainBattle, by writing a grid status
 * or adding a model, and then compares the returned code for one card. The code matters as much as
 * the refusal, since it names which rule refused. The last tests leave the table because they
 * change a model between two questions, swap the rules or use a moving platform.
 */
import { expect, it } from 'vitest';
import { BATTLE_CODE, CUSTOM_STATUS, MAP_GRID_STATUS, MODEL_ATTRIBUTE, MODEL_CAMP, MODEL_TYPE } from '../../src/define';
import type { ModelData } from '../../src/protocols/records';
import { MATCH_RULES } from '../../src/scene/battle/control/battleRules';
import { LAYER, modelData, OURS, PlainBattle } from './fixture';

const { NONE, GRID_OUT, OBSTACLE, GRID_NOT_ENTITY, GRID_ONLY_EQUIP, GRID_ONLY_SLEEP_ENTITY } = BATTLE_CODE;
const { GRID_HAVE_OTHER_ENTITY, GRID_PUT_ON_ERROR } = BATTLE_CODE;
const { WATER, MAGMA, PLUG, HOLE, COFFEE, CLEAR_CD, PUT_ON_DISH, NOT_BOTTOM } = MODEL_ATTRIBUTE;

const CELL = { column: 3, row: 2 };

type Ground = (battle: PlainBattle) => void;
/**
 * Returns a function instead of acting at once, because the table is built before any battle
 * exists. An obstacle is written to two lists, the grid status and the obstacle list; the platform
 * test at the end sets only the latter and still gets OBSTACLE. Both are indexed by column first,
 * then row.
 */
const ground =
  (status: number): Ground =>
  ({ grid }) => {
    grid.arrMapGridStatusList[CELL.column]![CELL.row] = status;
    if (status === MAP_GRID_STATUS.OBSTACLE) grid.arrMapObstacleAiList[CELL.column]![CELL.row] = status;
  };
/**
 * The model really is added to the battle, so its layer and type decide which cards it blocks;
 * customStatus is set afterwards, for the sleeper that coffee needs.
 */
const taken =
  (data: Partial<ModelData>, customStatus = 0): Ground =>
  (battle) => {
    battle.add(modelData(data), CELL.column, CELL.row).battleState.customStatus = customStatus;
  };
/**
 * Lays the grounds in the order given. Without arguments it changes nothing and stands for bare
 * land.
 */
const all =
  (...grounds: Ground[]): Ground =>
  (battle) => {
    for (const lay of grounds) lay(battle);
  };
const water = ground(MAP_GRID_STATUS.WATER);
const avatar = taken({ modelType: MODEL_TYPE.EQUIP });
const WATER_PLATE = { attribute: WATER, layer: LAYER.BOTTOM, mapHashValue: 0 };
const plate = taken({ layer: LAYER.BOTTOM });

const codeOf = (battle: PlainBattle, data: Partial<ModelData>, isTargetNeeded?: boolean) => {
  const { x, y } = battle.grid.getGridPos(CELL.column, CELL.row);
  return battle.checkCanPutOnMapGrid(x, y, modelData(data), MODEL_CAMP.DEFAULT, isTargetNeeded);
};

// Many rows differ from a neighbour in one condition. Water refuses a plain card but takes a
// plate; the plate still goes under an avatar, yet not under another card already in the water. A
// water card needs open water, so both land and a plate refuse it with the same code. A plug needs
// the very hole that blocks other cards.
it.each([
  ['a card on land', all(), {}, NONE],
  ['a card on a card', taken({}), {}, GRID_NOT_ENTITY],
  ['a card on its own plate', plate, {}, NONE],
  ['a card on an obstacle', ground(MAP_GRID_STATUS.OBSTACLE), {}, OBSTACLE],
  ['a card in water', water, {}, GRID_PUT_ON_ERROR],
  ['a plate in water', water, WATER_PLATE, NONE],
  ['a plate under a swimmer', all(water, taken({})), WATER_PLATE, GRID_NOT_ENTITY],
  ['a plate under an avatar', all(water, avatar), WATER_PLATE, NONE],
  ['a water card on a plate', all(water, plate), { attribute: WATER }, GRID_HAVE_OTHER_ENTITY],
  ['a picky card on a plate', all(water, plate), { attribute: NOT_BOTTOM }, GRID_HAVE_OTHER_ENTITY],
  ['a water card on land', all(), { attribute: WATER }, GRID_HAVE_OTHER_ENTITY],
  ['a dish card on land', all(), { attribute: PUT_ON_DISH }, GRID_HAVE_OTHER_ENTITY],
  ['a fireproof card in hot oil', ground(MAP_GRID_STATUS.MAGMA), { attribute: MAGMA }, NONE],
  ['a plug in a hole', taken({ layer: LAYER.TOOL, attribute: HOLE }), { attribute: PLUG }, NONE],
  ['a plug without a hole', all(), { attribute: PLUG }, GRID_NOT_ENTITY],
  ['a card on a hole', taken({ layer: LAYER.TOOL, attribute: HOLE }), {}, GRID_NOT_ENTITY],
  ['coffee for a sleeper', taken({}, CUSTOM_STATUS.SLEEP), { attribute: COFFEE }, NONE],
  ['coffee for nobody', taken({}), { attribute: COFFEE }, GRID_ONLY_SLEEP_ENTITY],
  ['a clock on a card', taken({}), { attribute: CLEAR_CD }, NONE],
  ['a thing on an avatar', avatar, { modelType: MODEL_TYPE.SPECIAL }, GRID_ONLY_EQUIP],
  ['a thing on a card', taken({}), { modelType: MODEL_TYPE.SPECIAL }, NONE],
  ['a higher form on nothing', all(), { needModelID: '0x00000001' }, GRID_HAVE_OTHER_ENTITY],
  ['a higher form on a stranger', taken({}), { needModelID: '0x00000001' }, GRID_HAVE_OTHER_ENTITY],
  [
    'a card on a time-space mouse',
    ({ grid }: PlainBattle) => grid.addGridFixedMouse(CELL.column, CELL.row, 1),
    {},
    GRID_NOT_ENTITY,
  ],
] as [string, Ground, Partial<ModelData>, BATTLE_CODE][])('%s', (_, lay, data, code) => {
  const battle = new PlainBattle();
  lay(battle);
  expect(codeOf(battle, data)).toBe(code);
});

it('lets a higher form grow out of its card, and out of its card only', () => {
  const battle = new PlainBattle();
  const base = battle.add(modelData(), CELL.column, CELL.row);
  const needModelID = base.modelData.modelID;
  expect(codeOf(battle, { needModelID })).toBe(NONE);
  // Only the camp changes; the model id in the cell is still the one needed. The refusal therefore
  // shows that the base must also belong to the right side.
  base.modelCamp = MODEL_CAMP.SYSTEM;
  expect(codeOf(battle, { needModelID })).toBe(GRID_HAVE_OTHER_ENTITY);
});

it('refuses what lies above and below, not what lies beside the map', () => {
  const { x, y } = new PlainBattle().grid.getGridPos(3, 2);
  // The spare battle is built just to copy its default rules, over which the given ones are laid.
  // With the defaults x = -999 is accepted, while MATCH_RULES turns the same point into GRID_OUT.
  const ask = (px: number, py: number, rules = {}) =>
    new PlainBattle(undefined, { ...new PlainBattle().rules, ...rules }).checkCanPutOnMapGrid(
      px,
      py,
      modelData(),
      OURS,
    );
  expect([ask(x, y + 999), ask(-999, y), ask(-999, y, MATCH_RULES)]).toEqual([GRID_OUT, NONE, GRID_OUT]);
});

it('follows a platform, whose way is closed where it is not', () => {
  const battle = new PlainBattle();
  const { grid } = battle;
  const start = grid.getGridPos(3, 2);
  // Both cells of the way are closed, and the platform is put over column 3 only. So column 3
  // accepts the card and column 4 stays an obstacle: the platform opens just the cell where it is.
  for (const column of [3, 4]) grid.arrMapObstacleAiList[column]![2] = MAP_GRID_STATUS.OBSTACLE;
  grid.arrMoveGridDataList.push({ id: '2-3', column: 3, row: 2, x: start.x, y: start.y } as never);
  const codes = [3, 4].map((column) => {
    const { x, y } = grid.getGridPos(column, 2);
    return battle.checkCanPutOnMapGrid(x, y, modelData(), OURS);
  });
  expect(codes).toEqual([NONE, OBSTACLE]);
});
