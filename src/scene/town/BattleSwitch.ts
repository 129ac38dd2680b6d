import { analysesChapterConfig } from '../../config/analysesChapterConfig';
import { AudioMgr } from '../../core/AudioMgr';
import { formMgr, type PathFor, type Place } from '../../core/formMgr';
import { battleServerData } from '../../data/battleServerData';
import type { GuideMissInfo } from '../../data/guide';
import { placeAt } from '../../data/links';
import { roleServerData } from '../../data/roleServerData';
import { CHAPTER_MAP_TYPES, SCENE_BATTLE_TYPE } from '../../define';
import { ENTER_MAIN_SCENE_TYPE, FormPath } from '../../define/constant';
import { assets, type ComponentClass, game, Node, view } from '../../engine';
import { bringTo } from '../../form/base/leadTo';
import { baseTips } from '../../form/tips/messageBox';
import { slideTips } from '../../form/tips/slideTips';
import type { BattleBaseScene } from '../battle/scenes/BattleBaseScene';
import { type SceneLoader, sceneFor } from './battleScenes';
import type { GameMainScene } from './GameMainScene';
import { TOWN_PHASE } from './phase';
import { dropOutOfTeam, partToFightAlone, returnFromMap } from './returns';

const { WELCOME, CHAPTER, END_BATTLE, LEAVE_BATTLE, END_BATTLE_GUIDE } = ENTER_MAIN_SCENE_TYPE;

const lastingScreens = () => [FormPath.SYSTEM_MESSAGE_FROM, ...(baseTips.hasToStay ? [FormPath.BASE_TIPS] : [])];
const closeScreens = () => formMgr.closeAllForm(lastingScreens());

/** Whether a switch is to go on after a wait: the player may have been thrown out meanwhile. */
type IsWanted = () => boolean;
/** What the player has asked to see in the town, if anything. */
type NextScreen = PathFor<[]> | '';

/** Leads from the town into the one battle that may run, on to the next, and back. */
export class BattleSwitch {
  scene: BattleBaseScene | null = null;

  private isEntering = false;
  private isReturning = false;
  /** Switches wait for screens and servers; each begins when the one before is through. */
  private lastSwitch: Promise<unknown> = Promise.resolve();
  private aborts = 0;

  constructor(private readonly town: GameMainScene) {}

  // ---------------------------------------------------------------- into a battle

  /** Everything that can refuse is asked before anything is taken down. */
  async addBattleScene(type: SCENE_BATTLE_TYPE, mapId: number): Promise<void> {
    // His team had not heard yet that he left it to fight alone.
    const isCalledAway = type === SCENE_BATTLE_TYPE.TEAM && battleServerData.isFightingAlone;
    if (isCalledAway && battleServerData.getTeamData()) return dropOutOfTeam();
    if (this.isEntering) return;
    const way = sceneFor(type, mapId);
    if ('refusal' in way) return refuse(type, way.refusal);
    this.isEntering = true;
    try {
      await this.inTurn((isWanted) => this.enterBattle(way.load, type, mapId, isWanted));
    } finally {
      this.isEntering = false;
    }
  }

  /** When he cannot go on, the player returns as from any battle: the result screen has closed, and he has no other way. */
  async nextPassBattle(mapId: number): Promise<void> {
    const next = analysesChapterConfig.getNextMapInfoByMapId(mapId, roleServerData.getChapterIndexInfoList());
    const isOpen = next && (!CHAPTER_MAP_TYPES.includes(next.mapType) || battleServerData.checkMapOpenStatus(next));
    const way = isOpen ? sceneFor(SCENE_BATTLE_TYPE.SINGLE, next.mapId) : { refusal: '' };
    if ('load' in way) return this.addBattleScene(SCENE_BATTLE_TYPE.SINGLE, next!.mapId);
    battleServerData.autoRun = null;
    await this.enterMainScene(END_BATTLE, mapId);
    if (way.refusal) refuse(SCENE_BATTLE_TYPE.SINGLE, way.refusal);
  }

