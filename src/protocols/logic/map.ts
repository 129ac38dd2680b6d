/*
 * Defines the calls for map progress and for weekly ranks by chapter or by single map.
 */
import { code } from '../fields';
import { MapData, RankData } from '../records';
import { api, f, list, mapByNumber, num, opt } from '../schema';

/**
 * The two rank calls name their lists differently, so their replies can't be read by the same
 * field.
 */
export const map = {
  GetChapterWeeklyRankList: api(
    324,
    [f('logicGroupId', num), f('chapterId', num), f('mapType', num)],
    [code, opt('arrRankDataList', list(RankData))],
  ),
  GetMapDataByUin: api(325, [f('uin', num)], [code, opt('distMapDatas', mapByNumber(MapData))]),
  GetMapWeeklyRankList: api(
    326,
    [f('logicGroupId', num), f('mapId', num)],
    [code, opt('arrMapWeeklyRankList', list(RankData))],
  ),
};
