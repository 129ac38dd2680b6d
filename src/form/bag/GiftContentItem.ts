import { setShown } from '../../components/base';
import type { GiftContent } from '../../config/records/prop';
import type { ItemRecord } from '../../data/items';
import { type Label, register } from '../../engine';
import { NamedItem } from '../base/NamedItem';

/** One item in a gift or a chest. Items in a chest have another line with their chance. */
export class GiftContentItem extends NamedItem<ItemRecord & GiftContent> {
  chanceLabel!: Label;

  override updateItem(content: ItemRecord & GiftContent, index: number): void {
    super.updateItem(content, index);
    const { probability = 0 } = content;
    this.cell!.updateProbability(0);
    this.chanceLabel.text = `${probability}%`;
    setShown(probability > 0, this.chanceLabel);
    this.cellNode.y = probability > 0 ? 2 : -10;
  }
}
register('GiftContentItem', GiftContentItem);
