import { platform } from '../engine';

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
