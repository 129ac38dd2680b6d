/** Finding, listing, withdrawing and buying goods. */
import { isDeepStrictEqual } from 'node:util';
import { analysesRoleConfig } from '../../../src/config/analysesRoleConfig';
import {
  feeOf,
  goodsOfCard,
  goodsOfProp,
  isSellableCard,
  isSellableProp,
  kindOf,
  reservedFor,
} from '../../../src/config/tradeRules';
import { MathUtil } from '../../../src/core/mathUtil';
import { COST_TYPE, GAME_CODE, TRADE_GOODS_TYPE } from '../../../src/define';
import type { CardData, PersonalShop, SearchTradeGoods, TradeGoodsData } from '../../../src/protocols/records';
import type { Player } from '../../Player';
import { serve } from '../../serve';
import { hasRoomForCards, LOCKED } from '../card';
import { isCount } from '../item';
import { countTasks } from '../task';
import { addListing, bookOf, countersOf, isCard, levelOf, marketOf, pushShop, shopOf } from './books';
import { closeDeal, handOver, nameOf } from './deals';
import { expectBuyers, visitMarket } from './traders';

/**
 * Answers requests to search the market, list goods, withdraw them and buy them. Listed goods
 * leave their owner's bag, wait in the listings that `marketOf` keeps, and come out through
 * `handOver` or `closeDeal`. Checks run before anything is taken or paid, so a refusal leaves
 * goods and money where they were. They read limits from the copy that `shopOf` computes, but
 * counters have to be changed in the book itself.
 */
const { SUCCESS } = GAME_CODE;
/**
 * Also the upper bound of a search whose maximum is 0, so lowering it would hide dearer goods
 * already on sale.
 */
const HIGHEST_PRICE = 2_000_000_000;

const findListing = ({ world }: Player, uniqueId: string) =>
  marketOf(world).listings.find(({ goods }) => goods.uniqueId === uniqueId);

/** All goods that the player may see: real players' goods first, and the newest of them first. */
function goodsFor(player: Player): TradeGoodsData[] {
  // This must come before the listings are read, since the visit may add goods and sell others.
  visitMarket(player);
  const { world, uin } = player;
  const sellerOf = ({ roleUin }: TradeGoodsData) => world.accounts.findPlayer(roleUin);
  // `map` makes a new array, so `reverse` leaves the stored order alone. The sort is stable and
  // keeps the newest first within both groups: real A, invented B, real C, listed in that order,
  // come out as C, A, B.
  return marketOf(world)
    .listings.map(({ goods }) => goods)
    .filter((goods) => sellerOf(goods) && (goods.roleUin === uin || [0, uin].includes(goods.tradeUin)))
    .reverse()
    .sort((a, b) => Number(sellerOf(a)!.isInvented) - Number(sellerOf(b)!.isInvented));
}

/** Whether goods match a search. A filter of 0 accepts everything. */
const fits = (goods: TradeGoodsData, search: SearchTradeGoods) =>
  goods.goodsType === search.goodsType &&
  [0, goods.priceType].includes(search.currencyType) &&
  goods.priceValue >= search.minCurrencyValue &&
  goods.priceValue <= (search.maxCurrencyValue || HIGHEST_PRICE) &&
  (!isCard(goods) || goods.goodsAttr >= search.minCardLevel) &&
  nameOf(goods).includes(search.searchGoodsName.trim());

// Private offers to the player skip both the filters and `searchNum`. His own offers to others
// appear in neither list.
serve('logic/trade/SearchTradeGoodsDataList', ({ searchTradeGoods: search }, player) => {
  const all = goodsFor(player);
  return {
    code: SUCCESS,
    arrTradeGoodsDataList: all.filter((goods) => !goods.tradeUin && fits(goods, search)).slice(0, search.searchNum),
    arrPrivateTradeGoodsList: all.filter(({ tradeUin }) => tradeUin === player.uin),
  };
});

// Going through `goodsFor` keeps a seller's private offers to third parties hidden, while the
// player sees all of his own.
serve('logic/trade/GetTradeGoodsDataListByUin', ({ roleUin }, player) => ({
  code: SUCCESS,
  arrTradeGoodsDataList: goodsFor(player).filter((goods) => goods.roleUin === roleUin),
}));

