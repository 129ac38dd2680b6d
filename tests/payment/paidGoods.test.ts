/** What was paid for with real money reaches the player, whenever his page ends and on whatever device he comes back. */
import { afterEach, expect, it, onTestFinished, vi } from 'vitest';
import { PROPS } from '../../content/tables/propIDs';
import { lettersOf } from '../../sandbox/logic/mail/post';
import type { Player } from '../../sandbox/Player';
import { analysesActivityConfig } from '../../src/config/analysesActivityConfig';
import { EventListener } from '../../src/core/EventListener';
import { formMgr } from '../../src/core/formMgr';
import { local } from '../../src/core/local';
import { DAY, TimeUtil } from '../../src/core/timeUtil';
import { accountServerData } from '../../src/data/accountServerData';
import { battleServerData } from '../../src/data/battleServerData';
import { tagFor } from '../../src/data/billTags';
import {
  ACTIVITY_ID as ACTIVITY,
  GAME_CODE,
  ROLE_BASE_ID as ID,
  ACTIVITY_AWARD_VERIFY_TYPE as KEY,
  RECHARGE_TYPE,
} from '../../src/define';
import { FormPath, MONTH_CARD_TAB, SERVER_NOTIFY_CLIENT_FROM } from '../../src/define/client';
import { timers } from '../../src/engine';
import { device } from '../../src/engine/headless';
import type { TestClock } from '../../src/engine/headless/clock';
import { logIn } from '../../src/gallery/logIn';
import { host } from '../../src/hosts';
import type { Order, PurchaseAnswer } from '../../src/hosts/Host';
import { http } from '../../src/net/HttpUtil';
import { watchPaidGoods } from '../../src/payment/paidGoods';
import type { Msg } from '../../src/protocols';
import { enterBattle } from '../play/battle';
import { openAs, openAt, reload, reloadLoggedOut, type Session } from '../play/openAs';
import { comeBack } from '../town/fixture';

const CLAIM = 'logic/activity/ReceiveGameActivityReward';
const USE = 'logic/prop/RequestUsePropData';
const RECORD = 'logic/notify/NotifyUpdateRechargeRecord';
const MONTH_CARD = Number(PROPS.monthCard);
/**
 * Has no awardIndex: a test has to add it, or pay would send 0.
 */
const YEAR_CARD = { yuan: 328, rechargeType: RECHARGE_TYPE.MONTH, activityId: ACTIVITY.MONTH_CARD_RMB };
const MONTH = { ...YEAR_CARD, yuan: 30, awardIndex: 2 };
const DAILY = { rechargeType: RECHARGE_TYPE.RMB, activityId: ACTIVITY.DAILY_FIRST_RECHARGE_RMB };

afterEach(() => {
  vi.unstubAllEnvs();
  Object.assign(host, { pay: undefined, paysUnheard: undefined });
});

/** The hall hears of a payment, wherever it was made. */
const pay = (me: Session, { yuan, rechargeType, activityId, awardIndex = 0 }: Omit<Order, 'tag' | 'uin'>) =>
  me.finish(http.requestRecharge(yuan, rechargeType, activityId, awardIndex));

it.each<[what: string, path: string, args: unknown[], button: string, within?: string]>([
  ['a year card', FormPath.SHOP_FROM, [MONTH_CARD_TAB], 'rechargeRmbBtn', '年卡每天限购1次'],
  ['a pack of the day', FormPath.DAILY_RECHARGE_FROM, [], '￥6元'],
  ['a pack of the vote', FormPath.DAILY_RECHARGE_GIFT_FORM, [ACTIVITY.DAILY_FIRST_RECHARGE_RMB, 2], '6元购买'],
  ['a pack of a mode', FormPath.DAILY_RECHARGE_GIFT_FORM, [ACTIVITY.DAILY_FIRST_RECHARGE_RMB, 3], '6元购买'],
])(
  'the gift of %s that is paid a minute before midnight comes without another tap',
  async (...[, path, args, button, within]) => {
    const me = await openAt('2026-01-05T23:59:00');
    await me.finish(formMgr.openFormPath(path, ...args));
    await me.tap(button, within ? me.find(within).parent! : undefined);
    await me.wait(4);
    expect({ claims: me.line.calls(CLAIM).length, screens: me.screens(), faults: me.faults() }).toEqual({
      claims: 1,
      screens: expect.arrayContaining(['AwardTipForm']),
      faults: [],
    });
  },
);

