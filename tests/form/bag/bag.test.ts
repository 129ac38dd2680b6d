/*
 * Tests the bag as a whole: its four tabs of cells, the panel beside them, red dots, bought cells,
 * gifts that open by themselves, and the currency bar above. Most tests open the bag with a given
 * stock, let the server push changes or tap cells, and read entries, labels and buttons back.
 * Items are sorted when a tab is filled; later changes keep the places that are taken and leave or
 * fill gaps. When a purchase is paid for but its use fails, the player has to be told where the
 * thing is.
 */
import { expect, it, vi } from 'vitest';
import { FOOD_IDS, THINGS } from '../../../content/cast';
import { formMgr } from '../../../src/core/formMgr';
import { baseData } from '../../../src/data/baseData';
import { cardServerData } from '../../../src/data/cardServerData';
import { isItem } from '../../../src/data/items';
import { DATA_TYPE, GAME_CODE, ROLE_BASE_ID } from '../../../src/define';
import { BAG_MENU_INDEX, FormPath, TRADE_TAB } from '../../../src/define/client';
import { cardCapacity } from '../../../src/form/base/cardChoices';
import { logIn } from '../../../src/gallery/logIn';
import { logicClient } from '../../../src/net/LogicClient';
import { failed } from '../../../src/net/rpc/client';
import { notConnected } from '../../../src/net/rpc/error';
import { openAs, openLoggedOut } from '../../play/openAs';
import { inTown } from '../../town/fixture';
import { picturesIn } from '../base/fixture';
import { buttonsOf, counts, having, idOf, openBag, openBagOf, owning } from './fixture';

const { CARD, EQUIP, MATERIAL, PROP } = BAG_MENU_INDEX;
const USE = 'logic/prop/RequestUsePropData';
const OPEN = 'logic/prop/OpenGift';

it('opens from the town with the currencies, and takes them along when it closes', async () => {
  const { me } = await inTown();
  await me.tap('背包');
  await me.until(() => me.findAll('cardNameLabel').length && me.findAll('coinAddBtn').length);
  expect(me.texts('CurrencyView')).toEqual(['50.0w', '5000', '3000']);
  await me.tap('closeBtn', me.find('BagForm'));
  // The currency bar is a screen of its own, so closing the bag must take it away too.
  expect(me.screens().filter((name) => /Bag|Currency/.test(name))).toEqual([]);
  expect(me.faults()).toEqual([]);
});

it('has a cell for all that the demo player owns, and a faultless panel for each', async () => {
  const { me, bag, panel } = await openBag(CARD);
  const panels = new Set<string | null>();
  let count = 0;
  for (const tab of ['卡牌', '装备', '材料', '道具']) {
    await me.tap(tab, bag.baseMenuNode);
    const items = bag.shelf.entries.filter(isItem);
    count += items.length;
    // One item of each kind is enough for the panels, so the map drops repeated ids. The count
    // above still includes every item.
    for (const item of new Map(items.map((one) => [one.cardId ?? one.itemId ?? one.propsId, one])).values()) {
      await me.finish(bag.tips.showItemTips(item));
      panels.add(panel());
      expect(me.faults()).toEqual([]);
    }
  }
  const { cards, equips, props } = me.player;
  // The sums of the four tabs equal all that the player owns, so nothing is left without a cell or
  // shown in two tabs.
  expect(count).toBe(cards.size + equips.size + props.size);
  expect([...panels].sort()).toEqual(['CardTips', 'EquipTips', 'GemTips', 'GiftTips', 'MaterialTips', 'PropTips']);
});

it('shows the first item that comes to an empty tab, and none once the last has gone', async () => {
  const { me, panel } = await openBag(PROP, owning({}));
  // The push reaches an open, empty tab: the new item is selected without a tap, and the sign for
  // emptiness goes.
  await me.finish(me.player.changeProps(counts({ key: 2 })));
  expect({ panel: panel(), emptySigns: me.findAll('emptyNode') }).toEqual({ panel: 'PropTips', emptySigns: [] });
  await me.finish(me.player.changeProps(counts({ key: -2 })));
  expect({ panel: panel(), emptySigns: me.findAll('emptyNode').length }).toEqual({ panel: null, emptySigns: 1 });
});

