import { expect, test, vi } from 'vitest';
import { ahead, assets } from '../../src/engine';
import { device } from '../../src/engine/headless';
import { followUntil } from '../form/guide/fixture';
import { pressStart, startPage } from '../net/wholeGame';
import { openLoggedOut } from '../play/openAs';

const isScript = (wish: RegExp) => wish.source.startsWith('assets');

test('behind the login, all that a newcomer needs up to his first battle is read ahead, apart from sounds', async () => {
  const read = vi.spyOn(ahead, 'read');
  const me = await startPage(() => openLoggedOut('fresh'));
  const early = [...device().ahead];
  const reads = (['readText', 'readBytes', 'readPicture'] as const).map((name) => vi.spyOn(device(), name));
  await pressStart(me);
  await followUntil(me, 'fight');
  const needed = reads.flatMap(({ mock }) => mock.calls.map(([url]) => url));
  expect(needed.length).toBeGreaterThan(20);
  expect(needed.filter((url) => !early.includes(url))).toEqual([]);

  const wishes = read.mock.calls.flatMap(([list]) => list);
  const files = assets.addresses;
  expect(wishes.filter((wish) => !isScript(wish) && !files.some((file) => wish.test(file)))).toEqual([]);
});
