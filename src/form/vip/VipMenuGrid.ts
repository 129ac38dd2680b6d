/*
 * A tab that names one VIP level and reports a tap to its owner. It does not mark itself: VipForm
 * tells all the tabs which record is chosen, and each one compares it with its own.
 */
import { onTap } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import type { VipInfo } from '../../config/records/role';
import { SELECT_STATUS } from '../../define/client';
import { type Label, type Node, register } from '../../engine';

export class VipMenuGrid extends ScrollListItem<VipInfo> {
  upLabel!: Label;
  downLabel!: Label;
  selectNode!: Node;

  override updateItem(info: VipInfo, index: number): void {
    super.updateItem(info, index);
    onTap(this.node, () => this.callBack?.(this, info), { sound: null });
    // Both faces carry the same text, because switching between them only shows or hides
    // selectNode.
    for (const face of [this.upLabel, this.downLabel]) face.text = `vip${info.level}`;
    this.selectNode.active = false;
  }

  override updateItemStatus(info: VipInfo | null, status: SELECT_STATUS): boolean {
    // A tab with another record turns itself off here, so one round over all tabs moves the mark.
    this.selectNode.active = info === this.itemData && status === SELECT_STATUS.SELECT;
    return this.selectNode.active;
  }
}
register('VipMenuGrid', VipMenuGrid);
