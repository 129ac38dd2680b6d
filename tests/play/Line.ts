import { EventEmitter } from 'node:events';
import { onTestFinished } from 'vitest';
import type { WebSocket } from 'ws';
import { Connection } from '../../sandbox/Connection';
import { answer } from '../../sandbox/dispatch';
import { handlers } from '../../sandbox/serve';
import type { World } from '../../sandbox/World';
import { GAME_CODE } from '../../src/define';
import { settle } from '../../src/engine/headless';
import { type ErrorRecord, timeoutError } from '../../src/net/rpc/error';
import { type Frames, isHeartbeat } from '../../src/net/rpc/frames';
import type { HttpAdapter, HttpResponse, SocketAdapter, SocketEvents } from '../../src/net/rpc/seams';
import type { ApiRoute, MsgRoute, Req, Res } from '../../src/protocols';
import { type Manner, Manners, mannerFor, type Unheard } from './manners';
import { Answering, type Mood, moodFor, type Refusal, refusalFor } from './moods';
import { nameOfTest } from './nameOfTest';

const HOST = 'stand-in';
const BROKEN = 1006;
const NO_NETWORK: ErrorRecord = { message: 'Network Error', type: 'NetworkError' };
const SERVER_ERROR: ErrorRecord = { message: 'Internal Server Error', type: 'ServerError' };
type Reply = Parameters<Frames['reply']>[2];
const FAILURE: Reply = { isSucc: false, err: SERVER_ERROR };
/** How many of the servers' latest frames are kept, to name the calls that failed. */
const FRAMES_KEPT = 200;

type Deliver = (frame: Uint8Array) => void;
/** Gets a frame on its way, and returns the frame that arrives in its place. With null, none arrives. */
export type Tamper = (frame: Uint8Array) => Uint8Array | null;

/** What lies between the client and the stand-in in a test: real frames, no network, and faults on request. */
export class Line {
  private readonly requests: { route: string; request: unknown }[] = [];
  private readonly replies = new Map<string, Reply>();
  /** How many replies never come, by route. */
  private readonly lost = new Map<string, number>();
  /** Replies that are held back until their promise is resolved, by route. */
  private readonly gates = new Map<string, Promise<void>>();
  private readonly sockets = new Set<(code: number, reason: string) => void>();
  private hangUp = () => {};
  /** What HTTP requests get that are under way when the client's page ends. */
  private readonly hungUp = new Promise<HttpResponse>((resolve) => {
    this.hangUp = () => resolve({ isSucc: false, err: NO_NETWORK });
  });
  private readonly tampers = { up: new Map<string, Tamper>(), down: new Map<string, Tamper>() };
  /** What a stalled line holds back. Null while it isn't stalled. */
  private held: (() => unknown)[] | null = null;
  private stopStallTimer = () => {};
  private isDown = false;
  /** True once the client's page is gone. */
  private hasEnded = false;
  private readonly latest: { frame: Uint8Array; hasArrived: boolean }[] = [];
  /** How many seconds everything that the servers send is on its way. */
  private transit = 0;
  private underWay = 0;

  /** What happens to all calls for which no test has planned anything. */
  fate: 'answered' | 'refused' | 'lost' = 'answered';
  /** The name of the test chooses the mood and the kind of refusal, so that a failure repeats. */
  mood: Mood = moodFor(nameOfTest());
  /** Asked when a call or its reply sets out: whether the client's page ends now, so that it never arrives. */
  endsAt: ((way: 'up' | 'down', route: string) => boolean) | null = null;
  private readonly refusal: Refusal = refusalFor(nameOfTest());
  /** How the server uses what the protocol leaves to it. */
  manner: Manner = mannerFor(nameOfTest());
  /** How many frames are still to come because the server is slow. */
  private late = 0;
  /** The clock of the client's page. The world's own stands still where several clients share a world. */
  clock: World['clock'];

  /** Routes that the client has called and nobody serves. The test fails when it ends, unless it clears them. */
  readonly unanswered = new Set<string>();

  /** A test that gives the line another world has restarted the server. */
  constructor(public world: World) {
    this.clock = world.clock;
    onTestFinished(() => {
      const missing = [...this.unanswered].map((route) => `serve('${route}', …)`);
      if (missing.length) throw new Error(`No file that sandbox/areas.ts names has ${missing.join(' or ')}`);
    });
  }

  /** The requests that the client has sent on a route, oldest first. */
  calls<R extends ApiRoute>(route: R): Req<R>[] {
    return this.requests.filter((one) => one.route === route).map((one) => one.request as Req<R>);
  }

  /** The latest calls that a server refused, or whose reply has not arrived, oldest first. */
  failedCalls(): string[] {
    return this.latest.flatMap(({ frame, hasArrived }) => {
      const read = isHeartbeat(frame) ? null : this.world.frames.readServer(frame);
      if (read?.kind !== 'reply') return [];
      const { service, result } = read;
      if (!hasArrived) return [`${service.name}: no reply`];
      if (!result.isSucc) return [`${service.name}: ${result.err.message}`];
      const { code } = result.res as { code?: GAME_CODE };
      return code ? [`${service.name}: refused with ${GAME_CODE[code]}`] : [];
    });
  }

