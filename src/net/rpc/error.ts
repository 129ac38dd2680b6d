import { setOwn } from '../../protocols/codec/reader';

export type ErrorKind = 'NetworkError' | 'ServerError' | 'ClientError' | 'ApiError';

/** The error as it is sent. Servers may add more fields. */
export interface ErrorRecord {
  message: string;
  type: ErrorKind;
  code?: string | number;
  [detail: string]: unknown;
}

/** Why a call or a message failed, with all fields that the server sent. */
export class RpcError implements ErrorRecord {
  message = '';
  type: ErrorKind = 'ClientError';
  declare code?: string | number;
  /** Status of a failed HTTP request. */
  declare httpCode?: number;
  [detail: string]: unknown;

  constructor(record: ErrorRecord) {
    for (const [name, value] of Object.entries(record)) {
      // A field named like a method, such as `toString`, would make the error impossible to print.
      if (value !== undefined && !(name in Object.prototype)) setOwn(this, name, value);
    }
  }

  toString(): string {
    return `[Rpc ${this.type}]: ${this.message}`;
  }
}

export const networkError = (details: { code?: string; httpCode?: number } = {}) =>
  new RpcError({ message: 'Network Error', type: 'NetworkError', ...details });

export const timeoutError = () => new RpcError({ message: 'Request Timeout', type: 'NetworkError', code: 'TIMEOUT' });

export const clientError = (message: string, code: string) => new RpcError({ message, type: 'ClientError', code });

/** The result of a call without a connection: nothing was sent. */
export const notConnected = () => clientError('WebSocket is not connected', 'WS_NOT_OPEN');
