import { ScrollListItem } from '../../../components/list';
import { type ItemRecord, itemName } from '../../../data/items';
import { type Label, type Node, register } from '../../../engine';
import { itemGrade } from '../../base/itemLook';
import { PropGrid } from '../../base/PropGrid';
import { GRADE_TINTS, SPARKLING } from './parts';

/** A prize with its name. A tap opens no tip, but calls the callback of the list. */
export class PrizeGrid extends ScrollListItem<ItemRecord> {
  /** Holds all parts, so that they can be animated: the list itself moves the root. */
  bodyNode!: Node;
  cellNode!: Node;
  /** Undoes the scale of the prize's place, because names have the same size everywhere. */
  nameNode!: Node;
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
