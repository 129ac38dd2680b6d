/*
 * Plays the guild window in a simulated session and compares what it shows with the guild kept by
 * the sandbox and with the calls recorded on the line. A test may pass a function that prepares
 * the player before the window opens, then taps and types as he would. News from others is made by
 * changing the sandbox's guild in place and then pushing it; where the push is left out, the
 * client has to find the change by itself. Delays, refusals and losses are set on the line ahead
 * of the tap whose call they are meant for.
 */
import { describe, expect, test, vi } from 'vitest';
import { playerOf } from '../../../sandbox/logic/guild/folk';
import { part, tellGuildless } from '../../../sandbox/logic/guild/membership';
import { pushGuild, pushMember } from '../../../sandbox/logic/guild/records';
import { type Guild, guildOf, guildsOf, memberOf } from '../../../sandbox/logic/guild/state';
import type { Player } from '../../../sandbox/Player';
import { formMgr } from '../../../src/core/formMgr';
import { MathUtil } from '../../../src/core/mathUtil';
import { baseData } from '../../../src/data/baseData';
import { guildServerData } from '../../../src/data/guildServerData';
import { roleServerData } from '../../../src/data/roleServerData';
import { GAME_CODE, GAME_PROP_ID, type GUILD_POST, ROLE_BASE_ID } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import type { Button, Node } from '../../../src/engine';
import { device } from '../../../src/engine/headless';
import { http } from '../../../src/net/HttpUtil';
import type { ApiRoute } from '../../../src/protocols';
import type { Session } from '../../play/openAs';
import { addVisitor } from '../../town/fixture';
import { ASSISTANT, CHIEF_MAN, ELDER, GUILD_HELP, GUILD_INFO, holding, MEMBER, openGuildAt } from './fixture';
import { choose, column, confirm, dottedEntries, markedLimits, settingsButtons } from './looking';

/**
 * Answers in the order of the names given, so a result can be compared with a plain list. A node
 * without a Button makes the test throw instead of counting as disabled.
 */
const enabled = (me: Session, ...buttons: string[]) =>
  buttons.map((name) => me.find(name).getComponent<Button>('Button')!.interactable);

