/*
 * Runs a sandbox behind a real HTTP server on this machine and talks to it through the game's own
 * RPC clients, as a player's page does. `startSandbox` yields the host that a `TestClient` needs.
 * Calls to the hall go over HTTP, all others over the socket named by the first part of their
 * route. Messages from all sockets gather in one list, which `messages` and `heard` read. `login`
 * opens the sockets, so a test that does without it must connect those that it uses.
 */
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { expect } from 'vitest';
import { WebSocket } from 'ws';
import { createSandbox, type SandboxOptions } from '../../sandbox';
import { BrowserHttpAdapter, BrowserSocketAdapter, type SocketClass } from '../../src/net/rpc/browserAdapters';
import { RpcHttpClient } from '../../src/net/rpc/httpClient';
import type { Clock } from '../../src/net/rpc/seams';
import { RpcSocketClient } from '../../src/net/rpc/socketClient';
import { type ApiRoute, type Msg, type MsgRoute, type Req, type Res, serviceProto } from '../../src/protocols';
import type { ServiceProto } from '../../src/protocols/proto';

/**
 * `after` yields the function that cancels its timer.
 */
const clock: Clock = {
  now: () => performance.now(),
  after(ms, fn) {
    const timer = setTimeout(fn, ms);
    return () => clearTimeout(timer);
  },
};

/** A sandbox on a port of its own. */
export async function startSandbox(options: SandboxOptions = {}) {
  // The options come last, so one that is given as undefined also replaces its default:
  // editor.test.ts gets rid of '/nowhere' that way.
  const sandbox = createSandbox({ content: '/nowhere', residents: [], ...options });
  const server: Server = createServer((request, response) => sandbox.http(request, response));
  sandbox.attach(server);
  // Port 0 lets the system pick a free one, so sandboxes can run side by side. The port is known
  // only once the server listens.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  const host = `127.0.0.1:${(server.address() as AddressInfo).port}`;
  const close = () => {
    sandbox.close();
    // `server.close` lets requests that are under way finish; this cuts them off.
    server.closeAllConnections();
    server.close();
  };
  return { host, close };
}

export const hallClient = (host: string, proto: ServiceProto = serviceProto) =>
  new RpcHttpClient({ proto, clock, timeout: 0, server: `http://${host}/hall` }, new BrowserHttpAdapter(clock));

const SERVERS = ['logic', 'room', 'team', 'comm'] as const;

/** A player's client: a socket for each server, and all messages that it received. Calls have no time limit. */
export class TestClient {
  readonly received: { route: string; message: unknown }[] = [];
  readonly sockets: Record<string, RpcSocketClient> = {};
  token = '';
  uin = 0;

  constructor(readonly host: string) {
    for (const server of SERVERS) {
      const heartbeat = { interval: 8000, timeout: 600_000 };
      const options = {
        proto: serviceProto,
        clock,
        timeout: 0,
        heartbeat,
        server: `ws://${host}/ws`,
        log: () => {},
      };
      const socket = new RpcSocketClient(options, new BrowserSocketAdapter(WebSocket as unknown as SocketClass));
      for (const { name, type } of serviceProto.services) {
        // Each socket listens to the messages of its own server only, and from before it connects,
        // so none that come early are lost.
        if (type !== 'msg' || !name.startsWith(`${server}/`)) continue;
        socket.listen(name as MsgRoute, (message) => void this.received.push({ route: name, message }));
      }
      this.sockets[server] = socket;
    }
  }

  /** Yields the reply, or throws what went wrong on the way. */
  async call<R extends ApiRoute>(route: R, request: Req<R>): Promise<Res<R>> {
    // For example, 'logic/EntryLogic' goes to `sockets.logic`, while 'hall/auth/AccountLogin' gets
    // a new HTTP client for this one call.
    const client = route.startsWith('hall/') ? hallClient(this.host) : this.sockets[route.split('/')[0]!]!;
    const result = await client.call(route, request);
    // A reply that carries a refusing `code` does not throw: it counts as a success here, and the
    // test must look at the code.
    if (!result.isSucc) throw new Error(`${route}: ${result.err.message}`);
    return result.res;
  }

  /**
   * Read anew at each use: before `login` the token is empty and the uin 0.
   */
  get identity() {
    return { token: this.token, groupId: 1, logicGroupId: 1, uin: this.uin };
  }

  async login(accountName: string, password = accountName) {
    const { token = '' } = await this.call('hall/auth/AccountLogin', { accountName, password, loginType: 1 });
    this.token = token;
    // All sockets must be open before the entry below, which already goes over one of them.
    for (const socket of Object.values(this.sockets)) await socket.connect();
    const entry = { token, groupId: 1, logicGroupId: 1, robot: 0, channel: '' };
    const reply = await this.call('logic/EntryLogic', entry);
    this.uin = reply.roleData?.uin ?? 0;
    return reply;
  }

  /** All messages of a route that have arrived so far. */
  messages<R extends MsgRoute>(route: R): Msg<R>[] {
    return this.received.filter((one) => one.route === route).map((one) => one.message as Msg<R>);
  }

  /** Waits for a message that fits. Messages that have arrived before count as well. */
  async heard<R extends MsgRoute>(route: R, fits: (message: Msg<R>) => boolean = () => true): Promise<Msg<R>> {
    const find = () => this.messages(route).find(fits);
    await expect.poll(find, { message: `${route} never came` }).toBeDefined();
    // The poll yields no value, so the message is looked up once more.
    return find()!;
  }

  async close(): Promise<void> {
    await Promise.all(Object.values(this.sockets).map((socket) => socket.disconnect()));
  }
}