/** The clocks of the device and the server go on to this time. */
function turnTo(date: string): void {
  // A text without a zone is read in local time, so TZ must be stubbed before. Both clocks then
  // get the same moment; if one lagged behind, the client could see two different days.
  const time = new Date(date).getTime();
  (device().clock as TestClock).setDate(time);
  vi.setSystemTime(time);
}

/** The server writes its bills in the local time of this place. */
function standIn(place: string, player: Player): void {
  // The real push is taken before the spy replaces it; calling player.push inside the spy would
  // call the spy again without end. Messages without rechargeData pass unchanged. In the others
  // dateTime becomes the wall time of the place: 2026-01-05 20:00 UTC reads 2026-01-06 04:00:00 in
  // Asia/Shanghai.
  const { push } = player;
  vi.spyOn(player, 'push').mockImplementation((route, message) => {
    const bill = (message as Partial<Msg<typeof RECORD>>).rechargeData;
    // In Sweden, dates are written as the servers do.
    if (bill) bill.dateTime = new Date(1000 * player.world.now()).toLocaleString('sv-SE', { timeZone: place });
    push.call(player, route, message);
  });
}

it.each([
  ['America/Los_Angeles', 'Asia/Shanghai'],
  ['Asia/Tokyo', 'Asia/Shanghai'],
  ['Asia/Shanghai', 'UTC'],
])(
  'a player in %s, whose server stands in %s, gets his pack of the day once, and can buy it again the next day',
  async (home, place) => {
    vi.stubEnv('TZ', home);
    const seen: { claims: number; texts: string[] }[] = [];
    // The two hours push the bill's date to different sides of the player's day. 00:30 in Tokyo is
    // 23:30 of the day before in Shanghai, and 20:00 in Los Angeles is noon of the day after.
    for (const time of ['00:30:00', '20:00:00']) {
      let me = await openAt(`2026-01-05T${time}`, 'demo', (player) => standIn(place, player));
      const look = async () => {
        await me.finish(formMgr.openFormPath(FormPath.DAILY_RECHARGE_FROM));
        const texts = ['已领取', '￥12元'].filter((text) => me.texts().includes(text));
        seen.push({ claims: me.line.calls(CLAIM).length, texts });
      };
      await pay(me, { ...DAILY, yuan: 12, awardIndex: 4 });
      await me.wait(6);
      await look();
      turnTo(`2026-01-06T${time}`);
      me = await reload(me, 'demo', local.jsonData);
      await look();
    }
    // Calls are counted anew after the reload, so 0 claims on the second day mean that yesterday's
    // bill was not claimed again, and the price in place of 已领取 means that the pack is on sale
    // again.
    const days = [
      { claims: 1, texts: ['已领取'] },
      { claims: 0, texts: ['￥12元'] },
    ];
    expect(seen).toEqual([...days, ...days]);
  },
);

