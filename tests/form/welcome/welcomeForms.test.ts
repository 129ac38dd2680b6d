import { beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { formMgr } from '../../../src/core/formMgr';
import { accountServerData } from '../../../src/data/accountServerData';
import { GAME_CODE } from '../../../src/define';
import { play, tap } from '../../../src/engine/headless';
import { GroupListForm } from '../../../src/form/group/GroupListForm';
import { NoticeForm } from '../../../src/form/notice/NoticeForm';
import { http } from '../../../src/net/HttpUtil';
import type { RoleGroupData } from '../../../src/protocols/records';
import { openStage } from '../../core/stage';

const DAY = 86400;

beforeAll(async () => {
  for (const name of ['log', 'warn'] as const) vi.spyOn(console, name).mockReturnValue();
  await openStage();
});
beforeEach(() => formMgr.destroyAllForm());

/** Twelve groups; the third was visited yesterday, the fifth a month ago. */
const groups = (visits: Record<number, number>) =>
  Array.from({ length: 12 }, (_, i) => {
    const days = visits[i + 1];
    const loginTime = days === undefined ? 0 : Date.now() / 1000 - days * DAY;
    return { groupId: i + 1, groupName: '灶台', loginTime } as RoleGroupData;
  });

it('lists recent groups first, then those of the tapped area; a second tap leads back', async () => {
  accountServerData.setGroupOpenList(groups({ 3: 1, 5: 30 }));
  const form = (await formMgr.openForm(GroupListForm))!;
  const shown = () => (form.groupScrollList!.arrItemGridDatas as RoleGroupData[]).map(({ groupId }) => groupId);
  const area = (index: number) => form.areaScrollList!.arrItemNodeList[index]!;
  expect(shown()).toEqual([3]);
  tap(area(2));
  expect(shown()).toEqual([12, 11]);
  tap(area(2));
  expect(shown()).toEqual([3]);
  tap(area(1));
  expect(shown()).toEqual([10, 9, 8, 7, 6, 5, 4, 3, 2, 1]);

  accountServerData.setGroupOpenList(groups({ 5: 30, 6: 40 }));
  form.updateGroupList(0);
  expect(shown()).toEqual([6, 5]);
});

it('keeps a late notice off the tab that was opened since', async () => {
  const notice = (title: string) => ({ title, items: [title] });
  const answer = { code: GAME_CODE.SUCCESS, distNotices: { notice: notice('news'), customer: notice('contacts') } };
  const waiting: (() => void)[] = [];
  const call = vi.spyOn(http, 'ApiGetNotice').mockResolvedValue({ isSucc: true, res: answer });
  const form = (await formMgr.openForm(NoticeForm))!;
  await play(0.1);
  expect(form.titleLabel!.text).toBe('news');

  call.mockImplementation(() => new Promise((resolve) => waiting.push(() => resolve({ isSucc: true, res: answer }))));
  form.onClickMenuItem(0);
  form.onClickMenuItem(1);
  waiting[1]!();
  await play(0.1);
  waiting[0]!();
  await play(0.1);
  expect(form.titleLabel!.text).toBe('contacts');
});
