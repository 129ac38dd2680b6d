/*
 * Calls the market's handlers directly on a World, without sockets, and checks what seller and
 * buyer hold afterwards. Each test gets a new folder with its own accounts file; closing the world
 * and calling start again on that file plays a restart. The helpers card and flour put goods into
 * the seller's hands and return the matching offer, which list, buy and withdraw then pass on. The
 * two tables of refusals compare a snapshot of both players and the listings before and after the
 * attempt.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { FOOD_IDS } from '../../content/cast';
import { PROPS } from '../../content/tables/propIDs';
import '../../sandbox/areas';
import { bookOf, listingsOf, marketOf, shopOf } from '../../sandbox/logic/market/books';
import type { Player } from '../../sandbox/Player';
import { handlers } from '../../sandbox/serve';
import { World } from '../../sandbox/World';
import { analysesEquipConfig } from '../../src/config/analysesEquipConfig';
import { analysesGameConfig } from '../../src/config/analysesGameConfig';
import { goodsOfCard, goodsOfProp, reservedFor } from '../../src/config/tradeRules';
import { MathUtil } from '../../src/core/mathUtil';
import { DAY } from '../../src/core/timeUtil';
import { COST_TYPE, GAME_CODE, PERSONAL_SHOP_TYPE, SHOP_TYPE_INDEX } from '../../src/define';
import type { ApiRoute, Req } from '../../src/protocols';
import type { AwardItemData, CardData, TradeGoodsData } from '../../src/protocols/records';

const { COIN, MONEY } = COST_TYPE;
const FLOUR = Number(PROPS.flour);
let folder: string;
let world: World;
let seller: Player;
let buyer: Player;

/**
 * Opens the accounts file of the current folder and points world, seller and buyer at the new
 * objects. A Player kept from before a restart belongs to the closed world, so tests carry over
 * plain numbers or goods instead.
 */
async function start(): Promise<void> {
  world = new World({ file: join(folder, 'accounts.json') });
  await world.content.refresh();
  [seller, buyer] = [world.accounts.find('demo2')!.player, world.accounts.find('demo')!.player];
  for (const player of [seller, buyer]) player.unpack();
}

beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'market-'));
  // The promise is returned so that the test waits until the players are there.
  return start();
});
afterEach(() => {
  // The world is closed before its folder is removed. The clock is set back too, since some tests
  // move it and the next would start in their future.
  world.close();
  vi.useRealTimers();
  rmSync(folder, { recursive: true });
});

/**
 * Runs a handler with a callback that does nothing, and reduces its answer to the code, whether it
 * comes bare or inside an object. The answer is read at once, so this suits only handlers that
 * don't return a promise.
 */
function call<R extends ApiRoute>(player: Player, route: R, request: Req<R>): number {
  const answer = handlers.get(route)!.run(request, player, () => {}) as number | { code: number };
  return typeof answer === 'number' ? answer : answer.code;
}
/**
 * It takes a single parameter, so it can be handed to map, whose index is then ignored. With buy
 * or withdraw the index would arrive as the player.
 */
const list = (tradeGoodsData: TradeGoodsData) => call(seller, 'logic/trade/AddTradeGoodsData', { tradeGoodsData });
const buy = (tradeGoodsData: TradeGoodsData, who = buyer) =>
  call(who, 'logic/trade/BuyTradeGoodsData', { tradeGoodsData });
const withdraw = ({ uniqueId }: TradeGoodsData, who = seller) =>
  call(who, 'logic/trade/CancelTradeGoodsData', { uniqueId });
/**
 * The newest listing as the market keeps it; it throws if the seller has none.
 */
const listed = () => listingsOf(seller).at(-1)!.goods;

/**
 * Each call makes another card. The fields are set before the card is stored, so card and offer
 * agree; a test that wants a false offer spreads its changes over the result.
 */
function card(fields: Partial<CardData> = {}): TradeGoodsData {
  const held = { ...seller.newCard(Number(FOOD_IDS.bun), 4), ...fields };
  seller.updateCards([held]);
  return { ...goodsOfCard(held), priceType: MONEY, priceValue: 110 };
}
function flour(count = 5): TradeGoodsData {
  // The stock is set to 10, not raised by 10, so repeated calls don't pile up and an offer of 11
  // is too many.
  seller.props.set(FLOUR, 10);
  return { ...goodsOfProp(FLOUR, count), priceType: COIN, priceValue: 1000 };
}
/**
 * A deep copy is needed because the players and listings are live objects: a mere reference would
 * change along with them and equal itself.
 */
const everything = () =>
  structuredClone({
    listings: marketOf(world).listings,
    players: [seller, buyer].map(({ cards, props, values }) => ({ cards, props, values })),
  });

