/*
 * Checks the activity hub as a player meets it: which tabs and entries are listed, what their
 * panels say, and what their buttons send. Most tests open the demo player, change stored records
 * or the answers of the line, open a tab, and read the texts on screen. Records are often changed
 * in place, which works because the hub reads the same objects. Where order matters, an answer is
 * held back, lost or refused at the line, and the test then looks at what the player is left with.
 */
import { expect, test } from 'vitest';
import { lettersOf } from '../../../sandbox/logic/mail/post';
import { formMgr } from '../../../src/core/formMgr';
import { systemTimeMgr } from '../../../src/core/systemTimeMgr';
import { DAY, dateText, TimeUtil, weekDayOf } from '../../../src/core/timeUtil';
import { activityServerData } from '../../../src/data/activityServerData';
import { hasActivityAward } from '../../../src/data/redDotChecks';
import { GAME_CODE, ACTIVITY_ID as ID, ROLE_BASE_ID, ACTIVITY_TAB_TYPE as TAB } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { UNHEARD } from '../../../src/dialog/request';
import { Button } from '../../../src/engine';
import { ContinueRechargeItem } from '../../../src/form/activity/ContinueRechargeItem';
import { hubTabs } from '../../../src/form/activity/hubMenu';
import { LuckyCatItem, watchText } from '../../../src/form/activity/LuckyCatItem';
import { openAs } from '../../play/openAs';
import { actionsOf, closeAward, openHub, rowsOf } from './fixture';

const CODE = 'logic/award/RequestGetCdkAward';
const PLATFORM_CODE = 'hall/web/OpenGameGift';

test('a tab that needs a running activity is not listed at its first and last second', async () => {
  await openAs('demo');
  const run = activityServerData.getGameActivityDataByActivityId(ID.RECHARGE_RMB)[0]!;
  // The record itself gets an end 28 days after its beginning, so the four times below stand just
  // on and just inside its limits.
  const { beginTime, endTime } = Object.assign(run, { endTime: run.beginTime + 28 * DAY });
  const listed = [beginTime, beginTime + 1, endTime - 1, endTime].map((time) => {
    // Setting the time directly moves the game's clock without any waiting. Both limits are
    // outside: the tab shows from one second after the beginning to one second before the end.
    systemTimeMgr.systemTime = time;
    return hubTabs().some(({ menuIndex }) => menuIndex === TAB.RECHARGE_RMB);
  });
  expect(listed).toEqual([false, true, true, false]);
});

test('an activity of other week days is left out, and the others keep their numbers', async () => {
  await openAs('demo');
  const running = activityServerData.getGameActivityDataListByType(TAB.ACTIVITY_WELFARE);
  const [first, second] = running;
  const today = weekDayOf(0);
  Object.assign(first!, { beginWeekDay: today - 1, endWeekDay: today + 1 });
  Object.assign(second!, { beginWeekDay: 0, endWeekDay: today });
  const welfare = hubTabs().find(({ menuIndex }) => menuIndex === TAB.ACTIVITY_WELFARE);
  const listed = welfare?.arrSubMenuLabelList?.map(({ subMenuIndex }) => subMenuIndex);
  // An entry's number is its place in the unfiltered list. With the first left out the numbers
  // begin at 1, since a renumbered list would open the wrong activity.
  expect(listed).toEqual([...running.keys()].slice(1));
});

test('an activity that the operator only tries out is not sold to those who are online', async () => {
  const me = await openAs('demo');
  const [running] = activityServerData.getGameActivityDataListByType(TAB.RECHARGE_RMB);
  // Sends the news that the server would send to a player who is online, for the running activity
  // unless another id is given.
  const tell = (open: number, id = running!.id) =>
    me.player.push('logic/notify/NotifyUpdateGameActivityData', { gameActivityData: { ...running!, id, open } });
  // First comes one the client does not know, which must not be added, then the running one, which
  // must go. Back at 1, the running one alone returns.
  tell(3, 99_999);
  tell(3);
  await me.wait();
  expect(activityServerData.getGameActivityDataListByType(TAB.RECHARGE_RMB)).toEqual([]);
  tell(1);
  await me.wait();
  expect(activityServerData.getGameActivityDataListByType(TAB.RECHARGE_RMB)).toHaveLength(1);
});

test('an entry that is over gives way to the next, and the last one to the notices', async () => {
  const me = await openAs('demo');
  const running = activityServerData.getGameActivityDataListByType(TAB.ACTIVITY_WELFARE);
  const shown: string[] = [];
  for (const activity of running) {
    shown.push((await openHub(me, TAB.ACTIVITY_WELFARE, 0)).activityNameLabel.text);
    formMgr.closeFormPath(FormPath.ACTIVITY_FORM);
    // No day of the week has the number 9, so this activity is over for the next round, and entry
    // 0 then opens the one after it.
    Object.assign(activity, { beginWeekDay: 9, endWeekDay: 9 });
  }
  expect(shown).toEqual(running.map(({ activityName }) => activityName));
  await openHub(me, TAB.ACTIVITY_WELFARE, 0);
  // With all welfare entries over, the same call ends at the notices instead of an empty panel.
  expect(me.texts('noticeScrollViewNode').length).toBeGreaterThan(0);
});

