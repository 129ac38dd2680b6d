/** Stand-ins for the game's five servers in one process: the hall over HTTP, the others over WebSockets. */
import type { IncomingMessage, ServerResponse } from 'node:http';
import { isIP } from 'node:net';
import type { Duplex } from 'node:stream';
import { WebSocketServer } from 'ws';
import './areas';
import { Connection } from './Connection';
import { startTownTalk } from './comm/townTalk';
import { answer } from './dispatch';
import { agreementFile } from './hall/agreementPage';
import { settle } from './room/residents';
import { type SandboxOptions, World } from './World';

export type { SandboxOptions } from './World';

export const SOCKET_PATH = '/ws';
/** In bytes. The largest messages, with a whole hand of cards, are far smaller. */
const MAX_MESSAGE = 1 << 20;
/** The sub-protocol that clients ask for. Browsers close a socket whose server doesn't confirm it. */
const SUB_PROTOCOL = 'buffer';

const CORS = {
  'Access-Control-Allow-Origin': '*',
  'Access-Control-Allow-Methods': 'POST, OPTIONS',
  'Access-Control-Allow-Headers': 'Content-Type',
  'Access-Control-Max-Age': '86400',
};

type TakeUpgrade = (request: IncomingMessage, socket: Duplex, head: Buffer) => void;

/** What we need of an HTTP server, of whichever kind. */
interface UpgradeSource {
  on(event: 'upgrade', take: TakeUpgrade): unknown;
  off(event: 'upgrade', take: TakeUpgrade): unknown;
}

export interface Sandbox {
  /** Answers the calls of the hall. */
  http(request: IncomingMessage, response: ServerResponse): Promise<void>;
  /** Serves the game's sockets of an HTTP server, and leaves all others to it. */
  attach(server: UpgradeSource): void;
  close(): void;
}

export function createSandbox(options: SandboxOptions = {}): Sandbox {
  const world = new World(options);
  settle(world, options.residents);
  startTownTalk(world);
  const sockets = new WebSocketServer({
    noServer: true,
    maxPayload: MAX_MESSAGE,
    handleProtocols: (offered) => offered.has(SUB_PROTOCOL) && SUB_PROTOCOL,
  });
  const detach: (() => void)[] = [];

  return {
    async http(request, response) {
      const reply = (status: number, body?: Uint8Array) => void response.writeHead(status, CORS).end(body);
      await world.guard(async () => {
        if (isForeign(request, options.hostName)) return void response.writeHead(403).end();
        if (request.method === 'OPTIONS') return reply(204);
        const file = request.method === 'GET' && (await agreementFile(world, request.url));
        if (file) {
          response.setHeader('Content-Type', file.type);
          return reply(200, file.body);
        }
        if (request.method !== 'POST') return reply(405);
        const frame = await bodyOf(request);
        if (!frame) {
          // The rest of a body that is too long is not read.
          response.setHeader('Connection', 'close');
          return reply(413);
        }
        const caller = { world, host: hostOf(request), address: request.socket.remoteAddress, connection: null };
        const answered = await answer(frame, caller);
        if (answered.frame) reply(answered.isError ? 500 : 200, answered.frame);
        else reply(400);
        for (const step of answered.later) void world.guard(step);
      });
      // After an error, which `guard` has logged, the client still needs an answer.
      if (!response.writableEnded) reply(500);
    },

    attach(server) {
      const upgrade: TakeUpgrade = (request, socket, head) => {
        if (request.url?.split('?')[0] !== SOCKET_PATH) return;
        if (isForeign(request, options.hostName))
          socket.on('error', () => {}).end('HTTP/1.1 403 Forbidden\r\nConnection: close\r\n\r\n');
        else
          sockets.handleUpgrade(
            request,
            socket,
            head,
            (client) => new Connection(world, hostOf(request), client, request.socket.remoteAddress),
          );
      };
      server.on('upgrade', upgrade);
      detach.push(() => server.off('upgrade', upgrade));
    },

    close() {
      for (const step of detach) step();
      for (const client of sockets.clients) client.terminate();
      sockets.close();
      world.close();
    },
  };
}

const hostOf = ({ headers, socket }: IncomingMessage) => headers.host ?? `${socket.localAddress}:${socket.localPort}`;

const LOOPBACK = /^(localhost|127(\.\d+){3}|\[::1\])$/;

/**
 * Whether a call comes from somebody else's page, since any page in the browser can send calls here. Programs send no
 * origin. A page is not trusted only because it has the same host name as this server: once it has loaded, its owner
 * can let that name point to this machine.
 */
function isForeign({ headers: { origin, host } }: IncomingMessage, ownName = ''): boolean {
  if (origin === undefined) return false;
  if (!URL.canParse(origin)) return true;
  const { hostname, host: pageHost } = new URL(origin);
  const isOurs = hostname === ownName.toLowerCase() || isIP(hostname.replace(/^\[|\]$/g, '')) !== 0;
  return !LOOPBACK.test(hostname) && !(isOurs && pageHost === host);
}

/** The whole body; null when it is too long or breaks off. */
function bodyOf(request: IncomingMessage): Promise<Uint8Array | null> {
  const parts: Buffer[] = [];
  let length = 0;
  return new Promise((resolve) => {
    request.on('data', (part: Buffer) => {
      length += part.length;
      if (length > MAX_MESSAGE) resolve(null);
      else parts.push(part);
    });
    request.on('end', () => resolve(new Uint8Array(Buffer.concat(parts))));
    request.on('close', () => resolve(null));
  });
}
