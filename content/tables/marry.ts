/** Weddings, and what couples have: levels, their trial, their shop and their weekly awards. */
import type { ShopPropInfo, WeddingInfo } from '../../src/config/records/game';
import type { AwardPropInfo, GiftContent, GiftInfo } from '../../src/config/records/prop';
import {
  ACTIVITY_ID,
  AWARD_TYPE,
  AWARD_VERIFY_TYPE,
  CHAPTER_ID,
  COST_TYPE,
  DIST_CURRENCY_PROP,
  GIFT_CONTENT_TYPE,
  GIFT_OPERATOR,
  MAP_TYPE,
  PROP_SUBTYPE,
  ROLE_GANDER_TYPE,
  SHOP_TYPE_INDEX,
} from '../../src/define';
import { FOOD_IDS } from '../cast';
import { activityTables, rankTiers } from './activityRows';
import { award, info, steps } from './awards';
import { mapTables, props, road } from './battle/maps';
import { raids } from './battle/stages/raids';
import type { FeatureTables } from './feature';
import { STAMP } from './mail';
import { PROPS, wrapped } from './propIDs';
import { shopRows } from './shopRows';
import { boundProp, token } from './tokens';

/**
 * The ids stand here once because several tables below must agree on them: the prop rows, the gift
 * contents, the wedding presents, the prices of the shop and the prizes of the ranking.
 */
export const LOVE_PROPS = {
  coin: '0x10011115',
  sweets: '0x20001070',
  groomsGift: '0x20000154',
  bridesGift: '0x20000155',
  lock: '0x20001223',
} as const;

const { sweets, groomsGift, bridesGift, lock } = LOVE_PROPS;
/**
 * An amount of love coins in the shape of an award, so that it can stand beside what award() makes
 * in gifts, steps and ranks.
 */
const love = (count: number) => props(LOVE_PROPS.coin, count);

/**
 * Each row is used twice: its name and description make the prop in the bag, its contents make the
 * gift that comes out. Both are filed under the same propID, which is how the bag finds its
 * contents. Any number of contents may follow the description.
 */
const GIFTS: [propID: string, name: string, desc: string, ...contents: AwardPropInfo[]][] = [
  [sweets, '喜糖盒', '糖底下压着爱情币和四叶草。', love(52), award('clover', 2)],
  [groomsGift, '新郎的红包', '里面是一颗大力宝石和一把钻石。', award('strongGem', 1), award('diamond', 520)],
  [bridesGift, '新娘的首饰盒', '里面是一颗摘星宝石和一把钻石。', award('starGem', 1), award('diamond', 520)],
  [lock, '同心锁', '锁着许多爱情币，还有2级四叶草。', love(520), award('goldClover', 5)],
];

/** A currency goes into the purse, not into the bag. */
function giftContent({ propID, propCount }: AwardPropInfo): GiftContent {
  // The lookup decides the kind: an id without an entry is an ordinary prop. The test is against
  // undefined and not for a falsy value, so a currency whose baseId were 0 would still go into the
  // purse.
  const baseId = DIST_CURRENCY_PROP[propID]?.baseId;
  return baseId === undefined
    ? { giftContentType: GIFT_CONTENT_TYPE.PROP, propID, propCount }
    : { giftContentType: GIFT_CONTENT_TYPE.CURRENCY, baseId, value: propCount };
}

/**
 * The gap in the pattern skips the description, which belongs to the prop alone. The order of the
 * contents is kept: the 同心锁 gives its 520 love coins first, then the 5 goldClover.
 */
const giftInfo = ([giftID, giftName, , ...contents]: (typeof GIFTS)[number]): GiftInfo => ({
  giftID,
  giftName,
  operator: GIFT_OPERATOR.OPEN_TIP,
  arrGiftContentList: contents.map(giftContent),
});

/**
 * Without a list of her own the bride gets the same presents as the groom. So the first wedding
 * gives a box of sweets to both, while the second differs only in the first present, groomsGift
 * for him and bridesGift for her. Only the price in coins varies between weddings; the 99 of MONEY
 * is the same for each.
 */
const wedding = (weddingType: number, weddingName: string, coins: number, his: string[], hers = his): WeddingInfo => ({
  weddingType,
  weddingName,
  durationTime: 1800,
  mapId: 200101,
  distCostCurrency: { [COST_TYPE.COIN]: coins, [COST_TYPE.MONEY]: 99 },
  distAwardPropInfos: {
    [ROLE_GANDER_TYPE.BOY]: his.map((propID) => props(propID)),
    [ROLE_GANDER_TYPE.GIRL]: hers.map((propID) => props(propID)),
  },
});

/**
 * Points for each level of love. The order of the keys makes the level numbers: 情窦初开 is level 1 at
 * 0 points, 白头偕老 level 4 at 3000. JavaScript keeps the written order for such names, but would
 * move a key that looks like a whole number to the front, so a level must not be named by a bare
 * number.
 */
