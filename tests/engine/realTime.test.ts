/*
 * Runs the engine on the machine's clock and checks that a node's delay and a timer both fire.
 */
import { expect, it } from 'vitest';
import { game, Node, timers } from '../../src/engine';
import { play, run } from '../../src/engine/headless';

it('follows the clock of the machine when asked to', async () => {
  run({ realTime: true });
  const node = new Node('clock');
  game.root.addChild(node);
  const log: string[] = [];
  node.after(0.1, () => log.push('frame time'));
  timers.after(20, () => log.push('timer'));
  await play(0.1);
  // Sorted and polled, since either may come first, or only after `play` has returned.
  await expect.poll(() => log.toSorted()).toEqual(['frame time', 'timer']);
});
