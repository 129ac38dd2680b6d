/** Converts records to bytes and back. Client and server need the same schema. */
import type { TypeNode } from '../schema';
import { fromJson, prune } from './json';
import { type Plan, Schema } from './plan';
import { decodeValue } from './reader';
import type { TypeTable } from './resolve';
import { validate, wrongKindMessage } from './validate';
import { encodeValue } from './writer';

export type { TypeTable };
export type EncodeResult = { isSucc: true; bytes: Uint8Array } | { isSucc: false; errMsg: string };
/**
 * The phase tells whether the input could not be converted at all, or was converted but does not
 * fit the type.
 */
export type DecodeResult<T = unknown> =
  { isSucc: true; value: T } | { isSucc: false; errMsg: string; phase: 'decode' | 'validate' };

const HEX_ID = /^[0-9a-fA-F]{24}$/;

/** Ids of database records: 24 hexadecimal digits, 12 bytes on the wire. */
const objectId: TypeNode = {
  type: 'Custom',
  validate(value) {
    if (typeof value !== 'string') return wrongKindMessage('string', value);
    return HEX_ID.test(value) ? null : 'ObjectId must be a string of 24 hex characters';
  },
  // Each pair of digits becomes one byte: "ff0a…" starts with 255 and 10. The digits are not
  // checked here, so validate has to run first, as Codec.encode does.
  encode: (value) =>
    Uint8Array.from({ length: 12 }, (_, i) => Number.parseInt((value as string).slice(i * 2, i * 2 + 2), 16)),
  // Padding keeps two digits for small bytes: 10 gives "0a", not "a". Letters come back in lower
  // case, so an id written in capitals does not return as the same text.
  decode: (bytes) => Array.from(bytes, (byte) => byte.toString(16).padStart(2, '0')).join(''),
};
/**
 * Four names for the same type, so that schemas may refer to either library and either spelling.
 */
const OBJECT_IDS: TypeTable = {
  '?mongodb/ObjectId': objectId,
  '?mongodb/ObjectID': objectId,
  '?bson/ObjectId': objectId,
  '?bson/ObjectID': objectId,
};

export class Codec {
  private readonly schema: Schema;

  constructor(types: TypeTable = {}) {
    // The id types are spread last, so they win over entries of the same name in the caller's
    // table.
    this.schema = new Schema({ ...types, ...OBJECT_IDS });
  }

  encode(value: unknown, type: string | TypeNode): EncodeResult {
    try {
      const plan = this.plan(type);
      // The writer only gets values that passed this check. Without strict, surplus fields are no
      // reason to refuse the value.
      const failure = validate(plan, value, false);
      return failure ? { isSucc: false, errMsg: failure.message } : { isSucc: true, bytes: encodeValue(plan, value) };
    } catch (error) {
      return { isSucc: false, errMsg: messageOf(error) };
    }
  }

  decode<T = unknown>(bytes: Uint8Array, type: string | TypeNode): DecodeResult<T> {
    // Declared outside the try so that the catch knows how far the work got. An error while the
    // type is looked up counts as "decode" too.
    let phase: 'decode' | 'validate' = 'decode';
    try {
      const plan = this.plan(type);
      const value = decodeValue(plan, bytes);
      phase = 'validate';
      // Strict, unlike in encode: a field that the type lacks is an error in data that came as
      // bytes.
      const failure = validate(plan, value, true);
      return failure ? { isSucc: false, errMsg: failure.message, phase } : { isSucc: true, value: value as T };
    } catch (error) {
      return { isSucc: false, errMsg: messageOf(error), phase };
    }
  }

  /** Converts a value that was read as JSON, and drops fields that the type does not have. */
  adopt<T = unknown>(json: unknown, type: string | TypeNode): DecodeResult<T> {
    let phase: 'decode' | 'validate' = 'decode';
    try {
      const plan = this.plan(type);
      const value = fromJson(plan, json);
      phase = 'validate';
      // This must come between the two conversions: prune relies on a value that fits. Surplus
      // fields are let through, as prune drops them next.
      const failure = validate(plan, value, false);
      return failure
        ? { isSucc: false, errMsg: failure.message, phase }
        : { isSucc: true, value: prune(plan, value) as T };
    } catch (error) {
      return { isSucc: false, errMsg: messageOf(error), phase };
    }
  }

  /**
   * Returns null if the value fits the type, else a message. With `strict`, fields that the type lacks are errors too.
   */
  validate(value: unknown, type: string | TypeNode, strict = false): string | null {
    try {
      return validate(this.plan(type), value, strict)?.message ?? null;
    } catch (error) {
      // A type that cannot be resolved is reported as a message too, so callers need no try of
      // their own.
      return messageOf(error);
    }
  }

  private plan(type: string | TypeNode): Plan {
    return typeof type === 'string' ? this.schema.find(type) : this.schema.plan(type);
  }
}

/**
 * Anything can be thrown in JavaScript, so what is not an Error is turned into text.
 */
export function messageOf(error: unknown): string {
  return error instanceof Error ? error.message : String(error);
}
