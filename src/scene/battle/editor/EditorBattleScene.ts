import { listen, newestRequest } from '../../../components/base';
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import type { MapGridInfo, MapInfo, SingleEnemy, WaveEnemy } from '../../../config/records/chapter';
import { AudioMgr } from '../../../core/AudioMgr';
import { EventListener } from '../../../core/EventListener';
import { formMgr } from '../../../core/formMgr';
import { cardServerData } from '../../../data/cardServerData';
import { BATTLE_STATE, MAP_TYPE } from '../../../define';
import { BATTLE_EVENT, MAP_MAX_ROW_COUNT } from '../../../define/battle';
import {
  EDITOR_FORM_EVENT,
  ENTER_MAIN_SCENE_TYPE,
  FORM_EVENT,
  FormPath,
  ROLE_TEMP_DATA_ID,
} from '../../../define/client';
import { baseTips } from '../../../dialog/messageBox';
import { game, type NodeTouchEvent, register } from '../../../engine';
import { logicClient } from '../../../net/LogicClient';
import type { ShownModel } from '../model/EntityModel';
import { PHASE } from '../scenes/BattleBaseScene';
import { BattleLocalScene } from '../scenes/BattleLocalScene';
import { clearSelection } from '../scenes/battleInput';
import { EntryFailure, loadingText, loadModels, preloadMapModels, specialModelsOf } from '../scenes/loadBattleMap';
import type { MapGrid } from '../view/map/MapGrid';
import { EditedMaps, NO_MAP_RECORD } from './EditedMaps';
import { Previews } from './Previews';

/**
 * Shows the map that is being edited, and its test battle. The scene keeps no data of the map: the editor's screens
 * above it change the cached records, and tell the scene by events what to show.
 */
export class EditorBattleScene extends BattleLocalScene {
  protected override readonly wayOut = ENTER_MAIN_SCENE_TYPE.EDITOR;
  private readonly maps = new EditedMaps();
  private readonly previews = new Previews(this);
  /** True from the tap on the toolbar's button until the test battle is left. */
  private isTesting = false;
  /** Resolves when the latest switch to another map, or to a test battle, is done. The next switch waits for this. */
  private lastSwitch = Promise.resolve();

  /** Whether the map is laid out and no test battle is running. */
  get isEditing(): boolean {
    return this.goesOn && !this.isTesting && this.intervalFrame > PHASE.INIT;
  }

  protected override addEventListener(): void {
    super.addEventListener();
    const { previews } = this;
    listen(this, {
      [FORM_EVENT.START_TEST_BATTLE]: this.startTestBattle,
      [EDITOR_FORM_EVENT.EDITOR_LOAD_MAP_INFO]: this.loadMapInfo,
      [EDITOR_FORM_EVENT.DEAL_MAP_GRID_MODEL_DATA]: this.dealMapGridModelData,
      [EDITOR_FORM_EVENT.DEAL_EDITOR_WAVE_ENEMY]: (wave: WaveEnemy) => previews.dealEditorWaveEnemy(wave),
      [EDITOR_FORM_EVENT.DEAL_EDITOR_BOSS_ENEMY]: (bosses: SingleEnemy[]) => previews.dealEditorBossEnemy(bosses),
      [EDITOR_FORM_EVENT.CLEAN_ALL_ENEMY_VIEW]: (isWithBosses: boolean) => previews.cleanAllEnemyView(isWithBosses),
      [EDITOR_FORM_EVENT.CLEAN_ENEMY_VIEW]: () => previews.cleanEnemyView(),
    });
  }

  // The edited map

  /** Called by the town, and again after every test battle. */
  override async enterBattleScene(mapId: number): Promise<void> {
    this.stopTest();
    await super.enterBattleScene(mapId);
    await this.openToolbar();
  }

  protected override findMap(mapId: number): Promise<MapInfo> {
    return this.maps.fetch(mapId).catch(forgetLastMap);
  }

  protected override enterMap(mapInfo: MapInfo): Promise<void> {
    this.intervalFrame = PHASE.IDLE;
    // Makes layers for all possible rows at once. A row that got its layer with a later map would cover all others.
    this.battleContainerView.initBattleContainerData({ ...mapInfo, mapRowCount: MAP_MAX_ROW_COUNT });
    this.removeAllEntityView();
    return super.enterMap(mapInfo);
  }

  protected async loadBattle(): Promise<void> {
    const text = loadingText(this.mapInfo);
    await this.wait(
      preloadMapModels(this.mapId, (...progress) => this.isValid && formMgr.showLoadingScene(text, ...progress)),
    );
    await this.loadField();
    if (!this.isTesting) this.mapGridView.updateEditorMapGridType();
    this.intervalFrame = PHASE.INIT;
  }

  protected override initBattle(): void {
    // The records may have changed: ground, fog and fire are made from them again.
    this.battleContainerView.removeGround();
    this.smog.clear();
    this.battle.updateBattleGridDataList(0, []);
    super.initBattle();
  }

