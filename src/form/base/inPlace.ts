/** Updates lists without moving what the player sees in them. */
import { ObjectUtil } from '../../core/objectUtil';
import { emptySlot, type ItemRecord, isItem } from '../../data/items';

/** Items that nobody owns, such as a kind of card or a piece to be forged, have no `uniqueId`. */
const keyOf = ({ dataType, propsId, uniqueId, cardId, itemId }: ItemRecord) =>
  `${dataType} ${propsId || uniqueId || cardId || itemId}`;

/** Whether both records stand for the same item of the player, or are the same object. */
export const isSame = (one: ItemRecord, other: ItemRecord | null): boolean =>
  one === other || (other !== null && isItem(one) && keyOf(one) === keyOf(other));

/**
 * Updates `entries`, the slots of a list, to hold `items`. Changed items keep their slots, removed ones leave an empty
 * slot, and new ones fill slots that were empty before. Returns the new items that found no slot.
 */
export function mergeInPlace(
  entries: ItemRecord[],
  items: readonly ItemRecord[],
  isFree: (place: number) => boolean = () => true,
): ItemRecord[] {
  const unplaced = new Map(items.filter(isItem).map((item) => [keyOf(item), item]));
  const free = entries.flatMap((entry, place) => (isItem(entry) || !isFree(place) ? [] : place));
  entries.forEach((entry, place) => {
    if (!isItem(entry)) return;
    const item = unplaced.get(keyOf(entry));
    unplaced.delete(keyOf(entry));
    if (!ObjectUtil.isEqual(item, entry)) entries[place] = item ?? emptySlot();
  });
  const added = [...unplaced.values()];
  for (const place of free.slice(0, added.length)) entries[place] = added.shift()!;
  return added;
}
