/** The sales, awards and rankings of a server group's first week. */
import type { MenuLabelInfo } from '../../src/config/records/scene';
import { COST_TYPE, ACTIVITY_ID as ID } from '../../src/define';
import { type ActivityRow, activityTables, claim, rankTiers } from './activityRows';
import { award } from './awards';
import type { FeatureTables } from './feature';
import type { PropName } from './propIDs';

const { COIN, MONEY } = COST_TYPE;
/** The part of the full price that has to be paid. The goods' badge shows it too. */
const DISCOUNT = 0.8;

/**
 * Stores both prices: a full cost of 100 is sold for 80. The full costs used here are multiples of
 * 10, so four fifths of them is a whole number; one like 99 would give a fraction. Without a limit
 * the offer can be bought once.
 */
const sale = (name: PropName, count: number, currency: COST_TYPE, fullCost: number, limit = 1) =>
  claim(
    { COST_TYPE: currency, COST_VALUE: fullCost * DISCOUNT, FULL_COST_VALUE: fullCost, MAX_COUNT: limit },
    award(name, count),
  );

/**
 * One special for each day. The length of this list is also the length of the week: it sets
 * END_DAY for all the activities made by week().
 */
const SPECIALS: PropName[] = ['bunGift', 'eggGift', 'iceGift', 'xiaolongGift', 'starGem', 'fireGem', 'transfer'];
/**
 * Takes a day counted from 0, so 2 gives 第三天. There are seven numerals; an eighth day would read
 * 第undefined天.
 */
const dayTitle = (i: number) => `第${'一二三四五六七'[i]}天`;

/**
 * The seven sales share one id and differ by index, which equals their day; each starts and ends
 * on it. Only the special and the clovers change: day 3 has iceGift, and 4 clovers at a full cost
 * of 40, sold for 32, three times at most.
 */
const dailySales = SPECIALS.map(
  (special, i): ActivityRow => ({
    id: ID.OPEN_SUPER_DISCOUNT,
    index: i + 1,
    title: `${dayTitle(i)}特惠`,
    desc: '',
    values: { START_DAY: i + 1, END_DAY: i + 1 },
    entries: [
      sale(special, 1, MONEY, 100),
      sale('clover', 2 + i, MONEY, 20 + 10 * i, 3),
      sale('spice', 5, COIN, 2500, 5),
      sale('skillBook', 2, MONEY, 40, 2),
      sale('lunchBox', 1, COIN, 2000, 2),
      sale('key', 3, MONEY, 60, 3),
    ],
  }),
);

/** An activity that lasts for the whole first week. */
const week = (id: ID, title: string, desc: string, entries: ActivityRow['entries']): ActivityRow => ({
  id,
  index: 1,
  title,
  desc,
  entries,
  values: { START_DAY: 1, END_DAY: SPECIALS.length },
});

/**
 * The totals scale everything from one factor: for n = 5, recharging 300 gives 150 diamonds and 10
 * spice; for n = 4, spending 200 gives 8000 coins and 4 clovers.
 */
const offers = [
  week(ID.OPEN_LIMIT_TIME, '限时抢购', '', [
    sale('goldClover', 2, MONEY, 100, 2),
    sale('charm', 3, MONEY, 90, 2),
    sale('doubleExp', 1, COIN, 5000),
  ]),
  week(ID.OPEN_SINGLE_RECHARGE, '单笔充值', '单笔充值PAY_MONEY元宝', [
    claim({ PAY_MONEY: 60, MAX_COUNT: 2 }, award('clover', 3), award('coin', 3000)),
    claim({ PAY_MONEY: 300 }, award('goldClover', 3), award('key', 5), award('coin', 10000)),
  ]),
  week(
    ID.OPEN_TOTAL_RECHARGE,
    '累计充值',
    '累计充值TOTAL_RECHARGE元宝',
    [1, 5, 10].map((n) => claim({ TOTAL_RECHARGE: 60 * n }, award('diamond', 30 * n), award('spice', 2 * n))),
  ),
  week(
    ID.OPEN_TOTAL_CONSUME,
    '累计消费',
    '累计消费CONSUME_MONEY元宝',
    [1, 4, 10].map((n) => claim({ CONSUME_MONEY: 50 * n }, award('coin', 2000 * n), award('clover', n))),
  ),
];

/**
 * Joins two things in one activity: prizes by rank, and a last claim that depends on the goal
 * alone, whatever the rank. With 30 vitality spent, that claim brings one key and 1000 coins. The
 * reset is added to what week() makes, so the race restarts daily but still runs from day 1 to day
 * 7.
 */
const race = (id: ID, title: string, goal: Parameters<typeof claim>[0], prize: PropName): ActivityRow => ({
  ...week(id, title, '第START_RANK-END_RANK名', [
    ...rankTiers(
      [1, award('ingot', 100), award(prize, 5), award('coin', 20000)],
      [2, award('ingot', 60), award(prize, 3), award('coin', 10000)],
      [3, award('ingot', 40), award(prize, 2), award('coin', 8000)],
      [10, award(prize, 1), award('coin', 5000)],
      [50, award('coin', 2000)],
    ),
    claim(goal, award(prize, 1), award('coin', 1000)),
  ]),
  reset: 'DAILY',
});

/**
 * The order here is the order of the entries in openRank.
 */
const races = [
  race(ID.OPEN_DAILY_VITALITY, '体力榜', { DAILY_COST_VITALITY: 30 }, 'key'),
  race(ID.OPEN_DAILY_LEVEL_EXP, '经验榜', { DAILY_LEVEL_EXP: 500 }, 'skillBook'),
  race(ID.OPEN_DAILY_UPGRADE_RANK, '强化榜', { CARD_COUNT: 2, UPGRADE_CARD_STAR: 3 }, 'goldClover'),
  race(ID.OPEN_TRANSLATE_RANK, '转职榜', { CARD_COUNT: 1 }, 'charm'),
];

/**
 * The index of an entry is the activity's id. The sales share one id and thus one entry, which
 * unfolds by day; their subMenuIndex is the sale's own index, from 1, while dayTitle gets the
 * place from 0.
 */
const openGroup: MenuLabelInfo[] = [
  {
    menuIndex: ID.OPEN_SUPER_DISCOUNT,
    menuLabel: '超值特惠',
    arrSubMenuLabelList: dailySales.map(({ id, index }, i) => ({
      menuIndex: id,
      subMenuIndex: index,
      subMenuLabel: dayTitle(i),
    })),
  },
  ...offers.map(({ id, title }) => ({ menuIndex: id, menuLabel: title })),
];
/**
 * Unlike in openGroup, the index here is the place in the list. The activity's id is found in the
 * filter, under that same place as key: the second race has index 1 and { 1: its id }.
 */
const openRank = races.map(({ id, title }, i) => ({ menuIndex: i, menuLabel: title, distMenuVerifyType: { [i]: id } }));

export default {
  ...activityTables(...dailySales, ...offers, ...races),
  label: { openGroup, openRank },
} satisfies FeatureTables;
