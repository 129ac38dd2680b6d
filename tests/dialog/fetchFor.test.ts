/*
 * Checks what the player sees when the content of a screen comes late, gets lost, is refused or
 * breaks the line. Each test plays a demo session, has me.line disturb one route, and then looks
 * for the question LOST and counts the calls. A failed request is repeated once in silence before
 * the player is asked. The question lasts only while a screen still wants the answer, and a
 * missing reply must not look like an empty one.
 */
import { expect, test } from 'vitest';
import { formMgr } from '../../src/core/formMgr';
import { TOTAL_RANK_TYPE } from '../../src/define';
import { FormPath, GUILD_ACTIVITY_TAB, GUILD_MENU_INDEX } from '../../src/define/client';
import { baseTips } from '../../src/dialog/messageBox';
import type { ApiRoute } from '../../src/protocols';
import { MARKET_PAGE } from '../form/trade/fixture';
import { openAs, type Session } from '../play/openAs';

const LOST = '没能取到最新内容，要再试一次吗？';

const { GUILD_ACTIVITY, GUILD_HELP } = GUILD_MENU_INDEX;
/**
 * The demo has no teams, so these words are true once the reply is there and misleading before it.
 * That is why they serve as both empty and real.
 */
const NO_TEAMS = /没有队伍/;

/** `empty` is a text that must not be shown while the reply is lost; `real` is shown once it has arrived. */
type Case = [name: string, route: ApiRoute, open: () => Promise<unknown>, empty: RegExp, real: RegExp];

/**
 * Where both patterns are the same, the text itself must wait for the reply: absent while it is
 * lost, present afterwards.
 */
const CASES: Case[] = [
  [
    'the mail box',
    'logic/mail/GetMailDataListByUin',
    () => formMgr.openFormPath(FormPath.MAIL_FORM),
    /信箱空空/,
    /领取/,
  ],
  [
    'a leaderboard',
    'logic/rank/GetRankDataListByType',
    () => formMgr.openFormPath(FormPath.RANK_FORM, TOTAL_RANK_TYPE.LEVEL),
    /未进/,
    /我的排名:第\d+名/,
  ],
  [
    "a ranking's tiers",
    'logic/rank/GetActivityRankDataListByType',
    () => formMgr.openFormPath(FormPath.CHALLENGE_RANK_FORM),
    /未进/,
    /^第\d+名$/,
  ],
  [
    "the market's log",
    'logic/trade/GetTradeLogListByUin',
    () => formMgr.openFormPath(FormPath.TRADE_FORM, ...MARKET_PAGE.log),
    /还没有/,
    /^\d\d-\d\d \d\d:\d\d$/,
  ],
  [
    "the shop's opening tab",
    'logic/activity/GetFullGroupBuyOpenDataList',
    () => formMgr.openFormPath(FormPath.SHOP_FROM),
    /抢购:/,
    /抢购:/,
  ],
  [
    'a search in the market',
    'logic/trade/SearchTradeGoodsDataList',
    () => formMgr.openFormPath(FormPath.TRADE_FORM, ...MARKET_PAGE.cards),
    /^小火炉$/,
    /^小火炉$/,
  ],
  [
    'the notice',
    'hall/admin/notice/GetNotice',
    () => formMgr.openFormPath(FormPath.NOTICE_FORM),
    /欢迎来到/,
    /欢迎来到/,
  ],
  ['the lobby', 'team/battle/GetTeamDataList', () => formMgr.openFormPath(FormPath.TEAM_FORM), NO_TEAMS, NO_TEAMS],
  [
    "the guild's battle in teams",
    'team/battle/GetTeamDataList',
    () => formMgr.openFormPath(FormPath.GUILD_FORM, GUILD_ACTIVITY, GUILD_ACTIVITY_TAB.TEAM),
    NO_TEAMS,
    NO_TEAMS,
  ],
  [
    'the team for the ruins',
    'logic/goddess/GetGoddessCardDataList',
    () => formMgr.openFormPath(FormPath.GODDESS_FORM),
    /选择卡牌/,
    /选择卡牌/,
  ],
  [
    'the happy wheel',
    'logic/award/GetHappyAwardDataList',
    () => formMgr.openFormPath(FormPath.HAPPY_AWARD_FORM),
    /还没准备好/,
    /^11%$/,
  ],
];

