import { timers } from '../engine';
import type { ApiRoute, Req } from '../protocols';
import type { Whole } from '../protocols/calls';
import { PATIENCE_MS } from './patiently';
import type { CallResult } from './rpc/frames';
import { keyOf } from './UnheardCalls';

/**
 * The calls by which the player pays, until he has been told what they have changed. Who closes a screen meanwhile and
 * opens it again still sees what he had before, and would pay twice.
 */
export class OpenPayments {
  private readonly open = new Map<string, Promise<CallResult>>();

  /** Makes the call. If the same one is open already, there is no second one, but its answer counts for both. */
  async pay<R extends ApiRoute>(
    route: R,
    request: Req<R>,
    call: () => Promise<CallResult<Whole<R>>>,
  ): Promise<CallResult<Whole<R>>> {
    const key = keyOf(route, request);
    const earlier = this.open.get(key) as Promise<CallResult<Whole<R>>> | undefined;
    if (earlier) return { ...(await earlier), isShared: true };
    const result = call();
    const close = () => void (this.open.get(key) === result && this.open.delete(key));
    this.open.set(key, result);
    const answer = await result;
    const rest = answer.isSucc ? answer.told : answer.late && untilHeard(answer.late);
    // At once if nothing is left to be told: a series of draws pays the same again and again.
    if (rest) void rest.finally(close);
    else close();
    return answer.isSucc ? answer : { ...answer, close };
  }

  clear(): void {
    this.open.clear();
  }
}

/** After a lost reply, the player waits as long as his button does. */
async function untilHeard(late: Promise<CallResult>): Promise<void> {
  const answer = await Promise.race([late, timers.delay(PATIENCE_MS)]);
  if (answer?.isSucc) await answer.told;
}
