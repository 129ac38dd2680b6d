/** Decodes values. The bytes come from outside, so every length and count in them is checked. */
import { FIRST_PROPERTY, KINDS, type Kind, LengthType, type Plan, type RecordPlan } from './plan';
import { readText } from './text';
import { TYPED_ARRAYS } from './validate';

const MAX_DEPTH = 100;
/**
 * How many elements that take no bytes, such as constants, the data may contain. The size of the data does not limit
 * them.
 */
const MAX_EMPTY_ELEMENTS = 4096;

type Fields = Record<string, unknown>;
type Read = (input: Input, plan: Plan) => unknown;

class Input {
  pos = 0;
  depth = 0;
  emptyElements = 0;
  /** The two halves of the last integer that `wide` has read. */
  low = 0;
  high = 0;
  private readonly view: DataView;

  constructor(readonly data: Uint8Array) {
    this.view = new DataView(data.buffer, data.byteOffset, data.length);
  }

  get left(): number {
    return this.data.length - this.pos;
  }

  varint(): number {
    const first = this.data[this.pos]!;
    if (first < 0x80) {
      this.pos++;
      return first;
    }
    this.wide();
    return this.high * 2 ** 32 + this.low;
  }

  wide(): void {
    let low = 0;
    let high = 0;
    for (let i = 0; i < 10; i++) {
      if (this.pos >= this.data.length) throw new Error('Read varint error: index out of range');
      const byte = this.data[this.pos++]!;
      const bits = byte & 0x7f;
      if (i < 4) low |= bits << (7 * i);
      else if (i > 4) high |= bits << (7 * i - 32);
      else {
        low |= bits << 28;
        high = bits >>> 4;
      }
      if (byte < 0x80) {
        this.low = low >>> 0;
        this.high = high >>> 0;
        return;
      }
    }
    throw new Error('invalid varint encoding');
  }

  zigzag(): number {
    const value = this.varint();
    if (value < 2 ** 31) return (value >>> 1) ^ -(value & 1);
    const half = (this.high >>> 1) * 2 ** 32 + (((this.high << 31) | (this.low >>> 1)) >>> 0);
    return this.low & 1 ? -half - 1 : half;
  }

  real(): number {
    const value = this.view.getFloat64(this.pos);
    this.pos += 8;
    return value;
  }

  boolean(): boolean {
    const byte = this.data[this.pos++];
    if (byte === 0xff) return true;
    if (byte === 0) return false;
    if (byte === undefined) throw new Error('Read boolean error: index out of range');
    throw new Error(`Invalid boolean encoding [${byte}] at pos ${this.pos - 1}`);
  }

  /** Moves the position on by `length` bytes, and returns the old position. */
  take(length: number): number {
    if (length > this.left) throw new Error('Read bytes error: index out of range');
    const from = this.pos;
    this.pos += length;
    return from;
  }

  text(): string {
    const length = this.varint();
    const from = this.take(length);
    return readText(this.data, from, this.pos);
  }

  bytes(): Uint8Array {
    const length = this.varint();
    const from = this.take(length);
    return this.data.subarray(from, this.pos);
  }

  /** Skips a value that the schema does not know. */
  skip(lengthType: LengthType): void {
    if (lengthType === LengthType.Fixed64) this.take(8);
    else if (lengthType === LengthType.Varint) this.wide();
    else if (lengthType === LengthType.Block) {
      this.enter();
      for (let count = this.varint(); count > 0; count--) this.skip(this.varint() % 4);
      this.depth--;
    } else this.take(this.varint());
  }

  enter(): void {
    if (++this.depth > MAX_DEPTH) throw new Error(`Values are nested deeper than ${MAX_DEPTH} levels`);
  }
}

const READERS: Record<Kind, Read> = {
  Double: (input) => input.real(),
  Int: (input) => input.zigzag(),
  Uint: (input) => input.varint(),
  Boolean: (input) => input.boolean(),
  String: (input) => input.text(),
  Any: readJson,
  Object: readJson,
  Literal: (_, plan) => plan.as<'Literal'>().literal,
  Enum: (input, plan) => {
    const id = input.varint();
    const member = plan.as<'Enum'>().members.find((one) => one.id === id);
    if (!member) throw new Error(`Invalid enum encoding: unexpected id ${id}`);
    return member.value;
  },
  Array: readArray,
  Tuple: readTuple,
  Buffer: readBuffer,
  Date: (input) => new Date(input.varint()),
  Custom: (input, plan) => {
    const { decode } = plan.as<'Custom'>();
    if (!decode) throw new Error('Missing decode method for CustomTypeSchema');
    return decode(input.bytes());
  },
  NonNullable: (input, plan) => read(input, plan.target),
  Interface: readInterface,
  Pick: (input, plan) => {
    const { keys } = plan.as<'Pick'>();
    return keep(read(input, plan.target) as Fields, (name) => keys.includes(name));
  },
  Partial: (input, plan) => read(input, plan.target),
  Omit: (input, plan) => {
    const { keys } = plan.as<'Omit'>();
    return keep(read(input, plan.target) as Fields, (name) => !keys.includes(name));
  },
  Overwrite: (input, plan) => {
    const over = read(input, plan.overwrite) as Fields;
    return merge(read(input, plan.target), over);
  },
  Union: readMembers,
  Intersection: readMembers,
};
const BY_KIND = KINDS.map((kind) => READERS[kind]);

export function decodeValue(plan: Plan, data: Uint8Array): unknown {
  return read(new Input(data), plan);
}

