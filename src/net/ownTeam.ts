/** What becomes of the player's own team around a battle: he leaves it, or tells it that he is back. */
import { analysesGuildConfig } from '../config/analysesGuildConfig';
import { EventListener } from '../core/EventListener';
import { battleServerData } from '../data/battleServerData';
import { guildServerData } from '../data/guildServerData';
import { roleServerData } from '../data/roleServerData';
import { BATTLE_RESULT_TYPE, MATCH_TYPE, TEAM_STATUS } from '../define';
import { SERVER_NOTIFY_CLIENT_FROM, TEAM_DATA_EVENT } from '../define/client';
import { timers } from '../engine';
import { tellsNothing } from '../protocols/calls';
import type { TeamData } from '../protocols/records';
import { refusalAsReply, succeeded } from './success';
import { ownPlaceIn, teamClient } from './TeamClient';

/** Delay before a refused message is sent again: the player's team waits for it, and only this client can send it. */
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

/** Whether the player sits in a team of the guild that he has lost. The team server need not know of that. */
function isOfLostGuild({ mapId }: TeamData): boolean {
  return !guildServerData.getGuildData() && analysesGuildConfig.getGuildTeamInfoByMapId(mapId) !== undefined;
}

/**
 * Leaves a guild's team together with the guild: it would call the player into a battle that counts for nothing. Who is
 * in such a battle leaves the team when he is back.
 */
async function partWithGuild(): Promise<void> {
  const team = battleServerData.getTeamData();
  if (team && isOfLostGuild(team) && !battleServerData.battleCurrentMapId) await leaveOwnTeam();
}
EventListener.on(SERVER_NOTIFY_CLIENT_FROM.NOTIFY_UPDATE_GUILD_DATA, partWithGuild);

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
  if (!team) return;
  const reply = refusalAsReply(await leaveTeam(team, result));
  const isRefused = reply.isSucc && !succeeded(reply);
  if (isRefused)
    timers.after(REPEAT_MS, () => battleServerData.getTeamData()?.teamId === team.teamId && dropOutOfTeam(result));
}

/**
 * Tells the team server that the player is back from a battle with friends. Until all are, it starts no other one. Only
 * a refusal that gives no reason, or a lost reply, is worth another try.
 */
export async function endTeamBattle(): Promise<void> {
  await partWithGuild();
  const team = battleServerData.getTeamData();
  const own = team && ownPlaceIn(team);
  const isCalled = team?.teamId === battleServerData.teamBattle?.team.teamId;
  const isAway = isCalled || own?.isStartBattle || team?.status === TEAM_STATUS.GAMING;
  if (!team || !own || !isAway || battleServerData.battleCurrentMapId) return;
  const reply = refusalAsReply(await teamClient.ApiEndTeamBattle(team, own.battleResultType));
  if (!reply.isSucc || tellsNothing(reply.res)) timers.after(REPEAT_MS, endTeamBattle);
  else battleServerData.teamBattle = null;
}

/** All may be back once a friend has left, but a server may look only when somebody says that he is. */
function endWithoutLeaver(): void {
  const { teamBattle } = battleServerData;
  if (!teamBattle && battleServerData.getTeamData()?.status === TEAM_STATUS.GAMING) void endTeamBattle();
}
EventListener.on(TEAM_DATA_EVENT.UPDATE_LEAVE_TEAM_DATA, () => void timers.after(REPEAT_MS, endWithoutLeaver));

export const leaveTeam = ({ teamId, matchType }: TeamData, result = BATTLE_RESULT_TYPE.NONE) =>
  teamClient.ApiLeaveTeam(roleServerData.getCurrentUin(), teamId, matchType, result);
