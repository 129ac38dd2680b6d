import type { ScrollList } from '../../components/list';
import { emptySlot, type ItemRecord, LOCKED_ID, lockedSlot, padList } from '../../data/items';
import { DATA_TYPE } from '../../define';
import { mergeInPlace } from '../base/inPlace';

export const isLocked = ({ dataType, id }: ItemRecord): boolean => dataType === DATA_TYPE.NONE && id === LOCKED_ID;

/** How many cells are open, and how many there can be. */
interface Room {
  capacity: number;
  maxCount: number;
}

/**
 * The cells of the bag's open tab: items, then empty cells, then locked ones. Once drawn, the items keep their cells
 * while others come and go, so that the player doesn't lose his place. Items without an open cell are not shown.
 */
export class Shelf {
  entries: ItemRecord[] = [];

  constructor(
    readonly list: ScrollList<ItemRecord | null>,
    private readonly columns: number,
  ) {}

  /** Forgets the cells, so that the next tab is drawn from its top. */
  clear(): void {
    this.entries = [];
  }

  draw(items: readonly ItemRecord[], room: Room): void {
    const { capacity } = room;
    if (this.entries.length) this.merge(items, capacity, this.cellCount(room));
    else this.fill(items, capacity, this.cellCount(room));
  }

  /** Locked cells fill up the last row and add one more row, but not beyond `maxCount`. */
  private cellCount({ capacity, maxCount }: Room): number {
    const { columns } = this;
    return capacity + 2 * columns < maxCount ? capacity + 2 * columns - (capacity % columns) : maxCount;
  }

  private fill(items: readonly ItemRecord[], capacity: number, count: number): void {
    const locked = Array.from({ length: count - capacity }, lockedSlot);
    this.entries = [...padList(items.slice(0, capacity), capacity), ...locked];
    this.list.updateListData(this.entries);
  }

  private merge(items: readonly ItemRecord[], capacity: number, count: number): void {
    const { entries } = this;
    const isGrowing = entries.length < count;
    while (entries.length < count) entries.push(lockedSlot());
    entries.forEach((entry, place) => {
      if (isLocked(entry) && place < capacity) entries[place] = emptySlot();
    });
    mergeInPlace(entries, items, (place) => place < capacity);
    if (isGrowing) this.list.replaceListData(entries);
    else this.list.refreshChangedItems();
  }
}
