/** Fetches the game's files, in several attempts, so that a short failure of the network leaves nothing missing. */
import { FileGone } from '../backend';

export const PAUSES_MS = [500, 2000];
const GONE = [404, 410];
/** Nobody waits longer than this for a file that is read ahead: a line that has fallen silent need not tell of it. */
const LONGEST_READ_AHEAD_MS = 30_000;

/** Files that were read ahead, compressed as they came. Whoever needs one takes it. */
const ahead = new Map<string, Promise<Blob | null>>();
const asked = new Set<string>();

/** Tries up to three times, with a pause between, unless the file is gone. `isRepeated` is false the first time. */
export async function persist<T>(attempt: (isRepeated: boolean) => Promise<T>): Promise<T> {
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

/** Fetches a file. `read` takes its body inside the attempt, since the body may come incomplete. */
export function readFile<T>(url: string, read: (answer: Response) => Promise<T>, cache?: RequestCache): Promise<T> {
  const early = ahead.get(url);
  ahead.delete(url);
  asked.add(url);
  return persist(async (isRepeated) => {
    const kept = isRepeated ? null : await early;
    if (kept) return read(new Response(kept));
    // The browser may have cached a broken answer.
    const answer = await fetch(url, { cache: isRepeated ? 'reload' : cache });
    if (!answer.ok) throw new (GONE.includes(answer.status) ? FileGone : Error)(`${url}: ${answer.status}`);
    return read(answer);
  });
}

/** Some players' browsers are to save data. */
const savesData = () => (navigator as { connection?: { saveData?: boolean } }).connection?.saveData;

/** One attempt, without a word about a failure: whoever needs the file then fetches it as if nobody had asked before. */
export async function readAhead(url: string, cache?: RequestCache): Promise<boolean> {
  if (asked.has(url) || savesData()) return true;
  asked.add(url);
  const limit = new AbortController();
  setTimeout(() => limit.abort(), LONGEST_READ_AHEAD_MS);
  const reading = fetch(url, { cache, signal: limit.signal })
    .then((answer) => (answer.ok ? answer.blob() : null))
    .catch(() => null);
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
