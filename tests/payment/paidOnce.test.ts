/** What is paid and has not arrived yet is not paid again. */
import { afterEach, expect, it, vi } from 'vitest';
import { analysesRoleConfig } from '../../src/config/analysesRoleConfig';
import { formMgr } from '../../src/core/formMgr';
import { local } from '../../src/core/local';
import { systemTimeMgr } from '../../src/core/systemTimeMgr';
import { DAY, HOUR, TimeUtil } from '../../src/core/timeUtil';
import { accountServerData } from '../../src/data/accountServerData';
import { activityServerData } from '../../src/data/activityServerData';
import { baseData } from '../../src/data/baseData';
import { tagFor } from '../../src/data/billTags';
import { ACTIVITY_ID as ID, RECHARGE_TYPE } from '../../src/define';
import { FormPath } from '../../src/define/client';
import { game } from '../../src/engine';
import { device, play } from '../../src/engine/headless';
import type { TestClock } from '../../src/engine/headless/clock';
import { logIn } from '../../src/gallery/logIn';
import { host } from '../../src/hosts';
import type { Order, PurchaseAnswer } from '../../src/hosts/Host';
import { IosSdk } from '../../src/hosts/ios';
import { PAYMENT_PENDING } from '../../src/hosts/PlatformSdkUtil';
import { http } from '../../src/net/HttpUtil';
import { logicClient } from '../../src/net/LogicClient';
import { awaitBill, awaitedOrder } from '../../src/payment/orders/awaitedBills';
import { CREDITED, type PaidOrder, PaidOrders, paidOrders } from '../../src/payment/orders/PaidOrders';
import { purchase } from '../../src/payment/purchase';
import { MainScene } from '../../src/startup/MainScene';
import { enterBattle } from '../play/battle';
import { openAs, reload, reloadLoggedOut, type Session } from '../play/openAs';

/**
 * PENDING carries false just as FAILED does, so the flag alone doesn't tell them apart; the
 * message PAYMENT_PENDING does.
 */
const PAID: PurchaseAnswer = [true, 0, ''];
const PENDING: PurchaseAnswer = [false, 0, PAYMENT_PENDING];
const FAILED: PurchaseAnswer = [false, -1, '充值失败'];
const PAY_AGAIN = '上次付款没有收到回音，也许已经成功了。要再付一次吗？';
const PACK = { yuan: 6, rechargeType: RECHARGE_TYPE.RMB, activityId: ID.RECHARGE_RMB, awardIndex: 1 };

/**
 * The mark stands in two fields, so two orders built from different marks also differ in their
 * transaction identifier.
 */
const iosOrder = (mark: string): PaidOrder => ({
  route: 'hall/recharge/IosPayMoney',
  request: {
    openid: '',
    orderId: '',
    productIdentifier: '',
    transactionIdentifier: mark,
    receipt: '',
    mark,
    payType: 'ios',
  },
});

// The tests put `pay` onto the one shared `host`, so it has to go after each test or the next one
// would pay through the last one's fake.
afterEach(() => Object.assign(host, { pay: undefined }));

type Host = ReturnType<typeof payAt>;

/** Makes the host answer each payment like this. The hall server hears of a payment only when `deliver` is called. */
function payAt(answer: PurchaseAnswer | null) {
  const pay = vi.fn(async (_order: Order) => answer);
  Object.assign(host, { pay });
  const deliver = (me: Session) => {
    // Bills the latest order the fake has seen, so a payment must have gone out first. Its tag
    // comes back as both order id and mark, which is what ties the bill to the order.
    const { tag, yuan } = pay.mock.calls.at(-1)![0];
    const uid = accountServerData.getAccountId();
    const bill = { orderId: tag, uid, money: yuan, gameMoney: 0, mark: tag, time: 0 };
    return me.finish(http.ApiPay({ ...bill, payType: '1', sign: '', serverId: '' }));
  };
  return { pay, deliver };
}

it('a pack for 9.9 yuan that is paid is awaited like any other', async () => {
  await openAs('demo');
  const pack = { ...PACK, yuan: 9.9 };
  // The wait is entered by tag and looked up by the pack's own values, so a price with a fraction
  // has to survive the way into the tag and still match there.
  awaitBill(tagFor(pack));
  expect(awaitedOrder([pack])?.outlook).toBe('paid');
});

