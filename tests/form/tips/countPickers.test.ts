/*
 * Tests the pop-ups in which a player picks a count and then buys, sells, opens, uses or exchanges
 * that many. A test sets the stock, opens a pop-up through open, changes the count by button or by
 * typing, and compares stock and currency with what they were before. The reading of typed text is
 * first checked by itself on countOf, and later through the price that a purchase takes. The last
 * block puts seven routes through the same two troubles, a refused and a lost reply.
 */
import { describe, expect, it, vi } from 'vitest';
import { TRINKETS } from '../../../content/cast';
import { PROPS } from '../../../content/tables/propIDs';
import { analysesGameConfig } from '../../../src/config/analysesGameConfig';
import { activityServerData } from '../../../src/data/activityServerData';
import { baseData } from '../../../src/data/baseData';
import { COST_TYPE, GAME_CODE, SHOP_VERIFY_TYPE } from '../../../src/define';
import { BUY_TYPE } from '../../../src/define/client';
import { refusalText, UNHEARD } from '../../../src/dialog/request';
import { countOf } from '../../../src/form/base/typed';
import type { ApiRoute } from '../../../src/protocols';
import type { TreasureAwardOpenData } from '../../../src/protocols/records';
import { openAs, type Session } from '../../play/openAs';
import { balance, held, idOf, open, ownedEquip, owning, rewrite } from './dialogs';

const { COIN, MONEY } = COST_TYPE;
const shownCount = (me: Session) => me.typed('countEditBox');
/**
 * Some failures are told in a toast and others in a pop-up, so the shared tests at the end search
 * both.
 */
const told = (me: Session) => [...me.toasts, ...me.texts()];
const awarded = () => baseData.arrAwardRecordDataList.map(({ gridData }) => gridData);

// Leading digits are enough, so '12个' is 12, and 25 is cut to the bound of 20. Empty, zero,
// negative or wordy text falls back to the earlier 7, which is bounded too: with a bound of 5 it
// becomes 5. The result does not sink below 1, even with a bound of 0.
it.each([
  ['12个', 20, 12],
  ['20', 20, 20],
  ['25', 20, 20],
  ['', 20, 7],
  ['0', 20, 7],
  ['-3', 20, 7],
  ['很多', 20, 7],
  ['', 5, 5],
  ['5', 0, 1],
])('reads "%s", typed over 7 with a bound of %i, as %i', (text, bound, count) => {
  expect(countOf(text, 7, bound)).toBe(count);
});

