/** The last stage of the first chapter, with the field that the stages before have left. */
import { beforeAll, expect, test } from 'vitest';
import { FOOD_IDS, type FoodName } from '../../content/cast';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { average } from '../../tools/battles/average';
import { obey, pickFire } from '../../tools/battles/commands';
import { loadDemoTables } from '../../tools/battles/demoTables';
import { newPlayer } from '../../tools/battles/players';
import { isRunning, isWon, runLogicFrame, startBattle } from '../../tools/battles/stage';

// The tables must be loaded before play asks for the map, its recommended cards and the foods.
beforeAll(loadDemoTables);

const FINALE = 10110;
/**
 * Rows 0 to 4 are land, row 5 is water and row 6 is the last lane.
 */
const [WATER_LANE, LAND] = [5, [0, 1, 2, 3, 4]];
/** The last lane has pots in between. */
const LAST_LANE = { row: 6, columns: [1, 2, 4, 6, 7] };

/**
 * Gives 38 cards: five on each of the five land rows, four saucers with four shooters on the
 * water, and five pots in the last lane.
 */
function fieldBefore(level: number) {
  const put = (food: FoodName, column: number, row: number) => ({ modelID: FOOD_IDS[food], column, row, level });
  const lane = (row: number) =>
    ['egg', 'xiaolong', 'xiaolong', 'xiaolong'].map((food, i) => put(food as FoodName, 2 + i, row));
  // On the water each saucer comes right before the shooter of the same cell, so that the carrier
  // is listed ahead of its load.
  return [
    ...LAND.flatMap((row) => [put('stove', 1, row), ...lane(row)]),
    ...lane(WATER_LANE).flatMap((shooter) => [put('saucer', shooter.column, WATER_LANE), shooter]),
    ...LAST_LANE.columns.map((column) => put('xiaolong', column, LAST_LANE.row)),
  ];
}

/** @param isAwake whether the player goes on when the marshal has come */
function play(stars: number, isAwake: boolean): boolean {
  // The deck is what the map itself recommends, and its stars equal the level of the cards already
  // on the field.
  const cardIDs = analysesChapterConfig.getMapInfoById(FINALE)!.arrRecommendCardList.map(({ cardID }) => cardID);
  const player = newPlayer(1, { cardIDs, star: stars });
  const battle = startBattle(FINALE, [player], 1, undefined, fieldBefore(stars));
  const decide = average(1);
  while (isRunning(battle)) {
    // A player who is not awake plays normally until a boss is on the field. From then on he makes
    // no moves, but fire is still picked up for him.
    const move = isAwake || battle.lists.arrBattleBossModelList.length === 0 ? decide(battle) : null;
    if (move) obey(battle, move);
    pickFire(battle);
    runLogicFrame(battle);
  }
  return isWon(battle);
}

test.each([
  ['as a player has them by then', 4],
  ['that have grown far beyond that', 8],
])('with cards %s, the marshal is beaten by who answers him, and not by the field alone', (_name, stars) => {
  // Both halves matter: a win without answering would mean that the field alone suffices, even
  // with cards of 8 stars.
  expect([play(stars, true), play(stars, false)]).toEqual([true, false]);
});
