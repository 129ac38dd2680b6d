/** What stands on a map while its player chooses his cards. */
import { expect, it } from 'vitest';
import { analysesChapterConfig } from '../../src/config/analysesChapterConfig';
import { BATTLE_MAP_GRID_ITEM_WIDTH } from '../../src/define/battle';
import { BattleLogicControl } from '../../src/scene/battle/control/BattleLogicControl';
import { BattleRandom } from '../../src/scene/battle/control/battleRandom';
import type { EntityModel } from '../../src/scene/battle/model/EntityModel';
import { loadDemoTables } from '../../tools/battles/demoTables';

/** The height of a mouse in pixels, without its hat and tail. */
const MOUSE_HEIGHT = 90;

/**
 * Starts a battle on the map and gathers the models it announces through emit, so no view is
 * needed. It returns only those with a negative column whose first model id is in the map's enemy
 * list. localRandom gives 0 to keep the runs alike.
 */
function waitingMice(mapId: number): EntityModel[] {
  const kinds = new Set(analysesChapterConfig.getMapEnemyIDList(mapId));
  const seen: EntityModel[] = [];
  const emit = (name: string, ...[model]: unknown[]) => {
    if (name === 'ADD_ENTITY_VIEW') seen.push(model as EntityModel);
  };
  new BattleLogicControl({ emit, localRandom: () => 0 }, new BattleRandom()).initBattleData(1, mapId);
  return seen.filter(({ firstModelID, column }) => column < 0 && kinds.has(firstModelID));
}

it('no mouse stands in another one', async () => {
  await loadDemoTables();
  let most = 0;
  for (const mapId of Object.keys(analysesChapterConfig.distMapInfos).map(Number)) {
    const mice = waitingMice(mapId);
    most = Math.max(most, mice.length);
    for (const [i, { position: one }] of mice.entries())
      for (const { position: other } of mice.slice(i + 1)) {
        // Distance on one axis is enough to part two mice: with the same x they still pass when
        // their y differs by 90.
        const isBeside = Math.abs(one.x - other.x) >= BATTLE_MAP_GRID_ITEM_WIDTH;
        expect(isBeside || Math.abs(one.y - other.y) >= MOUSE_HEIGHT, `map ${mapId}`).toBe(true);
      }
  }
  // Without this the loops would also pass if waitingMice returned nothing, as then no pair is
  // compared.
  expect(most).toBeGreaterThan(8);
});
