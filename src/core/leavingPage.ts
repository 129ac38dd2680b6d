import { game, input, platform } from '../engine';
import { formMgr } from './formMgr';

/** Tells whether anything would be lost with the page. */
type Check = () => boolean;

const checks = new Set<Check>();

/** Stays on the page for good, so it stands apart from the checks: a function made beside one would keep it alive. */
const isAnyWorkOpen = (): true | null => [...checks].some((check) => check()) || null;

/**
 * The browser asks the player before he leaves or reloads the page, as long as one of the checks says yes. Returns a
 * function that removes this check.
 */
export function askBeforeLeavingPage(hasWork: Check): () => void {
  checks.add(hasWork);
  platform.page?.expose('onbeforeunload', isAnyWorkOpen);
  return () => checks.delete(hasWork);
}

/** The paths of open screens on which the player would lose what he has typed. */
export function screensWithWork(): string[] {
  // Ends the typing in a text field: only then does the screen get the text.
  input.editing = null;
  return [...formMgr.allForms].filter(([, form]) => form.node.active && form.hasWork).map(([path]) => path);
}

export const hasOpenWork = (): boolean => screensWithWork().length > 0;

/**
 * Loads the page anew when the session is over and nobody could go on playing. Screens are closed first, so that none
 * of them asks the player whether he wants to leave. Only a player with unsaved work is asked, and may stay to copy it.
 */
export function startAnew(): void {
  if (hasOpenWork()) askBeforeLeavingPage(hasOpenWork);
  else formMgr.destroyAllForm();
  game.restart();
}
