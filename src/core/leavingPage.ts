import { game, input, platform } from '../engine';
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

/** The screens on which the player would lose what he has typed. */
export function screensWithWork(): string[] {
  // What he is still typing enters the draft only when that ends.
  input.editing = null;
  return [...formMgr.allForms].filter(([, form]) => form.node.active && form.hasWork).map(([path]) => path);
}

export const hasOpenWork = (): boolean => screensWithWork().length > 0;

/**
 * Loads the page anew when the session is over. Nobody could go on: with the screens, their questions are gone. Only who
 * has unsaved work is asked, and may stay to copy it.
 */
export function startAnew(): void {
  if (hasOpenWork()) askBeforeLeavingPage(hasOpenWork);
  else formMgr.destroyAllForm();
  game.restart();
}
