import { CUSTOM_STATUS, MAP_HASH_LAYER } from '../../../define';
import { MAP_HASH_COUNT } from '../../../define/battle';
import type { EntityModel } from '../model/EntityModel';
import type { Ground } from './Ground';

const { FOOD_BOTTOM, FOOD_MIDDLE, FOOD_TOP } = MAP_HASH_LAYER;
export const FOOD_LAYERS = [FOOD_BOTTOM, FOOD_MIDDLE, FOOD_TOP];

/** Who stands where: one model at most on each layer of a cell. */
export class MapHash {
  /** [layer][column][row] */
  distMapHashList: (EntityModel | null)[][][] = [];

  constructor(private readonly grid: Ground) {}

  initMapHash(): void {
    const { mapColumnCount, mapRowCount } = this.grid;
    this.distMapHashList = Array.from({ length: MAP_HASH_COUNT }, () =>
      Array.from({ length: mapColumnCount }, () => Array<EntityModel | null>(mapRowCount).fill(null)),
    );
  }

  getMapGridModel(layer: number, column: number, row: number): EntityModel | null {
    return this.distMapHashList[layer]?.[column]?.[row] ?? null;
  }

  /** Enters the model into a cell. It overwrites a model on the same layer, which has to be removed before. */
  place(model: EntityModel, column: number, row: number): void {
    this.write(model.mapHashValue, column, row, model);
  }

  /** Takes the model out of a cell, unless another one has taken its place. */
  clearMapGridModelHash(model: EntityModel, column: number, row: number): void {
    if (this.getMapGridModel(model.mapHashValue, column, row) === model) {
      this.write(model.mapHashValue, column, row, null);
    }
  }

  /** Ignores models that stand between two rows: they belong to no cell. */
  private write(layer: number, column: number, row: number, model: EntityModel | null): void {
    const cells = this.distMapHashList[layer]?.[column];
    if (cells && row in cells) cells[row] = model;
  }

  /** Whether a layer of a cell is taken. `LAYER_ALL` stands for all layers and for fixed mice. */
  checkExistFixedByLocation(layer: number, column: number, row: number): boolean {
    if (layer !== MAP_HASH_LAYER.LAYER_ALL) return this.getMapGridModel(layer, column, row) !== null;
    const isTaken = this.distMapHashList.some((_, other) => this.getMapGridModel(other, column, row));
    return isTaken || this.grid.getGridFixedMouseCount(column, row) > 0;
  }

  checkCustomStatusOfFixed(layer: number, column: number, row: number, status: number): boolean {
    return this.getMapGridModel(layer, column, row)?.battleState.customStatus === status;
  }

  /** Takes the model out of play for some frames; 0 brings it back. */
  setGridModelMissTime(layer: number, column: number, row: number, frames: number): void {
    const model = this.getMapGridModel(layer, column, row);
    if (model) model.missTime = frames;
  }

  wakeUpOfFixedFood(layer: number, column: number, row: number): boolean {
    if (!this.checkCustomStatusOfFixed(layer, column, row, CUSTOM_STATUS.SLEEP)) return false;
    this.getMapGridModel(layer, column, row)!.battleState.customStatus = CUSTOM_STATUS.NONE;
    return true;
  }
}
