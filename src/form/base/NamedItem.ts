import { ScrollListItem } from '../../components/list';
import { type ItemRecord, itemName } from '../../data/items';
import { type Label, type Node, register, Sprite } from '../../engine';
import { itemGrade } from './itemLook';
import { type PropGrid, showItem } from './PropGrid';

/** Background colours, by the item's grade. */
const GROUNDS = ['#ECE1CE', '#DFE6BF', '#D4DBD9', '#E5D6DA', '#FCE3B8', '#F3CDBB'];

/** An item cell with its name, on a card in the colour of the item's grade. Used to choose one of a few items. */
export class NamedItem<T extends ItemRecord = ItemRecord> extends ScrollListItem<T> {
  nameLabel!: Label;
  cellNode!: Node;
  protected cell: PropGrid | null = null;

  override onLoad(): void {
    this.node.on('touch-end', () => this.choose());
  }

  /** Handles taps on the whole card, including those on the item cell in it. */
  private choose(): unknown {
    return this.callBack?.(this, this.itemData);
  }

  override updateItem(item: T, index: number): void {
    super.updateItem(item, index);
    this.node.getComponent(Sprite)!.color = GROUNDS[itemGrade(item)]!;
    // The name doesn't need its "（绑定）" (bound): the item cell has a mark for that.
    this.nameLabel.text = itemName(item).replace('（绑定）', '');
    this.cell = showItem(this.cellNode, item);
    this.cell.addGridEvent(() => this.choose());
  }

  override setGridGrayscale(gray = false): void {
    this.cell?.setGridGrayscale(gray);
    this.node.opacity = gray ? 150 : 255;
  }
}
register('NamedItem', NamedItem);
