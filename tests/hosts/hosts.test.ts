/*
 * Checks how the client deals with each host: login, purchases, payments that stay open, and the
 * side bar. moveTo picks the host and has to come before the steps that use it. Calls of the
 * client then land in asked or frames, and the test answers them through options, answerTo, tell
 * or exposed. Time passes only through play, and replies of the hall are mocked on http. Client
 * data is shared by the tests, so beforeEach sets it back.
 */
import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { analysesConfig } from '../../src/config/analysesConfig';
import { EventListener } from '../../src/core/EventListener';
import { formMgr } from '../../src/core/formMgr';
import { local } from '../../src/core/local';
import { accountServerData } from '../../src/data/accountServerData';
import { activityServerData } from '../../src/data/activityServerData';
import { roleServerData } from '../../src/data/roleServerData';
import { ACCOUNT_WHITE, GAME_CODE, RECHARGE_TYPE } from '../../src/define';
import { FORM_EVENT, FormPath } from '../../src/define/client';
import { baseTips } from '../../src/dialog/messageBox';
import { platform } from '../../src/engine';
import type { Host as HostName } from '../../src/engine/backend';
import { device, play, run } from '../../src/engine/headless';
import { host } from '../../src/hosts';
import { douYinSdk } from '../../src/hosts/douyin';
import { iosSdk } from '../../src/hosts/ios';
import { platformSdkUtil } from '../../src/hosts/PlatformSdkUtil';
import { http } from '../../src/net/HttpUtil';
import type { CallResult } from '../../src/net/rpc/frames';
import { paidOrders } from '../../src/payment/orders/PaidOrders';
import type { RoleGroupData } from '../../src/protocols/records';
import {
  answerTo,
  asked,
  exposed,
  forgetHostCalls,
  frames,
  type Listener,
  moveTo,
  openPay,
  options,
  tell,
} from './fakeHost';

const UIN = 1001;
/**
 * No reply from the hall at all. This differs from a reply with a refusing code, which has isSucc
 * true.
 */
const LOST = { isSucc: false, err: { message: '' } } as unknown as CallResult<never>;
/**
 * The code of res is spread last, so a caller can replace SUCCESS, as the maintenance case does.
 */
const answered = <T extends object>(res: T) => ({ isSucc: true, res: { code: GAME_CODE.SUCCESS, ...res } }) as never;

/**
 * Stands in for the welcome screen that a host reports to. With isPassed true, a change of account
 * is treated as happening in the game.
 */
const desk = { isPassed: false, checkAuth: vi.fn(), ApiWebAccountLoginAuth: vi.fn(), platformLoginCallBack: vi.fn() };
/** Buys something, and returns the answers that the caller gets, which may arrive later. */
function buy(yuan = 6, activityId = 6, awardIndex = 11) {
  // Gets one entry per call of the callback, so an answer given twice would show as two entries.
  const heard: unknown[][] = [];
  void platformSdkUtil.requestRecharge(yuan, RECHARGE_TYPE.RMB, activityId, awardIndex, (...answer) =>
    heard.push(answer),
  );
  return heard;
}
/**
 * Matches the mask of the default purchase: role 1001, group 2, the values 6, 6 and 11 from buy,
 * then digits. For example 1001_2_6_6_11_1700000000 fits. The pattern is anchored, so a longer
 * mask does not.
 */
const tagOf = (time = '[0-9]+') => expect.stringMatching(new RegExp(`^${UIN}_2_6_6_11_${time}$`));

beforeAll(() => {
  // One run of the simulated device serves the whole file, and it starts with an empty store.
  run({ store: {} });
  local.init('test');
});

beforeEach(() => {
  // Comes first, as it would otherwise undo the console spies set below.
  vi.restoreAllMocks();
  // isPassed is a plain boolean and is passed over here, so a test that sets it has to put it back
  // itself.
  for (const mock of Object.values(desk)) if (typeof mock === 'function') mock.mockReset();
  vi.spyOn(console, 'log').mockReturnValue();
  vi.spyOn(console, 'error').mockReturnValue();
  forgetHostCalls();
  // Empties the saved orders, so a payment left open by one test is not sent again in the next.
  local.setGlobalData('paidOrders', []);
  activityServerData.arrRechargeMaskDataList = [];
  accountServerData.setAccountId('u1');
  // The default group becomes the current one. Its id 2 is the second part of each mask and the
  // zoneId of the mini games.
  accountServerData.setGroupOpenList([{ groupId: 2, default: 2 } as RoleGroupData]);
  roleServerData.setRoleData({ uin: UIN } as never);
});

