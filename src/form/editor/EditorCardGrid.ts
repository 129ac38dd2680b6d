import { BinderForm, onTap, setPicture } from '../../components/base';
import type { SingleEnemy } from '../../config/records/chapter';
import { CARD_MAX_STAR } from '../../define';
import { type Label, register, type Sprite } from '../../engine';
import { cardFace } from '../base/modelPictures';

type CallBack = (cell: EditorCardGrid, entry: SingleEnemy) => unknown;

/** An entry of a wave, in the row below the map: the enemy, its stars, and how many of it come. */
export class EditorCardGrid extends BinderForm {
  itemIconNode!: Sprite;
  starNode!: Sprite;
  costFireLabel!: Label;
  singleEnemy: SingleEnemy | null = null;
  callBack: CallBack | null = null;

  override onLoad(): void {
    onTap(this.node, () => this.callBack?.(this, this.singleEnemy!), { sound: null });
  }

  addGridEvent(callBack: CallBack): void {
    this.callBack = callBack;
  }

  removeGridEvent(): void {
    this.callBack = null;
  }

  updateItem(entry: SingleEnemy): void {
    this.singleEnemy = entry;
    this.setGridIcon(entry.enemyID);
    this.setStar(entry.level);
    this.updateFireCost(entry.count);
  }

  setGridIcon(modelID: string): void {
    void setPicture(this.itemIconNode, modelID ? cardFace(modelID) : '');
  }

  setStar(level: number): void {
    if (level > CARD_MAX_STAR) return;
    void setPicture(this.starNode, level > 0 ? `image/star/${level}` : '');
    this.starNode.node.setScale(level < 10 ? 1 : 0.8);
  }

  /** Shows how many of the enemy come, where the cells of cards show their price in fire. */
  updateFireCost(count: number): void {
    this.costFireLabel.text = count < 0 ? '' : String(count);
  }
}
register('EditorCardGrid', EditorCardGrid);
