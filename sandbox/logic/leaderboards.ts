/** The overall rankings, and the weekly race through a chapter. */
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { GAME_CODE, TOTAL_RANK_TYPE as KIND, MAP_TYPE, ROLE_BASE_ID } from '../../src/define';
import { type Race, ranking } from '../crowd';
import type { Player } from '../Player';
import { serve } from '../serve';
import { weeklyTime } from './map';
import { coupleRanking } from './marry/couples';
import { spentSoFar } from './spending';

/**
 * Answers two calls with lists that `ranking` builds from a race, which tells how a player is
 * scored and what crowd runs along. Overall kinds look up their race in `BOARDS`, except love,
 * which ranks couples. The weekly call builds a race for the requested chapter. In both, a greater
 * score is better, so times are turned round first.
 */
const { SUCCESS } = GAME_CODE;
/** Rankings by time list the greatest value first, so a value is what is left of this time. Clients count back. */
const [FLOOR_SECONDS, ALL_SECONDS] = [600, 100_000];

const counter = (baseId: number) => (player: Player) => player.value(baseId);
/**
 * Packs both into one number: the floor from bit 16 up, the seconds left of 600 below it, so a
 * higher floor beats any time. Floor 3 in 140 seconds gives 196608 + 460 = 197068. Floor 0 scores
 * 0.
 */
const climb = (floor: number, seconds: number) => floor && (floor << 16) | Math.max(0, FLOOR_SECONDS - seconds);

function highestClimb(player: Player): number {
  const climbs = [...player.maps.values()].flatMap(({ mapId, passTime }) => {
    const map = analysesChapterConfig.getMapInfoById(mapId);
    return map?.mapType === MAP_TYPE.MAGIC_TOWER ? climb(map.index, passTime) : [];
  });
  // The extra 0 is the score without any tower map; `Math.max` of nothing would be -Infinity.
  return Math.max(0, ...climbs);
}

const BOARDS: Partial<Record<number, Race>> = {
  [KIND.LEVEL]: { reached: counter(ROLE_BASE_ID.EXP), crowd: counter(ROLE_BASE_ID.EXP) },
  [KIND.VIP]: { reached: counter(ROLE_BASE_ID.VIP), crowd: counter(ROLE_BASE_ID.VIP) },
  [KIND.PVP]: { reached: counter(ROLE_BASE_ID.PVP_POINT), crowd: [1800, 40] },
  [KIND.CONSUME]: { reached: (player) => spentSoFar(player, ROLE_BASE_ID.MONEY), crowd: [3600, 80] },
  [KIND.UNLIMIT]: { reached: counter(ROLE_BASE_ID.CHALLENGE_MAX_INDEX), crowd: [12, 1] },
  [KIND.MAGIC]: { reached: highestClimb, crowd: ({ uin }) => climb(1 + (uin % 6), 140 + ((uin * 37) % 200)) },
};

serve('logic/rank/GetRankDataListByType', ({ totalRankType: rankType }, { world }) => {
  if (rankType === KIND.LOVE) {
    return { code: SUCCESS, arrRankDataList: coupleRanking(world, ROLE_BASE_ID.MARRY_LOVE_POINT) };
  }
  const board = BOARDS[rankType];
  return { code: SUCCESS, arrRankDataList: board ? ranking(world, { ...board, rankType }) : [] };
});

/** Only players who have passed every stage of the chapter this week take part. */
export function chapterRace(mapType: number, chapterId: number): Race {
  const maps = analysesChapterConfig.getMapInfoByType(mapType, chapterId);
  const reached = (player: Player) => {
    // A stage not passed this week costs all 100,000 seconds and so brings the score to 0. Stages
    // of 50, 70 and 80 seconds score 99,800. The length is tested because `reduce` without a start
    // value throws on an empty list.
    const times = maps.map(({ mapId }) => weeklyTime(player, mapId) ?? ALL_SECONDS);
    return times.length ? Math.max(0, ALL_SECONDS - times.reduce((sum, time) => sum + time)) : 0;
  };
  return { reached, crowd: reached };
}

serve('logic/map/GetChapterWeeklyRankList', ({ chapterId, mapType }, { world }) => {
  const ranks = ranking(world, { ...chapterRace(mapType, chapterId), rankType: 0 });
  return { code: SUCCESS, arrRankDataList: ranks.map((rank) => ({ ...rank, chapterId })) };
});
