/** From a client's frame to the frame that answers it, whatever it came over. */
import { GAME_CODE } from '../src/define';
import type { ClientFrame, Service } from '../src/net/rpc/frames';
import { emptyOf } from '../src/protocols/calls';
import { schemaPath } from '../src/protocols/proto';
import { type Caller, emptyRoutes, handlers, listeners } from './serve';

const MAX_DEPTH = 50;

export interface Answered {
  /** Null when there is nobody to answer. */
  frame: Uint8Array | null;
  isError: boolean;
  /** What waits for the answer to be sent. */
  later: (() => void)[];
}

export async function answer(frame: Uint8Array, caller: Caller): Promise<Answered> {
  const { world, connection } = caller;
  const read = world.frames.readClient(frame);
  if (read.kind === 'call') return answerCall(read, caller);
  if (read.kind === 'message') {
    const player = connection?.player;
    if (player && isSound(read.record)) listeners.get(read.service.name)?.(read.record, player);
  } else if (read.service?.type === 'api') return refuse(read.service, read.serial, caller, read.reason);
  return { frame: null, isError: read.kind === 'invalid', later: [] };
}

async function answerCall(call: ClientFrame & { kind: 'call' }, caller: Caller): Promise<Answered> {
  const later: (() => void)[] = [];
  try {
    const result = await resultOf(call.service, call.record, caller, (step) => later.push(step));
    const res = typeof result === 'number' ? { code: result } : result;
    const written = caller.world.frames.reply(call.service, call.serial, { isSucc: true, res });
    if (!written.isSucc) throw new Error(written.err.message);
    return { frame: written.frame, isError: false, later };
  } catch (error) {
    caller.world.log(call.service.name, error);
    return refuse(call.service, call.serial, caller, 'Internal Server Error');
  }
}

function resultOf({ name }: Service, request: unknown, caller: Caller, later: (step: () => void) => void): unknown {
  if (!isSound(request)) return GAME_CODE.INVALID_PARAM;
  const handler = handlers.get(name);
  if (handler && !handler.forPlayers) return handler.run(request, caller, later);
  const player = caller.connection?.player;
  if (!player && !/^(hall\/|static\/|Heartbeat)/.test(name)) return GAME_CODE.AUTH_CHECK_TOKEN_ERROR;
  return handler ? handler.run(request, player!, later) : nothingToSay(name, caller);
}

/** Success and empty fields, so that no screen waits for a feature that isn't there yet. */
function nothingToSay(route: string, { world }: Caller): unknown {
  if (!emptyRoutes.has(route)) world.options.unanswered?.(route);
  const type = world.proto.types[schemaPath(route, 'Res')];
  const fields = type?.type === 'Interface' ? (type.properties ?? []) : [];
  return Object.fromEntries(fields.map((field) => [field.name, emptyOf(field.type)]));
}

function refuse(service: Service, serial: number | undefined, { world }: Caller, message: string): Answered {
  const err = { message, type: 'ServerError', code: 'REFUSED' } as const;
  const written = world.frames.reply(service, serial, { isSucc: false, err });
  return { frame: written.isSucc ? written.frame : null, isError: true, later: [] };
}

/**
 * Numbers that are none would pass every comparison and spoil what they are added to;
 * free records may be nested deeper than any walk through them can go.
 */
function isSound(value: unknown, depth = 0): boolean {
  if (typeof value === 'number') return Number.isFinite(value);
  if (typeof value !== 'object' || value === null) return true;
  return depth < MAX_DEPTH && Object.values(value).every((inner) => isSound(inner, depth + 1));
}
