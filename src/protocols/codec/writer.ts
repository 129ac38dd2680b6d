/** Encodes values. They must have been validated before. */
import { NO_KEY, Pieces } from './pieces';
import { type IndexPlan, KINDS, type Kind, MAX_EXTENDS, type MemberPlan, type Plan, type RecordPlan } from './plan';
import { setOwn } from './reader';
import { satisfies } from './validate';

/** Shared by the blocks of one record (its own fields and its bases), so that each name is written only once. */
interface Scope {
  /**
   * Names that later blocks must skip. Besides names already written, it holds those left out by
   * an Omit and fields that are never encoded.
   */
  readonly written: Set<string>;
  /** If the type is a "Pick", the names that it selects. */
  readonly allowed: ReadonlySet<string> | null;
  /** True in the bases of a record that writes the entries of the index signature itself. */
  readonly noIndex: boolean;
}

type Fields = Record<string, unknown>;
/**
 * The value is typed `never` so that each writer can declare the type it really takes. The cast at
 * `BY_KIND` makes them callable with any value, which is only sound after validation.
 */
type Write = (out: Pieces, plan: Plan, value: never, key: number, scope: Scope | null) => void;

const WRITERS: Record<Kind, Write> = {
  Double: (out, _, value: number, key) => out.real(key, value),
  Int: (out, _, value: number, key) => out.zigzag(key, value),
  Uint: (out, _, value: number, key) => out.varint(key, value),
  Boolean: (out, _, value: boolean, key) => out.boolean(key, value),
  String: (out, _, value: string, key) => out.text(key, value),
  Any: (out, _, value: unknown, key) => out.text(key, JSON.stringify(value) ?? 'undefined'),
  Object: (out, _, value: unknown, key) => out.text(key, JSON.stringify(value)),
  // The constant follows from the type, so no value is written. With `NO_KEY` the literal takes no
  // bytes at all.
  Literal: (out, _, __, key) => {
    if (key !== NO_KEY) out.key(key);
  },
  Enum: (out, plan, value: string | number, key) => {
    const member = plan.as<'Enum'>().members.find((one) => one.value === value);
    if (!member) throw new Error(`Unexpect enum value: ${value}`);
    out.varint(key, member.id);
  },
  // Writes the number of elements and then the bare elements, without keys. They get no scope,
  // because names written in an outer record have no meaning inside them.
  Array: (out, plan, value: unknown[], key) => {
    const element = plan.target;
    out.varint(key, value.length);
    for (const item of value) write(out, element, item, NO_KEY, null);
  },
  Tuple: writeTuple,
  // Offset and length are passed on because the view may cover only part of its buffer. Without
  // them the whole buffer would be written.
  Buffer: (out, _, value: ArrayBufferView, key) =>
    out.bytes(key, new Uint8Array(value.buffer, value.byteOffset, value.byteLength)),
  Date: (out, _, value: Date, key) => out.varint(key, value.getTime()),
  Custom: (out, plan, value: unknown, key) => {
    const { encode } = plan.as<'Custom'>();
    if (!encode) throw new Error('Missing encode method for CustomTypeSchema');
    out.bytes(key, encode(value));
  },
  NonNullable: (out, plan, value: unknown, key, scope) => write(out, plan.target, value, key, scope),
  Interface: writeInterface,
  // Nested selections are intersected: if an outer Pick allows `b` and `c` and this one `a` and
  // `b`, only `b` remains. The spread keeps the outer `written` set, so both still share it.
  Pick: (out, plan, value: unknown, key, scope) => {
    const { keys } = plan.as<'Pick'>();
    const allowed = new Set(scope?.allowed ? keys.filter((name) => scope.allowed!.has(name)) : keys);
    write(out, plan.target, value, key, { written: new Set(), noIndex: false, ...scope, allowed });
  },
  Partial: (out, plan, value: unknown, key, scope) => write(out, plan.target, value, key, scope),
  // Marks the omitted names as written before the target runs, which makes `writeScoped` and
  // `writeIndexed` skip them.
  Omit: (out, plan, value: unknown, key, scope) => {
    const inner = scope ?? newScope();
    for (const name of plan.as<'Omit'>().keys) inner.written.add(name);
    write(out, plan.target, value, key, inner);
  },
  Overwrite: writeOverwrite,
  Union: writeUnion,
  // Each member is written as an entry of its own with one shared scope, so a field that two
  // members declare appears only in the first.
  Intersection: (out, plan, value: unknown, key, scope) => {
    const shared = scope ?? newScope();
    out.varint(key, plan.members.length);
    for (const member of plan.members) writeEntry(out, member.plan, value, member.key, shared);
  },
};
const BY_KIND = KINDS.map((kind) => WRITERS[kind] as (...args: Parameters<typeof write>) => void);