describe('the window', () => {
  test('shows only the last of several quick choices, and survives being closed meanwhile', async () => {
    const me = await openGuildAt(GUILD_INFO, 1);
    // The taps do not wait for one another, so a later choice arrives while an earlier one may
    // still be opening. Looking under slideMenuNode keeps the same words elsewhere in the window
    // from being tapped.
    await Promise.all(['成员', '聊天', '成员'].map((entry) => me.tap(entry, me.find('slideMenuNode'))));
    await me.wait(0.2);
    // Sorting puts false before true, so this tells only that one of three panels is active. The
    // text checked next tells which one it is.
    expect(
      me
        .find('panelNode')
        .children.map((panel) => panel.active)
        .sort(),
    ).toEqual([false, false, true]);
    expect(me.texts()).toContain('月贡献');

    // The reply is held until answer() is called. By then another entry has been chosen and the
    // window closed, so it reaches a window that is gone and must neither bring it back nor cause
    // a fault.
    const answer = me.line.delay('logic/guild/GetGuildMemberRankList');
    await choose(me, '成员');
    await Promise.all([choose(me, '事务'), me.tap('closeBtn')]);
    answer();
    await me.wait(0.5);
    expect(me.screens()).not.toContain('GuildForm');
    expect(me.faults()).toEqual([]);
  });

  test('uses guild coins that are in the bag already, and others as soon as they reach it', async () => {
    // A change to the bag, not a new total: 5 and then 12 add up to 17.
    const coins = (count: number) => new Map([[ROLE_BASE_ID.GUILD_COIN, count]]);
    let before = 0;
    const me = await openGuildAt(GUILD_INFO, 2, (player) => {
      // Read before the coins are added, for the balance is expected to grow from here.
      before = player.value(ROLE_BASE_ID.GUILD_COIN);
      player.changeProps(coins(5));
    });
    await me.wait(0.2);
    expect(me.texts('balanceLabel')).toEqual([String(before + 5)]);
    me.player.changeProps(coins(12));
    await me.wait(0.2);
    // What arrives together is used in one call: the 5 from before the opening, then the 12 that
    // came later. The balance follows, from before + 5 to before + 17.
    expect(me.line.calls('logic/prop/RequestUsePropData')).toMatchObject([{ useCount: 5 }, { useCount: 12 }]);
    expect(me.texts('balanceLabel')).toEqual([String(before + 17)]);
  });

  test('dots lead to what can be claimed, and go when it was', async () => {
    const me = await openGuildAt(GUILD_INFO, 1);
    // The award form that follows a claim is closed before the dots are read or the next button is
    // tapped.
    const claim = async (button: Node) => {
      await me.tap(button);
      await me.finish(formMgr.closeFormPath(FormPath.AWARD_TIP_FORM));
      await me.wait(0.6);
    };
    // The title lies two levels below the node that also holds its button. Searching from there
    // presses the button of that tier, not the first actionBtn in the list.
    const claimTier = (title: string) => claim(me.find('actionBtn', me.find(title).parent!.parent!));
    baseData.checkGuildRedDot();
    await choose(me, '活动');
    expect(dottedEntries(me)).toEqual(['福利', '活动', '任务']);
    await claim(me.find('领取'));
    // One claim clears both the task entry and the activity entry above it, while the dot at 福利
    // has a ground of its own and stays.
    expect(dottedEntries(me)).toEqual(['福利']);

    await me.finish(http.requestRecharge(6, 1));
    await choose(me, '福利', '公会充值');
    await claimTier('公会累计充值100元宝');
    // The 500 tier is still open, so 公会充值 keeps its dot after the first claim. It goes with the
    // second, and 福利 keeps its own until the personal tier is claimed too: an entry is dotted as
    // long as something below it can be claimed.
    expect(dottedEntries(me)).toEqual(['福利', '公会充值', '个人充值']);
    await claimTier('公会累计充值500元宝');
    expect(dottedEntries(me)).toEqual(['福利', '个人充值']);
    await choose(me, '个人充值');
    await claimTier('本月充值60元宝');
    expect({ dotted: dottedEntries(me), faults: me.faults() }).toEqual({ dotted: [], faults: [] });
  });

  test('shows what has changed while the player was cut off', async () => {
    const me = await openGuildAt(GUILD_INFO, 1, holding(MEMBER));
    me.line.cut(1);
    await me.wait();
    // No pushMember follows, so nothing announces the new post. The button to save conditions can
    // appear only if the client asks again once it is back on the line.
    memberOf(guildOf(me.player)!, me.player.uin)!.post = ASSISTANT;
    await me.until(() => settingsButtons(me).includes('保存条件'), 20);
  });

  test.each([
    'closes for a player who lost his guild while he was cut off',
    'closes for him too at a server that sends no guild to who has none',
  ])('%s', async (title) => {
    const me = await openGuildAt(GUILD_INFO, 1, holding(MEMBER));
    // Bound before the spy takes its place; otherwise the mock would call itself without end.
    const push = me.player.push.bind(me.player);
    // The title itself selects the case: only the second one contains "sends no", so rewording it
    // changes what is tested. For that case the guild message is swallowed and true returned,
    // while other routes still go through.
    const isUntold = (route: string) => title.includes('sends no') && route === 'logic/notify/NotifyGuildData';
    vi.spyOn(me.player, 'push').mockImplementation((route, message) => isUntold(route) || push(route, message));
    me.line.cut(1);
    await me.wait();
    // Done silently, like the change of post above. The test relies on the player being first in
    // the list, for it is he who has to lose the guild.
    guildOf(me.player)!.members.shift();
    await me.until(() => !me.screens().includes('GuildForm'), 20);
  });
});

