/*
 * Shows one prize won at the wish wheel as a line of text, its name followed by its count.
 */
import { ScrollListItem } from '../../components/list';
import { propNameOf } from '../../data/items';
import { type Label, register } from '../../engine';
import type { WishPropData } from '../../protocols/records';

export class WishAwardListItem extends ScrollListItem<WishPropData> {
  awardPropLabel!: Label;

  override updateItem(result: WishPropData, index: number): void {
    this.itemData = result;
    this.scrollItemIdx = index;
    // A prop without a name is shown by its id, so the line never starts blank.
    this.awardPropLabel.text = `${propNameOf(result.propID) || result.propID}x${result.propCount}`;
  }
}
register('WishAwardListItem', WishAwardListItem);
