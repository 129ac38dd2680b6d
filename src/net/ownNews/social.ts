/** What a player learns from the success of his own calls about guilds and friends. */
import { guildServerData } from '../../data/guildServerData';
import { roleServerData } from '../../data/roleServerData';
import { GUILD_POST } from '../../define';
import type { GuildData, GuildMember } from '../../protocols/records';
import { type News, newsOfChange, type OwnNews } from './news';

/** How a message tells what has become of a member. */
const [LEFT, CHANGED] = [2, 3];

const guildWith = (fields: Partial<GuildData>): News[] =>
  newsOfChange(guildServerData.getGuildData(), fields, (guildData) => [
    'logic/notify/NotifyUpdateGuildData',
    { guildData },
  ]);

const noGuild = (): News[] =>
  guildServerData.getGuildData() ? [['logic/notify/NotifyUpdateGuildData', { guildData: null }]] : [];

const memberWith = (roleUin: number, fields: Partial<GuildMember>): News[] =>
  newsOfChange(guildServerData.getGuildMemberByUin(roleUin), fields, (guildMember) => [
    'logic/notify/NotifyUpdateGuildMember',
    { guildMember, opt: CHANGED },
  ]);

/** The number of members may have been told before the member himself was removed. */
function withoutMember(roleUin: number): News[] {
  const guildMember = guildServerData.getGuildMemberByUin(roleUin);
  if (!guildMember) return [];
  const { length } = guildServerData.getGuildMemberList();
  const counted = guildServerData.getGuildData()?.memberCount;
  return [
    ['logic/notify/NotifyUpdateGuildMember', { guildMember, opt: LEFT }],
    ...(counted === length ? guildWith({ memberCount: length - 1 }) : []),
  ];
}

/** What the former chief has become is up to the server. Until it tells, he counts as a plain member. */
function newChief(chiefMan: number): News[] {
  const me = roleServerData.getCurrentUin();
  const wasChief = guildServerData.getGuildMemberByUin(me)?.post === GUILD_POST.CHIEF_MAN;
  const chiefManName = guildServerData.getGuildMemberByUin(chiefMan)?.roleName ?? '';
  return [
    ...memberWith(chiefMan, { post: GUILD_POST.CHIEF_MAN }),
    ...(wasChief ? memberWith(me, { post: GUILD_POST.MEMBER }) : []),
    ...guildWith({ chiefMan, chiefManName }),
  ];
}

export const socialNews: OwnNews = {
  // No message tells of friends, so these two rows store the change themselves.
  'logic/friend/AddFriendData'(_request, { friendData }) {
    if (friendData) roleServerData.updateFriendData(friendData);
    return [];
  },
  'logic/friend/DeleteFriendData'({ friendUin }) {
    roleServerData.deleteFriendData(friendUin);
    return [];
  },
  'logic/guild/CreateGuild': (_request, { guildData }) =>
    guildData && guildData.guildId !== guildServerData.getGuildData()?.guildId
      ? [['logic/notify/NotifyUpdateGuildData', { guildData }]]
      : [],
  'logic/guild/UpdateGuildLimit': ({ roleLevel, roleVipLevel }) =>
    guildWith({ guildLimitLevel: roleLevel, guildLimitVipLevel: roleVipLevel }),
  'logic/guild/UpdateGuildBulletin': ({ guildBulletin }) => guildWith({ bulletin: guildBulletin }),
  'logic/guild/UpdateGuildName': ({ guildName }) => guildWith({ guildName }),
  'logic/guild/UpdateMemberPost': ({ roleUin, post }) => memberWith(roleUin, { post }),
  'logic/guild/TransferGuild': ({ roleUin }) => newChief(roleUin),
  'logic/guild/ExpelGuild': ({ roleUin }) => withoutMember(roleUin),
  'logic/guild/QuitGuild': noGuild,
  'logic/guild/DeleteGuild': noGuild,
};
