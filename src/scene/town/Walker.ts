import { formMgr } from '../../core/formMgr';
import {
  BEGINNER_GUIDE_PROGRESS,
  DIST_NPC_TALK_LIST,
  GUIDE_STATUE,
  type GuideMissInfo,
  guideData,
} from '../../data/guide';
import { roleServerData } from '../../data/roleServerData';
import { PLAYER_ANI_TYPE, PLAYER_SPEED_X } from '../../define';
import { FormPath } from '../../define/client';
import { roomClient } from '../../net/RoomClient';
import type { EntityStateData } from '../../protocols/records';
import { CHIEF, talkTo } from './buildings';
import type { GameMainScene } from './GameMainScene';
import { FULL_INPUT } from './movement';
import { stateOf } from './StateSystem';
import { isTownCovered, Steering } from './Steering';

const { IDLE, RUN } = PLAYER_ANI_TYPE;
/** Steps between two messages to the room server: while the player steers, and while he is led to a townsperson. */
const SEND_EVERY = { steered: 2, led: 5 };
const NOBODY = -1;

/** Moves the player's own figure, steered by him or led to a townsperson, and tells the room server. */
export class Walker {
  readonly steering = new Steering();
  /** Serial number of the last move sent; it goes on after a reconnect or on another line. */
  lastSn = 0;
  /** Steps since the last message to the room server. */
  sendInterValueFrame = 0;

  /** Frames left of a walk on which the player is led to a townsperson. */
  moveTime = 0;
  moveTargetX = 0;
  roleDirection = 1;
  /** What the townsperson says when the player arrives. */
  arrNextNpcTalkData: GuideMissInfo[] = [];

  constructor(private readonly town: GameMainScene) {}

  /** Runs one frame. True when the town's frame should end here: a message was sent, or the guide holds the player. */
  update(): boolean {
    if (this.followLead()) return true;
    if (guideData.currentGuideStatus === GUIDE_STATUE.FORCE_GUIDE) return true;
    const { directionVer, actionType, hasDirection } = this.steering;
    if (!hasDirection) return this.sendLastStep();
    // Under a window, which may have come up by itself, the player would run on unseen.
    if (isTownCovered()) return this.sendLastStep(IDLE);
    this.moveTime = 0;
    return this.step(directionVer.x, directionVer.y, actionType, SEND_EVERY.steered);
  }

  /** Leads the player to a house, or to a townsperson, who speaks to him if the guide has a talk for his progress. */
  moveToNpcById(npcId: string): void {
    const { townSceneView } = this.town;
    const own = roleServerData.getRoomRoleData();
    if (!townSceneView || !own) return;
    const isDue = (talk: GuideMissInfo) => talk.guideProgress === roleServerData.beginnerGuideProgress;
    this.arrNextNpcTalkData = DIST_NPC_TALK_LIST[npcId]?.filter(isDue) ?? this.arrNextNpcTalkData;
    this.moveTargetX = townSceneView.getBuildPositionX(npcId);
    this.moveTime = Math.abs(this.moveTargetX - own.positionX) / PLAYER_SPEED_X;
    this.roleDirection = this.moveTargetX > own.positionX ? 1 : -1;
  }

  /** A new player is taken to the chief, unless he is in a talk: a reconnect comes here as well. */
  updateBeginnerGuide(): void {
    if (roleServerData.beginnerGuideProgress !== BEGINNER_GUIDE_PROGRESS.NONE) return;
    if (formMgr.checkFormIsShowing(FormPath.NPC_FORM)) return;
    if (guideData.currentGuideStatus !== GUIDE_STATUE.NONE) return;
    guideData.currentGuideStatus = GUIDE_STATUE.FORCE_GUIDE;
    this.moveToNpcById(CHIEF);
  }

  /** Ends a walk on which the player is led to somebody. */
  reset(): void {
    this.moveTime = 0;
    this.arrNextNpcTalkData = [];
    this.sendInterValueFrame = 0;
  }

  sendClientInput(entityStateData: EntityStateData): void {
    const { townSceneView, stateSystem, line } = this.town;
    const uin = roleServerData.getCurrentUin();
    if (uin === NOBODY || !roomClient.connected || !townSceneView) return;
    townSceneView.updateNpcDirectionX(entityStateData.positionX);
    line.showPlayersAround(entityStateData.positionX);
    const own = roleServerData.getRoomRoleData();
    if (own) Object.assign(own, stateOf(entityStateData));
    const message = { uin, sn: ++this.lastSn, entityStateData };
    stateSystem.pendingCommand(message);
    void roomClient.wsClient?.sendMessage('room/notify/EntityStateData', message);
  }

  private followLead(): boolean {
    if (this.moveTime > 0) {
      this.moveTime -= 1;
      // For y too: to the right he walks along the far edge of the road, to the left along the near one.
      const way = FULL_INPUT * this.roleDirection;
      return this.step(way, way, RUN, SEND_EVERY.led);
    }
    const [talk] = this.arrNextNpcTalkData.splice(0);
    if (talk?.assetName) void talkTo(talk.assetName);
    return this.sendLastStep();
  }

  private step(directionX: number, directionY: number, type: PLAYER_ANI_TYPE, sendEvery: number): boolean {
    const input = { directionX, directionY, dt: 1, type };
    const state = this.town.stateSystem.applyInput(roleServerData.getCurrentUin(), input);
    if (!state || ++this.sendInterValueFrame % sendEvery !== 0) return false;
    this.sendInterValueFrame = 0;
    this.sendClientInput(state);
    return true;
  }

  /** Sends the last place of a player who has stopped between two messages. Always false: the town's frame goes on. */
  private sendLastStep(action = this.steering.actionType): false {
    if (this.sendInterValueFrame === 0 || action !== IDLE) return false;
    this.sendInterValueFrame = 0;
    const { ownState } = this.town;
    if (ownState) this.sendClientInput(ownState);
    return false;
  }
}