describe('buying', () => {
  // An opener that names no bound gets 99.
  it.each([
    [undefined, 99],
    [7, 7],
  ])('with the opener allowing %s keeps the count from 1 to %i, and the total with it', async (most, bound) => {
    const me = await openAs('demo');
    await me.finish(open.buy('loudspeaker', most));
    // The taps build on each other, so their order matters: prevBtn stays at 1, nextBtn goes to 2,
    // endBtn to the bound, a further nextBtn stays there, and startBtn returns to 1.
    const steps = { prevBtn: 1, nextBtn: 2, endBtn: bound };
    for (const [button, count] of [...Object.entries(steps), ['nextBtn', bound], ['startBtn', 1]] as const) {
      await me.tap(button);
      // One piece costs 5, so the bound of 99 shows x495 and the bound of 7 shows x35.
      expect({ count: shownCount(me), total: me.texts('costValueLabel') }).toEqual({
        count: `${count}`,
        total: [`x${count * 5}`],
      });
    }
  });

  it('pays for the typed count, and shows what was bought', async () => {
    const me = await owning({ propShelf: 1 });
    const money = balance(MONEY);
    await me.finish(open.buy('propShelf'));
    await me.type('countEditBox', '12');
    await me.tap('sureBtn');
    // One shelf was there and 12 are added, at 10 each, which makes 13 held and 120 paid.
    expect({ held: held('propShelf'), money: balance(MONEY), screens: me.screens() }).toEqual({
      held: 13,
      money: money - 120,
      screens: ['AwardTipForm'],
    });
    expect(me.texts()).toEqual(expect.arrayContaining(['购买成功', 'x12']));
  });

  // '455' is cut to 99 and costs 990. Empty text and '0' fall back to the 20 typed before, and
  // full-width digits are read like plain ones.
  it.each([
    ['12', 12],
    ['455', 99],
    ['', 20],
    ['0', 20],
    ['１２', 12],
  ])('takes for "%s", typed over 20, the price that is shown at the tap: %i times that of one', async (text, count) => {
    const me = await openAs('demo');
    const money = balance(MONEY);
    await me.finish(open.buy('propShelf'));
    // The 20 has to be settled first, or the fallback could not be told from the count of 1 that a
    // fresh pop-up starts with.
    await me.type('countEditBox', '20');
    await me.typeInto('countEditBox', text);
    // Read before the tap, because a purchase replaces this pop-up with the award. The box still
    // shows the raw text while the total already follows the count read from it.
    const seen = { typed: shownCount(me), total: me.texts('costValueLabel') };
    await me.tap('sureBtn');
    expect({ ...seen, paid: money - balance(MONEY) }).toEqual({
      typed: text,
      total: [`x${count * 10}`],
      paid: count * 10,
    });
  });

  it('hands the goods unopened to the opener, also when the player has not waited for them', async () => {
    const me = await owning({ coinGift: 0 });
    const onBought = vi.fn();
    await me.finish(open.buy('coinGift', 1000, onBought));
    // Holds back the reply while the player closes this pop-up and opens one for other goods. The
    // callback must still get its goods, and the second pop-up must neither close nor be covered
    // by an award.
    const release = me.line.delay('logic/shop/BuyShopProp');
    await me.tap('sureBtn');
    await me.tap('closeBtn');
    await me.finish(open.buy('diamondGift'));
    release();
    await me.wait();
    // The nesting reads as one call, with one argument, which is a list of one entry. The bound of
    // 1000 does not change the count, which stays at 1.
    expect(onBought.mock.calls).toMatchObject([[[{ propsId: idOf('coinGift'), propsCount: 1 }]]]);
    expect({ gifts: held('coinGift'), screens: me.screens() }).toEqual({ gifts: 1, screens: ['BuyTipForm'] });
  });

  it("names the goods' conditions in the order of their kinds", async () => {
    const me = await openAs('demo');
    const goods = analysesGameConfig.getShopPropFrom(PROPS.rename)[BUY_TYPE.QUICK]!;
    // VIP is written first here but comes second in the text, so the order of writing has no
    // effect. The kind 77 adds no words.
    rewrite(goods, { distVerifyType: { [SHOP_VERIFY_TYPE.VIP]: 3, 77: 1, [SHOP_VERIFY_TYPE.UNLIMIT_COPY]: 40 } });
    await me.finish(open.buy('rename'));
    expect(me.texts('descLabel')).toEqual(['无尽达到40层Vip等级达到3级']);
  });

  // In these three cases the tap costs nothing, brings no toast and leaves the pop-up open. In the
  // last one an activity is open but does not sell the flour, so the bound shown is 0.
  it.each([
    ['the shop does not list it', BUY_TYPE.QUICK, [], ['未找到相关的配置文件']],
    ['no treasure activity is open', BUY_TYPE.TREASURE_PROP, [], []],
    ['no open activity sells it', BUY_TYPE.TREASURE_PROP, [1], ['最大购买数量0', 'x10000']],
  ])('buys nothing when %s', async (_why, type, openIds, texts) => {
    const me = await openAs('demo');
    const money = balance(MONEY);
    // Replaces what the client knows of open activities. Records with nothing but a uniqueId are
    // enough here, hence the cast, and an empty list means that none is open.
    activityServerData.updateTreasureAwardOpenData(openIds.map((uniqueId) => ({ uniqueId }) as TreasureAwardOpenData));
    await me.finish(open.buy('flour', 0, undefined, type));
    await me.tap('sureBtn');
    expect(me.texts()).toEqual(expect.arrayContaining(texts));
    expect({ money: balance(MONEY), toasts: me.toasts, screens: me.screens(), faults: me.faults() }).toEqual({
      money,
      toasts: [],
      screens: ['BuyTipForm'],
      faults: [],
    });
  });

  it("buys a treasure activity's prop with a toast alone", async () => {
    const me = await owning({ key: 0 });
    const money = balance(MONEY);
    activityServerData.updateTreasureAwardOpenData([{ uniqueId: 1 } as TreasureAwardOpenData]);
    await me.finish(open.buy('key', 50, undefined, BUY_TYPE.TREASURE_PROP));
    await me.tap('nextBtn');
    // Two keys at 20 each make x40, and the bound shown is the 50 that the opener gave.
    expect(me.texts()).toEqual(expect.arrayContaining(['最大购买数量50', 'x40', 'x2']));
    await me.tap('sureBtn');
    // Unlike the quick purchase above, this one ends with no award screen, so the list of screens
    // is empty.
    expect({ keys: held('key'), money: balance(MONEY), toasts: me.toasts, screens: me.screens() }).toEqual({
      keys: 2,
      money: money - 40,
      toasts: ['购买成功'],
      screens: [],
    });
  });
});

