/*
 * Covers the shops themselves: visiting those of others, renewing the own one, buying private
 * trades and reading the log. Tests change the server's book of a player with bookOf, either
 * before the window opens or behind its back followed by pushShop, and then read the labels of the
 * client. In the own shop, a title in brackets is the level that the player holds, and one without
 * brackets is a level that he merely looks at. Delayed, lost and refused replies check that the
 * window neither charges twice nor falls back to older data.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { bookOf, pushShop } from '../../../sandbox/logic/market/books';
import { settle } from '../../../sandbox/room/residents';
import { analysesGameConfig } from '../../../src/config/analysesGameConfig';
import { formMgr } from '../../../src/core/formMgr';
import { gameServerData } from '../../../src/data/gameServerData';
import { FORM_OPEN_LIMIT_DATA, guideData } from '../../../src/data/guide';
import { roleServerData } from '../../../src/data/roleServerData';
import { COST_TYPE, GAME_CODE, PERSONAL_SHOP_TYPE } from '../../../src/define';
import { FormPath, TRADE_TAB } from '../../../src/define/client';
import { UNHEARD } from '../../../src/dialog/request';
import { Button } from '../../../src/engine';
import { openAs } from '../../play/openAs';
import { buildingOf, inTown } from '../../town/fixture';
import { atMarket, goodsCells, lookAt, MARKET_PAGE, shownGoods, told } from './fixture';

const { COIN, MONEY } = COST_TYPE;
const SHOP = 'logic/notify/NotifyUpdatePersonalShop';

// The config object is shared between the tests of this file, so a spy left on it would change the
// prices for those that follow.
afterEach(() => vi.restoreAllMocks());

test('the guide announces the market and leads there, where the residents keep shops', async () => {
  // The residents are settled in the world before the town opens, so that there are shops to be
  // seen on the market at the end.
  const { me, town } = await inTown('demo', ({ world }) => settle(world));
  // Shows just the announcement for the trade form, not those for other forms that the guide
  // knows.
  await me.finish(guideData.show(FORM_OPEN_LIMIT_DATA.filter(({ formPath }) => formPath === FormPath.TRADE_FORM)));
  await me.wait(1);
  await me.tap('立即前往');
  await me.until(() => !me.screens().includes('BeginnerGuideForm') && me.texts().includes('开启交易场'), 20);
  await me.wait(1.5);
  await me.tap('openFormNode');
  await me.wait(8);
  await me.tap(buildingOf(town, 'market').node);
  await me.until(() => me.screens().includes('TradeForm'));
  const stalls = me.texts('shopListNode');
  expect(stalls).toContain('巡城阿福');
  expect(me.faults()).toEqual([]);
  // A stall text that begins with a minus sign would be a number below zero.
  expect(stalls.filter((text) => text.startsWith('-'))).toEqual([]);
});

test('a shop of the grid shows its goods, sells them, and makes its owner a friend with a shop', async () => {
  const me = await atMarket();
  await me.tap('冰糖雪梨');
  expect({ title: me.texts('titleLabel'), goods: shownGoods(me).length }).toEqual({
    title: ['冰糖雪梨 商店'],
    goods: 3,
  });
  await lookAt(me, goodsCells(me)[0]!.node);
  await me.tap('buyBtn');
  await told(me, '购买成功');
  // The bought item leaves an empty cell behind: there are still 3 cells, but 2 goods.
  expect({ cells: goodsCells(me).length, goods: shownGoods(me).length }).toEqual({ cells: 3, goods: 2 });
  await me.tap('加好友');
  await told(me, '添加好友成功');
  expect(Object.values(roleServerData.distFriendDatas).map(({ friendName }) => friendName)).toContain('冰糖雪梨');
  await me.tap('closeBtn');
  await me.tap('好友店铺');
  await me.tap('冰糖雪梨');
  // The shop is opened again, this time from the list of friends, and must show the same 2 goods
  // and not the 3 from before the purchase.
  expect({ title: me.texts('titleLabel'), goods: shownGoods(me).length, faults: me.faults() }).toEqual({
    title: ['冰糖雪梨 商店'],
    goods: 2,
    faults: [],
  });
});

test('nobody is offered himself as a friend, neither in his own shop nor by the search', async () => {
  const me = await atMarket();
  const { uin, role } = me.player;
  // Opens the list of goods directly with the player's own shop data, since the point is what this
  // form offers when owner and visitor are the same.
  await me.finish(formMgr.openFormPath(FormPath.ROLE_GOODS_LIST_FORM, gameServerData.getPersonalShopData()!));
  expect(me.texts('titleLabel')).toEqual([`${role.roleName} 商店`]);
  expect(me.findAll('addFriendBtn')).toEqual([]);
  await me.finish(formMgr.openFormPath(FormPath.FRIEND_FORM));
  await me.tap('查找');
  await me.type('searchRoleNameEditBox', String(uin));
  await me.tap('searchFriendBtn');
  await me.until(() => me.findAll('FriendSearchListItem').length);
  expect({ addButtons: me.findAll('addFriendBtn'), faults: me.faults() }).toEqual({ addButtons: [], faults: [] });
});

test('a running shop only moves up, and pays for it', async () => {
  const me = await atMarket('ownShop');
  const ingots = me.player.value(MONEY);
  const offers = () => me.findAll('renewBtn').length;
  // The level that is running cannot be bought again, so it shows no renew button. Neither does
  // the lower level chosen next.
  expect({ title: me.texts('titleLabel'), offers: offers() }).toEqual({ title: ['[杂货铺]'], offers: 0 });
  await me.tap('地摊');
  expect({ caption: me.texts('captionLabel'), privateButtons: me.findAll('privateBtn'), offers: offers() }).toEqual({
    caption: ['商店等级'],
    privateButtons: [],
    offers: 0,
  });
  await me.tap('商场');
  expect(me.texts('costNode')).toEqual(['花费', '600']);
  // Two taps at the same time must lead to one payment. The balance drops by 600 and not by 1200.
  await Promise.all([me.tap('renewBtn'), me.tap('renewBtn')]);
  await me.until(() => me.texts('titleLabel')[0] === '[商场]', 5);
  expect({ title: me.texts('titleLabel'), offers: offers(), paid: ingots - me.player.value(MONEY) }).toEqual({
    title: ['[商场]'],
    offers: 0,
    paid: 600,
  });
});

test('the own stall shows what it holds as soon as the server tells of the shop', async () => {
  const me = await openAs('demo');
  const tell = me.line.delay('logic/trade/GetPersonalShopByUin');
  // The opening is not awaited, so that the stall can be looked at while the reply with the shop
  // is still held back.
  void formMgr.openFormPath(FormPath.TRADE_FORM, ...MARKET_PAGE.sellCards);
  await me.wait(2);
  expect(shownGoods(me)).toEqual([]);
  tell();
  await me.wait(1);
  expect({ goods: shownGoods(me).length, faults: me.faults() }).toEqual({ goods: 1, faults: [] });
});

test('the own shop shows its own level when that comes late, but not in place of one that he has chosen', async () => {
  // The first round leaves the choice alone and expects the late level to appear. The second picks
  // a level before the reply arrives, and that choice must stay.
  for (const chosen of [null, '商场']) {
    const me = await openAs('demo');
    const tell = me.line.delay('logic/trade/GetPersonalShopByUin');
    void formMgr.openFormPath(FormPath.TRADE_FORM, ...MARKET_PAGE.ownShop);
    await me.wait(2);
    if (chosen) await me.tap(chosen);
    tell();
    await me.wait(1);
    expect(me.texts('titleLabel')).toEqual([chosen ?? '[杂货铺]']);
  }
});

test('who has taken no level yet sees what they cost, and takes one', async () => {
  // The book is changed before the window opens. Without a level the lowest one is preselected,
  // and its title has no brackets until it is bought.
  const me = await atMarket('ownShop', (player) =>
    Object.assign(bookOf(player), { shopType: PERSONAL_SHOP_TYPE.NONE, expireTime: 0 }),
  );
  expect(me.texts('titleLabel')).toEqual(['地摊']);
  await me.tap('renewBtn');
  await me.until(() => me.texts('titleLabel')[0] === '[地摊]', 5);
  expect(me.faults()).toEqual([]);
});

test('nobody pays for a shop again before he has seen it, however late the server tells of it', async () => {
  const me = await atMarket('ownShop');
  // The payment goes through, but the news of the changed shop is held back. Until it arrives the
  // button must stay disabled, or the player could pay again for what he cannot see yet.
  const tell = me.line.delay(SHOP);
  await me.tap('商场');
  void me.tap('renewBtn');
  await me.wait(2);
  expect(me.find('renewBtn').getComponent(Button)!.interactable).toBe(false);
  tell();
  await me.wait(1);
  // Once the client knows the new level there is nothing left to buy at it, and the button
  // disappears altogether.
  expect(me.findAll('renewBtn')).toEqual([]);
});

test('what turns out to be paid for already is no longer asked about', async () => {
  const me = await atMarket('ownShop');
  await me.tap('privateBtn');
  // The count goes up on the server while the question is still on the screen. When the client is
  // told, the question has to close by itself, without a purchase being sent.
  bookOf(me.player).buyPrivateCount++;
  pushShop(me.player);
  await me.until(() => !me.screens().includes('BaseTips'), 5);
  expect(me.line.calls('logic/trade/BuyTradePrivateCount')).toEqual([]);
});

test('a shop that has run out takes a lower level too', async () => {
  // An expiry time of 1 lies far in the past, so the shop counts as run out. The lower level,
  // which a running shop cannot take, is then sold for 1000 coins.
  const me = await atMarket('ownShop', (player) => Object.assign(bookOf(player), { expireTime: 1 }));
  const coins = me.player.value(COIN);
  await me.tap('地摊');
  await me.tap('renewBtn');
  await me.until(() => me.texts('titleLabel')[0] === '[地摊]', 5);
  expect({ title: me.texts('titleLabel'), paid: coins - me.player.value(COIN) }).toEqual({
    title: ['[地摊]'],
    paid: 1000,
  });
});

test('the question before a payment names each currency that the tables ask for', async () => {
  const me = await atMarket('ownShop');
  const costs = { [COIN]: -5000, [MONEY]: -600 };
  // Both rows are read before the spy is set, because afterwards the same method returns the
  // changed ones.
  const mall = analysesGameConfig.getPersonalShopInfoByType(PERSONAL_SHOP_TYPE.MALL)!;
  const own = analysesGameConfig.getPersonalShopInfoByType(PERSONAL_SHOP_TYPE.SHOP)!;
  // Asked for the mall, the table returns a level that costs both currencies. For other types it
  // returns the shop's row with a private trade that costs both. Costs are kept as negative
  // amounts, while the questions show them without a sign.
  vi.spyOn(analysesGameConfig, 'getPersonalShopInfoByType').mockImplementation((type) =>
    type === mall.shopType ? { ...mall, distCostCurrency: costs } : { ...own, distPrivateCostCurrency: costs },
  );
  await me.tap('privateBtn');
  await told(me, '购买私密交易次数需要花费5000金币和600元宝');
  await me.tap('商场');
  await me.tap('renewBtn');
  expect(me.texts('BaseTips')).toEqual(
    expect.arrayContaining(['商场需要花费5000金币和600元宝，可用30天。是否确定？', '5000', '600']),
  );
});

test('a private trade is bought after a question', async () => {
  const me = await atMarket('ownShop');
  const ingots = me.player.value(MONEY);
  await me.tap('privateBtn');
  await told(me, '购买私密交易次数需要花费22元宝');
  expect({ privateTrades: me.texts('privateCountLabel'), paid: ingots - me.player.value(MONEY) }).toEqual({
    privateTrades: ['4'],
    paid: 22,
  });
  // The list of toasts is compared as a whole, so a second message for the same purchase would
  // fail here.
  expect(me.toasts).toEqual(['购买私密交易次数成功']);
});

test('after a lost reply the panel shows what was bought, and its buttons work again', async () => {
  const me = await atMarket('ownShop');
  // The reply is lost but the purchase has been booked, as the count of 4 shows. The next round
  // buys again and must reach 5, which also proves that the button has come back to life.
  me.line.lose('logic/trade/BuyTradePrivateCount');
  for (const allowed of ['4', '5']) {
    await me.tap('privateBtn');
    await me.tap('sureBtn');
    await me.until(() => me.texts('privateCountLabel')[0] === allowed);
    await me.until(() => me.find('privateBtn').getComponent(Button)!.interactable, 25);
  }
  await me.tap('商场');
  // This time the request is dropped on its way to the server. Nothing has been bought, so the
  // title stays without brackets until a later tap goes through.
  me.line.tamper('up', 'logic/trade/RenewPersonalShop', () => null);
  await me.tap('renewBtn');
  await told(me, UNHEARD);
  await me.wait(20);
  // The first tap after that only reminds the player.
  for (const title of ['商场', '[商场]']) {
    await me.tap('renewBtn');
    await me.wait(1);
    expect(me.texts('titleLabel')).toEqual([title]);
  }
});

test('a reply that comes very late does not take back what was bought since', async () => {
  const me = await atMarket('ownShop');
  const allowed = () => Number(me.texts('privateCountLabel')[0]);
  const before = allowed();
  // The held reply tells of the first purchase and is released after the second. If the client
  // took its older state over, the count would fall back from before + 2 to before + 1.
  const answer = me.line.delay('logic/trade/BuyTradePrivateCount');
  for (const count of [1, 2]) {
    await me.tap('privateBtn');
    await me.tap('sureBtn');
    // Waiting for the toast as well as the count makes sure that one purchase is finished before
    // the next begins.
    await me.until(() => allowed() === before + count && me.toasts.length === count, 20);
  }
  await me.wait(10);
  answer();
  await me.wait(1);
  expect({ allowed: allowed(), faults: me.faults() }).toEqual({ allowed: before + 2, faults: [] });
});

test('an endless name is cut off', async () => {
  // The name is four characters repeated 2500 times, 10000 in all, with a line break in each
  // repetition. On the screen the breaks have become spaces, and four repetitions remain before
  // the ellipsis. The markup in it is shown as plain text.
  const me = await atMarket('shops', ({ role }) => (role.roleName = '<b>\n'.repeat(2500)));
  await me.tap(`${'<b> '.repeat(4)}…`);
  expect(Math.max(...me.texts().map(({ length }) => length))).toBeLessThan(30);
});

test('the window opens without the shop, and says so', async () => {
  const me = await openAs('demo2');
  // The refusal hits the call that fetches the own shop. The form must still open, with a message
  // and without cells.
  me.line.refuse('logic/trade/GetPersonalShopByUin', GAME_CODE.TRADE_HAVE_NO_SHOP);
  await me.finish(formMgr.openFormPath(FormPath.TRADE_FORM, TRADE_TAB.OWN_STALL));
  await told(me, '拉取个人商店出错');
  expect(me.screens()).toContain('TradeForm');
  expect({ cells: goodsCells(me), faults: me.faults() }).toEqual({ cells: [], faults: [] });
});

test('the log shows the newest first', async () => {
  const me = await atMarket('sellCards');
  // The times are 1, 3, 2, 3, and each text carries its position. From the newest down this gives
  // rows 1, 3, 2, 0: the two entries with time 3 keep the order of the reply.
  const arrTradeLogList = [1, 3, 2, 3].map((updateTime, i) => ({ updateTime, tradeLog: `<b>${i}` }));
  me.line.reply('logic/trade/GetTradeLogListByUin', { code: 0, arrTradeLogList });
  await me.tap('账本');
  // A larger y stands higher on the screen, so this order is the one that the player reads.
  const rows = me.findAll('TradeLogListItem').sort((a, b) => b.y - a.y);
  expect(rows.flatMap((row) => me.texts(row))).toEqual(['<b>1', '<b>3', '<b>2', '<b>0']);
});
