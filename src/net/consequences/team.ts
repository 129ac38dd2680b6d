/** What a player learns from the success of his own calls about teams. */
import { battleServerData } from '../../data/battleServerData';
import { roleServerData } from '../../data/roleServerData';
import { BATTLE_RESULT_TYPE, GAME_CODE, MATCH_STATUS, TEAM_STATUS } from '../../define';
import type { TeamData } from '../../protocols/records';
import type { Consequences } from './consequence';
import type { News } from './news';

const { NONE } = MATCH_STATUS;

const ownTeam = (teamId: number): TeamData | null => {
  const team = battleServerData.getTeamData();
  return team?.teamId === teamId ? team : null;
};

/** The player has left his team. The next member leads it then. */
function ownLeave(teamId: number, battleResultType = BATTLE_RESULT_TYPE.NONE): News[] {
  const team = ownTeam(teamId);
  const member = team?.arrTeamStatusList.find(({ uin }) => uin === roleServerData.getCurrentUin());
  if (!team || !member) return [];
  const others = team.arrTeamStatusList.filter((one) => one !== member);
  const captain = others.find(({ uin }) => uin === team.captainUin) ?? others[0];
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

const { TEAM_NOT_IN_TEAM, TEAM_ID_INVALID, TEAM_NULL, TEAM_NOT_EXIST } = GAME_CODE;
const NOT_THERE = [TEAM_NOT_IN_TEAM, TEAM_ID_INVALID, TEAM_NULL, TEAM_NOT_EXIST];

/** A refusal that says that it is so already counts as a success here. */
export const team = {
  'team/battle/JoinTeam': {
    spends: false,
    // The player is led to his team at once.
    learns: (_request, { teamData }) =>
      teamData && !ownTeam(teamData.teamId)
        ? [['team/notify/NotifyUpdateTeamData', { teamId: teamData.teamId, teamData }]]
        : [],
  },
  'team/battle/KickTeam': { spends: false, doneBefore: [TEAM_NOT_IN_TEAM] },
  'team/battle/LeaveTeam': {
    spends: false,
    // Whether he is in a team decides where he comes out of a battle.
    learns: ({ teamId, battleResultType }) => ownLeave(teamId, battleResultType),
    doneBefore: NOT_THERE,
  },
  'team/battle/StartTeamBattle': { spends: false, doneBefore: [GAME_CODE.TEAM_IS_GAME_PLAYING] },
  'team/match/CancelTeamMatch': { spends: false, doneBefore: NOT_THERE },
  'team/match/EnterTeamMatch': { spends: false },
  'team/match/GetTeamMatchStatus': {
    spends: false,
    // No message repeats it.
    learns({ matchType }, { matchStatus = NONE, teamCount = 0, memberCount = 0 }) {
      const isKnown = (battleServerData.matchStatusIn(matchType) === NONE) === (matchStatus === NONE);
      const queue = { matchType, teamCount, memberCount, uin: roleServerData.getCurrentUin(), matchStatus };
      return isKnown ? [] : [['team/notify/NotifyTeamMatchMember', queue]];
    },
  },
} satisfies Consequences;
