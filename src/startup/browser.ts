/** What the page starts with. */
import { game } from '../engine';
import { startLine } from '../engine/render/startLine';
import { Main } from './Main';
import { openGame } from './openGame';

async function start(): Promise<void> {
  // Browsers that have this one have all the others, too.
  if (!Array.prototype.toSorted) await import('./olderBrowsers');
  // The first scene asks for the prefab. It comes while the engine opens, which keeps the page too busy to ask for it.
  await Promise.all([import('./MainScene.prefab'), openGame()]);
  game.addScene('first', (canvas) => canvas.addComponent(Main));
  game.runScene('first');
}

start().catch(startLine.fail);
