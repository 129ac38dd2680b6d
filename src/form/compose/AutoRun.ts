const TICK_SECONDS = 0.5;
const MOST_TAPS = 5;

/** The pace of the automatic upgrade: a tick every half second, none while one waits, and none for a clicking tool. */
export class AutoRun {
  isOn = false;
  /** For good: only a new screen has a new run. */
  isTripped = false;

  private isWaiting = false;
  private isPaused = false;
  private taps = 0;
  /** The first tick comes at once. */
  private waited = 1;

  /** `tick` gives false when nobody knows what came of it; the run then rests until the player has stopped it. */
  constructor(private readonly tick: () => Promise<boolean>) {}

  /** Starts or stops. */
  tap(): void {
    this.isTripped ||= ++this.taps > MOST_TAPS;
    if (this.isTripped) return;
    this.isOn = !this.isOn;
    this.isPaused = false;
  }

  async update(dt: number): Promise<void> {
    if (!this.isOn || this.isTripped || this.isWaiting || this.isPaused) return;
    this.waited += dt;
    if (this.waited <= TICK_SECONDS) return;
    this.waited = 0;
    this.taps = 0;
    this.isWaiting = true;
    this.isPaused = !(await this.tick());
    this.isWaiting = false;
  }
}
