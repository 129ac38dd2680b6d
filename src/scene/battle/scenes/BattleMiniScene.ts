import { newestRequest } from '../../../components/base';
import { analysesBattleConfig } from '../../../config/analysesBattleConfig';
import { analysesChapterConfig } from '../../../config/analysesChapterConfig';
import { analysesConfig } from '../../../config/analysesConfig';
import { AudioMgr } from '../../../core/AudioMgr';
import { roleServerData } from '../../../data/roleServerData';
import { BATTLE_STATE } from '../../../define';
import { Component, game, register } from '../../../engine';
import type { BattlePlayerData } from '../../../protocols/records';
import { type MiniBattle, MiniBattleLogicControl } from '../control/MiniBattleLogicControl';
import { BattleContainerView, emitTo, MapGridView, MiniMapView } from '../view';
import { FrameStepper } from './FrameStepper';
import { loadModels, preloadMapModels } from './loadBattleMap';
import { Patience } from './Patience';

/** The node's size until the map's picture has loaded. Then the node gets the size of the picture. */
const SIZE = [432, 284] as const;

/** What the next step does. */
enum PHASE {
  STOPPED,
  BUILD,
  START,
  RUN,
}

/**
 * A small battle that shows a card, a mouse or a piece of equipment at work, again and again. It has its own dice and
 * tells only its own views what happens, so it may run over a real battle, or beside other small ones.
 */
export class BattleMiniScene extends Component {
  mapId = -1;
  /** If set, this player's avatar stands on the map. */
  battlePlayerData: BattlePlayerData | null = null;
  /** Holds no frames, but the phase. */
  intervalFrame = PHASE.STOPPED;
  /** Whether all mice of this round are beaten. */
  endOne = false;

  battleLogicControl: MiniBattle | null = null;
  battleMapView: MiniMapView | null = null;
  mapGridView: MapGridView | null = null;
  battleContainerView: BattleContainerView | null = null;
  private readonly stepper = new FrameStepper();

  /**
   * Ends the current demonstration and begins another. Of several calls the last one counts, however long others load.
   */
  async enterBattleScene(mapId: number, battlePlayerData: BattlePlayerData | null = null): Promise<void> {
    this.endBattle();
    const isNewest = newestRequest(this, 'map');
    const { battleMapView, mapGridView, battleContainerView } = this.prepare();
    this.mapId = mapId;
    this.battlePlayerData = battlePlayerData;
    const mapInfo = analysesChapterConfig.getMapInfoById(mapId);
    if (!mapInfo) return;

    battleContainerView.initBattleContainerData(mapInfo);
    await analysesConfig.loadMapEnemyInfoById(mapId);
    if (!isNewest()) return;
    mapGridView.loadMapGrid(mapId);
    const load = () => Promise.all([battleMapView.loadMapAssets(mapInfo), loadCast(mapId, battlePlayerData)]);
    await new Patience(() => !isNewest()).load(load);
    if (isNewest()) this.intervalFrame = PHASE.BUILD;
  }

  /** Ends the demonstration, even one that is still loading. */
  endBattle(): void {
    newestRequest(this, 'map');
    this.clear(PHASE.STOPPED);
  }

  startBattle(): void {
    game.resume();
    const { battleState, mapInfo } = this.battleLogicControl ?? {};
    if (battleState !== BATTLE_STATE.READY) AudioMgr.instance().palyMusic();
    else if (mapInfo) void AudioMgr.instance().startMusic(`sound/battle/${mapInfo.mapMusicID}`);
  }

  pauseBattle(): void {
    game.pause();
    AudioMgr.instance().pauseMusic();
    this.battleLogicControl?.pauseBattle();
  }

  restartBattle(): void {
    game.resume();
    this.clear(PHASE.BUILD);
  }

  override update(dt: number): void {
    const battle = this.battleLogicControl;
    if (!battle || !this.stepper.isDue(dt)) return;
    if (this.intervalFrame === PHASE.BUILD) this.build(battle);
    else if (this.intervalFrame === PHASE.START) {
      this.intervalFrame = PHASE.RUN;
      battle.startLogicBattle();
    } else if (battle.battleState === BATTLE_STATE.PLAYING) this.tick(battle);
  }

  /** Makes the views that are missing, from back to front, and the battle. */
  private prepare() {
    const { node } = this;
    if (!this.battleMapView) node.setSize(...SIZE);
    this.battleMapView ??= node.addComponent(MiniMapView);
    this.battleMapView.initBattleMapViewData();
    this.mapGridView ??= node.addComponent(MapGridView);
    this.mapGridView.initMapGridViewData();
    this.battleContainerView ??= node.addComponent(BattleContainerView);
    const { battleMapView, mapGridView, battleContainerView } = this;
    this.battleLogicControl ??= new MiniBattleLogicControl({
      emit: emitTo(battleContainerView),
      localRandom: Math.random,
    });
    battleContainerView.clock = this.battleLogicControl;
    return { battleMapView, mapGridView, battleContainerView };
  }

  private build(battle: MiniBattle): void {
    const uin = roleServerData.getCurrentUin();
    this.intervalFrame = PHASE.START;
    battle.removeAllMapGridEntity();
    battle.initBattleData(uin, this.mapId);
    if (this.battlePlayerData) battle.setBattlePlayerData(uin, this.battlePlayerData);
    battle.initBattlePlayer(this.battlePlayerData);
    battle.addMapFixedEntityData();
  }

  private tick(battle: MiniBattle): void {
    const { lists } = battle;
    const hadMice = lists.getSurplusEnemyCount() > 0;
    battle.updateBattleFrame();
    // A mouse that is blown away or swallowed is removed without ever counting as dead.
    this.endOne ||= lists.checkAllEntityDie() || (hadMice && lists.getSurplusEnemyCount() === 0);
    if (this.endOne && this.battleContainerView?.checkEntityAllDie()) this.clear(PHASE.BUILD);
  }

  private clear(next: PHASE): void {
    this.battleLogicControl?.pauseBattle();
    this.battleContainerView?.removeAllEntityView();
    this.intervalFrame = next;
    this.endOne = false;
  }
}
register('BattleMiniScene', BattleMiniScene);

/** Loads the data and art of all models of the map, and of the avatar's equipment. */
async function loadCast(mapId: number, player: BattlePlayerData | null): Promise<void> {
  await preloadMapModels(mapId);
  await analysesBattleConfig.loadModelDataByMapId(mapId);
  if (!player) return;
  const gems = Object.values(player.distEquipGems).flat();
  await loadModels([
    player.costumeEquipID,
    ...Object.keys(player.distEquipGems),
    ...gems.map(({ baseGemID }) => baseGemID),
  ]);
}
