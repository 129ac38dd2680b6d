/**
 * What a player has changed himself. Servers may tell only the others of it: to him it then follows from his request
 * and from the success. It is passed on as if the server had told it, so everything that a message does also happens here.
 */
import { guildServerData } from '../data/guildServerData';
import { roleServerData } from '../data/roleServerData';
import { PHONE_BINDING } from '../define';
import type { ApiRoute, Msg, MsgRoute, Req, Res } from '../protocols';
import type { GuildData, RoleData } from '../protocols/records';

/** A message, as a server would have sent it. */
export type News = { [R in MsgRoute]: readonly [route: R, message: Msg<R>] }[MsgRoute];

/** By route: the news that a success brings, without those that the client has heard already. */
export type OwnNews = { readonly [R in ApiRoute]?: (request: Req<R>, reply: Res<R>) => News[] };

/** The guild with some other fields. A guild that is the same as before is no news. */
function guildWith(fields: Partial<GuildData>): News[] {
  const guildData = guildServerData.getGuildData();
  const isKnown = Object.entries(fields).every(([name, value]) => guildData?.[name as keyof GuildData] === value);
  return guildData && !isKnown
    ? [['logic/notify/NotifyUpdateGuildData', { guildData: { ...guildData, ...fields } }]]
    : [];
}

const noGuild = (): News[] =>
  guildServerData.getGuildData() ? [['logic/notify/NotifyUpdateGuildData', { guildData: null }]] : [];

/** The role with some other fields. */
function roleWith(fields: Partial<RoleData>): News[] {
  const roleData = roleServerData.getRoleData();
  const isKnown = Object.entries(fields).every(([name, value]) => roleData?.[name as keyof RoleData] === value);
  return roleData && !isKnown ? [['logic/notify/NotifyRoleData', { roleData: { ...roleData, ...fields } }]] : [];
}

export const logicOwnNews: OwnNews = {
  'logic/guild/UpdateGuildLimit': ({ roleLevel, roleVipLevel }) =>
    guildWith({ guildLimitLevel: roleLevel, guildLimitVipLevel: roleVipLevel }),
  'logic/guild/UpdateGuildBulletin': ({ guildBulletin }) => guildWith({ bulletin: guildBulletin }),
  'logic/guild/UpdateGuildName': ({ guildName }) => guildWith({ guildName }),
  'logic/guild/QuitGuild': noGuild,
  'logic/guild/DeleteGuild': noGuild,
  'logic/role/ChangeRoleName': ({ roleName }) => roleWith({ roleName }),
  'logic/game/RequestBindPhoneNumber': ({ phoneNumber, status }) =>
    roleWith({ phoneNumber: status === PHONE_BINDING.UNBIND ? '' : phoneNumber }),
};
