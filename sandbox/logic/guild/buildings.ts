/** Donations to the guild's buildings, and the awards that their levels earn. */
import { analysesGuildConfig } from '../../../src/config/analysesGuildConfig';
import { MathUtil } from '../../../src/core/mathUtil';
import {
  DIST_GUILD_BUILDING_NAME,
  DIST_GUILD_BUILDING_TYPE,
  GAME_CODE,
  GUILD_BUILDING_ID,
  ACTIVITY_AWARD_VERIFY_TYPE as KEY,
} from '../../../src/define';
import type { Player } from '../../Player';
import { onSeed } from '../../serve';
import { condition } from '../activity/conditions';
import { buildingRecord, contribute, pushBuilding } from './records';
import { serveMembers } from './serveMembers';
import { guildOf, writeLog } from './state';

/**
 * Turns donated materials into progress on two scales: the guild's total for a building, which
 * sets the building's level, and the donor's own contribution to it, kept as a role value. A
 * donation is checked and cut to what is still needed, then paid for, booked on both scales,
 * logged and announced. Award conditions for both levels are registered for each of the four
 * buildings, and other modules read the building level to decide what a guild may do.
 */
const { TASK, BATTLE, EXPEDITION, TEAM } = GUILD_BUILDING_ID;

/** The level of a building of the player's guild; 0 without a guild. */
export function buildingLevelOf(player: Player, buildingId: GUILD_BUILDING_ID): number {
  const guild = guildOf(player);
  return guild ? buildingRecord(guild, buildingId).level : 0;
}

/**
 * The level can be missing from the result, so callers have to handle undefined.
 */
export const contributionLevelOf = (player: Player, buildingId: number) =>
  analysesGuildConfig.getContributionLevelUp(player.value(DIST_GUILD_BUILDING_TYPE[buildingId]!)).contributionLevelUp;

serveMembers('logic/guild/GuildBuildingLevelUp', ({ buildingId, propsCount }, player, guild) => {
  const levels = analysesGuildConfig.distGuildBuildingLevelUps[buildingId];
  if (!levels || !Number.isInteger(propsCount) || propsCount <= 0) return GAME_CODE.INVALID_PARAM;
  // Read before the materials change, since the log below compares this level with the new one.
  const before = buildingRecord(guild, buildingId);
  const work = analysesGuildConfig.getGuildBuildingLevelUp(buildingId, before.propCount).guildBuildingLevelUp;
  const donor = contributionLevelOf(player, buildingId);
  if (!work || !donor) return GAME_CODE.GUILD_BUILDING_UPDATE_ERROR;
  // Takes only as many materials as the last level still needs.
  const given = Math.min(propsCount, levels.reduce((total, { propCount }) => total + propCount, 0) - before.propCount);
  // If the levels need 10, 20 and 30 materials, the total is 60. With 55 already given, an offer
  // of 20 takes only 5.
  if (!player.takeProp(MathUtil.hex2int(work.propID), given)) return GAME_CODE.PROP_NOT_ENOUGH;

  // Rounds down: 10 materials at a ratio of 3 earn 3 points. All 10 still count for the building.
  const contribution = Math.floor(given / donor.ratio);
  guild.materials[buildingId] = before.propCount + given;
  // The same points are booked under this building, where they raise the donor's level, and passed
  // to contribute as well.
  player.changeValues({ [DIST_GUILD_BUILDING_TYPE[buildingId]!]: contribution });
  contribute(player, contribution);
  // Has to follow the change of materials, so that a level gained by this donation is noticed.
  const { level } = buildingRecord(guild, buildingId);
  const name = DIST_GUILD_BUILDING_NAME[buildingId];
  writeLog(player.world, guild, `${player.role.roleName}向${name}捐献了${given}份材料`);
  if (level > before.level) writeLog(player.world, guild, `${name}升到了${level}级`);
  pushBuilding(player.world, guild, buildingId);
  return { code: GAME_CODE.SUCCESS, contribution };
});

for (const [buildingId, buildingKey, memberKey] of [
  [TASK, KEY.TASK_BUILD_LEVEL, KEY.TASK_LEVEL],
  [BATTLE, KEY.BATTLE_BUILD_LEVEL, KEY.BATTLE_LEVEL],
  [EXPEDITION, KEY.EXPEDITION_BUILD_LEVEL, KEY.EXPEDITION_LEVEL],
  [TEAM, KEY.TEAM_BUILD_LEVEL, KEY.TEAM_LEVEL],
] as const) {
  // A player without a guild counts as level 0 and so fails any condition that asks for level 1 or
  // more.
  condition(buildingKey, (level, { player }) => buildingLevelOf(player, buildingId) >= level);
  condition(memberKey, (level, { player }) => (contributionLevelOf(player, buildingId)?.level ?? 0) >= level);
}

onSeed((player, kind) => {
  if (kind !== 'demo') return;
  // Object.entries turns the building ids into strings, hence the conversion back to a number for
  // the lookup.
  for (const [buildingId, contribution] of Object.entries({ [TASK]: 32, [BATTLE]: 14, [EXPEDITION]: 48, [TEAM]: 6 }))
    player.values[DIST_GUILD_BUILDING_TYPE[Number(buildingId)]!] = contribution;
});
