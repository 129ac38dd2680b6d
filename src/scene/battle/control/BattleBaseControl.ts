import { analysesCardConfig } from '../../../config/analysesCardConfig';
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import type { ModelInfo } from '../../../config/records/card';
import type { MapInfo } from '../../../config/records/chapter';
import { MathUtil } from '../../../core/mathUtil';
import {
  BATTLE_MAP_TYPE,
  BATTLE_STATE,
  DIST_SKY_MAP_GRID_MISS_DATA,
  DIST_SPECIAL_MAP_DATA,
  EQUIP_ATTR_TYPE,
  GAME_FRAME,
  MAP_DAY_STATUS,
  MODEL_CAMP,
  MODEL_TYPE,
} from '../../../define';
import { BATTLE_BULLET_MAX_COUNT } from '../../../define/battle';
import type {
  BattleCardData,
  BattleCardInfo,
  BattleGameOverData,
  BattleGridData,
  BattlePlayerData,
  ModelData,
  Vector,
} from '../../../protocols/records';
import type { BattleCardMenuModel } from '../model/BattleCardMenuModel';
import { BattlePlayerModel } from '../model/BattlePlayerModel';
import type { EntityModel } from '../model/EntityModel';
import { vector } from '../model/records';
import { newBattleGameOverData } from '../rules/battleRecord';
import { Drops } from '../rules/drops';
import { onFireAutoFly } from '../rules/fire';
import { updateBattleTransGemSkill } from '../rules/gemPowers';
import { pledge, redeem, slotOf } from '../rules/hand';
import { checkCanPutOnMapGrid } from '../rules/placement';
import { initModelRecyclePoolList, takeModel } from '../rules/recycling';
import { deleteEntityModel, removeOnGrid, setMapGridModelHash } from '../rules/removal';
import { getBattleUseModelIDList } from '../rules/setup';
import { BATTLE_MODEL_ORDER, Ground } from '../world/Ground';
import { MapHash } from '../world/MapHash';
import { ModelLists } from '../world/ModelLists';
import { sortedByNumber } from '../world/sortedByNumber';
import { Targets } from '../world/Targets';
import { type BattleRandom, battleRandom } from './battleRandom';
import type { BattleRules } from './battleRules';
import type { BattleEmit } from './events';
import { delayDeleteModels } from './frameSteps';

/** A battle has 60 ticks in a second. Every fourth tick runs a logic frame. */
export const TICKS_PER_FRAME = 4;

/** All the stars of a chapter, which some groups of mice ask for. */
const WAVE_SKIP_STARS = 30;

const FIRE_COLLECT_TIME = 500;

/** The ground of a map that the tables lack. */
const PLAIN_LAND = { mapRowCount: 7, mapColumnCount: 10, smogLength: 0 };

/** What a battle needs from outside. */
export interface BattleOutside {
  emit: BattleEmit;
  /**
   * Random numbers from 0 up to 1, for what each client decides alone: its drops and its player's hand. Everything that
   * the clients must agree on uses `battle.random`.
   */
  localRandom: () => number;
  /** The values of the local player's own card at a star level, with his training. Only called when he fights alone. */
  ownCardAt?: (battle: Battle, modelID: string, star: number) => BattleCardData | null;
}

type ReadOnly<Value> =
  Value extends Map<infer Key, infer Item>
    ? ReadonlyMap<Key, Item>
    : Value extends (infer Item)[]
      ? readonly Item[]
      : Value;

/**
 * A battle for all who watch or play it: scenes, screens and the automatic battle. They read its fields and call its
 * methods between two ticks. Only the battle's own code writes: it has the class itself.
 */
export type Watched<Kind extends BattleBaseControl> = { readonly [Field in keyof Kind]: ReadOnly<Kind[Field]> };
export type Battle = Watched<BattleBaseControl>;

/** What scenes and screens add to the record of a battle. */
export type RecordNotes = Partial<
  Pick<
    BattleGameOverData,
    'passUniqueId' | 'uniqueId' | 'teamData' | 'speedValue' | 'surplusFireValue' | 'waveSkipTimes'
  >
>;

/**
 * A battle without a screen. Commands come in between ticks, events and readable fields go out, and machines that give
 * it the same commands get the same battle.
 */
