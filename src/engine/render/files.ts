/**
 * Fetches the game's files. Neither a short failure of the network nor a line that has fallen silent leaves anything
 * missing.
 */
import { FileGone } from '../backend';

const PAUSES_MS = [500, 2000];
const GONE = [404, 410];
/** When no file has received a byte for so many seconds, all are fetched anew: old connections may stay mute for good. */
const FIRST_SILENCE = 10;

/** What gives up each download that is under way. */
const underWay = new Set<AbortController>();
/** Seconds are counted one by one, since a page that slept or was busy has heard nothing either. */
let silentFor = 0;
/** Twice as long each time, until something arrives: the server may only be slow, and whoever asks anew keeps it so. */
let longestSilence = FIRST_SILENCE;
let clock: ReturnType<typeof setInterval> | undefined;

/** Files that were read ahead, compressed as they came. Whoever needs one takes it. */
const ahead = new Map<string, Promise<Blob | null>>();
const asked = new Set<string>();

/** Tries up to three times, with a pause between, unless the file is gone. `isRepeated` is false the first time. */
async function persist<T>(attempt: (isRepeated: boolean) => Promise<T>): Promise<T> {
  for (const [round, pause] of PAUSES_MS.entries()) {
    try {
      return await attempt(round > 0);
    } catch (error) {
      if (error instanceof FileGone) throw error;
      await new Promise((resolve) => setTimeout(resolve, pause));
    }
  }
  return attempt(true);
}

function countSilence(): void {
  silentFor++;
  if (silentFor < longestSilence) return;
  silentFor = 0;
  longestSilence *= 2;
  for (const download of underWay) download.abort();
}

function endSilence(): void {
  silentFor = 0;
  longestSilence = FIRST_SILENCE;
}

/** A new download is no sign of life, so it doesn't end a silence that others hear. */
function begin(download: AbortController): void {
  if (!underWay.size) {
    silentFor = 0;
    clock = setInterval(countSilence, 1000);
  }
  underWay.add(download);
}

function end(download: AbortController): void {
  underWay.delete(download);
  if (!underWay.size) clearInterval(clock);
}

/** A file as it comes. A silent line is no failure: the file is asked for until the line is back. */
async function download(url: string, cache?: RequestCache): Promise<Blob> {
  for (let credentials: RequestCredentials | undefined; ; credentials = 'omit') {
    const attempt = new AbortController();
    begin(attempt);
    try {
      // Browsers take no earlier connection for a request without cookies. All of them may be mute.
      return await bodyOf(url, await fetch(url, { cache, credentials, signal: attempt.signal }));
    } catch (error) {
      if (!attempt.signal.aborted) throw error;
    } finally {
      end(attempt);
    }
  }
}

async function bodyOf(url: string, answer: Response): Promise<Blob> {
  endSilence();
  if (!answer.ok) throw new (GONE.includes(answer.status) ? FileGone : Error)(`${url}: ${answer.status}`);
  const parts: Uint8Array<ArrayBuffer>[] = [];
  const body = answer.body!.getReader();
  for (;;) {
    const { done, value } = await body.read();
    if (done) return new Blob(parts, { type: answer.headers.get('content-type') ?? '' });
    endSilence();
    parts.push(value);
  }
}

/** Fetches a file. `read` takes its body inside the attempt, since the body may come incomplete. */
export function readFile<T>(url: string, read: (file: Blob) => Promise<T>, cache?: RequestCache): Promise<T> {
  const early = ahead.get(url);
  ahead.delete(url);
  asked.add(url);
  return persist(async (isRepeated) => {
    const kept = isRepeated ? null : await early;
    // The browser may have cached a broken answer.
    return read(kept ?? (await download(url, isRepeated ? 'reload' : cache)));
  });
}

/** Some players' browsers are to save data. */
const savesData = () => (navigator as { connection?: { saveData?: boolean } }).connection?.saveData;

/** One attempt, without a word about a failure: whoever needs the file then fetches it as if nobody had asked before. */
export async function readAhead(url: string, cache?: RequestCache): Promise<boolean> {
  if (asked.has(url) || savesData()) return true;
  asked.add(url);
  const reading = download(url, cache).catch(() => null);
  // Scripts wait in the browser's cache. An import would run them, and some browsers remember a failed one.
  if (!url.endsWith('.js')) ahead.set(url, reading);
  const hasCome = (await reading) !== null;
  if (!hasCome) asked.delete(url);
  return hasCome;
}

/** The scripts of a build, which its import map lists. Older browsers load others, and `npm start` has none. */
export function scriptsOfPage(): string[] {
  const map = import.meta.url.includes('/older-') ? null : document.querySelector('script[type=importmap]');
  return map ? Object.values(JSON.parse(map.textContent!).imports) : [];
}
