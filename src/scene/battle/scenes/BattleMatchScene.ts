import { listen } from '../../../components/base';
import { formMgr } from '../../../core/formMgr';
import { plainName } from '../../../core/words';
import { battleServerData } from '../../../data/battleServerData';
import { cardServerData } from '../../../data/cardServerData';
import { BATTLE_RESULT_TYPE, BATTLE_STATE, MATCH_TYPE, MODEL_ID, SYNCHRO_TYPE } from '../../../define';
import { BATTLE_EVENT } from '../../../define/battle';
import { BATTLE_CLICK_SELECT_TYPE, FormPath, type SELECT_STATUS, TEAM_DATA_EVENT } from '../../../define/client';
import { slideTips } from '../../../dialog/slideTips';
import { type NodeTouchEvent, type Point, register, timers } from '../../../engine';
import { dropOutOfTeam } from '../../../net/ownTeam';
import { refusalAsReply, succeeded } from '../../../net/success';
import { teamClient } from '../../../net/TeamClient';
import type { BattleCardData, SynchroBattleData, TeamData, TeamStatusData } from '../../../protocols/records';
import { TICKS_PER_FRAME } from '../control/BattleBaseControl';
import { type Match, MatchLogicControl } from '../control/MatchLogicControl';
import { GRID_MODE } from '../view';
import { BattleBaseScene, PHASE } from './BattleBaseScene';
import { checkAffordable, checkAllowed, clearSelection, targetAt } from './battleInput';
import { battleOutside } from './battleOutside';
import { insistOnFighter } from './fighter';
import type { MatchHud, MatchScene } from './hud';
import { LockStep } from './LockStep';
import {
  checkHands,
  EntryFailure,
  loadingText,
  loadModels,
  NO_BATTLE_DATA,
  NOT_STARTED,
  preload,
} from './loadBattleMap';
import { sidesOf } from './sides';
import * as link from './teamLink';

/** The two sides are presented until this tick. */
const PRESENTATION_TICKS = 104;
const SPEED = 1;

const OPPONENT_GONE = '对手已经离开，这场比赛没有开始';

/** A match of two sides, in lock-step. Each side sees itself on the left, so one of them sees the field mirrored. */
export class BattleMatchScene extends BattleBaseScene implements MatchScene {
  readonly lockStep = new LockStep(battleServerData.getSynchroBattleDataList(), {
    apply: (command) => this.onSynchroUseCard(command),
    step: () => this.updateBattleTeamFrame(),
  });

  readonly matchLogicControl: Match = new MatchLogicControl(battleOutside);
  /** Null while the match loads. */
  battleMatchForm: MatchHud | null = null;
  private readonly team = new link.BattleTeam();
  /** The team as it entered the match: members who leave are still part of the result. */
  readonly teamData = this.team.record;
  /** Whether the only opponent has dropped out. The player has won then, though the match may never begin. */
  private hasOpponentFled = false;
  /** Why the player has won a match before its end. */
  private reason = '';
  /** Whether both sides have heard that the server has ended the match. Nobody wins it then. */
  private isVoid = false;
  /** Resolves when the match is laid out. The server may have begun it before. */
  private setUp: Promise<void> = Promise.resolve();

  get battle(): Match {
    return this.matchLogicControl;
  }

  private get hud(): MatchHud {
    return this.battleMatchForm!;
  }

  get hasBegun(): boolean {
    return this.lockStep.hasStarted;
  }

  private get isOver(): boolean {
    return this.battle.battleState === BATTLE_STATE.GAME_OVER;
  }

  protected addEventListener(): void {
    link.listenToTeam(this);
    listen(this, {
      [TEAM_DATA_EVENT.UPDATE_TEAM_DATA]: this.missOpponent,
      [BATTLE_EVENT.BATTLE_MOUSE_MOVE_EVENT]: this.onBattleMouseMove,
    });
  }

  // The way in