describe('selling', () => {
  it('offers all, and shows the coins for the count that is typed', async () => {
    const me = await owning({ thimble: 8 });
    const coins = balance(COIN);
    await me.finish(open.sell('thimble'));
    // The pop-up starts with the whole stock: 8 thimbles at 50 coins make 400. For the 3 typed
    // next it pays 150.
    expect(me.texts('descLabel')).toEqual(['出售8个物品瘪了的顶针获得金币400']);
    await me.type('countEditBox', '3');
    await me.tap('sureBtn');
    expect({ thimbles: held('thimble'), coins: balance(COIN), screens: me.screens() }).toEqual({
      thimbles: 5,
      coins: coins + 150,
      screens: ['AwardTipForm'],
    });
    expect(awarded()).toMatchObject([{ baseId: COIN, value: 150 }]);
  });

  it('is paid in another prop where the table says so', async () => {
    const me = await owning({ recipe: 2, flour: 0 });
    await me.finish(open.sell('recipe'));
    // A recipe brings 3 flour, so two bring 6, and the award is recorded under a propsId instead
    // of the baseId that coins have.
    expect(me.texts('descLabel')).toEqual(['出售2个物品小笼包配方获得筛过的面粉6']);
    await me.tap('sureBtn');
    expect({ recipes: held('recipe'), flour: held('flour') }).toEqual({ recipes: 0, flour: 6 });
    expect(awarded()).toMatchObject([{ propsId: idOf('flour'), propsCount: 6 }]);
  });

  it('leaves it to the server to refuse what has no price', async () => {
    const me = await owning({ speed: 2 });
    await me.finish(open.sell('speed'));
    await me.tap('sureBtn');
    // The pop-up does not stop the sale itself; the refusal text comes from the server's code, and
    // both props are still there.
    expect({ held: held('speed'), toasts: me.toasts }).toEqual({
      held: 2,
      toasts: [refusalText(GAME_CODE.PROP_CANT_SELL)],
    });
  });
});

describe('opening and using', () => {
  it('opens all gifts at once', async () => {
    const me = await owning({ lunchBox: 3, spice: 0, flour: 0 });
    await me.finish(open.gift('lunchBox'));
    await me.tap('sureBtn');
    // Three boxes are opened with one tap, at 2 spice and 10 flour each.
    expect({ gifts: held('lunchBox'), spice: held('spice'), flour: held('flour'), screens: me.screens() }).toEqual({
      gifts: 0,
      spice: 6,
      flour: 30,
      screens: ['AwardTipForm'],
    });
  });

  it('opens no more chests than there are keys for', async () => {
    const me = await owning({ pickleJar: 4, key: 3 });
    await me.finish(open.gift('pickleJar'));
    // The count starts at all 4 jars, but there are only 3 keys. The client notices this itself,
    // so a message comes up and no call is sent.
    await me.tap('sureBtn');
    expect(me.texts()).toContain('缺少宝箱钥匙 ');
    expect(me.line.calls('logic/prop/OpenChest')).toEqual([]);
    await me.tap('确定');
    // One step down from 4 gives 3, which the keys cover. One jar is left, and no key.
    await me.tap('prevBtn');
    await me.tap('sureBtn');
    expect({ chests: held('pickleJar'), keys: held('key'), screens: me.screens() }).toEqual({
      chests: 1,
      keys: 0,
      screens: ['AwardTipForm'],
    });
  });

  it('turns props of a currency into that currency', async () => {
    const me = await owning({ ingot: 40 });
    const money = balance(MONEY);
    await me.finish(open.gift('ingot'));
    await me.tap('sureBtn');
    // An ingot is worth one unit of the currency, so 40 of them add 40, told by a toast and
    // without an award screen.
    expect({ ingots: held('ingot'), money: balance(MONEY), toasts: me.toasts, screens: me.screens() }).toEqual({
      ingots: 0,
      money: money + 40,
      toasts: ['使用成功'],
      screens: [],
    });
  });

  it('uses no more than the bag holds by then', async () => {
    const me = await owning({ speed: 3 });
    await me.finish(open.use('speed'));
    await me.tap('endBtn');
    // Takes the prop from the player on the server's side, after endBtn has set the count to 3.
    // The wait lets the client hear of it, and the open pop-up must lower its count to 2 by
    // itself.
    me.player.takeProp(idOf('speed'), 1);
    await me.wait();
    expect(me.texts('countLabel')).toEqual(['2']);
    await me.tap('sureBtn');
    expect({ held: held('speed'), toasts: me.toasts, screens: me.screens() }).toEqual({
      held: 0,
      toasts: ['使用成功'],
      screens: [],
    });
    await me.finish(open.use('speed'));
    await me.tap('sureBtn');
    // Nothing is left by now, yet the pop-up still opens and only the tap is refused. The toast of
    // the first use is still in the list, so the last one is read.
    expect(me.toasts.at(-1)).toBe('道具数量不足');
  });
});

