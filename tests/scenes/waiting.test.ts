/** Players never wait for ever, even if others look at another tab, load for long or have lost the line. */
import { expect, test } from 'vitest';
import { lobbyOf } from '../../sandbox/team/lobby';
import { BATTLE_RESULT_TYPE, GAME_CODE, MATCH_TYPE } from '../../src/define';
import type { Member } from './Member';
import { Party } from './Party';

const MAP = 10102;

/** A team of two whose captain has just started the battle. */
async function setOut() {
  // The members join in turn. The captain comes first and has no team yet, so his request carries
  // an undefined id; the friend's then carries the id of the captain's team. Each join must
  // therefore be finished before the next one starts.
  const party = await Party.of('demo', 'demo2');
  const [captain, friend] = party.members as [Member, Member];
  for (const member of party.members) {
    void member.teamClient.ApiJoinTeam(MAP, captain.team?.teamId);
    await party.until(() => member.team);
  }
  const { teamId } = captain.team!;
  // Nothing waits for the reply, so setOut returns while the battle is only being entered. Its
  // callers wait for the state they need, such as isChoosing.
  void captain.teamClient.ApiEnterTeamBattle(captain.uin, teamId);
  const { world } = captain.me.player;
  // `team` is the lobby's own object from the sandbox server, not what a page knows of it, so a
  // test can act on the server's side with it.
  return { party, captain, friend, world, team: lobbyOf(world).find(teamId)! };
}

/**
 * The joined list has to be exactly 'BattleForm'. With the waiting list on top it would read
 * 'BattleForm,BattleWaitStartForm' or the like, and that no longer counts as choosing.
 */
const isChoosing = ({ me }: Member) => me.screens().join() === 'BattleForm';

test.each([
  ['a match', MATCH_TYPE.SINGLE_MATCH, ['demo', 'demo2']],
  ['a four-player stage', MATCH_TYPE.FOUR_PASS, ['demo', 'demo2', 'third', 'fourth']],
] as const)('%s begins though one who has queued up looks at another tab', async (_kind, matchType, accounts) => {
  const party = await Party.of(...accounts);
  const [away, ...others] = party.members as [Member, ...Member[]];
  // The page is hidden before the queue is joined, so it goes through the whole start of the match
  // in that state.
  away.isHidden = true;
  await party.queueUp(matchType, MAP);
  // Only the others are waited for; whether `away` has got as far is left open until it is visible
  // again. A scene may not exist yet, hence the question mark.
  await party.until(() => others.every(({ scene }) => scene?.isPlaying));
  await party.play(5);

  away.isHidden = false;
  await party.play(3);
  expect(away.me.screens()).toEqual(others[0]!.me.screens());
  // The number must be above 50, or a comparison of next to nothing would pass as the same battle.
  expect(party.expectSameBattle(away, others[0]!)).toBeGreaterThan(50);
});

test('an opponent who wakes up when the other has stopped waiting hears so, and wins nothing', async () => {
  const party = await Party.of('demo', 'demo2');
  const [waiting, frozen] = party.members as [Member, Member];
  await party.queueUp(MATCH_TYPE.SINGLE_MATCH, MAP);
  // Freezing waits for the scene, so the match has already been made when this player drops out.
  await party.until(() => frozen.scene);
  frozen.isHidden = true;
  // A hidden page alone does not hold up a battle, as the test above shows. The stalled line is
  // what keeps the other one waiting.
  frozen.me.line.stall(100);
  await party.until(() => waiting.me.texts().includes('不等了'));
  waiting.tap('不等了');
  // The waiting player must have left the team before the frozen one wakes, or there would still
  // be a match to begin.
  await party.until(() => !waiting.team);

  frozen.isHidden = false;
  frozen.me.line.calm();
  await party.until(() => frozen.me.texts().includes('对手已经离开，这场比赛没有开始'));
  frozen.tap('sureBtn');
  await party.until(() => !frozen.team);
  // The calls of both pages are gathered in one list, so a result sent by either player fails the
  // test.
  expect(party.members.flatMap(({ me }) => me.line.calls('logic/battle/SendBattleGameOver'))).toEqual([]);
});

