import { ScrollListItem } from '../../../components/list';
import { type Label, type Node, register } from '../../../engine';
import { itemGrade } from '../../base/itemLook';
import { type ItemRecord, itemName } from '../../base/items';
import { PropGrid } from '../../base/PropGrid';
import { GRADE_TINTS, SPARKLING } from './parts';

/** Something that was won, with its name. It opens no tip: a tap goes to the owner. */
export class PrizeGrid extends ScrollListItem<ItemRecord> {
  /** All of it; the root belongs to the list. */
  bodyNode!: Node;
  cellNode!: Node;
  nameLabel!: Label;
  glintsNode!: Node;
  protected cell: ScrollListItem<ItemRecord | null> | null = null;

  override updateItem(item: ItemRecord, index: number): void {
    super.updateItem(item, index);
    this.cell ??= this.makeCell(this.cellNode);
    this.cell.addGridEvent(() => this.callBack?.(this, this.itemData));
    this.cell.updateItem(item, index);
    const grade = itemGrade(item);
    const name = itemName(item);
    this.nameLabel.text = name;
    this.nameLabel.color = GRADE_TINTS[grade]!;
    this.nameLabel.node.parent!.active = name !== '';
    this.glintsNode.active = grade >= SPARKLING;
  }

  protected makeCell(holder: Node): ScrollListItem<ItemRecord | null> {
    return PropGrid.create(holder);
  }
}
register('PrizeGrid', PrizeGrid);
