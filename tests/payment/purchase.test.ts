/*
 * Runs `purchase` from the order to its end and checks the outcome it returns, the toasts, the
 * wait box and the `settled` callback. The first test gives the host no `pay`, so the order goes
 * through `http.ApiPay` and brings a real bill and ingots. The others put their own `pay` onto the
 * shared `host`, which is cleared after each test.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { activityServerData } from '../../src/data/activityServerData';
import { roleServerData } from '../../src/data/roleServerData';
import { GAME_CODE, RECHARGE_TYPE, ROLE_BASE_ID } from '../../src/define';
import { baseTips } from '../../src/dialog/messageBox';
import { host } from '../../src/hosts';
import type { PurchaseAnswer } from '../../src/hosts/Host';
import { PAYMENT_PENDING } from '../../src/hosts/PlatformSdkUtil';
import { http } from '../../src/net/HttpUtil';
import { purchase } from '../../src/payment/purchase';
import { openAs } from '../play/openAs';

const SIX_YUAN = { yuan: 6, rechargeType: RECHARGE_TYPE.MONEY };
const ingots = () => roleServerData.getRoleBaseValueById(ROLE_BASE_ID.MONEY);

afterEach(() => Object.assign(host, { pay: undefined, showsPurchaseWait: undefined }));

it('brings the bill and the ingots in a test group, once for each order', async () => {
  const me = await openAs('demo');
  const before = ingots();
  const pay = vi.spyOn(http, 'ApiPay');
  expect(await me.finish(purchase(SIX_YUAN))).toBe('paid');
  const order = pay.mock.calls[0]![0];
  // The same order once more must add nothing, and one for another account is refused.
  await me.finish(http.ApiPay(order));
  const forAnother = await me.finish(http.ApiPay({ ...order, orderId: 'other', uid: '10002' }));
  await me.wait(4);
  expect(forAnother).toMatchObject({ res: { code: GAME_CODE.INVALID_PARAM } });
  // Six yuan bring 60 ingots, doubled to 120; a repeated order that counted would go beyond that.
  expect(ingots()).toBe(before + 2 * 60); // The first of the month is doubled.
  expect(activityServerData.getRechargeDataList()).toMatchObject([{ payRmb: 600, payMoney: 60 }]);
  expect(me.texts()).toContain('充值成功,等待3秒服务器返回充值结果');
});

// Only paid and pending call `settled`. A null answer ends as silent, without a toast.
it.each<[outcome: string, answer: PurchaseAnswer | null, toasts: string[], isSettled: boolean]>([
  ['paid', [true, 0, ''], ['到账'], true],
  ['pending', [false, 0, PAYMENT_PENDING], [PAYMENT_PENDING], true],
  ['failed', [false, -1, '充值失败'], ['充值失败,-1'], false],
  ['silent', null, [], false],
])('tells a purchase that is %s, and takes the wait box away', async (outcome, answer, toasts, isSettled) => {
  const me = await openAs('demo');
  let answerWith = (_answer: PurchaseAnswer | null) => {};
  // A promise runs its executor at once, so `answerWith` is the real resolver before the purchase
  // starts.
  const answered = new Promise((resolve) => {
    answerWith = resolve;
  });
  Object.assign(host, { showsPurchaseWait: true, pay: () => answered });
  const settled = vi.fn();
  const buying = purchase(SIX_YUAN, { paidToast: '到账', settled });
  await me.wait(1);
  expect(me.texts()).toContain('开始订单请求，请稍等');
  answerWith(answer);
  expect(await me.finish(buying)).toBe(outcome);
  await me.wait(4);
  expect({ screens: me.screens(), toasts: me.toasts, isSettled: settled.mock.calls.length > 0 }).toEqual({
    screens: [],
    toasts,
    isSettled,
  });
});

it('leaves a message standing that has taken the place of the wait box', async () => {
  const me = await openAs('demo');
  // The message opens in the box that showed the wait, so closing that box when the purchase ends
  // would take the message away.
  Object.assign(host, { showsPurchaseWait: true, pay: () => baseTips.openView('请重新登录').then(() => null) });
  expect(await me.finish(purchase(SIX_YUAN))).toBe('silent');
  expect(me.texts()).toContain('请重新登录');
});
