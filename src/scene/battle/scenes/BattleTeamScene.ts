import { AudioMgr } from '../../../core/AudioMgr';
import { formMgr } from '../../../core/formMgr';
import { MathUtil } from '../../../core/mathUtil';
import { systemTimeMgr } from '../../../core/systemTimeMgr';
import { plainName } from '../../../core/words';
import { SETUP_SWITCH } from '../../../data/accountServerData';
import { battleServerData } from '../../../data/battleServerData';
import {
  AUDIO_FILE_PATH,
  BATTLE_CODE,
  BATTLE_DROP_TYPE,
  BATTLE_STATE,
  MAP_TYPE,
  MATCH_TYPE,
  SYNCHRO_TYPE,
} from '../../../define';
import { FOUR_PASS_SPEED } from '../../../define/battle';
import { BATTLE_MAX_SPEED_VALUE, FormPath } from '../../../define/client';
import { slideTips } from '../../../dialog/slideTips';
import { game, type Point, register, timers } from '../../../engine';
import { dropOutOfTeam, isMatched } from '../../../net/ownTeam';
import { teamClient } from '../../../net/TeamClient';
import type { BattleCardData, SynchroBattleData, TeamData, TeamStatusData } from '../../../protocols/records';
import type { BattleAIControl } from '../auto/BattleAIControl';
import { BattleTeamAIControl } from '../auto/BattleTeamAIControl';
import type { BattleDropModel } from '../model/BattleDropModel';
import { standingPoint } from '../rules/cards';
import { PHASE } from './BattleBaseScene';
import { BattleWaveScene, shovelCard } from './BattleWaveScene';
import { checkAffordable, checkAllowed, clearSelection, type Target, targetAt } from './battleInput';
import { guildUniqueIdOf } from './fighter';
import type { DropView } from './hud';
import { LockStep } from './LockStep';
import {
  checkHands,
  checkMap,
  fetchMapEnemies,
  loadingText,
  loadModels,
  preloadMapModels,
  specialModelsOf,
} from './loadBattleMap';
import * as link from './teamLink';

/** Speeds, and the limit for them, come from other players' clients. A huge one would freeze this client. */
const isSpeed = (speed: number) => Number.isInteger(speed) && speed >= 1 && speed <= BATTLE_MAX_SPEED_VALUE;

/**
 * A battle of several players against the mice. What a player does is sent as a command, and happens on all clients
 * when the server sends it back.
 */
export class BattleTeamScene extends BattleWaveScene {
  readonly lockStep = new LockStep(battleServerData.getSynchroBattleDataList(), {
    apply: (command) => this.onSynchroUseCard(command),
    step: () => this.updateBattleTeamFrame(),
  });

  private readonly team = new link.BattleTeam();
  /** Resolves when the battle is laid out. The server may have begun it before. */
  private setUp: Promise<void> = Promise.resolve();
  /** Tells the server again what the player's team waits for: that he is ready, or later, that he has laid out the battle. */
  private sayReady = (): unknown => this.battleForm?.battleStart.sayReady();
  /** The highest speed that the server allows this team. */
  private maxSpeed = 1;
  /** Cells for which a shovel's command is on its way, in the order in which they were sent. */
  private readonly shovelled = new Set<Target>();
  /** Where the player's own avatar is shown while the command that moves it is on its way. */
  private avatarAhead: Point | null = null;

  protected override addEventListener(): void {
    super.addEventListener();
    link.listenToTeam(this);
  }

  // The way in

  protected async loadBattle(): Promise<void> {
    await this.wait(fetchMapEnemies(this.mapId, this.patience));
    const { teamId, arrTeamStatusList } = link.requireTeam();
    this.notifyLoadProgress(teamId, arrTeamStatusList, 0);
    await this.wait(preloadMapModels(this.mapId, link.reportProgress));
    await this.loadField();
    checkMap(this.mapId);
    await this.openHud(teamId);
    // Not in `update`: the team may begin before the next frame, and a page in the background draws no frames.
    this.initBattle();
    this.intervalFrame = PHASE.REVEAL;
    this.awaitTeam();
  }

  protected override giveUp(reason: string): void {
    super.giveUp(reason);
    void dropOutOfTeam();
  }