export abstract class BattleBaseControl {
  /** The parts of the world. Each part alone writes what it holds. */
  readonly grid = new Ground();
  readonly hash = new MapHash(this.grid);
  readonly lists = new ModelLists();
  readonly targets: Targets;

  /** Spare: the kind of scene that plays this battle. Nothing sets or reads it. */
  sceneType = 0;
  battleState = BATTLE_STATE.READY;
  /** Ticks since the start. */
  battleGameFrames = 0;
  /** Whether the record is complete and the scene has it. */
  battleGameOver = false;
  /** The record of what the battle has cost and brought, which the servers get at its end. */
  battleGameOverData: Readonly<BattleGameOverData> = newBattleGameOverData();
  /** Ticks in the state DELAY, which nothing sets yet. */
  delayHandleTime = 0;

  mapId = 0;
  mapInfo: MapInfo | null = null;
  battleMapType = BATTLE_MAP_TYPE.COMMON;
  /** Whether the platforms rest where they began. */
  battleGameGridMoveOver = true;
  /** Logic frames left without fog. */
  smogMissSurplusTime = 0;
  /** Logic frames without fog that a fan brings. */
  smogMissTotalTime = 0;
  /** The map's timed effect, if it has one: a copy, because it counts frames. */
  specialMapData: (typeof DIST_SPECIAL_MAP_DATA)[number] | null = null;
  /** When random rows lose a drifting sky card, on maps where this happens: a copy, because it counts the rounds. */
  skyMapGridMissData: (typeof DIST_SKY_MAP_GRID_MISS_DATA)[number] | null = null;

  /** The fire with which the players begin. */
  surplusFireValue = 0;
  /** Logic frames until the first fire falls. */
  fireFirstFrame = 0;
  /** Logic frames until the next fire falls, after the first one. */
  fireIntervalFrame = 0;
  /** Logic frames that a fire lies before it flies to the counter. */
  fireCollectTime = FIRE_COLLECT_TIME;
  arrFireFlyingModelList: EntityModel[] = [];
  fireTargetPos = vector();
  arrFireFlyingCacheModelList: EntityModel[] = [];
  /** Logic frames for which new small bullets still catch fire. */
  upSmallBulletTime = 0;
  /** The attack of burning small bullets, in percent of their normal attack. */
  upSmallBulletRate = 0;

  /** The local player's uin. */
  currentUin = 0;
  distBattlePlayerDatas = new Map<number, BattlePlayerData>();
  distBattlePlayerModels = new Map<number, BattlePlayerModel>();
  /** Every player's cards, by uin and model id. */
  distPlayerBattleCardDatas = new Map<number, Map<string, BattleCardData>>();

  /** Models that a shared battle will use again, the next one first. */
  arrModelRecyclePoolList: EntityModel[] = [];

  /** The cards that the local player chose for his hand. */
  arrBattleCardInfoList: BattleCardInfo[] = [];
  /** The values of the local player's cards; in a match, his deck of food. */
  arrBattleCardMenuDataList: BattleCardData[] = [];
  /** The local player's deck of mice, only in a match. */
  arrBattleEnemyMenuDataList: BattleCardData[] = [];
  /** The slots of the local player's hand. */
  arrBattleCardMenuModelList: BattleCardMenuModel[] = [];
  /** The slots of the local player's hand of mice, only in a match. */
  arrBattleEnemyMenuModelList: BattleCardMenuModel[] = [];

  readonly drops: Drops;
  /** The local player's stars by map type and chapter. */
  distChapterTypeStarCounts = new Map<number, Map<number, number>>();
  /** The cards that the local player left in the last stage. */
  arrBattleGridDataList: BattleGridData[] = [];

  constructor(
    readonly rules: BattleRules,
    readonly outside: BattleOutside,
    readonly random: BattleRandom = battleRandom,
  ) {
    this.targets = new Targets(this.lists, random);
    this.drops = new Drops(this, outside.localRandom);
  }

  // Time

  /** Runs one tick. */
  updateBattleFrame(): void {
    switch (this.battleState) {
      case BATTLE_STATE.PLAYING:
        this.battleGameFrames++;
        if (this.battleGameFrames % TICKS_PER_FRAME === 0) this.runLogicFrame();
        break;
      case BATTLE_STATE.WAIT:
      case BATTLE_STATE.READY:
        this.battleGameFrames++;
        break;
      case BATTLE_STATE.SUCCESS:
        this.onBattleSuccess();
        break;
      case BATTLE_STATE.FAILURE:
        this.onBattleFailure();
        break;
      case BATTLE_STATE.DELAY:
        this.delayHandleTime++;
        break;
    }
  }