// ---------------------------------------------------------------- selling

/** The goods as the player holds them. The request only names them, so that nobody sells a card of his own making. */
function heldGoods(player: Player, asked: TradeGoodsData): { goods: TradeGoodsData; card?: CardData } | GAME_CODE {
  if (isCard(asked)) {
    const card = player.cards.get(asked.uniqueId);
    if (!card) return GAME_CODE.CARD_NOT_EXIST;
    if (!isSellableCard(card) || card.setTradeFlag === LOCKED) return GAME_CODE.TRADE_ADD_GOODS_FILED;
    return { goods: goodsOfCard(card), card };
  }
  if (kindOf(asked) !== TRADE_GOODS_TYPE.PROP || !isCount(asked.goodsAttr)) return GAME_CODE.INVALID_PARAM;
  if (!isSellableProp(asked.goodsId)) return GAME_CODE.TRADE_ADD_GOODS_FILED;
  if (player.propCount(asked.goodsId) < asked.goodsAttr) return GAME_CODE.PROP_NOT_ENOUGH;
  // Props are held as a mere count, so the lot gets an id of its own here, by which it is later
  // bought or withdrawn.
  return { goods: { ...goodsOfProp(asked.goodsId, asked.goodsAttr), uniqueId: MathUtil.generateUniqueID() } };
}

function priceCode(goods: TradeGoodsData): GAME_CODE {
  const { priceType, priceValue } = goods;
  if (priceType !== COST_TYPE.COIN && priceType !== COST_TYPE.MONEY) return GAME_CODE.TRADE_CURRENCY_ERROR;
  if (!isCount(priceValue)) return GAME_CODE.TRADE_CURRENCY_NOT_ZERO;
  if (priceValue > HIGHEST_PRICE) return GAME_CODE.TRADE_CURRENCY_TO_MAX;
  // An undefined fee needs its own refusal, because a comparison with undefined is false and would
  // let the goods pass. With a fee of 100, a price of 99 is refused and 100 accepted.
  const fee = feeOf(goods);
  if (fee === undefined) return GAME_CODE.TRADE_COUNT_IS_MAX;
  return priceValue < fee ? GAME_CODE.TRADE_CURRENCY_LIMIT_MIN : SUCCESS;
}

/** The VIP level limits cards and props together, besides the shop's own limits for each. */
const mayList = ({ vip }: Player, { cardSellCount, propSellCount }: PersonalShop) =>
  cardSellCount + propSellCount < analysesRoleConfig.getVipInfoByLevel(vip)!.tradeGoodsCount;

function shopCode(player: Player, goods: TradeGoodsData): GAME_CODE {
  const shop = shopOf(player);
  const level = levelOf(shop);
  const { slots, sold } = countersOf(goods);
  if (player.world.now() > shop.expireTime) return GAME_CODE.TRADE_SHOP_OUT_OF_TIME;
  if (shop[slots] >= level[slots] || !mayList(player, shop)) return GAME_CODE.TRADE_GOODS_FULL;
  // Goods on sale count as if already sold this month. With a limit of 10, 7 sold and 3 on sale
  // leave no room, while 6 and 3 allow one more.
  if (shop[sold] + shop[slots] >= level[sold]) {
    return isCard(goods) ? GAME_CODE.TRADE_SELL_CARD_OVER_FLOW : GAME_CODE.TRADE_SELL_PROPS_OVER_FLOW;
  }
  if (!goods.tradeUin) return SUCCESS;
  const buyer = player.world.accounts.findPlayer(goods.tradeUin);
  if (!buyer || buyer === player) return GAME_CODE.TRADE_PRIVATE_UIN_ERROR;
  // Bought private trades add to those of the level: with 2 from the level and 1 bought, the third
  // is accepted and the fourth refused.
  const allowed = level.privateTradeCount + shop.buyPrivateCount;
  return shop.privateTradeCount < allowed ? SUCCESS : GAME_CODE.TRADE_PRIVATE_TRADE_COUNT_NO;
}

