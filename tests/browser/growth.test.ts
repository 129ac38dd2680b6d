/*
 * Takes one account through recharge, purchase, card upgrade and task rewards in a single session.
 * The purse is read from the page's role data before and after, so the steps depend on their
 * order: each expected amount builds on the ones before it.
 */
import { expect, test } from 'vitest';
import { FOOD_IDS } from '../../content/cast';
import { COST_TYPE } from '../../src/define';
import type { CardGrid } from '../../src/form/base/CardGrid';
import type { Player } from './player';
import { openPlayer } from './players';

const purseOf = ({ page }: Player, currency: number) =>
  page.evaluate((id) => dev.roleServerData.getRoleBaseValueById(id), currency);

/** Closes the topmost screen, which is the one that shows this text. */
async function close(player: Player, text: string): Promise<void> {
  await player.sees(text);
  await player.tap('closeBtn');
  // `sees` accepts a longer text that contains this one, but `losesSightOf` compares whole texts.
  // Pass a label's full text, or this returns at once.
  await player.losesSightOf(text);
}

/**
 * Runs in the page. It gives undefined until an active cell holds the card, which keeps
 * `waitForFunction` waiting.
 */
function cellOf(cardId: number) {
  const cells = dev.game.root.findComponents<CardGrid>('CardGrid');
  return cells.find(({ node, itemData }) => node.activeInHierarchy && itemData?.cardId === cardId)?.node;
}

test('he recharges, buys, levels a card and claims his tasks', async () => {
  const player = await openPlayer();
  await player.enterTown('demo');
  const [ingots, coins] = [await purseOf(player, COST_TYPE.MONEY), await purseOf(player, COST_TYPE.COIN)];

  await player.tap('商城');
  await player.tap('充值');
  await player.tap('¥6');
  await player.tap('rechargeBtn');
  await player.sees('充值成功');
  await player.tap('sureBtn');
  await close(player, 'vip成长值');
  // The month's first recharge of a tier counts double.
  await expect.poll(() => player.texts()).toContain(`${ingots + 120}`);

  await player.tap('武器');
  await player.sees('冰豆吹筒');
  await player.tap('购买');
  await player.tap('sureBtn');
  await close(player, '购买成功');
  // 120 ingots came in and 300 went out, so the purse ends 180 below its start.
  expect(await purseOf(player, COST_TYPE.MONEY)).toBe(ingots + 120 - 300);
  await close(player, '月卡商店');

  await player.tap('合成屋');
  await player.tap('卡牌升级');
  await player.tap(await player.page.waitForFunction(cellOf, Number(FOOD_IDS.xiaolong)));
  await player.sees('0/10');
  await player.tap('升级');
  await player.sees('1/10');
  expect(await purseOf(player, COST_TYPE.COIN)).toBe(coins - 300);
  await close(player, '天赋传承');

  await player.tap('任务');
  await player.tap('receiveAllBtn');
  await close(player, '点击空白区域关闭');
  // Compared with the coins before the upgrade, so the rewards must exceed the 300 just spent.
  expect(await purseOf(player, COST_TYPE.COIN)).toBeGreaterThan(coins);
  await close(player, '成长任务');
  expect(player.errors).toEqual([]);
});
