/** Groups, waves and entries each carry their place in their list, in a field of their own. */
type Placed<K extends string> = Record<K, number>;

export function renumber<K extends string>(list: Placed<K>[], field: K): void {
  list.forEach((item, place) => {
    item[field] = place;
  });
}

/** Before the first item whose position is not smaller than the item's own, or else at the end. */
export function insertByPosition<K extends string, T extends Placed<K>>(list: T[], item: T, field: K): void {
  const next = list.findIndex((other) => other[field] >= item[field]);
  list.splice(next < 0 ? list.length : next, 0, item);
  renumber(list, field);
}

/** The item lands before the one that has held the position: on its way back in the list that is one place short. */
export function moveToPosition<K extends string, T extends Placed<K>>(list: T[], item: T, field: K, to: number): void {
  const place = list.indexOf(item);
  if (place < 0) return;
  list.splice(place, 1);
  insertByPosition(list, Object.assign(item, { [field]: to }), field);
}

/** By identity, so that a question which is answered late removes nothing else. */
export function removeItem<K extends string, T extends Placed<K>>(list: T[], item: T, field: K): void {
  if (list.includes(item)) list.splice(list.indexOf(item), 1);
  renumber(list, field);
}