describe('exchanging', () => {
  it('offers an exchange that can be paid only in part, which the server refuses', async () => {
    const me = await owning({ thimble: 7, jujube: 0 });
    await me.finish(open.exchange('jujube'));
    await me.tap('endBtn');
    // One jujube costs 3 thimbles. Seven thimbles pay for two and a part of a third, and the end
    // of the range counts that part as a whole: 3 pieces for 9.
    expect(me.texts('descLabel')).toEqual(['兑换3个物品山楂干消耗瘪了的顶针x9']);
    await me.tap('sureBtn');
    await me.tap('prevBtn');
    await me.tap('sureBtn');
    // The first tap asks for 3 and is refused. After prevBtn it is 2 for 6 thimbles, which leaves
    // 1, and the single toast shows that the second tap went through.
    expect({ thimbles: held('thimble'), jujubes: held('jujube'), toasts: me.toasts }).toEqual({
      thimbles: 1,
      jujubes: 2,
      toasts: [refusalText(GAME_CODE.PROP_NOT_ENOUGH)],
    });
  });

  // With nothing to pay with, the count is 0 and not 1. At 3 each, 900 thimbles would pay for 300,
  // yet the range ends at 20.
  it.each([
    [0, '0'],
    [900, '20'],
  ])('with %i materials ends at %s', async (thimble, bound) => {
    const me = await owning({ thimble });
    await me.finish(open.exchange('jujube'));
    await me.tap('endBtn');
    expect(shownCount(me)).toBe(bound);
  });

  it('trades the equipment that has an exchange, and no other', async () => {
    const me = await owning({ thimble: 0 });
    await me.finish(open.equip(TRINKETS.wings.modelID));
    expect(me.texts('descLabel')).toEqual(['该装备无法兑换']);
    // The tap is still sent although the text says that no exchange exists. It is refused and
    // leaves the pop-up open, so the test closes it before the next one.
    await me.tap('sureBtn');
    await me.tap('closeBtn');
    await me.finish(open.equip());
    expect(me.texts('descLabel')).toEqual(['兑换装备后可获得8个瘪了的顶针']);
    await me.tap('sureBtn');
    // An undefined ring means that it was given away for the 8 thimbles, while the wings are still
    // owned.
    expect({
      thimbles: held('thimble'),
      ring: ownedEquip(),
      hasWings: Boolean(ownedEquip(TRINKETS.wings.modelID)),
    }).toEqual({ thimbles: 8, ring: undefined, hasWings: true });
    expect({ toasts: me.toasts, faults: me.faults() }).toEqual({
      toasts: [refusalText(GAME_CODE.CONFIG_NOT_EXIST)],
      faults: [],
    });
  });
});

// A row holds the route, how to open the pop-up that uses it, and, for the chest alone, the words
// of a message box that tells the failure. That box has to be closed with 确定 before the pop-up
// beneath can be tapped again.
describe.each<[ApiRoute, () => Promise<unknown>, string?]>([
  ['logic/shop/BuyShopProp', () => open.buy('cardShelf')],
  ['logic/prop/RequestSellPropData', () => open.sell('thimble')],
  ['logic/prop/RequestUsePropData', () => open.use('speed')],
  ['logic/prop/OpenGift', () => open.gift('lunchBox')],
  ['logic/prop/OpenChest', () => open.gift('pickleJar'), '上锁的腌菜坛 开启失败'],
  ['logic/prop/RequestExchangePropData', () => open.exchange('jujube')],
  ['logic/equip/RequestExchangeEquipData', () => open.equip()],
])('%s', (route, show, box) => {
  it('is told when refused, and is sent once more for a double tap after that', async () => {
    const me = await openAs('demo');
    await me.finish(show());
    // Kept by name while only this pop-up is open, so that the test can later tell that it has
    // gone, whatever award screen follows.
    const [screen] = me.screens();
    me.line.refuse(route);
    await me.tap('sureBtn');
    expect(told(me)).toContain(box ?? refusalText(GAME_CODE.FAILED));
    if (box) await me.tap('确定');
    // The refusal must free the button again, but two taps at once may send only one more call.
    // With the refused one that makes 2.
    await Promise.all([me.tap('sureBtn'), me.tap('sureBtn')]);
    expect(me.screens()).not.toContain(screen!);
    expect({ calls: me.line.calls(route).length, faults: me.faults() }).toEqual({ calls: 2, faults: [] });
  });

  it('is not sent again after a lost reply, and the pop-up can be left', async () => {
    const me = await openAs('demo');
    await me.finish(show());
    me.line.lose(route);
    await me.tap('sureBtn');
    await me.until(() => told(me).includes(UNHEARD));
    if (box) await me.tap('确定');
    // After a lost reply the server may already have done the work, so this tap must not send the
    // request a second time; the count of calls stays at 1.
    await me.tap('sureBtn');
    // The chest has used up its key.
    if (box) await me.tap('确定');
    await me.tap('closeBtn');
    expect({ calls: me.line.calls(route).length, screens: me.screens() }).toEqual({ calls: 1, screens: [] });
  });
});
