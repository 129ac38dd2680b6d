/*
 * Plays a customer of the market who buys, searches and switches between cards and props by means
 * of the page's own buttons and boxes. The tests of buying mostly start from `aboutToBuy`, which
 * leaves the pop-up about a reserved card open, and then disturb the line or the market's books.
 * They wait for each message with `told` and look again at the cell they started from, which must
 * have kept its goods or become empty. The tests of searching compare the cells with what was
 * asked for or with a prepared reply.
 */
import { expect, test } from 'vitest';
import { marketOf } from '../../../sandbox/logic/market/books';
import { analysesCardConfig } from '../../../src/config/analysesCardConfig';
import { goodsOfCard, goodsOfProp, isSellableCard } from '../../../src/config/tradeRules';
import { formMgr } from '../../../src/core/formMgr';
import { GAME_CODE, NullCard, TRADE_GOODS_TYPE } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { UNHEARD } from '../../../src/dialog/request';
import { tap } from '../../../src/engine/headless';
import { atMarket, FLOUR, goodsCells, lookAt, shownGoods, told } from './fixture';

const SEARCH = 'logic/trade/SearchTradeGoodsDataList';
const BUY = 'logic/trade/BuyTradeGoodsData';
const { CARD, PROP, CARD_PRIVATE } = TRADE_GOODS_TYPE;

/** Looks at the card that a resident has reserved for the player. */
async function aboutToBuy() {
  const me = await atMarket('cards');
  // `tradeUin` names the player for whom goods are reserved. The market must hold such a card from
  // the start; without one, the next line throws.
  const cell = goodsCells(me).find(({ itemData }) => itemData?.tradeUin === me.player.uin)!;
  const goods = cell.itemData!;
  await lookAt(me, cell.node);
  return { me, cell, goods };
}

test('a card is bought once for a double tap, arrives as traded, and leaves its cell empty', async () => {
  const { me, cell, goods } = await aboutToBuy();
  const money = me.player.value(goods.priceType);
  expect(me.texts()).toEqual(expect.arrayContaining(['私密对象', String(goods.roleUin), '当前卡牌已经交易【0】次']));
  // Both taps start before either is awaited. One after the other, the second might come when the
  // pop-up has already closed, and would prove nothing.
  await Promise.all([me.tap('buyBtn'), me.tap('buyBtn')]);
  await told(me, '购买成功');
  expect({ calls: me.line.calls(BUY).length, paid: money - me.player.value(goods.priceType) }).toEqual({
    calls: 1,
    paid: goods.priceValue,
  });
  // For a card, `goodsAttr` is its level. The pop-up spoke of 0 trades, so this purchase must
  // bring the count to 1.
  expect(me.player.cards.get(goods.uniqueId)).toMatchObject({ level: goods.goodsAttr, tradeCount: 1 });
  expect(me.screens()).not.toContain('BuyTradeGoodsForm');
  expect({ cellTexts: me.texts(cell.node), faults: me.faults() }).toEqual({ cellTexts: [], faults: [] });
});

test('a double tap on goods that lie under the button buys nothing', async () => {
  const { me } = await aboutToBuy();
  // The place is taken while the pop-up is open, because the button is looked up on the screen.
  const place = me.find('buyBtn').toWorld({ x: 0, y: 0 });
  await me.tap('closeBtn');
  // This tap goes to a place and not to a named node, so it hits the goods that lie there. Their
  // pop-up then puts its buy button under the same point, where the next tap lands 0.1 seconds
  // later.
  tap(place);
  await me.wait(0.1);
  expect(me.screens()).toContain('BuyTradeGoodsForm');
  await me.tapAgain(place);
  // A purchase that was sent late would still turn up among the calls within this time.
  await me.wait(3);
  expect(me.line.calls(BUY)).toEqual([]);
});

