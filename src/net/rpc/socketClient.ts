import type { Msg, MsgRoute } from '../../protocols';
import { failed, RpcClient, type RpcOptions } from './client';
import { notConnected, RpcError } from './error';
import { HEARTBEAT_FRAME, isHeartbeat } from './frames';
import type { Log, SocketAdapter } from './seams';

export type SocketStatus = 'CLOSED' | 'OPENING' | 'OPENED' | 'CLOSING';
export type ConnectResult = { isSucc: true } | { isSucc: false; errMsg: string };
export type SendResult = { isSucc: true } | { isSucc: false; err: RpcError };
export interface Disconnected {
  reason: string;
  isManual: boolean;
}
/**
 * A hook receives the output of the previous hook. If a hook returns null or undefined, the hooks after it do not run.
 */
export type Hook<T> = (input: T) => T | null | undefined | Promise<T | null | undefined>;
type Handler = (message: unknown, route: MsgRoute) => unknown;

export interface SocketOptions extends RpcOptions {
  /** Milliseconds from a pong to the next ping, and from a ping to the latest moment for its pong. */
  heartbeat: { interval: number; timeout: number };
  log?: Log;
}

interface Waiter<T> {
  readonly promise: Promise<T>;
  finish(result: T): void;
}

const CONNECT_TIMEOUT_MS = 10_000;
const DISCONNECT_TIMEOUT_MS = 1000;
const TIMEOUT_CLOSE_CODE = 3000;

/** Makes calls and exchanges messages over a WebSocket. Can connect again after a loss, but never does so by itself. */
export class RpcSocketClient extends RpcClient {
  status: SocketStatus = 'CLOSED';
  /** Whether the server has sent anything, if only a pong, since the latest connect. */
  hasHeard = false;
  /** Milliseconds between the last answered ping and its pong. */
  heartbeatLatency = 0;
  readonly preConnectHooks: Hook<object>[] = [];
  readonly postConnectHooks: Hook<object>[] = [];
  readonly postDisconnectHooks: Hook<Disconnected>[] = [];
  /** Run when a frame could not be read and was dropped. */
  readonly unreadableHooks: Hook<object>[] = [];

  private readonly listeners = new Map<string, Set<Handler>>();
  private readonly log: Log;
  private connecting: Waiter<ConnectResult> | null = null;
  private disconnecting: Waiter<void> | null = null;
  private pingTime: number | null = null;
  private stopConnectTimer: (() => void) | null = null;
  private stopHeartbeatTimer: (() => void) | null = null;

  constructor(
    protected override readonly options: SocketOptions,
    private readonly socket: SocketAdapter,
  ) {
    super(options);
    this.log = options.log ?? console.error;
  }

  get isConnected(): boolean {
    return this.status === 'OPENED';
  }

  /** Whether a ping is still without an answer. */
  get isInDoubt(): boolean {
    return this.pingTime !== null;
  }

  /** Finds out at once whether the connection still carries anything, before the next heartbeat would. */
  check(): void {
    if (this.isInDoubt) return;
    this.stopHeartbeat();
    this.ping();
  }

  async sendMessage<R extends MsgRoute>(route: R, message: Msg<R>): Promise<SendResult> {
    if (!this.frames.find('msg', route)) this.log(`Invalid msg name: ${route}`);
    const written = this.frames.message(route, message);
    const err = written.isSucc ? await this.send(written.frame) : written.err;
    if (!err) return { isSucc: true };
    this.log('[SendMsgErr]', err);
    return failed(err);
  }

  listen<R extends MsgRoute, H extends (message: Msg<R>, route: R) => unknown>(route: R, handler: H): H {
    let handlers = this.listeners.get(route);
    if (!handlers) {
      handlers = new Set();
      this.listeners.set(route, handlers);
    }
    handlers.add(handler as unknown as Handler);
    return handler;
  }

  connect(): Promise<ConnectResult> {
    if (this.isConnected) return Promise.resolve({ isSucc: true });
    // Wait, or the old socket's close event would be taken for the new socket's.
    if (this.disconnecting) return this.disconnecting.promise.then(() => this.connect());
    if (!this.connecting) {
      this.connecting = waiter();
      void this.open(this.connecting);
    }
    return this.connecting.promise;
  }

  /** Ends the connect that is under way, so that the next one begins anew. */
  stopConnecting(): void {
    this.giveUp('Connect given up');
  }

  disconnect(): Promise<void> {
    if (this.disconnecting) return this.disconnecting.promise;
    if (this.status === 'CLOSED') {
      // `preConnectHooks` may still be running; this keeps the socket from opening after them.
      this.failConnect();
      return Promise.resolve();
    }
    const { promise, finish } = waiter<void>();
    const stopTimer = this.options.clock.after(DISCONNECT_TIMEOUT_MS, () =>
      this.onClose('Connection closed, but not received ws.onClose event.'),
    );
    this.disconnecting = {
      promise,
      finish: () => {
        stopTimer();
        finish();
      },
    };
    this.status = 'CLOSING';
    this.closeSocket(1000, '');
    return promise;
  }

  protected serialOnWire(serial: number): number {
    return serial;
  }

  protected transmit(frame: Uint8Array, serial: number): null {
    void this.send(frame).then((err) => err && this.finish(serial, failed(err)));
    return null;
  }

  private async send(frame: Uint8Array): Promise<RpcError | null> {
    return this.isConnected ? this.socket.send(frame) : notConnected();
  }

