/** Real money, from the tap in the shop through each host to the goods. */
import { afterEach, expect, it, vi } from 'vitest';
import { PROPS } from '../../content/tables/propIDs';
import { EventListener } from '../../src/core/EventListener';
import { formMgr } from '../../src/core/formMgr';
import { LocalStorage, local } from '../../src/core/local';
import { DAY } from '../../src/core/timeUtil';
import { accountServerData } from '../../src/data/accountServerData';
import { tagFor } from '../../src/data/billTags';
import { ACTIVITY_ID, GAME_CODE, ROLE_BASE_ID as ID, RECHARGE_TYPE } from '../../src/define';
import { FORM_EVENT, FormPath, MONTH_CARD_TAB } from '../../src/define/client';
import { game } from '../../src/engine';
import type { Host as HostName, PlatformFacts } from '../../src/engine/backend';
import { host } from '../../src/hosts';
import type { Order } from '../../src/hosts/Host';
import { PAYMENT_PENDING } from '../../src/hosts/PlatformSdkUtil';
import { http } from '../../src/net/HttpUtil';
import { CREDITED } from '../../src/payment/orders/PaidOrders';
import { purchase } from '../../src/payment/purchase';
import { MainScene } from '../../src/startup/MainScene';
import { answerTo, exposed, forgetHostCalls, frames, type Listener, moveTo, options, tell } from '../hosts/fakeHost';
import { openAs, reload, type Session } from '../play/openAs';
import { comeBack } from '../town/fixture';

const PAID = '充值成功,等待3秒服务器返回充值结果';
const CANCELLED = '本次充值已取消';
const MONTH_CARD = Number(PROPS.monthCard);
/**
 * Ordered through purchase itself, without a shop button. Tests hand the same object to tagFor, so
 * the tag in a report or a bill belongs to this pack.
 */
const PACK = { yuan: 6, rechargeType: RECHARGE_TYPE.RMB, activityId: ACTIVITY_ID.RECHARGE_RMB, awardIndex: 1 };

/** Gives each order another id, since hosts remember the orders that they have reported. */
let serial = 0;

/**
 * Tests call confirm and cancel with ?., so a row without them still runs and its host is silent.
 * Where paid or cancelled is left out, no word about the payment may remain.
 */
interface Counter {
  name: HostName;
  os: PlatformFacts['os'];
  /** Reports that the player has paid, or has cancelled. Missing if the host never reports that. */
  confirm?(): void;
  cancel?(): void;
  /** What the player still reads some seconds after each of these reports. A message about a payment gives way to its prize. */
  paid?: string;
  cancelled?: string;
}

/**
 * Both outcomes carry result code 3, so success alone tells them apart. A failure is shown with
 * text and code joined, hence '取消,3 ' in the table below. The mask stays the same when one payment
 * is confirmed twice.
 */
const shellSays = (success: boolean, msg: string) =>
  exposed.nativeInteractive!({ nativeMessageType: 4, success, resultCode: 3, msg, mask: `order ${serial}` });

const COUNTERS: Counter[] = [
  {
    name: 'android',
    os: 'android',
    cancelled: CANCELLED,
    confirm: () => answerTo<Listener>('.recharge').onRechargeFinished!(true, 0, ''),
    cancel: () => answerTo<Listener>('.recharge').onRechargeFinished!(false, 3, '取消'),
  },
  {
    name: 'ios',
    os: 'ios',
    cancelled: CANCELLED,
    confirm: () => tell('onRechargeSuccess', { transactionIdentifier: `t${serial}` }),
    cancel: () => tell('onRechargeFail', {}),
  },
  {
    name: 'wechat',
    os: 'android',
    confirm: () => options('requestMidasPayment').success({}),
    cancel: () => options('requestMidasPayment').fail({ errMsg: 'cancel' }),
  },
  {
    name: 'douyin',
    os: 'android',
    paid: PAYMENT_PENDING,
    cancelled: CANCELLED,
    confirm: () => options('requestGamePayment').success({}),
    cancel: () => options('requestGamePayment').fail({ errMsg: 'cancel' }),
  },
  { name: 'douyin', os: 'ios' },
  {
    name: 'appShell',
    os: 'android',
    paid: '购买成功',
    cancelled: '取消,3 ',
    confirm: () => shellSays(true, ''),
    cancel: () => shellSays(false, '取消'),
  },
  { name: 'portal', os: 'android' },
];

