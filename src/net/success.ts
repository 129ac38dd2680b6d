import { GAME_CODE } from '../define';
import type { CallResult } from './rpc/frames';

/** Whether a call reached its server and the server did what it was asked. */
export function succeeded<T extends object>(
  result: CallResult<T> | null,
): result is { isSucc: true; res: T & { code: GAME_CODE.SUCCESS } } {
  return Boolean(result?.isSucc && (result.res as { code?: number }).code === GAME_CODE.SUCCESS);
}
