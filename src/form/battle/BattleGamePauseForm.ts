/*
 * Runs the popup over a paused battle: continue, restart or leave, and change volumes and bullet
 * switches. A tap on a switch writes the setup data in accountServerData and then redraws both
 * ticks from there, so the form holds no copy of them. The volumes live in AudioMgr and join the
 * setup data only in hideForm, which sends the whole to the server. Continue and restart emit an
 * event and close, while leaving goes through the functions of './leaving'.
 */
import { BaseForm, fillSlots, onTap } from '../../components/base';
import { analysesConfig } from '../../config/analysesConfig';
import type { MapInfo } from '../../config/records/chapter';
import { AudioMgr } from '../../core/AudioMgr';
import { EventListener } from '../../core/EventListener';
import { accountServerData, SETUP_SWITCH } from '../../data/accountServerData';
import { battleServerData } from '../../data/battleServerData';
import { roleServerData } from '../../data/roleServerData';
import { BATTLE_STATE, MATCH_TYPE } from '../../define';
import { FORM_EVENT, FormPath, VOLUME_TYPE } from '../../define/client';
import { askBeforeLoss } from '../../dialog/ask';
import { type Button, type Node, register } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { teamClient } from '../../net/TeamClient';
import { VolumeItem } from '../setup/VolumeItem';
import { leaveBattle, releaseBattle } from './leaving';

const { HIDE_BULLETS, HIDE_TEAM_BULLETS } = SETUP_SWITCH;

/** Lies over a paused battle. Settings take effect at once, and are saved however the screen closes. */
export class BattleGamePauseForm extends BaseForm {
  static override prefabPath = FormPath.BATTLE_GAME_PAUSE_FORM;

  continueBattleBtn!: Button;
  restartBattleBtn!: Button;
  leaveBattleBtn!: Button;
  volumeNode!: Node;
  battleBulletNode!: Node;
  battleBulletSelectNode!: Node;
  teamBulletNode!: Node;
  teamBulletSelectNode!: Node;

  mapInfo!: MapInfo;

  override loadForm(): void {
    onTap(this.continueBattleBtn, () => this.onClickContinueBattle());
    onTap(this.restartBattleBtn, () => this.onClickRestartBattle());
    onTap(this.leaveBattleBtn, () => this.onClickLeaveBattle());
    onTap(this.battleBulletNode, () => this.onTouchBattleBullet(), { sound: null });
    onTap(this.teamBulletNode, () => this.onTouchTeamBullet(), { sound: null });
  }

  override async initForm(mapInfo: MapInfo): Promise<void> {
    this.mapInfo = mapInfo;
    // With a team the button stays dead, since a restart here would concern more than this player.
    this.restartBattleBtn.interactable = !battleServerData.getTeamData();
    this.showSwitches();
    const { MUSIC, SOUND } = VOLUME_TYPE;
    await fillSlots(this.volumeNode, VolumeItem, [MUSIC, SOUND]);
  }

  /**
   * Both volumes must be written before getSetupData is read for the request. The bullet switches
   * are already in there, because toggle stores them at each tap.
   */
  override hideForm(): void {
    const { musicVolume, soundVolume } = AudioMgr.instance();
    accountServerData.setSetupDataValue('music', musicVolume);
    accountServerData.setSetupDataValue('sound', soundVolume);
    void logicClient.ApiSaveSetupData(accountServerData.getSetupData());
  }

  onClickContinueBattle(): void {
    EventListener.emit(FORM_EVENT.PAUSE_START_BATTLE, BATTLE_STATE.PAUSE);
    this.close();
  }

  onClickRestartBattle(): void {
    EventListener.emit(FORM_EVENT.RESTART_BATTLE);
    this.close();
  }

  onClickLeaveBattle(): unknown {
    // Without a team this is NONE, so a battle played alone is left at once, without a question.
    const matchType = battleServerData.getTeamData()?.matchType ?? MATCH_TYPE.NONE;
    const leave = () => {
      releaseBattle();
      leaveBattle(this.mapInfo.mapId);
    };
    if (matchType === MATCH_TYPE.NONE) return leave();
    // The match type was read before the question. The request after leave() therefore still names
    // the right match, whatever leaving does to the team data.
    return askBeforeLoss(analysesConfig.getLabelById('match_out_tip'), () => {
      leave();
      void teamClient.ApiCancelTeamMatch(roleServerData.getCurrentUin(), matchType);
    });
  }

  onTouchBattleBullet(): void {
    this.toggle(HIDE_BULLETS);
  }

  onTouchTeamBullet(): void {
    this.toggle(HIDE_TEAM_BULLETS);
  }

  private toggle(key: SETUP_SWITCH): void {
    // A setting never stored counts as 0, so its first tap writes 1 and the next one 0 again.
    accountServerData.setSetupDataValue(key, settingOf(key) === 0 ? 1 : 0);
    this.showSwitches();
  }

  private showSwitches(): void {
    this.battleBulletSelectNode.active = settingOf(HIDE_BULLETS) === 1;
    this.teamBulletSelectNode.active = settingOf(HIDE_TEAM_BULLETS) === 1;
  }
}
register('BattleGamePauseForm', BattleGamePauseForm);

declare module '../../core/formMgr' {
  interface Screens {
    [FormPath.BATTLE_GAME_PAUSE_FORM]: BattleGamePauseForm;
  }
}

/**
 * Makes a number of the stored value, so that the strict comparisons with 0 and 1 hold even for a
 * text such as '1'. As a const below the class it may be used only once the module has loaded,
 * which is so for taps and initForm.
 */
const settingOf = (key: SETUP_SWITCH) => Number(accountServerData.getSetupData()[key] ?? 0);
