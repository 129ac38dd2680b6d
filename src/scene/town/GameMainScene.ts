import { follow, listen } from '../../components/base';
import { analysesConfig } from '../../config/analysesConfig';
import { AudioMgr } from '../../core/AudioMgr';
import { formMgr } from '../../core/formMgr';
import { baseData } from '../../data/baseData';
import { battleServerData } from '../../data/battleServerData';
import { configServerData } from '../../data/configServerData';
import { BEGINNER_GUIDE_PROGRESS, type GuideMissInfo } from '../../data/guide';
import { roleLevel, roleServerData } from '../../data/roleServerData';
import { AUDIO_FILE_PATH, SCENE_BATTLE_TYPE } from '../../define';
import {
  FORM_EVENT,
  FormPath,
  MAP_PLAYER_LAYER,
  ROOM_EVENT,
  SERVER_NOTIFY_CLIENT_FROM,
  TEAM_DATA_EVENT,
} from '../../define/client';
import { baseTips } from '../../dialog/messageBox';
import { refusalText } from '../../dialog/request';
import { slideTips } from '../../dialog/slideTips';
import { Component, input, Node, register } from '../../engine';
import { commClient } from '../../net/CommClient';
import { endTeamBattle, keepFightingAlone } from '../../net/ownTeam';
import { roomClient } from '../../net/RoomClient';
import type { ChannelRoleCount, EntityStateData } from '../../protocols/records';
import { BattleSwitch } from './BattleSwitch';
import { backToWelcome, notifyGameGroupMaintain } from './closingTime';
import { TOWN_PHASE } from './phase';
import { type EntityStates, StateSystem } from './StateSystem';
import { TownLine } from './TownLine';
import { TownSceneView } from './TownSceneView';
import { Walker } from './Walker';

/**
 * The shared town; it exists as long as the client runs. `line` keeps track of the other players, `walker` moves the
 * player's own figure, `battles` leads into battles and back, and `townSceneView` draws the town.
 */
export class GameMainScene extends Component {
  townSceneView: TownSceneView | null = null;
  stateSystem = new StateSystem();
  /** Holds no frames, but the phase. */
  intervalFrame = TOWN_PHASE.SUSPENDED;
  /** Features that the guide announces when the player is back in the town. */
  arrGuideMissInfoList: readonly GuideMissInfo[] = [];

  readonly line = new TownLine(this);
  readonly walker = new Walker(this);
  readonly battles = new BattleSwitch(this);

  get battleBaseScene() {
    return this.battles.scene;
  }

  get ownState(): EntityStateData | undefined {
    return this.stateSystem.getEntityStateDataByUin(roleServerData.getCurrentUin());
  }

  override onEnable(): void {
    const { line, walker, battles } = this;
    listen(this, {
      [ROOM_EVENT.NOTIFY_ROOM_STATE_FRAME]: line.notifyRoomStateFrame.bind(line),
      [ROOM_EVENT.NOTIFY_ROOM_ROLE_DATA]: line.notifyRoomRoleData.bind(line),
      [ROOM_EVENT.NOTIFY_ENTER_ROOM]: line.notifyEnterRoom.bind(line),
      [ROOM_EVENT.NOTIFY_GET_ROOM_ROLE_DATA]: line.notifyEnterRoom.bind(line),
      [ROOM_EVENT.NOTIFY_LEAVE_ROOM]: line.notifyLeaveRoom.bind(line),
      [ROOM_EVENT.NOTIFY_LEAVE_CHANNEL]: line.notifyLeaveChannel.bind(line),
      [FORM_EVENT.SWITCH_ROOM_CHANNEL]: line.switchRoomChannel.bind(line),
      [FORM_EVENT.MOVE_TO_NPC]: walker.moveToNpcById.bind(walker),
      [FORM_EVENT.ENTER_MAIN_SCENE]: battles.enterMainScene.bind(battles),
      [FORM_EVENT.NEXT_BATTLE]: battles.nextPassBattle.bind(battles),
      [FORM_EVENT.ADD_BATTLE_SCENE]: battles.addBattleScene.bind(battles),
      [FORM_EVENT.REMOVE_BATTLE_SCENE]: battles.removeBattleScene.bind(battles),
      [TEAM_DATA_EVENT.UPDATE_TEAM_DATA]: keepFightingAlone,
      [TEAM_DATA_EVENT.NOTIFY_TEAM_MATCH_MEMBER]: keepFightingAlone,
      [FORM_EVENT.QUEUE_LEFT]: (text) => slideTips.addTips(text),
      [ROOM_EVENT.NOTIFY_RECONNECT_SERVER_SUCCESS]: this.notifyReconnectServerSuccess,
      [SERVER_NOTIFY_CLIENT_FROM.NOTIFY_KICK_ACCOUNT]: this.notifyKickAccount,
      [SERVER_NOTIFY_CLIENT_FROM.NOTIFY_GAME_GROUP_MAINTAIN]: notifyGameGroupMaintain,
    });
    listen(this, walker.steering.handlers, input);
  }