// Home and server disagree about the day of the bill: 20:00 in New York is 09:00 of the next day
// in Shanghai, and 00:30 in Tokyo is 23:30 of the day before.
it.each([
  ['America/New_York', '20:00', '21:00'],
  // The server's day ends at one o'clock.
  ['Asia/Tokyo', '00:30', '00:50'],
])('a player in %s gets at his computer what he has paid for on his phone', async (home, paid, back) => {
  vi.stubEnv('TZ', home);
  const phone = await openAt(`2026-01-05T${paid}:00`, 'demo', (player) => standIn('Asia/Shanghai', player));
  phone.line.cut(DAY);
  await pay(phone, { ...DAILY, yuan: 12, awardIndex: 4 });
  turnTo(`2026-01-05T${back}:00`);
  // The computer starts with empty storage. It knows nothing of the order and has to go by what
  // the server tells.
  const { me } = await comeBack(phone, 'demo', {});
  await me.wait(6);
  expect(me.line.calls(CLAIM)).toHaveLength(1);
});

it('a pack that was ordered before midnight counts for the new day if the hall hears of it so late', async () => {
  const me = await openAt('2026-01-05T23:40:00');
  // Taken at 23:40, so the mark bears a time of the old day. The bill with this mark follows after
  // 00:25, and the claim has to go out all the same.
  const mark = tagFor({ ...DAILY, yuan: 12, awardIndex: 4 });
  turnTo('2026-01-06T00:25:00');
  await me.wait(10);
  const uid = accountServerData.getAccountId();
  const bill = { orderId: mark, uid, money: 12, gameMoney: 0, mark, time: 0 };
  await me.finish(http.ApiPay({ ...bill, payType: '1', sign: '', serverId: '' }));
  await me.wait(6);
  expect(me.line.calls(CLAIM)).toHaveLength(1);
});

it('the gift of a pack that is bought again after midnight comes without another tap as well', async () => {
  const me = await openAt('2026-01-05T23:59:30');
  // The first payment falls about half a minute before midnight, the second 50 s later and thus on
  // the next day. The count has to rise with it, so the first claim must not pass for the second.
  for (const claims of [1, 2]) {
    await pay(me, { ...DAILY, yuan: 12, awardIndex: 4 });
    await me.wait(20);
    expect(me.line.calls(CLAIM)).toHaveLength(claims);
    await me.wait(30);
  }
  expect(me.faults()).toEqual([]);
});

it.each([
  ['before', 0],
  ['after', 2],
])('the words about a payment never cover what it has brought, if the host answers %s the bill', async (_, delay) => {
  const me = await openAs('demo');
  // The bill is not awaited, so the delay alone decides what comes first: with 0 the host's
  // answer, with 2 the bill.
  const ask = vi.fn(async (order: Order): Promise<PurchaseAnswer> => {
    void pay(me, order);
    await timers.delay(delay * 1000);
    return [true, 0, ''];
  });
  Object.assign(host, { pay: ask });
  await me.finish(formMgr.openFormPath(FormPath.DAILY_RECHARGE_FROM));
  await me.tap('￥12元');
  await me.wait(4);
  // The whole list is compared, in order, so a dialog about the payment above or below the prize
  // would fail.
  expect(me.screens()).toEqual(['DailyRechargeForm', 'AwardTipForm']);
});

it('a gift that does not fit into the bag waits behind its button, and is claimed as soon as there is room', async () => {
  const me = await openAs('demo');
  // Later news of the bag would make the game claim the gift again at once.
  me.line.manner = 'usual';
  await me.wait(3);
  await me.finish(formMgr.openFormPath(FormPath.DAILY_RECHARGE_FROM));
  me.line.refuse(CLAIM, GAME_CODE.GRID_OVER_FLOW);
  await me.tap('￥12元');
  await me.wait(1);
  expect(me.texts()).toEqual(expect.arrayContaining(['12元礼包', '领取']));
  // News of the bag, here of another prop, makes the client try again. The refusal above held for
  // one claim, so this one goes through.
  me.player.award([{ propID: '0x12310022', propCount: 1 }]);
  await me.wait(1);
  expect(me.texts()).toContain('已领取');
  expect(me.faults()).toEqual([]);
});

