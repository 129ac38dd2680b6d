/*
 * Tests when waves of mice come and when a battle counts as won. Each test describes its groups
 * through the fixture, builds a battle from them and advances it by logic frames, counting the
 * frames until mice appear. Mice are beaten by setting their hit points to zero, which takes
 * effect in the frames that follow.
 */
import { describe, expect, it } from 'vitest';
import { BATTLE_CARD_TYPE, BATTLE_STATE, MAP_GRID_STATUS, MODEL_ATTRIBUTE } from '../../src/define';
import type { BattleLogicControl } from '../../src/scene/battle/control/BattleLogicControl';
import { entry, group, kind, runFrames, wave, waveBattle } from './fixture';

const mouse = kind(BATTLE_CARD_TYPE.ENEMY);
const boss = kind(BATTLE_CARD_TYPE.BOSS);

const mice = (battle: BattleLogicControl) => battle.lists.arrEnemyCommonModelList;
/**
 * The list doesn't change here; the dead mice leave it when the next frames run.
 */
const kill = (battle: BattleLogicControl) => {
  for (const model of mice(battle)) model.battleData.hp = 0;
};
/** Frames until so many mice have come. */
function framesUntil(battle: BattleLogicControl, count: number): number {
  for (let frame = 0; frame < 2000; frame++) {
    if (mice(battle).length >= count) return frame;
    runFrames(battle, 1);
  }
  return -1;
}

it('waits at most seven seconds for the first mouse, and the full delay for the next', () => {
  const battle = waveBattle({}, { arrEnemyGroupList: [group([wave(450, entry(mouse), entry(mouse, 45))])] });
  // The wave's delay of 450 is cut short: its first mouse is there after 107 frames. The second
  // has a delay of 45 and takes 46 more frames, counted from the arrival of the first because the
  // two calls run in order.
  expect([framesUntil(battle, 1), framesUntil(battle, 2)]).toEqual([107, 46]);
});

it('hurries on when the field is clear, and is won when it stays so', () => {
  const groups = [group([wave(0, entry(mouse)), wave(0, entry(mouse)), wave(900, entry(mouse))])];
  const battle = waveBattle({}, { arrEnemyGroupList: groups });
  const waits = [1, 2, 3].map(() => {
    const frames = framesUntil(battle, 1);
    kill(battle);
    // Without this frame the dead mouse would still be in the list, and the next search would
    // return 0 at once.
    runFrames(battle, 1);
    return frames;
  });
  // The third wave has a delay of 900, but nobody is left on the field to wait for.
  expect(waits[2]).toBeLessThan(10);
  // With the frame run after the last kill this makes 29 frames in which the battle goes on; by
  // the 34th it must be won.
  runFrames(battle, 28);
  expect(battle.battleState).toBe(BATTLE_STATE.PLAYING);
  runFrames(battle, 5);
  expect(battle.battleState).toBe(BATTLE_STATE.SUCCESS);
});

it('is won as well after a group that took too long', () => {
  // The limit of 60 frames ends the group before its second wave, due after 400, can come. That is
  // why 600 frames later there is still one mouse.
  const groups = [group([wave(0, entry(mouse)), wave(400, entry(mouse))], { maxFrameLimit: 60 })];
  const battle = waveBattle({}, { arrEnemyGroupList: groups });
  framesUntil(battle, 1);
  runFrames(battle, 600);
  expect(mice(battle)).toHaveLength(1);
  kill(battle);
  runFrames(battle, 40);
  expect(battle.battleState).toBe(BATTLE_STATE.SUCCESS);
});

describe('a boss', () => {
  const groups = [group([wave(30, entry(mouse))], { arrBossEnemyList: [entry(boss)] })];

  it('calls the same wave again and again', () => {
    const battle = waveBattle({}, { arrEnemyGroupList: groups });
    expect(framesUntil(battle, 1)).toBe(1);
    // The group has a single wave of one mouse, so a count of four needs the wave to be called
    // repeatedly.
    expect(framesUntil(battle, 4)).toBeGreaterThan(60);
    expect(battle.lists.checkBattleBossCount()).toBe(1);
  });

  it('takes everybody along when he falls', () => {
    const battle = waveBattle({}, { arrEnemyGroupList: groups });
    framesUntil(battle, 3);
    // Just the boss loses his hit points; the mice around him keep theirs and must still be gone
    // four frames later.
    battle.lists.getBattleBossModelList()[0]!.battleData.hp = 0;
    runFrames(battle, 4);
    expect(mice(battle)).toEqual([]);
  });
});

it.each([
  [29, BATTLE_STATE.SUCCESS, 0],
  [30, BATTLE_STATE.PLAYING, 1],
  [33, BATTLE_STATE.PLAYING, 1],
])('shows the hidden group to whoever has all stars of the chapter (%i)', (stars, state, times) => {
  const hidden = { waveSkipChapterId: 1, waveSkipMapType: 9 };
  const groups = [group([wave(0, entry(mouse))]), group([wave(0, entry(mouse))], hidden)];
  const battle = waveBattle({}, { arrEnemyGroupList: groups });
  // The stars are looked up by map type, then chapter: 9 and 1 match the two skip fields of the
  // hidden group. With 29 stars the group stays away, with 30 or more it is counted once.
  battle.setEnemyGroupCheckData(99, { 9: { 1: stars } });
  framesUntil(battle, 1);
  runFrames(battle, 5);
  expect({ state: battle.battleState, hiddenGroups: battle.enemyWaveControl.getWaveSkipTimes() }).toEqual({
    state,
    hiddenGroups: times,
  });
});

describe('mice of the water', () => {
  const swimmer = kind(BATTLE_CARD_TYPE.ENEMY, MODEL_ATTRIBUTE.WATER);
  const cell = (row: number, column: number, mapGridType: number) => ({
    row,
    column,
    mapGridType,
    mapObstacleAi: 0,
    modelLevel: { modelID: '', level: 0 },
  });
  const sendTwo = (arrMapGridInfoList: ReturnType<typeof cell>[]) => {
    const arrEnemyGroupList = [group([wave(0, entry(swimmer, 0, 2))])];
    const battle = waveBattle({}, { arrMapGridInfoList, arrEnemyGroupList });
    runFrames(battle, 10);
    return mice(battle).map(({ row }) => row);
  };

  it('come where two cells of a row are wet', () => {
    const { WATER } = MAP_GRID_STATUS;
    // Row 1 has one wet cell and row 3 has two, so both swimmers must choose row 3.
    expect(sendTwo([cell(1, 0, WATER), cell(3, 0, WATER), cell(3, 1, WATER)])).toEqual([3, 3]);
  });

  it('stay away from dry land', () => {
    expect(sendTwo([])).toEqual([]);
  });
});
