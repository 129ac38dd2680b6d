/**
 * Messages that come all the time: who walks and talks in the town, and each move of a battle. They are no news, or all
 * open screens would draw in every frame.
 */
const BUSTLE = /^(room|comm|team\/synchro)\//;

/** Counts the servers' replies and messages about the player. Open screens draw again when the count has changed. */
class News {
  count = 0;
  /** How often the player's data was fetched again because a new day had begun. */
  days = 0;

  note(route: string): void {
    if (!BUSTLE.test(route)) this.count += 1;
  }
}

export const news = new News();
