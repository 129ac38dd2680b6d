/*
 * Plays a seller at the market by taps and typed text in a headless client, and checks what ends
 * up on the stall, in the outgoing calls and in the messages. Each test opens a session of its own
 * with a prepared stock of cards or flour, puts an item into the boxes and taps the add button.
 * Several tests hold back or lose a reply of the server between two taps, so the order of their
 * steps is what they test. The calls recorded for the listing route show whether a refused tap has
 * sent something.
 */
import { expect, test } from 'vitest';
import { FOOD_IDS, MOUSE_IDS, THINGS } from '../../../content/cast';
import { crowdOf } from '../../../sandbox/crowd';
import { COST_TYPE, TRADE_GOODS_TYPE } from '../../../src/define';
import { UNHEARD } from '../../../src/dialog/request';
import { device } from '../../../src/engine/headless';
import type { CardData } from '../../../src/protocols/records';
import type { Session } from '../../play/openAs';
import { atMarket, FLOUR, goodsCells, onSale, shownGoods, told } from './fixture';

const ADD = 'logic/trade/AddTradeGoodsData';
const { COIN, MONEY } = COST_TYPE;

/**
 * Clears the player's own cards first, so that the grid holds just the given ones. Each argument
 * overrides fields of a newly made bun card, and an empty object stands for a plain one.
 */
const withCards = (...cards: Partial<CardData>[]) =>
  atMarket('sellCards', (player) => {
    player.cards.clear();
    player.updateCards(cards.map((card) => ({ ...player.newCard(Number(FOOD_IDS.bun), 3), ...card })));
  });

/**
 * The grid also draws cells without a card. These carry no text, which is how they are told apart
 * here.
 */
const heldCards = (me: Session) => me.findAll('CardGrid').filter((cell) => me.texts(cell).length);

/**
 * Leaves the player with 50 flour and no other prop, then picks the stack by its caption. The
 * tests that use this count on the 50 as the upper limit.
 */
async function offeringFlour() {
  const me = await atMarket('sellProps', (player) => {
    player.props.clear();
    player.props.set(FLOUR, 50);
  });
  await me.tap('x50');
  return me;
}

test('a card is listed, found in the search and withdrawn as it was', async () => {
  const me = await withCards({ uniqueId: 'bun', foreverName: '老伙计', tradeCount: 2 });
  const card = me.player.cards.get('bun');
  await me.tap(heldCards(me)[0]!);
  // Both price boxes are filled, first the one for ingots. The goods below must come out priced in
  // coins, so the price typed last counts.
  await me.type('moneyBox', '19');
  await me.type('coinBox', '500000');
  // For this card the deduction is 400000 coins. The price is then lowered to exactly that amount,
  // which is still accepted; a later test shows that 399999 is not.
  expect(me.texts('feeLabel')).toEqual(['交易成功后会系统扣除400000金币']);
  await me.type('coinBox', '400000');
  await me.tap('addBtn');
  await told(me, '寄售成功');
  expect({ cards: me.player.cards.size, places: goodsCells(me).length }).toEqual({ cards: 0, places: 9 });
  expect(shownGoods(me)).toContainEqual(
    expect.objectContaining({ uniqueId: 'bun', priceType: COIN, priceValue: 400_000 }),
  );

  for (const step of ['逛交易场', '卡牌']) await me.tap(step);
  // The search shortens large prices to units of ten thousand: 400000 / 10000 gives 40.0 with a w
  // behind it.
  expect(me.texts()).toContain('40.0w');
  await me.tap('我的摊位');
  await me.tap('40.0w');
  await me.tap('deleteBtn');
  await told(me, '取消寄售成功');
  // The card must equal the record taken before it was listed, under the same unique id. One other
  // item stays on the stall.
  expect({ card: me.player.cards.get('bun'), goodsOnSale: shownGoods(me).length, faults: me.faults() }).toEqual({
    card,
    goodsOnSale: 1,
    faults: [],
  });
});

test('goods stand on the stall as soon as they are offered, however late the server tells of the shop', async () => {
  const me = await offeringFlour();
  // Holds the shop notification back, so the first look at the stall comes before the server has
  // told of the new goods.
  const tell = me.line.delay('logic/notify/NotifyUpdatePersonalShop');
  const stall = () => shownGoods(me).filter(({ priceValue }) => priceValue === 99_900);
  await me.type('countBox', '20');
  await me.type('coinBox', '99900');
  await me.tap('addBtn');
  await told(me, '寄售成功');
  expect(stall()).toMatchObject([{ goodsId: FLOUR, goodsAttr: 20 }]);
  tell();
  await me.wait(1);
  // The notification names goods that the stall shows already. They must be matched with these and
  // not added a second time.
  expect(stall()).toHaveLength(1);
});

