import type { ScrollList } from '../../components/list';
import { ObjectUtil } from '../../core/objectUtil';
import { DATA_TYPE } from '../../define';
import { emptySlot, type ItemRecord, LOCKED_ID, lockedSlot, padList } from '../base/items';

export const isItem = (entry: ItemRecord | undefined): entry is ItemRecord =>
  entry !== undefined && entry.dataType !== DATA_TYPE.NONE;

export const isLocked = ({ dataType, id }: ItemRecord): boolean => dataType === DATA_TYPE.NONE && id === LOCKED_ID;

const keyOf = ({ dataType, propsId, uniqueId }: ItemRecord) => `${dataType} ${propsId ?? uniqueId}`;

/** Whether both stand for one thing that the player owns, or are one and the same cell. */
export const isSame = (one: ItemRecord, other: ItemRecord | null): boolean =>
  one === other || (other !== null && isItem(one) && keyOf(one) === keyOf(other));

/**
 * A list of the bag: items, then empty cells, then locked ones. Once it is filled nothing moves in it, so that the
 * player keeps his place while items come and go. Items beyond the open cells are not shown.
 */
export class Shelf {
  entries: ItemRecord[] = [];

  constructor(
    readonly list: ScrollList<ItemRecord | null>,
    private readonly columns: number,
  ) {}

  /** For another tab or topic, which is drawn from the top. */
  clear(): void {
    this.entries = [];
  }

  draw(items: readonly ItemRecord[], room: { capacity: number; maxCount: number }): void {
    if (this.entries.length) this.merge(items, room.capacity);
    else this.fill(items, room);
  }

  /** Locked cells finish the last row and make one more. */
  private fill(items: readonly ItemRecord[], { capacity, maxCount }: { capacity: number; maxCount: number }): void {
    const { columns, list } = this;
    const locked = capacity + 2 * columns < maxCount ? 2 * columns - (capacity % columns) : maxCount - capacity;
    this.entries = [...padList(items.slice(0, capacity), capacity), ...Array.from({ length: locked }, lockedSlot)];
    list.distSelectItemIdx = {};
    list.distItemRedDotIdx = {};
    list.updateListData(this.entries);
  }

  /** Changed items stay where they are, new ones take the first cells without one, and what is gone leaves a gap. */
  private merge(items: readonly ItemRecord[], capacity: number): void {
    const { entries } = this;
    const unplaced = new Map(items.map((item) => [keyOf(item), item]));
    const free = entries.flatMap((entry, place) => (isItem(entry) || place >= capacity ? [] : place));
    entries.forEach((entry, place) => {
      if (!isItem(entry)) return;
      const item = unplaced.get(keyOf(entry));
      unplaced.delete(keyOf(entry));
      if (!ObjectUtil.isEqual(item, entry)) entries[place] = item ?? emptySlot();
    });
    const added = [...unplaced.values()];
    free.forEach((place, i) => {
      if (added[i] || isLocked(entries[place]!)) entries[place] = added[i] ?? emptySlot();
    });
    this.redraw();
  }

  private redraw(): void {
    const { list, entries } = this;
    list.arrItemNodeList.forEach((node, slot) => {
      const { itemData, scrollItemIdx } = list.getItemGridByIndex(slot)!;
      if (node.active && itemData !== entries[scrollItemIdx]) list.refreshCurrentItem(entries[scrollItemIdx]!, slot);
    });
  }
}