  private async open(attempt: Waiter<ConnectResult>): Promise<void> {
    const isAllowed = await this.runHooks(this.preConnectHooks, {});
    if (this.connecting !== attempt) return;
    if (!isAllowed) {
      this.failConnect();
      return;
    }
    try {
      this.status = 'OPENING';
      this.hasHeard = false;
      this.stopConnectTimer = this.options.clock.after(CONNECT_TIMEOUT_MS, () => this.giveUp('Connect timeout'));
      this.socket.open(this.options.server, ['buffer'], {
        open: () => this.onOpen(),
        error: (event) => this.onError(event),
        close: (_code, reason) => this.onClose(reason),
        message: (data) => this.onMessage(data),
      });
    } catch (error) {
      this.log(error);
      this.status = 'CLOSED';
      this.finishConnect({ isSucc: false, errMsg: error instanceof Error ? error.message : String(error) });
    }
  }

  private onOpen(): void {
    if (!this.connecting || this.status !== 'OPENING') return;
    this.status = 'OPENED';
    this.finishConnect({ isSucc: true });
    // The ping is always the first frame, so it goes out before the hooks send any.
    this.ping();
    void this.runHooks(this.postConnectHooks, {});
  }

  private onError(event: unknown): void {
    this.log('[WebSocket Error]', event);
    this.failConnect();
  }

  private onClose(reason: string): void {
    if (this.status === 'CLOSED') return;
    const isManual = this.disconnecting !== null;
    const wasOpen = this.status === 'OPENED' || isManual;
    this.status = 'CLOSED';
    this.failConnect();
    this.stopHeartbeat();
    this.disconnecting?.finish();
    this.disconnecting = null;
    if (wasOpen) void this.runHooks(this.postDisconnectHooks, { reason, isManual });
    const message = reason || 'Lost connection to server';
    this.finishAll(failed(new RpcError({ message, type: 'NetworkError', code: 'LOST_CONN' })));
  }

  private onMessage(data: Uint8Array | string): void {
    if (!this.isConnected) return;
    this.hasHeard = true;
    if (typeof data !== 'string' && isHeartbeat(data)) {
      this.onPong();
      return;
    }
    const frame = this.frames.readServer(data);
    if (frame.kind === 'invalid') {
      this.log(`ParseServerOutputError: ${frame.reason}`);
      if (typeof data !== 'string') this.log('Please check the version of serviceProto between server and client');
      void this.runHooks(this.unreadableHooks, {});
    } else if (frame.kind === 'message') {
      this.deliver(frame.service.name as MsgRoute, frame.record);
    } else if (frame.serial !== undefined) this.finish(frame.serial, frame.result);
  }

  /** Passes a message to its handlers. Also for what a client concludes, and the server need not have told. */
  deliver(route: MsgRoute, message: unknown): void {
    for (const handler of [...(this.listeners.get(route) ?? [])]) {
      void this.guard('[MsgHandlerError]', () => handler(message, route));
    }
  }

  private ping(): void {
    if (!this.isConnected || this.pingTime !== null) return;
    this.pingTime = this.options.clock.now();
    this.stopHeartbeatTimer = this.options.clock.after(this.options.heartbeat.timeout, () => {
      this.log('[Heartbeat] Heartbeat timeout, the connection disconnected automatically.');
      this.giveUp('Heartbeat timeout');
    });
    void this.socket.send(HEARTBEAT_FRAME);
  }

  private onPong(): void {
    if (this.pingTime === null) return;
    this.heartbeatLatency = this.options.clock.now() - this.pingTime;
    this.stopHeartbeat();
    this.stopHeartbeatTimer = this.options.clock.after(this.options.heartbeat.interval, () => this.ping());
  }

  private stopHeartbeat(): void {
    this.stopHeartbeatTimer?.();
    this.stopHeartbeatTimer = null;
    this.pingTime = null;
  }

  /** Acts at once as if the socket had closed, since the close event of a dead connection comes late or never. */
  private giveUp(reason: string): void {
    this.closeSocket(TIMEOUT_CLOSE_CODE, reason);
    this.onClose(reason);
  }

  private closeSocket(code: number, reason: string): void {
    try {
      this.socket.close(code, reason);
    } catch (error) {
      this.log('[WsCloseError]', error);
    }
  }

  private failConnect(): void {
    if (!this.connecting) return;
    const errMsg = `Failed to connect to WebSocket server: ${this.options.server}`;
    this.log(errMsg);
    this.finishConnect({ isSucc: false, errMsg });
  }

  private finishConnect(result: ConnectResult): void {
    this.stopConnectTimer?.();
    this.connecting?.finish(result);
    this.connecting = null;
  }

  /** Resolves to whether all hooks have run. */
  private async runHooks<T>(hooks: readonly Hook<T>[], input: T): Promise<boolean> {
    let output: T | null | undefined = input;
    try {
      for (const hook of hooks) {
        output = await hook(output);
        if (output === null || output === undefined) return false;
      }
      return true;
    } catch (error) {
      this.log('Uncaught FlowError:', error);
      return false;
    }
  }

  private async guard(title: string, run: () => unknown): Promise<void> {
    try {
      await run();
    } catch (error) {
      this.log(title, error);
    }
  }
}

function waiter<T>(): Waiter<T> {
  let finish!: (result: T) => void;
  const promise = new Promise<T>((resolve) => {
    finish = resolve;
  });
  return { promise, finish };
}
