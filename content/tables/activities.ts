/** Activities, and the goods of the shops. */
import type { ActivityAwardInfo, ActivityInfo, TreasureActivityInfo } from '../../src/config/records/activity';
import type { ShopPropInfo } from '../../src/config/records/game';
import type { AwardPropInfo } from '../../src/config/records/prop';
import {
  ACTIVITY_AWARD_VERIFY_TYPE,
  ACTIVITY_EXCHANGE_TYPE,
  ACTIVITY_ID,
  ACTIVITY_RESET_TYPE,
  COST_TYPE,
  SHOP_TYPE_INDEX,
} from '../../src/define';
import { FOOD_IDS, MOUSE_IDS, THINGS } from '../cast';
import { award } from './awards';
import type { FeatureTables } from './feature';
import { PROPS, type PropName, wrapped } from './propIDs';

type Measures = Partial<Record<ACTIVITY_AWARD_VERIFY_TYPE, number>>;
const V = ACTIVITY_AWARD_VERIFY_TYPE;

const steps = (type: ACTIVITY_EXCHANGE_TYPE, list: [Measures, ...AwardPropInfo[]][]): ActivityAwardInfo[] =>
  list.map(([verifyAwardValues, ...arrAwardPropInfoList], i) => ({
    awardIndex: i + 1,
    activityExchangeType: type,
    verifyAwardValues: verifyAwardValues as Record<number, number>,
    arrAwardPropInfoList,
  }));
const claims = (...list: [Measures, ...AwardPropInfo[]][]) => steps(ACTIVITY_EXCHANGE_TYPE.AWARD, list);

const ACTIVITIES: Omit<ActivityInfo, 'uniqueId' | 'verifyActivityValues'>[] = [
  {
    activityId: ACTIVITY_ID.FIRST_RECHARGE_RMB,
    activityIndex: 1,
    title: '首充三选',
    titleDesc: '三档首充，各有一位帮手',
    awardDesc: '首次充值FIRST_RECHARGE_RMB元',
    activityResetType: ACTIVITY_RESET_TYPE.NONE,
    arrActivityAwardInfoList: claims(
      [{ [V.FIRST_RECHARGE_RMB]: 6 }, award('iceGift', 1)],
      [{ [V.FIRST_RECHARGE_RMB]: 12 }, award('bunGift', 1), award('clover', 5)],
      [{ [V.FIRST_RECHARGE_RMB]: 30 }, award('chest', 2), award('key', 2), award('goldClover', 3)],
    ),
  },
  {
    activityId: ACTIVITY_ID.FIRST_RECHARGE_RMB,
    activityIndex: 2,
    title: '首次充值',
    titleDesc: '第一次充值，师傅送你一位得力帮手',
    awardDesc: '首次充值任意金额',
    activityResetType: ACTIVITY_RESET_TYPE.NONE,
    arrActivityAwardInfoList: claims([{ [V.FIRST_RECHARGE_RMB]: 6 }, award('bunGift', 1), award('goldClover', 2)]),
  },
  {
    activityId: ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB,
    activityIndex: 1,
    title: '每日首充',
    titleDesc: '每天第一笔充值都有加菜',
    awardDesc: '今日充值DAILY_PAY_RMB元',
    activityResetType: ACTIVITY_RESET_TYPE.DAILY,
    arrActivityAwardInfoList: claims(
      [{ [V.DAILY_PAY_RMB]: 6 }, award('clover', 2)],
      [{ [V.DAILY_PAY_RMB]: 18 }, award('goldClover', 1), award('spice', 5)],
    ),
  },
  {
    activityId: ACTIVITY_ID.MONTH_CARD_RMB,
    activityIndex: 1,
    title: '月卡',
    titleDesc: '三十天，天天有体力',
    awardDesc: '持有月卡即可领取',
    activityResetType: ACTIVITY_RESET_TYPE.DAILY,
    arrActivityAwardInfoList: claims([{ [V.MONTH_CARD_RMB]: 30, [V.MONTH_CARD_LEVEL]: 3 }, award('ingot', 30)]),
  },
];
const activityInfos: Record<number, ActivityInfo> = Object.fromEntries(
  ACTIVITIES.map((activity, i) => [i + 1, { uniqueId: i + 1, verifyActivityValues: {}, ...activity }]),
);

