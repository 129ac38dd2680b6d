import { analysesConfig } from '../../../config/analysesConfig';
import { formMgr } from '../../../core/formMgr';
import { battleServerData } from '../../../data/battleServerData';
import { roleServerData } from '../../../data/roleServerData';
import { BATTLE_RESULT_TYPE, GAME_CODE, type SYNCHRO_TYPE } from '../../../define';
import type { Point } from '../../../engine';
import { teamClient } from '../../../net/TeamClient';
import type { BattleCardData, BattlePlayerData, TeamData } from '../../../protocols/records';
import { EntryFailure } from './loadBattleMap';

// What team battles and matches have to do with the team server, beside its frames.

/** What the server knows of all who fight, by uin. */
export type TeamPlayers = Record<number, BattlePlayerData>;
export type TeamCards = Record<number, Record<string, BattleCardData>>;

export const CONNECTION_LOST = '与队伍的连接已断开';

export function requireTeam(): TeamData {
  const team = battleServerData.getTeamData();
  if (!team) throw new EntryFailure(analysesConfig.getLabelById('battle_1'));
  return team;
}

/** Whether the server took the command. It takes effect when it comes back in a frame. */
export async function sendCommand(type: SYNCHRO_TYPE, id: number, { x, y }: Point = { x: 0, y: 0 }): Promise<boolean> {
  return (await teamClient.ApiSendSynchroBattleData({ type, uin: 0, id, x, y })) === GAME_CODE.SUCCESS;
}

/** The others see it on their loading screens. */
export function reportProgress(finished: number, total: number): void {
  const team = battleServerData.getTeamData();
  if (team) teamClient.ApiReportLoadProgress(team, finished, total, false);
}

export const reportReady = ({ teamId, matchType }: TeamData) => teamClient.ApiReportInitBattle(teamId, matchType, true);

export function hideLoading(): void {
  formMgr.hideLoadingForm();
  formMgr.hideLoadingScene();
}

export const isOwnTeam = ({ teamId }: TeamData): boolean => battleServerData.getTeamData()?.teamId === teamId;

/** Nobody is to wait for a player whose battle could not be set up. */
export function dropOutOfTeam(): void {
  const team = battleServerData.getTeamData();
  if (!team) return;
  teamClient.ApiLeaveTeam(roleServerData.getCurrentUin(), team.teamId, team.matchType, BATTLE_RESULT_TYPE.EXCEPTION);
}
