/*
 * Runs two clients in one sandbox world through a whole team battle, then takes one of them out of
 * the guild. Both pages and the world's clock are moved on in small equal steps, so that what one
 * player does reaches the other in time.
 */
import { expect, test } from 'vitest';
import { join, part } from '../../../sandbox/logic/guild/membership';
import { pushWholeGuild } from '../../../sandbox/logic/guild/records';
import { guildOf } from '../../../sandbox/logic/guild/state';
import { FIRST_RESIDENT, settle } from '../../../sandbox/room/residents';
import { BATTLE_STATE } from '../../../src/define';
import type { TestClock } from '../../../src/engine/headless/clock';
import { twoPages } from '../../play/twoPages';

const STEP = 0.1;

test('two members fight a team battle that began with an invitation; who leaves the guild leaves the team', async () => {
  const pages = await twoPages(() => import('./TownPage'));
  const [king, cook] = pages;
  // The world goes first in each step, then both pages, so neither side runs ahead of the other by
  // more than one step.
  const play = async (seconds: number) => {
    for (let left = seconds; left > 0; left -= STEP) {
      await (king.player.world.clock as TestClock).play(STEP);
      for (const me of pages) await me.wait(STEP);
    }
  };
  // The condition has to hold for both pages at the same moment. After 30 played seconds it fails
  // with the faults, toasts and texts of each page, since a bare timeout wouldn't tell which one
  // was stuck.
  const untilBoth = async (isTrue: (me: typeof king) => unknown) => {
    for (let left = 30; !pages.every(isTrue); left -= STEP) {
      if (left < 0)
        throw new Error(pages.map((me) => `${me.faults()} ${me.toasts} ${me.texts().join(' | ')}`).join('\n'));
      await play(STEP);
    }
    await play(0.5);
  };
  const sees = (text: string) => (me: typeof king) =>
    me.texts().includes(text) && !me.screens().includes('LoadingScene');

  const guild = guildOf(king.player)!;
  const { world } = king.player;
  // A resident, who is invited first, has to leave the place in the team to the other player.
  settle(world);
  guild.members.push({ ...guild.members.at(-1)!, roleUin: FIRST_RESIDENT });
  // The member was written straight into the record, so the king's client has to be sent the guild
  // again to know of him.
  pushWholeGuild(king.player);
  join(guild, cook.player);
  await play(1);
  await king.openTeamPanel();
  await king.tap('创建队伍');
  await king.tap('inviteBtn');
  await play(0.5);
  expect(king.toasts).toEqual([expect.stringContaining('已发送邀请给'), '已发送邀请给锅铲侠']);
  expect(cook.texts()).toContain('小灶王邀请你参加双灶守夜组队');
  await cook.tap('sureBtn');
  await untilBoth(sees('2/2'));

  await king.tap('开始战斗');
  await untilBoth(sees('退出战斗'));
  for (const me of pages) await me.tap('startBattleBtn');
  await untilBoth(({ town }) => town.battleBaseScene!.isPlaying);
  // Each page runs its own battle scene, so the result has to be set in both.
  for (const { town } of pages) town.battleBaseScene!.battle.setBattleStatus(BATTLE_STATE.SUCCESS);
  await untilBoth((me) => me.findAll('endBattleBtn').length);
  await play(2);
  for (const me of pages) await me.tap('endBattleBtn');
  await untilBoth(sees('Lv.1 公会组队'));
  expect(pages.map((me) => me.texts('heldLabel'))).toEqual([['公会钥匙:19'], ['公会钥匙:9']]);

  // Only the guild is left here; that the team shrinks to 1/2 and the cook has none is what must
  // follow from it.
  part(guild, cook.player);
  await play(0.5);
  expect(king.texts('teamListNode')).toContain('1/2');
  expect(cook.screens()).not.toContain('GuildForm');
  expect(cook.ownTeam()).toBeNull();
  expect([...king.faults(), ...cook.faults()]).toEqual([]);
});