test('who stops waiting just as the match begins leaves nobody alone in it, and has not lost it', async () => {
  const party = await Party.of('demo', 'demo2');
  const [waiting, late] = party.members as [Member, Member];
  // The reply with the battle data is held back until release() is called, which keeps `late`
  // loading for as long as the test needs.
  const release = late.me.line.delay('logic/battle/GetBattlePlayerData');
  await party.queueUp(MATCH_TYPE.SINGLE_MATCH, MAP);
  await party.until(() => late.scene);
  // While `late` isn't a member of the party, no time passes on that player's page.
  party.members.pop();
  await party.until(() => waiting.me.texts().includes('不等了'));
  // The line turns slow just before the reply is released. `late` can then be playing while
  // `waiting` still sees the button to stop waiting, so the tap crosses with the start.
  Object.assign(waiting.me.line, { lag: () => 1500 });
  party.members.push(late);
  release();
  await party.until(() => late.scene.isPlaying);

  waiting.tap('不等了');
  await party.until(() => late.scene.battleGameResultData);
  // The one left behind gets a result at once, an escaped enemy, instead of playing on alone.
  expect(late.scene.battleGameResultData!.resultType).toBe(BATTLE_RESULT_TYPE.ENEMY_ESCAPE);
  await party.until(() => !waiting.team);
  expect(waiting.me.line.calls('logic/battle/SendBattleGameOver')).toEqual([]);
});

test('whom one of four keeps waiting for the stage may go without a defeat, or the captain sends that one away', async () => {
  const party = await Party.of('demo', 'demo2', 'third', 'fourth');
  const [captain, tired, patient, frozen] = party.members as [Member, Member, Member, Member];
  await party.queueUp(MATCH_TYPE.FOUR_PASS, MAP);
  await party.until(() => frozen.scene);
  frozen.isHidden = true;
  frozen.me.line.stall(100);
  const isWaiting = ({ me }: Member) => me.screens().includes('BattleWaitStartForm');
  await party.until(() => [captain, tired, patient].every(isWaiting));
  // The exact question is waited for first, so that sureBtn confirms this question and not some
  // other one.
  const answer = async (member: Member, question: string) => {
    await party.until(() => member.me.texts().includes(question));
    await party.play(0.3);
    member.tap('sureBtn');
  };

  tired.tap('closeBtn');
  await party.play(0.3);
  tired.tap('退出战斗');
  await answer(tired, '现在离开就算认输，确定吗？');
  // This wait settles the first departure before the captain causes the second. Two players remain
  // afterwards, and the stage has to start with them.
  await party.until(() => !tired.team);
  captain.tap('踢出');
  await answer(captain, `是否将${frozen.uin}踢出组队?`);
  await party.until(() => captain.scene.isPlaying && patient.scene.isPlaying);
  await party.play(0.5);
  // The captain knows whom he has sent away.
  const farewells = [captain, patient].map(({ me }) => me.toasts.filter((text) => text.includes('离开了队伍')).length);
  // Patient reads of both departures, tired's and frozen's, which makes 2. The captain reads only
  // of tired, which makes 1.
  expect(farewells).toEqual([1, 2]);
});

test('who has closed the list of those he waits for opens it again, and sends away a friend who has fallen asleep', async () => {
  const { party, captain, friend } = await setOut();
  await party.until(() => party.members.every(isChoosing));
  // Both are choosing by now, so the friend falls asleep without having reported that he is ready.
  friend.isHidden = true;
  captain.tap('startBattleBtn');
  await party.until(() => captain.me.screens().includes('BattleWaitStartForm'));
  await party.play(0.5);
  captain.tap('closeBtn');
  await party.play(0.3);
  // The captain is ready and has closed the list, so this button must answer with a toast. The
  // comparison below also proves that it is the only toast so far.
  captain.tap('battleBagBtn');
  await party.play(0.3);
  expect(captain.me.toasts).toEqual(['已经准备好了，等队友开战']);
  captain.tap('看看在等谁');
  await party.until(() => captain.me.texts().includes('踢出'));
  await party.play(0.3);
  captain.tap('踢出');
  // The question holds a name here, while the one on the four-player stage holds the uin.
  await party.until(() => captain.me.texts().includes('是否将锅铲侠踢出组队?'));
  await party.play(0.3);
  captain.tap('sureBtn');
  await party.until(() => captain.scene.isPlaying);
  await party.play(0.3);
  // The button that reopens the list has to vanish once the wait is over.
  expect(captain.me.texts()).not.toContain('看看在等谁');
});

