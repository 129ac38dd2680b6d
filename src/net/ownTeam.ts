/** What becomes of the player's own team around a battle: he leaves it, or tells it that he is back. */
import { EventListener } from '../core/EventListener';
import { battleServerData } from '../data/battleServerData';
import { roleServerData } from '../data/roleServerData';
import { BATTLE_RESULT_TYPE, MATCH_TYPE } from '../define';
import { FORM_EVENT } from '../define/client';
import { timers } from '../engine';
import type { TeamData } from '../protocols/records';
import { refusalAsReply, succeeded } from './success';
import { LEFT_QUEUE, teamClient } from './TeamClient';

/** Delay before a refused message is sent again: the player's team waits for it, and only this client can send it. */
const REPEAT_MS = 3000;

/**
 * Leaves the player's team or queue before he fights alone. Otherwise the team would call him out of his battle, or
 * wait for him. Returns a message for the player, '' when there was nothing to leave.
 */
export async function partToFightAlone(): Promise<string> {
  const words = teamClient.leaveQueue() ? LEFT_QUEUE : farewellTo(battleServerData.getTeamData());
  await leaveOwnTeam();
  return words;
}

/** Leaves a queue or a team that has taken the player in after his battle alone began. */
export async function keepFightingAlone(): Promise<void> {
  if (!battleServerData.isFightingAlone) return;
  if (teamClient.leaveQueue()) EventListener.emit(FORM_EVENT.QUEUE_LEFT, LEFT_QUEUE);
  await leaveOwnTeam();
}

function farewellTo(team: TeamData | null): string {
  if (!team || !ownPlaceIn(team)) return '';
  // A queue found this match while the player's own battle was loading.
  if (team.matchType !== MATCH_TYPE.NONE) return '已退出匹配到的比赛';
  return team.arrTeamStatusList.length > 1 ? '已离开队伍' : '';
}

async function leaveOwnTeam(): Promise<void> {
  const team = battleServerData.getTeamData();
  if (!team || !ownPlaceIn(team)) return;
  // In a match the opponent waits until he is told that the player has dropped out: that is what EXCEPTION says.
  await leaveTeam(team, team.matchType === MATCH_TYPE.NONE ? BATTLE_RESULT_TYPE.NONE : BATTLE_RESULT_TYPE.EXCEPTION);
}

/** Whether a queue has formed this team for one battle. */
export const isMatched = ({ matchType }: TeamData): boolean =>
  matchType === MATCH_TYPE.FOUR_PASS || matchType === MATCH_TYPE.SINGLE_MATCH;

/** Leaves a team that `isMatched`, and with it the player's place in its queue. */
export async function leaveMatchedTeam(team: TeamData): Promise<void> {
  if (!succeeded(await leaveTeam(team))) return;
  // The server's own message about this may come later.
  battleServerData.setTeamData(null);
  battleServerData.setTeamMatchMember(null);
}

/** Leaves the team of a player who cannot enter its battle, so that nobody waits for him. */
export async function dropOutOfTeam(): Promise<void> {
  const team = battleServerData.getTeamData();
  if (!team) return;
  const reply = refusalAsReply(await leaveTeam(team, BATTLE_RESULT_TYPE.EXCEPTION));
  const isRefused = reply.isSucc && !succeeded(reply);
  if (isRefused)
    timers.after(REPEAT_MS, () => battleServerData.getTeamData()?.teamId === team.teamId && dropOutOfTeam());
}

/** Tells the team server that the player is back from a battle with friends. Until all are, it starts no other one. */
export async function endTeamBattle(): Promise<void> {
  const team = battleServerData.getTeamData();
  const own = team && ownPlaceIn(team);
  if (!team || !own?.isStartBattle || battleServerData.battleCurrentMapId) return;
  const reply = await teamClient.ApiEndTeamBattle(team, own.battleResultType);
  if (!succeeded(reply)) timers.after(REPEAT_MS, endTeamBattle);
}

const ownPlaceIn = (team: TeamData) => team.arrTeamStatusList.find(({ uin }) => uin === roleServerData.getCurrentUin());

export const leaveTeam = ({ teamId, matchType }: TeamData, result = BATTLE_RESULT_TYPE.NONE) =>
  teamClient.ApiLeaveTeam(roleServerData.getCurrentUin(), teamId, matchType, result);
