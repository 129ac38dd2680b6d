/*
 * Defines the calls that list and claim awards, from gift codes and daily gifts to rank, star and
 * wish awards. Most claims reply with the shared `awards` field, while the guide and wish awards
 * have lists of their own, so a caller can't read all results in the same way.
 */
import { awards, code } from '../fields';
import { AwardItemData, HappyAwardData, MaintainAwardData, RankAwardData, WishPropData } from '../records';
import { api, f, list, num, opt, text } from '../schema';

/**
 * A star award is named by map type, chapter and index together, because the index alone does not
 * tell the chapter. `ResetHappyAwardDataList` returns the new list along with `costValue` and
 * `happyPoint`, so no second call for the list is needed.
 */
export const award = {
  GetAllRankAwardDataList: api(209, [], [code, opt('arrRankAwardDataList', list(RankAwardData))]),
  GetBeginnerGuideAward: api(
    210,
    [f('awardIndex', num), f('beginnerGuideProgress', num)],
    [code, opt('arrGiftDataList', list(AwardItemData))],
  ),
  GetHappyAwardDataList: api(211, [], [code, opt('arrHappyAwardDataList', list(HappyAwardData))]),
  GetMaintainAwardDataList: api(212, [], [code, opt('arrMaintainAwardDataList', list(MaintainAwardData))]),
  RequestGetAchieveAward: api(213, [f('achieveId', num)], [code, awards]),
  RequestGetAward: api(214, [f('awardType', num), f('awardIndex', num)], [code, awards]),
  RequestGetCdkAward: api(215, [f('cdk', text)], [code, awards]),
  RequestGetDailyVipAward: api(216, [], [code, awards]),
  RequestGetHappyAward: api(217, [], [code, opt('happyAwardData', HappyAwardData)]),
  RequestGetMaintainAwardData: api(218, [], [code, awards]),
  RequestGetRankAwardData: api(219, [f('id', num)], [code, awards, opt('rankAwardData', RankAwardData)]),
  RequestGetStarAward: api(220, [f('mapType', num), f('chapterId', num), f('awardIndex', num)], [code, awards]),
  RequestGetWishAward: api(
    221,
    [f('wishAwardType', num), f('wishCount', num), f('freeWish', num)],
    [code, opt('arrWishPropInfoList', list(WishPropData))],
  ),
  ResetHappyAwardDataList: api(
    222,
    [],
    [code, opt('costValue', num), opt('happyPoint', num), opt('arrHappyAwardDataList', list(HappyAwardData))],
  ),
};