it('a gift waits for a device that has to verify itself, and asks for the code only once', async () => {
  const me = await openAs('demo');
  me.line.refuse(CLAIM, GAME_CODE.ROLE_TIP_SEND_VERIFY_CODE);
  await pay(me, { ...DAILY, yuan: 12, awardIndex: 4 });
  // Each award changes the bag, which sets off a new claim after a full bag, as in the test above.
  // While the verification is outstanding it must not, or the player would be asked for a code
  // again.
  for (const _change of [1, 2]) {
    me.player.award([{ propID: PROPS.monthCard, propCount: 1 }]);
    await me.wait(1);
  }
  expect(me.line.calls(CLAIM)).toHaveLength(1);
  await me.finish(formMgr.openFormPath(FormPath.VERIFY_CODE_FROM));
  await me.tap('sendBtn');
  await me.type('verifyCodeEditBox', '1234');
  await me.tap('verifyBtn');
  await me.wait(1);
  expect({ claims: me.line.calls(CLAIM).length, screens: me.screens() }).toEqual({
    claims: 2,
    screens: ['AwardTipForm'],
  });
});

it('a login that begins while gifts are being claimed holds up the next one until the role is loaded', async () => {
  const me = await openAs('demo');
  // A slower server would need so long for both payments that the first claim counts as lost.
  me.line.manner = 'usual';
  // Holds back the reply to the first claim, so that the second gift is already waiting when
  // watchPaidGoods runs.
  const answer = me.line.delay(CLAIM);
  for (const [yuan, awardIndex] of [
    [12, 4],
    [6, 3],
  ] as const) {
    await pay(me, { ...DAILY, yuan, awardIndex });
  }
  // Begins the watch anew as a login does. From here until LOAD_ROLE_COMPLETE the waiting gift
  // must not be claimed, even after the first reply is let through; the count of 1 proves that.
  watchPaidGoods();
  answer();
  await me.wait(1);
  expect(me.line.calls(CLAIM)).toHaveLength(1);
  EventListener.emit(SERVER_NOTIFY_CLIENT_FROM.LOAD_ROLE_COMPLETE, {});
  me.player.award([{ propID: PROPS.monthCard, propCount: 1 }]);
  await me.wait(1);
  expect(me.line.calls(CLAIM)).toHaveLength(2);
});

it('a gift is shown though the reply with it was lost, and is not claimed again', async () => {
  const me = await openAs('demo');
  // The server has carried out the claim and just its reply is gone. The prize has to be shown
  // from other news, since a repeated claim would raise the count to 2.
  me.line.lose(CLAIM);
  await pay(me, { ...DAILY, yuan: 12, awardIndex: 4 });
  await me.wait(12);
  expect({ claims: me.line.calls(CLAIM).length, screens: me.screens() }).toEqual({
    claims: 1,
    screens: ['AwardTipForm'],
  });
});

it('a gift that nobody could claim comes by mail the next day, once, and one that was claimed does not', async () => {
  let me = await openAt('2026-01-05T23:00:00');
  const letters = () => lettersOf(me.player, 'inbox').filter(({ mail }) => mail.subject === '买到的礼包').length;
  await pay(me, { ...DAILY, yuan: 12, awardIndex: 4 });
  await me.wait(1);
  // Cut between the two payments: the 12 yuan gift is claimed before, the 6 yuan gift cannot be
  // and is left for the mail.
  me.line.cut(DAY);
  await pay(me, { ...DAILY, yuan: 6, awardIndex: 2 });
  const { world } = me.player;
  for (const _day of [1, 2]) {
    // Moves the server's clock on by a day, counting from the time set in the round before. The
    // first round brings the letter, the second must not add another.
    vi.spyOn(world, 'now').mockReturnValue(TimeUtil.systemTime(1, world.now()));
    me = await reload(me, 'demo');
    expect(letters()).toBe(1);
  }
});