// ---------------------------------------------------------------- login

const exchange = () => {
  const wxSessionInfo = { openid: 'u1', session_key: 'k', errcode: 0 };
  return vi.spyOn(http, 'ApiCode2Session').mockResolvedValue(answered({ wxSessionInfo }));
};

it.each<[HostName, answer: () => void, cancel: () => void]>([
  [
    'android',
    () => answerTo<Listener>('.login').onLoginFinished!(0, '', { getUid: () => 'u1' }),
    () => answerTo<Listener>('.login').onLoginFinished!(1, '', null),
  ],
  ['ios', () => tell('onLoginSuccess', { uid: 'u1' }), () => tell('onLoginFail', {})],
  ['wechat', () => options('login').success({ code: 'c' }), () => options('login').fail({ errMsg: 'cancel' })],
  [
    'douyin',
    () => options('login').success({ isLogin: true, code: 'c', anonymousCode: 'a' }),
    () => options('login').fail({ errMsg: 'cancel' }),
  ],
])('logs in once on %s, also after a cancelled and a lost login', async (name, answer, cancel) => {
  await moveTo(name);
  // Mini games give a code instead of an account. The mocked exchange turns it into u1, which the
  // other two hosts name themselves.
  exchange();
  host.login(desk);
  await play(0.1);
  cancel();
  await play(0.1);
  expect(desk.platformLoginCallBack).not.toHaveBeenCalled();

  // This login gets no answer before the next one begins. The host then answers twice, and the
  // desk may still hear of a single login.
  host.login(desk);
  await play(0.1);
  host.login(desk);
  await play(0.1);
  answer();
  answer();
  await play(0.1);
  expect(desk.platformLoginCallBack.mock.calls).toEqual([['u1']]);
});

it.each([
  ['maintenance', answered({ code: GAME_CODE.SERVER_SYSTEM_MAINTENANCE }), '维护中 '],
  ['a hall that does not answer', LOST, '登录服务器失败'],
])('tells the player of a mini game of %s', async (_name, reply, told) => {
  await moveTo('wechat');
  Object.assign(analysesConfig, { distCodeLabels: { [GAME_CODE.SERVER_SYSTEM_MAINTENANCE]: '维护中' } });
  vi.spyOn(http, 'ApiCode2Session').mockResolvedValue(reply);
  // Hides the imported tell within this test. It records the tips shown to the player.
  const tell = vi.spyOn(baseTips, 'openView').mockResolvedValue(undefined);
  host.login(desk);
  await play(0.1);
  options('login').success({ code: 'c' });
  await play(0.1);
  expect(tell.mock.calls).toEqual([[told]]);
});

it('leaves the login of pages to the welcome screen', async () => {
  await moveTo('browser');
  host.open(desk, null);
  expect(desk.checkAuth).toHaveBeenCalledOnce();
  await moveTo('portal');
  host.open(desk, null);
  expect(desk.ApiWebAccountLoginAuth).toHaveBeenCalledOnce();
  // Neither page host made a native call.
  expect(asked).toEqual([]);
});

it('talks with the app shell through frames, and ignores pages outside of one', async () => {
  const logins: unknown[][] = [];
  EventListener.on(FORM_EVENT.NATIVE_SDK_LOGIN, (...login: unknown[]) => logins.push(login), {});
  await moveTo('appShell');
  host.open(desk, null);
  // The shell reports itself with type 0. The page is expected to have sent its own 0 and then 1,
  // in this order.
  exposed.nativeInteractive!({ nativeMessageType: 0 });
  expect(frames).toEqual(['lumenfolk://?msg={"webMessageType":0}', 'lumenfolk://?msg={"webMessageType":1}']);
  exposed.nativeInteractive!({ nativeMessageType: 2, accountId: 'a1', deviceId: 'd1', channel: 'c1' });
  expect(logins).toEqual([['a1', 'd1', 'c1']]);

  // This query replaces the default one and lacks the origin. The frames are not cleared by
  // moveTo, so a length of 2 means that nothing was added.
  await moveTo('appShell', { query: { deviceId: 'd1' } });
  host.open(desk, null);
  expect(frames).toHaveLength(2);
});