export function encodeValue(plan: Plan, value: unknown): Uint8Array {
  const out = new Pieces();
  write(out, plan, value, NO_KEY, null);
  return out.toBytes();
}

function write(out: Pieces, plan: Plan, value: unknown, key: number, scope: Scope | null): void {
  BY_KIND[plan.kindIndex]!(out, plan, value, key, scope);
}

/** Writes a field key and its value. Some kinds have their length between the two. */
function writeEntry(out: Pieces, plan: Plan, value: unknown, key: number, scope: Scope | null): void {
  if (!plan.prefixed) {
    write(out, plan, value, key, scope);
    return;
  }
  // The length is known only after the value is written, so room is reserved and filled in later.
  // `start` is taken after reserving, which keeps the prefix itself out of the length.
  const place = out.reserve(key);
  const start = out.size;
  write(out, plan, value, NO_KEY, scope);
  out.fill(place, out.size - start);
}

function writeInterface(out: Pieces, plan: Plan, value: Fields, key: number, scope: Scope | null): void {
  const place = out.reserve(key);
  const { record } = plan;
  const count =
    record.isPlain && !scope ? writePlain(out, record, value) : writeScoped(out, record, value, scope ?? newScope());
  out.fill(place, count);
}

/** A faster way for records in which no name can occur twice. Nearly all records are like that. */
function writePlain(out: Pieces, { fields, index }: RecordPlan, value: Fields): number {
  let count = 0;
  for (const field of fields) {
    const item = value[field.name];
    // Fields with a negative key are never encoded. Null is written only if the field takes it,
    // otherwise it is treated like a missing value.
    if (item === undefined || field.key < 0 || (item === null && !field.takesNull)) continue;
    writeEntry(out, field.plan, item, field.key, null);
    count++;
  }
  return index ? count + writeIndexed(out, index, value, null) : count;
}

/**
 * Writes the bases first, then the own fields, then the index entries. The order decides where a
 * name ends up: a field declared in both a base and the record goes into the block of the base.
 */
function writeScoped(out: Pieces, record: RecordPlan, value: Fields, scope: Scope): number {
  const { fields, bases, index } = record;
  const { written, allowed } = scope;
  if (bases.length > MAX_EXTENDS) {
    throw new Error(`Max support ${MAX_EXTENDS} extends, actual: ${bases.length}`);
  }
  let count = 0;
  const inner = { written, allowed, noIndex: scope.noIndex || record.declaresIndex };
  for (const base of bases) if (writeBase(out, base, value, inner)) count++;
  for (const { name, plan: type, key, takesNull } of fields) {
    if (allowed && !allowed.has(name)) continue;
    const item = value[name];
    const present = item !== undefined && (item !== null || takesNull);
    if (key >= 0 && present && !written.has(name)) {
      writeEntry(out, type, item, key, null);
      count++;
    }
    // A field with a negative key is marked although nothing was written, so that the index
    // signature does not write it as an ordinary entry. An absent field stays unmarked.
    if (key < 0 || present) written.add(name);
  }
  return scope.noIndex || !index ? count : count + writeIndexed(out, index, value, scope);
}