  /** How often the client has sent the same request, by route and content. */
  repeats(): Map<string, number> {
    const counts = new Map<string, number>();
    for (const { route, request } of this.requests) {
      const key = `${route} ${JSON.stringify(request)}`;
      counts.set(key, (counts.get(key) ?? 0) + 1);
    }
    return counts;
  }

  /** The server refuses the next call of this route and changes nothing. Without a `code`, it may also fail. */
  refuse(route: ApiRoute, code?: GAME_CODE): void {
    this.replies.set(route, code === undefined ? this.refusalReply : { isSucc: true, res: { code } });
  }

  private get refusalReply(): Reply {
    return this.refusal === 'failure' ? FAILURE : { isSucc: true, res: { code: GAME_CODE.FAILED } };
  }

  /** The server fails the next call of this route, as after a crash. Such a reply holds no code. */
  fail(route: ApiRoute): void {
    this.replies.set(route, FAILURE);
  }

  /** The next call gets this reply, which the stand-in server would never give. It is not carried out. */
  reply<R extends ApiRoute>(route: R, res: Res<R>): void {
    this.replies.set(route, { isSucc: true, res });
  }

  /** The next calls are carried out, but their replies never come: the client gives up some seconds later. */
  lose(route: ApiRoute, calls = 1): void {
    this.lost.set(route, calls);
  }

  /**
   * The next call is carried out, but its reply waits for a call of the returned function. Messages overtake it. A
   * message can wait too.
   */
  delay(route: ApiRoute | MsgRoute): () => void {
    let release = () => {};
    this.gates.set(route, new Promise((resolve) => (release = resolve)));
    return release;
  }

  /** From now on everything that the servers send takes so many seconds. Its order stays. */
  slow(seconds: number): void {
    this.transit = seconds;
  }

  /** Breaks all sockets, as a broken network does. New ones fail for so many seconds. */
  cut(seconds = 0): void {
    for (const close of [...this.sockets]) close(BROKEN, '');
    if (seconds) this.turnAway(seconds);
  }

  /** The client's page ends at this moment: what it has sent arrives, and it neither sends nor hears any more. */
  end(): void {
    this.flow();
    this.hasEnded = true;
    this.isDown = true;
    this.cut();
    // The next page has the same modules here. A call that never ends would hold up their later ones.
    this.hangUp();
  }

  /** For so many seconds new sockets fail. Open ones stay open. */
  turnAway(seconds: number): void {
    this.isDown = true;
    this.world.clock.after(seconds * 1000, () => (this.isDown = false));
  }

  /**
   * For so many seconds nothing arrives, not even a handshake or a goodbye; then everything does at once. The latest
   * call decides when.
   */
  stall(seconds: number): void {
    this.held ??= [];
    this.stopStallTimer();
    this.stopStallTimer = this.world.clock.after(seconds * 1000, () => this.flow());
  }

  private flow(): void {
    const held = this.held ?? [];
    this.held = null;
    this.stopStallTimer();
    for (const arrive of held) this.carry(arrive);
  }

  /** Ends a stall, and all faults that are still to come. Replies that were lost stay lost. */
  calm(): void {
    this.flow();
    this.fate = 'answered';
    this.transit = 0;
    this.replies.clear();
    this.gates.clear();
    this.lost.clear();
    this.tampers.up.clear();
    this.tampers.down.clear();
  }

  /** Passes the next frame of a route through `tamper`, on its way up to the server or down to the client. */
  tamper(way: 'up' | 'down', route: ApiRoute | MsgRoute, tamper: Tamper): void {
    this.tampers[way].set(route, tamper);
  }

