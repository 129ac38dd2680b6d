/** Fetches what a server need not tell by itself about the player's guild: who is in it, for example. */
import { guildServerData } from '../data/guildServerData';
import type { GuildData } from '../protocols/records';
import type { Errand } from './Errands';
import { netEnvironment } from './environment';
import type { LogicClient } from './LogicClient';

/** A server that tells the rest of a guild by itself does so at once. */
const TELLS_GUILD_WITHIN_MS = 1500;

const pause = () => new Promise<void>((resolve) => void netEnvironment().clock.after(TELLS_GUILD_WITHIN_MS, resolve));

/** Fetches the members unless the server tells by itself who has joined them. */
export const loadNewcomer =
  (roleUin: number): Errand<LogicClient> =>
  async (client) => {
    await pause();
    return guildServerData.getGuildMemberByUin(roleUin) !== undefined || loadGuildMembers(client);
  };

/** Fetches the members with their posts. Those whom the server doesn't list stay. */
export function loadGuildMembers(client: LogicClient): Promise<boolean> {
  const guildId = guildServerData.getGuildData()?.guildId ?? 0;
  return client.load('logic/guild/GetGuildMonthRankDataList', { guildId }, ({ arrGuildMemberList }) =>
    guildServerData.addGuildMembers(arrGuildMemberList),
  );
}

/**
 * Fetches the members and the buildings of a guild that the player has just joined. A server need only tell him that he
 * has a guild now. It sends the buildings with all other lists of his role.
 */
export async function loadJoinedGuild(client: LogicClient): Promise<boolean> {
  if (!guildServerData.isComplete) await loadGuildMembers(client);
  await pause();
  return !guildServerData.getGuildData() || guildServerData.isComplete || client.reloadRole();
}

/** The guild that the server knows of: null for none, undefined if it doesn't answer. */
export async function findGuild(client: LogicClient): Promise<GuildData | null | undefined> {
  if (!guildServerData.getGuildData()) await pause();
  const isKnown = guildServerData.getGuildData() || (await client.refetchRole());
  return isKnown ? guildServerData.getGuildData() : undefined;
}
