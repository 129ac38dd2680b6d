/*
 * Checks which stages the sandbox lets a player begin, and how far a win moves his progress. Most
 * tests open a session under a named account, ask for a stage by its type, chapter and index, and
 * compare the code of the answer or the progress that is stored afterwards. The team tests reach
 * into the lobby of the player's world to set up a team that the player could not have founded
 * himself. A win is played in full with winStage, or split into beginStage and reportWin where
 * something has to happen in between.
 */
import { expect, test } from 'vitest';
import { lobbyOf } from '../../sandbox/team/lobby';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { CHAPTER_ID, GAME_CODE, MAP_TYPE, MATCH_TYPE, ROLE_BASE_ID } from '../../src/define';
import { logicClient } from '../../src/net/LogicClient';
import { teamClient } from '../../src/net/TeamClient';
import { openAs } from '../play/openAs';
import { after } from '../play/progress';
import { beginStage, reportWin, winStage } from '../play/wins';

const { SUCCESS, CHAPTER_PROGRESS_INVALID, ELITE_NOT_OPEN, BATTLE_RESULT_VITALITY_NOT_ENOUGH } = GAME_CODE;
const { BASE, NIGHTMARE, ELITE } = MAP_TYPE;
const mapAt = (mapType: MAP_TYPE, chapterId: number, index: number) =>
  analysesChapterConfig.getMapInfoByIndex(mapType, chapterId, index)!.mapId;
/**
 * This asks for the battle data and goes no further, so a refusal can be read from the code.
 */
const begin = async (mapId: number) =>
  (await logicClient.ApiGetBattlePlayerData(mapId, [])) as { res: { code: number } };

// The first two rows mark the border: after 5-1, stage 5-2 is open and 5-3 is not.
test.each([
  [BASE, 5, 2, SUCCESS],
  [BASE, 5, 3, CHAPTER_PROGRESS_INVALID],
  [NIGHTMARE, 1, 3, SUCCESS],
  [NIGHTMARE, 2, 1, CHAPTER_PROGRESS_INVALID],
  [ELITE, 2, 1, ELITE_NOT_OPEN],
])('who has passed 5-1 and nightmare 1-2 hears of type %i, %i-%i: %i', async (mapType, chapterId, index, code) => {
  const me = await openAs('demo');
  expect((await me.finish(begin(mapAt(mapType, chapterId, index)))).res.code).toBe(code);
});

test('an author tests the last stage of every mode, though he has reached few of them as a player', async () => {
  const me = await openAs('editor');
  const stages = Object.values(analysesChapterConfig.distMapInfos).filter(({ mapType }) => mapType !== MAP_TYPE.PVP);
  // Later entries overwrite earlier ones of the same type, which leaves the last stage of each.
  const won = Object.values(Object.fromEntries(stages.map(({ mapType, mapId }) => [mapType, mapId])));
  // Emptied first, the map afterwards holds just the stages won here, in the order of the wins.
  me.player.maps.clear();
  for (const mapId of won) await winStage(me, mapId);
  expect([...me.player.maps.keys()]).toEqual(won);
});

test('nobody begins a stage without the vitality for it', async () => {
  const me = await openAs('demo');
  me.player.setValues({ [ROLE_BASE_ID.PASS_VITALITY]: 0 });
  // Stage 5-1 has been passed already, so missing progress cannot be the reason for the refusal.
  expect((await me.finish(begin(mapAt(BASE, 5, 1)))).res.code).toBe(BATTLE_RESULT_VITALITY_NOT_ENOUGH);
});

test('a team takes its members to a stage that none of them could lead one to', async () => {
  const me = await openAs('demo2');
  const mapId = mapAt(BASE, 5, 2);
  const join = (teamId?: number) => me.finish(teamClient.ApiJoinTeam(mapId, teamId));
  expect([await join(), await begin(mapId)]).toMatchObject(Array(2).fill({ res: { code: CHAPTER_PROGRESS_INVALID } }));
  const { world } = me.player;
  // The team is founded in the lobby itself, since the call to found one has just been refused.
  const team = lobbyOf(world).create(MATCH_TYPE.NONE, mapId)!;
  team.add(world.accounts.find('demo')!.player);
  expect([await join(team.teamId), await begin(mapId)]).toMatchObject(Array(2).fill({ res: { code: SUCCESS } }));
});

test('a win in a friend’s team on a locked stage skips none, and the next stage moves the progress', async () => {
  const me = await openAs('demo2', after(1, 1));
  const { world } = me.player;
  const reached = () => [ROLE_BASE_ID.COPY_CHAPTER, ROLE_BASE_ID.COPY_CHAPTER_INDEX].map((id) => me.player.value(id));
  // From 1-1, wins on 1-9 and 2-1 count for nothing, 1-2 is the next stage and counts, and 1-1
  // once more must not set the progress back.
  for (const [chapter, index, now] of [
    [1, 9, [1, 1]],
    [2, 1, [1, 1]],
    [1, 2, [1, 2]],
    [1, 1, [1, 2]],
  ] as const) {
    const mapId = mapAt(BASE, chapter, index);
    const team = lobbyOf(world).create(MATCH_TYPE.NONE, mapId)!;
    team.add(world.accounts.find('demo')!.player);
    await me.finish(teamClient.ApiJoinTeam(mapId, team.teamId));
    await winStage(me, mapId);
    expect(reached(), `after ${chapter}-${index}`).toEqual(now);
  }
});

test('an island that was begun before the season changed skips none of the new one', async () => {
  const me = await openAs('demo');
  const mapId = mapAt(MAP_TYPE.FUSION, CHAPTER_ID.FUSION, 3);
  const begun = await beginStage(me, mapId);
  // Setting the index to 0 stands for the new season. The battle is already running, so its win on
  // island 3 arrives late and must leave the 0 alone.
  me.player.setValues({ [ROLE_BASE_ID.FUSION_PASS_INDEX]: 0 });
  await reportWin(me, mapId, begun);
  expect(me.player.value(ROLE_BASE_ID.FUSION_PASS_INDEX)).toBe(0);
});
