/*
 * Runs the window that sets the ground of one map cell. The palette is filled once, from the
 * models of the grid type. After that, an accepted tap rewrites the working cell with what
 * `withGround` returns, and `showEntry` brings the place, the fields, the buttons and the mark in
 * line with it. The add and edit buttons run the same check and the same save.
 */
import { onTap, setPicture, setShown } from '../../components/base';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import type { ModelInfo } from '../../config/records/card';
import type { MapGridInfo, MoveGridInfo } from '../../config/records/chapter';
import { MAP_GRID_STATUS, MODEL_TYPE } from '../../define';
import { DIST_MAP_GRID_ID_TYPE, FormPath } from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { slideTips } from '../../dialog/slideTips';
import { type Button, type Label, type Node, register, Sprite } from '../../engine';
import { groundModelID, MapGrid } from '../../scene/battle/view/map/MapGrid';
import { editorPicture, FieldTable } from './kit';
import { CellDialog } from './map/CellDialog';
import { GROUND, isOnMap, newCell, stopsOf, withGround } from './map/cells';
import { PLACE_FIELDS, WAY_FIELDS } from './map/fields';

/** Chooses the ground of one cell of a map: a plain kind, an object on land, or a cell that moves. */
export class EditorMapGridTypeForm extends CellDialog {
  static override prefabPath = FormPath.EDITOR_MAP_GRID_TYPE_FORM;

  paletteNode!: Node;
  selectNode!: Node;
  placeLabel!: Label;
  moveNode!: Node;
  wayFieldsNode!: Node;
  placeFieldsNode!: Node;
  addBtn!: Button;
  editBtn!: Button;
  deleteBtn!: Button;

  /**
   * The ground last marked in the palette. It keeps its old value when a cell's ground has no
   * slot.
   */
  selectModelInfo: ModelInfo | null = null;
  /** The cells of the palette, by index. */
  readonly distMapGridNodes = new Map<number, MapGrid>();
  protected readonly part = GROUND;
  /** Makes the scene redraw only the ground. */
  protected readonly redrawArgs: [boolean] = [true];
  private wayFields!: FieldTable<MoveGridInfo>;
  private placeFields!: FieldTable<MapGridInfo>;

  override loadForm(): void {
    super.loadForm();
    this.wayFields = new FieldTable(this.wayFieldsNode, WAY_FIELDS);
    this.placeFields = new FieldTable(this.placeFieldsNode, PLACE_FIELDS);
    onTap(this.addBtn, () => this.onClickEditMapGridType());
    onTap(this.editBtn, () => this.onClickEditMapGridType());
    onTap(this.deleteBtn, () => this.deleteEntry());
    this.fillPalette();
  }

  /**
   * Pairs slots and models by index. Slots without a model are hidden, and models beyond the last
   * slot can't be chosen here.
   */
  private fillPalette(): void {
    const grounds = analysesCardConfig.getModelInfoByType(MODEL_TYPE.GRID);
    for (const [index, slot] of this.paletteNode.children.entries()) {
      const ground = grounds[index];
      slot.active = ground !== undefined;
      if (!ground) continue;
      const cell = slot.addComponent(MapGrid);
      cell.updateMapGridType(ground);
      // The caption sits 18 below the slot's lower edge. A slot of 70 by 70 puts it at -70 / 2 -
      // 18 = -53 and lets it be 70 + 16 = 86 wide, which leaves a gap of 8 at the palette's step
      // of 94.
      Object.assign(cell.mapGridLabel!, { fontSize: 16, maxWidth: slot.width + 16 }).node.y = -slot.height / 2 - 18;
      if (Object.values(DIST_MAP_GRID_ID_TYPE).includes(ground.modelID)) {
        void setPicture(cell.mapGridNode!.getComponent(Sprite), editorPicture(`ground_${ground.modelID}`));
      }
      // The caption lies below the slot, so it listens too, and a tap on the name picks the ground
      // as well.
      for (const part of [slot, cell.mapGridLabel!.node]) part.on('touch-start', () => this.onClickMapGrid(ground));
      this.distMapGridNodes.set(index, cell);
    }
  }

  protected newEntry(): MapGridInfo {
    return newCell(this.place, MAP_GRID_STATUS.WATER);
  }

  protected showEntry(): void {
    const cell = this.mapGridInfo;
    this.placeLabel.text = `第${this.place.column}列 第${this.place.row}行`;
    this.wayFields.show(cell.moveGridInfo ?? null);
    this.placeFields.show(cell);
    // A cell counts as moving when it has `moveGridInfo`. `moveNode` is as large as the panel
    // behind it, so it then covers the notes there.
    setShown(cell.moveGridInfo !== undefined, this.moveNode);
    setShown(this.isEdit, this.editBtn, this.deleteBtn);
    setShown(!this.isEdit, this.addBtn);
    this.updateSelectMapGrid(analysesCardConfig.getModelInfoByID(groundModelID(cell)));
  }

  /**
   * Moves the mark to the slot of this model. A model without a slot changes nothing, so the mark
   * stays where it was.
   */
  updateSelectMapGrid(model: ModelInfo | undefined): void {
    if (!model) return void baseTips.openView('模型不存在');
    const slot = [...this.distMapGridNodes.values()].find(({ modelInfo }) => modelInfo?.modelID === model.modelID);
    if (!slot) return;
    this.selectModelInfo = model;
    this.selectNode.active = true;
    this.selectNode.setPosition(slot.node.x, slot.node.y);
  }

  onClickMapGrid(ground: ModelInfo): void {
    const cell = withGround(this.mapGridInfo, ground);
    // Nobody has told yet what a new ground is. Without a word, the one marked before would be saved in its place.
    if (!cell) return void slideTips.addTips('不支持的类型');
    // Only a moving cell has fields for its place. All others stay where they were tapped.
    delete this.mapGridInfo.moveGridInfo;
    // `assign` only adds or overwrites keys, so the old `moveGridInfo` has to be deleted first:
    // otherwise a plain ground chosen after a moving one would still show the moving fields.
    // `place` comes last, so its column and row win over those in `cell`.
    Object.assign(this.mapGridInfo, cell, cell.moveGridInfo ? {} : this.place);
    this.showEntry();
  }

  /** Refuses places outside the map: battles ignore such a moving cell, and nobody could tap it again. */
  onClickEditMapGridType(): Promise<void> {
    // The first stop outside the map prevents the save and is named in the message, column first:
    // column 12 and row 3 read as 12x3.
    const outside = stopsOf(this.mapGridInfo).find((stop) => !isOnMap(stop, this.mapInfo));
    if (outside) return baseTips.openView(`${outside.column}x${outside.row} 不在地图内`);
    return this.closeAfter(() => this.saveEntry(this.mapGridInfo));
  }
}
register('EditorMapGridTypeForm', EditorMapGridTypeForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.EDITOR_MAP_GRID_TYPE_FORM]: EditorMapGridTypeForm;
  }
}