afterEach(async () => {
  // The store stays busy until it has answered.
  if (host.showsPurchaseWait) tell('onRechargeFail', {});
  EventListener.targetOff(MainScene);
  vi.restoreAllMocks();
  // Comes last, because the check of showsPurchaseWait above has to ask the host under test.
  await moveTo('browser');
});

/** Orders a month card by a double tap. `charge` is what the host's server does: it tells the hall of the payment. */
async function orderCard({ name, os }: Counter) {
  const me = await openAs('demo');
  serial++;
  forgetHostCalls();
  vi.spyOn(console, 'log').mockReturnValue();
  await me.finish(moveTo(name, { os }));
  EventListener.on(FORM_EVENT.NATIVE_SKD_RECHARGE, MainScene.prototype.nativeSdkRecharge, MainScene);
  const uid = accountServerData.getAccountId();
  vi.spyOn(accountServerData, 'getWxSessionInfo').mockReturnValue({ openid: uid, session_key: 'k' } as never);
  let isCharged = false;
  // Reads isCharged at the moment of asking: a check before the bill gets rechargeCode 0, one
  // after it gets CREDITED, without the mocks being set up again.
  const verdict = async () =>
    ({ isSucc: true, res: { code: GAME_CODE.SUCCESS, rechargeCode: isCharged ? CREDITED : 0 } }) as never;
  vi.spyOn(http, 'ApiWxPayMoney').mockImplementation(verdict);
  vi.spyOn(http, 'ApiIosPayMoney').mockImplementation(verdict);
  // Set after moveTo, so that it watches the host under test. It has no implementation of its own,
  // hence the real pay still runs and reaches the fake platform, whose callbacks the counters then
  // answer.
  const pay = vi.spyOn(host as { pay(order: Order): unknown }, 'pay');

  await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM, MONTH_CARD_TAB));
  // Hosts that count in coins show another button. The search is held to the parent of the month
  // card's text, because the year card has a rechargeRmbBtn too.
  const buy = me.find(host.coinsPerYuan ? 'douYinBtn' : 'rechargeRmbBtn', me.find('月卡每天限购1次').parent!);
  await me.tap(buy);
  if (!host.showsPurchaseWait) await me.tapAgain(buy);
  await me.wait(1);
  // The outer array must have exactly one entry, so a double tap that orders twice fails here. The
  // 30 yuan prove that the month card's button was hit; further fields of the order are let
  // through.
  expect(pay.mock.calls).toMatchObject([[{ yuan: 30 }]]);
  const { yuan, rechargeType, activityId, awardIndex } = pay.mock.calls[0]![0];
  // Bills the order's own four values. isCharged turns true before the request, so a check made
  // while the bill is under way already hears that it is credited. A test that has loaded the page
  // anew passes its new session.
  const charge = (session = me) => {
    isCharged = true;
    return session.finish(http.requestRecharge(yuan, rechargeType, activityId, awardIndex));
  };
  // The spare cards are counted before a charge, so that tests can prove that the paid card was
  // begun and not just added to the bag.
  return { me, buy, pay, charge, spare: me.player.propCount(MONTH_CARD) };
}

/**
 * The value is the second at which the card ends. Rounding hides what passes during a test: 30
 * days less 4 s is 29.99995 and counts as 30. An end in the past would come out negative and is
 * raised to 0.
 */
const daysOf = ({ player }: Session) =>
  Math.max(0, Math.round((player.value(ID.MONTH_CARD_MONTH) - player.world.now()) / DAY));
const wordsTo = (me: Session) => [...me.toasts, ...me.texts().filter((text) => text === PAID)];

it.each(COUNTERS)('$name on $os: a payment confirmed late and twice gives one month', async (counter) => {
  const { me, charge, spare } = await orderCard(counter);
  await me.wait(25);
  await charge();
  // The bill is already through at this point, so neither confirmation may add a month or leave a
  // card in the bag.
  counter.confirm?.();
  counter.confirm?.();
  await me.wait(4);
  expect({ days: daysOf(me), spareCards: me.player.propCount(MONTH_CARD), faults: me.faults() }).toEqual({
    days: 30,
    spareCards: spare,
    faults: [],
  });
  expect(wordsTo(me)).toEqual(counter.paid ? [counter.paid] : []);
});

it.each(COUNTERS)('$name on $os: whoever pays for half a minute orders nothing twice', async ({ name, os }) => {
  const { me, buy, pay } = await orderCard({ name, os });
  await me.wait(25);
  // On such hosts, the button works again before the payment has ended.
  if (host.showsPurchaseWait) await me.tap('sureBtn');
  await me.tap(buy);
  await me.wait(1);
  // The reminder can be a toast or a text in a dialog, so both are searched; the Set folds the
  // same words found twice into one. The result 1 thus means one wording, seen at least once.
  const reminders = [...me.toasts, ...me.texts()].filter((text) => text.startsWith('上次付款'));
  expect({ payments: pay.mock.calls.length, reminders: new Set(reminders).size }).toEqual({
    payments: 1,
    reminders: 1,
  });
});