  private openToolbar(): Promise<void> {
    return this.orGiveUp(async () => {
      if (this.goesOn) await this.adoptHud(formMgr.openFormPath(FormPath.EDITOR_FORM, this.mapInfo));
    });
  }

  /** Switches to another map. If the new map can't be loaded, the scene and the toolbar go on showing the old one. */
  loadMapInfo(mapId: number): Promise<void> {
    const isNewest = newestRequest(this, 'map');
    const switchMap = async () => {
      const found = await this.wait(this.maps.fetch(mapId).catch((failure: Error) => failure));
      if (!isNewest() || this.isTesting) return;
      if (found instanceof EntryFailure) void baseTips.openView(found.message);
      else if (found instanceof Error) throw found;
      else await this.enterMap(found);
      if (isNewest()) EventListener.emit(EDITOR_FORM_EVENT.EDITOR_UPDATE_MAP_INFO, this.mapId);
    };
    return this.inTurn(switchMap);
  }

  private inTurn(work: () => Promise<void>): Promise<void> {
    this.lastSwitch = this.lastSwitch.then(() => (this.goesOn ? this.orGiveUp(work) : undefined));
    return this.lastSwitch;
  }

  /** Spare. */
  updateEditorMapResID(mapInfo: MapInfo): Promise<void> {
    return this.battleMapView.loadMapAssets(mapInfo);
  }

  /** Shows changed cells. The kinds of ground are read from the cached record, so store a change there first. */
  dealMapGridModelData(cells: MapGridInfo[], isTypesOnly = false): void {
    if (!this.isEditing) return;
    this.mapGridView.loadMapGrid(this.mapId);
    this.mapGridView.updateEditorMapGridType();
    // The battle needs the new ground too: mice that swim are shown in rows of water.
    this.battle.initBattleMapData(this.mapId);
    this.battle.enemyWaveControl.initBattleEnemyData(this.mapId);
    if (!isTypesOnly) this.previews.showFixedModels(cells);
  }

  override onBattleTouchStart(event: NodeTouchEvent): void {
    if (this.isTesting) super.onBattleTouchStart(event);
    if (!this.isEditing) return;
    const { column, row } = this.battle.grid.getGridByPos(this.pointOf(event));
    const cell = this.mapGridView.getMapGrid(column, row);
    if (cell)
      EventListener.emit(BATTLE_EVENT.CLICK_MAP_GRID_ITEM, this.previews.modelAt(column, row), cell, column, row);
  }

  // The test battle

  /** Starts a test battle on the map as it was last saved. */
  startTestBattle(): Promise<void> {
    return this.inTurn(async () => {
      if (this.isTesting) return;
      this.isTesting = true;
      formMgr.closeFormPath(FormPath.EDITOR_FORM);
      const mapInfo = analysesChapterConfig.getMapInfoById(this.mapId) ?? this.mapInfo;
      const isFusion = mapInfo.mapType === MAP_TYPE.FUSION;
      const fusionCards = isFusion && (await this.wait(logicClient.ApiGetFusionCardDataList()));
      if (fusionCards) cardServerData.setFusionCardDataList(fusionCards);
      this.battle.updateBattleCardDataType(cardServerData.getBattleCardDataType());
      await this.wait(loadModels(specialModelsOf(this.mapId)));
      await this.enterMap(mapInfo);
      await this.openHud(0);
    });
  }

  /** Does nothing: maps are tested by hand. */
  override onClickAutoBattle(): void {}

  /** Spare: goes back to editing, without loading anything. `BattleSwitch` calls `enterBattleScene` instead. */
  endBattle(): Promise<void> {
    this.stopTest();
    this.restartBattle();
    this.mapGridView.updateEditorMapGridType();
    formMgr.closeFormPath(FormPath.BATTLE_FORM);
    return this.openToolbar();
  }

  private stopTest(): void {
    game.resume();
    AudioMgr.instance().stopMusic();
    this.isTesting = false;
    this.intervalFrame = PHASE.IDLE;
    this.battle.setBattleStatus(BATTLE_STATE.READY);
    this.battleForm = null;
    clearSelection();
    this.mapGridView?.hideMapGrid();
  }
}
register('EditorBattleScene', EditorBattleScene);

/** Clears the player's last edited map if it does not exist: the town's button would always lead back to it. */
function forgetLastMap(failure: Error): never {
  if (failure.message === NO_MAP_RECORD) void logicClient.ApiUpdateRoleTempDataById(ROLE_TEMP_DATA_ID.EDIT_MAP_ID, '');
  throw failure;
}

declare module '../../../core/events' {
  interface Events {
    [BATTLE_EVENT.CLICK_MAP_GRID_ITEM]: [model: ShownModel | null, cell: MapGrid, column: number, row: number];
  }
}
