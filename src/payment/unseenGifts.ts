/**
 * Gifts that arrive without a tap are shown as soon as the player is in the town. Until then the device keeps them: the
 * page may end in a battle, or while he pays in another app.
 */
import type { ItemRecord } from '../data/items';
import { onDevice } from '../data/onDevice';
import { showAwards } from '../dialog/claim';
import { untilInTown } from '../dialog/inTown';

const unseenGifts = onDevice<readonly ItemRecord[]>('unseenGifts');

const unseen = () => unseenGifts.get() ?? [];

/** Shows these gifts, and others that the player has not seen yet. */
export async function showInTown(gifts: readonly ItemRecord[] = []): Promise<void> {
  if (gifts.length) unseenGifts.set([...unseen(), ...gifts]);
  if (!unseen().length) return;
  // Gifts that arrive meanwhile are shown together.
  await untilInTown();
  const waiting = unseen();
  if (!waiting.length) return;
  unseenGifts.set();
  showAwards(waiting);
}
