import { netEnvironment } from './environment';

/** Asks the server for something; yields whether it came. */
export type Errand<Client> = (client: Client) => Promise<boolean>;

const RETRY_DELAY = 5000;
/** Of one errand, on a line that stays up. A server that fails it so often means it. */
const MAX_RETRIES = 3;
/** How often it is looked whether what can wait is wanted by now. */
const LOOK_DELAY = 1000;

/** What one login has to fetch. Whatever fails is remembered, and asked for again until it is here. */
export class Errands<Client extends { connected: boolean }> {
  /** What has yet to come, with the repeats that are left to it. */
  private readonly missed = new Map<Errand<Client>, number>();
  private stopTimer: (() => void) | null = null;
  private stopWaiting: (() => void) | null = null;
  private isOver = false;

  constructor(private readonly client: Client) {}

  /** Whether something has yet to come that will be repeated. */
  get isBehind(): boolean {
    return this.due.length > 0;
  }

  private get due(): [errand: Errand<Client>, retriesLeft: number][] {
    return [...this.missed].filter(([, retriesLeft]) => retriesLeft > 0);
  }

  /** One after another. Ends when each has been tried once. */
  async run(...errands: Errand<Client>[]): Promise<void> {
    for (const errand of errands) await this.attempt(errand, MAX_RETRIES);
    this.retryLater();
  }

  /** The line is back. `others` are due then too, each but once. */
  catchUp(...others: Errand<Client>[]): Promise<void> {
    return this.run(...new Set([...others, ...this.missed.keys()]));
  }

  /**
   * The same after `soon` milliseconds if they are wanted then, else as soon as they are, and after `late` in any case.
   * The latest call counts.
   */
  runLater(soon: number, late: number, isWanted: () => boolean, ...errands: Errand<Client>[]): void {
    this.stopWaiting?.();
    this.stopWaiting = netEnvironment().clock.after(soon, () => {
      if (isWanted() || soon >= late) void this.run(...errands);
      else this.runLater(Math.min(LOOK_DELAY, late - soon), late - soon, isWanted, ...errands);
    });
  }

  /** The next login may be somebody else's, and fetches its own. */
  end(): void {
    this.isOver = true;
    this.stopTimer?.();
    this.stopWaiting?.();
  }

  private async attempt(errand: Errand<Client>, retriesLeft: number): Promise<void> {
    if (this.isOver) return;
    this.missed.delete(errand);
    if (!(await errand(this.client))) this.missed.set(errand, retriesLeft);
  }

  private retryLater(): void {
    if (this.isOver || !this.isBehind || !this.client.connected || this.stopTimer) return;
    this.stopTimer = netEnvironment().clock.after(RETRY_DELAY, async () => {
      this.stopTimer = null;
      for (const [errand, retriesLeft] of this.due) await this.attempt(errand, retriesLeft - 1);
      this.retryLater();
    });
  }
}
