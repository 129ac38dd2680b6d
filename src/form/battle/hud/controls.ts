/** The column of buttons at the right edge, and the keys that stand for them. */
import { setShown } from '../../../components/base';
import { analysesConfig } from '../../../config/analysesConfig';
import { AudioMgr } from '../../../core/AudioMgr';
import { EventListener } from '../../../core/EventListener';
import { formMgr } from '../../../core/formMgr';
import { accountServerData } from '../../../data/accountServerData';
import { battleServerData } from '../../../data/battleServerData';
import { roleServerData } from '../../../data/roleServerData';
import { AUDIO_FILE_PATH, BATTLE_STATE, MAP_TYPE } from '../../../define';
import { BATTLE_EVENT, FOUR_PASS_SPEED } from '../../../define/battle';
import { BATTLE_CLICK_SELECT_TYPE, FormPath, SELECT_STATUS } from '../../../define/constant';
import { isValid, type KeyEvent } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import { baseTips } from '../../tips/BaseTips';
import type { BattleForm } from '../BattleForm';
import { battleCardBagAction } from './deck';

/** Logic frames after which fire collects itself. */
const FIRE_COLLECT_TIME = { auto: 50, byHand: 500 };

export function onKeyDown(form: BattleForm, { key }: KeyEvent): void {
  // The guide keeps only touches from the battle, and the shovel would take the place of the card that it waits for.
  if (formMgr.checkFormIsShowing(FormPath.BEGINNER_GUIDE_FORM)) return;
  if (key === 'DIGIT_1') {
    AudioMgr.instance().playSound(AUDIO_FILE_PATH.BUTTON);
    onClickUseShovelCard();
  }
  if (key === 'DIGIT_2') onClickSpeedValue(form);
  if (key === 'DIGIT_3' && form.mapInfo.mapType !== MAP_TYPE.FUSION) {
    if (form.autoBattleBtn!.node.active) onClickAutoBattle(form);
    else onClickCancelAutoBattle(form);
  }
}

export async function onClickPauseBattle(form: BattleForm): Promise<void> {
  if (form.battleGameResultData || form.isSendingResult) return;
  // Without its screen nothing would ever end the pause.
  const pauseForm = await formMgr.openFormPath(FormPath.BATTLE_GAME_PAUSE_FORM, form.mapInfo);
  if (pauseForm && isValid(form)) form.battleBaseScene.pauseBattle();
}

export function onClickSpeedValue(form: BattleForm): void {
  const team = form.teamId > 0 ? battleServerData.getTeamData() : null;
  const maxSpeed = team?.maxSpeedValue ?? roleServerData.getMaxBattleSpeedValue();
  form.battleBaseScene.updateSpeedValue(form.mapInfo.mapType === MAP_TYPE.FOUR_PASS ? FOUR_PASS_SPEED : maxSpeed);
}

export function onClickUseShovelCard(): void {
  EventListener.emit(
    BATTLE_EVENT.BATTLE_CLICK_SELECT_EVENT,
    BATTLE_CLICK_SELECT_TYPE.SHOVEL,
    SELECT_STATUS.SELECT,
    null,
  );
}

export function onClickOpenBattleBag(form: BattleForm): void {
  if (form.battleState === BATTLE_STATE.PLAYING) {
    const drops = form.battleBaseScene.getBattleDropDataList();
    formMgr.openFormPath(FormPath.BATTLE_DROP_AWARD_FORM, drops, '本局获取奖励道具');
  } else if (!form.hasStarted) battleCardBagAction(form, true);
}

export function onClickEnableMic(): void {
  formMgr.openFormPath(FormPath.CHAT_FORM);
}

// ---------------------------------------------------------------- auto battle

export function onClickAutoBattle(form: BattleForm): void {
  switchAutoBattle(form, form.mapInfo.mapId);
}

export function onClickCancelAutoBattle(form: BattleForm): void {
  if (battleServerData.autoBattleMapId === 0) switchAutoBattle(form, 0);
  else baseTips.openView(analysesConfig.getLabelById('battle_auto_stop_tip'));
}

/** In a team it may have been switched on before the start. */
export function offerAutoBattle(form: BattleForm): void {
  setShown(!form.cancelAutoBattleBtn!.node.active, form.autoBattleBtn);
}

/** Ends the run of battles; the one under way goes on. */
export function onClickCancelAutoTaskBattle(form: BattleForm): void {
  battleServerData.autoBattleMapId = 0;
  form.autoDescLabel!.text = '';
}

/** The scene's auto player has taken a map by itself, or none. */
export function updateAutoBtnStatus(form: BattleForm, autoBattleMapId: number): void {
  showAutoButton(form, autoBattleMapId);
  // A task's sentence ends with a stop of its own.
  const what = battleServerData.autoTaskInfo?.taskDesc.replace(/。$/, '') ?? '自动通关中';
  if (autoBattleMapId) form.autoDescLabel!.text = `${what}.点击取消`;
}

function switchAutoBattle(form: BattleForm, autoBattleMapId: number): void {
  showAutoButton(form, autoBattleMapId);
  form.battleBaseScene.updateFireCollectTime(autoBattleMapId ? FIRE_COLLECT_TIME.auto : FIRE_COLLECT_TIME.byHand);
  form.battleBaseScene.onClickAutoBattle(autoBattleMapId);
}

function showAutoButton(form: BattleForm, autoBattleMapId: number): void {
  setShown(autoBattleMapId === 0, form.autoBattleBtn);
  setShown(autoBattleMapId !== 0, form.cancelAutoBattleBtn);
}

// ---------------------------------------------------------------- bullets

/** Single and team battles each have their own setting. */
const bulletSetting = () => (battleServerData.getTeamData() ? '7' : '6');
const areBulletsHidden = () => Number(accountServerData.getSetupData()[bulletSetting()] ?? 0) > 0;

export async function onClickBattleBulletStatus(form: BattleForm): Promise<void> {
  accountServerData.setSetupDataValue(bulletSetting(), areBulletsHidden() ? 0 : 1);
  updateBulletStatus(form);
  await logicClient.ApiSaveSetupData(accountServerData.getSetupData());
}

export function updateBulletStatus(form: BattleForm): void {
  form.bulletStatusLabel!.text = areBulletsHidden() ? '显示子弹' : '隐藏子弹';
}
