let last = 0;

/** Begins with a letter: an object's keys that look like numbers would lose their order in event buses. */
export function newUuid(kind: string): string {
  last += 1;
  return `${kind}${last}`;
}
