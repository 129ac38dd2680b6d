/** The entry point of the page: starts the engine and the first scene. */
import { game } from '../engine';
import { startLine } from '../engine/render/startLine';
import { Main } from './Main';
import { openGame } from './openGame';

async function start(): Promise<void> {
  // Browsers with this function also have all others that `olderBrowsers` adds.
  if (!Array.prototype.toSorted) await import('./olderBrowsers');
  // The first scene needs this prefab, and tells if it doesn't come. Its download runs while the engine starts.
  import('./MainScene.prefab').catch(() => {});
  await openGame();
  game.addScene('first', (canvas) => canvas.addComponent(Main));
  game.runScene('first');
}

start().catch(startLine.fail);
