/** The market of other authors, who keep to what was agreed and promise nothing else. */
import { expect, test } from 'vitest';
import { FOOD_IDS } from '../../../content/cast';
import { goodsOfCard, goodsOfProp, reservedFor } from '../../../src/config/tradeRules';
import { formMgr } from '../../../src/core/formMgr';
import { COST_TYPE, GAME_CODE, NullCard } from '../../../src/define';
import { FormPath } from '../../../src/define/client';
import { UNHEARD } from '../../../src/dialog/request';
import { Button } from '../../../src/engine';
import { openAs } from '../../play/openAs';
import { FLOUR, goodsCells, lookAt, MARKET_PAGE, owned, shownGoods, told } from './fixture';
import { OtherMarket } from './otherMarket';

const { COIN, MONEY } = COST_TYPE;
const BUY = 'logic/trade/BuyTradeGoodsData';
const RENEW = 'logic/trade/RenewPersonalShop';
const COINS = 100_000;
const BUN = Number(FOOD_IDS.bun);

/** The player has a stall of this level; 0 for none yet. */
async function atOtherMarket(page: keyof typeof MARKET_PAGE, level: number, prepare = (_market: OtherMarket) => {}) {
  const market = new OtherMarket();
  // Replaces the handlers of the market before, so that shops and listings of one test do not
  // reach the next.
  market.open();
  const me = await openAs('demo', (player) => {
    player.props.clear();
    player.props.set(FLOUR, 50);
    if (level) market.renew(player, level);
    // Set only now because `renew` takes its price from the player. Each test thus starts with
    // 100000 coins, whatever the stall has cost.
    player.setValues({ [COIN]: COINS, [MONEY]: 1000 });
  });
  // The market has manners of its own.
  me.line.manner = 'usual';
  // Runs before the page opens, so goods offered here are already found by its first search.
  prepare(market);
  const [tab, place] = MARKET_PAGE[page];
  await me.finish(formMgr.openFormPath(FormPath.TRADE_FORM, tab, place));
  await me.wait(0.5);
  return { me, market };
}

const seller = { roleUin: 10_002, priceType: COIN };
/**
 * The price is part of the id, so buns at different prices are different cards: `bun(700)` is
 * later found in the bag as "bun 700".
 */
const bun = (priceValue: number) => ({
  ...goodsOfCard({ ...NullCard, uniqueId: `bun ${priceValue}`, cardId: BUN, level: 3 }),
  ...seller,
  priceValue,
});
const flour = (priceValue: number) => ({ ...goodsOfProp(FLOUR, 1), ...seller, priceValue });

test('who has no stall yet sees the levels, and takes one', async () => {
  const { me, market } = await atOtherMarket('ownShop', 0);
  // `shopOf` creates the record when first asked, so this puts a shop without a level among those
  // that others see.
  market.shopOf(me.player.world.accounts.find('demo2')!.player);
  expect(me.texts('titleLabel')).toEqual(['地摊']);
  await me.tap('renewBtn');
  await told(me, '地摊需要花费1000金币，可用30天。是否确定？');
  await me.wait(1);
  // The brackets mark the level that the player has; before he paid, the same name stood without
  // them.
  expect({ title: me.texts('titleLabel'), paid: COINS - me.player.value(COIN) }).toEqual({
    title: ['[地摊]'],
    paid: 1000,
  });
  // Others see the shop too, also one without a level.
  await me.tap('逛交易场');
  await me.tap('锅铲侠');
  await me.tap('closeBtn');
  expect({ screens: me.screens(), faults: me.faults() }).toEqual({
    screens: ['TradeForm', 'CurrencyView'],
    faults: [],
  });
});

test.each([GAME_CODE.TRADE_HAVE_NO_SHOP, GAME_CODE.FAILED])(
  'a market that knows of no shop before its first level, and says %i, sells him that level',
  async (noShop) => {
    // With `knowsUnopened` off, the market answers with the code `noShop` while `shopType` is 0.
    // Once the first level is paid, it answers with the shop.
    const { me } = await atOtherMarket('ownShop', 0, (market) =>
      Object.assign(market, { noShop, knowsUnopened: false }),
    );
    await told(me, '拉取个人商店出错');
    await me.tap('renewBtn');
    await told(me, '地摊需要花费1000金币，可用30天。是否确定？');
    await me.wait(1);
    expect(me.texts('titleLabel')).toEqual(['[地摊]']);
    await me.tap('卖道具');
    await me.wait(1);
    // The market says that it found no goods, since nothing is on sale, and still the stall must
    // show its three free slots.
    expect({ slots: goodsCells(me).length, faults: me.faults() }).toEqual({ slots: 3, faults: [] });
  },
);

