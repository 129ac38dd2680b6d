/*
 * Follows "demo2", who has no guild, into one by application, by founding or by a change on the
 * server, and out again. `atTheList` logs in and opens the list of guilds, from where the tests
 * tap on. Much of this is about the time between a request and the news of the guild: closing the
 * window, tapping again or losing the answer must still end in one guild, one toast and the guild
 * window.
 */
import { expect, test } from 'vitest';
import { join, part } from '../../../sandbox/logic/guild/membership';
import { guildOf, guildsOf } from '../../../sandbox/logic/guild/state';
import type { Player } from '../../../sandbox/Player';
import { analysesConfig } from '../../../src/config/analysesConfig';
import { formMgr } from '../../../src/core/formMgr';
import { accountServerData } from '../../../src/data/accountServerData';
import { GUILD_BUILDING_ID, ROLE_BASE_ID } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { openAs, type Session } from '../../play/openAs';
import { column, confirm } from './looking';

const COST_QUESTION = 'vip等级小于3级需要消耗100元宝创建公会,是否创建？';

/**
 * `prepare` is handed on to `openAs`, so ingots, VIP points or the guilds of the world are changed
 * before the list is opened.
 */
async function atTheList(prepare?: (player: Player) => void): Promise<Session> {
  const me = await openAs('demo2', prepare);
  await me.finish(formMgr.openFormPath(FormPath.GUILD_RANK_FORM));
  return me;
}

test('an invented chief takes an applicant in after a moment', async () => {
  const me = await atTheList();
  // This is about the moment before he does.
  me.line.manner = 'usual';
  expect(me.texts('guildIdLabel')).toEqual(['公会id:1002']);
  await me.tap('三更粥铺');
  await me.tap('申请加入');
  expect({ toasts: me.toasts, screens: me.screens() }).toEqual({
    toasts: ['申请成功'],
    screens: expect.arrayContaining(['GuildRankForm']),
  });
  // Long enough for the chief's answer. The list closes without a tap, because the player now has
  // a guild.
  await me.wait(3);
  expect(me.screens()).not.toContain('GuildRankForm');
  expect({ guild: guildOf(me.player)?.guildName, faults: me.faults() }).toEqual({ guild: '三更粥铺', faults: [] });
});

test('whatever a guild writes of itself is shown as one short paragraph', async () => {
  const me = await atTheList(({ world }) => {
    for (const guild of guildsOf(world)) guild.bulletin = `来\n${'吧'.repeat(200)}`;
  });
  // The line break becomes a space and the text is cut after 120 characters: one, the space and
  // 118 more. The ellipsis comes on top.
  expect(me.texts('bulletinLabel')).toEqual([`来 ${'吧'.repeat(118)}…`]);
});

test('a search needs three letters and lists the smallest guild first; only the list minds the server group', async () => {
  const me = await atTheList();
  // Puts the player into another server group than the guilds on the list, so the first
  // application is refused. The one from the search result, further down, must go through all the
  // same.
  accountServerData.getCurrentGroup()!.logicGroupId = 99;
  await me.tap('申请加入');
  // Spaces around the words do not count: the first search has only two letters left and is
  // refused, the second finds nothing, and the third has three letters and finds two guilds. The
  // toasts at the end follow this order.
  for (const words of [' 火锅 ', '没有这个', ' 火锅团']) {
    await me.type('searchEditBox', words);
    await me.tap('搜索');
  }
  expect(column(me, 'guildNameLabel').slice(-2)).toEqual(['清汤火锅团', '麻辣火锅团']);
  await me.tap('申请加入');
  expect(me.toasts).toEqual(['不在同一个逻辑服不能申请加入', '公会名不能小于两个字段', '未找到对应的公会', '申请成功']);
});

test('founding below VIP 3 asks first, is sent once, and costs 100 ingots', async () => {
  const me = await atTheList();
  await me.tap('创建公会');
  await me.tap('limitToggle');
  await me.tap('创建');
  // Holds the call up, so that the second tap on the button comes while the first request is still
  // on its way.
  me.line.stall(2);
  await confirm(me, COST_QUESTION);
  await me.tap('创建');
  await me.until(() => me.screens().includes('GuildForm'));
  // The list has to match in length too, so a second call would fail here. The level and VIP
  // limits show that the toggle was sent along.
  expect(me.line.calls('logic/guild/CreateGuild')).toMatchObject([
    { guildData: { guildName: '桐木社', guildLimitLevel: 40, guildLimitVipLevel: 1 } },
  ]);
  expect({
    ingots: me.player.value(ROLE_BASE_ID.MONEY),
    chief: me.texts('chiefManNameLabel'),
    faults: me.faults(),
  }).toEqual({ ingots: 700, chief: ['锅铲侠'], faults: [] });
});

// The place in `costs` is the VIP level, and level n begins at 100 * n points. With 0 points the
// level is 0 and the price 300, and the note names level 2 as the first free one. With 100,000
// points the level is the highest, 1, at a price of 50; as no level is free, the note promises
// none.
test.each([
  [[300, 200, 0], 0, '创建费用消耗300元宝，vip2可免费创建公会', 'vip等级小于2级需要消耗300元宝创建公会,是否创建？'],
  [[300, 50], 100_000, '创建费用消耗50元宝', '需要消耗50元宝创建公会,是否创建？'],
])('founding costs what the operator tells for each VIP level: %j', async (costs, points, note, question) => {
  const me = await atTheList((player) => player.setValues({ [ROLE_BASE_ID.VIP]: points }));
  const levels = costs.map((createGuildCost, level) => [level, { vipExp: 100 * level, createGuildCost }]);
  // The prices have to be in place before the window opens, since its note is read right after.
  analysesConfig.analysesJson('vipInfos', Object.fromEntries(levels));
  await me.tap('创建公会');
  expect(me.texts()).toContain(note);
  await me.tap('创建');
  expect(me.texts()).toContain(question);
});

