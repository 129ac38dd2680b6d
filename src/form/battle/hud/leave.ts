/** Leaving a battle before its result: alone, from a team of friends, or from one that the server has matched. */
import { analysesConfig } from '../../../config/analysesConfig';
import { battleServerData } from '../../../data/battleServerData';
import { cardServerData } from '../../../data/cardServerData';
import { roleServerData } from '../../../data/roleServerData';
import { BATTLE_RESULT_TYPE, BATTLE_STATE, MAP_TYPE, MATCH_TYPE } from '../../../define';
import { isValid } from '../../../engine';
import { succeeded } from '../../../net/success';
import { teamClient } from '../../../net/TeamClient';
import type { TeamData, TeamStatusData } from '../../../protocols/records';
import { askBeforeLoss } from '../../tips/ask';
import type { BattleForm } from '../BattleForm';
import { leaveBattle, releaseBattle } from '../leaving';
import { hasResult } from './controls';
import { initBattleTeamData } from './sidePanels';

const { NONE, READY } = BATTLE_STATE;

/** Alone it is only offered before the start. The others go on without whoever leaves them, so he is asked first. */
export function onClickLeaveBattle(form: BattleForm): unknown {
  const team = battleServerData.getTeamData();
  if (!team) return abandonBattle(form);
  // Nobody has lost a pass that he has only waited for.
  const isDefeat = team.matchType !== MATCH_TYPE.NONE && isAtStake(form);
  const label = isDefeat ? 'match_out_tip' : 'team_out_tip';
  // When the battle ends meanwhile, its result leads on.
  const isRunning = () => isValid(form) && !hasResult(form);
  return askBeforeLoss(analysesConfig.getLabelById(label), () => leaveTeam(form, team), isRunning);
}

/** From its start until the server has its result, a battle would be lost with the page. An editor's test never counts. */
export function isAtStake({ battleBaseScene, battleGameResultData }: BattleForm): boolean {
  const state = battleBaseScene.battleLogicControl?.battleState ?? NONE;
  return state !== NONE && state !== READY && !battleGameResultData && !battleServerData.isMapTest;
}

/** For a battle that is over and has no result to lead on. */
export function leaveWithoutResult(form: BattleForm): unknown {
  const team = battleServerData.getTeamData();
  return team ? leaveTeam(form, team) : abandonBattle(form);
}

const leaveTeam = (form: BattleForm, team: TeamData) =>
  team.matchType === MATCH_TYPE.NONE ? leaveFriends(form, team) : giveUpMatch(form, team);

function giveUpMatch(form: BattleForm, { matchType }: TeamData): void {
  abandonBattle(form);
  void teamClient.ApiCancelTeamMatch(roleServerData.getCurrentUin(), matchType);
}

/** After a success it is the server's news of the departure that leads back to the town. */
async function leaveFriends(form: BattleForm, { matchType }: TeamData): Promise<void> {
  releaseBattle();
  const uin = roleServerData.getCurrentUin();
  const reply = await teamClient.ApiLeaveTeam(uin, form.teamId, matchType, BATTLE_RESULT_TYPE.NONE);
  if (isValid(form) && !succeeded(reply)) leaveBattle(form.mapInfo.mapId);
}

export function updateLevelTeamData(form: BattleForm, member: TeamStatusData): void {
  if (form.teamId === 0) return;
  if (member.uin !== roleServerData.getCurrentUin()) return void initBattleTeamData(form);
  // Who drops out by a fault is told so by the scene, which then leads him back.
  if (member.battleResultType === BATTLE_RESULT_TYPE.EXCEPTION) return;
  // Four strangers part with their result, which leads on, and may still have to be sent.
  const partsWithResult = form.mapInfo.mapType === MAP_TYPE.FOUR_PASS && (hasResult(form) || form.unsentResult);
  if (!partsWithResult) leaveBattle(form.mapInfo.mapId);
}

function abandonBattle(form: BattleForm): void {
  releaseBattle();
  cardServerData.setFourPassCardDataList([]);
  const { battleLogicControl, matchLogicControl } = form.battleBaseScene;
  for (const control of [battleLogicControl, matchLogicControl]) control?.setBattleStatus(BATTLE_STATE.NONE);
  leaveBattle(form.mapInfo.mapId);
}
