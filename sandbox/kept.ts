import type { Player } from './Player';
import type { World } from './World';

/** Data that JSON saves and restores unchanged: no Map, no Set and no object with methods. */
type Plain<T> = T extends (...args: never[]) => unknown ? never : { [Key in keyof T]: Plain<T[Key]> };

function keeperOf<Owner extends { kept: Record<string, object> }>() {
  const names = new Set<string>();
  return <State extends object>(name: string, make: (owner: Owner) => State & Plain<State>) => {
    if (names.has(name)) throw new Error(`Two features keep their state as "${name}".`);
    names.add(name);
    return (owner: Owner): State => {
      owner.kept[name] ??= make(owner);
      return owner.kept[name] as State;
    };
  };
}

/**
 * What a feature remembers of a player, as plain data under a name of its own; made when it is first asked for:
 * `const mails = kept('mails', (): MailData[] => [])`, then `mails(player)`.
 */
export const kept = keeperOf<Player>();

/** What a feature remembers of all players together, such as the guilds. It is saved with the accounts. */
export const keptByWorld = keeperOf<World>();

/** State of a world or a player that ends with the process, and may hold anything: who stands where, running teams. */
export function live<Owner extends object, State>(make: (owner: Owner) => State): (owner: Owner) => State {
  const states = new WeakMap<Owner, State>();
  return (owner) => {
    if (!states.has(owner)) states.set(owner, make(owner));
    return states.get(owner)!;
  };
}
