/*
 * Tests the file helpers of the tools on a real folder, made anew for each test and removed
 * afterwards. Only renaming goes through a mock, so that a test can have it refused for a while or
 * for good.
 */
import * as fs from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { ContentStore } from '../../tools/content/store';
import { filesIn, replaceFile } from '../../tools/files.mjs';

// The rest of the module stays real, and so does renaming until a test gives the mock another
// behaviour.
vi.mock('node:fs', async (load) => {
  const real = await load<typeof fs>();
  return { ...real, renameSync: vi.fn(real.renameSync) };
});

let folder: string;

beforeEach(() => {
  folder = fs.mkdtempSync(join(tmpdir(), 'files-'));
});
afterEach(() => fs.rmSync(folder, { recursive: true }));

it('keeps what the latest build has asked for, and removes the rest', async () => {
  const build = async (...names: string[]) => {
    const store = new ContentStore(folder);
    for (const name of names) await store.file(name, () => name);
    await store.finish();
    return store.made;
  };
  await build('pages/food/old.webp', 'pages/food/kept.webp');
  // Only `new.json` is made: `kept.webp` is still there from the first build. `old.webp` was not
  // asked for again and must go.
  expect(await build('pages/food/kept.webp', 'new.json')).toBe(1);
  expect(filesIn(folder).sort()).toEqual([
    'manifest.json',
    'new.json',
    'pages/food/kept.webp',
    expect.stringMatching(/^texts-/),
  ]);
});

it('replaces a file that another program reads for a moment, and tells when it cannot', () => {
  const file = join(folder, 'accounts.json');
  const refuse = () => {
    throw Object.assign(new Error('operation not permitted'), { code: 'EPERM' });
  };
  // Two refusals, then the real renaming again: the third attempt succeeds.
  vi.mocked(fs.renameSync).mockImplementationOnce(refuse).mockImplementationOnce(refuse);
  replaceFile(file, 'first');
  expect(fs.readFileSync(file, 'utf8')).toBe('first');
  // Now each attempt is refused. The error must reach the caller, and the former content must stay
  // whole.
  vi.mocked(fs.renameSync).mockImplementation(refuse);
  expect(() => replaceFile(file, 'second')).toThrow('not permitted');
  expect(fs.readFileSync(file, 'utf8')).toBe('first');
});
