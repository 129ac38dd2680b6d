import { GAME_FRAME_RATE } from '../../../define';

/** Seconds that may pile up. More would make a battle race after a stall. */
const MAX_SURPLUS = 0.1;
/** Sixty times a sixtieth is not quite one. */
const ROUNDING = 1e-6;

/** Turns drawn frames into steps of 1/60 s: one at most for each, so a slow device slows the battle down. */
export class FrameStepper {
  /** Seconds towards the next step. */
  private updateTime = 0;

  /** Whether the frame that took `dt` seconds runs a step. */
  isDue(dt: number): boolean {
    this.updateTime += dt;
    if (this.updateTime < GAME_FRAME_RATE - ROUNDING) return false;
    this.updateTime = Math.min(this.updateTime - GAME_FRAME_RATE, MAX_SURPLUS);
    return true;
  }
}
