/** The happy wheel with its exchange, and the three wheels of wishes. */
import type { HappyAwardPropInfo, WishAwardInfo } from '../../src/config/records/award';
import type { AwardPropInfo } from '../../src/config/records/prop';
import { ACTIVITY_ID, COST_TYPE, GAME_PROP_ID, WISH_AWARD_TYPE } from '../../src/define';
import { HISTORY_PROPS } from '../../src/define/client';
import { activityTables, claim } from './activityRows';
import { award } from './awards';
import type { FeatureTables } from './feature';
import { PROPS, type PropName } from './propIDs';
import { token } from './tokens';

/** The name of a prop, or the id of one that has no name in `PROPS`. */
type Prize = [prop: string, count: number, weight: number];
export const prizeOf = ([prop, propCount]: Prize): AwardPropInfo => ({
  propID: PROPS[prop as PropName] ?? prop,
  propCount,
});

const { GROUP_PROP, HAPPY_PROP } = GAME_PROP_ID;
const { TOKEN, COUPON } = HISTORY_PROPS;
const GRAND = 2;

/**
 * Groups of prizes: how many of the group lie on a wheel, and how much each of them weighs when the wheel turns. The
 * weights in the list decide which ones lie there, and add up to 10,000.
 */
// biome-ignore format: one group a line
const GROUPS: [selectCount: number, weight: number, ...Prize[]][] = [
  [3, 200, ['coin', 8000, 2500], ['flour', 20, 2500], ['spice', 10, 2000], ['jujube', 8, 2000], ['thimble', 8, 1000]],
  [3, 110, ['clover', 3, 2500], ['skillBook', 5, 2500], ['diamond', 50, 2000], ['key', 2, 1500], [GROUP_PROP, 10, 1500]],
  [1, 20, ['bunGift', 1, 250], ['talentSeal', 1, 500], ['starGem', 1, 750], ['transfer', 1, 1000], ['chest', 2, 1500], ['goldClover', 5, 2000], ['ingot', 500, 1500], ['charm', 5, 2500]],
  [1, 50, [TOKEN, 10, 4000], [COUPON, 10, 4000], ['wish', 5, 2000]],
];

const happyAwardPropInfoList = GROUPS.map(
  ([selectCount, weight, ...prizes], awardType): HappyAwardPropInfo => ({
    awardType,
    selectCount,
    weight,
    arrHappyPropInfoList: prizes.map((prize, i) => ({
      ...prizeOf(prize),
      awardIndex: i + 1,
      probability: prize[2],
      propGrade: awardType === GRAND ? 5 : 0,
      notice: Number(awardType === GRAND),
    })),
  }),
);

const forPoints = (points: number, most: number, name: PropName, count = 1) =>
  claim({ COST_TYPE: COST_TYPE.HAPPY_POINT, COST_VALUE: points, MAX_COUNT: most }, award(name, count));

/** The wheels of wishes, with the twelve prizes of each, clockwise from the top. */
// biome-ignore format: one wheel a line
const WISHES: [WISH_AWARD_TYPE, COST_TYPE, price: number, Prize[]][] = [
  [WISH_AWARD_TYPE.COIN, COST_TYPE.COIN, 1000, [['coin', 600, 18], ['flour', 5, 16], ['key', 1, 2], ['spice', 2, 12], ['jujube', 2, 12], ['wish', 1, 2], ['thimble', 2, 12], ['clover', 1, 6], ['cheese', 20, 8], ['skillBook', 1, 4], ['exp', 100, 6], [GROUP_PROP, 1, 2]]],
  [WISH_AWARD_TYPE.PROP, COST_TYPE.PROP, 1, [['coin', 5000, 16], ['spice', 5, 14], ['chest', 1, 3], ['clover', 2, 14], ['skillBook', 2, 12], ['charm', 1, 4], ['diamond', 20, 10], ['goldClover', 1, 6], ['fireGem', 1, 5], ['key', 1, 6], [TOKEN, 3, 5], [GROUP_PROP, 3, 5]]],
  [WISH_AWARD_TYPE.SUPPER, COST_TYPE.PROP, 2, [['ingot', 30, 15], ['goldClover', 1, 16], ['transfer', 1, 2], ['chest', 1, 10], ['charm', 1, 12], ['starGem', 1, 4], ['diamond', 60, 12], ['talentWater', 1, 6], ['catGem', 1, 4], ['skillBook', 5, 9], [COUPON, 5, 5], [HAPPY_PROP, 3, 5]]],
];

const wishAwardInfos = WISHES.map(
  ([wishAwardType, costCurrencyType, costValue, prizes]): WishAwardInfo => ({
    wishAwardType,
    costCurrencyType,
    costValue,
    tenCostValue: 9 * costValue,
    arrWishPropInfoList: prizes.map((prize) => ({
      ...prizeOf(prize),
      propType: prizeOf(prize).propID,
      probability: prize[2],
    })),
  }),
);
const byWishType = <T>(of: (info: WishAwardInfo) => T): Record<number, T> =>
  Object.fromEntries(wishAwardInfos.map((info) => [info.wishAwardType, of(info)]));

export default {
  happyAwardPropInfoList,
  happyCostPropInfo: Object.fromEntries([1, 2, 4, 8, 12, 16, 24, 40].map((propCount, i) => [i + 1, { propCount }])),
  wishAwardInfos: byWishType((info) => info),
  wishPropTypeInfos: byWishType((info) => info.arrWishPropInfoList.map(({ propType }) => propType)),
  propInfos: token(HAPPY_PROP, '欢乐钥匙', '拧开火锅的炉门，转盘就转起来了。'),
  ...activityTables({
    id: ACTIVITY_ID.HAPPY_EXCHANGE,
    index: 1,
    title: '积分兑换',
    desc: '',
    reset: 'MONTH',
    entries: [
      forPoints(50, 20, 'spice', 5),
      forPoints(100, 10, 'clover', 2),
      forPoints(150, 10, 'skillBook', 3),
      forPoints(200, 5, 'wish', 2),
      forPoints(300, 5, 'goldClover'),
      forPoints(400, 5, 'charm'),
      forPoints(600, 3, 'chest'),
      forPoints(1200, 1, 'starGem'),
      forPoints(2000, 1, 'transfer'),
    ],
  }),
  labels: {
    happy_data_error: '转盘还没准备好，请稍后再试',
    happy_cost: '花100元宝换上8件新奖品，确定吗？奖品抽完以后重置不花钱。',
  },
} satisfies FeatureTables;
