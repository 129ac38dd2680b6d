/** What follows from a payment is told by messages, which may come one by one, and later than the reply. */
import { timers } from '../engine';
import { passLateReply } from '../net/rpc/client';
import type { CallResult } from '../net/rpc/frames';
import { watchSession } from '../net/session';
import { succeeded } from '../net/success';
import type { Reply } from './request';

/** What is not told in this time has stayed as it was. */
const TOLD_WITHIN_MS = 5000;
const LOOK_EVERY_MS = 16;

/**
 * Remembers some values. The function that it returns tells whether all of them have changed by now. A record in a cache
 * of the player's data has changed as soon as the server has sent it again.
 */
export function changeOf(...reads: (() => unknown)[]): () => boolean {
  const before = reads.map((read) => read());
  return () => reads.every((read, i) => read() !== before[i]);
}

/**
 * Waits with a good reply, also with a late one, until the player has been told what he has paid for. Otherwise his next
 * tap might use what is used up, pay a price that he has not seen yet, or replace what he has not seen yet. Who is logged
 * out meanwhile waits no longer: at the login he must not read what he has done before.
 *
 *     untilTold(logicClient.ApiCardLevelUp(cardId), changeOf(() => cardServerData.getCardLevelDataById(cardId)));
 */
export async function untilTold<R extends Reply>(
  call: Promise<CallResult<R>>,
  isTold: (res: R) => boolean,
): Promise<CallResult<R>> {
  const isOver = watchSession();
  const wait = async (reply: CallResult<R>) => {
    const isOpen = () => succeeded(reply) && !isTold(reply.res) && !isOver();
    for (let waited = 0; waited < TOLD_WITHIN_MS && isOpen(); waited += LOOK_EVERY_MS)
      await timers.delay(LOOK_EVERY_MS);
    return reply;
  };
  const reply = await call;
  if (!reply.isSucc) passLateReply(reply.err, wait);
  return wait(reply);
}
