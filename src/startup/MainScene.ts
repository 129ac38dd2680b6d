import { listen } from '../components/base';
import { toggleDiagnostics } from '../components/diagnostics/expbg';
import { analysesConfig } from '../config/analysesConfig';
import type { TownSceneAsset } from '../config/records/scene';
import { AudioMgr } from '../core/AudioMgr';
import { GDcRun } from '../core/drawCalls/GDcRun';
import { formMgr } from '../core/formMgr';
import { startAnew } from '../core/leavingPage';
import { local } from '../core/local';
import { systemTimeMgr } from '../core/systemTimeMgr';
import { configServerData } from '../data/configServerData';
import { BEGINNER_GUIDE_PROGRESS } from '../data/guide';
import { roleServerData } from '../data/roleServerData';
import { AUDIO_FILE_PATH, GAME_CODE } from '../define';
import { CANVAS_NODE, ENTER_MAIN_SCENE_TYPE, FORM_EVENT, FormPath } from '../define/client';
import { logicMessageInfo, unansweredText } from '../dialog/connection';
import { baseTips } from '../dialog/messageBox';
import { refusalText } from '../dialog/request';
import { slideTips } from '../dialog/slideTips';
import {
  assets,
  Component,
  FileGone,
  find,
  game,
  Label,
  type Node,
  platform,
  register,
  timers,
  tween,
  view,
} from '../engine';
import { logicClient } from '../net/LogicClient';
import { compareTables } from '../net/newTables';
import { persistently } from '../net/patiently';
import { roomClient } from '../net/RoomClient';
import { isRefusedForNow } from '../net/success';
import { awaitBill, pollForBill } from '../payment/orders/awaitedBills';
import { GameMainScene } from '../scene/town/GameMainScene';
import './services';
import { host } from '../hosts';
import { townPictures } from '../scene/town/townPictures';
import { readAhead } from './readAhead';

const STORE_ITEM = 'kr-vd';
const SPLASH = { from: 200, to: 255, seconds: 2 };
/** On these hosts the client starts with the same picture as in the web portal. */
const WEB_HOSTS = ['wechat', 'douyin'];
/**
 * Files for the first screens. The message about a lost connection is needed here too: later it could not be loaded.
 */
const FIRST_ASSETS = [
  FormPath.WELCOME_FORM,
  FormPath.LOGIN_FORM,
  FormPath.LOADING_SCENE,
  FormPath.LOADING_FORM,
  FormPath.BASE_TIPS,
  FormPath.RECONNECT_FORM,
  'config/game/i18/zh',
  'config/game/i18/code',
  'config/game/notice/protocol',
];
const MESSAGE_FRAMES = 5;
const BILL_COMES_AFTER_MS = 3000;

const restart = () => game.restart();

/**
 * Exists as long as the client runs. Leads from the first picture into the town, and updates the server's time and
 * sound.
 */
export class MainScene extends Component {
  /** Updated before all other components, so that they all read the new server time. */
  static override updateOrder = -100;

  gameMainScene: GameMainScene | null = null;
  /** Frames until `label` is updated again. */
  intervalFrame = MESSAGE_FRAMES;
  /** Shows the parameter `message` of the page's address, for tests on devices. */
  label: Label | null = null;
  /** Whether the player has waited in vain for a picture. The next screens may need the same one. */
  private lacksPicture = false;

  override onLoad(): void {
    local.init(STORE_ITEM);
    host.start?.();
    const mainSceneNode = find(CANVAS_NODE.MAIN_SCENE)!;
    formMgr.onLoad(mainSceneNode, find(CANVAS_NODE.GAME_UI)!);
    this.gameMainScene = mainSceneNode.addComponent(GameMainScene);
    AudioMgr.instance().init();
    readAhead();
    this.label = find('Canvas/Node/Label')?.getComponent(Label) ?? null;
    // In its default mode `GDcRun` does nothing. Its other modes take as long as the drawing itself and save few draw
    // calls.
    this.node.addComponent(GDcRun);
    // "?stats=1" in the page's address shows frame times and draw calls.
    if (platform.query.stats) void toggleDiagnostics(this.node);
  }

