/** Where the server clients get clock, sockets and requests from: the engine and the platform, unless told otherwise. */
import { type Host, platform, timers } from '../engine';
import { BrowserHttpAdapter, BrowserSocketAdapter } from './rpc/browserAdapters';
import { HostHttpAdapter, HostSocketAdapter, type MiniGameHost } from './rpc/hostAdapters';
import type { Clock, HttpAdapter, SocketAdapter } from './rpc/seams';

export interface NetEnvironment {
  clock: Clock;
  createSocket(): SocketAdapter;
  createHttp(): HttpAdapter;
  /** From 0 to 1: this client's place among all those that want something at the same time. */
  turn: number;
}

/** Mini-game hosts have their sockets and requests behind a global of their own. */
const HOST_GLOBALS: Partial<Record<Host, string>> = { wechat: 'wx', douyin: 'tt' };

function miniGameHost(): MiniGameHost | null {
  const name = HOST_GLOBALS[platform.host];
  return name ? ((platform.page?.global(name) as MiniGameHost | undefined) ?? null) : null;
}

let current: NetEnvironment = {
  clock: {
    now: () => performance.now(),
    after: (ms, fn) => timers.after(ms, fn),
  },
  createSocket() {
    const host = miniGameHost();
    return host ? new HostSocketAdapter(host) : new BrowserSocketAdapter();
  },
  createHttp() {
    const host = miniGameHost();
    return host ? new HostHttpAdapter(host) : new BrowserHttpAdapter(current.clock);
  },
  turn: Math.random(),
};

export const netEnvironment = (): NetEnvironment => current;

/**
 * This client's own moment between two others. What happens to all clients at once, as when a server restarts or a day
 * begins, would otherwise have them all ask in the same second.
 */
export const inTurn = (first: number, last: number): number => first + current.turn * (last - first);

/** For programs without a page, which bring their own socket class, and for tests. */
export function setNetEnvironment(changes: Partial<NetEnvironment>): void {
  current = { ...current, ...changes };
}
