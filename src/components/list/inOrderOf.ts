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

/** The same for lists in which no row may move up: what is gone keeps its place, with its earlier record. */
export function inPlacesOf<T>(earlier: readonly T[], records: readonly T[], idOf: (record: T) => unknown): T[] {
  const present = new Set(records.map(idOf));
  const gone = earlier.filter((record) => !present.has(idOf(record)));
  return inOrderOf(earlier, [...records, ...gone], idOf);
}
