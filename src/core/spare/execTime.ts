// Spare: finds the slow step of a task.

interface Step {
  name: string;
  /** Milliseconds. */
  time: number;
}

/** Records how long named steps take. */
export class ExecTime {
  /** When the last step ended. */
  time = 0;
  index = 0;
  distTimes: Record<number, Step> = {};

  initTime(): void {
    this.index = 0;
    this.time = performance.now();
    this.distTimes = { 0: { name: 'init time', time: 0 } };
  }

  logTime(name: string): void {
    const now = performance.now();
    this.distTimes[++this.index] = { name, time: now - this.time };
    this.time = now;
  }
}

export const execTime = new ExecTime();
