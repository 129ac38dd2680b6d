/*
 * Shows a wave as a pin and reports taps on it. The visibility of selectStatusNode is also the
 * record of whether the marker is selected. A tap only passes the opposite state to the callback;
 * the look changes when resetItemStatus is called.
 */
import { BinderForm, binder, onTap } from '../../components/base';
import type { WaveEnemy } from '../../config/records/chapter';
import { SELECT_STATUS } from '../../define/client';
import { type Node, register } from '../../engine';

type CallBack = (marker: EditorEnemyFrameItem, wave: WaveEnemy, select: boolean) => unknown;

/** The marker of one wave on the timeline. */
export class EditorEnemyFrameItem extends BinderForm {
  selectStatusNode!: Node;
  itemData: WaveEnemy | null = null;
  callBack: CallBack | null = null;

  override onLoad(): void {
    binder.bindComponent(this);
    onTap(this.node, () => this.callBack?.(this, this.itemData!, !this.selectStatusNode.active));
  }

  setItemClickCallBack(callBack: CallBack): void {
    this.callBack = callBack;
  }

  updateItem(wave: WaveEnemy): void {
    this.itemData = wave;
    this.resetItemStatus(SELECT_STATUS.UNSELECT);
  }

  resetItemStatus(status: SELECT_STATUS): void {
    this.selectStatusNode.active = status === SELECT_STATUS.SELECT;
  }

  updateItemStatus(wave: WaveEnemy, status: SELECT_STATUS): boolean {
    // Waves are compared by index, not by object, so a copy of the wave matches too. The result
    // tells the caller whether this was the marker.
    if (wave.enemyWaveIndex !== this.itemData?.enemyWaveIndex) return false;
    this.resetItemStatus(status);
    return true;
  }
}
register('EditorEnemyFrameItem', EditorEnemyFrameItem);
