/*
 * Wins battles whose result report goes wrong on the line, and checks that the client keeps the
 * win, sends it again from the town and is paid for it. Most tests win through `won`, which
 * damages the line first, because setting the battle status to SUCCESS is what sends the report.
 * The kept record then lives in `local.jsonData`, and `comeBack` or `reload` carries it into a new
 * session, where entering the town sends it. Coins are read from the sandbox player and screens
 * from the client, so what was paid is compared with what was told.
 */
import { expect, test, vi } from 'vitest';
import type { Player } from '../../../sandbox/Player';
import { listen } from '../../../src/components/base';
import { EventListener } from '../../../src/core/EventListener';
import { local } from '../../../src/core/local';
import { systemTimeMgr } from '../../../src/core/systemTimeMgr';
import { accountServerData } from '../../../src/data/accountServerData';
import { BATTLE_STATE, GAME_CODE, ROLE_BASE_ID, SCENE_BATTLE_TYPE } from '../../../src/define';
import { ENTER_MAIN_SCENE_TYPE, FORM_EVENT, SERVER_NOTIFY_CLIENT_FROM } from '../../../src/define/client';
import { logicMessageInfo } from '../../../src/dialog/connection';
import { game } from '../../../src/engine';
import { keptRecords } from '../../../src/form/battle/report/keptRecords';
import { sendLateResults } from '../../../src/form/battle/report/lateResults';
import { enterTown } from '../../../src/gallery/enterTown';
import { logicClient } from '../../../src/net/LogicClient';
import type { GameGroupData } from '../../../src/protocols/records';
import { reload, type Session } from '../../play/openAs';
import { beginStage } from '../../play/wins';
import { comeBack } from '../../town/fixture';
import { fromTown } from './fixture';

const SEND = 'logic/battle/SendBattleGameOver';
const TOO_LATE = '“漏米的口袋”的战果送到得太晚，不能再记了。如果奖励还没有到，再赢一局就好。';

/** A battle that was won just now, while the line has a fault. */
async function won(fault: (me: Session) => void, mapId = 10502, prepare?: (player: Player) => void) {
  const { me, scene } = await fromTown(mapId, 'demo', prepare);
  // The balance before the win is the zero point of `gained`. That is a function because the coins
  // may come much later, through another session of the same sandbox player, and each call reads
  // the balance anew.
  const coins = me.player.value(ROLE_BASE_ID.COIN);
  fault(me);
  scene.battle.setBattleStatus(BATTLE_STATE.SUCCESS);
  // Waits for the report to be sent, not for its answer, which under some of these faults does not
  // come.
  await me.until(() => me.line.calls(SEND).length);
  return { me, gained: () => me.player.value(ROLE_BASE_ID.COIN) - coins };
}

/**
 * A frame replaced by null is dropped on its way up, so the server knows nothing of the win. With
 * `lose` the server has counted it and just the answer is missing, so sending again must not pay
 * twice.
 */
const neverArrives = (me: Session) => me.line.tamper('up', SEND, () => null);
const isAnsweredInVain = (me: Session) => me.line.lose(SEND);

/** What the player is told in the town, and how often his client reports a battle there. */
async function heardInTown(before: Session, account?: string) {
  const { me } = await comeBack(before, account);
  await me.wait(3);
  // The calls are counted per session: a session that comes back after one with a report starts at
  // 0 again.
  return { me, texts: me.texts(), screens: me.screens(), reports: me.line.calls(SEND).length };
}

test.each([
  ['has not reached the server', neverArrives],
  ['was counted, though the answer was lost', isAnsweredInVain],
])('a win that %s is paid once, and shown to the player who comes back', async (_case, fault) => {
  const { me: before, gained } = await won(fault);
  const { me, texts } = await heardInTown(before);
  // The amount on the screen must equal the coins the sandbox really added. If the win were paid
  // twice, `gained()` would double and no longer match the amount shown for one battle.
  expect(texts).toEqual(expect.arrayContaining(['“漏米的口袋”的战果补上了', `x${gained()}`, '金币']));
  // Coming back once more finds no record: no dialog lies over the town and nothing is sent.
  expect(await heardInTown(me)).toMatchObject({ screens: ['TownForm'], reports: 0 });
});

