import type { SynchroBattleData } from '../../../protocols/records';

/** Steps that run before the first frame is needed, and those that each frame grants. */
const FIRST_STEPS = 6;
const STEPS_PER_FRAME = 12;

/** Frames that may wait, a second's worth. Who has more makes up for them at once, but for no more than two seconds a tick. */
const BACKLOG = 5;
const CATCH_UP_ADVANCES = 20;

export interface LockStepBattle {
  apply(command: SynchroBattleData): void;
  step(): void;
}

/**
 * Keeps a battle in step with the other players': the commands of the server's k-th frame are applied after exactly
 * 6 + 12 (k - 1) steps, however early or late they arrive.
 */
export class LockStep {
  /** Steps that may have run by now, and those that have. */
  synchroLockStep = 0;
  synchroCurrentStep = 0;

  private framesTaken = 0;
  /** What waits for a frame, by that frame's number from 0. */
  private readonly waiting: { frame: number; act: () => void }[] = [];

  /** @param frames the server's frames, oldest first; the network appends to it */
  constructor(
    private readonly frames: SynchroBattleData[][],
    private readonly battle: LockStepBattle,
  ) {}

  /** The server has begun the battle, though this client may still be setting it up. */
  get hasStarted(): boolean {
    return this.synchroLockStep > 0;
  }

  /** Frames that came before are of another battle. */
  start(): void {
    this.frames.length = 0;
    this.framesTaken = 0;
    this.synchroLockStep = FIRST_STEPS;
    this.synchroCurrentStep = 0;
  }

  /**
   * For news that the server sends between its frames. All players get it between the same two, so it takes effect at
   * the same step for all when it waits for the next frame to arrive.
   */
  withNextFrame(act: () => void): void {
    this.waiting.push({ frame: this.hasStarted ? this.framesTaken + this.frames.length : 0, act });
  }

  /** All granted steps have run, and the next frame is not there. */
  get isStalled(): boolean {
    return this.synchroCurrentStep >= this.synchroLockStep && this.frames.length === 0;
  }

  /** Does what the next frame begins with. No step lies between a stall and that frame, so then it may be done ahead. */
  stopWaiting(): void {
    while (this.waiting[0]?.frame === this.framesTaken) this.waiting.shift()!.act();
  }

  /**
   * Also for whoever draws fewer frames than the server sends, or comes back from another app: his touches must not
   * act on a field that the others left long ago.
   */
  tick(): void {
    this.advance();
    for (let i = 0; i < CATCH_UP_ADVANCES && this.frames.length > BACKLOG; i++) this.advance();
  }

  /** One step; none while the next frame is missing; all that are granted while frames pile up. */
  private advance(): void {
    if (this.synchroCurrentStep >= this.synchroLockStep) {
      if (this.takeFrame()) this.step();
      return;
    }
    do this.step();
    while (this.frames.length > 0 && this.synchroCurrentStep < this.synchroLockStep);
  }

  private takeFrame(): boolean {
    const commands = this.frames.shift();
    if (!commands) return false;
    this.synchroLockStep += STEPS_PER_FRAME;
    this.stopWaiting();
    this.framesTaken++;
    for (const command of commands) this.battle.apply(command);
    return true;
  }

  private step(): void {
    this.synchroCurrentStep++;
    this.battle.step();
  }
}
