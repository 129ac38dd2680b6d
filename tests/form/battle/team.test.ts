/*
 * Plays battles with two or four sessions at once and checks that a refused or unanswered start
 * neither blocks a member nor stops the others. The helpers bring two friends to the choice of
 * cards and answer a message box. Requests are sent without awaiting them, and the tests then let
 * the party play until the effect shows in every session concerned.
 */
import { expect, test } from 'vitest';
import { BATTLE_STATE, MATCH_TYPE } from '../../../src/define';
import { PHASE } from '../../../src/scene/battle/scenes/BattleBaseScene';
import type { Member } from '../../scenes/Member';
import { Party } from '../../scenes/Party';

const MAP = 10102;
const START = 'team/battle/StartTeamBattle';
const BUTTONS = ['startBattleBtn', 'beginBattleBtn', 'leaveBattleBtn', 'shovelBtn'];
/**
 * The filter keeps the order of BUTTONS, so the expected lists must be written in that order.
 */
const buttons = ({ me }: Member) => BUTTONS.filter((name) => me.findAll(name).length);

/** Two friends who are choosing their cards. */
async function beforeTeamBattle() {
  const party = await Party.of('demo', 'demo2');
  const [captain, friend] = party.members as [Member, Member];
  for (const member of party.members) {
    // The captain is first in the list and joins while he has no team, so he passes undefined. The
    // friend then passes the id of the captain's team, which is why each joining is awaited before
    // the next.
    void member.teamClient.ApiJoinTeam(MAP, captain.team?.teamId);
    await party.until(() => member.team);
  }
  void captain.teamClient.ApiEnterTeamBattle(captain.uin, captain.team!.teamId);
  // The READY phase alone is not enough: one open screen means that nothing else still covers the
  // battle form.
  await party.until(() =>
    party.members.every(({ scene, me }) => scene?.intervalFrame === PHASE.READY && me.screens().length === 1),
  );
  await party.play(0.5);
  return { party, captain, friend };
}

async function confirm(party: Party, member: Member, text: string): Promise<void> {
  await party.until(() => member.me.texts().includes(text), 40);
  await party.play(0.3);
  member.tap('sureBtn');
  await party.play(0.3);
}

test('after a start that was refused a member may try again, and leaves even when that is refused too', async () => {
  const { party, captain, friend } = await beforeTeamBattle();
  // The two refusals hit different steps, fetching the battle data and starting. After each one
  // the start button must be back, since the next round taps it.
  const refusals = [
    ['logic/battle/GetBattlePlayerData', '获取战斗数据出错'],
    [START, '启动战斗数据报错'],
  ] as const;
  for (const [route, text] of refusals) {
    friend.me.line.refuse(route);
    friend.tap('startBattleBtn');
    await confirm(party, friend, text);
    expect({ screens: friend.me.screens(), buttons: buttons(friend) }).toEqual({
      screens: ['BattleForm'],
      buttons: ['startBattleBtn', 'leaveBattleBtn'],
    });
  }
  // Only the friend's leaving is refused. He is expected to get out all the same, as the captain
  // does.
  friend.me.line.refuse('team/battle/LeaveTeam');
  for (const member of [friend, captain]) {
    member.tap('leaveBattleBtn');
    await party.play(0.3);
  }
  await party.until(() => party.members.every(({ me }) => me.screens().length === 0));
  expect({ team: captain.team, faults: captain.me.faults() }).toEqual({ team: null, faults: [] });
});

test.each(['before', 'after'])(
  'a start whose reply is missed %s the battle begins counts all the same',
  async (when) => {
    const { party, captain, friend } = await beforeTeamBattle();
    captain.me.line.lose(START);
    captain.tap('startBattleBtn');
    // Playing for 5 lets the captain miss his reply before the friend starts. With 0.5 the battle
    // begins while he still waits, and the longer play of 20 further down carries him past that
    // moment.
    await party.play(when === 'before' ? 5 : 0.5);
    expect(captain.me.screens()).toEqual(['BattleForm', 'BattleWaitStartForm']);
    friend.tap('startBattleBtn');
    await party.until(() => captain.scene.isPlaying);
    await party.play(when === 'after' ? 20 : 1);
    expect({ screens: captain.me.screens(), buttons: buttons(captain) }).toEqual({
      screens: ['BattleForm'],
      buttons: ['leaveBattleBtn', 'shovelBtn'],
    });

    // Each session runs its own battle, so the defeat has to be set in every one before the
    // captain's result can come.
    for (const { scene } of party.members) scene.battle.setBattleStatus(BATTLE_STATE.FAILURE);
    await party.until(() => captain.scene.battleGameResultData);
  },
);

test('one of four matched players retries a refused start, and is asked before he leaves', async () => {
  const party = await Party.of('demo', 'demo2', 'third', 'fourth');
  const [first, second] = party.members as [Member, Member];
  first.me.line.refuse(START);
  for (const { teamClient, uin } of party.members) {
    const role = { uin, name: '', logicGroupId: 1, level: 1, vip: 0, pvpLevel: 1, equipIds: [] };
    void teamClient.ApiEnterTeamMatch(MATCH_TYPE.FOUR_PASS, { ...role, mapId: MAP, matchTime: 0, weight: 0, robot: 0 });
    await party.play(0.3);
  }
  await confirm(party, first, '启动战斗数据报错');
  first.tap('开始战斗');
  await party.until(() => party.members.every(({ scene }) => scene?.isPlaying));
  await party.play(0.3);

  // The first answer declines and the second confirms. The check at the top of the second round
  // proves that declining kept him in the battle.
  for (const answer of ['closeBtn', 'sureBtn']) {
    expect(first.scene.isPlaying).toBe(true);
    first.tap('leaveBattleBtn');
    await party.until(() => first.me.screens().includes('BaseTips'));
    await party.play(0.3);
    first.tap(answer);
    await party.play(1);
  }
  expect({
    screens: first.me.screens(),
    cancellations: first.me.line.calls('team/match/CancelTeamMatch').length,
  }).toEqual({ screens: [], cancellations: 1 });
  expect({
    isPlaying: second.scene.isPlaying,
    isFirstDown: second.scene.battle.getBattlePlayerModel(first.uin)!.isDie(),
  }).toEqual({ isPlaying: true, isFirstDown: true });
  // The second player sees labels for the third and the fourth only, so the one who left is gone
  // from his list.
  expect(second.me.findAll('roleUinLabel').flatMap((label) => second.me.texts(label))).toEqual(
    party.members.slice(2).map(({ uin }) => String(uin)),
  );
});
