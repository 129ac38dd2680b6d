import { hide, playTap } from '../../../components/base';
import { EventListener } from '../../../core/EventListener';
import { formMgr } from '../../../core/formMgr';
import { accountServerData, SETUP_SWITCH } from '../../../data/accountServerData';
import { battleServerData } from '../../../data/battleServerData';
import { roleServerData } from '../../../data/roleServerData';
import { BATTLE_STATE, MAP_TYPE } from '../../../define';
import { BATTLE_EVENT, FOUR_PASS_SPEED } from '../../../define/battle';
import { BATTLE_CLICK_SELECT_TYPE, FORM_EVENT, FormPath, SELECT_STATUS } from '../../../define/client';
import { slideTips } from '../../../dialog/slideTips';
import { type Button, game, input, isValid, type KeyEvent, view } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import type { BattleForm } from '../BattleForm';

/** The column of buttons at the right edge, and the keys that stand for them. */
export class Controls {
  constructor(private readonly hud: BattleForm) {}

  onKeyDown({ key }: KeyEvent): void {
    const { autoBattleBtn, autoButtons, cancelAutoBattleBtn, shovelBtn, speedValueBtn } = this.hud;
    if (key === 'DIGIT_1' && isInReach(shovelBtn)) {
      playTap();
      this.onClickUseShovelCard();
    }
    if (key === 'DIGIT_2' && isInReach(speedValueBtn)) this.onClickSpeedValue();
    if (key === 'DIGIT_3' && (isInReach(autoBattleBtn) || isInReach(cancelAutoBattleBtn))) autoButtons.toggle();
  }

  /**
   * Stops the battle at once, even if the pause screen takes long to open. When the battle is over and its result was
   * lost, this button is a lone player's way out.
   */
  async onClickPauseBattle(): Promise<void> {
    const { battleBaseScene, battleResult, isPlaying, mapInfo } = this.hud;
    if (!isPlaying) return void battleResult.askBeforeLeaving();
    battleBaseScene.pauseBattle();
    const pauseForm = await formMgr.openFormPath(FormPath.BATTLE_GAME_PAUSE_FORM, mapInfo);
    // Without the pause screen nothing would ever end the pause.
    if (!pauseForm && isValid(this.hud)) EventListener.emit(FORM_EVENT.PAUSE_START_BATTLE, BATTLE_STATE.PAUSE);
  }

  /** The page covers the game while a phone is held upright. A team fights on without the player. */
  pauseIfCovered(): void {
    // If a question has paused the game already, its answer ends that pause.
    if (view.isCovered && this.hud.teamId === 0 && !game.paused) void this.onClickPauseBattle();
  }

  onClickSpeedValue(): void {
    const { battleBaseScene, mapInfo, teamId } = this.hud;
    const team = teamId > 0 ? battleServerData.getTeamData() : null;
    const maxSpeed = team?.maxSpeedValue ?? roleServerData.getMaxBattleSpeedValue();
    battleBaseScene.updateSpeedValue(mapInfo.mapType === MAP_TYPE.FOUR_PASS ? FOUR_PASS_SPEED : maxSpeed);
  }

  showFrame(): void {
    const { battleBaseScene, battleState, isPlaying, shovelBtn, speedValueLabel } = this.hud;
    if (battleState === BATTLE_STATE.READY) hide(shovelBtn);
    if (isPlaying)
      speedValueLabel.text = `x${battleServerData.getTeamData()?.speedValue ?? battleBaseScene.getSpeedValue()}`;
  }

  onClickUseShovelCard(): void {
    const { SHOVEL } = BATTLE_CLICK_SELECT_TYPE;
    EventListener.emit(BATTLE_EVENT.BATTLE_CLICK_SELECT_EVENT, SHOVEL, SELECT_STATUS.SELECT, null);
  }

  /**
   * Before the battle the bag holds the cards, and during it the props that were found. The player can also look at
   * these while he decides whether to send a lost result again.
   */
  onClickOpenBattleBag(): void {
    const { battleBaseScene, battleResult, battleStart, deck, isPlaying } = this.hud;
    if (isPlaying || battleResult.state === 'unsent') {
      const drops = battleBaseScene.getBattleDropDataList();
      void formMgr.openFormPath(FormPath.BATTLE_DROP_AWARD_FORM, drops, '本局获取奖励道具');
    } else if (battleStart.isChoosing) deck.battleCardBagAction(true);
    else if (battleStart.isWaitingForTeam) slideTips.addTips('已经准备好了，等队友开战');
  }

  /** The button with this name opens the chat. */
  onClickEnableMic(): void {
    void formMgr.openFormPath(FormPath.CHAT_FORM);
  }

  // ---------------------------------------------------------------- bullets

  async onClickBattleBulletStatus(): Promise<void> {
    accountServerData.setSetupDataValue(this.bulletSetting, this.areBulletsHidden ? 0 : 1);
    await logicClient.ApiSaveSetupData(accountServerData.getSetupData());
  }

  /** Called in every frame, since the pause screen has the same switch. */
  updateBulletStatus(): void {
    this.hud.bulletStatusLabel.text = this.areBulletsHidden ? '显示子弹' : '隐藏子弹';
  }

  /** Single and team battles have a switch each. */
  private get bulletSetting(): SETUP_SWITCH {
    return this.hud.teamId > 0 ? SETUP_SWITCH.HIDE_TEAM_BULLETS : SETUP_SWITCH.HIDE_BULLETS;
  }

  private get areBulletsHidden(): boolean {
    return Number(accountServerData.getSetupData()[this.bulletSetting] ?? 0) > 0;
  }
}

/** A key does what a tap on its button would do: nothing, while the guide or another screen lies over the button. */
function isInReach(button: Button | null): boolean {
  const { node } = button!;
  return node.activeInHierarchy && input.hit(node.seenMiddle) === node;
}
