import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { AudioMgr } from '../../core/AudioMgr';
import { formMgr, type PathFor, type Place } from '../../core/formMgr';
import { battleServerData } from '../../data/battleServerData';
import type { GuideMissInfo } from '../../data/guide';
import { placeAt } from '../../data/links';
import { roleServerData } from '../../data/roleServerData';
import { SCENE_BATTLE_TYPE } from '../../define';
import { CHAPTER_MAP_TYPES, ENTER_MAIN_SCENE_TYPE, FormPath } from '../../define/client';
import { bringTo } from '../../dialog/leadTo';
import { baseTips } from '../../dialog/messageBox';
import { assets, type ComponentClass, game, Node, view } from '../../engine';
import { loadNewTables } from '../../net/newTables';
import { dropOutOfTeam, partToFightAlone } from '../../net/ownTeam';
import type { BattleBaseScene } from '../battle/scenes/BattleBaseScene';
import { type SceneLoader, sceneFor } from './battleScenes';
import type { GameMainScene } from './GameMainScene';
import { TOWN_PHASE } from './phase';
import { returnFromMap } from './returns';

const { WELCOME, CHAPTER, END_BATTLE, LEAVE_BATTLE, END_BATTLE_GUIDE } = ENTER_MAIN_SCENE_TYPE;

const lastingScreens = () => [FormPath.SYSTEM_MESSAGE_FROM, ...(baseTips.hasToStay ? [FormPath.BASE_TIPS] : [])];
const closeScreens = () => formMgr.closeAllForm(lastingScreens());

/** What the player has asked to see in the town, if anything. */
type NextScreen = PathFor<[]> | '';

/** Leads from the town into the one battle that may run, on to the next, and back. */
export class BattleSwitch {
  scene: BattleBaseScene | null = null;

  private isEntering = false;
  private isReturning = false;
  /** Switches wait for screens and servers, so each begins only when the one before has ended. */
  private lastSwitch: Promise<unknown> = Promise.resolve();
  /** Aborted when the player is thrown out: a switch that waits for something then goes no further. */
  private session = new AbortController();

  constructor(private readonly town: GameMainScene) {}

  // ---------------------------------------------------------------- into a battle

  /** Asks everything that may refuse the battle before it takes down the town or the battle that runs. */
  async addBattleScene(type: SCENE_BATTLE_TYPE, mapId: number): Promise<void> {
    // The player has left his team to fight alone, but the team began its battle before it knew this.
    const isCalledAway = type === SCENE_BATTLE_TYPE.TEAM && battleServerData.isFightingAlone;
    if (isCalledAway && battleServerData.getTeamData()) return dropOutOfTeam();
    if (this.isEntering) return;
    const way = sceneFor(type, mapId);
    if ('refusal' in way) return refuse(type, way.refusal);
    this.isEntering = true;
    try {
      await this.inTurn((signal) => this.enterBattle(way.load, type, mapId, signal));
    } finally {
      this.isEntering = false;
    }
  }

  /**
   * Leads on to the next map. If that map is not open, leads to the town, since the result screen has already closed.
   */
  async nextPassBattle(mapId: number): Promise<void> {
    const next = analysesChapterConfig.getNextMapInfoByMapId(mapId, roleServerData.getChapterIndexInfoList());
    const isOpen = next && (!CHAPTER_MAP_TYPES.includes(next.mapType) || battleServerData.checkMapOpenStatus(next));
    const way = isOpen ? sceneFor(SCENE_BATTLE_TYPE.SINGLE, next.mapId) : { refusal: '' };
    if ('load' in way) return this.addBattleScene(SCENE_BATTLE_TYPE.SINGLE, next!.mapId);
    battleServerData.autoRun = null;
    await this.enterMainScene(END_BATTLE, mapId);
    if (way.refusal) refuse(SCENE_BATTLE_TYPE.SINGLE, way.refusal);
  }

  private async enterBattle(load: SceneLoader, type: SCENE_BATTLE_TYPE, mapId: number, signal: AbortSignal) {
    void formMgr.showLoadingScene('正在加载数据');
    const sceneClass = await assets.loadCode(load).catch(console.error);
    if (signal.aborted) return;
    // `loadCode` has already told the player why the battle can't load. If a queue has put him into a team, he leaves
    // it.
    if (!sceneClass) return refuse(battleServerData.getTeamData()?.matchType ? SCENE_BATTLE_TYPE.TEAM : type, '');
    // The screens of a running battle refer to it, so they close first.
    if (this.scene) closeScreens();
    this.removeBattleScene();
    await loadNewTables();
    if (signal.aborted) return;
    // A battle that is not part of the automatic run ends it.
    if (battleServerData.autoBattleMapId !== mapId || type !== SCENE_BATTLE_TYPE.SINGLE)
      battleServerData.autoRun = null;
    battleServerData.battleCurrentMapId = mapId;
    battleServerData.battleType = type;
    if (type === SCENE_BATTLE_TYPE.SINGLE) await partToFightAlone();
    if (!signal.aborted) this.showBattle(sceneClass, type, mapId);
  }

