/** A sale with one stock for all players. The first sale of the table is always on. */
import { analysesActivityConfig } from '../../src/config/analysesActivityConfig';
import { GAME_CODE, SHOP_TYPE_INDEX } from '../../src/define';
import { kept, live } from '../kept';
import { serve } from '../serve';
import type { World } from '../World';
import { sinceOpening } from './activity/schedule';
import { countTasks } from './task';

/**
 * Sells the goods of one sale against two limits, the number each player may buy and a stock
 * shared by the whole world. Purchases are counted per player and per world under the same award
 * index, and the remaining stock is worked out from the table and the world's count whenever it is
 * needed. Listing reports both counts; buying checks them, takes the payment, raises them and then
 * hands out the goods.
 */
const STOCK_PER_BUYER = 20;

const boughtBy = kept('groupBuy', (): Record<number, number> => ({}));
const soldIn = live((_world: World): Record<number, number> => ({}));

const currentSale = () => Object.values(analysesActivityConfig.distFullGroupBuyActivityInfos)[0];

/**
 * Goods with a limit of 5 per player start with 5 * 20 = 100 pieces, and after 30 sales 70 remain.
 * Without a sale the result is empty.
 */
const stockOf = (world: World): Record<number, number> =>
  Object.fromEntries(
    (currentSale()?.arrFullGroupBuyPropInfoList ?? []).map(({ awardIndex, buyMaxCount }) => [
      awardIndex,
      buyMaxCount * STOCK_PER_BUYER - (soldIn(world)[awardIndex] ?? 0),
    ]),
  );

serve('logic/activity/GetFullGroupBuyOpenDataList', (_request, player) => {
  const { uin, world, role } = player;
  const sale = currentSale();
  if (!sale) return GAME_CODE.SUCCESS;
  const of = { uniqueId: sale.uniqueId, logicGroupId: role.groupId };
  const open = {
    ...of,
    ...sinceOpening(world),
    activityName: '超值礼包',
    activityDesc: '',
    platformId: 1,
    status: 1,
    sort: 1,
  };
  return {
    code: GAME_CODE.SUCCESS,
    arrFullGroupBuyOpenDataList: [{ ...open, distAwardIndexCount: stockOf(world) }],
    arrFullGroupBuyDataList: Object.entries(boughtBy(player)).map(([index, buyCount]) => ({
      ...of,
      uin,
      awardIndex: Number(index),
      buyCount,
    })),
  };
});

serve('logic/activity/BuyFullGroupPropData', ({ uniqueId, awardIndex }, player) => {
  const sale = currentSale();
  const goods = sale?.arrFullGroupBuyPropInfoList.find((info) => info.awardIndex === awardIndex);
  if (!goods || sale?.uniqueId !== uniqueId) return GAME_CODE.ACTIVITY_NOT_EXIST;
  const buyCount = (boughtBy(player)[awardIndex] ?? 0) + 1;
  // The first test is the player's own limit, including this purchase. The second refuses when the
  // shared stock has reached 0.
  if (buyCount > goods.buyMaxCount || !stockOf(player.world)[awardIndex]) return GAME_CODE.ACTIVITY_AWARD_MAX_COUNT;
  // Payment comes after the checks and before the counters, so a failed payment uses up neither
  // limit.
  const code = player.pay({ [goods.costType]: goods.costValue });
  if (code !== GAME_CODE.SUCCESS) return code;
  boughtBy(player)[awardIndex] = buyCount;
  // This must be raised before the answer is built, so that the stock in it already reflects this
  // purchase.
  soldIn(player.world)[awardIndex] = (soldIn(player.world)[awardIndex] ?? 0) + 1;
  countTasks(player, 'IsShopCount', { shopType: SHOP_TYPE_INDEX.FULL_GROUP_BUY });
  return { code, buyCount, arrBasePropList: player.award([goods]), distAwardIndexCount: stockOf(player.world) };
});