test('nobody pays for a stall again before he has seen it, however slowly the market tells of it', async () => {
  const { me } = await atOtherMarket('ownShop', 1);
  await me.tap('商场');
  me.line.slow(1);
  await me.tap('renewBtn');
  // Not awaited, so that the test can go on and watch the button while the payment is under way.
  void me.tap('sureBtn');
  await me.until(() => me.line.calls(RENEW).length);
  // By now the reply to the payment should be back, but not yet the shop, for which the client has
  // to ask separately on the slow line. Until that arrives, the button must stay locked.
  await me.wait(1.2);
  expect(me.find('renewBtn').getComponent(Button)!.interactable).toBe(false);
  await me.wait(1);
  expect(me.findAll('renewBtn')).toEqual([]);
});

test('what is put on sale stands on the stall, and is gone when it was taken back', async () => {
  const { me } = await atOtherMarket('sellProps', 1);
  // A function, as the stall is read twice. Twenty of fifty flour on sale leave x30, and taking
  // them back restores x50.
  const stall = () => ({
    offered: shownGoods(me).map(({ goodsAttr }) => goodsAttr),
    left: me.texts('propListNode').filter((text) => text.startsWith('x')),
  });
  await me.tap('x50');
  await me.type('countBox', '20');
  await me.type('coinBox', '500');
  await me.tap('addBtn');
  await told(me, '寄售成功');
  await me.wait(1);
  expect(stall()).toEqual({ offered: [20], left: ['x30'] });
  await me.tap('500');
  await me.tap('deleteBtn');
  await told(me, '取消寄售成功');
  await me.wait(1);
  expect({ ...stall(), faults: me.faults() }).toEqual({ offered: [], left: ['x50'], faults: [] });
});

test('goods that are reserved for the player show though there are no others, and can be bought', async () => {
  // The search finds reserved goods by `tradeUin`, so 10_001 must be the player's own uin. An
  // empty list is left out of the reply, and the client has to cope with the private list alone.
  const { me } = await atOtherMarket('cards', 1, (market) => market.offer(reservedFor(bun(700), 10_001)));
  await lookAt(me, '700');
  await me.tap('buyBtn');
  await told(me, '购买成功');
  expect({ shown: shownGoods(me), paid: COINS - me.player.value(COIN), cards: owned(me.player).cards }).toEqual({
    shown: [],
    paid: 700,
    cards: expect.arrayContaining(['bun 700']),
  });
  expect(me.faults()).toEqual([]);
});

test('after a lost reply a purchase counts only if the player has got the goods, whatever he has bought before', async () => {
  const { me, market } = await atOtherMarket('props', 1, (one) =>
    [701, 702, 703].map((price) => one.offer(flour(price))),
  );
  // This first purchase makes sure that he already owns bought flour, so neither that nor an
  // earlier success may count as proof for the lost replies below.
  await lookAt(me, '701');
  await me.tap('buyBtn');
  await told(me, '购买成功');
  // Somebody else is quicker, and the refusal is lost.
  market.listings = market.listings.filter(({ priceValue }) => priceValue !== 702);
  // Both replies are lost, but only 703 is still on sale. The request for 702 is refused, and the
  // client must not take it for a success.
  for (const [price, outcome] of [
    ['702', UNHEARD],
    ['703', '购买成功'],
  ] as const) {
    await lookAt(me, price);
    me.line.lose(BUY);
    await me.tap('buyBtn');
    await told(me, outcome);
  }
  // Two lots of one flour each come on top of the 50. The coins paid are 1404, without the 702.
  expect({ flour: me.player.propCount(FLOUR), paid: COINS - me.player.value(COIN) }).toEqual({
    flour: 52,
    paid: 701 + 703,
  });
});

