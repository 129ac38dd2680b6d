import { bindFields, code } from './fields';
import {
  BattleCardData,
  BattlePlayerData,
  RoleMatchData,
  SynchroBattleData,
  TeamData,
  TeamStatusData,
} from './records';
import { api, bool, f, list, mapByNumber, mapByText, msg, num, opt, text } from './schema';

/** The calls and messages of the team server, for team battles and matches. */
export const team = {
  EnterTeam: api(474, [...bindFields, f('robot', num)], [code]),
  TeamBind: api(475, bindFields, [code]),
  battle: {
    ChangeMap: api(447, [f('teamId', num), f('mapId', num)], [code]),
    EndTeamBattle: api(448, [f('uin', num), f('teamId', num), f('matchType', num), f('battleResultType', num)], [code]),
    EnterTeamBattle: api(449, [f('uin', num), f('teamId', num)], [code]),
    GetTeamDataList: api(450, [], [code, opt('arrTeamDataList', list(TeamData))]),
    InviteTeam: api(451, [], [code]),
    JoinTeam: api(
      452,
      [f('uin', num), f('teamId', num), f('guildId', num), f('mapId', num), f('version', text)],
      [code, opt('teamData', TeamData)],
    ),
    KickTeam: api(453, [f('kickUin', num), f('teamId', num)], [code]),
    LeaveTeam: api(454, [f('uin', num), f('teamId', num), f('matchType', num), f('battleResultType', num)], [code]),
    ReportInitBattle: api(455, [f('teamId', num), f('matchType', num), f('isInitBattle', bool)], [code]),
    ReportLoadProgress: api(
      456,
      [f('teamId', num), f('finished', num), f('total', num), f('isComplete', bool), f('matchType', num)],
      [code],
    ),
    StartTeamBattle: api(
      457,
      [
        f('teamId', num),
        f('matchType', num),
        f('speedValue', num),
        f('maxSpeedValue', num),
        f('battlePlayerData', BattlePlayerData),
        f('distBattleCardData', mapByText(BattleCardData)),
      ],
      [code],
    ),
  },
  match: {
    CancelTeamMatch: api(458, [f('uin', num), f('matchType', num)], [code]),
    EnterTeamMatch: api(459, [f('matchType', num), f('roleMatchData', RoleMatchData)], [code]),
    GetTeamMatchStatus: api(
      460,
      [f('matchType', num)],
      [code, opt('teamCount', num), opt('memberCount', num), opt('matchStatus', num)],
    ),
  },
  notify: {
    EndTeamBattle: msg(461, []),
    EnterTeamBattle: msg(462, [f('teamData', TeamData)]),
    InitTeamBattle: msg(463, [
      f('teamData', TeamData),
      f('distBattlePlayerDatas', mapByNumber(BattlePlayerData)),
      f('distPlayerBattleCardDatas', mapByNumber(mapByText(BattleCardData))),
    ]),
    NotifyChangeMap: msg(464, []),
    NotifyDeleteTeamById: msg(465, [f('teamId', num)]),
    NotifyInviteTeam: msg(466, []),
    NotifyJoinTeam: msg(467, []),
    NotifyLeaveTeam: msg(468, [f('teamStatus', TeamStatusData), f('teamData', TeamData)]),
    NotifyLoadEnd: msg(469, []),
    NotifyLoadProgress: msg(470, [
      f('teamId', num),
      f('arrTeamStatusList', list(TeamStatusData)),
      f('loadingTime', num),
    ]),
    NotifyTeamMatchMember: msg(471, [
      f('matchType', num),
      f('teamCount', num),
      f('memberCount', num),
      f('uin', num),
      f('matchStatus', num),
    ]),
    NotifyUpdateTeamData: msg(472, [f('teamData', TeamData), f('teamId', num)]),
    StartTeamBattle: msg(473, [f('teamData', TeamData)]),
  },
  synchro: {
    SynchroBattleData: msg(476, [f('arrSynchroBattleDataList', list(SynchroBattleData))]),
    SendSynchroBattleData: api(
      477,
      [f('teamId', num), f('synchroBattleData', SynchroBattleData), f('matchType', num)],
      [code],
    ),
  },
};