test('a listed card outlasts a restart, and is sold once, as it really is, less fee and tax', async () => {
  // The offer lies about the card: it claims another goodsAttr and no earlier trade. The buyer
  // must get the stored card, whose tradeCount goes from 1 to 2.
  expect(list({ ...card({ tradeCount: 1 }), goodsAttr: 18, tradeCount: 0 })).toBe(0);
  world.close();
  await start();
  const goods = listed();
  const before = { seller: seller.value(MONEY), buyer: buyer.value(MONEY) };
  // The properties are evaluated in order, so the purchase comes before the second attempt and the
  // withdrawal.
  expect({ purchase: buy(goods), secondPurchase: buy(goods), withdrawal: withdraw(goods) }).toEqual({
    purchase: 0,
    secondPurchase: GAME_CODE.TRADE_GOODS_HAS_SOLD,
    withdrawal: GAME_CODE.TRADE_NOT_FIND_GOODS,
  });
  world.close();
  await start();
  // The buyer pays the full 110 and the seller receives 90, so fee and tax take 20.
  expect({ seller: seller.value(MONEY) - before.seller, buyer: buyer.value(MONEY) - before.buyer }).toEqual({
    seller: 90,
    buyer: -110,
  });
  expect({ hasCard: seller.cards.has(goods.uniqueId), listings: listingsOf(seller) }).toEqual({
    hasCard: false,
    listings: [],
  });
  expect(buyer.cards.get(goods.uniqueId)).toMatchObject({ uin: buyer.uin, level: 4, tradeCount: 2 });
});

test('the traders buy what fell due while the server was down', async () => {
  list({ ...flour(), priceValue: 200 });
  const coins = seller.value(COIN);
  world.close();
  // Without fake timers this moves only the date; real timers run on as before.
  vi.setSystemTime(Date.now() + 60_000);
  await start();
  call(seller, 'logic/trade/GetTradeLogListByUin', {});
  // Of the price of 200 the seller gets 180, and 5 of his 10 flour are left.
  expect({
    earned: seller.value(COIN) - coins,
    flourLeft: seller.propCount(FLOUR),
    listings: listingsOf(seller),
  }).toEqual({ earned: 180, flourLeft: 5, listings: [] });
});

test('nobody earns coins by carrying what the shop sells to the market', () => {
  const { tax } = analysesGameConfig.getPersonalShopInfoByType(PERSONAL_SHOP_TYPE.FLAGSHIP)!;
  const shops = [SHOP_TYPE_INDEX.PROP, SHOP_TYPE_INDEX.CARD];
  const forCoins = shops
    .flatMap((shop) => analysesGameConfig.getShopPropInfosByType(shop)!)
    .filter(({ costCurrency }) => costCurrency.costType === COIN);
  const outcomes = forCoins.map(({ propID, costCurrency }) => {
    // An award is either a prop, which has a propsId, or a card, whose fields are then in the
    // rest.
    const [{ propsId, ...item }] = seller.award([{ propID, propCount: 1 }]) as [AwardItemData];
    const goods = propsId ? goodsOfProp(propsId, 1) : goodsOfCard(item as CardData);
    // The lowest price that would leave a gain. With a cost of 100 and a tax of 10 percent, 100 /
    // 0.9 is 111.1, rounded up 112, plus one 113; less the tax that leaves 101.7.
    const priceValue = Math.ceil(costCurrency.costValue / (1 - tax / 100)) + 1;
    if (list({ ...goods, priceType: COIN, priceValue }) !== 0) return 'not for the market';
    vi.setSystemTime(Date.now() + 60_000);
    call(seller, 'logic/trade/GetTradeLogListByUin', {});
    // Goods that nobody bought are withdrawn, which also frees the place for the next round. If
    // they were sold, the outcome names the prop, and the comparison below shows it.
    return listingsOf(seller).length && withdraw(listed()) === 0 ? 'too dear' : `${propID} is bought`;
  });
  // Both outcomes must occur, so the test can't pass merely because no goods could be listed.
  expect(new Set(outcomes)).toEqual(new Set(['not for the market', 'too dear']));
});

test('the traders sell gems of a level, never the mere kind, which fits nowhere', () => {
  call(buyer, 'logic/trade/GetTradeLogListByUin', {});
  const offered = marketOf(world).listings.map(({ goods }) => MathUtil.dec2hex(goods.goodsId));
  // This makes sure that there are gems on offer; without any, the next line would hold for
  // nothing.
  expect(offered.filter((id) => analysesEquipConfig.getGemLevelByID(id))).not.toEqual([]);
  expect(offered.filter((id) => analysesEquipConfig.getGunGemByBaseID(id))).toEqual([]);
});

