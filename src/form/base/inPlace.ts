/** Lists that take changes without moving what the player sees. */
import { ObjectUtil } from '../../core/objectUtil';
import { emptySlot, type ItemRecord, isItem } from './items';

/** What nobody owns, such as a kind of card or a piece to be forged, has no `uniqueId`. */
const keyOf = ({ dataType, propsId, uniqueId, cardId, itemId }: ItemRecord) =>
  `${dataType} ${propsId || uniqueId || cardId || itemId}`;

/** Whether both stand for one thing that the player owns, or are one and the same cell. */
export const isSame = (one: ItemRecord, other: ItemRecord | null): boolean =>
  one === other || (other !== null && isItem(one) && keyOf(one) === keyOf(other));

/**
 * Changed items stay where they are, new ones take the places that are free already, and what is gone leaves a gap.
 * Gives the items that have found no place.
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

/**
 * Where the choice at `place` goes in a list that has come anew: it stays with its record, and goes on to the next one
 * that is left when that has gone. -1 in an empty list.
 */
export function choiceAmong<T>(now: readonly T[], before: readonly T[], place: number, keyOf: (record: T) => unknown) {
  const places = new Map(now.map((record, i) => [keyOf(record), i]));
  const heirs = place < 0 ? [] : [...before.slice(place), ...before.slice(0, place).reverse()];
  const heir = heirs.find((record) => places.has(keyOf(record)));
  return heir ? places.get(keyOf(heir))! : Math.min(0, now.length - 1);
}
