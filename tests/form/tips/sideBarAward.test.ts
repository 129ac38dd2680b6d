/*
 * Plays a return to the game through the host's side bar and checks that the award is given once.
 * The test poses as the native platform, keeps the listener that the host registers and calls it
 * whenever the player is to come back.
 */
import { expect, it } from 'vitest';
import { formMgr } from '../../../src/core/formMgr';
import { ROLE_BASE_ID } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { platform } from '../../../src/engine';
import { douYinHost } from '../../../src/hosts/douyin';
import { openAs } from '../../play/openAs';

it('awards once whoever comes back through the side bar, and hears of no return once it is closed', async () => {
  const me = await openAs('demo');
  let returnFrom = (_launch: object) => {};
  const call = (name: string, listener: unknown) => {
    if (name === 'onShow') returnFrom = listener as typeof returnFrom;
  };
  // Must be in place before start, or the onShow listener would not be caught and returnFrom would
  // stay empty.
  platform.native = { call, onMessage: null };
  douYinHost.start?.();
  const open = () => me.finish(formMgr.openFormPath(FormPath.DOU_YIN_AWARD_FORM));
  const shown = () => ['sidebarBtn', 'awardBtn'].filter((name) => me.findAll(name).length);
  const diamonds = me.player.value(ROLE_BASE_ID.INSURANCE);

  await open();
  expect(shown()).toEqual(['sidebarBtn']);
  returnFrom({ launch_from: 'homepage', location: 'sidebar_card' });
  expect(shown()).toEqual(['awardBtn']);
  await me.tap('awardBtn');
  expect(me.texts()).toContain('恭喜获得500个钻石');
  expect(me.screens()).not.toContain('DouYinAwardForm');
  await me.tap('sureBtn');
  // Comes back with the pop-up closed, which must cause no fault.
  returnFrom({ launch_from: 'homepage', location: 'sidebar_card' });

  await open();
  await me.tap('awardBtn');
  expect(me.texts()).toContain('获取奖励失败,请联系客服');
  expect(shown()).toEqual([]);
  // The second try was refused, so the balance has grown by a single 500.
  expect(me.player.value(ROLE_BASE_ID.INSURANCE)).toBe(diamonds + 500);
  expect(me.faults()).toEqual([]);
});