it.each(COUNTERS)('$name on $os: a payment that is never confirmed gives its month too', async (counter) => {
  const { me, charge, spare } = await orderCard(counter);
  await charge();
  await me.wait(4);
  expect({ days: daysOf(me), spareCards: me.player.propCount(MONTH_CARD), words: wordsTo(me) }).toEqual({
    days: 30,
    spareCards: spare,
    words: [],
  });
});

it.each(COUNTERS.flatMap((counter) => [0, 90].map((seconds) => ({ ...counter, seconds }))))(
  '$name on $os: a payment cancelled after $seconds s gives nothing, and can be begun anew',
  async (counter) => {
    const { me, buy, pay, spare } = await orderCard(counter);
    await me.wait(counter.seconds);
    if (counter.seconds && host.showsPurchaseWait) await me.tap('sureBtn');
    counter.cancel?.();
    await me.wait(4);
    expect({ days: daysOf(me), spareCards: me.player.propCount(MONTH_CARD), screens: me.screens() }).toEqual({
      days: 0,
      spareCards: spare,
      screens: expect.not.arrayContaining(['BaseTips']),
    });
    expect(wordsTo(me)).toEqual(counter.cancelled ? [counter.cancelled] : []);
    // A host without a cancel report leaves its order open. As the test of half a minute shows,
    // another tap would then bring a reminder instead of a payment.
    if (!counter.cancel) return;
    await me.tap(buy);
    await me.wait(1);
    expect(pay).toHaveBeenCalledTimes(2);
  },
);

/** What the app around the page reports, with these fields only. */
const reports = (fields: object) => () => exposed.nativeInteractive!({ nativeMessageType: 4, ...fields });

// The text 'false' must count as failed although a non-empty string is truthy, and a bare success
// call as paid although it brings no record. If a failure is followed by a success, the success
// wins, so the last column says true there.
it.each<[HostName, how: string, answer: () => unknown, isPaid: boolean]>([
  ['appShell', 'without a tag', reports({ success: true }), true],
  ['appShell', 'with a number as its tag', reports({ success: true, mask: 7 }), true],
  ['appShell', 'in texts', reports({ nativeMessageType: '4', success: 'true', resultCode: '0' }), true],
  ['appShell', 'as failed, in texts', reports({ success: 'false' }), false],
  [
    'appShell',
    'as failed, and then as paid',
    () => [false, true].forEach((success) => void reports({ success, mask: 'order' })()),
    true,
  ],
  [
    'android',
    'as failed, and then as paid',
    () => [false, true].forEach((isPaid) => void answerTo<Listener>('.recharge').onRechargeFinished!(isPaid, 0, '')),
    true,
  ],
  ['android', 'as 1', () => answerTo<Listener>('.recharge').onRechargeFinished!(1), true],
  ['android', 'as failed, in texts', () => answerTo<Listener>('.recharge').onRechargeFinished!('false', '7'), false],
  ['wechat', 'without a record', () => answerTo<{ success(): void }>('requestMidasPayment').success(), true],
  ['wechat', 'as failed, without a record', () => answerTo<{ fail(): void }>('requestMidasPayment').fail(), false],
])('a payment that %s reports %s is made again only if it has failed', async (name, _, answer, isPaid) => {
  const { me, buy, pay } = await orderCard({ name, os: 'android' });
  await me.finish(answer());
  await me.wait(4);
  if (me.screens().includes('BaseTips')) await me.tap('sureBtn');
  await me.tap(buy);
  await me.wait(1);
  // A toast with the word undefined would show that an absent field went into the message. The
  // number of payments follows from the last column: a paid order holds the second tap back, a
  // failed one lets it through.
  expect({ payments: pay.mock.calls.length, words: me.toasts.filter((text) => text.includes('undefined')) }).toEqual({
    payments: isPaid ? 1 : 2,
    words: [],
  });
});

it('who does not understand whether he has paid is told so, and asked before he pays again', async () => {
  const { me, buy, pay } = await orderCard({ name: 'appShell', os: 'android' });
  reports({ msg: 'ok' })();
  await me.wait(1);
  expect(me.toasts).toEqual(['没有收到付款结果。如果已经付款，东西会自动送到']);
  await me.tap(buy);
  expect(me.texts()).toContain('上次付款没有收到回音，也许已经成功了。要再付一次吗？');
  expect(pay).toHaveBeenCalledTimes(1);
});

