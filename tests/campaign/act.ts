import { GAME_CODE } from '../../src/define';
import type { CallResult } from '../../src/net/rpc/frames';
import { succeeded } from '../../src/net/success';
import type { Session } from '../play/Session';

/** Makes a call that the client's own rules allow now. So the server must not refuse it. */
export async function act<T extends { code: number }>(
  me: Session,
  what: string,
  call: Promise<CallResult<T>>,
): Promise<T> {
  const reply = await me.finish(call);
  if (succeeded(reply)) return reply.res;
  throw new Error(`${what} was refused: ${reply.isSucc ? GAME_CODE[reply.res.code] : reply.err.message}`);
}