test('a win that the server does not take any more is told once, and forgotten', async () => {
  const { me: before } = await won(neverArrives);
  // A deep copy, since the session that follows works on `local.jsonData` itself and would change
  // a mere reference.
  const stored = structuredClone(local.jsonData);
  const elsewhere = await reload(before, 'demo');
  // The same account begins another stage without the kept record. After that the server no longer
  // accepts the first win.
  await beginStage(elsewhere, 10102);
  // The record is put back before the player returns, so the client finds it, reports it once and
  // is told that it is too late.
  local.jsonData = stored;
  const { me, texts, reports } = await heardInTown(elsewhere);
  expect({ texts, reports }).toEqual({ texts: expect.arrayContaining([TOO_LATE]), reports: 1 });
  expect(await heardInTown(me)).toMatchObject({ screens: ['TownForm'], reports: 0 });
});

test('a win waits for its own player, whoever plays on the device before', async () => {
  const { me: before, gained } = await won(neverArrives);
  // The second account finds the first one's record in the storage. It must neither send it nor
  // clear it, or the last step could not pay.
  const other = await heardInTown(before, 'demo2');
  expect({ reports: other.reports, gained: gained() }).toEqual({ reports: 0, gained: 0 });
  await heardInTown(other.me);
  expect(gained()).toBeGreaterThan(0);
});

test('a server that fails at first is asked again', async () => {
  const { me: before, gained } = await won(neverArrives);
  // `reload` and `enterTown` are called one by one here, because the fault has to be set on the
  // new session's line before the town sends the record.
  const me = await reload(before, 'demo', local.jsonData);
  me.line.fail(SEND);
  await me.finish(enterTown());
  // The first attempt fails, so the award can appear only after a second one; the limit of 8
  // leaves time for that.
  await me.until(() => me.screens().includes('AwardTipForm'), 8);
  expect(gained()).toBeGreaterThan(0);
  expect(me.faults()).toEqual([]);
});

test('a win on a device that is not verified yet is paid when the player has typed the code', async () => {
  const isHeldUp = ({ line }: Session) => line.refuse(SEND, GAME_CODE.ROLE_TIP_SEND_VERIFY_CODE);
  const { me: before } = await won(isHeldUp);
  await before.wait(1);
  const me = await reload(before, 'demo', local.jsonData);
  // A refusal belongs to one session's line and is used up by one call, so the new session needs
  // its own for the report it sends on entering the town.
  isHeldUp(me);
  me.player.push('logic/notify/NotifyOpenVerifyCode', {});
  await me.finish(enterTown());
  await me.until(() => me.findAll('sendBtn').length);
  // The client asks again meanwhile, in vain.
  isHeldUp(me);
  await me.tap('sendBtn');
  await me.type('verifyCodeEditBox', '1234');
  await me.tap('verifyBtn');
  // No more refusals are set by now, so the next attempt after the code was accepted goes through.
  await me.until(() => me.texts().includes('“漏米的口袋”的战果补上了'), 10);
});

test('a battle that the server does not take does not hold up the next one', async () => {
  const { me: before } = await won(neverArrives);
  const [kept] = keptRecords();
  // Both levels are copied, so that changing the id leaves the real record as it was.
  const unwanted = { ...kept!, record: { ...kept!.record, passUniqueId: 'unwanted' } };
  local.setGlobalData('battleRecords', [unwanted, kept]);
  const me = await reload(before, 'demo', local.jsonData);
  // The refusal meets the first report, which is the unwanted one because it stands first in the
  // list. The real record must follow it and be paid.
  me.line.refuse(SEND, GAME_CODE.FAILED);
  await me.finish(enterTown());
  await me.until(() => me.screens().includes('AwardTipForm'), 8);
  const sent = me.line.calls(SEND).map(({ battleGameOverData }) => battleGameOverData.passUniqueId);
  // Just the first two reports matter: their order shows that the refused one was passed over
  // rather than tried again first.
  expect(sent.slice(0, 2)).toEqual(['unwanted', kept!.record.passUniqueId]);
});

