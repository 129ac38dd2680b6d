import { timers } from '../engine';
import type { CallResult } from './rpc/frames';

/** How much longer than a call's time-out the game waits for a slow server. */
export const PATIENCE_MS = 4000;

/** For calls without which the player can't go on: their reply still counts when it comes after the time-out. */
export async function patiently<T>(call: Promise<CallResult<T>>): Promise<CallResult<T>> {
  const result = await call;
  if (result.isSucc || !result.late) return result;
  return (await Promise.race([result.late, timers.delay(PATIENCE_MS)])) ?? result;
}
