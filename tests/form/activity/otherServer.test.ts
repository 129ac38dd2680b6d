/*
 * Plays activity, shop, war order, treasure and task forms through a client session while an
 * `OtherServer` answers the requests. Usually `arrive` seats a player with a filled purse and lets
 * the test put activities on offer, `show` opens a form, and taps on button labels do the rest.
 * The outcome is read from the texts on screen, the records the server keeps, or the change in the
 * purse. What is on offer has to be set up in the seat callback, because the forms are opened only
 * after it.
 */
import { expect, onTestFinished, test } from 'vitest';
import { PROPS } from '../../../content/tables/propIDs';
import { analysesActivityConfig } from '../../../src/config/analysesActivityConfig';
import { formMgr } from '../../../src/core/formMgr';
import { activityServerData } from '../../../src/data/activityServerData';
import {
  ACTIVITY_ID,
  ACTIVITY_TAB_TYPE,
  ACTIVITY_AWARD_VERIFY_TYPE as KEY,
  ROLE_BASE_ID,
  SHOP_TYPE_INDEX,
} from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { openAs, openAt, type Session } from '../../play/openAs';
import { closeAward, openHub, rowOf } from './fixture';
import { OtherServer } from './otherServer';

const { DAILY_WELFARE, RECHARGE_RMB } = ACTIVITY_TAB_TYPE;
const KEYS = Number(PROPS.key);

/**
 * Gives back the server that is created inside the seat callback, so that callback must have run
 * by the time the awaited session is there. With a date the session starts at that moment, without
 * one `openAs` decides.
 */
async function arrive(open: (server: OtherServer) => void, date?: string) {
  let server!: OtherServer;
  const seat = [
    'demo',
    (player: Session['player']) => {
      player.setValues({ [ROLE_BASE_ID.MONEY]: 10_000, [ROLE_BASE_ID.COIN]: 100_000 });
      server = new OtherServer(player);
      open(server);
    },
  ] as const;
  const me = await (date ? openAt(date, ...seat) : openAs(...seat));
  // This server has manners of its own.
  me.line.manner = 'usual';
  return { me, server };
}

const show = (me: Session, path: Parameters<typeof formMgr.openFormPath>[0], ...args: number[]) =>
  me.finish((formMgr.openFormPath as (...opening: unknown[]) => unknown)(path, ...args));
const comesBack = (me: Session) => me.line.cut(40);
/**
 * Without a cut there is no new login, so the client has to notice midnight over the line that is
 * still open.
 */
const staysOnline = () => {};

test.each([
  ['month card', FormPath.DAILY_MONTH_AWARD_FORM, '已领取', staysOnline],
  ['month card', FormPath.DAILY_MONTH_AWARD_FORM, '已领取', comesBack],
  ['VIP level', FormPath.VIP_FORM, '已经领取', comesBack],
] as const)('on a new day, the award of a %s can be taken again (%s, %s, %o)', async (_award, path, taken, night) => {
  const { me } = await arrive(() => {}, '2025-01-01T23:59:30');
  await show(me, path);
  await me.tap(me.findAll('领取')[0]!);
  await closeAward(me);
  expect(me.findAll(taken)).toHaveLength(1);
  night(me);
  // Starting at 23:59:30, a wait of 90 seconds ends one minute after midnight.
  await me.wait(90);
  expect(me.findAll(taken)).toHaveLength(0);
});

test('goods of the group buy can be bought though the server has not counted any yet', async () => {
  const { me, server } = await arrive((other) => other.openSale(1));
  await show(me, FormPath.SHOP_FROM, SHOP_TYPE_INDEX.FULL_GROUP_BUY);
  await me.tap(me.findAll('购买')[0]!);
  await me.tap('确定');
  expect(server.bought).toHaveLength(1);
  // The reply to the purchase is a code without any count, and the sale was listed with an empty
  // `distAwardIndexCount`. The form must therefore treat a missing count as 0 to arrive at 1.
  expect(me.texts(me.findAll('buyCountLabel')[0])).toEqual(['抢购:1/2']);
});

test('an exchange without a limit can be made again and again', async () => {
  const { me, server } = await arrive((other) => other.run(ACTIVITY_ID.HAPPY_EXCHANGE, 1, 0, [-1, 3]));
  const [entry] = analysesActivityConfig.getActivityInfoByActivityIndex(
    ACTIVITY_ID.HAPPY_EXCHANGE,
    1,
  )!.arrActivityAwardInfoList;
  const limits = entry!.verifyAwardValues;
  const { [KEY.MAX_COUNT]: limit } = limits;
  // `claim` reads a limit of 0 as no limit. The entry belongs to the shared configuration, so the
  // old value is put back when the test ends, or later tests would see the change.
  limits[KEY.MAX_COUNT] = 0;
  onTestFinished(() => {
    limits[KEY.MAX_COUNT] = limit!;
  });
  await show(me, FormPath.HAPPY_EXCHANGE_FORM);
  for (let i = 0; i < 2; i++) {
    await me.tap(me.findAll('buyBtn')[0]!);
    await me.tap('确定');
    await closeAward(me);
  }
  // Two exchanges make one record, because `claim` replaces the earlier record by one with a count
  // higher by 1.
  expect(server.taken).toMatchObject([{ awardCount: 2 }]);
});

