import { ACTIVITY_ID, WAR_ORDER_AWARD_TYPE, WAR_ORDER_TYPE } from '../enum/activity';
import { ROLE_BASE_ID } from '../enum/roleCounter';

interface MonthCardLevel {
  monthLevelName: string;
  monthLevel: number;
  /** Role counter that holds the card's end time. */
  baseId: number;
  propID: string;
  dayCount: number;
  /** Price in yuan. */
  rechargeRmb: number;
  discountPrice: number;
  /** Vitality for sweeps each day, in addition to DAILY_AUTO_VITALITY. */
  dailyAutoVitality: number;
  /** How often the player may enter the four-player battle each day. */
  fourPassCount: number;
}

/** Month cards by level. Despite their name, they last for a week (2), a month (3), a season (4) or a year (5). */
export const DIST_MONTH_CARD_LEVEL: Record<number, MonthCardLevel> = {
  2: {
    monthLevelName: '周卡',
    monthLevel: 2,
    baseId: ROLE_BASE_ID.MONTH_CARD_WEEKLY,
    propID: '0x12310019',
    dayCount: 7,
    rechargeRmb: 6,
    discountPrice: 0,
    dailyAutoVitality: 40,
    fourPassCount: 120,
  },
  3: {
    monthLevelName: '月卡',
    monthLevel: 3,
    baseId: ROLE_BASE_ID.MONTH_CARD_MONTH,
    propID: '0x12310021',
    dayCount: 30,
    rechargeRmb: 30,
    discountPrice: 0,
    dailyAutoVitality: 80,
    fourPassCount: 150,
  },
  4: {
    monthLevelName: '季卡',
    monthLevel: 4,
    baseId: ROLE_BASE_ID.MONTH_CARD_SEASON,
    propID: '0x12310022',
    dayCount: 90,
    rechargeRmb: 50,
    discountPrice: 0,
    dailyAutoVitality: 160,
    fourPassCount: 200,
  },
  5: {
    monthLevelName: '年卡',
    monthLevel: 5,
    baseId: ROLE_BASE_ID.MONTH_CARD_YEAR,
    propID: '0x12310023',
    dayCount: 365,
    rechargeRmb: 328,
    discountPrice: 0,
    dailyAutoVitality: 240,
    fourPassCount: 300,
  },
};

/** The daily offer that buys all of the day's packs at once. */
export const DAILY_RECHARGE_RMB_DATA = {
  dailyPayRmb: 18,
  rate: '80%',
  vipExp: 180,
  vipExpDesc: '获得VIP_EXP点vip积分',
  arrCompleteDailyPayRmbList: [5, 6, 12],
  activityId: ACTIVITY_ID.DAILY_FIRST_RECHARGE_RMB,
  awardIndex: 0,
};

/** Offers in the app store, as "activity id-award index-yuan". Activity 0 stands for ingots. */
const storePurchases = [
  '0-0-6',
  '0-0-30',
  '0-0-98',
  '0-0-198',
  '0-0-328',
  '0-0-648',
  '6-11-6',
  '6-13-98',
  '6-14-198',
  '6-12-328',
  '6-44-198',
  '6-42-998',
  '6-43-1998',
  '6-41-2998',
  '6-71-198',
  '6-72-328',
  '6-73-648',
  '6-101-328',
  '6-102-98',
  '6-151-98',
  '6-152-18',
  '6-153-40',
  '6-154-78',
  '6-155-168',
  '6-161-328',
  '6-162-128',
  '7-7020-1',
  '7-7021-6',
  '7-7022-12',
  '7-7023-30',
  '8-2-6',
  '8-3-6',
  '8-4-12',
  '8-0-18',
  '8-8030-6',
  '8-8031-12',
  '8-8032-30',
  '8-8040-6',
  '8-8041-12',
  '8-8042-30',
  '8-8050-6',
  '8-8051-12',
  '8-8052-30',
  '8-8060-6',
  '8-8061-12',
  '8-8062-30',
  '8-8070-1',
  '8-8071-6',
  '8-8072-30',
  '8-8073-88',
  '9-1-6',
  '9-2-30',
  '9-3-50',
  '9-4-328',
  '11-1-18',
  '11-2-18',
  '11-3-18',
  '11-6-68',
  '11-9-68',
  '11-11-68',
  '11-5-168',
  '11-10-168',
  '11-12-168',
  '11-14-40',
  '11-17-40',
  '11-20-40',
  '11-15-98',
  '11-21-98',
  '11-18-98',
  '11-16-328',
  '11-19-328',
  '11-22-328',
];

const storeProductId = (key: string) =>
  `com.lumenfolk.pay_${key.startsWith('0-') ? 'money' : 'rmb'}_${key.replaceAll('-', '_')}`;

/** The store's product for each offer. The store lists three of the month cards under the award index of the first. */
export const IOS_RECHARGE_PRODUCT_ID: Record<string, string> = {
  ...Object.fromEntries(storePurchases.map((key) => [key, storeProductId(key)])),
  '9-2-30': storeProductId('9-1-30'),
  '9-3-50': storeProductId('9-1-50'),
  '9-4-328': storeProductId('9-1-328'),
};

const newRoleOrder = (orderType: number, orderName: string) => ({
  orderType,
  uniqueId: orderType,
  awardDesc: '完成战令条件或解锁战令即可获得萌新终极奖励1个《战斗卡片槽位》',
  orderName,
  propID: '0x13110020',
  propName: '战斗卡片槽位',
  propCount: 1,
});

/** War orders of new roles. */
export const ARR_WAR_NEW_AWARD_LIST = [
  newRoleOrder(WAR_ORDER_TYPE.DIAMOND, '钻石福利'),
  newRoleOrder(WAR_ORDER_TYPE.EXP, '角色福利'),
  newRoleOrder(WAR_ORDER_TYPE.UPGRADE_COUNT, '强化福利'),
];

// ---------------------------------------------------------------- spare

/** Recharge amounts in yuan. */
export const ARR_RECHARGE_RMB_DATA = [
  1, 3, 6, 8, 12, 18, 25, 30, 40, 45, 50, 60, 68, 73, 78, 88, 98, 108, 118, 128, 148, 168, 188, 198, 328, 648, 998,
  1998, 2998,
];

/** Results of the store receipt check. */
export const IOS_VERIFY_RECEIPT: Record<number, string> = {
  0: '验证成功',
  21000: '收据无效',
  21002: '收据数据不匹配',
  21003: '收据未找到',
  21004: '收据已被使用',
  21005: '收据已过期',
  10000: '未知错误',
};

export const ARR_WAR_ORDER_TYPE_LIST = [
  { warOrderType: WAR_ORDER_TYPE.DIAMOND, warOrderName: '钻石战令' },
  { warOrderType: WAR_ORDER_TYPE.EXP, warOrderName: '角色战令' },
  { warOrderType: WAR_ORDER_TYPE.UPGRADE_COUNT, warOrderName: '强化战令' },
];

/** Tracks of a war order, with their price in yuan. */
export const ARR_WAR_AWARD_TYPE_LIST = [
  { awardType: WAR_ORDER_AWARD_TYPE.FREE, awardTypeName: '免费奖励', rechargeValue: 0 },
  { awardType: WAR_ORDER_AWARD_TYPE.RECHARGE, awardTypeName: '付费奖励', rechargeValue: 18 },
];