test('a new month clears the figures, and keeps the goods and the private trades that are left', () => {
  list(flour());
  Object.assign(bookOf(seller), { coin: 500, sellCardCount: 20, privateTradeCount: 2, buyPrivateCount: 3 });
  // 32 days are longer than any month, so a new one has begun whatever today is. DAY counts
  // seconds, the clock milliseconds.
  vi.setSystemTime(Date.now() + 32 * DAY * 1000);
  // One private trade is free, so of the two used one comes off the three bought, which leaves 2.
  // The listed flour still counts as 1.
  const figures = { coin: 0, sellCardCount: 0, privateTradeCount: 0, buyPrivateCount: 2, propSellCount: 1 };
  expect(shopOf(seller)).toMatchObject(figures);
});

/**
 * Arguments are evaluated first, so the goods are already in the seller's hands when the step
 * runs.
 */
const after = (step: () => unknown, goods: TradeGoodsData) => {
  step();
  return goods;
};

// The goods are made by functions, because seller and buyer exist only once a test has begun. The
// stand is full in two ways: a fourth card is refused after three, and a third card after two
// cards and three lots of flour.
test.each<[keyof typeof GAME_CODE, () => TradeGoodsData]>([
  ['TRADE_ADD_GOODS_FILED', () => card({ bind: 1 })],
  ['TRADE_ADD_GOODS_FILED', () => card({ setTradeFlag: 2 })],
  ['TRADE_ADD_GOODS_FILED', () => ({ ...flour(), goodsId: Number(PROPS.rename) })],
  ['CARD_NOT_EXIST', () => ({ ...card(), uniqueId: 'made up' })],
  ['PROP_NOT_ENOUGH', () => flour(11)],
  ['INVALID_PARAM', () => flour(-1)],
  ['TRADE_CURRENCY_NOT_ZERO', () => ({ ...flour(), priceValue: -5 })],
  ['TRADE_CURRENCY_ERROR', () => ({ ...flour(), priceType: 9 })],
  ['TRADE_CURRENCY_LIMIT_MIN', () => card({ tradeCount: 5 })],
  ['TRADE_COUNT_IS_MAX', () => card({ tradeCount: 20 })],
  ['TRADE_PRIVATE_UIN_ERROR', () => reservedFor(card(), seller.uin)],
  [
    'TRADE_PRIVATE_TRADE_COUNT_NO',
    () => after(() => list(reservedFor(card(), buyer.uin)), reservedFor(card(), buyer.uin)),
  ],
  ['TRADE_GOODS_FULL', () => after(() => [card(), card(), card()].map(list), card())],
  ['TRADE_GOODS_FULL', () => after(() => [card(), card(), flour(1), flour(1), flour(1)].map(list), card())],
  ['TRADE_SELL_CARD_OVER_FLOW', () => after(() => (bookOf(seller).sellCardCount = 20), card())],
  ['TRADE_SHOP_OUT_OF_TIME', () => after(() => (bookOf(seller).expireTime = 1), card())],
])('a listing that is refused with %s moves nothing', (code, make) => {
  // Making the goods changes what the seller holds, so it must come before the snapshot.
  const goods = make();
  const before = everything();
  expect({ code: list(goods), possessions: everything() }).toEqual({ code: GAME_CODE[code], possessions: before });
});

// The optional third entry spoils the buyer's side: 109 is one short of the price, and the
// negative grid count leaves no room for a card.
test.each<[keyof typeof GAME_CODE, (goods: TradeGoodsData) => number, (() => unknown)?]>([
  ['TRADE_PRICE_CHANGED', (goods) => buy({ ...goods, priceValue: 1 })],
  ['TRADE_STAR_NOT_SAME', (goods) => buy({ ...goods, goodsAttr: 9 })],
  ['CANNOT_OPERATE_SELF', (goods) => buy(goods, seller)],
  ['TRADE_PRIVATE_UIN_ERROR', (goods) => buy(goods, world.accounts.create('third', 'third')!.player)],
  ['TRADE_NOT_FIND_GOODS', (goods) => withdraw(goods, buyer)],
  ['NEED_MORE_MONEY', buy, () => buyer.setValues({ [MONEY]: 109 })],
  ['CARD_FULL', buy, () => (buyer.slots.cardGridCount = -1000)],
  ['TRADE_BUY_CARD_OVER_FLOW', buy, () => (bookOf(buyer).buyCardCount = 60)],
])('a deal that is refused with %s moves nothing', (code, attempt, prepare) => {
  // The card is reserved for the buyer, which is why a third player is turned away.
  list(reservedFor(card(), buyer.uin));
  prepare?.();
  const before = everything();
  expect({ code: attempt(listed()), possessions: everything() }).toEqual({
    code: GAME_CODE[code],
    possessions: before,
  });
});
