/** The market's menu and the levels of its shops. */
import type { PersonalShopInfo } from '../../src/config/records/game';
import { COST_TYPE } from '../../src/define';
import { TRADE_TAB } from '../../src/define/client';
import type { FeatureTables } from './feature';
import { unfolding } from './menus';

const { COIN, MONEY } = COST_TYPE;

/**
 * A row's place sets its shop's level: the first becomes shopType 1 and the last 6, so a row put
 * in between renumbers those after it.
 */
const LEVELS: [title: string, tax: number, slots: number, deals: number, currency: COST_TYPE, cost: number][] = [
  ['地摊', 10, 3, 20, COIN, 1000],
  ['小卖部', 8, 6, 40, COIN, 30_000],
  ['杂货铺', 6, 9, 60, COIN, 120_000],
  ['超市', 5, 12, 100, MONEY, 300],
  ['商场', 4, 15, 150, MONEY, 600],
  ['旗舰店', 2, 18, 300, MONEY, 1200],
];

/**
 * Costs go in negated: the 地摊 row gives { [COIN]: -1000 }. Slots count alike for cards and props,
 * but props get twice the deals, here 20 for cards and 40 for props. The private cost falls by 4 a
 * level, from 30 to 10 at the sixth; a ninth row would bring it below zero.
 */
const levels = LEVELS.map(
  ([title, tax, slots, deals, currency, cost], i): PersonalShopInfo => ({
    shopType: i + 1,
    title,
    tax,
    day: 30,
    distCostCurrency: { [currency]: -cost },
    cardSellCount: slots,
    sellCardCount: deals,
    buyCardCount: deals,
    propSellCount: slots,
    sellPropCount: 2 * deals,
    buyPropCount: 2 * deals,
    privateTradeCount: i + 1,
    distPrivateCostCurrency: { [MONEY]: 30 - 4 * i },
  }),
);

export default {
  personalShop: Object.fromEntries(levels.map((level) => [level.shopType, level])),
  label: {
    trade: [
      unfolding(TRADE_TAB.MARKET, '逛交易场', 1, ['店铺'], ['卡牌'], ['道具']),
      unfolding(TRADE_TAB.OWN_STALL, '我的摊位', 1, ['卖卡牌'], ['卖道具'], ['我的商店'], ['账本']),
      { menuIndex: TRADE_TAB.FRIENDS, menuLabel: '好友店铺' },
    ],
  },
} satisfies FeatureTables;