// Where `cell` is given, the button is looked for only beside the node with that text, as its name
// alone doesn't say which offer is meant.
it.each<[what: string, path: string, args: unknown[], button: string, cell?: string]>([
  ['a daily pack', FormPath.DAILY_RECHARGE_FROM, [], '￥12元'],
  ['all daily packs', FormPath.DAILY_RECHARGE_FROM, [], '一键购买'],
  ['a first recharge', FormPath.FIRST_RECHARGE_FROM, [], 'rechargeRmbBtn'],
  ['a first pay', FormPath.FIRST_PAY_FROM, [], '￥1'],
  ['a war order', FormPath.WAR_ORDER_FORM, [], '￥68'],
  ['a month card', FormPath.SHOP_FROM, [2], 'rechargeRmbBtn', '月卡每天限购1次'],
  ['a pack of an activity', FormPath.DAILY_RECHARGE_GIFT_FORM, [ID.DAILY_FIRST_RECHARGE_RMB, 3], '1元购买'],
])(
  '%s that is paid is not ordered again while its bill is on its way, nor after it',
  async (_, path, args, button, cell) => {
    let me = await openAs('demo');
    const { pay, deliver } = payAt(PENDING);
    const order = async () => {
      // Reopening the form draws its buttons afresh, so each order starts from what the data says
      // now.
      formMgr.closeFormPath(path);
      await me.finish(formMgr.openFormPath(path, ...args));
      // Tapping whatever is found lets a round pass in which the button is gone, as may be the
      // case once the bill is there. The number of payments is what counts.
      for (const target of me.findAll(button, cell ? me.find(cell).parent! : game.root)) await me.tap(target);
      await me.wait(1);
    };
    await order();
    await order();
    expect({ payments: pay.mock.calls.length, lastToast: me.toasts.at(-1) }).toEqual({
      payments: 1,
      lastToast: PAYMENT_PENDING,
    });
    // The stored data goes along into the new page, so the wait has to come from there. Toasts
    // start empty in the new session, which is why the list below holds exactly one.
    me = await reload(me, 'demo', local.jsonData);
    await order();
    expect({ payments: pay.mock.calls.length, toasts: me.toasts }).toEqual({ payments: 1, toasts: [PAYMENT_PENDING] });
    // The fake still remembers the order from before the reload, so this is the bill for that
    // first payment.
    await deliver(me);
    await order();
    expect({ payments: pay.mock.calls.length, faults: me.faults() }).toEqual({ payments: 1, faults: [] });
  },
);

/**
 * Goes straight to `purchase` without a screen and waits for its end, so it suits only hosts that
 * answer. Tests with a silent host start the purchase without awaiting it.
 */
async function order(me: Session): Promise<void> {
  await me.tap(game.root);
  await me.finish(purchase(PACK));
  await me.wait(1);
}

/** Orders one pack, lets something happen, orders it again, and says how often the host was asked. */
async function orderTwice(answer: PurchaseAnswer | null, between: (me: Session, host: Host) => unknown) {
  const me = await openAs('demo');
  const fake = payAt(answer);
  await order(me);
  await between(me, fake);
  await order(me);
  return fake.pay.mock.calls.length;
}
/**
 * Moves the game's system time by seconds, and backwards if they are negative. The device's own
 * clock stays as it is.
 */
const turnClock = (seconds: number) => systemTimeMgr.setSystemTime(systemTimeMgr.systemTime + seconds);

it.each<[when: string, answer: PurchaseAnswer | null, between: (me: Session, host: Host) => unknown]>([
  ['its payment has failed', FAILED, () => {}],
  ['its host tells nothing', null, () => {}],
  ['its bill is there', PENDING, (me, { deliver }) => deliver(me)],
  [
    'its bill came just before a new month, whose list begins anew',
    PENDING,
    async (me, { deliver }) => {
      await deliver(me);
      // The bill must come first, as it ends the wait. Emptying the list afterwards takes away the
      // record of the purchase, and the ended wait must not come back because of that.
      activityServerData.setRechargeDataList([]);
    },
  ],
  ['its bill has not come in an hour', PAID, () => turnClock(HOUR)],
  ["the server's clock was wrong", PAID, () => turnClock(-DAY)],
  ['somebody else plays on the device', PAID, (me) => reload(me, 'demo2', local.jsonData)],
])('a pack can be ordered again when %s', async (_, answer, between) => {
  // Two payments mean that nothing was left over from the first order to hold back the second.
  expect(await orderTwice(answer, between)).toBe(2);
});

