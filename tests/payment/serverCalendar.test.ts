/** Where the server stands, days begin at another hour than on the device. What is paid for goes by the server's days. */
import { afterEach, expect, it, vi } from 'vitest';
import { handlers } from '../../sandbox/serve';
import { World } from '../../sandbox/World';
import { formMgr } from '../../src/core/formMgr';
import { local } from '../../src/core/local';
import { dateText } from '../../src/core/timeUtil';
import { accountServerData } from '../../src/data/accountServerData';
import { tagFor } from '../../src/data/billTags';
import { paidAt } from '../../src/data/billTimes';
import { ACTIVITY_ID as ACTIVITY, RECHARGE_TYPE } from '../../src/define';
import { FormPath } from '../../src/define/client';
import { device } from '../../src/engine/headless';
import type { TestClock } from '../../src/engine/headless/clock';
import { http } from '../../src/net/HttpUtil';
import { openAt, reload, type Session } from '../play/openAs';

const CLAIM = 'logic/activity/ReceiveGameActivityReward';
const SERVER = 'Asia/Shanghai';
/**
 * Copied before anything is wrapped. `liveIn` wraps these originals and the cleanup puts them
 * back, so wrappers don't pile up from test to test.
 */
const handlersHere = [...handlers];
/**
 * Taken before `liveIn` spies on it, so the fake can call the original and not itself.
 */
const { after } = World.prototype;

afterEach(() => {
  for (const [route, handler] of handlersHere) handlers.set(route, handler);
  vi.unstubAllEnvs();
});

/** Whatever the server does, it does by its own clocks. */
function there<T>(act: () => T): T {
  // The zone is changed only while `act` runs synchronously and is put back even if it throws.
  // Work that runs later has to be wrapped on its own.
  const home = process.env.TZ;
  process.env.TZ = SERVER;
  try {
    return act();
  } finally {
    process.env.TZ = home;
  }
}

function liveIn(home: string): void {
  vi.stubEnv('TZ', home);
  for (const [route, { forPlayers, run }] of handlersHere) {
    handlers.set(route, {
      forPlayers,
      // Steps that a handler leaves for later run after `there` has put the zone back, so each of
      // them is wrapped again.
      run: (request, caller, later) => there(() => run(request, caller, (step) => later(() => there(step)))),
    });
  }
  // A plain function and not an arrow, as it needs the World it is called on as `this`.
  vi.spyOn(World.prototype, 'after').mockImplementation(function (this: World, ms, step) {
    return after.call(this, ms, () => there(step));
  });
}

function turnTo(date: string): void {
  // A date with a time but no zone is read in the zone of the device, so the dates in the tables
  // are what the player sees on his clock.
  const time = new Date(date).getTime();
  (device().clock as TestClock).setDate(time);
  // The game's clock and the Date of the test run have to move together, or the two would disagree
  // about the day.
  vi.setSystemTime(time);
}

const PACK = {
  yuan: 12,
  rechargeType: RECHARGE_TYPE.RMB,
  activityId: ACTIVITY.DAILY_FIRST_RECHARGE_RMB,
  awardIndex: 4,
};
const payForPack = (me: Session) =>
  me.finish(http.requestRecharge(PACK.yuan, PACK.rechargeType, PACK.activityId, PACK.awardIndex));

/** What the player reads of his pack, and how often it was claimed on this page. */
async function look(me: Session) {
  await me.finish(formMgr.openFormPath(FormPath.DAILY_RECHARGE_FROM));
  const texts = ['已领取', '￥12元', '今天24点前领取'].filter((text) => me.texts().includes(text));
  // The line is new after a reload, so claims made on an earlier page don't count here.
  return { claims: me.line.calls(CLAIM).length, texts };
}

// Shanghai is 13 hours ahead of New York in January: 10:00 there is 23:00, and 20:00 is 09:00 on
// the next day. Tokyo is an hour ahead of Shanghai, so 00:30 is still 23:30 of the day before. In
// both cases the date at home stays the same.
it.each([
  ['America/New_York', '2026-01-05T10:00', '2026-01-05T20:00'],
  ['Asia/Tokyo', '2026-01-05T00:30', '2026-01-05T08:00'],
])('in %s, a pack that came at %s is sold anew at %s, on the server’s next day', async (home, paid, back) => {
  liveIn(home);
  const me = await openAt(paid);
  await payForPack(me);
  await me.wait(6);
  expect(await look(me)).toEqual({ claims: 1, texts: ['已领取'] });
  turnTo(back);
  const again = await reload(me, 'demo', local.jsonData);
  await again.wait(6);
  expect(await look(again)).toEqual({ claims: 0, texts: ['￥12元'] });
});

