/** Checks whether values fit their type: before encoding, after decoding, and to choose the right member of a Union. */
import { KINDS, type Kind, type Plan, type RecordPlan } from './plan';

/** Why a value does not fit its type. The message is only built when it is needed. */
export class Failure {
  /** Field names and element indexes that lead to the wrong value, innermost first. */
  readonly path: string[] = [];

  /**
   * The reason is a closure because checks often produce failures that are thrown away, as when a
   * later member of a Union fits. Its text reflects the value at the time the message is read.
   */
  constructor(
    readonly reason: () => string,
    /** The kinds that would fit. Only set if the value has a wrong kind or is not the expected constant. */
    readonly expected: readonly string[] = [],
    /** The expected constant, as text for messages. */
    readonly literal?: string,
  ) {}

  /**
   * Each enclosing check calls this while the failure travels outwards, which is why the innermost
   * name comes first. It changes the failure itself and returns it, so calls can be chained.
   */
  within(name: string): this {
    this.path.push(name);
    return this;
  }

  /**
   * A path of `['id', '2', 'items']` is shown as `items.2.id`. The path is copied first because
   * `reverse` works in place and the message may be read more than once.
   */
  get message(): string {
    const reason = this.reason();
    return this.path.length ? `Property \`${[...this.path].reverse().join('.')}\`: ${reason}` : reason;
  }
}

type Fields = Record<string, unknown>;
/**
 * `strict`: fields that the type does not have are errors. `siblings`: the records of a Union or Intersection, of which
 * the type is a member; their fields are no errors.
 */
type Check = (plan: Plan, value: unknown, strict: boolean, siblings: readonly RecordPlan[] | null) => Failure | null;

const VIEWS = [Int8Array, Uint8Array, Int16Array, Uint16Array, Int32Array, Uint32Array, Float32Array, Float64Array];
/** The typed arrays that the type Buffer can contain, by name. */
export const TYPED_ARRAYS: Record<string, (typeof VIEWS)[number] | undefined> = Object.fromEntries(
  VIEWS.map((View) => [View.name, View]),
);
/**
 * Accepts `0`, `12` and `-3`, but not `007`, `-0`, `1.5` or `1e3`, so each number has just one
 * accepted spelling.
 */
const WHOLE_NUMBER = /^(0|-?[1-9]\d*)$/;

/**
 * Checks the kind, then numeric keys, declared fields, excess names and finally the index
 * signature. Later steps rely on the value being a non-array object.
 */
const checkRecord: Check = (plan, value, strict, siblings) => {
  if (!isRecord(value)) return wrongKind('Object', value);
  const { flatFields, names, index } = plan.record;
  if (index?.numeric) {
    const wrong = Object.keys(value).find((name) => !WHOLE_NUMBER.test(name));
    if (wrong !== undefined) {
      return new Failure(() => `\`${wrong}\` is not a valid key, the key here should be a \`number\`.`);
    }
  }
  // Counts the declared fields that exist as keys, including those set to null. For `{a: 1, b:
  // undefined}` it ends at 1 while there are two keys, so the names are searched, and `b` passes
  // if it is declared.
  let present = 0;
  let failure: Failure | null = null;
  for (const field of flatFields) {
    const item = value[field.name];
    if (item === undefined || item === null) {
      if (item === null) present++;
      if (field.needsValue) failure = missing(field.name);
    } else {
      present++;
      failure = check(field.plan, item, strict, null)?.within(field.name) ?? null;
    }
    if (failure) break;
  }
  // The names only need checking if the value has more of them than the fields that were found.
  if (strict && !index && (failure || Object.keys(value).length !== present)) {
    // This also runs after a field has failed, because the loop stopped early and the count is
    // incomplete. An excess name takes precedence: `{nmae: 'x'}` for a required `name` reports
    // `nmae`, not the missing field.
    const excess = Object.keys(value).find(
      (name) => !names.has(name) && !siblings?.some((record) => allows(record, name)),
    );
    if (excess !== undefined) return new Failure(() => `Excess property \`${excess}\` should not exists.`);
  }
  return failure ?? (index && checkIndexed(index.plan, value, strict));
};

/**
 * A missing value is accepted at once if the Union allows either null or undefined. Otherwise it
 * goes through the members, even if there is a sole member, because one of them may accept it.
 */
const checkUnion: Check = (plan, value, strict, siblings) => {
  const { soleMember } = plan;
  if (value === null || value === undefined) {
    if (plan.canBeNull || plan.canBeMissing) return null;
  } else if (soleMember) return check(soleMember.plan, value, strict, siblings);
  // Members tolerate each other's fields, so `{a: 1, b: 2}` passes a strict check against `{a} |
  // {b}`. Records handed in by an enclosing type take precedence over the Union's own.
  const records = siblings ?? plan.memberRecords;
  const failures: Failure[] = [];
  for (const member of plan.members) {
    const failure = check(member.plan, value, strict, records);
    if (!failure) return null;
    failures.push(failure);
  }
  return unionFailure(failures, value);
};

