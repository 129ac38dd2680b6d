/*
 * Pins the binary format of the codec byte by byte, together with the messages of its refusals.
 * Schema nodes come from the schema helpers or are written by hand, and `encoded` and `decoded`
 * reduce a result to one comparable value, so a table row can state either hex digits or an error
 * text. The first group runs rows in both directions, the second covers what is refused, and the
 * last feeds bytes made to mislead or exhaust the reader. A change to expected digits means that
 * data written earlier may no longer be readable.
 */
import { describe, expect, it } from 'vitest';
import { Codec } from '../../src/protocols/codec';
import {
  any,
  bool,
  enumOf,
  f,
  int,
  interfaceOf,
  list,
  mapByNumber,
  mapByText,
  num,
  opt,
  orNull,
  record,
  type TypeNode,
  text,
  uint,
} from '../../src/protocols/schema';
import { hex, unhex } from './hex';

/**
 * A record that holds a list of itself, so the schema sets no limit to the depth; the nesting test
 * relies on this.
 */
const codec = new Codec({
  Tree: {
    type: 'Interface',
    properties: [{ id: 0, name: 'kids', type: list({ node: { type: 'Reference', target: 'Tree' } }).node }],
  },
});

function encoded(value: unknown, node: TypeNode): string {
  const result = codec.encode(value, node);
  return result.isSucc ? hex(result.bytes) : result.errMsg;
}

/**
 * The phase tells two failures apart: `decode` means that the bytes could not be read, `validate`
 * that they were read but the value breaks the schema.
 */
function decoded(digits: string, node: TypeNode): unknown {
  const result = codec.decode(unhex(digits), node);
  return result.isSucc ? result.value : `${result.phase}: ${result.errMsg}`;
}

const literal = (value?: string | number | null): TypeNode =>
  value === undefined ? { type: 'Literal' } : { type: 'Literal', literal: value };
/**
 * The position of a member becomes its id, and the id is written to the bytes, so swapping two
 * members changes the encoding.
 */
const union = (...types: TypeNode[]): TypeNode => ({ type: 'Union', members: types.map((type, id) => ({ id, type })) });
const extending = (bases: TypeNode[], node: TypeNode): TypeNode =>
  ({ ...node, extends: bases.map((type, id) => ({ id, type })) }) as TypeNode;

const withX = interfaceOf([f('x', num)]);
const withY = interfaceOf([f('y', text)]);
const both = interfaceOf([f('x', num), opt('y', text)]);
/**
 * The base has id 0 and is written as a block with key (0 + 1) * 4 + 3 = 07, ahead of the own
 * fields, whose keys start at 28.
 */
const derived = extending([withX], withY);
/**
 * Elements from index 1 on may be missing. A bit mask in front says which are present: with the
 * first and third set it is 1 + 4 = 05.
 */
const tuple: TypeNode = { type: 'Tuple', elementTypes: [uint.node, uint.node, text.node], optionalStartIndex: 1 };
/**
 * The id is what travels, not the position or the value, so 'Exp' is written as 03 although it is
 * the second member.
 */
const kind = enumOf([
  { id: 0, value: 'Draw' },
  { id: 3, value: 'Exp' },
]);
const taskAward = record(f('taskType', num), f('taskId', num), f('finishValue', num));

