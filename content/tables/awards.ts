/** The short way to write awards. */
import type { AwardInfo, AwardVerifyInfo } from '../../src/config/records/award';
import type { AwardPropInfo } from '../../src/config/records/prop';
import type { AWARD_TYPE, AWARD_VERIFY_TYPE } from '../../src/define';
import { PROPS, type PropName } from './propIDs';

const WAN = 10_000;

/**
 * Above ten thousand cells write whole tens of thousands alone: a prize holds as much as it says. None is just ten thousand,
 * which would stand as "x10000" beside "x2w".
 */
export const award = (name: PropName, count: number): AwardPropInfo => ({
  propID: PROPS[name],
  propCount: count >= WAN ? Math.max(2, Math.ceil(count / WAN)) * WAN : count,
});

/** One step for each threshold. */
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
