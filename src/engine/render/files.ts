/** Fetches the files that the game is made of. A bad moment of the line must not leave a hole until the next reload. */
import { FileGone } from '../backend';

export const PAUSES_MS = [500, 2000];
const GONE = [404, 410];

/** Tries again after a pause, as long as there is hope. `attempt` hears whether it is not the first. */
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

/** `read` takes the body, which can also come cut. */
export function readFile<T>(url: string, read: (answer: Response) => Promise<T>, cache?: RequestCache): Promise<T> {
  return persist(async (isRepeated) => {
    // What came broken may have been kept.
    const answer = await fetch(url, { cache: isRepeated ? 'reload' : cache });
    if (!answer.ok) throw new (GONE.includes(answer.status) ? FileGone : Error)(`${url}: ${answer.status}`);
    return read(answer);
  });
}
