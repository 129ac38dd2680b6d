/*
 * Opens the group list, notice and agreement forms in a logged-out session and checks what the
 * player sees in them. Groups and the first notice are written straight into client state before
 * the form opens, while the later notice tests go through the scripted line to the hall. formMgr
 * opens the form, and the session then taps labels and collects texts and nodes.
 */
import { expect, it } from 'vitest';
import { analysesGameConfig } from '../../../src/config/analysesGameConfig';
import { formMgr } from '../../../src/core/formMgr';
import { accountServerData } from '../../../src/data/accountServerData';
import { GAME_CODE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { RichText } from '../../../src/engine';
import { GroupListForm } from '../../../src/form/group/GroupListForm';
import { NoticeForm } from '../../../src/form/notice/NoticeForm';
import type { RoleGroupData } from '../../../src/protocols/records';
import { openLoggedOut } from '../../play/openAs';

/**
 * In seconds, like loginTime, which is why Date.now() is divided by 1000 wherever the two meet.
 */
const DAY = 86400;

/** Twelve groups; the third was visited yesterday, the fifth a month ago. */
const groups = (visits: Record<number, number>) =>
  Array.from({ length: 12 }, (_, i) => {
    // Visits are keyed by groupId, which starts at 1, and not by array index. A group without an
    // entry gets loginTime 0, so it counts as not visited.
    const days = visits[i + 1];
    const loginTime = days === undefined ? 0 : Date.now() / 1000 - days * DAY;
    return { groupId: i + 1, groupName: '灶台', loginTime } as RoleGroupData;
  });

it('lists recent groups first, then those of the tapped area; a second tap leads back', async () => {
  const me = await openLoggedOut();
  accountServerData.setGroupOpenList(groups({ 3: 1, 5: 30 }));
  const form = (await me.finish(formMgr.openForm(GroupListForm)))!;
  const shown = () => (form.groupScrollList.arrItemGridDatas as RoleGroupData[]).map(({ groupId }) => groupId);
  // Group 5 was visited too, but 30 days ago, and is left out beside the visit of yesterday.
  expect(shown()).toEqual([3]);
  await me.tap('11-20服');
  expect(shown()).toEqual([12, 11]);
  await me.tap('11-20服');
  expect(shown()).toEqual([3]);
  await me.tap('1-10服');
  expect(shown()).toEqual([10, 9, 8, 7, 6, 5, 4, 3, 2, 1]);

  // Without a recent visit the old ones are listed after all. Group 6 comes first although its
  // visit is the older one, so the order is by descending id, as in the areas.
  accountServerData.setGroupOpenList(groups({ 5: 30, 6: 40 }));
  form.updateGroupList(0);
  expect(shown()).toEqual([6, 5]);
});

it('shows which groups of an area are closed', async () => {
  const me = await openLoggedOut();
  const [open, closed] = groups({});
  const now = Date.now() / 1000;
  // The window reaches a day to both sides of now, so the time that the test takes cannot move it
  // out.
  const maintenance = { maintainStartTime: now - DAY, maintainCompleteTime: now + DAY };
  accountServerData.setGroupOpenList([open!, { ...closed!, ...maintenance }]);
  await me.finish(formMgr.openForm(GroupListForm));
  await me.tap('1-10服');
  expect({ groups: me.findAll('GroupListItem').length, closed: me.findAll('closedNode').length }).toEqual({
    groups: 2,
    closed: 1,
  });
});

it('gives each line of a notice the room that it takes', async () => {
  const me = await openLoggedOut();
  analysesGameConfig.distNotices = {
    notice: { title: '公告', items: ['短的一行', '很长的一行。'.repeat(60), '最后一行'] },
  };
  await me.finish(formMgr.openForm(NoticeForm));
  // The config is a module object that the tests of this file share, so the notice is taken out
  // again once the form is open.
  analysesGameConfig.distNotices = {};
  // Turns the centre and height of a line into its top and bottom edge. For y 100 and height 40
  // that is [120, 80].
  const lines = me.findAll('descRichText').map(({ worldPosition: { y }, height }) => [y + height / 2, y - height / 2]);
  expect(lines[1]![0]! - lines[1]![1]!).toBeGreaterThan(200);
  // y grows upwards, so a lower line has to start below the bottom of the one before it. The first
  // line has none before it and is skipped.
  for (const [i, [top]] of lines.entries()) if (i) expect(top).toBeLessThan(lines[i - 1]![1]!);
});

it('shows the colours of a notice, and no tag that is meant for another client', async () => {
  const me = await openLoggedOut();
  const items = ['<color=#C93A2A>今晚</color><size=30>更新</size>', '<color=red>明晚</color>也是'];
  me.line.reply('hall/admin/notice/GetNotice', {
    code: GAME_CODE.SUCCESS,
    distNotices: { notice: { title: '<b>更新</b>公告', items } },
  });
  const form = (await me.finish(formMgr.openForm(NoticeForm)))!;
  const lines = me.findAll('descRichText').map((node) => node.getComponent(RichText)!.runs);
  const seen = lines.map((runs) => runs.map(({ text }) => text).join(''));
  expect([form.titleLabel.text, ...seen]).toEqual(['更新公告', '今晚更新', '明晚也是']);
  expect(lines[0]![0]!.color).toBe('#C93A2A');
});

it('keeps a late notice off the tab that was opened since', async () => {
  const me = await openLoggedOut();
  const form = (await me.finish(formMgr.openForm(NoticeForm)))!;
  expect(form.titleLabel.text).toBe('开服公告');

  // Holds the reply back until release is called, so it arrives when the third tab is already
  // open.
  const release = me.line.delay('hall/admin/notice/GetNotice');
  await me.tap('更新公告');
  await me.tap('联系客服');
  release();
  await me.wait();
  expect(form.titleLabel.text).toBe('客服');
});

it('names the agreement that is open, of two policies that differ only in their reader', async () => {
  const me = await openLoggedOut();
  await me.finish(formMgr.openFormPath(FormPath.AGREEMENT_FORM, 2, 10));
  expect(me.texts()).toEqual(['儿童隐私保护政策']);
});
