/*
 * Buys from three exchange screens and checks that the question put to the player, the price taken
 * and the limit shown agree. A cell is found by the name of its goods, and its button opens a
 * question that has to be confirmed before a request goes out. The later tests cover a refusal by
 * role level and purchases whose reply is lost, where the cell must rest while pushes still bring
 * the numbers up to date.
 */
import { expect, test } from 'vitest';
import { formMgr } from '../../../src/core/formMgr';
import { GAME_PROP_ID, ROLE_BASE_ID } from '../../../src/define';
import { FormPath, HISTORY_PROPS } from '../../../src/define/client';
import { openAs, type Session } from '../../play/openAs';

const BUY = 'logic/activity/ReceiveGameActivityReward';
const { GROUP_EXCHANGE_FORM, HAPPY_EXCHANGE_FORM, HISTORY_ACTIVITY_FORM } = FormPath;

/**
 * The table below is built before any session exists, so a purse is a function that reads its
 * balance from the session later.
 */
const counter = (baseId: number) => (me: Session) => me.player.value(baseId);
const prop = (propID: string) => (me: Session) => me.player.propCount(Number(propID));

async function openOffers(path: string, menu?: number): Promise<Session> {
  const me = await openAs('demo');
  await me.finish(formMgr.openFormPath(path, menu));
  await me.wait(0.3);
  return me;
}

/**
 * The cell is the parent of the node found by the goods' name. Taps and labels are then looked up
 * inside it, as other cells have the same node names.
 */
async function atOffer(path: string, menu: number | undefined, goods: string) {
  const me = await openOffers(path, menu);
  return { me, cell: me.find(goods).parent! };
}

// After the price come the limit as it reads after one purchase, the number of gifts opened at
// once and whether the award screen appears. In these rows the two exclude each other: goods that
// are opened as a gift show no award screen from the purchase.
test.each([
  [
    GROUP_EXCHANGE_FORM,
    undefined,
    '两层食盒',
    '消耗街坊粮票x3兑换 两层食盒x1',
    prop(GAME_PROP_ID.GROUP_PROP),
    3,
    '兑换1/10',
    1,
    false,
  ],
  [
    HAPPY_EXCHANGE_FORM,
    undefined,
    '1级摘星宝石',
    '花费1200欢乐积分购买',
    counter(ROLE_BASE_ID.HAPPY_POINT),
    1200,
    '已兑换',
    0,
    true,
  ],
  [HISTORY_ACTIVITY_FORM, undefined, '两层食盒', '花费8元宝购买', counter(ROLE_BASE_ID.MONEY), 8, '购买1/5', 1, false],
  [HISTORY_ACTIVITY_FORM, 3, '许愿蒜', '消耗x8个消费券 购买物品', prop(HISTORY_PROPS.COUPON), 8, '购买1/5', 0, true],
])(
  '%s, menu %s, offer %s asks "%s" and takes just that',
  async (path, menu, goods, question, purse, price, limit, gifts, showsAward) => {
    const { me, cell } = await atOffer(path, menu, goods);
    const before = purse(me);
    await me.tap('buyBtn', cell);
    expect(me.texts('BaseTips')).toContain(question);
    // Cancelling comes first, to show that the question alone sends nothing. The balance read
    // before it then serves for the confirmed purchase.
    await me.tap('取消');
    expect(me.line.calls(BUY)).toEqual([]);

    await me.tap('buyBtn', cell);
    await me.tap('sureBtn');
    await me.wait(0.3);
    expect({ paid: before - purse(me), limit: me.texts(me.find('awardCountLabel', cell)) }).toEqual({
      paid: price,
      limit: [limit],
    });
    expect({
      openedGifts: me.line.calls('logic/prop/OpenGift').length,
      showsAward: me.screens().includes('AwardTipForm'),
      faults: me.faults(),
    }).toEqual({ openedGifts: gifts, showsAward, faults: [] });
  },
);

test('an offer above the role level is not even asked about', async () => {
  const { me, cell } = await atOffer(GROUP_EXCHANGE_FORM, undefined, '转职凭证');
  await me.tap('buyBtn', cell);
  expect(me.texts('BaseTips')).toContain('角色等级达到45可兑换');
});

test('an offer whose reply is lost rests, but the goods of another menu in its cell do not', async () => {
  const me = await openOffers(HISTORY_ACTIVITY_FORM, 1);
  // Every menu has goods in the first cell.
  const cell = me.findAll('buyBtn')[0]!.parent!;
  // The purchase goes through and its reply is dropped. After the wait the same offer must not
  // even ask again, so the count of requests stays at 1.
  me.line.lose(BUY);
  await me.tap('buyBtn', cell);
  await me.tap('sureBtn');
  await me.wait(25);
  await me.tap('buyBtn', cell);
  await me.tap('sureBtn');
  expect(me.screens()).not.toContain('BaseTips');
  expect(me.line.calls(BUY)).toHaveLength(1);
  // The other menu reuses the same cell for different goods. The rest belongs to the offer and not
  // to the cell, so the question must appear here.
  await me.tap('返场筹');
  const [price] = me.texts(me.find('costNode', cell));
  await me.tap('buyBtn', cell);
  expect(me.texts('BaseTips')).toContain(`消耗x${price}个返场筹 购买物品`);
});

test('the group exchange follows the pushes of a purchase whose reply is lost, and any other prop push', async () => {
  const { me, cell } = await atOffer(GROUP_EXCHANGE_FORM, undefined, '两层食盒');
  me.line.lose(BUY);
  await me.tap('buyBtn', cell);
  await me.tap('sureBtn');
  // No reply arrives, so these numbers can come from the pushes alone: one purchase counted and
  // its price of 3 gone, with 57 left.
  expect({ limit: me.texts(me.find('awardCountLabel', cell)), held: me.texts('propCountLabel') }).toEqual({
    limit: ['兑换1/10'],
    held: ['57'],
  });
  // Taking 7 outside any purchase leaves 50, which the label must follow without the form being
  // opened again.
  await me.finish(me.player.takeProp(Number(GAME_PROP_ID.GROUP_PROP), 7));
  await me.wait(0.1);
  expect(me.texts('propCountLabel')).toEqual(['50']);
});