describe('byte encoding', () => {
  // A record starts with its number of fields, and each field with a key. Unsigned integers go in
  // groups of seven bits, lowest first: 300 is 2 * 128 + 44, so AC 02. Signed ones are folded
  // first, -1 to 1 and 1 to 2, which keeps small negatives short. In a union of records a field is
  // written only by the first member that has it: for `{ x: 1, y: 'a' }` the second member adds
  // just `y`. A lone surrogate keeps its three bytes, so that the text comes back unchanged.
  it.each<[string, unknown, TypeNode, string]>([
    ['no field set', {}, record(opt('a', num)).node, '00'],
    ['uint 0', 0, uint.node, '00'],
    ['uint 127', 127, uint.node, '7F'],
    ['uint 128', 128, uint.node, '80 01'],
    ['uint 300', 300, uint.node, 'AC 02'],
    ['uint 16384', 16384, uint.node, '80 80 01'],
    ['uint 2^32', 2 ** 32, uint.node, '80 80 80 80 10'],
    ['largest exact uint', 9007199254740991, uint.node, 'FF FF FF FF FF FF FF 0F'],
    ['int 0', 0, int.node, '00'],
    ['int -1', -1, int.node, '01'],
    ['int 1', 1, int.node, '02'],
    ['int -2', -2, int.node, '03'],
    ['int 2', 2, int.node, '04'],
    ['int 2^31', 2 ** 31, int.node, '80 80 80 80 10'],
    ['lowest exact int', -9007199254740991, int.node, 'FD FF FF FF FF FF FF 1F'],
    ['real', 1.5, num.node, '3F F8 00 00 00 00 00 00'],
    ['large real', 1e300, num.node, '7E 37 E4 3C 88 00 75 9C'],
    ['true', true, bool.node, 'FF'],
    ['false', false, bool.node, '00'],
    ['text', '守a😀', text.node, '08 E5 AE 88 61 F0 9F 98 80'],
    ['half an emoji', 'a\ud83d', text.node, '04 61 ED A0 BD'],
    ['missing as Any', undefined, any().node, '09 75 6E 64 65 66 69 6E 65 64'],
    ['enum', 'Exp', kind.node, '03'],
    ['base and own field', { x: 1, y: 'a' }, derived, '02 07 01 2A 3F F0 00 00 00 00 00 00 28 01 61'],
    ['list field', { a: [1, 2] }, record(f('a', list(uint))).node, '01 28 03 02 01 02'],
    [
      'map field',
      { m: { 1: 2 } },
      record(f('m', mapByNumber(num), 3)).node,
      '01 37 01 02 01 31 40 00 00 00 00 00 00 00',
    ],
    ['null field', { r: null }, record(f('r', orNull(taskAward), 1)).node, '01 2F 01 04'],
    ['tuple with a hole', [5, undefined, 'a'], tuple, '05 05 01 61'],
    [
      'numbers of a record',
      { taskType: 1, taskId: 1, finishValue: 5 },
      taskAward.node,
      '03 2A 3F F0 00 00 00 00 00 00 2E 3F F0 00 00 00 00 00 00 32 40 14 00 00 00 00 00 00',
    ],
    ['date', new Date(300), { type: 'Date' }, 'AC 02'],
    ['bytes', unhex('01 02'), { type: 'Buffer' }, '02 01 02'],
    ['picked fields', { x: 1 }, { type: 'Pick', target: both, keys: ['x'] }, '01 2A 3F F0 00 00 00 00 00 00'],
    ['all but some fields', { y: 'a' }, { type: 'Omit', target: both, keys: ['x'] }, '01 2C 01 61'],
    [
      'overwritten field',
      { list: { x: 'b', y: 'a' } },
      record(f('list', { node: { type: 'Overwrite', target: both, overwrite: interfaceOf([f('x', text)]) } })).node,
      '01 28 08 01 28 01 62 01 2C 01 61',
    ],
    ['union of records', { x: 1, y: 'a' }, union(withX, both), '02 03 01 2A 3F F0 00 00 00 00 00 00 07 01 2C 01 61'],
    [
      'union of records that share a nullable field',
      { name: 'b', x: 1, y: 'a' },
      union(interfaceOf([f('name', orNull(text)), f('x', num)]), interfaceOf([f('name', orNull(text)), f('y', text)])),
      '02 03 02 2B 01 00 01 62 2E 3F F0 00 00 00 00 00 00 07 01 2C 01 61',
    ],
    ['union with a NonNullable', { y: 'a' }, union({ type: 'NonNullable', target: withX }, withY), '01 07 01 28 01 61'],
    ['field name as a value', 'y', { type: 'Keyof', target: both }, '01 04'],
  ])('%s', (_, value, node, digits) => {
    expect(encoded(value, node)).toBe(digits);
    // The same row is read back, so a mistake made alike in writing and reading still shows in the
    // digits above.
    expect(decoded(digits, node)).toEqual(value);
  });

  it('gives field keys by property id and length type', () => {
    // The first byte is the number of fields, so the second is the key. It is (id + 10) * 4 plus
    // the length type: id 2 with an eight-byte number gives 12 * 4 + 2 = 50, hex 32.
    const key = (type: TypeNode, value: unknown, id: number) =>
      encoded({ a: value }, record(f('a', { node: type }, id)).node).split(' ')[1];
    // One type for each length type, in the order 0 to 3: length in front, varint, eight bytes,
    // nested block.
    const rows = [
      [text.node, ''],
      [uint.node, 0],
      [num.node, 0],
      [taskAward.node, { taskType: 1, taskId: 1, finishValue: 1 }],
    ] as const;
    expect(rows.map(([type, value]) => [0, 1, 2, 3].map((id) => key(type, value, id)).join(' '))).toEqual([
      '28 2C 30 34',
      '29 2D 31 35',
      '2A 2E 32 36',
      '2B 2F 33 37',
    ]);
  });

  it('reads fields in any order and steps over those it does not know', () => {
    // Four fields with id 12, one for each length type. The low two bits of the key are enough to
    // step over them, as with 5A, which is followed by eight bytes. Together with `x` and `y` they
    // make the count 06.
    const unknown = '58 01 61 59 80 01 5A 00 00 00 00 00 00 00 00 5B 01 59 05';
    expect(decoded(`06 2C 01 61 ${unknown} 2A 3F F0 00 00 00 00 00 00`, both)).toEqual({ x: 1, y: 'a' });
  });

  it('fills in what travels without bytes', () => {
    const node = record(f('tag', { node: literal('T') }), f('role', orNull(taskAward)), opt('n', num)).node;
    // Only `role` takes up bytes: the literal is known from the schema, and null in an optional
    // field counts as absent.
    expect(encoded({ tag: 'T', role: null, n: null }, node)).toBe('01 2F 01 04');
    // With no fields at all, the literal is filled in and the nullable field becomes null, while
    // the optional one stays away.
    expect(decoded('00', node)).toEqual({ tag: 'T', role: null });
  });

  it('keeps digits of object ids, in lower case', () => {
    // This path works although the table given to the codec does not list it. The 24 digits become
    // 12 bytes after a length of 0C, so upper case cannot survive.
    const written = codec.encode('0123456789ABCDEF01234567', '?bson/ObjectId');
    expect(written.isSucc && hex(written.bytes)).toBe('0C 01 23 45 67 89 AB CD EF 01 23 45 67');
    expect(written.isSucc && codec.decode(written.bytes, '?bson/ObjectId')).toMatchObject({
      value: '0123456789abcdef01234567',
    });
  });
});