  protected async loadBattle(): Promise<void> {
    const { mapInfo } = this;
    for (const { teamStatus, teamData } of this.team.earlyLeavers) this.updateLeaveTeamData(teamStatus, teamData);
    const team = this.requireMatch();
    this.notifyLoadProgress();
    await this.wait(preload([`image/map/${mapInfo.mapModelID}/spriteFrame`], link.reportProgress));
    battleServerData.setBattleSpeedValue(SPEED);
    this.speedValue = SPEED;
    await this.loadGround();
    const opening = formMgr.openFormPath(FormPath.BATTLE_MATCH_FORM, mapInfo, this, team);
    this.battleMatchForm = await this.adoptHud(opening);
    this.battle.initBattleData(this.uin, this.mapId);
    this.intervalFrame = PHASE.REVEAL;
    // Not in `update`: a page in the background draws no frames, and the opponent would have to wait.
    void this.startTeamBattle();
  }

  /**
   * Who gives up has dropped out, and his opponent wins. If the server itself has ended the match, nobody does: otherwise
   * the one who hears of it first would lose.
   */
  protected override giveUp(reason: string): void {
    super.giveUp(reason);
    const { DRAW, EXCEPTION } = BATTLE_RESULT_TYPE;
    void dropOutOfTeam(this.team.hasEnded ? DRAW : EXCEPTION);
  }

  notifyLoadProgress(): void {
    if (!this.mapInfo || this.battleMatchForm) return;
    void formMgr.showLoadingScene(loadingText(this.mapInfo), 0, 0, this.teamData?.arrTeamStatusList);
  }

  /** The team with which the match was entered. Fails if there is nobody left to fight, and nothing is won either. */
  private requireMatch(): TeamData {
    const { teamData } = this;
    if (teamData && this.hasOpponentFled) return teamData;
    // The opponent may have left before this scene listened to the team.
    if (!sidesOf(link.requireTeam()).theirs.length) throw new EntryFailure(OPPONENT_GONE);
    return teamData ?? link.requireTeam();
  }

  /** Sends the player's match deck to the team server. */
  startTeamBattle(): Promise<void> {
    return this.orGiveUp(async () => {
      const { teamId, matchType } = this.requireMatch();
      const deck = cardServerData.getMatchSelectCardDataList();
      const hand = deck.map(({ cardId, uniqueId, level }) => ({ cardId, uniqueId, star: level, cardCount: -1 }));
      const isOver = () => !this.goesOn || this.hasOpponentFled;
      const fighter = await this.wait(insistOnFighter(this.mapId, hand, isOver));
      if (!fighter) {
        // After a sleep of the device, the news that the opponent has left may still be on its way.
        await this.wait(timers.delay(link.LAST_NEWS_SECONDS * 1000));
        this.requireMatch();
        throw new EntryFailure(NO_BATTLE_DATA);
      }
      this.battle.addToRecord({ passUniqueId: `${teamId}.${this.uin}` });
      if (this.hasOpponentFled) return;
      const { player, cards } = fighter;
      const call = teamClient.ApiStartTeamBattle(teamId, matchType, SPEED, SPEED, player, cards);
      const reply = refusalAsReply(await this.wait(call));
      // A lost reply is no refusal: the match begins when the server tells both sides. Until then the player can leave.
      if (!reply.isSucc) return;
      if (this.hasOpponentFled) return;
      if (!succeeded(reply)) {
        // The player may have left the queue just when the match was found.
        this.requireMatch();
        throw new EntryFailure(NOT_STARTED);
      }
      await formMgr.openFormPath(FormPath.MATCH_WAIT_START_FORM);
      if (!this.goesOn || this.isOver) this.endPresentation();
    });
  }

  notifyInitTeamBattle(team: TeamData, players: link.TeamPlayers, cards: link.TeamCards): void {
    this.setUp = this.orGiveUp(async () => {
      const { battle } = this;
      link.requireTeam();
      link.hideLoading();
      for (const player of Object.values(players)) {
        // The team tells who stands on which side. The players' records come from a server that doesn't know the team.
        const { campGroup } = team.arrTeamStatusList.find(({ uin }) => uin === player.uin) ?? player;
        battle.setBattlePlayerData(player.uin, { ...player, campGroup });
        battle.setPlayerBattleCardData(player.uin, cards[player.uin] ?? {});
      }
      await this.load(() => loadModels([...Object.keys(battle.getBattleUseModelIDList()), MODEL_ID.MODEL_PVP_TOWER]));
      checkHands(battle);
      battle.initBattleMatchMenuCardData();
      battle.initBattleMenuCardModel();
      this.hud.initBattleCardMenuData(battle.arrBattleCardMenuModelList, battle.arrBattleEnemyMenuModelList);
      void link.reportReady(team, () => this.goesOn && !this.lockStep.hasStarted);
    });
  }

