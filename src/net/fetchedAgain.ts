/**
 * What the client fetches again after a call, because neither the reply nor a message has to tell it: who is in the
 * guild now, for example, or whether a call without a reply has worked.
 */
import { guildServerData } from '../data/guildServerData';
import { GAME_CODE, GUILD_DEAL_APPLY_TYPE } from '../define';
import type { ApiRoute, Req, Res } from '../protocols';
import { onlyAsks } from '../protocols/calls';
import type { GuildData } from '../protocols/records';
import type { Errand } from './Errands';
import { netEnvironment } from './environment';
import type { LogicClient } from './LogicClient';
import { loadFriends, loadRole } from './playerLoading';
import type { CallResult } from './rpc/frames';
import { succeeded } from './success';

/** A server that tells the rest of a guild by itself does so at once. */
const TOLD_WITHIN_MS = 1500;

const pause = () => new Promise<void>((resolve) => void netEnvironment().clock.after(TOLD_WITHIN_MS, resolve));

/** Fetches the members with their posts. Those whom the server doesn't list stay. */
export function loadGuildMembers(client: LogicClient): Promise<boolean> {
  const guildId = guildServerData.getGuildData()?.guildId ?? 0;
  return client.load('logic/guild/GetGuildMonthRankDataList', { guildId }, ({ arrGuildMemberList = [] }) =>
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

/** Refusals that say something else of the player's guild than the client knows. */
const CONTRADICTIONS: readonly unknown[] = [
  ...[GAME_CODE.GUILD_NOT_MEMBER, GAME_CODE.GUILD_NOT_EXIST, GAME_CODE.GUILD_NOT_FOUND],
  ...[GAME_CODE.GUILD_NOT_CHIEF_MAIN, GAME_CODE.GUILD_POST_NOT_EXCHANGE],
];

function isContradiction({ code }: { code?: unknown }): boolean {
  const hasGuild = guildServerData.getGuildData() !== null;
  return hasGuild ? CONTRADICTIONS.includes(code) : code === GAME_CODE.GUILD_HAS_ALREADY;
}

/** Fetches the members unless the server tells by itself who has joined them. */
const fetchNewcomer =
  (roleUin: number): Errand<LogicClient> =>
  async (client) => {
    await pause();
    return guildServerData.getGuildMemberByUin(roleUin) !== undefined || loadGuildMembers(client);
  };

/** What follows from a success, and the caller need not be told. */
const AFTER_SUCCESS: { [R in ApiRoute]?: (request: Req<R>, reply: Res<R>) => Errand<LogicClient> | undefined } = {
  'logic/friend/AddFriendData': (_request, { friendData }) => (friendData ? undefined : loadFriends),
  'logic/guild/DealWithGuildApply': ({ roleUin, guildDealType }) =>
    guildDealType === GUILD_DEAL_APPLY_TYPE.AGREE ? fetchNewcomer(roleUin) : undefined,
  'logic/guild/TransferGuild': () => loadGuildMembers,
};

/** What to fetch after a call; undefined for nothing. */
export function errandAfter<R extends ApiRoute>(
  route: R,
  request: Req<R>,
  result: CallResult<Res<R>>,
): Errand<LogicClient> | undefined {
  if (succeeded(result)) return AFTER_SUCCESS[route]?.(request, result.res);
  if (onlyAsks(route)) return undefined;
  if (route.startsWith('logic/friend/')) return loadFriends;
  const isUnsure = !result.isSucc || isContradiction(result.res);
  return route.startsWith('logic/guild/') && isUnsure ? loadRole : undefined;
}
