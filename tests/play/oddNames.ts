/**
 * The worst names that other players could give themselves and their guilds: with line breaks, far too long, and with a
 * mark that turns the rest of a sentence round.
 */
import { vi } from 'vitest';
import { guildsOf } from '../../sandbox/logic/guild/state';
import type { Player } from '../../sandbox/Player';

const odd = (name: string) => `\u202e${name}\n${'长'.repeat(40)}`;
const STANDS_RAW = /\u202e|\n长|长{20}/;

/** Pass this to `openAs`: everybody but the player himself gets such a name, also players who are created later. */
export function nameOddly({ world, uin }: Player): void {
  const { accounts } = world;
  const addInvented = accounts.addInvented.bind(accounts);
  vi.spyOn(accounts, 'addInvented').mockImplementation((id, name, stock) => addInvented(id, odd(name), stock));
  for (const other of accounts.players) if (other.uin !== uin) other.role.roleName = odd(other.role.roleName);
  for (const guild of guildsOf(world)) guild.guildName = odd(guild.guildName);
}

export const rawNames = (texts: readonly string[]): string[] => texts.filter((text) => STANDS_RAW.test(text));
