/*
 * Plays several clients against one server, with the last one in a real town and the others as
 * plain party members. meet builds the party and brings the own client into the town, and
 * inTeamBattle continues from there to a running battle of two. What happens to one client is
 * checked on both sides: the screens and team of the own client, and the team list or battle
 * result that the other receives. Time moves through the party, so waits go through party.until
 * and party.play.
 */
import { expect, test, vi } from 'vitest';
import { BATTLE_RESULT_TYPE, MATCH_TYPE, SCENE_BATTLE_TYPE } from '../../src/define';
import { FormPath } from '../../src/define/client';
import { PHASE } from '../../src/scene/battle/scenes/BattleBaseScene';
import { TOWN_PHASE } from '../../src/scene/town/phase';
import type { Member } from '../scenes/Member';
import { Party } from '../scenes/Party';

const MAP = 10102;

/** The last member of the party enters the town. Modules imported after `Party.of` belong to that member's client. */
async function meet(...others: string[]) {
  const party = await Party.of(...others, 'demo');
  // The own client is named last, so with one guest the members are the guest at 0 and the own
  // client at 1.
  const [other, own] = [party.members[0]!, party.members.at(-1)!];
  const { EventListener } = await import('../../src/core/EventListener');
  const { enterTown } = await import('../../src/gallery/enterTown');
  // Takes off what the member itself listens to in this client, so that the town can answer the
  // events instead.
  EventListener.targetOff(own);
  // Not awaited yet, because party.until has to run alongside the entry for it to get anywhere.
  const entering = enterTown();
  await party.until(() => own.me.screens().includes('TownForm'));
  const town = await entering;
  // A node that is found behind the loading screen does not count. The search also takes the words
  // shown on a node, as the queue tests do.
  const sees = (name: string) => party.until(() => own.me.findAll(name).length && !isLoading(own));
  const isBack = async () => {
    await party.until(() => town.intervalFrame === TOWN_PHASE.RUNNING && !town.battleBaseScene);
    // One more second, so that the returned list includes screens that open after the town has
    // begun to run.
    await party.play(1);
    return own.me.screens();
  };
  await isBack();
  return { party, other, own, town, sees, isBack };
}

const isLoading = ({ me }: Member) => me.screens().includes('LoadingScene');

async function formTeam(party: Party): Promise<void> {
  for (const member of party.members) {
    // The first member has no team yet, so the id is undefined and a new team is opened. The
    // others join with its id, which is why each one is awaited before the next.
    void member.teamClient.ApiJoinTeam(MAP, party.members[0]!.team?.teamId);
    await party.until(() => member.team);
  }
}

const setOut = ({ teamClient, uin, team }: Member) => teamClient.ApiEnterTeamBattle(uin, team!.teamId);

async function inTeamBattle() {
  const met = await meet('demo2');
  const { party, other, town, sees } = met;
  await formTeam(party);
  // Only the other one asks for the battle; the own client has to be drawn into it through the
  // team.
  void setOut(other);
  await sees('startBattleBtn');
  // Both sides must be ready and uncovered before either start button is tapped, as the battle
  // needs both members to start.
  await party.until(() => other.scene?.intervalFrame === PHASE.READY && !isLoading(other));
  await party.play(0.5);
  for (const member of party.members) member.tap('startBattleBtn');
  await party.until(() => town.battleBaseScene!.isPlaying);
  return met;
}

test('who leaves a team battle finds the chapter map over a whole town', async () => {
  const { own, isBack } = await inTeamBattle();
  own.tap('leaveBattleBtn');
  expect({ screens: await isBack(), team: own.team, faults: own.me.faults() }).toEqual({
    screens: ['ChapterForm', 'TownForm'],
    team: null,
    faults: [],
  });
});