it('what was paid while the page ended is taken at the next login, and shown in the town', async () => {
  const phone = await openAs('demo');
  phone.line.cut(DAY);
  await pay(phone, { ...YEAR_CARD, awardIndex: 4 });
  const { me } = await comeBack(phone);
  await me.wait(2);
  expect({ days: daysOf(me, ID.MONTH_CARD_YEAR), screens: me.screens() }).toEqual({
    days: 365,
    screens: expect.arrayContaining(['AwardTipForm']),
  });
});

it('a gift whose bill comes in a battle is claimed at once, and shown after the battle', async () => {
  const me = await openAs('demo');
  await enterBattle(me);
  await pay(me, { ...DAILY, yuan: 12, awardIndex: 4 });
  await me.wait(2);
  const claims = me.line.calls(CLAIM).length;
  expect({ claims, screens: me.screens() }).toEqual({ claims: 1, screens: ['BattleForm'] });
  battleServerData.battleCurrentMapId = 0;
  await me.wait(2);
  expect(me.screens()).toContain('AwardTipForm');
});

it('a gift that came while the player could not see it is shown once, though the page ended before', async () => {
  let me = await openAs('demo');
  await enterBattle(me);
  await pay(me, { ...DAILY, yuan: 12, awardIndex: 4 });
  await me.wait(1);
  battleServerData.battleCurrentMapId = 0;
  const seen = [];
  // Another account on the same device must neither see the prize nor use it up. The rightful one
  // sees it at his first return and not at the second.
  for (const account of ['demo2', 'demo', 'demo']) {
    ({ me } = await comeBack(me, account));
    await me.wait(2);
    seen.push(me.screens().includes('AwardTipForm'));
  }
  expect(seen).toEqual([false, true, false]);
});

// ---------------------------------------------------------------- one player, two devices

const daysOf = ({ player }: Session, counter = ID.MONTH_CARD_MONTH) =>
  Math.max(0, Math.ceil((player.value(counter) - player.world.now()) / DAY));

/** Orders a month card at a host that never tells whether it was paid. The page ends before the bill is there. */
async function payOnPhone(me: Session) {
  const ask = vi.fn(async (_order: Order) => null);
  Object.assign(host, { pay: ask });
  await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM, MONTH_CARD_TAB));
  await me.tap('rechargeRmbBtn', me.find('月卡每天限购1次').parent!);
  await me.wait(1);
  // Cut after the order and before the bill, so the phone has the order in its storage but does
  // not hear of the goods.
  me.line.cut(DAY);
  await pay(me, ask.mock.calls[0]![0]);
  // A copy, because a login elsewhere may change local.jsonData before the phone comes back with
  // this state.
  return structuredClone(local.jsonData);
}

/** Another client, which starts no paid card by itself. */
function useByHand({ player }: Session): void {
  player.takeProp(MONTH_CARD, 1);
  player.setValues({ [ID.MONTH_CARD_MONTH]: player.world.now() + 30 * DAY });
}

it.each<[where: string, running: number, elsewhere: (phone: Session) => unknown, days: number, isLeft: boolean]>([
  ['begins at the computer', 0, async (phone) => (await comeBack(phone, 'demo', {})).me, 30, false],
  ['is used there by hand', 0, useByHand, 30, false],
  ['waits in the bag while another one runs', 10, () => {}, 10, true],
])('a month card that was paid on the phone %s', async (_, running, elsewhere, days, isLeft) => {
  const phone = await openAs('demo', ({ values, world }) => {
    if (running) values[ID.MONTH_CARD_MONTH] = world.now() + running * DAY;
  });
  const spare = phone.player.propCount(MONTH_CARD);
  const stored = await payOnPhone(phone);
  // Only the first row returns a session, which gets time to begin the card. For the others the
  // check is skipped.
  const computer = await elsewhere(phone);
  if (computer) {
    await (computer as Session).wait(10);
    expect(daysOf(phone)).toBe(days);
  }
  // The phone comes back with storage from the time of its order, and must see that the card was
  // already begun elsewhere instead of beginning another.
  const back = await reload(phone, 'demo', stored);
  await back.wait(10);
  expect({ days: daysOf(back), spare: back.player.propCount(MONTH_CARD) }).toEqual({ days, spare: spare + +isLeft });
});

