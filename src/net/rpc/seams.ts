/** What the clients need from outside. The game passes the engine's, headless programs Node's, tests their own. */
import type { RpcError } from './error';

/** The engine's backend is one. */
export interface Clock {
  /** Monotonic, in milliseconds. */
  now(): number;
  /** One-shot timer; the result cancels it. */
  after(ms: number, fn: () => void): () => void;
}

export interface SocketEvents {
  open(): void;
  error(event: unknown): void;
  close(code: number, reason: string): void;
  message(data: Uint8Array | string): void;
}

/** One socket at a time: nothing is heard of an earlier one after `open`. */
export interface SocketAdapter {
  open(address: string, protocols: string[], events: SocketEvents): void;
  close(code: number, reason: string): void;
  /** Null when the frame was taken. */
  send(frame: Uint8Array): Promise<RpcError | null>;
}

export interface HttpRequest {
  address: string;
  method: 'POST';
  headers: Record<string, string>;
  body: Uint8Array;
  /** In milliseconds; 0 for none. */
  timeout: number;
}

export type HttpResponse = { isSucc: true; body: Uint8Array } | { isSucc: false; err: RpcError };

export interface HttpAdapter {
  fetch(request: HttpRequest): { response: Promise<HttpResponse>; cancel(): void };
}

export type Log = (...parts: unknown[]) => void;
