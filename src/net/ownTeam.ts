/** What becomes of the player's own team around a battle: he leaves it, or tells it that he is back. */
import { battleServerData } from '../data/battleServerData';
import { roleServerData } from '../data/roleServerData';
import { BATTLE_RESULT_TYPE, type GAME_CODE, MATCH_TYPE } from '../define';
import { timers } from '../engine';
import type { TeamData } from '../protocols/records';
import { refusalAsReply, succeeded } from './success';
import { ownPlaceIn, teamClient } from './TeamClient';

/** Delay before a lost message is sent again: the player's team waits for it, and only this client can send it. */
const REPEAT_MS = 3000;

/**
 * Leaves the player's team or queue before he fights alone. Otherwise the team would call him out of his battle, or
 * wait for him.
 */
export async function partToFightAlone(): Promise<void> {
  teamClient.leaveQueue();
  await leaveOwnTeam();
}

/** Leaves a queue or a team that has taken the player in after his battle alone began. */
export async function keepFightingAlone(): Promise<void> {
  if (battleServerData.isFightingAlone) await partToFightAlone();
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

/**
 * A matched team has fought its only battle, and the player is back. Whatever the server says to his leave, he is free:
 * it may have dissolved the team already.
 */
export async function endMatchedTeam(team: TeamData): Promise<void> {
  await leaveTeam(team);
  if (battleServerData.getTeamData()?.teamId !== team.teamId) return;
  battleServerData.setTeamData(null);
  battleServerData.setTeamMatchMember(null);
}

/** Leaves the team of a player who cannot enter its battle, or go on with it, so that nobody waits for him. */
export async function dropOutOfTeam(result = BATTLE_RESULT_TYPE.EXCEPTION): Promise<void> {
  const team = battleServerData.getTeamData();
  if (team) await leaveTeam(team, result);
}

/**
 * Tells the team server that the player is back from a battle with friends. Until all are, it starts no other one. It may
 * have taken back his `isStartBattle` when the battle began: then it need not wait for this, and a refusal is no news.
 */
export async function endTeamBattle(tellRefusal: (code: GAME_CODE) => void): Promise<void> {
  const { teamBattle, battleCurrentMapId } = battleServerData;
  const team = battleServerData.getTeamData();
  const own = team && ownPlaceIn(team);
  const isAwaited = own?.isStartBattle;
  const wasCalled = teamBattle?.team.teamId === team?.teamId;
  if (!own || !(isAwaited || wasCalled) || battleCurrentMapId) return;
  const reply = refusalAsReply(await teamClient.ApiEndTeamBattle(team, own.battleResultType));
  // His friends may have called him into the next battle before the reply came.
  if (battleServerData.teamBattle !== teamBattle) return;
  if (!reply.isSucc) return void timers.after(REPEAT_MS, () => endTeamBattle(tellRefusal));
  battleServerData.teamBattle = null;
  if (isAwaited && !succeeded(reply)) tellRefusal(reply.res.code);
}

export const leaveTeam = ({ teamId, matchType }: TeamData, result = BATTLE_RESULT_TYPE.NONE) =>
  teamClient.ApiLeaveTeam(roleServerData.getCurrentUin(), teamId, matchType, result);
