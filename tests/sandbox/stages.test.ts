import { expect, test } from 'vitest';
import { lobbyOf } from '../../sandbox/team/lobby';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { GAME_CODE, MAP_TYPE, MATCH_TYPE, ROLE_BASE_ID } from '../../src/define';
import { logicClient } from '../../src/net/LogicClient';
import { teamClient } from '../../src/net/TeamClient';
import { openAs } from '../play/openAs';

const { SUCCESS, CHAPTER_PROGRESS_INVALID, ELITE_NOT_OPEN, BATTLE_RESULT_VITALITY_NOT_ENOUGH } = GAME_CODE;
const { BASE, NIGHTMARE, ELITE } = MAP_TYPE;
const mapAt = (mapType: MAP_TYPE, chapterId: number, index: number) =>
  analysesChapterConfig.getMapInfoByIndex(mapType, chapterId, index)!.mapId;
const begin = async (mapId: number) =>
  (await logicClient.ApiGetBattlePlayerData(mapId, [])) as { res: { code: number } };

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

test('nobody begins a stage without the vitality for it', async () => {
  const me = await openAs('demo');
  me.player.setValues({ [ROLE_BASE_ID.PASS_VITALITY]: 0 });
  expect((await me.finish(begin(mapAt(BASE, 5, 1)))).res.code).toBe(BATTLE_RESULT_VITALITY_NOT_ENOUGH);
});

test('a team takes its members to a stage that none of them could lead one to', async () => {
  const me = await openAs('demo2');
  const mapId = mapAt(BASE, 5, 2);
  const join = (teamId?: number) => me.finish(teamClient.ApiJoinTeam(mapId, teamId));
  expect([await join(), await begin(mapId)]).toMatchObject(Array(2).fill({ res: { code: CHAPTER_PROGRESS_INVALID } }));
  const { world } = me.player;
  const team = lobbyOf(world).create(MATCH_TYPE.NONE, mapId)!;
  team.add(world.accounts.find('demo')!.player);
  expect([await join(team.teamId), await begin(mapId)]).toMatchObject(Array(2).fill({ res: { code: SUCCESS } }));
});