test('a bought gift that the server has opened by itself is not said to wait in the bag', async () => {
  const { me } = await arrive(() => {});
  await show(me, FormPath.OPEN_GROUP_FORM);
  await me.tap(me.findAll('buyBtn')[0]!);
  await me.tap('确定');
  await me.until(() => me.toasts.length);
  expect(me.toasts).toEqual(['购买成功']);
});

test('awards for the time online can be taken, though the server tells that time only at the login', async () => {
  const { me } = await arrive((other) => other.run(ACTIVITY_ID.DAILY_ONLINE, 1, DAILY_WELFARE, [-1, 3]));
  // 29 minutes and 20 seconds show as 29/30. The wait of 110 seconds brings 1760 to 1870 seconds,
  // beyond the 1800 that the award needs, with no further word from the server.
  activityServerData.dailyUpdateData!.onlineAwardTime = 29 * 60 + 20;
  await openHub(me, DAILY_WELFARE);
  const half = '今日在线30分钟';
  expect(me.texts(rowOf(me, half))).toContain('29/30');
  await me.wait(110);
  await me.tap(me.find('领取0/1', rowOf(me, half)));
  expect(me.texts(rowOf(me, half))).toContain('已领取');
});

interface Visit {
  open(server: OtherServer): void;
  screen: [path: Parameters<typeof show>[1], ...args: number[]];
  taps: string[];
  /** How the player's ingots, diamonds and keys change in all. */
  changes: [ingots: number, diamonds: number, keys: number];
}

const VISITS: Record<string, Visit> = {
  'a gift for real money, of an activity that ran before': {
    // The run that ended ten days ago is listed before the current one, so the form must not
    // settle for the first match. The 6 yuan are credited as 60 ingots.
    open: (server) => server.run(ACTIVITY_ID.RECHARGE_RMB, 1, RECHARGE_RMB, [-40, -10], [-5, 5]),
    screen: [FormPath.ACTIVITY_FORM, RECHARGE_RMB],
    taps: ['6元购买'],
    changes: [60, 0, 0],
  },
  'both tracks of a war order': {
    // The first collecting gives the free awards only. Unlocking sets `rechargeValue`, and the
    // second collecting then finds the paid ones.
    open: (server) => server.openOrder(6, 1),
    screen: [FormPath.WAR_ORDER_FORM],
    taps: ['一键领取', '解锁', '一键领取'],
    changes: [0, 214, 1],
  },
  'draws of a treasure': {
    open: (server) => server.openTreasure(1),
    screen: [FormPath.TREASURE_FORM],
    taps: ['转1次', '转10次'],
    changes: [0, 0, -10],
  },
  'awards of tasks': {
    open: (server) => server.finishTasks(2, 3),
    screen: [FormPath.TASK_FORM, 1],
    taps: ['一键领取'],
    changes: [0, 50, 0],
  },
};

test.each(Object.entries(VISITS))('%s are paid and given once, also for double taps', async (_what, visit) => {
  const { me } = await arrive(visit.open);
  const { player } = me;
  // Same order as `Visit.changes`: the diamonds are kept under `INSURANCE`, the keys are counted
  // as a prop.
  const purse = () => [player.value(ROLE_BASE_ID.MONEY), player.value(ROLE_BASE_ID.INSURANCE), player.propCount(KEYS)];
  const before = purse();
  await show(me, ...visit.screen);
  for (const button of visit.taps) {
    // Looked up once for both taps, so the second hits the same button even if its label has
    // changed meanwhile.
    const target = me.findAll(button)[0]!;
    await Promise.all([me.tap(target), me.tap(target)]);
    await me.wait(8);
    await closeAward(me);
  }
  expect(purse().map((now, i) => now - before[i]!)).toEqual(visit.changes);
  expect(me.faults()).toEqual([]);
});

test('a beginner finds his tasks, though none of his counters has counted anything', async () => {
  // `arrive` would set the coins to 100,000. Here the purse is left alone, so the coins can be
  // compared as a total.
  const me = await openAs('newcomer', (player) => new OtherServer(player).finishTasks(1));
  me.line.manner = 'usual';
  await show(me, FormPath.TASK_FORM, 1);
  await me.tap('一键领取');
  await me.until(() => me.findAll('已领取').length);
  expect(me.player.value(ROLE_BASE_ID.COIN)).toBe(2500);
});