// Slowness is not loss: after six seconds there must still be one call only, with no second
// attempt on the way.
test.each([CASES[0]!, CASES[1]!, CASES[3]!])('%s that takes six seconds is shown when it comes', async (...one) => {
  const [, route, open, , real] = one;
  const me = await openAs('demo');
  const arrive = me.line.delay(route);
  // Not awaited yet, because the reply is held back until arrive is called.
  const opened = open();
  await me.wait(6);
  arrive();
  await me.finish(opened);
  await me.wait(0.5);
  expect({ isFilled: seen(me, real), calls: me.line.calls(route).length }).toEqual({ isFilled: true, calls: 1 });
});

test('the question goes with the last screen that it was asked for, and is asked again for the next', async () => {
  const me = await openAs('demo');
  for (const leave of [() => formMgr.closeFormPath(FormPath.MAIL_FORM), () => formMgr.destroyFormLimitPath()]) {
    // Set anew in each round, since every opening uses up two attempts before the question
    // appears.
    me.line.lose('logic/mail/GetMailDataListByUin', 2);
    void formMgr.openFormPath(FormPath.MAIL_FORM);
    await me.until(() => isAsked(me));
    leave();
    await me.wait();
    expect(isAsked(me)).toBe(false);
  }
  expect(me.faults()).toEqual([]);
});

const RANKING = 'logic/rank/GetRankDataListByType';
const openGuildTeams = () =>
  void formMgr.openFormPath(FormPath.GUILD_FORM, GUILD_MENU_INDEX.GUILD_ACTIVITY, GUILD_ACTIVITY_TAB.TEAM);
const openRanking = () => void formMgr.openFormPath(FormPath.RANK_FORM, TOTAL_RANK_TYPE.LEVEL);
const isAsked = (me: Session) => me.texts().includes(LOST);
const isFilled = (me: Session) => seen(me, /我的排名:第\d+名/);

// On a line known to be broken the request waits and is sent once. On a silent line the first call
// goes nowhere and is repeated later, which makes two.
test.each<[name: string, strike: (me: Session) => unknown, calls: number]>([
  ['has broken', (me) => me.line.cut(12), 1],
  ['carries nothing, which nobody has noticed yet', (me) => me.line.stall(30), 2],
])('a screen that opens while the line %s asks nothing, and fills by itself', async (_name, strike, calls) => {
  const me = await openAs('demo');
  strike(me);
  await me.wait();
  openRanking();
  const asked: boolean[] = [];
  // push returns the new length, which is never 0 here, so each poll notes whether the question is
  // up and then goes on to isFilled. A question that shows only briefly is caught this way.
  await me.until(() => asked.push(isAsked(me)) && isFilled(me));
  await me.wait(5);
  expect({ isAsked: asked.includes(true), calls: me.line.calls(RANKING).length }).toEqual({ isAsked: false, calls });
});

const cut = (me: Session) => me.line.cut();
const open = (path: typeof FormPath.MAIL_FORM | typeof FormPath.WEDDING_FORM | typeof FormPath.TEAM_FORM) => () =>
  void formMgr.openFormPath(path);

test.each<[screen: string, way: string, route: ApiRoute, open: () => void, strike: (me: Session) => void]>([
  ['ranking', 'breaks', RANKING, openRanking, cut],
  ['ranking', 'silences', RANKING, openRanking, (me) => me.line.stall(20)],
  // These also ask when the line is back, for what they have missed.
  ['mailbox', 'breaks', 'logic/mail/GetMailDataListByUin', open(FormPath.MAIL_FORM), cut],
  ['proposal', 'breaks', 'logic/game/GetInviteMarryData', open(FormPath.WEDDING_FORM), cut],
  ['lobby', 'breaks', 'team/battle/GetTeamDataList', open(FormPath.TEAM_FORM), cut],
  ["guild's list of teams", 'breaks', 'team/battle/GetTeamDataList', openGuildTeams, cut],
])(
  'a %s whose answer %s the line each time is asked for twice, and then the player',
  async (_, _way, route, show, strike) => {
    const me = await openAs('demo');
    // The handler registers itself again before it strikes, so that each answer on this route hits
    // the line and not just the first.
    const tamper = () =>
      me.line.tamper('down', route, () => {
        tamper();
        strike(me);
        return null;
      });
    tamper();
    show();
    await me.wait(100);
    // The calls must stop at two. A screen that fetched again after each reconnection would break
    // the line once more with every answer, without end.
    expect({ isAsked: isAsked(me), calls: me.line.calls(route).length }).toEqual({ isAsked: true, calls: 2 });
  },
);

