import { binder } from '../../core/binder';
import type { RED_DOT_TYPE, SELECT_STATUS } from '../../define/client';
import { register, Sprite } from '../../engine';
import { BinderForm } from '../base/BinderForm';

/**
 * Called when a cell is tapped, with the cell, its record, and whatever else this kind of cell tells: some add whether
 * they become selected, and their index. Few owners need that. It has the type of a method because the compiler then
 * allows owners to name their own classes of cells and records.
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
  /** A text that the list gives to all its cells, such as the name of a field to show. */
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

  /** Whether the record is only a free place, with nothing to show. */
  isBlank(_record: unknown): boolean {
    return false;
  }

  updateItem(data: T, index: number, desc = ''): unknown {
    this.itemData = data;
    this.scrollItemIdx = index;
    this.itemDesc = desc;
    return undefined;
  }

  /** Called when the record has changed while the cell shows it. */
  refreshItem(_data: T, _index: number, _desc: string): unknown {
    return undefined;
  }

  /** Makes the cell look selected or not, if it shows this very record. True if it has taken the selection. */
  updateItemStatus(_data: T | null, _status: SELECT_STATUS): boolean {
    return false;
  }

  /** Makes the cell look selected or not, whatever record it shows. */
  resetItemStatus(_status: SELECT_STATUS): void {}

  setRedDot(_type: RED_DOT_TYPE | undefined): void {}
}
register('ScrollListItem', ScrollListItem);
