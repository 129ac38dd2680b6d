/*
 * Tests what the buttons beside the bag's cells do with the selected item: use, sell, exchange,
 * lock, buy or lead elsewhere. Each test opens the bag with a chosen stock, selects an item, taps,
 * and compares the stock with the calls that were sent. The main rule is that one intention spends
 * one item, even with double taps, refusals and lost replies. After an item is gone, the selection
 * moves on, and a tap meant for the old item must not hit the new one.
 */
import { expect, it } from 'vitest';
import { TRINKETS } from '../../../content/cast';
import type { PropName } from '../../../content/tables/propIDs';
import { itemName } from '../../../src/data/items';
import { DIST_MONTH_CARD_LEVEL } from '../../../src/define';
import { BAG_MENU_INDEX } from '../../../src/define/client';
import { openAtOnce } from '../../../src/form/bag/opening';
import type { ApiRoute } from '../../../src/protocols';
import { buttonsOf, flourStage, idOf, openBag, owning, type Stock } from './fixture';

const { CARD, EQUIP, MATERIAL, PROP } = BAG_MENU_INDEX;
const LOCK = 'logic/card/LockCardData';
const { ring, title } = TRINKETS;

// Each case names the prop, its count, the tab, the buttons and, where one opens, the screen after
// the first button. Four gem chips can only be sold, while five can be exchanged. The pickle jar
// is owned here without a key, so using it ends at a message.
it.each<[PropName, number, BAG_MENU_INDEX, string[], string?]>([
  ['rename', 1, PROP, ['使用'], 'ChangeNameForm'],
  ['loudspeaker', 1, PROP, ['出售'], 'SellTipForm'],
  ['lunchBox', 3, PROP, ['使用'], 'GiftUseForm'],
  ['chest', 3, PROP, ['使用'], 'GiftUseForm'],
  ['coin', 1, PROP, ['使用'], 'GiftUseForm'],
  ['pickChest', 1, PROP, ['使用'], 'OpenSelectChestForm'],
  ['pickleJar', 1, PROP, ['使用'], 'BaseTips'],
  ['gemChip', 4, EQUIP, ['出售'], 'SellTipForm'],
  ['gemChip', 5, EQUIP, ['兑换'], 'ExchangeForm'],
  ['skillBook', 1, MATERIAL, ['立即前往']],
  ['flour', 1, MATERIAL, ['制作']],
  ['key', 1, PROP, []],
])('%s x%i has its buttons, which ask before anything is spent', async (name, count, tab, buttons, screen) => {
  const { me, tapProp } = await openBag(tab, owning({ [name]: count }));
  await tapProp(name);
  expect(buttonsOf(me)).toEqual(buttons);
  if (!screen) return;
  await me.tap(buttons[0]!);
  // The screen in front is the last of the list. The count is unchanged, as so far the player has
  // only been asked.
  expect({ front: me.screens().at(-1), held: me.player.propCount(idOf(name)), faults: me.faults() }).toEqual({
    front: screen,
    held: count,
    faults: [],
  });
});

// A refusal of null means that it is told by a toast and not in a pop-up.
it.each<[PropName, ApiRoute, refusal: string | null, success: string]>([
  ['lunchBox', 'logic/prop/OpenGift', '两层食盒开启失败', '两层食盒奖励'],
  ['pickleJar', 'logic/prop/OpenChest', '上锁的腌菜坛开启失败', '上锁的腌菜坛'],
  ['trialCard', 'logic/prop/OpenGift', null, '帮厨体验券'],
  ['speed', 'logic/prop/RequestUsePropData', null, '使用成功'],
])('%s is used once for a double tap, also after a refusal and a lost reply', async (name, route, refusal, success) => {
  const { me, tapProp, shown } = await openBag(PROP, owning({ [name]: 2, key: 2 }));
  // Does nothing when no message box is open, as with the props that answer by toast.
  const dismiss = () => me.screens().includes('BaseTips') && me.tap('sureBtn');
  await tapProp(name);
  me.line.refuse(route);
  await me.tap('使用');
  // Toasts are taken out while being checked, so that the success looked for at the end cannot be
  // confused with an earlier one. The pattern accepts a text that ends in a blank, as the refusal
  // messages do.
  expect(refusal ? me.texts('BaseTips') : me.toasts.splice(0)).toContainEqual(refusal ?? expect.stringMatching(/. $/));
  await dismiss();
  await me.wait(1);

  me.line.lose(route);
  await me.tap('使用');
  // The wait outlasts the time allowed for a reply. The use did take effect although its reply was
  // lost, so one of the two props is left and the cell has to say so.
  await me.wait(21);
  await dismiss();
  expect(shown(2)).toContain(`${name} 1`);

  await Promise.all([me.tap('使用'), me.tap('使用')]);
  await me.wait();
  // One refused call, one with a lost reply and one for the double tap make three. Only the last
  // two spent a prop, so 2 falls to 0.
  expect({ calls: me.line.calls(route).length, held: me.player.propCount(idOf(name)) }).toEqual({ calls: 3, held: 0 });
  expect([...me.toasts, ...(me.screens().includes('AwardTipForm') ? me.texts('formTitleLabel') : [])]).toContain(
    success,
  );
});

