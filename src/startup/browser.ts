/** What the page starts with. */
import { game } from '../engine';
import { Main } from './Main';
import { openGame } from './openGame';

// On its way while the engine opens; the first scene asks for it.
import('./MainScene.prefab');
await openGame();
game.addScene('first', (canvas) => canvas.addComponent(Main));
game.runScene('first');
