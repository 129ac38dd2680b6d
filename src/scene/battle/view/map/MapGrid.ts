import { setPicture } from '../../../../components/base';
import { FONT } from '../../../../components/kit';
import { analysesCardConfig } from '../../../../config/analysesCardConfig';
import type { ModelInfo } from '../../../../config/records/card';
import type { MapGridInfo } from '../../../../config/records/chapter';
import { MAP_GRID_STATUS, MODEL_TYPE } from '../../../../define';
import { BATTLE_MAP_GRID_ITEM_HEIGHT, BATTLE_MAP_GRID_ITEM_WIDTH } from '../../../../define/battle';
import { DIST_MAP_GRID_ID_TYPE } from '../../../../define/client';
import { CacheMode, Component, Label, type Node, register, Sprite } from '../../../../engine';
import { addNode } from '../nodes';

const FRAME = 'image/form/battle/map_grid/spriteFrame';
const SIZE = [BATTLE_MAP_GRID_ITEM_WIDTH, BATTLE_MAP_GRID_ITEM_HEIGHT] as const;

export type MapGridCallBack = (cell: MapGrid, column: number, row: number) => void;

const artOf = ({ resourceID }: ModelInfo) => `image/grid/${resourceID}/spriteFrame`;

/** Whether the editor shows a ground model by its own picture: 1 stands for a picture on land, 6 for a platform. */
export const hasEditorArt = ({ pos }: ModelInfo): boolean => pos === 1 || pos === 6;

/**
 * Id of the model that the editor shows for a cell: its ground, or on plain land what is there. Cells with a plain kind
 * of ground, such as water, are stored without a model.
 */
export function groundModelID({ modelLevel, moveGridInfo, mapGridType }: MapGridInfo): string {
  const kind = DIST_MAP_GRID_ID_TYPE[mapGridType] ?? '';
  if (moveGridInfo) return moveGridInfo.modelID;
  return mapGridType === MAP_GRID_STATUS.LAND ? modelLevel.modelID || kind : kind || modelLevel.modelID;
}

function groundModel(modelID: string | undefined): ModelInfo | null {
  const info = modelID ? analysesCardConfig.getModelInfoByID(modelID) : null;
  return info?.modelType === MODEL_TYPE.GRID ? info : null;
}

/** One cell of the grid: its own picture, if it has one, and a frame that can light up. */
export class MapGrid extends Component {
  row = 0;
  column = 0;
  mapGridCallBackFunction: MapGridCallBack | null = null;
  mapGridInfo: MapGridInfo | null = null;
  /** Only in the editor: the kind of ground. */
  modelInfo: ModelInfo | null = null;

  mapGridNode: Node | null = null;
  mapGridStatusNode: Node | null = null;
  mapGridLabel: Label | null = null;

  /** Makes this a plain cell, whatever it was on the last map. */
  updateMapGrid(row: number, column: number): void {
    this.row = row;
    this.column = column;
    this.mapGridInfo = null;
    this.node.setSize(...SIZE);
    if (this.mapGridNode) this.showArt('');
    if (this.mapGridLabel) this.mapGridLabel.text = '';
  }

  updateMapGridInfo(info: MapGridInfo, isEditor = false): void {
    this.mapGridInfo = info;
    if (this.mapGridLabel) this.mapGridLabel.text = '';
    const { mapGridType, modelLevel, moveGridInfo: platform } = info;
    if (mapGridType === MAP_GRID_STATUS.LAND) {
      const model = groundModel(modelLevel.modelID);
      if (model) this.showArt(artOf(model));
    } else if (mapGridType === MAP_GRID_STATUS.MOVE && platform) {
      const model = groundModel(platform.modelID);
      if (!model) return;
      if (!platform.gridIcon) this.showArt(isEditor ? artOf(model) : '');
      else this.showArt(`image/move/${platform.gridIcon}/spriteFrame`).setPosition(platform.offsetX, platform.offsetY);
    }
  }

  /** For the editor: shows the cell's kind of ground by a picture and a name. */
  updateMapGridType(modelInfo: ModelInfo | null): void {
    this.modelInfo = modelInfo;
    this.node.setSize(...SIZE);
    if (!modelInfo) return;
    const isDrawn = modelInfo.modelType === MODEL_TYPE.GRID && hasEditorArt(modelInfo);
    this.showArt(isDrawn ? artOf(modelInfo) : FRAME, true);
    this.mapGridLabel ??= this.addLabel();
    this.mapGridLabel.text = modelInfo.modelName;
  }

  /** Adds the name of what stands on the ground. */
  addName(name: string): void {
    this.mapGridLabel ??= this.addLabel();
    this.mapGridLabel.text = [this.mapGridLabel.text, name].filter(Boolean).join('\n');
  }

  /** Switches the cell's light on or off. */
  updateGirdAssets(isShown: boolean): void {
    if (isShown && !this.mapGridStatusNode) {
      this.mapGridStatusNode = addNode(this.node, 'mapGridStatusNode', this.mapGridNode ? 1 : 0);
      show(this.mapGridStatusNode.addComponent(Sprite), FRAME, true);
    }
    if (this.mapGridStatusNode) this.mapGridStatusNode.active = isShown;
  }

  onClickMapGrid(): void {
    this.mapGridCallBackFunction?.(this, this.column, this.row);
  }

  private showArt(path: string, fillsCell = false): Node {
    this.mapGridNode ??= addNode(this.node, 'mapGridNode', 0).addComponent(Sprite).node;
    this.mapGridNode.setPosition(0, 0);
    show(this.mapGridNode.getComponent(Sprite)!, path, fillsCell);
    return this.mapGridNode;
  }

  private addLabel(): Label {
    const label = addNode(this.node, 'mapGridLabel').addComponent(Label);
    label.outline = { color: '#3B2320', width: 2 };
    return Object.assign(label, { fontSize: FONT.body, lineHeight: 20, cacheMode: CacheMode.BITMAP });
  }
}
register('MapGrid', MapGrid);

function show(sprite: Sprite, path: string, fillsCell: boolean): void {
  sprite.customSize = fillsCell;
  if (fillsCell) sprite.node.setSize(...SIZE);
  void setPicture(sprite, path, true);
}