  /** The steps of a logic frame, one call each. The kinds of battle differ by this list and by their rules. */
  protected abstract runLogicFrame(): void;

  /** Changes the state. Success or failure are ignored in a battle that is paused or has already ended. */
  setBattleStatus(state: BATTLE_STATE): void {
    const isEnd = state === BATTLE_STATE.SUCCESS || state === BATTLE_STATE.FAILURE;
    const isRunning = this.battleState === BATTLE_STATE.PLAYING || this.battleState === BATTLE_STATE.READY;
    if (isEnd && !isRunning) return;
    if (state === BATTLE_STATE.DELAY) this.delayHandleTime = 0;
    this.battleState = state;
  }

  protected onBattleSuccess(): void {}
  protected onBattleFailure(): void {}

  // The end

  /** Stops the battle for good and without a result: the player has left, or can't go on. */
  abandon(): void {
    this.setBattleStatus(BATTLE_STATE.NONE);
  }

  addToRecord(notes: RecordNotes): void {
    this.note(notes);
  }

  /** Completes the record of a decided battle. The scene calls this once, and passes the record on. */
  closeRecord(): Readonly<BattleGameOverData> {
    this.battleGameOver = true;
    this.note({ time: this.battleGameFrames / GAME_FRAME });
    return this.battleGameOverData;
  }

  protected note(facts: Partial<BattleGameOverData>): void {
    this.battleGameOverData = { ...this.battleGameOverData, ...facts };
  }

  /** What `digestOf` needs to know about the course of this kind of battle, besides the models on the field. */
  getSharedCourse(): unknown {
    return null;
  }

  // Called by the scripts of models; some kinds of battle override these methods

  /** A BATTLE_CODE: NONE when the model may stand there. */
  checkCanPutOnMapGrid(x: number, y: number, modelData: ModelData, camp: number, isTargetNeeded = true): number {
    return checkCanPutOnMapGrid(this, x, y, modelData, camp, isTargetNeeded);
  }

  /** Takes everything off the map. */
  removeAllMapGridEntity(): void {
    this.lists.removeAllMapGridEntity();
  }

  /** Enters the model into a cell, and removes what stood there. */
  setMapGridModelHash(model: EntityModel, column: number, row: number): void {
    setMapGridModelHash(this, model, column, row);
  }

  /** Takes a model out of the battle. Returns false if it was out already. */
  deleteEntityModel(model: EntityModel | null, isForGood = false): boolean {
    return deleteEntityModel(this, model, isForGood);
  }

  removeOnGrid(layer: number, column: number, row: number): boolean {
    return removeOnGrid(this, layer, column, row);
  }

  onFireAutoFly(fire: EntityModel): void {
    onFireAutoFly(this, fire);
  }

  updateBattleTransGemSkill(target: EntityModel): void {
    updateBattleTransGemSkill(this, target);
  }

  /** Counts a hit on a tower in a match; `_camp` is the attacker's. Other battles have no towers. */
  beTowerAttacked(_camp: number): void {}

  // Setting up

  /** Forgets the last battle. Before that, tells the views which models leave. */
  initBattleModelData(): void {
    delayDeleteModels(this);
    this.lists.clear();
    this.targets.initCollision();
    this.targets.distRandomEnemyList.clear();
    this.arrFireFlyingModelList = [];
    this.arrFireFlyingCacheModelList = [];
    this.drops.clear();
    this.distBattlePlayerModels.clear();
    this.battleGameOverData = newBattleGameOverData();
    this.battleGameOver = false;
  }