it.each([
  ['a pack', PACK],
  ['plain ingots', { yuan: 6, rechargeType: RECHARGE_TYPE.MONEY }],
])('%s whose payment takes its time is ordered again only when the host has answered', async (_, offer) => {
  const me = await openAs('demo');
  // Collects one resolver for each call of the host, so the test decides when a payment is
  // answered.
  const answers: ((answer: PurchaseAnswer) => void)[] = [];
  const pay = vi.fn(() => new Promise<PurchaseAnswer>((resolve) => answers.push(resolve)));
  Object.assign(host, { pay });
  const tap = async () => {
    await me.tap(game.root);
    void purchase(offer);
    // The taps come at about 0, 25 and 50 seconds, so the third still falls within the minute
    // after which the player would be asked whether to pay again.
    await me.wait(25);
  };
  await tap();
  await tap();
  await tap();
  // The first tap pays, and the second and third each bring the toast: one payment, two toasts.
  expect({ payments: pay.mock.calls.length, toasts: me.toasts }).toEqual({
    payments: 1,
    toasts: Array(2).fill('上次付款还没有结果，请稍等'),
  });
  // A failure ends the wait for the answer, so the fourth tap reaches the host as its second
  // payment.
  answers[0]!(FAILED);
  await me.wait(1);
  await tap();
  expect(pay).toHaveBeenCalledTimes(2);
});

it('ingots that are confirmed late open no screen over a battle that has begun since', async () => {
  const me = await openAs('demo');
  // Set only when the host is asked, so the recharge button has to be tapped before `confirm` can
  // be called.
  let confirm!: (answer: PurchaseAnswer) => void;
  Object.assign(host, { pay: () => new Promise<PurchaseAnswer>((resolve) => (confirm = resolve)) });
  await me.finish(formMgr.openFormPath(FormPath.RECHARGE_AWARD_FORM, analysesRoleConfig.getRechargeInfosById(1)![0]!));
  await me.tap('rechargeBtn');
  // The form is closed and the battle entered while the payment is still open, so the confirmation
  // finds its own screen gone.
  await me.tap('closeBtn');
  await enterBattle(me);
  confirm(PAID);
  await me.wait(1);
  expect(me.screens()).toEqual(['BattleForm', 'BaseTips']);
});

it.each([
  ['a pack', PACK],
  ['plain ingots', { yuan: 6, rechargeType: RECHARGE_TYPE.MONEY }],
])('%s that the host has not answered for a minute is paid again only if the player wants that', async (_, offer) => {
  const me = await openAs('demo');
  // This promise never settles, so the purchases below are started with `void`; awaiting one would
  // hang the test.
  const pay = vi.fn(() => new Promise<PurchaseAnswer>(() => {}));
  Object.assign(host, { pay });
  const tap = async () => {
    await me.tap(game.root);
    void purchase(offer);
    await me.wait(1);
  };
  await tap();
  // One turn past the minute serves both rounds. Declining in the first must not start a new
  // minute, or the second tap would bring no question.
  turnClock(61);
  // Closing the question leaves the count at 1; confirming it sends the second payment.
  for (const [answer, payments] of [
    ['closeBtn', 1],
    ['确定', 2],
  ] as const) {
    await tap();
    expect(me.texts()).toContain(PAY_AGAIN);
    await me.tap(answer);
    expect(pay).toHaveBeenCalledTimes(payments);
  }
  expect({ toasts: me.toasts, faults: me.faults() }).toEqual({ toasts: [], faults: [] });
});

it('the question whether to pay again goes when the payment is confirmed meanwhile', async () => {
  const me = await openAs('demo');
  let confirm!: (answer: PurchaseAnswer) => void;
  Object.assign(host, { pay: () => new Promise<PurchaseAnswer>((resolve) => (confirm = resolve)) });
  const tap = async () => {
    await me.tap(game.root);
    void purchase(PACK, { paidToast: '购买成功' });
    await me.wait(1);
  };
  await tap();
  // The second tap stops at the question and doesn't reach the host, so `confirm` still belongs to
  // the first payment.
  turnClock(61);
  await tap();
  expect(me.screens()).toEqual(['BaseTips']);
  confirm(PAID);
  await me.wait(1);
  // Both purchases carry the paid toast, but it shows once: the first tells its success, and the
  // second ends with its question.
  expect({ screens: me.screens(), toasts: me.toasts }).toEqual({ screens: [], toasts: ['购买成功'] });
});

