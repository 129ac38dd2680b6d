/**
 * The records in the order of an earlier list, with new ones at the end, so that rows do not change places:
 *
 *     const members = inOrderOf(list.arrItemGridDatas, guildServerData.getGuildMemberList(), uinOf);
 */
export function inOrderOf<T>(earlier: readonly T[], records: readonly T[], idOf: (record: T) => unknown): T[] {
  const places = new Map(earlier.map((record, place) => [idOf(record), place]));
  const placeOf = (record: T) => places.get(idOf(record)) ?? earlier.length;
  return [...records].sort((a, b) => placeOf(a) - placeOf(b));
}

/**
 * The same for lists in which no row may move up: what is gone keeps its place, with its earlier record. New records take
 * the places of those of which `isFree` says so. It is asked of all that are gone, each time.
 */
export function inPlacesOf<T>(
  earlier: readonly T[],
  records: readonly T[],
  idOf: (record: T) => unknown,
  isFree = (_gone: T) => false,
): T[] {
  const present = new Map(records.map((record) => [idOf(record), record]));
  const known = new Set(earlier.map(idOf));
  const added = records.filter((record) => !known.has(idOf(record)));
  const places = earlier.map((record) => present.get(idOf(record)) ?? ((isFree(record) && added.shift()) || record));
  return [...places, ...added];
}