it('starts the channel once, and checks for updates when it is ready', async () => {
  await moveTo('android');
  const openForm = vi.spyOn(formMgr, 'openFormPath').mockResolvedValue(null);
  host.open(desk, null);
  answerTo<Listener>('.gameProtocol').onResult!(0, 0);
  await play(0.1);
  // The agreement alone is not enough: the update form has to wait until the channel reports the
  // end of its init.
  expect(openForm).not.toHaveBeenCalled();
  answerTo<Listener>('.init').onInitFinished!();
  host.open(desk, null);
  await play(0.1);
  // Both calls of open lead to the update form, the first after init and the second without
  // repeating the steps, as the list of calls below shows.
  expect(openForm.mock.calls).toEqual(Array(2).fill([FormPath.HOT_UPDATE_FORM, null]));
  expect(asked.map(([name]) => name.replace(/.*\./, ''))).toEqual(['build', 'setConfig', 'gameProtocol', 'init']);
});

it('uses the account that the shell remembers, and starts anew when the shell changes it', async () => {
  await moveTo('ios');
  tell('lastLoginUser', { uid: 'u7' });
  await host.login(desk);
  expect(desk.platformLoginCallBack).toHaveBeenCalledWith('u7');
  // The remembered account lives in the shared iosSdk object and would carry over into later
  // tests.
  iosSdk.iosUid = null;
  // Called directly because the payload is an empty string, while tell would send JSON.
  platform.native!.onMessage!('switchAccount', '');
  // The restart falls between 1.9 and 2.1 after the switch. The expected 0 is an absolute count,
  // so it also needs that no earlier test in this file restarts the device.
  await play(1.9);
  expect(device().restarts).toBe(0);
  await play(0.2);
  expect(device().restarts).toBe(1);
});

it.each([
  ['at the start, logs in with that one', false, [['u1'], ['u2']], 0],
  ['in the game, which then starts anew', true, [['u1']], 1],
])('who changes accounts in the shell %s, also when it only reports the login', async (...row) => {
  const [, isPassed, logins, restarts] = row;
  await moveTo('ios');
  const before = device().restarts;
  // Not awaited, as the login depends on the message that is sent next.
  void host.login(desk);
  tell('onLoginSuccess', { uid: 'u1' });
  await play(0.1);
  desk.isPassed = isPassed;
  // A repeated report of u1 has to change nothing. Only u2 counts as a change, which gives a
  // second login at the start or a restart in the game.
  tell('onLoginSuccess', { uid: 'u1' });
  tell('onLoginSuccess', { uid: 'u2' });
  await play(3);
  // beforeEach does not reset this flag.
  desk.isPassed = false;
  expect(desk.platformLoginCallBack.mock.calls).toEqual(logins);
  expect(device().restarts - before).toBe(restarts);
});

// ---------------------------------------------------------------- purchases

const paid = (name: string) => options(name).success({ errMsg: 'ok' });
const session = { openid: 'u1', session_key: 'k', errcode: 0 };

// The cancelled column is a list of answers, because a cancelled purchase on wechat is not
// reported to the caller at all. On douyin even a paid one is answered with false, with a text
// that the result is still awaited.
it.each<
  [HostName, request: string, pay: () => void, paidAnswer: unknown[], cancel: () => void, cancelled: unknown[][]]
