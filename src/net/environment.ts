/** The clock, sockets and HTTP requests that the server clients use. Tests and tools can replace them. */
import { type Host, platform, timers } from '../engine';
import { BrowserHttpAdapter, BrowserSocketAdapter } from './rpc/browserAdapters';
import { HostHttpAdapter, HostSocketAdapter, type MiniGameHost } from './rpc/hostAdapters';
import type { Clock, HttpAdapter, SocketAdapter } from './rpc/seams';

export interface NetEnvironment {
  clock: Clock;
  createSocket(): SocketAdapter;
  createHttp(): HttpAdapter;
  /** A random number from 0 to 1, by which `spreadTime` spreads the clients' requests over time. */
  turn: number;
}

/** The global object through which each mini-game host offers sockets and requests. */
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
 * A time between `first` and `last` that differs from client to client. Otherwise all clients would call in the same
 * second when a server restarts or a day begins.
 */
export const spreadTime = (first: number, last: number): number => first + current.turn * (last - first);

/** For tests, and for tools that run in Node.js with a socket class of their own. */
export function setNetEnvironment(changes: Partial<NetEnvironment>): void {
  current = { ...current, ...changes };
}