test('only free foods are offered', async () => {
  // Three ids that are not foods, to be dealt as cards beside the buns.
  const others = [THINGS.tower.modelID, MOUSE_IDS.scout, '0x7fffffff'].map((id) => ({ cardId: Number(id) }));
  // Six cards are dealt: a plain bun, a bound one, one with an expiry time, and the three that are
  // no foods. The grid keeps two cells, of which just the plain bun fills one.
  const me = await withCards({}, { bind: 1 }, { expiredTime: 2 ** 31 - 1 }, ...others);
  const cells = me.findAll('CardGrid', me.find('cardListNode'));
  expect({ cells: cells.length, offered: heldCards(me).length }).toEqual({ cells: 2, offered: 1 });
});

test('a card that has gone another way is not offered any more', async () => {
  const me = await withCards({ uniqueId: 'bun' }, { uniqueId: 'other' });
  expect(heldCards(me)).toHaveLength(2);
  // The second argument names the ids to remove, so the card leaves the player while the page is
  // open.
  me.player.updateCards([], ['bun']);
  await me.wait();
  expect(heldCards(me)).toHaveLength(1);
});

test('a refused tap leaves nothing behind: the listing is what the boxes show', async () => {
  const me = await withCards({ tradeCount: 2 });
  await me.tap(heldCards(me)[0]!);
  // Each round fails for a reason of its own: an unknown buyer, a known buyer with a price one
  // coin below the deduction of 400000, and a price of zero. None of these values may stick to the
  // listing that follows.
  for (const [buyer, coins, complaint] of [
    ['777', '400000', '未查询到指定交易用户'],
    [String(crowdOf(me.player.world)[0]!.uin), '399999', '寄售价格不能小于扣除价格,物品无法上架'],
    ['0', '0', '寄售价格不能为0'],
  ] as const) {
    await me.type('buyerBox', buyer);
    await me.type('coinBox', coins);
    await me.tap('addBtn');
    await told(me, complaint);
  }
  await me.type('moneyBox', '20');
  await me.tap('addBtn');
  await told(me, '寄售成功');
  // The match needs an array of the same length, so this also proves that the three refused taps
  // sent no call. The buyer is back to 0, and the price is the 20 ingots typed last.
  expect(me.line.calls(ADD)).toMatchObject([
    { tradeGoodsData: { goodsType: TRADE_GOODS_TYPE.CARD, tradeUin: 0, priceType: MONEY, priceValue: 20 } },
  ]);
});

test('a price that changes while the buyer is looked up is not sold past', async () => {
  const me = await withCards({});
  await me.tap(heldCards(me)[0]!);
  await me.type('buyerBox', String(crowdOf(me.player.world)[0]!.uin));
  await me.type('coinBox', '500000');
  // The add button looks the buyer up before it lists the goods. Holding that answer opens the gap
  // in which the price changes from 500000 to 900000.
  const answer = me.line.delay('logic/role/GetRoomRoleDataByUin');
  await me.tap('addBtn');
  await me.type('coinBox', '900000');
  answer();
  await me.wait(5);
  expect({ calls: me.line.calls(ADD), toasts: me.toasts }).toEqual({
    calls: [],
    toasts: ['寄售内容已改动，请确认后再寄售'],
  });
  // A second tap confirms the new content, and the goods go on sale at the price that now stands
  // in the box.
  await me.tap('addBtn');
  await told(me, '寄售成功');
  expect(onSale(me.player).map(({ priceValue }) => priceValue)).toContain(900_000);
});

test('the count stays within the stack', async () => {
  const me = await offeringFlour();
  // The rows build on each other, because input that cannot be used brings back the count before
  // it. So abc and -5 both leave the 7, and the empty text leaves the 30. More than the stack is
  // cut to 50, leading zeros go, and 1.5 becomes 1.
  for (const [typed, shown] of [
    ['80', '50'],
    ['007', '7'],
    ['abc', '7'],
    ['-5', '7'],
    ['1.5', '1'],
    ['30', '30'],
    ['', '30'],
  ]) {
    await me.type('countBox', typed!);
    // The second argument of expect is the message on failure, so a broken row names the text that
    // was typed.
    expect(me.typed('countBox'), typed).toBe(shown);
  }
});