test('friends who have played their battle out stay a team, and can set out again', async () => {
  const { party, other, own, town, isBack } = await inTeamBattle();
  other.tap('speedValueBtn');
  // Playing a battle to its end takes far longer than the other waits, hence the larger limit.
  await party.until(() => own.me.screens().includes('BattleGameOverForm'), 300);
  await party.play(3);
  for (const member of party.members) member.tap('endBattleBtn');
  expect(await isBack()).toEqual(['TeamForm', 'TownForm']);
  await party.play(3);
  // As long as the server lists a member as fighting, the team cannot set out again, so the flag
  // has to be cleared after the battle.
  expect(own.team!.arrTeamStatusList.find(({ uin }) => uin === own.uin)!.isStartBattle).toBeFalsy();
  // A second report for a battle that is already over. It must not disturb the team, which sets
  // out again right after it.
  void other.teamClient.ApiEndTeamBattle(other.team!, BATTLE_RESULT_TYPE.NONE);
  await party.play(0.5);
  void setOut(other);
  await party.until(() => town.battleBaseScene?.intervalFrame === PHASE.READY && !isLoading(own));
});

test('a line that is cut in a team battle leads back to a town in which one can walk', async () => {
  const { party, own, town, sees, isBack } = await inTeamBattle();
  own.me.line.cut();
  await sees('与队伍的连接已断开');
  // The message stays up for a while before it is confirmed, and the way back must still work
  // after that delay.
  await party.play(4);
  own.tap('sureBtn');
  expect(await isBack()).toContain('TownForm');
  expect(town.townSceneView!.getPlayerView(own.uin)).not.toBeNull();
});

test('a kick in a team battle ends the team: nothing calls the player back from the welcome screen', async () => {
  const { party, other, own, town } = await inTeamBattle();
  own.me.player.push('logic/notify/NotifyKickAccount', {});
  await party.until(() => own.me.screens().includes('WelcomeForm'));
  await party.play(1);
  // Sorted, because the order in which the two screens came up does not matter here.
  expect({ screens: own.me.screens().sort(), isInBattle: !!town.battleBaseScene, team: own.team }).toEqual({
    screens: ['BaseTips', 'WelcomeForm'],
    isInBattle: false,
    team: null,
  });
  // The other player is still in the team, alone, so the server has taken the kicked one out.
  expect(other.team!.arrTeamStatusList).toHaveLength(1);
});

test('two queue for a match; who gives it up is back at the arena, without a team and with a loss', async () => {
  const { party, other, own, town, sees, isBack } = await meet('demo2');
  const { formMgr } = await import('../../src/core/formMgr');
  void formMgr.openFormPath(FormPath.SINGLE_MATCH_FORM);
  await sees('队伍数量0,匹配人数0');
  own.tap('开始匹配');
  await sees('取消匹配');
  // Only the other member is queued here, since the own client has already joined the queue with
  // its button.
  await party.queueUp(MATCH_TYPE.SINGLE_MATCH, MAP, [other]);
  await party.until(() => town.battleBaseScene?.isPlaying);
  await party.play(6);
  own.tap('leaveBattleBtn');
  // Leaving a match has to be confirmed first, and then leads to the result, not straight to the
  // town.
  await sees('sureBtn');
  own.tap('sureBtn');
  await sees('endBattleBtn');
  await party.play(3);
  own.tap('endBattleBtn');
  expect({ screens: await isBack(), team: own.team }).toEqual({ screens: ['SingleMatchForm', 'TownForm'], team: null });
  await sees('开始匹配');
  // The match given up counts as played and lost, which leaves a rate of zero.
  expect(own.me.texts()).toContain('0.00%');
  await party.until(() => other.scene.battleGameResultData);
  expect(other.scene.battleGameResultData!.resultType).toBe(BATTLE_RESULT_TYPE.ENEMY_ESCAPE);
});

