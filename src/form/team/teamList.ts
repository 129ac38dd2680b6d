/** The teams that can be joined, as their server lists them. */
import { newestRequest } from '../../components/base';
import { type Component, timers } from '../../engine';
import { logicClient } from '../../net/LogicClient';
import { reconnectDelay } from '../../net/ServerClient';
import { teamClient } from '../../net/TeamClient';
import { fetchFor } from '../tips/fetchFor';

const LOOK_MS = 1000;

/**
 * Has the teams in their cache. After a loss the line to that server comes back only when somebody needs it, so it is
 * tried until it does: during a maintenance only once the player's own line is back. False without them, or when the
 * screen is gone or has asked anew.
 */
export async function fetchTeams(screen: Component): Promise<boolean> {
  const isNewest = newestRequest(screen, 'team line');
  while (!(await teamClient.connServer())) {
    if (logicClient.connected) await timers.delay(reconnectDelay());
    while (isNewest() && !logicClient.connected) await timers.delay(LOOK_MS);
    if (!isNewest()) return false;
  }
  return isNewest() && (await fetchFor(screen, () => teamClient.ApiGetTeamDataList(), 'teams')) !== undefined;
}
