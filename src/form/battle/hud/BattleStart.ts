import { hide, setShown, show } from '../../../components/base';
import { analysesConfig } from '../../../config/analysesConfig';
import type { MapInfo } from '../../../config/records/chapter';
import { formMgr } from '../../../core/formMgr';
import { battleServerData } from '../../../data/battleServerData';
import { guideData } from '../../../data/guide';
import { roleServerData } from '../../../data/roleServerData';
import { BATTLE_STATE, MAP_TYPE } from '../../../define';
import { FOUR_PASS_SPEED } from '../../../define/battle';
import { FormPath } from '../../../define/client';
import { baseTips } from '../../../dialog/messageBox';
import { isValid } from '../../../engine';
import type { Reply } from '../../../net/derivedCalls';
import { refusalAsReply, succeeded } from '../../../net/success';
import { ownPlaceIn, teamClient } from '../../../net/TeamClient';
import type { TeamData } from '../../../protocols/records';
import { clearSelection } from '../../../scene/battle/scenes/battleInput';
import { banText, fetchFighter, insistOnFighter } from '../../../scene/battle/scenes/fighter';
import { NO_BATTLE_DATA, NOT_STARTED } from '../../../scene/battle/scenes/loadBattleMap';
import { checkVitality } from '../../chapter/stageStart';
import type { BattleForm } from '../BattleForm';
import { isVeryFirstBattle } from './GuideHooks';

const START_UNHEARD = '没有收到回音。要是一会儿还没开打，就再点一次开始';

/**
 * - `choosing`: the player puts his deck together.
 * - `starting`: he has pressed start. The deck stays as it was sent, until the start fails.
 * - `started`: the battle runs, or the team server has accepted the start. A late failure changes nothing any more.
 */
type State = 'choosing' | 'starting' | 'started';

/** The way from choosing cards into the battle, and back when the start fails or the player restarts. */
export class BattleStart {
  private state: State = 'choosing';
  private tellTeam: (() => Reply<'team/battle/StartTeamBattle'>) | null = null;

  constructor(private readonly hud: BattleForm) {}

  get isChoosing(): boolean {
    return this.state === 'choosing';
  }

  /** Whether the player is ready, and the battle only waits for the other members of his team. */
  get isWaitingForTeam(): boolean {
    const { battleState, teamId } = this.hud;
    return teamId > 0 && !this.isChoosing && battleState === BATTLE_STATE.READY;
  }

  /** The player presses the start button. */
  async onClickStartBattle(): Promise<void> {
    if (!this.isChoosing) return;
    const { deck, guide, mapInfo, teamId } = this.hud;
    if (guide.isLeading) guide.updateBeginnerGuideData();
    if (deck.getBattleMenuCardDataList().length === 0)
      return this.takeBack(analysesConfig.getLabelById('select_card_tip'));
    this.showStartingButtons();
    if (!checkVitality(mapInfo)) return this.takeBack();
    deck.battleCardBagAction(false);
    await (teamId > 0 ? this.startTeamBattle() : this.startSingleBattle());
    battleServerData.setMaxBattleSpeedTime(roleServerData.getMaxBattleSpeedValue());
  }

  private async startSingleBattle(): Promise<void> {
    const { hud } = this;
    this.state = 'starting';
    try {
      await formMgr.openFormPath(FormPath.BATTLE_WAIT_START_FORM);
      if (isValid(hud)) await hud.battleBaseScene.startBattle();
    } finally {
      if (hud.isPlaying) this.state = 'started';
      else this.takeBack();
    }
    // Pauses only after the state was set above: a paused battle would look like one that did not start.
    if (isValid(hud)) hud.controls.pauseIfCovered();
  }

  /** Tells the team server that the player is ready. The battle begins when the server tells the scene so. */
  async startTeamBattle(): Promise<void> {
    const { hud } = this;
    this.state = 'starting';
    const ban = banText();
    if (ban) return this.takeBack(ban);
    const isOver = () => !isValid(hud) || !battleServerData.getTeamData();
    // A team that a queue has formed starts by itself, and all would wait for the one who has to press start again.
    const fetch = battleServerData.getTeamData()?.matchType ? insistOnFighter : fetchFighter;
    const fighter = await fetch(hud.mapInfo.mapId, hud.deck.getBattleCardInfoList(), isOver);
    if (!isValid(hud)) return;
    if (!fighter) return this.takeBack(NO_BATTLE_DATA);
    const team = battleServerData.getTeamData();
    if (!team) return this.takeBack('组队数据报错');

    const { passUniqueId, player, cards } = fighter;
    const speeds = speedsIn(hud.mapInfo, team);
    await formMgr.openFormPath(FormPath.BATTLE_WAIT_START_FORM);
    if (!isValid(hud)) return this.takeBack();
    // Set before the call, since the battle takes place even if the reply gets lost.
    hud.battleBaseScene.battleLogicControl.addToRecord({ passUniqueId });
    const { teamId, matchType } = team;
    this.tellTeam = () => teamClient.ApiStartTeamBattle(teamId, matchType, ...speeds, player, cards);
    const reply = refusalAsReply(await this.tellTeam());
    const own = ownPlaceIn(battleServerData.getTeamData() ?? team);
    // When the reply is lost, the server may still have told the whole team that this player is ready.
    const isReady = reply.isSucc ? succeeded(reply) : own?.isStartBattle;
    if (isValid(hud) && isReady) this.onTeamAccepts();
    else this.takeBack(reply.isSucc ? NOT_STARTED : START_UNHEARD);
  }

