import { roleServerData } from '../../data/roleServerData';
import { roomClient } from '../../net/RoomClient';
import type { ChannelRoleCount, RoleEntityState, RoomRoleData } from '../../protocols/records';
import type { GameMainScene } from './GameMainScene';
import type { PlayerView } from './PlayerView';
import { type EntityStates, isInSight } from './StateSystem';

/** Frames from one request for a stranger's record to the next. */
const FETCH_EVERY = 4;
/** Frames after which the figures are sorted by depth again. */
const SORT_EVERY = 61;

const isOwn = (uin: number) => uin === roleServerData.getCurrentUin();
const recordOf = (uin: number) => roleServerData.getRoomRoleDataByUin(uin);

/**
 * The other players of the own line: who comes, who goes and who is in sight. It keeps count during battles too, or the
 * town would afterwards show players who have long gone.
 */
export class TownLine {
  /** How many players walk on each line. */
  arrChannelRoleCountList: ChannelRoleCount[] = [];
  /** Players of this line whose records are still to be fetched. */
  arrChannelRoomDataList: { uin: number; x: number }[] = [];
  addPlayerFrame = 0;
  intervalOther = 0;

  constructor(private readonly town: GameMainScene) {}

  /** Starts over with what the server says of a line. */
  reset(states: EntityStates, counts: ChannelRoleCount[]): void {
    const { stateSystem, townSceneView } = this.town;
    townSceneView?.removeAllPlayerView();
    stateSystem.resetEntityStates(states);
    stateSystem.setLastEntityStateData(states);
    this.arrChannelRoleCountList = counts;
    this.arrChannelRoomDataList = stateSystem.uins
      .filter((uin) => !recordOf(uin))
      .map((uin) => ({ uin, x: states[uin]!.positionX }));
  }

  update(): void {
    const { stateSystem, townSceneView } = this.town;
    this.addRoomPlayerList();
    for (const uin of stateSystem.uins) this.addKnownPlayer(uin);
    townSceneView?.updatePlayerEntityState(stateSystem.getEntityStateDataList());
    this.intervalOther = (this.intervalOther + 1) % SORT_EVERY;
    if (this.intervalOther === 0) townSceneView?.updateOtherPayerOther();
  }

  /** Fetches records a few at a time: first of this line, whose players are shown at once, then of the others. */
  private addRoomPlayerList(): void {
    if (++this.addPlayerFrame % FETCH_EVERY !== 0) return;
    const neighbour = this.arrChannelRoomDataList.pop();
    if (neighbour) void roomClient.ApiGetRoomRoleDataByUin(neighbour.uin, true);
    const uin = roleServerData.arrRoomRoleUinList.pop();
    if (uin !== undefined && !recordOf(uin)) void roomClient.ApiGetRoomRoleDataByUin(uin);
  }

  // ---------------------------------------------------------------- in and out of sight

  showPlayersAround(x: number): void {
    const { arrBetweenStateUinList, arrOutStateUinList } = this.town.stateSystem.getBetweenStateDataList(x);
    for (const uin of arrBetweenStateUinList) this.addKnownPlayer(uin);
    for (const uin of arrOutStateUinList) this.removePlayerToMap(uin);
  }

  /** The figure of another player, when he is on this line and within sight. */
  addPlayerToMap(record: RoomRoleData): PlayerView | null {
    const { townSceneView, ownState } = this.town;
    if (isOwn(record.uin) || !townSceneView || !ownState) return null;
    const isHere = this.takeState(record);
    roleServerData.updateRoomRoleData(record);
    return isHere && isInSight(ownState.positionX, record.positionX) ? townSceneView.addPlayerView(record) : null;
  }

  removePlayerToMap(uin: number): void {
    this.town.townSceneView?.removePlayerView(uin);
  }

  private addKnownPlayer(uin: number): void {
    const record = recordOf(uin);
    if (record) this.addPlayerToMap(record);
  }

  /** A record tells where its player stood when it was made; the line knows better. */
  private takeState(record: RoomRoleData): boolean {
    const state = this.town.stateSystem.getEntityStateDataByUin(record.uin);
    if (state) Object.assign(record, state);
    return state !== undefined;
  }

  private leave(uin: number): void {
    this.town.stateSystem.leaveChannel(uin);
    this.removePlayerToMap(uin);
  }

  // ---------------------------------------------------------------- what the room server tells

  notifyRoomStateFrame(lastSn: number, frame: RoleEntityState[]): void {
    const { stateSystem, walker, ownState } = this.town;
    stateSystem.compromiseServerState(lastSn, frame);
    // Of the steps between two messages the server cannot know: taking them back would make the player stumble.
    if (ownState && walker.sendInterValueFrame > 0) {
      stateSystem.updateEntityStateData(roleServerData.getCurrentUin(), ownState);
    }
    for (const uin of stateSystem.uins) {
      const record = recordOf(uin);
      if (record) this.takeState(record);
    }
  }

  /** A player has come, or the record of one who was here. */
  notifyEnterRoom(record: RoomRoleData): void {
    if (isOwn(record.uin) || record.channelId !== roleServerData.getRoomRoleData()?.channelId) return;
    this.takeState(record);
    this.town.stateSystem.enterChannel(record);
    this.addPlayerToMap(record);
  }

  /** A player has another look or name. */
  notifyRoomRoleData(record: RoomRoleData): void {
    roleServerData.updateRoomRoleData(record);
    this.takeState(record);
    this.town.townSceneView?.updatePlayerView(record);
  }

  /** When it is the player himself, his connection is lost: he is alone until it is back. */
  notifyLeaveRoom(uin: number): void {
    if (!roomClient.connected) return;
    const gone = isOwn(uin) ? this.town.stateSystem.uins.filter((other) => !isOwn(other)) : [uin];
    for (const other of gone) this.leave(other);
  }

  /** `channelId` is the line that he has left. */
  notifyLeaveChannel(uin: number, channelId: number, record: RoomRoleData): void {
    if (!roomClient.connected) return;
    roleServerData.updateRoomRoleData(record);
    if (isOwn(uin)) record.channelId = channelId;
    else if (channelId === roleServerData.getRoomRoleData()?.channelId) this.leave(uin);
    else this.notifyEnterRoom(record);
  }

  /** The player himself has gone to another line. */
  switchRoomChannel(states: EntityStates, counts: ChannelRoleCount[]): void {
    this.reset(states, counts);
    roleServerData.arrRoomRoleUinList = this.arrChannelRoomDataList.map(({ uin }) => uin);
    for (const uin of this.town.stateSystem.uins) this.addKnownPlayer(uin);
  }
}