// The \1 repeats what the first group matched: the end must fall on the same day, or for the
// second tab in the same month. That holds on whatever day the test runs.
test.each([
  [TAB.DAILY_WELFARE, 0, /^活动时间:(\S+) 00:00:00-\1 23:59:59$/],
  [TAB.ACTIVITY_LIMITED_TIME, 1, /^活动时间:(\d+-\d+)-01 00:00:00-\1-(28|29|30|31) 23:59:59$/],
])('the time of tab %i runs to the last second of its day or month', async (tab, entry, text) => {
  const hub = await openHub(await openAs('demo'), tab, entry);
  expect(hub.activityTimeLabel.text).toMatch(text);
});

test('a notice that cannot be fetched again stays, and a late one does not cover the next tab', async () => {
  const me = await openAs('demo');
  await openHub(me, TAB.NOTICE);
  const notice = me.texts('noticeScrollViewNode');
  expect(notice.length).toBeGreaterThan(0);
  await me.tap('礼包码');
  // The refusal comes only after the notices were shown once, so there is something to keep.
  me.line.refuse('hall/admin/notice/GetNotice');
  await me.tap('公告');
  expect(me.texts('noticeScrollViewNode')).toEqual(notice);

  await me.tap('礼包码');
  // The answer is held back until answer() is called. By then the player is on another tab, where
  // the late notices must not appear.
  const answer = me.line.delay('hall/admin/notice/GetNotice');
  await me.tap('公告');
  await me.tap('福利');
  answer();
  await me.wait();
  expect({ notices: me.findAll('noticeScrollViewNode'), faults: me.faults() }).toEqual({ notices: [], faults: [] });
});

test('gift codes go where their shape says, and each is good once', async () => {
  const me = await openAs('demo');
  await openHub(me, TAB.CDK_EXCHANGE);
  const redeem = async (code: string) => {
    await me.type('cdkEditBox', code);
    await me.tap('receiveCdkAwardBtn');
  };
  // None of these has a shape that is sent anywhere: one has five digits and one has capitals,
  // while the code accepted below has small letters and four digits. Each costs a toast and no
  // call.
  for (const code of ['', 'ms12345', 'MS1234']) await redeem(code);
  expect({
    toastCount: me.toasts.length,
    codeCalls: me.line.calls(CODE),
    platformCalls: me.line.calls(PLATFORM_CODE),
  }).toEqual({ toastCount: 3, codeCalls: [], platformCalls: [] });

  // The same code is entered twice. Only the first brings a letter, as the count of letters in the
  // inbox shows.
  for (const answer of ['使用成功,请在邮件中领取', '这个礼包码你用过了']) {
    await redeem('ms8888');
    expect(me.texts()).toContain(answer);
    await me.tap('确定');
  }
  expect(lettersOf(me.player, 'inbox').filter(({ mail }) => mail.subject === '平台礼包')).toHaveLength(1);

  const coins = me.player.value(ROLE_BASE_ID.COIN);
  await redeem('KAIZAO888');
  await closeAward(me);
  // Blanks around a code do not make it a new one. It is told as used, and the coins grow by 8888
  // just once.
  await redeem(' KAIZAO888 ');
  expect(me.texts()).toContain('这种礼包码你用过了 ');
  expect(me.player.value(ROLE_BASE_ID.COIN)).toBe(coins + 8888);
});

test('a platform code is sent once for a double tap, and nobody says that it failed when its answer is lost', async () => {
  const me = await openAs('demo');
  await openHub(me, TAB.CDK_EXCHANGE);
  await me.type('cdkEditBox', 'ms8888');
  me.line.lose(PLATFORM_CODE);
  // Both taps start before either has finished, so the second meets a call that is still under way
  // and must not send another.
  await Promise.all([me.tap('receiveCdkAwardBtn'), me.tap('receiveCdkAwardBtn')]);
  await me.until(() => me.screens().includes('BaseTips'));
  expect(me.line.calls(PLATFORM_CODE)).toHaveLength(1);
  // Without an answer nobody knows whether the code was used up, so the tip says just that the
  // server was not heard.
  expect(me.texts('BaseTips')).toContain(UNHEARD);
});

