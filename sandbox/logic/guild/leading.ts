/** A guild from its founding to its end: its settings, its posts and its log. */
import { MathUtil } from '../../../src/core/mathUtil';
import {
  DIST_GUILD_POST_NAME,
  GAME_CODE,
  GAME_PROP_ID,
  GUILD_MAX_LIMIT,
  GUILD_POST,
  ROLE_BASE_ID,
} from '../../../src/define';
import type { Player } from '../../Player';
import { changeLook } from '../../room/town';
import { serve } from '../../serve';
import type { World } from '../../World';
import { playerOf } from './folk';
import { join, part, tellGuildless } from './membership';
import { guildRecord, playersOf, pushGuild, pushMember, pushWholeGuild } from './records';
import { serveMembers } from './serveMembers';
import { type Guild, guildOf, guildRegister, guildsOf, memberOf, writeLog } from './state';

/**
 * Serves what a guild's leaders and members do to the guild itself: founding, settings, posts,
 * handing over, leaving and dissolving. Except for founding, the requests go through serveMembers,
 * some with a required post. Handlers check first, then change the shared Guild object, and only
 * then send messages, because these are built from its current state. Whatever is aimed at another
 * member passes through toSubordinate, which compares posts; a smaller post number is the higher
 * rank.
 */
const { SUCCESS, GUILD_NOT_MEMBER, GUILD_INSUFFICIENT_PERMISSIONS, GUILD_POST_NOT_EXCHANGE } = GAME_CODE;
const { CHIEF_MAN, ASSISTANT, ELDER, MEMBER } = GUILD_POST;

const FOUNDING_COST = 100;
const FREE_FROM_VIP = 3;
const MIN_TEXT = 3;
const MAX_NAME = 12;
const MAX_REMARK = 20;

/**
 * Lengths from 3 to 12 pass, both included. Callers trim the name first, so spaces around it
 * neither count nor make a taken name look new. A guild that asks for its present name is refused
 * as well, since it finds itself in the list.
 */
function checkName(world: World, name: string): GAME_CODE {
  if (name.length < MIN_TEXT || name.length > MAX_NAME) return GAME_CODE.GUILD_NAME_LENGTH_NOT_ENOUGH;
  return guildsOf(world).some(({ guildName }) => guildName === name) ? GAME_CODE.GUILD_NAME_IS_EXIST : SUCCESS;
}

function checkBulletin({ length }: string): GAME_CODE {
  if (length < MIN_TEXT) return GAME_CODE.GUILD_BULLETIN_LENGTH_NOT_ENOUGH;
  return length > GUILD_MAX_LIMIT.BULLETIN_LENGTH ? GAME_CODE.GUILD_BULLETIN_TOO_LONG : SUCCESS;
}

const note = (player: Player, guild: Guild, deed: string) =>
  writeLog(player.world, guild, `${player.role.roleName} ${deed}`);

serve('logic/guild/CreateGuild', ({ guildData }, player) => {
  const { world } = player;
  const { bulletin, guildLimitLevel, guildLimitVipLevel } = guildData;
  const guildName = guildData.guildName.trim();
  if (guildOf(player)) return GAME_CODE.GUILD_HAS_ALREADY;
  // VIP 2 pays 100 and VIP 3 founds for nothing.
  const cost = { [ROLE_BASE_ID.MONEY]: player.vip < FREE_FROM_VIP ? FOUNDING_COST : 0 };
  // find gives the first failed check, or undefined if both passed. Only then does ?? go on to
  // pay, so a bad name or bulletin costs nothing.
  const code =
    [checkName(world, guildName), checkBulletin(bulletin)].find((one) => one !== SUCCESS) ?? player.pay(cost);
  if (code !== SUCCESS) return code;

  // The id comes from a counter that only grows, so a new guild does not inherit the recharges
  // kept under the id of a dissolved one.
  const guild: Guild = {
    guildId: ++guildRegister(world).lastId,
    guildName,
    bulletin,
    guildLimitLevel,
    guildLimitVipLevel,
    contribution: 0,
    members: [],
    materials: {},
    applications: [],
    invitedUins: [],
    log: [],
  };
  // The guild is registered before its founder joins, because join sends him the guild that
  // guildOf(player) finds. He must enter as CHIEF_MAN, since guildRecord cannot do without a
  // chief. The code from join is not needed: he was found guildless above, and the guild is empty.
  guildsOf(world).push(guild);
  join(guild, player, CHIEF_MAN);
  note(player, guild, '创建了公会');
  return { code, guildData: guildRecord(world, guild) };
});

serveMembers(
  'logic/guild/DeleteGuild',
  (_request, { world }, guild) => {
    // The guild goes first, so that its members count as guildless when tellGuildless looks them
    // up. The removed object still holds the member list for the loop.
    guildsOf(world).splice(guildsOf(world).indexOf(guild), 1);
    for (const player of playersOf(world, guild)) tellGuildless(player);
    return SUCCESS;
  },
  CHIEF_MAN,
);

// stop is exclusive and may lie past the end: with 434 lines, start 420 and stop 440 give the last
// 14. total tells the client how much there is to page through.
serveMembers('logic/guild/GetGuildLogList', ({ start, stop }, _player, { log }) => ({
  code: SUCCESS,
  arrGuildLogList: log.slice(start, stop),
  total: log.length,
}));

// ---------------------------------------------------------------- settings

function change(player: Player, guild: Guild, settings: Partial<Guild>, deed: string): GAME_CODE {
  // Changes the guild in place. This has to come before pushGuild, which reads the new settings
  // from the same object.
  Object.assign(guild, settings);
  note(player, guild, deed);
  pushGuild(player.world, guild);
  return SUCCESS;
}

