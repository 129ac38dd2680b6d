/** Whatever the line does to a deal, it happens whole or not at all, and the screen ends up telling the truth. */
import { expect, test } from 'vitest';
import { FOOD_IDS } from '../../../content/cast';
import { addListing, listingsOf } from '../../../sandbox/logic/market/books';
import { closeDeal } from '../../../sandbox/logic/market/deals';
import type { Player } from '../../../sandbox/Player';
import { goodsOfCard } from '../../../src/config/tradeRules';
import { COST_TYPE } from '../../../src/define';
import { device } from '../../../src/engine/headless';
import type { TestClock } from '../../../src/engine/headless/clock';
import type { ApiRoute } from '../../../src/protocols';
import { casesOf, type Moment, suffer } from '../../play/faults';
import type { Session } from '../../play/openAs';
import { atMarket, believed, FLOUR, lookAt, type MARKET_PAGE, onSale, owned, shownGoods } from './fixture';

/** So high a price that no resident buys the goods. */
const PRICE = 99_900;
/**
 * What is left to each seller of a price of 99900: demo gets 94 percent, which is 93906, and demo2
 * gets 90 percent, which is 89910.
 */
const PROCEEDS = { demo: 93_906, demo2: 89_910 };
const COINS = 'logic/notify/NotifyUpdateBaseValue';
const CARDS = 'logic/notify/NotifyUpdateCardDataList';
const PROPS = 'logic/notify/NotifyUpdatePropDataList';
const SHOP = 'logic/notify/NotifyUpdatePersonalShop';

/**
 * A deal can be struck at four moments: on the way up, at the push of the changed goods, at the
 * push of the shop, and at the reply.
 */
const momentsOf = (route: ApiRoute, push: Moment[1]) =>
  casesOf([
    ['up', route],
    ['down', push],
    ['down', SHOP],
    ['down', route],
  ]);

const otherOf = ({ world }: Player) => world.accounts.find('demo2')!.player;

/**
 * The fixed id lets `bunsOf` follow this one card from the stall into a bag.
 */
function listBun(seller: Player): void {
  const card = { ...seller.newCard(Number(FOOD_IDS.bun), 3), uniqueId: 'bun' };
  addListing(seller, { ...goodsOfCard(card), priceType: COST_TYPE.COIN, priceValue: PRICE }, card);
}

/**
 * `prepare` changes the player before the page opens. The line and the clock are set only
 * afterwards, so the page opens under the usual conditions.
 */
async function at(
  page: keyof typeof MARKET_PAGE,
  prepare: (player: Player) => unknown,
  struck: string,
): Promise<Session> {
  const me = await atMarket(page, prepare);
  // Not every server sends the trader this message, which the fault is about.
  if (struck === SHOP) me.line.manner = 'usual';
  // Frames are longer than usual, since a whole minute passes in each case.
  (device().clock as TestClock).frameMs = 250;
  return me;
}

/** All the places where the bun is. */
const bunsOf = (me: Session) =>
  [me.player, otherOf(me.player)].flatMap((player) => [
    ...(player.cards.has('bun') ? [`bag of ${player.account.accountName}`] : []),
    ...onSale(player).flatMap(({ uniqueId }) => (uniqueId === 'bun' ? 'market' : [])),
  ]);

/**
 * The client's data must equal the sandbox's, and no text such as 购买中... may remain, since it
 * would mean that the screen is still waiting.
 */
function expectTruth(me: Session): void {
  expect(believed()).toEqual(owned(me.player));
  expect(me.texts().filter((text) => text.endsWith('中...'))).toEqual([]);
}

const showsPrice = (me: Session) => shownGoods(me).some(({ priceValue }) => priceValue === PRICE);

test.each(momentsOf('logic/trade/BuyTradeGoodsData', CARDS))('buying: $fault at $route, $way', async (one) => {
  const me = await at(
    'cards',
    (player) => {
      // One coin above the price: 99901 less 99900 leaves exactly 1, so the rest shows whether he
      // paid once.
      player.setValues({ [COST_TYPE.COIN]: PRICE + 1 });
      listBun(otherOf(player));
    },
    one.route,
  );
  const seller = otherOf(me.player);
  const sellerHad = owned(seller).coins;
  await lookAt(me, String(PRICE));
  await suffer(me, one, () => me.tap('buyBtn'));
  const outcome = { buns: bunsOf(me), coins: owned(me.player).coins, proceeds: owned(seller).coins - sellerHad };
  const bought = { buns: ['bag of demo'], coins: 1, proceeds: PROCEEDS.demo2 };
  const untouched = { buns: ['market'], coins: PRICE + 1, proceeds: 0 };
  // Only a fault on the way up can keep the deal from happening, so only then may all be
  // untouched. Faults on the way down strike a finished deal. Buns, coins and proceeds are
  // compared together, so a half-done deal matches neither outcome.
  expect(one.way === 'up' ? [bought, untouched] : [bought]).toContainEqual(outcome);
  expectTruth(me);
});

test.each(momentsOf('logic/trade/AddTradeGoodsData', PROPS))('listing: $fault at $route, $way', async (one) => {
  // The odd count gives the stack a label of its own, x777, by which it is tapped below.
  const me = await at('sellProps', (player) => player.props.set(FLOUR, 777), one.route);
  await me.tap('x777');
  await me.type('countBox', '7');
  await me.type('coinBox', String(PRICE));
  await suffer(me, one, () => me.tap('addBtn'));
  // For props, `goodsAttr` is the number in the lot. Seven flour on sale must leave 770 in the
  // bag; a listing that failed must leave 777.
  const listed = onSale(me.player).flatMap(({ priceValue, goodsAttr }) => (priceValue === PRICE ? goodsAttr : []));
  const { flour } = owned(me.player);
  expect([
    { flour: 770, listed: [7] },
    { flour: 777, listed: [] },
  ]).toContainEqual({ flour, listed });
  expect(me.texts('propListNode')).toContain(`x${flour}`);
  // When the listings themselves do not come in time, all slots are empty.
  if (shownGoods(me).length) expect(showsPrice(me)).toBe(flour < 777);
  expectTruth(me);
});

test.each(momentsOf('logic/trade/CancelTradeGoodsData', CARDS))('withdrawing: $fault at $route, $way', async (one) => {
  const me = await at('sellCards', listBun, one.route);
  await me.tap(String(PRICE));
  await suffer(me, one, () => me.tap('deleteBtn'));
  // Either outcome will do, if the screen agrees with it. Comparing the whole list also rules out
  // a bun that is in two places or in none.
  expect(bunsOf(me)).toEqual([showsPrice(me) ? 'market' : 'bag of demo']);
  expectTruth(me);
});

// The player calls nothing here, since the sale is closed inside the sandbox. Only the messages
// down to him can be struck.
test.each(
  casesOf([
    ['down', COINS],
    ['down', SHOP],
  ]),
)('being paid: $fault at $route', async (one) => {
  const me = await at('sellCards', listBun, one.route);
  // The client's own figure is used, because he has to learn of the money although the message
  // about it was struck.
  const had = believed().coins;
  const listing = listingsOf(me.player).find(({ goods }) => goods.uniqueId === 'bun')!;
  await suffer(me, one, () => closeDeal(listing, me.player, otherOf(me.player)));
  expect({ buns: bunsOf(me), showsPrice: showsPrice(me), proceeds: believed().coins - had }).toEqual({
    buns: ['bag of demo2'],
    showsPrice: false,
    proceeds: PROCEEDS.demo,
  });
  expectTruth(me);
});
