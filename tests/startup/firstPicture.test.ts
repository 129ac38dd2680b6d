/*
 * Samples the heights of the moving nodes under Canvas/infoNode before each draw during startup,
 * then checks that the picture is gone.
 */
import { expect, test } from 'vitest';
import { Motion } from '../../src/components/kit/Motion';
import { find, game } from '../../src/engine';
import { startPage } from '../net/wholeGame';

test('the first picture moves until the welcome screen has come, and goes with it', async () => {
  const heights = new Set<number>();
  const look = () => {
    // As long as there is no infoNode, the list is empty.
    for (const { node } of find('Canvas/infoNode')?.findComponents(Motion) ?? []) heights.add(node.y);
  };
  game.on('before-draw', look);
  await startPage();
  game.off('before-draw', look);
  // A picture that stands still would leave a single height.
  expect(heights.size).toBeGreaterThan(2);
  expect(find('Canvas/infoNode')).toBeNull();
});
