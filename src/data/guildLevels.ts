import { analysesGuildConfig } from '../config/analysesGuildConfig';
import type { GuildBattleTeam } from '../config/records/guild';
import { DIST_GUILD_BUILDING_TYPE, GUILD_BUILDING_ID, ROLE_BASE_ID } from '../define';
import { guildServerData } from './guildServerData';
import { roleValue } from './roleServerData';

/** The level of the player's guild, or 0 without one. */
export function guildLevel(): number {
  const guild = guildServerData.getGuildData();
  return guild ? analysesGuildConfig.levelOfGuild(guild) : 0;
}

/** The guild's team battle on this map. An operator may have several levels fight there, each at its own hours and price. */
export function guildTeamBattleOn(mapId: number): GuildBattleTeam | undefined {
  const building = guildServerData.getGuildBuildingById(GUILD_BUILDING_ID.TEAM);
  const own = building && analysesGuildConfig.getGuildTeamInfoByLevel(building.level);
  return own?.mapId === mapId ? own : analysesGuildConfig.getGuildTeamInfoByMapId(mapId);
}

/** The player's contribution level at a guild building, from its counter; undefined past the end of the table. */
export const contributionLevelOf = (baseId: number): number | undefined =>
  analysesGuildConfig.getContributionLevelUp(roleValue(baseId)).contributionLevelUp?.level;

/** The contribution level that decides which weekly guild tasks the player gets. */
export const guildTaskLevel = () => contributionLevelOf(ROLE_BASE_ID.GUILD_TASK_CONTRIBUTION);

/** The contribution that a donation of so many props to a guild building brings. */
export function donationGain(buildingId: number, propsCount: number): number {
  const total = roleValue(DIST_GUILD_BUILDING_TYPE[buildingId] ?? 0);
  const ratio = analysesGuildConfig.getContributionLevelUp(total).contributionLevelUp?.ratio ?? 0;
  return ratio > 0 ? Math.floor(propsCount / ratio) : 0;
}
