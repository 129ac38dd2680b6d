/*
 * Takes its captions from fieldCaption and can renew a row in place when its record has changed.
 */
import { register } from '../../engine';
import { EditorRow, fieldCaption } from './kit/EditorRow';

/** A row of the lists of chapters, attributes and scripts. */
export class EditorScrollListItem extends EditorRow {
  protected captionOf(row: object, index: number, field: string): string {
    return fieldCaption(row, index, field, 'scriptType');
  }

  override updateItem(row: object, index: number, field = 'label'): void {
    super.updateItem(row, index, field);
    // Has to follow the call to super, so that the row shows no selection mark whatever the base
    // class has set.
    this.selectStatusNode.active = false;
  }

  override refreshItem(row: object, index: number, field: string): void {
    // The cell may show another row by now. A refresh meant for a different index would put the
    // wrong caption on it.
    if (index !== this.scrollItemIdx) return;
    this.itemData = row;
    this.itemDescLabel.text = fieldCaption(row, index, field);
  }
}
register('EditorScrollListItem', EditorScrollListItem);
