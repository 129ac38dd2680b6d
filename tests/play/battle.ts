/** A single player's battle on the screen, against the stand-in. */
import type { Point } from '../../src/engine';
import { openBattle } from '../../src/gallery/openBattle';
import type { BattleBaseScene } from '../../src/scene/battle/scenes/BattleBaseScene';
import { PHASE } from '../../src/scene/battle/scenes/BattleBaseScene';
import type { BattleSingleScene } from '../../src/scene/battle/scenes/BattleSingleScene';
import type { Session } from './openAs';

/** The map is laid out and the HUD waits for the choice of cards. */
export async function enterBattle(me: Session, mapId = 10102): Promise<BattleSingleScene> {
  const scene = await me.finish(openBattle(mapId));
  await me.until(() => scene.intervalFrame === PHASE.READY);
  return scene;
}

/** Where the middle of a cell is on the screen. */
export const cellPoint = ({ node, battle }: BattleBaseScene, column: number, row: number): Point =>
  node.toWorld(battle.grid.getGridPos(column, row));
