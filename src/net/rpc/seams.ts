/** What the clients need from their surroundings. Browsers, mini-game hosts, Node.js and tests each bring their own. */
import type { RpcError } from './error';

/** The current time, and timers. */
export interface Clock {
  /** Monotonic, in milliseconds. */
  now(): number;
  /** Calls `fn` once after `ms` milliseconds. The returned function cancels the call. */
  after(ms: number, fn: () => void): () => void;
}

export interface SocketEvents {
  open(): void;
  error(event: unknown): void;
  close(code: number, reason: string): void;
  message(data: Uint8Array | string): void;
}

/** Has one socket at a time: after `open`, no events of an earlier socket are passed on. */
export interface SocketAdapter {
  open(address: string, protocols: string[], events: SocketEvents): void;
  close(code: number, reason: string): void;
  /** Resolves to null if the frame was accepted for sending. */
  send(frame: Uint8Array): Promise<RpcError | null>;
}

export interface HttpRequest {
  address: string;
  method: 'POST';
  headers: Record<string, string>;
  body: Uint8Array;
  /** In milliseconds; 0 means without limit. */
  timeout: number;
}

export type HttpResponse = { isSucc: true; body: Uint8Array } | { isSucc: false; err: RpcError };

export interface HttpAdapter {
  fetch(request: HttpRequest): { response: Promise<HttpResponse>; cancel(): void };
}

export type Log = (...parts: unknown[]) => void;
