import { analysesCardConfig } from '../../../config/analysesCardConfig';
import type { MapEnemyInfo, MapGridInfo, MapInfo, MoveGridInfo } from '../../../config/records/chapter';
import { BATTLE_CARD_TYPE, MAP_GRID_STATUS, MODEL_TYPE } from '../../../define';
import {
  BATTLE_MAP_GRID_ITEM_HEIGHT,
  BATTLE_MAP_GRID_ITEM_WIDTH,
  BATTLE_MAP_START,
  MAP_COLUMN_LAYER_COUNT,
  MAP_MAX_COLUMN_COUNT,
  MAP_MAX_ROW_COUNT,
  MAP_ROW_LAYER_COUNT,
} from '../../../define/battle';
import type { Vector } from '../../../protocols/records';
import type { EntityModel } from '../model/EntityModel';
import { vector } from '../model/records';

const WIDTH = BATTLE_MAP_GRID_ITEM_WIDTH;
const HEIGHT = BATTLE_MAP_GRID_ITEM_HEIGHT;
/** Models stand this far above the lower edge of their cell. */
const STANDING_Y = 10;

/** The geometry of a map. Row 0 is the lowest lane, column 0 the players' own; mice come from the right. */
export interface BattleMapData {
  /** How many super weapons stand at the players' edge of the map. */
  homeGunCount: number;
  mapRowCount: number;
  mapColumnCount: number;
  mapStartX: number;
  mapStartY: number;
  mapEndX: number;
  mapEndY: number;
  /** Where models of cell (0, 0) stand. */
  gridOriginX: number;
  gridOriginY: number;
  enemyStartX: number;
  /** A mouse that gets left of this x has won. */
  gameOverX: number;
  playerStartX: number;
}

/** A platform that travels between two cells. */
export interface MoveGridData {
  id: string;
  modelID: string;
  startColumn: number;
  startRow: number;
  endColumn: number;
  endRow: number;
  /** Logic frames that the platform rests at each end. */
  intervalTime: number;
  /** Logic frames since the platform reached its last end. */
  moveIntervalTime: number;
  /** Logic frames until the platform reaches the next end. */
  moveTime: number;
  speedValue: number;
  direction: number;
  distanceX: number;
  distanceY: number;
  /** Where the platform is now. */
  column: number;
  row: number;
  x: number;
  y: number;
}

export interface GridCell {
  column: number;
  row: number;
}

/** The ground of a battle: where its cells lie, what they are made of, and what is lit. Tables are [column][row]. */
export class Ground {
  battleMapData!: BattleMapData;
  mapEnemyInfo: MapEnemyInfo | null = null;
  /** Centres of the cells. */
  arrGridPositionList: Vector[][] = [];
  arrMapGridStatusList: number[][] = [];
  /** Not 0 for blocked cells, where cards can only stand on a platform. */
  arrMapObstacleAiList: number[][] = [];
  /** How many time-space mice hold each cell: no card can be placed there. */
  arrMapFixedMouseCountList: number[][] = [];
  /** How many lights reach each cell, minus 1 under fog. */
  arrSmogStatusList: number[][] = [];
  smogStartColumn = 0;
  arrMoveGridDataList: MoveGridData[] = [];
  /** Rows in which sky cards move. */
  arrSkyRowList: number[] = [];

  get mapRowCount(): number {
    return this.battleMapData.mapRowCount;
  }

  get mapColumnCount(): number {
    return this.battleMapData.mapColumnCount;
  }

  get isLaidOut(): boolean {
    return this.arrGridPositionList.length > 0;
  }

