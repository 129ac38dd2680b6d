/*
 * Checks that a screen whose data got lost asks whether to try again instead of passing for empty.
 * A row of CASES names a route, a way to open its screen and two patterns, one for the words of an
 * empty screen and one for real content. The other test looks at the question itself, which must
 * vanish with the screen that caused it.
 */
import { expect, test } from 'vitest';
import { formMgr } from '../../../src/core/formMgr';
import { TOTAL_RANK_TYPE } from '../../../src/define';
import { FormPath } from '../../../src/define/constant';
import type { ApiRoute } from '../../../src/protocols';
import { openAs, type Session } from '../../play/openAs';

const LOST = '没能取到最新内容，要再试一次吗？';

/** What would be said of an empty answer, and what the real one shows. */
type Case = [name: string, route: ApiRoute, open: () => Promise<unknown>, empty: RegExp, real: RegExp];

/**
 * The patterns with ^ and $ must fit one whole text on the screen, the others may match anywhere
 * in it.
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
    () => formMgr.openFormPath(FormPath.TRADE_FORM, 2, 4),
    /还没有/,
    /^\d\d-\d\d \d\d:\d\d$/,
  ],
];

test('the question goes with the last screen that it was asked for, and is asked again for the next', async () => {
  const me = await openAs('demo');
  const isAsked = () => me.texts().includes(LOST);
  // Leaves the screen in two ways, by closing the form and by destroyFormLimitPath. The second
  // round also proves that the question comes up anew after it was dropped once.
  for (const leave of [() => formMgr.closeFormPath(FormPath.MAIL_FORM), () => formMgr.destroyFormLimitPath()]) {
    // Two lost replies are arranged, and the question is expected after them.
    me.line.lose('logic/mail/GetMailDataListByUin', 2);
    void formMgr.openFormPath(FormPath.MAIL_FORM);
    await me.until(isAsked);
    leave();
    await me.wait();
    expect(isAsked()).toBe(false);
  }
  expect(me.faults()).toEqual([]);
});

const seen = (me: Session, words: RegExp) => me.texts().some((text) => words.test(text));

test.each(CASES)(
  '%s whose reply is lost is not empty, and is fetched again',
  async (_name, route, open, empty, real) => {
    const me = await openAs('demo');
    me.line.lose(route, 2);
    // The promise is kept and not awaited, because the question must be answered before the
    // opening can be finished.
    const opened = open();
    await me.until(() => me.texts().includes(LOST));
    expect(seen(me, empty)).toBe(false);
    // One more failure he does not even see.
    me.line.refuse(route);
    await me.tap('sureBtn');
    await me.finish(opened);
    await me.wait(0.5);
    // Real content is there, the question is gone, and neither the losses nor the refusal left a
    // fault behind.
    expect([seen(me, real), me.texts().includes(LOST), me.faults()]).toEqual([true, false, []]);
  },
);