>([
  [
    'android',
    '.recharge',
    () => answerTo<Listener>('.recharge').onRechargeFinished!(true, 0, 'ok'),
    [true, 0, 'ok'],
    () => answerTo<Listener>('.recharge').onRechargeFinished!(false, 3, '取消'),
    [[false, 3, '取消']],
  ],
  [
    'ios',
    'recharge',
    () => tell('onRechargeSuccess', receiptOf('t1')),
    [true, 0, ''],
    () => tell('onRechargeFail', receiptOf('', '')),
    [[false, '', '未能完成操作']],
  ],
  [
    'wechat',
    'requestMidasPayment',
    () => paid('requestMidasPayment'),
    [true, 2, ''],
    () => options('requestMidasPayment').fail({ errMsg: 'cancel' }),
    [],
  ],
  [
    'douyin',
    'requestGamePayment',
    () => paid('requestGamePayment'),
    [false, 0, '充值成功,等待返回结果'],
    () => options('requestGamePayment').fail({ errMsg: 'cancel' }),
    [[false, -1, '充值失败,请联系官方客服']],
  ],
])('sells on %s: cancelled, lost and doubled answers', async (name, request, pay, paidAnswer, cancel, cancelled) => {
  await moveTo(name);
  accountServerData.setWxSessionInfo(session);
  vi.spyOn(http, 'ApiIosPayMoney').mockResolvedValue(answered({ rechargeCode: 2 }));
  let isPaid = false;
  // The hall reports 1 while the order is unpaid and 2 once isPaid is set, so the poll for wechat
  // cannot succeed before pay is called.
  vi.spyOn(http, 'ApiWxPayMoney').mockImplementation(async () => answered({ rechargeCode: isPaid ? 2 : 1 }));

  const first = buy();
  await play(0.1);
  cancel();
  await play(0.1);
  expect(first).toEqual(cancelled);

  const lost = buy();
  // The host stays silent for 61, after which a new purchase has to be possible.
  await play(61);
  const second = buy();
  await play(0.1);
  // The cancelled, the lost and the second purchase each reached the host.
  expect(asked.filter(([one]) => one.endsWith(request))).toHaveLength(3);
  isPaid = true;
  pay();
  pay();
  await play(0.1);
  // The late success belongs to the second purchase. The lost one stays unanswered, and the
  // doubled success is heard once.
  expect(lost).toEqual([]);
  expect(second).toEqual([paidAnswer]);
});

it('hands purchases to the portal and the app shell, which answer through records and events', async () => {
  await moveTo('portal');
  accountServerData.setChannel('pc');
  expect(buy()).toEqual([]);
  expect(openPay).toHaveBeenCalledWith(6, tagOf(), 0, 'pc');

  const answers: unknown[][] = [];
  EventListener.on(FORM_EVENT.NATIVE_SKD_RECHARGE, (...answer: unknown[]) => answers.push(answer), {});
  await moveTo('appShell');
  buy();
  expect(frames).toEqual([
    `lumenfolk://?msg={"webMessageType":4,"roleUin":${UIN},"rechargeValue":6,"rechargeType":2,"activityId":6,"awardIndex":11}`,
  ]);
  const message = { nativeMessageType: 4, roleUin: UIN, success: true, resultCode: 0, msg: '', mask: 'tag' };
  exposed.nativeInteractive!(message);
  // The same message twice has to raise one event, so a payment is not announced again.
  exposed.nativeInteractive!(message);
  expect(answers).toEqual([[UIN, true, 0, '', 'tag']]);
});

it('asks hosts for money in their own units', async () => {
  accountServerData.setWxSessionInfo(session);
  vi.spyOn(http, 'ApiWxPayMoney').mockResolvedValue(answered({ rechargeCode: 1 }));
  await moveTo('wechat');
  buy();
  await play(0.1);
  // Six yuan are 6 units here, while douyin counts 60 for the same price, ten to a yuan.
  expect(options('requestMidasPayment')).toMatchObject({ buyQuantity: 6, zoneId: '2', outTradeNo: tagOf() });
  await moveTo('douyin');
  buy();
  // The request goes out within buy itself, so no time has to pass before it is read.
  expect(options('requestGamePayment')).toMatchObject({ buyQuantity: 60, zoneId: '2', customId: tagOf() });
  // On ios the purchase goes through the customer service call. Its success tells that the call
  // worked, not that money was paid, so the caller hears nothing yet.
  await moveTo('douyin', { os: 'ios' });
  const heard = buy();
  options('openAwemeCustomerService').success({});
  await play(0.1);
  expect(options('openAwemeCustomerService')).toMatchObject({ currencyType: 'DIAMOND', buyQuantity: 60 });
  expect(heard).toEqual([]);
});