test('a buy that is refused or never arrives is told and leaves the goods; one whose reply is lost brings them', async () => {
  const { me, cell, goods } = await aboutToBuy();
  me.line.refuse(BUY, GAME_CODE.TRADE_GOODS_HAS_SOLD);
  await me.tap('buyBtn');
  await told(me, '手慢了，已经卖掉了 ');
  expect(cell.itemData).toEqual(goods);
  await lookAt(me, cell.node);
  // Null in place of the request means that the sandbox never gets it, so the client can only say
  // that it heard nothing.
  me.line.tamper('up', BUY, () => null);
  await me.tap('buyBtn');
  await told(me, UNHEARD);
  expect(cell.itemData).toEqual(goods);
  await lookAt(me, cell.node);
  // Here the request arrives and only the reply is lost. The client has to find out that the card
  // is his, and must tell of success instead of `UNHEARD`.
  me.line.lose(BUY);
  await me.tap('buyBtn');
  await told(me, '购买成功');
  expect({
    cellTexts: me.texts(cell.node),
    isBought: me.player.cards.has(goods.uniqueId),
    faults: me.faults(),
  }).toEqual({ cellTexts: [], isBought: true, faults: [] });
});

// `by` is added to what the player saw: the price rises by 7, or the card loses one star. Each
// case changes one term only, since each has its own message.
test.each([
  { terms: 'a price', field: 'priceValue', by: 7, told: '价格变了，请再看一眼 ' },
  { terms: 'stars', field: 'goodsAttr', by: -1, told: '商品变了，请再看一眼 ' },
] as const)(
  'nobody buys on $terms that he has not seen, if the seller has put his card on sale anew',
  async (change) => {
    const { me, cell, goods } = await aboutToBuy();
    // The listing is changed in the sandbox's books, without a word to the client, so the open
    // pop-up still shows the old terms.
    const { goods: offered } = marketOf(me.player.world).listings.find((one) => one.goods.uniqueId === goods.uniqueId)!;
    offered[change.field] = goods[change.field] + change.by;
    await me.tap('buyBtn');
    await told(me, change.told);
    expect(me.player.cards.has(goods.uniqueId)).toBe(false);
    // The refusal must also have renewed the cell: the pop-up opened from it now shows the changed
    // terms, and on these the second purchase goes through.
    await lookAt(me, cell.node);
    expect(me.texts('BuyTradeGoodsForm')).toContain(String(offered.priceValue));
    expect(cell.itemData).toMatchObject({ goodsAttr: offered.goodsAttr });
    await me.tap('buyBtn');
    await told(me, '购买成功');
    expect(me.faults()).toEqual([]);
  },
);

test('a buy whose pop-up was closed goes through, and leaves the next pop-up open', async () => {
  const { me, cell } = await aboutToBuy();
  // The reply is held back until `answer` is called, which leaves time to close this pop-up and
  // open one about other goods.
  const answer = me.line.delay(BUY);
  await me.tap('buyBtn');
  await told(me, '购买中...');
  formMgr.closeFormPath(FormPath.BUY_TRADE_GOODS_FORM);
  await me.tap(goodsCells(me).find((one) => one !== cell)!.node);
  answer();
  await told(me, '购买成功');
  // The pop-up that is open now belongs to other goods, so the late reply may empty the cell of
  // the bought card but not close this one.
  expect(me.screens()).toContain('BuyTradeGoodsForm');
  expect({ cellTexts: me.texts(cell.node), faults: me.faults() }).toEqual({ cellTexts: [], faults: [] });
});

