/*
 * Runs `readFile` and `readAhead` against a stubbed `fetch` with scripted answers and against fake
 * timers, so that waits of minutes pass at once. A test checks what the reader gets and, in most
 * cases, how often `fetch` was asked. Where a read waits on a timer, the test has to start it,
 * then advance the clock, and await it last; awaiting it first would hang.
 */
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
const text = (file: Blob) => file.text();
const status = (code: number) => () => new Response('', { status: code });

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('navigator', {});
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

// The last column counts requests: a failing line and the codes 500, 502 and 503 are tried up to
// three times, while 404 is final at once.
test.each<[what: string, answers: (() => Response | Promise<Response>)[], result: string, tries: number]>([
  ['a good answer', [good], 'all of it', 1],
  ['no network for a moment', [offline, good], 'all of it', 2],
  ['a cut body', [cut, good], 'all of it', 2],
  ['a server that is being started', [status(503), status(502), good], 'all of it', 3],
  ['no network at all', [offline], 'TypeError: Failed to fetch', 3],
  ['a broken server', [status(500)], 'Error: /a: 500', 3],
  ['a file that is gone', [status(404)], 'Error: /a: 404', 1],
])('%s', async (_what, answers, result, tries) => {
  // The call is already recorded when this runs, so the first one takes index 0. Past the end the
  // last answer repeats: with one answer, call 3 gives min(3, 1) - 1 = 0.
  const fetched = vi.fn((_url: string, _init?: RequestInit) =>
    answers[Math.min(fetched.mock.calls.length, answers.length) - 1]!(),
  );
  vi.stubGlobal('fetch', fetched);
  const reading = readFile('/a', text, 'no-cache').catch(String);
  await vi.runAllTimersAsync();
  expect(await reading).toBe(result);
  // The browser may have cached a broken answer.
  expect(fetched.mock.calls.map(([, init]) => init?.cache)).toEqual(['no-cache', 'reload', 'reload'].slice(0, tries));
});

describe('on a line that falls silent', () => {
  /** Answers when `isThere` is true, and otherwise never, unless the download is given up. */
  const line = { isThere: false };
  const fetched = vi.fn<(url: string, init: RequestInit) => Promise<Response>>();
  /** A body that comes in pieces, one every `ms`. */
  const slowly = (pieces: number, ms: number) => {
    let left = pieces;
    const pull = (body: ReadableStreamDefaultController) =>
      new Promise<void>((resolve) => {
        setTimeout(() => {
          // Tests before it counts down: 5 pieces at 8000 ms come at 8, 16, 24, 32 and 40 s, and
          // the end at 48 s.
          if (left--) body.enqueue(new Uint8Array(1));
          else body.close();
          resolve();
        }, ms);
      });
    return new Response(new ReadableStream({ pull }));
  };
  const silent = (signal: AbortSignal) =>
    new Promise<Response>((_, fail) => signal.addEventListener('abort', () => fail(new TypeError('given up'))));

  beforeEach(() => {
    line.isThere = false;
    // The switch is read when a request is made, so one that is already silent stays so after the
    // line returns, and has to be aborted and made again.
    fetched.mockReset().mockImplementation(async (_, { signal }) => (line.isThere ? good() : silent(signal!)));
    vi.stubGlobal('fetch', fetched);
  });
  afterEach(async () => {
    line.isThere = true;
    await vi.advanceTimersByTimeAsync(20_000);
  });

  test('a file comes once the line is back, however long that takes', async () => {
    const files = [readFile('/a', text), readFile('/b', text)];
    await vi.advanceTimersByTimeAsync(300_000);
    line.isThere = true;
    await vi.advanceTimersByTimeAsync(10_000);
    expect(await Promise.all(files)).toEqual(['all of it', 'all of it']);
  });

  test('a new download is no sign of life', async () => {
    const first = readFile('/a', text);
    await vi.advanceTimersByTimeAsync(9000);
    line.isThere = true;
    // Used up by the request for `/b` at 9 s. If that request restarted the wait, `/a` would not
    // be given up at 10 s and could not have come by 10.5 s.
    fetched.mockImplementationOnce((_, { signal }) => silent(signal!));
    void readFile('/b', text);
    await vi.advanceTimersByTimeAsync(1500);
    expect(await first).toBe('all of it');
  });

  test('a slow server has twice as long each time, until something comes', async () => {
    const come: string[] = [];
    const read = (url: string) => void readFile(url, text).then(() => come.push(url));
    fetched.mockImplementation((_, { signal }) =>
      Promise.race([silent(signal!), new Promise<Response>((answer) => setTimeout(() => answer(good()), 35_000))]),
    );
    for (const url of ['/a', '/b']) read(url);
    // An answer takes 35 s, so the tries with limits of 10 s and 20 s fail and the third gets
    // through: three requests for each of two files.
    await vi.advanceTimersByTimeAsync(10_000 + 20_000 + 35_000);
    expect({ come, asked: fetched.mock.calls.length }).toEqual({ come: ['/a', '/b'], asked: 6 });

    // The limit is back at 10 s after the success: the silent first request is dropped then, and
    // the second is answered at once.
    fetched.mockImplementation(async () => good()).mockImplementationOnce((_, { signal }) => silent(signal!));
    read('/next');
    await vi.advanceTimersByTimeAsync(10_000);
    expect(come).toContain('/next');
  });

  test('a file that waits for others is not given up', async () => {
    // Each piece comes within 10 s of the one before, and that keeps the silent request for
    // `/waiting` alive too; a third call would mean that it was given up.
    fetched.mockResolvedValueOnce(slowly(5, 8000));
    const slow = readFile('/slow', async ({ size }) => size);
    void readFile('/waiting', text);
    await vi.advanceTimersByTimeAsync(48_000);
    expect(await slow).toBe(5);
    expect(fetched).toHaveBeenCalledTimes(2);
  });
});

describe('a file that is read ahead', () => {
  const gone = status(404);

  // The name of a row is its URL as well, so that no row finds what another has read.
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
    // Asking once more sends nothing, not even for the file that was missing.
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
