/** What becomes of cards that are being raised. The server tells it by messages, which may come later than its reply. */
import { ObjectUtil } from '../../core/objectUtil';
import { GAME_CODE } from '../../define';
import type { Reply } from '../../dialog/request';
import { timers } from '../../engine';
import type { CallResult } from '../../net/rpc/frames';
import { succeeded } from '../../net/success';
import type { CardEntry } from '../base/cardChoices';
import { heldCard } from './cells';

/** If nothing is told in this time, the cards have stayed as they were. */
const TOLD_WITHIN_MS = 5000;
const LOOK_EVERY_MS = 16;

/**
 * Waits with a good reply until the cards have changed, so that nobody goes on with cards that are used up. `leavesCards`
 * tells by the reply that they don't change.
 */
export async function untilTold<R extends Reply>(
  call: Promise<CallResult<R>>,
  cards: readonly CardEntry[],
  leavesCards: (res: R) => boolean = () => false,
): Promise<CallResult<R>> {
  const now = () => cards.map(({ uniqueId }) => heldCard(uniqueId));
  const before = now();
  const reply = await call;
  if (!succeeded(reply) || leavesCards(reply.res)) return reply;
  for (let waited = 0; waited < TOLD_WITHIN_MS && ObjectUtil.isEqual(now(), before); waited += LOOK_EVERY_MS)
    await timers.delay(LOOK_EVERY_MS);
  return reply;
}

/** Whether a try has worked. A reply need not say so: then the card itself tells. It may have a new id by now. */
export function hasWon(status: number | undefined, before: CardEntry): boolean {
  if (status !== undefined) return status === GAME_CODE.SUCCESS;
  const card = heldCard(before.uniqueId);
  return !card || card.level > before.level || card.cardId !== before.cardId;
}
