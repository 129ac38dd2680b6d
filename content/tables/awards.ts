/** The short way to write awards, and the wheel of wishes. */
import type { AwardInfo, AwardVerifyInfo, WishAwardInfo } from '../../src/config/records/award';
import type { AwardPropInfo } from '../../src/config/records/prop';
import { type AWARD_TYPE, type AWARD_VERIFY_TYPE, COST_TYPE, WISH_TYPE } from '../../src/define';
import type { FeatureTables } from './feature';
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

// The wheel of wishes shows its prizes in this order.
const WHEELS: Record<number, [name: PropName, weight: number][]> = {
  [WISH_TYPE.GENERAL]: [
    ['coin', 300],
    ['flour', 250],
    ['spice', 200],
    ['jujube', 150],
    ['clover', 80],
    ['key', 20],
  ],
  [WISH_TYPE.HIGH]: [
    ['coin', 250],
    ['spice', 250],
    ['clover', 200],
    ['skillBook', 150],
    ['goldClover', 100],
    ['chest', 50],
  ],
  [WISH_TYPE.DEVOUT]: [
    ['ingot', 250],
    ['goldClover', 250],
    ['chest', 200],
    ['charm', 150],
    ['starGem', 100],
    ['transfer', 50],
  ],
};
const wishPropTypeInfos: Record<number, string[]> = Object.fromEntries(
  Object.entries(WHEELS).map(([type, prizes]) => [type, prizes.map(([name]) => PROPS[name])]),
);
const wishAwardInfos: Record<number, WishAwardInfo> = Object.fromEntries(
  Object.entries(WHEELS).map(([type, prizes]): [string, WishAwardInfo] => {
    const paysCoins = Number(type) === WISH_TYPE.GENERAL;
    return [
      type,
      {
        wishAwardType: Number(type),
        arrWishPropInfoList: prizes.map(([name, probability]) => ({ propType: PROPS[name], probability })),
        costCurrencyType: paysCoins ? COST_TYPE.COIN : COST_TYPE.PROP,
        costValue: paysCoins ? 1000 : Number(type) - 1,
        tenCostValue: paysCoins ? 9000 : 9 * (Number(type) - 1),
      },
    ];
  }),
);

export default {
  wishPropTypeInfos,
  wishAwardInfos,
} satisfies FeatureTables;
