import { roleServerData } from '../../data/roleServerData';
import { persistently } from '../../net/patiently';
import { roomClient } from '../../net/RoomClient';
import { succeeded } from '../../net/success';
import type { ChannelRoleCount, RoleEntityState, RoomRoleData } from '../../protocols/records';
import type { GameMainScene } from './GameMainScene';
import type { PlayerView } from './PlayerView';
import { type EntityStates, isInSight } from './StateSystem';

/** Frames between two requests for records of players whom the client does not know yet. */
const FETCH_EVERY = 4;
/** Frames after which the figures are sorted by depth again. */
const SORT_EVERY = 61;

const isOwn = (uin: number) => uin === roleServerData.getCurrentUin();
const recordOf = (uin: number) => roleServerData.getRoomRoleDataByUin(uin);

/**
 * The other players on the player's line: who comes, who goes, who is in sight. A line is one of several copies of the
 * town, which the servers call channels. Also listens during battles, or the town would afterwards show players who have
 * long left.
 */
export class TownLine {
  /** How many players walk on each line. */
  arrChannelRoleCountList: ChannelRoleCount[] = [];
  /** Players of this line whose records are still to be fetched. */
  arrChannelRoomDataList: { uin: number; x: number }[] = [];
  /** Who has come or changed lines since the server's list. */
  private readonly moved = new Set<number>();
  /** Until his record is there, the player's line is unknown, or still the one from before a lost connection. */
  private isLineKnown = false;
  /** Counts frames for FETCH_EVERY. */
  addPlayerFrame = 0;
  /** Counts frames for SORT_EVERY. */
  intervalOther = 0;

  constructor(private readonly town: GameMainScene) {}

  /** Starts over with the players whom the server lists for a line. */
  reset(states: EntityStates, counts: ChannelRoleCount[]): void {
    const { stateSystem, townSceneView } = this.town;
    townSceneView?.removeAllPlayerView();
    stateSystem.resetEntityStates(states);
    stateSystem.setLastEntityStateData(states);
    this.arrChannelRoleCountList = counts;
    this.moved.clear();
    this.isLineKnown = false;
    this.fetchOwnRecord();
    this.arrChannelRoomDataList = stateSystem.uins
      .filter((uin) => !isOwn(uin) && !recordOf(uin))
      .map((uin) => ({ uin, x: states[uin]!.positionX }));
  }

  /** A server need not tell the player that he has come. Until his record is there, he stands nowhere. */
  private fetchOwnRecord(): void {
    const fetch = () => roomClient.ApiGetRoomRoleDataByUin(roleServerData.getCurrentUin(), true);
    void persistently(fetch, succeeded, roomClient.watchSession());
  }

  update(): void {
    const { stateSystem, townSceneView } = this.town;
    this.addRoomPlayerList();
    for (const uin of stateSystem.uins) this.addKnownPlayer(uin);
    townSceneView?.updatePlayerEntityState(stateSystem.getEntityStateDataList());
    this.intervalOther = (this.intervalOther + 1) % SORT_EVERY;
    if (this.intervalOther === 0) townSceneView?.updateOtherPayerOther();
  }

  /** Fetches two records at most: of a player on this line, who is then shown at once, and of one on any line. */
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

  /** Shows another player if he is on this line and within sight. */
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

  /** Puts a player's current place into his record, which has an older one. False for players on other lines. */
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
    // The server does not know the steps since the last message to it. Without them the player would jump back.
    if (ownState && walker.sendInterValueFrame > 0)
      stateSystem.updateEntityStateData(roleServerData.getCurrentUin(), ownState);
    for (const uin of stateSystem.uins) {
      const record = recordOf(uin);
      if (record) this.takeState(record);
    }
  }

  /** A player has come, or the record of one who was already here has arrived. */
  notifyEnterRoom(record: RoomRoleData): void {
    if (isOwn(record.uin)) this.learnOwnLine(record);
    else {
      this.moved.add(record.uin);
      this.place(record);
    }
  }

  private learnOwnLine(record: RoomRoleData): void {
    this.isLineKnown = true;
    // After a lost line, he may come back with another name or outfit.
    this.drawAnew(record);
    for (const uin of this.moved) {
      const other = recordOf(uin);
      if (other) this.place(other);
    }
  }

  /** Shows another player, or removes him if his line is not the player's. */
  private place(record: RoomRoleData): void {
    if (record.channelId !== roleServerData.getRoomRoleData()?.channelId) {
      if (this.isLineKnown) this.leave(record.uin);
      return;
    }
    // Who comes back before the server has noticed his lost line is here already, perhaps with another name or outfit.
    this.drawAnew(record);
    this.town.stateSystem.enterChannel(record);
    this.addPlayerToMap(record);
  }

  /** A player has another look or name. */
  notifyRoomRoleData(record: RoomRoleData): void {
    roleServerData.updateRoomRoleData(record);
    this.drawAnew(record);
  }

  private drawAnew(record: RoomRoleData): void {
    this.takeState(record);
    this.town.townSceneView?.updatePlayerView(record);
  }

  /** If `uin` is the player's own, his connection is lost: nobody else is shown until it is back. */
  notifyLeaveRoom(uin: number): void {
    if (!roomClient.connected) return;
    const gone = isOwn(uin) ? this.town.stateSystem.uins.filter((other) => !isOwn(other)) : [uin];
    for (const other of gone) this.leave(other);
  }

  /** A player has left the line `channelId` for the one in `record`. The player's own line changes elsewhere. */
  notifyLeaveChannel(uin: number, channelId: number, record: RoomRoleData): void {
    if (!roomClient.connected) return;
    // The record may still name the line that he has left. Then his new one is unknown.
    if (record.channelId === channelId) record.channelId = 0;
    roleServerData.updateRoomRoleData(record);
    if (isOwn(uin)) record.channelId = channelId;
    else this.notifyEnterRoom(record);
  }

  /** The player himself has gone to another line. */
  switchRoomChannel(states: EntityStates, counts: ChannelRoleCount[]): void {
    this.reset(states, counts);
    for (const uin of this.town.stateSystem.uins) this.addKnownPlayer(uin);
  }
}
