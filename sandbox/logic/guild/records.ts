/** A guild as the clients get it, and the messages that keep its members up to date. */
import { analysesGuildConfig } from '../../../src/config/analysesGuildConfig';
import { TimeUtil } from '../../../src/core/timeUtil';
import { GUILD_BUILDING_ID, GUILD_POST, MAX_GUILD_MEMBER_COUNT, ROLE_BASE_ID } from '../../../src/define';
import type { GuildBuilding, GuildData, GuildMember } from '../../../src/protocols/records';
import type { Player } from '../../Player';
import type { World } from '../../World';
import { playerOf } from './folk';
import { type Guild, guildOf, type Membership, memberOf } from './state';

/**
 * Turns the stored guild, its members and its buildings into the records that clients read, and
 * sends them to all members or, as a whole, to one player. Records are computed from the current
 * state at each call, so callers change the state first and push afterwards. Recipients and member
 * lists both come from playersOf, which leaves out uins without a player. contribute is the one
 * function here that changes state: it books a gift in several places and then reports it.
 */
const { TASK, BATTLE, EXPEDITION, TEAM } = GUILD_BUILDING_ID;
const LOGIC_GROUP = 1;

/**
 * Sent as `opt` with a member's record, to tell what happened to him.
 */
export const MEMBER_CHANGE = { JOINED: 1, LEFT: 2, UPDATED: 3 } as const;

/** The guild's members, without residents of an earlier run who no longer exist. */
export const playersOf = (world: World, guild: Guild): Player[] =>
  guild.members.flatMap(({ roleUin }) => playerOf(world, roleUin) ?? []);

/**
 * The guild must have a member with the chief's post, or this throws. undefined means something
 * else: the post is held, but by a uin that no longer has a player.
 */
export const chiefOf = (world: World, guild: Guild): Player | undefined =>
  playerOf(world, guild.members.find(({ post }) => post === GUILD_POST.CHIEF_MAN)!.roleUin);

/**
 * memberCount counts the players who still exist and so agrees with the member list sent along.
 * What has been donated to the buildings is not in here; it travels in the records of
 * buildingRecord.
 */
export function guildRecord(world: World, guild: Guild): GuildData {
  const { guildId, guildName, bulletin, guildLimitLevel, guildLimitVipLevel, contribution } = guild;
  const chief = chiefOf(world, guild);
  return {
    guildId,
    guildName,
    bulletin,
    guildLimitLevel,
    guildLimitVipLevel,
    contribution,
    server: LOGIC_GROUP,
    chiefMan: chief?.uin ?? 0,
    chiefManName: chief?.role.roleName ?? '',
    memberCount: playersOf(world, guild).length,
    maxMemberCount: MAX_GUILD_MEMBER_COUNT,
    guildExp: 0,
    guildWood: 0,
    guildSteel: 0,
    guildCement: 0,
    guildBuilding: '',
  };
}

/**
 * Nothing resets the monthly figure when a month begins; it merely stops counting. If 428 is
 * stored and the last gift was made in the month before, this gives 0.
 */
export const givenThisMonth = (world: World, { monthContribute, lastContributionTime }: Membership) =>
  lastContributionTime >= TimeUtil.getMonthFirstTime(world.now()) ? monthContribute : 0;

function memberRecord(guild: Guild, player: Player): GuildMember {
  // The player must still be a member. The stored fields are spread first, so that the monthly
  // figure below replaces the stored one, which may be out of date.
  const member = memberOf(guild, player.uin)!;
  return {
    ...member,
    guildId: guild.guildId,
    guildName: guild.guildName,
    roleName: player.role.roleName,
    roleLevel: player.level,
    vipLevel: player.vip,
    sirdarId: player.role.sirdarId,
    monthContribute: givenThisMonth(player.world, member),
    remark: member.remark ?? '',
    contributionToday: 0,
    weekContribute: 0,
    contributeRank: 0,
    weekMojing: 0,
    weekZhanchang: 0,
    weekYuanzheng: 0,
    monthCopyCount: 0,
  };
}

export const memberRecords = (world: World, guild: Guild): GuildMember[] =>
  playersOf(world, guild).map((player) => memberRecord(guild, player));

/** A building that can take no more materials stays at its last level. */
export function buildingRecord(guild: Guild, buildingId: number): GuildBuilding {
  // A building to which nobody has given anything counts 0 materials, and one without any
  // configured levels is at level 1.
  const propCount = guild.materials[buildingId] ?? 0;
  const reached = analysesGuildConfig.getGuildBuildingLevelUp(buildingId, propCount).guildBuildingLevelUp;
  const last = analysesGuildConfig.distGuildBuildingLevelUps[buildingId]?.at(-1);
  return { buildingId, level: (reached ?? last)?.level ?? 1, propCount };
}

/** Sends all that a client keeps of its player's guild. */
export function pushWholeGuild(player: Player): void {
  // Without a guild it sends null and empty lists, which is how tellGuildless clears the client of
  // somebody who has left.
  const guild = guildOf(player);
  player.push('logic/notify/NotifyGuildData', {
    guildData: guild ? guildRecord(player.world, guild) : null,
    arrGuildMemberList: guild ? memberRecords(player.world, guild) : [],
    arrGuildBuildingList: guild ? [TASK, BATTLE, EXPEDITION, TEAM].map((id) => buildingRecord(guild, id)) : [],
  });
}

export function pushGuild(world: World, guild: Guild): void {
  world.push(playersOf(world, guild), 'logic/notify/NotifyUpdateGuildData', { guildData: guildRecord(world, guild) });
}

/**
 * Goes to all members including the player himself, who must still be in the guild. That is why
 * part calls it before removing him.
 */
export function pushMember(guild: Guild, player: Player, opt: number = MEMBER_CHANGE.UPDATED): void {
  const message = { guildMember: memberRecord(guild, player), opt };
  player.world.push(playersOf(player.world, guild), 'logic/notify/NotifyUpdateGuildMember', message);
}

/**
 * Reads the amount from guild.materials, so new materials have to be entered before this call.
 */
export function pushBuilding(world: World, guild: Guild, buildingId: number): void {
  const guildBuilding = buildingRecord(guild, buildingId);
  world.push(playersOf(world, guild), 'logic/notify/NotifyUpdateGuildBuilding', { guildBuilding });
}

/** Adds a contribution to the player, to his membership and to his guild, and tells all members. */
export function contribute(player: Player, amount: number): void {
  const guild = guildOf(player);
  if (!guild) return;
  const member = memberOf(guild, player.uin)!;
  // Must come before the next line, because givenThisMonth judges by the old time. With 428 left
  // from last month, a gift of 50 makes 50; with the time set first it would make 478.
  member.monthContribute = givenThisMonth(player.world, member) + amount;
  member.lastContributionTime = player.world.now();
  member.contributionTotal += amount;
  // This total decides the guild's place in the rankings.
  guild.contribution += amount;
  player.changeValues({ [ROLE_BASE_ID.GUILD_CONTRIBUTION]: amount });
  pushMember(guild, player);
  pushGuild(player.world, guild);
}
