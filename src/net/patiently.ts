import { timers } from '../engine';
import { netEnvironment, spreadTime } from './environment';
import type { CallResult } from './rpc/frames';

/** How much longer than a call's time-out the game waits for a slow server. */
export const PATIENCE_MS = 4000;
/**
 * The same at the doors of the game's servers. When all players come back at once, after a restart for example, each has to
 * queue there, and who gives up and tries again queues from the end. A dead line ends the wait, since it has no heartbeat.
 */
export const DOOR_PATIENCE_MS = 20_000;

/** How long the player waits for a server that can't be reached, or doesn't let him in yet. */
const PERSISTENCE_MS = 30_000;

/** For calls without which the player can't go on: their reply still counts when it comes after the time-out. */
export async function patiently<T>(call: Promise<CallResult<T>>, ms = PATIENCE_MS): Promise<CallResult<T>> {
  const result = await call;
  if (result.isSucc || !result.late) return result;
  return (await Promise.race([result.late, timers.delay(ms)])) ?? result;
}

/**
 * For a server without which the player can't go on, and which may be out of reach for some seconds: tries again until
 * `isDone` accepts the result, `isOver` says that nobody needs it any more, or the player has waited long enough.
 */
export async function persistently<T>(
  attempt: () => Promise<T>,
  isDone: (result: T) => boolean,
  isOver: () => boolean,
): Promise<T> {
  const { clock } = netEnvironment();
  const end = clock.now() + PERSISTENCE_MS;
  for (;;) {
    const result = await attempt();
    if (isDone(result) || isOver() || clock.now() > end) return result;
    await timers.delay(spreadTime(2000, 4000));
    if (isOver()) return result;
  }
}
