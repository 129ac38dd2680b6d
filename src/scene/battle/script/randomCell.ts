import { MAP_GRID_STATUS, MAP_HASH_LAYER, MODEL_TYPE } from '../../../define';
import type { BattleBaseControl } from '../control/BattleBaseControl';
import type { GridCell, Ground } from '../world/Ground';

/** What a random cell must be like. */
export interface CellWish {
  /** Whether a rolled column counts from the right end of the range. */
  isMirrored: boolean;
  columnStart: number;
  columnEnd: number;
  /** Counts only for the two rolls: the cells that fit are looked for from row 0 on. */
  rowStart: number;
  rowEnd: number;
  onWater: boolean;
  onLand: boolean;
  /** Whether other models may stand in the cell. If not, it must be empty on all layers. */
  mayBeTaken: boolean;
  /** Whether a cell is refused if a mouse's tool or an avatar stands there, even though `mayBeTaken` is set. */
  isToolTested: boolean;
}

/**
 * A random cell of the map, or null. If the wish allows land and water, asks for an empty cell and has `isToolTested`,
 * two rolls decide, and what stands there is ignored. Otherwise `random.randomRow` picks one of the cells that fit.
 */
export function randomFixedPosOnMapByConditions(battle: BattleBaseControl, wish: CellWish): GridCell | null {
  const { grid, random } = battle;
  const clamp = (column: number) => Math.min(Math.max(column, 0), grid.mapColumnCount - 1);
  const first = clamp(Math.min(wish.columnStart, wish.columnEnd));
  const last = clamp(Math.max(wish.columnStart, wish.columnEnd));
  const top = Math.max(wish.rowStart, wish.rowEnd);
  if (wish.onLand && wish.onWater && !wish.mayBeTaken && wish.isToolTested) {
    const column = rollBetween(battle, 0, last - first);
    const row = rollBetween(battle, Math.min(wish.rowStart, wish.rowEnd), top);
    return { column: wish.isMirrored ? last - column : first + column, row };
  }

  const cells: GridCell[] = [];
  for (let column = last; column >= first; column--) {
    for (let row = 0; row <= top; row++) if (fits(battle, wish, column, row)) cells.push({ column, row });
  }
  return cells.length > 0 ? cells[random.randomRow('randomFixedPosOnMapByConditions') % cells.length]! : null;
}

function fits({ grid, hash }: BattleBaseControl, wish: CellWish, column: number, row: number): boolean {
  const status = grid.getMapGridStatus(column, row);
  if (status === MAP_GRID_STATUS.WATER && !wish.onWater) return false;
  if (status === MAP_GRID_STATUS.LAND && !wish.onLand) return false;
  if (!wish.mayBeTaken) return !hash.checkExistFixedByLocation(MAP_HASH_LAYER.LAYER_ALL, column, row);
  if (!wish.isToolTested) return true;
  const isAvatarThere = hash.getMapGridModel(MAP_HASH_LAYER.FOOD_MIDDLE, column, row)?.modelType === MODEL_TYPE.EQUIP;
  return !isAvatarThere && !hash.checkExistFixedByLocation(MAP_HASH_LAYER.MOUSE_TOOL, column, row);
}

/** A whole number from the first to the last, by one roll. */
export function rollBetween({ random }: BattleBaseControl, first: number, last: number): number {
  return first + (random.battleRandom('rollBetween') % Math.max(1, last - first + 1));
}

/** Columns from the first to the last, counted from the other side if mirrored. */
export function columnRange({ mapColumnCount }: Ground, start: number, end: number, isMirrored: boolean) {
  return isMirrored ? { start: mapColumnCount - 1 - end, end: mapColumnCount - 1 - start } : { start, end };
}