test('a founder whose answer is lost is led into his guild too', async () => {
  const me = await atTheList((player) => player.setValues({ [ROLE_BASE_ID.VIP]: 100_000 }));
  await me.tap('创建公会');
  me.line.lose('logic/guild/CreateGuild');
  await me.tap('创建');
  await me.until(() => me.screens().includes('GuildForm'), 10);
  // Time for anything late, such as a second toast or a second guild window, to show up before the
  // exact comparison.
  await me.wait(5);
  expect(me.screens()).toEqual(['GuildForm', 'CurrencyView']);
  expect({ toasts: me.toasts, faults: me.faults() }).toEqual({ toasts: ['创建公会成功'], faults: [] });
});

test('a founder who closes the window before the answer, and tries once more, founds one guild and reads it once', async () => {
  const me = await atTheList((player) => player.setValues({ [ROLE_BASE_ID.VIP]: 100_000 }));
  me.line.manner = 'usual';
  // The answer is slow enough for the player to close the window, open it again and tap once more
  // before it comes.
  me.line.slow(1.5);
  for (const time of [1, 2]) {
    await me.tap('创建公会');
    await me.wait(0.3);
    await me.tap('创建');
    // Only the first round closes the window; the second one waits in it for the guild.
    if (time === 1) await me.tap('cancelBtn');
  }
  await me.until(() => me.screens().includes('GuildForm'), 10);
  await me.wait(5);
  expect({ calls: me.line.calls('logic/guild/CreateGuild').length, toasts: me.toasts, faults: me.faults() }).toEqual({
    calls: 1,
    toasts: ['创建公会成功'],
    faults: [],
  });
});

test('a founder who taps once more before he hears of his guild founds one, and reads of no refusal', async () => {
  const me = await atTheList((player) => player.setValues({ [ROLE_BASE_ID.VIP]: 100_000 }));
  me.line.manner = 'usual';
  await me.tap('创建公会');
  const news = ['logic/notify/NotifyGuildData', 'logic/notify/NotifyUpdateGuildData'] as const;
  // Holds both messages back and keeps the functions that release them. Until then the client does
  // not hear from them that its guild exists.
  const tells = news.map((message) => me.line.delay(message));
  await me.tap('createBtn');
  await me.wait(0.6);
  // The second tap falls between the founding and the news of it. Sent to the server, it would be
  // refused, as the player already has a guild.
  await me.tap('createBtn');
  for (const tell of tells) tell();
  await me.until(() => me.screens().includes('GuildForm'), 10);
  expect({ calls: me.line.calls('logic/guild/CreateGuild').length, toasts: me.toasts, faults: me.faults() }).toEqual({
    calls: 1,
    toasts: ['创建公会成功'],
    faults: [],
  });
});

test('who joins a guild or has to leave it keeps no screen that belongs to the state before', async () => {
  const me = await atTheList();
  const { CRATE_GUILD_FORM, GUILD_SEARCH_GUILD_FORM, GUILD_FORM } = FormPath;
  await me.finish(formMgr.openFormPath(GUILD_SEARCH_GUILD_FORM, []));
  await me.finish(formMgr.openFormPath(CRATE_GUILD_FORM));
  const [guild] = guildsOf(me.player.world);
  // Changes the guild on the server without any tap, so the windows can only close because of what
  // the server tells the client.
  join(guild!, me.player);
  await me.wait();
  expect(me.screens()).toEqual([]);

  await me.finish(formMgr.openFormPath(GUILD_FORM));
  await me.finish(formMgr.openFormPath(FormPath.GUILD_BULLETIN_FORM));
  await me.finish(formMgr.openFormPath(FormPath.UPDATE_GUILD_NAME_FORM));
  await me.finish(formMgr.openFormPath(FormPath.GUILD_BUILD_LEVEL_UP_FORM, GUILD_BUILDING_ID.TASK));
  await me.finish(formMgr.openFormPath(FormPath.GUILD_MEMBER_AWARD_FORM));
  // Five windows that need a guild are open by now, and leaving has to close them together.
  part(guild!, me.player);
  await me.wait();
  expect(me.screens()).toEqual([]);
  // Without a guild the window does not open at all, and the caller gets null.
  expect(await me.finish(formMgr.openFormPath(GUILD_FORM))).toBeNull();
  expect(me.faults()).toEqual([]);
});

// The three refusals are a name of two letters, a name already in use, and 99 ingots where
// founding costs 100.
test.each([
  ['两字', 800, '公会名称不能为空或不能小于两个字符'],
  ['三更粥铺', 800, '这个公会名有人用了'],
  ['穷人灶', 99, '元宝'],
])('founding "%s" with %i ingots is refused, and costs nothing', async (name, ingots, complaint) => {
  const me = await atTheList((player) => player.setValues({ [ROLE_BASE_ID.MONEY]: ingots }));
  await me.tap('创建公会');
  await me.type('nameEditBox', name);
  await me.tap('创建');
  // The short name is refused before the question about the price is asked, so there is no box to
  // confirm in that case.
  if (name.length > 2) await confirm(me, COST_QUESTION);
  expect(me.toasts).toEqual([expect.stringContaining(complaint)]);
  expect({ guild: guildOf(me.player), ingots: me.player.value(ROLE_BASE_ID.MONEY) }).toEqual({
    guild: undefined,
    ingots,
  });
});
