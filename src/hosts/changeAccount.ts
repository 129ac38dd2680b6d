import { startAnew } from '../core/leavingPage';
import { timers } from '../engine';
import { commClient } from '../net/CommClient';
import { logicClient } from '../net/LogicClient';
import { roomClient } from '../net/RoomClient';

const RESTART_AFTER_MS = 2000;

/** Called when the player has changed accounts in the app around the game: it must not go on as the former one. */
export function changeAccount(): void {
  for (const client of [logicClient, commClient, roomClient]) void client.stop(true);
  timers.after(RESTART_AFTER_MS, startAnew);
}
