/**
 * Collects the parts of an encoded record in order. The bytes are only written at the end, because a count or a length
 * stands before its content, but is known after it.
 */
import { utf8Length, writeText } from './text';

/** The `key` of values that are written without a field key before them. */
export const NO_KEY = -1;

const KEY = 0;
const VARINT = 1;
const REAL = 2;
const BOOLEAN = 3;
const ASCII = 4;
const TEXT = 5;
const RAW = 6;

export class Pieces {
  /** Kind of the piece + 8 x (field key + 1). */
  private readonly tags: number[] = [];
  private readonly values: unknown[] = [];
  size = 0;

  /** Adds a field key without a value. */
  key(key: number): void {
    this.push(KEY, key, null, 0);
  }

  varint(key: number, value: number): void {
    if (value >= 0 && value <= Number.MAX_SAFE_INTEGER) this.push(VARINT, key, value, varintSize(value));
    else this.wide(key, value % 2 ** 32, Math.floor(value / 2 ** 32));
  }

  zigzag(key: number, value: number): void {
    if (value >= -(2 ** 30) && value < 2 ** 30) {
      this.varint(key, ((value << 1) ^ (value >> 31)) >>> 0);
      return;
    }
    const high = Math.floor(value / 2 ** 32);
    const low = value - high * 2 ** 32;
    const sign = value < 0 ? -1 : 0;
    this.wide(key, (low << 1) ^ sign, ((high << 1) | (low >>> 31)) ^ sign);
  }

  /** Adds a variable-length integer of up to 64 bits, given as two halves. */
  wide(key: number, low: number, high: number): void {
    const bytes: number[] = [];
    let lo = low >>> 0;
    let hi = high >>> 0;
    while (hi > 0 || lo > 0x7f) {
      bytes.push((lo & 0x7f) | 0x80);
      lo = ((lo >>> 7) | (hi << 25)) >>> 0;
      hi >>>= 7;
    }
    bytes.push(lo);
    this.push(RAW, key, bytes, bytes.length);
  }

  real(key: number, value: number): void {
    this.push(REAL, key, value, 8);
  }

  boolean(key: number, value: boolean): void {
    this.push(BOOLEAN, key, value, 1);
  }

  text(key: number, value: string): void {
    const length = utf8Length(value);
    this.varint(key, length);
    if (length > 0) this.push(length === value.length ? ASCII : TEXT, NO_KEY, value, length);
  }

  bytes(key: number, value: Uint8Array): void {
    this.varint(key, value.length);
    if (value.length > 0) this.push(RAW, NO_KEY, value, value.length);
  }

  /** Adds a count or length that is not known yet. `fill` sets it later. */
  reserve(key: number): number {
    this.push(VARINT, key, 0, 0);
    return this.tags.length - 1;
  }

  fill(place: number, value: number): void {
    this.values[place] = value;
    this.size += varintSize(value);
  }

  /** Removes everything from a reserved place on. `size` must be the value from before `reserve`. */
  drop(place: number, size: number): void {
    this.tags.length = place;
    this.values.length = place;
    this.size = size;
  }

  toBytes(): Uint8Array {
    const { tags, values } = this;
    const bytes = new Uint8Array(this.size);
    const view = new DataView(bytes.buffer);
    let pos = 0;
    for (let i = 0; i < tags.length; i++) {
      const tag = tags[i]!;
      const value = values[i];
      if (tag >= 8) pos = writeVarint(bytes, pos, (tag >>> 3) - 1);
      switch (tag & 7) {
        case VARINT:
          pos = writeVarint(bytes, pos, value as number);
          break;
        case REAL:
          view.setFloat64(pos, value as number);
          pos += 8;
          break;
        case BOOLEAN:
          bytes[pos++] = value ? 0xff : 0;
          break;
        case ASCII:
          for (let at = 0; at < (value as string).length; at++) bytes[pos++] = (value as string).charCodeAt(at);
          break;
        case TEXT:
          pos = writeText(bytes, pos, value as string);
          break;
        case RAW:
          bytes.set(value as Uint8Array, pos);
          pos += (value as Uint8Array).length;
          break;
      }
    }
    return bytes;
  }

  private push(kind: number, key: number, value: unknown, size: number): void {
    this.tags.push(kind + (key + 1) * 8);
    this.values.push(value);
    this.size += key === NO_KEY ? size : size + varintSize(key);
  }
}

function varintSize(value: number): number {
  if (value < 0x80) return 1;
  if (value < 0x4000) return 2;
  let size = 3;
  for (let rest = value / 0x200000; rest >= 1; rest /= 0x80) size++;
  return size;
}

function writeVarint(bytes: Uint8Array, from: number, value: number): number {
  let pos = from;
  let rest = value;
  while (rest > 0x7fffffff) {
    bytes[pos++] = (rest % 0x80) | 0x80;
    rest = Math.floor(rest / 0x80);
  }
  while (rest > 0x7f) {
    bytes[pos++] = (rest & 0x7f) | 0x80;
    rest >>>= 7;
  }
  bytes[pos++] = rest;
  return pos;
}
