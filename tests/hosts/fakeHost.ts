/** Imitates the surroundings of the page on each host. Records all calls, and lets the test answer them. */
import { vi } from 'vitest';
import { platform } from '../../src/engine';
import type { Host as HostName, PlatformFacts } from '../../src/engine/backend';
import { device } from '../../src/engine/headless';
import { findHost, host } from '../../src/hosts';

interface Options {
  success(answer: object): void;
  fail(error: object): void;
}
export type Listener = Record<string, (...args: unknown[]) => void>;

/** All calls that the client has made to the host. */
export let asked: [name: string, ...args: unknown[]][] = [];
/** Messages that the page has sent to an app through hidden frames, and functions that it offers to the app. */
export let frames: string[] = [];
export let exposed: Record<string, (message: object) => void> = {};
export const openPay = vi.fn();

/** The last argument of the latest call with this name. The host answers with it: it is a callback, or has some. */
export const answerTo = <T>(name: string) => asked.findLast(([one]) => one.endsWith(name))?.at(-1) as T;
export const options = (name: string) => answerTo<Options>(name);
export const tell = (name: string, payload: object) => platform.native!.onMessage!(name, JSON.stringify(payload));

export async function moveTo(name: HostName, facts: Partial<PlatformFacts> = {}): Promise<void> {
  const page = {
    global: (key: string) => (key === 'H5API' && name === 'portal' ? { openPay } : undefined),
    expose: (key: string, value: unknown) => Object.assign(exposed, { [key]: value }),
    hiddenFrame: (url: string) => frames.push(decodeURIComponent(url)),
  };
  const query = { browser: {}, portal: { device: 'pc' }, appShell: { deviceId: 'd1', origin: 'ANDROID' } }[
    name as string
  ];
  Object.assign(device().platform, { host: name, os: 'android', query: query ?? {}, page, ...facts });
  platform.native = {
    call: (...call) => {
      asked.push(call);
    },
    onMessage: null,
  };
  await findHost();
  host.start?.();
}

export function forgetHostCalls(): void {
  asked = [];
  frames = [];
  exposed = {};
  openPay.mockClear();
}
