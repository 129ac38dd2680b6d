/** The client at a team server that was written without the stand-in, and uses whatever the protocol leaves to it. */
import { expect, test } from 'vitest';
import { formMgr } from '../../src/core/formMgr';
import { battleServerData } from '../../src/data/battleServerData';
import { BATTLE_RESULT_TYPE, BATTLE_STATE, MAP_TYPE, MATCH_TYPE, ROLE_BASE_ID } from '../../src/define';
import { FormPath } from '../../src/define/client';
import { matchRecord } from '../../src/form/team/queue';
import { teamClient } from '../../src/net/TeamClient';
import type { MsgRoute } from '../../src/protocols';
import { addVisitor, inTown, untilTeamIsReady } from '../town/fixture';
import type { Member } from './Member';
import { OtherTeams, type Ways } from './OtherTeams';
import { Party } from './Party';

/**
 * Map ids for entering battles: ARENA serves the matches against an opponent whose end or frames
 * are tested, MAP the stages and the lobby teams.
 */
const ARENA = 30103;
const MAP = 10102;
const { EXCEPTION } = BATTLE_RESULT_TYPE;

/**
 * Puts an OtherTeams on the world of a player who is already in town. Building it is what brings
 * it into play: a later test throws the instance away and still relies on it. The ways are
 * partial, so a test names only the liberty it is about.
 */
async function inOtherTown(ways: Partial<Ways> = {}) {
  const { me, town } = await inTown();
  // The server itself takes the liberties here.
  me.line.manner = 'usual';
  return { me, town, server: new OtherTeams(me.player.world, ways) };
}

// Each row pairs the server's manner of ending a team with the message after which the opponent
// drops out. Only 'deleted' leaves the winner open; the other rows expect a counted win.
test.each<[Ways['farewell'], MsgRoute]>([
  ['goesOn', 'team/notify/EnterTeamBattle'],
  ['idle', 'team/notify/EnterTeamBattle'],
  ['deletedFirst', 'team/notify/InitTeamBattle'],
  ['idle', 'team/notify/StartTeamBattle'],
  ['deletedFirst', 'team/synchro/SynchroBattleData'],
  ['deleted', 'team/synchro/SynchroBattleData'],
])(
  'an opponent who drops out (%s) after %s has lost, and the player is free for the next match',
  async (farewell, route) => {
    const { me, town, server } = await inOtherTown({ farewell });
    const opponent = addVisitor(me.player, 900, {}, '对手').player;
    server.puppets.add(opponent);
    await me.finish(formMgr.openFormPath(FormPath.SINGLE_MATCH_FORM));
    // Run twice: once for the match that is cut short, and once to prove that the player can be
    // matched again. The opponent waits in the queue first, so the player's tap finds him there.
    const fight = async () => {
      server.wait(opponent, MATCH_TYPE.SINGLE_MATCH, ARENA);
      await me.until(() => me.texts().includes('开始匹配'));
      await me.tap('开始匹配');
    };
    // Registered before the fight, because the messages in the table already come while the match
    // is being set up.
    server.after(route, () => server.leave(opponent, EXCEPTION));
    await fight();
    // A team that is deleted without a word about its members tells nothing of who has won.
    const isToldWhy = farewell !== 'deleted';
    await me.until(() => me.findAll(isToldWhy ? 'winNode' : 'sureBtn').length, 40);
    expect(me.player.value(ROLE_BASE_ID.PVP_WIN_COUNT)).toBe(isToldWhy ? 1 : 0);
    await me.tap(isToldWhy ? '返回' : 'sureBtn');
    // The old scene has to be gone before the second fight, or the check for isPlaying below could
    // look at the battle that was just lost.
    await me.until(() => !town.battleBaseScene);
    await fight();
    await me.until(() => town.battleBaseScene?.isPlaying, 40);
    expect(me.faults()).toEqual([]);
  },
);

test('who has fought beside three strangers can queue again', async () => {
  const { me, town, server } = await inOtherTown();
  // The three strangers are created once, but queue anew for each battle. With the player they
  // make the four that the stage needs.
  const strangers = ['甲', '乙', '丙'].map((name) => addVisitor(me.player, 900, {}, name).player);
  await me.finish(formMgr.openFormPath(FormPath.FOUR_MATCH_FORM));
  for (let battles = 0; battles < 2; battles++) {
    for (const stranger of strangers) {
      server.puppets.add(stranger);
      server.wait(stranger, MATCH_TYPE.FOUR_PASS, MAP);
    }
    // The button may already be found while the loading scene is still up, so both conditions have
    // to hold before the tap.
    await me.until(() => me.texts().includes('开始匹配') && !me.screens().includes('LoadingScene'));
    await me.tap('开始匹配');
    await me.until(() => town.battleBaseScene?.isPlaying, 40);
    town.battleBaseScene!.battle.setBattleStatus(BATTLE_STATE.SUCCESS);
    await me.until(() => me.findAll('endBattleBtn').length);
    // Filters the three exits that belong to a lasting team (again, next stage, leave the team)
    // down to those on the screen. Strangers get none of them, and a failure would name the button
    // that is there.
    expect(['再战', '下一关', '离开组队'].filter((exit) => me.texts().includes(exit))).toEqual([]);
    await me.tap('endBattleBtn');
    await me.until(() => !town.battleBaseScene);
  }
  expect(me.faults()).toEqual([]);
});

