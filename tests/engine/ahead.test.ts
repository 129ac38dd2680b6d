/*
 * Checks the order and the pace at which files are fetched in advance. Wishes are given as
 * patterns that are matched against the names in the manifest, and the device's own log of fetched
 * addresses shows what was read and when. The log is shared by the tests, so it is emptied before
 * each.
 */
import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { ahead, assets } from '../../src/engine';
import { device, play, run } from '../../src/engine/headless';

const names = ['a1', 'a2', 'b1', 'c1', 'page'];
const files = Object.fromEntries(names.map((name) => [name, { kind: 'json', url: `${name}.json` }]));

beforeAll(async () => {
  run({ files: { '/content/manifest.json': JSON.stringify({ files }) } });
  await assets.init('/content/');
});
afterEach(() => vi.restoreAllMocks());

beforeEach(() => void device().ahead.splice(0));

const read = () => device().ahead.map((url) => url.slice('/content/'.length, -'.json'.length));

it('reads one file after another, the latest wishes first, and rests while the player waits for something', async () => {
  const isWaiting = vi.spyOn(ahead, 'isWaiting').mockReturnValue(true);
  const arrivals: ((hasCome: boolean) => void)[] = [];
  // Bound before the spy is set, because the mock calls the real method to keep the log and would
  // otherwise call itself.
  const readAhead = device().readAhead.bind(device());
  vi.spyOn(device(), 'readAhead').mockImplementation((url) => {
    void readAhead(url);
    // The file counts as arrived only when the test resolves this promise, so at most one read is
    // open at a time.
    return new Promise((arrive) => arrivals.push(arrive));
  });
  void ahead.read([/b1/, /a\d/]);
  void ahead.read([/c1/, /a2/, /nothing/]);
  await play(1);
  expect(read()).toEqual([]);

  isWaiting.mockReturnValue(false);
  await play(1);
  expect(read()).toEqual(['c1']);
  expect(assets.isLoading).toBe(false);
  isWaiting.mockReturnValue(true);
  arrivals.pop()!(true);
  await play(1);
  expect(read()).toEqual(['c1']);

  isWaiting.mockReturnValue(false);
  for (let i = 0; i < names.length; i++) {
    await play(1);
    arrivals.pop()?.(true);
  }
  // The later call goes first with c1 and a2, then the earlier one with b1 and a1; a2 fits both
  // calls and is read once.
  expect(read()).toEqual(['c1', 'a2', 'b1', 'a1']);
});

it('does not ask a dead line for the whole list at once', async () => {
  const readAhead = vi.spyOn(device(), 'readAhead').mockResolvedValue(false);
  void ahead.read([/a\d/, /b1/]);
  await play(1);
  expect(readAhead).toHaveBeenCalledTimes(1);
  readAhead.mockRestore();
  await play(10);
  // a1 was the failed attempt under the mock, so it is missing from the log; the reading goes on
  // with the next files and does not repeat it.
  expect(read()).toEqual(['a2', 'b1']);
});
