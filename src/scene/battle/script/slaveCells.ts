import type { EntityModel } from '../model/EntityModel';
import type { GridCell, Ground } from '../world/Ground';

/** Where the parts of a big mouse stand around it, by slot: right, left, above and below. */
const SLAVE_OFFSETS: GridCell[] = [
  { column: 1, row: 0 },
  { column: -1, row: 0 },
  { column: 0, row: 1 },
  { column: 0, row: -1 },
];

/** The cells around a big mouse where a part is missing. They may lie outside the map. */
export function freeSlaveCells(grid: Ground, master: EntityModel): (GridCell & { slot: number })[] {
  const { column, row } = grid.getGridByPos(master.position);
  return SLAVE_OFFSETS.map((offset, slot) => ({ slot, column: column + offset.column, row: row + offset.row })).filter(
    ({ slot }) => !master.distSlaveModuleUniqueIDlList.has(slot),
  );
}
