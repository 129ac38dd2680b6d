import { type BaseForm, listen } from '../../../components/base';
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import type { MapInfo } from '../../../config/records/chapter';
import { AudioMgr } from '../../../core/AudioMgr';
import { EventListener } from '../../../core/EventListener';
import { formMgr } from '../../../core/formMgr';
import { loader } from '../../../core/loader';
import { battleServerData } from '../../../data/battleServerData';
import { roleServerData } from '../../../data/roleServerData';
import { AUDIO_FILE_PATH, BATTLE_STATE, GAME_FRAME, SCENE_BATTLE_TYPE } from '../../../define';
import { BATTLE_EVENT } from '../../../define/battle';
import {
  BATTLE_CLICK_SELECT_TYPE,
  BATTLE_LOST_SOUND,
  ENTER_MAIN_SCENE_TYPE,
  FORM_EVENT,
  FormPath,
  SELECT_STATUS,
} from '../../../define/client';
import { baseTips } from '../../../dialog/messageBox';
import { assets, Component, game, type NodeTouchEvent, type Point, Widget } from '../../../engine';
import type { BattleCardData, BattleGameOverData, BattleGameResultData, MapData } from '../../../protocols/records';
import type { Battle } from '../control/BattleBaseControl';
import type { ShownModel } from '../model/EntityModel';
import { BattleContainerView, BattleMapView, MapGridView } from '../view';
import { showGemBanner, showPutCardEffect } from './effects';
import { FrameStepper } from './FrameStepper';
import { EntryFailure, NO_BATTLE_DATA, NO_SUCH_MAP, releaseSkeletons } from './loadBattleMap';
import { Patience } from './Patience';

/** How far a scene has come with its battle. */
export enum PHASE {
  /** Loading, or over. */
  IDLE = 0,
  /** The next step lays out the map, and the one after takes the loading screen away. */
  INIT = 1,
  REVEAL = 2,
  READY = 3,
  RUNNING = 4,
}

const PUT_CARD_SOUND = 'sound/effect/1006';

/** Thrown where a scene finds that it was removed, or has given up, while it waited. */
class SceneGone extends Error {}

/**
 * A battle on the screen: loads the map, steps the simulation, shows its events and passes the player's moves to it.
 * The town and the HUD use every kind of battle through the methods of this class.
 */
export abstract class BattleBaseScene extends Component {
  battleMapView!: BattleMapView;
  mapGridView!: MapGridView;
  battleContainerView!: BattleContainerView;

  sceneType = SCENE_BATTLE_TYPE.SINGLE;
  mapId = -1;
  /** Known once the entry has begun. */
  mapInfo!: MapInfo;
  /** Holds no frames, but the phase. */
  intervalFrame = PHASE.IDLE;
  /** Ticks of the simulation in each step. */
  speedValue = battleServerData.getBattleSpeedValue();
  /** The result that the logic server returned. */
  battleGameResultData: BattleGameResultData | null = null;
  /** The player's best result on this map before the battle; undefined if he had never won it. */
  protected bestBefore: MapData | undefined;

  /** What the next touch on the field acts with. */
  clickSelectType = BATTLE_CLICK_SELECT_TYPE.NONE;
  selectStatus = SELECT_STATUS.UNSELECT;
  selectBattleCardData: BattleCardData | null = null;

  protected readonly stepper = new FrameStepper();
  /** What the town is told when the scene has given up. */
  protected readonly wayOut: ENTER_MAIN_SCENE_TYPE = ENTER_MAIN_SCENE_TYPE.LEAVE_BATTLE;
  private readonly distLoaderAssets = new Map<string, number>();
  private hasGivenUp = false;
  protected readonly patience = new Patience(() => !this.goesOn);

  /** The simulation that this scene plays. */
  abstract get battle(): Battle;

  get uin(): number {
    return roleServerData.getCurrentUin();
  }

  /** Seconds that the battle has run. */
  get battleGameTime(): number {
    return this.battle.battleGameFrames / GAME_FRAME;
  }

  get isPlaying(): boolean {
    return this.battle.battleState === BATTLE_STATE.PLAYING;
  }

  /** Whether the player is still on his way in, or in the battle. */
  protected get goesOn(): boolean {
    return this.isValid && !this.hasGivenUp;
  }

  // Life

