import { backend } from '../backend';
import { timers } from '../core/timers';
import { assets } from './assets';

/** How often it looks whether the line is free. */
const LOOK_MS = 100;
/** How long it rests after a failure. A dead line would fail for the whole list at once. */
const REST_MS = 5000;

/**
 * Reads files before anybody needs them: one after another, and only while nobody waits for anything. Nothing else knows
 * of it. A file that doesn't come is simply read when it is needed.
 */
class Ahead {
  /** Whether the player waits for something. */
  isWaiting = (): boolean => assets.isLoading;
  private files: string[] = [];
  private isReading = false;

  /** Puts these files before all that were wished earlier. Each pattern stands for those whose addresses it fits. */
  async read(wishes: readonly RegExp[]): Promise<void> {
    const all = [...backend.scripts, ...assets.addresses];
    const wished = wishes.flatMap((wish) => all.filter((file) => wish.test(file)));
    this.files = [...new Set([...wished, ...this.files])];
    if (this.isReading) return;
    this.isReading = true;
    while (this.files.length) {
      if (this.isWaiting()) await timers.delay(LOOK_MS);
      else if (!(await backend.readAhead(this.files.shift()!))) await timers.delay(REST_MS);
    }
    this.isReading = false;
  }
}

export const ahead = new Ahead();
