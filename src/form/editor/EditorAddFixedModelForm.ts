import { onTap, setShown } from '../../components/base';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import type { ModelInfo } from '../../config/records/card';
import type { MapGridInfo } from '../../config/records/chapter';
import { baseData } from '../../data/baseData';
import { BATTLE_CARD_TYPE, MAP_GRID_STATUS, MODEL_TYPE } from '../../define';
import { DIST_BATTLE_PUT_ON_ONE_CARD } from '../../define/battle';
import { FormPath } from '../../define/client';
import { askBeforeLoss } from '../../dialog/ask';
import { baseTips } from '../../dialog/messageBox';
import { type Button, type Node, register } from '../../engine';
import { DropDown, FieldTable } from './kit';
import { CellDialog } from './map/CellDialog';
import { cellAt, isOnMap, MODEL, newCell, type Place, withFlight, withoutIdleFlight } from './map/cells';
import { FLIGHT_FIELDS, MODEL_FIELDS } from './map/fields';
import { pickStar, readyModel } from './map/placing';
import { placeableModels } from './models/catalogue';
import { ModelCatalogue } from './models/ModelCatalogue';
import { ModelPreview } from './models/ModelPreview';

const canFly = (modelID: string) =>
  analysesCardConfig.getCardInfoByID(modelID)?.battleCardType === BATTLE_CARD_TYPE.ON_SKY;

/** Puts a card or a mouse on one cell of a map, where it stands from the start of every battle. */
export class EditorAddFixedModelForm extends CellDialog {
  static override prefabPath = FormPath.EDITOR_ADD_FIXED_MODEL_FORM;

  slideMenuNode!: Node;
  modelListNode!: Node;
  previewNode!: Node;
  modelFieldsNode!: Node;
  flightFieldsNode!: Node;
  dropDownNode!: Node;
  addBtn!: Button;
  editBtn!: Button;
  deleteBtn!: Button;

  protected readonly part = MODEL;
  protected readonly redrawArgs: [] = [];
  private catalogue!: ModelCatalogue;
  private modelFields!: FieldTable<MapGridInfo['modelLevel']>;
  private flightFields!: FieldTable<MapGridInfo['modelLevel']>;

  private get modelInfo(): ModelInfo | undefined {
    return analysesCardConfig.getModelInfoByID(this.mapGridInfo.modelLevel.modelID);
  }

  /** Whether the draft has a model. */
  private get hasModel(): boolean {
    return this.mapGridInfo.modelLevel.modelID !== '';
  }

  override async loadForm(): Promise<void> {
    super.loadForm();
    this.modelFields = new FieldTable(this.modelFieldsNode, MODEL_FIELDS);
    this.flightFields = new FieldTable(this.flightFieldsNode, FLIGHT_FIELDS, (key) => {
      if (key === 'startColumn') this.followFlightStart();
    });
    const stars = await DropDown.of(this.dropDownNode);
    this.modelFields.onPick('level', (control) =>
      pickStar(stars, control, this.mapGridInfo.modelLevel, () => this.modelFields.refresh()),
    );
    this.catalogue = await ModelCatalogue.setUp(this.slideMenuNode, this.modelListNode, {
      menuKey: 'edit_entity',
      colCount: 3,
      models: placeableModels,
      onPick: (info) => this.updateModelInfo(info),
      onMenu: () => this.catalogue.mark(this.modelInfo),
    });
    onTap(this.addBtn, () => this.onClickEditEntityModel());
    onTap(this.editBtn, () => this.onClickEditEntityModel());
    onTap(this.deleteBtn, () => this.onClickDeleteEntityModel(), { sound: null });
  }

  /**
   * A flying card may start one column beside the map, where nobody can tap it. A tap on the last cell of its row then
   * means this card, unless another model stands there.
   */
  protected override placeOfTap(tapped: Place): Place {
    const cells = this.mapEnemyInfo.arrMapGridInfoList;
    const beside = { ...tapped, column: tapped.column + 1 };
    const isTaken = (place: Place) => MODEL.of(cellAt(cells, place)) !== null;
    return !isOnMap(beside, this.mapInfo) && isTaken(beside) && !isTaken(tapped) ? beside : tapped;
  }

