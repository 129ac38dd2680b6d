import { GAME_CODE } from '../define';
import type { ErrorKind } from './rpc/error';
import type { CallResult } from './rpc/frames';

/** Whether a call reached its server and the server did what it was asked. */
export function succeeded<T extends object>(
  result: CallResult<T> | null,
): result is { isSucc: true; res: T & { code: GAME_CODE.SUCCESS } } {
  return Boolean(result?.isSucc && (result.res as { code?: number }).code === GAME_CODE.SUCCESS);
}

const TOLD_BY_SERVERS: readonly ErrorKind[] = ['ServerError', 'ApiError'];

/**
 * A server says no by a code, or by failing the call. For whoever has to tell a refusal from a reply that was lost, this
 * gives a failed call as a reply with `FAILED`.
 */
export function heard<R extends { code: number }>(result: CallResult<R>): CallResult<R> {
  const isRefusal = !result.isSucc && TOLD_BY_SERVERS.includes(result.err.type);
  return isRefusal ? { isSucc: true, res: { code: GAME_CODE.FAILED } as R } : result;
}
