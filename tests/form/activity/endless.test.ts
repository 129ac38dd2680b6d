/** What is always on has no end: the servers send 0 for it. Nobody takes that for the year 1970. */
import { afterEach, expect, test, vi } from 'vitest';
import { formMgr } from '../../../src/core/formMgr';
import { activityServerData as data } from '../../../src/data/activityServerData';
import { baseData } from '../../../src/data/baseData';
import { GAME_CODE, ROLE_PRIVILEGE_TYPE, SHOP_TYPE_INDEX, ACTIVITY_TAB_TYPE as TAB } from '../../../src/define';
import { FormPath, TREASURE_TYPE } from '../../../src/define/client';
import { host } from '../../../src/hosts';
import { logicClient } from '../../../src/net/LogicClient';
import { billWindow } from '../../../src/net/playerLoading';
import { openAs, type Session } from '../../play/openAs';
import { actionOf, closeAward, openHub, rowOf } from './fixture';

/**
 * Copies the records, so the given ones keep their end. What is passed in more comes last and wins
 * over both.
 */
const endless = <T extends { endTime: number }>(records: T[], more: Partial<T> = {}): T[] =>
  records.map((one) => ({ ...one, endTime: 0, ...more }));

/** All activities, war orders, treasures and sales of the demo are always on. */
async function openEndless(more = {}): Promise<Session> {
  const me = await openAs('demo');
  // The group purchases are asked for here, as their list has to be there before it can be copied.
  await me.finish(logicClient.ApiGetFullGroupBuyOpenDataList());
  const arrFullGroupBuyOpenDataList = endless(data.getFullGroupBuyOpenDataList());
  // A form that asks again must also get the endless records, so the answer of the line is
  // replaced and not just the stored list.
  me.line.reply('logic/activity/GetFullGroupBuyOpenDataList', {
    code: GAME_CODE.SUCCESS,
    arrFullGroupBuyOpenDataList,
    arrFullGroupBuyDataList: [],
  });
  // The extra fields reach only the activities; war orders and treasures just lose their end.
  data.setGameActivityDataList(endless(data.getGameActivityDataList(), more), 0);
  data.setWarOrderOpenDataList(endless(data.getWarOrderOpenDataList()));
  data.updateTreasureAwardOpenData(endless(data.getTreasureAwardOpenDataList()));
  return me;
}

// The host is shared by all tests, so a way to pay that one of them put there is taken out again.
afterEach(() => Object.assign(host, { pay: undefined }));

/**
 * String.raw keeps the backslashes for the pattern. The next line is an ordinary template and has
 * to double them.
 */
const DAY = String.raw`\d{4}-\d\d-\d\d`;
const SINCE = `${DAY} \\d\\d:\\d\\d:\\d\\d起`;

test.each<[string, unknown[], string, string]>([
  [FormPath.ACTIVITY_FORM, [TAB.RECHARGE_RMB, 0], 'activityTimeLabel', `活动时间:${SINCE}`],
  [FormPath.CONTINUE_RECHARGE_FORM, [], 'activityTimeLabel', SINCE],
  [FormPath.GROUP_EXCHANGE_FORM, [], 'activityTimeLabel', SINCE],
  [FormPath.HISTORY_ACTIVITY_FORM, [], 'activityTimeLabel', '结束时间:'],
  [FormPath.TREASURE_FORM, [TREASURE_TYPE.PLAIN], 'activityTimeLabel', `活动时间:${DAY}起`],
  [FormPath.WAR_ORDER_FORM, [], 'endTimeLabel', ''],
  [FormPath.SHOP_FROM, [SHOP_TYPE_INDEX.FULL_GROUP_BUY], 'endTimeLabel', ''],
  [FormPath.RECALL_FORM, [], 'deadlineLabel', '已邀请玩家'],
  [FormPath.FUSION_FORM, [], 'activityTitleLabel', '浮空岛'],
])('%s %j names no end', async (path, args, label, text) => {
  const me = await openEndless();
  await me.finish(formMgr.openFormPath(path, ...args));
  await me.wait(1);
  // The pattern is tied to both ends of the text, so an end date after 起 would fail, as would one
  // for 1970.
  expect(me.texts(label).join('')).toMatch(new RegExp(`^${text}$`));
  expect(me.faults()).toEqual([]);
});

