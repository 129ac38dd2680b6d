/**
 * Gifts that arrive without a tap are shown as soon as the player is in the town. Until then the device keeps them: the
 * page may end in a battle, or while he pays in another app.
 */
import { formMgr } from '../core/formMgr';
import type { ItemRecord } from '../data/items';
import { onDevice } from '../data/onDevice';
import { FormPath } from '../define/client';
import { showAwards } from '../dialog/claim';
import { isBusy } from '../dialog/messageBox';
import { timers } from '../engine';

const unseenGifts = onDevice<readonly ItemRecord[]>('unseenGifts');
/** Gifts that arrive within this time are shown together. */
const SHOWN_AFTER_MS = 500;

const unseen = () => unseenGifts.get() ?? [];

/** Shows these gifts, and others that the player has not seen yet. */
export async function showInTown(gifts: readonly ItemRecord[] = []): Promise<void> {
  if (gifts.length) unseenGifts.set([...unseen(), ...gifts]);
  if (!unseen().length) return;
  do await timers.delay(SHOWN_AFTER_MS);
  while (isBusy() || formMgr.checkFormIsShowing(FormPath.WELCOME_FORM));
  const waiting = unseen();
  if (!waiting.length) return;
  unseenGifts.set();
  showAwards(waiting);
}
