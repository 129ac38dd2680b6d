import { setFlagsFromString } from 'node:v8';
import { runInNewContext } from 'node:vm';
import type { Session } from './openAs';

type Watched<Name extends string> = [Name, WeakRef<object>][];

/** References that keep nothing alive. */
export const watched = <Name extends string>(things: Record<Name, object>): Watched<Name> =>
  (Object.entries(things) as [Name, object][]).map(([name, thing]) => [name, new WeakRef(thing)]);

/**
 * The names of those things that the client still holds, once it has forgotten the player's last tap. A function that
 * waits may hold all its variables: let another one make the things, which has returned by now.
 */
export async function heldOf<Name extends string>(left: { me: Session; parts: Watched<Name> }): Promise<Name[]> {
  await left.me.wait(11);
  // A reference that was made or read keeps its thing alive until the present task ends.
  await new Promise((resolve) => setImmediate(resolve));
  setFlagsFromString('--expose-gc');
  (runInNewContext('gc') as () => void)();
  return left.parts.filter(([, thing]) => thing.deref()).map(([name]) => name);
}
