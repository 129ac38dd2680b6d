/** What is paid for an event counts in its present run, and nothing is sold after its end. */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { analysesActivityConfig } from '../../src/config/analysesActivityConfig';
import { formMgr } from '../../src/core/formMgr';
import { DAY } from '../../src/core/timeUtil';
import { activityServerData } from '../../src/data/activityServerData';
import { ACTIVITY_ID as ACTIVITY, ACTIVITY_RESET_TYPE, ACTIVITY_TAB_TYPE, RECHARGE_TYPE } from '../../src/define';
import { ACTIVITY_INDEX, FormPath, RECHARGE_TAB } from '../../src/define/client';
import { host } from '../../src/hosts';
import { http } from '../../src/net/HttpUtil';
import type { GameActivityData, TreasureAwardOpenData, WarOrderOpenData } from '../../src/protocols/records';
import { openAs, type Session } from '../play/openAs';

const CLAIM = 'logic/activity/ReceiveGameActivityReward';
/**
 * Pays without opening a form, so a screen seen afterwards comes from what follows the payment.
 */
const payForPack = (me: Session) => me.finish(http.requestRecharge(6, RECHARGE_TYPE.RMB, ACTIVITY.RECHARGE_RMB, 101));

// Takes the payment spy away again, since host outlives the single test.
afterEach(() => Object.assign(host, { pay: undefined }));

/** The server lists these runs, all of which the player may know already. */
const tellRuns = ({ player }: Session, change: (run: GameActivityData) => GameActivityData[]) =>
  player.push('logic/notify/NotifyGameActivityDataList', {
    arrGameActivityDataList: activityServerData.getGameActivityDataList().flatMap(change),
  });

/** The run before, as a server may still list it. */
const former = <Run extends GameActivityData | TreasureAwardOpenData>(run: Run): Run => ({
  ...run,
  id: -1,
  beginTime: run.beginTime - 60 * DAY,
  endTime: run.beginTime - 30 * DAY,
});

it('the gift of a pack comes though the same event ran before, and that run is listed first', async () => {
  const me = await openAs('demo');
  // The former run ended 30 days before the present one began and stands first. A search that
  // takes the first run of the event would find the ended one, and the gift would not be claimed.
  tellRuns(me, (run) => [former(run), run]);
  await payForPack(me);
  // The claim and the award form follow the payment on their own, so they are given time before
  // they are counted.
  await me.wait(2);
  expect({ claims: me.line.calls(CLAIM).length, screens: me.screens() }).toEqual({
    claims: 1,
    screens: ['AwardTipForm'],
  });
});

it('a treasure that has ended does not hide the one that is open', async () => {
  const me = await openAs('demo');
  const runs = activityServerData.getTreasureAwardOpenDataList();
  // former changes only id and the times, but the request names a treasure by uniqueId. The ended
  // one therefore gets -1, which shows in the request if the wrong one is chosen.
  activityServerData.updateTreasureAwardOpenData(runs.flatMap((run) => [{ ...former(run), uniqueId: -1 }, run]));
  await me.finish(formMgr.openFormPath(FormPath.TREASURE_FORM));
  await me.tap('openOneBtn');
  expect(me.line.calls('logic/activity/OpenTreasureAward')).toMatchObject([{ uniqueId: runs[0]!.uniqueId }]);
});

/**
 * Only the end changes: every run and war order stays listed, as a server may go on listing what
 * is over.
 */
function endAt(me: Session, endTime: number): void {
  tellRuns(me, (run) => [{ ...run, endTime }]);
  activityServerData.setWarOrderOpenDataList(
    activityServerData.getWarOrderOpenDataList().map((order) => ({ ...order, endTime })),
  );
}

