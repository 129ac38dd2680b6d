import { netEnvironment } from './environment';

/** Asks the server for something; yields whether it came. */
export type Errand<Client> = (client: Client) => Promise<boolean>;

const RETRY_DELAY = 5000;
/** On a line that stays up. A server that fails so often means it. */
const MAX_RETRIES = 3;

/** What one login has to fetch. Whatever fails is remembered, and asked for again until it is here. */
export class Errands<Client extends { connected: boolean }> {
  private readonly missed = new Set<Errand<Client>>();
  private retriesLeft = MAX_RETRIES;
  private stopTimer: (() => void) | null = null;
  private stopWaiting: (() => void) | null = null;
  private isOver = false;

  constructor(private readonly client: Client) {}

  /** Whether something has yet to come. */
  get isBehind(): boolean {
    return this.missed.size > 0;
  }

  /** One after another. Ends when each has been tried once. */
  async run(...errands: Errand<Client>[]): Promise<void> {
    for (const errand of errands) {
      if (this.isOver) return;
      this.missed.delete(errand);
      if (!(await errand(this.client))) this.missed.add(errand);
    }
    this.retryLater();
  }

  /** The line is back. `others` are due then too, each but once. */
  catchUp(...others: Errand<Client>[]): Promise<void> {
    this.retriesLeft = MAX_RETRIES;
    return this.run(...new Set([...others, ...this.missed]));
  }

  /** The same some milliseconds on; the latest call counts. */
  runLater(ms: number, ...errands: Errand<Client>[]): void {
    this.stopWaiting?.();
    this.stopWaiting = netEnvironment().clock.after(ms, () => this.run(...errands));
  }

  /** The next login may be somebody else's, and fetches its own. */
  end(): void {
    this.isOver = true;
    this.stopTimer?.();
    this.stopWaiting?.();
  }

  private retryLater(): void {
    if (!this.missed.size || !this.client.connected || !this.retriesLeft || this.stopTimer) return;
    this.retriesLeft -= 1;
    this.stopTimer = netEnvironment().clock.after(RETRY_DELAY, () => {
      this.stopTimer = null;
      void this.run(...this.missed);
    });
  }
}
