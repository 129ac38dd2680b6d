/*
 * Plays two gallery forms in a logged-in demo session, against a line whose calls can be counted
 * and refused. The claim tests start from openPrizes and tap within a single row. The storeroom
 * test changes the player's coins on the server and reads the label.
 */
import { expect, test } from 'vitest';
import { formMgr } from '../../src/core/formMgr';
import { CHAPTER_ID, ROLE_BASE_ID } from '../../src/define';
import { StarPrizeForm } from '../../src/gallery/patterns/StarPrizeForm';
import { StoreroomForm } from '../../src/gallery/patterns/StoreroomForm';
import { openAs } from '../play/openAs';

const CLAIM = 'logic/award/RequestGetStarAward';

/**
 * Coins are read before a claim, so a test can compare the gain. The row lies two levels above its
 * label, and taps are limited to it.
 */
async function openPrizes() {
  const me = await openAs('demo');
  await me.finish(formMgr.openForm(StarPrizeForm, CHAPTER_ID.COCOA_CITY));
  return { me, row: me.find('普通关卡集齐3颗星').parent!.parent!, coins: me.player.value(ROLE_BASE_ID.COIN) };
}

test('a prize is claimed once by a double tap, shown, and marked as taken', async () => {
  const { me, row, coins } = await openPrizes();
  // Both taps start before either has ended, so the second meets a claim that is still under way.
  await Promise.all([me.tap('actionBtn', row), me.tap('actionBtn', row)]);
  expect(me.line.calls(CLAIM)).toHaveLength(1);
  expect(me.player.value(ROLE_BASE_ID.COIN)).toBe(coins + 1000);
  expect(me.screens()).toContain('AwardTipForm');
  expect(me.texts(row)).toContain('已领取');
  expect(me.faults()).toEqual([]);
});

test('a refused claim is told, and can be made again', async () => {
  const { me, row } = await openPrizes();
  // The refusal covers one call: the second tap succeeds without further setup.
  me.line.refuse(CLAIM);
  await me.tap('actionBtn', row);
  expect(me.toasts).toHaveLength(1);
  expect(me.texts(row)).not.toContain('已领取');
  await me.tap('actionBtn', row);
  expect(me.texts(row)).toContain('已领取');
});

test("a hub's panel follows the server while it shows, and has caught up when it is chosen again", async () => {
  const me = await openAs('demo');
  await me.finish(formMgr.openForm(StoreroomForm));
  const setCoins = (coins: number) => me.player.setValues({ [ROLE_BASE_ID.COIN]: coins });
  setCoins(4321);
  await me.wait();
  expect(me.texts('coinLabel')).toEqual(['4321']);
  await me.tap('货架');
  expect(me.findAll('coinLabel')).toEqual([]);
  // The coins change while no coin label is on screen.
  setCoins(8765);
  await me.tap('钱袋');
  expect(me.texts('coinLabel')).toEqual(['8765']);
});