it('offers nothing for an empty cell, and the item again when that is tapped', async () => {
  const { me, tapAt, panel } = await openBag(PROP, owning({ rename: 2 }));
  const seen = async (place: number) => {
    await tapAt(place);
    // A tap on an empty cell clears the panel and its buttons, so nothing can be done to the item
    // selected before.
    return { panel: panel(), buttons: buttonsOf(me), isCalledEmpty: me.texts().includes('这里还空着') };
  };
  expect(await seen(1)).toEqual({ panel: null, buttons: [], isCalledEmpty: true });
  expect(await seen(0)).toEqual({ panel: 'PropTips', buttons: ['使用'], isCalledEmpty: false });
});

it('has no cell for what a server calls used up by the count 0, and no dot, and neither has the stall', async () => {
  const { me, panel } = await openBag(PROP, owning({ lunchBox: 1, clover: 1 }));
  expect(baseData.dottedPlaces(FormPath.BAG_FORM)).toEqual([PROP]);
  const arrUpdatePropDataList = [...counts({ lunchBox: 0, clover: 0 })].map(([propsId, propsCount]) => ({
    ...{ uin: me.player.uin, propsId, propsCount },
  }));
  // The props are reported with the count 0, and the list of deleted ids stays empty. The client
  // itself has to treat such entries as gone, in the bag, for the dots and in the stall's list.
  me.player.push('logic/notify/NotifyUpdatePropDataList', { arrUpdatePropDataList, arrDeletePropIdList: [], uin: 1 });
  await me.wait();
  expect({ panel: panel(), dots: baseData.dottedPlaces(FormPath.BAG_FORM) }).toEqual({ panel: null, dots: [] });
  await me.finish(formMgr.openFormPath(FormPath.TRADE_FORM, TRADE_TAB.OWN_STALL, 2));
  await me.wait(0.5);
  expect(me.texts('propListNode')).toEqual(['没有能寄售的物品']);
});

it('is open, and cards can be made, for a player of whose added cells the server has no record', async () => {
  const me = await openLoggedOut('demo', owning({ flour: 3 }));
  // The login has to happen after this, since the altered message is one that comes down during
  // it.
  me.line.tamper('down', 'logic/notify/NotifyAwardData', () => null);
  await me.finish(logIn('demo'));
  const { bag } = await openBagOf(me, MATERIAL);
  // The 108 cells are 100 open and 8 locked ones, the same as for a material tab in the table of
  // cell counts below.
  expect({ items: bag.shelf.entries.filter(isItem).length, cells: bag.shelf.entries.length }).toEqual({
    items: 1,
    cells: 108,
  });
  expect(cardCapacity()).toBe(50);
});

it('shows a card of the table of flat cards in its cell, and the next one as a figure again', async () => {
  const { me, bag, tapItem } = await openBag(CARD);
  // Names the holders present in the panel. There must be exactly one, so the picture of the
  // former card has to go when the next is shown.
  const holders = () => ['cardIconNode', 'cardViewNode'].filter((name) => me.findAll(name, bag.tipsNode).length);
  await tapItem(({ cardId }) => cardId === Number(FOOD_IDS.saucer));
  expect({ holders: holders(), cells: me.findAll('CardGrid', bag.tipsNode).length }).toEqual({
    holders: ['cardIconNode'],
    cells: 1,
  });
  await tapItem(({ cardId }) => cardId === Number(FOOD_IDS.ice));
  expect({ holders: holders(), faults: me.faults() }).toEqual({ holders: ['cardViewNode'], faults: [] });
});