  /** Ignored once the HUD is open: the player is choosing his cards, while the others may still be loading. */
  notifyLoadProgress(_teamId: number, members: TeamStatusData[], seconds: number): void {
    if (this.battleForm) return;
    void formMgr.showLoadingScene(this.mapInfo ? loadingText(this.mapInfo) : '正在加载数据', seconds, seconds, members);
  }

  private initBattle(): void {
    this.battle.initBattleData(this.uin, this.mapId, 0, systemTimeMgr.systemTime);
    this.updateBattleFireValue(this.battle.surplusFireValue);
  }

  /**
   * Friends choose their cards and press start; teams that the server has matched start by themselves. Fails if the
   * player has lost his place in the team while the battle loaded.
   */
  private awaitTeam(): void {
    const team = link.requireTeam();
    this.battle.addToRecord({ teamData: team });
    if (team.matchType !== MATCH_TYPE.NONE) void this.hud.battleStart.startTeamBattle();
  }

  /** All players have chosen their cards: every client now builds the same battle from the same data. */
  notifyInitTeamBattle(team: TeamData, players: link.TeamPlayers, cards: link.TeamCards): void {
    this.sayReady = () => {};
    this.setUp = this.orGiveUp(async () => {
      const { battle } = this;
      link.requireTeam();
      link.hideLoading();
      for (const { uin } of team.arrTeamStatusList) {
        if (!players[uin]) continue;
        battle.setBattlePlayerData(uin, players[uin]);
        battle.setPlayerBattleCardData(uin, cards[uin] ?? {});
        if (uin === team.captainUin) battle.initMapFixedModelData(uin);
      }
      this.takeOwnData(this.hud.deck.getBattleCardInfoList());
      const modelIDs = [...Object.keys(battle.getBattleUseModelIDList()), ...specialModelsOf(this.mapId)];
      battle.initModelRecyclePoolList(await this.load(() => loadModels(modelIDs)));
      checkHands(battle);
      this.hud.hand.initBattleCardMenuGrid(battle.initBattleCardMenuModelList(this.mapInfo.mapType));
      battle.populate();
      this.sayReady = () => link.reportReady(team, () => this.isAwaited);
      this.sayReady();
    });
  }

  async notifyStartTeamBattle(team: TeamData): Promise<void> {
    this.lockStep.start();
    await this.setUp;
    if (!this.goesOn) return;
    this.maxSpeed = this.mapInfo.mapType === MAP_TYPE.FOUR_PASS ? FOUR_PASS_SPEED : team.maxSpeedValue;
    this.speedValue = isSpeed(team.speedValue) ? team.speedValue : 1;
    this.battle.addToRecord({ uniqueId: guildUniqueIdOf(this.mapInfo) });
    this.hud.hand.updateCardMenuBattleState(BATTLE_STATE.PLAYING);
    this.startBattle();
    void this.startMusic();
  }

  startBattle(): void {
    game.resume();
    this.battle.startLogicBattle();
    this.intervalFrame = PHASE.RUNNING;
    this.battleAIControl?.clearAiTypeCountList();
  }

  /** Lays out the map again. Only the server can start the battle. */
  restartBattle(): void {
    this.intervalFrame = PHASE.READY;
    this.removeAllEntityView();
    this.initBattle();
  }

  notifyTeamDisconnect(): void {
    if (!this.isDecided) this.giveUp(link.CONNECTION_LOST);
  }

  /** Does not stop a battle that is running: if this client is behind, it still has frames to play. */
  notifyEndTeamBattle(): void {
    this.team.hasEnded = true;
    if (this.intervalFrame !== PHASE.RUNNING) this.intervalFrame = PHASE.IDLE;
  }

  /**
   * The avatar of a member who leaves dies at the same step on every client. The player's own avatar dies at once,
   * because no frame follows when he leaves.
   */
  updateLeaveTeamData(member: TeamStatusData, team: TeamData): void {
    if (!this.team.is(team)) return;
    if (member.uin === this.uin) this.battle.battlePlayerLeave(this.uin);
    else this.goOnWithout(member, team);
  }