test.each([
  ['could not take in at once', false],
  ['has not heard', true],
])('a battle begins though the server %s that one of the two is ready', async (_, isSilent) => {
  const { party, captain, friend } = await setOut();
  await party.until(() => party.members.every(isChoosing));
  // In the silent row the loss comes on top of this refusal. In both rows two reports must do: the
  // first one fails and the second starts the battle.
  friend.me.line.refuse('team/battle/ReportInitBattle', GAME_CODE.FAILED);
  if (isSilent) friend.me.line.lose('team/battle/ReportInitBattle');
  for (const member of party.members) member.tap('startBattleBtn');
  await party.until(() => captain.scene.isPlaying && friend.scene.isPlaying);
  expect(friend.me.line.calls('team/battle/ReportInitBattle')).toHaveLength(2);
});

test('who chooses his cards is not disturbed by the others, who load longer', async () => {
  const { party, captain, friend, world } = await setOut();
  // The friend's loading hangs on this reply, so he stays in LoadingScene until release(), even
  // when the server announces the end of loading.
  const release = friend.me.line.delay('hall/map/GetMapEnemyInfo');
  await party.until(() => isChoosing(captain));
  const seen = new Set<string>();
  // A server may report that loading has ended before the slowest client is ready.
  world.push([friend.me.player], 'team/notify/NotifyLoadEnd', {});
  await party.play(1);
  expect(friend.me.screens()).toEqual(['LoadingScene']);
  release();
  // Thirty rounds of 0.1 look at the captain's screens while the friend finishes loading. The set
  // keeps each different list once, so a loading screen that flashed up in a single sample would
  // remain as a second entry.
  for (let i = 0; i < 30; i++) {
    await party.until(() => true);
    await party.play(0.1, () => seen.add(captain.me.screens().join()));
  }
  // Both findings are compared in one object, so a failure shows them together.
  expect({ isChoosing: isChoosing(friend), screensSeen: [...seen] }).toEqual({
    isChoosing: true,
    screensSeen: ['BattleForm'],
  });
});

test('a battle that begins while one still sets it up is the same for him', async () => {
  const { party, captain, friend, world, team } = await setOut();
  await party.until(() => party.members.every(isChoosing));
  captain.tap('startBattleBtn');
  await party.play(1);
  // Slow files stretch the friend's setup, so that the start of the battle falls into the middle
  // of it.
  friend.slowFiles(400);
  friend.tap('startBattleBtn');
  // All players are reported as ready, so that the server begins before the friend has set up the battle.
  friend.me.line.tamper('down', 'team/notify/InitTeamBattle', (frame) => {
    // The frame itself passes unchanged and serves only to mark the moment. Shortly afterwards
    // every player of the server's team is set ready, whatever the pages have reported.
    for (const player of team.players) world.after(1, () => team.ready(player));
    return frame;
  });
  await party.until(() => friend.scene.isPlaying);
  await party.play(5);
  expect(party.expectSameBattle(captain, friend)).toBeGreaterThan(60);
  expect(friend.me.faults()).toEqual([]);
});

test('who lags behind plays on to the end, though the server has told that already', async () => {
  const party = await Party.of('demo', 'demo2');
  const [ahead, behind] = party.members as [Member, Member];
  await party.queueUp(MATCH_TYPE.SINGLE_MATCH, MAP);
  await party.until(() => party.members.every(({ scene }) => scene?.isPlaying));
  // From here the page is hidden for 10 and then 1 more, and only the 2 after its return are left
  // to catch up.
  behind.isHidden = true;
  await party.play(10);
  const { world } = behind.me.player;
  // Only `behind` is told of the end; `ahead` plays on as the measure for the comparison.
  world.push([behind.me.player], 'team/notify/EndTeamBattle', {});
  await party.play(1);
  behind.isHidden = false;
  await party.play(2);
  // More than 140 is reached only if the backlog is played through. Stopping at the early
  // EndTeamBattle would leave far less to compare.
  expect(party.expectSameBattle(ahead, behind)).toBeGreaterThan(140);
});
