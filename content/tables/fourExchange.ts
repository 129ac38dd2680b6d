/** The broken gold of the four-player stage, and what it buys. */
import { ACTIVITY_ID, COST_TYPE, GAME_PROP_ID } from '../../src/define';
import { ACTIVITY_INDEX } from '../../src/define/client';
import { activityTables, claim, exchange } from './activityRows';
import { award } from './awards';
import type { FeatureTables } from './feature';
import type { PropName } from './propIDs';
import { token } from './tokens';

const { BROKEN_GOLD } = GAME_PROP_ID;

/**
 * The limit comes last here but first in exchange. trade(5, 'spice', 3, 10) takes 5 broken gold
 * for 3 spices, at most 10 times.
 */
const trade = (gold: number, name: PropName, count: number, most: number) =>
  exchange(most, { propID: BROKEN_GOLD, propCount: -gold }, award(name, count));
/**
 * Sets no MAX_COUNT, unlike the trades, and gives one piece for each purchase.
 */
const sale = (costType: COST_TYPE, cost: number, name: PropName) =>
  claim({ COST_TYPE: costType, COST_VALUE: cost }, award(name, 1));

/**
 * Buying out all the trades takes 505 broken gold a week; the last two offers cost ingots and
 * coins instead.
 */
const OFFERS = [
  trade(5, 'spice', 3, 10),
  trade(10, 'clover', 2, 5),
  trade(15, 'skillBook', 2, 5),
  trade(20, 'goldClover', 1, 3),
  trade(30, 'charm', 1, 3),
  trade(60, 'starGem', 1, 1),
  trade(120, 'transfer', 1, 1),
  sale(COST_TYPE.MONEY, 50, 'bunGift'),
  sale(COST_TYPE.COIN, 3000, 'lunchBox'),
];

/**
 * The floating islands have an exchange under the same activity id, so the index has to tell the
 * two apart.
 */
export default {
  propInfos: token(BROKEN_GOLD, '碎金', '四人团本里筛出来的金渣子，攒起来能换好东西。', 4),
  ...activityTables({
    id: ACTIVITY_ID.EXCHANGE,
    index: ACTIVITY_INDEX.EXCHANGE.FOUR,
    title: '碎金兑换',
    note: '团本的碎金，在这里换成好东西',
    desc: '每周可兑换MAX_COUNT次',
    reset: 'WEEKLY',
    entries: OFFERS,
  }),
} satisfies FeatureTables;