  /** Lays out a map. Without enemy information it is plain land. */
  initMap(info: Pick<MapInfo, 'mapRowCount' | 'mapColumnCount' | 'smogLength'>, enemyInfo: MapEnemyInfo | null): void {
    const rows = Math.min(info.mapRowCount, MAP_MAX_ROW_COUNT);
    const columns = Math.min(info.mapColumnCount, MAP_MAX_COLUMN_COUNT);
    this.battleMapData = measure(rows, columns);
    const { mapStartX, mapStartY } = this.battleMapData;
    this.arrGridPositionList = this.newTable((column, row) =>
      vector(mapStartX + WIDTH * column + WIDTH / 2, mapStartY + HEIGHT * row + HEIGHT / 2),
    );
    this.arrMapGridStatusList = this.newTable(() => MAP_GRID_STATUS.LAND);
    this.arrMapObstacleAiList = this.newTable(() => 0);
    this.arrMapFixedMouseCountList = this.newTable(() => 0);
    this.initSmogInfo(Math.max(0, columns - info.smogLength));

    this.mapEnemyInfo = enemyInfo;
    this.arrMoveGridDataList = [];
    this.arrSkyRowList = [];
    for (const cell of this.getMapGridInfoDataList()) {
      if (cell.moveGridInfo) this.addMoveGrid(cell, cell.moveGridInfo);
      if (this.isInside(cell.column, cell.row)) this.layCell(cell);
    }
  }

  initSmogInfo(startColumn: number): void {
    this.smogStartColumn = startColumn;
    this.arrSmogStatusList = this.newTable((column) => (column < startColumn ? 0 : -1));
  }

  getMapGridInfoDataList(): MapGridInfo[] {
    return this.mapEnemyInfo?.arrMapGridInfoList ?? [];
  }

  isInside(column: number, row: number): boolean {
    return column >= 0 && column < this.mapColumnCount && row >= 0 && row < this.mapRowCount;
  }

  // Points and cells

  /** Centre of a cell of the map. */
  getGridPos(column: number, row: number): Vector {
    return this.arrGridPositionList[column]![row]!;
  }

  /** Where models of a cell stand, also beside the map. */
  getMapFixedPosition(column: number, row: number): Vector {
    const { gridOriginX, gridOriginY } = this.battleMapData;
    return vector(gridOriginX + WIDTH * column, gridOriginY + HEIGHT * row);
  }

  getMapCenter(): Vector {
    const { mapStartX, mapStartY } = this.battleMapData;
    return vector(mapStartX + (this.mapColumnCount / 2) * WIDTH, mapStartY + (this.mapRowCount / 2) * HEIGHT);
  }

  /**
   * The cell of a point; -1 for a column or row outside the map. A border belongs to the left column and the upper row.
   */
  getGridByPos({ x, y }: { x: number; y: number }): GridCell {
    return this.getGridByPosition(x, y);
  }

  getGridByPosition(x: number, y: number): GridCell {
    return { column: this.columnAt(x), row: this.rowAt(y) };
  }

  /** `columnAt` and `rowAt` do the same as `getGridByPosition`, but create no object: for calls in every frame. */
  columnAt(x: number): number {
    const column = Math.ceil((x - this.battleMapData.mapStartX) / WIDTH) - 1;
    return column >= 0 && column < this.mapColumnCount ? column : -1;
  }

  rowAt(y: number): number {
    const row = Math.floor((y - this.battleMapData.mapStartY) / HEIGHT);
    return row >= 0 && row < this.mapRowCount ? row : -1;
  }

  /** The column of an x, also outside the map. There is no column -1: left of the map it is -2 or less. */
  getMapColumnByX(x: number): number {
    const { mapStartX } = this.battleMapData;
    return Math.floor((x - mapStartX) / WIDTH) - (x < mapStartX ? 1 : 0);
  }

  getMapRowByY(y: number): number {
    const { mapStartY } = this.battleMapData;
    return Math.floor((y - mapStartY) / HEIGHT) - (y < mapStartY ? 1 : 0);
  }

  checkIsInMap(x: number, y: number): boolean {
    return this.isWithin(x, y, 0, 0);
  }

  /** Bullets live a little beyond the map. */
  checkBulletInMap(x: number, y: number): boolean {
    return this.isWithin(x, y, 70, 30);
  }

