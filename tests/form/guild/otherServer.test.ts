/*
 * Runs the guild windows against `OtherServer`, which may tell the client less, later or by other
 * ways than the sandbox's own guild logic. `arrive` logs "demo2" in with that server; `takeIn`
 * then puts him into a guild, his own post first and those of the neighbours after it. Tests
 * change the server's records directly, without a message, and check that the windows still find
 * out. Others check that a change known only from a reply is kept.
 */
import { expect, test } from 'vitest';
import { formMgr } from '../../../src/core/formMgr';
import { guildServerData } from '../../../src/data/guildServerData';
import { GAME_CODE, GUILD_BUILDING_ID, ROLE_BASE_ID } from '../../../src/define';
import { FormPath, GUILD_ACTIVITY_TAB, GUILD_MENU_INDEX } from '../../../src/define/client';
import { UNHEARD } from '../../../src/dialog/request';
import { meetPlayers } from '../../../src/gallery/meetPlayers';
import { openAs, type Session } from '../../play/openAs';
import { addVisitor } from '../../town/fixture';
import { CHIEF_MAN, ELDER, GUILD_HELP, GUILD_INFO, MEMBER } from './fixture';
import { choose, column, confirm, markedLimits, memberButtons, settingsButtons } from './looking';
import { type Freedoms, OtherServer } from './otherServer';

const SETTINGS = 1;
const SHOP = 2;
const [INVITATIONS, APPLICATIONS] = [0, 1];

/**
 * The server is built around the player inside the callback of `openAs`, so it is in place when
 * the session is handed over. The VIP points spare the tests the question about the price of
 * founding.
 */
async function arrive(freedoms?: Freedoms) {
  let server!: OtherServer;
  const me = await openAs('demo2', (player) => {
    player.setValues({ [ROLE_BASE_ID.VIP]: 100_000 });
    server = new OtherServer(player, freedoms);
  });
  // This server has manners of its own.
  me.line.manner = 'usual';
  return { me, server };
}

const openGuild = (me: Session, menu = GUILD_INFO, sub = SETTINGS) =>
  me.finish(formMgr.openFormPath(FormPath.GUILD_FORM, menu, sub));

/**
 * Stops right after the tap, without waiting for the guild, so that the caller can watch how the
 * news arrives.
 */
async function found(me: Session): Promise<void> {
  await me.finish(formMgr.openFormPath(FormPath.GUILD_RANK_FORM));
  await me.tap('创建公会');
  await me.tap('创建');
}

// The founder hears of his guild in the reply or in a message. In the last case the lists come
// only once, so the page of buildings is left out of the check.
test.each<Freedoms>([
  { founderLearnsFrom: 'reply' },
  { founderLearnsFrom: 'message' },
  { founderLearnsFrom: 'message', sendsListsOnce: true },
])('a founder leads his guild at once, and finds the rest of it soon (%o)', async (freedoms) => {
  const { me } = await arrive(freedoms);
  await found(me);
  await me.until(() => me.screens().includes('GuildForm'), 10);
  expect({ toasts: me.toasts, buttons: settingsButtons(me) }).toEqual({
    toasts: ['创建公会成功'],
    buttons: ['保存条件', '更新公告', '修改公会名', '解散公会'],
  });
  await choose(me, '成员');
  await me.wait(5);
  // The founder must be listed once, as the chief, and still be so after the wait.
  expect(column(me, 'guildPostLabel')).toEqual(['公会长']);
  if (!freedoms.sendsListsOnce) await choose(me, '建筑');
  if (!freedoms.sendsListsOnce) expect(me.texts('panelNode')).toContain('lv.1');
  expect(me.faults()).toEqual([]);
});

test('a founder whom his server tells late of the guild is led there then', async () => {
  const { me } = await arrive({ founderLearnsFrom: 'message', sendsListsOnce: true });
  // Keeps the news of the guild back well past the founding, and releases it by hand. Only then
  // can the client lead the founder to his guild.
  const tell = me.line.delay('logic/notify/NotifyUpdateGuildData');
  await found(me);
  await me.wait(10);
  tell();
  await me.until(() => me.screens().includes('GuildForm'), 5);
  // Only the last toast is compared, since others may have come during the long wait.
  expect(me.toasts.at(-1)).toBe('创建公会成功');
});

