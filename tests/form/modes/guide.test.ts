/*
 * Follows the news page about the magic tower from its button through the town and the tower's
 * door into a battle, and expects no faults on the way.
 */
import { expect, test } from 'vitest';
import { guideData } from '../../../src/data/guide';
import { FormPath } from '../../../src/define/client';
import { buildingOf, inTown } from '../../town/fixture';
import { beginBattle } from '../stages/journey';

test('the news of the magic tower leads to its door, and leaves the player free to start', async () => {
  const { me, town } = await inTown();
  await me.finish(guideData.show([guideData.getCheckFormOpenDataByPath(FormPath.MAGIC_TOWER_FORM)!]));
  await me.tap('立即前往');
  await me.wait(2);
  await me.tap('开启魔塔');
  // Leaves time for the scene in the town, after which the player himself has to tap the building.
  await me.wait(15);
  await me.tap(buildingOf(town, 'tower').node);
  await me.until(() => me.screens().includes('MagicTowerForm'));
  await me.wait(0.6);
  await me.tap('开始挑战');
  await beginBattle(me);
  expect(me.faults()).toEqual([]);
});