  private isWithin(x: number, y: number, marginX: number, marginY: number): boolean {
    const { mapStartX, mapEndX, mapStartY, mapEndY } = this.battleMapData;
    return x >= mapStartX - marginX && x <= mapEndX + marginX && y >= mapStartY - marginY && y <= mapEndY + marginY;
  }

  // Cells

  getMapGridStatus(column: number, row: number): number {
    return this.arrMapGridStatusList[column]?.[row] ?? MAP_GRID_STATUS.OUT;
  }

  getMapGridObstacleAi(column: number, row: number): number {
    return this.arrMapObstacleAiList[column]?.[row] ?? 0;
  }

  getGridFixedMouseCount(column: number, row: number): number {
    return this.arrMapFixedMouseCountList[column]?.[row] ?? 0;
  }

  addGridFixedMouse(column: number, row: number, delta: number): void {
    if (this.isInside(column, row)) this.arrMapFixedMouseCountList[column]![row]! += delta;
  }

  /** The platform over a cell. */
  getMapMoveGrid(column: number, row: number): MoveGridData | null {
    const isHere = ({ x, y }: MoveGridData) => this.getMapColumnByX(x) === column && this.getMapRowByY(y) === row;
    return this.isInside(column, row) ? (this.arrMoveGridDataList.find(isHere) ?? null) : null;
  }

  /** The platform under a point. */
  getMapMoveGridByPos(x: number, y: number): MoveGridData | null {
    const isUnder = (grid: MoveGridData) => Math.abs(x - grid.x) <= WIDTH / 2 && Math.abs(y - grid.y) <= HEIGHT / 2;
    return this.arrMoveGridDataList.find(isUnder) ?? null;
  }

  // Light

  isLightField({ x, y }: { x: number; y: number }): boolean {
    const column = this.getMapColumnByX(x);
    const lights = this.arrSmogStatusList[column]?.[this.getMapRowByY(y)];
    return lights !== undefined && lights >= (column >= this.smogStartColumn ? 0 : 1);
  }

  /** Lights the cells under the model's second attack cube (1), or darkens the very same ones (-1). */
  updateLightStatus(model: EntityModel, delta: 1 | -1): void {
    if (delta === 1) model.litCells.push(...this.cellsUnderLight(model));
    for (const { column, row } of model.litCells) this.arrSmogStatusList[column]![row]! += delta;
    if (delta === -1) model.litCells = [];
  }

  private cellsUnderLight(model: EntityModel): GridCell[] {
    const cube = model.distAttackCollisionCubes[1];
    if (!cube.isCollider) model.updateAttackCollisionCubeByIndex(1);
    if (!cube.isCollider) return [];
    const cells: GridCell[] = [];
    const endRow = Math.min(this.getMapRowByY(cube.top.y), this.mapRowCount);
    const endColumn = Math.min(this.getMapColumnByX(cube.top.x), this.mapColumnCount);
    for (let row = Math.max(0, this.getMapRowByY(cube.bottom.y)); row < endRow; row++) {
      for (let column = Math.max(0, this.getMapColumnByX(cube.bottom.x)); column < endColumn; column++) {
        cells.push({ column, row });
      }
    }
    return cells;
  }

  // Building

  private newTable<T>(cellAt: (column: number, row: number) => T): T[][] {
    return Array.from({ length: this.mapColumnCount }, (_, column) =>
      Array.from({ length: this.mapRowCount }, (_, row) => cellAt(column, row)),
    );
  }

