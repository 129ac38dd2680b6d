import type { SandboxOptions } from './World';

/** Options of each command that starts the stand-in servers. */
export const SWITCHES = {
  /** The address or name to listen on. */
  host: { type: 'string', default: '127.0.0.1' },
  /** The hour that the served clock shows, for what opens at certain times. */
  hour: { type: 'string' },
} as const;

export function optionsOf({ host, hour }: { host: string; hour?: string }): SandboxOptions {
  if (hour !== undefined && !/^(1?\d|2[0-3])$/.test(hour)) throw new Error('--hour takes a number from 0 to 23');
  return { hostName: host, hour: hour === undefined ? undefined : Number(hour) };
}
