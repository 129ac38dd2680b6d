/*
 * Shows one number of a list in an edit box. The list fills the row through updateItem, and the
 * end of an edit sends the number back through the callback.
 */
import { ScrollListItem } from '../../components/list';
import { type EditBox, type Label, register } from '../../engine';
import { readNumber } from './kit';

/** The value of one star or skill level. After an edit, `callBack` gets (cell, value, index). */
export class EditorCardStarItem extends ScrollListItem<number> {
  itemDescLabel!: Label;
  valueEditBox!: EditBox;

  override onLoad(): void {
    this.valueEditBox.node.on('edit-ended', () => this.take());
  }

  override updateItem(value: number, index: number, caption = ''): void {
    super.updateItem(value, index, caption);
    this.itemDescLabel.text = `${caption}-${index}`;
    this.valueEditBox.text = String(value);
  }

  private take(): void {
    // Text that is not a number leaves the old value, which the next line puts back into the box.
    this.itemData = readNumber(this.valueEditBox.text) ?? this.itemData;
    this.valueEditBox.text = String(this.itemData);
    this.callBack?.(this, this.itemData, this.scrollItemIdx);
  }
}
register('EditorCardStarItem', EditorCardStarItem);