  /** Suggests the model that was placed last, but not where the author has laid a ground of its own. */
  protected newEntry(): MapGridInfo {
    const cell = newCell(this.place, MAP_GRID_STATUS.LAND);
    const hasGround = cellAt(this.mapEnemyInfo.arrMapGridInfoList, this.place) !== undefined;
    const suggested = hasGround ? undefined : baseData.mapGridInfoData?.modelLevel;
    return { ...cell, modelLevel: structuredClone(suggested ?? cell.modelLevel) };
  }

  protected showEntry(): void {
    const info = this.modelInfo;
    this.catalogue.reveal(info?.modelType === MODEL_TYPE.ENEMY ? MODEL_TYPE.ENEMY : MODEL_TYPE.CARD, info);
    this.showModel(this.hasModel);
  }

  updateModelInfo(info: ModelInfo): void {
    if (this.place !== this.tapped && info.modelID !== this.mapGridInfo.modelLevel.modelID) this.turnToTapped();
    const replacesModel = this.hasModel;
    this.mapGridInfo.modelLevel.modelID = info.modelID;
    // Only cards that can fly may start in another column than the tapped one.
    if (!canFly(info.modelID)) this.mapGridInfo.column = this.place.column;
    this.catalogue.mark(info);
    this.showModel(replacesModel);
  }

  /** Another model is meant for the cell that was tapped, and leaves the flying card beside it alone. */
  private turnToTapped(): void {
    this.place = this.tapped;
    this.isEdit = false;
    Object.assign(this.mapGridInfo, this.newEntry());
  }

  /** @param isEdit whether the draft had a model before, be it saved, suggested or only picked */
  private showModel(isEdit: boolean): void {
    const { mapGridInfo: cell } = this;
    const flies = canFly(cell.modelLevel.modelID);
    cell.modelLevel = withFlight(cell.modelLevel, flies);
    this.formTitleLabel!.text = (isEdit ? '编辑' : '添加') + (this.modelInfo?.modelName ?? '');
    this.modelFields.show(cell.modelLevel);
    this.flightFields.show(cell.modelLevel);
    setShown(flies, this.flightFieldsNode);
    setShown(isEdit, this.editBtn, this.deleteBtn);
    setShown(!isEdit, this.addBtn);
    void this.previewNode.getComponent(ModelPreview)!.showModel(this.modelInfo);
  }

  private followFlightStart(): void {
    this.mapGridInfo.column = this.mapGridInfo.modelLevel.startColumn ?? this.place.column;
  }

  async onClickEditEntityModel(): Promise<void> {
    const info = this.modelInfo;
    const entry = { ...this.mapGridInfo, modelLevel: { ...withoutIdleFlight(this.mapGridInfo.modelLevel) } };
    // A card without a speed doesn't fly, and would stay beside the map for ever.
    if (!entry.modelLevel.speedValue && !isOnMap(entry, this.mapInfo))
      entry.column = Math.min(this.place.column, this.mapInfo.mapColumnCount - 1);
    if (entry.column === 0 && !(entry.modelLevel.modelID in DIST_BATTLE_PUT_ON_ONE_CARD)) {
      return baseTips.openView('角色站立区域不能添加未设定卡牌');
    }
    if (!info) return;
    await this.closeAfter(async () => {
      await readyModel(info);
      if (!this.isValid || !(await this.saveEntry(entry))) return false;
      baseData.mapGridInfoData = entry;
      return true;
    });
  }

  /** A model that was never saved has nothing to delete. */
  onClickDeleteEntityModel(): void {
    const name = this.modelInfo?.modelName ?? '';
    void askBeforeLoss(`是否删除当前[ ${name} ]配置?`, () => this.isEdit && this.deleteEntry());
  }
}
register('EditorAddFixedModelForm', EditorAddFixedModelForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.EDITOR_ADD_FIXED_MODEL_FORM]: EditorAddFixedModelForm;
  }
}
