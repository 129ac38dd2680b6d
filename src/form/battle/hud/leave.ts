/** Leaving a battle before its result: alone, from a team of friends, or from one that the server has matched. */
import { analysesConfig } from '../../../config/analysesConfig';
import { battleServerData } from '../../../data/battleServerData';
import { cardServerData } from '../../../data/cardServerData';
import { roleServerData } from '../../../data/roleServerData';
import { BATTLE_RESULT_TYPE, BATTLE_STATE, MAP_TYPE, MATCH_TYPE } from '../../../define';
import { isValid } from '../../../engine';
import { succeeded } from '../../../net/success';
import { teamClient } from '../../../net/TeamClient';
import type { TeamStatusData } from '../../../protocols/records';
import { baseTips } from '../../tips/BaseTips';
import type { BattleForm } from '../BattleForm';
import { leaveBattle, releaseBattle } from '../leaving';

export async function onClickLeaveBattle(form: BattleForm): Promise<void> {
  releaseBattle();
  cardServerData.setFourPassCardDataList([]);
  const team = battleServerData.getTeamData();
  const uin = roleServerData.getCurrentUin();
  if (!team) abandonBattle(form);
  else if (team.matchType !== MATCH_TYPE.NONE) {
    const giveUp = () => {
      abandonBattle(form);
      teamClient.ApiCancelTeamMatch(uin, team.matchType);
    };
    baseTips.openView(analysesConfig.getLabelById('match_out_tip'), giveUp, () => {});
  } else {
    // After a success it is the server's news of the departure that leads back to the town.
    const reply = await teamClient.ApiLeaveTeam(uin, form.teamId, team.matchType, BATTLE_RESULT_TYPE.NONE);
    if (isValid(form) && !succeeded(reply)) leaveBattle(form.mapInfo.mapId);
  }
}

export function updateLevelTeamData(form: BattleForm, member: TeamStatusData | undefined): void {
  if (form.teamId === 0) return;
  // Who drops out by a fault is told so by the scene, which then leads him back.
  if (member?.battleResultType === BATTLE_RESULT_TYPE.EXCEPTION) return;
  if (member?.uin === roleServerData.getCurrentUin() && form.mapInfo.mapType !== MAP_TYPE.FOUR_PASS)
    leaveBattle(form.mapInfo.mapId);
}

function abandonBattle(form: BattleForm): void {
  const { battleLogicControl, matchLogicControl } = form.battleBaseScene;
  for (const control of [battleLogicControl, matchLogicControl]) if (control) control.battleState = BATTLE_STATE.NONE;
  leaveBattle(form.mapInfo.mapId);
}
