/*
 * Checks how bound scripts steer a model: which effects of an action run in a frame, when a change
 * of action takes hold, and how the battle avoids endless switching. The small builders below make
 * conditions, effects and their bindings as plain records, which go into actions and from there
 * into models added to a battle. Frames are then run, and hit points, action numbers or removals
 * show what the scripts did. One longer test lets a shooter and a mouse fight it out with such
 * scripts alone. The last test needs no battle and reads the tables that describe the script
 * types.
 */
import { describe, expect, it, vi } from 'vitest';
import { EXECUTE_SCRIPT_TYPE, MODEL_TYPE, TOUCH_SCRIPT_TYPE } from '../../src/define';
import type { ExecuteScriptData, TouchScriptData } from '../../src/protocols/records';
import { battleScripts } from '../../src/scene/battle/script/battleScripts';
import { action, MICE, modelData, mouseData, PlainBattle } from './fixture';
import { seer } from './scriptFixture';

/**
 * Looks the type number up by its name and lays the parameters beside it. The cast hides missing
 * parameters from the type checker, so a condition that needs some must be given them here.
 */
const when = (name: keyof typeof TOUCH_SCRIPT_TYPE, params: object = {}) =>
  ({ scriptType: TOUCH_SCRIPT_TYPE[name], ...params }) as TouchScriptData;
const then = (name: keyof typeof EXECUTE_SCRIPT_TYPE, params: object = {}) =>
  ({ scriptType: EXECUTE_SCRIPT_TYPE[name], ...params }) as ExecuteScriptData;
/**
 * With isContinue left at 0, a change to the action that is already running starts it again, which
 * the table below and the biting mouse both rely on.
 */
const change = (actionID: number, isContinue = 0) => then('onScriptChangeAction', { actionID, isContinue });

/**
 * The first list holds the conditions, the second the effects for when they all hold, the third
 * those for when they do not. An empty first list always lets the second run.
 */
const bind = (
  arrTouchList: TouchScriptData[],
  arrExecuteList: ExecuteScriptData[],
  arrElseExecuteList: ExecuteScriptData[] = [],
) => ({ bindScriptID: 0, bindScriptName: 'Bind0', arrTouchList, arrExecuteList, arrElseExecuteList });

describe('the scripts of an action', () => {
  // A condition that fails for the model under test, so that the else list has to run.
  const never = when('onScriptCheckCamp', { camp: 0 });
  const nothing = when('onScriptNo');
  // The amounts are negative, so each effect that runs lowers the hit points by its own decimal
  // digit, and the sum tells which ones ran.
  const mark = (hp: number) => then('onScriptAddSelfHp', { hp });

  // Each effect takes a digit of the hit points; action 1 takes a thousand.
  it.each([
    ['run without conditions', [bind([], [mark(-1)])], 1, 0],
    ['pass over conditions of no type', [bind([nothing], [mark(-1)]), bind([nothing, never], [mark(-10)])], 1, 0],
    ['run the others when a condition fails', [bind([never], [mark(-1)], [mark(-10)])], 10, 0],
    ['run those of the next action at once', [bind([], [mark(-1), change(1)]), bind([], [mark(-10)])], 1001, 1],
    [
      'only in the next frame if another effect comes last',
      [bind([], [change(1), mark(-1)]), bind([], [mark(-10)])],
      11,
      1,
    ],
    ['end where they say so', [bind([], [mark(-1), then('onScriptBreakTouch')]), bind([], [mark(-10)])], 1, 0],
    ['end when their action begins again', [bind([], [mark(-1), change(0)]), bind([], [mark(-10)])], 1, 0],
  ])('%s', (_, arrBindScript, hpLost, actionID) => {
    // Take the case that loses 1001: the first binding costs 1 and ends with a change to action 1,
    // whose own 1000 follows in the same frame, while the 10 of the second binding is never
    // reached. With the change placed before the mark, the old action runs to its end for 1 + 10 =
    // 11, and only the action number has moved on.
    const battle = new PlainBattle();
    const next = action(1, { arrBindScript: [bind([], [mark(-1000)])] });
    // 5000 points are far more than the largest loss of 1001, so the model cannot die and disturb
    // the count.
    const data = modelData({ hpParaValue: 5000, arrActionList: [action(0, { arrBindScript }), next] });
    const model = battle.add(data, 1, 1);
    // One frame only, since a second would add the effects of the next action to the cases that
    // merely switch to it.
    battle.runFrames(1);
    expect({ hpLost: 5000 - model.battleData.hp, actionID: model.actionData?.actionID }).toEqual({ hpLost, actionID });
  });

  it('do not hang a battle by switching for ever', () => {
    // The spy keeps the expected warning out of the test output and counts it at the same time.
    const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
    // Action 0 changes to 1 and action 1 back to 0, both without conditions, so following each
    // change at once would never end.
    const arrActionList = [0, 1].map((id) => action(id, { arrBindScript: [bind([], [change(1 - id)])] }));
    const battle = new PlainBattle();
    const model = battle.add(modelData({ arrActionList }), 1, 1);
    battle.runFrames(3);
    // A run time of 3 proves that every frame came to its end, and the single warning that it is
    // not repeated in each frame.
    expect({ frames: model.modelRunTime, warnings: warn.mock.calls.length }).toEqual({ frames: 3, warnings: 1 });
    warn.mockRestore();
  });
});

