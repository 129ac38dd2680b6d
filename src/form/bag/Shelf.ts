import type { ScrollList } from '../../components/list';
import { ObjectUtil } from '../../core/objectUtil';
import { DATA_TYPE } from '../../define';
import { RED_DOT_TYPE } from '../../define/constant';
import { emptySlot, type ItemRecord, LOCKED_ID, lockedSlot, padList } from '../base/items';

export const isItem = (entry: ItemRecord | undefined): entry is ItemRecord =>
  entry !== undefined && entry.dataType !== DATA_TYPE.NONE;

export const isLocked = ({ dataType, id }: ItemRecord): boolean => dataType === DATA_TYPE.NONE && id === LOCKED_ID;

const keyOf = (item: ItemRecord) => (item.dataType === DATA_TYPE.PROP ? item.propsId : item.uniqueId);

/**
 * A list of the bag: items, then empty cells, then locked ones. Once it is filled nothing moves in it, so that the
 * player keeps his place while items come and go.
 */
export class Shelf {
  entries: ItemRecord[] = [];

  constructor(
    readonly list: ScrollList<ItemRecord | null>,
    private readonly columns: number,
  ) {}

  /** Locked cells finish the last row and make one more. Items beyond the open cells are not shown. */
  fill(items: readonly ItemRecord[], { capacity, maxCount }: { capacity: number; maxCount: number }): void {
    const { columns, list } = this;
    const locked = capacity + 2 * columns < maxCount ? 2 * columns - (capacity % columns) : maxCount - capacity;
    this.entries = [...padList(items.slice(0, capacity), capacity), ...Array.from({ length: locked }, lockedSlot)];
    list.distSelectItemIdx = {};
    list.distItemRedDotIdx = {};
    list.updateListData(this.entries);
  }

  /** Changed items stay where they are, new ones take the first cells without one, and what is gone leaves a gap. */
  merge(items: readonly ItemRecord[], dataType: DATA_TYPE): void {
    const { entries } = this;
    const unplaced = new Map(items.filter((item) => item.dataType === dataType).map((item) => [keyOf(item), item]));
    const free: number[] = [];
    entries.forEach((entry, place) => {
      if (entry.dataType === DATA_TYPE.NONE) free.push(place);
      if (entry.dataType !== dataType) return;
      const item = unplaced.get(keyOf(entry));
      unplaced.delete(keyOf(entry));
      if (!ObjectUtil.isEqual(item, entry)) entries[place] = item ?? emptySlot();
    });
    for (const item of unplaced.values()) entries[free.shift() ?? entries.length] = item;
    this.redraw();
  }

  /** The cells that open take the items that had none. */
  unlock(items: readonly ItemRecord[], capacity: number): void {
    const placed = new Set(this.entries.map(keyOf));
    const waiting = items.filter((item) => !placed.has(keyOf(item)));
    this.entries.slice(0, capacity).forEach((entry, place) => {
      if (isLocked(entry)) this.entries[place] = waiting.shift() ?? emptySlot();
    });
    this.redraw();
  }

  private redraw(): void {
    const { list, entries } = this;
    list.arrItemNodeList.forEach((node, slot) => {
      const { itemData, scrollItemIdx } = list.getItemGridByIndex(slot)!;
      if (node.active && itemData !== entries[scrollItemIdx]) list.refreshCurrentItem(entries[scrollItemIdx]!, slot);
    });
    list.refreshMultipleGridStatus();
  }

  select(place: number): void {
    this.list.selectOnly(place);
  }

  /**
   * After a change: the selected item if it is in sight, or else the first, which is selected for it. `holdsOn` keeps
   * a selection that was scrolled away. Null when no item in sight is selected in the end.
   */
  keepSelection(holdsOn: boolean): ItemRecord | null {
    const cell = this.list.getSelectGridItem();
    const selected = cell ? this.entries[cell.scrollItemIdx] : undefined;
    if (isItem(selected)) return selected;
    const [first] = this.entries;
    if ((!cell && holdsOn) || !isItem(first) || this.list.findItemGridIndex(first) < 0) return null;
    this.select(0);
    return first;
  }

  showRedDots(hasDot: (entry: ItemRecord) => boolean): void {
    this.list.distItemRedDotIdx = this.entries.map((entry) => (hasDot(entry) ? RED_DOT_TYPE.DOT : RED_DOT_TYPE.NONE));
    this.list.refreshGridRedDot();
  }
}
