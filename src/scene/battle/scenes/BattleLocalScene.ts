import { listen } from '../../../components/base';
import { AudioMgr } from '../../../core/AudioMgr';
import { EventListener } from '../../../core/EventListener';
import { formMgr } from '../../../core/formMgr';
import { systemTimeMgr } from '../../../core/systemTimeMgr';
import { SETUP_SWITCH } from '../../../data/accountServerData';
import { BATTLE_CODE, BATTLE_STATE, MAP_TYPE } from '../../../define';
import { BATTLE_EVENT } from '../../../define/battle';
import { FORM_EVENT, FormPath } from '../../../define/client';
import { baseTips } from '../../../dialog/messageBox';
import { game, type Point } from '../../../engine';
import type { BattleCardData, BattleCardInfo } from '../../../protocols/records';
import { BattleAIControl } from '../auto/BattleAIControl';
import { TICKS_PER_FRAME } from '../control/BattleBaseControl';
import type { BattleDropModel } from '../model/BattleDropModel';
import { homeOf } from '../rules/layout';
import type { MoveGridData } from '../world/Ground';
import { PHASE } from './BattleBaseScene';
import type { BattleGuide } from './BattleGuide';
import { BattleWaveScene } from './BattleWaveScene';
import { checkAffordable, checkAllowed, clearSelection, type Target } from './battleInput';
import { banText, type Fighter, fetchFighter, guildUniqueIdOf, transferLinesOf } from './fighter';
import { FULL_GROWN, growthIn } from './fusion';
import type { DropView } from './hud';
import { loadModels, NO_BATTLE_DATA } from './loadBattleMap';
import { SingleDrops } from './SingleDrops';
import { keepsChapterGrid } from './savedLayout';

/** Types of maps on which cards may stand in the avatar's column. */
export const OPEN_COLUMN_MAPS: number[] = [MAP_TYPE.MAGIC_TOWER, MAP_TYPE.FUSION, MAP_TYPE.CHALLENGE];

/** Whether an end of the platform's way is where it began. */
const restsAtHome = ({ id, startRow, startColumn, endRow, endColumn }: MoveGridData): boolean =>
  id === `${startRow}-${startColumn}` || id === `${endRow}-${endColumn}`;

/**
 * A battle that runs on this machine alone, as a stage or as the editor's test: what the player does takes effect at
 * once.
 */
export abstract class BattleLocalScene extends BattleWaveScene {
  readonly guide: BattleGuide | null = null;
  protected readonly finds = new SingleDrops(this);
  /** Resolves when the saved field has been fetched again. `startBattle` waits for this. */
  protected layoutUpdate = Promise.resolve();
  private isStarting = false;

  protected override addEventListener(): void {
    super.addEventListener();
    listen(this, {
      [FORM_EVENT.PAUSE_START_BATTLE]: this.pauseStartBattle,
      [BATTLE_EVENT.ADD_BATTLE_DROP_EQUIP]: (piece) => this.finds.addBattleDropEquip(piece),
    });
  }

  // The start

  /** Lays out the map, and shows what stands on it before the battle. */
  protected initBattle(): void {
    this.intervalFrame = PHASE.REVEAL;
    this.removeAllEntityView();
    this.battle.initBattleData(this.uin, this.mapId, this.battle.surplusFireValue, systemTimeMgr.systemTime);
    this.updateBattleFireValue(this.battle.surplusFireValue);
  }

  /** Starts the battle. The HUD has opened a waiting screen, which is closed at the end in any case. */
  async startBattle(): Promise<void> {
    if (this.isStarting) return;
    this.isStarting = true;
    await this.orGiveUp(async () => {
      await this.wait(this.layoutUpdate);
      if (this.intervalFrame === PHASE.INIT) this.initBattle();
      const refusal = this.battle.battleState === BATTLE_STATE.READY && (banText() ?? (await this.fetchAndStart()));
      if (refusal) void baseTips.openView(refusal);
    });
    this.isStarting = false;
    if (this.isValid) formMgr.closeFormPath(FormPath.BATTLE_WAIT_START_FORM);
  }

  /** @returns why the battle did not start, if it did not */
  private async fetchAndStart(): Promise<string | null> {
    const hand = this.hud.deck.getBattleCardInfoList();
    const fighter = await this.wait(fetchFighter(this.mapId, hand));
    if (!fighter) return NO_BATTLE_DATA;
    if (Object.keys(fighter.cards).length === 0) return '检查战斗数据出错';
    game.resume();
    this.hud.battleStart.updateStartBattleBtnStatus();
    this.hud.hand.updateStartBattleCardGrid();
    await this.setUp(fighter, hand);
    void this.startMusic();
    this.battle.startLogicBattle();
    this.battleContainerView.battleMapData = this.battle.grid.battleMapData;
    this.battleAIControl?.clearAiTypeCountList();
    this.guide?.onStarted();
    return null;
  }

  private async setUp(fighter: Fighter, hand: BattleCardInfo[]): Promise<void> {
    const { battle, mapInfo } = this;
    const { player, cards, passUniqueId } = fighter;
    battle.setBattlePlayerData(player.uin, player);
    battle.setPlayerBattleCardData(player.uin, cards);
    battle.initMapFixedModelData(player.uin);
    this.takeOwnData(hand);
    battle.addToRecord({ passUniqueId, uniqueId: guildUniqueIdOf(mapInfo) });
    const grown = keepsChapterGrid(mapInfo) ? transferLinesOf(fighter) : [];
    await this.load(() => loadModels([...Object.keys(battle.getBattleUseModelIDList()), ...grown]));
    this.hud.hand.initBattleCardMenuGrid(battle.initBattleCardMenuModelList(mapInfo.mapType));
    battle.populate();
  }

