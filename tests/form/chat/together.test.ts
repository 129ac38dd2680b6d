/*
 * Plays one long story with two clients, host and guest, whose players meet in the same sandbox
 * world. The guest accepts a guild invitation and both talk there; then come an ordinary team with
 * its own talk and a guild team that demands a key. Each step builds on the state left by the one
 * before, so the order cannot be changed. Invitations are answered through accept and
 * conversations are checked on both screens through talkOn, while the lobby of the host's world
 * tells who really is in the team.
 */
import { expect, test } from 'vitest';
import { GUILD_PROPS } from '../../../content/tables/guildWarProps';
import { inviteToGuild } from '../../../sandbox/logic/guild/joining';
import { lobbyOf } from '../../../sandbox/team/lobby';
import { MAP_TYPE } from '../../../src/define';
import { FormPath, GUILD_MENU_INDEX } from '../../../src/define/client';
import { twoPages } from '../../play/twoPages';
import { speak } from './fixture';

const [GUILD_TAB, TEAM_TAB] = [1, 2];
const GUILD_TEAM_PAGE = 3;

test("two clients talk in a guild and in a team, and follow each other's invitations", async () => {
  const pages = await twoPages(() => import('./ChatPage'));
  const [host, guest] = pages;
  // A function and not a value, because the host changes teams during the story and the lobby has
  // to be asked anew each time.
  const teamOfHost = () => lobbyOf(host.player.world).teamOf(host.player)!;

  async function accept(question: string): Promise<void> {
    await guest.until(() => guest.texts().some((text) => text.includes(question)));
    // The box needs a moment before it takes a tap as an answer. Afterwards both pages get time,
    // first the guest for his reply and then the host for the news. Whether the invitation was
    // really accepted is left to the caller, which also uses this for a refusal.
    await guest.wait(0.6);
    await guest.tap('sureBtn');
    await guest.wait(0.3);
    await host.wait();
  }

  async function talkOn(tab: number, lines: [string, string]): Promise<void> {
    // Both have the tab open before the first word is spoken.
    for (const me of pages) await me.openOnly(FormPath.CHAT_FORM, tab);
    for (const [i, me] of pages.entries()) await speak(me, lines[i]!);
    for (const me of pages) {
      await me.wait(0.2);
      // The comparison is exact: each page shows both lines and nothing from another conversation,
      // so the guild's talk must not turn up in the team's tab. Sorting makes the order of arrival
      // irrelevant, and the copy leaves the caller's list as it was.
      expect(
        me
          .findAll('talkLabel')
          .flatMap((node) => me.texts(node))
          .sort(),
      ).toEqual([...lines].sort());
    }
  }

  inviteToGuild(host.player, guest.player);
  await accept('小灶王 邀请您加入');
  await talkOn(GUILD_TAB, ['欢迎😀', '会长好']);

  await host.openOnly(FormPath.TEAM_FORM, MAP_TYPE.BASE);
  await host.tap('创建队伍');
  await host.until(() => host.texts().includes('离队'), 5);
  await host.tap('城里玩家');
  await host.tap('邀请');
  await accept('小灶王邀请你参加');
  expect(guest.screens()).toContain('TeamForm');
  for (const me of pages) expect(me.texts()).toEqual(expect.arrayContaining(['lv.40 小灶王', 'lv.11 锅铲侠']));
  await talkOn(TEAM_TAB, ['准备好了吗', '好了']);

  // The guest is still in the old team, and at first without a key.
  const key = Number(GUILD_PROPS.key.propID);
  // Takes as many keys as the guest owns, so the count is zero whatever the account started with.
  guest.player.takeProp(key, guest.player.propCount(key));
  await host.openOnly(FormPath.GUILD_FORM, GUILD_MENU_INDEX.GUILD_ACTIVITY, GUILD_TEAM_PAGE);
  await host.tap('createTeamBtn');
  await host.wait(0.6);
  await host.tap('inviteBtn');
  await accept('小灶王邀请你参加');
  // The refused guest stays outside, and the host's new team keeps its single member.
  expect({ toast: guest.toasts.at(-1), teamSize: teamOfHost().players.length }).toEqual({
    toast: '公会战斗钥匙不足',
    teamSize: 1,
  });
  // The host's team still stands after the refusal, so a second invitation to it is enough once
  // the guest has keys.
  guest.player.changeProps(new Map([[key, 5]]));
  await host.tap('inviteBtn');
  await accept('小灶王邀请你参加');
  expect(teamOfHost().players.map(({ uin }) => uin)).toEqual([host.player.uin, guest.player.uin]);
  for (const me of pages) expect(me.texts('teamListNode')).toContain('2/2');
  expect([host, guest].map((me) => me.findAll('startBattleBtn').length)).toEqual([1, 0]);

  // The key disappears after joining. It is checked again at the start, and the host, who alone
  // has the start button, is told that somebody in the team cannot go.
  guest.player.takeProp(key, guest.player.propCount(key));
  await host.tap('startBattleBtn');
  expect(host.texts()).toContain('队伍里有人还不能出战，看看入场券够不够 ');
  expect([host.faults(), guest.faults()]).toEqual([[], []]);
});
