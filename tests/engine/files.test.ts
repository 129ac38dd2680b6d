import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { readFile } from '../../src/engine/render/files';

const good = () => new Response('all of it');
const cut = () =>
  new Response(
    new ReadableStream({
      start: (body) => {
        body.enqueue(new TextEncoder().encode('all'));
        body.error(new TypeError('network error'));
      },
    }),
  );
const offline = () => Promise.reject(new TypeError('Failed to fetch'));
const status = (code: number) => () => new Response('', { status: code });

beforeEach(() => void vi.useFakeTimers());
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

test.each<[what: string, answers: (() => Response | Promise<Response>)[], text: string, tries: number]>([
  ['a good answer', [good], 'all of it', 1],
  ['no network for a moment', [offline, good], 'all of it', 2],
  ['a cut body', [cut, good], 'all of it', 2],
  ['a server that is being started', [status(503), status(502), good], 'all of it', 3],
  ['no network at all', [offline], 'TypeError: Failed to fetch', 3],
  ['a broken server', [status(500)], 'Error: /a: 500', 3],
  ['a file that is gone', [status(404)], 'Error: /a: 404', 1],
])('%s', async (_what, answers, text, tries) => {
  const fetched = vi.fn((_url: string, _init?: RequestInit) =>
    answers[Math.min(fetched.mock.calls.length, answers.length) - 1]!(),
  );
  vi.stubGlobal('fetch', fetched);
  const reading = readFile('/a', (answer) => answer.text(), 'no-cache').catch(String);
  await vi.runAllTimersAsync();
  expect(await reading).toBe(text);
  // The browser may have cached a broken answer.
  expect(fetched.mock.calls.map(([, init]) => init?.cache)).toEqual(['no-cache', 'reload', 'reload'].slice(0, tries));
});
