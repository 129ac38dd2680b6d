/*
 * Checks the login awards and the star awards of chapters, each from the button in the row to the
 * red dot on its tab or chapter. The tests open the form, claim rows through the shared activity
 * fixture, and compare labels, dots, points and recorded calls. Login awards use the common claim
 * call, while star awards have a route of their own. Refusals, awards whose day has not come and a
 * change of day are played through as well, and the last test enters by the guide's prompt.
 */
import { expect, test, vi } from 'vitest';
import { today } from '../../../sandbox/logic/daily';
import { formMgr } from '../../../src/core/formMgr';
import { DAY } from '../../../src/core/timeUtil';
import { activityServerData } from '../../../src/data/activityServerData';
import { baseData } from '../../../src/data/baseData';
import { GAME_CODE, MAP_TYPE, ROLE_BASE_ID } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { logicClient } from '../../../src/net/LogicClient';
import { openAs } from '../../play/openAs';
import { after } from '../../play/progress';
import { actionOf, CLAIM, closeAward, dotsOf, entryOf, rowOf, rowsOf } from '../activity/fixture';
import { openMap } from '../chapter/fixture';

const STAR_CLAIM = 'logic/award/RequestGetStarAward';

test('login awards wait for their day, and a tab loses its dot with its last claim', async () => {
  const me = await openAs('demo');
  await me.finish(formMgr.openFormPath(FormPath.LOGIN_AWARD_FORM, 1));
  const [online, stages] = ['登录第1天,在线10分钟', '登录第1天,今日通关4次'];
  expect(['登录第1天', online, stages].map((award) => actionOf(me, award))).toEqual(['已领取', '领取', '领取']);
  // Two tabs hold something to claim. The online award is the last one open in tab 0, so claiming
  // it removes that dot and leaves the one of tab 1.
  expect(dotsOf(FormPath.LOGIN_AWARD_FORM)).toEqual([0, 1]);
  // The progress is in seconds: 10 minutes are 600. The time played goes on during the test and is
  // not capped at the target, so only its first digit is fixed.
  expect(me.texts(rowOf(me, online))).toContainEqual(expect.stringMatching(/^9\d\d\/600$/));
  await me.tap('actionBtn', rowOf(me, online));
  await closeAward(me);
  expect({ action: actionOf(me, online), dots: dotsOf(FormPath.LOGIN_AWARD_FORM) }).toEqual({
    action: '已领取',
    dots: [1],
  });

  await me.tap('第三天');
  const row = rowOf(me, '登录第3天');
  await me.tap('actionBtn', row);
  // The one call is the earlier claim; tapping an award whose day has not come adds none.
  expect(me.line.calls(CLAIM)).toHaveLength(1);
  const { uniqueId = 0, awardIndex } = entryOf(row);
  // The same claim sent past the button shows that the refusal does not depend on the form alone.
  const early = await me.finish(logicClient.ApiReceiveGameActivityReward(uniqueId, awardIndex));
  expect(early).toMatchObject({ res: { code: GAME_CODE.NEED_MORE_LOGIN_DAY } });
});

test('the first login award of a day brings the VIP points that the screen promises', async () => {
  const me = await openAs('demo');
  const { world } = me.player;
  const points = () => me.player.value(ROLE_BASE_ID.VIP);
  const before = points();
  await me.finish(formMgr.openFormPath(FormPath.LOGIN_AWARD_FORM, 1));
  expect(me.texts()).toContainEqual(expect.stringContaining('每日可以领取5点vip经验值'));
  await me.tap('actionBtn', rowOf(me, '登录第1天,在线10分钟'));
  await closeAward(me);
  expect(points() - before).toBe(5);

  // The clock moves first, so that the call of today already sees the new day.
  vi.spyOn(world, 'now').mockReturnValue(world.now() + DAY);
  today(me.player);
  await me.tap('第二天');
  for (const award of ['登录第2天', '登录第2天,在线10分钟']) {
    await me.tap('actionBtn', rowOf(me, award));
    await closeAward(me);
    expect(actionOf(me, award)).toBe('已领取');
  }
  // Three awards were claimed on two days. The points come once a day, so the sum is 10; counted
  // per award it would be 15.
  expect(points() - before).toBe(10);
});

test('star awards are claimed one by one until the chapter has no dot; a refusal is told', async () => {
  const me = await openAs('demo');
  const form = (await me.finish(formMgr.openFormPath(FormPath.STAR_AWARD_FORM, MAP_TYPE.BASE, 2)))!;
  const earned = [3, 6, 9].map((stars) => `烤炉高原集齐${stars}颗星`);
  // The refusal hits only the first claim. That award is still in the loop below, which shows that
  // it can be claimed after the message is closed.
  me.line.refuse(STAR_CLAIM, GAME_CODE.AWARD_HAS_AWARDED);
  await me.tap('actionBtn', rowOf(me, earned[0]!));
  expect(me.texts()).toContain('领取错误已经领过了 ');
  await me.tap('确定');
  for (const award of earned) {
    // Checked before each claim, this keeps the dot on chapter 2 as long as one award is left,
    // also after the refused attempt.
    expect(form.slideMenu.distSubRedDots[2]).toBe(1);
    await me.tap('actionBtn', rowOf(me, award));
    await closeAward(me);
  }
  expect({ actions: earned.map((award) => actionOf(me, award)), chapterDot: form.slideMenu.distSubRedDots[2] }).toEqual(
    {
      actions: ['已领取', '已领取', '已领取'],
      chapterDot: undefined,
    },
  );
  expect(activityServerData.checkAcceptStarAward(MAP_TYPE.BASE, 2, 3)).toBe(8);

  // The result is not awaited here; the wait below lets the menu change take effect before a row
  // is tapped.
  void form.updateSelectMenu(MAP_TYPE.HELL, 5);
  await me.wait();
  await me.tap('actionBtn', rowsOf(me)[0]);
  // Four calls are one refused and three granted. The tap on the row in the other chapter has sent
  // nothing.
  expect({ claims: me.line.calls(STAR_CLAIM).length, faults: me.faults() }).toEqual({ claims: 4, faults: [] });
});

test("the guide's prompt leads to the star awards and leaves", async () => {
  const me = await openAs('demo2', after(1, 5));
  // The star counts are brought up to date before the dot is checked, and the map looks at its
  // dots last, which brings up the prompt.
  baseData.updateChapterStarCount();
  baseData.checkStarAwardRedDot();
  (await openMap(me)).checkRedDotData();
  await me.until(() => me.texts().includes('领取三星奖励'), 2);
  await me.tap('pointerNode');
  await me.wait(0.5);
  expect(me.screens()).toContain('StarAwardForm');
  // The guide must be gone once the award form is open.
  expect(me.screens()).not.toContain('BeginnerGuideForm');
  expect(me.faults()).toEqual([]);
});
