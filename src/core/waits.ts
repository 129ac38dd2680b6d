import { timers } from '../engine';

/** Work that ends sooner than this shows no waiting sign. */
const UNSEEN_MS = 500;
/** After this time the waiting sign goes, even if the work never ends. */
const LONGEST_WAIT_MS = 20_000;

/** Work that the player's taps have started. While it takes long, a sign tells him that his tap counted. */
class Waits {
  /** Shows or hides the waiting sign. */
  onChange: (isLong: boolean) => void = () => {};
  private readonly open = new Set<Promise<unknown>>();
  private readonly long = new Set<Promise<unknown>>();

  /** Whether any such work is under way, with or without the sign. */
  get isOpen(): boolean {
    return this.open.size > 0;
  }

  /** Shows the sign after half a second, until all such work has ended. Calls `giveUp` when the work takes too long. */
  async for<T>(work: Promise<T>, giveUp = () => {}): Promise<T> {
    this.open.add(work);
    const stopTimers = [
      timers.after(UNSEEN_MS, () => this.begin(work)),
      timers.after(LONGEST_WAIT_MS, () => {
        this.end(work);
        giveUp();
      }),
    ];
    try {
      return await work;
    } finally {
      for (const stop of stopTimers) stop();
      this.end(work);
    }
  }

  /** Takes the result of any tap handler, and waits for it if it is a promise. */
  watch(result: unknown): void {
    if (result instanceof Promise) void this.for(result);
  }

  /**
   * For the work that fills a screen: ends after half a second at the latest, so that the screen can show what it has
   * by then. The sign stands until the rest has come. An error after that time is only logged.
   */
  async soon(work: Promise<unknown>): Promise<void> {
    let isShown = false;
    const filled = this.for(work).catch((error: unknown) => {
      if (!isShown) throw error;
      console.error(error);
    });
    await Promise.race([filled, timers.delay(UNSEEN_MS)]);
    isShown = true;
  }

  private begin(work: Promise<unknown>): void {
    if (!this.long.size) this.onChange(true);
    this.long.add(work);
  }

  private end(work: Promise<unknown>): void {
    this.open.delete(work);
    if (this.long.delete(work) && !this.long.size) this.onChange(false);
  }
}

export const waits = new Waits();
