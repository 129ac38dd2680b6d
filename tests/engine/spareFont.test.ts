/*
 * Counts how often the parts of the spare font are fetched within two minutes of fake time, first
 * on a dead line and then with answers that are no font. Importing the module sets it to work, so
 * the browser globals are stubbed beforehand and the module cache is emptied for each case.
 */
import { afterEach, expect, test, vi } from 'vitest';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test.each<[what: string, answer: () => Promise<Response>, times: number]>([
  ['the line has lost is asked for every few seconds', () => Promise.reject(new TypeError('Failed to fetch')), 22],
  ["can't be read is asked for less and less", async () => new Response('no font'), 6],
])('a part of the spare font that %s', async (_, answer, times) => {
  vi.resetModules();
  vi.useFakeTimers();
  vi.stubGlobal('document', { body: { innerText: '灶' } });
  vi.stubGlobal('addEventListener', () => {});
  for (const name of ['HTMLInputElement', 'HTMLTextAreaElement']) vi.stubGlobal(name, class {});
  // This FontFace rejects whatever it is given, so no answer can end the attempts.
  vi.stubGlobal(
    'FontFace',
    class {
      load = () => Promise.reject(new Error('The browser does not know this font.'));
    },
  );
  const fetched = vi.fn((_url: string, _init: RequestInit) => answer());
  vi.stubGlobal('fetch', fetched);
  await import('../../src/engine/render/spareFont');
  await vi.advanceTimersByTimeAsync(120_000);
  // Each time, two more attempts follow at once.
  expect(fetched.mock.calls.length / 3).toBe(times);
});
