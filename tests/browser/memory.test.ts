/*
 * Enters a battle, leaves it and checks that its scene, model and HUD can be garbage collected.
 * The page keeps weak references to them in `left`, taken while the battle runs, and the test
 * counts those that still lead to an object.
 */
import { expect, test } from 'vitest';
import { SCENE_BATTLE_TYPE } from '../../src/define';
import { ENTER_MAIN_SCENE_TYPE, FORM_EVENT } from '../../src/define/client';
import type { BattleSingleScene } from '../../src/scene/battle/scenes/BattleSingleScene';
import { openPlayer } from './players';

const MAP_ID = 10102;

declare global {
  /** What the player has left behind. */
  var left: WeakRef<object>[];
}

/** Runs in the page. True once a battle runs, whose parts are then in `left`. */
function isFighting(): boolean {
  const scenes = dev.find('Canvas/BattleSceneNode')?.components as BattleSingleScene[] | undefined;
  const scene = scenes?.find((one) => one.battle?.battleGameFrames > 60);
  // Weak references don't keep their targets alive, so the measurement itself holds nothing.
  if (scene) globalThis.left = [scene, scene.battle, scene.hud].map((part) => new WeakRef(part));
  // Returns a boolean, not the scene: `waitForFunction` hands back a handle to the result, and a
  // handle to the scene would hold it.
  return scene !== undefined;
}

test('nothing holds a battle that the player has left, neither the game nor the renderer', async () => {
  const player = await openPlayer();
  const { page } = player;
  await player.enterTown('demo');
  const enter = [FORM_EVENT.ADD_BATTLE_SCENE, SCENE_BATTLE_TYPE.SINGLE, MAP_ID] as const;
  await page.evaluate((args) => dev.EventListener.emit(...args), enter);
  await player.tap('startBattleBtn');
  await page.waitForFunction(isFighting);
  const leave = [FORM_EVENT.ENTER_MAIN_SCENE, ENTER_MAIN_SCENE_TYPE.LEAVE_BATTLE, MAP_ID] as const;
  await page.evaluate((args) => dev.EventListener.emit(...args), leave);
  await player.sees('一周竞赛');

  // The test player remembers what he has tapped last.
  await page.evaluate('look = undefined');
  const countHeld = async () => {
    await page.requestGC();
    return page.evaluate(() => left.filter((part) => part.deref()).length);
  };
  // Polled, since one collection may come before the last reference is dropped.
  await expect.poll(countHeld).toBe(0);
  expect(player.errors).toEqual([]);
});
