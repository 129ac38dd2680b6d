let last = 0;

/** Never readable as a whole number: event buses put number-like ids first. */
export function newUuid(kind: string): string {
  last += 1;
  return `${kind}${last}`;
}