it('lets the hall credit test groups where no host sells', async () => {
  await moveTo('browser');
  const order = vi.spyOn(http, 'requestRecharge').mockResolvedValue(answered({}));
  expect(buy()).toEqual([]);
  await play(0.1);
  expect(order).not.toHaveBeenCalled();
  // Changes the group record itself. beforeEach sets a new record, so the mark does not reach the
  // next test.
  accountServerData.getCurrentGroup()!.white = ACCOUNT_WHITE.RECHARGE;
  const heard = buy();
  await play(0.1);
  expect(heard).toEqual([[true, 0, '']]);
  expect(activityServerData.arrRechargeMaskDataList).toEqual([tagOf()]);
});

it('sells nothing before a role has entered, nor what the store does not know', async () => {
  await moveTo('ios');
  // Bought while the role is still in place, so this refusal comes from the unknown price and not
  // from the missing role.
  const unknown = buy(7);
  roleServerData.setRoleData({ uin: 0 } as never);
  const early = buy();
  await play(0.1);
  expect(unknown).toEqual([[false, 0, '配置错误,请联系客服']]);
  expect(early).toEqual([[false, -1, '获取游戏数据异常,请重新登录游戏']]);
  expect(asked).toEqual([]);
});

// ---------------------------------------------------------------- what was paid is never lost

const PRODUCT = 'com.lumenfolk.pay_rmb_6_11_6';
/**
 * The receipt text contains the transaction id, so receiptOf('t2') yields 'receipt t2' and a test
 * can tell which one the hall got. The row for a failed payment on ios passes both parts empty.
 */
function receiptOf(transactionIdentifier: string, productIdentifier = PRODUCT) {
  return { orderId: 'o', transactionIdentifier, receipt: `receipt ${transactionIdentifier}`, productIdentifier };
}

it('sends a receipt until the hall answers', async () => {
  await moveTo('ios');
  const hall = vi.spyOn(http, 'ApiIosPayMoney').mockResolvedValue(LOST);
  const heard = buy();
  tell('onRechargeSuccess', receiptOf('t2'));
  await play(10);
  // More than two attempts show that the receipt is sent repeatedly. Meanwhile the caller hears
  // nothing and the order stays in waiting.
  expect(hall.mock.calls.length).toBeGreaterThan(2);
  expect(heard).toEqual([]);
  expect(paidOrders.waiting).toHaveLength(1);

  hall.mockResolvedValue(answered({ rechargeCode: 2 }));
  // Leaves time for the next attempt, which now gets an answer. The order leaves the waiting list
  // after that.
  await play(60);
  expect(heard).toEqual([[true, 0, '']]);
  expect(hall).toHaveBeenLastCalledWith('u1', 'o', PRODUCT, 't2', 'receipt t2', tagOf(), 'ios');
  expect(paidOrders.waiting).toEqual([]);
});

it('keeps a refused receipt for the next login', async () => {
  await moveTo('ios');
  const hall = vi.spyOn(http, 'ApiIosPayMoney');
  // The hall did answer, but with a code other than SUCCESS. The caller is told at once, with that
  // code, and the receipt is kept.
  hall.mockResolvedValue({ isSucc: true, res: { code: 5 as GAME_CODE } });
  const heard = buy();
  tell('onRechargeSuccess', receiptOf('t3'));
  await play(0.1);
  expect(heard).toEqual([[false, 5, '充值异常,请联系客服']]);

  // Local data is set up again before the next login, so the receipt has to be found afterwards.
  local.init('test');
  hall.mockResolvedValue(answered({ rechargeCode: 2 }));
  host.roleLogin?.({} as never);
  await play(0.1);
  // One call from the purchase and one from roleLogin.
  expect(hall).toHaveBeenCalledTimes(2);
  expect(paidOrders.waiting).toEqual([]);
});

it('credits each receipt under the order that it belongs to', async () => {
  await moveTo('ios');
  const hall = vi.spyOn(http, 'ApiIosPayMoney').mockResolvedValue(answered({ rechargeCode: 2 }));
  const first = buy();
  // The first purchase is still open, so this one is turned away with a request to wait. Receipt
  // t4 then has to be credited to the first.
  const second = buy(40, 11, 14);
  host.login(desk);
  tell('gameProtocolState', { agreed: true });
  await play(0.1);
  expect(second).toEqual([[false, 0, '开始订单请求，请稍等']]);
  tell('onRechargeSuccess', receiptOf('t4'));
  await play(0.1);
  expect(first).toEqual([[true, 0, '']]);

  // The store may report a payment again after the game has ended, when no purchase waits for the answer.
  tell('onRechargeSuccess', receiptOf('t5'));
  await play(0.1);
  // Picks the fourth and the sixth argument, transaction and order. t5 came without an open
  // purchase and still has to carry a complete mask.
  expect(hall.mock.calls.map(([, , , transaction, , order]) => ({ transaction, order }))).toEqual([
    { transaction: 't4', order: tagOf() },
    { transaction: 't5', order: tagOf() },
  ]);
});