  /** Lays out the map that `mapInfo` describes. */
  initBattleMapData(mapId: number): void {
    const { mapInfo } = this;
    this.mapId = mapId;
    this.battleMapType = BATTLE_MAP_TYPE.COMMON;
    this.upSmallBulletTime = 0;
    this.upSmallBulletRate = 0;
    this.fireCollectTime = FIRE_COLLECT_TIME;
    this.fireFirstFrame = mapInfo?.fireFirstFrame ?? 0;
    this.fireIntervalFrame = mapInfo?.fireIntervalFrame ?? 0;
    this.smogMissSurplusTime = 0;
    this.smogMissTotalTime = mapInfo?.smogMissSurplusTime ?? 0;
    // Most maps have no timed effects. The ones of the last map must not stay, since other clients may not have played
    // it.
    this.specialMapData = copyOf(DIST_SPECIAL_MAP_DATA[mapId]);
    this.skyMapGridMissData = copyOf(DIST_SKY_MAP_GRID_MISS_DATA[mapId]);
    this.grid.initMap(mapInfo ?? PLAIN_LAND, analysesChapterConfig.getMapEnemyInfoById(mapId) ?? null);
    this.hash.initMapHash();
  }

  /** @param infos the kinds of models that the team's battle can show */
  initModelRecyclePoolList(infos: readonly ModelInfo[]): void {
    initModelRecyclePoolList(this, infos);
  }

  getDayStatus(): number {
    return this.mapInfo?.mapConditionType ?? MAP_DAY_STATUS.DAY;
  }

  // Models

  /**
   * A new model, not yet in the world: queue it with `lists.delayAddEntityModel`.
   * @returns null for a kind that is not loaded, and for bullets that are too many or too far out
   */
  initEntityModel(
    modelID: string,
    position: Vector,
    column: number,
    row: number,
    camp: number,
    card: BattleCardData | null,
  ): EntityModel | null {
    const modelData = analysesCardConfig.getModelData(modelID);
    if (!modelData || (modelData.modelType === MODEL_TYPE.BULLET && !this.hasRoomForBullet(position))) return null;
    const model = takeModel(this, modelData.modelType);
    const isCard = modelData.modelType === MODEL_TYPE.CARD;
    model.moveGridId = (isCard && this.grid.getMapMoveGridByPos(position.x, position.y)?.id) || null;
    this.bringToLife(model, modelData, position, column, row, camp, card);
    model.updateBattleCardRandAttr(this.getDayStatus());
    return model;
  }

  initPlayerEntityModel(
    modelID: string,
    position: Vector,
    column: number,
    row: number,
    card: BattleCardData | null,
  ): BattlePlayerModel | null {
    const modelData = analysesCardConfig.getModelData(modelID);
    if (!modelData) return null;
    const player = new BattlePlayerModel(this.random);
    this.bringToLife(player, modelData, position, column, row, MODEL_CAMP.DEFAULT, card);
    return player;
  }

  private bringToLife(
    model: EntityModel,
    modelData: ModelData,
    position: Vector,
    column: number,
    row: number,
    camp: number,
    card: BattleCardData | null,
  ): void {
    model.initModelData(modelData, position);
    model.baseType = analysesCardConfig.getCardInfoByID(modelData.modelID)?.baseType ?? 0;
    model.column = column;
    model.row = row;
    model.modelCamp = camp;
    model.order = BATTLE_MODEL_ORDER(row, column, modelData.layer);
    model.updateBattleCardData(card);
  }

  private hasRoomForBullet({ x, y }: Vector): boolean {
    return this.grid.checkBulletInMap(x, y) && this.lists.arrBulletModelList.length <= BATTLE_BULLET_MAX_COUNT;
  }

  // Players

  /** The avatars in the order that all machines agree on. */
  getBattlePlayerModelList(): BattlePlayerModel[] {
    return sortedByNumber(this.distBattlePlayerModels);
  }

  getBattlePlayerModel(uin: number): BattlePlayerModel | null {
    return this.distBattlePlayerModels.get(uin) ?? null;
  }

  /**
   * Whether other clients compute the same battle, and have to agree on all that happens. Some of them are made by
   * others: so a rule that is mended for players who fight alone asks for this, and stays as it always was for teams.
   */
  get isShared(): boolean {
    return this.distBattlePlayerDatas.size > 1;
  }

  /** The fire that a player can spend. */
  getSurplusFireValue(uin: number): number {
    return this.getBattlePlayerModel(uin)?.surplusFireValue ?? 0;
  }

  /** All fire that the local player has earned. */
  getTotalFireValue(): number {
    return this.getBattlePlayerModel(this.currentUin)?.totalFireValue ?? 0;
  }

