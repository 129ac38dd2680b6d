import { byNumber, type Held, key, keyOf, list, needed, num, optional, or, row, text } from '../columns';
import { AwardPropInfo } from './prop';

export const AwardVerifyInfo = row({
  /** The bit that marks the step as taken. */
  awardIndex: num,
  /** What the step asks for, by AWARD_VERIFY_TYPE. */
  verifyAwardValues: byNumber(num),
  arrAwardPropInfoList: list(AwardPropInfo),
  /** Not in the table: screens store here whether the award can be claimed. */
  receiveStatus: optional(num),
});
export type AwardVerifyInfo = Held<typeof AwardVerifyInfo>;

export const AwardInfo = row({
  awardType: key(num),
  awardTitle: text,
  awardDesc: text,
  arrAwardVerifyInfoList: list(AwardVerifyInfo),
});
export type AwardInfo = Held<typeof AwardInfo>;

export const StarAwardInfo = row({
  ...AwardPropInfo.columns,
  mapType: keyOf(num, 0),
  chapterId: keyOf(num, 1),
  awardIndex: num,
  /** The number of stars that the player needs in this chapter. */
  maxCount: num,
  awardDesc: text,
});
export type StarAwardInfo = Held<typeof StarAwardInfo>;

export const WishAwardInfo = row({
  wishAwardType: key(num),
  /** The kinds of prizes. Only the server knows which prop a kind gives. */
  arrWishPropInfoList: list(
    row({ propType: needed(text), probability: num, propID: optional(text), propCount: optional(num) }),
  ),
  costCurrencyType: needed(num),
  costValue: needed(num),
  tenCostValue: or(num, ({ costValue }) => 10 * Number(costValue)),
});
export type WishAwardInfo = Held<typeof WishAwardInfo>;

export const HappyPropInfo = row({
  ...AwardPropInfo.columns,
  awardIndex: num,
  /** In hundredths of a percent. */
  probability: num,
  propGrade: num,
  notice: num,
  propName: optional(text),
});
export type HappyPropInfo = Held<typeof HappyPropInfo>;

export const HappyAwardPropInfo = row({
  awardType: num,
  selectCount: num,
  weight: num,
  arrHappyPropInfoList: list(HappyPropInfo),
});
export type HappyAwardPropInfo = Held<typeof HappyAwardPropInfo>;
