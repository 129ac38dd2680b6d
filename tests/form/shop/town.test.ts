/*
 * Starts in the town and follows its buttons into the forms behind them, up to claiming awards and
 * buying goods. What one step leaves open has to be closed before the next tap on the town, so the
 * tests close forms by path as they go. Apart from the texts and screens, they check that the
 * session has recorded no faults.
 */
import { expect, it } from 'vitest';
import { formMgr } from '../../../src/core/formMgr';
import { FORM_OPEN_LIMIT_DATA } from '../../../src/data/guide';
import { FormPath } from '../../../src/define/client';
import { game } from '../../../src/engine';
import type { TownForm } from '../../../src/form/town/TownForm';
import { inTown } from '../../town/fixture';
import { followUntil } from '../guide/fixture';

it.each([
  ['vipNode', 'VipForm'],
  ['dailyRechargeNode', 'DailyRechargeForm'],
  ['firstRechargeNode', 'FirstPayForm'],
  ['warOrderNode', 'WarOrderForm'],
  ['privilegeNode', 'PrivilegeForm'],
])('%s of the town opens %s', async (button, screen) => {
  const { me } = await inTown('demo');
  // A button that is not on show yet is looked for behind the daily award button, which is tapped
  // first.
  if (me.findAll(button).length === 0) await me.tap('dailyAwardNode');
  await me.wait(1);
  await me.tap(button);
  await me.until(() => me.screens().includes(screen), 3);
  expect(me.faults()).toEqual([]);
});

it('leads who has paid for the first offer to the awards of its days, and then to the second offer', async () => {
  const { me } = await inTown('demo2');
  // The first pass claims two awards; in the second there is nothing to claim, the inner loop is
  // skipped, and the same button must lead to the next offer.
  for (const claims of [2, 0]) {
    await me.tap('firstRechargeNode');
    await me.wait(1);
    expect(me.screens().at(-1)).toBe(claims ? 'FirstRechargeForm' : 'FirstPayForm');
    for (let i = 0; i < claims; i++) {
      await me.tap(me.findAll('actionBtn')[0]!);
      await me.until(() => me.screens().includes('AwardTipForm'));
      // With the pop-up left open, the wait in the next round would be over at once, without a new
      // award.
      formMgr.closeFormPath(FormPath.AWARD_TIP_FORM);
    }
    formMgr.closeFormPath(FormPath.FIRST_RECHARGE_FROM);
  }
  expect(me.faults()).toEqual([]);
});

it('lets the guide lead into the shop, where a purchase fulfils the daily task', async () => {
  const { me } = await inTown('demo');
  await me.wait(1);
  const opened = FORM_OPEN_LIMIT_DATA.filter(({ formPath }) => formPath === FormPath.SHOP_FROM);
  game.root.findComponent<TownForm>('TownForm')!.initForm([], opened);
  await me.tap('开启商城');
  expect(await followUntil(me, () => me.screens().includes('ShopForm'))).toEqual([4]);
  expect(me.screens()).not.toContain('BeginnerGuideForm');

  // Goods share the same caption on their buttons, so the search is narrowed to the box that holds
  // this name.
  await me.tap('购买', me.find('鼠王宝箱').parent!);
  await me.tap('确定');
  await me.until(() => me.screens().includes('AwardTipForm'));
  for (const path of [FormPath.AWARD_TIP_FORM, FormPath.SHOP_FROM]) formMgr.closeFormPath(path);
  await me.tap('taskNode');
  await me.tap('每日任务', me.find('baseMenuNode'));
  // The space at the end belongs to the text that is looked for.
  expect(me.texts(me.find('每日采买 ').parent!)).toContain('领取');
  expect(me.faults()).toEqual([]);
});
