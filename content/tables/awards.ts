/** The short way to write awards. */
import type { AwardInfo, AwardVerifyInfo } from '../../src/config/records/award';
import type { AwardPropInfo } from '../../src/config/records/prop';
import type { AWARD_TYPE, AWARD_VERIFY_TYPE } from '../../src/define';
import { PROPS, type PropName } from './propIDs';

export const award = (name: PropName, propCount: number): AwardPropInfo => ({ propID: PROPS[name], propCount });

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