  override update(): void {
    if (this.intervalFrame === TOWN_PHASE.BUILT) this.addOwnPlayer();
    if (this.intervalFrame === TOWN_PHASE.RUNNING) {
      this.line.update();
      if (this.walker.update()) return;
    }
    const { autoRun } = battleServerData;
    if (autoRun?.mapId && !this.battleBaseScene)
      void this.battles.addBattleScene(SCENE_BATTLE_TYPE.SINGLE, autoRun.mapId);
  }

  // ---------------------------------------------------------------- building the town

  setRoomData(distEntityStateDataList: EntityStates, arrChannelRoleCountList: ChannelRoleCount[]): void {
    const town = analysesConfig.getTownSceneAssetById(configServerData.getMainSceneMapId());
    if (town) {
      this.stateSystem.setTownRoadData(town.arrRoadDataList, town.nodeWidth, town.nodeHeight);
      this.stateSystem.width = town.width;
      this.stateSystem.height = town.height;
    }
    this.line.reset(distEntityStateDataList, arrChannelRoleCountList);
  }

  async initTownSceneView(): Promise<void> {
    if (this.battleBaseScene) return;
    this.townSceneView ??= this.makeTownView();
    await this.initTownSceneAssets(this.townSceneView, configServerData.getMainSceneMapId());
  }

  private makeTownView(): TownSceneView {
    const node = new Node('TOWN_SCENE_NODE');
    node.setAnchor(0, 0);
    const townView = node.addComponent(TownSceneView);
    townView.initSceneView();
    this.node.addChild(node);
    townView.updateMapChildLayer(MAP_PLAYER_LAYER.SCENE_MAP);
    return townView;
  }

  /** The town may be removed during every `await` here: a battle began, or another device logged in. */
  private async initTownSceneAssets(townView: TownSceneView, sceneId: number): Promise<void> {
    void townView.initMapData(sceneId, this.ownState?.positionX);
    roleServerData.setCurrentRoleLevel(roleLevel());
    const hud = await formMgr.openFormPath(
      FormPath.TOWN_FORM,
      this.line.arrChannelRoleCountList,
      this.arrGuideMissInfoList,
    );
    // After a battle, the screen that it leads back to is open already: the town's buttons belong behind it.
    hud?.node.setIndex(0);
    // If the town was removed while its form was loading, the form closes here.
    if (!this.townSceneView) formMgr.closeFormPath(FormPath.TOWN_FORM);
    if (townView.isValid) await formMgr.openFormPath(FormPath.SYSTEM_MESSAGE_FROM);
    if (!townView.isValid) return;
    formMgr.closeFormPath(FormPath.WELCOME_FORM);
    formMgr.hideLoadingScene();
    const isGuideOver = roleServerData.beginnerGuideProgress > BEGINNER_GUIDE_PROGRESS.END_BATTLE_GUIDE;
    if (isGuideOver) void AudioMgr.instance().startMusic(AUDIO_FILE_PATH.TOWN);
    // Not awaited: it may take long until these servers answer or fail.
    void endTeamBattle((code) => baseTips.interrupt(refusalText(code)));
    void commClient.entryComm();
    baseData.updateChapterStarCount();
    baseData.startCheckTimer();
    this.intervalFrame = TOWN_PHASE.BUILT;
  }

  /** Called in every frame until both the player's record and the town's layout have arrived. */
  private addOwnPlayer(): void {
    const record = roleServerData.getRoomRoleData();
    if (!record) return;
    record.positionX = this.ownState?.positionX ?? record.positionX;
    if (!this.townSceneView?.addCurrentPlayerView(record)) return;
    this.intervalFrame = TOWN_PHASE.RUNNING;
    formMgr.hideLoadingScene();
    this.walker.updateBeginnerGuide();
    void follow(this, this.shareLook);
  }

  /** Tells the room server about a new level or outfit, which it passes on to the other players in the town. */
  private shareLook(): void {
    if (this.intervalFrame === TOWN_PHASE.RUNNING) void roomClient.shareLook();
  }

  /** The connection to the room server is back. The player may be on another line than before. */
  notifyReconnectServerSuccess(states: EntityStates, counts: ChannelRoleCount[]): void {
    this.line.reset(states, counts);
    roleServerData.setCurrentRoleLevel(roleLevel());
    this.intervalFrame = TOWN_PHASE.BUILT;
  }

  // ---------------------------------------------------------------- leaving the town

  /** Removes the town's picture for a battle. `line` goes on following the other players until the town is back. */
  removeTownView(): void {
    formMgr.closeFormPath(FormPath.TOWN_FORM);
    this.townSceneView?.destroyLoadAssets();
    this.townSceneView?.node.destroy();
    this.townSceneView = null;
    this.intervalFrame = TOWN_PHASE.SUSPENDED;
  }

  removeMainScene(): void {
    this.removeTownView();
    this.stateSystem = new StateSystem();
    this.arrGuideMissInfoList = [];
    this.walker.reset();
  }

  /** Another device has logged in with this account. Nothing is kept: the next login here may be another player's. */
  notifyKickAccount(): Promise<void> {
    this.battles.abort();
    this.removeMainScene();
    return backToWelcome();
  }
}
register('GameMainScene', GameMainScene);
