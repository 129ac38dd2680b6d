import { onTap } from '../../components/base';
import { ScrollListItem } from '../../components/list';
import { SELECT_STATUS } from '../../define/client';
import type { Node, Sprite } from '../../engine';

/** A cell to be picked from a list. It has an icon, and a frame while it is chosen. */
export class PickerItem<T> extends ScrollListItem<T> {
  iconSprite: Sprite | null = null;
  selectNode!: Node;
  /** Null in the chapter picker: the chapter map plays the sound there, and only if the choice has changed. */
  protected tapSound: string | null = null;

  override onLoad(): void {
    onTap(this.node, () => this.callBack?.(this, this.itemData, false, this.scrollItemIdx), { sound: this.tapSound });
  }

  override updateItem(item: T, index: number): void {
    super.updateItem(item, index);
    this.resetItemStatus();
  }

  override updateItemStatus(item: T | null, status: SELECT_STATUS): boolean {
    this.selectNode.active = status === SELECT_STATUS.SELECT && item === this.itemData;
    return this.selectNode.active;
  }

  override resetItemStatus(): void {
    this.selectNode.active = false;
  }
}
