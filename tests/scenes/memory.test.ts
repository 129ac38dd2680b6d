/*
 * Checks that a battle can be collected as garbage once the player has left it. Each way of
 * leaving plays a battle in its own function and returns just the session and the watched parts,
 * so no local variable of the test keeps the scene alive. heldOf then names the parts that are
 * still held, and the list has to be empty.
 */
import { expect, test, vi } from 'vitest';
import { guideData } from '../../src/data/guide';
import { ROLE_BASE_ID } from '../../src/define';
import { closeBattle } from '../../src/gallery/openBattle';
import type { BattleSingleScene } from '../../src/scene/battle/scenes/BattleSingleScene';
import { beforeBattle, fromTown } from '../form/battle/fixture';
import { watchPage } from '../play/leavingPage';
import { heldOf, watched } from '../play/memory';

const partsOf = (scene: BattleSingleScene) => watched({ scene, battle: scene.battle, hud: scene.hud });

/** Wins a battle that was entered from the town, and goes back there. */
async function winAndLeave() {
  const { me, town, scene, win } = await fromTown(10102, 'demo', watchPage);
  const parts = partsOf(scene);
  await win();
  await me.tap('返回');
  await me.until(() => !town.battleBaseScene);
  return { me, parts };
}

/** Leaves the very first battle, in which the guide points at cards and buttons. */
async function leaveLesson() {
  vi.spyOn(guideData, 'show').mockResolvedValue();
  const { me, scene, start } = await beforeBattle(10101, 'fresh', (player) =>
    player.setValues({ [ROLE_BASE_ID.BEGINNER_GUIDE_PROGRESS]: 1 }),
  );
  await start();
  // Makes sure that the guide really points at a node of this battle; otherwise the test could
  // pass without having anything to let go.
  expect(guideData.distGuideNodeDataList.START_BATTLE?.node?.isValid).toBe(true);
  const parts = partsOf(scene);
  closeBattle();
  return { me, parts };
}

test.each([
  ['won', winAndLeave],
  ['led by the guide', leaveLesson],
])('nothing holds a battle that was %s, once the player has left it', async (_, leave) => {
  expect(await heldOf(await leave())).toEqual([]);
});
