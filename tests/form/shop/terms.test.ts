/*
 * Opens shop forms as a logged-in player, taps what a player would tap, and compares the
 * questions, labels and server replies with the terms of sale. Player values are set in the
 * callback given to openAs, so they are in place before a form opens. One test calls the server
 * without any form, because its refusal has to hold whatever the client has checked.
 */
import { expect, test } from 'vitest';
import { FOOD_IDS, type FoodName } from '../../../content/cast';
import { PROPS, wrapped } from '../../../content/tables/propIDs';
import { analysesGameConfig } from '../../../src/config/analysesGameConfig';
import { formMgr } from '../../../src/core/formMgr';
import { MathUtil } from '../../../src/core/mathUtil';
import { DAY, HOUR } from '../../../src/core/timeUtil';
import { COST_TYPE, GAME_CODE, ROLE_BASE_ID, SHOP_TYPE_INDEX } from '../../../src/define';
import { FormPath, MONTH_CARD_TAB } from '../../../src/define/client';
import { logicClient } from '../../../src/net/LogicClient';
import { openAs } from '../../play/openAs';

const { MOUTH_CARD } = SHOP_TYPE_INDEX;
/**
 * The value is the moment at which the card runs out, as the countdown test below sets it, so 0
 * means a term long past.
 */
const WITHOUT_CARD = { [ROLE_BASE_ID.MONTH_CARD_WEEKLY]: 0 };

test.each([
  ['the tower', FormPath.MAGIC_SHOP_FORM, [], '通关6层', /^购买.+花费\d+\[.+\],魔塔层数达到\[6\]层$/],
  ['the arena', FormPath.MATCH_SHOP_FORM, [], '竞技3级以上', /^购买.+花费\d+\[荣誉点\],pvp等级达到\[\d\]级$/],
  ['the month cards', FormPath.SHOP_FROM, [MOUTH_CARD], '周卡专享', /^购买.+花费\d+\[元宝\]$/],
])('the shop of %s asks everybody one question, and the server refuses', async (_, path, args, tab, question) => {
  const me = await openAs('demo', ({ values }) =>
    Object.assign(values, { ...WITHOUT_CARD, [ROLE_BASE_ID.HONOR]: 9999 }),
  );
  await me.finish(formMgr.openFormPath(path as string, ...args));
  await me.tap(tab);
  await me.tap(me.findAll('buyBtn').at(-1)!);
  expect(me.texts('BaseTips')[0]).toMatch(question);
  await me.tap('确定');
  await me.until(() => me.toasts.length);
  // Confirming sends one request although the term is not met, so the decision is left to the
  // server.
  expect(me.line.calls('logic/shop/BuyShopProp')).toHaveLength(1);
});

test('who pays in props reads in which', async () => {
  const me = await openAs('demo');
  const [goods] = analysesGameConfig.getShopPropInfosByType(SHOP_TYPE_INDEX.PROP)!;
  // Changes the price in the config object itself before a form opens, so the question of the shop
  // and the label of the buy form both have to follow it.
  goods!.costCurrency = { costType: COST_TYPE.PROP, costValue: 4, costPropID: PROPS.spice };
  await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM, SHOP_TYPE_INDEX.PROP, 0));
  await me.tap(me.findAll('buyBtn')[0]!);
  const question = me.texts('BaseTips')[0];
  await me.tap('取消');
  await me.finish(
    formMgr.openFormPath(FormPath.BUY_TIP_FORM, SHOP_TYPE_INDEX.PROP as never, 0, MathUtil.hex2int(goods!.propID)),
  );
  expect([question, me.texts('costText')]).toEqual([expect.stringMatching(/花费4\[八角\]$/), ['八角']]);
});

test('every food can be had again by who has used his up', async () => {
  await openAs('demo');
  const sold = analysesGameConfig.getShopPropInfosByType(SHOP_TYPE_INDEX.CARD)!.map(({ propID }) => propID);
  const foods = Object.keys(FOOD_IDS) as FoodName[];
  // Comparing the leftovers with an empty list makes a failure name the foods that are not on
  // sale.
  expect(foods.filter((food) => !sold.includes(wrapped(FOOD_IDS[food])))).toEqual([]);
});

test.each([
  ['without a month card', WITHOUT_CARD, GAME_CODE.NEED_MORE_CONDITION],
  ['with one', {}, GAME_CODE.SUCCESS],
])("the server looks for itself whether a player %s may buy a card's goods", async (_, values, code) => {
  const me = await openAs('demo', (player) => Object.assign(player.values, values));
  const [goods] = analysesGameConfig.getShopPropInfosByType(MOUTH_CARD)!;
  const reply = await me.finish(logicClient.ApiBuyShopProp(MOUTH_CARD, goods!.propIndex, 1));
  expect(reply).toMatchObject({ res: { code } });
});

test.each([
  [2 * DAY, '剩余2天'],
  [3 * HOUR, '剩余03:00:00'],
])('a month card with %i seconds to go reads %s', async (seconds, text) => {
  const me = await openAs('demo', ({ values, world }) => {
    // The five extra seconds keep the countdown from falling below the mark while the form opens.
    // Three hours may then read 03:00:04, which the replacement below turns into 03:00:00; the
    // text in days has no such ending and stays as it is.
    values[ROLE_BASE_ID.MONTH_CARD_WEEKLY] = world.now() + seconds + 5;
  });
  await me.finish(formMgr.openFormPath(FormPath.SHOP_FROM, MONTH_CARD_TAB));
  expect(
    me
      .texts()
      .find((shown) => shown.startsWith('剩余'))
      ?.replace(/0\d$/, '00'),
  ).toBe(text);
});
