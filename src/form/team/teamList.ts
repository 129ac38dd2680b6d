/** Fetches the list of teams that the player can join. */
import { newestRequest } from '../../components/base';
import { battleServerData } from '../../data/battleServerData';
import { fetchFor } from '../../dialog/fetchFor';
import { type Component, timers } from '../../engine';
import { reconnectDelay } from '../../net/BaseClient';
import { mainLine } from '../../net/lostLine';
import { teamClient } from '../../net/TeamClient';

const TRY_EVERY_MS = 1000;
const LOOK_EVERY_MS = 10_000;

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
  const isListed = isNewest() && (await fetchFor(screen, fetch, 'teams')) !== undefined;
  if (isListed) void lookAgain(screen, isNewest);
  return isListed;
}

/** Some servers tell of a team only its members. Who still looks for one asks again, as long as he sees the screen. */
async function lookAgain(screen: Component, isNewest: () => boolean): Promise<void> {
  await timers.delay(LOOK_EVERY_MS);
  if (!isNewest()) return;
  const isLooking = screen.enabledInHierarchy && teamClient.connected && !battleServerData.getTeamData();
  if (isLooking) await teamClient.ApiGetTeamDataList();
  void lookAgain(screen, isNewest);
}