const LEVELS = { 情窦初开: 0, 柴米油盐: 300, 相濡以沫: 1000, 白头偕老: 3000 };

// biome-ignore format: one stage a line
const TRIAL = road(2024101, MAP_TYPE.COUPLE_COPY, CHAPTER_ID.NEWCOMER_HALL, raids(2, ['stove', 'xiaolong', 'hotpot', 'egg', 'mooncake', 'chestnut'], [
  ['守住喜糖', '老鼠闻着甜味来了。', 'banquet', ['thimble', 'spring', 'scout'], 'clover'],
  ['交杯茶', '两杯茶，一杯也不能洒。', 'banquet', ['thimble', 'cracker', 'spring'], 'charm'],
  ['百年好合糕', '漏勺元帅惦记着最上面那层。', 'banquet', ['thimble', 'spring', 'cracker'], 'chest', 'general'],
]));

/**
 * The cost type PROP does not say which prop is paid, so the price must also carry the coin's id
 * in costPropID.
 */
const forLove = (costValue: number) => ({ costType: COST_TYPE.PROP, costValue, costPropID: LOVE_PROPS.coin });

/**
 * Goods and price of the couples' shop. Only the stamps cost ordinary coins; all other goods are
 * paid with love coins from the trial, the weekly steps and the ranking.
 */
const GOODS: [goods: AwardPropInfo, price: ShopPropInfo['costCurrency']][] = [
  [props(STAMP, 5), { costType: COST_TYPE.COIN, costValue: 500 }],
  [award('clover', 2), forLove(10)],
  [award('skillBook', 3), forLove(20)],
  [award('key', 1), forLove(20)],
  [award('charm', 1), forLove(30)],
  [award('goldClover', 1), forLove(40)],
  [props(PROPS.starGem), forLove(99)],
  [props(PROPS.transfer), forLove(131)],
  [props(wrapped(FOOD_IDS.zongzi)), forLove(52)],
  [props(wrapped(FOOD_IDS.egg)), forLove(120)],
];

/**
 * The spreads merge only at the top level: a table that mapTables or activityTables returned under
 * a name already written above them would replace that one whole. Such rows have to be joined by
 * hand, as propInfos does with the token and the gift bags. In lovePassMap a stage's index serves
 * both as its place and as its love level, so stage 2 goes with level 2.
 */
export default {
  propInfos: {
    ...token(LOVE_PROPS.coin, '爱情币', '爱的试炼里掉落，在爱情商店里用。'),
    ...Object.fromEntries(GIFTS.map(([id, name, desc]) => [id, boundProp(id, name, desc, 4, PROP_SUBTYPE.GIFT_BAG)])),
  },
  giftInfos: Object.fromEntries(GIFTS.map((gift) => [gift[0], giftInfo(gift)])),
  wedding: [
    wedding(1, '百万婚礼', 5_000_000, [sweets]),
    wedding(2, '千万婚礼', 50_000_000, [groomsGift, sweets, lock], [bridesGift, sweets, lock]),
  ],
  loveLevel: Object.entries(LEVELS).map(([loveLevelName, lovePoint], i) => ({
    loveLevel: i + 1,
    loveLevelName,
    lovePoint,
    distCostCurrency: {},
  })),
  lovePassMap: TRIAL.map(({ info: { mapId, index } }) => ({
    lovePassMapId: mapId,
    passLoveLevel: index,
    passIndex: index,
  })),
  ...mapTables(TRIAL, {
    chapters: { [CHAPTER_ID.NEWCOMER_HALL]: '爱的试炼' },
    // The love coins grow with the stage: 10 for index 1, 20 for index 2, 30 for index 3.
    awards: ({ info: { index } }) => ({ 3: { arrPropAwardList: [love(10 * index)] } }),
  }),
  shopInfos: {
    [SHOP_TYPE_INDEX.LOVE]: shopRows(GOODS.map(([goods, costCurrency]) => ({ ...goods, costCurrency }))),
  },
  awardInfos: {
    [AWARD_TYPE.HOT_LOVE_POINT]: info(
      AWARD_TYPE.HOT_LOVE_POINT,
      '每周热恋值奖励',
      '本周热恋值达到HOT_LOVE_POINT',
      steps(AWARD_VERIFY_TYPE.HOT_LOVE_POINT, [
        [200, love(10), award('coin', 2000)],
        [400, love(15), award('clover', 2)],
        [600, love(20), award('skillBook', 3)],
        [800, love(30), award('charm', 1)],
        [1000, love(52), award('goldClover', 2), award('ingot', 52)],
      ]),
    ),
  },
  ...activityTables({
    id: ACTIVITY_ID.LOVE_RANK,
    index: 0,
    title: '热恋排行',
    desc: '第START_RANK-END_RANK名虚位以待',
    entries: rankTiers(
      [1, props(lock), award('ingot', 131)],
      [2, love(200), award('goldClover', 3)],
      [3, love(100), award('goldClover', 1)],
      [10, props(sweets)],
    ),
  }),
} satisfies FeatureTables;
