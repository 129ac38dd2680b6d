/** Fetches the game's files, in several attempts, so that a short failure of the network leaves nothing missing. */
import { FileGone } from '../backend';

export const PAUSES_MS = [500, 2000];
const GONE = [404, 410];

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
  return persist(async (isRepeated) => {
    // The browser may have cached a broken answer.
    const answer = await fetch(url, { cache: isRepeated ? 'reload' : cache });
    if (!answer.ok) throw new (GONE.includes(answer.status) ? FileGone : Error)(`${url}: ${answer.status}`);
    return read(answer);
  });
}
