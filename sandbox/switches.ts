import type { SandboxOptions } from './World';

/** For quick trials, on every command line that starts a sandbox. */
export const SWITCHES = {
  /** A match begins at once, against an opponent who never acts. */
  solo: { type: 'boolean', default: false },
  /** The hour that the served clock shows, for what opens at certain times. */
  hour: { type: 'string' },
} as const;

export function optionsOf({ solo, hour }: { solo: boolean; hour?: string }): SandboxOptions {
  if (hour !== undefined && !/^(1?\d|2[0-3])$/.test(hour)) throw new Error('--hour takes a number from 0 to 23');
  return { soloMatch: solo, hour: hour === undefined ? undefined : Number(hour) };
}
