import { timers } from '../../engine';
import type { ApiRoute, Req } from '../../protocols';
import type { Whole } from '../../protocols/calls';
import type { Consequence } from './consequence';

/** What is not told in this time has stayed as it was. */
const TOLD_WITHIN_MS = 5000;
const CHECK_EVERY_MS = 16;

/**
 * Call this before a call is sent: what the client knows then counts. For a good reply, the function that it returns
 * gives a promise that resolves when the player has been told the rest; undefined if there is no rest. Once `isOver`, it
 * resolves to false: at the next login the player must not read what he has done before.
 */
export function telling<R extends ApiRoute>(
  row: Consequence<R> | undefined,
  request: Req<R>,
  isOver: () => boolean,
): (reply: Whole<R>) => Promise<boolean> | undefined {
  const isTold = row?.tells?.(request);
  return (reply) => {
    if (!isTold || isTold(reply)) return undefined;
    return waitWhile(() => !isTold(reply) && !isOver()).then(() => !isOver());
  };
}

/** A slow device checks less often, and waits no longer. */
async function waitWhile(isOpen: () => boolean): Promise<void> {
  let isTooLate = false;
  const stopTimer = timers.after(TOLD_WITHIN_MS, () => (isTooLate = true));
  while (!isTooLate && isOpen()) await timers.delay(CHECK_EVERY_MS);
  stopTimer();
}
