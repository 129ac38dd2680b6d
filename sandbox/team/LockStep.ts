import { TEAM_LIMIT } from '../../src/define';
import type { SynchroBattleData } from '../../src/protocols/records';
import type { World } from '../World';

const { MAX_SYNCHRO_DATA_COUNT, SYNCHRO_DATA_MILLISECOND } = TEAM_LIMIT;
/** Until the first frame is sent, the clients play alone. */
const FIRST_MS = 100;
const MAX_WAITING = 16 * MAX_SYNCHRO_DATA_COUNT;

/**
 * The clock of a team's battle. With each frame all players get the commands that came since the last one, even if
 * there are none. Frames are timed from the start of the battle, so that small delays don't add up.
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

  /** Adds a command to the next frames. False if too many are waiting. */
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
