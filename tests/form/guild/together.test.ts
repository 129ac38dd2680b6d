/*
 * Takes two clients through the life of one guild: founding, application, chat, settings, a
 * building, expulsion, promotion, transfer and dissolution. Each step builds on the state left by
 * the one before, so their order can't be changed. After a change by one player both pages are
 * given time, and then the other's page is checked as well.
 */
import { expect, test } from 'vitest';
import { pushBuilding } from '../../../sandbox/logic/guild/records';
import { guildOf } from '../../../sandbox/logic/guild/state';
import { GUILD_BUILDING_ID } from '../../../src/define';
import { twoPages } from '../../play/twoPages';
import { choose, column, confirm, markedLimits, memberButtons, rowOf, settingsButtons } from './looking';

test('a guild of two, from its founding to its end', async () => {
  const [king, cook] = await twoPages(() => import('./GuildPage'));
  const bothFollow = () => king.wait().then(() => cook.wait());

  await king.openGuild();
  const dissolve = async (chief: typeof king, members: number) => {
    await chief.tap('解散公会');
    await confirm(chief, `解散后不能恢复，${members}名成员都会失去公会。\n是否确定解散？`);
  };
  // The king begins as a member of a guild and has to be rid of it before he can found one. The
  // question names the number of members, which is read from the server's record beforehand.
  await dissolve(king, guildOf(king.player)!.members.length);
  await king.openGuild();
  await king.tap('创建公会');
  // The tags belong to the name and have to appear as plain text; the cook's panel is later
  // expected to show them unchanged.
  await king.type('nameEditBox', '<b>双人灶</b>');
  await king.tap('创建');
  await king.until(() => king.screens().includes('GuildForm'));
  expect({ toasts: king.toasts, screens: king.screens() }).toEqual({
    toasts: ['创建公会成功'],
    screens: expect.not.arrayContaining(['GuildRankForm']),
  });

  // The words need only be a part of the guild's name, as 双人灶 is of <b>双人灶</b>. Being accepted
  // must not open a guild screen on the cook's page, so that is checked before he opens it
  // himself.
  const applyAndBeAccepted = async (words: string) => {
    await cook.openGuild();
    await cook.type('searchEditBox', words);
    await cook.tap('搜索');
    await cook.tap('申请加入');
    await choose(king, '事务', '申请');
    expect(column(king, 'onlineStatusLabel')).toEqual(['在线']);
    await king.wait(0.5);
    await king.tap('同意');
    await bothFollow();
    expect(cook.screens().filter((screen) => screen.startsWith('Guild'))).toEqual([]);
    await cook.openGuild();
  };
  await applyAndBeAccepted('双人灶');
  expect({ guildName: cook.texts('guildNameLabel'), buttons: settingsButtons(cook) }).toEqual({
    guildName: ['<b>双人灶</b>'],
    buttons: ['退出公会'],
  });

  await choose(cook, '聊天');
  await choose(king, '公会', '聊天');
  await cook.type('chatEditBox', '会长好');
  await cook.tap('发送');
  await bothFollow();
  for (const me of [king, cook])
    expect(me.texts('chatScrollView')).toEqual(expect.arrayContaining(['锅铲侠', '会长好']));

  for (const me of [king, cook]) await choose(me, '设置');
  await king.type('bulletinEditBox', '两个人也要守住');
  await king.tap('更新公告');
  await king.tap('lv.70');
  await king.tap('保存条件');
  await confirm(king, '更新成功');
  await king.tap('修改公会名');
  await king.type('nameEditBox', '二人转灶台');
  await king.tap('确定');
  await confirm(king, '更新成功');
  await king.tap('closeBtn');
  await bothFollow();
  for (const me of [king, cook]) {
    expect({
      name: me.texts('guildNameLabel'),
      bulletin: me.typed('bulletinEditBox'),
      limits: markedLimits(me),
    }).toEqual({ name: ['二人转灶台'], bulletin: '两个人也要守住', limits: ['lv.70'] });
  }

  const guild = guildOf(king.player)!;
  // With 95 already in store, the cook's one payment completes the level, and both pages show lv.2
  // with 0 of 200. The record is changed behind the clients' backs, so the building has to be
  // pushed to them.
  guild.materials[GUILD_BUILDING_ID.TASK] = 95;
  pushBuilding(king.player.world, guild, GUILD_BUILDING_ID.TASK);
  for (const me of [king, cook]) await choose(me, '建筑');
  await cook.tap('levelUpBtn');
  await cook.tap('最多');
  await cook.tap('sureBtn');
  await cook.tap('取消');
  await bothFollow();
  for (const me of [king, cook]) expect(me.texts('panelNode')).toEqual(expect.arrayContaining(['lv.2', '0/200']));

  // A question, if there is one, comes before the message of success, so the two are confirmed in
  // that order.
  const actOnCook = async (button: string, success: string, question = '') => {
    await king.tap('锅铲侠', king.find('panelNode'));
    await king.tap(button);
    if (question) await confirm(king, question);
    await confirm(king, success);
    await bothFollow();
  };
  await choose(king, '公会');
  await actOnCook('踢出公会', '踢出公会成功');
  expect(cook.screens()).not.toContain('GuildForm');
  expect({ members: column(king, 'roleNameLabel'), buttons: memberButtons(king) }).toEqual({
    members: ['小灶王'],
    buttons: [],
  });

  // The guild has been renamed to 二人转灶台 by now, so the search has to use a part of the new name.
  await applyAndBeAccepted('二人转');
  await choose(cook, '成员');
  await choose(king, '公会');
  await actOnCook('提升职位', '提升职位成功');
  for (const me of [king, cook]) expect(rowOf(me, '锅铲侠')).toContain('长老');
  await actOnCook('提升职位', '提升职位成功');
  // The cook selects the king while still below him; the buttons read after the transfer are those
  // for this selection.
  await cook.tap('小灶王', cook.find('panelNode'));
  await actOnCook('转让会长', '移交公会成功', '转让后你不再是会长，是否将会长转让给锅铲侠？');
  expect(king.screens()).not.toContain('GuildForm');
  // The old chief doesn't fall back to plain member but becomes 副会长, listed below the cook.
  expect(column(cook, 'guildPostLabel')).toEqual(['公会长', '副会长']);
  expect(memberButtons(cook)).toEqual(['降低职位', '转让会长']);

  // The transfer closed the king's form, so he opens it again; otherwise its absence after the
  // dissolution would prove nothing.
  await king.openGuild();
  await choose(cook, '设置');
  await dissolve(cook, 2);
  await bothFollow();
  for (const me of [king, cook]) {
    expect(me.screens()).not.toContain('GuildForm');
    expect(me.faults()).toEqual([]);
  }
});
