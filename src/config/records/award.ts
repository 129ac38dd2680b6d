import type { AwardPropInfo } from './prop';

export interface AwardVerifyInfo {
  /** The bit that marks the step as taken. */
  awardIndex: number;
  /** What the step asks for, by AWARD_VERIFY_TYPE. */
  verifyAwardValues: Record<number, number>;
  arrAwardPropInfoList: AwardPropInfo[];
  /** Screens note the claim state here. */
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
  /** Stars that the chapter's maps must total. */
  maxCount: number;
  awardDesc: string;
}

export interface WishAwardInfo {
  wishAwardType: number;
  /** Prizes by their kind; what exactly each one is concerns the server alone. */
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