test.each([
  ['buildings', GUILD_MENU_INDEX.GUILD_BUILDING, GUILD_BUILDING_ID.TEAM, 'lv.1'],
  ['boss', GUILD_MENU_INDEX.GUILD_ACTIVITY, GUILD_ACTIVITY_TAB.BOSS, 'Lv.1 公会战场'],
  ['expedition', GUILD_MENU_INDEX.GUILD_ACTIVITY, GUILD_ACTIVITY_TAB.EXPEDITION, 'Lv.1 公会远征'],
])('who is taken into a guild finds it whole, and the page with its %s fills', async (_page, menu, sub, level) => {
  const { me, server } = await arrive();
  // The player is the elder, the first neighbour the chief and the second an ordinary member. This
  // is why the second one can be promoted and thrown out below.
  server.takeIn(ELDER, CHIEF_MAN, MEMBER);
  await me.wait();
  await openGuild(me, menu, sub);
  await me.until(() => me.texts('panelNode').includes(level), 5);
  await choose(me, '公会', '成员');
  // Sorted, so that the check covers who is there and not the order of the list.
  expect(column(me, 'guildPostLabel').sort()).toEqual(['公会长', '成员', '长老']);
  await me.tap('邻居2', me.find('panelNode'));
  expect(memberButtons(me)).toEqual(['提升职位', '踢出公会', '添加好友']);
  // The exact count guards against loading the player's whole data again for each piece of news.
  expect({ reloads: me.line.calls('logic/role/LoadRoleGameData').length, faults: me.faults() }).toEqual({
    reloads: 2,
    faults: [],
  });
});

test.each([
  ['the ranking', GUILD_MENU_INDEX.GUILD_WELFARE, 1],
  ['the list of members', GUILD_INFO, 0],
])('%s knows what was donated since the login, also when no message has told it', async (_name, menu, sub) => {
  const { me, server } = await arrive();
  server.takeIn(MEMBER, CHIEF_MAN);
  // Lets everything that follows the joining arrive first, so that none of it can bring the
  // donation along.
  await me.wait(5);
  // Written into the server's record without a message, so the page has to ask anew when it opens
  // to show 300.
  server.members[0]!.monthContribute = 300;
  await openGuild(me, menu, sub);
  expect(column(me, 'monthContributeLabel').sort()).toEqual(['0', '300']);
});

test('goods for which other members have raised the guild are sold, also when no message has told it', async () => {
  const { me, server } = await arrive();
  server.takeIn(MEMBER, CHIEF_MAN);
  await me.wait(5);
  // The client still knows the old contribution. Judging by that, it would answer the tap with the
  // condition for buying instead of the purchase window.
  server.guild!.contribution = 100_000_000;
  await openGuild(me, GUILD_INFO, SHOP);
  await me.tap(me.find('buyBtn', me.find('转职凭证').parent!));
  expect({ screens: me.screens(), texts: me.texts() }).toMatchObject({
    screens: expect.arrayContaining(['BuyTipForm']),
    texts: expect.not.arrayContaining([expect.stringContaining('才能购买')]),
  });
});

// In the first case the application is gone from the server too; in the second it still stands
// there, but can never be accepted. Both have to leave the client's list.
test.each([
  ['that another leader has answered', GAME_CODE.GUILD_APPLY_NOT_EXIST, false],
  ['of a player who has a guild by now', GAME_CODE.GUILD_HAS_ALREADY_GUILD, true],
])('an application %s leaves the list at the first tap', async (_name, refusal, isStillListed) => {
  const { me, server } = await arrive();
  server.takeIn(CHIEF_MAN, MEMBER);
  const applicant = { roleLevel: 12, vipLevel: 0, sirdarId: 2, applyTime: me.player.world.now() };
  const [answered, open] = [31008, 31009].map((roleUin) => ({ ...applicant, roleUin, roleName: `来客${roleUin}` }));
  server.applications = [answered!, open!];
  await me.wait(5);
  await openGuild(me, GUILD_HELP, APPLICATIONS);
  // Done after the page has loaded, so the client still shows both applicants while the server
  // knows only one.
  if (!isStillListed) server.applications = [open!];
  me.line.refuse('logic/guild/DealWithGuildApply', refusal);
  await me.tap('同意');
  await me.tap('sureBtn');
  expect(column(me, 'roleNameLabel')).toEqual(['来客31009']);
  // The refusal concerned one applicant only; the other one can still be accepted, which empties
  // the list.
  await me.tap('同意');
  expect({ toasts: me.toasts, left: column(me, 'roleNameLabel') }).toEqual({ toasts: ['加入公会成功'], left: [] });
});

test('who was accepted just now is not offered for invitation, though the members are not told yet', async () => {
  const { me, server } = await arrive();
  server.takeIn(CHIEF_MAN, MEMBER);
  await me.finish(meetPlayers());
  const { uin: roleUin } = addVisitor(me.player, 900, {}, '新来的');
  const look = { roleName: '新来的', roleLevel: 12, vipLevel: 0, sirdarId: 2 };
  server.applications = [{ roleUin, ...look, applyTime: me.player.world.now() }];
  await me.wait(5);
  await openGuild(me, GUILD_HELP, INVITATIONS);
  expect(column(me, 'roleNameLabel')).toEqual(['新来的']);
  await choose(me, '申请');
  await me.tap('同意');
  await choose(me, '邀请');
  // The acceptance is known from the reply alone at this point, as the members have not heard of
  // it. The page has to leave him out on that ground.
  expect(column(me, 'roleNameLabel')).toEqual([]);

  await me.wait(3);
  await choose(me, '公会', '成员');
  await me.tap('新来的', me.find('panelNode'));
  await me.tap('踢出公会');
  await confirm(me, '是否将新来的踢出公会？');
  await confirm(me, '踢出公会成功');
  // Once he is thrown out he has to be offered again, so the note of his acceptance must not
  // outlive his membership.
  await choose(me, '事务', '邀请');
  expect(column(me, 'roleNameLabel')).toEqual(['新来的']);
});

