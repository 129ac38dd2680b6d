/** Makes the answer to a client's frame, which may have come over HTTP or a socket. */
import { GAME_CODE } from '../src/define';
import type { ClientFrame, Service } from '../src/net/rpc/frames';
import { type Caller, type Handler, handlers, type Later, listeners, Refusal } from './serve';

const MAX_DEPTH = 50;

export interface Answered {
  /** Null when there is nobody to answer. */
  frame: Uint8Array | null;
  isError: boolean;
  /** Steps to run after the answer has been sent. */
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
  // A refusal has to name the service, which is unknown here. Closing the connection ends the caller's wait.
  else if (read.serial !== undefined) connection?.close(read.reason);
  return { frame: null, isError: read.kind === 'invalid', later: [] };
}

async function answerCall(call: ClientFrame & { kind: 'call' }, caller: Caller): Promise<Answered> {
  const handler = handlers.get(call.service.name);
  if (!handler) {
    caller.world.options.unanswered?.(call.service.name);
    return refuse(call.service, call.serial, caller, 'The stand-in does not know this call');
  }
  const later: (() => void)[] = [];
  try {
    const result = await resultOf(handler, call.record, caller, (step) => later.push(step));
    caller.world.memory?.touch();
    const res = typeof result === 'number' ? { code: result } : result;
    const written = caller.world.frames.reply(call.service, call.serial, { isSucc: true, res });
    if (!written.isSucc) throw new Error(written.err.message);
    return { frame: written.frame, isError: false, later };
  } catch (error) {
    if (error instanceof Refusal) return refuse(call.service, call.serial, caller, error.message);
    caller.world.log(call.service.name, error);
    return refuse(call.service, call.serial, caller, 'Internal Server Error');
  }
}

function resultOf(handler: Handler, request: unknown, caller: Caller, later: Later): unknown {
  if (!isSound(request)) return GAME_CODE.INVALID_PARAM;
  if (!handler.forPlayers) return handler.run(request, caller, later);
  const player = caller.connection?.player;
  return player ? handler.run(request, player, later) : GAME_CODE.AUTH_CHECK_TOKEN_ERROR;
}

function refuse(service: Service, serial: number | undefined, { world }: Caller, message: string): Answered {
  const err = { message, type: 'ServerError', code: 'REFUSED' } as const;
  const written = world.frames.reply(service, serial, { isSucc: false, err });
  return { frame: written.isSucc ? written.frame : null, isError: true, later: [] };
}

/**
 * Whether a record is safe to work with: NaN would pass comparisons and spoil sums, and a record that is nested too
 * deeply would overflow the stack.
 */
function isSound(value: unknown, depth = 0): boolean {
  if (typeof value === 'number') return Number.isFinite(value);
  if (typeof value !== 'object' || value === null) return true;
  return depth < MAX_DEPTH && Object.values(value).every((inner) => isSound(inner, depth + 1));
}