it('sorts each tab', async () => {
  // Every prop has a count of its own, so the texts below show both order and identity.
  const stock = { flour: 1, recipe: 2, spice: 3, clover: 4, key: 5, chest: 6, lunchBox: 7, monthCard: 8, transfer: 9 };
  const { me, bag, shown, panel } = await openBag(CARD, owning(stock));
  // Folds two sort keys into one number: higher levels first, then lower card ids. The factor 2 **
  // 32 exceeds any 32-bit id, so a card of level 10 comes before one of level 9 whatever their ids
  // are.
  const order = bag.shelf.entries.filter(isItem).map(({ level, cardId }) => -level! * 2 ** 32 + cardId!);
  expect(order).toEqual(order.toSorted((one, other) => one - other));
  await me.tap('材料');
  expect({ shown: shown(5), panel: panel() }).toEqual({
    shown: ['clover 4', 'spice 3', 'recipe 2', 'flour 1', '-'],
    panel: 'MaterialTips',
  });
  await me.tap('道具');
  expect(shown(6)).toEqual(['monthCard 8', 'lunchBox 7', 'chest 6', 'key 5', 'transfer 9', '-']);
  const hasDot = (slot: number) => picturesIn(bag.shelf.list.arrItemNodeList[slot]!).includes('base/lamp_red');
  // Of the first three props only the gift in slot 1 has a dot.
  expect([0, 1, 2].map(hasDot)).toEqual([false, true, false]);
});

// The open cells are a base of 50 for cards, 30 for equipment and 100 for materials, plus those
// bought. With 346 bought, 396 are open and only 4 locked ones follow; at 350 the limit of 400 is
// reached and none is shown.
it.each([
  [CARD, { cardGridCount: 0 }, 50, 6],
  [CARD, { cardGridCount: 346 }, 396, 4],
  [CARD, { cardGridCount: 350 }, 400, 0],
  [EQUIP, { equipmentGridCount: 0 }, 30, 12],
  [MATERIAL, {}, 100, 8],
])('tab %i with %o has %i open and %i locked cells', async (tab, slots, open, closed) => {
  const { bag, locked } = await openBag(tab, (player) => Object.assign(player.slots, slots));
  // The entries include the locked cells, so these are subtracted to get the open ones.
  expect({ open: bag.shelf.entries.length - locked(), locked: locked() }).toEqual({ open, locked: closed });
});

it('keeps its props in place while they come and go', async () => {
  const { me, bag, shown, tapProp, panel } = await openBag(PROP, owning({ lunchBox: 1, rename: 2, key: 3 }));
  const push = (stock: Parameters<typeof counts>[0]) => me.finish(me.player.changeProps(counts(stock)));
  await tapProp('key');
  // The used-up rename cards leave a gap in slot 1, the key grows from 3 to 7 in its place, and
  // the month card comes after it. The clover is a material and does not appear in this tab.
  await push({ rename: -2, key: 4, monthCard: 1, clover: 1 });
  expect(shown(5)).toEqual(['lunchBox 1', '-', 'key 7', 'monthCard 1', '-']);
  expect(me.texts('propCountLabel')).toEqual(['数量:x7']);

  // The new prop takes the first gap, slot 1, and the key leaves one in slot 2. As the key was
  // selected, the selection falls back to the first item.
  await push({ key: -7, wish: 1 });
  expect(shown(4)).toEqual(['lunchBox 1', 'wish 1', '-', 'monthCard 1']);
  expect({ selected: bag.shelf.list.getSelectItemIdx(), panel: panel(), buttons: buttonsOf(me) }).toEqual({
    selected: 0,
    panel: 'GiftTips',
    buttons: ['使用'],
  });

  const dots = () => picturesIn(bag.node).filter((path) => path === 'base/lamp_red').length;
  // The dots are counted in the whole bag, outside the cells as well. With the last gift gone,
  // none may stay behind.
  expect(dots()).toBe(2);
  await push({ lunchBox: -1 });
  expect({ panel: panel(), buttons: buttonsOf(me), dots: dots() }).toEqual({
    panel: 'PropTips',
    buttons: ['立即前往'],
    dots: 0,
  });
});