test('who comes to the town twice before the answer is told once', async () => {
  const { me: before } = await won(neverArrives);
  const me = await reload(before, 'demo', local.jsonData);
  const release = me.line.delay(SEND);
  await me.finish(enterTown());
  // A second request while the first report is still unanswered, as if the town had been entered
  // again.
  sendLateResults();
  await me.until(() => me.line.calls(SEND).length);
  release();
  await me.until(() => me.screens().includes('AwardTipForm'));
  await me.wait(2);
  await me.tap('closeBtn', me.find('AwardTipForm'));
  await me.wait(2);
  // After the award is closed, a second notice would now stand over the town and show up in this
  // list.
  expect(me.screens()).toEqual(['TownForm']);
});

test('who wins after the client has given the line up is asked to log in, and is paid then', async () => {
  const { me: before, town, scene } = await fromTown(10502);
  const coins = before.player.value(ROLE_BASE_ID.COIN);
  // Restarting is replaced by an empty function, so the session stays usable and `comeBack` can
  // play the part of the new login.
  const restart = vi.spyOn(game, 'restart').mockImplementation(() => {});
  listen(town, { [FORM_EVENT.LOGIC_MESSAGE_INFO]: logicMessageInfo });
  for (let binds = 0; binds < 11; binds++) void logicClient.bindServer();
  // Each cut is followed by time for the client to try again. The loop ends on the client's own
  // flag, so it does not depend on how many attempts it makes.
  while (!logicClient.isGivenUp) {
    before.line.cut();
    await before.wait(6);
  }
  scene.battle.setBattleStatus(BATTLE_STATE.SUCCESS);
  await before.until(() => before.texts().includes('检测到游戏网络不稳定，请重新登录游戏，这一局的战果登录后会送到'));
  await before.tap('sureBtn');
  expect(restart).toHaveBeenCalledOnce();
  await heardInTown(before);
  expect(before.player.value(ROLE_BASE_ID.COIN)).toBeGreaterThan(coins);
});

test('who fights alone when a maintenance begins can still win, and is paid at the next login', async () => {
  const { me: before, scene } = await fromTown(10502);
  const coins = before.player.value(ROLE_BASE_ID.COIN);
  vi.spyOn(game, 'restart').mockImplementation(() => {});
  // The window has already begun and is still open: at a system time of 1000 it would run from 999
  // to 1600.
  const [maintainStartTime, maintainCompleteTime] = [systemTimeMgr.systemTime - 1, systemTimeMgr.systemTime + 600];
  const window = { ...accountServerData.getCurrentGroup()!, maintainStartTime, maintainCompleteTime };
  EventListener.emit(SERVER_NOTIFY_CLIENT_FROM.NOTIFY_GAME_GROUP_MAINTAIN, window as unknown as GameGroupData);
  await before.until(() => logicClient.isGivenUp);
  await before.wait(1);
  // The line is given up, yet no dialog may cover the battle. The player is asked to log in only
  // after he has won.
  expect(before.screens()).toEqual(['BattleForm']);
  scene.battle.setBattleStatus(BATTLE_STATE.SUCCESS);
  await before.until(() => before.screens().includes('BaseTips'));
  await before.tap('sureBtn');
  await heardInTown(before);
  expect(before.player.value(ROLE_BASE_ID.COIN)).toBeGreaterThan(coins);
});

test('a win that is paid while the next battle loads is told in the town, not over that battle', async () => {
  const { me: before } = await won(neverArrives);
  const me = await reload(before, 'demo', local.jsonData);
  const release = me.line.delay(SEND);
  const town = await me.finish(enterTown());
  // The report must be under way before the next battle is opened; its answer is then let go while
  // that battle is loading.
  await me.until(() => me.line.calls(SEND).length);
  EventListener.emit(FORM_EVENT.ADD_BATTLE_SCENE, SCENE_BATTLE_TYPE.SINGLE, 10102);
  await me.until(() => town.battleBaseScene);
  release();
  await me.until(() => me.screens().includes('BattleForm') && !me.screens().includes('LoadingScene'));
  // Leaves time for an award that wrongly opens over the battle to be seen by the next check.
  await me.wait(2);
  expect(me.screens()).toEqual(['BattleForm']);
  EventListener.emit(FORM_EVENT.ENTER_MAIN_SCENE, ENTER_MAIN_SCENE_TYPE.LEAVE_BATTLE, 10102);
  await me.until(() => me.screens().includes('AwardTipForm'));
});