const CHECKS: Record<Kind, Check> = {
  Double: (_, value) => (typeof value === 'number' ? null : wrongKind('number', value)),
  // The upper limits are exclusive: 2 ** 63 itself is a valid double but no longer fits a signed
  // 64-bit integer, while -(2 ** 63) does.
  Int: (_, value) => checkWhole(value, 'int', -(2 ** 63), 2 ** 63),
  Uint: (_, value) => checkWhole(value, 'uint', 0, 2 ** 64),
  Boolean: (_, value) => (typeof value === 'boolean' ? null : wrongKind('boolean', value)),
  String: (_, value) => (typeof value === 'string' ? null : wrongKind('string', value)),
  Any: () => null,
  Object: (_, value) => (typeof value === 'object' && value !== null ? null : wrongKind('Object', value)),
  // Null and undefined count as the same constant. The constant is turned into text at once, since
  // `unionFailure` needs it as a property and not only inside the message.
  Literal: (plan, value) => {
    const { literal } = plan.as<'Literal'>();
    if (value === literal || ((value ?? null) === null && (literal ?? null) === null)) return null;
    const shown = show(literal);
    return new Failure(
      () => `Expected to equals \`${shown}\`, actually \`${show(value)}\``,
      [kindWord(literal)],
      shown,
    );
  },
  Enum: (plan, value) => {
    if (typeof value !== 'string' && typeof value !== 'number') return wrongKind('string | number', value);
    if (plan.as<'Enum'>().members.some((member) => member.value === value)) return null;
    return new Failure(() => `\`${value}\` is not a valid enum member.`);
  },
  // Stops at the first wrong element. Elements start without siblings, because the fields of an
  // enclosing Union or Intersection say nothing about nested values.
  Array: (plan, value, strict) => {
    if (!Array.isArray(value)) return wrongKind('Array', value);
    const element = plan.target;
    for (let i = 0; i < value.length; i++) {
      const failure = check(element, value[i], strict, null);
      if (failure) return failure.within(String(i));
    }
    return null;
  },
  // A short array is treated as if its missing elements were undefined, so it fails only if one of
  // them needs a value. Surplus elements fail only in strict mode.
  Tuple: (plan, value, strict) => {
    if (!Array.isArray(value)) return wrongKind('Array', value);
    const { elements } = plan;
    if (strict && value.length > elements.length) {
      return new Failure(() => `Value has ${value.length} elements but schema allows only ${elements.length}.`);
    }
    for (const [i, element] of elements.entries()) {
      if ((value[i] ?? null) === null) {
        if (element.needsValue) return missing(element.name);
      } else {
        const failure = check(element.plan, value[i], strict, null);
        if (failure) return failure.within(element.name);
      }
    }
    return null;
  },
  // An unknown array name is an error in the type and not in the value, so it throws instead of
  // returning a Failure.
  Buffer: (plan, value) => {
    const { arrayType = 'Uint8Array' } = plan.as<'Buffer'>();
    const View = TYPED_ARRAYS[arrayType];
    if (!View) throw new Error(`Error TypedArray type: ${arrayType}`);
    return value instanceof View ? null : wrongKind(arrayType, value);
  },
  // An invalid Date is still an instance of Date, but its time is NaN, which cannot be encoded as
  // a whole number.
  Date: (_, value) => (value instanceof Date && !Number.isNaN(value.getTime()) ? null : wrongKind('Date', value)),
  Custom: (plan, value) => {
    const message = plan.as<'Custom'>().validate(value);
    return message === null ? null : new Failure(() => message);
  },
  // Null must be rejected before the target is asked, since the target may itself accept it. A
  // target of kind Any is exempt and takes null too.
  NonNullable: (plan, value, strict, siblings) => {
    if ((value ?? null) === null && plan.target.kind !== 'Any') return wrongKind('NonNullable', value);
    return check(plan.target, value, strict, siblings);
  },
  Interface: checkRecord,
  Pick: checkRecord,
  Partial: checkRecord,
  Omit: checkRecord,
  Overwrite: checkRecord,
  Union: checkUnion,
  // The value must pass every member. Each one sees the records of all, otherwise a strict check
  // of `{a} & {b}` would call `b` excess in the first member.
  Intersection: (plan, value, strict, siblings) => {
    const records = siblings ?? plan.memberRecords;
    for (const member of plan.members) {
      const failure = check(member.plan, value, strict, records);
      if (failure) return failure;
    }
    return null;
  },
};
/**
 * `kindIndex` of a plan is used as a position in this list, so it must agree with the order of
 * `KINDS`.
 */