  async notifyStartTeamBattle(): Promise<void> {
    this.lockStep.start();
    await this.setUp;
    // The opponent may have left before the match began.
    if (!this.goesOn || this.isOver) return;
    this.intervalFrame = PHASE.RUNNING;
    this.battle.startLogicBattle();
    this.node.scaleX = this.battle.isChangeDirector() ? -1 : 1;
    void this.startMusic();
  }

  notifyTeamDisconnect(): void {
    if (!this.isOver) this.giveUp(link.CONNECTION_LOST);
  }

  /** Does not stop a match that has begun: if this client is behind, it still has frames to play. */
  notifyEndTeamBattle(): void {
    this.team.hasEnded = true;
    if (!this.hasBegun) this.intervalFrame = PHASE.IDLE;
  }

  updateLeaveTeamData(member: TeamStatusData, team: TeamData): void {
    if (!this.team.is(team) || this.isOver || member.uin === this.uin) return;
    const { NONE, DRAW, EXCEPTION, OUR_ESCAPE } = BATTLE_RESULT_TYPE;
    const isDraw = member.battleResultType === DRAW;
    this.isVoid ||= isDraw && this.team.hasEnded;
    if (this.isVoid) return;
    const hasNoResult = isDraw || member.battleResultType === NONE;
    const isPresent = ({ uin }: TeamStatusData) =>
      uin !== member.uin && team.arrTeamStatusList.some((one) => one.uin === uin);
    const isAlone = !sidesOf(this.teamData).theirs.some(isPresent);
    // A member who leaves a match that goes on has dropped out, even if his client only gave up waiting for the match.
    const leaver = hasNoResult ? { ...member, battleResultType: EXCEPTION } : member;
    if (hasNoResult && !this.hasBegun && isAlone) {
      this.giveUp(OPPONENT_GONE);
      return;
    }
    this.hasOpponentFled = isAlone && team.matchType === MATCH_TYPE.SINGLE_MATCH;
    // The leaving counts with the server's next frame. On a client that is behind, the match may still turn out to have
    // ended earlier, and a client that is still loading would lose the message.
    this.lockStep.withNextFrame(() => {
      if (this.isOver) return;
      this.battle.battlePlayerLeave(leaver, team);
      const how = leaver.battleResultType === OUR_ESCAPE ? '认输了' : '离开了比赛';
      if (this.isOver) this.reason = `${plainName(member.name)}${how}，你赢了`;
    });
  }

  /**
   * A server may also tell by the team alone that the opponent has left it. The reason may still follow; it only matters
   * if the match has not begun, or was ended by the server.
   */
  private missOpponent(team: TeamData): void {
    const [opponent] = sidesOf(this.teamData).theirs;
    const { ours, theirs } = sidesOf(team);
    if (!opponent || !this.team.is(team) || !ours.length || theirs.length) return;
    const leave = () => this.hasOpponentFled || this.updateLeaveTeamData(opponent, team);
    if (this.hasBegun && !this.team.hasEnded) leave();
    else this.node.after(link.LAST_NEWS_SECONDS, leave);
  }

  // Time

  override update(dt: number): void {
    // A player who has given up is no longer playing.
    const isWaiting = !this.hasOpponentFled && (!this.hasBegun || (this.isPlaying && this.lockStep.isStalled));
    if (this.goesOn && !this.isOver && this.team.isLost(dt, isWaiting)) this.giveUp(link.TEAM_GONE);
    if (!this.stepper.isDue(dt)) return;
    if (this.intervalFrame === PHASE.REVEAL) {
      this.intervalFrame = PHASE.READY;
      link.hideLoading();
    } else if (this.isOver) this.finish();
    else if (this.intervalFrame === PHASE.RUNNING) this.step();
    // The server may never begin a match whose only opponent has left. His leaving then counts as soon as the result
    // has an id.
    else if (!this.hasBegun && this.battle.battleGameOverData.passUniqueId) this.lockStep.stopWaiting();
  }

  /**
   * Runs one step. The server may send no frame after the only opponent has left, so his leaving counts without one.
   */
  private step(): void {
    if (this.lockStep.isStalled) this.lockStep.stopWaiting();
    else this.lockStep.tick();
  }