serveMembers(
  'logic/guild/UpdateGuildLimit',
  ({ roleLevel, roleVipLevel }, player, guild) =>
    change(player, guild, { guildLimitLevel: roleLevel, guildLimitVipLevel: roleVipLevel }, '修改了入会条件'),
  ASSISTANT,
);

serveMembers(
  'logic/guild/UpdateGuildBulletin',
  ({ guildBulletin: bulletin }, player, guild) => {
    const code = checkBulletin(bulletin);
    return code === SUCCESS ? change(player, guild, { bulletin }, '更新了公会宣言') : code;
  },
  ASSISTANT,
);

serveMembers(
  'logic/guild/UpdateGuildName',
  (request, player, guild) => {
    const guildName = request.guildName.trim();
    const code = checkName(player.world, guildName);
    if (code !== SUCCESS) return code;
    // The renaming prop is taken only after the name has passed, so a refused name does not use it
    // up. From here on nothing else can refuse the request.
    if (!player.takeProp(MathUtil.hex2int(GAME_PROP_ID.GUILD_NAME), 1)) return GAME_CODE.PROP_NOT_ENOUGH;
    change(player, guild, { guildName }, `把公会改名为 ${guildName}`);
    for (const member of playersOf(player.world, guild)) {
      changeLook(member, { guildName });
      // The records of all members contain the guild's name too.
      pushWholeGuild(member);
    }
    return SUCCESS;
  },
  ASSISTANT,
);

// ---------------------------------------------------------------- members

serveMembers('logic/guild/GetGuildMemberRankList', (_request, _player, { members }) => ({
  code: SUCCESS,
  distMemberContributions: Object.fromEntries(members.map((member) => [member.roleUin, member.contributionTotal])),
}));

/** Does something to a member whose post is below the player's own; refuses it for all others. */
function toSubordinate(
  player: Player,
  guild: Guild,
  uin: number,
  deed: (other: Player, post: GUILD_POST) => GAME_CODE,
) {
  // A uin outside the guild and a member whose player no longer exists are refused alike.
  const member = memberOf(guild, uin);
  const other = playerOf(player.world, uin);
  if (!member || !other) return GUILD_NOT_MEMBER;
  // The comparison is strict: an assistant can act on elders and plain members, but not on another
  // assistant, the chief or himself.
  return member.post > memberOf(guild, player.uin)!.post ? deed(other, member.post) : GUILD_INSUFFICIENT_PERMISSIONS;
}

/**
 * Checks nothing itself; the callers decide whether the post may be given. The log line names the
 * appointed member, not the one who appointed him.
 */
function appoint(guild: Guild, player: Player, post: GUILD_POST): void {
  memberOf(guild, player.uin)!.post = post;
  note(player, guild, `成为了${DIST_GUILD_POST_NAME[post]}`);
  pushMember(guild, player);
}

serveMembers('logic/guild/UpdateMemberPost', ({ roleUin, post }, player, guild) =>
  toSubordinate(player, guild, roleUin, (other, held) => {
    // CHIEF_MAN is not in the list, so the leadership changes hands only through TransferGuild.
    if (post === held || ![ASSISTANT, ELDER, MEMBER].includes(post)) return GUILD_POST_NOT_EXCHANGE;
    // Nobody gives a post above his own, but his own is allowed: an elder can make a plain member
    // an elder.
    if (post < memberOf(guild, player.uin)!.post) return GUILD_INSUFFICIENT_PERMISSIONS;
    // Counts before the change. The member himself is never among the assistants when that post is
    // asked for, since keeping the same post was refused above.
    const assistants = guild.members.filter((member) => member.post === ASSISTANT).length;
    if (post === ASSISTANT && assistants >= GUILD_MAX_LIMIT.ASSISTANT_COUNT) return GAME_CODE.GUILD_ASSISTANT_IS_FULL;
    appoint(guild, other, post);
    return SUCCESS;
  }),
);

serveMembers('logic/guild/UpdateMemberRemark', ({ roleUin, remark }, player, guild) =>
  toSubordinate(player, guild, roleUin, (other) => {
    // A longer remark is cut to 20 characters rather than refused.
    memberOf(guild, roleUin)!.remark = remark.slice(0, MAX_REMARK);
    pushMember(guild, other);
    return SUCCESS;
  }),
);

serveMembers('logic/guild/ExpelGuild', ({ roleUin }, player, guild) =>
  toSubordinate(player, guild, roleUin, (other) => {
    note(player, guild, `把 ${other.role.roleName} 请出了公会`);
    part(guild, other);
    return SUCCESS;
  }),
);

serveMembers(
  'logic/guild/TransferGuild',
  ({ roleUin }, player, guild) =>
    toSubordinate(player, guild, roleUin, (heir, held) => {
      // Heir and chief swap posts, so the number of assistants stays the same and their limit
      // needs no check.
      if (held !== ASSISTANT) return GUILD_POST_NOT_EXCHANGE;
      appoint(guild, heir, CHIEF_MAN);
      appoint(guild, player, ASSISTANT);
      // Comes after both appointments, because the guild's record carries the uin and name of its
      // chief.
      pushGuild(player.world, guild);
      return SUCCESS;
    }),
  CHIEF_MAN,
);

// Letting the chief go would do more than leave the guild without a leader: chiefOf expects to
// find one, and every later guildRecord would throw.
serveMembers('logic/guild/QuitGuild', (_request, player, guild) => {
  // A guild always has a chief. He can only hand it over or dissolve it.
  if (memberOf(guild, player.uin)!.post === CHIEF_MAN) return GUILD_INSUFFICIENT_PERMISSIONS;
  note(player, guild, '退出了公会');
  part(guild, player);
  return SUCCESS;
});
