/*
 * Puts the player into a match queue through the windows and then crosses his waiting with a
 * closed window, a new team, a broken line or a server that lags behind. The sandbox's queue tells
 * where he really waits, while toasts and buttons tell what the client believes, so many tests
 * compare both. Waiting and being in a team exclude each other: whoever enters one has to be taken
 * out of the other, and told so. The option keepsTeams, refused calls and dropped messages make
 * the server hold on to a state that the client has already left.
 */
import { expect, test, vi } from 'vitest';
import { lobbyOf } from '../../../sandbox/team/lobby';
import { formMgr } from '../../../src/core/formMgr';
import { battleServerData } from '../../../src/data/battleServerData';
import { propServerData } from '../../../src/data/propServerData';
import { GAME_CODE, MATCH_TYPE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { matchRecord } from '../../../src/form/team/queue';
import { endMatchedTeam } from '../../../src/net/ownTeam';
import { teamClient } from '../../../src/net/TeamClient';
import { openAs, type Session } from '../../play/openAs';
import { addVisitor, comeBack, inTown } from '../../town/fixture';

const { FOUR_PASS, SINGLE_MATCH } = MATCH_TYPE;
const MAP = 10101;
const QUESTION = '正在匹配比赛,是否取消匹配并退出?';

/**
 * Keeps the order and the number of the labels, so a window that showed both at once would fail
 * the comparison.
 */
const buttons = (me: Session) => me.texts().filter((text) => text === '开始匹配' || text === '取消匹配');

// The third column is the number of waiting players that the window shows, the fourth whether its
// close button asks first.
test.each([
  [FormPath.FOUR_MATCH_FORM, FOUR_PASS, 1, false],
  [FormPath.SINGLE_MATCH_FORM, SINGLE_MATCH, 2, true],
] as const)(
  '%s knows that the player waits already, whoever else came and went meanwhile',
  async (path, matchType, told, asksBeforeItCloses) => {
    const me = await openAs('demo');
    const { queue } = lobbyOf(me.player.world);
    await me.finish(formMgr.openFormPath(path));
    await me.tap('开始匹配');
    for (const name of ['甲', '乙']) {
      const { player } = addVisitor(me.player, 900, {}, name);
      // 甲 stays in the queue while 乙 enters and leaves again. Neither may change what the window
      // says about the player himself; in the arena he and 甲 make the 2 of the table.
      queue.enter({ player, matchType, mapId: 0, pvpLevel: 0 });
      if (name === '乙') queue.leave(player);
    }
    await me.wait();
    // Closed by code and not by the button, so no question comes up. The window opened next has to
    // find out anew that he waits.
    formMgr.closeFormPath(path);
    await me.finish(formMgr.openFormPath(path));
    expect({ buttons: buttons(me), counts: me.texts().filter((text) => text.startsWith('队伍数量')) }).toEqual({
      buttons: ['取消匹配'],
      counts: [`队伍数量0,匹配人数${told}`],
    });
    await me.tap('closeBtn');
    expect({ isAsked: me.texts().includes(QUESTION), faults: me.faults() }).toEqual({
      isAsked: asksBeforeItCloses,
      faults: [],
    });
  },
);

test('the arena asks nothing of somebody who waits for another match', async () => {
  const me = await openAs('demo');
  await me.finish(formMgr.openFormPath(FormPath.FOUR_MATCH_FORM));
  await me.tap('开始匹配');
  await me.tap('closeBtn');
  await me.finish(formMgr.openFormPath(FormPath.SINGLE_MATCH_FORM));
  await me.tap('closeBtn');
  // The queue is checked as well, since closing the arena without a question must not quietly end
  // the other waiting.
  expect({ screens: me.screens(), waitingForFour: lobbyOf(me.player.world).queue.of(FOUR_PASS).length }).toEqual({
    screens: [],
    waitingForFour: 1,
  });
});

// Each row pairs the words of the toast with what puts him into that state, a queue or a team.
test.each<[string, (me: Session) => unknown]>([
  [
    '已退出匹配队列',
    async (me) => {
      await me.finish(formMgr.openFormPath(FormPath.FOUR_MATCH_FORM));
      await me.tap('开始匹配');
      await me.tap('closeBtn');
    },
  ],
  ['已离开队伍', (me) => me.finish(teamClient.ApiJoinTeam(MAP))],
])('who has closed the window and loses his line hears: %s', async (words, act) => {
  // In the town with no window open, a toast is the way left to tell him.
  const { me } = await inTown();
  await act(me);
  await me.wait();
  me.line.cut();
  await me.until(() => me.toasts.includes(`连线中断，${words}`), 10);
});

// The optional last entry is the queue he waits in afterwards. Gathered by the rest parameter, it
// is an empty array or one with SINGLE_MATCH, ready to be compared with waitsFor.
test.each<[string, (me: Session) => unknown, string, MATCH_TYPE?]>([
  ['founds a team', () => teamClient.ApiJoinTeam(MAP), '已退出匹配队列'],
  [
    'founds a team, whom the server keeps in the queue',
    ({ player }) => {
      // The queue ignores one leave. As it has to be empty in the end, the client must not rely on
      // the founding alone to take him out.
      vi.spyOn(lobbyOf(player.world).queue, 'leave').mockImplementationOnce(() => {});
      return teamClient.ApiJoinTeam(MAP);
    },
    '已退出匹配队列',
  ],
  [
    'founds a team, of which only the team itself tells',
    ({ line }) => {
      // The answer is lost, so the client learns that he has a team only from what the server
      // tells its members.
      line.lose('team/battle/JoinTeam');
      return teamClient.ApiJoinTeam(MAP);
    },
    '已退出匹配队列',
  ],
  [
    'queues for the arena',
    () => teamClient.ApiEnterTeamMatch(SINGLE_MATCH, matchRecord(MAP)),
    '已退出之前的匹配队列',
    SINGLE_MATCH,
  ],
])('who waits for 四人团本 and %s hears that he waits there no longer', async (_name, act, words, ...next) => {
  const { me } = await inTown();
  await me.finish(formMgr.openFormPath(FormPath.FOUR_MATCH_FORM));
  await me.tap('开始匹配');
  await me.tap('closeBtn');
  await me.finish(act(me));
  await me.wait();
  const { queue } = lobbyOf(me.player.world);
  const waitsFor = [FOUR_PASS, SINGLE_MATCH].filter((matchType) => queue.of(matchType).length > 0);
  // The toasts must be exactly this one: two sources may report the same end of waiting, but he is
  // to hear of it once.
  expect({ toasts: me.toasts, waitsFor, faults: me.faults() }).toEqual({ toasts: [words], waitsFor: next, faults: [] });
});

test('who waits for a match joins friends also where nobody may who waits', async () => {
  const { me } = await inTown();
  await me.finish(formMgr.openFormPath(FormPath.FOUR_MATCH_FORM));
  await me.tap('开始匹配');
  // Refused once only, so a single call of ApiJoinTeam has to leave the queue and ask again by
  // itself.
  me.line.refuse('team/battle/JoinTeam', GAME_CODE.TEAM_IN_MATCHING);
  await me.finish(teamClient.ApiJoinTeam(MAP));
  await me.wait();
  const { queue } = lobbyOf(me.player.world);
  expect({ toasts: me.toasts, hasTeam: battleServerData.getTeamData() !== null, waiting: queue.of(FOUR_PASS) }).toEqual(
    {
      toasts: ['已退出匹配队列'],
      hasTeam: true,
      waiting: [],
    },
  );
});

// The last column counts the seconds from the moment the server has put him into a team to his
// cancelling, so the cancel always comes too late for the queue.
test.each([
  ['loads', 1, 0.3],
  ['is about to begin', 1, 0.6],
  ['has begun', 0, 2],
])('who leaves the queue just as four are found is let out of a battle that %s', async (_state, delay, later) => {
  const { me, town } = await inTown();
  await me.finish(formMgr.openFormPath(FormPath.FOUR_MATCH_FORM));
  await me.tap('开始匹配');
  await me.wait(3);
  me.line.slow(delay);
  // Asks the server's side, because on a slowed line the client may not know of the team yet.
  await me.until(() => lobbyOf(me.player.world).teamOf(me.player));
  await me.wait(later);
  // Not awaited, since the test has to watch what happens to the battle while the answer is under
  // way.
  void teamClient.ApiCancelTeamMatch(me.player.uin, FOUR_PASS);
  await me.wait(3);
  const isBack = () => !town.battleBaseScene && me.texts().includes('开始匹配');
  // Whether a dialog comes first depends on how far the battle has got, so either is accepted, and
  // he has to be back in both cases.
  await me.until(() => me.screens().includes('BaseTips') || isBack(), 10);
  if (me.screens().includes('BaseTips')) await me.tap('sureBtn');
  await me.until(isBack, 10);
  expect(me.faults()).toEqual([]);
});

/**
 * Returns the session in the same shape as comeBack, so the test below can use either as its way
 * of losing the match.
 */
const loseLine = async ({ me, town }: Awaited<ReturnType<typeof inTown>>) => {
  me.line.cut();
  await me.until(() => me.texts().includes('与队伍的连接已断开'), 10);
  await me.tap('sureBtn');
  await me.until(() => !town.battleBaseScene && !me.screens().includes('LoadingScene'));
  return { me, town };
};

test.each([
  ['his line', loseLine],
  ['his page', ({ me }: { me: Session }) => comeBack(me)],
])('who loses %s in a match can enter another, though the server has not noticed the loss', async (_what, lose) => {
  const before = await inTown();
  // The server goes on listing him in the old match, which must not keep him out of the next.
  before.me.player.world.options.keepsTeams = true;
  const fight = async ({ me, town }: typeof before) => {
    await me.finish(formMgr.openFormPath(FormPath.SINGLE_MATCH_FORM));
    await me.tap('开始匹配');
    await me.until(() => town.battleBaseScene?.isPlaying, 40);
  };
  await fight(before);
  // The loss comes first, and the second fight uses the session it returns, which after a lost
  // page need not be the old one.
  await fight(await lose(before));
});

test('whose page ends in the lobby can enter a match, though the server has not noticed the end', async () => {
  const before = await inTown();
  before.me.player.world.options.keepsTeams = true;
  await before.me.finish(teamClient.ApiJoinTeam(MAP));
  const { me } = await comeBack(before.me);
  await me.finish(formMgr.openFormPath(FormPath.SINGLE_MATCH_FORM));
  await me.tap('开始匹配');
  // One toast and no more: the entry must not be preceded by a complaint about the old team.
  expect({ toasts: me.toasts, faults: me.faults() }).toEqual({ toasts: ['进入匹配队列'], faults: [] });
});

test('whose page ends in the lobby can found a team, though the server has him in the old one still', async () => {
  const before = await inTown();
  before.me.player.world.options.keepsTeams = true;
  await before.me.finish(teamClient.ApiJoinTeam(MAP));
  const { me } = await comeBack(before.me);
  // Even if the server says that he is in a team, the same call has to end with a team of which he
  // is captain.
  me.line.refuse('team/battle/JoinTeam', GAME_CODE.TEAM_IN_TEAM);
  await me.finish(teamClient.ApiJoinTeam(MAP));
  expect(battleServerData.getTeamData()).toMatchObject({ captainUin: me.player.uin, mapId: MAP });
});

test.each([
  [FormPath.FOUR_MATCH_FORM, FOUR_PASS],
  [FormPath.SINGLE_MATCH_FORM, SINGLE_MATCH],
] as const)('%s asks who is still in a team of friends whether he leaves it', async (path, matchType) => {
  const me = await openAs('demo');
  const lobby = lobbyOf(me.player.world);
  await me.finish(teamClient.ApiJoinTeam(MAP));
  const friend = addVisitor(me.player, 900, {}, '朋友').player;
  const team = lobby.teamOf(me.player)!;
  team.add(friend);
  lobby.publish(team);
  await me.finish(formMgr.openFormPath(path));
  // The cancelled round must change nothing, which the second round proves by meeting the same
  // question and the same team. Only 确定 takes him out, and the friend keeps the team.
  for (const answer of ['取消', '确定']) {
    await me.tap('开始匹配');
    expect(me.texts()).toContain('你还和朋友在一支队伍里，离开队伍去匹配吗?');
    expect(lobby.teamOf(me.player)).toBe(team);
    await me.tap(answer);
  }
  await me.wait(1);
  expect({ waiting: lobby.queue.of(matchType).length, friends: team.players }).toEqual({
    waiting: 1,
    friends: [friend],
  });
  expect(me.faults()).toEqual([]);
});

test('whom the server keeps in a match that it does not list can enter another', async () => {
  const me = await openAs('demo');
  const lobby = lobbyOf(me.player.world);
  // Created but not published, and the reply below lists no teams, so the client cannot learn from
  // the list what holds him back.
  lobby.create(FOUR_PASS, MAP)!.add(me.player);
  me.line.reply('team/battle/GetTeamDataList', { code: GAME_CODE.SUCCESS, arrTeamDataList: [] });
  await me.finish(formMgr.openFormPath(FormPath.SINGLE_MATCH_FORM));
  await me.tap('开始匹配');
  await me.wait(1);
  expect(lobby.queue.of(SINGLE_MATCH)).toHaveLength(1);
});

test('whose bag is too full for a battle is told so before he waits for a match, which he would lose', async () => {
  const me = await openAs('demo');
  await me.finish(formMgr.openFormPath(FormPath.SINGLE_MATCH_FORM));
  // 501 is one more than the 500 that the message allows.
  const bag = vi.spyOn(propServerData, 'getPropBagCount').mockReturnValue(501);
  await me.tap('开始匹配');
  bag.mockRestore();
  expect(me.texts()).toContainEqual(expect.stringContaining('不能超过500个'));
  await me.tap('sureBtn');
  // No call may have gone out: the check has to come before the queue, as a match found for him
  // would be lost.
  expect({ buttons: buttons(me), calls: me.line.calls('team/match/EnterTeamMatch') }).toEqual({
    buttons: ['开始匹配'],
    calls: [],
  });
});

test('who has fought a match can enter the next one, though the server has not heard that he has left its team', async () => {
  const me = await openAs('demo');
  await me.finish(teamClient.ApiJoinTeam(MAP));
  // Replaces the outgoing message by null, so the server does not hear of the leave and still has
  // him in the team when he enters the queue.
  me.line.tamper('up', 'team/battle/LeaveTeam', () => null);
  await me.finish(endMatchedTeam(battleServerData.getTeamData()!));
  await me.finish(formMgr.openFormPath(FormPath.SINGLE_MATCH_FORM));
  await me.tap('开始匹配');
  await me.wait(1);
  expect(lobbyOf(me.player.world).queue.of(SINGLE_MATCH)).toHaveLength(1);
});
