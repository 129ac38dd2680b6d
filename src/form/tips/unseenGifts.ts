/**
 * Gifts that arrive without a tap are shown as soon as the player is in the town. Until then the device keeps them: the
 * page may end in a battle, or while he pays in another app.
 */
import { formMgr } from '../../core/formMgr';
import { local } from '../../core/local';
import { roleServerData } from '../../data/roleServerData';
import { FormPath } from '../../define/client';
import { timers } from '../../engine';
import type { ItemRecord } from '../base/items';
import { showAwards } from './claim';
import { isBusy } from './messageBox';

const STORED_AS = 'unseenGifts';
/** Gifts that arrive within this time are shown together. */
const SHOWN_AFTER_MS = 500;

/** By player, since several may share the device. */
const stored = () => local.getGlobalData<Record<number, readonly ItemRecord[]>>(STORED_AS) ?? {};
const unseen = () => stored()[roleServerData.getCurrentUin()] ?? [];
const keepUnseen = (gifts?: readonly ItemRecord[]) =>
  local.setGlobalData(STORED_AS, { ...stored(), [roleServerData.getCurrentUin()]: gifts });

/** Shows these gifts, and others that the player has not seen yet. */
export async function showInTown(gifts: readonly ItemRecord[] = []): Promise<void> {
  if (gifts.length) keepUnseen([...unseen(), ...gifts]);
  if (!unseen().length) return;
  do await timers.delay(SHOWN_AFTER_MS);
  while (isBusy() || formMgr.checkFormIsShowing(FormPath.WELCOME_FORM));
  const waiting = unseen();
  if (!waiting.length) return;
  keepUnseen();
  showAwards(waiting);
}