test('the filters count from the search button on, and another kind resets them', async () => {
  const me = await atMarket('cards');
  for (const step of ['kindBtn', '七星以上', 'currencyBtn', '金币']) await me.tap(step);
  await me.type('minPriceBox', '-5');
  await me.type('maxPriceBox', '0200000');
  const boxes = () => ['minPriceBox', 'maxPriceBox'].map((name) => me.typed(name));
  // The boxes tidy what is typed: -5 becomes 0, and 0200000 becomes 200000. The one search is that
  // of the opening page, so no filter has searched by itself.
  expect({ prices: boxes(), searches: me.line.calls(SEARCH).length }).toEqual({ prices: ['0', '200000'], searches: 1 });
  await me.tap('searchBtn');
  // Goods reserved for the player are set aside, as the filters are judged by the open offers
  // alone.
  const found = shownGoods(me).filter(({ tradeUin }) => !tradeUin);
  // Without this, an empty result would pass the next check.
  expect(found.length).toBeGreaterThan(0);
  expect(found.filter((goods) => goods.goodsAttr < 7 || goods.priceType !== 1 || goods.priceValue > 200_000)).toEqual(
    [],
  );

  await me.tap('道具', me.find('slideMenuNode'));
  await me.tap('kindBtn');
  // The change to props has sent a search of its own, which carries zeros instead of the chosen
  // currency and the 200000.
  expect(me.line.calls(SEARCH).at(-1)!.searchTradeGoods).toMatchObject({
    goodsType: PROP,
    currencyType: 0,
    maxCurrencyValue: 0,
  });
  // The list behind `kindBtn` is open at this point, so the choice of stars is truly missing from
  // it and not just folded away.
  expect({ prices: boxes(), kind: me.texts('kindBtn'), starChoices: me.findAll('七星以上') }).toEqual({
    prices: ['0', '0'],
    kind: ['道具'],
    starChoices: [],
  });
  await me.type('nameBox', '面粉');
  await me.tap('searchBtn');
  const ids = shownGoods(me).flatMap(({ goodsId, tradeUin }) => (tradeUin ? [] : goodsId));
  expect(new Set(ids)).toEqual(new Set([FLOUR]));
});

test('private goods come first, another kind is dropped, and only coins are shortened', async () => {
  const me = await atMarket('props');
  const flour = (priceType: number, priceValue: number) => ({ ...goodsOfProp(FLOUR, 1), priceType, priceValue });
  me.line.reply(SEARCH, {
    code: 0,
    arrTradeGoodsDataList: [
      flour(1, 100_000),
      { ...flour(1, 9), goodsType: CARD },
      flour(1, 123_456),
      flour(2, 250_000),
    ],
    arrPrivateTradeGoodsList: [{ ...flour(2, 7), goodsId: 0x7fffffff, goodsType: CARD_PRIVATE, tradeUin: 1 }],
  });
  await me.tap('searchBtn');
  const cells = goodsCells(me).map(({ node }) => me.texts(node).slice(-2).join(' '));
  // The card at 9 is gone because props were asked for. 123456 coins become 12.0w, twelve whole
  // ten thousands with the rest cut off, while 100000 coins and 250000 of the other currency stay
  // in full.
  expect(cells).toEqual(['7 密', '筛过的面粉 100000', '筛过的面粉 12.0w', '筛过的面粉 250000']);
});

test('every card that may be sold has a picture', async () => {
  const me = await atMarket('cards');
  const cards = Object.values(analysesCardConfig.getCardInfos()).map(({ cardId }) => ({ ...NullCard, cardId }));
  for (const card of cards.filter(isSellableCard)) {
    // One cell draws all the cards in turn, and the wait lets each be drawn before the next
    // replaces it.
    goodsCells(me)[0]!.updateItem({ ...goodsOfCard(card), priceType: 1 });
    await me.wait();
  }
  expect(me.faults()).toEqual([]);
});

test('cards that come late do not land in the list of props', async () => {
  const me = await atMarket();
  const answer = me.line.delay(SEARCH);
  await me.tap('卡牌');
  await me.tap('道具', me.find('slideMenuNode'));
  answer();
  await me.wait();
  // The private card shows among the props as well, so only a plain `CARD` would betray the late
  // reply.
  expect(new Set(shownGoods(me).map(({ goodsType }) => goodsType))).toEqual(new Set([CARD_PRIVATE, PROP]));
});
