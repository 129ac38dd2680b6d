/** What the activity hub lists, the login awards and the lucky cat. */
import {
  ACTIVITY_ID,
  COST_TYPE,
  GIFT_CONTENT_TYPE,
  ITEM_BIND_STATUS,
  PROP_SUBTYPE,
  ACTIVITY_TAB_TYPE as TAB,
} from '../../src/define';
import { THINGS, TRINKETS } from '../cast';
import { type ActivityRow, activityTables, claim, exchange } from './activityRows';
import { award } from './awards';
import type { FeatureTables } from './feature';

import { PROPS } from './propIDs';
import { boundProp } from './tokens';

/**
 * ONLINE_TIME conditions count seconds, so 10 * MINUTE stores 600 where the text speaks of
 * minutes.
 */
const MINUTE = 60;
/** The chest whose equipment the continuous recharge shows off. */
export const WARDROBE = '0x20003017';

/**
 * Two rows with the same id need different indexes: `activityTables` keys them by id * 1000 +
 * index, and a later row would replace an earlier one with the same key. Awards are numbered by
 * position, so the first FIXED row gets 101 to 103 and the second 201 and 202. Inserting an entry
 * before others shifts their numbers, and with them what recorded claims refer to; add new ones at
 * the end. The names in capitals within `desc` are placeholders and must match conditions that the
 * entries set. The recharge row takes its days, 1 to 7, from the order of its list.
 */
