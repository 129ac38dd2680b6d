/*
 * Sends pairs of taps with exact times to a button and counts how many of them isDoubleTap lets
 * through as payments. Only the pause between the taps decides: long presses do not make two quick
 * taps count twice.
 */
import { beforeAll, expect, it } from 'vitest';
import { isDoubleTap } from '../../src/components/base';
import { Button, game, input, Node } from '../../src/engine';
import { device, run, tap } from '../../src/engine/headless';

beforeAll(() => void run());

it.each([
  { first: 80, pause: 100, second: 80, pays: 1 },
  { first: 600, pause: 100, second: 80, pays: 1 },
  { first: 80, pause: 100, second: 600, pays: 1 },
  { first: 80, pause: 600, second: 80, pays: 2 },
  // Somebody who taps twice per second, again and again, means each tap.
  { first: 80, pause: 420, second: 80, pays: 2 },
])('taps of $first and $second ms with $pause ms between them pay $pays times', ({ first, pause, second, pays }) => {
  const node = new Node('pay');
  node.setSize(100, 100);
  node.addComponent(Button);
  game.root.addChild(node);
  let paid = 0;
  node.on('click', () => isDoubleTap(node) || paid++);
  // The finger comes from elsewhere.
  tap({ x: 800, y: 700 });
  // Starting a second after the last touch keeps that one from counting as the first of a pair. In
  // the first case the events come at 0, 80, 180 and 260 ms.
  let time = input.touchTime + 1000;
  for (const [kind, wait] of [
    ['start', 0],
    ['end', first],
    ['start', pause],
    ['end', second],
  ] as const) {
    time += wait;
    device().input.pointer({ kind, id: 1, ...node.seenMiddle, time });
  }
  expect(paid).toBe(pays);
  node.destroy();
});
