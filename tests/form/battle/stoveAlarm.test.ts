/*
 * Checks when the fires tremble and when the warning words appear. withMouse starts a battle,
 * waits for the first mouse and puts it at a fixed spot, and the tests then compare the alarmed
 * lanes before and after a change.
 */
import { expect, test } from 'vitest';
import type { Player } from '../../../sandbox/Player';
import { formMgr } from '../../../src/core/formMgr';
import { FormPath } from '../../../src/define/client';
import { atProgress } from '../guide/fixture';
import { atHisBest, inBattle } from './fixture';

const END_BATTLE_GUIDE = 2;
const STAGE = 10101;
const WORDS = '别让老鼠碰到灶火！';

/** A battle on the first stage with one mouse in the middle of the field. */
async function withMouse(prepare: (player: Player) => void = () => {}) {
  const game = await inBattle(STAGE, 'fresh', (player) => {
    atProgress(END_BATTLE_GUIDE)(player);
    prepare(player);
  });
  const { battle, hud, me } = game;
  const mouse = () => battle.lists.arrEnemyCommonModelList[0]!;
  await me.until(() => mouse(), 60);
  formMgr.closeFormPath(FormPath.BEGINNER_GUIDE_FORM);
  mouse().position.x = 200;
  await me.wait(0.1);
  // Gives the indexes of the active alarm nodes: if only the third is active the result is [2],
  // and if none is, [].
  const afraid = () => hud.stoveAlarmNode.children.flatMap(({ active }, row) => (active ? row : []));
  return { ...game, mouse, afraid };
}

test('a mouse close to the stoves frightens the fire of its lane, and a beginner reads what is at stake', async () => {
  const { afraid, battle, me, mouse } = await withMouse(atHisBest(STAGE));
  expect({ afraid: afraid(), words: me.texts().includes(WORDS) }).toEqual({ afraid: [], words: false });
  // At x 200 the mouse alarmed nobody. At 100 past the start of the map it must alarm its own lane
  // only.
  mouse().position.x = battle.grid.battleMapData.mapStartX + 100;
  await me.wait(0.1);
  expect({ afraid: afraid(), words: me.texts().includes(WORDS) }).toEqual({ afraid: [mouse().row], words: true });
});

test('in the very first battle all fires tremble when the first mouse comes, for some seconds', async () => {
  const { afraid, me } = await withMouse();
  // The mouse stands at x 200 here too, so the five trembling fires come from the first battle and
  // not from its distance.
  expect({ afraid: afraid().length, words: me.texts().includes(WORDS) }).toEqual({ afraid: 5, words: true });
  await me.wait(6);
  expect(afraid()).toEqual([]);
});
