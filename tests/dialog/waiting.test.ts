/*
 * Slows the line to the server, by stalling it or by holding back one call, and checks when the
 * waiting sign shows, what the player can still do meanwhile and when the sign goes. Each test
 * opens its own session and slows the line before the step it examines, since the slowdown has to
 * be in force when the request leaves. The sign is recognised by its text alone.
 */
import { expect, test } from 'vitest';
import { formMgr } from '../../src/core/formMgr';
import { FormPath } from '../../src/define/client';
import { baseTips } from '../../src/dialog/messageBox';
import { openAs, type Session } from '../play/openAs';

const SIGN = '马上\n就来';
const isAnswered = (me: Session) => me.findAll(SIGN).length > 0;

test('who taps on a stalling line sees that it counted, and can go elsewhere meanwhile', async () => {
  const me = await openAs('demo');
  await me.finish(formMgr.openFormPath(FormPath.TOWN_FORM, [], []));
  me.line.stall(9);
  await me.tap('mailBtn');
  // The sign must not flash up with the tap itself; it is expected only once the answer is still
  // missing half a second later.
  expect(isAnswered(me)).toBe(false);
  await me.wait(0.5);
  expect({ isAnswered: isAnswered(me), screens: me.screens() }).toEqual({
    isAnswered: true,
    screens: expect.arrayContaining(['MailForm']),
  });
  await me.tap('closeBtn');
  await me.tap('bagNode');
  expect(me.screens()).toContain('BagForm');
  await me.wait(9);
  expect(isAnswered(me)).toBe(false);
});

const { FRIEND_FORM, MAIL_FORM, TRADE_FORM, ACHIEVE_FORM, ACTIVITY_FORM, TEAM_FORM, RANK_FORM, PRIVILEGE_FORM } =
  FormPath;
const { FOUR_MATCH_FORM, SINGLE_MATCH_FORM } = FormPath;

test.each([
  ...[FRIEND_FORM, MAIL_FORM, TRADE_FORM, ACHIEVE_FORM, ACTIVITY_FORM, TEAM_FORM, RANK_FORM, PRIVILEGE_FORM],
  ...[FOUR_MATCH_FORM, SINGLE_MATCH_FORM],
])('%s shows what it has before the servers answer, and the rest when they do', async (path) => {
  const openOn = async (stall: number) => {
    const me = await openAs('demo');
    if (stall) me.line.stall(stall);
    void formMgr.openFormPath(path);
    await me.until(() => formMgr.checkFormIsShowing(path), 2);
    // This wait outlasts the stall of 3, so both runs are read after the answers have come.
    await me.wait(6);
    expect({ isAnswered: isAnswered(me), faults: me.faults() }).toEqual({ isAnswered: false, faults: [] });
    // Clock texts such as 12:05 are dropped, because two runs may differ in them through the
    // passing of time alone.
    return me.texts().filter((text) => !/\d:\d\d/.test(text));
  };
  expect(await openOn(3)).toEqual(await openOn(0));
});

test('a screen that waits for a server when a battle begins goes with its sign, and does not come back', async () => {
  const me = await openAs('demo');
  me.line.stall(3);
  void formMgr.openFormPath(FormPath.CHALLENGE_FORM);
  await me.wait(1);
  expect({ screens: me.screens(), isAnswered: isAnswered(me) }).toEqual({
    screens: expect.arrayContaining(['ChallengeForm']),
    isAnswered: true,
  });
  formMgr.destroyFormLimitPath([FormPath.SYSTEM_MESSAGE_FROM, FormPath.LOADING_SCENE]);
  await me.wait();
  expect({ screens: me.screens(), isAnswered: isAnswered(me) }).toEqual({ screens: [], isAnswered: false });
  // Together with the waits above this goes beyond the stall of 3, so a late answer that reopened
  // the form would show here.
  await me.wait(3);
  expect(me.screens()).toEqual([]);
  expect(me.faults()).toEqual([]);
});

test('a call that takes its time is answered too, and a message lies over the sign', async () => {
  const me = await openAs('demo2');
  await me.finish(formMgr.openFormPath(FormPath.GUILD_RANK_FORM));
  const release = me.line.delay('logic/guild/SearchGuildDataByName');
  await me.type('searchEditBox', '桐木社');
  await me.tap('searchBtn');
  await me.wait(1);
  const { node } = formMgr.loadingForm!;
  expect({ isAnswered: isAnswered(me), opacity: node.opacity }).toEqual({ isAnswered: true, opacity: 255 });
  await me.finish(baseTips.openView('金币不足'));
  // The call is still held back at this point: the sign is merely made transparent under the
  // message, and goes for good after release().
  expect(node.opacity).toBe(0);
  release();
  await me.wait();
  expect(isAnswered(me)).toBe(false);
});
