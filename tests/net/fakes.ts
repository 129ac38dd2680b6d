import { type CallResult, Frames, HEARTBEAT_FRAME, isHeartbeat } from '../../src/net/rpc/frames';
import type { Clock, SocketAdapter, SocketEvents } from '../../src/net/rpc/seams';
import { serviceProto } from '../../src/protocols';

export class FakeClock implements Clock {
  private time = 0;
  private timers: { due: number; fn: () => void }[] = [];

  now = () => this.time;

  after = (ms: number, fn: () => void) => {
    const timer = { due: this.time + ms, fn };
    this.timers.push(timer);
    return () => {
      this.timers = this.timers.filter((one) => one !== timer);
    };
  };

  /** Lets time pass: runs the timers that are due, in order, and lets promises settle after each. */
  async pass(ms: number): Promise<void> {
    const end = this.time + ms;
    await settle();
    for (;;) {
      const next = this.timers.filter(({ due }) => due <= end).sort((a, b) => a.due - b.due)[0];
      if (!next) break;
      this.timers = this.timers.filter((one) => one !== next);
      this.time = next.due;
      next.fn();
      await settle();
    }
    this.time = end;
  }
}

export const settle = () => new Promise<void>((resolve) => setImmediate(resolve));

/** A socket for tests. The test reads what the client has sent, and answers in place of a server. */
export class FakeSocket implements SocketAdapter {
  static readonly frames = new Frames(serviceProto);
  address = '';
  protocols: string[] = [];
  sent: Uint8Array[] = [];
  closed: [number, string][] = [];
  opened = 0;
  events!: SocketEvents;
  answersPings = true;
  /** What happens at the next connects; with "wait" there is no answer. */
  onOpen: 'accept' | 'refuse' | 'wait' = 'accept';
  confirmsClose = true;

  open(address: string, protocols: string[], events: SocketEvents): void {
    Object.assign(this, { address, protocols, events });
    this.opened++;
    const { onOpen } = this;
    if (onOpen === 'accept') queueMicrotask(() => events.open());
    if (onOpen === 'refuse') queueMicrotask(() => events.close(1006, ''));
  }

  close(code: number, reason: string): void {
    this.closed.push([code, reason]);
    if (this.confirmsClose) queueMicrotask(() => this.events.close(code, reason));
  }

  async send(frame: Uint8Array): Promise<null> {
    this.sent.push(frame);
    if (isHeartbeat(frame) && this.answersPings) queueMicrotask(() => this.events.message(HEARTBEAT_FRAME));
    return null;
  }

  /** The calls and messages that the client has sent, without pings. */
  get received() {
    return this.sent.filter((frame) => !isHeartbeat(frame)).map((frame) => FakeSocket.frames.readClient(frame));
  }

  get routes(): (string | undefined)[] {
    return this.received.map(({ service }) => service?.name);
  }

  reply(serial: number, result: CallResult): void {
    const call = this.received.find((frame) => frame.kind === 'call' && frame.serial === serial);
    this.deliver(FakeSocket.frames.reply(call!.service!, serial, result));
  }

  push(route: string, record: unknown): void {
    this.deliver(FakeSocket.frames.push(route, record));
  }

  private deliver(written: ReturnType<Frames['push']>): void {
    if (!written.isSucc) throw new Error(written.err.message);
    this.events.message(written.frame);
  }
}
