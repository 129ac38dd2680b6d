/*
 * Checks when the browser should ask a player who leaves the page. `watchPage` returns a function
 * that tells whether it would ask at that moment, and the tests sample it at each stage of a
 * battle.
 */
import { expect, test, vi } from 'vitest';
import { BATTLE_STATE } from '../../../src/define';
import { device } from '../../../src/engine/headless';
import { MainScene } from '../../../src/startup/MainScene';
import { watchPage } from '../../play/leavingPage';
import { fromTown } from './fixture';

test('the browser asks who leaves the page while a battle is fought, and until its result is in', async () => {
  let isAsked = () => false;
  // Watching begins in the callback that `fromTown` runs on the way into the battle, so the answer
  // is assigned there and starts as a plain false.
  const { me, scene, readyOn } = await fromTown(10102, 'demo', () => (isAsked = watchPage()));
  const asked: Record<string, boolean> = { playing: isAsked() };
  await me.tap('pauseBattleBtn');
  asked.paused = isAsked();
  await me.tap('重新开始');
  await readyOn(10102);
  // While cards are being chosen nothing can be lost yet, so the question pauses until the battle
  // starts again.
  asked.choosing = isAsked();
  await me.tap('startBattleBtn');
  await me.until(() => scene.isPlaying);
  asked.playingAgain = isAsked();
  const release = me.line.delay('logic/battle/SendBattleGameOver');
  scene.battle.setBattleStatus(BATTLE_STATE.FAILURE);
  await me.wait(0.2);
  asked.sendingResult = isAsked();
  release();
  await me.until(() => me.screens().includes('BattleGameOverForm'));
  asked.seeingResult = isAsked();
  expect(asked).toEqual({
    playing: true,
    paused: true,
    choosing: false,
    playingAgain: true,
    sendingResult: true,
    seeingResult: false,
  });
});

test('nobody is asked when the app shell has changed the account', async () => {
  let isAsked = () => false;
  const { me } = await fromTown(10102, 'demo', () => (isAsked = watchPage()));
  const asked = [isAsked()];
  // The sample is taken inside the restart call, because by then the question must already be off.
  vi.spyOn(device().platform, 'restart').mockImplementation(() => asked.push(isAsked()));
  MainScene.prototype.switchUserAccountFinished();
  expect(asked).toEqual([true, false]);
  expect(me.faults()).toEqual([]);
});
