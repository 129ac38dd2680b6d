/** Where the server clients get clock, sockets and requests from. Start-up sets it before the first login. */
import type { Host, PlatformFacts } from '../engine/backend';
import { BrowserHttpAdapter, BrowserSocketAdapter } from './rpc/browserAdapters';
import { HostHttpAdapter, HostSocketAdapter, type MiniGameHost } from './rpc/hostAdapters';
import type { Clock, HttpAdapter, SocketAdapter } from './rpc/seams';

export interface NetEnvironment {
  clock: Clock;
  createSocket(): SocketAdapter;
  createHttp(): HttpAdapter;
  /** Publishes on the game's event bus. */
  emit(event: string, ...args: unknown[]): void;
}

/** Mini-game hosts have their sockets and requests behind a global of their own. */
const HOST_GLOBALS: Partial<Record<Host, string>> = { wechat: 'wx', douyin: 'tt' };

let current: NetEnvironment | null = null;

export function setNetEnvironment(environment: NetEnvironment): void {
  current = environment;
}

export function netEnvironment(): NetEnvironment {
  if (!current) throw new Error('setNetEnvironment must come before the first connection');
  return current;
}

/** The transports that a platform offers. */
export function transportsOf({ host, page }: PlatformFacts, clock: Clock) {
  const name = HOST_GLOBALS[host];
  const miniGame = name && (page?.global(name) as MiniGameHost | undefined);
  return miniGame
    ? { createSocket: () => new HostSocketAdapter(miniGame), createHttp: () => new HostHttpAdapter(miniGame) }
    : { createSocket: () => new BrowserSocketAdapter(), createHttp: () => new BrowserHttpAdapter(clock) };
}
