/*
 * Defines three calls for rank lists that share the reply field `arrRankDataList`, so one reader
 * can serve them all. The activity rank also needs a period and a count.
 */
import { code } from '../fields';
import { RankData } from '../records';
import { api, f, list, num, opt } from '../schema';

export const rank = {
  GetActivityRankDataListByType: api(
    394,
    [f('activityRankType', num), f('beginTime', num), f('endTime', num), f('rankCount', num)],
    [code, opt('arrRankDataList', list(RankData))],
  ),
  GetRankDataListByType: api(395, [f('totalRankType', num)], [code, opt('arrRankDataList', list(RankData))]),
  GetWeeklyHotPointRankDataList: api(396, [], [code, opt('arrRankDataList', list(RankData))]),
};
