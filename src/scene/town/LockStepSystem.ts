// Spare: today's room server sends positions, which `StateSystem` handles.

import { PLAYER_ANI_TYPE } from '../../define';
import { clamp, ENTITY_SPEED, type MoveInput, stepOf } from './movement';

export interface LockStepState {
  type: PLAYER_ANI_TYPE;
  positionX: number;
  positionY: number;
  directionX: number;
  directionY: number;
}

export interface LockStepInput {
  uin: number;
  input: MoveInput;
}

type States = Record<number, LockStepState>;

const copyOf = (states: States): States =>
  Object.fromEntries(Object.entries(states).map(([uin, state]) => [uin, { ...state }]));

/** Does the work of `StateSystem` for a room server that sends inputs instead of positions. It ignores the road. */
export class LockStepSystem {
  width = 0;
  states: States = {};
  private lastServerStates: States = {};
  private pendingInputs: (LockStepInput & { sn: number })[] = [];

  resetEntityStates(states: States): void {
    this.states = copyOf(states);
    this.lastServerStates = copyOf(states);
  }

  applyInput(uin: number, input: MoveInput): LockStepState | undefined {
    const state = this.states[uin];
    if (!state || input.type !== PLAYER_ANI_TYPE.RUN) return undefined;
    const { type, directionX, directionY } = input;
    const step = stepOf(input, ENTITY_SPEED);
    const positionX = clamp(state.positionX + step.x, 0, this.width);
    return Object.assign(state, { type, directionX, directionY, positionX, positionY: state.positionY + step.y });
  }

  pendingCommand(command: LockStepInput & { sn: number }): void {
    this.pendingInputs.push(command);
  }

  /** Applies the server's new inputs to the last state that the server confirmed, then the player's newer inputs. */
  compromiseServerState(frame: readonly LockStepInput[], lastSn: number): void {
    this.states = copyOf(this.lastServerStates);
    for (const { uin, input } of frame) this.applyInput(uin, input);
    this.lastServerStates = copyOf(this.states);
    this.pendingInputs = this.pendingInputs.filter(({ sn }) => sn > lastSn);
    for (const { uin, input } of this.pendingInputs) this.applyInput(uin, input);
  }
}