it('the bill of an earlier payment is not taken for that of the latest', async () => {
  const calls = orderTwice(PAID, async (me, { deliver }) => {
    await deliver(me);
    // Payment one is billed, then payment two goes out and the last order of `orderTwice` has to
    // be held back, which makes 2. If the first bill counted for the second payment, a third would
    // follow.
    await order(me);
  });
  expect(await calls).toBe(2);
});

it('the bill of an earlier payment is not taken for that of the latest, though the clock was set back since', async () => {
  // The real function is taken before the spy replaces it, so the fake can call it without calling
  // itself.
  const { getTimestamp } = TimeUtil;
  const clock = vi.spyOn(TimeUtil, 'getTimestamp').mockImplementation(() => getTimestamp() + DAY);
  const calls = orderTwice(PENDING, async (me, { deliver }) => {
    await deliver(me);
    // The first order is made and billed a day ahead, the later ones at the right time. So the
    // latest payment has the earlier timestamp, and the larger time can't decide which one is the
    // latest.
    clock.mockRestore();
    await order(me);
  });
  expect(await calls).toBe(2);
});

// Buying all packs includes the single one and the other way round, so either holds back the
// other. Two different single packs don't touch each other. No bill is delivered, so the wait
// alone decides.
it.each([
  ['一键购买', '￥6元', 1],
  ['￥6元', '一键购买', 1],
  ['￥6元', '￥12元', 2],
])('after "%s" is paid, a tap on "%s" makes it %i payments', async (first, second, payments) => {
  const me = await openAs('demo');
  const { pay } = payAt(PENDING);
  await me.finish(formMgr.openFormPath(FormPath.DAILY_RECHARGE_FROM));
  for (const button of [first, second]) {
    await me.tap(button);
    await me.wait(1);
  }
  expect(pay).toHaveBeenCalledTimes(payments);
});

it('a war order whose bill is told before its records is paid once', async () => {
  const me = await openAs('demo');
  const { pay, deliver } = payAt(PENDING);
  await me.finish(formMgr.openFormPath(FormPath.WAR_ORDER_FORM));
  await me.tap('￥68');
  await me.wait(4);
  // Holds back the message with the war order records until `tell` is called, so the bill arrives
  // while the records still lack the order.
  const tell = me.line.delay('logic/notify/NotifyUpdateWarOrderAwardData');
  await deliver(me);
  await me.wait(1);
  // The bill alone has to take the offer away, or the player could pay twice in this gap.
  expect({ payments: pay.mock.calls.length, offers: me.findAll('￥68') }).toEqual({ payments: 1, offers: [] });
  tell();
  await me.wait(1);
  // Once the records arrive, the locks go too.
  expect(me.findAll('lockNode')).toEqual([]);
});

it('a war order that is paid in the last minutes of a season can be paid in the next at once', async () => {
  const me = await openAs('demo');
  const { pay, deliver } = payAt(PENDING);
  const order = async () => {
    formMgr.closeFormPath(FormPath.WAR_ORDER_FORM);
    await me.finish(formMgr.openFormPath(FormPath.WAR_ORDER_FORM));
    await me.tap('￥68');
    await me.wait(4);
  };
  await order();
  await deliver(me);
  // Puts a minute between the payment and the start of the next season, which is set to the time
  // after this turn.
  turnClock(60);
  // The next season has the same orders.
  Object.assign(me.player.kept.warOrders!, { orders: {} });
  await me.finish(logicClient.ApiGetWarOrderOpenDataList());
  const open = activityServerData.getWarOrderOpenDataList()[0]!;
  const next = { ...open, beginTime: systemTimeMgr.systemTime };
  // The next season differs from the open one only in its beginning, so the old payment has to be
  // told from a new one by lying before that time.
  const season = vi.spyOn(activityServerData, 'getWarOrderOpenDataByUid').mockReturnValue(next);
  await order();
  season.mockRestore();
  expect(pay).toHaveBeenCalledTimes(2);
});

it.each<[how: string, tell: (tag: string) => unknown]>([
  ['the hall cannot be reached', (mark) => paidOrders.credit(iosOrder(mark))],
  ['its shell has told so later', (tag) => new MainScene().nativeSdkRecharge(0, true, 0, '', tag)],
])('an order that the host has charged is not placed again, though %s', async (_, tell) => {
  const me = await openAs('demo');
  vi.spyOn(http, 'ApiIosPayMoney').mockResolvedValue({
    isSucc: false,
    err: { message: 'no line', type: 'NetworkError' },
  });
  // Not awaited: the order below has to be held back even while the hall hasn't taken the payment.
  void tell(tagFor(PACK));
  // The fake is set up after the charge was told, so each call it sees would be a second payment,
  // both on this page and after the reload.
  const { pay } = payAt(PAID);
  await order(me);
  await order(await reload(me, 'demo', local.jsonData));
  expect(pay).not.toHaveBeenCalled();
});

