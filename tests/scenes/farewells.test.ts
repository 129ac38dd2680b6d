/** What friends are told of each other around a battle, and how each gets out of it. */
import { expect, test } from 'vitest';
import { formMgr } from '../../src/core/formMgr';
import { BATTLE_RESULT_TYPE, BATTLE_STATE, GAME_CODE, MAP_TYPE, MATCH_STATUS, MATCH_TYPE } from '../../src/define';
import { FormPath } from '../../src/define/client';
import { matchRecord } from '../../src/form/team/queue';
import { teamClient } from '../../src/net/TeamClient';
import type { Session } from '../play/openAs';
import { addVisitor, inTown, untilTeamIsReady } from '../town/fixture';
import { OtherTeams, type Ways } from './OtherTeams';

const MAP = 10102;

/** The captain of a friend without a client. */
async function inLobby(ways: Partial<Ways> = {}) {
  const { me, town } = await inTown();
  // The server itself takes the liberties here.
  Object.assign(me.line, { manner: 'usual', mood: 'before' });
  const server = new OtherTeams(me.player.world, ways);
  const friend = addVisitor(me.player, 900, {}, '朋友').player;
  await me.finish(formMgr.openFormPath(FormPath.TEAM_FORM, MAP_TYPE.BASE));
  await me.tap('创建队伍');
  await me.wait(1.1);
  // The friend is put into the captain's own team, which exists only once the button has been
  // tapped and answered. Before that, `teamOf` would have no team to give.
  server.addPuppet(friend, MAP, server.teamOf(me.player));
  await me.wait();
  return { me, town, server, friend };
}

/** The same, while he chooses his cards. */
async function beforeBattle(ways: Partial<Ways> = {}) {
  const lobby = await inLobby(ways);
  await lobby.me.tap('开始战斗');
  // The start button of the battle is of use only when the whole team is ready, so callers can tap
  // it right after this.
  await untilTeamIsReady(lobby.me, lobby.town);
  return lobby;
}

/** The same, after a won battle from which his friend has not come back yet. */
async function backAlone() {
  const lobby = await beforeBattle();
  const { me, town, server, friend } = lobby;
  await me.tap('startBattleBtn');
  await me.until(() => town.battleBaseScene?.isPlaying);
  // The friend is taken out only when the battle is running, since its start waits for him. From
  // here on nobody answers for him, and so he does not return to the team by himself.
  server.puppets.delete(friend);
  town.battleBaseScene!.battle.setBattleStatus(BATTLE_STATE.SUCCESS);
  await me.until(() => me.findAll('endBattleBtn').length);
  await me.tap('endBattleBtn');
  // The way back to the lobby may still be under way here, which is why callers wait for it
  // themselves.
  return lobby;
}

/**
 * Gives back a function, as `until` wants a condition that it can ask again and again. The team
 * form may already be there beneath the loading screen, so both are checked.
 */
const inLobbyAgain = (me: Session) => () => me.screens().includes('TeamForm') && !me.screens().includes('LoadingScene');

test('who leaves a battle with a friend, and is told the end of the team alone, is back in the town at once', async () => {
  const { me, town } = await beforeBattle({ farewell: 'deleted' });
  await me.tap('startBattleBtn');
  await me.until(() => town.battleBaseScene?.isPlaying);
  await me.tap('leaveBattleBtn');
  await me.wait(2);
  // One comparison for all three, so that a failure shows the screens and faults along with the
  // state of the battle.
  expect({ isInBattle: Boolean(town.battleBaseScene), screens: me.screens(), faults: me.faults() }).toEqual({
    isInBattle: false,
    screens: ['ChapterForm', 'TownForm'],
    faults: [],
  });
});

test('a captain who is back before his friend can set out again when both are there', async () => {
  const { me, server, friend } = await backAlone();
  await me.until(inLobbyAgain(me));
  // Checked before the friend returns. Otherwise a button that was there all along would pass the
  // test as well.
  expect(me.texts()).not.toContain('开始战斗');
  server.puppets.add(friend);
  // The client asks for the teams anew and learns in this way that the friend is back.
  await me.finish(teamClient.ApiGetTeamDataList());
  await me.until(() => me.texts().includes('开始战斗'));
});