test('a war order is sold, and a treasure is drawn', async () => {
  const me = await openEndless();
  // Stands in for the payment, so that the purchase can be counted without anything being paid.
  const pay = vi.fn(async () => null);
  Object.assign(host, { pay });
  await me.finish(formMgr.openFormPath(FormPath.TREASURE_FORM));
  await me.tap('openOneBtn');
  await closeAward(me);
  await me.tap('closeBtn');
  await me.finish(formMgr.openFormPath(FormPath.WAR_ORDER_FORM));
  await me.wait(1);
  // Put in once more right before the tap, so that the sale surely meets an order without an end,
  // whatever the form has loaded meanwhile.
  data.setWarOrderOpenDataList(endless(data.getWarOrderOpenDataList()));
  await me.tap('￥68');
  // An end of 0 taken as a time would lie in the past, and neither the draw nor the payment would
  // be asked for.
  expect({ draws: me.line.calls('logic/activity/OpenTreasureAward').length, payments: pay.mock.calls.length }).toEqual({
    draws: 1,
    payments: 1,
  });
});

test('spent ingots count, give their dot, and are asked for from the first day on', async () => {
  const me = await openEndless({ beginTime: 0 });
  await openHub(me, TAB.ACTIVITY_LIMITED_TIME, 1);
  // Buying this pack is what spends the 60 ingots that the row counts further down.
  await me.tap('购买0/1');
  await me.tap('确定');
  await closeAward(me);
  await me.tap('closeBtn');
  await me.wait(0.6);
  await openHub(me, TAB.CONSUME);
  const spending = '累计消费60元宝';
  expect(me.texts(rowOf(me, spending))[1]).toBe('60/60');
  expect(baseData.dottedPlaces(FormPath.ACTIVITY_FORM)).toContain(TAB.CONSUME);
  // With neither a beginning nor an end there is no date to show, so the label says that it is for
  // long.
  expect(me.texts('activityTimeLabel')).toEqual(['活动时间:长期']);
  // The bills must be asked for from 0 up to a moment after now. An end copied from the activity
  // would be 0 as well, and the window would hold nothing.
  expect(billWindow().beginTime).toBe(0);
  expect(billWindow().endTime).toBeGreaterThan(me.player.world.now());
  await me.tap('actionBtn', rowOf(me, spending));
  await closeAward(me);
  // The button gives way to the seal once the award is taken, which shows that the server also saw
  // the 60 as spent.
  expect(actionOf(me, spending)).toBe('已领取');
});

test('a privilege of the server group holds at its hours', async () => {
  await openAs('demo');
  // The daily interval runs from 0 to 86,400 seconds, so the hour at which the test runs does not
  // matter.
  const [platformId, logicGroupId, allDay] = [1, 1, { startSecondTime: 0, endSecondTime: 24 * 3600 }];
  const privilegeType = ROLE_PRIVILEGE_TYPE.SHOP_MONEY_DISCOUNT;
  data.setSystemPrivilegeDataList([
    {
      ...{ platformId, logicGroupId, privilegeType, privilegeValue: 0.8, beginTime: 0, endTime: 0 },
      ...{ arrWeeklyDayList: [], arrDailyIntervalTimeList: [allDay], noticeTime: 0, updateTime: 0 },
    },
  ]);
  // Both times are 0 and no week day is named, yet the privilege must be found: none of these may
  // count as a limit already passed.
  expect(data.getSystemPrivilegeDataByType(logicGroupId, privilegeType)).toHaveLength(1);
});

test('a pack that is paid for has no day by which it has to be claimed', async () => {
  const me = await openEndless();
  // Later news of the bag would make the game claim the gift again at once.
  me.line.manner = 'usual';
  await me.wait(3);
  await openHub(me, TAB.RECHARGE_RMB);
  const row = rowOf(me, '30元礼包,限购1次');
  // With a full bag the server refuses the claim, so the pack stays paid for but not received.
  me.line.refuse('logic/activity/ReceiveGameActivityReward', GAME_CODE.GRID_OVER_FLOW);
  await me.tap('actionBtn', row);
  await me.wait(1);
  // After the refusal the row must still offer the claim, without a date by which it would lapse.
  expect(me.texts(row)).toEqual(expect.arrayContaining(['30元礼包,限购1次', '领取0/1']));
});
