/*
 * A list cell that shows one setting as a labelled tick box. A tap only reports the entry and its
 * present status through `callBack`; the tick changes when `updateItemStatus` is called.
 */
import { onTap } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import { analysesConfig } from '../../config/analysesConfig';
import { type ARR_SET_UP_LIMIT_DATA_LIST, SELECT_STATUS } from '../../define/client';
import { type Label, type Node, register } from '../../engine';

export type SetupSwitch = (typeof ARR_SET_UP_LIMIT_DATA_LIST)[number];

/** An on/off switch of the settings screen. */
export class LimitGrid extends ScrollListItem<SetupSwitch> {
  limitLabel!: Label;
  selectNode!: Node;
  selectStatus = SELECT_STATUS.UNSELECT;

  override onLoad(): void {
    onTap(this.node, () => this.callBack?.(this, this.itemData, this.selectStatus));
  }

  /**
   * Filling the cell hides the tick, so the status has to be set after this call, not before.
   */
  override updateItem(entry: SetupSwitch, index: number): void {
    super.updateItem(entry, index);
    this.limitLabel.text = analysesConfig.getLabelById(`set_limit_${entry.id}`);
    this.selectNode.active = false;
  }

  override updateItemStatus(entry: SetupSwitch | null, status: SELECT_STATUS): boolean {
    this.selectStatus = status;
    // Entries are compared by identity, so a copy with the same `id` would not show the tick.
    this.selectNode.active = entry === this.itemData && status === SELECT_STATUS.SELECT;
    return this.selectNode.active;
  }
}
register('LimitGrid', LimitGrid);
