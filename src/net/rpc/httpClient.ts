/*
 * Sends each frame as a POST request of its own and turns the outcome into a call result.
 * `transmit` starts the request and, when the response resolves, passes what `read` made of it to
 * `finish` under the same serial.
 */
import { failed, RpcClient, type RpcOptions } from './client';
import { RpcError } from './error';
import type { CallResult, Service } from './frames';
import type { HttpAdapter, HttpResponse } from './seams';

/** Makes each call as an HTTP request. */
export class RpcHttpClient extends RpcClient {
  constructor(
    options: RpcOptions,
    private readonly http: HttpAdapter,
  ) {
    super(options);
  }

  protected serialOnWire(): undefined {}

  protected transmit(frame: Uint8Array, serial: number, service: Service): () => void {
    const { response, cancel } = this.http.fetch({
      address: this.options.server,
      method: 'POST',
      headers: { 'Content-Type': 'application/octet-stream' },
      body: frame,
      timeout: this.options.timeout,
    });
    void response.then((received) => this.finish(serial, this.read(received, service)));
    return cancel;
  }

  /**
   * A transport failure is already a call result and passes through unchanged. A body that holds
   * anything but a reply becomes a `ServerError`.
   */
  private read(response: HttpResponse, service: Service): CallResult {
    if (!response.isSucc) return response;
    const reply = this.frames.readServer(response.body, service);
    if (reply.kind === 'reply') return reply.result;
    return failed(new RpcError({ message: 'Parse server output error', type: 'ServerError' }));
  }
}
