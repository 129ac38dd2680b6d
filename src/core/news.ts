/** Who walks and talks in the town, and each move of a battle, are told by events alone: these never stop. */
const BUSTLE = /^(room|comm|team\/synchro)\//;

/** Counts what the servers tell of the player, replies as well as messages, so that screens know when to look again. */
class News {
  count = 0;
  /** How often the player's things were fetched for a new day. */
  days = 0;

  note(route: string): void {
    if (!BUSTLE.test(route)) this.count += 1;
  }
}

export const news = new News();