it.each<[string, Stock, PropName]>([
  ['more of the same', { speed: 2 }, 'speed'],
  ['the prop that is selected in its place', { monthCard: 1, speed: 1 }, 'speed'],
  ['the gift that is selected in its place', { lunchBox: 1, speed: 1 }, 'speed'],
])('the second half of a double tap, landing after the reply, does not use %s', async (_, stock, name) => {
  const { me, tapProp } = await openBag(PROP, owning(stock));
  await tapProp(name);
  await me.tap('使用');
  await me.wait(0.1);
  await me.tapAgain('使用');
  // Each stock holds two things and the first tap uses one, so one entry with the count 1 remains.
  // A second use would leave the stock empty.
  expect([...me.player.props.values()]).toEqual([1]);
});

it.each<[string, BAG_MENU_INDEX, string, string[], next: string]>([
  ['exchanged', EQUIP, '豌豆铜戒指', ['兑换', 'sureBtn'], '灶台守护者'],
  ['sold', EQUIP, '宝石碎屑', ['出售', 'sureBtn'], '豌豆铜戒指'],
  ['opened', PROP, '两层食盒', ['使用'], '宝箱钥匙'],
])(
  'what is %s leaves its place beside the cells to the first thing that is left',
  async (_, tab, used, steps, next) => {
    // Gem chips are props but appear in the equipment tab. The player's own equipment is replaced
    // by two known pieces, so it is certain which one comes first after the used item has gone.
    const { me, tapItem } = await openBag(tab, (player) => {
      owning({ lunchBox: 1, key: 1, gemChip: 1 })(player);
      player.equips.clear();
      player.award([ring, title].map(({ modelID }) => ({ propID: modelID, propCount: 1 })));
    });
    const told = () => me.texts('propNameLabel');
    await tapItem((entry) => itemName(entry) === used);
    expect(told()).toEqual([used]);
    for (const step of steps) await me.tap(step);
    await me.wait(1);
    expect(told()).toEqual([next]);
  },
);

it('shows what a gift held although the bag was closed meanwhile', async () => {
  const { me } = await openBag(PROP, owning({ lunchBox: 1 }));
  // The reply is released only after the bag has closed. The gift is spent by then, so its content
  // must still be shown, without a fault from the closed form.
  const release = me.line.delay('logic/prop/OpenGift');
  await me.tap('使用');
  await me.tap('closeBtn');
  await me.finish(release());
  expect({ screens: me.screens(), faults: me.faults() }).toEqual({ screens: ['AwardTipForm'], faults: [] });
});

it('unlocks cards for anybody, and locks them for holders of a month card', async () => {
  const { me, tapItem } = await openBag(CARD);
  const [monthCard] = Object.values(DIST_MONTH_CARD_LEVEL);
  // The value behind the month card is the time it ends, so 0 means that the player has none.
  await me.finish(me.player.setValues({ [monthCard!.baseId]: 0 }));
  await tapItem(({ setTradeFlag }) => setTradeFlag);
  // The reply to the unlocking is lost, but the button changes to locking afterwards, so the bag
  // has learnt the real state.
  me.line.lose(LOCK);
  await me.tap('解除锁定');
  await me.wait(21);
  await me.tap('锁定卡牌');
  expect(me.texts('BaseTips').join()).toContain('是否购买月卡');
  await me.tap('closeBtn', me.find('BaseTips'));
  await me.wait(1);

  await me.finish(me.player.setValues({ [monthCard!.baseId]: me.player.world.now() + 3600 }));
  await me.tap('锁定卡牌');
  // Unlocking sends 0 and locking sends 2. The attempt without a month card is missing from the
  // list, as it led only to the offer to buy one.
  expect(me.line.calls(LOCK).map(({ lockValue }) => lockValue)).toEqual([0, 2]);
  expect({ toasts: me.toasts, buttons: buttonsOf(me) }).toEqual({
    toasts: ['已锁定'],
    buttons: ['天赋 保鲜', '解除锁定'],
  });
  await me.tap('天赋 保鲜');
  expect(me.screens()).toContain('FreshCardAttrForm');
});

it('leads to where a prop is to be had', async () => {
  const { me, tapProp } = await openBag(PROP, owning({ rename: 1, flour: 1 }));
  await me.tap('快捷购买');
  await me.tap('sureBtn');
  expect(me.player.propCount(idOf('rename'))).toBe(2);
  await me.tap('closeBtn', me.find('AwardTipForm'));
  await me.tap('材料');
  await tapProp('flour');
  await me.tap(await flourStage(me));
  await me.until(() => me.screens().includes('ChapterForm'));
  // Going to the stage that yields the flour closes the bag instead of leaving it underneath.
  expect(me.screens()).not.toContain('BagForm');
});

it('opens both of two equal gifts that come at the same time', async () => {
  const { me } = await openBag(PROP, owning({ lunchBox: 2 }));
  // Both openings start together without a form. Each must return its own content, and one must
  // not be taken for a repetition of the other.
  const contents = await me.finish(Promise.all([1, 2].map(() => openAtOnce(idOf('lunchBox')))));
  expect({ opened: contents.filter((one) => one?.length).length, left: me.player.propCount(idOf('lunchBox')) }).toEqual(
    {
      opened: 2,
      left: 0,
    },
  );
});
