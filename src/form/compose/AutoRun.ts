const TICK_SECONDS = 0.5;
const MOST_TAPS = 5;

/** The pace of the automatic upgrade: a tick every half second, never two at a time. Too many taps end it for good. */
export class AutoRun {
  isOn = false;
  /** True after too many taps, which only a clicking tool makes. The screen has to be opened again for another run. */
  isTripped = false;

  private isWaiting = false;
  private isPaused = false;
  private taps = 0;
  /** Seconds since the last tick. It starts high, so that the first tick comes at once. */
  private waited = 1;

  /** `tick` returns false if its result isn't known. The run then pauses until the player starts it again. */
  constructor(private readonly tick: () => Promise<boolean>) {}

  /** Starts or stops the run. */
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
