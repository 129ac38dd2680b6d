import { GAME_FRAME_RATE } from '../../../define';

/** The most seconds that can be left over. With more, a battle would run too fast after a stall. */
const MAX_SURPLUS = 0.1;
/** Tolerance for rounding errors: sixty times 1/60 is not exactly 1. */
const ROUNDING = 1e-6;

/**
 * Turns drawn frames into steps of 1/60 s. A drawn frame runs one step at most, so a slow device slows the battle down.
 */
export class FrameStepper {
  /** Seconds that have passed since the last step. */
  private updateTime = 0;

  /** Whether the frame that took `dt` seconds runs a step. */
  isDue(dt: number): boolean {
    this.updateTime += dt;
    if (this.updateTime < GAME_FRAME_RATE - ROUNDING) return false;
    this.updateTime = Math.min(this.updateTime - GAME_FRAME_RATE, MAX_SURPLUS);
    return true;
  }
}