  private layCell({ column, row, mapGridType, modelLevel }: MapGridInfo): void {
    this.arrMapGridStatusList[column]![row] = mapGridType;
    if (mapGridType === MAP_GRID_STATUS.OBSTACLE) this.arrMapObstacleAiList[column]![row] = MAP_GRID_STATUS.OBSTACLE;
    if (mapGridType === MAP_GRID_STATUS.MAGMA || !isSkyCard(modelLevel.modelID)) return;

    this.arrMapGridStatusList[column]![row] = MAP_GRID_STATUS.AIR;
    if (!modelLevel.speedValue) return;
    for (const other of between(modelLevel.startColumn ?? 0, modelLevel.endColumn ?? 0)) {
      if (this.isInside(other, row)) this.arrMapGridStatusList[other]![row] = MAP_GRID_STATUS.AIR;
    }
    if (!this.arrSkyRowList.includes(row)) this.arrSkyRowList.push(row);
  }

  private addMoveGrid({ column, row }: GridCell, info: MoveGridInfo): void {
    // The map may have lost rows since the platform was put there.
    const endsInside = this.isInside(info.startColumn, info.startRow) && this.isInside(info.endColumn, info.endRow);
    if (!endsInside || !this.isInside(column, row)) return;
    const here = this.getGridPos(column, row);
    const start = this.getGridPos(info.startColumn, info.startRow);
    const end = this.getGridPos(info.endColumn, info.endRow);
    const isVertical = start.y !== end.y;
    const [from, to] = isVertical ? [start.y, end.y] : [start.x, end.x];
    const restOfWay = here.y !== end.y ? Math.abs(here.y - end.y) : Math.abs(here.x - end.x);
    const { startColumn, startRow, endColumn, endRow, intervalTime, modelID, speedValue } = info;
    this.arrMoveGridDataList.push({
      id: `${row}-${column}`,
      modelID,
      startColumn,
      startRow,
      endColumn,
      endRow,
      intervalTime,
      moveIntervalTime: intervalTime,
      moveTime: restOfWay / speedValue,
      speedValue,
      direction: from > to ? -1 : 1,
      distanceX: Math.abs(start.x - end.x),
      distanceY: Math.abs(start.y - end.y),
      column,
      row,
      x: here.x,
      y: here.y,
    });

    const block = (c: number, r: number) => {
      this.arrMapObstacleAiList[c]![r] = MAP_GRID_STATUS.OBSTACLE;
    };
    if (start.x !== end.x) for (const other of between(startColumn, endColumn)) block(other, startRow);
    if (isVertical) for (const other of between(startRow, endRow)) block(startColumn, other);
  }
}

/** Draw order: models in lower lanes cover those in higher ones, and left columns cover right ones. */
export function BATTLE_MODEL_ORDER(row: number, column: number, layer: number): number {
  const rowOrder = (MAP_MAX_ROW_COUNT - row - 1) * MAP_ROW_LAYER_COUNT;
  return rowOrder + (MAP_COLUMN_LAYER_COUNT - column - 1) * MAP_COLUMN_LAYER_COUNT + layer;
}

function measure(rows: number, columns: number): BattleMapData {
  const start = BATTLE_MAP_START[`${rows}-${columns}`];
  if (!start) throw new Error(`No battle map has ${rows} rows and ${columns} columns`);
  const { x, y } = start;
  return {
    homeGunCount: 0,
    mapRowCount: rows,
    mapColumnCount: columns,
    mapStartX: x,
    mapStartY: y,
    mapEndX: x + WIDTH * columns - 1,
    mapEndY: y + HEIGHT * rows - 1,
    gridOriginX: x + WIDTH / 2,
    gridOriginY: y + STANDING_Y,
    enemyStartX: x + WIDTH * columns + 100,
    gameOverX: x - WIDTH,
    playerStartX: x + WIDTH / 2,
  };
}

function isSkyCard(modelID: string): boolean {
  const card = analysesCardConfig.getCardInfoByID(modelID);
  return card?.modelType === MODEL_TYPE.CARD && card.battleCardType === BATTLE_CARD_TYPE.ON_SKY;
}

/** All whole numbers between two, both ends included. */
function between(a: number, b: number): number[] {
  const first = Math.min(a, b);
  return Array.from({ length: Math.abs(a - b) + 1 }, (_, i) => first + i);
}
