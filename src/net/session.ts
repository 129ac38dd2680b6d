import { logicClient } from './LogicClient';

/**
 * For what takes long after a login: returns a function that tells whether that login is over, since the player was
 * logged out, and perhaps has come back by a new one. A line that is lost for a while ends nothing.
 */
export function watchSession(): () => boolean {
  const { wsClient } = logicClient;
  return () => logicClient.isGivenUp || logicClient.wsClient !== wsClient;
}
