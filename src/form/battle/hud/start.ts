/** Starting a battle, and starting it anew. */
import { hide, setShown, show } from '../../../components/base';
import { analysesConfig } from '../../../config/analysesConfig';
import { formMgr } from '../../../core/formMgr';
import { battleServerData } from '../../../data/battleServerData';
import { guideData } from '../../../data/guide';
import { roleServerData } from '../../../data/roleServerData';
import { BATTLE_STATE, MAP_TYPE } from '../../../define';
import { FIRST_MAP_ID, FOUR_PASS_SPEED } from '../../../define/battle';
import { FormPath } from '../../../define/constant';
import { isValid } from '../../../engine';
import { succeeded } from '../../../net/success';
import { teamClient } from '../../../net/TeamClient';
import { banText, fetchFighter } from '../../../scene/battle/scenes/fighter';
import { checkVitality } from '../../chapter/stageStart';
import { baseTips } from '../../tips/messageBox';
import type { BattleForm } from '../BattleForm';
import { pauseIfCovered } from './controls';
import { battleCardBagAction, drawSlots, getBattleCardInfoList } from './deck';
import { isGuidedBattle, updateBeginnerGuideData } from './guideHooks';
import { resetMenuCardStatus, updateCardMenuBattleState, updateStartBattleCardGrid } from './hand';
import { showMapFacts } from './progress';

export async function onClickStartBattle(form: BattleForm): Promise<void> {
  if (form.hasStarted) return;
  // A lent card may have gone back since the player chose it.
  drawSlots(form);
  if (isGuidedBattle(form)) updateBeginnerGuideData(form);
  if (getBattleCardInfoList(form).length === 0)
    return takeBackStart(form, analysesConfig.getLabelById('select_card_tip'));
  showStartingButtons(form);
  if (!checkVitality(form.mapInfo)) return takeBackStart(form);
  battleCardBagAction(form, false);
  await (form.teamId > 0 ? startTeamBattle(form) : startSingleBattle(form));
  battleServerData.setMaxBattleSpeedTime(roleServerData.getMaxBattleSpeedValue());
}

function showStartingButtons(form: BattleForm): void {
  const { mapId, mapType } = form.mapInfo;
  hide(form.beginBattleBtn);
  if (form.teamId > 0) hide(form.leaveBattleBtn);
  const isFirst = mapId === FIRST_MAP_ID && mapType === MAP_TYPE.BASE && !battleServerData.getMapDataById(mapId);
  // The guide hands these over one by one; who has skipped it would wait for them in vain.
  setShown(!isFirst || !guideData.isFirstBattleGuide, form.battleBagBtn, form.shovelBtn, form.speedValueBtn);
  if (isFirst) hide(form.enableMicBtn, form.starAwardNode, form.newRoleAwardNode);
  form.takesDrags = !isFirst;
  if (!guideData.isFirstBattleGuide && mapType !== MAP_TYPE.FUSION) show(form.speedValueBtn);
}

async function startSingleBattle(form: BattleForm): Promise<void> {
  const scene = form.battleBaseScene;
  form.hasStarted = true;
  try {
    await formMgr.openFormPath(FormPath.BATTLE_WAIT_START_FORM);
    if (isValid(form)) await scene.startBattle();
  } finally {
    if (scene.battleLogicControl?.battleState !== BATTLE_STATE.PLAYING) takeBackStart(form);
  }
  // Only now: a paused battle would be taken for one that did not start.
  if (isValid(form)) pauseIfCovered(form);
}

/** The battle itself begins with the team server's word to the scene. */
export async function startTeamBattle(form: BattleForm): Promise<void> {
  form.hasStarted = true;
  const ban = banText();
  if (ban) return takeBackStart(form, ban);
  const { mapId, mapType } = form.mapInfo;
  const fighter = await fetchFighter(mapId, getBattleCardInfoList(form));
  if (!isValid(form)) return;
  if (!fighter) return takeBackStart(form, '获取战斗数据出错');
  const team = battleServerData.getTeamData();
  if (!team) return takeBackStart(form, '组队数据报错');

  const isFourPass = mapType === MAP_TYPE.FOUR_PASS;
  const maxSpeed = isFourPass ? FOUR_PASS_SPEED : roleServerData.getMaxBattleSpeedValue();
  const speed = isFourPass ? maxSpeed : Math.min(team.speedValue, maxSpeed);
  await formMgr.openFormPath(FormPath.BATTLE_WAIT_START_FORM);
  if (!isValid(form)) return takeBackStart(form);
  // Noted before the call: its reply may get lost while the battle takes place all the same.
  const control = form.battleBaseScene.battleLogicControl;
  if (control) control.battleGameOverData.passUniqueId = fighter.passUniqueId;
  const { teamId, matchType } = team;
  const reply = await teamClient.ApiStartTeamBattle(teamId, matchType, speed, maxSpeed, fighter.player, fighter.cards);
  if (isValid(form) && succeeded(reply)) joinTeamBattle(form);
  else takeBackStart(form, '启动战斗数据报错');
}

/** The team server has taken the start. Its reply says so, and so does its setting up the battle, whichever comes first. */
export function joinTeamBattle(form: BattleForm): void {
  if (form.hasJoinedTeam) return;
  form.hasJoinedTeam = true;
  form.hasStarted = true;
  hide(form.battleCardBagNode);
  updateStartBattleBtnStatus(form);
  updateStartBattleCardGrid(form);
  show(form.shovelBtn);
  const isCaptain = battleServerData.getTeamData()?.captainUin === roleServerData.getCurrentUin();
  if (isCaptain || form.mapInfo.mapType === MAP_TYPE.FOUR_PASS) show(form.speedValueBtn);
}

/** After a start that failed the player stands where he stood before it, free to try again or to leave. */
function takeBackStart(form: BattleForm, message?: string): void {
  if (isValid(form) && form.hasJoinedTeam) return;
  formMgr.closeFormPath(FormPath.BATTLE_WAIT_START_FORM);
  if (!isValid(form)) return;
  showWaitingButtons(form);
  if (form.teamId > 0) show(form.leaveBattleBtn);
  if (message) void baseTips.openView(message);
}

/** From here only the player's own tap goes on: an automatic run is over. */
function showWaitingButtons(form: BattleForm): void {
  battleServerData.autoRun = null;
  form.hasStarted = false;
  hide(form.pauseBattleBtn, form.shovelBtn, form.speedValueBtn, form.bulletStatusBtn);
  // Whoever closes the card bag needs it to get back to the start.
  show(form.battleBagBtn);
  battleCardBagAction(form, true);
}

/** The buttons of a running battle. */
export function updateStartBattleBtnStatus(form: BattleForm): void {
  hide(form.beginBattleBtn);
  setShown(form.teamId > 0, form.leaveBattleBtn);
  setShown(form.teamId === 0, form.pauseBattleBtn);
  show(form.passProgressNode, form.bulletStatusBtn);
}

export function restartBattle(form: BattleForm): void {
  form.unsentResult = null;
  form.battleGameResultData = null;
  form.hasJoinedTeam = false;
  form.dropPropLabel.text = '';
  hide(form.battleAwardNode, form.battleGemGroupNode);
  updateCardMenuBattleState(form, BATTLE_STATE.READY);
  showWaitingButtons(form);
  resetMenuCardStatus(form);
  showMapFacts(form);
}
