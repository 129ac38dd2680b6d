/*
 * Plays a real battle through taps and compares two records of its sounds: what the game asked of
 * AudioMgr and what the headless device received. The spy calls through, so one request can show
 * up in both. It is set before the battle is entered, so that requests made on entry are recorded
 * too.
 */
import { expect, it, vi } from 'vitest';
import { FOOD_IDS } from '../../../content/cast';
import { NOISES } from '../../../content/tables/battle/noises';
import { AudioMgr } from '../../../src/core/AudioMgr';
import { device, tap } from '../../../src/engine/headless';
import { cellPoint, enterBattle } from '../../play/battle';
import { openAs } from '../../play/openAs';

const [PLACED, FIRE_PICKED] = ['1006', '1002'];

it('a battle is heard: every sound that it asks for reaches the device', async () => {
  const me = await openAs('demo');
  const asked = vi.spyOn(AudioMgr.instance(), 'playSound');
  const scene = await enterBattle(me, 10102);
  await me.tap('startBattleBtn');
  await me.until(() => scene.isPlaying);
  await me.wait(0.2);
  tap(
    scene.hud.slots.arrBattleMenuCardGridList.find((cell) => cell.getBattleCardData()?.modelID === FOOD_IDS.stove)!
      .node,
  );
  tap(cellPoint(scene, 1, 0));
  await me.until(() => scene.battle.lists.arrFireModelList.length);
  await me.wait(2);
  const { x, y } = scene.battle.lists.arrFireModelList[0]!.position;
  tap(scene.node.toWorld({ x, y: y + 20 }));
  scene.onClickAutoBattle(10102);
  await me.until(() => Object.keys(scene.battle.battleGameOverData.distKillEnemyCount).length > 0, 90);
  await me.wait(0.5);

  // Takes the digits after "effect/", so "effect/1006" gives "1006"; paths without such a part
  // vanish in flatMap.
  const effectsOf = (paths: string[]) => new Set(paths.flatMap((path) => path.match(/effect\/(\d+)/)?.[1] ?? []));
  const heard = effectsOf(device().sounds.map(({ url }) => url));
  expect(heard).toEqual(effectsOf(asked.mock.calls.flat()));
  // Two empty sets would be equal as well, so these four sounds prove that something was heard.
  expect([...heard]).toEqual(expect.arrayContaining([PLACED, FIRE_PICKED, NOISES.sling, NOISES.hit]));
});