describe('settings', () => {
  test('a second tap clears a limit, and one that is not offered is sent back as it is', async () => {
    const me = await openGuildAt(GUILD_INFO, 1, (player) => {
      Object.assign(guildOf(player)!, { guildLimitLevel: 45, guildLimitVipLevel: 3 });
    });
    // Level 45 is not among the choices offered, so nothing is marked for it. Saving must still
    // send 45 back, while the second tap on vip.3 turns 3 into 0.
    expect(markedLimits(me)).toEqual(['vip.3']);
    await me.tap('vip.3');
    await me.tap('保存条件');
    expect(me.line.calls('logic/guild/UpdateGuildLimit')).toMatchObject([{ roleLevel: 45, roleVipLevel: 0 }]);
  });

  test("another's change leaves unsaved work alone, until the post is lost", async () => {
    const me = await openGuildAt(GUILD_INFO, 1, holding(ASSISTANT));
    const guild = guildOf(me.player)!;
    // A function, since the same two things are read after each push.
    const settings = () => ({ bulletin: me.typed('bulletinEditBox'), limits: markedLimits(me) });
    await me.type('bulletinEditBox', '写到一半');
    await me.tap('lv.50');
    // The guild is the sandbox's own object, so this changes it there, and pushGuild then tells
    // the client.
    Object.assign(guild, { bulletin: '会长写的', guildLimitLevel: 70, guildLimitVipLevel: 7 });
    pushGuild(me.player.world, guild);
    await me.wait();
    // Only what he has touched is kept: his text and lv.50 stay, though the guild now says 70. He
    // has not touched the vip limit, so it follows the guild to 7.
    expect(settings()).toEqual({ bulletin: '写到一半', limits: ['lv.50', 'vip.7'] });

    // An elder may not save, so his drafts have no further use: the text and the level now show
    // what the guild has, and only the button to quit is left.
    memberOf(guild, me.player.uin)!.post = ELDER;
    pushMember(guild, me.player);
    await me.wait();
    expect(settings()).toEqual({ bulletin: '会长写的', limits: ['lv.70', 'vip.7'] });
    expect(settingsButtons(me)).toEqual(['退出公会']);
  });

  test('who is made chief on his way to quit does not dissolve the guild unasked', async () => {
    const me = await openGuildAt(GUILD_INFO, 1, holding(ASSISTANT));
    const guild = guildOf(me.player)!;
    // The record is changed before the push, so that record and message agree. The window is open
    // meanwhile, and its button to quit turns into the one that dissolves.
    memberOf(guild, me.player.uin)!.post = CHIEF_MAN;
    pushMember(guild, me.player);
    await me.wait();
    await me.tap('解散公会');
    // The tap alone may only raise the question. The guild has to be the same object still, and
    // goes once the question is confirmed.
    expect(guildOf(me.player)).toBe(guild);
    await confirm(me, '解散后不能恢复，5名成员都会失去公会。\n是否确定解散？');
    expect(guildOf(me.player)).toBeUndefined();
  });

  test('an elder can change nothing, but quit', async () => {
    const me = await openGuildAt(GUILD_INFO, 1, holding(ELDER));
    await me.tap('lv.40');
    // The tap on lv.40 is answered with a toast and leaves no mark, so the screen does not show a
    // limit that could not be saved.
    expect({ toasts: me.toasts, limits: markedLimits(me), buttons: settingsButtons(me) }).toEqual({
      toasts: ['会员没有权限更新'],
      limits: [],
      buttons: ['退出公会'],
    });
    await me.tap('退出公会');
    await confirm(me, '你是否确定要退出公会?');
    expect(me.screens()).not.toContain('GuildForm');
    expect(guildOf(me.player)).toBeUndefined();
  });
});

/**
 * What befalls the sandbox while a question is on the screen. It gets the guild and both players,
 * and a case uses those it needs.
 */
type Meanwhile = (guild: Guild, me: Player, other: Player) => void;

const dissolved: Meanwhile = (guild, me) => {
  // Taken out of the world's list before the player is told, so that he is guildless by then. The
  // guild has to be in the list: for one that is not, indexOf gives -1 and splice would remove the
  // last guild.
  guildsOf(me.world).splice(guildsOf(me.world).indexOf(guild), 1);
  tellGuildless(me);
};
/**
 * Returns the change instead of making it, because the table below is built before there is a
 * session or a player. Hence "me" and "other" are words here and are resolved when the question is
 * open.
 */
const promote =
  (who: 'me' | 'other', post: GUILD_POST): Meanwhile =>
  (guild, me, other) => {
    const player = who === 'me' ? me : other;
    memberOf(guild, player.uin)!.post = post;
    pushMember(guild, player);
  };

