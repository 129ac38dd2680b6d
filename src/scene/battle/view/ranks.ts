import { BATTLE_MAP_GRID_ITEM_WIDTH } from '../../../define/battle';
import type { Point } from '../../../engine';
import type { ShownModel } from '../model/EntityModel';

export const ON_SPOT: Point = { x: 0, y: 0 };

/**
 * Offsets in pixels: far enough apart to see every face, and near enough to the real position that bites and hits still
 * look right. There are as many as mice that ever come into one row together.
 */
const STANDS: readonly Point[] = [
  ON_SPOT,
  { x: -20, y: 8 },
  { x: 18, y: 10 },
  { x: -6, y: 18 },
  { x: -28, y: 20 },
  { x: 28, y: 22 },
  { x: 10, y: 26 },
];

/** Mice that a wave sends into a row together would cover each other, so each is drawn beside the one before. */
export class Ranks {
  /** By row: the mouse that came last, and how many came together with it before. */
  private readonly latest: { mouse: ShownModel; turn: number }[] = [];

  standOf(mouse: ShownModel): Point {
    const { isDrop: isOfWave, row, position } = mouse;
    if (!isOfWave) return ON_SPOT;
    const before = this.latest[row];
    const isBeside = before && Math.abs(before.mouse.position.x - position.x) < BATTLE_MAP_GRID_ITEM_WIDTH / 2;
    const turn = isBeside ? before.turn + 1 : 0;
    this.latest[row] = { mouse, turn };
    return STANDS[turn % STANDS.length]!;
  }
}
