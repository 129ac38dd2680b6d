/*
 * Tests the page of members: which actions each post offers, how the list and its selection follow
 * changes, and what double or misplaced taps may do. `holding` sets up a guild of five with the
 * player first, and `othersOf` names the other four in the same order, so that an index stands for
 * a known post. One test skips the window and calls the server, which has to keep the same rules
 * on its own.
 */
import { describe, expect, test } from 'vitest';
import { playerOf } from '../../../sandbox/logic/guild/folk';
import { join, part } from '../../../sandbox/logic/guild/membership';
import { guildOf, memberOf } from '../../../sandbox/logic/guild/state';
import { DAY, HOUR } from '../../../src/core/timeUtil';
import { guildServerData } from '../../../src/data/guildServerData';
import { GAME_CODE } from '../../../src/define';
import { tap } from '../../../src/engine/headless';
import type { GuildMemberItem } from '../../../src/form/guild/info/GuildMemberItem';
import { absenceText } from '../../../src/form/guild/rules';
import { logicClient } from '../../../src/net/LogicClient';
import { patiently } from '../../../src/net/patiently';
import { openAs, type Session } from '../../play/openAs';
import { ASSISTANT, CHIEF_MAN, ELDER, GUILD_INFO, holding, MEMBER, openGuildAt } from './fixture';
import { choose, column, confirm, memberButtons, rowOf } from './looking';

/** The names of the other members, in the order of `holding`. */
const othersOf = ({ player }: Session) =>
  guildOf(player)!
    .members.slice(1)
    .map(({ roleUin }) => playerOf(player.world, roleUin)!.role.roleName);

