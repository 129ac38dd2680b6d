/** Starting a battle, starting it anew, and leaving it. */
import { analysesConfig } from '../../../config/analysesConfig';
import { AudioMgr } from '../../../core/AudioMgr';
import { EventListener } from '../../../core/EventListener';
import { formMgr } from '../../../core/formMgr';
import { battleServerData } from '../../../data/battleServerData';
import { cardServerData } from '../../../data/cardServerData';
import { guideData } from '../../../data/guide';
import { roleServerData } from '../../../data/roleServerData';
import { BATTLE_RESULT_TYPE, BATTLE_STATE, MAP_TYPE, MATCH_TYPE } from '../../../define';
import { ENTER_MAIN_SCENE_TYPE, FORM_EVENT, FormPath } from '../../../define/constant';
import { game, isValid } from '../../../engine';
import { succeeded } from '../../../net/success';
import { teamClient } from '../../../net/TeamClient';
import type { TeamStatusData } from '../../../protocols/records';
import { banText, fetchFighter } from '../../../scene/battle/scenes/fighter';
import { checkVitality } from '../../chapter/stageStart';
import { baseTips } from '../../tips/BaseTips';
import type { BattleForm } from '../BattleForm';
import { FOUR_PASS_SPEED, updateBulletStatus } from './controls';
import { battleCardBagAction, getBattleCardInfoList } from './deck';
import { isGuidedBattle, updateBeginnerGuideData } from './guideHooks';
import { hide, setShown, show } from './HudParts';
import { resetMenuCardStatus, updateCardMenuBattleState, updateStartBattleCardGrid } from './hand';
import { showMapFacts } from './progress';

const FIRST_MAP_ID = 10101;

// ---------------------------------------------------------------- starting

export async function onClickStartBattle(form: BattleForm): Promise<void> {
  if (form.hasStarted) return;
  if (isGuidedBattle(form)) updateBeginnerGuideData(form);
  form.battleGameResultData = null;
  if (getBattleCardInfoList(form).length === 0) {
    battleCardBagAction(form, true);
    baseTips.openView(analysesConfig.getLabelById('select_card_tip'));
    return;
  }
  showStartingButtons(form);
  if (!checkVitality(form.mapInfo)) return;
  battleCardBagAction(form, false);
  await (form.teamId > 0 ? startTeamBattle(form) : startSingleBattle(form));
  battleServerData.setMaxBattleSpeedTime(roleServerData.getMaxBattleSpeedValue());
}

function showStartingButtons(form: BattleForm): void {
  const { mapId, mapType } = form.mapInfo;
  hide(form.beginBattleBtn);
  if (form.teamId > 0) hide(form.leaveBattleBtn);
  // In the very first battle the guide hands the buttons over one by one.
  const isFirst = mapId === FIRST_MAP_ID && mapType === MAP_TYPE.BASE && !battleServerData.getMapDataById(mapId);
  setShown(!isFirst, form.battleBagBtn, form.shovelBtn, form.speedValueBtn);
  if (isFirst) hide(form.enableMicBtn, form.starAwardNode, form.newRoleAwardNode);
  form.takesDrags = !isFirst;
  if (!guideData.isFirstBattleGuide && mapType !== MAP_TYPE.FUSION) show(form.autoBattleBtn, form.speedValueBtn);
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
  const { teamId, matchType } = team;
  const reply = await teamClient.ApiStartTeamBattle(teamId, matchType, speed, maxSpeed, fighter.player, fighter.cards);
  if (!isValid(form) || !succeeded(reply)) return takeBackStart(form, '启动战斗数据报错');

  hide(form.battleCardBagNode);
  updateStartBattleBtnStatus(form);
  updateStartBattleCardGrid(form);
  show(form.shovelBtn);
  if (isFourPass || team.captainUin === roleServerData.getCurrentUin()) show(form.speedValueBtn);
  const control = form.battleBaseScene.battleLogicControl;
  if (control) control.battleGameOverData.passUniqueId = fighter.passUniqueId;
}

/** After a start that failed the player stands where he stood before it, free to try again or to leave. */
function takeBackStart(form: BattleForm, message?: string): void {
  formMgr.closeFormPath(FormPath.BATTLE_WAIT_START_FORM);
  if (!isValid(form)) return;
  showWaitingButtons(form);
  if (form.teamId > 0) show(form.leaveBattleBtn);
  if (message) baseTips.openView(message);
}

function showWaitingButtons(form: BattleForm): void {
  form.hasStarted = false;
  hide(form.pauseBattleBtn, form.shovelBtn, form.speedValueBtn, form.autoBattleBtn);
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
  updateBulletStatus(form);
}

export function restartBattle(form: BattleForm): void {
  form.unsentResult = null;
  hide(form.battleAwardNode, form.battleGemGroupNode);
  updateCardMenuBattleState(form, BATTLE_STATE.READY);
  showWaitingButtons(form);
  resetMenuCardStatus(form);
  showMapFacts(form);
}

// ---------------------------------------------------------------- leaving

export async function onClickLeaveBattle(form: BattleForm): Promise<void> {
  AudioMgr.instance().stopMusic();
  game.resume();
  cardServerData.setFourPassCardDataList([]);
  const team = battleServerData.getTeamData();
  const uin = roleServerData.getCurrentUin();
  if (!team) {
    battleServerData.autoBattleMapId = 0;
    abandonBattle(form);
  } else if (team.matchType !== MATCH_TYPE.NONE) {
    const giveUp = () => {
      abandonBattle(form);
      teamClient.ApiCancelTeamMatch(uin, team.matchType);
    };
    baseTips.openView(analysesConfig.getLabelById('match_out_tip'), giveUp, () => {});
  } else {
    // After a success it is the server's news of the departure that leads back to the town.
    const reply = await teamClient.ApiLeaveTeam(uin, form.teamId, team.matchType, BATTLE_RESULT_TYPE.NONE);
    if (isValid(form) && !succeeded(reply)) returnToTown(form);
  }
}

export function updateLevelTeamData(form: BattleForm, member: TeamStatusData | undefined): void {
  // Who drops out by a fault is told so by the scene, which then leads him back.
  if (member?.battleResultType === BATTLE_RESULT_TYPE.EXCEPTION) return;
  if (member?.uin === roleServerData.getCurrentUin() && form.mapInfo.mapType !== MAP_TYPE.FOUR_PASS) returnToTown(form);
}

function abandonBattle(form: BattleForm): void {
  const { battleLogicControl, matchLogicControl } = form.battleBaseScene;
  for (const control of [battleLogicControl, matchLogicControl]) if (control) control.battleState = BATTLE_STATE.NONE;
  returnToTown(form);
}

function returnToTown(form: BattleForm): void {
  EventListener.emit(FORM_EVENT.ENTER_MAIN_SCENE, ENTER_MAIN_SCENE_TYPE.LEAVE_BATTLE, form.mapInfo.mapId);
}
