import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { analysesGuildConfig } from '../../../config/analysesGuildConfig';
import type { MapInfo } from '../../../config/records/chapter';
import type { GuildBattleBoss } from '../../../config/records/guild';
import { isWithin } from '../../../core/hours';
import { systemTimeMgr } from '../../../core/systemTimeMgr';
import { guildTeamBattleOn } from '../../../data/guildLevels';
import { guildServerData } from '../../../data/guildServerData';
import { banTextOf } from '../../../data/punishment';
import { roleServerData } from '../../../data/roleServerData';
import { GUILD_BUILDING_ID, MAP_TYPE } from '../../../define';
import { logicClient } from '../../../net/LogicClient';
import { patiently, persistently } from '../../../net/patiently';
import { refusalAsReply, succeeded } from '../../../net/success';
import type { BattleCardData, BattleCardInfo, BattlePlayerData } from '../../../protocols/records';

// What a battle needs from the logic server and the tables when it starts.

/** The player and his cards with their values for the battle, and the id under which the result is reported. */
export interface Fighter {
  player: BattlePlayerData;
  cards: Record<string, BattleCardData>;
  passUniqueId: string;
}

/** The message for a banned player, who can't start a battle; null for all others. */
export function banText(): string | null {
  const role = roleServerData.getRoleData();
  return role && banTextOf(role);
}

/** Null if the server refuses the battle, or doesn't answer. */
export async function fetchFighter(mapId: number, hand: BattleCardInfo[]): Promise<Fighter | null> {
  return fighterOf(await askForFighter(mapId, hand));
}

/**
 * The same for a match, which begins by itself: nobody can press start again, so a single lost answer would lose it.
 * @param isOver tells that the match needs no fighter any more
 */
export async function insistOnFighter(
  mapId: number,
  hand: BattleCardInfo[],
  isOver: () => boolean,
): Promise<Fighter | null> {
  const isAnswered = (reply: FighterReply) => refusalAsReply(reply).isSucc;
  return fighterOf(await persistently(() => askForFighter(mapId, hand), isAnswered, isOver));
}

const askForFighter = (mapId: number, hand: BattleCardInfo[]) =>
  patiently(logicClient.ApiGetBattlePlayerData(mapId, hand));
type FighterReply = Awaited<ReturnType<typeof askForFighter>>;

function fighterOf(reply: FighterReply): Fighter | null {
  if (!succeeded(reply) || !reply.res.battlePlayerData) return null;
  const { battlePlayerData, distBattleCardData, passUniqueId = '' } = reply.res;
  return { player: battlePlayerData, cards: distBattleCardData, passUniqueId };
}

/** Ids of all cards that the player's cards can grow into. */
export const transferLinesOf = ({ cards }: Fighter): string[] =>
  Object.values(cards).flatMap(
    ({ modelID }) => analysesCardConfig.getCardTransferByID(modelID)?.arrTransCardIDList ?? [],
  );

/** Id of the guild's activity that a battle counts for; 0 for none. */
export function guildUniqueIdOf({ mapType, mapId, chapterId }: MapInfo): number {
  if (mapType === MAP_TYPE.GUILD_TEAM) return guildTeamBattleOn(mapId)?.uniqueId ?? 0;
  if (mapType === MAP_TYPE.GUILD_EXPEDITION)
    return analysesGuildConfig.getGuildExpeditionInfoByMapId(chapterId)?.uniqueId ?? 0;
  return (mapType === MAP_TYPE.GUILD_BOSS && guildBossOn(mapId)?.uniqueId) || 0;
}

/** The guild's boss of this hour, unless its building has risen since the player chose this map: he fights the old one. */
export function guildBossOn(mapId: number): GuildBattleBoss | null {
  const building = guildServerData.getGuildBuildingById(GUILD_BUILDING_ID.BATTLE);
  const bosses = building ? analysesGuildConfig.getGuildBossesOfLevel(building.level) : [];
  const open = bosses.find((boss) => boss.mapId === mapId && isWithin(boss));
  if (open) return open;
  const boss = building && analysesGuildConfig.getGuildBossInfoByLevel(building.level, systemTimeMgr.systemTime);
  return (boss?.mapId === mapId ? boss : analysesGuildConfig.getGuildBossInfoByMapId(mapId)) ?? boss ?? null;
}
