/** Nothing is sold for real money after its end. */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { formMgr } from '../../src/core/formMgr';
import { activityServerData } from '../../src/data/activityServerData';
import { ACTIVITY_ID as ACTIVITY, ACTIVITY_TAB_TYPE } from '../../src/define';
import { FormPath, RECHARGE_TAB } from '../../src/define/client';
import { host } from '../../src/hosts';
import { openAs, type Session } from '../play/openAs';

// host is shared by all tests of the file, so a spy left there would count the payments of the
// next one.
afterEach(() => Object.assign(host, { pay: undefined }));

/**
 * Gives all listed events and war orders the same end. Events arrive by a push, as from the
 * server, while the war orders are written straight into the client's data.
 */
function endAt({ player }: Session, endTime: number): void {
  player.push('logic/notify/NotifyGameActivityDataList', {
    arrGameActivityDataList: activityServerData.getGameActivityDataList().map((run) => ({ ...run, endTime })),
  });
  activityServerData.setWarOrderOpenDataList(
    activityServerData.getWarOrderOpenDataList().map((order) => ({ ...order, endTime })),
  );
}

/**
 * Each row holds the title, the form, the arguments for opening it and the button that would start
 * the payment.
 */
const ENDING: [string, string, unknown[], string][] = [
  ['a pack of an event', FormPath.DAILY_RECHARGE_GIFT_FORM, [ACTIVITY.DAILY_FIRST_RECHARGE_RMB, 3], '1元购买'],
  ['a war order', FormPath.WAR_ORDER_FORM, [], '￥68'],
  ['a daily pack', FormPath.DAILY_RECHARGE_FROM, [], '￥12元'],
  ['all daily packs', FormPath.DAILY_RECHARGE_FROM, [], '一键购买'],
  ['a first pay', FormPath.FIRST_PAY_FROM, [], '￥1'],
  ['a month card', FormPath.SHOP_FROM, [2], 'rechargeRmbBtn'],
];

describe.each(ENDING)('%s is not sold', (_, path, args, button) => {
  // left counts from the moment the form is open. With 5 left and 10 waited the end has passed by
  // the tap; with 50 left and 1 waited 49 remain, and the refusal has other words.
  it.each([
    ['once it has ended, though its screen is open since before', { left: 5, waits: 10 }, '活动已结束'],
    ['in its last minute: it would end while the player pays', { left: 50, waits: 1 }, '活动马上结束，来不及付款了'],
  ])('%s', async (_when, { left, waits }, words) => {
    const me = await openAs('demo');
    const pay = vi.fn(async () => null);
    Object.assign(host, { pay });
    // The form opens while the sale still runs, so the refusal has to come from a check at the
    // tap, not from a missing button.
    await me.finish(formMgr.openFormPath(path, ...args));
    endAt(me, me.player.world.now() + left);
    await me.wait(waits);
    await me.tap(button);
    expect({ payments: pay.mock.calls.length, toasts: me.toasts }).toEqual({ payments: 0, toasts: [words] });
  });
});

it('what is sold all year is also sold where the server lists it without an end', async () => {
  const me = await openAs('demo');
  const pay = vi.fn(async () => null);
  Object.assign(host, { pay });
  // An endTime of 0 means that there is no end. Compared with the present time like any other it
  // would lie in the past, and the pack would be refused.
  endAt(me, 0);
  await me.finish(formMgr.openFormPath(FormPath.DAILY_RECHARGE_FROM));
  await me.tap('￥12元');
  expect({ payments: pay.mock.calls.length, toasts: me.toasts }).toEqual({ payments: 1, toasts: [] });
});

it('ingots are not sold as doubled once the operator has ended that', async () => {
  const me = await openAs('demo');
  // The end has passed before the shop opens, so the offer must be missing from the start.
  endAt(me, me.player.world.now() - 1);
  await me.wait();
  await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM, RECHARGE_TAB));
  await me.tap('¥6');
  // Looks for both the mark on the goods and any text that still promises the doubling after the
  // tap.
  expect({ marks: me.findAll('双倍').length, promises: me.texts().filter((text) => text.includes('双倍')) }).toEqual({
    marks: 0,
    promises: [],
  });
});

it('nobody is sent to buy ingots for an award whose event has ended', async () => {
  const me = await openAs('demo');
  await me.finish(formMgr.openFormPath(FormPath.ACTIVITY_FORM, ACTIVITY_TAB_TYPE.ACTIVITY_LIMITED_TIME));
  const [tab] = activityServerData.getGameActivityDataByActivityId(ACTIVITY.SINGLE_RECHARGE);
  await me.tap(tab!.activityName);
  // The tab is already open when the event ends, so its button is still there to tap. The player
  // has to stay on this form with a toast instead of being taken to the shop.
  endAt(me, me.player.world.now() - 1);
  await me.wait();
  await me.tap('充值60');
  expect({ screens: me.screens(), toasts: me.toasts }).toEqual({
    screens: ['ActivityForm', 'CurrencyView'],
    toasts: ['活动已结束'],
  });
});
