/** The effects of granted wishes that no screen shows as a number. */
import { afterEach, expect, test, vi } from 'vitest';
import { FOOD_IDS } from '../../../content/cast';
import { countTasks } from '../../../sandbox/logic/task';
import { trainByUse, trainingOf } from '../../../sandbox/logic/train';
import { analysesCardConfig } from '../../../src/config/analysesCardConfig';
import { ROLE_SKILL_ID } from '../../../src/define';
import { logicClient } from '../../../src/net/LogicClient';
import type { BattleGameOverData } from '../../../src/protocols/records';
import { openAs } from '../../play/openAs';

const XIAOLONG = Number(FOOD_IDS.xiaolong);

// Puts Math.random and the spied draw back, so a fixed random number does not leak into the next
// test.
afterEach(() => vi.restoreAllMocks());

/**
 * Counts more than one kind of deed, so the same helper serves for wishes with different tasks.
 * The level is then bought through the client's own call, and the session comes back with one
 * level granted.
 */
async function havingWished(skillId: ROLE_SKILL_ID) {
  const me = await openAs('demo');
  countTasks(me.player, 'IsKillEnemyCount', {}, 100);
  countTasks(me.player, 'IsUpgradeCount', {}, 3);
  await me.finish(logicClient.ApiRoleSkillLevelUp(skillId));
  return me;
}

test('a new talent is drawn with the weight that was wished for', async () => {
  const me = await havingWished(ROLE_SKILL_ID.TALENT);
  const [card, material] = [me.player.newCard(XIAOLONG, 6), me.player.newCard(XIAOLONG, 6)];
  me.player.updateCards([card, material]);
  // With a random number of 0 the upgrade no longer depends on chance.
  vi.spyOn(Math, 'random').mockReturnValue(0);
  const draw = vi.spyOn(analysesCardConfig, 'randCardAttr');
  await me.finish(logicClient.ApiCardUpgrade(card.uniqueId, [material.uniqueId], 0, 0, 0));
  // One draw is expected, and its fourth argument has to be the wished weight of 5. Comparing the
  // whole list also catches a second draw.
  expect(draw.mock.calls.map(([, , , bonusWeight]) => bonusWeight)).toEqual([5]);
});

test('a card that has fought gets the training point that was wished for', async () => {
  const { player } = await havingWished(ROLE_SKILL_ID.TRAIN);
  // A new card of the same kind serves to look up the training, and a kind without any counts as 0
  // points.
  const points = () => trainingOf(player, player.newCard(XIAOLONG))?.skillPoint ?? 0;
  const before = points();
  // Just the used cards are filled in, and the cast stands in for the other fields of a battle's
  // result.
  trainByUse(player, { distUseCardInfos: { 0: { cardId: XIAOLONG, useCount: 4 } } } as unknown as BattleGameOverData);
  // The difference is compared, so points from before don't matter: a use count of 4 brings 5
  // points with this wish.
  expect(points() - before).toBe(5);
});
