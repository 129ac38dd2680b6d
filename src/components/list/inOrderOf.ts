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