  private goOnWithout({ uin, name }: TeamStatusData, team: TeamData): void {
    this.lockStep.withNextFrame(() => {
      this.battle.battlePlayerLeave(uin);
      // Of friends, the player hears wherever he is. Strangers part at the end of their battle.
      const isNews = isMatched(team) && !this.isDecided && uin !== teamClient.sentAwayUin;
      if (isNews) slideTips.addTips(`${plainName(name)}离开了队伍`);
    });
    // All may have waited for him alone, and a server may look only when somebody is ready whether all are. One says so.
    const isFirst = () => battleServerData.getTeamData()?.arrTeamStatusList[0]?.uin === this.uin;
    timers.after(link.REPEAT_MS, () => this.isAwaited && isFirst() && this.sayReady());
  }

  /** Whether the team's battle has yet to begin. */
  private get isAwaited(): boolean {
    return this.goesOn && !this.lockStep.hasStarted;
  }

  // Time

  override update(dt: number): void {
    const isWaiting = !this.lockStep.hasStarted || (this.isPlaying && this.lockStep.isStalled);
    if (this.goesOn && !this.isDecided && this.team.isLost(dt, isWaiting)) this.giveUp(link.TEAM_GONE);
    if (this.intervalFrame === PHASE.REVEAL) {
      this.intervalFrame = PHASE.READY;
      link.hideLoading();
    } else if (this.battleForm) {
      this.updateMoveGridList();
      this.hud.drops.updateDropViewWithList();
      this.applyBulletSetting(SETUP_SWITCH.HIDE_TEAM_BULLETS);
      if (this.isDecided) this.finish();
      else if (this.stepper.isDue(dt) && this.intervalFrame === PHASE.RUNNING) this.step();
    }
  }

  private step(): void {
    this.showBoss();
    this.updateBattleFireValue();
    this.playAutomatically();
    this.showClockAndHand();
    // The waiting screen may still be opening when the battle starts, so every step closes it.
    formMgr.closeFormPath(FormPath.BATTLE_WAIT_START_FORM);
    this.lockStep.tick();
  }

  private updateBattleTeamFrame(): void {
    if (!this.isPlaying) return;
    for (let tick = 0; tick < this.speedValue; tick++) this.battle.updateBattleFrame();
  }

  /** Runs after the views have moved to their models, and puts the player's avatar where it will soon be. */
  override lateUpdate(): void {
    const { avatarAhead, avatar } = this;
    if (!avatarAhead) return;
    const view = this.battleContainerView.arrBattlePlayerViewList.find(({ entityModel }) => entityModel === avatar);
    view?.node.setPosition(avatarAhead.x, avatarAhead.y);
  }

  private finish(): void {
    if (this.battle.battleGameOver) return;
    this.battle.addToRecord({ speedValue: 1 });
    void this.hud.battleResult.showBattleGameOver(this.stopBattle());
  }

  // What the player asks for

  protected override attackCentre({ column, row }: Target): Point {
    return this.battle.grid.getGridPos(column, row);
  }

  protected newAutoPlayer(): BattleAIControl {
    return new BattleTeamAIControl(link.sendCard);
  }

  updateSpeedValue(): void {
    if (this.isPlaying)
      void link.sendCommand(SYNCHRO_TYPE.FRAME, this.speedValue < this.maxSpeed ? this.speedValue + 1 : 1);
  }

  protected useGem(gemID: string): void {
    void link.sendCommand(SYNCHRO_TYPE.SKILL, MathUtil.hex2int(gemID));
  }

  /**
   * Only the avatar's picture moves at once. The avatar itself shoots and can be hit, so it has to move at the same
   * step on all clients.
   */
  protected moveAvatar(target: Target): void {
    const ahead = standingPoint(this.battle, target, target.x, target.y);
    this.avatarAhead = ahead;
    this.hud.avatar.updateBattlePlayerGridTime();
    clearSelection();
    void link.sendCommand(SYNCHRO_TYPE.PLAYER, 1, target, () => {
      if (this.avatarAhead === ahead) this.avatarAhead = null;
    });
  }

  /** Sends only one shovel at a time for each cell: a second one would also dig up the plate under the card. */
  protected useShovel(shovel: BattleCardData, target: Target): void {
    const { shovelled } = this;
    const { code, type } = this.battle.sendSynchroUseMenuCard(this.uin, shovel, target.x, target.y);
    clearSelection();
    const isDug = [...shovelled].some(({ column, row }) => column === target.column && row === target.row);
    if (code !== BATTLE_CODE.NONE || isDug) return;
    shovelled.add(target);
    void link.sendCommand(type, MathUtil.hex2int(shovel.modelID), target, () => shovelled.delete(target));
  }

