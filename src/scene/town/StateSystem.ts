import { DISPLAY_PLAYER_VALUE, PLAYER_ANI_TYPE } from '../../define';
import type { EntityStateData, RoleEntityState, RoomRoleData } from '../../protocols/records';
import { clamp, ENTITY_SPEED, type MoveInput, roadRows, stepOf } from './movement';

export type EntityStates = Record<number, EntityStateData>;

/** A step that was sent and that the server has not answered yet. */
export interface PendingInput extends RoleEntityState {
  sn: number;
}

export const stateOf = ({ positionX, positionY, direction }: EntityStateData): EntityStateData => ({
  positionX,
  positionY,
  direction,
});

export const isInSight = (x: number, otherX: number): boolean => Math.abs(x - otherX) < DISPLAY_PLAYER_VALUE;

function copyOf(states: EntityStates): EntityStates {
  const copy: EntityStates = {};
  for (const uin in states) copy[uin] = stateOf(states[uin]!);
  return copy;
}

/** Where everybody on the player's line stands. The player's own place is predicted, ahead of the server's answer. */
export class StateSystem {
  readonly entitySpeed = ENTITY_SPEED;
  distEntityStatDataList: EntityStates = {};
  /** The states that the server sent last. */
  lastServerStateData: EntityStates = {};
  /**
   * The player's steps that the server has not confirmed, oldest first. All steps share the player's current state
   * object, and so follow the prediction until the server's next frame replaces that object.
   */
  inputEntityStateData: PendingInput[] = [];

  /** Spare: the serial number of each player's last step, by uin. */
  readonly lastSns: Record<number, number> = {};
  /** When the server's last frame arrived, in milliseconds since 1970. */
  lastRecvServerStateTime = 0;

  arrSceneRoadInfoList: readonly unknown[] = [];
  arrRoadDataList: number[][] = [];
  nodeWidth = 40;
  nodeHeight = 40;
  width = 0;
  height = 0;

  resetEntityStates(states: EntityStates): void {
    this.distEntityStatDataList = copyOf(states);
  }

  setLastEntityStateData(states: EntityStates): void {
    this.lastServerStateData = copyOf(states);
  }

  setTownRoadData(arrRoadDataList: number[][], nodeWidth: number, nodeHeight: number): void {
    Object.assign(this, { arrRoadDataList, nodeWidth, nodeHeight });
  }

  /** Spare. */
  setSceneRoadInfo(roads: readonly unknown[]): void {
    this.arrSceneRoadInfoList = roads;
  }

  /** Spare. */
  removeLastSn(uin: number): void {
    delete this.lastSns[uin];
  }

  getEntityStateDataList(): EntityStates {
    return this.distEntityStatDataList;
  }

  getEntityStateDataByUin(uin: number): EntityStateData | undefined {
    return this.distEntityStatDataList[uin];
  }

  get uins(): number[] {
    return Object.keys(this.distEntityStatDataList).map(Number);
  }

  /** The players who are within sight of the place `x`, and those who are not. */
  getBetweenStateDataList(x: number): { arrBetweenStateUinList: number[]; arrOutStateUinList: number[] } {
    const isSeen = (uin: number) => isInSight(x, this.distEntityStatDataList[uin]!.positionX);
    const { uins } = this;
    return { arrBetweenStateUinList: uins.filter(isSeen), arrOutStateUinList: uins.filter((uin) => !isSeen(uin)) };
  }

  enterChannel(record: RoomRoleData): void {
    this.distEntityStatDataList[record.uin] = stateOf(record);
    this.lastServerStateData[record.uin] = stateOf(record);
  }

  leaveChannel(uin: number): void {
    delete this.distEntityStatDataList[uin];
    delete this.lastServerStateData[uin];
  }

  /**
   * Moves the player one step before the server confirms it. Where there is no road, the player only turns. A turn is
   * returned, and so sent, like a step.
   */
  applyInput(uin: number, input: MoveInput): EntityStateData | undefined {
    const state = this.distEntityStatDataList[uin];
    if (!state || input.type !== PLAYER_ANI_TYPE.RUN) return undefined;
    const step = stepOf(input, this.entitySpeed);
    const [positionX, positionY] = [state.positionX + step.x, state.positionY + step.y];
    return this.updateEntityStateData(uin, { positionX, positionY, direction: input.directionX });
  }

  /** Puts a player who is on this line as near to the wanted place as the road allows. */
  updateEntityStateData(uin: number, wanted: EntityStateData): EntityStateData | undefined {
    const state = this.distEntityStatDataList[uin];
    if (!state) return undefined;
    state.direction = wanted.direction;
    const x = clamp(wanted.positionX, 0, this.width);
    const road = roadRows(this, x);
    if (!road) return state;
    state.positionX = x;
    state.positionY = clamp(wanted.positionY, road.lowest, road.highest + this.nodeHeight);
    return state;
  }

  pendingCommand(input: PendingInput): void {
    this.inputEntityStateData.push(input);
  }

  /** Takes over the server's states, then repeats the player's steps that the server had not seen by then. */
  compromiseServerState(lastSn: number, frame: readonly RoleEntityState[]): void {
    this.resetEntityStates(this.lastServerStateData);
    for (const { uin, entityStateData } of frame) this.updateEntityStateData(uin, entityStateData);
    this.setLastEntityStateData(this.distEntityStatDataList);
    this.lastRecvServerStateTime = Date.now();
    this.inputEntityStateData = this.inputEntityStateData.filter(({ sn }) => sn > lastSn);
    for (const { uin, entityStateData } of this.inputEntityStateData) this.updateEntityStateData(uin, entityStateData);
  }
}
