import type { AwardPropInfo } from './prop';

export interface AwardVerifyInfo {
  /** The bit that marks the step as taken. */
  awardIndex: number;
  /** What the step asks for, by AWARD_VERIFY_TYPE. */
  verifyAwardValues: Record<number, number>;
  arrAwardPropInfoList: AwardPropInfo[];
  /** Not in the table: screens store here whether the award can be claimed. */
  receiveStatus?: number;
}

export interface AwardInfo {
  awardType: number;
  awardTitle: string;
  awardDesc: string;
  arrAwardVerifyInfoList: AwardVerifyInfo[];
}

export interface StarAwardInfo extends AwardPropInfo {
  mapType: number;
  chapterId: number;
  awardIndex: number;
  /** The number of stars that the player needs in this chapter. */
  maxCount: number;
  awardDesc: string;
}

export interface WishAwardInfo {
  wishAwardType: number;
  /** The kinds of prizes. Only the server knows which prop a kind gives. */
  arrWishPropInfoList: ({ propType: string; probability: number } & Partial<AwardPropInfo>)[];
  costCurrencyType: number;
  costValue: number;
  tenCostValue: number;
}

export interface HappyPropInfo extends AwardPropInfo {
  awardIndex: number;
  /** In hundredths of a percent. */
  probability: number;
  propGrade: number;
  notice: number;
  propName?: string;
}

export interface HappyAwardPropInfo {
  awardType: number;
  selectCount: number;
  weight: number;
  arrHappyPropInfoList: HappyPropInfo[];
}
