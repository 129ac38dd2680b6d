// Spare: the language's own functions and `ObjectUtil` are enough for the client so far.

/** A list, or a record whose values are taken in the order of its keys. */
type Collection<T> = readonly T[] | Readonly<Record<string, T>>;
type Keyed = Record<string, unknown>;

const valuesOf = <T>(collection: Collection<T>): T[] => Object.values(collection);
const isObject = (value: unknown): value is object =>
  (typeof value === 'object' && value !== null) || typeof value === 'function';

/** The best element; of several equally good ones the first. */
function best<T, V>(list: readonly T[], rank: (item: T) => V, surpasses: (one: V, other: V) => boolean): T | undefined {
  return list.reduce<T | undefined>(
    (found, item, i) => (i === 0 || surpasses(rank(item), rank(found as T)) ? item : found),
    undefined,
  );
}

function cloneDeep<T>(value: T): T {
  if (typeof value !== 'object' || value === null) return value;
  if (Array.isArray(value)) return value.map(cloneDeep) as T;
  return Object.fromEntries(Object.entries(value).map(([key, item]) => [key, cloneDeep(item)])) as T;
}

function isEqual(one: unknown, other: unknown): boolean {
  if (!isObject(one) || !isObject(other)) return one === other;
  const keys = Object.keys(one);
  return (
    keys.length === Object.keys(other).length &&
    keys.every((key) => isEqual((one as Keyed)[key], (other as Keyed)[key]))
  );
}

/** Takes the matching elements out of the list and gives them in their order. */
function remove<T>(list: T[], matches: (item: T) => unknown): T[] {
  const removed: T[] = [];
  for (let i = list.length - 1; i >= 0; i--) if (matches(list[i]!)) removed.unshift(...list.splice(i, 1));
  return removed;
}

/** What to look for: a test, a value, or a field with the value that it is to have. */
type Wanted<T> = ((item: T) => unknown) | readonly [field: string, value?: unknown] | T;

function findIndex<T>(list: readonly T[], wanted: Wanted<T>, from = 0): number {
  const matches = (item: T) => {
    if (typeof wanted === 'function') return (wanted as (item: T) => unknown)(item);
    if (!Array.isArray(wanted)) return item === wanted;
    const [field, value = true] = wanted;
    return (item as Keyed)[field] === value;
  };
  return list.slice(from).findIndex(matches);
}

/** Helpers for lists and records. Where a search begins at `from`, the position that it finds is counted from there. */
export const lodash = {
  MAX_SAFE_INTEGER: Number.MAX_SAFE_INTEGER,

  find: <T>(collection: Collection<T>, matches: (item: T) => unknown) => valuesOf(collection).find(matches),
  forEach<T>(collection: Collection<T>, fn: (item: T, key: number | string, collection: Collection<T>) => unknown) {
    if (Array.isArray(collection)) collection.forEach((item, i) => void fn(item, i, collection));
    else for (const [key, item] of Object.entries(collection)) fn(item, key, collection);
  },
  /** From the last element to the first, until `fn` returns something falsy. */
  forEachRight<T>(collection: Collection<T>, fn: (item: T) => unknown) {
    valuesOf(collection).reverse().every(fn);
  },
  map: <T, R>(collection: Collection<T>, fn: (item: T, index: number, values: T[]) => R) =>
    valuesOf(collection).map(fn),
  filter: <T>(collection: Collection<T>, matches: (item: T) => unknown) => valuesOf(collection).filter(matches),

  /** Takes out the first occurrence of each value. */
  pullAll<T>(list: T[], values: readonly T[]): T[] {
    for (const value of values) if (list.includes(value)) list.splice(list.indexOf(value), 1);
    return list;
  },
  pullAllWith<T, V>(list: T[], values: readonly V[], matches: (item: T, value: V) => unknown): T[] {
    for (const value of values) remove(list, (item) => matches(item, value));
    return list;
  },
  remove,
  findIndex,
  indexOf: <T>(list: readonly T[], value: T, from = 0) => list.slice(from).indexOf(value),
  concat: <T>(...lists: (T | T[])[]) => lists.flat() as T[],
  drop: <T>(list: readonly T[] | null, count: number) => list?.slice(count) ?? [],
  flattenDeep: (list: readonly unknown[]) => list.flat(Number.POSITIVE_INFINITY),
  uniq: <T>(list: readonly T[]) => [...new Set(list)],
  chunk: <T>(list: readonly T[], size: number) =>
    size < 1
      ? []
      : Array.from({ length: Math.ceil(list.length / size) }, (_, i) => list.slice(i * size, (i + 1) * size)),

  max: <T>(list: readonly T[]) =>
    best(
      list,
      (item) => item,
      (one, other) => one > other,
    ),
  maxBy: <T>(list: readonly T[], fn: (item: T) => number) => best(list, fn, (one, other) => one > other),
  minBy: <T>(list: readonly T[], fn: (item: T) => number) => best(list, fn, (one, other) => one < other),
  sumBy: <T>(collection: Collection<T>, fn: (item: T) => number) =>
    valuesOf(collection).reduce((sum, item) => sum + fn(item), 0),
  countBy<T>(collection: Collection<T>, fn: (item: T) => string | number): Record<string, number> {
    const counts: Record<string, number> = {};
    for (const item of valuesOf(collection)) counts[fn(item)] = (counts[fn(item)] ?? 0) + 1;
    return counts;
  },

  startsWith: (text: string, target: string, from = 0) => text.startsWith(target, from),
  endsWith: (text: string, target: string, from = 0) => text.slice(from).endsWith(target),
  join: (list: readonly unknown[] | null, separator: string) => list?.join(separator) ?? '',
  split: (text: string, separator: string | RegExp, limit?: number) => text.split(separator, limit),

  cloneDeep,
  isEqual,
  isObject,
  isNumber: (value: unknown): value is number => typeof value === 'number',
  isNaN: (value: unknown) => Number.isNaN(value),
  /** Whether a list could have that length. */
  isLength: (value: unknown) => Number.isSafeInteger(value) && (value as number) >= 0,
  toFinite: (value: number) => Math.max(-Number.MAX_VALUE, Math.min(Number.MAX_VALUE, value || 0)),
};
