import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import type { BattleDropData } from '../../../config/records/chapter';
import { BATTLE_RESULT_TYPE, BATTLE_STATE, GUIDE_BATTLE_STATUS } from '../../../define';
import type {
  BattleCardData,
  BattleCardInfo,
  BattleGameOverData,
  BattleGridData,
  CardData,
  MapData,
  ModelData,
  Vector,
} from '../../../protocols/records';
import type { BattleCardMenuModel } from '../model/BattleCardMenuModel';
import type { EntityModel } from '../model/EntityModel';
import { vector } from '../model/records';
import * as cards from '../rules/cards';
import * as fire from '../rules/fire';
import { updateBattlePlayerGemList } from '../rules/gemPowers';
import { useBattleGemSkill } from '../rules/gemSkills';
import { type Growth, growCard } from '../rules/growth';
import * as hand from '../rules/hand';
import * as layout from '../rules/layout';
import { checkMoveGridList, checkSpecialMapData } from '../rules/movingGrids';
import * as players from '../rules/players';
import { initMapEntityData } from '../rules/preview';
import * as setup from '../rules/setup';
import { BattleBaseControl, type BattleOutside, type Watched } from './BattleBaseControl';
import type { BattleRandom } from './battleRandom';
import { WAVE_RULES } from './battleRules';
import { EnemyWaveControl } from './EnemyWaveControl';
import {
  checkAllScripts,
  checkGameOverCondition,
  checkModelOutMap,
  dealDelayAddModels,
  delayDeleteModels,
  onAllModelAction,
} from './frameSteps';

/** Fires fly to a point this far below the middle of their counter, in pixels. */
const FIRE_TARGET_Y = -25;

export type WaveBattle = Watched<BattleLogicControl>;

/** The battles of single players and of teams. */
export class BattleLogicControl extends BattleBaseControl {
  readonly enemyWaveControl = new EnemyWaveControl(this);
  /** What the beginner guide, or the choice of equipment that was found, has stopped in the battle. */
  beginnerGuideStatus = GUIDE_BATTLE_STATUS.NONE;
  private readonly holds = { guide: GUIDE_BATTLE_STATUS.NONE, choice: GUIDE_BATTLE_STATUS.NONE };

  constructor(outside: BattleOutside, random?: BattleRandom) {
    super(WAVE_RULES, outside, random);
  }

  // Time

  protected runLogicFrame(): void {
    const isFree = this.beginnerGuideStatus === GUIDE_BATTLE_STATUS.NONE;
    this.random.battleGameFrames = this.battleGameFrames;
    this.updateBattleCardMenuList();
    if (isFree) fire.updateAutoDropFire(this);
    if (isFree) this.enemyWaveControl.updateWaveFrame();
    this.smogMissSurplusTime--;
    if (this.beginnerGuideStatus !== GUIDE_BATTLE_STATUS.STOP_ENEMY) this.onPlayingUpdate();
    if (isFree) fire.onFlyFiresMove(this);
  }

  private onPlayingUpdate(): void {
    if (this.upSmallBulletTime > 0) this.upSmallBulletTime--;
    checkSpecialMapData(this);
    checkMoveGridList(this);
    checkAllScripts(this);
    updateBattlePlayerGemList(this);
    onAllModelAction(this);
    checkModelOutMap(this);
    delayDeleteModels(this);
    dealDelayAddModels(this);
    this.drops.dealBattleDropModelList();
    checkGameOverCondition(this);
  }

  /** Stops parts of the battle. The guide and a choice of equipment may both do so: the stricter one counts. */
  hold(by: keyof typeof this.holds, status: GUIDE_BATTLE_STATUS): void {
    this.holds[by] = status;
    this.beginnerGuideStatus = Math.max(...Object.values(this.holds));
  }

  private updateBattleCardMenuList(): void {
    hand.updateBattleOnMapCardCount(this);
    const fire = hand.fireToSpend(this);
    for (const slot of this.arrBattleCardMenuModelList) slot.updateBattleGridFrame(fire);
  }

  protected override onBattleSuccess(): void {
    // After a win, the platforms still travel back to where they began.
    checkMoveGridList(this);
    this.note({
      battleResult: BATTLE_RESULT_TYPE.SUCCESS,
      totalFireValue: this.getTotalFireValue(),
      surplusFireValue: this.getSurplusFireValue(this.currentUin),
      waveSkipTimes: this.enemyWaveControl.getWaveSkipTimes(),
    });
  }

  protected override onBattleFailure(): void {
    this.note({ battleResult: BATTLE_RESULT_TYPE.FAILED });
  }

  override closeRecord(): Readonly<BattleGameOverData> {
    const { SUCCESS, FAILED } = BATTLE_RESULT_TYPE;
    const battleResult = this.battleState === BATTLE_STATE.SUCCESS ? SUCCESS : FAILED;
    this.note({ battleResult, totalFireValue: this.getTotalFireValue() });
    return super.closeRecord();
  }

  override getSharedCourse(): unknown {
    return this.enemyWaveControl.getCourse();
  }

  // Beginning

  /**
   * Makes everything ready for a map and shows it.
   * @param fireValue to begin with; 0 for the map's own
   * @param serverTime in seconds; chooses the drops of running events
   */
  initBattleData(uin: number, mapId: number, fireValue = 0, serverTime = 0): void {
    this.currentUin = uin;
    this.mapInfo = analysesChapterConfig.getMapInfoById(mapId) ?? null;
    this.surplusFireValue = fireValue || (this.mapInfo?.initFire ?? 0);
    this.setBattleStatus(BATTLE_STATE.READY);
    this.initBattleModelData();
    this.initBattleMapData(mapId);
    this.enemyWaveControl.initBattleEnemyData(mapId);
    initMapEntityData(this);
    this.note({ mapId });
    this.drops.load(mapId, serverTime);
    // Placing the map's own models rolls dice too, before the players come: all clients must begin with the same dice.
    this.random.setRandomSeed(0);
  }