  override onLoad(): void {
    const { node } = this;
    node.stopsOnPause = true;
    node.takesQuickTaps = true;
    if (!node.getComponent(Widget)) Object.assign(node.addComponent(Widget), { left: 0, right: 0, top: 0, bottom: 0 });
    this.battleMapView = node.addComponent(BattleMapView);
    this.battleMapView.initBattleMapViewData();
    this.mapGridView = node.addComponent(MapGridView);
    this.mapGridView.initMapGridViewData();
    this.battleContainerView = node.addComponent(BattleContainerView);
  }

  override onEnable(): void {
    listen(this, {
      [BATTLE_EVENT.ADD_ENTITY_VIEW]: this.addEntityView,
      [BATTLE_EVENT.ADD_BATTLE_PLAYER_VIEW]: this.addBattlePlayerView,
      [BATTLE_EVENT.REMOVE_ENTITY_VIEW]: this.removeEntityView,
      [BATTLE_EVENT.REMOVE_ALL_ENTITY_VIEW]: this.removeAllEntityView,
      [BATTLE_EVENT.ADD_ENTITY_GEM_TITLE]: this.addEntityGemTitle,
      [BATTLE_EVENT.BATTLE_CLICK_SELECT_EVENT]: this.battleClickSelectEvent,
      [BATTLE_EVENT.BATTLE_TOUCH_START_EVENT]: this.onBattleTouchStart,
      [BATTLE_EVENT.BATTLE_TOUCH_MOVE_EVENT]: this.onBattleTouchMove,
      [BATTLE_EVENT.BATTLE_TOUCH_END_EVENT]: this.onBattleTouchEnd,
      [BATTLE_EVENT.NOTIFY_BATTLE_GAME_RESULT_DATA]: this.notifyBattleGameResultData,
      [BATTLE_EVENT.SHOW_GAME_OVER_FORM]: this.showGameOverForm,
    });
    this.addEventListener();
  }

  /** Listens to the events that only one kind of scene needs. */
  protected abstract addEventListener(): void;

  /** Counts an asset that the scene has to release at its end. One that arrives after the end is released at once. */
  updateLoadAssets(path: string, count: number): void {
    if (this.isValid) this.distLoaderAssets.set(path, (this.distLoaderAssets.get(path) ?? 0) + count);
    else loader.releaseResource(path, count);
  }

  /** Releases everything that the battle has loaded, and ends the scene. */
  destroyLoadAssets(): void {
    this.battleMapView.releaseAsset();
    releaseSkeletons();
    for (const [path, count] of this.distLoaderAssets) loader.releaseResource(path, count);
    // A pause must not outlive its battle.
    game.resume();
    this.destroy();
  }

  // The way in

  updateSceneType(type: SCENE_BATTLE_TYPE): void {
    this.sceneType = type;
  }

  /** Spare. */
  getSceneType(): SCENE_BATTLE_TYPE {
    return this.sceneType;
  }

  enterBattleScene(mapId: number): Promise<void> {
    this.mapId = mapId;
    return this.orGiveUp(async () => {
      // The town clears the screens right after this call: nothing may open before.
      await this.wait(Promise.resolve());
      await this.enterMap(await this.wait(this.findMap(mapId)));
    });
  }

  protected async findMap(mapId: number): Promise<MapInfo> {
    const mapInfo = analysesChapterConfig.getMapInfoById(mapId);
    if (!mapInfo) throw new EntryFailure(NO_SUCH_MAP);
    return mapInfo;
  }

  protected enterMap(mapInfo: MapInfo): Promise<void> {
    this.mapId = mapInfo.mapId;
    this.mapInfo = mapInfo;
    this.battleContainerView.initBattleContainerData(mapInfo);
    this.battleContainerView.clock = this.battle;
    return this.loadBattle();
  }

  /** Loads all that the battle needs and opens its HUD. */
  protected abstract loadBattle(): Promise<void>;

  /** Loads the map's picture and its cells. */
  protected async loadGround(): Promise<void> {
    await this.load(() => this.battleMapView.loadMapAssets(this.mapInfo));
    this.mapGridView.loadMapGrid(this.mapId);
  }

  /** Takes the screen that is being opened as the scene's HUD. */
  protected async adoptHud<Hud extends BaseForm>(opening: Promise<Hud | null>): Promise<Hud> {
    const hud = await opening;
    if (!this.goesOn) {
      if (hud) formMgr.closeFormPath(hud.uid!);
      throw new SceneGone();
    }
    if (!hud) throw new EntryFailure(NO_BATTLE_DATA);
    return hud;
  }