it('follows cards and equipment without sorting anew, and keeps the gems', async () => {
  const { me, bag, tapAt } = await openBag(CARD);
  const [first, , , fourth] = bag.shelf.entries.map(({ uniqueId = '' }) => me.player.cards.get(uniqueId)!);
  await tapAt(3);
  // The first card is deleted and the fourth raised to level 15. By the sort order it would now
  // move forward, but it keeps slot 3, and slot 0 stays empty.
  await me.finish(me.player.updateCards([{ ...fourth!, level: 15 }], [first!.uniqueId]));
  expect(bag.shelf.entries.slice(0, 4).map(({ level }) => level)).toEqual([undefined, 10, 10, 15]);
  expect(me.texts('upgradeStarValueLabel')[0]).toMatch(/^15\//);

  await me.tap('装备');
  const before = bag.shelf.entries.filter(isItem);
  const coat = me.player.newEquip(Number(THINGS.girlApron.modelID));
  await me.finish(me.player.updateEquips([coat], [before[1]!.uniqueId!]));
  // Only the removed piece is missing and the new coat follows the rest. The gems, which are
  // props, must survive an update that speaks of equipment alone.
  expect(bag.shelf.entries.filter(isItem)).toEqual([...before.toSpliced(1, 1), { ...coat, dataType: DATA_TYPE.EQUIP }]);
});

it('fills bought cells with the items that had none, each once', async () => {
  const { me, bag, tapAt, locked } = await openBag(CARD, having({}, { cardGridCount: 0 }));
  const ids = () => bag.shelf.entries.filter(isItem).map(({ uniqueId }) => uniqueId);
  // This card comes before all others, so each of them moves on by one cell.
  const star = me.player.newCard(bag.shelf.entries[0]!.cardId!, 16);
  // Set in the client's data directly. The open tab does not sort it in, so it counts among the
  // cards without a cell until more cells are opened.
  cardServerData.setCardDataList([star]);
  // With none bought, 50 cells are open, so place 50 is the first locked one.
  await tapAt(50);
  await me.type('countEditBox', '3');
  await me.tap('sureBtn');
  await me.until(() => me.toasts.length);
  expect(me.toasts).toEqual(['购买并使用3个卡牌架']);
  // The 53 different ids for 53 open cells show that no card is shown twice and no bought cell
  // stays empty.
  expect({ bought: me.player.slots.cardGridCount, locked: locked(), differentItems: new Set(ids()).size }).toEqual({
    bought: 3,
    locked: 7,
    differentItems: 53,
  });
  // The first 50 places are kept, and the best of the cards left over gets the first new cell.
  expect(ids()[50]).toBe(star.uniqueId);
});

it.each(['lost', 'not sent'])('says where a bought cell may be when the call that opens it is %s', async (fate) => {
  const { me, tapAt } = await openBag(CARD, having({}, { cardGridCount: 349 }));
  me.line.lose(USE);
  // In this case the call fails before it reaches the line. The purchase has still gone through,
  // so the message must be the same as for a lost reply.
  if (fate === 'not sent') vi.spyOn(logicClient, 'ApiRequestUsePropData').mockResolvedValueOnce(failed(notConnected()));
  // With 349 bought, 399 cells are open, so this is the last locked one.
  await tapAt(399);
  await me.tap('sureBtn');
  await me.wait(21);
  expect(me.toasts).toEqual([expect.stringMatching(/可能还在背包里，去看看吧$/)]);
});

it('keeps a bought shelf that could not be used among the props', async () => {
  const { me, tapAt, locked } = await openBag(EQUIP, having({}, { equipmentGridCount: 0 }));
  // Buying and opening are two steps, and only the second is refused. The shelf is then an
  // ordinary prop that can be used later from its tab, as the steps below do.
  me.line.refuse(USE, GAME_CODE.GRID_OVER_FLOW);
  await tapAt(30);
  await me.tap('sureBtn');
  expect({ toasts: me.toasts, locked: locked() }).toEqual({
    toasts: ['错误格子已经开满了 '],
    locked: 12,
  });
  await me.tap('道具');
  await me.tap('使用');
  await me.tap('装备');
  expect({ bought: me.player.slots.equipmentGridCount, locked: locked() }).toEqual({ bought: 1, locked: 11 });
});

it('opens the automatic gifts once, whatever its tab, skips one that is refused, and shows one list', async () => {
  const me = await openAs('demo', owning({ xiaolongGift: 1, iceGift: 2, bunGift: 1, lunchBox: 1 }));
  me.line.refuse(OPEN);
  // The replies are held back while the bag changes its tab, closes and opens again. None of this
  // may start a second round of openings.
  const answer = me.line.delay(OPEN);
  await openBagOf(me, CARD);
  await me.tap('材料');
  await me.tap('closeBtn', me.find('BagForm'));
  await openBagOf(me, CARD);
  answer();
  await me.until(() => me.screens().includes('AwardTipForm'));
  // One call for each kind of gift, with its whole count. The first is refused and the others go
  // on regardless.
  expect(me.line.calls(OPEN).map(({ useCount }) => useCount)).toEqual([1, 2, 1]);
  expect(me.texts('formTitleLabel')).toEqual(['自动开启礼包奖励']);
  expect(me.findAll('PropGrid', me.find('AwardTipForm')).filter((cell) => picturesIn(cell).length > 1)).toHaveLength(3);
  // The refused gift is kept. The lunch box is not among the gifts that open by themselves, so it
  // stays as well.
  expect(me.player.props).toEqual(counts({ xiaolongGift: 1, lunchBox: 1 }));
});

it('buys diamonds at the bar: all their gifts are opened, and no others', async () => {
  const { me } = await openBag(CARD, owning({ diamondGift: 2, coinGift: 1 }));
  // The pop-up for coins then lies under the shop.
  for (const button of ['coinAddBtn', 'moneyAddBtn', 'insuranceAddBtn']) await me.tap(button);
  await me.tap('sureBtn');
  await me.until(() => me.screens().includes('AwardTipForm'));
  // Two diamond gifts were in stock and one was bought, so a single call opens three. The coin
  // gift is left alone.
  expect(me.line.calls(OPEN)).toEqual([{ giftId: idOf('diamondGift'), useCount: 3 }]);
  expect(me.texts('CurrencyView')).toEqual(['50.0w', String(me.player.value(ROLE_BASE_ID.MONEY)), '3300']);
});

it.each([
  ['refused', 'refuse', '一袋钻石没能打开，先放在背包里了'],
  ['never answered', 'lose', '一袋钻石可能还在背包里，去看看吧'],
] as const)('says where the diamonds are that were paid for when the opening is %s', async (_, spoil, told) => {
  const { me } = await openBag(CARD, owning({}));
  me.line[spoil](OPEN);
  await me.tap('insuranceAddBtn');
  await me.tap('sureBtn');
  // Long enough for the unanswered call to be given up; until then the client cannot say where the
  // diamonds are.
  await me.wait(21);
  expect(me.toasts).toEqual([told]);
});

it('keeps the bar while any screen wants it, and leaves none behind', async () => {
  const me = await openAs();
  const showing = () => formMgr.checkFormIsShowing(FormPath.CURRENCY_VIEW);
  const { BAG_FORM, SHOP_FROM, VIP_FORM } = FormPath;
  // Waits for the work and then a little more, so that a bar which opens or closes late is seen in
  // its final state.
  const after = async (work: unknown) => {
    await me.finish(work);
    await me.wait();
    return showing();
  };
  expect(await after(formMgr.openFormPath(BAG_FORM)), 'the bag').toBe(true);
  expect(await after(formMgr.openFormPath(SHOP_FROM)), 'the shop over the bag').toBe(true);
  expect(await after(formMgr.closeFormPath(SHOP_FROM)), 'the bag again').toBe(true);
  // The VIP screen does without the bar, so the bar hides although the bag beneath wants it. What
  // counts is the screen in front, and each closing has to decide anew.
  expect(await after(formMgr.openFormPath(VIP_FORM)), 'VIP over the bag').toBe(false);
  expect(await after(formMgr.openFormPath(SHOP_FROM)), 'the shop over VIP').toBe(true);
  expect(await after(formMgr.closeFormPath(SHOP_FROM)), 'VIP again').toBe(false);
  expect(await after(formMgr.closeFormPath(VIP_FORM)), 'the bag at last').toBe(true);
  expect(await after(formMgr.closeFormPath(BAG_FORM)), 'no screen').toBe(false);
  expect(me.faults()).toEqual([]);

  // The bag closes as soon as it has opened, when its bar may still be on the way. A bar that
  // arrives late must not remain without a screen.
  const brief = formMgr.openFormPath(BAG_FORM).then(() => formMgr.closeFormPath(BAG_FORM));
  expect(await after(brief), 'the bag closed at once').toBe(false);
});