test('nobody buys at a price that he has not seen from a friend in another server group', async () => {
  const { me, market } = await atOtherMarket('cards', 1, (one) => (one.sellersGroup = 9));
  market.offer(bun(700));
  // The player's own record serves as a pattern for the friend's shop. `serverId` must be 9, since
  // this market lists a seller's goods only to those who ask for that group.
  const shop = { ...market.shopOf(me.player), roleUin: seller.roleUin, serverId: 9 };
  await me.finish(formMgr.openFormPath(FormPath.ROLE_GOODS_LIST_FORM, shop));
  await lookAt(me, goodsCells(me).at(-1)!.node);
  market.listings[0]!.priceValue = 7000;
  await me.tap('buyBtn');
  await told(me, '价格变了，请再看一眼 ');
  // No purchase was sent at all: the client noticed the new price before it called, and did not
  // leave that to the market's refusal.
  expect({ calls: me.line.calls(BUY), faults: me.faults() }).toEqual({ calls: [], faults: [] });
});

test('a card that somebody has bought and offers anew is not bought at his price by who still sees the old one', async () => {
  const { me, market } = await atOtherMarket('cards', 1, (one) => one.offer(bun(700)));
  await lookAt(me, '700');
  // The id stays the same while seller and price change. The goods are then no longer found with
  // the old seller, so he hears that they are sold and not that the price has changed.
  Object.assign(market.listings[0]!, { roleUin: 10_003, priceValue: 7000 });
  await me.tap('buyBtn');
  await told(me, '手慢了，已经卖掉了 ');
  expect({ calls: me.line.calls(BUY), faults: me.faults() }).toEqual({ calls: [], faults: [] });
});

test('a card can be bought from a seller in another server group, whom a search has found', async () => {
  const { me, market } = await atOtherMarket('cards', 1, (one) => one.offer(bun(700)));
  // Set after the page has searched, so the card is already shown. From here on its seller's goods
  // are listed only for group 9, which the client can learn from the `serverId` of a shop.
  market.sellersGroup = 9;
  market.shopOf(me.player.world.accounts.find('demo2')!.player).serverId = 9;
  await lookAt(me, '700');
  await me.tap('buyBtn');
  await told(me, '购买成功');
  expect(me.faults()).toEqual([]);
});

test('what the player has paid for unheard is not paid again, whether it turns up before or after he agrees', async () => {
  const { me, market } = await atOtherMarket('ownShop', 1);
  await me.tap('超市');
  await me.tap('renewBtn');
  // The higher level arrives while the question is still open, as if an earlier payment had gone
  // through. Agreeing afterwards must not send another.
  market.renew(me.player, 4);
  await me.tap('sureBtn');
  await me.until(() => me.texts('titleLabel')[0] === '[超市]');
  await me.tap('商场');
  await me.tap('renewBtn');
  market.renew(me.player, 5);
  // After a lost line, the market asks for the shop again.
  me.line.cut();
  // This time he does not answer: the question has to close by itself once the shop with the new
  // level is known.
  await me.until(() => !me.screens().includes('BaseTips'));
  // The market would refuse a level that he already has, but the client must not even ask, so the
  // list of calls has to be empty.
  expect({ calls: me.line.calls(RENEW), shop: me.texts('titleLabel') }).toEqual({ calls: [], shop: ['[商场]'] });
});

test('a private trade, or a higher level, whose reply is lost is paid once', async () => {
  const { me, market } = await atOtherMarket('ownShop', 1);
  // The market carries out both requests and only its replies vanish, so the client must learn
  // from the shop itself that they worked.
  for (const route of ['logic/trade/BuyTradePrivateCount', 'logic/trade/RenewPersonalShop'] as const)
    me.line.lose(route);
  await me.tap('privateBtn');
  await me.tap('sureBtn');
  await me.until(() => me.toasts.length > 0, 10);
  expect({ toasts: me.toasts, allowed: me.texts('privateCountLabel') }).toEqual({
    toasts: ['购买私密交易次数成功'],
    allowed: ['2'],
  });
  await me.tap('小卖部');
  await me.tap('renewBtn');
  await me.tap('sureBtn');
  await me.until(() => me.texts('titleLabel')[0] === '[小卖部]', 10);
  // Each paid request adds to `buyPrivateCount`, so a repeated one would push it above 1.
  expect(market.shopOf(me.player)).toMatchObject({ shopType: 2, buyPrivateCount: 1 });
  expect(me.findAll('renewBtn')).toEqual([]);
});
