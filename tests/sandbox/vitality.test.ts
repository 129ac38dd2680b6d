/*
 * Checks that vitality comes back with time, up to a cap of 120, and that spending it is counted.
 * Each case opens the chapter map with a chosen vitality, lets the device sleep, then reads the
 * label on the form or the player's own value. The pace behind the expected numbers is 15 points
 * an hour, one every 4 minutes.
 */
import { expect, test } from 'vitest';
import { PROPS } from '../../content/tables/propIDs';
import { spentSoFar } from '../../sandbox/logic/spending';
import { formMgr } from '../../src/core/formMgr';
import { HOUR } from '../../src/core/timeUtil';
import { MAP_TYPE, ROLE_BASE_ID } from '../../src/define';
import { FormPath } from '../../src/define/client';
import { device } from '../../src/engine/headless';
import type { TestClock } from '../../src/engine/headless/clock';
import { PropGrid } from '../../src/form/base/PropGrid';
import { logicClient } from '../../src/net/LogicClient';
import { openAt } from '../play/openAs';
import type { Session } from '../play/Session';

const { PASS_VITALITY } = ROLE_BASE_ID;
const VITALITY = Number(PROPS.vitality);
const MASTERED = 10104;

async function onMap(vitality: number): Promise<Session> {
  const me = await openAt('2025-09-17T12:00:00');
  me.player.setValues({ [PASS_VITALITY]: vitality });
  await me.finish(formMgr.openFormPath(FormPath.CHAPTER_FORM, MAP_TYPE.BASE, 1));
  return me;
}

/** The device sleeps for so long, and is awake again for a little more than a minute. */
async function sleep(me: Session, seconds: number): Promise<void> {
  const clock = device().clock as TestClock;
  clock.setDate(clock.date() + seconds * 1000);
  // These 70 seconds are shorter than the 4 minutes a point takes, so they add nothing to the
  // expected values.
  await me.wait(70);
}

// From 20, an hour gives 15 and so 35. Nine hours would give 135, but recovery stops at 120. A
// value already above that is neither raised nor cut.
test.each([
  ['an hour brings a part of it', 20, HOUR, 35],
  ['a night fills it up', 0, 9 * HOUR, 120],
  ['nothing comes on top of a full one', 120, HOUR, 120],
  ['one that was bought beyond that stays', 200, 9 * HOUR, 200],
])('the vitality on the open map: %s', async (_, before, seconds, now) => {
  const me = await onMap(before);
  await sleep(me, seconds);
  expect(me.texts('passVitalityLabel')).toEqual([String(now)]);
});

test('the tip of the vitality, where its button leads, tells how soon it comes back', async () => {
  const me = await onMap(0);
  await me.tap('passVitalityBtn');
  await me.wait(1);
  const cell = me
    .find('DailyRechargeForm')
    .findComponents(PropGrid)
    .find(({ itemData }) => itemData?.propsId === VITALITY);
  await me.tap(cell!.node);
  await me.wait(1);
  const [, minutes] = me
    .texts()
    .join()
    .match(/每(\d+)分钟恢复1点/)!;
  // The tip names the minutes for one point, so five points need five times that, in seconds.
  await sleep(me, 5 * 60 * Number(minutes));
  expect(me.player.value(PASS_VITALITY)).toBe(5);
});

test.each(['in time', 'after a lost line'])(
  'vitality that was spent from a full one comes back %s, and counts as spent',
  async (when) => {
    const me = await onMap(0);
    await sleep(me, 9 * HOUR);
    const spent = () => spentSoFar(me.player, PASS_VITALITY);
    const before = spent();
    const sweep = () => me.finish(logicClient.ApiReceiveBattleAutoAwardList(MASTERED, 4));
    await sweep();
    expect(me.player.value(PASS_VITALITY)).toBe(100);
    if (when === 'after a lost line') me.line.cut(60);
    await sleep(me, 0.4 * HOUR);
    await me.wait(60);
    // A sweep took 20 from 120. The 24 minutes of sleep bring 6 back, and the 130 seconds of
    // waiting are too short for a seventh.
    expect(me.texts('passVitalityLabel')).toEqual(['106']);
    await sweep();
    expect(spent() - before).toBe(40);
  },
);