it.each<[HostName, PlatformFacts['os'], code: GAME_CODE, told: string]>([
  ['ios', 'ios', GAME_CODE.SUCCESS, '充值异常,请联系客服,1'],
  ['wechat', 'android', GAME_CODE.FAILED, '充值失败,请联系官方客服,-1'],
])('%s: who has paid what the hall does not credit yet is asked before he pays again', async (name, os, code, told) => {
  const counter = COUNTERS.find((one) => one.name === name)!;
  const { me, buy, pay } = await orderCard({ ...counter, os });
  const refusal = { isSucc: true, res: { code, rechargeCode: 1 } } as const;
  // Takes the place of the verdict that orderCard has set, and has to come before confirm, which
  // sets off the check. The request itself succeeds; the answer inside it withholds the credit.
  vi.mocked(http.ApiWxPayMoney).mockResolvedValue(refusal);
  vi.mocked(http.ApiIosPayMoney).mockResolvedValue(refusal);
  counter.confirm!();
  await me.wait(4);
  await me.tap(buy);
  await me.wait(1);
  expect({ payments: pay.mock.calls.length, toasts: me.toasts }).toEqual({ payments: 1, toasts: [told] });
  await me.tap('确定');
  await me.wait(1);
  expect(pay).toHaveBeenCalledTimes(2);
});

it.each(['wechat', 'ios'])('%s: a payment of which the hall hears late gives its month by itself', async (name) => {
  const counter = COUNTERS.find((one) => one.name === name)!;
  const { me, pay, spare } = await orderCard(counter);
  const { yuan, rechargeType, activityId, awardIndex } = pay.mock.calls[0]![0];
  let hasHeard = false;
  const askedAt: number[] = [];
  // Once hasHeard is set, the bill goes out before the answer, so the card is there when the
  // client reads CREDITED. Were the hall asked again after that, it would bill a second time.
  const hall = async () => {
    askedAt.push(me.player.world.now());
    if (hasHeard) await http.requestRecharge(yuan, rechargeType, activityId, awardIndex);
    return { isSucc: true, res: { code: GAME_CODE.SUCCESS, rechargeCode: hasHeard ? CREDITED : 1 } } as const;
  };
  vi.mocked(http.ApiWxPayMoney).mockImplementation(hall);
  vi.mocked(http.ApiIosPayMoney).mockImplementation(hall);
  counter.confirm!();
  await me.wait(20);
  hasHeard = true;
  await me.wait(60);
  // slice(1) shifts the list by one, so place points at the time before: questions at 0, 3 and 9 s
  // give the pauses 3 and 6. Comparing them with their sorted copy demands that no pause is
  // shorter than the one before it.
  const pauses = askedAt.slice(1).map((time, place) => time - askedAt[place]!);
  expect({ days: daysOf(me), spareCards: me.player.propCount(MONTH_CARD), pauses, faults: me.faults() }).toEqual({
    days: 30,
    spareCards: spare,
    pauses: pauses.toSorted((a, b) => a - b),
    faults: [],
  });
  // At most six questions in these 80 s; one every ten seconds would already be too many.
  expect(askedAt.length).toBeLessThan(7);
});

/** Seconds by which an app's clock may be wrong. */
const WRONG_BY = 40 * 60;
/**
 * Changes the digits at the end of the tag, which are a time in seconds, and leaves the rest:
 * 'a_100' with 5 becomes 'a_105'.
 */
const later = (tag: string, seconds: number) => tag.replace(/\d+$/, (time) => String(Number(time) + seconds));

