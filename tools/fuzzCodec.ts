/**
 * Feeds damaged frames and records to the codec: nothing may throw, hang or keep memory, and whatever is still
 * readable must be writable again.
 *
 *   npx tsx tools/fuzzCodec.ts 1000000 [seed]
 */
import { fileURLToPath } from 'node:url';
import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import { Frames } from '../src/net/rpc/frames';
import { serviceProto } from '../src/protocols';
import { Codec } from '../src/protocols/codec';
import { any, bool, f, interfaceOf, mapByText, num, opt, type TypeNode, text, uint } from '../src/protocols/schema';

const x = interfaceOf([f('x', num)]);
const y = interfaceOf([opt('y', text), f('b', bool)]);
const members = [x, y, mapByText(any()).node].map((type, id) => ({ id, type }));
/**
 * Refers to `Tree` by name, so that the type can contain itself. The name is looked up in the
 * record of types that holds RARE_KINDS too.
 */
const tree: TypeNode = { type: 'Reference', target: 'Tree' };
/** Kinds of types that no record of the game uses. */
const RARE_KINDS: Record<string, TypeNode> = {
  Tree: interfaceOf([opt('kids', { node: { type: 'Array', elementType: tree } }), opt('next', { node: tree })]),
  Union: { type: 'Union', members },
  Intersection: { type: 'Intersection', members: members.slice(0, 2) },
  Derived: { type: 'Interface', extends: members, properties: [{ id: 0, name: 'own', type: uint.node }] },
  Tuple: { type: 'Tuple', elementTypes: [uint.node, x, { type: 'Date' }], optionalStartIndex: 1 },
  Reals: { type: 'Buffer', arrayType: 'Float64Array' },
  Literals: { type: 'Array', elementType: { type: 'Literal', literal: 1 } },
  Overwrite: { type: 'Overwrite', target: y, overwrite: x },
  Pick: { type: 'Pick', target: y, keys: ['y'] },
};

/**
 * `readable` counts checks, of which a round has three, and includes the warm-up. `heapGrowthMb`
 * leaves the warm-up out. Each fault holds the bytes in hex, so that it can be replayed.
 */
export interface FuzzReport {
  rounds: number;
  readable: number;
  slowestMs: number;
  heapGrowthMb: number;
  faults: string[];
}

/**
 * The same seed and number of rounds give the same damaged bytes, so a fault can be found again.
 * Samples are made before the first round, and a type that cannot be encoded ends the run there.
 */
export function fuzzCodec(rounds: number, seed = 1): FuzzReport {
  const random = randomOf(seed);
  const types: Record<string, TypeNode> = { ...serviceProto.types, ...RARE_KINDS };
  const codec = new Codec(types);
  const frames = new Frames(serviceProto);
  const paths = Object.keys(types);
  const samples = paths.map((path) => bytesOf(codec.encode(sampleOf(types[path]!, types, 0), path)));
  const envelopes = serviceProto.services.map(({ id }, i) => {
    // Below 40, so that the length fits in one byte. The id takes two: the low seven bits with the
    // high bit set, then the rest. 300 becomes 0xac, 2.
    const size = random(40);
    // A client's envelope has three fields: the service's id, the body and a serial number.
    return Uint8Array.of(3, 0x29, 0x80 | (id & 0x7f), id >> 7, 0x2c, size, ...samples[i]!.slice(0, size), 0x31, 1);
  });
  const report: FuzzReport = { rounds, readable: 0, slowestMs: 0, heapGrowthMb: 0, faults: [] };

  const timed = (run: () => unknown) => {
    const start = performance.now();
    run();
    return performance.now() - start;
  };
  // A throw is noted as a fault and the run goes on. Only the first run of a check adds to
  // `readable`, since repeats call `run` directly.
  const check = (title: string, bytes: Uint8Array, run: () => boolean) => {
    try {
      let ms = timed(() => {
        if (run()) report.readable++;
      });
      // The machine may have paused, so a slow frame is timed again.
      for (let again = 0; again < 3 && ms > report.slowestMs; again++) ms = Math.min(ms, timed(run));
      // This is the shortest of up to four timings. With a record of 2 ms, a check that takes 9 ms
      // and then 1.5 ms leaves the record at 2.
      report.slowestMs = Math.max(report.slowestMs, ms);
    } catch (error) {
      report.faults.push(`${title} ${Buffer.from(bytes).toString('hex')}: ${error}`);
    }
  };
  // One round: a damaged record, then a damaged envelope read as both client and server frame. A
  // refusal is a fine answer. It is a fault when a value that was read cannot be encoded.
  const step = () => {
    const at = random(paths.length);
    const body = mutate(samples[at]!, samples[random(samples.length)]!, random);
    check(paths[at]!, body, () => {
      const read = codec.decode(body, paths[at]!);
      if (!read.isSucc) return false;
      const written = codec.encode(read.value, paths[at]!);
      if (!written.isSucc) throw new Error(`cannot be written again: ${written.errMsg}`);
      return true;
    });
    // The damaged body serves as the source of pieces that may be copied into the envelope.
    const frame = mutate(envelopes[random(envelopes.length)]!, body, random);
    check('client frame', frame, () => frames.readClient(frame).kind !== 'invalid');
    check('server frame', frame, () => frames.readServer(frame).kind !== 'invalid');
  };

  // The first rounds are not counted, since they fill caches that stay.
  for (let i = 0; i < rounds / 10; i++) step();
  const heapBefore = usedHeap();
  // Of 100 rounds, 10 have run before the heap was measured and 90 run here.
  for (let i = 0; i < rounds - rounds / 10; i++) step();
  report.heapGrowthMb = (usedHeap() - heapBefore) / 2 ** 20;
  return report;
}