  private async enterBattle(load: SceneLoader, type: SCENE_BATTLE_TYPE, mapId: number, isWanted: IsWanted) {
    void formMgr.showLoadingScene('正在加载数据');
    const sceneClass = await assets.loadCode(load).catch(console.error);
    if (!isWanted()) return;
    // The player has been offered to load the page anew. A match that was found meanwhile has called him in vain.
    if (!sceneClass) return refuse(battleServerData.getTeamData()?.matchType ? SCENE_BATTLE_TYPE.TEAM : type, '');
    // A running battle's screens hold on to it.
    if (this.scene) closeScreens();
    this.removeBattleScene();
    // The run is left for any battle that is not its own.
    if (battleServerData.autoBattleMapId !== mapId || type !== SCENE_BATTLE_TYPE.SINGLE)
      battleServerData.autoRun = null;
    battleServerData.battleCurrentMapId = mapId;
    battleServerData.battleType = type;
    const farewell = type === SCENE_BATTLE_TYPE.SINGLE ? await partToFightAlone() : '';
    if (!isWanted()) return;
    // The loading screen would cover it.
    void this.showBattle(sceneClass, type, mapId).then(() => farewell && slideTips.addTips(farewell));
  }

  /** Ends when the scene has loaded. */
  private showBattle(
    sceneClass: ComponentClass<BattleBaseScene>,
    type: SCENE_BATTLE_TYPE,
    mapId: number,
  ): Promise<void> {
    formMgr.closeFormPath(FormPath.CHAPTER_FORM);
    this.town.removeTownView();
    AudioMgr.instance().stopMusic();
    // Before the scene begins, so that none of its own screens is among them.
    formMgr.destroyFormLimitPath([...lastingScreens(), FormPath.LOADING_SCENE]);
    this.isReturning = false;

    const node = new Node('BattleSceneNode');
    node.setSize(view.designWidth, view.designHeight);
    this.scene = node.addComponent(sceneClass);
    // Over the town's place and under the screens.
    const { gameUINode } = formMgr;
    gameUINode.parent?.addChild(node, gameUINode.index);
    this.scene.updateSceneType(type);
    return this.scene.enterBattleScene(mapId);
  }

  // ---------------------------------------------------------------- out of it

  removeBattleScene(): void {
    battleServerData.battleCurrentMapId = 0;
    void formMgr.showLoadingScene('正在加载主场景');
    const { scene } = this;
    this.scene = null;
    scene?.destroyLoadAssets();
    scene?.node.destroy();
    // It may have been left from its pause.
    game.resume();
  }

  /** One return at a time: a team battle is left both by its button and by the server's answer. */
  async enterMainScene(
    type: ENTER_MAIN_SCENE_TYPE,
    mapId = 0,
    formPath: NextScreen = '',
    guideList: readonly GuideMissInfo[] = [],
    tab?: number,
  ) {
    if (this.isReturning) return;
    this.town.arrGuideMissInfoList = guideList;
    if (type === CHAPTER) return;
    const isOver = type === END_BATTLE || type === LEAVE_BATTLE;
    // Only who asks for one of the town's screens leaves the editor.
    if (isOver && !formPath && this.scene && battleServerData.isMapTest) {
      closeScreens();
      void this.scene.enterBattleScene(mapId);
      return;
    }
    this.isReturning = true;
    const next = formPath ? placeAt(formPath, tab) : null;
    try {
      const isLeft = await this.inTurn((isWanted) => this.leaveBattle(type, mapId, next, isWanted));
      if (isLeft) await this.town.initTownSceneView();
    } finally {
      this.isReturning = false;
    }
  }

  private async leaveBattle(type: ENTER_MAIN_SCENE_TYPE, mapId: number, next: Place | null, isWanted: IsWanted) {
    this.town.intervalFrame = TOWN_PHASE.SUSPENDED;
    if (type !== WELCOME) {
      closeScreens();
      this.removeBattleScene();
    }
    if (next && (type === END_BATTLE || type === END_BATTLE_GUIDE)) await bringTo(...next);
    if (isWanted() && (type === END_BATTLE || type === LEAVE_BATTLE)) await returnFromMap(mapId, type === END_BATTLE);
    if (isWanted()) void formMgr.showLoadingScene('正在加载数据');
    return isWanted();
  }

  /** Ends the battle, and every switch that is under way or waits for its turn. */
  abort(): void {
    this.aborts += 1;
    battleServerData.autoRun = null;
    this.removeBattleScene();
  }

  private inTurn<T>(run: (isWanted: IsWanted) => Promise<T>): Promise<T | undefined> {
    const { aborts } = this;
    const isWanted = () => aborts === this.aborts;
    const turn = this.lastSwitch.then(() => (isWanted() ? run(isWanted) : undefined));
    this.lastSwitch = turn.catch(() => {});
    return turn;
  }
}

/** Also ends the automatic run, which would ask again on every frame. */
function refuse(type: SCENE_BATTLE_TYPE, reason: string): void {
  if (type === SCENE_BATTLE_TYPE.TEAM) void dropOutOfTeam();
  battleServerData.autoRun = null;
  if (reason) void baseTips.openView(reason);
}
