/**
 * Writes and reads the frames of all connections. A frame is an envelope with the id of a service (a call or a message)
 * and the encoded record. Both the client and the stand-in servers use this file.
 */
import { Codec, type DecodeResult, messageOf } from '../../protocols/codec';
import { type ServiceProto, schemaPath } from '../../protocols/proto';
import { any, bytes, enumOf, f, interfaceOf, opt, type TypeNode, text, uint } from '../../protocols/schema';
import { clientError, type ErrorKind, type ErrorRecord, RpcError } from './error';

export type Service = ServiceProto['services'][number];

export interface ClientEnvelope {
  serviceId: number;
  body: Uint8Array;
  /** Only for calls over a WebSocket, where replies may arrive in any order. */
  serial?: number;
}

export interface ServerEnvelope {
  body?: Uint8Array;
  error?: ErrorRecord;
  serviceId?: number;
  serial?: number;
}

/** What a client tells of its own call besides the server's answer. */
interface CallNotes {
  /** The call pays for something, or gives something up. */
  spends?: boolean;
  /** The server refuses what it may have carried out before: the reply to the same call was lost. */
  isRepeat?: boolean;
  /** The answer to the same call, which was still open: whoever has made that one tells the player. */
  isShared?: boolean;
  /** The answer to a login that no longer counts. Only its code is left. */
  isDropped?: boolean;
}

export type CallResult<T = unknown> = CallNotes &
  (
    | {
        isSucc: true;
        res: T;
        /**
         * Resolves when messages have told the player the rest, to false if he was logged out before. Missing if there is
         * no rest.
         */
        told?: Promise<boolean>;
      }
    | {
        isSucc: false;
        err: RpcError;
        /** After a time-out: the reply that may still come, or another failure when the connection ends. */
        late?: Promise<CallResult<T>>;
        /** For a payment: call this when the player has seen by other means that it has worked. He may then pay again. */
        close?(): void;
      }
  );

export type FrameResult = { isSucc: true; frame: Uint8Array } | { isSucc: false; err: RpcError };

export type ServerFrame =
  | { kind: 'reply'; service: Service; serial?: number; result: CallResult }
  | { kind: 'message'; service: Service; record: unknown }
  | { kind: 'invalid'; reason: string };

export type ClientFrame =
  | { kind: 'call'; service: Service; serial?: number; record: unknown }
  | { kind: 'message'; service: Service; record: unknown }
  /** `service` and `serial` are set if at least the envelope could be read: the server can then refuse the call. */
  | { kind: 'invalid'; reason: string; service?: Service; serial?: number };

const KINDS: ErrorKind[] = ['NetworkError', 'ServerError', 'ClientError', 'ApiError'];
const errorCode: TypeNode = {
  type: 'Union',
  members: [
    { id: 0, type: text.node },
    { id: 1, type: { type: 'Number', scalarType: 'int' } },
  ],
};
const errorRecord: TypeNode = {
  ...interfaceOf([
    f('message', text),
    f('type', enumOf(KINDS.map((value, id) => ({ id, value })))),
    opt('code', { node: errorCode }),
  ]),
  indexSignature: { keyType: 'String', type: any().node },
};
const CLIENT_ENVELOPE = interfaceOf([f('serviceId', uint), f('body', bytes), opt('serial', uint)]);
const SERVER_ENVELOPE = interfaceOf([
  opt('body', bytes),
  opt('error', { node: errorRecord }),
  opt('serviceId', uint),
  opt('serial', uint),
]);

/** The frame of both ping and pong. */
export const HEARTBEAT_FRAME = new Uint8Array([0]);
export const isHeartbeat = (frame: Uint8Array) => frame.length === 1 && frame[0] === 0;

export class Frames {
  private readonly codec: Codec;
  private readonly byId = new Map<number, Service>();
  private readonly byName = { api: new Map<string, Service>(), msg: new Map<string, Service>() };

  constructor(proto: ServiceProto) {
    this.codec = new Codec(proto.types);
    for (const service of proto.services) {
      this.byId.set(service.id, service);
      this.byName[service.type].set(service.name, service);
    }
  }

  find(type: Service['type'], name: string): Service | null {
    return this.byName[type].get(name) ?? null;
  }

  /** Writes a call from the client. Over HTTP it has no serial. */
  call(name: string, record: unknown, serial?: number): FrameResult {
    const service = this.find('api', name);
    if (!service) return { isSucc: false, err: clientError(`Invalid api name: ${name}`, 'INVALID_API_NAME') };
    return this.toServer(service, record, 'Req', 'INPUT_DATA_ERR', serial);
  }

  /** Writes a message from the client. */
  message(name: string, record: unknown): FrameResult {
    const service = this.find('msg', name);
    if (!service) return { isSucc: false, err: clientError(`Invalid msg name: ${name}`, 'INVALID_MSG_NAME') };
    return this.toServer(service, record, 'Msg', 'ENCODE_MSG_ERR');
  }

