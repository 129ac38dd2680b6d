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
      const stopTimer = timeout > 0 ? clock.after(timeout, () => this.finish(serial, failed(timeoutError()))) : null;
      let giveUp: (() => void) | null = null;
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

  /** Ends a call. A later reply to it is ignored. */
  protected finish(serial: number, result: CallResult): void {
    const end = this.pending.get(serial);
    this.pending.delete(serial);
    end?.(result);
  }

  protected finishAll(result: CallResult): void {
    for (const serial of [...this.pending.keys()]) this.finish(serial, result);
  }

  private nextSerial(): number {
    this.lastSerial = this.lastSerial === Number.MAX_SAFE_INTEGER ? 1 : this.lastSerial + 1;
    return this.lastSerial;
  }
}

export const failed = (err: RpcError) => ({ isSucc: false, err }) as const;
