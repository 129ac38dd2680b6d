/** What the page starts with. */
import { game } from '../engine';
import { Main } from './Main';
import { openGame } from './openGame';

await openGame();
game.addScene('first', (canvas) => canvas.addComponent(Main));
game.runScene('first');