test('one of four strangers who walks out is in the town, without a team', async () => {
  const { party, own, town, sees, isBack } = await meet('demo2', 'third', 'fourth');
  await party.queueUp(MATCH_TYPE.FOUR_PASS, MAP);
  await party.until(() => town.battleBaseScene?.isPlaying);
  await party.play(1);
  own.tap('leaveBattleBtn');
  await sees('sureBtn');
  own.tap('sureBtn');
  // Unlike in the match of two, confirming leads directly to the town, with no result screen in
  // between.
  expect(await isBack()).toContain('TownForm');
  expect(own.team).toBeNull();
});

test('a full bag keeps the player in the town, and his opponent does not wait for him', async () => {
  const { party, other, own, sees, isBack } = await meet('demo2');
  const { propServerData } = await import('../../src/data/propServerData');
  // The module belongs to the own client, so only this player's bag is full and the opponent
  // enters the battle normally.
  vi.spyOn(propServerData, 'getPropBagCount').mockReturnValue(501);
  await party.queueUp(MATCH_TYPE.SINGLE_MATCH, MAP);
  await sees('sureBtn');
  await party.until(() => other.scene?.battleGameResultData);
  expect({ screens: await isBack(), team: own.team }).toEqual({ screens: ['TownForm', 'BaseTips'], team: null });
});

test('a match that is found while a battle of his own still loads is given up for that, and the opponent hears it', async () => {
  const { party, other, own, town, sees } = await meet('demo2');
  const { assets } = await import('../../src/engine');
  // The real function is kept before it is replaced, and is later called with assets as its
  // `this`. Only the first load is held back, until arrive is called.
  const { loadCode } = assets;
  let arrive = () => {};
  const arrival = new Promise<void>((resolve) => (arrive = resolve));
  vi.spyOn(assets, 'loadCode').mockImplementationOnce((load) => arrival.then(() => loadCode.call(assets, load)));
  await party.queueUp(MATCH_TYPE.SINGLE_MATCH, MAP, [own]);
  void town.battles.addBattleScene(SCENE_BATTLE_TYPE.SINGLE, MAP);
  // The own player is already in the queue, so adding the other completes the pair while the own
  // battle is still loading.
  await party.queueUp(MATCH_TYPE.SINGLE_MATCH, MAP, [other]);
  await party.until(() => own.team && other.scene);
  arrive();
  await sees('startBattleBtn');
  await party.until(() => other.scene.battleGameResultData);
  expect(other.scene.battleGameResultData!.resultType).toBe(BATTLE_RESULT_TYPE.ENEMY_ESCAPE);
  expect(own.team).toBeNull();
});

test('nobody waits for a player who was called into a match while his own battle failed to load', async () => {
  const { party, other, own, town } = await meet('demo2');
  const { assets } = await import('../../src/engine');
  let fail = (_reason: Error) => {};
  // An executor runs at once, so fail already holds the real reject function when it is needed
  // below.
  const loading = new Promise<never>((_resolve, reject) => (fail = reject));
  vi.spyOn(assets, 'loadCode').mockImplementationOnce(() => loading);
  await party.queueUp(MATCH_TYPE.SINGLE_MATCH, MAP, [own]);
  void town.battles.addBattleScene(SCENE_BATTLE_TYPE.SINGLE, MAP);
  await party.queueUp(MATCH_TYPE.SINGLE_MATCH, MAP, [other]);
  await party.until(() => own.team && other.scene);
  fail(new Error('The script is gone.'));
  // The opponent gets a result even though the own client never showed a battle, so the failed
  // load must still give the match up.
  await party.until(() => other.scene.battleGameResultData);
  expect(own.team).toBeNull();
});

test('a single battle takes the player out of his team first', async () => {
  const { party, other, own, town, sees } = await meet('demo2');
  await formTeam(party);
  void town.battles.addBattleScene(SCENE_BATTLE_TYPE.SINGLE, MAP);
  await sees('startBattleBtn');
  // The team is left before the battle shows, and the other member remains in it alone.
  expect({ team: own.team, othersLeft: other.team!.arrTeamStatusList.length }).toEqual({ team: null, othersLeft: 1 });
});
