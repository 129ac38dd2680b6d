/**
 * How a server uses what the protocol leaves to it: each test meets one of these manners. They are put on the wire,
 * between the stand-in server and the client, so that the stand-in need not know them.
 */
import { GAME_CODE } from '../../src/define';
import type { ClientFrame, Frames, ServerFrame, Service } from '../../src/net/rpc/frames';
import type { ServiceProto } from '../../src/protocols/proto';
import { schemaPath } from '../../src/protocols/proto';
import type { TypeNode } from '../../src/protocols/schema';
import { DONE_AGAIN, freeFields, freeMessages, isFree, NONE_YET, ONLY_CHANGED } from './liberties';
import { Literal } from './literal';
import { choose } from './moods';

export const MANNERS = [
  /** As the stand-in server does it. */
  'usual',
  /** Who has nothing yet is told so by a code that gives the reason, not by an empty list. */
  'noneYet',
  /** Who has changed something learns it from the reply alone, unless a message is promised to him. */
  'replyTells',
  /** Who has changed something learns it from the messages alone, unless the reply has to hold it. */
  'messageTells',
  /** What is empty is left out, maps hold only what has changed, and used-up props are told with the count 0. */
  'lean',
  /** Messages come some seconds after the reply of the call that caused them. */
  'lateMessages',
  /** Replies to calls that change something come after the client has given up waiting. */
  'lateReplies',
  /** A call that was carried out, and whose reply the client has not heard, is refused when it comes again. */
  'once',
  /** It keeps what it was sent, sends what it keeps, and clears nothing that it wasn't told to clear: `literal.ts`. */
  'literal',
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
/** Milliseconds after a reply in which messages still belong to its call: less than a test takes from tap to tap. */
const AFTERMATH_MS = 40;

type Fields = Record<string, unknown>;
type Call = ClientFrame & { kind: 'call' };
type Reply = ServerFrame & { kind: 'reply' };

interface Open {
  route: string;
  request: string;
  since: number;
  /** When the reply went out. */
  answered?: number;
}

const isEmpty = (value: unknown): boolean =>
  !value || (typeof value === 'object' && !(value instanceof Uint8Array) && !Object.keys(value).length);

/** A call by which a player changes something, as far as the tables of liberties know. */
const isAction = (route: string) => route.startsWith('logic/') && isFree(route);

/** What all connections of a client share: the calls that were carried out, and whose replies it has not heard. */
export type Unheard = Set<string>;

/** The manners of one connection. */
export class Manners {
  private readonly calls = new Map<number | undefined, Open>();
  private readonly literal: Literal;

  constructor(
    private readonly frames: Frames,
    private readonly proto: ServiceProto,
    private readonly now: () => number,
    private readonly manner: () => Manner,
    private readonly unheard: Unheard,
  ) {
    this.literal = new Literal(frames);
  }

  /** Notes a call that has reached the server. Returns a frame if the server refuses it, since it was carried out before. */
  receive({ service, serial, record }: Call): Uint8Array | null {
    if (this.manner() === 'usual') return null;
    const request = `${service.name} ${JSON.stringify(record)}`;
    if (this.manner() === 'once' && this.unheard.has(request))
      return this.write(service, serial, { code: DONE_AGAIN[service.name] });
    this.calls.set(serial, { route: service.name, request, since: this.now() });
    return null;
  }

  /** What the client gets in place of a frame of the stand-in server; null when it gets nothing. */
  rewrite(frame: Uint8Array): Uint8Array | null {
    if (this.manner() === 'usual') return frame;
    const read = this.frames.readServer(frame);
    if (read.kind === 'reply') return this.reply(read, frame);
    return read.kind === 'message' ? this.message(read.service, read.record as Fields, frame) : frame;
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
    const call = this.calls.get(serial);
    if (call) call.answered = this.now();
    if (!result.isSucc || (result.res as Fields).code !== GAME_CODE.SUCCESS) return frame;
    const { code, ...fields } = result.res as Fields;
    const { name } = service;
    switch (this.manner()) {
      case 'noneYet':
        return name in NONE_YET && Object.values(fields).every(isEmpty)
          ? this.write(service, serial, { code: NONE_YET[name] })
          : frame;
      case 'messageTells': {
        const free = freeFields(name, call && requestOf(call));
        if (!free.length) return frame;
        // Only the reply tells that a try has failed.
        const isFailure = ([field, value]: [string, unknown]) => field.endsWith('Status') && value === GAME_CODE.FAILED;
        const promised = Object.entries(fields).filter((entry) => !free.includes(entry[0]) || isFailure(entry));
        return this.write(service, serial, { code, ...Object.fromEntries(promised) });
      }
      case 'lean':
        return this.write(service, serial, this.lean(service, { code, ...changesOnly(name, fields, call) }, 'Res'));
      case 'literal':
        return call
          ? this.write(service, serial, { code, ...this.literal.reply(name, requestOf(call), fields) })
          : frame;
      case 'once':
        if (call && name in DONE_AGAIN) this.unheard.add(call.request);
        return frame;
      default:
        return frame;
    }
  }

  private message(service: Service, record: Fields, frame: Uint8Array): Uint8Array | null {
    const { name } = service;
    if (this.manner() === 'replyTells') return this.isFree(name) ? null : frame;
    if (this.manner() === 'literal') return this.push(name, this.literal.record(name, record));
    return this.manner() === 'lean' ? this.push(name, this.lean(service, usedUpAsZero(name, record), 'Msg')) : frame;
  }

  /** Whether a message tells the client only what it has just changed itself, and was not promised. */
  private isFree(message: string): boolean {
    const name = message.slice(message.lastIndexOf('/') + 1);
    const isMeant = ({ route, answered = this.now() }: Open) =>
      this.now() - answered < AFTERMATH_MS && freeMessages(route).includes(name);
    return [...this.calls.values()].some(isMeant);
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

const requestOf = ({ route, request }: Open): Fields => JSON.parse(request.slice(route.length + 1));

/** Keeps only those entries of a map that the call has changed. */
function changesOnly(route: string, fields: Fields, call?: Open): Fields {
  const changed = ONLY_CHANGED[route];
  if (!changed || !call) return fields;
  const request = requestOf(call);
  const map = (fields[changed.map] ?? {}) as Fields;
  const key = String(request[changed.key]);
  return { ...fields, [changed.map]: key in map ? { [key]: map[key] } : {} };
}

function usedUpAsZero(message: string, record: Fields): Fields {
  if (message !== 'logic/notify/NotifyUpdatePropDataList') return record;
  const gone = (record.arrDeletePropIdList as number[]).map((propsId) => ({ propsId, propsCount: 0 }));
  return {
    ...record,
    arrUpdatePropDataList: [...(record.arrUpdatePropDataList as Fields[]), ...gone],
    arrDeletePropIdList: [],
  };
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