/**
 * The last text is what the test taps: a label or, for the month card, the name of a node.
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
  // Two refusals with different words: 5 left and 10 waited is past the end, 50 left and 1 waited
  // leaves 49, too little for a payment to finish.
  it.each([
    ['once it has ended, though its screen is open since before', { left: 5, waits: 10 }, '活动已结束'],
    ['in its last minute: it would end while the player pays', { left: 50, waits: 1 }, '活动马上结束，来不及付款了'],
  ])('%s', async (_when, { left, waits }, words) => {
    const me = await openAs('demo');
    const pay = vi.fn(async () => null);
    Object.assign(host, { pay });
    await me.finish(formMgr.openFormPath(path, ...args));
    // The end is set only now, behind the open form, so what the form read on opening is out of
    // date at the tap.
    endAt(me, me.player.world.now() + left);
    await me.wait(waits);
    await me.tap(button);
    expect({ payments: pay.mock.calls.length, toasts: me.toasts }).toEqual({ payments: 0, toasts: [words] });
  });
});

it("a festival's packs take the place of the everyday ones only while it lasts, however long the server lists it", async () => {
  const me = await openAs('demo');
  const { ALL_PLAYERS } = ACTIVITY_INDEX.DAILY_FIRST_RECHARGE_RMB;
  // Asks anew each time, because the answer depends on the runs listed and on the present time.
  const offer = () =>
    analysesActivityConfig.getActivityInfoByActivityIndex(ACTIVITY.DAILY_FIRST_RECHARGE_RMB, ALL_PLAYERS)!;
  const everyday = offer();
  // The festival's config is a copy that differs only in its uniqueId, so that number alone tells
  // which packs are offered: 1 for the festival, anything else for the everyday ones.
  analysesActivityConfig.distActivityInfos[1] = { ...everyday, uniqueId: 1 };
  // everyday is spread over the run, so fields that both have come from the config; uniqueId then
  // ties the run to config 1.
  const festival = { ...activityServerData.getGameActivityDataList()[0]!, ...everyday, uniqueId: 1 };
  const sold: number[] = [];
  // Each run begins 60 before now + day and lasts 120. Day 1 has not begun, day 0 began 60 ago and
  // has 60 left, day -2 is long over. Only the middle one may replace the everyday packs, though
  // the run is listed all three times.
  for (const day of [1, 0, -2]) {
    const beginTime = me.player.world.now() + day * DAY - 60;
    const arrGameActivityDataList = [{ ...festival, beginTime, endTime: beginTime + 120 }];
    me.player.push('logic/notify/NotifyGameActivityDataList', { arrGameActivityDataList });
    await me.wait();
    sold.push(offer().uniqueId);
  }
  // The config is shared by all tests of the file. The entry goes before the expectation, which
  // would skip the removal if it failed.
  delete analysesActivityConfig.distActivityInfos[1];
  expect(sold).toEqual([everyday.uniqueId, 1, everyday.uniqueId]);
});

it('the packs of another season that the server lists beside the present one are not sold', async () => {
  const me = await openAs('demo');
  const pay = vi.fn(async () => null);
  Object.assign(host, { pay });
  const { 6001: present } = analysesActivityConfig.getActivityInfos();
  // Packs carry a uniqueId of their own, so it has to change together with that of the event they
  // belong to.
  const arrActivityAwardInfoList = present!.arrActivityAwardInfoList.map((pack) => ({ ...pack, uniqueId: 2 }));
  analysesActivityConfig.distActivityInfos[2] = { ...present!, uniqueId: 2, arrActivityAwardInfoList };
  // The next season begins a day from now and has no end, so only its beginning can rule it out.
  // The refusal uses the same words as for an event that is over.
  const next = { id: -2, uniqueId: 2, activityName: '下季', beginTime: me.player.world.now() + DAY, endTime: 0 };
  // The present season stays listed in front and is open, so a check that finds just any running
  // season of the event would let the payment through.
  tellRuns(me, (run) => (run.uniqueId === 6001 ? [run, { ...run, ...next }] : [run]));
  await me.wait();
  await me.finish(formMgr.openFormPath(FormPath.ACTIVITY_FORM, ACTIVITY_TAB_TYPE.RECHARGE_RMB));
  await me.tap('下季');
  await me.tap('6元购买');
  delete analysesActivityConfig.distActivityInfos[2];
  expect({ payments: pay.mock.calls.length, toasts: me.toasts }).toEqual({ payments: 0, toasts: ['活动已结束'] });
});

it('a pack that is given only once is not sold anew each week where weekly packs with the same numbers run beside it', async () => {
  const me = await openAs('demo');
  const infos = analysesActivityConfig.distActivityInfos;
  const { 6001: once } = infos;
  // The weekly event copies the one-time event, including its numbers, but has no packs itself.
  // Only its reset type could wrongly affect the other one.
  infos[2] = { ...once!, uniqueId: 2, activityResetType: ACTIVITY_RESET_TYPE.WEEKLY, arrActivityAwardInfoList: [] };
  const now = me.player.world.now();
  // Both runs began 30 days ago, so an award taken 8 days ago lies within both but is more than a
  // week old.
  const beginTime = now - 30 * DAY;
  // The weekly run is put first, so a search by the shared numbers meets it before the one-time
  // run.
  tellRuns(me, (run) =>
    run.uniqueId === 6001
      ? [
          { ...run, beginTime, id: -2, uniqueId: 2, activityName: '每周' },
          { ...run, beginTime, activityName: '一次' },
        ]
      : [run],
  );
  // Under the weekly reset this award would no longer count and the pack would be on sale again;
  // for the one-time event it still counts.
  const taken = { activityId: ACTIVITY.RECHARGE_RMB, contentIndex: 102, awardCount: 1, awardTime: now - 8 * DAY };
  me.player.push('logic/notify/NotifyUpdateActivityAwardData', { activityAwardData: taken });
  await me.wait();
  await me.finish(formMgr.openFormPath(FormPath.ACTIVITY_FORM, ACTIVITY_TAB_TYPE.RECHARGE_RMB));
  await me.tap('一次');
  delete infos[2];
  // The 6 yuan pack shows that the tab really lists its packs. Without this line an empty form
  // would pass the next one, too.
  expect(me.texts()).toContain('6元购买');
  expect(me.texts()).not.toContain('30元购买');
});

it("the next season's war order is not sold before it begins", async () => {
  const me = await openAs('demo');
  const [order] = activityServerData.getWarOrderOpenDataList() as [WarOrderOpenData];
  // The next order begins exactly when the present one ends and is listed first, so taking the
  // first entry would show the wrong season.
  const next = { ...order, uniqueId: -1, orderName: '下季', beginTime: order.endTime, endTime: order.endTime + DAY };
  activityServerData.setWarOrderOpenDataList([next, order]);
  // An answer from the server could replace the list set above, so the request for it is refused.
  me.line.refuse('logic/activity/GetWarOrderOpenDataList');
  await me.finish(formMgr.openFormPath(FormPath.WAR_ORDER_FORM));
  expect(me.texts()).toContain(order.orderName);
  expect(me.texts()).not.toContain('下季');
});

it('ingots are not sold as doubled once the operator has ended that', async () => {
  const me = await openAs('demo');
  // Ends the events before the shop is opened, unlike the cases above in which the form is already
  // there.
  endAt(me, me.player.world.now() - 1);
  await me.wait();
  await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM, RECHARGE_TAB));
  await me.tap('¥6');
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
  // The end comes after the tab was opened; the award's button must then give a toast and leave
  // the player on the form.
  endAt(me, me.player.world.now() - 1);
  await me.wait();
  await me.tap('充值60');
  expect({ screens: me.screens(), toasts: me.toasts }).toEqual({
    screens: ['ActivityForm', 'CurrencyView'],
    toasts: ['活动已结束'],
  });
});

it('a pack of an event that is always on, and so has no end, is sold', async () => {
  const me = await openAs('demo');
  const pay = vi.fn(async () => null);
  Object.assign(host, { pay });
  // Both times are 0 for every run. Neither may be compared with the clock, or the event would
  // count as long over.
  tellRuns(me, (run) => [{ ...run, beginTime: 0, endTime: 0 }]);
  await me.finish(formMgr.openFormPath(FormPath.DAILY_RECHARGE_GIFT_FORM, ACTIVITY.DAILY_FIRST_RECHARGE_RMB, 3));
  await me.tap('1元购买');
  expect({ payments: pay.mock.calls.length, toasts: me.toasts }).toEqual({ payments: 1, toasts: [] });
});

// Each row builds the award from the run and the present time: 2 taken a day before this run
// began, or 1 taken just now. The first belongs to an earlier run, the second to the present one.
it.each([
  [
    'has had all packs of an earlier run',
    (run: GameActivityData) => ({ awardCount: 2, awardTime: run.beginTime - DAY }),
  ],
  ['has paid another price for one', (_: GameActivityData, now: number) => ({ awardCount: 1, awardTime: now })],
])('who %s is asked before he pays for more: not every server would give it', async (_, taken) => {
  const me = await openAs('demo');
  const pay = vi.fn(async () => null);
  Object.assign(host, { pay });
  const run = activityServerData.getGameActivityDataByActivityIndex(ACTIVITY.RECHARGE_RMB, 1)!;
  // The award names pack 101 of the event, and the row adds how many were taken and when.
  const award = { activityId: ACTIVITY.RECHARGE_RMB, contentIndex: 101, ...taken(run, me.player.world.now()) };
  me.player.push('logic/notify/NotifyUpdateActivityAwardData', { activityAwardData: award });
  await me.finish(formMgr.openFormPath(FormPath.ACTIVITY_FORM, ACTIVITY_TAB_TYPE.RECHARGE_RMB));
  await me.tap('6元购买');
  // The first tap may only ask. The payment starts with the confirmation below, and exactly once.
  expect(pay).not.toHaveBeenCalled();
  await me.tap('确定');
  expect({ payments: pay.mock.calls.length, faults: me.faults() }).toEqual({ payments: 1, faults: [] });
});
