/** Changes lists of groups, waves and entries. Each item stores its position in the list under the name `field`. */
type Placed<K extends string> = Record<K, number>;

export function renumber<K extends string>(list: Placed<K>[], field: K): void {
  list.forEach((item, place) => {
    item[field] = place;
  });
}

/** Inserts the item before the first one with the same or a higher position, or at the end. */
export function insertByPosition<K extends string, T extends Placed<K>>(list: T[], item: T, field: K): void {
  const next = list.findIndex((other) => other[field] >= item[field]);
  list.splice(next < 0 ? list.length : next, 0, item);
  renumber(list, field);
}

/** Moves the item in front of the one that is at `to` now. An item that was before `to` ends up at `to - 1`. */
export function moveToPosition<K extends string, T extends Placed<K>>(list: T[], item: T, field: K, to: number): void {
  const place = list.indexOf(item);
  if (place < 0) return;
  list.splice(place, 1);
  insertByPosition(list, Object.assign(item, { [field]: to }), field);
}

/** Removes exactly this object. Its position isn't used: when the user confirms late, another item may be there. */
export function removeItem<K extends string, T extends Placed<K>>(list: T[], item: T, field: K): void {
  if (list.includes(item)) list.splice(list.indexOf(item), 1);
  renumber(list, field);
}
