/*
 * Shows one equipment choice in a scroll list: its figure, its description and a mark when chosen.
 * A tap only hands the cell and its record to the list's callback; the mark changes when a status
 * comes back through updateItemStatus or resetItemStatus.
 */
import { onTap, SkeletonView } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import { analysesBattleConfig } from '../../config/analysesBattleConfig';
import { analysesCardConfig } from '../../config/analysesCardConfig';
import type { BattleDropData } from '../../config/records/chapter';
import { MODEL_TYPE } from '../../define';
import { SELECT_STATUS } from '../../define/client';
import { type Label, type Node, register } from '../../engine';
import { figurePath } from '../base/figurePaths';

/** One piece of equipment to choose. */
export class BattleDropEquipGrid extends ScrollListItem<BattleDropData> {
  equipNode!: Node;
  equipDescLabel!: Label;
  equipSelectNode!: Node;
  selectStatus = SELECT_STATUS.UNSELECT;

  get battleDropEquip(): BattleDropData | null {
    return this.itemData;
  }

  override onLoad(): void {
    onTap(this.node, () => this.callBack?.(this, this.itemData));
  }

  override updateItem(choice: BattleDropData, index: number): void {
    super.updateItem(choice, index);
    const info = analysesCardConfig.getModelInfoByID(choice.modelID ?? '');
    this.equipDescLabel.text = info?.modelDesc ?? '';
    if (info) void this.showFigure(info.modelType, info.modelID);
  }

  /**
   * Runs on its own after updateItem has returned, so the description can appear before the figure
   * does.
   */
  private async showFigure(modelType: number, modelID: string): Promise<void> {
    const data = await analysesBattleConfig.loadModelData(modelType, modelID);
    // The cell may be destroyed during the load, and its nodes must not be touched then.
    if (!this.isValid) return;
    // Reuses the figure from an earlier record, so that a cell never stacks a second one.
    const figure = this.equipNode.findComponent(SkeletonView) ?? SkeletonView.create(this.equipNode, 'Figure');
    // A negative scale mirrors the figure sideways without turning it upside down: -0.8 gives
    // (-0.8, 0.8).
    if (data) figure.node.setScale(data.scale, Math.abs(data.scale));
    if (await figure.load(figurePath(MODEL_TYPE.EQUIP, modelID))) figure.loop();
  }

  override updateItemStatus(_item: unknown, status: SELECT_STATUS): boolean {
    this.resetItemStatus(status);
    return true;
  }

  override resetItemStatus(status: SELECT_STATUS): void {
    this.selectStatus = status;
    this.equipSelectNode.active = status === SELECT_STATUS.SELECT;
  }
}
register('BattleDropEquipGrid', BattleDropEquipGrid);
