import { beforeAll, expect, it, vi } from 'vitest';
import { formMgr } from '../../../src/core/formMgr';
import { GAME_CODE } from '../../../src/define';
import { platform } from '../../../src/engine';
import { play, tap } from '../../../src/engine/headless';
import { baseTips } from '../../../src/form/tips/BaseTips';
import { DouYinAwardForm } from '../../../src/form/tips/DouYinAwardForm';
import { logicClient } from '../../../src/net/LogicClient';
import { douYinHost } from '../../../src/startup/hosts/douyin';
import { openStage } from '../../core/stage';

let returnFrom = (_launch: object) => {};

beforeAll(async () => {
  for (const name of ['log', 'warn', 'error'] as const) vi.spyOn(console, name).mockReturnValue();
  await openStage();
  const call = (name: string, listener: unknown) => {
    if (name === 'onShow') returnFrom = listener as typeof returnFrom;
  };
  platform.native = { call, onMessage: null };
  douYinHost.start?.();
});

it('awards whoever comes back through the side bar, and hears of no return once it is closed', async () => {
  const form = (await formMgr.openForm(DouYinAwardForm))!;
  const shown = () => [form.sidebarBtn!.node.active, form.awardBtn!.node.active];
  expect(shown()).toEqual([true, false]);
  returnFrom({ launch_from: 'homepage', location: 'sidebar_card' });
  expect(shown()).toEqual([false, true]);

  const reply = vi.spyOn(logicClient, 'call');
  reply.mockResolvedValueOnce({ isSucc: true, res: { code: GAME_CODE.REQUEST_IS_EXIST } } as never);
  tap(form.awardBtn!.node);
  await play(0.1);
  expect(baseTips.descLabel!.text).toBe('获取奖励失败,请联系客服');
  expect(shown()).toEqual([false, false]);
  formMgr.closeForm(DouYinAwardForm);
  returnFrom({});

  const second = (await formMgr.openForm(DouYinAwardForm))!;
  returnFrom({ launch_from: 'homepage', location: 'sidebar_card' });
  reply.mockResolvedValueOnce({ isSucc: true, res: { code: GAME_CODE.SUCCESS } } as never);
  tap(baseTips.sureBtn!.node);
  tap(second.awardBtn!.node);
  await play(0.1);
  expect(baseTips.descLabel!.text).toBe('恭喜获得500个钻石');
  expect(formMgr.checkFormIsShowing(DouYinAwardForm.prefabPath)).toBe(false);
});