const HUB: ActivityRow[] = [
  {
    id: ACTIVITY_ID.DAILY_PASS,
    index: 1,
    title: '开笼有礼',
    desc: '今日通关PASS_MAP_COUNT次',
    reset: 'DAILY',
    entries: [
      claim({ PASS_MAP_COUNT: 1 }, award('coin', 2000), award('flour', 10)),
      claim({ PASS_MAP_COUNT: 3 }, award('ingot', 20), award('clover', 3), award('key', 2), award('coin', 5000)),
      claim({ PASS_MAP_COUNT: 5 }, award('spice', 5), award('jujube', 5)),
      claim({ PASS_MAP_COUNT: 12 }, award('chest', 1), award('goldClover', 2), award('skillBook', 5)),
      claim({ PASS_MAP_COUNT: 20 }, award('diamond', 30), award('charm', 1)),
    ],
  },
  {
    id: ACTIVITY_ID.FIXED,
    index: 1,
    title: '学徒出师',
    desc: '等级达到ROLE_LEVEL级',
    entries: [
      claim({ ROLE_LEVEL: 3 }, award('coin', 3000), award('flour', 10)),
      claim({ ROLE_LEVEL: 6 }, award('ingot', 30), award('clover', 5)),
      claim({ ROLE_LEVEL: 50 }, award('ingot', 200), award('starGem', 1)),
    ],
  },
  {
    id: ACTIVITY_ID.EXCHANGE,
    index: 1,
    title: '旧货换新',
    desc: '存货换好料,每日限MAX_COUNT次',
    reset: 'DAILY',
    entries: [
      exchange(5, award('flour', -5), award('jujube', 2)),
      exchange(3, award('spice', -2), award('jujube', -2), award('clover', 1)),
      exchange(1, award('clover', -3), award('thimble', -10), award('coin', -2000), award('goldClover', 1)),
      exchange(0, award('coin', -1500), award('spice', 2)),
    ],
  },
  {
    id: ACTIVITY_ID.SINGLE_RECHARGE,
    index: 1,
    title: '单笔添柴',
    desc: '单笔充值PAY_MONEY元宝',
    entries: [
      claim({ PAY_MONEY: 60, MAX_COUNT: 3 }, award('lunchBox', 1), award('spice', 20)),
      claim({ PAY_MONEY: 300, MAX_COUNT: 2 }, award('chest', 2), award('key', 2), award('goldClover', 2)),
    ],
  },
  {
    id: ACTIVITY_ID.FIXED,
    index: 2,
    title: '新米尝鲜',
    desc: '花费COST_VALUECOST_TYPE购买',
    reset: 'MONTH',
    entries: [
      claim({ ROLE_LEVEL: 1, COST_TYPE: COST_TYPE.COIN, COST_VALUE: 500, MAX_COUNT: 3 }, award('flour', 20)),
      claim({ ROLE_LEVEL: 1, COST_TYPE: COST_TYPE.MONEY, COST_VALUE: 60 }, award('clover', 5), award('charm', 1)),
    ],
  },
  {
    id: ACTIVITY_ID.CONSUME,
    index: 1,
    title: '熟客回礼',
    desc: '累计消费CONSUME_MONEY元宝',
    entries: [
      claim({ CONSUME_MONEY: 60 }, award('coin', 3000), award('spice', 5)),
      claim({ CONSUME_MONEY: 300 }, award('chest', 1), award('key', 1), award('clover', 5)),
      claim({ CONSUME_MONEY: 1000 }, award('goldClover', 3), award('charm', 2), award('skillBook', 5)),
    ],
  },
  {
    id: ACTIVITY_ID.DAILY_ONLINE,
    index: 1,
    title: '灶边小坐',
    desc: '今日在线ONLINE_TIME分钟',
    reset: 'DAILY',
    entries: [
      claim({ ONLINE_TIME: 10 * MINUTE }, award('coin', 300)),
      claim({ ONLINE_TIME: 30 * MINUTE }, award('flour', 5), award('spice', 2)),
      claim({ ONLINE_TIME: 60 * MINUTE }, award('ingot', 10), award('key', 1)),
    ],
  },
  {
    id: ACTIVITY_ID.CONTINUOUS_DAILY_RECHARGE,
    index: 1,
    title: '七日添柴',
    desc: '累计CONTINUOUS_RECHARGE_DAY天,每日充值TOTAL_RECHARGE元宝',
    entries: [
      [{ propID: WARDROBE, propCount: 1 }, award('goldClover', 2), award('coin', 8000)],
      [award('chest', 2), award('key', 2)],
      [award('skillBook', 10), award('spice', 20)],
      [award('charm', 3), award('goldClover', 3)],
      [award('talentWater', 5), award('ingot', 100)],
      [award('starGem', 1), award('diamond', 100)],
      [award('cookGift', 1), award('transfer', 2)],
    ].map((awards, day) => claim({ CONTINUOUS_RECHARGE_DAY: day + 1, TOTAL_RECHARGE: 1280 }, ...awards)),
  },
  {
    id: ACTIVITY_ID.RECHARGE_RMB,
    index: 1,
    title: '掌柜私藏',
    desc: 'PAY_RMB元礼包,限购MAX_COUNT次',
    entries: [
      claim({ PAY_RMB: 6, MAX_COUNT: 2 }, award('ingot', 60), award('clover', 5), award('coin', 5000)),
      claim({ PAY_RMB: 30 }, award('ingot', 300), award('goldClover', 3), award('chest', 2), award('key', 2)),
    ],
  },
];

/**
 * The day doubles as the index, which keeps the award numbers of the four rows apart: 101 to 103
 * for day 1, 701 to 703 for day 7. The three entries ask for nothing beyond the login, for ten
 * minutes online, and for 3 + day passes. On day 7 that is 10 passes, for 70 ingots and 7 clovers.
 * Both conditions are given even when they are 0, because the shared text names both. `as const`
 * keeps the rows as tuples, so that their parts have exact types when taken apart.
 */
