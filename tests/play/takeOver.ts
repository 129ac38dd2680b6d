/** For servers that other authors might have written: they know what was agreed with the client, and not the stand-in. */
import type { Player } from '../../sandbox/Player';
import { type Answer, handlers, serve } from '../../sandbox/serve';
import type { ApiRoute, Req } from '../../src/protocols';

/** Answers a call in place of the stand-in, in all tests of this file. */
export function takeOver<R extends Exclude<ApiRoute, `hall/${string}`>>(
  route: R,
  run: (request: Req<R>, player: Player) => Answer<R>,
): void {
  handlers.delete(route);
  serve(route, run);
}
