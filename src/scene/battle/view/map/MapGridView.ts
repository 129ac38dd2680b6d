import { analysesCardConfig } from '../../../../config/analysesCardConfig';
import { analysesChapterConfig } from '../../../../config/analysesChapterConfig';
import type { MapGridInfo } from '../../../../config/records/chapter';
import { guideData } from '../../../../data/guide';
import { BATTLE_NODE_LAYER_TYPE, MAP_GRID_STATUS } from '../../../../define';
import { BATTLE_MAP_GRID_ITEM_HEIGHT, BATTLE_MAP_GRID_ITEM_WIDTH, BATTLE_MAP_START } from '../../../../define/battle';
import { Component, type Node, register } from '../../../../engine';
import { addNode } from '../nodes';
import { groundModelID, hasEditorArt, MapGrid, type MapGridCallBack } from './MapGrid';

/** What the player is about to place. */
export const GRID_MODE = { AVATAR: 0, SHOVEL: 1, MATCH_CARD: 2 } as const;

/** The columns that stay dark, at the player's own end and at the other. */
const DARK_COLUMNS: Record<number, { near: number; far: number }> = {
  [GRID_MODE.AVATAR]: { near: 0, far: 0 },
  [GRID_MODE.SHOVEL]: { near: 1, far: 0 },
  [GRID_MODE.MATCH_CARD]: { near: 0, far: 3 },
};

/** The cells of a map, over its picture and under all figures. The scene says which of them light up. */
export class MapGridView extends Component {
  mapId = 0;
  battleMapGridNode: Node | null = null;
  /**
   * By "row-column", which is also the id of the platform that starts there. Cells that this map does not have are kept
   * here, hidden.
   */
  readonly distMapGridNodes: Record<string, MapGrid> = {};

  initMapGridViewData(): void {
    this.battleMapGridNode ??= addNode(this.node, 'battleMapGridNode', BATTLE_NODE_LAYER_TYPE.BATTLE_MAP_GRID);
  }

  override onDestroy(): void {
    this.battleMapGridNode?.destroy();
  }

  /** A map of a size that has no place on the screen gets no cells. */
  loadMapGrid(mapId: number, onTap: MapGridCallBack | null = null): void {
    this.mapId = mapId;
    const map = analysesChapterConfig.getMapInfoById(mapId);
    if (!map) return;
    for (const { node } of this.cells) node.active = false;
    const start = BATTLE_MAP_START[`${map.mapRowCount}-${map.mapColumnCount}`];
    if (!start) return;
    // The upper right corner comes first, so that pictures larger than their cell cover what is behind them.
    for (let row = map.mapRowCount - 1; row >= 0; row--) {
      for (let column = map.mapColumnCount - 1; column >= 0; column--) {
        const cell = this.cellOnTop(column, row);
        const x = start.x + (column + 0.5) * BATTLE_MAP_GRID_ITEM_WIDTH;
        cell.node.setPosition(x, start.y + (row + 0.5) * BATTLE_MAP_GRID_ITEM_HEIGHT);
        cell.updateMapGrid(row, column);
        const entry = this.entryOf(cell);
        if (entry) cell.updateMapGridInfo(entry);
        cell.mapGridCallBackFunction = onTap;
        cell.node.active = true;
      }
    }
  }

  getMapGrid(column: number, row: number): MapGrid | null {
    return this.distMapGridNodes[`${row}-${column}`] ?? null;
  }

  hideMapGrid(): void {
    for (const cell of this.cells) cell.updateGirdAssets(false);
  }

  /**
   * Lights the cells for a GRID_MODE. Cells that are already lit stay so.
   * @param isMirrored the player's side of a match is the right one
   */
  showMapGrid(mode: number, isMirrored = false): void {
    const map = analysesChapterConfig.getMapInfoById(this.mapId);
    const dark = DARK_COLUMNS[mode];
    if (!map || !dark) return;
    const [left, right] = isMirrored && mode === GRID_MODE.MATCH_CARD ? [dark.far, dark.near] : [dark.near, dark.far];
    this.light(0, map.mapRowCount - 1, left, map.mapColumnCount - 1 - right);
  }

  /** Lights only these cells, the last row and column included. */
  showAttackMapGrid(firstRow: number, lastRow: number, firstColumn: number, lastColumn: number): void {
    this.hideMapGrid();
    const map = analysesChapterConfig.getMapInfoById(this.mapId);
    if (!map) return;
    this.light(
      firstRow,
      Math.min(lastRow, map.mapRowCount - 1),
      firstColumn,
      Math.min(lastColumn, map.mapColumnCount - 1),
    );
  }

  /** For the editor: shows the cells that the map's data mentions, each with its kind of ground. */
  updateEditorMapGridType(): void {
    this.node.active = true;
    for (const cell of this.cells) {
      const entry = this.entryOf(cell);
      const model = entry && analysesCardConfig.getModelInfoByID(groundModelID(entry));
      const standing = entry && analysesCardConfig.getModelInfoByID(entry.modelLevel.modelID);
      cell.node.active = Boolean(model);
      if (model && hasEditorArt(model)) cell.updateMapGridInfo(entry, true);
      else if (model) cell.updateMapGridType(model);
      else if (entry?.mapGridType === MAP_GRID_STATUS.LAND) {
        console.error('mapGridInfo.modelLevel.modelID 为空:', entry.modelLevel.modelID);
      }
      if (standing && standing !== model) cell.addName(standing.modelName);
    }
  }

  /** Tells the guide where on the screen each cell lies. */
  updateBeginnerGuideData(): void {
    for (const [key, { node }] of Object.entries(this.distMapGridNodes)) guideData.registerTarget(`GRID-${key}`, node);
  }

  private get cells(): MapGrid[] {
    return Object.values(this.distMapGridNodes);
  }

  private cellOnTop(column: number, row: number): MapGrid {
    this.initMapGridViewData();
    const layer = this.battleMapGridNode!;
    const cell = this.getMapGrid(column, row) ?? addNode(layer, 'MapGrid').addComponent(MapGrid);
    this.distMapGridNodes[`${row}-${column}`] = cell;
    layer.addChild(cell.node);
    return cell;
  }

  private entryOf({ row, column }: MapGrid): MapGridInfo | undefined {
    const entries = analysesChapterConfig.getMapEnemyInfoById(this.mapId)?.arrMapGridInfoList;
    return entries?.find((entry) => entry.row === row && entry.column === column);
  }

  private light(firstRow: number, lastRow: number, firstColumn: number, lastColumn: number): void {
    for (const cell of this.cells) {
      const { row, column } = cell;
      if (row >= firstRow && row <= lastRow && column >= firstColumn && column <= lastColumn)
        cell.updateGirdAssets(true);
    }
  }
}
register('MapGridView', MapGridView);
