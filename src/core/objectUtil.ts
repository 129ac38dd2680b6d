type Keyed = Record<string, unknown>;

const isReference = (value: unknown): value is object => typeof value === 'object' && value !== null;

/** The number of members, without functions; with a `type`, only of those whose field `type` has that value. */
const size = (record: object, type: unknown = null): number =>
  Object.values(record).filter((item) => typeof item !== 'function' && (type === null || item?.type === type)).length;

function isEqual(one: unknown, other: unknown): boolean {
  if (one === other || ((one ?? null) === null && (other ?? null) === null)) return true;
  if (!isReference(one) || !isReference(other)) return false;
  const keys = Object.keys(one);
  return (
    keys.length === Object.keys(other).length &&
    keys.every((key) => Object.hasOwn(other, key) && isEqual((one as Keyed)[key], (other as Keyed)[key]))
  );
}

// ---------------------------------------------------------------- spare

/** A plain keyed record: no list, date, map or set. */
const isObject = (value: unknown): value is Keyed => Object.prototype.toString.call(value) === '[object Object]';

/** A deep copy in which class instances keep their class. For plain records, `structuredClone` is enough. */
const deepCopy = <T>(value: T): T => copyOf(value, new Map()) as T;

function copyOf(value: unknown, copies: Map<unknown, unknown>): unknown {
  if (!isReference(value)) return value;
  if (value instanceof Date) return new Date(value);
  const earlier = copies.get(value);
  if (earlier) return earlier;
  const enter = <C>(copy: C): C => {
    copies.set(value, copy);
    return copy;
  };
  if (value instanceof Map) {
    const copy = enter(new Map());
    for (const [key, item] of value) copy.set(copyOf(key, copies), copyOf(item, copies));
    return copy;
  }
  if (value instanceof Set) {
    const copy = enter(new Set());
    for (const item of value) copy.add(copyOf(item, copies));
    return copy;
  }
  const copy = enter((Array.isArray(value) ? [] : Object.create(Object.getPrototypeOf(value))) as Keyed);
  for (const [key, item] of Object.entries(value)) copy[key] = copyOf(item, copies);
  return copy;
}

/** Copies a value, and collects its plain members of any depth in `out` by key; a later one replaces an earlier one. */
function dump(value: unknown, out: Keyed): unknown {
  if (!Array.isArray(value) && !isObject(value)) return value;
  const copy = (Array.isArray(value) ? [] : {}) as Keyed;
  for (const [key, item] of Object.entries(value)) {
    copy[key] = dump(item, out);
    if (!isReference(copy[key])) out[key] = copy[key];
  }
  return copy;
}

/** A copy made through JSON: without functions, and with dates as texts. */
const copy = <T>(value: T): T => JSON.parse(JSON.stringify(value));

export const ObjectUtil = {
  size,
  isEqual,

  // Spare
  isObject,
  deepCopy,
  dump,
  copy,
};
