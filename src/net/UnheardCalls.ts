import { TimeUtil } from '../core/timeUtil';
import type { ApiRoute, Req, Res } from '../protocols';
import type { CallResult } from './rpc/frames';
import { succeeded } from './success';

/** In seconds, by the device's date. After this time the player no longer means the same thing by the same call. */
const REMEMBERED_FOR = 10 * 60;

/** The calls whose replies were lost: nobody knows whether they have worked. */
export class UnheardCalls {
  /** When the reply was lost, by route and request. */
  private readonly lost = new Map<string, number>();

  /**
   * Notes how a call has ended. Returns whether the server refuses what the player has asked for before without hearing
   * an answer. It may do so because the first call has worked.
   */
  note<R extends ApiRoute>(route: R, request: Req<R>, result: CallResult<Res<R>>): boolean {
    const isLost = !result.isSucc && result.err.type === 'NetworkError';
    if (isLost) this.lost.set(keyOf(route, request), TimeUtil.getTimestamp());
    else if (succeeded(result)) this.forget(route, request);
    return !isLost && !succeeded(result) && this.remembers(keyOf(route, request));
  }

  /** Call this when the reply has come after all. */
  forget<R extends ApiRoute>(route: R, request: Req<R>): void {
    this.lost.delete(keyOf(route, request));
  }

  clear(): void {
    this.lost.clear();
  }

  /** `abs`, because the date may have been set back. */
  private remembers(key: string): boolean {
    return Math.abs(TimeUtil.getTimestamp() - (this.lost.get(key) ?? 0)) < REMEMBERED_FOR;
  }
}

/** The same for two calls by which the player means the same. */
export const keyOf = (route: string, request: unknown) => `${route} ${JSON.stringify(request)}`;
