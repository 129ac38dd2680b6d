/** WebSockets and HTTP requests in browsers, and in Node.js with the class of the package `ws`. */
import { networkError, RpcError, timeoutError } from './error';
import type { Clock, HttpAdapter, HttpRequest, HttpResponse, SocketAdapter, SocketEvents } from './seams';

/**
 * Only the members the adapter touches, so that a class other than the browser's own can be passed
 * in.
 */
interface WebSocketLike {
  binaryType: string;
  onopen: unknown;
  onerror: unknown;
  onclose: unknown;
  onmessage: unknown;
  send(data: Uint8Array): void;
  close(code?: number, reason?: string): void;
}
export type SocketClass = new (address: string, protocols: string[]) => WebSocketLike;

export class BrowserSocketAdapter implements SocketAdapter {
  /**
   * Null once `close` is called or the close event arrives, so that `send` fails from then on.
   */
  private socket: WebSocketLike | null = null;
  /** The newest socket, which may already be closing. Events of older sockets are ignored. */
  private latest: WebSocketLike | null = null;

  constructor(private readonly Socket: SocketClass = WebSocket as unknown as SocketClass) {}

  open(address: string, protocols: string[], events: SocketEvents): void {
    this.socket?.close();
    this.socket = null;
    const socket = new this.Socket(address, protocols);
    // Compares at the time of the event: when a second `open` has replaced this socket, its late
    // close event can't clear the new one.
    const current =
      <E>(handle: (event: E) => void) =>
      (event: E) => {
        if (this.latest === socket) handle(event);
      };
    // Browsers deliver binary data as a `Blob` by default, which `onmessage` below would drop.
    socket.binaryType = 'arraybuffer';
    socket.onopen = current(() => events.open());
    socket.onerror = current((event) => events.error(event));
    socket.onclose = current(({ code, reason }: CloseEvent) => {
      this.socket = null;
      events.close(code, reason);
    });
    socket.onmessage = current(({ data }: MessageEvent) => {
      if (typeof data === 'string') events.message(data);
      else if (data instanceof ArrayBuffer) events.message(new Uint8Array(data));
    });
    this.socket = socket;
    this.latest = socket;
  }

  /**
   * Leaves `latest` as it is, so the close event of this socket still reaches `events.close`.
   */
  close(code: number, reason: string): void {
    const { socket } = this;
    this.socket = null;
    socket?.close(code, reason);
  }

  /**
   * Null means that the socket took the frame, not that it arrived. Without a socket, the access
   * to null throws inside the `try` and ends as `SEND_BUF_ERR` too.
   */
  async send(frame: Uint8Array): Promise<RpcError | null> {
    try {
      this.socket!.send(frame);
      return null;
    } catch {
      return networkError({ code: 'SEND_BUF_ERR' });
    }
  }
}

export class BrowserHttpAdapter implements HttpAdapter {
  constructor(private readonly clock: Clock) {}

  /**
   * After `cancel`, `response` doesn't reject: it resolves to a network error with `httpCode` 0.
   */
  fetch(request: HttpRequest): { response: Promise<HttpResponse>; cancel(): void } {
    const abort = new AbortController();
    return { response: this.request(request, abort), cancel: () => abort.abort() };
  }

  private async request(request: HttpRequest, abort: AbortController): Promise<HttpResponse> {
    const { address, method, headers, timeout } = request;
    // An abort by the timer and one by `cancel` both end in the `catch`; this flag tells them
    // apart.
    let isLate = false;
    const stopTimer =
      timeout > 0
        ? this.clock.after(timeout, () => {
            isLate = true;
            abort.abort();
          })
        : null;
    try {
      const body = request.body as Uint8Array<ArrayBuffer>;
      const response = await fetch(address, { method, headers, body, signal: abort.signal });
      // Awaited inside the `try`, so the time-out also covers the reading of the body.
      return httpResponse(response.status, new Uint8Array(await response.arrayBuffer()));
    } catch {
      return { isSucc: false, err: isLate ? timeoutError() : networkError({ httpCode: 0 }) };
    } finally {
      stopTimer?.();
    }
  }
}

/** Status 500 counts as a success too, because refused calls have this status and a normal reply. */
export function httpResponse(status: number, body: Uint8Array): HttpResponse {
  // Any other status loses its body: 404 gives a `ServerError` with `httpCode` 404, and so does
  // 204 with its own number.
  if (status === 200 || status === 500) return { isSucc: true, body };
  const err = new RpcError({ message: `HTTP Error ${status}`, type: 'ServerError', httpCode: status });
  return { isSucc: false, err };
}
