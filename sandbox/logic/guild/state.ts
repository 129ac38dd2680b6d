/** The guilds of a world, and who belongs to which. */
import { analysesGuildConfig } from '../../../src/config/analysesGuildConfig';
import { dateText } from '../../../src/core/timeUtil';
import type { GUILD_POST } from '../../../src/define';
import { keptByWorld } from '../../kept';
import type { Player } from '../../Player';
import type { World } from '../../World';
import { firstGuilds } from './firstGuilds';

export interface Membership {
  roleUin: number;
  post: GUILD_POST;
  lastOnlineTime: number;
  contributionTotal: number;
  /** What the member gave in the month of `lastContributionTime`. */
  monthContribute: number;
  lastContributionTime: number;
  /** What the guild's leaders have noted about the member. */
  remark?: string;
}

export interface Guild {
  guildId: number;
  guildName: string;
  bulletin: string;
  guildLimitLevel: number;
  guildLimitVipLevel: number;
  contribution: number;
  members: Membership[];
  /** All that was ever given to each building, by its id. */
  materials: Record<number, number>;
  applications: { roleUin: number; applyTime: number }[];
  invitedUins: number[];
  /** The newest line first. */
  log: string[];
}

const MAX_LOG = 1000;

/** Ids are never used again, so that what other features keep by a guild's id never passes to a new guild. */
export const guildRegister = keptByWorld('guilds', (world): { guilds: Guild[]; lastId: number } => {
  const guilds = firstGuilds(world);
  return { guilds, lastId: guilds.at(-1)!.guildId };
});

export const guildsOf = (world: World): Guild[] => guildRegister(world).guilds;

export const findGuild = (world: World, guildId: number): Guild | undefined =>
  guildsOf(world).find((guild) => guild.guildId === guildId);

export const memberOf = (guild: Guild, uin: number): Membership | undefined =>
  guild.members.find((member) => member.roleUin === uin);

export const guildOf = ({ world, uin }: Player): Guild | undefined =>
  guildsOf(world).find((guild) => memberOf(guild, uin));

/** The level of the player's guild; 0 without a guild. */
export function guildLevelOf(player: Player): number {
  const guild = guildOf(player);
  return guild ? analysesGuildConfig.levelOfGuild(guild) : 0;
}

/** The guild as other players see it above the player's head. */
export function guildBadgeOf(player: Player): Pick<Guild, 'guildId' | 'guildName'> {
  const { guildId = 0, guildName = '' } = guildOf(player) ?? {};
  return { guildId, guildName };
}

export function writeLog(world: World, guild: Guild, line: string): void {
  guild.log.unshift(`${dateText(world.now())}  ${line}`);
  guild.log.splice(MAX_LOG);
}