test('who taps the count and the price and types others sells so many for so much', async () => {
  const me = await offeringFlour();
  // The price is entered twice with the count in between. The second entry has to replace the
  // first, giving 512 and not 90512, and the count must survive the change of box.
  for (const [box, digits] of [
    ['coinBox', '90'],
    ['countBox', '5'],
    ['coinBox', '512'],
  ] as const) {
    await me.tap(box);
    device().textEntry!.type(digits);
  }
  await me.tap('addBtn');
  await told(me, '寄售成功');
  expect(me.line.calls(ADD)).toMatchObject([{ tradeGoodsData: { goodsAttr: 5, priceValue: 512 } }]);
});

test('what stands in the boxes at the tap is offered, though the player has not left them', async () => {
  const me = await offeringFlour();
  // Here the boxes are filled without being left, so the values must be read at the tap itself.
  // The buyer is typed and cleared again, which has to end in tradeUin 0, and the price is set in
  // the text entry that is still open.
  await me.typeInto('countBox', '5');
  await me.typeInto('buyerBox', String(crowdOf(me.player.world)[0]!.uin));
  await me.typeInto('buyerBox', '');
  await me.typeInto('coinBox', '');
  device().textEntry!.text = '900000';
  await me.tap('addBtn');
  await told(me, '寄售成功');
  expect(me.line.calls(ADD)).toMatchObject([
    { tradeGoodsData: { goodsType: TRADE_GOODS_TYPE.PROP, goodsAttr: 5, tradeUin: 0, priceValue: 900_000 } },
  ]);
});

test.each([
  ['a price in words is not cut down to its first digits', 'coinBox', '5万', '寄售价格不能为0'],
  ['nor does the price before it count in its place', 'moneyBox', '5万', '寄售价格不能为0'],
  ['goods for a friend are not offered to everybody', 'buyerBox', '小笼', '未查询到指定交易用户'],
])('%s', async (_name, box, text, complaint) => {
  const me = await offeringFlour();
  // A valid price of 500 coins stands there first. A lenient reading would sell for 5, or fall
  // back to the 500; both would show up as a call.
  await me.type('coinBox', '500');
  await me.typeInto(box, text);
  await me.tap('addBtn');
  await told(me, complaint);
  expect({ typed: me.typed(box), calls: me.line.calls(ADD) }).toEqual({ typed: text, calls: [] });
});

test('a trader buys fairly priced props after a while and leaves dear goods; the log tells it', async () => {
  const me = await offeringFlour();
  // The goods that are on sale already are remembered, because the trader is expected to leave
  // exactly these behind.
  const [coins, dear] = [me.player.value(COIN), onSale(me.player)];
  await me.type('countBox', '10');
  await me.type('coinBox', '400');
  expect(me.texts('feeLabel')).toEqual(['交易成功后会系统扣除0金币']);
  await me.tap('addBtn');
  await told(me, '寄售成功');
  await me.wait(20);
  // After the first wait nothing is sold yet: the new lot stands beside the old one, and 50 - 10 =
  // 40 flour remain with the player.
  expect({ goodsOnSale: shownGoods(me).length, flour: me.player.propCount(FLOUR) }).toEqual({
    goodsOnSale: 2,
    flour: 40,
  });
  await me.wait(12);
  // The 400 coins are the price of the whole lot. The tax of 6 % is 24, so 376 arrive, and the log
  // below names the same sum.
  expect({
    goodsShown: shownGoods(me).length,
    onSale: onSale(me.player),
    proceeds: me.player.value(COIN) - coins,
  }).toEqual({ goodsShown: 1, onSale: dear, proceeds: 376 });
  await me.tap('账本');
  expect(me.texts('logListNode').filter((row) => row.includes('筛过的面粉x10，扣除税费后到账376金币'))).toHaveLength(1);
});

test('a withdrawal without an answer can be tried again', async () => {
  const me = await atMarket('sellProps');
  const flour = me.player.propCount(FLOUR);
  await me.tap(goodsCells(me).find(({ itemData }) => itemData?.goodsId === FLOUR)!.node);
  // The answer to the first withdrawal gets lost, so the client cannot know whether it took
  // effect.
  me.line.lose('logic/trade/CancelTradeGoodsData');
  await me.tap('deleteBtn');
  await told(me, UNHEARD);
  await me.tap('deleteBtn');
  await me.until(() => me.texts().some((text) => text.startsWith('这件商品下架了')));
  // The lot of 20 comes back once although the button was tapped twice; a doubled withdrawal would
  // give 40.
  expect(me.player.propCount(FLOUR) - flour).toBe(20);
});
