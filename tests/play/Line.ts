import { EventEmitter } from 'node:events';
import type { WebSocket } from 'ws';
import { Connection } from '../../sandbox/Connection';
import { answer } from '../../sandbox/dispatch';
import type { World } from '../../sandbox/World';
import { GAME_CODE } from '../../src/define';
import { settle } from '../../src/engine/headless';
import { timeoutError } from '../../src/net/rpc/error';
import { isHeartbeat } from '../../src/net/rpc/frames';
import type { HttpAdapter, HttpResponse, SocketAdapter, SocketEvents } from '../../src/net/rpc/seams';
import type { ApiRoute, Req } from '../../src/protocols';

const HOST = 'stand-in';
const BROKEN = 1006;

type Deliver = (frame: Uint8Array) => void;

/** What lies between the client and the stand-in in a test: real frames, no network, and faults on request. */
export class Line {
  private readonly requests: { route: string; request: unknown }[] = [];
  private readonly refusals = new Map<string, GAME_CODE>();
  /** A reply goes on when its gate opens. */
  private readonly gates = new Map<string, Promise<void>>();
  private readonly sockets = new Set<(code: number, reason: string) => void>();
  private underWay = 0;

  constructor(private readonly world: World) {}

  /** The requests that the client has sent on a route, oldest first. */
  calls<R extends ApiRoute>(route: R): Req<R>[] {
    return this.requests.filter((one) => one.route === route).map((one) => one.request as Req<R>);
  }

  /** The next call is answered with this code, and changes nothing. */
  refuse(route: ApiRoute, code = GAME_CODE.FAILED): void {
    this.refusals.set(route, code);
  }

  /** The next call is carried out, but its reply never comes: the client gives up some seconds later. */
  lose(route: ApiRoute): void {
    this.delay(route);
  }

  /** The next call is carried out, but its reply waits until the result is called. Pushes overtake it. */
  delay(route: ApiRoute): () => void {
    let release = () => {};
    this.gates.set(route, new Promise((resolve) => (release = resolve)));
    return release;
  }

  /** Breaks all sockets, as a network does. The client can connect again. */
  cut(): void {
    for (const close of [...this.sockets]) close(BROKEN, '');
  }

  /** Waits until nothing is under way in either direction. No time of the game passes. */
  async drain(): Promise<void> {
    do await settle();
    while (this.underWay);
  }

  createSocket(): SocketAdapter {
    let current: ReturnType<Line['connect']> | null = null;
    return {
      open: (_address, _protocols, events) => {
        current = this.connect(events);
      },
      close: (code, reason) => current?.close(code, reason),
      send: async (frame) => {
        current?.send(frame);
        return null;
      },
    };
  }

  createHttp(): HttpAdapter {
    return {
      fetch: ({ body, timeout }) => {
        const response = new Promise<HttpResponse>((resolve) => {
          if (timeout) this.world.after(timeout, () => resolve({ isSucc: false, err: timeoutError() }));
          const reply: Deliver = (frame) => resolve({ isSucc: true, body: frame });
          this.toServer(body, reply, async () => {
            const { frame, later } = await answer(body, { world: this.world, host: HOST, connection: null });
            if (frame) this.toClient(frame, reply);
            for (const step of later) this.world.guard(step);
          });
        });
        return { response, cancel() {} };
      },
    };
  }

  /** The client's end of a new socket. */
  private connect(events: SocketEvents) {
    const receive: Deliver = (frame) => this.sockets.has(close) && events.message(frame);
    const close = (code: number, reason: string) => {
      server.readyState = 0;
      this.carry(() => {
        if (!this.sockets.delete(close)) return;
        server.emit('close');
        events.close(code, reason);
      });
    };
    const server = Object.assign(new EventEmitter(), {
      OPEN: 1,
      readyState: 1,
      bufferedAmount: 0,
      send: (frame: Uint8Array) => this.toClient(frame, receive),
      ping: (): boolean => server.emit('pong'),
      terminate: () => close(BROKEN, ''),
      close,
    });
    this.sockets.add(close);
    new Connection(this.world, HOST, server as unknown as WebSocket);
    this.carry(() => events.open());
    return {
      close,
      send: (frame: Uint8Array) => this.toServer(frame, receive, () => server.emit('message', frame, true)),
    };
  }

  private toServer(frame: Uint8Array, reply: Deliver, deliver: () => unknown): void {
    const call = isHeartbeat(frame) ? null : this.world.frames.readClient(frame);
    if (call?.kind === 'call') {
      this.requests.push({ route: call.service.name, request: call.record });
      const code = take(this.refusals, call.service.name);
      if (code !== undefined) {
        const refusal = this.world.frames.reply(call.service, call.serial, { isSucc: true, res: { code } });
        if (!refusal.isSucc) throw refusal.err;
        this.toClient(refusal.frame, reply);
        return;
      }
    }
    this.carry(deliver);
  }

  private toClient(frame: Uint8Array, deliver: Deliver): void {
    const read = this.gates.size && !isHeartbeat(frame) ? this.world.frames.readServer(frame) : null;
    const gate = read?.kind === 'reply' && take(this.gates, read.service.name);
    const goOn = () => this.carry(() => deliver(frame));
    if (gate) gate.then(goOn);
    else goOn();
  }

  /** Each frame arrives in a turn of its own, and all in their order. */
  private carry(arrive: () => unknown): void {
    this.underWay++;
    setImmediate(() => {
      this.underWay--;
      arrive();
    });
  }
}

function take<T>(table: Map<string, T>, key: string): T | undefined {
  const value = table.get(key);
  table.delete(key);
  return value;
}