// The reverse case: midnight passes at home but not at the server. Tokyo's 23:30 and 00:30 are
// 22:30 and 23:30 in Shanghai.
it.each([
  ['America/New_York', '2026-01-05T20:00', '2026-01-06T00:30'],
  ['Asia/Tokyo', '2026-01-05T23:30', '2026-01-06T00:30'],
])(
  'in %s, a pack that was paid at %s comes at %s, while it is the same day at the server',
  async (home, paid, back) => {
    liveIn(home);
    const me = await openAt(paid);
    // His first bill has told where the server stands.
    await me.finish(http.requestRecharge(6, RECHARGE_TYPE.MONEY, 0, 0));
    await me.wait(4);
    // With the line cut, this page doesn't claim the pack. The page after the reload does, hence
    // one claim there.
    me.line.cut(3600);
    await payForPack(me);
    turnTo(back);
    const again = await reload(me, 'demo', local.jsonData);
    await again.wait(6);
    expect(await look(again)).toEqual({ claims: 1, texts: ['已领取'] });
  },
);

it('who plays abroad while the server’s day begins can buy its packs', async () => {
  liveIn('America/New_York');
  // This is 23:59 in Shanghai. The first look falls before the server's midnight and the second
  // after it, on the same page, so the claim count stays at 1 while the pack is sold again.
  const me = await openAt('2026-01-05T10:59:00');
  await payForPack(me);
  await me.wait(6);
  expect(await look(me)).toEqual({ claims: 1, texts: ['已领取'] });
  await me.wait(120);
  expect(await look(me)).toEqual({ claims: 1, texts: ['￥12元'] });
});

// London is eight hours behind: 15:50 is 23:50 on the 12th in Shanghai, 16:10 is 00:10 on the
// 13th. Counting the 6th as day 1, these are days 7 and 8.
it.each([
  ['15:50', 7, true],
  ['16:10', 8, false],
])(
  'at %s in London, the server counts day %i, and the orders of a role’s first days are sold: %s',
  async (time, day, isSold) => {
    liveIn('Europe/London');
    const begun = (date: string) => new Date(`${date}T10:00`).getTime() / 1000;
    const me = await openAt(`2026-01-12T${time}`, 'demo2', ({ role }) => {
      role.buildTime = begun('2026-01-05');
    });
    accountServerData.getCurrentGroup()!.openTime = begun('2026-01-06');
    // This bill tells the page where the server stands; the day is counted only after it.
    await payForPack(me);
    await me.finish(formMgr.openFormPath(FormPath.WAR_ORDER_FORM));
    const orders = me.texts().includes('钻石福利');
    expect({ day: accountServerData.getOpenGroupDay(), isSold: orders }).toEqual({ day, isSold });
  },
);

it('an app whose clock is fast makes nobody’s day begin later', async () => {
  liveIn(SERVER);
  let me = await openAt('2026-01-05T22:00');
  me.line.cut(3600);
  // The tag says 22:20 while the server writes the bill at 22:00. Were these 20 minutes taken for
  // a difference between zones, the day would begin at 00:20, and the look at 00:10 would still
  // find the old one.
  const tag = tagFor(PACK).replace(/\d+$/, (time) => String(Number(time) + 20 * 60));
  const bill = {
    orderId: tag,
    uid: accountServerData.getAccountId(),
    money: PACK.yuan,
    gameMoney: 0,
    mark: tag,
    time: 0,
  };
  await me.finish(http.ApiPay({ ...bill, payType: '1', sign: '', serverId: '' }));
  for (const [back, seen] of [
    ['2026-01-05T23:00', { claims: 1, texts: ['已领取'] }],
    ['2026-01-06T00:10', { claims: 0, texts: ['￥12元'] }],
  ] as const) {
    turnTo(back);
    me = await reload(me, 'demo', local.jsonData);
    await me.wait(6);
    expect(await look(me)).toEqual(seen);
  }
});

it.each(['Asia/Shanghai', 'America/New_York'])(
  'to a player in %s, a bill that the server tells in the evening is as old as it says',
  async (home) => {
    liveIn(home);
    const me = await openAt('2026-01-05T09:00');
    // A first bill, so the page can already know the server's zone when the pushed one arrives.
    await payForPack(me);
    const bill = {
      billTag: tagFor({ ...PACK, awardIndex: 3 }),
      payRmb: 1200,
      payMoney: 0,
      dateTime: there(() => dateText(me.player.world.now())),
    };
    const written = me.player.world.now();
    turnTo('2026-01-05T20:01');
    await me.wait(1);
    me.player.push('logic/notify/NotifyUpdateRechargeRecord', {
      rechargeRecord: null,
      rechargeData: bill,
      distRechargeRecordList: {},
      distPayRecordList: {},
    });
    await me.wait(1);
    // A precision of -1 allows a difference of less than 5, so the time has to be that of writing
    // and not that of arrival some eleven hours later.
    expect(paidAt(bill)).toBeCloseTo(written, -1);
  },
);

it('a pack is claimed though its bill has a date that no browser reads', async () => {
  const me = await openAt('2026-01-05T09:00');
  me.player.push('logic/notify/NotifyUpdateRechargeRecord', {
    rechargeRecord: null,
    rechargeData: { billTag: tagFor(PACK), payRmb: 1200, payMoney: 0, dateTime: '2026-1-5 9:00:00+08' },
    distRechargeRecordList: {},
    distPayRecordList: {},
  });
  await me.wait(1);
  // The tag says which pack was paid, so an unreadable date must not keep it from being claimed,
  // and it is claimed just once.
  expect(me.line.calls(CLAIM).length).toBe(1);
});
