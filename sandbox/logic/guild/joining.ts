/** Finding a guild, applying to it, and being invited. */
import { GAME_CODE, GUILD_DEAL_APPLY_TYPE, GUILD_MAX_LIMIT, GUILD_POST, MESSAGE_TYPE } from '../../../src/define';
import type { GuildApply } from '../../../src/protocols/records';
import type { Player } from '../../Player';
import { serve } from '../../serve';
import { playerOf } from './folk';
import { forgetCandidate, join } from './membership';
import { chiefOf, guildRecord } from './records';
import { serveMembers } from './serveMembers';
import { findGuild, type Guild, guildOf, guildsOf, writeLog } from './state';

/**
 * Lets a player enter a guild by application or by invitation. Both ways end in admit, which
 * relies on join for the final checks and writes the log line. Applications and invitations are
 * lists of uins in the guild itself, and join clears the player from those of all guilds. Where an
 * invented player has to decide, admitSoon waits for ANSWER_MS and then looks again whether the
 * request still stands.
 */
const { SUCCESS, GUILD_NOT_EXIST, GUILD_APPLY_NOT_EXIST, GUILD_HAS_ALREADY, GUILD_HAS_ALREADY_GUILD } = GAME_CODE;
/** How long invented players think before they say yes. */
const ANSWER_MS = 2500;

/**
 * join has the last word on whether the player is still free and the guild has room. Its code goes
 * back unchanged, and only a success is logged.
 */
function admit(guild: Guild, player: Player): GAME_CODE {
  const code = join(guild, player);
  if (code === SUCCESS) writeLog(player.world, guild, `${player.role.roleName} 加入了公会`);
  return code;
}

/**
 * Much can happen during the wait: the guild may be dissolved, or the application or invitation
 * withdrawn. Both are therefore checked when the timer fires and not when it is set.
 */
function admitSoon(guild: Guild, player: Player, isStillAsked: () => boolean): void {
  const { world } = player;
  world.after(ANSWER_MS, () => {
    if (findGuild(world, guild.guildId) && isStillAsked()) admit(guild, player);
    world.memory?.touch();
  });
}

const hasApplied = (guild: Guild, uin: number) => guild.applications.some(({ roleUin }) => roleUin === uin);

/** Whether the guild's limits admit a player at once. A guild without limits examines every application. */
const entersAtOnce = ({ guildLimitLevel, guildLimitVipLevel }: Guild, { level, vip }: Player) =>
  guildLimitLevel + guildLimitVipLevel > 0 && level >= guildLimitLevel && vip >= guildLimitVipLevel;

/**
 * Serves both ranking requests. The sort works on the fresh array from map, so the world's own
 * list of guilds keeps its order.
 */
const ranking = (_request: unknown, { world }: Player) => ({
  code: SUCCESS,
  arrGuildDataList: guildsOf(world)
    .map((guild) => guildRecord(world, guild))
    .sort((a, b) => b.contribution - a.contribution),
});
serve('logic/guild/GetGuildSeasonRankDataList', ranking);
serve('logic/guild/GetRankGuildDataList', ranking);

// Part of a name is enough, but an id must match in full: "1001" finds the guild with that id,
// while "100" can only match names.
serve('logic/guild/SearchGuildDataByName', ({ searchGuildName: wanted }, { world }) => ({
  code: SUCCESS,
  arrGuildDataList: guildsOf(world)
    .filter(({ guildId, guildName }) => guildName.includes(wanted) || String(guildId) === wanted)
    .map((guild) => guildRecord(world, guild)),
}));