test.each(['comes', 'is lost'])('one tap takes all pending compensations, when its reply %s', async (reply) => {
  const me = await openAs('demo');
  await openHub(me, TAB.MAINTENANCE);
  // Here the server does its work, but the reply is lost. The seals and the coins must come out
  // the same as with a reply.
  if (reply === 'is lost') me.line.lose('logic/award/RequestGetMaintainAwardData');
  const coins = me.player.value(ROLE_BASE_ID.COIN);
  expect(me.findAll('receivedNode')).toHaveLength(1);
  await me.tap('receiveActivityAwardBtn');
  await me.wait(5);
  await closeAward(me);
  // One compensation was already received and two were pending. A single tap brings the seals from
  // 1 to 3 and adds 8000 coins in all.
  expect({
    receivedSeals: me.findAll('receivedNode').length,
    claimButtons: me.findAll('receiveActivityAwardBtn'),
  }).toEqual({ receivedSeals: 3, claimButtons: [] });
  expect(me.player.value(ROLE_BASE_ID.COIN)).toBe(coins + 8000);
});

test('compensations that were just taken cannot be asked for again before their news has come', async () => {
  const me = await openAs('demo');
  await openHub(me, TAB.MAINTENANCE);
  const tell = me.line.delay('logic/notify/NotifyUpdateBaseValue');
  // The tap is not awaited yet: it has to stay under way while the news of the new values is held
  // back.
  const claim = me.tap('receiveActivityAwardBtn');
  await me.wait(1);
  // Until that news arrives the client still holds the old state, and a button that could be
  // tapped would ask for the same award twice.
  expect(me.find('receiveActivityAwardBtn').getComponent(Button)!.interactable).toBe(false);
  tell();
  await claim;
  await closeAward(me);
  expect(me.findAll('receiveActivityAwardBtn')).toEqual([]);
});

// The first text is no JSON at all. The others can be parsed but hold no usable goods: nothing, an
// object in place of a list, and a list with an empty entry.
test.each(['{', 'null', '{"a":1}', '[null]'])(
  'an old compensation that reads %s shows, without goods',
  async (awardData) => {
    const me = await openAs('demo2');
    // Two weeks back, so the compensation is old and offers no button, whatever its goods are.
    const longAgo = TimeUtil.systemZeroTime(-14);
    const times = { maintainStartTime: 0, maintainCompleteTime: longAgo, awardCompleteTime: longAgo, createTime: 0 };
    me.line.reply('logic/award/GetMaintainAwardDataList', {
      code: GAME_CODE.SUCCESS,
      arrMaintainAwardDataList: [{ id: 1, platformId: 1, logicGroupId: 1, type: 0, awardData, ...times }],
    });
    await openHub(me, TAB.MAINTENANCE);
    // One text is left in the row, and no fault is raised: a broken record must not keep the list
    // from showing.
    expect({
      textsInRow: me.texts(rowsOf(me)[0]!).length,
      claimButtons: me.findAll('receiveActivityAwardBtn'),
      faults: me.faults(),
    }).toEqual({ textsInRow: 1, claimButtons: [], faults: [] });
  },
);

// The two amounts lie on either side of the daily goal of 1280, so one ingot decides whether the
// day counts.
test.each([
  [1279, '累计0/7天'],
  [1280, '累计1/7天'],
])('a day with %i ingots recharged reads %s, and the button leads to all awards', async (payMoney, days) => {
  const me = await openAs('demo');
  const dateTime = dateText(systemTimeMgr.systemTime);
  // The recharge is given both as the day's sum and as a single bill, so the two sources agree.
  // The first ten characters of the time are its date.
  me.line.reply('logic/recharge/GetRechargeRecordListByTime', {
    code: GAME_CODE.SUCCESS,
    arrRechargeRecordList: [{ statDate: dateTime.slice(0, 10), payMoney, consumeMoney: 0 }],
    arrRechargeDataList: [{ billTag: 'x', payRmb: 0, payMoney, dateTime }],
  });
  await openHub(me, TAB.CONTINUOUS_DAILY_RECHARGE);
  expect(me.texts()).toEqual(expect.arrayContaining([`第1天奖励,每日充值1280元宝 ${days}`, `${payMoney}/1280`]));
  expect(me.texts('receiveActivityAwardBtn')).toEqual(['领取0/1']);
  await me.tap('receiveActivityAwardBtn');
  expect(me.screens()).toContain('ContinueRechargeForm');
  expect(actionsOf(me)[0]).toBe('领取0/1');
});

