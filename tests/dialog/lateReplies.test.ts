/*
 * Plays purchases, and one gift code exchange, whose reply from the server comes late, is lost or
 * is a refusal, and checks what the player pays, gains and is told. `waiting` brings a player to
 * the point where one purchase is tapped and its reply is held back. Each purchase test then lets
 * time pass, taps or changes screens, calls `release` and compares the snapshot that `outcome`
 * takes. The second half of the story is the doubt that a missing reply leaves: the next tap then
 * brings a reminder and does not pay.
 */
import { describe, expect, test } from 'vitest';
import { formMgr } from '../../src/core/formMgr';
import { ACTIVITY_TAB_TYPE, GAME_CODE } from '../../src/define';
import { FormPath } from '../../src/define/client';
import { UNHEARD } from '../../src/dialog/request';
import { held, open } from '../form/tips/dialogs';
import { openAs } from '../play/openAs';

const BUY = 'logic/shop/BuyShopProp';
const BOUGHT = '购买成功';
const SIGN = '马上\n就来';

/** A player who has bought a shelf of his bag. Nothing is heard of the purchase before `release` is called. */
async function waiting(refusal?: GAME_CODE) {
  const me = await openAs('demo');
  // The test itself says when the reply comes.
  me.line.manner = 'usual';
  // Read before the purchase, so that `gained` is a difference: shelves the player already owns do
  // not count.
  const before = held('propShelf');
  await me.finish(open.buy('propShelf'));
  // The refusal and the delay are both set before the tap, because the tap is what sends the call
  // that they are to act on.
  if (refusal) me.line.refuse(BUY, refusal);
  const release = me.line.delay(BUY);
  await me.tap('sureBtn');
  // A function, not a value: calls, bag and screens are read anew each time that a test asks.
  const outcome = () => ({
    paid: me.line.calls(BUY).length,
    gained: held('propShelf') - before,
    isTold: me.texts().includes(BOUGHT),
    isOpen: me.screens().includes('BuyTipForm'),
  });
  return { me, release, outcome };
}

describe('the reply to a purchase that comes', () => {
  test('a little late is waited for', async () => {
    const { me, release, outcome } = await waiting();
    await me.wait(6);
    // At 6 the sign that asks for patience is still up. The next test finds it gone at 9, with the
    // toast in its place.
    expect(me.texts()).toContain(SIGN);
    release();
    await me.wait();
    expect(outcome()).toEqual({ paid: 1, gained: 1, isTold: true, isOpen: false });
    expect({ toasts: me.toasts, faults: me.faults() }).toEqual({ toasts: [], faults: [] });
  });

  test('when the player was told that there is none still counts, also after the reminder', async () => {
    const { me, release, outcome } = await waiting();
    await me.wait(9);
    expect(me.texts()).not.toContain(SIGN);
    expect(me.toasts).toEqual([UNHEARD]);
    // This tap only brings the reminder. It sends nothing, which is why `paid` is still 1 at the
    // end.
    await me.tap('sureBtn');
    await me.wait(1);
    release();
    await me.wait(1);
    expect(outcome()).toEqual({ paid: 1, gained: 1, isTold: true, isOpen: false });
  });

  test('when he has closed the screen, opened it again and tapped once more counts for both taps', async () => {
    const { me, release, outcome } = await waiting();
    await me.tap('closeBtn');
    await me.finish(open.buy('propShelf'));
    // The first call is still open, so this tap on the reopened screen sends no second one. The
    // single reply then answers for both: it closes the new screen and adds one shelf.
    await me.tap('sureBtn');
    release();
    await me.wait(1);
    expect(outcome()).toEqual({ paid: 1, gained: 1, isTold: true, isOpen: false });
    expect({ toasts: me.toasts, faults: me.faults() }).toEqual({ toasts: [], faults: [] });
  });

  test('when he has left the screen is told over the next one', async () => {
    const { me, release, outcome } = await waiting();
    await me.wait(9);
    await me.tap('closeBtn');
    await me.finish(formMgr.openFormPath(FormPath.MAIL_FORM));
    release();
    await me.wait(1);
    expect(outcome()).toEqual({ paid: 1, gained: 1, isTold: true, isOpen: false });
    expect(me.screens()).toContain('MailForm');
  });

  test('after he has paid again, as the reminder allows, leaves the second purchase alone', async () => {
    const { me, release, outcome } = await waiting();
    await me.wait(9);
    await me.tap('sureBtn');
    await me.wait(1);
    // Set between the two taps: the one before it only reminds, the one after it pays, and that
    // second payment has to be held back too.
    const releaseSecond = me.line.delay(BUY);
    await me.tap('sureBtn');
    release();
    await me.wait(1);
    // The reply to the first payment is told, but the screen has to stay open because the second
    // is still unanswered.
    expect(outcome()).toMatchObject({ paid: 2, isTold: true, isOpen: true });
    // Closed so that the success found by the last check is that of the second reply, not one left
    // over from the first.
    formMgr.closeFormPath(FormPath.AWARD_TIP_FORM);
    releaseSecond();
    await me.wait(1);
    expect(outcome()).toEqual({ paid: 2, gained: 2, isTold: true, isOpen: false });
  });
});

test('a late refusal takes the place of the doubt: the next tap pays', async () => {
  const { me, release, outcome } = await waiting(GAME_CODE.PROP_NOT_ENOUGH);
  await me.wait(9);
  release();
  await me.wait();
  expect(me.toasts).toEqual([UNHEARD, '道具不够 ']);
  // The refusal settles that the first payment bought nothing, so no reminder comes between: this
  // one tap makes the second call, and of two calls only one gains a shelf.
  await me.tap('sureBtn');
  expect(outcome()).toEqual({ paid: 2, gained: 1, isTold: true, isOpen: false });
});

test.each([
  ['whose reply was lost is told as perhaps done', true, '这种礼包码你用过了。也许上次已经成功了，先看看吧'],
  ['whose reply has come is told as refused', false, '这种礼包码你用过了 '],
])('a second try at something %s', async (_, isLost, words) => {
  const me = await openAs('demo');
  me.line.manner = 'usual';
  await me.finish(formMgr.openFormPath(FormPath.ACTIVITY_FORM, ACTIVITY_TAB_TYPE.CDK_EXCHANGE));
  await me.type('cdkEditBox', 'KAIZAO888');
  // Only the reply is lost, not the call: the second try is refused because the code has been
  // used, and the words then hint that the first may have worked.
  if (isLost) me.line.lose('logic/award/RequestGetCdkAward');
  await me.tap('receiveCdkAwardBtn');
  await me.wait(9);
  formMgr.closeFormPath(FormPath.AWARD_TIP_FORM);
  await me.tap('receiveCdkAwardBtn');
  expect(me.texts()).toContain(words);
  expect(me.faults()).toEqual([]);
});