  /** Awaits something inside `orGiveUp`. If the player has left meanwhile, it throws, and `orGiveUp` ends silently. */
  protected async wait<T>(work: T | Promise<T>): Promise<T> {
    const result = await work;
    if (!this.goesOn) throw new SceneGone();
    return result;
  }

  /** The same for files. What the line loses is loaded again. */
  protected load<T>(work: () => Promise<T>): Promise<T> {
    return this.wait(this.patience.load(work));
  }

  /** Runs a part of the way into the battle. There is no town behind it any more, so a failure has to lead back. */
  protected async orGiveUp(work: () => Promise<void>): Promise<void> {
    try {
      await work();
    } catch (error) {
      if (!this.goesOn) return;
      if (!(error instanceof EntryFailure)) console.error(error);
      this.giveUp(error instanceof EntryFailure ? error.message : NO_BATTLE_DATA);
    }
  }

  /** Tells the player why there is no battle, and takes him back. */
  protected giveUp(reason: string): void {
    this.hasGivenUp = true;
    this.intervalFrame = PHASE.IDLE;
    this.battle.abandon();
    // The town must not send the player in again, and no late event may open a screen over the message.
    battleServerData.autoRun = null;
    EventListener.targetOff(this);
    const { mapId } = this;
    void baseTips.interrupt(reason, () => EventListener.emit(FORM_EVENT.ENTER_MAIN_SCENE, this.wayOut, mapId));
  }

  getSpeedValue(): number {
    return this.speedValue;
  }

  // Input

  battleClickSelectEvent(type: BATTLE_CLICK_SELECT_TYPE, status: SELECT_STATUS, card: BattleCardData | null): void {
    this.clickSelectType = type;
    this.selectStatus = status;
    this.selectBattleCardData = type === BATTLE_CLICK_SELECT_TYPE.NONE ? null : card;
  }

  abstract onBattleTouchStart(event: NodeTouchEvent): void;
  abstract onBattleTouchMove(event: NodeTouchEvent): void;
  abstract onBattleTouchEnd(event: NodeTouchEvent): void;

  /** A touch in the simulation's space, which is the same for both sides of a match. */
  protected pointOf({ touch }: NodeTouchEvent): Point {
    return this.node.toLocal(touch);
  }

  // Views

  addEntityView(model: ShownModel): void {
    this.battleContainerView.addEntityView(model);
  }

  addBattlePlayerView(_avatar: ShownModel): void {}

  removeEntityView(model: ShownModel): void {
    this.battleContainerView.removeEntityView(model);
  }

  removeAllEntityView(): void {
    this.battleContainerView.removeAllEntityView();
  }

  addEntityGemTitle(baseGemID: string): Promise<void> {
    return showGemBanner(this, baseGemID);
  }

  addPutCardEffect(position: Point): Promise<void> {
    return showPutCardEffect(this, position);
  }

  playPutOnCardSound(): void {
    AudioMgr.instance().playSound(PUT_CARD_SOUND);
  }

  /** Starts the music, and loads the sounds of the battle's end, which have to play without a delay. */
  protected async startMusic(): Promise<void> {
    await AudioMgr.instance().startMusic(`sound/battle/${this.mapInfo.mapMusicID}`);
    await assets.preload([AUDIO_FILE_PATH.GAME_OVER, BATTLE_LOST_SOUND], null, () => {});
  }

  // The end

  /** Freezes the field, and gives the record of the battle for the server. */
  protected stopBattle(): Readonly<BattleGameOverData> {
    AudioMgr.instance().stopMusic();
    this.stopAllModelView();
    return this.battle.closeRecord();
  }

  protected stopAllModelView(): void {
    for (const view of this.battleContainerView.arrBattleEntityViewList) view.stopEntityView();
  }

  notifyBattleGameResultData(result: BattleGameResultData, mapData?: MapData): void {
    this.battleGameResultData = result;
    this.bestBefore = mapData;
    this.showGameOverForm();
  }

  showGameOverForm(): void {
    const { battleGameResultData: result, bestBefore } = this;
    if (result) void formMgr.openFormPath(FormPath.BATTLE_GAME_OVER_FORM, result, bestBefore);
  }
}