/**
 * Makes one to four changes to a copy, so the samples stay whole for later rounds.
 */
function mutate(bytes: Uint8Array, other: Uint8Array, random: (below: number) => number): Uint8Array {
  let result = [...bytes];
  for (let changes = 1 + random(4); changes > 0; changes--) {
    // May be one past the end: overwriting there appends a byte, and flipping a bit there starts
    // from 0. The length is read anew for each change, since the one before may have altered it.
    const at = random(result.length + 1);
    const from = random(other.length + 1);
    const change = random(6);
    if (change === 0) result[at] = random(256);
    else if (change === 1) result[at] = (result[at] ?? 0) ^ (1 << random(8));
    else if (change === 2) result.splice(at, 0, ...Array(1 + random(9)).fill([0, 0x7f, 0x80, 0xff][random(4)]));
    else if (change === 3) result.splice(at, 1 + random(8));
    else if (change === 4) result.splice(at, 0, ...other.slice(from, from + random(32)));
    else result = result.slice(0, at);
  }
  return Uint8Array.from(result);
}

/** Some value of a type, with every field set and one or two elements in every list. */
function sampleOf(node: TypeNode, types: Record<string, TypeNode>, depth: number): unknown {
  // Each step inwards adds one to the depth, which ends types that contain themselves and makes
  // values differ by level: a number directly in a record is 301.
  const inner = (type: TypeNode) => sampleOf(type, types, depth + 1);
  switch (node.type) {
    case 'Boolean':
      return true;
    case 'Number':
      return 300 + depth;
    case 'String':
      // The character takes three bytes in UTF-8, so damage can split it.
      return `守${depth}`;
    case 'Any':
      return { a: [depth] };
    case 'Date':
      return new Date(1.7e12);
    case 'Literal':
      return node.literal;
    case 'Enum':
      return node.members[0]!.value;
    case 'Buffer':
      return node.arrayType ? new Float64Array(2) : new Uint8Array(3);
    case 'Array':
      return depth > 4 ? [] : [inner(node.elementType), inner(node.elementType)];
    case 'Tuple':
      return node.elementTypes.map(inner);
    case 'Reference':
      // In `Tree`, the `next` references at depths 1 and 3 are followed, and the one at 5 becomes
      // {}. That is valid because all fields of `Tree` are optional.
      return depth > 4 ? {} : inner(types[node.target]!);
    case 'Union':
      return inner(node.members[0]!.type);
    case 'Intersection':
      return Object.assign({}, ...node.members.map(({ type }) => inner(type)));
    case 'Overwrite':
      return Object.assign({}, inner(node.target), inner(node.overwrite));
    case 'Pick':
      // Returns the whole target, so the sample for `Pick` has `b` as well as the picked `y`.
      return inner(node.target);
    case 'Interface': {
      // Inherited fields come first, so that a record's own field of the same name wins.
      const record = Object.assign({}, ...(node.extends ?? []).map(({ type }) => inner(type)));
      for (const { name, type } of node.properties ?? []) record[name] = inner(type);
      // A key of digits can stand for text or for a number.
      if (node.indexSignature) record['7'] = inner(node.indexSignature.type);
      return record;
    }
    default:
      // A kind without a sample stops the run during preparation, so it cannot go untested
      // unnoticed.
      throw new Error(`No sample for ${node.type}`);
  }
}

function bytesOf(written: ReturnType<Codec['encode']>): Uint8Array {
  if (!written.isSucc) throw new Error(written.errMsg);
  return written.bytes;
}

function usedHeap(): number {
  // The flag exposes `gc` only in contexts created after it is set, hence the new one. Without a
  // collection, garbage would count as growth.
  setFlagsFromString('--expose-gc');
  (runInNewContext('gc') as () => void)();
  return process.memoryUsage().heapUsed;
}

/** Repeatable random whole numbers from 0 on. */
function randomOf(seed: number): (below: number) => number {
  let state = seed;
  return (below) => {
    // `Math.imul` keeps the low 32 bits and `>>> 0` makes them unsigned, so the quotient stays
    // below 1 and `random(6)` gives 0 to 5.
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return Math.floor((state / 2 ** 32) * below);
  };
}

// Importing `fuzzCodec` elsewhere must not start a run.
if (process.argv[1] === fileURLToPath(import.meta.url)) {
  const [rounds = '100000', seed = '1'] = process.argv.slice(2);
  const start = performance.now();
  const report = fuzzCodec(Number(rounds), Number(seed));
  const { faults, ...figures } = report;
  console.log({ ...figures, seconds: (performance.now() - start) / 1000, faults: faults.length });
  // A fault carries its whole input in hex, so only ten are printed, each cut to 2000 characters.
  for (const fault of faults.slice(0, 10)) console.log(fault.slice(0, 2000));
  process.exitCode = faults.length ? 1 : 0;
}
