/** What friends are told of each other around a battle, and how each gets out of it. */
import { expect, test } from 'vitest';
import { formMgr } from '../../src/core/formMgr';
import { BATTLE_RESULT_TYPE, BATTLE_STATE, GAME_CODE, MAP_TYPE } from '../../src/define';
import { FormPath } from '../../src/define/client';
import { teamClient } from '../../src/net/TeamClient';
import { addVisitor, inTown, untilTeamIsReady } from '../town/fixture';
import { OtherTeams, type Ways } from './OtherTeams';

const MAP = 10102;

/** The captain of a friend without a client, who chooses his cards. */
async function beforeBattle(ways: Partial<Ways> = {}) {
  const { me, town } = await inTown();
  // The server itself takes the liberties here.
  Object.assign(me.line, { manner: 'usual', mood: 'before' });
  const server = new OtherTeams(me.player.world, ways);
  const friend = addVisitor(me.player, 900, {}, '朋友').player;
  await me.finish(formMgr.openFormPath(FormPath.TEAM_FORM, MAP_TYPE.BASE));
  await me.tap('创建队伍');
  await me.wait(1.1);
  server.addPuppet(friend, MAP, server.teamOf(me.player));
  await me.wait();
  await me.tap('开始战斗');
  await untilTeamIsReady(me, town);
  return { me, town, server, friend };
}

test.each<[string, Partial<Ways>]>([
  ['is told the end of the team alone', { farewell: 'deleted' }],
  ['hears of a loss', { leaverResult: BATTLE_RESULT_TYPE.EXCEPTION }],
  ['hears it by the reply alone', { tellsAsker: false }],
])('who leaves a battle with a friend, and %s, is back in the town at once', async (_what, ways) => {
  const { me, town } = await beforeBattle(ways);
  await me.tap('startBattleBtn');
  await me.until(() => town.battleBaseScene?.isPlaying);
  await me.tap('leaveBattleBtn');
  await me.tap('sureBtn');
  await me.wait(2);
  expect({ isInBattle: Boolean(town.battleBaseScene), screens: me.screens(), faults: me.faults() }).toEqual({
    isInBattle: false,
    screens: ['ChapterForm', 'TownForm'],
    faults: [],
  });
});

test('a captain who is back before his friend reads whom he waits for', async () => {
  const { me, town, server, friend } = await beforeBattle();
  await me.tap('startBattleBtn');
  await me.until(() => town.battleBaseScene?.isPlaying);
  server.puppets.delete(friend);
  town.battleBaseScene!.battle.setBattleStatus(BATTLE_STATE.SUCCESS);
  await me.until(() => me.findAll('endBattleBtn').length);
  await me.tap('endBattleBtn');
  await me.until(() => me.screens().includes('TeamForm') && !me.screens().includes('LoadingScene'));
  expect(me.texts()).toContain('等朋友打完回来…');
  me.line.refuse('team/battle/ChangeMap', GAME_CODE.TEAM_IS_GAME_PLAYING);
  await me.tap('下一关');
  expect(me.toasts).toEqual(['朋友还没打完，回来后才能换关卡']);

  server.puppets.add(friend);
  await me.finish(teamClient.ApiGetTeamDataList());
  await me.until(() => me.texts().includes('开始战斗'));
});