it('credits each payment of a store that sends no receipts', async () => {
  await moveTo('ios');
  const hall = vi.spyOn(http, 'ApiIosPayMoney').mockResolvedValue(answered({ rechargeCode: 2 }));
  for (const offer of [[6, 6, 11] as const, [40, 11, 14] as const]) {
    const heard = buy(...offer);
    // Without a transaction id there is nothing to tell a repeat by. The second report still must
    // not count, while the payment of the next offer must, which makes two calls in all.
    tell('onRechargeSuccess', {});
    tell('onRechargeSuccess', {});
    await play(0.1);
    expect(heard).toEqual([[true, 0, '']]);
  }
  expect(hall).toHaveBeenCalledTimes(2);
});

it('counts a payment as open that the hall refuses after a lost reply', async () => {
  await moveTo('ios');
  // The first attempt is lost and the following ones are refused.
  const hall = vi.spyOn(http, 'ApiIosPayMoney').mockResolvedValueOnce(LOST);
  hall.mockResolvedValue({ isSucc: true, res: { code: 5 as GAME_CODE } });
  const heard = buy();
  tell('onRechargeSuccess', receiptOf('t6'));
  await play(10);
  // The lost attempt may have reached the hall, so the refusal after it does not prove that
  // nothing was credited. The caller hears that the result is awaited, and not code 5 as for a
  // plain refusal.
  expect(heard).toEqual([[false, 0, '充值成功,等待返回结果']]);
});

it('asks the hall again about a payment whose end nobody saw', async () => {
  await moveTo('wechat');
  accountServerData.setWxSessionInfo(session);
  const hall = vi.spyOn(http, 'ApiWxPayMoney').mockResolvedValue(answered({ rechargeCode: 1 }));
  // The host gives no answer to this purchase, so the order stays open.
  buy();
  await play(0.1);
  expect(options('requestMidasPayment')).toBeDefined();
  local.init('test');
  // The waiting orders must not hold the session key. It is taken from the current session when
  // the hall is asked.
  expect(JSON.stringify(paidOrders.waiting)).not.toContain('session_key');
  hall.mockClear();
  // Another openid must not ask about this order, even after roleLogin.
  accountServerData.setWxSessionInfo({ ...session, openid: 'somebody else' });
  host.roleLogin?.({} as never);
  await play(0.1);
  expect(hall).not.toHaveBeenCalled();
  accountServerData.setWxSessionInfo({ ...session, session_key: 'newer' });
  // No new roleLogin is needed: the hall is asked as soon as the right openid is back, with the
  // newer key.
  await play(2);
  expect(hall).toHaveBeenLastCalledWith('u1', 'newer', UIN, tagOf());
  hall.mockResolvedValue(answered({ rechargeCode: 2 }));
  host.roleLogin?.({} as never);
  await play(0.1);
  // Counted since mockClear: one call that found the order unpaid and one that closed it.
  expect({ calls: hall.mock.calls.length, waiting: paidOrders.waiting }).toEqual({ calls: 2, waiting: [] });
});

// ---------------------------------------------------------------- side bar

it('knows whether the player came back through the side bar', async () => {
  await moveTo('douyin');
  options('checkScene').success({ isExist: true });
  await play(0.1);
  expect(host.hasSideBarAward).toBe(true);
  // onShow takes the callback itself as its last argument, so answerTo returns a function here and
  // not a record of callbacks.
  const toForeground = answerTo<(launch: object) => void>('onShow');
  toForeground({ launch_from: 'homepage', location: 'sidebar_card' });
  expect(douYinSdk.isFromSidebar).toBe(true);
  // Both launches come from the homepage and differ in location alone. The later one has to take
  // the mark back.
  toForeground({ launch_from: 'homepage', location: 'list' });
  expect(douYinSdk.isFromSidebar).toBe(false);
});