/** Writes the fields of a base type. Returns false, and writes nothing, if there are none. */
function writeBase(out: Pieces, { plan, key }: MemberPlan, value: Fields, scope: Scope): boolean {
  if (plan.kind !== 'Interface') {
    writeEntry(out, plan, value, key, scope);
    return true;
  }
  // The size is taken before the key is reserved, so that an empty base can be dropped together
  // with its key.
  const { size } = out;
  const place = out.reserve(key);
  const count = writeScoped(out, plan.record, value, scope);
  if (count > 0) out.fill(place, count);
  else out.drop(place, size);
  return count > 0;
}

/**
 * Each entry consists of the key of the index signature, the name as text and the value. Names are
 * marked as they are written, so a second index signature in the same scope does not repeat them.
 */
function writeIndexed(out: Pieces, index: IndexPlan, value: Fields, scope: Scope | null): number {
  let count = 0;
  for (const name of Object.keys(value)) {
    const item = value[name];
    if (item === undefined || (item === null && !index.takesNull)) continue;
    if (scope && (scope.written.has(name) || (scope.allowed && !scope.allowed.has(name)))) continue;
    scope?.written.add(name);
    out.key(index.key);
    out.text(NO_KEY, name);
    writeEntry(out, index.plan, item, NO_KEY, null);
    count++;
  }
  return count;
}

function writeUnion(out: Pieces, plan: Plan, value: unknown, key: number, scope: Scope | null): void {
  const { soleMember } = plan;
  if (soleMember && value !== null && value !== undefined) {
    out.varint(key, 1);
    writeEntry(out, soleMember.plan, value, soleMember.key, scope);
    return;
  }
  // If the Union does not allow null, it is passed on as undefined, so members are tested and
  // written with the form of "no value" that they may accept.
  const given = value === null && !plan.canBeNull ? undefined : value;
  const shared = scope ?? newScope();
  const place = out.reserve(key);
  let count = 0;
  for (const member of plan.members) {
    if (!satisfies(member.plan, given)) continue;
    writeEntry(out, member.plan, given, member.key, shared);
    count++;
    // An object may fit several members that each hold some of its fields, so all fitting ones are
    // written. For other values the first fit holds everything. Undefined does not stop the loop
    // either.
    if (typeof given !== 'object' && given !== undefined) break;
  }
  if (count === 0) throw new Error('Non member is satisfied for union type');
  out.fill(place, count);
}

function writeTuple(out: Pieces, plan: Plan, value: unknown[], key: number): void {
  const present = plan.elements.map(
    ({ plan: type }, i) => value[i] !== undefined && (value[i] !== null || type.canBeNull),
  );
  // Builds a mask with one bit per element. Two halves are needed because shifts work on 32 bits:
  // `[1, undefined, 3]` gives 5 and 0, while element 33 sets bit 1 of the second half.
  const half = (from: number) =>
    present.slice(from, from + 32).reduce((mask, isPresent, i) => (isPresent ? mask | (1 << i) : mask), 0);
  out.wide(key, half(0), half(32));
  plan.elements.forEach(({ plan: type }, i) => {
    if (present[i]) write(out, type, value[i], NO_KEY, null);
  });
}

/** Writes two blocks: first the fields that overwrite, then the remaining ones of the target. */
function writeOverwrite(out: Pieces, plan: Plan, value: Fields, key: number, scope: Scope | null): void {
  const { overwrite, target } = plan;
  if (overwrite.kind !== 'Interface') throw new Error(`Invalid interface type: ${overwrite.kind}`);
  const part: Fields = {};
  for (const [name, item] of Object.entries(value)) {
    // An index signature in the overwriting type claims only names that the target does not
    // declare, so declared fields of the target stay in the second block.
    const own = overwrite.record.names.has(name) || (overwrite.record.index && !target.record.names.has(name));
    if (own && item !== undefined) setOwn(part, name, item);
  }
  const shared = scope ?? newScope();
  write(out, overwrite, part, key, shared);
  // Marks every claimed name, including null values that the first block may have skipped.
  // Otherwise the target would write them with its own type. The second block has no key, since
  // the first one already carries it.
  for (const name of Object.keys(part)) shared.written.add(name);
  write(out, target, value, NO_KEY, shared);
}

function newScope(): Scope {
  return { written: new Set(), allowed: null, noIndex: false };
}