test('a captain who is back can set out again when his friend does not come back to the team', async () => {
  const { me, server, friend } = await backAlone();
  await me.until(inLobbyAgain(me));
  server.leave(friend, BATTLE_RESULT_TYPE.NONE);
  await me.until(() => me.texts().includes('开始战斗'), 10);
  expect(me.faults()).toEqual([]);
});

test('who is sent away while he reads what he has won can read on, and then comes to the chapter', async () => {
  const { me, town, server } = await beforeBattle();
  await me.tap('startBattleBtn');
  await me.until(() => town.battleBaseScene?.isPlaying);
  town.battleBaseScene!.battle.setBattleStatus(BATTLE_STATE.SUCCESS);
  await me.until(() => me.findAll('endBattleBtn').length);
  // It is the player himself who is taken out of the team here, while the result is still open in
  // front of him.
  server.leave(me.player, BATTLE_RESULT_TYPE.NONE);
  await me.wait(2);
  expect(me.screens()).toContain('BattleGameOverForm');
  await me.tap('endBattleBtn');
  await me.until(() => me.screens().includes('ChapterForm') && !town.battleBaseScene);
});

test('whom a queue has put into a team of four while he was away can found a team of friends', async () => {
  const { me } = await inTown();
  Object.assign(me.line, { manner: 'usual', mood: 'before' });
  const server = new OtherTeams(me.player.world);
  const others = [900, 901, 902].map((uin) => addVisitor(me.player, uin, {}, `食客${uin}`).player);
  // The player queues as the last of four, so his entry completes the team. The server is spoken
  // to directly, and his client has not asked for any of this.
  for (const player of [...others, me.player]) server.wait(player, MATCH_TYPE.FOUR_PASS, MAP);
  await me.wait(1);
  // Makes sure that the old team really exists, for without it the founding below would prove
  // nothing.
  expect(server.teamOf(me.player)?.matchType).toBe(MATCH_TYPE.FOUR_PASS);
  await me.finish(formMgr.openFormPath(FormPath.TEAM_FORM, MAP_TYPE.BASE));
  await me.tap('创建队伍');
  await me.wait(2);
  expect(server.teamOf(me.player)).toMatchObject({ matchType: MATCH_TYPE.NONE, players: [me.player] });
});

test('whom a queue has found a match while his line was down can queue again, though it is vague about his old place', async () => {
  const { me } = await inTown();
  Object.assign(me.line, { manner: 'usual', mood: 'before' });
  const server = new OtherTeams(me.player.world, { noticesLoss: false });
  await me.finish(formMgr.openFormPath(FormPath.SINGLE_MATCH_FORM));
  const queueUp = () => me.finish(teamClient.ApiEnterTeamMatch(MATCH_TYPE.SINGLE_MATCH, matchRecord(MAP)));
  await queueUp();
  me.line.cut(3);
  // The opponent queues while the line is cut for 3 seconds, so the match is found without the
  // player hearing of it. The wait of 5 seconds then outlasts the cut by 2.
  server.wait(addVisitor(me.player, 900, {}, '对手').player, MATCH_TYPE.SINGLE_MATCH, MAP);
  await me.wait(5);
  // The server does not confirm that the old place in the queue is given up. The second attempt to
  // queue has to succeed in spite of this answer.
  me.line.refuse('team/match/CancelTeamMatch', GAME_CODE.FAILED);
  await me.finish(teamClient.connServer());
  expect(await queueUp()).toMatchObject({ res: { code: GAME_CODE.SUCCESS } });
});

test('who has queued up on another device waits only for the match that he enters here', async () => {
  const { me } = await inTown();
  Object.assign(me.line, { manner: 'usual', mood: 'before' });
  const server = new OtherTeams(me.player.world);
  server.wait(me.player, MATCH_TYPE.FOUR_PASS, MAP);
  await me.finish(formMgr.openFormPath(FormPath.SINGLE_MATCH_FORM));
  await me.tap('开始匹配');
  await me.wait();
  const reply = await me.finish(teamClient.ApiGetTeamMatchStatus(MATCH_TYPE.SINGLE_MATCH));
  expect(reply).toMatchObject({ res: { matchStatus: MATCH_STATUS.IDLE } });
});

