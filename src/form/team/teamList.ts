/** The teams that can be joined, as their server lists them. */
import { newestRequest } from '../../components/base';
import { type Component, timers } from '../../engine';
import { teamClient } from '../../net/TeamClient';
import { fetchFor } from '../tips/fetchFor';

const RETRY_MS = 3000;

/**
 * Has the teams in their cache. After a loss the line to that server comes back only when somebody needs it, so it is
 * tried until it does. False without them, or when the screen is gone or has asked anew.
 */
export async function fetchTeams(screen: Component): Promise<boolean> {
  const isNewest = newestRequest(screen, 'team line');
  while (!(await teamClient.connServer())) {
    await timers.delay(RETRY_MS);
    if (!isNewest()) return false;
  }
  return isNewest() && (await fetchFor(screen, () => teamClient.ApiGetTeamDataList(), 'teams')) !== undefined;
}
