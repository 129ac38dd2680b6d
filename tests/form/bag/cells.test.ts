import { expect, it } from 'vitest';
import { PROPS } from '../../../content/tables/propIDs';
import { formMgr } from '../../../src/core/formMgr';
import { local } from '../../../src/core/local';
import { GAME_CODE, ROLE_BASE_ID, SHOP_TYPE_INDEX } from '../../../src/define';
import { BAG_MENU_INDEX, FormPath } from '../../../src/define/client';
import { buyBattleSlot } from '../../../src/form/bag/buyCells';
import { isLocked } from '../../../src/form/bag/Shelf';
import { CardGrid } from '../../../src/form/base/CardGrid';
import { openAs, reload, type Session } from '../../play/openAs';
import { open } from '../tips/dialogs';
import { having, idOf, openBag, openBagOf } from './fixture';

const BUY = 'logic/shop/BuyShopProp';

const ingots = ({ player }: Session) => player.value(ROLE_BASE_ID.MONEY);

/** Each opens its screen, and returns a function that taps the first locked cell. */
const atShelf = (tab: BAG_MENU_INDEX) => async (me: Session) => {
  const { bag, tapAt } = await openBagOf(me, tab);
  return () => tapAt(bag.shelf.entries.findIndex(isLocked));
};
async function atChallenge(me: Session) {
  await me.finish(formMgr.openFormPath(FormPath.CHALLENGE_FORM));
  const slots = me.find('battleCardNode').findComponents(CardGrid);
  return () => me.tap(slots.find(({ itemData }) => itemData && isLocked(itemData))!.node);
}

it.each([
  ['the challenge', atChallenge, 'battleSlot', 'battleGridCount'],
  ['the cards', atShelf(BAG_MENU_INDEX.CARD), 'cardShelf', 'cardGridCount'],
  ['the equipment', atShelf(BAG_MENU_INDEX.EQUIP), 'equipShelf', 'equipmentGridCount'],
] as const)(
  'a cell of %s that was paid for when the page ended opens at the next tap',
  async (_, visit, prop, bought) => {
    const before = await openAs('demo', having({}, { [bought]: 12 }));
    const tapBefore = await visit(before);
    before.line.delay(BUY);
    await tapBefore();
    await before.tap('sureBtn');
    const paid = ingots(before);

    const me = await reload(before, 'demo', local.jsonData);
    const tapLocked = await visit(me);
    await tapLocked();
    await me.wait(0.5);
    expect({ open: me.player.slots[bought], left: me.player.propCount(idOf(prop)), ingots: ingots(me) }).toEqual({
      open: 13,
      left: 0,
      ingots: paid,
    });
    await tapLocked();
    expect(me.screens()).toContain('BuyTipForm');
  },
);

it('no second cell is sold while the first one, which is paid for, still looks locked', async () => {
  const { me, bag, tapAt } = await openBag(BAG_MENU_INDEX.EQUIP, having({}, { equipmentGridCount: 12 }));
  const firstLocked = () => bag.shelf.entries.findIndex(isLocked);
  await tapAt(firstLocked());
  const tell = me.line.delay('logic/notify/NotifyUpdateAwardData');
  await me.tap('sureBtn');
  await me.wait(0.5);
  await tapAt(firstLocked());
  expect(me.screens()).not.toContain('BuyTipForm');
  tell();
  await me.wait(0.5);
  expect(firstLocked()).toBe(43);
  await tapAt(firstLocked());
  expect(me.screens()).toContain('BuyTipForm');
});

it('all cells that were bought at once are shown, with the next locked ones below them', async () => {
  const { me, bag, tapAt } = await openBag(BAG_MENU_INDEX.EQUIP, having({}, { equipmentGridCount: 0 }));
  await tapAt(bag.shelf.entries.findIndex(isLocked));
  await me.type('countEditBox', '30');
  await me.tap('sureBtn');
  await me.wait(0.5);
  const { entries } = bag.shelf;
  expect({ open: entries.findIndex(isLocked), locked: entries.filter(isLocked).length }).toEqual({
    open: 60,
    locked: 12,
  });
  await tapAt(entries.length - 1);
  expect(me.screens()).toContain('BuyTipForm');
});

/** Opens the shop, and returns a function that taps the button that sells this prop. */
async function atOffer(me: Session, name: 'battleSlot' | 'cardShelf') {
  const shop = (await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM, SHOP_TYPE_INDEX.PROP)))!;
  const goods = shop.propsScrollList.arrItemGridDatas;
  const place = goods.findIndex((one) => one?.propID === PROPS[name]);
  shop.propsScrollList.updateListData(goods, place);
  return () => me.tap('购买', shop.propsScrollList.getItemGridByIndex(place)!.node);
}

it('the shop sells no slot too many while the server has yet to tell of the last one', async () => {
  const me = await openAs('demo', having({}, { battleGridCount: 17 }));
  const tapOffer = await atOffer(me, 'battleSlot');
  me.line.delay('logic/notify/NotifyUpdatePropDataList');
  await tapOffer();
  await me.tap('确定');
  await me.wait(1);
  formMgr.closeFormPath(FormPath.AWARD_TIP_FORM);
  await me.wait(0.5);
  await tapOffer();
  expect(me.screens()).not.toContain('BaseTips');
});

it.each([
  ['battleSlot', having({}, { battleGridCount: 18 }), '格子已经开满，用不上出战卡槽了'],
  ['cardShelf', having({ cardShelf: 5 }, { cardGridCount: 345 }), '背包里的卡牌架已经够用了'],
] as const)('the shop does not offer a %s that nobody could use', async (name, prepare, words) => {
  const me = await openAs('demo', prepare);
  const tapOffer = await atOffer(me, name);
  await tapOffer();
  expect(me.texts('BaseTips')).toContain(words);
});

it('the quick shop sells no more shelves than there can be cells', async () => {
  const me = await openAs('demo', having({ cardShelf: 1 }, { cardGridCount: 346 }));
  await me.finish(open.buy('cardShelf'));
  await me.tap('endBtn');
  expect(me.typed('countEditBox')).toBe('3');
  await me.tap('sureBtn');
  await me.finish(open.buy('cardShelf'));
  await me.tap('sureBtn');
  expect({ held: me.player.propCount(idOf('cardShelf')), toasts: me.toasts }).toEqual({
    held: 4,
    toasts: ['背包里的卡牌架已经够用了'],
  });
});

it('a shelf that was won beyond the last cell says why it cannot be used', async () => {
  const { me } = await openBag(BAG_MENU_INDEX.PROP, having({ cardShelf: 1 }, { cardGridCount: 350 }));
  await me.tap('使用');
  expect(me.toasts).toEqual(['格子已经开满了 ']);
});

it('a slot for cards is opened right after its purchase, though the reply does not name it', async () => {
  const me = await openAs('demo', ({ props }) => void props.delete(Number(PROPS.battleSlot)));
  void buyBattleSlot();
  await me.until(() => me.screens().includes('BuyTipForm'));
  me.line.reply(BUY, { code: GAME_CODE.SUCCESS });
  await me.tap('sureBtn');
  await me.wait(1);
  expect(me.line.calls('logic/prop/RequestUsePropData')).toMatchObject([
    { propsId: Number(PROPS.battleSlot), useCount: 1 },
  ]);
});
