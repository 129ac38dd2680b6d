import { formMgr } from '../core/formMgr';
import { FormPath } from '../define/client';
import { timers } from '../engine';
import { isBusy } from './messageBox';

const LOOK_EVERY_MS = 500;

/**
 * Resolves when the player is in the town, and half a second later at least. For pop-ups that no tap has led to: they
 * would lie over a battle, or over a screen that loads.
 */
export async function untilInTown(): Promise<void> {
  do await timers.delay(LOOK_EVERY_MS);
  while (isBusy() || formMgr.checkFormIsShowing(FormPath.WELCOME_FORM));
}
