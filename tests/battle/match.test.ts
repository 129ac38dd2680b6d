/*
 * Plays out the rules of a match between two players on one map: where each may place cards, how
 * fire comes in, how the match is decided and how the hand is refilled. Nearly every test starts
 * its own match, seen through the eyes of the left player unless told otherwise, and then either
 * calls the control directly or runs frames. Frame counters, fire and tower camps are set by hand,
 * so that minutes of play need only a few frames.
 */
import { beforeAll, describe, expect, it } from 'vitest';
import { FOOD_IDS, MOUSE_IDS } from '../../content/cast';
import {
  BATTLE_CODE,
  BATTLE_RESULT_TYPE,
  BATTLE_STATE,
  MATCH_CAMP_GROUP,
  MATCH_TYPE,
  MODEL_CAMP,
  MODEL_TYPE,
} from '../../src/define';
import type { TeamData, TeamStatusData } from '../../src/protocols/records';
import type { MatchLogicControl } from '../../src/scene/battle/control/MatchLogicControl';
import { loadDemoTables } from '../../tools/battles/demoTables';
import { ALL_CARDS, newPlayer } from '../../tools/battles/players';
import { startMatch } from '../../tools/battles/stage';
import { runFrames } from './fixture';

beforeAll(loadDemoTables);

const { OUR_CAMP, ENEMY_CAMP } = MATCH_CAMP_GROUP;
const [LEFT, RIGHT] = [1, 2];
const MAP = 30103;

/**
 * The last argument is the player whose side the control takes, so SUCCESS and FAILED in the
 * results below are those of the left player. Both players get the same cards.
 */
const match = (uin = LEFT, cardIDs = ALL_CARDS) =>
  startMatch(
    MAP,
    [newPlayer(LEFT, { cardIDs, campGroup: OUR_CAMP }), newPlayer(RIGHT, { cardIDs, campGroup: ENEMY_CAMP })],
    uin,
  );

function place(battle: MatchLogicControl, uin: number, modelID: string, column: number, row = 1) {
  const { x, y } = battle.grid.getGridPos(column, row);
  return battle.addBattleEntityModel(uin, battle.getBattleCardDataByID(uin, modelID)!, x, y);
}

it.each([
  [LEFT, 0, 9],
  [RIGHT, 3, 12],
])('keeps the food of player %i to his side', (uin, first, last) => {
  // Each column is tried in a new match, so that no earlier card stands in the way. Column 6 is
  // left out, and only the two ends of the allowed range are compared, not the columns between
  // them.
  const allowed = Array.from({ length: 13 }, (_, column) => column).filter(
    (column) => column !== 6 && place(match(), uin, FOOD_IDS.xiaolong, column).code === BATTLE_CODE.NONE,
  );
  expect([allowed[0], allowed.at(-1)]).toEqual([first, last]);
});

it('lets everybody look away from his own edge, where the mice enter', () => {
  const battle = match();
  const { mapStartX, mapEndX } = battle.grid.battleMapData;
  // The order is left mouse, left food, right mouse, right food. The players ask for columns 4 and
  // 5, but the mice are moved to the edge of their owner, which the second check shows.
  const models = [LEFT, RIGHT].flatMap((uin) =>
    [MOUSE_IDS.scout, FOOD_IDS.xiaolong].map((id) => place(battle, uin, id, 3 + uin)),
  );
  expect(models.map(({ entityModel }) => entityModel!.isChangeFace())).toEqual([true, false, false, true]);
  expect([models[0], models[2]].map((model) => model!.entityModel!.position.x)).toEqual([mapStartX, mapEndX]);
});

it('gives everybody fire each second, more after three minutes, and no more than fits', () => {
  const battle = match();
  const fireAt = (ticks: number) => {
    // Sixty ticks are one second and pass in 15 frames, so the counter starts one second short of
    // the moment asked for. Fire is put back to 100 each time, which makes the results 100 plus a
    // single payment: 20 at first, 40 from tick 10800, which is 180 seconds.
    battle.battleGameFrames = ticks - 60;
    battle.getBattlePlayerModel(LEFT)!.surplusFireValue = 100;
    runFrames(battle, 15);
    return battle.getSurplusFireValue(LEFT);
  };
  expect([fireAt(60), fireAt(10740), fireAt(10800)]).toEqual([120, 120, 140]);
  // Starts above the limit: the next payment does not merely stop, it brings 520 down to 500.
  battle.getBattlePlayerModel(LEFT)!.surplusFireValue = 520;
  runFrames(battle, 15);
  expect(battle.getSurplusFireValue(LEFT)).toBe(500);
});

