/**
 * What a player has changed himself. Servers may tell only the others of it: to him it then follows from his request
 * and from the success. It is passed on as if the server had told it, so everything that a message does also happens here.
 */
import { battleServerData } from '../data/battleServerData';
import { guildServerData } from '../data/guildServerData';
import { roleServerData } from '../data/roleServerData';
import { BATTLE_RESULT_TYPE, GAME_CODE, MATCH_STATUS, PHONE_BINDING, TEAM_STATUS } from '../define';
import type { ApiRoute, Msg, MsgRoute, Req, Res } from '../protocols';
import type { GuildData, RoleData, TeamData } from '../protocols/records';
import { newsOfWin } from './wonStage';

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
  'logic/battle/SendBattleGameOver': (_request, { battleGameResultData }) =>
    battleGameResultData ? newsOfWin(battleGameResultData) : [],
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

// ---------------------------------------------------------------- teams

const ownTeam = (teamId: number): TeamData | null => {
  const team = battleServerData.getTeamData();
  return team?.teamId === teamId ? team : null;
};

/** The player's team, if it was formed by this queue. */
const matchedTeam = (matchType: number): TeamData | null => {
  const team = battleServerData.getTeamData();
  return team?.matchType === matchType ? team : null;
};

/** A member has left the player's team, who may be the player himself. The next one leads it then. */
function memberLeft(teamId: number, uin: number, battleResultType = BATTLE_RESULT_TYPE.NONE): News[] {
  const team = ownTeam(teamId);
  const member = team?.arrTeamStatusList.find((one) => one.uin === uin);
  if (!team || !member) return [];
  const others = team.arrTeamStatusList.filter((one) => one !== member);
  const captain = others.find((one) => one.uin === team.captainUin) ?? others[0];
  const teamData: TeamData = {
    ...team,
    status: captain ? team.status : TEAM_STATUS.IDLE,
    captainUin: captain?.uin ?? 0,
    captainName: captain?.name ?? '',
    playerCount: others.length,
    arrTeamStatusList: others.map((one) => ({ ...one, isCaptain: one === captain })),
  };
  return [['team/notify/NotifyLeaveTeam', { teamStatus: { ...member, battleResultType }, teamData }]];
}

/** The player waits in this queue from now on, or, with `NONE`, no longer. The counts of the others stay as they were. */
function queued(matchType: number, matchStatus: MATCH_STATUS): News[] {
  const { teamMatchMember: last } = battleServerData;
  const { NONE } = MATCH_STATUS;
  const isKnown = (battleServerData.matchStatusIn(matchType) === NONE) === (matchStatus === NONE);
  if (isKnown) return [];
  const { teamCount = 0, memberCount = 0 } = last?.matchType === matchType ? last : {};
  const uin = roleServerData.getCurrentUin();
  return [['team/notify/NotifyTeamMatchMember', { matchType, teamCount, memberCount, uin, matchStatus }]];
}

export const teamOwnNews: OwnNews = {
  'team/battle/JoinTeam': (_request, { teamData }) =>
    teamData && !ownTeam(teamData.teamId)
      ? [['team/notify/NotifyUpdateTeamData', { teamId: teamData.teamId, teamData }]]
      : [],
  'team/battle/LeaveTeam': ({ teamId, uin, battleResultType }) => memberLeft(teamId, uin, battleResultType),
  'team/battle/KickTeam': ({ teamId, kickUin }) => memberLeft(teamId, kickUin),
  'team/battle/ChangeMap'({ teamId, mapId }) {
    const team = ownTeam(teamId);
    return team && team.mapId !== mapId
      ? [['team/notify/NotifyUpdateTeamData', { teamId, teamData: { ...team, mapId } }]]
      : [];
  },
  'team/match/EnterTeamMatch': ({ matchType }) => (matchedTeam(matchType) ? [] : queued(matchType, MATCH_STATUS.IDLE)),
  // The match may just have been found.
  'team/match/CancelTeamMatch'({ matchType, uin }) {
    const team = matchedTeam(matchType);
    return [...(team ? memberLeft(team.teamId, uin) : []), ...queued(matchType, MATCH_STATUS.NONE)];
  },
};

const NO_SUCH_TEAM: readonly unknown[] = [GAME_CODE.TEAM_ID_INVALID, GAME_CODE.TEAM_NULL, GAME_CODE.TEAM_NOT_EXIST];

/** What a refusal tells of a team: that it is gone, or that somebody is no longer in it. */
export function newsOfRefusal<R extends ApiRoute>(route: R, request: Req<R>, code: unknown): News[] {
  const { teamId = 0, kickUin = roleServerData.getCurrentUin() } = request as { teamId?: number; kickUin?: number };
  const isKnown = ownTeam(teamId) !== null || teamId in battleServerData.getTeamDatas();
  if (!isKnown) return [];
  const isOut = code === GAME_CODE.TEAM_NOT_IN_TEAM;
  if (isOut || (route === 'team/battle/LeaveTeam' && NO_SUCH_TEAM.includes(code))) return memberLeft(teamId, kickUin);
  return NO_SUCH_TEAM.includes(code) ? [['team/notify/NotifyDeleteTeamById', { teamId }]] : [];
}
