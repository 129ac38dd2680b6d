import type { SynchroBattleData } from '../../../protocols/records';

/** Steps that can run before the server's first frame arrives. */
const FIRST_STEPS = 6;
/** Steps that each of the server's frames allows. */
const STEPS_PER_FRAME = 12;

/** Frames that may wait before the client catches up: one second of play. */
const BACKLOG = 5;
/** The most calls of `advance` in one tick while the client catches up: two seconds of play. */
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
  /** How many steps are allowed by now. */
  synchroLockStep = 0;
  /** How many steps have run. */
  synchroCurrentStep = 0;

  private framesTaken = 0;
  /** Actions that wait for a frame, with the number of that frame, counted from 0. */
  private readonly waiting: { frame: number; act: () => void }[] = [];

  /** @param frames the server's frames, oldest first; the network appends to it */
  constructor(
    private readonly frames: SynchroBattleData[][],
    private readonly battle: LockStepBattle,
  ) {}

  /** Whether the server has begun the battle. This client may still be setting it up. */
  get hasStarted(): boolean {
    return this.synchroLockStep > 0;
  }

  /** Begins a battle. Frames that came before this belong to another one. */
  start(): void {
    this.frames.length = 0;
    this.framesTaken = 0;
    this.synchroLockStep = FIRST_STEPS;
    this.synchroCurrentStep = 0;
  }

  /**
   * For messages that the server sends between its frames. All players get them between the same two frames. So they
   * take effect at the same step on all clients if they wait for the next frame.
   */
  withNextFrame(act: () => void): void {
    this.waiting.push({ frame: this.hasStarted ? this.framesTaken + this.frames.length : 0, act });
  }

  /** Whether all allowed steps have run, and the next frame has not arrived. */
  get isStalled(): boolean {
    return this.synchroCurrentStep >= this.synchroLockStep && this.frames.length === 0;
  }

  /**
   * Runs the actions that wait for the next frame. While the battle is stalled, this may be called before that frame
   * arrives: no step runs in between.
   */
  stopWaiting(): void {
    while (this.waiting[0]?.frame === this.framesTaken) this.waiting.shift()!.act();
  }

  /**
   * Called in every drawn frame. Catches up if the server's frames pile up, on a slow device or after a visit to
   * another app: the player's touches must not act on a field that is long past for the others.
   */
  tick(): void {
    this.advance();
    for (let i = 0; i < CATCH_UP_ADVANCES && this.frames.length > BACKLOG; i++) this.advance();
  }

  /** Runs one step; none while the next frame is missing; all allowed ones while frames pile up. */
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