  /** Whether the server still has to send what other servers would have sent at once. */
  get isLate(): boolean {
    return this.late > 0;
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
        current?.abandon();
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
          const manners = this.newManners();
          this.toServer(body, reply, async (arrived) => {
            const call = this.world.frames.readClient(arrived);
            const refusal = call.kind === 'call' && manners.receive(call);
            if (refusal) return this.toClient(refusal, reply);
            const { frame, later } = await answer(arrived, { world: this.world, host: HOST, connection: null });
            const changed = frame && manners.rewrite(frame);
            if (changed) this.toClient(changed, reply);
            for (const step of later) void this.world.guard(step);
          });
        });
        return { response: Promise.race([response, this.hungUp]), cancel() {} };
      },
    };
  }

  /** The client's end of a new socket. */
  private connect(events: SocketEvents) {
    let isHeard = true;
    const manners = this.newManners();
    const receive: Deliver = (frame) => {
      if (!isHeard || !this.sockets.has(close)) return;
      manners.deliver(frame);
      events.message(frame);
    };
    const close = (code: number, reason: string) => {
      server.readyState = 0;
      this.carry(() => {
        if (!this.sockets.delete(close)) return;
        server.emit('close');
        if (isHeard) events.close(code, reason);
      });
    };
    const answering = new Answering(
      this.world.frames,
      () => this.mood,
      (step) => this.carry(step),
    );
    const server = Object.assign(new EventEmitter(), {
      OPEN: 1,
      readyState: 1,
      bufferedAmount: 0,
      send: (frame: Uint8Array) => {
        if (isHeartbeat(frame)) return this.toClient(frame, receive);
        const changed = manners.rewrite(frame);
        if (changed) answering.pass(changed, () => this.afterDelay(manners, changed, receive));
      },
      ping: (): boolean => server.emit('pong'),
      terminate: () => close(BROKEN, ''),
      close,
    });
    this.sockets.add(close);
    new Connection(this.world, HOST, server as unknown as WebSocket);
    if (this.isDown) close(BROKEN, '');
    else this.carry(() => isHeard && events.open());
    return {
      close,
      abandon: () => (isHeard = false),
      send: (frame: Uint8Array) =>
        this.toServer(frame, receive, (arrived) => {
          const read = isHeartbeat(arrived) ? null : this.world.frames.readClient(arrived);
          if (read?.kind === 'call') {
            const refusal = manners.receive(read);
            if (refusal) return this.toClient(refusal, receive);
            answering.begin();
          }
          server.emit('message', arrived, true);
        }),
    };
  }

  private newManners(): Manners {
    const { frames, proto } = this.world;
    return new Manners(
      frames,
      proto,
      () => this.clock.now(),
      () => this.manner,
      unheardIn(this.world),
    );
  }

  private afterDelay(manners: Manners, frame: Uint8Array, deliver: Deliver): void {
    const delay = manners.delayOf(frame);
    if (!delay) {
      this.toClient(frame, deliver);
      return;
    }
    this.late++;
    this.clock.after(delay, () => {
      this.late--;
      this.toClient(frame, deliver);
    });
  }

  private toServer(frame: Uint8Array, reply: Deliver, deliver: Deliver): void {
    if (this.hasEnded) return;
    const call = isHeartbeat(frame) ? null : this.world.frames.readClient(frame);
    if (call?.kind === 'call') {
      if (this.endsAt?.('up', call.service.name)) return void this.end();
      this.requests.push({ route: call.service.name, request: call.record });
      const result = take(this.replies, call.service.name) ?? (this.fate === 'refused' && this.refusalReply);
      if (result) {
        const written = this.world.frames.reply(call.service, call.serial, result);
        if (!written.isSucc) throw written.err;
        this.toClient(written.frame, reply);
        return;
      }
      if (!handlers.has(call.service.name)) this.unanswered.add(call.service.name);
    }
    const arrived = this.tampered('up', call?.service?.name, frame);
    if (arrived) this.carry(() => deliver(arrived));
  }

  private toClient(frame: Uint8Array, deliver: Deliver): void {
    const entry = { frame, hasArrived: false };
    this.latest.push(entry);
    if (this.latest.length > FRAMES_KEPT) this.latest.shift();
    const isWatched =
      (this.endsAt || this.fate === 'lost' || this.lost.size || this.gates.size || this.tampers.down.size) &&
      !isHeartbeat(frame);
    const read = isWatched ? this.world.frames.readServer(frame) : null;
    const route = read && read.kind !== 'invalid' ? read.service.name : '';
    if (read?.kind === 'reply' && this.endsAt?.('down', route)) this.end();
    if (this.hasEnded) return;
    if (this.fate === 'lost' && read?.kind === 'reply') return;
    const lost = take(this.lost, route);
    if (lost) return void (lost > 1 && this.lost.set(route, lost - 1));
    const gate = take(this.gates, route);
    const arrived = this.tampered('down', route, frame);
    const arrive = (whole: Uint8Array) => {
      entry.hasArrived = true;
      deliver(whole);
    };
    const goOn = () => arrived && this.carry(() => arrive(arrived));
    if (gate) void gate.then(goOn);
    else if (this.transit) this.world.clock.after(this.transit * 1000, goOn);
    else goOn();
  }

  private tampered(way: 'up' | 'down', route = '', frame: Uint8Array): Uint8Array | null {
    const tamper = take(this.tampers[way], route);
    return tamper ? tamper(frame) : frame;
  }

  /** Each frame arrives in a turn of its own, and all in their order. */
  private carry(arrive: () => unknown): void {
    if (this.held) return void this.held.push(arrive);
    this.underWay++;
    setImmediate(() => {
      this.underWay--;
      arrive();
    });
  }
}

/** The calls that a server has carried out, and whose replies no client has heard. They outlive the client's page. */
const unheardByWorld = new WeakMap<World, Unheard>();
function unheardIn(world: World): Unheard {
  const unheard = unheardByWorld.get(world) ?? new Set();
  unheardByWorld.set(world, unheard);
  return unheard;
}

function take<T>(table: Map<string, T>, key: string): T | undefined {
  const value = table.get(key);
  table.delete(key);
  return value;
}
