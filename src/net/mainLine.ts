import type { RpcSocketClient } from './rpc/socketClient';

/**
 * The line to the game's main server. When it is lost, that server may refuse the player later, since he plays on another
 * device now: from there, his lines to the other servers must not be taken away.
 */
export const mainLine = {
  current: null as RpcSocketClient | null,
  /** Whether the server has yet to take the player back. */
  isAwaited: false,
  /** It may have died together with another line, and nobody has noticed yet. */
  check(): void {
    this.current?.check();
  },
  get isLost(): boolean {
    return this.isAwaited || (this.current?.isInDoubt ?? false);
  },
};
