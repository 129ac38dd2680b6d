/**
 * How a server uses what docs/servers.md leaves to it: each test meets one of these manners. They are put on the wire,
 * between the stand-in server and the client, so that the stand-in need not know them.
 */
import { GAME_CODE } from '../../src/define';
import type { ClientFrame, Frames, ServerFrame, Service } from '../../src/net/rpc/frames';
import type { ServiceProto } from '../../src/protocols/proto';
import { schemaPath } from '../../src/protocols/proto';
import type { TypeNode } from '../../src/protocols/schema';
import { DONE_AGAIN, NONE_YET } from './liberties';
import { choose } from './moods';

export const MANNERS = [
  /** As the stand-in server does it. */
  'usual',
  /** What is empty is left out, and who has nothing yet is told so by a code. */
  'lean',
  /** Messages come some seconds after the reply of the call that caused them. */
  'lateMessages',
  /** Replies to calls that change something come after the client has given up waiting. */
  'lateReplies',
  /** A call that was carried out, and whose reply the client has not heard, is refused when it comes again. */
  'once',
] as const;
export type Manner = (typeof MANNERS)[number];

/** With MANNER=lean, all tests meet such a server. */
export const mannerFor = (test: string): Manner => choose('MANNER', MANNERS, `manner of ${test}`);

/** Milliseconds for which late messages and late replies are on their way. The client waits for a reply for 4 seconds. */
const LATE_MS = { lateMessages: 2500, lateReplies: 5500 };
/** The client no longer hears a reply that takes longer. */
const HEARD_WITHIN_MS = 4000;
/** A server that throws a player out tells him before it closes his line. */
const FAREWELL = 'logic/notify/NotifyKickAccount';

type Fields = Record<string, unknown>;
type Call = ClientFrame & { kind: 'call' };
type Reply = ServerFrame & { kind: 'reply' };

interface Open {
  request: string;
  since: number;
}

const isEmpty = (value: unknown): boolean =>
  !value || (typeof value === 'object' && !(value instanceof Uint8Array) && !Object.keys(value).length);

/** A call by which a player changes something that can only be had once. */
const isAction = (route: string) => route.startsWith('logic/') && route in DONE_AGAIN;

/** What all connections of a client share: the calls that were carried out, and whose replies it has not heard. */
export type Unheard = Set<string>;

/** The manners of one connection. */
export class Manners {
  private readonly calls = new Map<number | undefined, Open>();

  constructor(
    private readonly frames: Frames,
    private readonly proto: ServiceProto,
    private readonly now: () => number,
    private readonly manner: () => Manner,
    private readonly unheard: Unheard,
  ) {}

  /** Notes a call that has reached the server. Returns a frame if the server refuses it, since it was carried out before. */
  receive({ service, serial, record }: Call): Uint8Array | null {
    if (this.manner() === 'usual') return null;
    const request = `${service.name} ${JSON.stringify(record)}`;
    if (this.manner() === 'once' && this.unheard.has(request))
      return this.write(service, serial, { code: DONE_AGAIN[service.name] });
    this.calls.set(serial, { request, since: this.now() });
    return null;
  }

  /** What the client gets in place of a frame of the stand-in server. */
  rewrite(frame: Uint8Array): Uint8Array {
    const read = this.manner() === 'usual' ? null : this.frames.readServer(frame);
    if (read?.kind === 'reply') return this.reply(read, frame);
    const isLean = read?.kind === 'message' && this.manner() === 'lean';
    return isLean ? this.push(read.service.name, this.lean(read.service, read.record as Fields, 'Msg')) : frame;
  }

  /** How many milliseconds a frame is late. */
  delayOf(frame: Uint8Array): number {
    const manner = this.manner();
    if (manner !== 'lateMessages' && manner !== 'lateReplies') return 0;
    const read = this.frames.readServer(frame);
    if (read.kind === 'invalid') return 0;
    const isLate =
      manner === 'lateMessages'
        ? read.kind === 'message' && read.service.name.startsWith('logic/') && read.service.name !== FAREWELL
        : read.kind === 'reply' && read.serial !== undefined && isAction(read.service.name);
    return isLate ? LATE_MS[manner] : 0;
  }

  /** Call this when a frame has reached the client. */
  deliver(frame: Uint8Array): void {
    if (this.manner() !== 'once') return;
    const read = this.frames.readServer(frame);
    const call = read.kind === 'reply' && this.calls.get(read.serial);
    if (call && this.now() - call.since < HEARD_WITHIN_MS) this.unheard.delete(call.request);
  }

  private reply({ service, serial, result }: Reply, frame: Uint8Array): Uint8Array {
    if (!result.isSucc || (result.res as Fields).code !== GAME_CODE.SUCCESS) return frame;
    const { name } = service;
    if (this.manner() === 'once') {
      const call = this.calls.get(serial);
      if (call && name in DONE_AGAIN) this.unheard.add(call.request);
    }
    if (this.manner() !== 'lean') return frame;
    const { code: _code, ...fields } = result.res as Fields;
    const isNothingYet = name in NONE_YET && Object.values(fields).every(isEmpty);
    const reply = isNothingYet ? { code: NONE_YET[name] } : this.lean(service, result.res as Fields, 'Res');
    return this.write(service, serial, reply);
  }

  private write(service: Service, serial: number | undefined, res: unknown): Uint8Array {
    const written = this.frames.reply(service, serial, { isSucc: true, res });
    if (!written.isSucc) throw written.err;
    return written.frame;
  }

  private push(message: string, record: unknown): Uint8Array {
    const written = this.frames.push(message, record);
    if (!written.isSucc) throw written.err;
    return written.frame;
  }

  private lean(service: Service, record: Fields, body: 'Res' | 'Msg'): unknown {
    return withoutEmpty(record, this.proto.types[schemaPath(service.name, body)]);
  }
}

/** Leaves out the fields that are empty and may be absent, also within lists and maps. */
function withoutEmpty(value: unknown, node?: TypeNode): unknown {
  if (!node || typeof value !== 'object' || value === null) return value;
  if (node.type === 'Array') return (value as unknown[]).map((one) => withoutEmpty(one, node.elementType));
  if (node.type !== 'Interface') return value;
  const typeOf = (name: string) => node.properties?.find((property) => property.name === name);
  const entries = Object.entries(value).filter(([name, inner]) => !(typeOf(name)?.optional && isEmpty(inner)));
  return Object.fromEntries(
    entries.map(([name, inner]) => [name, withoutEmpty(inner, typeOf(name)?.type ?? node.indexSignature?.type)]),
  );
}