  /** Fills the field for the start: with the player's saved layout, the map's own models, and the avatars. */
  populate(): void {
    this.removeAllMapGridEntity();
    this.addBattleGridCardDataList();
    this.addMapFixedEntityData();
    this.initBattlePlayerList();
  }

  initBattleMenuCardData(cardInfos: BattleCardInfo[]): void {
    setup.initBattleMenuCardData(this, cardInfos);
  }

  initMapFixedModelData(uin: number): void {
    setup.initMapFixedModelData(this, uin);
  }

  setEnemyGroupCheckData(mapId: number, starCounts: Record<number, Record<number, number>>): void {
    setup.setEnemyGroupCheckData(this, mapId, starCounts);
  }

  initBattleCardMenuModelList(mapType: number): BattleCardMenuModel[] {
    return hand.initBattleCardMenuModelList(this, mapType);
  }

  addBattleGridCardDataList(): void {
    layout.addBattleGridCardDataList(this);
  }

  addMapFixedEntityData(): void {
    setup.addMapFixedEntityData(this);
  }

  initBattlePlayerList(): void {
    players.initBattlePlayerList(this);
  }

  /** Begins the battle, or goes on with it at a tick. */
  startLogicBattle(ticks = 0): void {
    this.battleGameFrames = ticks;
    if (this.battleState === BATTLE_STATE.READY) this.outside.emit('REMOVE_ALL_ENTITY_VIEW', this.rules.battleType);
    this.setBattleStatus(BATTLE_STATE.PLAYING);
    this.battleGameOver = false;
  }

  pauseBattle(): void {
    this.setBattleStatus(BATTLE_STATE.WAIT);
  }

  // Cards

  useMenuCard(uin: number, card: BattleCardData, x: number, y: number, isFusion = false): cards.PlacementResult {
    return cards.useMenuCard(this, uin, card, x, y, isFusion);
  }

  sendSynchroUseMenuCard(uin: number, card: BattleCardData, x: number, y: number): cards.SynchroTestResult {
    return cards.sendSynchroUseMenuCard(this, uin, card, x, y);
  }

  addBattleEntityModel(card: BattleCardData, x: number, y: number, isFusion = false): cards.PlacementResult {
    return cards.placeCard(this, card, x, y, isFusion);
  }

  costBattleCardFire(uin: number, model: EntityModel): EntityModel | null {
    return hand.costBattleCardFire(this, uin, model);
  }

  checkCostFireCount(uin: number, card: BattleCardData): hand.CostResult {
    return hand.checkCostFireCount(this, uin, card);
  }

  updateBattleOnMapCardCount(): void {
    hand.updateBattleOnMapCardCount(this);
  }

  /** Copies of a card on the map. */
  countOnMap(uniqueId: string): number {
    return hand.countOnMap(this, uniqueId);
  }

  updateBattleCardCdTime(card: BattleCardData): void {
    hand.updateBattleCardCdTime(this, card);
  }

  /** Adds a card that was found to the hand, for this battle only. */
  lendCard(card: BattleCardData): BattleCardMenuModel {
    return hand.lendCard(this, card);
  }

  /** Lets a standing card grow. Returns whether it has turned into another kind. */
  growCard(growth: Growth): boolean {
    return growCard(growth);
  }

  /** The food on the map. */
  getBattleGameOverCardGridDataList(): BattleGridData[] {
    return layout.getBattleGameOverCardGridDataList(this);
  }

  /** The field with which the next stage begins, on maps that keep it. */
  fieldToKeep(): BattleGridData[] {
    return layout.fieldToKeep(this);
  }

  // Drops

  /** The player's best result on this map. A map that he has never won drops more. */
  setCurrentMapData(record: MapData | null): void {
    this.drops.currentMapData = record;
  }

  /** The player's cards by type, for drops to choose from. */
  updateBattleCardDataType(cardsByType: Record<number, CardData[]>): void {
    this.drops.distBattleCardDataType = cardsByType;
  }

  pickDropPropModel(uniqueId: number): void {
    this.drops.pickDropPropModel(uniqueId);
  }

  checkDropFirstPassProps(drop: BattleDropData): boolean {
    return this.drops.checkDropFirstPassProps(drop);
  }

  // Fire, gems and avatars

  setFireTargetPos({ x, y }: { x: number; y: number }): void {
    this.fireTargetPos = vector(x, y + FIRE_TARGET_Y);
  }

  pickEntityFireModelByGrid(point: Pick<Vector, 'x' | 'y'>): EntityModel[] {
    return fire.pickEntityFireModelByGrid(this, point);
  }

  useBattleGemSkill(uin: number, gemID: string): void {
    useBattleGemSkill(this, uin, gemID);
  }

  moveBattlePlayerModel(uin: number, x: number, y: number): void {
    players.moveBattlePlayerModel(this, uin, x, y);
  }

  updateBattlePlayerEquip(uin: number, equip: { modelID: string }): void {
    players.updateBattlePlayerEquip(this, uin, equip);
  }

  battlePlayerLeave(uin: number): void {
    players.battlePlayerLeave(this, uin);
  }

  /** For the finished battle's scene, which waits until the platforms rest where they began. */
  checkMoveGridList(): void {
    checkMoveGridList(this);
  }

  /** The row that a mouse would enter. */
  randomRowData(modelData: ModelData, isFirstRow = false): number {
    return this.enemyWaveControl.randomRowByAttribute(modelData, isFirstRow);
  }
}