describe('refusals', () => {
  const numbers = union(literal(1), literal(2));
  // Bases take the ids 1 to 9 in the keys and own fields begin at 10, which leaves no room for a
  // tenth base. The value in the row fits every base, so the number of bases is the only reason to
  // refuse.
  const tenBases = extending(Array(10).fill(withX), withY);

  // Nested paths are joined by dots with list positions from 0, so `l.1` is the second element.
  // Null in a required field is reported as missing, not as a wrong type.
  it.each<[string, unknown, TypeNode, string]>([
    ['negative uint', { n: -1 }, record(f('n', uint)).node, 'Property `n`: `-1` is not a valid `uint`.'],
    ['broken int', { n: 1.5 }, record(f('n', int)).node, 'Property `n`: `1.5` is not a valid `int`.'],
    ['null for a number', { n: null }, record(f('n', num)).node, 'Missing required property `n`.'],
    [
      'lack inside a list',
      { l: [{ x: 1 }, {}] },
      record(f('l', list({ node: withX }))).node,
      'Property `l.1`: Missing required property `x`.',
    ],
    [
      'union, wrong kind',
      true,
      union(text.node, num.node),
      'Expected type to be `string | number`, actually `boolean`.',
    ],
    ['union, no such literal', 3, numbers, '`3` is not matched to `1 | 2`'],
    ['union with null', 5, union(text.node, literal(null)), 'Expected type to be `string`, actually `number`.'],
    [
      'union of records',
      { z: 1 },
      union(withX, withY),
      'No union member matched, detail:\n  <0> Missing required property `x`.\n  <1> Missing required property `y`.',
    ],
    ['key "01"', { '01': 1 }, mapByNumber(num).node, '`01` is not a valid key, the key here should be a `number`.'],
    ['no enum member', 'Gold', kind.node, '`Gold` is not a valid enum member.'],
    ['ten bases', { x: 1, y: 'a' }, tenBases, 'Max support 9 extends, actual: 10'],
    ['unknown reference', 1, { type: 'Reference', target: 'Nothing' }, 'Cannot find reference target: Nothing'],
  ])('does not write: %s', (_, value, node, message) => {
    expect(encoded(value, node)).toBe(message);
  });

  // The digits FF FF 03 announce 127 + 127 * 128 + 3 * 16384 = 65535 bytes of text, of which one
  // follows. A boolean is only 00 or FF, so 01 is refused and not taken for true.
  it.each<[string, string, TypeNode, string]>([
    ['a boolean 01', '01 29 01', record(f('b', bool)).node, 'decode: Invalid boolean encoding [1] at pos 2'],
    ['an unknown enum id', '07', kind.node, 'decode: Invalid enum encoding: unexpected id 7'],
    ['an endless varint', 'FF '.repeat(11), uint.node, 'decode: invalid varint encoding'],
    ['the end of the data', '80', uint.node, 'decode: Read varint error: index out of range'],
    ['a text longer than the data', 'FF FF 03 61', text.node, 'decode: Read bytes error: index out of range'],
    ['a required field left out', '00', withX, 'validate: Missing required property `x`.'],
  ])('does not read: %s', (_, digits, node, message) => {
    expect(decoded(digits, node)).toBe(message);
  });

  it('takes undeclared fields on writing, drops them, and refuses them in a value read', () => {
    const extra = { x: 1, more: 2 };
    expect(encoded(extra, withX)).toBe('01 2A 3F F0 00 00 00 00 00 00');
    expect(codec.validate(extra, withX, true)).toBe('Excess property `more` should not exists.');
    // A property is excess only if no member of the union declares it: each member alone lacks one
    // of these two.
    expect(codec.validate({ x: 1, y: 'a' }, union(withX, withY), true)).toBeNull();
  });

  it('names a path that the table lacks', () => {
    // The message contains a full-width colon; an ordinary one typed here would not match.
    expect(codec.encode({}, 'no/Such')).toEqual({ isSucc: false, errMsg: 'Cannot find schema： no/Such' });
  });
});