  private showBattle(sceneClass: ComponentClass<BattleBaseScene>, type: SCENE_BATTLE_TYPE, mapId: number): void {
    formMgr.closeFormPath(FormPath.CHAPTER_FORM);
    this.town.removeTownView();
    AudioMgr.instance().stopMusic();
    // Done before the scene begins, which opens screens of its own.
    formMgr.destroyFormLimitPath([...lastingScreens(), FormPath.LOADING_SCENE]);
    this.isReturning = false;

    const node = new Node('BattleSceneNode');
    node.setSize(view.designWidth, view.designHeight);
    this.scene = node.addComponent(sceneClass);
    // The battle lies over the town and under the screens.
    const { gameUINode } = formMgr;
    gameUINode.parent?.addChild(node, gameUINode.index);
    this.scene.updateSceneType(type);
    void this.scene.enterBattleScene(mapId);
  }

  // ---------------------------------------------------------------- back to the town

  removeBattleScene(): void {
    battleServerData.battleCurrentMapId = 0;
    void loadNewTables();
    void formMgr.showLoadingScene('正在加载主场景');
    const { scene } = this;
    this.scene = null;
    scene?.destroyLoadAssets();
    scene?.node.destroy();
    // The battle may have been paused when the player left it.
    game.resume();
  }

  /** One return at a time: a team battle is left both by its button and by the server's answer. */
  async enterMainScene(
    type: ENTER_MAIN_SCENE_TYPE,
    mapId = 0,
    formPath: NextScreen = '',
    guideList: readonly GuideMissInfo[] = [],
  ) {
    if (this.isReturning) return;
    this.town.arrGuideMissInfoList = guideList;
    if (type === CHAPTER) return;
    const isOver = type === END_BATTLE || type === LEAVE_BATTLE;
    // A test battle of the map editor begins anew, unless the player asks for one of the town's screens.
    if (isOver && !formPath && this.scene && battleServerData.isMapTest) {
      closeScreens();
      void this.scene.enterBattleScene(mapId);
      return;
    }
    this.isReturning = true;
    const next = formPath ? placeAt(formPath) : null;
    try {
      const isLeft = await this.inTurn((signal) => this.leaveBattle(type, mapId, next, signal));
      if (isLeft) await this.town.initTownSceneView();
    } finally {
      this.isReturning = false;
    }
  }

  private async leaveBattle(type: ENTER_MAIN_SCENE_TYPE, mapId: number, next: Place | null, signal: AbortSignal) {
    this.town.intervalFrame = TOWN_PHASE.SUSPENDED;
    if (type !== WELCOME) {
      closeScreens();
      this.removeBattleScene();
    }
    if (next && (type === END_BATTLE || type === END_BATTLE_GUIDE)) await bringTo(...next);
    if (!signal.aborted && (type === END_BATTLE || type === LEAVE_BATTLE))
      await returnFromMap(mapId, type === END_BATTLE);
    if (!signal.aborted) void formMgr.showLoadingScene('正在加载数据');
    return !signal.aborted;
  }

  /** Ends the battle, and every switch that is under way or waits for its turn. */
  abort(): void {
    this.session.abort();
    this.session = new AbortController();
    battleServerData.autoRun = null;
    this.removeBattleScene();
  }

  private inTurn<T>(run: (signal: AbortSignal) => Promise<T>): Promise<T | undefined> {
    const { signal } = this.session;
    const turn = this.lastSwitch.then(() => (signal.aborted ? undefined : run(signal)));
    this.lastSwitch = turn.catch(() => {});
    return turn;
  }
}

/** Tells the player why there is no battle. Ends the automatic run, which would try again in every frame. */
function refuse(type: SCENE_BATTLE_TYPE, reason: string): void {
  if (type === SCENE_BATTLE_TYPE.TEAM) void dropOutOfTeam();
  battleServerData.autoRun = null;
  if (reason) void baseTips.openView(reason);
}
