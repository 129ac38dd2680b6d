/*
 * Plays whole battles without any view, on the demo tables, to check their outcome, their record
 * and their repeatability. A strategy looks at the battle in each frame and may answer with a
 * command, which is obeyed before the frame runs. The later tests compare digests or two
 * simulations, so they fail when a battle depends on anything but its start and its commands.
 */
import { beforeAll, describe, expect, it } from 'vitest';
import { FOOD_IDS, MOUSE_IDS } from '../../content/cast';
import { BATTLE_RESULT_TYPE, BATTLE_STATE, GUN_SKILL } from '../../src/define';
import type { BattleLogicControl } from '../../src/scene/battle/control/BattleLogicControl';
import { digestOf } from '../../src/scene/battle/control/digest';
import { obey, pickFire } from '../../tools/battles/commands';
import { loadDemoTables } from '../../tools/battles/demoTables';
import { compareMatch, compareTeam } from '../../tools/battles/lockStep';
import { newPlayer } from '../../tools/battles/players';
import { runLogicFrame, startBattle } from '../../tools/battles/stage';
import { STRATEGIES, type Strategy } from '../../tools/battles/strategies';
import { runFrames } from './fixture';

beforeAll(loadDemoTables);

/** Four cards without stars: what a new player has. */
const beginner = () => newPlayer(1, { cardIDs: Object.values(FOOD_IDS).slice(0, 4) });

/**
 * Fire is picked before the strategy is asked, so its decision can count on that fire. At most one
 * command is given per frame, and none is a valid answer. The loop ends only with the battle, so
 * the battle must come to an end even under a strategy that does nothing.
 */
function play(battle: BattleLogicControl, strategy: Strategy): BattleLogicControl {
  while (battle.battleState === BATTLE_STATE.PLAYING) {
    pickFire(battle);
    const command = strategy(battle);
    if (command) obey(battle, command);
    runLogicFrame(battle);
  }
  // One more update runs after the state has changed; callers read the record after it.
  battle.updateBattleFrame();
  return battle;
}

describe('the first map', () => {
  it('is won by placing what one has, and reports it', () => {
    // The rest pattern copies the own fields of the battle and no methods of its class, so the
    // name battle stands for plain data here.
    const { battleGameOverData: record, ...battle } = play(startBattle(10101, [beginner()]), STRATEGIES.plain);
    const kills = Object.values(record.distKillEnemyCount).reduce((sum, count) => sum + count, 0);
    expect(record).toMatchObject({ mapId: 10101, battleResult: BATTLE_RESULT_TYPE.SUCCESS, teamData: null });
    expect(kills).toBe(18);
    const used = Object.values(record.distUseCardInfos);
    // Costs are recorded as negative numbers, hence the minus. Costs of -50 and -100 add up to 150
    // spent, which must equal what was collected less what was left, as in 400 - 250.
    expect(used.reduce((sum, { costValue }) => sum - costValue, 0)).toBe(
      record.totalFireValue - record.surplusFireValue,
    );
    expect(record.arrBattleScoreDataList).toMatchObject([
      { uin: 1, cardCount: used.reduce((sum, { useCount }) => sum + useCount, 0) },
    ]);
    expect(battle.battleState).toBe(BATTLE_STATE.SUCCESS);
  });

  it('is lost by whoever does nothing', () => {
    const battle = play(startBattle(10101, [beginner()]), STRATEGIES.idle);
    expect(battle.battleGameOverData.battleResult).toBe(BATTLE_RESULT_TYPE.FAILED);
  });
});

it('the first boss falls to a plan, and to nothing less', () => {
  const { plain, careful } = STRATEGIES;
  // Both strategies get the same cards and the same map, so the plan alone decides the outcome.
  const results = [plain, careful].map((strategy) => play(startBattle(10105, [newPlayer(1, { star: 3 })]), strategy));
  expect(results.map(({ battleState }) => battleState)).toEqual([BATTLE_STATE.FAILURE, BATTLE_STATE.SUCCESS]);
  expect(results[1]!.battleGameOverData.distKillBossCount).toEqual({ [MOUSE_IDS.king]: 1 });
});

it("a gem raises the player's cards for a while", () => {
  // The last digit is the gem's level.
  const gemID = `${GUN_SKILL.UP_STAR.slice(0, -1)}1`;
  const battle = startBattle(10101, [newPlayer(1, { gemIDs: [gemID] })]);
  const { x, y } = battle.grid.getGridPos(3, 2);
  const xiaolong = battle.addBattleEntityModel(battle.getBattleCardDataByID(1, FOOD_IDS.xiaolong)!, x, y).entityModel!;
  const before = xiaolong.getRealAttack();
  runFrames(battle, 1);
  battle.useBattleGemSkill(1, gemID);
  // The attack is read from the same model before, during and after the effect. It must return to
  // exactly the old value, so the raise may leave no remainder behind.
  expect(xiaolong.getRealAttack()).toBeGreaterThan(before);
  runFrames(battle, 300);
  expect(xiaolong.getRealAttack()).toBe(before);
});

it('a battle that begins again is the same battle', () => {
  const battle = startBattle(10103, [newPlayer(1)]);
  const run = () => {
    // The number of updates is fixed and doesn't depend on the state of the battle, so both
    // digests are taken at the same point.
    for (let tick = 0; tick < 2000; tick++) battle.updateBattleFrame();
    return digestOf(battle);
  };
  const first = run();
  // The same object is used again, in the order of data, models, start. Whatever the first run
  // left behind, such as a counter or a random state not set back, could change the second digest.
  battle.initBattleData(1, 10103);
  battle.populate();
  battle.startLogicBattle();
  expect(run()).toBe(first);
});

describe('two clients with the same commands', () => {
  it.each([3, 4])('fight the same team battles (seed %i)', (seed) => {
    // Null means that the comparison found no difference; the seed makes a failing battle
    // repeatable.
    expect(compareTeam(1200, seed)).toBeNull();
  });

  it.each([3, 4])('see the same match from both sides (seed %i)', (seed) => {
    expect(compareMatch(1200, seed)).toBeNull();
  });
});

it('a map that nobody knows is an empty field, whatever was played before', () => {
  // Without enemies the battle is won within 40 frames.
  const battle = startBattle(4711, [newPlayer(1)]);
  runFrames(battle, 40);
  expect(battle.battleState).toBe(BATTLE_STATE.SUCCESS);
  const used = startBattle(10103, [newPlayer(1)]);
  // The battle held the cells of map 10103 before, and the unknown map must not inherit them.
  used.initBattleData(1, 4711);
  expect(used.grid.getMapGridInfoDataList()).toEqual([]);
});
