/** Joining and leaving a guild, and telling everybody whom it concerns. */
import { analysesGuildConfig } from '../../../src/config/analysesGuildConfig';
import { BATTLE_RESULT_TYPE, GAME_CODE, GUILD_POST, MAX_GUILD_MEMBER_COUNT, ROLE_BASE_ID } from '../../../src/define';
import { live } from '../../kept';
import type { Player } from '../../Player';
import { changeLook } from '../../room/town';
import { afterCalls, onLeave, onLogin, onSeed } from '../../serve';
import { lobbyOf } from '../../team/lobby';
import { onPaid } from '../recharge';
import { MEMBER_CHANGE, pushGuild, pushMember, pushWholeGuild } from './records';
import { type Guild, guildBadgeOf, guildOf, guildsOf, memberOf } from './state';

/**
 * Changes who belongs to a guild and keeps clients, town looks and teams in step with it. join and
 * part edit the member list and send messages in an order that matters, since each message is
 * built from the list as it stands. tellGuildless does the rest for somebody who has lost his
 * guild, whether he left or it was dissolved. Hooks on calls, payments, login and leaving pass on
 * changes of level, VIP level and online time.
 */
export function join(guild: Guild, player: Player, post = GUILD_POST.MEMBER): GAME_CODE {
  const { world, uin } = player;
  if (guildOf(player)) return GAME_CODE.GUILD_HAS_ALREADY_GUILD;
  if (guild.members.length >= MAX_GUILD_MEMBER_COUNT) return GAME_CODE.GUILD_MEMBER_IS_FULL;
  // Comes after both checks, so a refused join leaves applications and invitations as they were.
  for (const any of guildsOf(world)) forgetCandidate(any, uin);
  const nothingYet = { contributionTotal: 0, monthContribute: 0, lastContributionTime: 0 };
  // Must precede the messages: the newcomer has to be counted and be among those who receive them.
  guild.members.push({ roleUin: uin, post, lastOnlineTime: world.now(), ...nothingYet });
  pushGuild(world, guild);
  pushWholeGuild(player);
  pushMember(guild, player, MEMBER_CHANGE.JOINED);
  changeLook(player, guildBadgeOf(player));
  return GAME_CODE.SUCCESS;
}

export function forgetCandidate(guild: Guild, uin: number): void {
  guild.applications = guild.applications.filter(({ roleUin }) => roleUin !== uin);
  guild.invitedUins = guild.invitedUins.filter((invited) => invited !== uin);
}

export function part(guild: Guild, player: Player): void {
  // Sent while he is still listed, because memberRecord needs his membership and he is to get the
  // message too. What he gave stays in the guild's contribution.
  pushMember(guild, player, MEMBER_CHANGE.LEFT);
  guild.members = guild.members.filter(({ roleUin }) => roleUin !== player.uin);
  pushGuild(player.world, guild);
  tellGuildless(player);
}

/** Takes a former member out of a guild's team, whose captain could still take him into a battle for members. */
function leaveGuildTeam(player: Player): void {
  // Only an open team on a guild map is left; other teams are none of the guild's business.
  const lobby = lobbyOf(player.world);
  const team = lobby.teamOf(player);
  if (team?.isOpen && analysesGuildConfig.getGuildTeamInfoByMapId(team.data.mapId))
    lobby.leave(player, BATTLE_RESULT_TYPE.NONE);
}

/**
 * The membership or the guild must be gone before this call. Otherwise the lookups below would
 * still find the guild and send it again.
 */
export function tellGuildless(player: Player): void {
  leaveGuildTeam(player);
  player.push('logic/notify/NotifyUpdateGuildData', { guildData: null });
  pushWholeGuild(player);
  changeLook(player, guildBadgeOf(player));
}

// Brings the player's own contribution into line with his seeded membership, for example 2142 for
// the demo player.
onSeed((player) => {
  const guild = guildOf(player);
  if (guild) player.values[ROLE_BASE_ID.GUILD_CONTRIBUTION] = memberOf(guild, player.uin)!.contributionTotal;
});

const rankOf = ({ level, vip }: Player) => ({ level, vip });
/** Level and VIP level as the guild's members were last told. */
const toldRank = live(rankOf);

function tellRank(player: Player): void {
  const guild = guildOf(player);
  const told = toldRank(player);
  // Runs after calls, so without this comparison the members would get a message even when nothing
  // had changed.
  if (!guild || (told.level === player.level && told.vip === player.vip)) return;
  Object.assign(told, rankOf(player));
  pushMember(guild, player);
}
afterCalls(tellRank);
// A payment raises the VIP level without a call from the player.
onPaid(tellRank);

onLogin((player) => {
  const guild = guildOf(player);
  // The message below carries the current levels, so tellRank need not repeat them.
  Object.assign(toldRank(player), rankOf(player));
  pushWholeGuild(player);
  // The other members see that he is back.
  if (guild) pushMember(guild, player);
});

onLeave('logic', (player) => {
  const guild = guildOf(player);
  if (!guild) return;
  // Set before the push, which sends this time to the others.
  memberOf(guild, player.uin)!.lastOnlineTime = player.world.now();
  pushMember(guild, player);
});
