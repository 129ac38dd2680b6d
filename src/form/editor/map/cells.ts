/** Makes and changes the entries of a map's cells. Lists are copied before a change, since the server may refuse it. */
import { analysesCardConfig } from '../../../config/analysesCardConfig';
import type { ModelInfo } from '../../../config/records/card';
import type { MapGridInfo, MapInfo } from '../../../config/records/chapter';
import { MAP_GRID_STATUS, MODEL_TYPE } from '../../../define';
import { DIST_MAP_GRID_ID_TYPE } from '../../../define/client';

export type Place = Pick<MapGridInfo, 'column' | 'row'>;

/** What `pos` means in the record of a ground model. */
const GROUND_POS = { OBJECT: 1, MOVING: 6 } as const;

const isAt = (cell: Place, { column, row }: Place) => cell.column === column && cell.row === row;

export const cellAt = (cells: readonly MapGridInfo[], place: Place): MapGridInfo | undefined =>
  cells.find((cell) => isAt(cell, place));

export const isOnMap = ({ column, row }: Place, map: MapInfo): boolean =>
  column < map.mapColumnCount && row < map.mapRowCount;

/** The place of a moving cell and the two ends of its way; nothing for other cells. */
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

/** Returns the list with `cell` in place of the entry at `from`. Null when `cell` has moved to a taken place. */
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

/** One of the two parts of a cell: its ground, or the model on it. One entry stores both, but each has its editor. */
export interface CellPart {
  /** The entry for an editor of this part; null when the cell doesn't have the part. */
  of(cell: MapGridInfo | undefined): MapGridInfo | null;
  /** Returns the list with this part of `cell` in place of the one at `from`. Null when its new place is taken. */
  put(cells: readonly MapGridInfo[], from: Place, cell: MapGridInfo): MapGridInfo[] | null;
  remove(cells: readonly MapGridInfo[], place: Place): MapGridInfo[];
}

const NO_MODEL: MapGridInfo['modelLevel'] = { modelID: '', level: 0 };

const isGround = (modelID: string) => analysesCardConfig.getModelInfoByID(modelID)?.modelType === MODEL_TYPE.GRID;

/** Whether the ground is an object. It is stored in place of a card or a mouse, so none can stand there. */
const isObject = ({ mapGridType, modelLevel }: MapGridInfo) =>
  mapGridType === MAP_GRID_STATUS.LAND && isGround(modelLevel.modelID);

/** Returns the list with `cell` at this place. Null removes the entry there. */
const replaced = (cells: readonly MapGridInfo[], place: Place, cell: MapGridInfo | null) =>
  cell ? withCell(cells, place, cell)! : withoutCell(cells, place);

export const MODEL: CellPart = {
  of: (cell) => (cell?.modelLevel.modelID && !isGround(cell.modelLevel.modelID) ? cell : null),

  /** Replaces the model or the ground object that the cell had. The kind of ground stays. */
  put(cells, from, { column, row, modelLevel }) {
    const to = { column, row };
    const there = cellAt(cells, to);
    const hasMoved = !isAt(to, from);
    if (hasMoved && MODEL.of(there)) return null;
    const cell = { ...(there ?? newCell(to, MAP_GRID_STATUS.LAND)), modelLevel };
    return replaced(hasMoved ? MODEL.remove(cells, from) : cells, to, cell);
  },

  remove: (cells, place) => replaced(cells, place, GROUND.of(cellAt(cells, place))),
};

export const GROUND: CellPart = {
  /** Land under a model isn't ground of its own, since cells are land even without an entry. */
  of(cell) {
    if (!cell || !MODEL.of(cell)) return cell ?? null;
    const { mapGridType, moveGridInfo: way } = cell;
    if (mapGridType === MAP_GRID_STATUS.LAND) return null;
    return { ...cell, modelLevel: way ? { ...NO_MODEL, modelID: way.modelID } : NO_MODEL };
  },

  /** When the ground moves to another cell, the model that stands on it moves too. */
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

/** The cell with the ground that was picked from the palette; null when the picked model isn't a ground. */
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

/** The model as it is stored: without a speed it doesn't fly, and needs no settings for flying. */
export const withoutIdleFlight = (model: ModelLevel): ModelLevel => (model.speedValue ? model : withoutFlight(model));

/** All other fields stay: a server may keep more of a model than this editor shows. */
function withoutFlight({ speedValue, startColumn, endColumn, ...rest }: ModelLevel): ModelLevel {
  return rest;
}

/** The model as it is edited: cards that can fly have three settings for flying, all other models have none. */
export function withFlight(model: ModelLevel, canFly: boolean): ModelLevel {
  if (!canFly) return withoutFlight(model);
  return model.speedValue ? model : { ...model, speedValue: 0, startColumn: 10, endColumn: 2 };
}