/** In the lobby, as the captain of a friend without a client. */
async function withFriend(ways?: Partial<Ways>) {
  const { me, town, server } = await inOtherTown(ways);
  const friend = addVisitor(me.player, 900, {}, '朋友').player;
  await me.finish(formMgr.openFormPath(FormPath.TEAM_FORM, MAP_TYPE.BASE));
  await me.tap('创建队伍');
  await me.wait(1.1);
  // teamOf is read at this moment, so the wait above must have been long enough for the team to be
  // founded. Given a team, the puppet joins it; without this argument, as in a later test, he is
  // captain of his own.
  server.addPuppet(friend, MAP, server.teamOf(me.player));
  await me.wait();
  // Handed out instead of being run, so that a test can first delay an answer, and can set out
  // several times. It needs the lobby with its start button on the screen.
  const setOut = async () => {
    await me.tap('开始战斗');
    await untilTeamIsReady(me, town);
    await me.tap('startBattleBtn');
    await me.until(() => town.battleBaseScene?.isPlaying);
  };
  return { me, town, server, friend, setOut };
}

test('two friends fight again and again, though the first report of an end is answered in the next battle', async () => {
  const { me, town, setOut } = await withFriend();
  // Holds back the answer to the report and returns the function that lets it go. In round 0
  // nothing is released; in round 1 the answer arrives after setOut, while the second battle is
  // already running.
  const answer = me.line.delay('team/battle/EndTeamBattle');
  for (let battles = 0; battles < 2; battles++) {
    await setOut();
    if (battles > 0) answer();
    town.battleBaseScene!.battle.setBattleStatus(BATTLE_STATE.SUCCESS);
    await me.until(() => me.findAll('endBattleBtn').length);
    await me.tap('endBattleBtn');
    // Back in the lobby: setOut of the next round taps this button, and a loading scene must not
    // be in the way.
    await me.until(() => me.findAll('开始战斗').length && !me.screens().includes('LoadingScene'));
  }
  expect(me.faults()).toEqual([]);
});

test('a team that is dissolved in the middle of its battle lets its members go', async () => {
  // With 'deleted' the team vanishes and nobody is named as having left, so the client can only
  // say that there is no result.
  const { me, town, server, friend, setOut } = await withFriend({ farewell: 'deleted' });
  await setOut();
  server.leave(friend, EXCEPTION);
  await me.until(() => me.texts().includes('队伍已经解散，这一局没有结果'), 10);
  await me.tap('sureBtn');
  await me.until(() => !town.battleBaseScene && me.screens().includes('TownForm'));
  expect(me.faults()).toEqual([]);
});

test('who was put into a match while his line was broken can found a team', async () => {
  // With noticesLoss off the server keeps the player in its queue after his line is cut, and so
  // can match him without his knowing.
  const { me, server } = await inOtherTown({ noticesLoss: false });
  await me.finish(teamClient.connServer());
  await me.finish(teamClient.ApiEnterTeamMatch(MATCH_TYPE.SINGLE_MATCH, matchRecord(MAP)));
  me.line.cut();
  await me.until(() => me.texts().includes('连线中断，已退出匹配队列'), 10);
  server.wait(addVisitor(me.player, 900, {}, '甲').player, MATCH_TYPE.SINGLE_MATCH, MAP);
  // Read directly after the stranger has queued: the match is made within that call. This is the
  // team the player has heard nothing of.
  const missed = server.teamOf(me.player);
  await me.wait(2);
  await me.finish(formMgr.openFormPath(FormPath.TEAM_FORM));
  await me.tap('创建队伍');
  await me.wait(3);
  // Guards the next check. Had no match been made, missed would be undefined, and any new team
  // would differ from it.
  expect(missed).toBeDefined();
  expect(server.teamOf(me.player)).not.toBe(missed);
  expect(me.texts()).toContain('开始战斗');
});

