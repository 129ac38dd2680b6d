import { timers } from '../engine';

/** Whoever is answered sooner needs no sign. */
const UNSEEN_MS = 500;
/** Nothing that a tap began is waited for any longer, whether it ever ends or not. */
const LONGEST_WAIT_MS = 20_000;

/** What taps have begun and is still under way, so that the player sees that his tap counted. */
class Waits {
  /** Shows a sign, or takes it away. */
  onChange: (isLong: boolean) => void = () => {};
  private readonly long = new Set<Promise<unknown>>();

  /** The sign stands from half a second on until all such work has ended. `giveUp` hears of what takes too long. */
  async for<T>(work: Promise<T>, giveUp = () => {}): Promise<T> {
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

  /** For whatever a handler has given. */
  watch(result: unknown): void {
    if (result instanceof Promise) void this.for(result);
  }

  /**
   * For what a screen is filled with: gives it half a second, and then lets the screen show what it has. What comes later
   * is drawn as any news, under the sign until then.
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
    if (this.long.delete(work) && !this.long.size) this.onChange(false);
  }
}

export const waits = new Waits();
