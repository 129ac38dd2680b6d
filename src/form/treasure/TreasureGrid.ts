/*
 * Shows one prize of the pool in a cell and passes taps on to a listener. `updateItem` stores the
 * prize, fills the prop cell and clears the selection, so it has to run before a tap can report a
 * prize. A tap changes nothing in the cell itself: whoever set the callback decides whether to
 * call `updateSelectStatus`.
 */
import { BinderForm } from '../../components/base';
import { propRecord } from '../../data/items';
import { SELECT_STATUS } from '../../define/client';
import { type Label, type Node, register } from '../../engine';
import { type PropGrid, showItem } from '../base/PropGrid';
import type { PoolPrize } from './pool';

type PrizeCallBack = (cell: TreasureGrid, prize: PoolPrize | null, status: SELECT_STATUS) => unknown;

/** A prize of a treasure's pool, with the copies that are left and its odds. */
export class TreasureGrid extends BinderForm {
  propNode!: Node;
  awardCountLabel!: Label;
  probabilityLabel!: Label;

  treasureAwardPropInfo: PoolPrize | null = null;
  selectStatus = SELECT_STATUS.UNSELECT;
  callBack: PrizeCallBack | null = null;
  /**
   * Null until the first `updateItem`. Before that, a change of status is stored but not drawn.
   */
  private propGrid: PropGrid | null = null;

  override onLoad(): void {
    this.node.on('touch-end', () => this.onClickItem());
  }

  updateItem(prize: PoolPrize): void {
    const { propID, propCount, awardCount, probability } = prize;
    this.treasureAwardPropInfo = prize;
    this.propGrid = showItem(this.propNode, propRecord(propID, propCount));
    // Comes after the prop cell is set, since the status is passed on to it. A cell that is filled
    // again thus loses its earlier selection.
    this.updateSelectStatus(SELECT_STATUS.UNSELECT);
    // Only a missing count empties the label; a 0 would be written out.
    this.awardCountLabel.text = awardCount === undefined ? '' : `${awardCount}次`;
    // The value is in percent already, so 12.5 becomes 12.50%.
    this.probabilityLabel.text = `${probability.toFixed(2)}%`;
  }

  updateSelectStatus(status: SELECT_STATUS): void {
    this.selectStatus = status;
    this.propGrid?.updateItemStatus(this.propGrid.itemData, status);
  }

  /**
   * There is room for one listener: a second call replaces the first.
   */
  addGridEvent(callBack: PrizeCallBack): void {
    this.callBack = callBack;
  }

  removeGridEvent(): void {
    this.callBack = null;
  }

  onClickItem(): unknown {
    return this.callBack?.(this, this.treasureAwardPropInfo, this.selectStatus);
  }
}
register('TreasureGrid', TreasureGrid);
