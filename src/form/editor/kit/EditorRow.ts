import { onTap } from '../../../components/base';
import { type ScrollList, ScrollListItem, setUpList } from '../../../components/list';
import { SELECT_STATUS } from '../../../define/client';
import { type ComponentClass, instantiate, type Label, type Node } from '../../../engine';

const ROW_GAP = 4;

/** The base of rows in the editor's lists. A tap calls `callBack` with (cell, record, whether to mark it, index). */
export abstract class EditorRow<T = object> extends ScrollListItem<T> {
  itemDescLabel!: Label;
  selectStatusNode!: Node;

  protected abstract captionOf(row: T, index: number, field: string): string;

  get isMarked(): boolean {
    return this.selectStatusNode.active;
  }

  override onLoad(): void {
    const tell = () => void this.callBack?.(this, this.itemData, !this.isMarked, this.scrollItemIdx);
    onTap(this.node, tell, { sound: null });
  }

  override updateItem(row: T, index: number, field = 'label'): void {
    super.updateItem(row, index, field);
    this.itemDescLabel.maxWidth = this.node.width - 20;
    this.itemDescLabel.text = this.captionOf(row, index, field);
  }

  override resetItemStatus(status: SELECT_STATUS): void {
    this.selectStatusNode.active = status === SELECT_STATUS.SELECT;
  }

  override updateItemStatus(row: T | null, status: SELECT_STATUS): boolean {
    if (row === null || !this.shows(row)) return false;
    this.resetItemStatus(status);
    return true;
  }

  protected shows(row: T): boolean {
    return row === this.itemData;
  }
}

/** The row's value under `field`, followed by the one under `noteField` in brackets, if the row has that. */
export function fieldCaption(row: object, index: number, field: string, noteField = ''): string {
  const values = row as Record<string, unknown>;
  if (field in row) return noteField in row ? `${values[field]}[${values[noteField]}]` : String(values[field]);
  return field ? `${field}-${index}` : '未设定显示字段';
}

interface RowOptions<T> {
  columns?: number;
  /** The field of the records that the rows show. */
  field?: string;
  callBack?(cell: EditorRow<T>, row: T, isMarked: boolean, index: number): unknown;
}

/** Prepares a `ui.scrollList`. Its columns share the width of the list. */
export async function setUpRows<T>(
  node: Node | null,
  type: ComponentClass<EditorRow<object>> | ComponentClass<EditorRow<T>>,
  { columns = 1, field = 'label', callBack }: RowOptions<T> = {},
): Promise<ScrollList<T>> {
  const options = { colCount: columns, itemSpaceX: ROW_GAP, itemSpaceY: ROW_GAP, itemDesc: field, callBack };
  const list = await setUpList(node, type as ComponentClass<EditorRow<T>>, options);
  if (list.itemNode) {
    const template = instantiate(list.itemNode);
    template.setSize((list.node.width - ROW_GAP * (columns - 1)) / columns, template.height);
    list.itemNode = template;
    list.updateOption(list.option);
  }
  return list;
}
