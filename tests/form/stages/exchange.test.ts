/*
 * Trades at the exchange counter through its form and checks the price asked, the goods received
 * and the count in the cell. atCounter sets the broken gold and stops with the question open, so
 * each test that uses it decides how to go on. One test builds its own costs in the shared
 * activity configuration and takes them out again afterwards.
 */
import { expect, onTestFinished, test } from 'vitest';
import { PROPS } from '../../../content/tables/propIDs';
import { analysesActivityConfig } from '../../../src/config/analysesActivityConfig';
import { formMgr } from '../../../src/core/formMgr';
import { ACTIVITY_ID, GAME_PROP_ID, ROLE_BASE_ID } from '../../../src/define';
import { ACTIVITY_INDEX, FormPath } from '../../../src/define/client';
import { openAs } from '../../play/openAs';

const EXCHANGE = 'logic/activity/ReceiveGameActivityReward';

async function atCounter(gold: number, goods: string) {
  const me = await openAs('demo', (player) => player.props.set(Number(GAME_PROP_ID.BROKEN_GOLD), gold));
  await me.finish(formMgr.openFormPath(FormPath.FOUR_ACTIVITY_FORM));
  const cell = me.find(goods).parent!;
  await me.tap('购买', cell);
  return { me, cell };
}

test('a trade takes the gold once, however often it is asked for while the server answers', async () => {
  const { me, cell } = await atCounter(12, '八角');
  expect(me.texts()).toContain('消耗x5个碎金 兑换物品');
  // Holds the reply back until answer() is called, which leaves time to tap the same offer again
  // while the first trade is pending.
  const answer = me.line.delay(EXCHANGE);
  await me.tap('sureBtn');
  await me.tap('购买', cell);
  expect(me.screens()).not.toContain('BaseTips');
  answer();
  await me.wait(0.2);
  // 12 pieces less one price of 5 leave 7; a second trade would have left 2.
  expect(me.texts('propCountLabel')).toEqual(['7']);
  expect(me.texts(cell)).toContain('兑换1/10');
  expect(me.screens()).toContain('AwardTipForm');
  expect(me.faults()).toEqual([]);
});

test("the question names all that an operator's trade takes, though the cell has room for one cost", async () => {
  const me = await openAs('demo');
  const shop = analysesActivityConfig.getActivityInfoByActivityIndex(
    ACTIVITY_ID.EXCHANGE,
    ACTIVITY_INDEX.EXCHANGE.FOUR,
  )!;
  for (const { arrAwardPropInfoList } of shop.arrActivityAwardInfoList) {
    // A negative propCount is a cost, so -2 appears in the question as x2. The configuration
    // outlives the test, hence one pop is registered for each push.
    arrAwardPropInfoList.push({ propID: PROPS.bunGift, propCount: -2 });
    onTestFinished(() => void arrAwardPropInfoList.pop());
  }
  await me.finish(formMgr.openFormPath(FormPath.FOUR_ACTIVITY_FORM));
  await me.tap('购买', me.find('八角').parent!);
  expect(me.texts()).toContain('消耗x5个碎金 兑换物品，还要汤包炮手礼包x2');
});

test('a trade that he cannot pay is refused', async () => {
  // 4 pieces do not cover the price of 5: the question stays open and the count stays at 0/10.
  const { me, cell } = await atCounter(4, '八角');
  await me.tap('sureBtn');
  await me.wait();
  expect(me.screens()).toContain('BaseTips');
  expect(me.texts(cell)).toContain('兑换0/10');
});

test('a gift that is bought is opened at once', async () => {
  const { me, cell } = await atCounter(0, '汤包炮手礼包');
  const [cards, ingots] = [me.player.cards.size, me.player.value(ROLE_BASE_ID.MONEY)];
  // Taken before the purchase and expected unchanged after it, since the gift must turn into its
  // card and not stay among the props.
  const gifts = me.player.propCount(Number(PROPS.bunGift));
  expect(me.texts()).toContain('花费50元宝兑换');
  await me.tap('sureBtn');
  await me.wait(0.2);
  expect({ newCards: me.player.cards.size - cards, ingotsPaid: ingots - me.player.value(ROLE_BASE_ID.MONEY) }).toEqual({
    newCards: 1,
    ingotsPaid: 50,
  });
  expect({ gifts: me.player.propCount(Number(PROPS.bunGift)), toasts: me.toasts }).toEqual({
    gifts,
    toasts: ['购买成功'],
  });
  expect(me.texts(cell)).toContain('已兑换');
});