  override onEnable(): void {
    listen(this, {
      [FORM_EVENT.ENTER_ROOM_SCENE]: this.enterRoomScene,
      [FORM_EVENT.SWITCH_USER_ACCOUNT_FINISHED]: this.switchUserAccountFinished,
      [FORM_EVENT.NATIVE_SKD_RECHARGE]: this.nativeSdkRecharge,
      [FORM_EVENT.LOGIC_MESSAGE_INFO]: logicMessageInfo,
    });
  }

  override start(): void {
    const isWeb = platform.query.device !== undefined || WEB_HOSTS.includes(platform.host);
    const splash = find(isWeb ? 'Canvas/web' : 'Canvas/app')!;
    find(isWeb ? 'Canvas/app' : 'Canvas/web')!.destroy();
    splash.active = true;
    splash.opacity = SPLASH.from;
    tween(splash)
      .to(SPLASH.seconds, { opacity: SPLASH.to })
      .call(() => this.initGame(splash))
      .start();
    // The files load while the first picture is shown.
    void assets.preload(FIRST_ASSETS, null, () => {});
  }

  override update(dt: number): void {
    // `dt` has an upper limit, so it would be too short after the page was hidden.
    systemTimeMgr.update(game.realDelta);
    AudioMgr.instance().update(dt);
    const { message } = platform.query;
    if (--this.intervalFrame >= 0 || !this.label || !message) return;
    this.label.text = message;
    this.intervalFrame = MESSAGE_FRAMES;
  }

  async initGame(splash: Node): Promise<void> {
    await orRestart(() => this.openWelcome());
    await formMgr.setLoadingScene(FormPath.LOADING_SCENE);
    await formMgr.setLoadingForm(FormPath.LOADING_FORM);
    splash.destroy();
    find('Canvas/infoNode')?.destroy();
  }

  private async openWelcome() {
    await this.loadWhole(FormPath.WELCOME_FORM, FormPath.LOGIN_FORM);
    return formMgr.openFormPath(FormPath.WELCOME_FORM);
  }

  /**
   * For screens that nobody opens again, as he would others: they wait for all their pictures. If one doesn't come within
   * half a minute, the player gets in without it.
   */
  private async loadWhole(...paths: string[]): Promise<true> {
    const areWhole = async () => {
      const screens = await Promise.all(paths.map((path) => assets.load(path, 'prefab')));
      return screens.every(({ isWhole }) => isWhole);
    };
    const isDone = (isWhole: boolean) => isWhole || this.lacksPicture;
    this.lacksPicture = !(await persistently(areWhole, isDone, () => false));
    return true;
  }

  // ---------------------------------------------------------------- into the town
  // Another device may log in at any moment, and then the player is on the welcome screen again.

  async enterRoomScene(type: ENTER_MAIN_SCENE_TYPE): Promise<void> {
    if (type === ENTER_MAIN_SCENE_TYPE.WELCOME) formMgr.closeFormPath(FormPath.WELCOME_FORM);
    const isOver = logicClient.watchSession();
    const ownRecord = await logicClient.ApiGetRoomRoleDataByUin(roleServerData.getCurrentUin());
    const town = await orRestart(loadTown, isOver);
    if (!town || isOver()) return;
    town.viewWidth = Math.min(view.width, town.width);
    town.viewHeight = Math.min(view.height, town.height);
    void assets.preload(
      [...townPictures(town, ownRecord?.positionX ?? 0), ...screensToPreload()],
      (finished, total) => isOver() || this.onLoadProgress(finished, total),
      () => isOver() || this.onLoadCompleted(),
    );
  }

  onLoadProgress(finished: number, total: number): void {
    void formMgr.showLoadingScene('正在加载数据', finished, total);
  }

