/** The values of a map by player id in rising order of the ids: the order that all machines agree on. */
export function sortedByNumber<T>(map: ReadonlyMap<number, T>): T[] {
  return [...map].sort(([a], [b]) => a - b).map(([, value]) => value);
}
