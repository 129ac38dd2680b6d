/** A player's battle on the screen, against the stand-in. */
import { expect } from 'vitest';
import type { Point } from '../../src/engine';
import { tap } from '../../src/engine/headless';
import { openBattle, type WithHud } from '../../src/gallery/openBattle';
import type { BattleBaseScene } from '../../src/scene/battle/scenes/BattleBaseScene';
import { PHASE } from '../../src/scene/battle/scenes/BattleBaseScene';
import type { BattleSingleScene } from '../../src/scene/battle/scenes/BattleSingleScene';
import type { Session } from './openAs';

/** The map is laid out and the HUD waits for the choice of cards. */
export async function enterBattle(me: Session, mapId = 10102): Promise<WithHud<BattleSingleScene>> {
  const scene = await me.finish(openBattle(mapId));
  await me.until(() => scene.intervalFrame === PHASE.READY);
  return scene;
}

/** Where the middle of a cell is on the screen. */
export const cellPoint = ({ node, battle }: BattleBaseScene, column: number, row: number): Point =>
  node.toWorld(battle.grid.getGridPos(column, row));

/**
 * For a player whose result didn't reach the server, and who has closed the question whether to send it again. A tap on
 * the field asks him once more, and the button that leaves the battle offers to send the result. Then it arrives.
 */
export async function sendPutOffResult(me: Session, scene: BattleBaseScene): Promise<void> {
  const isAsked = (words: string) => me.texts().join().includes(words);
  tap(cellPoint(scene, 2, 2));
  await me.until(() => isAsked('还没送到'));
  await me.tap('closeBtn');
  await me.tap('leaveBattleBtn');
  expect(isAsked('点“取消”离开战场')).toBe(true);
  await me.tap('sureBtn');
  await me.until(() => scene.battleGameResultData);
}