describe('hostile bytes', () => {
  it('stores a field called "__proto__" as a field', () => {
    // `JSON.parse` makes "__proto__" an own property, whereas an object literal would set the
    // prototype and leave nothing to write.
    const written = codec.encode(JSON.parse('{"__proto__": {"isAdmin": true}}'), mapByText(any()).node);
    const read = written.isSucc ? codec.decode<Record<string, unknown>>(written.bytes, mapByText(any()).node) : null;
    if (!read?.isSucc) throw new Error('not read');
    expect(Object.keys(read.value)).toEqual(['__proto__']);
    // Had the reader assigned the name in the plain way, `isAdmin` would now be found through the
    // prototype.
    expect(read.value.isAdmin).toBeUndefined();
    // The reader merges the members of a Union into one record, which must be safe too.
    const merged = codec.decode<Record<string, unknown>>(
      unhex('02 03 00 07 01 00 09 5F 5F 70 72 6F 74 6F 5F 5F 0A 7B 22 61 22 3A 74 72 75 65 7D'),
      union(interfaceOf([]), mapByText(any()).node),
    );
    // A failed read would give `false` here, not `undefined`, so this also demands that the bytes
    // are readable.
    expect(merged.isSucc && merged.value.a).toBeUndefined();
  });

  it('believes no count that the data cannot hold', () => {
    const many = 'FF FF FF FF FF FF FF 0F';
    // The count is 2^53 - 1. Numbers and records run out of data soon, but literals take no bytes,
    // so the end of the data alone would not stop that loop.
    for (const { node } of [num, taskAward, { node: literal(1) }]) {
      expect(decoded(many, list({ node }).node)).toMatch(/^decode: /);
    }
    // Three literals without any further bytes are still valid, so a count is not refused merely
    // for exceeding the bytes left.
    expect(decoded('03', list({ node: literal(1) }).node)).toEqual([1, 1, 1]);
  });

  it('gives up on endless nesting, in known fields and in unknown ones', () => {
    // Each repetition opens one more level. In `Tree` the reader follows a known field; below, key
    // 5B is a nested block with id 12, which `withX` lacks, so the skipping code has to go down as
    // well. Both need a limit, or 50,000 levels could exhaust the call stack.
    const tree = codec.decode(unhex('01 28 03 01 '.repeat(50_000)), 'Tree');
    const skipped = codec.decode(unhex('01 5B '.repeat(50_000)), withX);
    for (const result of [tree, skipped])
      expect(result).toMatchObject({ phase: 'decode', errMsg: expect.stringContaining('nested') });
  });
});
