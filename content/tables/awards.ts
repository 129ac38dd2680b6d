/** The short way to write awards. */
import type { AwardInfo, AwardVerifyInfo } from '../../src/config/records/award';
import type { AwardPropInfo } from '../../src/config/records/prop';
import type { AWARD_TYPE, AWARD_VERIFY_TYPE } from '../../src/define';
import { PROPS, type PropName } from './propIDs';

const WAN = 10_000;

/**
 * Cells write counts above ten thousand in whole tens of thousands, such as "x2w", so these counts are rounded up. Ten
 * thousand becomes twenty thousand, since cells would write it as "x10000".
 */
export const award = (name: PropName, count: number): AwardPropInfo => ({
  propID: PROPS[name],
  propCount: count >= WAN ? Math.max(2, Math.ceil(count / WAN)) * WAN : count,
});

/** The steps of an award, one for each threshold. */
export const steps = (
  measure: AWARD_VERIFY_TYPE,
  list: [value: number, ...awards: AwardPropInfo[]][],
): AwardVerifyInfo[] =>
  list.map(([value, ...arrAwardPropInfoList], i) => ({
    awardIndex: i + 1,
    verifyAwardValues: { [measure]: value },
    arrAwardPropInfoList,
  }));
export const info = (
  awardType: AWARD_TYPE,
  awardTitle: string,
  awardDesc: string,
  arrAwardVerifyInfoList: AwardVerifyInfo[],
): AwardInfo => ({ awardType, awardTitle, awardDesc, arrAwardVerifyInfoList });
