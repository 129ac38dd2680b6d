/** What a player has written to others, while that is on its way. */
import { gameServerData } from '../../data/gameServerData';
import { succeeded } from '../../net/success';
import type { Call, Reply } from '../tips/request';

type Kind = 'unsentLine' | 'unsentMail';

/** For a window that opens. Words that are on their way would be sent twice. */
export function wordsToTakeUp<K extends Kind>(kind: K): (typeof gameServerData)[K] {
  const words = gameServerData[kind];
  return words?.isUnderWay ? null : words;
}

/** Their window may close meanwhile. What doesn't arrive waits again. */
export async function sendWords<R extends Reply>(kind: Kind, call: Call<R>): Call<R> {
  const words = gameServerData[kind];
  if (!words) return call;
  words.isUnderWay = true;
  const reply = await call;
  words.isUnderWay = false;
  // He may have written others meanwhile, or another role may have logged in.
  if (succeeded(reply) && gameServerData[kind] === words) gameServerData[kind] = null;
  return reply;
}