/** Sets a field whose name came from outside. With "__proto__", a plain assignment would change the prototype. */
export function setOwn(record: Fields, name: string, value: unknown): void {
  if (name !== '__proto__') record[name] = value;
  else Object.defineProperty(record, name, { value, writable: true, enumerable: true, configurable: true });
}

function read(input: Input, plan: Plan): unknown {
  return BY_KIND[plan.kindIndex]!(input, plan);
}

/** Reads the value after a field key. Some kinds have their length first, which is only needed to skip them. */
function readEntry(input: Input, plan: Plan): unknown {
  if (plan.prefixed) input.varint();
  return read(input, plan);
}

function readInterface(input: Input, plan: Plan): Fields {
  const value: Fields = {};
  const { fields, implied } = plan.record;
  input.enter();
  let next = 0;
  for (let count = input.varint(); count > 0; count--) {
    const key = input.varint();
    // Fields are usually sent in declared order, so look at the next one first.
    while (next < fields.length && fields[next]!.key < key) next++;
    const expected = fields[next];
    if (expected?.key === key) value[expected.name] = readEntry(input, expected.plan);
    else readOther(input, plan.record, value, key);
  }
  for (const { name, plan: type } of implied) {
    if (!Object.hasOwn(value, name)) value[name] = type.kind === 'Literal' ? type.as<'Literal'>().literal : null;
  }
  input.depth--;
  return value;
}

/** Reads an entry that is not the next field: an earlier field, a base, an undeclared name, or something unknown. */
function readOther(input: Input, { fields, bases, index }: RecordPlan, value: Fields, key: number): void {
  const id = Math.floor(key / 4);
  if (id >= FIRST_PROPERTY) {
    const field = fields.find((one) => one.id === id - FIRST_PROPERTY);
    if (field) value[field.name] = readEntry(input, field.plan);
    else input.skip(key % 4);
  } else if (id > 0) {
    const base = bases.find((one) => one.id === id - 1);
    if (base) merge(value, readEntry(input, base.plan));
    else input.skip(key % 4);
  } else {
    const name = input.text();
    if (index) setOwn(value, name, readEntry(input, index.plan));
    else input.skip(key % 4);
  }
}

function readMembers(input: Input, plan: Plan): unknown {
  let result: unknown;
  input.enter();
  for (let count = input.varint(); count > 0; count--) {
    const key = input.varint();
    const id = Math.floor(key / 4);
    const member = plan.members.find((one) => one.id === id);
    if (member) result = merge(result, readEntry(input, member.plan));
    else input.skip(key % 4);
  }
  input.depth--;
  return result === undefined && plan.missingIsNull ? null : result;
}

function readArray(input: Input, plan: Plan): unknown[] {
  const element = plan.target;
  const count = input.varint();
  const empty = element.unwrapped.kind === 'Literal';
  if (empty) input.emptyElements += count;
  if (empty ? input.emptyElements > MAX_EMPTY_ELEMENTS : count > input.left) {
    throw new Error(`A list of ${count} elements does not fit into the data`);
  }
  input.enter();
  const list: unknown[] = [];
  for (let i = 0; i < count; i++) list.push(read(input, element));
  input.depth--;
  return list;
}

function readTuple(input: Input, plan: Plan): unknown[] {
  const { elements } = plan;
  input.wide();
  const { low, high } = input;
  const length = high ? 64 - Math.clz32(high) : 32 - Math.clz32(low);
  if (length > elements.length) throw new Error(`A tuple of ${elements.length} elements has no element ${length - 1}`);
  input.enter();
  const list: unknown[] = [];
  for (let i = 0; i < length; i++) {
    const present = (i < 32 ? low >>> i : high >>> (i - 32)) & 1;
    const { plan: type, optional } = elements[i]!;
    list.push(present ? read(input, type) : type.missingIsNull && !optional ? null : undefined);
  }
  input.depth--;
  return list;
}

function readBuffer(input: Input, plan: Plan): ArrayBufferView {
  const bytes = input.bytes();
  const { arrayType } = plan.as<'Buffer'>();
  if (!arrayType || arrayType === 'Uint8Array') return bytes;
  const View = TYPED_ARRAYS[arrayType];
  if (!View) throw new Error(`Unsupported arrayType: ${arrayType}`);
  // A typed array must start at a multiple of its element size, otherwise the bytes have to be copied.
  const aligned = bytes.byteOffset % View.BYTES_PER_ELEMENT === 0 ? bytes : bytes.slice();
  return new View(aligned.buffer as ArrayBuffer, aligned.byteOffset, aligned.length / View.BYTES_PER_ELEMENT);
}

function readJson(input: Input): unknown {
  const text = input.text();
  return text === 'undefined' ? undefined : JSON.parse(text);
}

/**
 * Combines two parts of one value. Fields and elements of the newer part replace the older ones, except for nulls: each
 * field is sent in only one of the parts, and the reader fills in null in the others.
 */
function merge(old: unknown, value: unknown): unknown {
  const alike = isPlainObject(old) && isPlainObject(value) && Array.isArray(old) === Array.isArray(value);
  if (!alike) return value;
  for (const name of Object.keys(value)) {
    if (value[name] !== null || !Object.hasOwn(old, name)) setOwn(old, name, value[name]);
  }
  return old;
}

function isPlainObject(value: unknown): value is Fields {
  if (typeof value !== 'object' || value === null) return false;
  return Array.isArray(value) || Object.getPrototypeOf(value) === Object.prototype;
}

function keep(record: Fields, isKept: (name: string) => boolean): Fields {
  for (const name of Object.keys(record)) if (!isKept(name)) delete record[name];
  return record;
}