const BY_KIND = KINDS.map((kind) => CHECKS[kind]);

/** Returns null if the value fits its type. */
export function validate(plan: Plan, value: unknown, strict: boolean): Failure | null {
  return check(plan, value, strict, null);
}

/**
 * Used by the writer to select Union members. It is not strict, so extra fields do not rule a
 * member out and several members may fit one object.
 */
export function satisfies(plan: Plan, value: unknown): boolean {
  return check(plan, value, false, null) === null;
}

function check(plan: Plan, value: unknown, strict: boolean, siblings: readonly RecordPlan[] | null): Failure | null {
  return BY_KIND[plan.kindIndex]!(plan, value, strict, siblings);
}

/**
 * Goes over all own keys, declared fields included, so the value of a declared field must fit the
 * type of the index signature as well.
 */
function checkIndexed(type: Plan, value: Fields, strict: boolean): Failure | null {
  for (const name of Object.keys(value)) {
    const item = value[name];
    // Entries without a value are not encoded, so they need no check.
    if (item === undefined || item === null) continue;
    const failure = check(type, item, strict, null);
    if (failure) return failure.within(name);
  }
  return null;
}

/**
 * `from` is inclusive and `below` exclusive. NaN, the infinities and fractions are numbers, so
 * they fail as invalid integers and not as a wrong kind.
 */
function checkWhole(value: unknown, scalarType: string, from: number, below: number): Failure | null {
  if (typeof value !== 'number') return wrongKind('number', value);
  if (Number.isInteger(value) && value >= from && value < below) return null;
  return new Failure(() => `\`${value}\` is not a valid \`${scalarType}\`.`);
}

/**
 * A plain index signature allows every name, a numeric one only whole numbers in their normal
 * spelling.
 */
function allows({ names, index }: RecordPlan, name: string): boolean {
  return names.has(name) || (index !== null && (!index.numeric || WHOLE_NUMBER.test(name)));
}

function missing(name: string): Failure {
  return new Failure(() => `Missing required property \`${name}\`.`);
}

function wrongKind(expected: string, value: unknown): Failure {
  return new Failure(() => wrongKindMessage(expected, value), [expected]);
}

export function wrongKindMessage(expected: string, value: unknown): string {
  return `Expected type to be \`${expected}\`, actually \`${kindWord(value)}\`.`;
}

/** Chooses the most helpful message if no member of a Union fits. */
function unionFailure(failures: readonly Failure[], value: unknown): Failure {
  const first = failures[0];
  const messages = failures.map(({ message }) => message);
  if (first && messages.every((message) => message === messages[0])) return first;
  // Sets aside members that failed on a constant, which is often the field that tells records
  // apart. For `{type: 'b', n: 'x'}` against `{type: 'a'} | {type: 'b', n: number}` only the
  // failure of `n` remains, and it is returned.
  const telling = failures.filter(({ literal }) => literal === undefined);
  if (telling.length === 1) return telling[0]!;
  if (failures.every(({ path, expected }) => path.length === 0 && expected.length > 0)) {
    const kinds = [...new Set(failures.flatMap(({ expected }) => expected))];
    // An Enum expects `string | number` as one entry, so entries are split before comparing. The
    // text 'x' against `number | boolean` ends here with both kinds named.
    if (!kinds.flatMap((kind) => kind.split(' | ')).includes(kindWord(value))) {
      return new Failure(() => wrongKindMessage(kinds.join(' | '), value), kinds);
    }
    // The kind is right but the value is not: 'c' against the constants 'a' and 'b' gives `'c'` is
    // not matched to `'a' | 'b'`.
    if (typeof value !== 'object') {
      const listed = failures.map(({ literal, expected }) => literal ?? expected.join(' | '));
      return new Failure(() => `\`${show(value)}\` is not matched to \`${listed.join(' | ')}\``);
    }
  }
  return new Failure(
    () => `No union member matched, detail:${messages.map((message, i) => `\n  <${i}> ${message}`).join('')}`,
  );
}

/**
 * Only null, primitives, functions and arrays are turned away. A Date or a typed array passes and
 * is then judged by its fields.
 */
function isRecord(value: unknown): value is Fields {
  return typeof value === 'object' && value !== null && !Array.isArray(value);
}

function kindWord(value: unknown): string {
  if (value === null) return 'null';
  if (typeof value !== 'object') return typeof value;
  if (Array.isArray(value)) return 'Array';
  if (value instanceof Date) return 'Date';
  return ArrayBuffer.isView(value) ? value.constructor.name : 'Object';
}

/**
 * `JSON.stringify` returns undefined for undefined and for functions, so `String` is needed to get
 * text in every case.
 */
function show(value: unknown): string {
  return typeof value === 'string' ? `'${value}'` : String(JSON.stringify(value));
}