test.each([
  ['that he has left the old one', 'team/notify/NotifyLeaveTeam'],
  ['that the old one has taken him in', 'team/notify/NotifyUpdateTeamData'],
] as const)('who changes teams keeps the new one, though he hears late %s', async (_what, route) => {
  const { me, server } = await inOtherTown();
  await me.finish(formMgr.openFormPath(FormPath.TEAM_FORM, MAP_TYPE.BASE));
  // Neither puppet is given a team, so each becomes captain of his own, and the list offers two
  // teams to join.
  for (const name of ['甲', '乙']) server.addPuppet(addVisitor(me.player, 900, {}, name).player, MAP);
  await me.wait(1);
  // Set before the taps, so that the message about the first team is the one that is held back.
  const release = me.line.delay(route);
  // Joins the first team and then the second without leaving in between. The button is looked for
  // inside the entry of that captain, two parents above his label.
  for (const name of ['甲', '乙']) await me.tap('加入', me.find(`队长:${name}`).parent!.parent!);
  // The late message speaks of the first team while the player is already in the second. Taking it
  // at its word would throw him out or put him back.
  release();
  await me.wait(1);
  expect({ captain: battleServerData.getTeamData()?.captainName, toasts: me.toasts, faults: me.faults() }).toEqual({
    captain: '乙',
    toasts: [],
    faults: [],
  });
});

test.each([
  ['friends', MATCH_TYPE.NONE],
  ['opponents', MATCH_TYPE.SINGLE_MATCH],
])('two %s see the same battle, though its frames come in bunches', async (_who, matchType) => {
  const party = await Party.of('demo', 'demo2');
  const [one, other] = party.members as [Member, Member];
  new OtherTeams(one.me.player.world, { bunch: 4 });
  if (matchType === MATCH_TYPE.NONE) {
    for (const member of party.members) {
      // For the first member there is no team yet, so the id is undefined and he gets a new one;
      // the second then joins by that id. Hence the wait after each.
      void member.teamClient.ApiJoinTeam(MAP, one.team?.teamId);
      await party.until(() => member.team);
    }
    void one.teamClient.ApiEnterTeamBattle(one.uin, one.team!.teamId);
    // Joined to one string, the list equals 'BattleForm' only if that is the sole screen, so a
    // loading scene on top fails the condition.
    await party.until(() => party.members.every(({ me }) => me.screens().join() === 'BattleForm'));
    await party.play(0.5);
    for (const member of party.members) member.tap('startBattleBtn');
  } else await party.queueUp(matchType, ARENA);
  await party.until(() => party.members.every(({ scene }) => scene?.isPlaying));
  await party.play(8);
  // Opponents look at the field from both ends. If they don't know their sides, both count every tower as their own.
  expect(party.members.map(({ scene }) => scene.node.scaleX)).toEqual(matchType === MATCH_TYPE.NONE ? [1, 1] : [1, -1]);
  // The lower bound keeps a comparison of next to nothing from passing as the same battle.
  expect(party.expectSameBattle(one, other)).toBeGreaterThan(80);
  expect(one.me.faults()).toEqual([]);
});

test.each([
  ['before it has begun', 'team/battle/ReportInitBattle'],
  ['in its middle', null],
] as const)('a match that the server ends %s is won by nobody, not even by the slower one', async (_when, lost) => {
  const party = await Party.of('demo', 'demo2');
  const [quick, slow] = party.members as [Member, Member];
  const server = new OtherTeams(quick.me.player.world);
  // Swallows the slow player's report each time it is sent: the handler puts itself in place again
  // and returns null instead of a frame. With null for the route it does nothing.
  const loseEach = (): null => {
    if (lost) slow.me.line.tamper('up', lost, loseEach);
    return null;
  };
  loseEach();
  await party.queueUp(MATCH_TYPE.SINGLE_MATCH, ARENA);
  // Without his report the slow player stays at the screen that offers to stop waiting; otherwise
  // both are already in the battle.
  await party.until(() => (lost ? slow.me.texts().includes('不等了') : slow.scene?.isPlaying));
  server.teamOf(quick.me.player)!.stopFrames();
  // The end comes with an empty record, so no winner is named. The quick one hears it a second
  // before the other, who must not take that for a victory.
  for (const { me } of party.members) {
    me.player.push('team/notify/EndTeamBattle', {});
    await party.play(1);
  }
  const isTold = ({ me }: Member) => me.texts().includes('队伍已经解散，这一局没有结果');
  // A result also ends the wait, so a player who is wrongly declared winner fails the comparison
  // below instead of running into the time limit.
  await party.until(() => party.members.every((member) => isTold(member) || member.scene.battleGameResultData));
  expect(party.members.map(isTold)).toEqual([true, true]);
});
