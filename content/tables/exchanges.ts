/** The server group's exchange, and the shops that sell the goods of past events again. */
import { ACTIVITY_AWARD_VERIFY_TYPE, ACTIVITY_ID, COST_TYPE, GAME_PROP_ID } from '../../src/define';
import { HISTORY_PROPS } from '../../src/define/client';
import { type ActivityRow, activityTables, claim, exchange } from './activityRows';
import { award } from './awards';
import type { FeatureTables } from './feature';
import type { PropName } from './propIDs';
import { token } from './tokens';

const { GROUP_PROP } = GAME_PROP_ID;
const { TOKEN, COUPON } = HISTORY_PROPS;

/**
 * Price and limit are both numbers, so their order matters: [2, 10, 'coinBag', 1] sells one coin
 * bag for 2, at most 10 times.
 */
type Line = [price: number, most: number, goods: PropName, count: number];

/**
 * The price goes in as a negative count, because the exchange takes the prop away: a price of 40
 * becomes a propCount of -40. The lines themselves hold positive prices.
 */
const paidWith = (propID: string, lines: Line[]) =>
  lines.map(([price, most, name, count]) => exchange(most, { propID, propCount: -price }, award(name, count)));
/**
 * Ingots are charged by cost type and not as a prop, so the price stays positive here. The line
 * [8, 5, 'lunchBox', 1] becomes a COST_VALUE of 8 and a MAX_COUNT of 5.
 */
const forIngots = (lines: Line[]) =>
  lines.map(([price, most, name, count]) =>
    claim({ COST_TYPE: COST_TYPE.MONEY, COST_VALUE: price, MAX_COUNT: most }, award(name, count)),
  );
/**
 * Each shop has an activity id of its own, so all of them can use index 1. A second shop under the
 * same id would need another index.
 */
const shop = (
  id: ACTIVITY_ID,
  title: string,
  reset: ActivityRow['reset'],
  entries: ActivityRow['entries'],
): ActivityRow => ({ id, index: 1, title, desc: '', reset, entries });

// biome-ignore format: one shop a line
const [GROUP, INGOTS, TOKENS, COUPONS]: [Line[], Line[], Line[], Line[]] = [
  [[2, 10, 'coinBag', 1], [3, 10, 'lunchBox', 1], [5, 5, 'clover', 2], [8, 5, 'skillBook', 3], [10, 3, 'key', 1], [15, 3, 'goldClover', 1], [20, 2, 'charm', 1], [40, 1, 'cookGift', 1], [80, 1, 'transfer', 1]],
  [[8, 5, 'lunchBox', 1], [16, 5, 'clover', 1], [40, 5, 'charm', 1], [48, 3, 'fireGem', 1], [70, 3, 'chest', 1], [160, 1, 'cookGift', 1], [200, 1, 'coatGift', 1]],
  [[4, 10, 'spice', 5], [8, 5, 'skillBook', 2], [16, 3, 'goldClover', 1], [32, 2, 'talentWater', 1], [64, 1, 'eggGift', 1]],
  [[4, 10, 'coinBag', 2], [8, 5, 'wish', 1], [16, 3, 'key', 1], [40, 2, 'strongGem', 1], [80, 1, 'starGem', 1]],
];

/**
 * Kept in a variable because its last entry is changed before the shop is put together.
 */
const groupOffers = paidWith(GROUP_PROP, GROUP);
// This asks for role level 45 for the transfer at 80, which is found only by being last in GROUP.
// A line added after it would take over the condition, and the transfer would lose it.
groupOffers.at(-1)!.verifyAwardValues[ACTIVITY_AWARD_VERIFY_TYPE.ROLE_LEVEL] = 45;

export default {
  propInfos: {
    ...token(GROUP_PROP, '街坊粮票', '全服兑换里认的票子，许愿和寻宝都能得到。'),
    ...token(TOKEN, '返场筹', '错过的好东西，拿它再换一回。'),
    ...token(COUPON, '消费券', '在返场活动里当钱花。'),
  },
  ...activityTables(
    shop(ACTIVITY_ID.GROUP_PROP_EXCHANGE, '全服兑换', 'WEEKLY', groupOffers),
    shop(ACTIVITY_ID.HISTORY_COST_MONEY, '返场元宝购买', 'MONTH', forIngots(INGOTS)),
    shop(ACTIVITY_ID.HISTORY_COST_PROPS, '返场消耗道具', 'MONTH', paidWith(TOKEN, TOKENS)),
    shop(ACTIVITY_ID.HISTORY_COST_COUPON, '返场消费券', 'MONTH', paidWith(COUPON, COUPONS)),
  ),
} satisfies FeatureTables;
