const partsOf = (version: string) => version.split('.').map((part) => Number(part) || 0);

/** 1 when the first of two versions like "2.0.429" is the newer one, -1 when it is older, else 0. */
export function compareVersion(one: string, other: string): -1 | 0 | 1 {
  const [ones, others] = [partsOf(one), partsOf(other)];
  for (let i = 0; i < Math.max(ones.length, others.length); i++) {
    const difference = (ones[i] ?? 0) - (others[i] ?? 0);
    if (difference) return difference > 0 ? 1 : -1;
  }
  return 0;
}