  /** A server may name worn equipment by the numbers that equipment has in the bag, not by the models' ids. */
  setBattlePlayerData(uin: number, data: BattlePlayerData): void {
    const modelOf = (id: string) => (/^\d+$/.test(id) ? MathUtil.dec2hex(Number(id)) : id);
    const gems = Object.entries(data.distEquipGems).map(([id, list]) => [modelOf(id), list]);
    this.distBattlePlayerDatas.set(uin, { ...data, distEquipGems: Object.fromEntries(gems) });
  }

  /** Files each card under its model, whatever a server has named the entry: the card's own id, for example. */
  setPlayerBattleCardData(uin: number, cards: Record<string, BattleCardData>): void {
    this.distPlayerBattleCardDatas.set(uin, new Map(Object.values(cards).map((card) => [card.modelID, card])));
  }

  /** The models that the players bring, as a set {id: id}. Their data must be loaded before the battle. */
  getBattleUseModelIDList(): Record<string, string> {
    return getBattleUseModelIDList(this);
  }

  updateBattleCardDataByUin(uin: number, modelID: string, card: BattleCardData): void {
    const cards = this.distPlayerBattleCardDatas.get(uin) ?? new Map<string, BattleCardData>();
    this.distPlayerBattleCardDatas.set(uin, cards.set(modelID, card));
  }

  getBattleCardDataByID(uin: number, modelID: string): BattleCardData | null {
    return this.distPlayerBattleCardDatas.get(uin)?.get(modelID) ?? null;
  }

  /** Sets how long fires lie, but no longer than the local player's own equipment allows. */
  updateFireCollectTime(frames: number): void {
    const own = this.distBattlePlayerDatas.get(this.currentUin)?.distBattleAttrs[EQUIP_ATTR_TYPE.COLLECT_FIRE_TIME];
    this.fireCollectTime = Math.min(frames, own ?? frames);
  }

  updateBattleGridDataList(fire: number, layout: BattleGridData[]): void {
    this.surplusFireValue = fire;
    this.arrBattleGridDataList = layout;
  }

  /** Whether a group of mice comes that asks for a chapter's stars: always in a team, alone only with all the stars. */
  checkWaveSkip(mapType: number, chapterId: number): boolean {
    const stars = this.distChapterTypeStarCounts.get(mapType)?.get(chapterId) ?? 0;
    // A longer chapter has more of them.
    return this.distBattlePlayerDatas.size !== 1 || stars >= WAVE_SKIP_STARS;
  }

  /** Spare: whether the local player is below a level. */
  checkRoleLevelLimit(level: number): boolean {
    const player = this.distBattlePlayerDatas.get(this.currentUin);
    return player !== undefined && player.level < level;
  }

  // The hand

  /** The slot of a card in the local player's hand; in a match, in one of his two hands. */
  slotOf(card: BattleCardData): BattleCardMenuModel | undefined {
    return slotOf(this, card);
  }

  /**
   * Call this when a command for the card is sent: neither the card nor its fire can be used again. Returns a function
   * that undoes this.
   */
  pledge(card: BattleCardData): () => void {
    return pledge(this, card);
  }

  /** Call this when the card's command is back: the card can be used again. */
  redeem(card: BattleCardData): void {
    redeem(this, card);
  }

  /** How often each card can still be placed, by unique id; without cards that were found in the battle. */
  getBattleMenuCardUidCountList(): Map<string, number> {
    const owned = this.arrBattleCardMenuModelList.filter(
      ({ battleCardData: card }) => card.uniqueId !== `${card.cardId}`,
    );
    return new Map(owned.map((slot) => [slot.battleCardData.uniqueId, slot.getSurplusCanPutOnMap()]));
  }

  getBattleCardMenuModelById(cardId: number): BattleCardMenuModel | null {
    return this.arrBattleCardMenuModelList.find((slot) => slot.battleCardData.cardId === cardId) ?? null;
  }

  /** Changes how often a card can still be placed, on maps that limit this. */
  updateBattleCardMenuModelById(uniqueId: string, delta: number): void {
    for (const slot of this.arrBattleCardMenuModelList) {
      if (slot.battleCardData.uniqueId === uniqueId) slot.dealSurplusCanPutOnMap(delta);
    }
  }
}

const copyOf = <T extends object>(record: T | undefined): T | null => (record ? { ...record } : null);
