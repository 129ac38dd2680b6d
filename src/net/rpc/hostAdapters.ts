/** WebSockets and HTTP requests in mini-game hosts, which have their own functions for them. */
import { httpResponse } from './browserAdapters';
import { networkError, type RpcError } from './error';
import type { HttpAdapter, HttpRequest, HttpResponse, Log, SocketAdapter, SocketEvents } from './seams';

interface HostSocket {
  onOpen(fn: () => void): void;
  onError(fn: (event: unknown) => void): void;
  onClose(fn: (event: { code: number; reason: string }) => void): void;
  onMessage(fn: (event: { data: ArrayBuffer | string }) => void): void;
  send(options: { data: ArrayBuffer; success(): void; fail(error: unknown): void }): void;
  close(options: { code?: number; reason?: string; fail?(error: unknown): void }): void;
}

interface HostRequest {
  url: string;
  data: ArrayBuffer;
  method: string;
  header: Record<string, string>;
  dataType: string;
  responseType: 'arraybuffer';
  success(response: { data: ArrayBuffer; statusCode: number }): void;
  fail(error: unknown): void;
}

/** The part of a host's interface (`wx`, `tt`) that the transports use. */
export interface MiniGameHost {
  connectSocket(options: { url: string; protocols: string[] }): HostSocket;
  request(options: HostRequest): { abort(): void };
}

/**
 * The current socket lives in one field, and null means there is none: before the first `open`,
 * after `close`, and once the socket has failed or closed.
 */
export class HostSocketAdapter implements SocketAdapter {
  private socket: HostSocket | null = null;

  constructor(
    private readonly host: MiniGameHost,
    private readonly log: Log = console.error,
  ) {}

  open(address: string, protocols: string[], events: SocketEvents): void {
    this.socket?.close({});
    const socket = this.host.connectSocket({ url: address, protocols });
    this.socket = socket;
    // Each `open` makes its own check over its own `socket`. Once a later socket has taken the
    // field, a late event of this one fails the check and doesn't reach the caller.
    const isCurrent = () => this.socket === socket;
    socket.onOpen(() => isCurrent() && events.open());
    socket.onError((event) => {
      if (!isCurrent()) return;
      // Emptied before closing, so that a close event caused by the next line isn't reported on
      // top of the error.
      this.socket = null;
      socket.close({});
      events.error(event);
    });
    socket.onClose(({ code, reason }) => {
      if (!isCurrent()) return;
      this.socket = null;
      events.close(code, reason);
    });
    socket.onMessage(
      ({ data }) => isCurrent() && events.message(typeof data === 'string' ? data : new Uint8Array(data)),
    );
  }

  close(code: number, reason: string): void {
    const { socket } = this;
    this.socket = null;
    socket?.close({
      code,
      reason,
      // If the host can't close with this code and reason, the close is tried once more without
      // them. It uses the local `socket`, since the field is already null, and passes no `fail`,
      // so a second failure can't start a loop.
      fail: (error) => {
        this.log('WebSocket closed failed', error);
        socket.close({});
      },
    });
  }

  send(frame: Uint8Array): Promise<RpcError | null> {
    return new Promise((resolve) => {
      // Failure is a resolved value, not a rejection: without a socket the caller gets a network
      // error at once, otherwise the host's callbacks decide.
      if (!this.socket) resolve(networkError());
      else
        this.socket.send({ data: bufferOf(frame), success: () => resolve(null), fail: () => resolve(networkError()) });
    });
  }
}

export class HostHttpAdapter implements HttpAdapter {
  constructor(private readonly host: MiniGameHost) {}

  fetch({ address, body, method, headers }: HttpRequest): { response: Promise<HttpResponse>; cancel(): void } {
    // A promise runs its executor at once, so this empty function is replaced by the aborting one
    // before `fetch` returns.
    let cancel = () => {};
    const response = new Promise<HttpResponse>((resolve) => {
      const task = this.host.request({
        url: address,
        data: bufferOf(body),
        method,
        header: headers,
        // With any value but "json", the host does not try to parse the reply.
        dataType: '其他',
        responseType: 'arraybuffer',
        success: ({ data, statusCode }) => resolve(httpResponse(statusCode, new Uint8Array(data))),
        fail: () => resolve({ isSucc: false, err: networkError() }),
      });
      cancel = () => task.abort();
    });
    return { response, cancel };
  }
}

/** A buffer with exactly these bytes. They are copied only if their buffer contains more. */
function bufferOf(bytes: Uint8Array): ArrayBuffer {
  // A view of 5 bytes on a buffer of 16 must be cut out, or the host would get all 16. With equal
  // lengths, the result is the caller's own buffer.
  const whole = bytes.byteLength === bytes.buffer.byteLength ? bytes : bytes.slice();
  return whole.buffer as ArrayBuffer;
}
