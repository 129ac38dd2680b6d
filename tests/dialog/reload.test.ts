/** An update has taken the old files away, or a script did not arrive: a browser that remembers this has to reload. */
import { afterEach, expect, onTestFinished, test, vi } from 'vitest';
import { EventListener } from '../../src/core/EventListener';
import { formMgr } from '../../src/core/formMgr';
import { SCENE_BATTLE_TYPE } from '../../src/define';
import { FORM_EVENT, FormPath } from '../../src/define/client';
import { assets } from '../../src/engine';
import { FileGone } from '../../src/engine/backend';
import { device } from '../../src/engine/headless';
import * as battleScenes from '../../src/scene/town/battleScenes';
import { fromTown } from '../form/battle/fixture';
import { openAs, type Session } from '../play/openAs';
import { inTown } from '../town/fixture';

/**
 * The three words must come in this order, and the `s` flag lets the gaps between them span line
 * breaks. Without such a text it gives undefined, so it also serves as a condition to wait for.
 */
const question = (me: Session) => me.texts().find((text) => /无法加载.*更新.*刷新/s.test(text));

afterEach(() => vi.restoreAllMocks());

/** The files behind these screens are gone until the test ends. They must not have been open before. */
function lose(...files: string[]): void {
  // A function, so the rejection arises only when the file is asked for, and anew each time.
  const gone = () => Promise.reject(new TypeError('Failed to fetch dynamically imported module'));
  assets.addPrefabs(Object.fromEntries(files.map((file) => [`src/form/${file}.prefab.ts`, gone])));
  // Gives the real loaders back after the test. The pattern covers three folders only: a file that
  // a test loses from another folder would stay lost for the tests after it, unless its folder is
  // added here.
  const all = import.meta.glob('../../src/form/{bag,battle,tips}/*.prefab.ts');
  onTestFinished(() => assets.addPrefabs(all));
}

test('a screen whose code is gone offers to load the page anew, each time that it is asked for', async () => {
  const me = await openAs('demo');
  // Restarts are counted on the device, so tests compare with the number from before and not with
  // zero.
  const { restarts } = device();
  lose('bag/BagForm');
  for (const answer of ['取消', '确定']) {
    // Not awaited, since the test itself has to answer the box that comes up.
    void formMgr.openFormPath(FormPath.BAG_FORM);
    await me.until(() => me.screens().includes('BaseTips'));
    expect(question(me)).toBeDefined();
    expect(me.toasts).toEqual([]);
    await me.tap(answer);
  }
  // One more after two rounds: declining did not restart, and the failed first try did not keep
  // the second from asking again.
  expect(device().restarts).toBe(restarts + 1);
});

test.each([
  ['is lost', (me: Session) => me.line.cut(60)],
  ['is dead, and nobody has noticed', (me: Session) => me.line.stall(60)],
])('while the line %s, nobody is advised to reload: the page would not come', async (_, breakLine) => {
  const me = await openAs('demo');
  lose('bag/BagForm');
  breakLine(me);
  void formMgr.openFormPath(FormPath.BAG_FORM);
  // Well within the 60 for which the line stays broken, so the verdict falls while it is still
  // down.
  await me.wait(4);
  expect({ toasts: me.toasts, screens: me.screens() }).toEqual({ toasts: ['加载失败，请稍后再试'], screens: [] });
});

test('a battle whose code is gone offers to load the page anew, and the town stays', async () => {
  const { me, town } = await inTown();
  // Only the loading fails; the event below takes the usual way into a battle.
  vi.spyOn(battleScenes, 'sceneFor').mockReturnValue({ load: () => Promise.reject(new TypeError('gone')) });
  EventListener.emit(FORM_EVENT.ADD_BATTLE_SCENE, SCENE_BATTLE_TYPE.SINGLE, 10102);
  await me.until(() => question(me));
  await me.tap('取消');
  // No half-loaded battle may remain, or the town would not be free for the next one.
  expect({ screens: me.screens(), battle: town.battleBaseScene }).toEqual({ screens: ['TownForm'], battle: null });
});

test('in place of a result that does not come stands the way to reload; what was won has been sent', async () => {
  const { me, win } = await fromTown(10102);
  // After the battle has begun but before it is won, so that the result screen is the first thing
  // missing.
  lose('battle/BattleGameOverForm');
  const { restarts } = device();
  await win();
  await me.until(() => question(me));
  // Sent once, and before any restart: reloading cannot cost the player his win.
  expect(me.line.calls('logic/battle/SendBattleGameOver')).toHaveLength(1);
  // No question that comes later lies over it.
  await me.wait(2);
  // This question has no way to decline, as there is no screen to go back to. A cancel button
  // would also betray another question on top.
  expect(me.findAll('取消')).toEqual([]);
  await me.tap('确定');
  expect(device().restarts).toBe(restarts + 1);
});

test('pictures that an update took away are told of once', async () => {
  const me = await openAs('demo');
  // Stays in force for both screens, so the silence at the second is not due to pictures that
  // could be read again.
  vi.spyOn(device(), 'readPicture').mockRejectedValue(new FileGone('404'));
  await me.finish(formMgr.openFormPath(FormPath.COLLECT_FORM));
  await me.until(() => question(me));
  await me.tap('取消');
  await me.finish(formMgr.openFormPath(FormPath.TASK_FORM));
  expect(question(me)).toBeUndefined();
});