it('gives fire also to a player in a costume that the tables know nothing of', () => {
  const players = [newPlayer(LEFT, { campGroup: OUR_CAMP }), newPlayer(RIGHT, { campGroup: ENEMY_CAMP })];
  players[0]!.data.costumeEquipID = '0x14d0ffff';
  expect(startMatch(MAP, players, LEFT).getSurplusFireValue(LEFT)).toBeGreaterThan(0);
});

describe('the end', () => {
  const hold = (battle: MatchLogicControl, camps: number[]) => {
    // The first frame comes before the camps are set because the tower list must be filled by
    // then; the second lets the battle react to the new owners.
    runFrames(battle, 1);
    camps.forEach((camp, row) => {
      battle.lists.arrMatchTowerModelList[row]!.modelCamp = camp;
    });
    runFrames(battle, 1);
  };
  const { MATCH_OUR_CAMP: OURS, MATCH_ENEMY_CAMP: THEIRS, SYSTEM: NOBODY } = MODEL_CAMP;

  // Holding all three towers ends the match at once. Otherwise onBattleSuccess settles it: more
  // towers win, even against nine hits, and with one tower each the hits decide, so a single hit
  // by the other camp turns the draw into a defeat.
  it.each([
    [[OURS, OURS, OURS], BATTLE_STATE.GAME_OVER, 0, BATTLE_RESULT_TYPE.SUCCESS],
    [[OURS, THEIRS, NOBODY], BATTLE_STATE.PLAYING, 0, BATTLE_RESULT_TYPE.DRAW],
    [[OURS, THEIRS, NOBODY], BATTLE_STATE.PLAYING, 1, BATTLE_RESULT_TYPE.FAILED],
    [[OURS, OURS, THEIRS], BATTLE_STATE.PLAYING, 9, BATTLE_RESULT_TYPE.SUCCESS],
  ])('towers %j: %s', (camps, state, hits, result) => {
    const battle = match();
    hold(battle, camps);
    expect(battle.battleState).toBe(state);
    for (let i = 0; i < hits; i++) battle.beTowerAttacked(THEIRS);
    battle.onBattleSuccess();
    expect(battle.battleGameOverData.battleResult).toBe(result);
  });

  it.each([
    [MATCH_TYPE.SINGLE_MATCH, BATTLE_RESULT_TYPE.ENEMY_ESCAPE],
    [MATCH_TYPE.DOUBLE_MATCH, BATTLE_RESULT_TYPE.NONE],
  ])('comes when the only opponent flees (match type %i)', (matchType, result) => {
    const battle = match();
    // The status speaks from the side of the one who leaves, so his OUR_ESCAPE becomes
    // ENEMY_ESCAPE for the player who stays. In a double match the result remains NONE.
    const status = { uin: RIGHT, battleResultType: BATTLE_RESULT_TYPE.OUR_ESCAPE } as TeamStatusData;
    battle.battlePlayerLeave(status, { matchType, arrTeamStatusList: [] as TeamStatusData[] } as TeamData);
    expect(battle.battleGameOverData.battleResult).toBe(result);
  });
});

describe('the hand', () => {
  it('has three cards and the next one; a played card goes back into the deck', () => {
    const battle = match();
    // Both arrays are held across the draw and read again afterwards, so the control has to change
    // them in place and not replace them.
    const { arrBattleCardMenuModelList: hand, arrBattleCardMenuDataList: deck } = battle;
    const [first, second, third, next] = hand.map(({ battleCardData }) => battleCardData);
    battle.randomBattleCardData(MODEL_TYPE.CARD, first);
    expect(hand.slice(0, 3).map(({ battleCardData }) => battleCardData)).toEqual([second, third, next]);
    expect({ handSize: hand.length, deckSize: deck.length, lastInDeck: deck.at(-1) }).toEqual({
      handSize: 4,
      deckSize: Object.keys(FOOD_IDS).length - 4,
      lastInDeck: first,
    });
    // Sent twice on a slow line.
    expect({ drawn: battle.randomBattleCardData(MODEL_TYPE.CARD, first), handSize: hand.length }).toEqual({
      drawn: null,
      handSize: 4,
    });
  });

  it('stays as it is when there is no other card', () => {
    // Four cards fill the three slots and the next one, which leaves the deck empty. The draw then
    // returns null and the played card keeps its very slot object.
    const battle = match(LEFT, Object.values(FOOD_IDS).slice(0, 4));
    const [first] = battle.arrBattleCardMenuModelList;
    expect(battle.randomBattleCardData(MODEL_TYPE.CARD, first!.battleCardData)).toBeNull();
    expect(battle.arrBattleCardMenuModelList[0]).toBe(first);
  });
});
