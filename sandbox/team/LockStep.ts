import { TEAM_LIMIT } from '../../src/define';
import type { SynchroBattleData } from '../../src/protocols/records';
import type { World } from '../World';

const { MAX_SYNCHRO_DATA_COUNT, SYNCHRO_DATA_MILLISECOND } = TEAM_LIMIT;
/** The clients play the first steps alone. */
const FIRST_MS = 100;
const MAX_WAITING = 16 * MAX_SYNCHRO_DATA_COUNT;

/**
 * The clock of a battle. Every frame hands the commands that came since to all players, also when there are none.
 * Frames are due by the start of the battle, not by the frame before: a clock that drifts slows the battle.
 */
export class LockStep {
  private readonly commands: SynchroBattleData[] = [];
  private readonly startedAt: number;
  private frame = 0;
  private cancelTimer = () => {};

  constructor(
    private readonly world: World,
    private readonly send: (batch: SynchroBattleData[]) => void,
  ) {
    this.startedAt = world.clock.now();
    this.wait();
  }

  /** Whether there was room for the command. */
  add(command: SynchroBattleData): boolean {
    return this.commands.length < MAX_WAITING && this.commands.push(command) > 0;
  }

  stop(): void {
    this.cancelTimer();
  }

  private wait(): void {
    const dueAt = this.startedAt + FIRST_MS + this.frame * SYNCHRO_DATA_MILLISECOND;
    this.cancelTimer = this.world.after(Math.max(0, dueAt - this.world.clock.now()), () => {
      this.frame++;
      this.wait();
      this.send(this.commands.splice(0, MAX_SYNCHRO_DATA_COUNT));
    });
  }
}
