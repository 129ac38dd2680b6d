/** Draws one entry by weight. The list must not be empty. */
export function drawOne<T>(list: readonly T[], weightOf: (one: T) => number): T {
  let left = Math.random() * list.reduce((sum, one) => sum + weightOf(one), 0);
  for (const one of list) {
    left -= weightOf(one);
    if (left < 0) return one;
  }
  return list[0]!;
}
