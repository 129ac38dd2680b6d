/** The column of buttons at the right edge, and the keys that stand for them. */
import { AudioMgr } from '../../../core/AudioMgr';
import { EventListener } from '../../../core/EventListener';
import { formMgr } from '../../../core/formMgr';
import { accountServerData } from '../../../data/accountServerData';
import { battleServerData } from '../../../data/battleServerData';
import { roleServerData } from '../../../data/roleServerData';
import { AUDIO_FILE_PATH, BATTLE_STATE, MAP_TYPE } from '../../../define';
import { BATTLE_EVENT, FOUR_PASS_SPEED } from '../../../define/battle';
import { BATTLE_CLICK_SELECT_TYPE, FORM_EVENT, FormPath, SELECT_STATUS } from '../../../define/constant';
import { type Button, game, input, isValid, type KeyEvent, view } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import type { BattleForm } from '../BattleForm';
import { switchAutoBattle } from './autoBattle';
import { battleCardBagAction } from './deck';

export function onKeyDown(form: BattleForm, { key }: KeyEvent): void {
  if (key === 'DIGIT_1' && isInReach(form.shovelBtn)) {
    AudioMgr.instance().playSound(AUDIO_FILE_PATH.BUTTON);
    onClickUseShovelCard();
  }
  if (key === 'DIGIT_2' && isInReach(form.speedValueBtn)) onClickSpeedValue(form);
  if (key === 'DIGIT_3' && (isInReach(form.autoBattleBtn) || isInReach(form.cancelAutoBattleBtn)))
    switchAutoBattle(form);
}

/** A key stands for a tap on its button: the guide and every other screen that lies over the battle keep it too. */
function isInReach(button: Button | null): boolean {
  const { node } = button!;
  return node.activeInHierarchy && input.hit(node.seenMiddle) === node;
}

/** A battle that waits or is decided takes nothing from the player, whatever the HUD still shows. */
export const isPlaying = ({ battleBaseScene }: BattleForm) =>
  battleBaseScene.battleLogicControl?.battleState === BATTLE_STATE.PLAYING;

/** It stands still at once, however long the screen takes to come. One that is decided goes on to its result. */
export async function onClickPauseBattle(form: BattleForm): Promise<void> {
  if (!isPlaying(form)) return;
  form.battleBaseScene.pauseBattle();
  const pauseForm = await formMgr.openFormPath(FormPath.BATTLE_GAME_PAUSE_FORM, form.mapInfo);
  // Without its screen nothing would ever end the pause.
  if (!pauseForm && isValid(form)) EventListener.emit(FORM_EVENT.PAUSE_START_BATTLE, BATTLE_STATE.PAUSE);
}

/** Nobody can fight while the page covers the battle. A team's goes on, as it does without any of its members. */
export function pauseIfCovered(form: BattleForm): void {
  // A question may hold the battle already, and lets go of it by itself.
  if (view.isCovered && form.teamId === 0 && !game.paused) void onClickPauseBattle(form);
}

/** Its screen is there, or about to come. */
export const hasResult = (form: BattleForm): boolean => form.battleGameResultData !== null || form.isSendingResult;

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
    void formMgr.openFormPath(FormPath.BATTLE_DROP_AWARD_FORM, drops, '本局获取奖励道具');
  } else if (!form.hasStarted) battleCardBagAction(form, true);
}

export function onClickEnableMic(): void {
  void formMgr.openFormPath(FormPath.CHAT_FORM);
}

// ---------------------------------------------------------------- bullets

/** Single and team battles each have their own setting. */
const bulletSetting = ({ teamId }: BattleForm) => (teamId > 0 ? '7' : '6');
const areBulletsHidden = (form: BattleForm) => Number(accountServerData.getSetupData()[bulletSetting(form)] ?? 0) > 0;

export async function onClickBattleBulletStatus(form: BattleForm): Promise<void> {
  accountServerData.setSetupDataValue(bulletSetting(form), areBulletsHidden(form) ? 0 : 1);
  await logicClient.ApiSaveSetupData(accountServerData.getSetupData());
}

/** In every frame: the pause has the same switch. */
export function updateBulletStatus(form: BattleForm): void {
  form.bulletStatusLabel.text = areBulletsHidden(form) ? '显示子弹' : '隐藏子弹';
}
