/*
 * Plays battles in a headless session to their end and follows the call that carries the result:
 * lost, late, refused or repeated, and what the player can do meanwhile. Setting the battle status
 * starts the sending, so a test that disturbs the line does so before that step. The outcome is
 * then read from screens, texts, heard events and the calls counted on the line. One table-driven
 * test skips the fight and hands a made-up record straight to the result code, to compare which
 * deck and field are saved.
 */
import { expect, test, vi } from 'vitest';
import { FOOD_IDS } from '../../../content/cast';
import { analysesChapterConfig } from '../../../src/config/analysesChapterConfig';
import { BATTLE_RESULT_TYPE, BATTLE_STATE, GAME_CODE, MAP_TYPE, ROLE_BASE_ID } from '../../../src/define';
import { BATTLE_EVENT } from '../../../src/define/battle';
import { ENTER_MAIN_SCENE_TYPE, FORM_EVENT } from '../../../src/define/client';
import { baseTips } from '../../../src/dialog/messageBox';
import { game } from '../../../src/engine';
import { tap } from '../../../src/engine/headless';
import { pretendTeam } from '../../../src/gallery/pretendTeam';
import { logicClient } from '../../../src/net/LogicClient';
import type { BattleGameResultData } from '../../../src/protocols/records';
import { fromTown, heard, inBattle } from './fixture';

const SEND = 'logic/battle/SendBattleGameOver';
const { SUCCESS, FAILED } = BATTLE_RESULT_TYPE;

test('a won battle whose answer is lost is sent until it arrives, and counts once', async () => {
  const { me, scene, battle } = await inBattle(10502);
  const results = heard(BATTLE_EVENT.NOTIFY_BATTLE_GAME_RESULT_DATA);
  const coins = me.player.value(ROLE_BASE_ID.COIN);
  // The loss covers one call only. The second sending is answered, and the line counts the lost
  // one too, hence two calls below.
  me.line.lose(SEND);
  battle.setBattleStatus(BATTLE_STATE.SUCCESS);
  await me.wait(1);
  // The result is still on its way here, so the pause button must neither open a form nor raise a
  // toast.
  await me.tap('pauseBattleBtn');
  expect({ screens: me.screens(), toasts: me.toasts }).toEqual({ screens: ['BattleForm'], toasts: [] });

  await me.until(() => me.screens().includes('BaseTips'));
  // Closing this question only puts it off. A tap on the battlefield brings it back, and its
  // sureBtn sends again.
  await me.tap('closeBtn');
  tap(scene.node);
  await me.wait();
  await me.tap('sureBtn');
  await me.until(() => results.length);
  const [result, earlierBest] = results[0] as [BattleGameResultData, unknown];
  expect({ outcome: result.resultType, earlierBest, timesSent: me.line.calls(SEND).length }).toEqual({
    outcome: SUCCESS,
    earlierBest: undefined,
    timesSent: 2,
  });
  // The coins grow by one result although two calls went out. If both were counted, the gain would
  // be twice result.coin.
  expect(me.player.value(ROLE_BASE_ID.COIN)).toBe(coins + result.coin);
});

test('a lone player can leave a battle of which the server never takes the result', async () => {
  const { me, battle } = await inBattle();
  const ways = heard(FORM_EVENT.ENTER_MAIN_SCENE);
  const isAsked = (words: string) => me.until(() => me.texts().join().includes(words));
  // A null in place of the outgoing call means that the server never gets it, so the client sees
  // silence and not a refusal.
  me.line.tamper('up', SEND, () => null);
  battle.setBattleStatus(BATTLE_STATE.FAILURE);
  await isAsked('还没送到');
  await me.tap('closeBtn');
  await me.tap('pauseBattleBtn');
  await isAsked('点“取消”离开战场，回到城里会接着送');
  // From here the server answers, but with a refusal, which is a different path to the same choice
  // of leaving.
  me.line.refuse(SEND, GAME_CODE.FAILED);
  await me.tap('sureBtn');
  // The words looked for next are also part of the previous question. Without this pause the old
  // box could satisfy the check before the refusal has come.
  await me.wait(1);
  await isAsked('点“取消”离开战场');
  await me.tap('closeBtn');
  expect(ways).toEqual([[ENTER_MAIN_SCENE_TYPE.LEAVE_BATTLE, 10102]]);
});

