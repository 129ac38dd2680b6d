import { BATTLE_STATE } from '../../../define';
import type { Node } from '../../../engine';
import { type Battle, TICKS_PER_FRAME } from '../control/BattleBaseControl';

// Models move 15 times a second. Their nodes go with them at once; only the drawing spreads each step over its ticks.

/**
 * A step of this many pixels or more is a jump to another place, and is drawn at once. Fires on their way to the
 * counter take shorter steps.
 */
const LEAP = 200;

export type BattleClock = Pick<Battle, 'battleGameFrames' | 'battleState'>;

/** Follows the ticks of a battle, so that figures move evenly at any speed, and stand still when the battle stalls. */
export class Pace {
  private ticks = 0;

  /**
   * The part of their way (0 to 1) that pictures are still behind after this drawn frame: 0 just before a logic frame.
   */
  nextLag(clock: BattleClock | null): number {
    if (!clock) return 0;
    const passed = clock.battleGameFrames - this.ticks;
    this.ticks = clock.battleGameFrames;
    const left = TICKS_PER_FRAME - 1 - (this.ticks % TICKS_PER_FRAME);
    if (clock.battleState !== BATTLE_STATE.PLAYING || passed < 0 || left === 0) return 0;
    return left / (left + passed);
  }
}

/**
 * Lets a node's picture stay behind when the node moves by a step. `lag` is the part of the whole distance that is
 * left.
 */
export function trail(node: Node, stepX: number, stepY: number, lag: number): void {
  const kept = Math.abs(stepX) < LEAP && Math.abs(stepY) < LEAP ? lag : 0;
  node.drawX = (node.drawX - stepX) * kept;
  node.drawY = (node.drawY - stepY) * kept;
}