test('whose friend leaves is told so, in battle and before it', async () => {
  const { me, town, server, friend } = await beforeBattle();
  await me.tap('startBattleBtn');
  await me.until(() => town.battleBaseScene?.isPlaying);
  server.leave(friend, BATTLE_RESULT_TYPE.NONE);
  await me.wait(1);
  expect({ toasts: me.toasts, isPlaying: town.battleBaseScene?.isPlaying }).toEqual({
    toasts: ['朋友离开了队伍'],
    isPlaying: true,
  });
  expect(me.texts('teamGridNode')).toEqual([]);
  // The battle goes on, but the figure of the friend who left must be dead in it.
  expect(town.battleBaseScene!.battle.getBattlePlayerModel(friend.uin)?.isDie()).toBe(true);
});

test('who waits for a friend alone plays without him once he has left', async () => {
  const { me, town, server, friend } = await beforeBattle();
  // Taken out before the start, so the battle has to wait for him, and only his leaving lets it
  // begin.
  server.puppets.delete(friend);
  await me.tap('startBattleBtn');
  await me.wait(1);
  server.leave(friend, BATTLE_RESULT_TYPE.EXCEPTION);
  await me.until(() => town.battleBaseScene?.isPlaying, 10);
  expect(me.faults()).toEqual([]);
});

test('who sends a friend away is not told that he has left, but of his next leave', async () => {
  const { me, server, friend } = await inLobby();
  await me.tap('请离');
  await me.wait(1);
  expect({ toasts: me.toasts, isAlone: !me.texts().includes('请离') }).toEqual({ toasts: [], isAlone: true });
  // The same friend joins the same team once more. If the silence about him were kept for longer
  // than the one time he was sent away, his next leave would go unnoticed.
  server.addPuppet(friend, MAP, server.teamOf(me.player));
  await me.wait();
  server.leave(friend, BATTLE_RESULT_TYPE.NONE);
  await me.wait(1);
  expect(me.toasts).toEqual(['朋友离开了队伍']);
});

test.each([
  ['认输了', BATTLE_RESULT_TYPE.OUR_ESCAPE],
  ['离开了比赛', BATTLE_RESULT_TYPE.EXCEPTION],
])('who wins a match since his opponent %s is told so at once', async (how, result) => {
  const { me, town } = await inTown();
  Object.assign(me.line, { manner: 'usual', mood: 'before' });
  const server = new OtherTeams(me.player.world);
  const opponent = addVisitor(me.player, 900, {}, '对手').player;
  server.puppets.add(opponent);
  await me.finish(formMgr.openFormPath(FormPath.SINGLE_MATCH_FORM));
  // The opponent is in the queue before the player taps, so the player's own entry finds him
  // there.
  server.wait(opponent, MATCH_TYPE.SINGLE_MATCH, 30103);
  await me.tap('开始匹配');
  await me.until(() => town.battleBaseScene?.isPlaying, 40);
  await me.wait(1);
  server.leave(opponent, result);
  // The short limit stands for "at once": the victory has to show within 2 seconds of the
  // opponent's leaving.
  await me.until(() => me.findAll('winNode').length, 2);
  expect(me.toasts.at(-1)).toBe(`对手${how}，你赢了`);
});

test('whose team of friends is dissolved in the lobby is told so', async () => {
  const { me } = await inTown();
  Object.assign(me.line, { manner: 'usual', mood: 'before' });
  const server = new OtherTeams(me.player.world);
  await me.finish(formMgr.openFormPath(FormPath.TEAM_FORM, MAP_TYPE.BASE));
  // No team is handed over here, unlike in the lobby above. The friend has one of his own, which
  // the player joins by the button.
  server.addPuppet(addVisitor(me.player, 900, {}, '朋友').player, MAP);
  await me.wait(1);
  await me.tap('加入');
  // Kept before the team is dissolved, since the notice below still needs its number and the
  // player can no longer be asked for it.
  const team = server.teamOf(me.player)!;
  server.dissolve(team);
  me.player.push('team/notify/NotifyDeleteTeamById', { teamId: team.teamId });
  await me.wait();
  expect({ toasts: me.toasts, canFound: me.texts().includes('创建队伍') }).toEqual({
    toasts: ['队伍已经解散'],
    canFound: true,
  });
});
