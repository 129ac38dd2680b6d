import { expect, test } from 'vitest';
import { find, game, Label } from '../../src/engine';
import { startPage } from '../net/wholeGame';

test('the first picture tells how far the game is, and goes with it', async () => {
  const seen = new Set<string>();
  const look = () => seen.add(find('Canvas/infoNode/progressLabel')?.getComponent(Label)?.text ?? '');
  game.on('before-draw', look);
  await startPage();
  game.off('before-draw', look);
  expect([...seen].filter(Boolean).at(-1)).toMatch(/^正在备菜 \d+%$/);
  expect(find('Canvas/infoNode')).toBeNull();
});
