import { assets, timers } from '../../../engine';
import { netEnvironment } from '../../../net/environment';

const PAUSE_MS = 1000;

/**
 * How long a lost line may hold up one battle: whatever waits for the line takes its share. Only repeats count, not the
 * first attempt as in `persistently`: on a slow line, that alone may take half a minute.
 */
export class Patience {
  /** In milliseconds. */
  private left = 30_000;

  constructor(private readonly hasLeft = () => false) {}

  /** Tries until `isDone` accepts the result, the player has left, or the patience has run out. */
  async insist<T>(attempt: () => Promise<T>, isDone: (result: T) => boolean): Promise<T> {
    const { clock } = netEnvironment();
    let result = await attempt();
    while (!isDone(result) && this.left > 0) {
      const start = clock.now();
      await timers.delay(PAUSE_MS);
      if (this.hasLeft()) break;
      result = await attempt();
      this.left -= clock.now() - start;
    }
    return result;
  }

  /** Loads again as long as the line loses files. What has come already takes no time. */
  async load<T>(load: () => Promise<T>): Promise<T> {
    let lost = 0;
    const attempt = async () => {
      lost = assets.lostCount;
      const loading = load();
      await Promise.allSettled([loading]);
      return { loading };
    };
    return (await this.insist(attempt, () => assets.lostCount === lost)).loading;
  }
}
