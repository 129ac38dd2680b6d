import { game, platform } from '../engine';
import { formMgr } from './formMgr';

/** Tells whether anything would be lost with the page. */
type Check = () => boolean;

const checks = new Set<Check>();

/**
 * The browser asks the player before he leaves or reloads the page, for as long as one of the checks says yes. Gives what
 * ends this one.
 */
export function askBeforeLeavingPage(hasWork: Check): () => void {
  checks.add(hasWork);
  platform.page?.expose('onbeforeunload', () => [...checks].some((check) => check()) || null);
  return () => checks.delete(hasWork);
}

/** Loads the page anew when the session is over, and nobody could stay: with the screens, their questions are gone. */
export function startAnew(): void {
  formMgr.destroyAllForm();
  game.restart();
}
