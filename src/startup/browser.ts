/** The entry point of the page: starts the engine and the first scene. */
import { game } from '../engine';
import { startLine } from '../engine/render/startLine';
import { Main } from './Main';
import { openGame } from './openGame';

async function start(): Promise<void> {
  // Browsers with this function also have all others that `olderBrowsers` adds.
  if (!Array.prototype.toSorted) await import('./olderBrowsers');
  // The first scene needs this prefab. Its download starts now, so that it runs while the engine keeps the page busy.
  await Promise.all([import('./MainScene.prefab'), openGame()]);
  game.addScene('first', (canvas) => canvas.addComponent(Main));
  game.runScene('first');
}

start().catch(startLine.fail);