serve('logic/guild/ApplyJoinGuild', ({ guildId }, player) => {
  const { world, uin } = player;
  const guild = findGuild(world, guildId);
  if (!guild) return GUILD_NOT_EXIST;
  if (guildOf(player)) return GUILD_HAS_ALREADY;
  if (entersAtOnce(guild, player)) return admit(guild, player);
  // Applying again neither adds a second entry nor fails on a full list. It may start a second
  // timer, but the first admission removes the application and the later timer then finds nothing
  // to do.
  if (!hasApplied(guild, uin)) {
    if (guild.applications.length >= GUILD_MAX_LIMIT.APPLY_COUNT) return GAME_CODE.GUILD_APPLY_IS_FULL;
    guild.applications.unshift({ roleUin: uin, applyTime: world.now() });
  }
  // Only an invented chief answers by himself. Otherwise the application waits for
  // DealWithGuildApply, so SUCCESS here means that it is filed, not that the player has joined.
  if (chiefOf(world, guild)?.isInvented) admitSoon(guild, player, () => hasApplied(guild, uin));
  return SUCCESS;
});

serveMembers('logic/guild/GetGuildApplyList', (_request, { world }, guild) => ({
  code: SUCCESS,
  arrGuildApplyList: guild.applications.map(({ roleUin, applyTime }): GuildApply => {
    const { role, level, vip } = playerOf(world, roleUin)!;
    return { roleUin, applyTime, roleName: role.roleName, roleLevel: level, vipLevel: vip, sirdarId: role.sirdarId };
  }),
}));

serveMembers(
  'logic/guild/DealWithGuildApply',
  ({ roleUin, guildDealType }, { world }, guild) => {
    // Without this check an elder could bring in anybody by uin. If admit fails, for instance
    // because the guild is full, the application stays, since join clears it only after its own
    // checks. Every other answer than AGREE drops it, together with an open invitation.
    if (!hasApplied(guild, roleUin)) return GUILD_APPLY_NOT_EXIST;
    if (guildDealType === GUILD_DEAL_APPLY_TYPE.AGREE) return admit(guild, playerOf(world, roleUin)!);
    forgetCandidate(guild, roleUin);
    return SUCCESS;
  },
  GUILD_POST.ELDER,
);

/** Invites a player into the inviter's guild. */
export function inviteToGuild(inviter: Player, invited: Player): GAME_CODE {
  const guild = guildOf(inviter);
  if (!guild) return GAME_CODE.GUILD_NOT_MEMBER;
  if (guildOf(invited)) return GUILD_HAS_ALREADY_GUILD;
  if (!invited.isInvented && !invited.connections.comm) return GAME_CODE.PLAYER_IS_OFFLINE;
  // Reads guild.invitedUins anew at each call. Refusing and joining replace that array, so a
  // reference held during the delay would still contain the uin.
  const isInvited = () => guild.invitedUins.includes(invited.uin);
  if (!isInvited()) guild.invitedUins.push(invited.uin);
  if (invited.isInvented) admitSoon(guild, invited, isInvited);
  const { guildId, guildName } = guild;
  const { roleName } = inviter.role;
  invited.push('comm/notify/NotifyInviteData', {
    systemMessageData: { messageType: MESSAGE_TYPE.GUILD_INVITE, message: '', roleName, guildId, guildName },
  });
  return SUCCESS;
}

serveMembers(
  'logic/guild/InviteJoinGuild',
  ({ roleUin }, player) => {
    const invited = playerOf(player.world, roleUin);
    return invited ? inviteToGuild(player, invited) : GAME_CODE.ROLE_NOT_FIND_DB_ROLE;
  },
  GUILD_POST.ELDER,
);

// The request names no guild, so a refusal withdraws the invitations of all guilds.
serve('logic/guild/RefuseGuildInvite', (_request, player) => {
  for (const guild of guildsOf(player.world)) {
    guild.invitedUins = guild.invitedUins.filter((uin) => uin !== player.uin);
  }
  return SUCCESS;
});

// The invitation stands in for the guild's limits, which are not checked here. Once the player has
// joined any guild his other invitations are gone, and after leaving it he needs a new one.
serve('logic/guild/AgreeJoinGuild', ({ guildId }, player) => {
  const guild = findGuild(player.world, guildId);
  if (!guild) return GUILD_NOT_EXIST;
  if (guildOf(player)) return GUILD_HAS_ALREADY;
  return guild.invitedUins.includes(player.uin) ? admit(guild, player) : GUILD_APPLY_NOT_EXIST;
});
