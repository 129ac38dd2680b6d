/*
 * Plays the purchase and use of additional cells for equipment, cards and battle slots. Each test
 * opens a session with a prepared player, goes through the bag, a shop or a purchase dialog, and
 * then checks the shelf, the toasts, the typed count or the calls that were sent.
 */
import { expect, it } from 'vitest';
import { PROPS } from '../../../content/tables/propIDs';
import { formMgr } from '../../../src/core/formMgr';
import { GAME_CODE, SHOP_TYPE_INDEX } from '../../../src/define';
import { BAG_MENU_INDEX, FormPath } from '../../../src/define/client';
import { buyBattleSlot } from '../../../src/form/bag/buyCells';
import { isLocked } from '../../../src/form/bag/Shelf';
import { openAs } from '../../play/openAs';
import { open } from '../tips/dialogs';
import { having, openBag } from './fixture';

const BUY = 'logic/shop/BuyShopProp';

it('all cells that were bought at once are shown, with the next locked ones below them', async () => {
  const { me, bag, tapAt } = await openBag(BAG_MENU_INDEX.EQUIP, having({}, { equipmentGridCount: 0 }));
  await tapAt(bag.shelf.entries.findIndex(isLocked));
  await me.type('countEditBox', '30');
  await me.tap('sureBtn');
  await me.wait(0.5);
  const { entries } = bag.shelf;
  // The index of the first locked entry is also the number of open cells, provided that no open
  // cell comes after a locked one.
  expect({ open: entries.findIndex(isLocked), locked: entries.filter(isLocked).length }).toEqual({
    open: 60,
    locked: 12,
  });
  await tapAt(entries.length - 1);
  expect(me.screens()).toContain('BuyTipForm');
});

it('no shop sells what adds cells where all are open', async () => {
  const me = await openAs('demo', having({}, { battleGridCount: 18, cardGridCount: 350 }));
  const shop = (await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM, SHOP_TYPE_INDEX.PROP)))!;
  const goods = shop.propsScrollList.arrItemGridDatas;
  const place = goods.findIndex((one) => one?.propID === PROPS.battleSlot);
  // The list has to be scrolled to the offer first, as the next line needs a cell that exists for
  // it.
  shop.propsScrollList.updateListData(goods, place);
  await me.tap('购买', shop.propsScrollList.getItemGridByIndex(place)!.node);
  expect(me.screens()).not.toContain('BaseTips');
  await me.finish(open.buy('cardShelf'));
  await me.tap('sureBtn');
  expect(me.toasts).toEqual(['格子已经开满，用不上出战卡槽了', '格子已经开满，用不上卡牌架了']);
});

it('the quick shop sells no more shelves than there can be cells', async () => {
  const me = await openAs('demo', having({}, { cardGridCount: 346 }));
  await me.finish(open.buy('cardShelf'));
  // 350 cells are the limit, so with 346 open the highest count is 350 - 346 = 4.
  await me.tap('endBtn');
  expect(me.typed('countEditBox')).toBe('4');
});

it('a shelf that was won beyond the last cell says why it cannot be used', async () => {
  const { me } = await openBag(BAG_MENU_INDEX.PROP, having({ cardShelf: 1 }, { cardGridCount: 350 }));
  await me.tap('使用');
  expect(me.toasts).toEqual(['格子已经开满了 ']);
});

it('a slot for cards is opened right after its purchase, though the reply does not name it', async () => {
  const me = await openAs('demo', ({ props }) => void props.delete(Number(PROPS.battleSlot)));
  // Not awaited, because the purchase goes on while its dialog is open, and the dialog is only
  // answered further down.
  void buyBattleSlot();
  await me.until(() => me.screens().includes('BuyTipForm'));
  // The reply holds nothing but the code, so the use of the slot that follows cannot depend on a
  // prop named in it.
  me.line.reply(BUY, { code: GAME_CODE.SUCCESS });
  await me.tap('sureBtn');
  await me.wait(1);
  expect(me.line.calls('logic/prop/RequestUsePropData')).toMatchObject([
    { propsId: Number(PROPS.battleSlot), useCount: 1 },
  ]);
});