// The first two columns only fill the title. Each row takes away what its question rests on: the
// guild, the player's own post or membership, or the standing of the member who was to take over.
test.each<[asked: string, meanwhile: string, post: GUILD_POST, button: string, happens: Meanwhile]>([
  ['dissolve', 'the guild is gone', CHIEF_MAN, '解散公会', dissolved],
  ['dissolve', 'another leads it', CHIEF_MAN, '解散公会', promote('me', ASSISTANT)],
  ['quit', 'he is sent away', MEMBER, '退出公会', part],
  ['quit', 'he is made chief', ASSISTANT, '退出公会', promote('me', CHIEF_MAN)],
  ['hand it over', 'that member has left', CHIEF_MAN, '转让会长', (guild, _me, other) => part(guild, other)],
  ['hand it over', 'that member is demoted', CHIEF_MAN, '转让会长', promote('other', ELDER)],
])('whether to %s is no longer asked when %s', async (_asked, _meanwhile, post, button, happens) => {
  const me = await openGuildAt(GUILD_INFO, 1, holding(post));
  const guild = guildOf(me.player)!;
  // An assistant, as the rows about handing over need. Where the player himself holds that post
  // this may find him, which does not matter, for that row changes only "me".
  const other = playerOf(me.player.world, guild.members.find((member) => member.post === ASSISTANT)!.roleUin)!;
  // This question is about a certain member, so he is selected first, within the panel.
  if (button === '转让会长') {
    await choose(me, '成员');
    await me.tap(other.role.roleName, me.find('panelNode'));
  }
  // Counts the calls of all three deeds, not just the one asked about, and is read at the end,
  // after the question has gone.
  const sent = () =>
    ['DeleteGuild', 'QuitGuild', 'TransferGuild'].flatMap((name) => me.line.calls(`logic/guild/${name}` as ApiRoute));
  await me.tap(button);
  // The change must not come before the question is on the screen, or there would be nothing to
  // withdraw.
  await me.until(() => me.screens().includes('BaseTips'));
  happens(guild, me.player, other);
  await me.wait();
  expect(me.screens()).not.toContain('BaseTips');
  expect({ sent: sent(), faults: me.faults() }).toEqual({ sent: [], faults: [] });
});

describe('chat', () => {
  /** Lets another member come to the town, and returns the ids of both. */
  function meetMember(): number[] {
    const own = roleServerData.getRoomRoleData()!;
    const other = guildServerData.getGuildMemberList().find(({ roleUin }) => roleUin !== own.uin)!;
    // A copy of the player's own record with another uin: to the client, that member is now where
    // the player is.
    roleServerData.updateRoomRoleData({ ...own, uin: other.roleUin });
    // Sorted as text by default. The test sorts the sent ids in the same way, so the order in
    // which they were sent does not matter.
    return [own.uin, other.roleUin].sort();
  }

  test('a line goes to those who are in the town when it is sent', async () => {
    const me = await openGuildAt(GUILD_INFO, 3);
    const present = meetMember();
    await me.type('chatEditBox', '开饭了');
    await me.tap('发送');
    // The empty default only lets the unpacking pass when nothing was sent; the next line then
    // fails.
    const [{ messageData } = {}] = me.line.calls('comm/chat/SendChat');
    // One group is expected, holding both ids: the sender is among the receivers.
    expect(Object.values(messageData!.dictSendUin ?? {}).map((uins) => uins.sort())).toEqual([present]);
  });

  test.each([
    ['accepted', '来了'],
    ['refused', '开饭了来了'],
  ])('a line that was %s stays in the box; what is typed next makes it "%s"', async (fate, typed) => {
    const me = await openGuildAt(GUILD_INFO, 3);
    await me.type('chatEditBox', '开饭了');
    // Has to be set before the tap, for it applies to the call that the tap makes.
    if (fate === 'refused') me.line.refuse('comm/chat/SendChat');
    await me.tap('发送');
    expect(me.typed('chatEditBox')).toBe('开饭了');
    await me.tap('chatEditBox');
    // Typed straight into the entry that the tap has opened. After an accepted line it replaces
    // the old text and gives 来了; after a refused one it is added to it and gives 开饭了来了.
    device().textEntry!.type('来了');
    expect(me.typed('chatEditBox')).toBe(typed);
  });

  test('a refused line is told and not recorded; a double tap says a line once', async () => {
    const me = await openGuildAt(GUILD_INFO, 3);
    meetMember();
    await me.type('chatEditBox', '开饭了');
    me.line.refuse('comm/chat/SendChat');
    await me.tap('发送');
    expect({ toastCount: me.toasts.length, recorded: me.line.calls('logic/game/RecordChatData') }).toEqual({
      toastCount: 1,
      recorded: [],
    });
    await me.wait(0.6);
    // The refused line is still in the box, so it can be sent without typing it again.
    await me.tap('发送');
    await me.tapAgain('发送');
    // Leaving the chat and coming back shows that the line is there once after the panel is chosen
    // anew, too.
    await choose(me, '设置', '聊天');
    expect({ lines: me.findAll('开饭了', me.find('chatScrollView')).length, faults: me.faults() }).toEqual({
      lines: 1,
      faults: [],
    });
    // Counts from the start of the test: the refused try adds none, and the double tap adds one.
    expect(me.line.calls('logic/game/RecordChatData')).toHaveLength(1);
  });

  test('recruiting takes a loudspeaker', async () => {
    // The id is written in hexadecimal, while the bag is keyed by number.
    const loudspeaker = MathUtil.hex2int(GAME_PROP_ID.LOUDSPEAKER);
    const me = await openGuildAt(GUILD_INFO, 3, (player) => player.props.delete(loudspeaker));
    await me.tap('招募成员');
    // Without a loudspeaker this gives the first toast and sends nothing. The same button can be
    // tapped again once one has arrived, so the single call found below is that of the second try.
    await me.tap('发布');
    me.player.changeProps(new Map([[loudspeaker, 1]]));
    await me.wait();
    await me.tap('发布');
    expect(me.toasts).toEqual(['大喇叭不足', '发送成功']);
    expect(me.line.calls('comm/chat/SendChat')).toMatchObject([
      { messageData: { channel: 'hall', message: guildOf(me.player)!.bulletin } },
    ]);
  });
});

