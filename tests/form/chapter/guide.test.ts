/*
 * Checks where the map leads the player: the beginner's guide, which lets through just the taps it
 * asks for, and the hint at a star award. The tests write the state into the account or the
 * client's data, open the map, and then read texts, screens and nodes.
 */
import { expect, test } from 'vitest';
import { baseData } from '../../../src/data/baseData';
import { BEGINNER_GUIDE_PROGRESS, guideData } from '../../../src/data/guide';
import { MAP_TYPE, ROLE_BASE_ID } from '../../../src/define';
import { FormPath, RED_DOT_TYPE } from '../../../src/define/client';
import { press } from '../../../src/engine/headless';
import { openAs } from '../../play/openAs';
import { after } from '../../play/progress';
import { openMap, pointOf } from './fixture';

const POINT_AT_STAGE = 3;

test.each([
  [MAP_TYPE.BASE, 1],
  [MAP_TYPE.BASE, 4],
  [MAP_TYPE.NIGHTMARE, 1],
])(
  'with the map open at %i-%i, the guide leads to the first stage and its start, and lets nothing else through',
  async (...at) => {
    const me = await openAs('fresh', (player) => {
      player.values[ROLE_BASE_ID.BEGINNER_GUIDE_PROGRESS] = BEGINNER_GUIDE_PROGRESS.FIRST_BATTLE_GUIDE;
    });
    // Set before the map opens, so that the guide is already at this step when the form appears.
    guideData.nextGuideStep = POINT_AT_STAGE;
    await openMap(me, ...at);
    await me.until(() => me.texts().includes('点击进入关卡'), 2);
    // The drag starts on the very stage that the guide points at and goes 600 to the left in two
    // moves. Neither it nor the tap on another stage may open the start window.
    press(pointOf(me, 10101).seenMiddle).moveBy(-300, 0).moveBy(-300, 0).release();
    await me.wait(1);
    await me.tap(pointOf(me, 10102));
    expect(me.screens()).not.toContain('MapStartForm');

    await me.tap(pointOf(me, 10101));
    await me.until(() => me.texts().includes('点击开始游戏'), 2);
    // The guide now points at the start button, so this tap must do nothing. The next one gets
    // through and closes the window.
    await me.tap('addVitalityBtn');
    await me.tap('startBattleBtn');
    expect(me.screens()).not.toContain('MapStartForm');
    expect({ toasts: me.toasts, faults: me.faults() }).toEqual({ toasts: [], faults: [] });
  },
);

// The last row tells the two signs apart: after 6 stages the red dot still shows, but the hint no
// longer does.
test.each([
  [5, true, true],
  [5, false, false],
  [6, true, false],
])('after %i stages, with a star award ready: %s, it is pointed at: %s', async (passed, isReady, isPrompted) => {
  const me = await openAs('demo2', after(1, passed));
  baseData.distRedDotDataList[FormPath.STAR_AWARD_FORM] = isReady ? { 1: RED_DOT_TYPE.DOT } : {};
  const form = await openMap(me);
  form.checkRedDotData();
  await me.wait(0.4);
  expect(me.texts().includes('领取三星奖励')).toBe(isPrompted);
  expect(me.findAll('setRedDot')).toHaveLength(Number(isReady));
});