test('what a leader changes stays changed, although only the reply tells him that it has worked', async () => {
  const { me, server } = await arrive();
  server.takeIn(CHIEF_MAN, ELDER, MEMBER);
  server.applications = [
    { roleUin: 31009, roleName: '新来的', roleLevel: 12, vipLevel: 0, sirdarId: 2, applyTime: me.player.world.now() },
  ];
  await me.wait(5);
  await openGuild(me);
  await me.tap('lv.50');
  await me.tap('保存条件');
  await confirm(me, '更新成功');
  // Leaving the page and coming back builds it from the client's records, which shows whether the
  // saved level has got there.
  await choose(me, '成员');
  await choose(me, '设置');
  expect(markedLimits(me)).toEqual(['lv.50']);
  await me.tap('vip.3');
  await me.tap('保存条件');
  await confirm(me, '更新成功');
  // The second save changed the VIP limit only, but the level of 50 from the first one must still
  // stand.
  expect(server.guild).toMatchObject({ guildLimitLevel: 50, guildLimitVipLevel: 3 });

  await choose(me, '成员');
  await me.tap('邻居2', me.find('panelNode'));
  await me.tap('踢出公会');
  await confirm(me, '是否将邻居2踢出公会？');
  await confirm(me, '踢出公会成功');
  expect(column(me, 'roleNameLabel')).not.toContain('邻居2');
  await me.tap('邻居1', me.find('panelNode'));
  await me.tap('提升职位');
  await confirm(me, '提升职位成功');
  // The elder is an assistant now: he can no longer be promoted, but the guild can be handed over
  // to him.
  expect(memberButtons(me)).toEqual(['降低职位', '转让会长', '添加好友']);

  await openGuild(me, GUILD_HELP, APPLICATIONS);
  await choose(me, '事务', '申请');
  await me.tap('同意');
  await choose(me, '公会', '成员');
  await me.wait(3);
  expect(column(me, 'roleNameLabel')).toContain('新来的');
  await choose(me, '设置');
  // Three members, one thrown out and one accepted, make three again.
  expect(me.texts('memberCountLabel')).toEqual(['3']);

  await choose(me, '成员');
  await me.tap('邻居1', me.find('panelNode'));
  await me.tap('转让会长');
  await confirm(me, '转让后你不再是会长，是否将会长转让给邻居1？');
  await confirm(me, '移交公会成功');
  await openGuild(me);
  // The former chief keeps only the button for leaving, and the window names the new chief,
  // although he learns of the change from his own reply.
  expect({ chief: me.texts('chiefManNameLabel'), buttons: settingsButtons(me) }).toEqual({
    chief: ['邻居1'],
    buttons: ['退出公会'],
  });
  await me.tap('退出公会');
  await confirm(me, '你是否确定要退出公会?');
  // Leaving closes the windows and empties the client's record of the guild.
  expect({ screens: me.screens(), guild: guildServerData.getGuildData(), faults: me.faults() }).toEqual({
    screens: [],
    guild: null,
    faults: [],
  });
});

// The answer to the founding is lost in both cases, though the guild exists. In the first, the
// client's next question is answered and it finds the guild. In the second, its questions fail
// too, so it first has to admit that it has heard nothing.
test.each([
  ['at once', 'answered', ['创建公会成功']],
  ['once the server answers', 'refused', [UNHEARD, '创建公会成功']],
] as const)('a guild whose founding went unanswered is found %s', async (_when, fate, toasts) => {
  const { me } = await arrive({ founderLearnsFrom: 'reply' });
  await me.finish(formMgr.openFormPath(FormPath.CRATE_GUILD_FORM));
  me.line.lose('logic/guild/CreateGuild');
  await me.tap('创建');
  me.line.fate = fate;
  // Waits for the first toast of either kind before the server answers again, so that the second
  // case really gets to its complaint.
  await me.until(() => me.toasts.length, 20);
  me.line.fate = 'answered';
  await me.until(() => me.screens().includes('GuildForm'), 20);
  expect({ name: me.texts('guildNameLabel'), toasts: me.toasts }).toEqual({ name: ['桐木社'], toasts });
});
