import { binder } from '../../core/binder';
import type { RED_DOT_TYPE, SELECT_STATUS } from '../../define/constant';
import { register, Sprite } from '../../engine';
import { BinderForm } from '../base/BinderForm';

/**
 * The owner's answer to a tapped cell: the cell, its record, and what else that kind of cell tells. Its type is that of
 * a method, because these let the owner name its own classes of cells and records.
 */
export type CellCallBack = { call(cell: ScrollListItem, data: unknown, ...more: unknown[]): unknown }['call'];

/**
 * The base of all cells. A cell draws its record in `updateItem`; the list may hand it another one at any time:
 *
 *     export class MailListItem extends ScrollListItem<MailData> {
 *       titleLabel: Label | null = null;
 *
 *       override updateItem(mail: MailData, index: number, desc?: string) {
 *         super.updateItem(mail, index, desc);
 *         this.titleLabel!.text = mail.subject;
 *       }
 *     }
 *     register('MailListItem', MailListItem);
 */
export class ScrollListItem<T = unknown> extends BinderForm {
  /** The place of the shown record in the list's data. */
  scrollItemIdx = 0;
  itemData: T | null = null;
  /** The list's word to its cells: a field to show, or a mode. */
  itemDesc: string | null = null;
  callBack: CellCallBack | null = null;

  bindComponent(): void {
    binder.bindComponent(this);
  }

  addGridEvent(callBack: CellCallBack | null): void {
    this.callBack = callBack;
  }

  removeGridEvent(): void {
    this.callBack = null;
  }

  getItemData(): T | null {
    return this.itemData;
  }

  setGridGrayscale(gray = false): void {
    const sprite = this.node.getComponent(Sprite);
    if (sprite) sprite.grey = gray;
  }

  getGirdGrayscale(): boolean {
    return this.node.getComponent(Sprite)?.grey ?? false;
  }

  // ---------------------------------------------------------------- for cells to fill in

  /** Whether the record is nothing but a free cell. */
  isBlank(_record: unknown): boolean {
    return false;
  }

  updateItem(data: T, index: number, desc = ''): unknown {
    this.itemData = data;
    this.scrollItemIdx = index;
    this.itemDesc = desc;
    return undefined;
  }

  /** The record has changed while it is shown. */
  refreshItem(_data: T, _index: number, _desc: string): unknown {
    return undefined;
  }

  /** Looks selected when it shows that very record; true when it took the selection. */
  updateItemStatus(_data: T | null, _status: SELECT_STATUS): boolean {
    return false;
  }

  resetItemStatus(_status: SELECT_STATUS): void {}

  setRedDot(_type: RED_DOT_TYPE | undefined): void {}
}
register('ScrollListItem', ScrollListItem);