  /** Tells the team server again that the player is ready, if he is. */
  sayReady(): void {
    if (!this.isChoosing) void this.tellTeam?.();
  }

  /** Called by the server's reply to the start and by its order to set up the battle, whichever comes first. */
  onTeamAccepts(): void {
    if (this.state === 'started') return;
    this.state = 'started';
    const { battleCardBagNode, hand, mapInfo, shovelBtn, speedValueBtn } = this.hud;
    hide(battleCardBagNode);
    this.updateStartBattleBtnStatus();
    hand.updateStartBattleCardGrid();
    show(shovelBtn);
    const isCaptain = battleServerData.getTeamData()?.captainUin === roleServerData.getCurrentUin();
    if (isCaptain || mapInfo.mapType === MAP_TYPE.FOUR_PASS) show(speedValueBtn);
  }

  /** After a start that failed the player may try again or leave. */
  private takeBack(message?: string): void {
    const { hud } = this;
    if (isValid(hud) && this.state === 'started') return;
    formMgr.closeFormPath(FormPath.BATTLE_WAIT_START_FORM);
    if (!isValid(hud)) return;
    this.letChoose();
    if (hud.teamId > 0) show(hud.leaveBattleBtn);
    if (message) void baseTips.openView(message);
  }

  restartBattle(): void {
    const { avatar, battleResult, deck, drops, hand, topBar } = this.hud;
    battleResult.forget();
    drops.forget();
    avatar.hideGems();
    hand.updateCardMenuBattleState(BATTLE_STATE.READY);
    this.letChoose();
    deck.resetMenuCardStatus();
    avatar.wake();
    clearSelection();
    topBar.showMap();
  }

  private letChoose(): void {
    const { battleBagBtn, bulletStatusBtn, deck, pauseBattleBtn, shovelBtn, speedValueBtn } = this.hud;
    this.state = 'choosing';
    hide(pauseBattleBtn, shovelBtn, speedValueBtn, bulletStatusBtn);
    // A player who closes the card bag needs this button to open it again.
    show(battleBagBtn);
    deck.battleCardBagAction(true);
  }

  // ---------------------------------------------------------------- buttons

  private showStartingButtons(): void {
    const { hud } = this;
    const isVeryFirst = isVeryFirstBattle(hud.mapInfo);
    hide(hud.beginBattleBtn);
    if (hud.teamId > 0) hide(hud.leaveBattleBtn);
    // The guide hands these buttons over one by one. A player who has skipped it gets them at once.
    setShown(!isVeryFirst || !guideData.isFirstBattleGuide, hud.battleBagBtn, hud.shovelBtn, hud.speedValueBtn);
    if (isVeryFirst) hide(hud.enableMicBtn, hud.starAwardNode, hud.newRoleAwardNode);
  }

  /** Shows the buttons of a running battle. */
  updateStartBattleBtnStatus(): void {
    const { beginBattleBtn, bulletStatusBtn, leaveBattleBtn, passProgressNode, pauseBattleBtn, teamId } = this.hud;
    hide(beginBattleBtn);
    setShown(teamId > 0, leaveBattleBtn);
    setShown(teamId === 0, pauseBattleBtn);
    show(passProgressNode, bulletStatusBtn);
  }
}

/** The speed that the player proposes to his team, and the highest that he can have. */
function speedsIn({ mapType }: MapInfo, team: TeamData): [speed: number, maxSpeed: number] {
  if (mapType === MAP_TYPE.FOUR_PASS) return [FOUR_PASS_SPEED, FOUR_PASS_SPEED];
  const maxSpeed = roleServerData.getMaxBattleSpeedValue();
  return [Math.min(team.speedValue, maxSpeed), maxSpeed];
}