serve('logic/trade/AddTradeGoodsData', ({ tradeGoodsData: asked }, player) => {
  const held = heldGoods(player, asked);
  if (typeof held === 'number') return held;
  // Only the buyer and the price come from the request; the rest is what `heldGoods` found.
  const goods = {
    ...reservedFor(held.goods, asked.tradeUin),
    priceType: asked.priceType,
    priceValue: asked.priceValue,
  };
  // The chain relies on `SUCCESS` being 0, so that the shop is checked only once the price has
  // passed.
  const code = priceCode(goods) || shopCode(player, goods);
  if (code !== SUCCESS) return code;
  if (held.card) player.updateCards([], [goods.uniqueId]);
  else player.takeProp(goods.goodsId, goods.goodsAttr);
  if (goods.tradeUin) bookOf(player).privateTradeCount++;
  // The reply carries the stored record, including the seller's id, because a purchase compares
  // the goods with it field by field.
  const tradeGoodsData = addListing(player, goods, held.card);
  pushShop(player);
  expectBuyers(player.world);
  return { code, tradeGoodsData };
});

// Withdrawn goods come back even if the bag is full.
serve('logic/trade/CancelTradeGoodsData', ({ uniqueId }, player) => {
  const listing = findListing(player, uniqueId);
  if (listing?.goods.roleUin !== player.uin) return GAME_CODE.TRADE_NOT_FIND_GOODS;
  const book = bookOf(player);
  // The month may have turned since the listing, and `bookOf` then resets the counter, so it must
  // not fall below zero.
  if (listing.goods.tradeUin && book.privateTradeCount) book.privateTradeCount--;
  // Since the player is the seller, his card returns without a higher `tradeCount`. The shop is
  // pushed afterwards, so that the freed slot shows.
  handOver(listing, player);
  pushShop(player);
  return SUCCESS;
});

// ---------------------------------------------------------------- buying

/**
 * Why the player can't buy these goods. A card that was withdrawn, changed and listed again keeps its id, so the goods
 * must still be as he has seen them.
 */
function buyerCode(player: Player, goods: TradeGoodsData, seen: TradeGoodsData): GAME_CODE {
  const book = bookOf(player);
  const { bought } = countersOf(goods);
  if (goods.roleUin === player.uin) return GAME_CODE.CANNOT_OPERATE_SELF;
  if (![0, player.uin].includes(goods.tradeUin)) return GAME_CODE.TRADE_PRIVATE_UIN_ERROR;
  if (goods.priceType !== seen.priceType || goods.priceValue !== seen.priceValue) return GAME_CODE.TRADE_PRICE_CHANGED;
  // The price was compared first to get its own code. The strict comparison also looks at
  // prototypes, so both sides are spread into plain objects.
  if (!isDeepStrictEqual({ ...goods }, { ...seen })) return GAME_CODE.TRADE_STAR_NOT_SAME;
  if (book[bought] >= levelOf(book)[bought]) {
    return isCard(goods) ? GAME_CODE.TRADE_BUY_CARD_OVER_FLOW : GAME_CODE.TRADE_BUY_PROPS_OVER_FLOW;
  }
  return isCard(goods) && !hasRoomForCards(player, 1) ? GAME_CODE.CARD_FULL : SUCCESS;
}

serve('logic/trade/BuyTradeGoodsData', ({ tradeGoodsData: seen }, player) => {
  const listing = findListing(player, seen.uniqueId);
  const seller = listing && player.world.accounts.findPlayer(listing.goods.roleUin);
  if (!seller) return GAME_CODE.TRADE_GOODS_HAS_SOLD;
  const { goods } = listing;
  // Paying comes last, as it is the only check that changes anything. After it the deal has to be
  // completed.
  const code = buyerCode(player, goods, seen) || player.pay({ [goods.priceType]: goods.priceValue });
  if (code !== SUCCESS) return code;
  closeDeal(listing, seller, player);
  countTasks(player, 'IsTradeBuyGoods', { goodsType: kindOf(goods) });
  if (goods.priceType === COST_TYPE.MONEY) countTasks(player, 'IsTradeCostMoney', {}, goods.priceValue);
  return { code, tradeGoodsData: goods };
});
