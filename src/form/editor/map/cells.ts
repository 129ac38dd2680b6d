/** The making and changing of a map's cell entries. Lists are never changed in place: they may yet be refused. */
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import type { ModelInfo } from '../../../config/records/card';
import type { MapGridInfo, MapInfo } from '../../../config/records/chapter';
import { MAP_GRID_STATUS, MODEL_TYPE } from '../../../define';
import { DIST_MAP_GRID_ID_TYPE } from '../../../define/constant';

export type Place = Pick<MapGridInfo, 'column' | 'row'>;

/** What the `pos` of a ground model says. */
const GROUND_POS = { OBJECT: 1, MOVING: 6 } as const;

const isAt = (cell: Place, { column, row }: Place) => cell.column === column && cell.row === row;

export const cellAt = (cells: readonly MapGridInfo[], place: Place): MapGridInfo | undefined =>
  cells.find((cell) => isAt(cell, place));

export const isOnMap = ({ column, row }: Place, map: MapInfo): boolean =>
  column < map.mapColumnCount && row < map.mapRowCount;

/** Where a moving cell stands, and the two ends of its way. */
export function stopsOf({ column, row, moveGridInfo: way }: MapGridInfo): Place[] {
  if (!way) return [];
  return [
    { column, row },
    { column: way.startColumn, row: way.startRow },
    { column: way.endColumn, row: way.endRow },
  ];
}

export const newCell = ({ column, row }: Place, mapGridType: MAP_GRID_STATUS, modelID = ''): MapGridInfo => ({
  row,
  column,
  mapGridType,
  mapObstacleAi: 0,
  modelLevel: { modelID, level: 0 },
});

export const occupiedText = ({ column, row }: Place, byWhat = '固定模型'): string =>
  `${column}x${row} 已经存在${byWhat}`;

/** The list with `cell` in place of what stood at `from`. Null when it has moved onto another entry. */
export function withCell(cells: readonly MapGridInfo[], from: Place, cell: MapGridInfo): MapGridInfo[] | null {
  if (!isAt(cell, from) && cellAt(cells, cell)) return null;
  const earlier = cellAt(cells, from);
  return earlier ? cells.map((one) => (one === earlier ? cell : one)) : [...cells, cell];
}

export function withoutCell(cells: readonly MapGridInfo[], place: Place): MapGridInfo[] {
  const earlier = cellAt(cells, place);
  return cells.filter((cell) => cell !== earlier);
}

// ---------------------------------------------------------------- the two parts of a cell

/** Its ground, or what stands on it. One entry holds both, and each is edited without the other. */
export interface CellPart {
  /** The entry with this part alone; null when the cell has none. */
  of(cell: MapGridInfo | undefined): MapGridInfo | null;
  /** The list with the part as it is in `cell`, in place of the one at `from`. Null when there is no room for it. */
  put(cells: readonly MapGridInfo[], from: Place, cell: MapGridInfo): MapGridInfo[] | null;
  remove(cells: readonly MapGridInfo[], place: Place): MapGridInfo[];
}

const NO_MODEL: MapGridInfo['modelLevel'] = { modelID: '', level: 0 };

const isGround = (modelID: string) => analysesCardConfig.getModelInfoByID(modelID)?.modelType === MODEL_TYPE.GRID;

/** Such a piece of ground is stored where a card or a mouse would be, and leaves no room for one. */
const isObject = ({ mapGridType, modelLevel }: MapGridInfo) =>
  mapGridType === MAP_GRID_STATUS.LAND && isGround(modelLevel.modelID);

/** Takes or leaves the cell's entry. */
const replaced = (cells: readonly MapGridInfo[], place: Place, cell: MapGridInfo | null) =>
  cell ? withCell(cells, place, cell)! : withoutCell(cells, place);

export const MODEL: CellPart = {
  of: (cell) => (cell?.modelLevel.modelID && !isGround(cell.modelLevel.modelID) ? cell : null),

  put(cells, from, { column, row, modelLevel }) {
    const to = { column, row };
    const there = cellAt(cells, to);
    const isTaken = !isAt(to, from) && MODEL.of(there);
    const ground = GROUND.of(there) ?? newCell(to, MAP_GRID_STATUS.LAND);
    if (isTaken || isObject(ground)) return null;
    return replaced(isAt(to, from) ? cells : MODEL.remove(cells, from), to, { ...ground, modelLevel });
  },

  remove: (cells, place) => replaced(cells, place, GROUND.of(cellAt(cells, place))),
};

export const GROUND: CellPart = {
  /** Plain land needs no entry, unless somebody has laid it. */
  of(cell) {
    if (!cell || !MODEL.of(cell)) return cell ?? null;
    const { mapGridType, moveGridInfo: way } = cell;
    if (mapGridType === MAP_GRID_STATUS.LAND) return null;
    return { ...cell, modelLevel: way ? { ...NO_MODEL, modelID: way.modelID } : NO_MODEL };
  },

  /** What stands on a cell moves along with it. */
  put(cells, from, ground) {
    const standing = MODEL.of(cellAt(cells, from));
    if (standing && isObject(ground)) return null;
    return withCell(cells, from, standing ? { ...ground, modelLevel: standing.modelLevel } : ground);
  },

  remove(cells, place) {
    const standing = MODEL.of(cellAt(cells, place));
    return replaced(
      cells,
      place,
      standing && { ...newCell(place, MAP_GRID_STATUS.LAND), modelLevel: standing.modelLevel },
    );
  },
};

// ---------------------------------------------------------------- kinds of ground

/** The cell after a pick from the palette; null for a model that is no kind of ground. */
export function withGround(cell: MapGridInfo, { modelID, modelType, pos }: ModelInfo): MapGridInfo | null {
  const { moveGridInfo, ...still } = cell;
  const plainType = Object.entries(DIST_MAP_GRID_ID_TYPE).find(([, id]) => id === modelID)?.[0];
  if (plainType) return { ...still, mapGridType: Number(plainType), modelLevel: { modelID: '', level: 0 } };
  if (modelType !== MODEL_TYPE.GRID) return null;
  const modelLevel = { modelID, level: 0 };
  if (pos === GROUND_POS.OBJECT) return { ...still, mapGridType: MAP_GRID_STATUS.LAND, modelLevel };
  if (pos !== GROUND_POS.MOVING) return null;
  const way = moveGridInfo ?? standingWay(cell);
  return { ...still, mapGridType: MAP_GRID_STATUS.MOVE, modelLevel, moveGridInfo: { ...way, modelID } };
}

const standingWay = ({ column, row }: Place) => ({
  startColumn: column,
  startRow: row,
  endColumn: column,
  endRow: row,
  speedValue: 1,
  intervalTime: 100,
  gridIcon: '',
  offsetX: 0,
  offsetY: 0,
});

type ModelLevel = MapGridInfo['modelLevel'];

/** As it is stored: what has no speed does not fly. */
export const withoutIdleFlight = (model: ModelLevel): ModelLevel =>
  model.speedValue ? model : { modelID: model.modelID, level: model.level };

/** As it is edited: a card that can fly has all three settings, and no other model has any. */
export function withFlight(model: ModelLevel, canFly: boolean): ModelLevel {
  const { modelID, level } = model;
  if (!canFly) return { modelID, level };
  return model.speedValue ? model : { modelID, level, speedValue: 0, startColumn: 10, endColumn: 2 };
}