const BAG = 'logic/notify/NotifyUpdatePropDataList';

function isNotToldOfBag({ line }: Session): void {
  line.tamper('down', BAG, () => null);
}
/**
 * One tampering serves one frame, so this sets itself up again whenever it has dropped one, and
 * news of the bag keeps failing to arrive.
 */
function isNeverToldOfBag(me: Session): void {
  me.line.tamper('down', BAG, () => {
    isNeverToldOfBag(me);
    return null;
  });
}
const isNotAnswered = ({ line }: Session) => line.lose(USE);
/** From a second after the payment nothing arrives for so long that an unanswered request is repeated. */
const standsStill = ({ line }: Session) => timers.after(1100, () => line.stall(12));

// isHeard is whether the host says that it is paid, spare how many cards lie in the bag
// beforehand, billedAfter the seconds until the hall hears. If a spare card is begun for a late
// one, the paid card later takes its place, so the count ends at spare in each row.
it.each<[when: string, isHeard: boolean, spare: number, billedAfter: number, fault: (me: Session) => unknown]>([
  ['though nobody hears that it lies in the bag', true, 0, 1, isNotToldOfBag],
  ['though nobody hears that it lies in the bag, nor from the host that it is paid', false, 0, 1, isNotToldOfBag],
  ['though it is late', true, 0, 9, () => {}],
  ['though it is late, and nobody hears that it lies in the bag', true, 0, 9, isNotToldOfBag],
  ['though it is late, and the line stands still meanwhile', true, 2, 9, standsStill],
  ['though it is late, and so is the answer to a spare one that was used for it', true, 1, 9, isNotAnswered],
  ['though nobody answers that it has begun', true, 1, 1, isNotAnswered],
])('a month card that is paid begins once, %s', async (_, isHeard, spare, billedAfter, fault) => {
  const me = await openAs('demo', ({ props }) => props.set(MONTH_CARD, spare));
  const ask = async (order: Order): Promise<PurchaseAnswer | null> => {
    // The timer runs apart from the answer: with 9, the host says paid nine seconds before the
    // card can be in the bag.
    timers.after(billedAfter * 1000, () => pay(me, order));
    return isHeard ? [true, 0, ''] : null;
  };
  Object.assign(host, { pay: ask });
  await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM, MONTH_CARD_TAB));
  fault(me);
  await me.tap('rechargeRmbBtn', me.find('月卡每天限购1次').parent!);
  // Outlasts the latest bill, at 9 s, and the stall that starts at 1.1 s and lasts 12.
  await me.wait(25);
  expect({ days: daysOf(me), spare: me.player.propCount(MONTH_CARD) }).toEqual({ days: 30, spare });
});

it('a month card begins also where the operator has another price for it', async () => {
  const me = await openAs('demo');
  const cards = analysesActivityConfig.getActivityInfoByActivityIndex(ACTIVITY.MONTH_CARD_RMB, 1)!;
  const values = cards.arrActivityAwardInfoList[1]!.verifyAwardValues;
  // The configuration is shared, so the price goes back to 30 even if an expectation fails.
  onTestFinished(() => {
    values[KEY.MONTH_CARD_RMB] = 30;
  });
  values[KEY.MONTH_CARD_RMB] = 25;
  // The stand-in delivers by the usual prices.
  me.player.changeProps(new Map([[MONTH_CARD, 1]]));
  Object.assign(host, { pay: (order: Order) => pay(me, order).then(() => [true, 0, '']) });
  await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM, MONTH_CARD_TAB));
  await me.tap('rechargeRmbBtn', me.find('月卡每天限购1次').parent!);
  await me.wait(10);
  expect(daysOf(me)).toBe(30);
});

