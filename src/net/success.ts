import { GAME_CODE } from '../define';
import type { ApiRoute, Res } from '../protocols';
import { contentOf, type Whole } from '../protocols/calls';
import type { ErrorKind } from './rpc/error';
import type { CallResult } from './rpc/frames';

/** Whether a call reached the server and the server's result code is SUCCESS. */
export function succeeded<T extends object>(
  result: CallResult<T> | null,
): result is CallResult<T> & { isSucc: true; res: { code: GAME_CODE.SUCCESS } } {
  return Boolean(result?.isSucc && (result.res as { code?: number }).code === GAME_CODE.SUCCESS);
}

/** The server's result code; undefined if there is no reply. */
export const codeOf = (result: CallResult<object>): GAME_CODE | undefined =>
  result.isSucc ? (result.res as { code: GAME_CODE }).code : undefined;

const FOR_NOW: readonly GAME_CODE[] = [
  ...[GAME_CODE.TIME_OUT, GAME_CODE.SERVER_CONNECT_ERROR, GAME_CODE.ROOM_SERVER_NOT_EXITS],
  ...[GAME_CODE.SERVER_SYSTEM_MAINTENANCE, GAME_CODE.SERVER_NOT_OPEN],
];

/** Whether a server lets somebody in a little later: it has just started and is not ready yet. */
export const isRefusedForNow = (result: CallResult<{ code: GAME_CODE }>): boolean =>
  result.isSucc && FOR_NOW.includes(result.res.code);

const TOLD_BY_SERVERS: readonly ErrorKind[] = ['ServerError', 'ApiError'];

/**
 * A server can refuse a call by a result code or by an error. This turns such an error into a reply with the code
 * `FAILED`, so that callers can distinguish a refusal from a lost reply.
 */
export function refusalAsReply<R extends object>(result: CallResult<R>): CallResult<R> {
  if (result.isSucc || !TOLD_BY_SERVERS.includes(result.err.type)) return result;
  const { spends, isRepeat } = result;
  return { isSucc: true, res: { code: GAME_CODE.FAILED } as R, spends, isRepeat };
}

/** The result as callers take it: a reason for having nothing is an empty answer, and lists are never missing. */
export const understood = <R extends ApiRoute>(route: R, result: CallResult<Res<R>>) =>
  (result.isSucc ? { isSucc: true, res: contentOf(route, result.res) } : result) as CallResult<Whole<R>>;