const LOGIN_DAYS: ActivityRow[] = (
  [
    [1, '初来乍到', '灶已经生好了，先吃点东西再上阵', award('lunchBox', 1)],
    [2, '第二天', '回头客有回头礼', award('goldClover', 2)],
    [3, '第三天', '三天不断火，师傅另眼相看', award('chest', 2)],
    [7, '第七天', '守满七天，你就是自己人了', award('starGem', 1)],
  ] as const
).map(([day, title, note, gift]) => ({
  id: ACTIVITY_ID.OPEN_LOGIN,
  index: day,
  title,
  note,
  desc: `登录第${day}天,今日通关PASS_MAP_COUNT次,在线ONLINE_TIME分钟`,
  values: { START_DAY: day },
  entries: [
    claim({ PASS_MAP_COUNT: 0, ONLINE_TIME: 0 }, gift, award('coin', 1000 * day)),
    claim({ PASS_MAP_COUNT: 0, ONLINE_TIME: 10 * MINUTE }, award('spice', 2 * day), award('flour', 5)),
    claim({ PASS_MAP_COUNT: 3 + day, ONLINE_TIME: 0 }, award('ingot', 10 * day), award('clover', day)),
  ],
}));

/**
 * The shift doubles the coins with each turn: 1000 for 3 seconds, 2000 for 5.5 and 4000 for 8.88.
 * Reordering the times would therefore change what they pay.
 */
const LUCKY_CAT: ActivityRow = {
  id: ACTIVITY_ID.OPEN_LUCKY_CAR,
  index: 1,
  title: '招财进宝',
  reset: 'DAILY',
  desc: '在LUCKY_WATCH_TIME秒时停下,越近奖励越多',
  entries: [3, 5.5, 8.88].map((seconds, turn) => claim({ LUCKY_WATCH_TIME: seconds }, award('coin', 1000 << turn))),
};

/**
 * Object keys are strings, so the export turns them back into numbers. JavaScript lists keys that
 * are whole, non-negative numbers in ascending order, whatever order they are written in; moving a
 * line here would not move such a tab in the list.
 */
const TABS = {
  [TAB.NOTICE]: '公告',
  [TAB.ACTIVITY_WELFARE]: '福利',
  [TAB.ACTIVITY_EXCHANGE]: '兑换',
  [TAB.ACTIVITY_LIMITED_TIME]: '限时',
  [TAB.CONSUME]: '消费',
  [TAB.DAILY_WELFARE]: '每日',
  [TAB.CONTINUOUS_DAILY_RECHARGE]: '连续充值',
  [TAB.RECHARGE_RMB]: '直购',
  [TAB.CDK_EXCHANGE]: '礼包码',
  [TAB.MAINTENANCE]: '维护补偿',
};

/**
 * All rows go through one call, so `activityInfos` is a single table in which their numbers must
 * not clash. WARDROBE ties three places together: the gift for the first recharge day, the prop
 * that describes the chest, and the record of what it holds. They must keep the same ID. Opening
 * takes one key. The chest itself is a bound prop, while the three pieces of equipment in it are
 * marked unbound and carry equal probabilities.
 */
export default {
  ...activityTables(...HUB, ...LOGIN_DAYS, LUCKY_CAT),
  label: { activity: Object.entries(TABS).map(([tab, menuLabel]) => ({ menuIndex: Number(tab), menuLabel })) },
  propInfos: {
    [WARDROBE]: boundProp(WARDROBE, '老衣柜', '用钥匙打开，里面挂着一件好行头。', 4, PROP_SUBTYPE.TREASURE_CHEST),
  },
  chestInfos: {
    [WARDROBE]: {
      chestID: WARDROBE,
      chestName: '老衣柜',
      keyPropsID: PROPS.key,
      keyPropsCount: 1,
      digCount: 1,
      arrGiftContentList: [THINGS.winterCoat, THINGS.iceBlowpipe, TRINKETS.wings].map(({ modelID }) => ({
        giftContentType: GIFT_CONTENT_TYPE.EQUIP,
        equipID: modelID,
        bind: ITEM_BIND_STATUS.UN_BIND,
        probability: 100,
      })),
    },
  },
} satisfies FeatureTables;