  /** Writes a server's reply to a call. */
  reply(service: Service, serial: number | undefined, result: CallResult | { isSucc: false; err: ErrorRecord }) {
    if (!result.isSucc) return this.envelope(SERVER_ENVELOPE, { error: result.err, serviceId: service.id, serial });
    const body = this.codec.encode(result.res, schemaPath(service.name, 'Res'));
    if (!body.isSucc) return failure(body.errMsg, 'ENCODE_RES_ERR');
    return this.envelope(SERVER_ENVELOPE, { body: body.bytes, serviceId: service.id, serial });
  }

  /** Writes a message from a server. */
  push(name: string, record: unknown): FrameResult {
    const service = this.find('msg', name);
    if (!service) return { isSucc: false, err: clientError(`Invalid msg name: ${name}`, 'INVALID_MSG_NAME') };
    const body = this.codec.encode(record, schemaPath(service.name, 'Msg'));
    if (!body.isSucc) return failure(body.errMsg, 'ENCODE_MSG_ERR');
    return this.envelope(SERVER_ENVELOPE, { body: body.bytes, serviceId: service.id });
  }

  /** Reads a server's frame. `called` is the service that was called, which replies over HTTP do not name. */
  readServer(frame: Uint8Array | string, called?: Service): ServerFrame {
    if (typeof frame === 'string') return this.readText(frame);
    const read = this.codec.decode<ServerEnvelope>(frame, SERVER_ENVELOPE);
    if (!read.isSucc) return invalid(read.errMsg);
    const { body, error, serviceId, serial } = read.value;
    if (!called && serviceId === undefined) return invalid("Missing 'serviceId' in ServerOutput");
    const service = called ?? this.byId.get(serviceId!);
    if (!service) return invalid(`Invalid service ID: ${serviceId} (from ServerOutput)`);
    if (service.type === 'msg') {
      if (!body) return invalid('Empty msg buffer (from ServerOutput)');
      return fromServer(service, undefined, this.codec.decode(body, schemaPath(service.name, 'Msg')));
    }
    if (error) return { kind: 'reply', service, serial, result: { isSucc: false, err: new RpcError(error) } };
    if (!body) return invalid('Empty API res buffer (from ServerOutput)');
    return fromServer(service, serial, this.codec.decode(body, schemaPath(service.name, 'Res')));
  }

  /** Reads a client's frame. */
  readClient(frame: Uint8Array): ClientFrame {
    const read = this.codec.decode<ClientEnvelope>(frame, CLIENT_ENVELOPE);
    if (!read.isSucc) return invalid(read.errMsg);
    const { serviceId, body, serial } = read.value;
    const service = this.byId.get(serviceId);
    if (!service) return { ...invalid(`Invalid service ID: ${serviceId}`), serial };
    const isCall = service.type === 'api';
    const record = this.codec.decode(body, schemaPath(service.name, isCall ? 'Req' : 'Msg'));
    if (!record.isSucc) return { ...invalid(record.errMsg), service, serial };
    return isCall
      ? { kind: 'call', service, serial, record: record.value }
      : { kind: 'message', service, record: record.value };
  }

  /** Servers may answer in text: [route, body], and the serial of the call as a third element. */
  private readText(frame: string): ServerFrame {
    let parts: unknown;
    try {
      parts = JSON.parse(frame);
    } catch (error) {
      return invalid(`Invalid input JSON: ${messageOf(error)}`);
    }
    if (!Array.isArray(parts)) return invalid('Invalid server output format');
    const [name, body, serial] = parts;
    const service = this.find(serial ? 'api' : 'msg', name);
    if (!service) return invalid(`Invalid service name: ${name} (from ServerOutputData)`);
    if (!serial) return fromServer(service, undefined, this.codec.adopt(body, schemaPath(service.name, 'Msg')));
    if (body?.isSucc && body.res)
      return fromServer(service, serial, this.codec.adopt(body.res, schemaPath(service.name, 'Res')));
    if (!body?.err) return invalid('Invalid server output format');
    const error = this.codec.adopt<ErrorRecord>(body.err, errorRecord);
    if (!error.isSucc) return invalid(error.errMsg);
    return { kind: 'reply', service, serial, result: { isSucc: false, err: new RpcError(error.value) } };
  }

  private toServer(service: Service, record: unknown, body: 'Req' | 'Msg', code: string, serial?: number): FrameResult {
    const encoded = this.codec.encode(record, schemaPath(service.name, body));
    if (!encoded.isSucc) return failure(encoded.errMsg, code);
    return this.envelope(CLIENT_ENVELOPE, { serviceId: service.id, body: encoded.bytes, serial }, code);
  }

  private envelope(type: TypeNode, value: ClientEnvelope | ServerEnvelope, code = 'ENCODE_RES_ERR'): FrameResult {
    const encoded = this.codec.encode(value, type);
    return encoded.isSucc ? { isSucc: true, frame: encoded.bytes } : failure(encoded.errMsg, code);
  }
}

function fromServer(service: Service, serial: number | undefined, read: DecodeResult): ServerFrame {
  if (!read.isSucc) return invalid(read.errMsg);
  if (service.type === 'msg') return { kind: 'message', service, record: read.value };
  return { kind: 'reply', service, serial, result: { isSucc: true, res: read.value } };
}

const invalid = (reason: string) => ({ kind: 'invalid', reason }) as const;
const failure = (message: string, code: string): FrameResult => ({ isSucc: false, err: clientError(message, code) });
