/*
 * Lets two clients trade in one world, a seller and a buyer, and follows coins, flour and cards
 * from one to the other. Two lots are sold and one is withdrawn while the buyer still sees it. At
 * the end the sums must add up, and what each client believes is compared with what its player
 * really owns.
 */
import { expect, test } from 'vitest';
import { FOOD_IDS } from '../../../content/cast';
import { COST_TYPE } from '../../../src/define';
import { twoPages } from '../../play/twoPages';
import { FLOUR, lookAt, owned, told } from './fixture';

test('two players list, find, buy and withdraw, and nothing is lost or doubled', async () => {
  const [seller, buyer] = await twoPages(() => import('./MarketPage'));
  const bun = seller.player.newCard(Number(FOOD_IDS.bun), 3);
  seller.player.updateCards([bun], [...seller.player.cards.keys()]);
  // The map holds changes and not totals, so the difference to 777 brings the stack to exactly
  // that number. The captions tapped later depend on it.
  seller.player.changeProps(new Map([[FLOUR, 777 - seller.player.propCount(FLOUR)]]));
  buyer.player.setValues({ [COST_TYPE.COIN]: 50_000 });
  const [sellerHad, buyerHad] = [owned(seller.player), owned(buyer.player)];

  const list = async (item: Parameters<typeof seller.tap>[0], boxes: Record<string, string>) => {
    await seller.tap(item);
    for (const [box, text] of Object.entries(boxes)) await seller.type(box, text);
    await seller.tap('addBtn');
    await told(seller, '寄售成功');
  };
  const buy = async (price: string, outcome: string) => {
    await lookAt(buyer, price);
    await buyer.tap('buyBtn');
    await told(buyer, outcome);
    // Gives the seller's client time to hear of the sale before the next step.
    await seller.wait();
  };

  // A card for everybody; the seller watches it go.
  await seller.tap('我的摊位');
  await list(seller.findAll('CardGrid')[0]!, { coinBox: '12345' });
  await buyer.tap('卡牌');
  expect(seller.texts('slotListNode')).toContain('12345');
  await buy('12345', '购买成功');
  for (const me of [seller, buyer]) expect(me.texts()).not.toContain('12345');

  // Props for him alone, of which one lot is withdrawn while he still sees it.
  await seller.tap('卖道具');
  const buyerBox = String(buyer.player.uin);
  await list('x777', { countBox: '7', coinBox: '1111', buyerBox });
  // The first lot has taken 7 of the 777, so the stack is now captioned x770.
  await list('x770', { countBox: '70', coinBox: '2222', buyerBox });
  for (const step of ['好友店铺', '小灶王']) await buyer.tap(step);
  await seller.tap('2222');
  await seller.tap('deleteBtn');
  await told(seller, '取消寄售成功');
  // The buyer's page still lists the lot that has just been withdrawn. The purchase must fail
  // without touching his coins, and the 70 stay with the seller.
  await buy('2222', '手慢了，已经卖掉了 ');
  await buy('1111', '购买成功');

  // Of each price the seller's shop keeps 6 % as tax.
  expect({ seller: seller.believed(), buyer: buyer.believed() }).toEqual({
    seller: { coins: sellerHad.coins + 11_605 + 1045, flour: 770, cards: [] },
    buyer: {
      coins: 50_000 - 12_345 - 1111,
      flour: buyerHad.flour + 7,
      cards: [...buyerHad.cards, bun.uniqueId].sort(),
    },
  });
  for (const me of [seller, buyer])
    expect({ believed: me.believed(), faults: me.faults() }).toEqual({ believed: owned(me.player), faults: [] });
  await seller.tap('账本');
  // Two sales name the buyer; the withdrawn lot must not appear as a third.
  expect(seller.texts('logListNode').filter((row) => row.includes('【锅铲侠】'))).toHaveLength(2);
});