test('a question goes when the line breaks, and only what is still open is fetched when it is back', async () => {
  const me = await openAs('demo');
  me.line.lose(RANKING, 2);
  openRanking();
  await me.until(() => isAsked(me));
  // The question is already up when the line breaks. It has to go, and the ranking must fill by
  // itself after the twelve seconds.
  me.line.cut(12);
  await me.wait();
  void formMgr.openFormPath(FormPath.MAIL_FORM);
  await me.wait(1);
  expect(isAsked(me)).toBe(false);
  // The mailbox was opened and closed while the line was down, so its request must not be sent at
  // all.
  formMgr.closeFormPath(FormPath.MAIL_FORM);
  await me.until(() => isFilled(me));
  await me.wait(5);
  expect({ isAsked: isAsked(me), mails: me.line.calls('logic/mail/GetMailDataListByUin') }).toEqual({
    isAsked: false,
    mails: [],
  });
});

test('a server that refuses twice is told at once', async () => {
  const me = await openAs('demo');
  me.line.fate = 'refused';
  openRanking();
  // A refusal is an answer, so there is no silence to wait out: both attempts are over within a
  // tenth of a second.
  await me.wait(0.1);
  expect(isAsked(me)).toBe(true);
});

test.each<[name: string, open: () => Promise<unknown>, ApiRoute, page: string, other: string]>([
  [
    'a panel of a hub',
    () => formMgr.openFormPath(FormPath.GUILD_FORM, GUILD_HELP, 3),
    'logic/guild/GetGuildLogList',
    '日志',
    '邀请',
  ],
  [
    'a page without a panel',
    () => formMgr.openFormPath(FormPath.TRADE_FORM, ...MARKET_PAGE.sellCards),
    'logic/trade/GetTradeLogListByUin',
    '账本',
    '卖道具',
  ],
  [
    'a tab of a panel',
    () => formMgr.openFormPath(FormPath.GUILD_FORM, GUILD_ACTIVITY, GUILD_ACTIVITY_TAB.TEAM),
    'logic/guild/GetRankGuildTeamList',
    '排行',
    '奖励',
  ],
])('nobody is asked for %s that he has left', async (_name, open, route, page, other) => {
  const me = await openAs('demo');
  await me.finish(open());
  // Set only after the form is open, so the loss strikes the page that is tapped next.
  me.line.lose(route, 2);
  await me.tap(page);
  await me.wait(2);
  // One call so far: the player leaves between the first attempt and the question.
  expect(me.line.calls(route)).toHaveLength(1);
  await me.tap(other);
  await me.wait(10);
  expect(me.texts()).not.toContain(LOST);
  expect(me.faults()).toEqual([]);
});

test('a question waits for the box, and is asked again when another message took its place', async () => {
  const me = await openAs('demo');
  me.line.lose('logic/mail/GetMailDataListByUin', 2);
  // This message holds the box first. The question must wait behind it instead of replacing it.
  void baseTips.openView('对方不在城里');
  void formMgr.openFormPath(FormPath.MAIL_FORM);
  await me.wait(10);
  expect(me.texts()).toContain('对方不在城里');
  expect(me.texts()).not.toContain(LOST);
  await me.tap('sureBtn');
  await me.until(() => me.texts().includes(LOST));
  // Another message may push the question out of the box, but the mailbox still lacks its content,
  // so the question has to return once that message is closed.
  await baseTips.openView('请重新登录游戏', () => {});
  await me.wait(1);
  expect(me.texts()).not.toContain(LOST);
  await me.tap('sureBtn');
  await me.until(() => me.texts().includes(LOST));
  // The same button now answers the question. Both losses are used up, so the next request gets
  // its reply.
  await me.tap('sureBtn');
  await me.wait(1);
  expect(me.texts()).not.toContain(LOST);
  expect({ hasMails: seen(me, /领取/), faults: me.faults() }).toEqual({ hasMails: true, faults: [] });
});

/**
 * None of the patterns has the g flag, so test() keeps no position from one call to the next.
 */
const seen = (me: Session, words: RegExp) => me.texts().some((text) => words.test(text));

test.each(CASES)(
  '%s whose reply is lost is not empty, and is fetched again',
  async (_name, route, open, empty, real) => {
    const me = await openAs('demo');
    me.line.lose(route, 2);
    // The promise is kept and finished only after the question has been answered, since the
    // content is still missing until then.
    const opened = open();
    await me.until(() => me.texts().includes(LOST));
    expect(seen(me, empty)).toBe(false);
    // The next failure is followed by another attempt, without a question.
    me.line.refuse(route);
    await me.tap('sureBtn');
    await me.finish(opened);
    await me.wait(0.5);
    // By now two replies were lost and one request was refused. The refusal opens a new round,
    // whose silent second attempt brings the content.
    expect(me.texts()).not.toContain(LOST);
    expect({ isFilled: seen(me, real), faults: me.faults() }).toEqual({ isFilled: true, faults: [] });
  },
);