  async onLoadCompleted(): Promise<void> {
    const isOver = logicClient.watchSession();
    if (!(await orRestart(() => analysesConfig.loadWxGameZipAssets(), isOver))) return;
    if (!(await orRestart(() => this.loadTownScreens(), isOver)) || isOver()) return;
    await logicClient.errands.run(compareTables);
    if (isOver()) return;
    const reply = await enterRoom(isOver);
    if (isOver()) return;
    if (!reply?.isSucc) return fail(reply ? unansweredText(reply.err) : '服务器连接失败', restart);
    const { code, distEntityStateDataList, arrChannelRoleCountList } = reply.res;
    if (code !== GAME_CODE.SUCCESS) return fail(refusalText(code), restart);
    if (!this.gameMainScene) return fail('重启游戏失败');
    this.gameMainScene.setRoomData(distEntityStateDataList, arrChannelRoleCountList);
    void this.gameMainScene.initTownSceneView();
  }

  /** What opens by itself in the town. A talk leads beginners on: without it, they could not even walk. */
  private loadTownScreens(): Promise<true> {
    const isNew = roleServerData.beginnerGuideProgress === BEGINNER_GUIDE_PROGRESS.NONE;
    return this.loadWhole(FormPath.TOWN_FORM, FormPath.SYSTEM_MESSAGE_FROM, ...(isNew ? [FormPath.NPC_FORM] : []));
  }

  // ---------------------------------------------------------------- messages of hosts

  switchUserAccountFinished(): void {
    startAnew();
  }

  /** Called when the app shell has answered a purchase. */
  nativeSdkRecharge(_roleUin: number, success: boolean, resultCode: number, msg: string, billTag: string): void {
    pollForBill(billTag);
    if (!success) {
      slideTips.addTips(`${msg},${resultCode} `);
      return;
    }
    awaitBill(billTag);
    AudioMgr.instance().playSound(AUDIO_FILE_PATH.UPGRADE_SUCCESS);
    slideTips.addTips(analysesConfig.getLabelById('award_success_2'));
    timers.after(BILL_COMES_AFTER_MS, () => logicClient.getRechargeRecordListByTime());
  }
}
register('MainScene', MainScene);

/** Screens that are loaded before the town opens, on hosts where they would load slowly later. */
function screensToPreload(): string[] {
  if (platform.host !== 'wechat') return [];
  const { CHAPTER_FORM, ROLE_FORM, ACTIVITY_FORM, SHOP_FROM, TEAM_FORM, BAG_FORM, COMPOSE_FORM, TASK_FORM } = FormPath;
  return [CHAPTER_FORM, ROLE_FORM, ACTIVITY_FORM, SHOP_FROM, TEAM_FORM, BAG_FORM, COMPOSE_FORM, TASK_FORM];
}

async function loadTown(): Promise<TownSceneAsset | undefined> {
  const mapId = configServerData.getMainSceneMapId();
  await analysesConfig.loadLocalTownSceneAssets(mapId);
  return analysesConfig.getTownSceneAssetById(mapId);
}

/**
 * For some seconds the room server may be out of reach, or not ready yet. After a restart the player would only stand here
 * again, so he waits.
 */
const enterRoom = (isOver: () => boolean): ReturnType<typeof roomClient.ApiEnterRoom> =>
  persistently(
    () => {
      void formMgr.showLoadingScene('登录服务器中', 100, 100);
      return roomClient.ApiEnterRoom();
    },
    (reply) => Boolean(reply?.isSucc && !isRefusedForNow(reply)),
    isOver,
  );

function fail(text: string, onSure?: () => void): void {
  formMgr.hideLoadingScene();
  void baseTips.openView(text, onSure);
}

/**
 * For files that the game needs. While the line is gone they are asked for again. If one cannot be loaded all the same, the
 * player is asked to restart the game.
 */
async function orRestart<T>(load: () => Promise<T>, isOver = () => false): Promise<T | null> {
  let isLineGone = true;
  const attempt = () =>
    load().catch((error: unknown) => {
      console.error(error);
      isLineGone = !(error instanceof FileGone);
      return null;
    });
  const loaded = await persistently(attempt, (result) => result !== null || !isLineGone, isOver);
  if (!loaded && !isOver()) fail('加载配置出错，请重新启动游戏', restart);
  return loaded;
}
