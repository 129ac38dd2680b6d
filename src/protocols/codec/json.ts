/** Converts values from JSON, where bytes and dates are text, and drops fields that the type does not have. */
import type { Plan } from './plan';
import { setOwn } from './reader';
import { satisfies } from './validate';

type Fields = Record<string, unknown>;

/** Copies a value without the fields that its type does not have. The value must fit the type. */
export function prune(plan: Plan, value: unknown): unknown {
  if (value === null || typeof value !== 'object') return value;
  switch (plan.kind) {
    case 'Array':
      return (value as unknown[]).map((item) => prune(plan.target, item));
    case 'Tuple':
      // The slice drops items beyond the tuple's elements, so each remaining index has a plan: of
      // three items for two elements, the third is lost.
      return (value as unknown[]).slice(0, plan.elements.length).map((item, i) => prune(plan.elements[i]!.plan, item));
    case 'NonNullable':
      return prune(plan.target, value);
    case 'Union':
    case 'Intersection': {
      // A value may fit several members, and each copy keeps only the fields of its own member.
      // For a plain object they are merged: if {a: 1, b: 2, c: 3} fits a member with a and one
      // with b, the result is {a: 1, b: 2}. Arrays and other objects cannot be merged by field, so
      // the first copy is taken.
      const fitting = plan.members.filter((member) => satisfies(member.plan, value));
      const copies = fitting.map((member) => prune(member.plan, value));
      const isRecord = Object.getPrototypeOf(value) === Object.prototype;
      return isRecord ? copies.reduce<Fields>((all, copy) => copyFields(all, copy as Fields), {}) : copies[0];
    }
    case 'Interface':
    case 'Pick':
    case 'Partial':
    case 'Omit':
    case 'Overwrite':
      return pruneRecord(plan, value as Fields);
    default:
      // Bytes, dates and other kinds are passed on as the same object, not copied.
      return value;
  }
}

/** Converts base64 text to bytes, and text or milliseconds to dates, where the type expects them. */
export function fromJson(plan: Plan, value: unknown): unknown {
  switch (plan.kind) {
    case 'Buffer':
      // "AQI=" becomes the bytes 1 and 2. Text that is not base64 makes atob throw, which
      // Codec.adopt reports as a failure to decode.
      return typeof value === 'string' ? Uint8Array.from(atob(value), (char) => char.charCodeAt(0)) : value;
    case 'Date':
      return typeof value === 'string' || typeof value === 'number' ? new Date(value) : value;
    case 'NonNullable':
      return fromJson(plan.target, value);
    case 'Array':
      return Array.isArray(value) ? value.map((item) => fromJson(plan.target, item)) : value;
    case 'Tuple':
      return Array.isArray(value)
        ? value.map((item, i) => (plan.elements[i] ? fromJson(plan.elements[i].plan, item) : item))
        : value;
    case 'Union':
      // The order of members decides: the first one that fits after conversion wins. If text is
      // listed before a date, a date's text stays text.
      for (const member of plan.members) {
        const read = fromJson(member.plan, value);
        if (satisfies(member.plan, read)) return read;
      }
      // Nothing fits, so the value stays as it was and is left for validation to judge.
      return value;
    case 'Intersection':
      // Each member converts what the one before it returned. Bytes and dates already made are no
      // longer text, so they pass unchanged.
      return plan.members.reduce((read, member) => fromJson(member.plan, read), value);
    case 'Interface':
    case 'Pick':
    case 'Partial':
    case 'Omit':
    case 'Overwrite':
      return recordFromJson(plan, value);
    default:
      return value;
  }
}

function pruneRecord(plan: Plan, value: Fields): Fields {
  const copy: Fields = {};
  const { flatFields, names, index } = plan.record;
  for (const { name, plan: type, optional } of flatFields) {
    const item = value[name];
    // A null stays only where the type allows it. A field that is missing becomes null if its type
    // says so and it is not optional; otherwise it stays out.
    if (item !== undefined && item !== null) copy[name] = prune(type, item);
    else if (item === null ? type.canBeNull : type.missingIsNull && !optional) copy[name] = null;
  }
  // Without an index signature, the remaining fields of the value are dropped here.
  if (!index) return copy;
  for (const name of Object.keys(value)) {
    if (!names.has(name)) setOwn(copy, name, prune(index.plan, value[name]));
  }
  return copy;
}

function recordFromJson(plan: Plan, value: unknown): unknown {
  if (typeof value !== 'object' || value === null || Array.isArray(value)) return value;
  // Works on a copy, so the caller's JSON stays as it is. Unknown fields are still kept at this
  // point.
  const read = copyFields({}, value as Fields);
  const { flatFields, names, index } = plan.record;
  for (const { name, plan: type } of flatFields) {
    // Absent fields are skipped, so that conversion does not create them.
    if (Object.hasOwn(read, name)) read[name] = fromJson(type, read[name]);
  }
  if (!index) return read;
  for (const name of Object.keys(read)) {
    if (!names.has(name)) setOwn(read, name, fromJson(index.plan, read[name]));
  }
  return read;
}

/**
 * Changes and returns its first argument, and copies one level only: nested values are shared with
 * the source.
 */
function copyFields(to: Fields, from: Fields): Fields {
  for (const name of Object.keys(from)) setOwn(to, name, from[name]);
  return to;
}
