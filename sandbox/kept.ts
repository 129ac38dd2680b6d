/**
 * State that an area keeps for a world or a player, made when it is first asked for:
 * `const mails = kept((player: Player) => [] as MailData[])`, then `mails(player)`.
 */
export function kept<Owner extends object, State>(make: (owner: Owner) => State): (owner: Owner) => State {
  const states = new WeakMap<Owner, State>();
  return (owner) => {
    if (!states.has(owner)) states.set(owner, make(owner));
    return states.get(owner)!;
  };
}