  private updateBattleTeamFrame(): void {
    const { battle, hud } = this;
    if (!this.isPlaying) return;
    const fire = battle.getSurplusFireValue(this.uin);
    battle.updateBattleFrame();
    const ticks = battle.battleGameFrames;
    if (ticks % TICKS_PER_FRAME !== 0) return;
    hud.updateBattleTime(this.battleGameTime, ticks);
    hud.updateTowerCount(
      battle.ourTowerCount,
      battle.enemyTowerCount,
      battle.ourTowerAttackedCount,
      battle.enemyTowerAttackedCount,
    );
    hud.updateBattleMatchFormFrame(fire, battle.battleState);
    // `>=`, because the screen may open after that tick.
    if (ticks >= PRESENTATION_TICKS) this.endPresentation();
  }

  private endPresentation(): void {
    formMgr.closeFormPath(FormPath.MATCH_WAIT_START_FORM);
  }

  private finish(): void {
    if (this.battle.battleGameOver) return;
    this.endPresentation();
    void this.hud.showBattleGameOver(this.stopBattle());
  }

  override showGameOverForm(): void {
    super.showGameOverForm();
    if (this.battleGameResultData && this.reason) slideTips.addTips(this.reason);
  }

  // What the player asks for

  override battleClickSelectEvent(
    type: BATTLE_CLICK_SELECT_TYPE,
    status: SELECT_STATUS,
    card: BattleCardData | null,
  ): void {
    super.battleClickSelectEvent(type, status, card);
    if (type === BATTLE_CLICK_SELECT_TYPE.CARD)
      this.mapGridView.showMapGrid(GRID_MODE.MATCH_CARD, this.battle.isChangeDirector());
    else {
      this.hud.choice.resetMenuSelectCardStatus();
      this.mapGridView.hideMapGrid();
    }
  }

  isOnField(point: Point): boolean {
    return targetAt(this.battle.grid, this.node.toLocal(point)) !== null;
  }

  onBattleTouchStart(event: NodeTouchEvent): void {
    const card = this.selectBattleCardData;
    const point = this.pointOf(event);
    if (!card || !this.isPlaying || !this.isOnField(event.touch)) return;
    clearSelection();
    if (this.mayPlace(card, point)) void link.sendCard(this.battle, card, point);
  }

  onBattleTouchEnd(event: NodeTouchEvent): void {
    this.onBattleTouchStart(event);
  }

  onBattleTouchMove(event: NodeTouchEvent): void {
    this.battle.pickEntityFireModelByGrid(this.pointOf(event));
  }

  /** Picks up fire at a point of the HUD, which is never mirrored. */
  private onBattleMouseMove({ x, y }: Point): void {
    this.battle.pickEntityFireModelByGrid({ x: x * this.node.scaleX, y });
  }

  /** All cells that the chosen card may take stay lit. */
  hideReach(): void {}

  /** Whether a card may be placed. Every attempt that can be paid restarts the card's cooldown, even if it fails. */
  private mayPlace(card: BattleCardData, { x, y }: Point): boolean {
    const { battle } = this;
    if (!checkAffordable(battle.checkCostFireCount(this.uin, card))) return false;
    const slot = battle.slotOf(card);
    const wasReady = slot !== undefined && slot.surplusTime <= 0;
    slot?.updateBattleSurplusTime();
    return wasReady && checkAllowed(battle.sendSynchroUseMenuCard(this.uin, card, x, y).code);
  }

  /** Carries out a player's command. In matches the only one is to place a card. */
  onSynchroUseCard(command: SynchroBattleData): void {
    const { battle } = this;
    const { type, uin, x, y } = command;
    const card = type === SYNCHRO_TYPE.CARD && link.cardOf(battle, command);
    if (!card) return;
    if (uin === this.uin) battle.redeem(card);
    const { code, entityModel } = battle.addBattleEntityModel(uin, card, x, y);
    if (!checkAllowed(code) || !entityModel) return;
    this.playPutOnCardSound();
    if (uin !== this.uin) return;
    battle.costBattleCardFire(uin, entityModel);
    const drawn = battle.randomBattleCardData(card.modelType, card);
    if (drawn) this.hud.updateUsedBattleCard(card, drawn);
  }
}
register('BattleMatchScene', BattleMatchScene);
