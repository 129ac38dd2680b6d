/** The best results on the maps, and who was fastest. */
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import type { MapInfo } from '../../src/config/records/chapter';
import { progressAfter } from '../../src/config/stageProgress';
import { GAME_CODE, MAP_TYPE, ROLE_BASE_ID } from '../../src/define';
import { isRanked, rankRowOf } from '../crowd';
import type { RoleKind } from '../demoAccounts';
import { kept } from '../kept';
import type { Player } from '../Player';
import { onSeed, serve } from '../serve';
import { onNewWeek } from './daily';

const { SUCCESS } = GAME_CODE;
const RANK_LENGTH = 10;

/** A player's best times of this week, by map. When they are first asked for, all of his earlier times count. */
const weekOf = kept('weeklyTimes', ({ maps }) => ({
  times: Object.fromEntries([...maps.values()].map(({ mapId, passTime }) => [mapId, passTime])),
}));
onNewWeek((player) => {
  weekOf(player).times = {};
});

export const weeklyTime = (player: Player, mapId: number): number | undefined => weekOf(player).times[mapId];

export function countWeeklyTime(player: Player, mapId: number, passTime: number): void {
  weekOf(player).times[mapId] = Math.min(weeklyTime(player, mapId) ?? passTime, passTime);
}

export const progressOf = (player: Player, map: MapInfo): Record<number, number> =>
  progressAfter(map, (baseId) => player.value(baseId));

/** Marks the first maps of a type as passed with these stars, as if the role had played. The last one stays open. */
export function passMaps(player: Player, mapType: MAP_TYPE, stars: readonly number[]): void {
  const maps = analysesChapterConfig
    .getChapterInfoByType(mapType)
    .flatMap(({ chapterId }) => analysesChapterConfig.getMapInfoByType(mapType, chapterId));
  for (const [i, map] of maps.slice(0, -1).slice(0, stars.length).entries()) {
    const [, limit = 0] = map.arrStarList;
    const mapStar = stars[i]!;
    const passTime = limit + (((player.uin * 37 + map.mapId * 11) % 60) + 1) * (mapStar > 1 ? -1 : 1);
    player.maps.set(map.mapId, { mapId: map.mapId, mapStar, passTime });
    Object.assign(player.values, progressOf(player, map));
  }
}

const USUAL_STARS = [3, 3, 2, 3, 1, 3, 2, 3, 2, 3];
/** Stars for all stages up to this one, as `passMaps` takes them. */
export const starsUpTo = (chapter: number, index: number) =>
  Array.from({ length: (chapter - 1) * USUAL_STARS.length + index }, (_, i) => USUAL_STARS[i % USUAL_STARS.length]!);

/** How far the roles have come. Stage 5-1 opens the last feature, and 4-3 the last that is played together. */
const STARS: Record<RoleKind, { normal: number[]; nightmare: number[] }> = {
  fresh: { normal: [], nightmare: [] },
  demo: { normal: starsUpTo(5, 1), nightmare: [3, 2] },
  demo2: { normal: starsUpTo(4, 3), nightmare: [] },
};

onSeed((player, kind) => {
  Object.assign(player.values, { [ROLE_BASE_ID.COPY_CHAPTER]: 1, [ROLE_BASE_ID.COPY_CHAPTER_INDEX]: 0 });
  passMaps(player, MAP_TYPE.BASE, STARS[kind].normal);
  passMaps(player, MAP_TYPE.NIGHTMARE, STARS[kind].nightmare);
});

serve('logic/map/GetMapDataByUin', ({ uin }, player) => ({
  code: SUCCESS,
  distMapDatas: Object.fromEntries(player.world.accounts.findPlayer(uin)?.maps ?? []),
}));

serve('logic/map/GetMapWeeklyRankList', ({ logicGroupId, mapId }, { world }) => {
  const arrMapWeeklyRankList = world.accounts.everybody
    .filter(isRanked)
    .flatMap((player) => {
      const passTime = weeklyTime(player, mapId);
      return passTime === undefined ? [] : { player, passTime };
    })
    .sort((a, b) => a.passTime - b.passTime)
    .slice(0, RANK_LENGTH)
    .map(({ player, passTime }, i) => ({ ...rankRowOf(player, 0, i + 1, passTime), logicGroupId, passTime }));
  return { code: SUCCESS, arrMapWeeklyRankList };
});
