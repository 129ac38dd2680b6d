/*
 * Runs the RPC clients over real loopback connections, with one Node server that answers both HTTP
 * and WebSocket on the same port. The server half decodes calls and encodes replies with its own
 * Frames, built from the same serviceProto as the clients. An HTTP case names the status it wants
 * in the URL path and finds that number again as the result code, so one handler serves all cases.
 * The port is known only once the server listens, so beforeAll has to finish before a test reads
 * address.
 */
import { createServer, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterAll, beforeAll, expect, it } from 'vitest';
import { WebSocket, WebSocketServer } from 'ws';
import { BrowserHttpAdapter, BrowserSocketAdapter, type SocketClass } from '../../src/net/rpc/browserAdapters';
import { type CallResult, Frames, HEARTBEAT_FRAME, isHeartbeat } from '../../src/net/rpc/frames';
import { RpcHttpClient } from '../../src/net/rpc/httpClient';
import type { Clock } from '../../src/net/rpc/seams';
import { RpcSocketClient } from '../../src/net/rpc/socketClient';
import { serviceProto } from '../../src/protocols';

const frames = new Frames(serviceProto);
const clock: Clock = {
  now: () => performance.now(),
  after(ms, fn) {
    const timer = setTimeout(fn, ms);
    return () => clearTimeout(timer);
  },
};
const options = { proto: serviceProto, clock, timeout: 0, log: () => {} };

/** The reply to a call, with this result code. */
function answer(frame: Uint8Array, code: number): Uint8Array {
  const call = frames.readClient(frame);
  if (call.kind !== 'call') throw new Error(JSON.stringify(call));
  const result: CallResult = { isSucc: true, res: { code } };
  // The reply repeats the serial of the call, by which a client with several calls under way can
  // match it.
  const written = frames.reply(call.service, call.serial, result);
  if (!written.isSucc) throw written.err;
  return written.frame;
}

let server: Server;
let address: string;

beforeAll(async () => {
  server = createServer(async (request, response) => {
    // The path is the status: "/404" gives 404, and "/0" gives 0, which stands for no answer at
    // all.
    const status = Number(request.url!.slice(1));
    const body = Buffer.concat(await request.toArray());
    // The request stays unanswered, so only the client's own time-out, 100 ms in that case, can
    // end the call.
    if (status === 0) return;
    response.writeHead(status);
    response.end(answer(body, status));
  });
  new WebSocketServer({ server }).on('connection', (socket) => {
    socket.on('message', (data) => {
      const frame = new Uint8Array(data as Buffer);
      // Heartbeats are told apart first, because answer throws for a frame that is not a call.
      socket.send(isHeartbeat(frame) ? HEARTBEAT_FRAME : answer(frame, 9));
    });
  });
  // Port 0 lets the system choose a free port, so parallel runs do not collide.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  address = `127.0.0.1:${(server.address() as AddressInfo).port}`;
});

afterAll(() => {
  // close alone lets active connections run on, so the open ones are cut here.
  server.closeAllConnections();
  server.close();
});

// The server sends a readable frame with 404 just as with 500. Only the 500 may yield that frame's
// result; the 404 has to become a ServerError that carries the status.
it.each([
  ['200', { isSucc: true, res: { code: 200 } }],
  ['500', { isSucc: true, res: { code: 500 } }],
  ['404', { isSucc: false, err: { message: 'HTTP Error 404', type: 'ServerError', httpCode: 404 } }],
  ['0', { isSucc: false, err: { message: 'Request Timeout', type: 'NetworkError', code: 'TIMEOUT' } }],
])('calls over HTTP: status %s', async (status, result) => {
  const client = new RpcHttpClient(
    { ...options, timeout: status === '0' ? 100 : 0, server: `http://${address}/${status}` },
    new BrowserHttpAdapter(clock),
  );
  expect(await client.call('Heartbeat', {})).toMatchObject(result);
});

it('tells a network failure from a refusal', async () => {
  const client = new RpcHttpClient({ ...options, server: 'http://127.0.0.1:1/' }, new BrowserHttpAdapter(clock));
  expect(await client.call('Heartbeat', {})).toMatchObject({ isSucc: false, err: { message: 'Network Error' } });
});

it('calls over a WebSocket, loses it and gets it back', async () => {
  // Both times are far longer than the test, so no heartbeat can end the connection in between.
  const heartbeat = { interval: 8000, timeout: 600_000 };
  const socket = new BrowserSocketAdapter(WebSocket as unknown as SocketClass);
  const client = new RpcSocketClient({ ...options, heartbeat, server: `ws://${address}` }, socket);
  // The second round uses the same client and adapter, so anything left over from the first
  // connection would show here.
  for (let round = 0; round < 2; round++) {
    expect(await client.connect()).toEqual({ isSucc: true });
    expect(await client.call('Heartbeat', {})).toEqual({ isSucc: true, res: { code: 9 } });
    await client.disconnect();
    expect(client.status).toBe('CLOSED');
  }
});