it('shooters shoot, bullets hit, and mice walk, bite and die', () => {
  // The status is a bit mask with one bit for each model type, so shifting 1 by the type selects
  // enemies alone.
  const enemies = { collisionStatus: 1 << MODEL_TYPE.ENEMY };
  const sees = (modelType: number) =>
    when('onScriptCollision', { modelType, targetAttribute: 0, collisionType: 0, clearCollision: 0 });
  const hit = (targetType: number) =>
    then('onScriptAttackOther', {
      attackCount: 1,
      targetType,
      decreaseHp: 0,
      percent: 0,
      attribute: 0,
      collisionType: 0,
      decreaseAttackType: 0,
      ignoreShield: 0,
    });
  const die = then('onScriptDie', { dieTime: 0 });
  // Removal is itself a script: a model at 0 hit points goes only when this binding runs. It
  // therefore stands first in each action of the shooter and of the mouse.
  const dead = bind([when('onScriptCheckHp', { hp: 0 })], [die]);
  // Only the attack cubes are borrowed from the seer, for they decide what a collision condition
  // can see. The small reach makes bullet and mouse act at close range.
  const near = { arrAttackCollisionCubes: seer({}, 20).arrAttackCollisionCubes! };

  // The hit comes before the death in the effect list, so the bullet strikes once and is then gone
  // instead of flying on through the mouse.
  const bullet = modelData({
    ...near,
    modelType: MODEL_TYPE.BULLET,
    attackParaValue: 0,
    arrActionList: [
      action(0, {
        ...enemies,
        speedXParaValue: 1300,
        arrBindScript: [bind([sees(MODEL_TYPE.ENEMY)], [hit(MODEL_TYPE.ENEMY), die])],
      }),
    ],
  });
  const ready = when('onScriptCheckCDTimes', { cdTime: 10, slowCDTime: 0, cdTimeType: 0, slowCDTimeType: 0 });
  const shoot = then('onScriptCreateBullet', {
    modelID: bullet.modelID,
    actionID: -1,
    offsetX: 20,
    offsetY: 0,
    offsetZ: 30,
  });
  // Clearing the count right after the shot makes the condition wait again, which gives one shot
  // in ten frames as long as an enemy is in sight.
  const shooter = modelData({
    ...seer(),
    hpParaValue: 30,
    arrActionList: [
      action(0, {
        ...enemies,
        arrBindScript: [dead, bind([sees(MODEL_TYPE.ENEMY), ready], [shoot, then('onScriptClearCDTimes')])],
      }),
    ],
  });
  const walk = { collisionStatus: 1 << MODEL_TYPE.CARD, speedXParaValue: -200 };
  // Action 0 walks until a card is near and changes to action 1, which stands still. There the
  // empty second list with a change in the third means: go back to walking once no card is seen.
  // When the action finishes, the mouse bites and starts action 1 anew, so the length of the
  // action sets the pace of the bites.
  const walker = mouseData({
    ...near,
    arrActionList: [
      action(0, { ...walk, arrBindScript: [dead, bind([sees(MODEL_TYPE.CARD)], [change(1)])] }),
      action(1, {
        ...walk,
        speedXParaValue: 0,
        arrBindScript: [
          dead,
          bind([sees(MODEL_TYPE.CARD)], [], [change(0)]),
          bind([when('onScriptActionFinish')], [hit(MODEL_TYPE.CARD), change(1)]),
        ],
      }),
    ],
  });

  const fight = (hp: number) => {
    const battle = new PlainBattle();
    const card = battle.add(shooter, 1, 1);
    const mouse = battle.add(walker, 5, 1, MICE);
    // Set after adding, so that both fights can share one model and differ in the hit points
    // alone.
    mouse.battleData.hp = hp;
    let frames = 0;
    // The limit of 1000 frames ends a fight that nobody wins. Both flags would then be false and
    // the comparison fails instead of the test hanging.
    while (!card.battleState.isDeleteDie && !mouse.battleState.isDeleteDie && frames < 1000) {
      battle.runFrames(1);
      frames++;
    }
    return {
      isCardGone: card.battleState.isDeleteDie,
      isMouseGone: mouse.battleState.isDeleteDie,
      cardHp: card.battleData.hp,
    };
  };
  // Ten a shot, a shot in ten frames, two in the air; three bites of ten frames each kill the card.
  expect(fight(100)).toEqual({ isCardGone: false, isMouseGone: true, cardHp: 30 });
  // 400 points would need forty shots, but the card has only 30, which three bites of ten use up
  // first.
  expect(fight(400)).toEqual({ isCardGone: true, isMouseGone: false, cardHp: 0 });
});

it('the editor offers every type, and knows what carries it out', () => {
  const { arrTouchScriptData, arrExecuteScriptData, distTouchScriptData, distExecuteScriptData } = battleScripts;
  const types = arrExecuteScriptData.map(({ scriptType }) => scriptType);
  // Type 74 stands between 6 and 7, so the list has an order of its own and must not be sorted by
  // number.
  expect(types.slice(4, 8)).toEqual([5, 6, 74, 7]);
  // The set drops repeated types, so 81 counts different effects, while the triggers are counted
  // as they stand.
  expect({ triggers: arrTouchScriptData.length, effects: new Set(types).size }).toEqual({ triggers: 36, effects: 81 });
  // These two maps lead from a type number to the name of the method that carries it out.
  expect([distTouchScriptData.get(2), distExecuteScriptData.get(81)]).toEqual([
    'onScriptGoTrack',
    'onScriptVerticalRotation',
  ]);
  expect(arrTouchScriptData.at(-1)).toEqual({
    scriptType: 36,
    execScript: 'onScriptCheckAttackType',
    scriptName: '检查攻击类型',
    scriptDesc: 'attackType 18 =垂直转向',
  });
});
