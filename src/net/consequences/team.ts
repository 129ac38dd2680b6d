/** What a player learns from the success, or the refusal, of his own calls about teams. */
import { battleServerData } from '../../data/battleServerData';
import { roleServerData } from '../../data/roleServerData';
import { BATTLE_RESULT_TYPE, GAME_CODE, MATCH_STATUS, TEAM_STATUS } from '../../define';
import type { Res } from '../../protocols';
import type { TeamData } from '../../protocols/records';
import type { Consequences } from './consequence';
import type { News } from './news';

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
function memberLeft(
  teamId: number,
  uin: number,
  battleResultType = BATTLE_RESULT_TYPE.NONE,
  team = ownTeam(teamId),
): News[] {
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

/** The team that has called the player to a battle, if it was deleted before he has heard that he has left it. */
function deletedTeam(teamId: number): TeamData | null {
  const { team, leavers } = battleServerData.teamBattle ?? {};
  const uin = roleServerData.getCurrentUin();
  const isNews = team?.teamId === teamId && !leavers?.some(({ teamStatus }) => teamStatus.uin === uin);
  return isNews ? { ...team, status: TEAM_STATUS.IDLE } : null;
}

/**
 * The player waits in this queue from now on, or, with `NONE`, no longer.
 * @param counts how many wait there. Without them, their number stays as it was
 */
function queued(matchType: number, matchStatus: MATCH_STATUS, counts?: Res<'team/match/GetTeamMatchStatus'>): News[] {
  const { teamMatchMember: last } = battleServerData;
  const { NONE } = MATCH_STATUS;
  const isKnown = (battleServerData.matchStatusIn(matchType) === NONE) === (matchStatus === NONE);
  if (isKnown) return [];
  const { teamCount = 0, memberCount = 0 } = counts ?? (last?.matchType === matchType ? last : {});
  const uin = roleServerData.getCurrentUin();
  return [['team/notify/NotifyTeamMatchMember', { matchType, teamCount, memberCount, uin, matchStatus }]];
}

const NO_SUCH_TEAM: readonly GAME_CODE[] = [GAME_CODE.TEAM_ID_INVALID, GAME_CODE.TEAM_NULL, GAME_CODE.TEAM_NOT_EXIST];
const NOT_THERE = [GAME_CODE.TEAM_NOT_IN_TEAM, ...NO_SUCH_TEAM];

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
  'team/battle/KickTeam': { spends: false, doneBefore: [GAME_CODE.TEAM_NOT_IN_TEAM] },
  'team/battle/LeaveTeam': {
    spends: false,
    learns: ({ teamId, uin, battleResultType }) =>
      memberLeft(teamId, uin, battleResultType, ownTeam(teamId) ?? deletedTeam(teamId)),
    doneBefore: NOT_THERE,
  },
  'team/battle/StartTeamBattle': { spends: false, doneBefore: [GAME_CODE.TEAM_IS_GAME_PLAYING] },
  'team/match/CancelTeamMatch': {
    spends: false,
    // The match may just have been found.
    learns({ matchType, uin }) {
      const team = matchedTeam(matchType);
      return [...(team ? memberLeft(team.teamId, uin) : []), ...queued(matchType, MATCH_STATUS.NONE)];
    },
    doneBefore: NOT_THERE,
  },
  'team/match/EnterTeamMatch': { spends: false, doneBefore: [GAME_CODE.TEAM_IN_MATCHING] },
  'team/match/GetTeamMatchStatus': {
    spends: false,
    learns: ({ matchType }, reply) => queued(matchType, reply.matchStatus ?? MATCH_STATUS.NONE, reply),
  },
} satisfies Consequences;

/** What any other refusal tells of a team: that it is gone, or that the player is no longer in it. */
export function newsOfRefusal(request: object, code: GAME_CODE): News[] {
  const { teamId = 0 } = request as { teamId?: number };
  if (code === GAME_CODE.TEAM_NOT_IN_TEAM) return memberLeft(teamId, roleServerData.getCurrentUin());
  const isKnown = ownTeam(teamId) !== null || teamId in battleServerData.getTeamDatas();
  return isKnown && NO_SUCH_TEAM.includes(code) ? [['team/notify/NotifyDeleteTeamById', { teamId }]] : [];
}
