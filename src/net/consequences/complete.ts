import { timers } from '../../engine';
import type { ApiRoute, Req } from '../../protocols';
import type { Whole } from '../../protocols/calls';
import type { Consequence, Fillings } from './consequence';

/** What is not told in this time has stayed as it was. */
const TOLD_WITHIN_MS = 5000;
const CHECK_EVERY_MS = 16;

const isLeftOut = (value: unknown): boolean =>
  value === undefined || (typeof value === 'object' && value !== null && !Object.keys(value).length);

/**
 * Call this before a call is sent: what the client knows then counts. For a good reply, the function that it returns
 * gives a promise of the whole reply, for the time when the player has been told the rest; undefined if there is no rest.
 * Once `isOver`, the promise gives null: nobody knows what the rest would have been, and at the next login the player must
 * not read what he has done before.
 */
export function completing<R extends ApiRoute>(
  row: Consequence<R> | undefined,
  request: Req<R>,
  isOver: () => boolean,
): (reply: Whole<R>) => Promise<Whole<R> | null> | undefined {
  const isTold = row?.tells?.(request);
  const fillings = row?.fills?.(request) ?? {};
  return (reply) => {
    const missing = Object.keys(fillings).filter((name) => isLeftOut(reply[name as keyof Whole<R>]));
    if (!missing.length && (!isTold || isTold(reply))) return undefined;
    const isOpen = () => isTold !== undefined && !isTold(reply) && !isOver();
    return waitWhile(isOpen).then(() => (isOver() ? null : fillIn(reply, fillings, missing)));
  };
}

/** A slow device checks less often, and waits no longer. */
async function waitWhile(isOpen: () => boolean): Promise<void> {
  let isTooLate = false;
  const stopTimer = timers.after(TOLD_WITHIN_MS, () => (isTooLate = true));
  while (!isTooLate && isOpen()) await timers.delay(CHECK_EVERY_MS);
  stopTimer();
}

function fillIn<R extends ApiRoute>(reply: Whole<R>, fillings: Fillings<R>, missing: readonly string[]): Whole<R> {
  const values = missing.map((name) => [name, fillings[name as keyof Fillings<R>]!(reply)]);
  return { ...reply, ...Object.fromEntries(values) };
}