test('an answer that comes after the question whether to send again needs no second call', async () => {
  const { me, battle } = await inBattle();
  // The answer is held back until release is called, which lets the question open first.
  const release = me.line.delay(SEND);
  battle.setBattleStatus(BATTLE_STATE.SUCCESS);
  await me.until(() => me.screens().includes('BaseTips'));
  release();
  await me.wait(0.5);
  // By now the answer is there, so this button must go on with it and not send. A second sending
  // would make the count 2.
  await me.tap('sureBtn');
  await me.until(() => me.screens().includes('BattleGameOverForm'));
  expect(me.line.calls(SEND)).toHaveLength(1);
});

test('a player whose result was lost can look at what he has found before he sends it again', async () => {
  const { me, scene, battle } = await inBattle();
  me.line.lose(SEND);
  battle.setBattleStatus(BATTLE_STATE.SUCCESS);
  await me.until(() => me.screens().includes('BaseTips'));
  await me.tap('closeBtn');
  await me.tap('battleBagBtn');
  // The put-off question must be gone from the list of screens, or it would lie over the bag.
  expect(me.screens()).toEqual(['BattleForm', 'BattleDropAwardForm']);
  await me.tap('closeBtn');
  tap(scene.node);
  await me.until(() => me.screens().includes('BaseTips'));
  await me.tap('sureBtn');
  await me.until(() => me.screens().includes('BattleGameOverForm'));
  expect(me.screens()).toEqual(['BattleForm', 'BattleGameOverForm']);
});

test('a result that is lost while the servers close does not hide the way out of the game', async () => {
  const { me, battle } = await inBattle();
  const restart = vi.fn();
  // The maintenance box is opened before the result is lost, and its button calls restart. The
  // question about sending again uses the same kind of box and must not take its place.
  await me.finish(baseTips.openView('系统维护', restart));
  me.line.lose(SEND);
  battle.setBattleStatus(BATTLE_STATE.SUCCESS);
  // The wait leaves ample time for the lost call to be given up. One restart and one sending then
  // prove that the tap reached the maintenance box.
  await me.wait(30);
  await me.tap('sureBtn');
  expect({ restarts: restart.mock.calls.length, timesSent: me.line.calls(SEND).length }).toEqual({
    restarts: 1,
    timesSent: 1,
  });
});

test('a pause at the very end of the battle does not hold up its result', async () => {
  const { me, battle } = await inBattle();
  battle.setBattleStatus(BATTLE_STATE.SUCCESS);
  // There is no wait between the end of the battle and this tap, so the pause arrives while the
  // result is under way.
  await me.tap('pauseBattleBtn');
  await me.until(() => me.screens().includes('BattleGameOverForm'));
  expect({ screens: me.screens(), isPaused: game.paused }).toEqual({
    screens: ['BattleForm', 'BattleGameOverForm'],
    isPaused: false,
  });
});

test('a refused result says why, saves nothing, and can be sent again or left', async () => {
  const { me, battle } = await inBattle();
  const ways = heard(FORM_EVENT.ENTER_MAIN_SCENE);
  const results = heard(BATTLE_EVENT.NOTIFY_BATTLE_GAME_RESULT_DATA);
  me.line.refuse(SEND, GAME_CODE.BATTLE_RESULT_VITALITY_NOT_ENOUGH);
  battle.setBattleStatus(BATTLE_STATE.SUCCESS);
  await me.wait(1);
  // The refusal is set up again so that the second sending fails as well and the question has to
  // return.
  me.line.refuse(SEND, GAME_CODE.BATTLE_RESULT_VITALITY_NOT_ENOUGH);
  await me.tap('sureBtn');
  await me.wait(1);
  expect({ toasts: me.toasts, texts: me.texts() }).toEqual({
    toasts: [],
    texts: expect.arrayContaining([
      expect.stringMatching(/体力.*\n这一局的战果没有记上。点“确定”再送一次，点“取消”离开战场。/),
    ]),
  });
  // After a refusal this button leaves the battle at once, whereas after a lost answer it only
  // closes the question.
  await me.tap('closeBtn');
  expect(ways).toEqual([[ENTER_MAIN_SCENE_TYPE.LEAVE_BATTLE, 10102]]);
  expect({ results, decksSaved: me.line.calls('logic/battle/SaveBattleSelectCardDataList') }).toEqual({
    results: [],
    decksSaved: [],
  });
});

