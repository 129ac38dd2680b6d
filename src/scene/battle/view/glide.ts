import { BATTLE_STATE } from '../../../define';
import type { Node } from '../../../engine';
import { type BattleBaseControl, TICKS_PER_FRAME } from '../control/BattleBaseControl';

// Models move 15 times a second. Their nodes go with them at once; only the drawing spreads each step over its ticks.

/** From this far on, a model has not moved but turned up elsewhere. Fire on its way to the counter stays below it. */
const LEAP = 200;

export type BattleClock = Pick<BattleBaseControl, 'battleGameFrames' | 'battleState'>;

/** Follows the ticks of a battle, so that figures keep an even pace at any speed and stand still when it stalls. */
export class Pace {
  private ticks = 0;

  /** The part of their way that pictures have still to go after this drawn frame: none just before a logic frame. */
  nextLag(clock: BattleClock | null): number {
    if (!clock) return 0;
    const passed = clock.battleGameFrames - this.ticks;
    this.ticks = clock.battleGameFrames;
    const left = TICKS_PER_FRAME - 1 - (this.ticks % TICKS_PER_FRAME);
    if (clock.battleState !== BATTLE_STATE.PLAYING || passed < 0 || left === 0) return 0;
    return left / (left + passed);
  }
}

/** Leaves the picture of a node that makes this step behind, by the part `lag` of all that it has to catch up. */
export function trail(node: Node, stepX: number, stepY: number, lag: number): void {
  const kept = Math.abs(stepX) < LEAP && Math.abs(stepY) < LEAP ? lag : 0;
  node.drawX = (node.drawX - stepX) * kept;
  node.drawY = (node.drawY - stepY) * kept;
}
