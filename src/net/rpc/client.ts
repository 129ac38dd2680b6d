import type { ApiRoute, Req, Res } from '../../protocols';
import type { ServiceProto } from '../../protocols/proto';
import { type RpcError, timeoutError } from './error';
import { type CallResult, Frames, type Service } from './frames';
import type { Clock } from './seams';

export interface RpcOptions {
  proto: ServiceProto;
  server: string;
  clock: Clock;
  /** How long a call waits for its reply, in milliseconds; 0 means without limit. */
  timeout: number;
}

/** Makes calls and matches replies to them, over WebSocket or HTTP. Calls never throw. */
export abstract class RpcClient {
  protected readonly frames: Frames;
  private readonly pending = new Map<number, (result: CallResult) => void>();
  /** Calls that have ended by their time-out, and whose replies may still come. */
  private readonly overdue = new Map<number, (result: CallResult) => void>();
  private lastSerial = 0;

  constructor(protected readonly options: RpcOptions) {
    this.frames = new Frames(options.proto);
  }

  async call<R extends ApiRoute>(route: R, request: Req<R>): Promise<CallResult<Res<R>>> {
    const serial = this.nextSerial();
    const written = this.frames.call(route, request, this.serialOnWire(serial));
    if (!written.isSucc) return written;
    return (await new Promise<CallResult>((resolve) => {
      const { clock, timeout } = this.options;
      let giveUp: (() => void) | null = null;
      const stopTimer = timeout > 0 ? clock.after(timeout, () => this.timeOut(serial, giveUp === null)) : null;
      this.pending.set(serial, (result) => {
        stopTimer?.();
        giveUp?.();
        resolve(result);
      });
      giveUp = this.transmit(written.frame, serial, this.frames.find('api', route)!);
    })) as CallResult<Res<R>>;
  }

  /** Sends a call's frame. May return a function that cancels the call. */
  protected abstract transmit(frame: Uint8Array, serial: number, service: Service): (() => void) | null;

  protected abstract serialOnWire(serial: number): number | undefined;

  /** Ends a call, or the wait for its late reply. */
  protected finish(serial: number, result: CallResult): void {
    const end = this.pending.get(serial) ?? this.overdue.get(serial);
    this.pending.delete(serial);
    this.overdue.delete(serial);
    end?.(result);
  }

  protected finishAll(result: CallResult): void {
    for (const serial of [...this.pending.keys(), ...this.overdue.keys()]) this.finish(serial, result);
  }

  /** The reply to a call that can't be cancelled may still come, as `late` of the result. */
  private timeOut(serial: number, mayComeLate: boolean): void {
    const late = mayComeLate && new Promise<CallResult>((resolve) => this.overdue.set(serial, resolve));
    const end = this.pending.get(serial);
    this.pending.delete(serial);
    end?.({ ...failed(timeoutError()), ...(late && { late }) });
  }

  private nextSerial(): number {
    this.lastSerial = this.lastSerial === Number.MAX_SAFE_INTEGER ? 1 : this.lastSerial + 1;
    return this.lastSerial;
  }
}

export const failed = (err: RpcError) => ({ isSucc: false, err }) as const;
