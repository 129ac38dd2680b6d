import { ScrollListItem } from '../../components/list';
import { type Label, type Node, register, Sprite } from '../../engine';
import { itemGrade } from './itemLook';
import { type ItemRecord, itemName } from './items';
import { type PropGrid, showItem } from './PropGrid';

/** By the item's grade. */
const GROUNDS = ['#ECE1CE', '#DFE6BF', '#D4DBD9', '#E5D6DA', '#FCE3B8', '#F3CDBB'];

/** An item cell with its name, on a card of the item's grade: for a few things to choose from. */
export class NamedItem<T extends ItemRecord = ItemRecord> extends ScrollListItem<T> {
  static readonly prefabPath: string = 'prefabs/form/base/NamedItem';

  nameLabel!: Label;
  cellNode!: Node;
  protected cell: PropGrid | null = null;

  override onLoad(): void {
    this.node.on('touch-end', () => this.choose());
  }

  /** Wherever the cell is tapped, on the picture or on the name. */
  private choose(): unknown {
    return this.callBack?.(this, this.itemData);
  }

  override updateItem(item: T, index: number): void {
    super.updateItem(item, index);
    this.node.getComponent(Sprite)!.color = GROUNDS[itemGrade(item)]!;
    // The cell has a mark of its own for what is bound.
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
