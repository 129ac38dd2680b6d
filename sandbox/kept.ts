import type { Player } from './Player';

/** What is the same after a way through JSON: a Map, a Set or a class with methods is not. */
type Plain<T> = T extends (...args: never[]) => unknown ? never : { [Key in keyof T]: Plain<T[Key]> };

const names = new Set<string>();

/**
 * What a feature remembers of a player, as plain data under a name of its own; made when it is first asked for:
 * `const mails = kept('mails', (): MailData[] => [])`, then `mails(player)`.
 */
export function kept<State extends object>(
  name: string,
  make: (player: Player) => State & Plain<State>,
): (player: Player) => State {
  if (names.has(name)) throw new Error(`Two features keep their state as "${name}".`);
  names.add(name);
  return (player) => {
    player.kept[name] ??= make(player);
    return player.kept[name] as State;
  };
}

/** State of a world or a player that ends with the process, and may hold anything: who stands where, running teams. */
export function live<Owner extends object, State>(make: (owner: Owner) => State): (owner: Owner) => State {
  const states = new WeakMap<Owner, State>();
  return (owner) => {
    if (!states.has(owner)) states.set(owner, make(owner));
    return states.get(owner)!;
  };
}
