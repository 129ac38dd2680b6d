import type { RoomRoleData } from '../protocols/records';
import { guildServerData } from './guildServerData';
import { roleServerData } from './roleServerData';

type Membership = Pick<RoomRoleData, 'guildId' | 'guildName'>;

const NO_GUILD: Membership = { guildId: 0, guildName: '' };

/**
 * The guild of a player in the town. His record there may be as old as his entry, so the own guild's members
 * decide who belongs to that one.
 */
export function guildOf({ uin, guildId, guildName }: Membership & { uin: number }): Membership {
  const own = guildServerData.getGuildData();
  if (uin === roleServerData.getCurrentUin()) return own ?? NO_GUILD;
  if (own && guildServerData.getGuildMemberByUin(uin)) return own;
  return guildId > 0 && guildId !== own?.guildId ? { guildId, guildName } : NO_GUILD;
}
