/** Personal shops: finding them, raising their levels, and the logs of their owners. */
import { analysesGameConfig } from '../../../src/config/analysesGameConfig';
import type { CurrencyMap } from '../../../src/config/records/prop';
import { DAY } from '../../../src/core/timeUtil';
import { FRIEND_TYPE, GAME_CODE } from '../../../src/define';
import type { Player } from '../../Player';
import { serve } from '../../serve';
import { friends } from '../friend';
import { isCount } from '../item';
import { roomRoleOf } from '../role';
import { bookOf, marketOf, pushShop, shopOf } from './books';
import { visitMarket } from './traders';

/**
 * Shows shops, friends and trade logs, and sells shop levels and extra private trades. The data
 * lies in the market's books, from which `shopOf` builds what players see. Requests that show
 * something visit the market first, so that sales to invented players are already booked;
 * purchases change the book only after payment, then push the new shop.
 */
const { SUCCESS } = GAME_CODE;

/** Takes a price from a table, which may write it as a negative number. */
const pay = (player: Player, costs: CurrencyMap, times = 1) =>
  player.pay(Object.fromEntries(Object.entries(costs).map(([id, cost]) => [id, Math.abs(cost) * times])));

serve('logic/trade/GetPersonalShopByUin', ({ roleUin }, player) => {
  visitMarket(player);
  const owner = player.world.accounts.findPlayer(roleUin);
  // Asking for a shop can create it, since `shopOf` goes through `bookOf`.
  return owner ? { code: SUCCESS, personalShop: shopOf(owner) } : GAME_CODE.TRADE_PERSONAL_SHOP_NOT_EXITS;
});

// Shops of the highest level come first.
serve('logic/trade/GetPersonalShopByGroup', ({ startIndex, endIndex }, player) => {
  visitMarket(player);
  const { world } = player;
  // Only existing books are taken, or `shopOf` would open a shop for everybody.
  const shops = world.accounts.everybody.filter(({ uin }) => marketOf(world).books[uin]).map(shopOf);
  return {
    code: SUCCESS,
    arrPersonalShopList: shops.sort((a, b) => b.shopType - a.shopType).slice(startIndex, endIndex),
  };
});

serve('logic/trade/GetFriendTradeDataList', (_request, player) => {
  visitMarket(player);
  // Only the player's own list decides, not whether the other one lists him too.
  const isFriend = ({ uin }: Player) => friends(player)[uin] === FRIEND_TYPE.WHITE;
  return { code: SUCCESS, arrRoomRoleData: player.world.accounts.everybody.filter(isFriend).map(roomRoleOf) };
});

serve('logic/trade/GetTradeLogListByUin', (_request, player) => {
  visitMarket(player);
  return { code: SUCCESS, arrTradeLogList: bookOf(player).log };
});

serve('logic/trade/RenewPersonalShop', ({ shopType }, player) => {
  const level = analysesGameConfig.getPersonalShopInfoByType(shopType);
  const book = bookOf(player);
  const now = player.world.now();
  if (!level) return GAME_CODE.TRADE_SHOP_INDEX_ERROR;
  // A running shop can only be raised, while an expired one may take any level: type 2 can't be
  // renewed as 2 before it ends, but can become 1 afterwards.
  if (now <= book.expireTime && shopType <= book.shopType) return GAME_CODE.TRADE_INDEX_IS_TOO_SMALL;
  const code = pay(player, level.distCostCurrency);
  if (code !== SUCCESS) return code;
  // The new term starts now, and days left are not added. Counters, log and bought private trades
  // stay.
  Object.assign(book, { shopType, expireTime: now + level.day * DAY });
  pushShop(player);
  return { code, personalShop: shopOf(player) };
});

serve('logic/trade/BuyTradePrivateCount', ({ privateCount }, player) => {
  // The count multiplies the price and then goes into the book, so it is checked before both.
  if (!isCount(privateCount)) return GAME_CODE.INVALID_PARAM;
  const book = bookOf(player);
  const level = analysesGameConfig.getPersonalShopInfoByType(book.shopType);
  if (!level) return GAME_CODE.TRADE_HAVE_NO_SHOP;
  const code = pay(player, level.distPrivateCostCurrency, privateCount);
  if (code !== SUCCESS) return code;
  book.buyPrivateCount += privateCount;
  pushShop(player);
  return { code, personalShop: shopOf(player) };
});