const STORE_ID = 'com.lumenfolk.pay_rmb_6_1_6';

// `before` runs in the logged-in game, `atStart` after the restart while nobody is logged in yet.
it.each<[what: string, before: (me: Session) => unknown, atStart: () => unknown]>([
  ['is credited', () => paidOrders.keep(iosOrder(tagFor(PACK))), () => new PaidOrders().resume()],
  [
    'waits for its bill while another one is credited',
    async (me) => {
      payAt(PENDING);
      await order(me);
    },
    () => paidOrders.credit(iosOrder(tagFor({ ...PACK, awardIndex: 2 }))),
  ],
  [
    'is reported by its store',
    () => void new IosSdk().recharge(PACK.yuan, tagFor(PACK), STORE_ID),
    () => {
      // The receipt names the product but not the tag, and the new IosSdk object has no memory of
      // the order. The pack has to be found through what was stored before the restart.
      const receipt = { transactionIdentifier: 't1', productIdentifier: STORE_ID };
      new IosSdk().handleNativeMessage('onRechargeSuccess', JSON.stringify(receipt));
    },
  ],
])(
  'a pack that was paid before a restart, and %s before the login, is not ordered again',
  async (_, before, atStart) => {
    vi.spyOn(console, 'log').mockReturnValue();
    vi.spyOn(http, 'ApiIosPayMoney').mockResolvedValue({ isSucc: true, res: { code: 0, rechargeCode: CREDITED } });
    const first = await openAs('demo');
    await before(first);
    // Copied before the reload and put back after it, so the new start finds what the device held
    // when the game was left.
    const stored = structuredClone(local.jsonData);
    const me = await reloadLoggedOut(first);
    local.jsonData = stored;
    await play(5);
    await atStart();
    await me.finish(logIn('demo'));
    const { pay } = payAt(PAID);
    await order(me);
    expect(pay).not.toHaveBeenCalled();
    // After two hours the same pack can be paid again. That shows that it was the wait that held
    // back the first order, and that the wait has an end.
    turnClock(2 * HOUR);
    await order(me);
    expect(pay).toHaveBeenCalledTimes(1);
  },
);

it('a payment that the hall refuses leaves the wait for another one of the same pack alone', async () => {
  const me = await openAs('demo');
  // Two tags for the same pack that differ only in their trailing number: one ending in 1000 would
  // become one ending in 1060.
  const [refused, paid] = [tagFor(PACK), tagFor(PACK).replace(/\d+$/, (time) => String(Number(time) + 60))];
  vi.spyOn(http, 'ApiIosPayMoney').mockImplementation(async (...args) => ({
    isSucc: true,
    res: { code: 0, rechargeCode: args.includes(paid) ? CREDITED : 0 },
  }));
  // The credited payment goes first, so its wait already stands when the refusal of the other one
  // comes. In the reverse order there would be nothing for the refusal to remove.
  for (const mark of [paid, refused]) await paidOrders.credit(iosOrder(mark));
  const { pay } = payAt(PAID);
  await order(me);
  expect(pay).not.toHaveBeenCalled();
});

it('the bill of a payment that was cancelled in an app shell is asked for no longer than ten minutes', async () => {
  const me = await openAs('demo');
  const clock = device().clock as TestClock;
  const { frameMs } = clock;
  const asked = () => me.line.calls('logic/recharge/GetRechargeRecordListByTime').length;
  baseData.startCheckTimer();
  // Reports no success, yet the bill is still asked for, as the count after ten seconds shows.
  new MainScene().nativeSdkRecharge(0, false, 3, '取消', tagFor(PACK));
  await me.wait(10);
  expect(asked()).toBeGreaterThan(2);
  // Frames of a whole second bring ten minutes down to about 600 frames.
  clock.frameMs = 1000;
  await me.wait(600);
  // About 610 seconds have passed since the report, so the count taken here must still hold a
  // minute later.
  const calls = asked();
  await me.wait(60);
  // The clock belongs to the device and not to this test, so its frame length is put back.
  clock.frameMs = frameMs;
  baseData.stopTimer();
  expect(asked()).toBe(calls);
});