// The first function makes the tag that the app puts on its bill, the second the mask in its
// report. An undefined or foreign mask leaves the bill alone to tell which order was meant.
it.each<[how: string, billTag: (tag: string) => string, mask: (billTag: string) => string | undefined]>([
  ['counts milliseconds', (tag) => `${tag}123`, (tag) => tag],
  ['counts milliseconds, and is told by the bill alone', (tag) => `${tag}123`, () => undefined],
  ['has a slow clock', (tag) => later(tag, -WRONG_BY), (tag) => tag],
  ['has a fast clock', (tag) => later(tag, WRONG_BY), (tag) => tag],
  ['has a slow clock, and is told by the bill alone', (tag) => later(tag, -WRONG_BY), () => 'order 1'],
  ['has a fast clock, and is told by the bill alone', (tag) => later(tag, WRONG_BY), () => undefined],
])('a delivered pack can be bought again in an app whose tag %s', async (_, billTagOf, maskOf) => {
  const me = await openAs('demo');
  forgetHostCalls();
  await me.finish(moveTo('appShell'));
  EventListener.on(FORM_EVENT.NATIVE_SKD_RECHARGE, MainScene.prototype.nativeSdkRecharge, MainScene);
  const order = async () => {
    await me.tap(game.root);
    void purchase(PACK);
    await me.wait(1);
  };
  await order();
  const mark = billTagOf(tagFor(PACK));
  reports({ success: true, mask: maskOf(mark) })();
  // This order comes between the report and the bill and must not open a second payment. After the
  // bill the same call has to.
  await order();
  expect(frames).toHaveLength(1);
  const bill = { orderId: mark, uid: accountServerData.getAccountId(), money: PACK.yuan, gameMoney: 0, mark, time: 0 };
  await me.finish(http.ApiPay({ ...bill, payType: '1', sign: '', serverId: '' }));
  await order();
  expect({ payments: frames.length, faults: me.faults() }).toEqual({ payments: 2, faults: [] });
});

it('what an app calls cancelled after the page was loaded anew can be ordered at once', async () => {
  const me = await openAs('demo');
  forgetHostCalls();
  await me.finish(moveTo('appShell'));
  const pack = { ...PACK, awardIndex: 2 };
  const tag = tagFor(pack);
  // Puts down an open order as an earlier page would have left it. The app's report then bears a
  // tag 5 s later, and has to be matched with this entry in spite of the difference.
  local.setGlobalData('awaitedBills', [{ tag, since: me.player.world.now(), state: 'open' }]);
  reports({ success: false, mask: later(tag, 5) })();
  void purchase(pack);
  await me.wait(1);
  expect({ payments: frames.length, screens: me.screens() }).toEqual({ payments: 1, screens: [] });
});

it.each([
  ['may still have paid', () => {}, 1],
  ['has cancelled', () => options('requestMidasPayment').fail({ errMsg: 'cancel' }), 2],
])('whose page ends in a payment, and who %s, makes so many payments: %i', async (_, end, payments) => {
  const { me: first, pay } = await orderCard({ name: 'wechat', os: 'android' });
  end();
  await first.wait(1);
  const me = await reload(first, 'demo', local.jsonData);
  host.roleLogin?.({} as never);
  await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM, MONTH_CARD_TAB));
  await me.tap('rechargeRmbBtn', me.find('月卡每天限购1次').parent!);
  await me.wait(1);
  // The spy outlives the reload and counts both pages: 1 if the open order holds back the second
  // tap, 2 if the first was cancelled.
  expect(pay).toHaveBeenCalledTimes(payments);
});

it.each(['before', 'after'])('begins a card that arrives %s the next login, once', async (when) => {
  const { me: first, charge, spare } = await orderCard({ name: 'portal', os: 'android' });
  await moveTo('browser');
  // With the line cut for a day, the first page cannot hear of a bill, so the card is left for the
  // next login to begin.
  first.line.cut(DAY);
  if (when === 'before') await charge();
  expect(daysOf(first)).toBe(0);
  let { me } = await comeBack(first);
  if (when === 'after') await charge(me);
  await me.wait(1);
  expect(daysOf(me)).toBe(30);
  // A card that nobody paid for has to stay in the bag at the next login: the days stay at 30 and
  // the spare cards grow by one.
  me.player.award([{ propID: PROPS.monthCard, propCount: 1 }]);
  ({ me } = await comeBack(me));
  await me.wait(1);
  expect({ days: daysOf(me), spareCards: me.player.propCount(MONTH_CARD), faults: me.faults() }).toEqual({
    days: 30,
    spareCards: spare + 1,
    faults: [],
  });
});

it('keeps what another window stores while a card is being begun', async () => {
  const { me, charge } = await orderCard({ name: 'portal', os: 'android' });
  const answer = me.line.delay('logic/prop/RequestUsePropData');
  await charge();
  // A second storage with the same prefix writes as another window would, between the request for
  // the card and its held-back answer. A page that afterwards saved its whole older copy would
  // lose this token.
  const otherWindow = new LocalStorage();
  otherWindow.init(local.prefix);
  otherWindow.setGlobalData('token', 'of somebody else');
  answer();
  await me.wait(1);
  expect({ days: daysOf(me), token: local.getGlobalData('token') }).toEqual({ days: 30, token: 'of somebody else' });
});
