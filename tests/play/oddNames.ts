/** The names that other players gave themselves and their guilds, at their worst: with breaks, and without an end. */
import { vi } from 'vitest';
import { guildsOf } from '../../sandbox/logic/guild/state';
import type { Player } from '../../sandbox/Player';

const odd = (name: string) => `${name}\n${'长'.repeat(40)}`;
const STANDS_RAW = /\n长|长{20}/;

/** For `openAs`. Everybody but the player himself is called something odd, also those who are invented later. */
export function nameOddly({ world, uin }: Player): void {
  const { accounts } = world;
  const addExtra = accounts.addExtra.bind(accounts);
  vi.spyOn(accounts, 'addExtra').mockImplementation((id, name, stock) => addExtra(id, odd(name), stock));
  for (const other of accounts.players) if (other.uin !== uin) other.role.roleName = odd(other.role.roleName);
  for (const guild of guildsOf(world)) guild.guildName = odd(guild.guildName);
}

export const rawNames = (texts: readonly string[]): string[] => texts.filter((text) => STANDS_RAW.test(text));
