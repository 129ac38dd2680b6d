/** The client without a page, for the command line and tests. */
import { WebSocket } from 'ws';
import { EventListener } from '../src/core/EventListener';
import type { Events } from '../src/core/events';
import { run } from '../src/engine/headless';
import { setNetEnvironment } from '../src/net/environment';
import { BrowserSocketAdapter, type SocketClass } from '../src/net/rpc/browserAdapters';

const sockets = new Set<WebSocket>();

class HeadlessSocket extends WebSocket {
  constructor(address: string, protocols: string[]) {
    super(address, protocols);
    sockets.add(this);
    this.on('close', () => sockets.delete(this));
  }
}

export function startHeadless(): void {
  run({ realTime: true });
  setNetEnvironment({ createSocket: () => new BrowserSocketAdapter(HeadlessSocket as unknown as SocketClass) });
}

/** Breaks all connections, as a network does. */
export function cutConnections(): void {
  for (const socket of sockets) socket.terminate();
}

/** The next event of a name, with its arguments. */
export const nextEvent = <Name extends keyof Events>(name: Name) =>
  new Promise<Events[Name]>((resolve) => EventListener.once(name, (...args) => resolve(args)));
