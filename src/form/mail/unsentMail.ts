/** Keeps a mail that the player writes until the server has accepted it. */
import { gameServerData } from '../../data/gameServerData';
import type { Call, Reply } from '../../dialog/request';
import type { CallResult } from '../../net/rpc/frames';
import { succeeded } from '../../net/success';

/** The mail that the composer offers when it opens. Null while it is being sent, or it could be sent twice. */
export const mailToTakeUp = () => (gameServerData.unsentMail?.isUnderWay ? null : gameServerData.unsentMail);

/**
 * Waits for `call`, which sends the mail, and forgets the mail if that worked, however late this is told. The window may
 * close meanwhile.
 */
export async function untilSent<R extends Reply>(call: Call<R>): Call<R> {
  const mail = gameServerData.unsentMail;
  if (!mail) return call;
  mail.isUnderWay = true;
  const reply = await call;
  mail.isUnderWay = false;
  const forgetIfSent = (end: CallResult<R> | null) => {
    // Meanwhile the player may have written another mail, or another role may have logged in.
    if (succeeded(end) && gameServerData.unsentMail === mail) gameServerData.unsentMail = null;
  };
  forgetIfSent(reply);
  if (reply && !reply.isSucc) void reply.late?.then(forgetIfSent);
  return reply;
}