describe('members', () => {
  // Each list follows the order member, elder, assistant, chief. Where the player is the chief,
  // the fourth is an ordinary member instead, hence the same buttons as for the first.
  test.each([
    [CHIEF_MAN, ['提升职位 踢出公会', '提升职位 降低职位', '降低职位 转让会长', '提升职位 踢出公会']],
    [ASSISTANT, ['提升职位 踢出公会', '降低职位', '', '']],
    [ELDER, ['提升职位 踢出公会', '', '', '']],
    [MEMBER, ['', '', '', '']],
  ])('what post %i may do to the others', async (post, expected) => {
    const me = await openGuildAt(GUILD_INFO, 0, holding(post));
    // Nobody is selected yet, so there is nobody to act on.
    expect(memberButtons(me)).toEqual([]);
    const offered: string[] = [];
    for (const name of othersOf(me)) {
      await me.tap(name, me.find('panelNode'));
      // Cuts off the last button, the offer of friendship, which does not depend on the post.
      offered.push(memberButtons(me).slice(0, -1).join(' '));
    }
    expect(offered).toEqual(expected);
  });

  test('the server lets nobody act above his post, whatever the client sends', async () => {
    const me = await openAs('demo', holding(ELDER));
    // The empty first place skips the player himself, who heads the list.
    const [, member, elder, assistant] = guildOf(me.player)!.members.map(({ roleUin }) => roleUin);
    const calls = [
      logicClient.ApiExpelGuild(elder!),
      logicClient.ApiUpdateMemberPost(assistant!, MEMBER),
      logicClient.ApiUpdateMemberPost(member!, ASSISTANT),
      logicClient.ApiUpdateMemberPost(me.player.uin, ASSISTANT),
      logicClient.ApiTransferGuild(assistant!),
      logicClient.ApiUpdateGuildLimit(40, 0),
      logicClient.ApiUpdateGuildName('篡位成功'),
      logicClient.ApiDeleteGuild(),
    ];
    const replies = await me.finish(Promise.all(calls.map((call) => patiently<{ code: number }>(call))));
    const codes = replies.map((reply) => reply.isSucc && reply.res.code);
    // As a set, equal codes fall into one, so a single call that is let through or stays
    // unanswered adds a second value and fails the test.
    expect(new Set(codes)).toEqual(new Set([GAME_CODE.GUILD_INSUFFICIENT_PERMISSIONS]));
  });

  test('a failed call keeps the totals and their order', async () => {
    const me = await openGuildAt(GUILD_INFO, 0, holding(CHIEF_MAN));
    const { members } = guildOf(me.player)!;
    // `holding` gives the totals 0 to 4. With 50 for the second member they stand as 0, 50, 2, 3,
    // 4 on the server, so the sorted column can be told from the order of the members.
    memberOf(guildOf(me.player)!, members[1]!.roleUin)!.contributionTotal = 50;
    await choose(me, '成员');
    // The first visit has loaded the totals. Now the request is refused, and the column has to
    // stay as it was instead of emptying or falling back to another order.
    me.line.refuse('logic/guild/GetGuildMemberRankList');
    await choose(me, '成员');
    expect(column(me, 'contributionTotalLabel')).toEqual(['0', '2', '3', '4', '50']);
  });

  test('the list follows who comes and goes, and keeps its place and its selection', async () => {
    const me = await openGuildAt(GUILD_INFO, 0);
    const { world } = me.player;
    const guild = guildOf(me.player)!;
    const panel = me.find('panelNode').children[0]!.getComponent<GuildMemberItem>('GuildMemberItem')!;
    const list = panel.memberList;
    const names = () => list.arrItemGridDatas.map(({ roleName }) => roleName);
    const before = names();
    list.setPos(410);
    list.updateScroll();
    // Read after the scrolling has been worked out, as the position that must survive the changes
    // below.
    const { y } = list.content;
    await me.tap(before[9]!);

    const newcomer = playerOf(world, guild.applications[0]!.roleUin)!;
    join(guild, newcomer);
    // Takes out the second entry, above the visible rows, so everything after it moves up by one.
    // The chosen member goes from index 9 to 8.
    part(guild, playerOf(world, list.arrItemGridDatas[1]!.roleUin)!);
    await me.wait();
    expect(names()).toEqual([before[0], ...before.slice(2), newcomer.role.roleName]);
    // The rows on the screen must show the new names at these places, not just the data behind
    // them.
    expect(column(me, 'roleNameLabel')).toEqual(expect.arrayContaining(names().slice(6, 11)));
    expect({ scrolledTo: list.content.y, chosen: panel.guildMember!.roleName }).toEqual({
      scrolledTo: y,
      chosen: before[9],
    });
    // Exactly one row is marked, and it is the row of the chosen member, not the one that now
    // stands at his old index.
    expect(me.findAll('selectNode', list.node).map((mark) => me.texts(mark.parent!))).toEqual([rowOf(me, before[9]!)]);
  });

  test('a double tap promotes by one post', async () => {
    const me = await openGuildAt(GUILD_INFO, 0, holding(CHIEF_MAN));
    await me.tap(othersOf(me)[0]!, me.find('panelNode'));
    const button = me.find('upPostBtn');
    await me.tap(button);
    // A second click straight on the button that was found before, whatever the window has done to
    // it since. Sent as well, it would raise the member by another post.
    button.emit('click');
    await confirm(me, '提升职位成功');
    expect(me.line.calls('logic/guild/UpdateMemberPost')).toMatchObject([{ post: ELDER }]);
    expect(memberButtons(me)).toEqual(['提升职位', '降低职位', '添加好友']);
  });

  test.each([
    ['a member', 0, ['添加好友']],
    ['an elder', 1, ['添加好友', '降低职位']],
  ])('whoever taps at one place again, having acted on %s, throws nobody out', async (_, index, actions) => {
    const me = await openGuildAt(GUILD_INFO, 0, holding(CHIEF_MAN));
    await me.tap(othersOf(me)[index]!, me.find('panelNode'));
    for (const action of actions) {
      // Remembered before the tap, since the buttons change with the member's post or friendship
      // and another one may then stand at this place.
      const place = me.find(action).seenMiddle;
      await me.tap(action);
      await confirm(me, `${action}成功`);
      // Taps at the point, not at a button, like a finger that has not moved.
      tap(place);
      await me.wait();
    }
    expect(me.line.calls('logic/guild/ExpelGuild')).toEqual([]);
    // The button for throwing out is there, so the missing call is due to where the taps landed
    // and not to a lack of the button.
    expect(memberButtons(me)).toContain('踢出公会');
  });

  test("the guild's new name stands in the records of all members", async () => {
    const me = await openAs('demo', holding(CHIEF_MAN));
    await me.finish(logicClient.ApiUpdateGuildName('二人转灶台'));
    const names = guildServerData.getGuildMemberList().map(({ guildName }) => guildName);
    expect(names).toEqual(Array(5).fill('二人转灶台'));
  });

  test('a new friend is not offered again', async () => {
    const me = await openGuildAt(GUILD_INFO, 0, holding(MEMBER));
    await me.tap(othersOf(me)[0]!, me.find('panelNode'));
    await me.tap('添加好友');
    await confirm(me, '添加好友成功');
    // An ordinary member has no other action, so once the friendship is made no button is left.
    expect(memberButtons(me)).toEqual([]);
  });

  // The values lie at the borders: up to 300 s there is only a word, from 301 s a clock time, and
  // a full day still reads 24:00:00. Beyond that whole days count and the hours are dropped, so 3
  // days and 5 hours read as 3 days.
  test.each([
    [300, '离线'],
    [301, '00:05:01'],
    [DAY, '24:00:00'],
    [DAY + 1, '1天'],
    [3 * DAY + 5 * HOUR, '3天'],
  ])('away for %i s reads %s', (seconds, text) => expect(absenceText(seconds)).toBe(text));
});