const CHAPTER = 'logic/battle/SaveChapterBattleGridDataList';
const CHALLENGE = 'logic/game/SaveChallengeBattleCardList';
const EXPEDITION = 'logic/game/SaveGuildExpeditionCardList';

// Each saved entry holds the route, the fire value and the rows of the field. BASE sends 0 where
// the record says 75. The grids go in with rows 1 and 2. In the won cases the second comes out at
// row 4, the position passed separately, while the lost expedition keeps [1, 2].
test.each([
  { kind: 'BASE', outcome: SUCCESS, saved: [[CHAPTER, 0, [1, 4]]] },
  { kind: 'BASE', outcome: FAILED, saved: [] },
  { kind: 'BASE', outcome: SUCCESS, saved: [], inTeam: true },
  { kind: 'FUSION', outcome: SUCCESS, saved: [[CHAPTER, 75, [1, 4]]] },
  { kind: 'CHALLENGE', outcome: SUCCESS, saved: [[CHALLENGE, 75, [1, 4]]] },
  { kind: 'GUILD_EXPEDITION', outcome: FAILED, saved: [[EXPEDITION, 75, [1, 2]]] },
] as const)('$kind with the outcome $outcome saves a chosen deck, and of the field $saved', async (example) => {
  const { me, hud, battle, deck } = await inBattle();
  const before = await me.finish(logicClient.ApiGetBattleRecordCardUniqueIdList());
  // The recorded deck has to differ from the one in use, or the last check could not tell a saved
  // deck from an untouched one.
  expect(before).not.toEqual(deck());
  const { uin } = me.player;
  const record = { ...battle.battleGameOverData, battleResult: example.outcome, surplusFireValue: 75 };
  const grids = [FOOD_IDS.stove, String(uin)].map((modelID, i) => ({ row: i + 1, column: 1, modelID, level: 0 }));
  // The map type is read from the hud and from the config, so both are given the same changed
  // record. The spy is taken off by hand before the checks.
  const map = vi.spyOn(analysesChapterConfig, 'getMapInfoById');
  hud.mapInfo = { ...hud.mapInfo, mapType: MAP_TYPE[example.kind] };
  map.mockReturnValue(hud.mapInfo);
  if ('inTeam' in example) pretendTeam();
  await me.finish(hud.battleResult.showBattleGameOver(record, grids, { row: 4, column: 0 }));
  // The same ending is reported twice on purpose. The second report must add neither a sending nor
  // a saved field.
  await me.finish(hud.battleResult.showBattleGameOver(record));
  map.mockRestore();

  const saved = ([CHAPTER, CHALLENGE, EXPEDITION] as const).flatMap((route) =>
    me.line
      .calls(route)
      .map((call) => [route, call.surplusFireValue, call.arrBattleGridDataList.map(({ row }) => row)]),
  );
  expect({ saved, timesSent: me.line.calls(SEND).length }).toEqual({ saved: example.saved, timesSent: 1 });
  // BASE replaces the recorded deck in all three of its cases, also when lost or in a team. The
  // other types leave it as it was.
  const kept = example.kind === 'BASE' ? deck() : before;
  expect(await me.finish(logicClient.ApiGetBattleRecordCardUniqueIdList())).toEqual(kept);
});

test('who goes on while the line is away is let back into the town, and his field reaches the server later', async () => {
  const save = 'logic/battle/SaveChapterBattleGridDataList';
  const { me, town, win } = await fromTown(10102);
  // The first attempt to save the field is swallowed and takes the whole line down for 60, so the
  // next stage cannot get its battle data.
  me.line.tamper('up', save, () => {
    me.line.cut(60);
    return null;
  });
  await win();
  await me.until(() => me.findAll('下一关').length);
  await me.tap('下一关');
  await me.until(() => me.findAll('获取战斗数据出错').length, 30);
  await me.tap('确定');
  await me.until(() => town.townSceneView, 5);
  // Counted while the line is still down. Exactly one more call may follow once it is back, so a
  // field delivered twice would fail.
  const saved = me.line.calls(save).length;
  await me.wait(60);
  expect(me.line.calls(save)).toHaveLength(saved + 1);
});
