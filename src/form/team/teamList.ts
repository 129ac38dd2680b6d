/** Fetches the list of teams that the player can join. */
import { newestRequest } from '../../components/base';
import { fetchFor } from '../../dialog/fetchFor';
import { type Component, timers } from '../../engine';
import { reconnectDelay } from '../../net/BaseClient';
import { mainLine } from '../../net/mainLine';
import { teamClient } from '../../net/TeamClient';

const TRY_EVERY_MS = 1000;

/**
 * Fetches the teams into the cache of `battleServerData`. First connects to the team server, and tries again until that
 * works. Before, waits until it is sure of the logic server: the player may play on another device now, which would lose
 * its team. Returns false if there is no list, or if the screen has closed or has called `fetchTeams` again.
 */
export async function fetchTeams(screen: Component): Promise<boolean> {
  const isNewest = newestRequest(screen, 'team line');
  for (;;) {
    while (isNewest() && mainLine.isLost) await timers.delay(TRY_EVERY_MS);
    if (!isNewest()) return false;
    if (await teamClient.connServer()) break;
    if (!mainLine.isLost) await timers.delay(reconnectDelay());
  }
  // The line may break while the screen opens, and the client never reconnects by itself.
  const fetch = async () => ((await teamClient.connServer()) ? teamClient.ApiGetTeamDataList() : undefined);
  return isNewest() && (await fetchFor(screen, fetch, 'teams')) !== undefined;
}