test("yesterday's recharge counts as a day, and today's bar begins at nothing", async () => {
  const me = await openAs('demo');
  const [today, yesterday] = [0, 1].map((ago) => dateText(systemTimeMgr.systemTime - ago * DAY));
  const bill = (dateTime = '', payMoney = 0) => ({ billTag: `x_${dateTime}`, payRmb: 0, payMoney, dateTime });
  // Replaces the bills and the daily sums together, with the sums derived from the bills, so that
  // a case cannot leave the two in conflict.
  const tell = (...bills: ReturnType<typeof bill>[]) => {
    activityServerData.setRechargeDataList(bills);
    activityServerData.arrRechargeRecordList = bills.map(({ dateTime, payMoney }) => ({
      statDate: dateTime.slice(0, 10),
      payMoney,
      consumeMoney: 0,
    }));
  };
  const hub = await openHub(me, TAB.CONTINUOUS_DAILY_RECHARGE);
  const shown = async (...bills: ReturnType<typeof bill>[]) => {
    tell(...bills);
    // Changing the stored data does not redraw the panel here, so it is told to update before its
    // bar is read.
    await me.finish(hub.panels.shown(ContinueRechargeItem)!.updateActivityInfo());
    return me.texts('progressLabel')[0];
  };
  expect(await shown(bill(yesterday, 360))).toBe('0/1280');
  // Yesterday's 1280 completes a day, but today's bar shows only today's 360. In the list of
  // awards that one day then reads 1/1 in the first row and 1/2 in the second.
  expect(await shown(bill(yesterday, 1280), bill(today, 360))).toBe('360/1280');
  await me.tap('receiveActivityAwardBtn');
  expect(
    rowsOf(me)
      .map((row) => me.texts(row)[1])
      .slice(0, 2),
  ).toEqual(['1/1', '1/2']);
});

test.each([
  ['recharged', ID.CONTINUOUS_DAILY_RECHARGE, '1/1'],
  ['spent', ID.CONSUME, '1280/60'],
])(
  'what was %s counts also on the day on which its activity opens, though that is not at midnight',
  async (_, id, done) => {
    const me = await openAs('demo');
    const run = activityServerData.getGameActivityDataByActivityId(id)[0]!;
    const now = systemTimeMgr.systemTime;
    // The activity began a second ago, while the day's record bears only a date. Read as midnight,
    // that date would lie before the beginning and the 1280 would be dropped.
    Object.assign(run, { beginTime: now - 1, endTime: now + DAY });
    const dateTime = dateText(now);
    const day = { statDate: dateTime.slice(0, 10), payMoney: 1280, consumeMoney: 1280 };
    activityServerData.arrRechargeRecordList = [day];
    activityServerData.setRechargeDataList([{ billTag: 'x', payRmb: 0, payMoney: 1280, dateTime }]);
    await me.finish(formMgr.openFormPath(FormPath.ACTIVITY_AWARD_FORM, id, 1));
    expect(me.texts(rowsOf(me)[0])).toContain(done);
    // The dot must agree with the row: an award that the form counts as reached has to be
    // announced as well.
    expect(hasActivityAward(run)).toBe(true);
  },
);

test.each([
  [FormPath.ACTIVITY_AWARD_FORM, '开笼有礼', 5],
  [FormPath.ACTIVITY_RANK_AWARD_FORM, '排行奖励', 0],
  [FormPath.DAILY_RECHARGE_GIFT_FORM, '每日直购', 0],
])('%s for an activity that is switched off is called %s and has %i rows', async (path, title, rows) => {
  const me = await openAs('demo');
  // No activity is stored any more, so the title cannot come from a running one, and the form must
  // open all the same.
  activityServerData.setGameActivityDataList([], 0);
  await me.finish(formMgr.openFormPath(path as string, ID.DAILY_PASS, 1));
  expect({ title: me.texts('formTitleLabel'), rowCount: rowsOf(me).length }).toEqual({
    title: [title],
    rowCount: rows,
  });
});

test('the lucky cat pays for the time at which its watch was stopped, and names the next turn', async () => {
  const me = await openAs('demo');
  // The panel asks for its turn by the call that also takes the award, and such a call may be slow elsewhere.
  me.line.manner = 'usual';
  const hub = await openHub(me, TAB.CDK_EXCHANGE);
  const cat = await me.finish(hub.panels.show(LuckyCatItem));
  // The panel is shown by hand within the hub and given just the fields it needs, without an
  // activity of its own.
  await me.finish(cat!.updateActivityData({ awardDesc: '', startDay: 1, endDay: 7 }));
  await me.tap('startBtn');
  // The digits of the watch are read as one number. The test stops it soon after 3.02, and the
  // award and the next target of 5.5 follow from that moment.
  await me.until(() => Number(me.texts('watchNode').join('')) > 3.02);
  await me.tap('stopBtn');
  expect({ received: me.texts('recordListNode'), nextTarget: cat!.luckyWatchTime, faults: me.faults() }).toEqual({
    received: ['金币x2000'],
    nextTarget: 5.5,
    faults: [],
  });
  // The watch is given thousandths of a second and shows hundredths, rounded: 3456 reads 003.46.
  // It has three places for seconds, so 1000 seconds begin at zero again.
  expect([3456, 1_000_000].map(watchText)).toEqual(['003.46', '000.00']);
});
