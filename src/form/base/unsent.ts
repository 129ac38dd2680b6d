/** Keeps a text that the player writes to others until the server has accepted it. */
import { gameServerData } from '../../data/gameServerData';
import type { Call, Reply } from '../../dialog/request';
import type { CallResult } from '../../net/rpc/frames';
import { succeeded } from '../../net/success';

type Kind = 'unsentLine' | 'unsentMail';

/** The unsent text that a window offers when it opens. Null while the text is being sent, or it could be sent twice. */
export function wordsToTakeUp<K extends Kind>(kind: K): (typeof gameServerData)[K] {
  const words = gameServerData[kind];
  return words?.isUnderWay ? null : words;
}

/**
 * Waits for `call`, which sends the text, and forgets the text if that worked, however late this is told. The window may
 * close meanwhile.
 */
export async function sendWords<R extends Reply>(kind: Kind, call: Call<R>): Call<R> {
  const words = gameServerData[kind];
  if (!words) return call;
  words.isUnderWay = true;
  const reply = await call;
  words.isUnderWay = false;
  const forgetIfSent = (end: CallResult<R> | null) => {
    // Meanwhile the player may have written another text, or another role may have logged in.
    if (succeeded(end) && gameServerData[kind] === words) gameServerData[kind] = null;
  };
  forgetIfSent(reply);
  if (reply && !reply.isSucc) void reply.late?.then(forgetIfSent);
  return reply;
}