  /** Goes back to the choice of cards. */
  restartBattle(): void {
    game.resume();
    this.intervalFrame = PHASE.INIT;
    this.battle.removeAllMapGridEntity();
    this.mapGridView.loadMapGrid(this.mapId);
    this.mapGridView.hideMapGrid();
  }

  // Time

  override update(dt: number): void {
    if (!this.stepper.isDue(dt) || this.intervalFrame === PHASE.IDLE) return;
    if (this.intervalFrame === PHASE.INIT) this.initBattle();
    else if (this.intervalFrame === PHASE.REVEAL) {
      this.intervalFrame = PHASE.READY;
      formMgr.hideLoadingScene();
    } else {
      this.updateMoveGridList();
      if (this.isPlaying) this.step(dt);
      if (this.isDecided && !this.battle.battleGameOver) this.finish();
    }
  }

  /** @param _dt seconds that the drawn frame took */
  protected step(_dt: number): void {
    const { battle, hud } = this;
    this.applyBulletSetting(SETUP_SWITCH.HIDE_BULLETS);
    hud.hand.updateCardMenuBattleState(battle.battleState);
    hud.drops.updateDropViewWithList();
    this.updateSmogView();
    if (this.avatar?.isDie()) battle.setBattleStatus(BATTLE_STATE.FAILURE);
    this.updateBattleFireValue();
    this.showBoss();
    for (let tick = 0; tick < this.speedValue; tick++) {
      battle.updateBattleFrame();
      if (battle.battleGameFrames % TICKS_PER_FRAME !== 0) continue;
      if (!this.guide?.isLeading) this.playAutomatically();
      this.showClockAndHand();
    }
    this.guide?.checkBeginnerGuide();
  }

  override pauseBattle(): void {
    AudioMgr.instance().pauseMusic();
    super.pauseBattle();
  }

  /** Goes on after a pause. */
  pauseStartBattle(): void {
    game.resume();
    if (this.battle.battleState !== BATTLE_STATE.WAIT) return;
    AudioMgr.instance().palyMusic();
    this.battle.startLogicBattle(this.battle.battleGameFrames);
  }

  updateSpeedValue(maxSpeed: number): void {
    this.speedValue = this.speedValue < maxSpeed ? this.speedValue + 1 : 1;
  }

  protected newAutoPlayer(): BattleAIControl {
    return new BattleAIControl();
  }

  // What the player does

  protected override mayEnterColumn(point: Point, card: BattleCardData): boolean {
    return OPEN_COLUMN_MAPS.includes(this.mapInfo.mapType) || super.mayEnterColumn(point, card);
  }

  protected moveAvatar({ x, y }: Target): void {
    this.battle.moveBattlePlayerModel(this.uin, x, y);
    this.hud.avatar.updateBattlePlayerGridTime();
    clearSelection();
  }

  protected useShovel(shovel: BattleCardData, { x, y }: Target): void {
    this.battle.useMenuCard(this.uin, shovel, x, y);
    clearSelection();
  }

  /** Places a card. If the cell is refused, the card stays selected, so that the player can try another one. */
  protected useCard(card: BattleCardData, target: Target): void {
    const { battle, mapInfo } = this;
    if (!checkAffordable(battle.checkCostFireCount(this.uin, card))) return;
    const growth = keepsChapterGrid(mapInfo) ? growthIn(battle, card, target) : null;
    if (growth === FULL_GROWN) return;
    const { code, entityModel: model } = battle.useMenuCard(this.uin, card, target.x, target.y, growth !== null);
    if (!(code === BATTLE_CODE.FUSION_CARD || checkAllowed(code)) || !model) return;
    if (growth) {
      if (battle.growCard(growth)) this.battleContainerView.fusionEntityView(model);
      void this.addPutCardEffect(model.position);
    }
    // Cards without an id of their own would all cool down together.
    if (card.uniqueId) battle.updateBattleCardCdTime(card);
    this.refreshHandCell(card, true);
    this.playPutOnCardSound();
    clearSelection();
    if (mapInfo.mapType === MAP_TYPE.CHALLENGE) EventListener.emit(BATTLE_EVENT.BATTLE_PUT_ON_CARD_EVENT, card);
    this.guide?.onCardPlaced(model);
  }

  protected useGem(gemID: string): void {
    this.battle.useBattleGemSkill(this.uin, gemID);
  }

  addBattleDropPropView(drop: BattleDropModel): void {
    this.finds.show(drop);
  }

  onTouchBattleDropView(view: DropView): void {
    this.finds.pickUp(view);
  }

  override autoBattleDropView(view: DropView): void {
    this.finds.takeCard(view);
  }

  // The end

  private finish(): void {
    const { battle } = this;
    // The platforms first go back where they began. For one that began on its way, and never rests there, nobody waits.
    const canWait = this.mapInfo.mapType === MAP_TYPE.FUSION && battle.grid.arrMoveGridDataList.every(restsAtHome);
    if (canWait && !battle.battleGameGridMoveOver) {
      battle.checkMoveGridList();
      return;
    }
    battle.addToRecord({
      speedValue: this.speedValue,
      surplusFireValue: battle.getSurplusFireValue(this.uin),
      waveSkipTimes: battle.enemyWaveControl.getWaveSkipTimes(),
    });
    const place = this.avatar && homeOf(this.avatar);
    void this.hud.battleResult.showBattleGameOver(
      this.stopBattle(),
      battle.fieldToKeep(),
      place,
      battle.getBattleMenuCardUidCountList(),
    );
  }
}
