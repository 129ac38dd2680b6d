/*
 * Declares the records about guilds: the guild itself, its members and applicants, its buildings,
 * payments and awards, and its rankings and boss battles. Each constant is a schema, and the type
 * of the same name is derived from it with `ValueOf`, so a field is changed in one place only. The
 * records don't nest each other; they are related through ids such as `guildId` and `roleUin`.
 */
import { f, list, num, opt, record, text, type ValueOf } from '../schema';

/**
 * `guildBuilding` is declared as text, not as a list of `GuildBuilding` records, so the two can't
 * be assigned to each other.
 */
export const GuildData = record(
  f('guildId', num),
  f('guildName', text),
  f('server', num),
  f('chiefMan', num),
  f('chiefManName', text),
  f('guildExp', num),
  f('bulletin', text),
  f('memberCount', num),
  f('guildWood', num),
  f('guildSteel', num),
  f('guildCement', num),
  f('guildBuilding', text),
  f('guildLimitLevel', num),
  f('guildLimitVipLevel', num),
  f('contribution', num),
  f('maxMemberCount', num),
);
export type GuildData = ValueOf<typeof GuildData>;

/** The three `week…` fields with Chinese names are not in use. */
export const GuildMember = record(
  f('guildId', num),
  f('guildName', text),
  f('roleUin', num),
  f('roleName', text),
  f('roleLevel', num),
  f('vipLevel', num),
  f('sirdarId', num),
  f('post', num),
  f('remark', text),
  f('lastOnlineTime', num),
  f('contributionToday', num),
  f('contributionTotal', num),
  f('lastContributionTime', num),
  f('weekMojing', num),
  f('weekZhanchang', num),
  f('weekYuanzheng', num),
  f('monthContribute', num),
  f('weekContribute', num),
  f('monthCopyCount', num),
  f('contributeRank', num),
);
export type GuildMember = ValueOf<typeof GuildMember>;

export const GuildBuilding = record(f('buildingId', num), f('level', num), f('propCount', num));
export type GuildBuilding = ValueOf<typeof GuildBuilding>;

export const GuildRechargeData = record(f('money', num), f('updateTime', num));
export type GuildRechargeData = ValueOf<typeof GuildRechargeData>;

/**
 * The role fields have the same names and types as in `GuildMember`, but there is no `guildId`:
 * which guild the application is for must be known from the context.
 */
export const GuildApply = record(
  f('roleUin', num),
  f('roleName', text),
  f('roleLevel', num),
  f('vipLevel', num),
  f('sirdarId', num),
  f('applyTime', num),
);
export type GuildApply = ValueOf<typeof GuildApply>;

/** `awardData` is JSON text. */
export const GuildAwardData = record(
  f('id', num),
  f('uniqueId', num),
  f('awardDesc', text),
  f('awardData', text),
  f('status', num),
);
export type GuildAwardData = ValueOf<typeof GuildAwardData>;

/** One place in a ranking of guilds or members. `roleUin` is 0 for a guild. */
export const GuildBattleRankData = record(
  f('rankIndex', num),
  f('name', text),
  f('score', num),
  f('roleUin', num),
  f('guildId', num),
);
export type GuildBattleRankData = ValueOf<typeof GuildBattleRankData>;

/** The boss battle that is open to the guild. `startData` and `endData` are times of day. */
export const GuildBossInfo = record(
  f('uniqueId', num),
  f('startData', text),
  f('endData', text),
  f('propID', text),
  f('propCount', num),
  opt('minLevel', num),
  opt('maxLevel', num),
  opt('mapId', num),
  opt('bossCount', num),
  opt('arrLogicGroupCountList', list(record(f('logicGroupId', num), f('bossCount', num)))),
);
/**
 * The last five fields may be absent. `bossCount` occurs twice: once for the whole record and once
 * in each entry of `arrLogicGroupCountList`, where it belongs to that entry's `logicGroupId`.
 */
export type GuildBossInfo = ValueOf<typeof GuildBossInfo>;
