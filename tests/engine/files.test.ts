import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { readAhead, readFile } from '../../src/engine/render/files';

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

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('navigator', {});
});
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

describe('a file that is read ahead', () => {
  const gone = status(404);
  const text = (answer: Response) => answer.text();

  test.each<[what: string, answers: (() => Response | Promise<Response>)[], result: string, tries: number]>([
    ['is not fetched again', [good], 'all of it', 1],
    ['is fetched anew if it came cut', [cut, good], 'all of it', 2],
    ['is fetched anew after a failure of the line', [offline, good], 'all of it', 2],
    ['is only missed by whoever needs it', [gone, gone], 'Error: is only missed by whoever needs it: 404', 2],
  ])('%s', async (what, answers, result, tries) => {
    const fetched = vi.fn(async () => answers[fetched.mock.calls.length - 1]!());
    vi.stubGlobal('fetch', fetched);
    expect(await readAhead(what)).toBe(answers[0] === good);
    expect(await readFile(what, text).catch(String)).toBe(result);
    await readAhead(what);
    expect(fetched).toHaveBeenCalledTimes(tries);
  });

  test('is waited for by whoever needs it meanwhile', async () => {
    const fetched = vi.fn(() => new Promise((resolve) => setTimeout(() => resolve(good()), 1000)));
    vi.stubGlobal('fetch', fetched);
    void readAhead('/late');
    const reading = readFile('/late', text);
    await vi.runAllTimersAsync();
    expect(await reading).toBe('all of it');
    expect(fetched).toHaveBeenCalledOnce();
  });

  test('is fetched anew if the line has fallen silent meanwhile', async () => {
    const fetched = vi.fn(async (_url: string, _init: RequestInit) => good());
    fetched.mockImplementationOnce(
      (_, { signal }) => new Promise((_, fail) => signal?.addEventListener('abort', fail)),
    );
    vi.stubGlobal('fetch', fetched);
    void readAhead('/silent');
    const reading = readFile('/silent', text);
    await vi.advanceTimersByTimeAsync(60_000);
    expect(await reading).toBe('all of it');
  });

  test('is left out where the browser saves data', async () => {
    const fetched = vi.fn(good);
    vi.stubGlobal('fetch', fetched);
    vi.stubGlobal('navigator', { connection: { saveData: true } });
    await readAhead('/saved');
    expect(fetched).not.toHaveBeenCalled();
  });
});