interface Goods {
  propID: string;
  costType: COST_TYPE;
  cost: number;
  /** Most in one purchase. */
  max?: number;
}
const goods = (propID: string, costType: COST_TYPE, cost: number, max = 99): Goods => ({ propID, costType, cost, max });
const prop = (name: PropName, costType: COST_TYPE, cost: number, max?: number) =>
  goods(PROPS[name], costType, cost, max);
const { COIN, MONEY, CHEESE } = COST_TYPE;

const SHOPS: Partial<Record<SHOP_TYPE_INDEX, Goods[]>> = {
  [SHOP_TYPE_INDEX.PROP]: [
    prop('flour', COIN, 100),
    prop('jujube', COIN, 300),
    prop('spice', COIN, 800, 10),
    prop('clover', MONEY, 20),
    prop('charm', MONEY, 50),
    prop('key', MONEY, 30),
    prop('skillBook', MONEY, 25),
    prop('speed', MONEY, 10, 5),
    prop('rename', MONEY, 100),
    prop('loudspeaker', MONEY, 5),
    prop('battleSlot', MONEY, 200, 1),
    prop('cardShelf', MONEY, 10),
    prop('fireGem', MONEY, 60),
    prop('strongGem', MONEY, 60),
    prop('catGem', MONEY, 150),
  ],
  [SHOP_TYPE_INDEX.CARD]: [
    goods(wrapped(FOOD_IDS.xiaolong), COIN, 1000),
    goods(wrapped(FOOD_IDS.mooncake), COIN, 1000),
    goods(wrapped(FOOD_IDS.saucer), COIN, 600),
    goods(wrapped(FOOD_IDS.pepper), COIN, 1500),
    goods(wrapped(FOOD_IDS.zongzi), MONEY, 80),
    goods(wrapped(FOOD_IDS.tofu), MONEY, 120),
    goods(wrapped(MOUSE_IDS.scout), CHEESE, 50),
  ],
  [SHOP_TYPE_INDEX.EQUIP]: [
    goods(wrapped(THINGS.iceBlowpipe.modelID), MONEY, 300, 1),
    goods(wrapped(THINGS.winterCoat.modelID), MONEY, 250, 1),
  ],
  // What is offered on the spot where it is missed.
  [SHOP_TYPE_INDEX.QUICK]: [
    prop('coinGift', MONEY, 10),
    prop('diamondGift', MONEY, 50),
    prop('battleSlot', MONEY, 200, 1),
    ...(['cardShelf', 'equipShelf', 'materialShelf', 'propShelf'] as const).map((shelf) => prop(shelf, MONEY, 10)),
    prop('rename', MONEY, 100),
    prop('loudspeaker', MONEY, 5),
  ],
};

const shopInfos: Record<number, ShopPropInfo[]> = Object.fromEntries(
  Object.entries(SHOPS).map(([type, list]) => [
    type,
    list.map(
      ({ propID, costType, cost, max = 99 }, i): ShopPropInfo => ({
        propIndex: i + 1,
        propID,
        costCurrency: { costType, costValue: cost },
        maxBuyCount: max,
        distVerifyType: {},
        sort: i + 1,
      }),
    ),
  ]),
);

const treasureActivityInfos: Record<number, TreasureActivityInfo> = {
  1: {
    uniqueId: 1,
    buyPropID: PROPS.key,
    buyMaxCount: 50,
    costMoney: 20,
    totalAwardCount: 0,
    arrOpenPropInfoList: [],
    arrTreasureAwardInfoList: [],
  },
};

export default { activityInfos, shopInfos, treasureActivityInfos } satisfies FeatureTables;
