/** What the page starts with. */
import { game } from '../engine';
import { startLine } from '../engine/render/startLine';
import { Main } from './Main';
import { openGame } from './openGame';

async function start(): Promise<void> {
  // Browsers that have this one have all the others, too.
  if (!Array.prototype.toSorted) await import('./olderBrowsers');
  // The first scene asks for the prefab: it is on its way while the engine opens.
  await Promise.all([openGame(), import('./MainScene.prefab')]);
  game.addScene('first', (canvas) => canvas.addComponent(Main));
  game.runScene('first');
}

start().catch(startLine.fail);
