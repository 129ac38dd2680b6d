/*
 * Checks how a waiting player is answered: the sign text shows while a stalled line or a delayed
 * call keeps him waiting, and is gone once the awaited screen or answer has come. The tests open a
 * session, slow its line, act, and then read the sign and the open screens. `isAnswered` looks
 * only for the text, so the last test also reads the node's opacity, since a sign may be there and
 * yet hidden.
 */
import { expect, test } from 'vitest';
import { formMgr } from '../../../src/core/formMgr';
import { FormPath } from '../../../src/define/constant';
import { baseTips } from '../../../src/form/tips/BaseTips';
import { openAs, type Session } from '../../play/openAs';

const SIGN = '马上\n就来';
const isAnswered = (me: Session) => me.findAll(SIGN).length > 0;

test('who taps on a stalling line sees that it counted, and can go elsewhere meanwhile', async () => {
  const me = await openAs('demo');
  await me.finish(formMgr.openFormPath(FormPath.TOWN_FORM, [], []));
  me.line.stall(9);
  await me.tap('friendBtn');
  expect(isAnswered(me)).toBe(false);
  await me.wait(0.5);
  expect([isAnswered(me), me.screens()]).toEqual([true, ['TownForm']]);

  await me.tap('bagNode');
  expect(me.screens()).toContain('BagForm');
  // The friend screen still comes after the bag was opened and closed, so the first tap is not
  // lost.
  await me.tap('closeBtn');
  await me.until(() => me.screens().includes('FriendForm'));
  expect(isAnswered(me)).toBe(false);
});

test('a screen that is still to come when a battle begins does not come any more', async () => {
  const me = await openAs('demo');
  me.line.stall(3);
  const opening = formMgr.openFormPath(FormPath.FRIEND_FORM);
  await me.wait(1);
  // The pending opening has to resolve to null, not hang or fail, although the forms were
  // destroyed before it arrived.
  formMgr.destroyFormLimitPath([FormPath.SYSTEM_MESSAGE_FROM, FormPath.LOADING_SCENE]);
  expect([await me.finish(opening), me.screens(), isAnswered(me)]).toEqual([null, [], false]);
  expect(me.faults()).toEqual([]);
});

test('a call that takes its time is answered too, and a message lies over the sign', async () => {
  const me = await openAs('demo2');
  await me.finish(formMgr.openFormPath(FormPath.GUILD_RANK_FORM));
  const release = me.line.delay('logic/guild/SearchGuildDataByName');
  await me.type('searchEditBox', '桐木社');
  await me.tap('searchBtn');
  await me.wait(1);
  const { node } = formMgr.loadingForm!;
  expect([isAnswered(me), node.opacity]).toEqual([true, 255]);
  await me.finish(baseTips.openView('金币不足'));
  expect(node.opacity).toBe(0);
  release();
  await me.wait();
  expect(isAnswered(me)).toBe(false);
});