  protected async useCard(card: BattleCardData, target: Target): Promise<void> {
    const { battle } = this;
    if (this.isSendingCard) return;
    clearSelection();
    if (!checkAffordable(battle.checkCostFireCount(this.uin, card))) return;
    const slot = battle.slotOf(card);
    if (!slot || slot.surplusTime > 0) return;
    const { code } = battle.sendSynchroUseMenuCard(this.uin, card, target.x, target.y);
    if (!checkAllowed(code)) return;
    this.refreshHandCell(card, true);
    battle.updateBattleCardCdTime(card);
    this.isSendingCard = true;
    await link.sendCard(battle, card, target);
    this.isSendingCard = false;
  }

  // Commands that come back, from any player

  onSynchroUseCard(command: SynchroBattleData): void {
    const { type, uin, id } = command;
    if (type === SYNCHRO_TYPE.CARD) this.placeCard(command);
    else if (type === SYNCHRO_TYPE.PLAYER) this.placeAvatar(command);
    else if (type === SYNCHRO_TYPE.SKILL) this.battle.useBattleGemSkill(uin, MathUtil.dec2hex(id));
    else if (type === SYNCHRO_TYPE.FRAME) this.changeSpeed(id);
    else if (type === SYNCHRO_TYPE.SHOVEL) this.placeShovel(command);
  }

  private placeShovel({ uin, x, y }: SynchroBattleData): void {
    const [first] = this.shovelled;
    if (first && uin === this.uin) this.shovelled.delete(first);
    const shovel = shovelCard();
    if (shovel) this.battle.addBattleEntityModel(shovel, x, y);
  }

  /** Moves the avatar without another test: a card that has been placed there since the tap has to go. */
  private placeAvatar(command: SynchroBattleData): void {
    const { uin, x, y } = command;
    if (uin === this.uin) this.avatarAhead = null;
    if (targetAt(this.battle.grid, command)) this.battle.moveBattlePlayerModel(uin, x, y);
  }

  private placeCard(command: SynchroBattleData): void {
    const { battle } = this;
    const { uin, x, y } = command;
    const card = link.cardOf(battle, command);
    if (!card) return;
    const isOwn = uin === this.uin;
    if (isOwn) battle.redeem(card);
    const { code, entityModel } = battle.addBattleEntityModel(card, x, y);
    if (isOwn && !this.isAutoBattle) checkAllowed(code);
    if (!entityModel || !card.uniqueId) return;
    battle.costBattleCardFire(uin, entityModel);
    battle.updateBattleCardCdTime(card);
    this.refreshHandCell(card, true);
    this.playPutOnCardSound();
  }

  private changeSpeed(speed: number): void {
    if (!isSpeed(speed) || speed > this.maxSpeed) return;
    this.speedValue = speed;
    const team = battleServerData.getTeamData();
    if (team) team.speedValue = speed;
  }

  // Drops: so far, mice drop only props for a team

  addBattleDropPropView(drop: BattleDropModel): void {
    // Another card of a kind that the hand already holds would be of no use.
    const card = drop.battleDropCard;
    if (card && this.hud.hand.checkBattleDropCardData(card)) return;
    const view = this.hud.drops.addBattleDropView(drop);
    if (this.isCollectable(drop)) view?.addCallBack((touched) => this.onTouchBattleDropView(touched));
  }

  onTouchBattleDropView({ battleDropModel: drop }: DropView): void {
    if (!drop || !this.isCollectable(drop)) return;
    AudioMgr.instance().playSound(AUDIO_FILE_PATH.BUTTON);
    this.collectAward(drop);
  }

  /** Whether the player can pick the drop up. The prizes for the first win stay on the field, for all to see. */
  private isCollectable({ battleDropData: data }: BattleDropModel): boolean {
    return data?.battleDropType === BATTLE_DROP_TYPE.AWARD && !this.battle.checkDropFirstPassProps(data);
  }
}
register('BattleTeamScene', BattleTeamScene);
