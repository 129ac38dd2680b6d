/**
 * Hosts are written by others. Older ones lack functions, and some send numbers as texts, texts as numbers, or records
 * without all fields. What belongs to a host may fail: the game goes on without it.
 */
import { platform } from '../engine';

/** Runs a call to the host. Returns undefined if the host has no such function, or if it fails. */
export function attempt<T>(call: () => T): T | undefined {
  try {
    return call();
  } catch (error) {
    console.log(error);
    return undefined;
  }
}

/** Calls a function of the native app around the client, which may not exist. */
export const askNative = (name: string, ...args: unknown[]): unknown =>
  attempt(() => platform.native?.call(name, ...args));

export const textOf = (value: unknown): string => String(value ?? '');

/** Reads a flag such as `true`, 1 or "true". Undefined if it says nothing that we understand. */
export function flagOf(value: unknown): boolean | undefined {
  const text = textOf(value).toLowerCase();
  if (text === 'true' || text === '1') return true;
  return text === 'false' || text === '0' ? false : undefined;
}
