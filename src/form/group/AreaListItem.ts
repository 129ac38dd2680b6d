import { onTap } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import type { AreaGroup } from '../../data/accountServerData';
import { SELECT_STATUS } from '../../define/constant';
import { type Label, type Node, register } from '../../engine';

/** Names a range of server groups, or a line of the town. */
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

  /** Never takes the selection: the list asks every cell. */
  override updateItemStatus(area: AreaGroup | null, status: SELECT_STATUS): boolean {
    if (area === this.itemData) this.resetItemStatus(status);
    return false;
  }
}
register('AreaListItem', AreaListItem);
