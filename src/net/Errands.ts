import { netEnvironment } from './environment';
import type { LogicClient } from './LogicClient';

/** A request for data. Resolves to whether the data arrived. */
export type Errand = (client: LogicClient) => Promise<boolean>;

const RETRY_DELAY_MS = 5000;
/** A failed request is repeated this often while the connection stays open. Then the request waits for a reconnect. */
const MAX_RETRIES = 3;
/** Interval at which `runLater` checks `isWanted`. */
const LOOK_DELAY_MS = 1000;

/** The requests that one login has to make. Failed ones are remembered and repeated until the data has arrived. */
export class Errands {
  /** Failed requests, each with the number of repeats that are left. */
  private readonly missed = new Map<Errand, number>();
  private stopTimer: (() => void) | null = null;
  private stopWaiting: (() => void) | null = null;
  private isOver = false;

  constructor(private readonly client: LogicClient) {}

  /** Whether a failed request will still be repeated. */
  get isBehind(): boolean {
    return this.due.length > 0;
  }

  private get due(): [errand: Errand, retriesLeft: number][] {
    return [...this.missed].filter(([, retriesLeft]) => retriesLeft > 0);
  }

  /** Makes the requests one after another. Resolves when each has been tried once. */
  async run(...errands: Errand[]): Promise<void> {
    for (const errand of errands) await this.attempt(errand, MAX_RETRIES);
    this.retryLater();
  }

  /** Makes all failed requests, in their order, and then `others`. One that is among both is made only once. */
  catchUp(...others: Errand[]): Promise<void> {
    return this.run(...new Set([...this.missed.keys(), ...others]));
  }

  /**
   * Waits `soon` milliseconds, then until `isWanted` is true, but never longer than `late` milliseconds in all. Then
   * makes the requests. A new call replaces the previous one.
   */
  runLater(soon: number, late: number, isWanted: () => boolean, ...errands: Errand[]): void {
    this.stopWaiting?.();
    this.stopWaiting = netEnvironment().clock.after(soon, () => {
      if (isWanted() || soon >= late) void this.run(...errands);
      else this.runLater(Math.min(LOOK_DELAY_MS, late - soon), late - soon, isWanted, ...errands);
    });
  }

  /** Stops everything. The next login makes its own requests, and may be another player's. */
  end(): void {
    this.isOver = true;
    this.stopTimer?.();
    this.stopWaiting?.();
  }

  private async attempt(errand: Errand, retriesLeft: number): Promise<void> {
    if (this.isOver) return;
    this.missed.delete(errand);
    if (!(await errand(this.client))) this.missed.set(errand, retriesLeft);
  }

  private retryLater(): void {
    if (this.isOver || !this.isBehind || !this.client.connected || this.stopTimer) return;
    this.stopTimer = netEnvironment().clock.after(RETRY_DELAY_MS, async () => {
      this.stopTimer = null;
      for (const [errand, retriesLeft] of this.due) await this.attempt(errand, retriesLeft - 1);
      await this.run();
    });
  }
}
