/*
 * Sends values of every type in the table through the codec and back, and compares a few encodings
 * with fixed bytes. `samplesOf` makes the values from the type nodes, and `sorted` puts both sides
 * into one order before they are compared. The round trip proves only that writing and reading
 * agree with each other. An error made in both would pass it, so the fixed bytes tie the format to
 * what the servers read.
 */
import { expect, it } from 'vitest';
import { wholeProto } from '../../src/protocols/admin';
import { Codec } from '../../src/protocols/codec';
import { StrategyVoteData, TaskAwardData, WarOrderOpenData } from '../../src/protocols/records';
import type { TypeNode } from '../../src/protocols/schema';

const codec = new Codec(wholeProto.types);

/** Values of a type that together use all of its fields and members. */
function samplesOf(node: TypeNode): unknown[] {
  // Follows nested types to their ends and keeps no record of those visited, so a type must not
  // contain itself.
  switch (node.type) {
    case 'Number':
      return [7];
    case 'String':
      // The last character takes several bytes in UTF-8, so a length counted in characters instead
      // of bytes would show.
      return ['0x1100000a 卡'];
    case 'Boolean':
      return [true, false];
    case 'Any':
      return [{ name: 'a', list: [1, null] }];
    case 'Literal':
      return [node.literal];
    case 'Enum':
      return node.members.map((member) => member.value);
    case 'Array':
      // One list with all samples of the element and an empty one: a list of booleans gives [true,
      // false] and [].
      return [samplesOf(node.elementType), []];
    case 'Union':
      return node.members.flatMap((member) => samplesOf(member.type));
    case 'Intersection': {
      const parts = node.members.map((member) => samplesOf(member.type) as object[]);
      const count = Math.max(...parts.map((part) => part.length));
      // Shorter parts start again from their beginning: with three and two samples, the merged
      // pairs are 0 and 0, 1 and 1, 2 and 0.
      return Array.from({ length: count }, (_, i) => Object.assign({}, ...parts.map((part) => part[i % part.length])));
    }
    case 'Interface': {
      const index = node.indexSignature;
      if (index) return [{ [index.keyType === 'Number' ? 12 : 'a-1']: samplesOf(index.type)[0] }, {}];
      const fields = (node.properties ?? []).map((field) => [field, samplesOf(field.type)] as const);
      // The 1 gives a record without fields one sample, the empty record.
      const count = Math.max(1, ...fields.map(([, values]) => values.length));
      const full = Array.from({ length: count }, (_, i) =>
        Object.fromEntries(fields.map(([field, values]) => [field.name, values[i % values.length]])),
      );
      // If any field is optional, one more sample leaves all such fields out, so that their
      // absence is tested as well.
      const required = fields.filter(([field]) => !field.optional);
      const bare = Object.fromEntries(required.map(([field, values]) => [field.name, values[0]]));
      return required.length < fields.length ? [...full, bare] : full;
    }
    default:
      // A new kind of type has to get samples here before the round trip can pass, rather than
      // being skipped.
      throw new Error(`no sample for ${node.type}`);
  }
}

it('carries every body there and back unchanged', () => {
  const broken = Object.entries(wholeProto.types).flatMap(([path, node]) =>
    samplesOf(node).flatMap((value) => {
      const sent = codec.encode(value, path);
      if (!sent.isSucc) return [`${path}: ${sent.errMsg}`];
      const read = codec.decode(sent.bytes, path);
      if (!read.isSucc) return [`${path}: ${read.errMsg}`];
      // Compares JSON texts, which depend on the order of the fields, so both sides are sorted
      // first.
      return JSON.stringify(sorted(read.value)) === JSON.stringify(sorted(value)) ? [] : [`${path}: changed`];
    }),
  );
  expect(broken).toEqual([]);
});

/** Sorts the fields of a value by name, since fields of unions may come back in another order. */
function sorted(value: unknown): unknown {
  // The elements keep their order, which is part of the value. Only the fields inside them are
  // sorted.
  if (Array.isArray(value)) return value.map(sorted);
  if (typeof value !== 'object' || value === null) return value;
  return Object.fromEntries(
    Object.entries(value)
      .sort(([a], [b]) => (a < b ? -1 : 1))
      .map(([name, field]) => [name, sorted(field)]),
  );
}

const orders = { uniqueId: 0, orderName: '', platformId: 0, logicGroupId: 0, beginTime: 0, endTime: 0, orderDesc: '' };
const vote = {
  startTime: 0,
  endTime: 0,
  logicGroupId: 0,
  accountId: '',
  awardStartTime: 0,
  awardEndTime: 0,
  uniqueId: 0,
};
const votePropData = { costPropID: '', costCount: 0, awardPropID: '', awardCount: 0 };

it.each([
  [
    'a model request',
    'hall/admin/info/model/PtlGetModelData/ReqGetModelData',
    { modelID: '0x11000001', modelType: 1 },
    '02280a307831313030303030312e3ff0000000000000',
  ],
  ['an unknown model', 'hall/admin/info/model/PtlGetModelData/ResGetModelData', { modelData: null }, '012f0104'],
  [
    'a role number',
    'hall/admin/data/role/PtlGetRoleGuildDataByUin/ReqGetRoleGuildDataByUin',
    { roleUin: 1001 },
    '012a408f480000000000',
  ],
  [
    'task awards',
    TaskAwardData.node,
    { uin: 1, awardIndex: 1, awardValue: 5 },
    '032a3ff00000000000002e3ff0000000000000324014000000000000',
  ],
  ['the order type by its member id', WarOrderOpenData.node, { ...orders, orderType: 2, status: 0, sort: 0 }, '3901'],
  [
    'the vote count under id 11',
    StrategyVoteData.node,
    { ...vote, uin: 0, roleName: '', voteValue: 1, equipIds: [], votePropData, updateTime: 0 },
    '563ff0000000000000',
  ],
] as const)('writes %s as the servers read it', (_, type, value, bytes) => {
  const sent = codec.encode(value, type);
  // The bytes may stand anywhere in the output, so the other fields are not checked. If encoding
  // fails, the value is false and the expectation fails too.
  expect(sent.isSucc && Buffer.from(sent.bytes).toString('hex')).toContain(bytes);
});