it('a spare card that comes in the middle of a login does not begin in place of one that runs already', async () => {
  const before = await openAs('demo');
  Object.assign(host, { pay: (order: Order) => pay(before, order).then(() => [true, 0, '']) });
  await before.finish(formMgr.openFormPath(FormPath.SHOP_FROM, MONTH_CARD_TAB));
  await before.tap('rechargeRmbBtn', before.find('月卡每天限购1次').parent!);
  await before.wait(5);
  const spare = before.player.propCount(MONTH_CARD);
  // Stops before the login, so that the tampering is in place when it starts. The spare card is
  // then awarded while the role's data is on its way, and the frame itself passes unchanged.
  const me = await reloadLoggedOut(before, local.jsonData);
  me.line.tamper('down', 'logic/notify/NotifyRoleBaseData', (frame) => {
    me.player.award([{ propID: PROPS.monthCard, propCount: 1 }]);
    return frame;
  });
  await me.finish(logIn('demo'));
  await me.wait(10);
  expect({ days: daysOf(me), spare: me.player.propCount(MONTH_CARD) }).toEqual({ days: 30, spare: spare + 1 });
});

it('two cards of one kind that are paid within a minute both begin, though nobody hears that they lie in the bag', async () => {
  const me = await openAs('demo', ({ props }) => props.delete(MONTH_CARD));
  const ask = vi.fn(async (_order: Order) => null);
  Object.assign(host, { pay: ask });
  await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM, MONTH_CARD_TAB));
  for (const _order of [1, 2]) {
    await me.tap('rechargeRmbBtn', me.find('月卡每天限购1次').parent!);
    await me.wait(2);
  }
  // Set after both orders and before the bills, so the client has to begin the cards without
  // hearing of either in the bag. The second adds to the first: 30 + 30 = 60 days.
  isNeverToldOfBag(me);
  for (const [order] of ask.mock.calls) {
    await pay(me, order);
    await me.wait(1);
  }
  await me.wait(25);
  expect({ orders: ask.mock.calls.length, days: daysOf(me) }).toEqual({ orders: 2, days: 60 });
});

it('a card whose beginning nobody heard of, since the line broke, is not begun again', async () => {
  const me = await openAs('demo');
  const spare = me.player.propCount(MONTH_CARD);
  // Waits for the request to go up, so that earlier news is left alone. With the lost reply below,
  // the client hears of the card neither from its values, nor from the bag, nor from the answer,
  // though the server has begun it.
  me.line.tamper('up', USE, (call) => {
    for (const news of ['NotifyUpdateBaseValue', 'NotifyUpdatePropDataList'] as const) {
      me.line.tamper('down', `logic/notify/${news}`, () => null);
    }
    return call;
  });
  me.line.lose(USE);
  await pay(me, MONTH);
  // Long enough for the request to go out before the line breaks for 7 s. The 40 s afterwards
  // leave time for a wrong second use to show.
  await me.wait(0.2);
  me.line.cut(7);
  await me.wait(40);
  expect({ uses: me.line.calls(USE).length, days: daysOf(me), spare: me.player.propCount(MONTH_CARD) }).toEqual({
    uses: 1,
    days: 30,
    spare,
  });
});

it('of two cards that were paid one after the other each begins once', async () => {
  const before = await openAs('demo');
  const spare = before.player.propCount(MONTH_CARD);
  // The first card has been paid for about 6 s when the second is, and the second must still
  // begin. The reload afterwards must start neither again: 2 × 30 days, and the bag as before.
  for (const _card of [1, 2]) {
    await pay(before, MONTH);
    await before.wait(6);
  }
  const me = await reload(before, 'demo');
  await me.wait(10);
  expect({ days: daysOf(me), spare: me.player.propCount(MONTH_CARD) }).toEqual({ days: 60, spare });
});