describe('affairs', () => {
  test('a double tap accepts one applicant; "all" goes on after a refusal', async () => {
    const me = await openGuildAt(GUILD_HELP, 1);
    const guild = guildOf(me.player)!;
    expect(column(me, 'roleNameLabel')).toHaveLength(12);
    // A second acceptance by the double tap would leave 11 applications instead of 12.
    await me.tap('同意');
    await me.tapAgain('同意');
    expect({ applications: guild.applications.length, rows: column(me, 'roleNameLabel').length }).toEqual({
      applications: 12,
      rows: 12,
    });

    // Meant for the first of the 12 that follow. After the notice the other 11 are let in, so one
    // application stays in the sandbox although the list on the screen is empty.
    me.line.refuse('logic/guild/DealWithGuildApply', GAME_CODE.GUILD_MEMBER_IS_FULL);
    await me.tap('一键同意');
    await confirm(me, '公会满员了');
    await me.until(() => column(me, 'roleNameLabel').length === 0, 100);
    expect(guild.applications).toHaveLength(1);
    // With no rows left there is nobody to act on, so both buttons are off.
    expect(enabled(me, 'agreeGuildApplyBtn', 'agreeAllApplyBtn')).toEqual([false, false]);

    // Choosing the entry again brings back the applicant who was refused for want of room, so that
    // there is one to turn down.
    await choose(me, '申请');
    // Taken after the 11 came in: turning down the last one must not add a member.
    const { length } = guild.members;
    await me.tap('一键拒绝');
    await me.wait(1);
    expect({ applications: guild.applications, members: guild.members.length, faults: me.faults() }).toEqual({
      applications: [],
      members: length,
      faults: [],
    });
  });

  test('while all are being accepted, nobody can be refused', async () => {
    const me = await openGuildAt(GUILD_HELP, 1);
    const guild = guildOf(me.player)!;
    const { length } = guild.members;
    // Holds the first acceptance open, so the tap to refuse all falls while the others are still
    // waiting.
    const answer = me.line.delay('logic/guild/DealWithGuildApply');
    await me.tap('一键同意');
    await me.tap('一键拒绝');
    answer();
    await me.wait(1);
    // That tap must not even raise a question, and all 12 come in afterwards.
    expect(me.texts()).not.toContain('确定');
    expect(guild.members).toHaveLength(length + 12);
  });

  test('the guildless are invited ten at a time, and those who came are no longer offered', async () => {
    const me = await openGuildAt(GUILD_HELP, 2);
    for (let i = 0; i < 12; i++) addVisitor(me.player, 900, {}, `路人${i}`);
    await me.wait();
    await choose(me, '邀请');
    // Ten of the twelve visitors are shown; the other two need a refresh.
    expect(column(me, 'roleNameLabel')).toHaveLength(10);
    await me.tap('一键邀请');
    await me.wait(3);
    expect(enabled(me, 'inviteJoinBtn', 'refreshBtn')).toEqual([false, true]);
    await me.tap('刷新');
    await me.tap('路人11');
    await me.tap('inviteJoinBtn');
    await me.tap('刷新');
    expect({ toasts: me.toasts, refreshWorks: enabled(me, 'refreshBtn') }).toEqual({
      toasts: ['邀请成功'],
      refreshWorks: [false],
    });
    await me.wait(3);
    await choose(me, '邀请');
    // Ten were invited together and 路人11 by hand, which leaves 路人10.
    expect(column(me, 'roleNameLabel')).toEqual(['路人10']);
  });

  test('whom a guild can invite, and what others read of him, follows its members, however old the town’s records are', async () => {
    const me = await openGuildAt(GUILD_HELP, 2);
    const { guildId, guildName } = guildServerData.getGuildData()!;
    const [joined, left, other] = ['新人', '故人', '邻人'].map((name) => addVisitor(me.player, 900, {}, name).uin);
    await me.wait();
    // Replaces only the guild in the town's record of someone, so that it can be made to
    // contradict the list of members.
    const record = (uin: number, guild: { guildId: number; guildName: string }) =>
      roleServerData.updateRoomRoleData({ ...roleServerData.getRoomRoleDataByUin(uin)!, ...guild });
    // Four contradictions: the player's own record has no guild, 故人 is recorded in this guild
    // without being a member, 邻人 belongs to another, and 新人 becomes a member while his record does
    // not say so.
    record(roleServerData.getCurrentUin(), { guildId: 0, guildName: '' });
    record(left!, { guildId, guildName });
    record(other!, { guildId: guildId + 1, guildName: '邻家' });
    guildServerData.updateGuildMember({ ...guildServerData.getGuildMemberList()[0]!, roleUin: joined! }, 1);
    await choose(me, '邀请');
    // 新人 is out because he is a member, 邻人 because he has another guild. 故人 is offered, for the
    // list of members outweighs his record.
    expect(column(me, 'roleNameLabel')).toEqual(['故人']);
    const guildsRead: string[] = [];
    for (const uin of [joined, left]) {
      await me.finish(formMgr.openFormPath(FormPath.ROLE_INFO_FORM, uin!));
      guildsRead.push(...me.texts('roleGuildNameLabel'));
      formMgr.closeFormPath(FormPath.ROLE_INFO_FORM);
    }
    expect(guildsRead).toEqual([`公会名:${guildName}`, '暂无公会']);
  });

  test('the log is turned by hundreds, and keeps its page', async () => {
    const me = await openGuildAt(GUILD_HELP, 2);
    expect(enabled(me, 'previousBtn', 'nextBtn')).toEqual([false, true]);
    // Four taps lead from page 1 to page 5; the fifth finds no further page and asks for nothing.
    for (let turn = 0; turn < 5; turn++) await me.tap('下一页');
    expect({ page: me.texts('pageLabel'), buttonsWork: enabled(me, 'previousBtn', 'nextBtn') }).toEqual({
      page: ['5 / 5'],
      buttonsWork: [true, false],
    });
    await me.tap('上一页');
    await choose(me, '帮助', '日志');
    // The opening, four turns, one turn back and the return to the log make seven calls. The last
    // page ends at 434, the length of the log, and the repeated 300-400 shows that the page was
    // kept.
    const pages = me.line.calls('logic/guild/GetGuildLogList').map(({ start, stop }) => `${start}-${stop}`);
    expect(pages).toEqual(['0-100', '100-200', '200-300', '300-400', '400-434', '300-400', '300-400']);
    const [words] = column(me, 'logLabel');
    // Page 4 starts at entry 300. The entry has something before its words, parted from them by
    // two spaces, hence endsWith.
    expect(guildOf(me.player)!.log[300]!.endsWith(`  ${words}`)).toBe(true);
  });

  test('the log stays at its page when the next one is lost, and can be turned again', async () => {
    const me = await openGuildAt(GUILD_HELP, 2);
    for (const page of ['1 / 5', '2 / 5', '3 / 5', '4 / 5', '5 / 5']) {
      expect(me.texts('pageLabel')).toEqual([page]);
      // The turn fails and a question comes up. Declining it must leave the page as it was, and
      // the next tap turns it, which the top of the loop checks.
      me.line.lose('logic/guild/GetGuildLogList', 2);
      await me.tap('下一页');
      // The last page has no next one to lose, so no question would come and the wait for it would
      // be in vain.
      if (page === '5 / 5') break;
      await me.until(() => me.texts().includes('没能取到最新内容，要再试一次吗？'));
      await me.tap('取消');
      await me.tap('下一页');
    }
  });
});
