import { onTap } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import type { AreaGroup } from '../../data/accountServerData';
import { SELECT_STATUS } from '../../define/client';
import { type Label, type Node, register } from '../../engine';

/** The button of a range of server groups, or of a range of lines (the town's parallel copies). */
export class AreaListItem extends ScrollListItem<AreaGroup> {
  titleLabel!: Label;
  selectStatusNode!: Node;

  override onLoad(): void {
    const isSelected = () => this.selectStatusNode.active;
    onTap(this.node, () => this.callBack?.(this, this.itemData, !isSelected(), this.scrollItemIdx));
  }

  override updateItem(area: AreaGroup, index: number): void {
    super.updateItem(area, index);
    this.titleLabel.text = area.areaName;
    this.selectStatusNode.active = false;
  }

  override resetItemStatus(status: SELECT_STATUS): void {
    this.selectStatusNode.active = status === SELECT_STATUS.SELECT;
  }

  /** Always returns false, which lets the list go on and ask every cell. */
  override updateItemStatus(area: AreaGroup | null, status: SELECT_STATUS): boolean {
    if (area === this.itemData) this.resetItemStatus(status);
    return false;
  }
}
register('AreaListItem', AreaListItem);
