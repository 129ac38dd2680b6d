import { startAnew } from '../core/leavingPage';
import { accountServerData } from '../data/accountServerData';
import { timers } from '../engine';
import { commClient } from '../net/CommClient';
import { logicClient } from '../net/LogicClient';
import { roomClient } from '../net/RoomClient';
import type { LoginDesk } from './Host';

const RESTART_AFTER_MS = 2000;

/** Called when the player has changed accounts in the app around the game: it must not go on as the former one. */
export function changeAccount(): void {
  for (const client of [logicClient, commClient, roomClient]) void client.stop(true);
  timers.after(RESTART_AFTER_MS, startAnew);
}

/**
 * Whether a login of the app comes when the player is in the game already. If it is another account's, the game starts
 * anew; the app may also repeat the login with which he plays.
 */
export function comesTooLate(accountId: string, desk: LoginDesk | null): boolean {
  if (!desk?.isPassed) return false;
  if (accountId && accountId !== accountServerData.getAccountId()) changeAccount();
  return true;
}
