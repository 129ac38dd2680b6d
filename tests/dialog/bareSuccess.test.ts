/*
 * Plays purchases, sales, exchanges and gifts against a reply that carries nothing but the success
 * code, and expects the player to be told of the success all the same. Each row opens its dialog,
 * the bare reply is set for its route, and only then is the button tapped that sends the request.
 * The last test follows a purchase into the request that uses the new prop.
 */
import { expect, test } from 'vitest';
import { formMgr } from '../../src/core/formMgr';
import { ACTIVITY_TAB_TYPE, GAME_CODE, GAME_PROP_ID } from '../../src/define';
import { FormPath } from '../../src/define/client';
import { buyBattleSlot } from '../../src/form/bag/buyCells';
import type { ApiRoute } from '../../src/protocols';
import { open, owning } from '../form/tips/dialogs';
import { openAs, type Session } from '../play/openAs';

const BARE = { code: GAME_CODE.SUCCESS } as never;

const enterCode = async (me: Session) => {
  await me.finish(formMgr.openFormPath(FormPath.ACTIVITY_FORM, ACTIVITY_TAB_TYPE.CDK_EXCHANGE));
  await me.type('cdkEditBox', 'KAIZAO888');
};

test.each<[what: string, ApiRoute, words: string, button: string, open: (me: Session) => Promise<unknown>]>([
  ['a purchase', 'logic/shop/BuyShopProp', '购买成功', 'sureBtn', () => open.buy('propShelf')],
  ['a sale', 'logic/prop/RequestSellPropData', '出售成功', 'sureBtn', () => open.sell('thimble')],
  ['an exchange', 'logic/prop/RequestExchangePropData', '兑换成功', 'sureBtn', () => open.exchange('flour')],
  ['a gift', 'logic/prop/OpenGift', '领取成功', 'sureBtn', () => open.gift('lunchBox')],
  ['a gift code', 'logic/award/RequestGetCdkAward', '领取成功', 'receiveCdkAwardBtn', enterCode],
])('%s that has worked says so though the reply lists nothing', async (_, route, words, button, prepare) => {
  const me = await owning({ thimble: 3, lunchBox: 3 });
  await me.finish(prepare(me));
  me.line.reply(route, BARE);
  await me.tap(button);
  // The words may come as a toast or stand on a screen; either will do.
  expect([...me.toasts, ...me.texts()]).toContain(words);
  expect(me.faults()).toEqual([]);
});

test('a slot for cards is opened right after its purchase, though the reply does not name it', async () => {
  // The slot is taken out of the demo's props first, so the later use can only concern the one
  // just bought.
  const me = await openAs('demo', ({ props }) => void props.delete(Number(GAME_PROP_ID.BATTLE_SLOT)));
  void buyBattleSlot();
  await me.until(() => me.screens().includes('BuyTipForm'));
  me.line.reply('logic/shop/BuyShopProp', BARE);
  await me.tap('sureBtn');
  await me.wait(1);
  // The array also fixes the number of calls: a second use of the slot would fail here.
  expect(me.line.calls('logic/prop/RequestUsePropData')).toMatchObject([
    { propsId: Number(GAME_PROP_ID.BATTLE_SLOT), useCount: 1 },
  ]);
});
