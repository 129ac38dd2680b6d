/*
 * Uses, opens, sells, buys and exchanges things through the client's calls, then compares what the
 * player owns with what he owned before. `owning` opens a session for a player with the given
 * things, and `idOf` turns their short names into ids. The tests read the sandbox's own player
 * object, not only the replies, so a call that refuses in words but still changes something is
 * caught.
 */
import { expect, it } from 'vitest';
import { TRINKETS } from '../../content/cast';
import { PROPS } from '../../content/tables/propIDs';
import type { Player } from '../../sandbox/Player';
import { analysesGameConfig } from '../../src/config/analysesGameConfig';
import { GAME_CODE, ROLE_BASE_ID, SHOP_TYPE_INDEX } from '../../src/define';
import { logicClient } from '../../src/net/LogicClient';
import { idOf, owning } from '../form/tips/dialogs';

/**
 * A deep copy is needed: the player's collections change in place, and a mere reference would
 * equal itself afterwards.
 */
const belongings = ({ props, values, cards, equips, slots }: Player) =>
  structuredClone({ props, values, cards, equips, slots });

/**
 * Looked up when called, not while the file loads, so the shop's table is needed only after
 * `owning`.
 */
const quickIndex = () => analysesGameConfig.getShopPropInfosByType(SHOP_TYPE_INDEX.QUICK)![0]!.propIndex;

it('gives and takes nothing for a count that is none, or more than the player has', async () => {
  // The stocks put a count of 6 just out of reach: there are five lunch boxes, and nine chests but
  // only five keys.
  const me = await owning({ lunchBox: 5, chest: 9, key: 5, speed: 5, spice: 5, thimble: 17 });
  me.player.setValues({ [ROLE_BASE_ID.MONEY]: 59 });
  const calls = {
    gift: (count: number) => logicClient.ApiOpenGift(idOf('lunchBox'), count),
    chest: (count: number) => logicClient.ApiOpenChest(idOf('chest'), count),
    use: (count: number) => logicClient.ApiRequestUsePropData(idOf('speed'), count),
    sell: (count: number) => logicClient.ApiRequestSellPropData(idOf('spice'), count),
    exchange: (count: number) => logicClient.ApiRequestExchangePropData(idOf('jujube'), count),
    buy: (count: number) => logicClient.ApiBuyShopProp(SHOP_TYPE_INDEX.QUICK, quickIndex(), count),
    treasure: (count: number) => logicClient.ApiBuyTreasureProp(1, count),
  };
  const before = belongings(me.player);
  for (const [name, call] of Object.entries(calls)) {
    // Besides none, negative, fractional and too many, there are numbers past 32 bits and past
    // exact integers. NaN makes every comparison false, so a check such as `count > owned` alone
    // would let it through.
    for (const count of [0, -1, 0.5, 1.5, 6, 2 ** 31, 2 ** 53, Number.NaN, Number.POSITIVE_INFINITY]) {
      const reply = await me.finish(call(count));
      // A call that fails outright gives false here, and a refusal gives its code. Either will do,
      // as long as it is not success.
      expect(reply.isSucc && reply.res.code, `${name} ${count}`).not.toBe(GAME_CODE.SUCCESS);
    }
  }
  expect(belongings(me.player)).toEqual(before);
});

it('draws nothing from a chest whose content is to be chosen', async () => {
  // With 99 ingots in the bag, a lack of ingots cannot be why the chest stays shut.
  const me = await owning({ pickChest: 1, ingot: 99 });
  const before = belongings(me.player);
  await me.finish(logicClient.ApiOpenChest(idOf('pickChest'), 1));
  expect(belongings(me.player)).toEqual(before);
});

it('lists the coins of many purses as one entry', async () => {
  const me = await owning({ coinBag: 9999 });
  const coins = me.player.value(ROLE_BASE_ID.COIN);
  const reply = await me.finish(logicClient.ApiOpenGift(idOf('coinBag'), 9999));
  // Each bag holds 2000 coins, and 9999 × 2000 = 19,998,000. The array must match in length too,
  // so 9999 separate entries would fail.
  expect(reply.isSucc && reply.res.arrGiftDataList).toMatchObject([{ baseId: ROLE_BASE_ID.COIN, value: 19_998_000 }]);
  expect(me.player.value(ROLE_BASE_ID.COIN) - coins).toBe(19_998_000);
});

it('counts awarded cheese as the currency that it is', async () => {
  const { player } = await owning({});
  const cheese = player.value(ROLE_BASE_ID.CHEESE);
  // Awarded by a prop's id, but the amount belongs among the player's values and not in the bag.
  player.award([{ propID: PROPS.cheese, propCount: 100 }]);
  expect({
    currency: player.value(ROLE_BASE_ID.CHEESE) - cheese,
    propsInBag: player.propCount(idOf('cheese')),
  }).toEqual({ currency: 100, propsInBag: 0 });
});

it('hands back the gems of a piece that is exchanged', async () => {
  const me = await owning({ catGem: 1 });
  const ring = [...me.player.equips.values()].find(({ itemId }) => itemId === Number(TRINKETS.ring.modelID))!;
  // The first socket is empty and the second holds a gem, so one exchange covers both cases.
  Object.assign(ring, { gem0: 1, gem1: idOf('catGem') });
  await me.finish(logicClient.ApiRequestExchangeEquipData(ring.uniqueId));
  // The one from the start and the one out of the ring.
  expect(me.player.propCount(idOf('catGem'))).toBe(2);
  // An empty socket holds a 1 in place of a gem's id. It must not become a prop.
  expect(me.player.propCount(1)).toBe(0);
});
