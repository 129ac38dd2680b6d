import type { Host, KeyValueStore, PlatformFacts } from '../backend';

const SYSTEMS: [RegExp, PlatformFacts['os']][] = [
  [/android/, 'android'],
  [/iphone|ipad|ipod/, 'ios'],
  [/windows/, 'windows'],
  [/mac os/, 'macos'],
  [/linux|cros/, 'linux'],
];

/**
 * Some tablets call themselves desktop computers of the same maker, and phones do so when their owner asks for desktop
 * pages. But such computers have no touch screens, or at least a mouse.
 */
function unmask(named: PlatformFacts['os']): PlatformFacts['os'] {
  if (named === 'macos' && navigator.maxTouchPoints > 1) return 'ios';
  return named === 'linux' && matchMedia('(pointer: coarse)').matches ? 'android' : named;
}

export function readPlatform(): PlatformFacts {
  const userAgent = navigator.userAgent.toLowerCase();
  const query = Object.fromEntries(new URLSearchParams(location.search));
  const os = unmask(SYSTEMS.find(([pattern]) => pattern.test(userAgent))?.[1] ?? 'unknown');
  return {
    host: hostOf(query),
    os,
    isDesktop: os !== 'android' && os !== 'ios',
    userAgent,
    query,
    openUrl: (url) => window.open(url, '_blank', 'noopener'),
    restart: () => void restart(),
    page: {
      global: (name) => (globalThis as Record<string, unknown>)[name],
      expose: (name, value) => {
        (globalThis as Record<string, unknown>)[name] = value;
      },
      hiddenFrame,
    },
  };
}

/**
 * Portals and app shells open the page with parameters of their own, and a shell may show the portal's page. Without
 * the portal's script nobody could log in there, so the page then counts as a plain one.
 */
function hostOf(query: Record<string, string>): Host {
  if (query.deviceId !== undefined) return 'appShell';
  return query.device !== undefined && 'H5API' in globalThis ? 'portal' : 'browser';
}

/** As many connections as browsers keep to one server. */
const CONNECTIONS = 6;
const LONGEST_ANSWER_MS = 3000;

/** Loads the page anew. Connections that have fallen silent are given up before, or it would wait for one of them. */
async function restart(): Promise<void> {
  stop();
  const limit = new AbortController();
  setTimeout(() => limit.abort(), LONGEST_ANSWER_MS);
  const ask = () => fetch(import.meta.url, { cache: 'no-store', method: 'HEAD', signal: limit.signal });
  await Promise.allSettled(Array.from({ length: CONNECTIONS }, ask));
  location.reload();
}

/** Attributes by which app shells recognise a frame that is meant for them. */
const SHELL_FRAME = { tag: 'pmqe', height: '0px', width: '0px', frameborder: '0' };

/** Sends a message to an app shell, which reads it from the frame's address. The frame is removed at once. */
function hiddenFrame(url: string): void {
  const frame = document.createElement('iframe');
  frame.style.display = 'none';
  for (const [name, value] of Object.entries(SHELL_FRAME)) frame.setAttribute(name, value);
  frame.src = url;
  document.body.append(frame);
  frame.remove();
}

/** Null when the browser stores nothing, for example because cookies are blocked. */
export function openStore(): KeyValueStore | null {
  try {
    const storage = window.localStorage;
    storage.getItem('');
    return { get: (key) => storage.getItem(key), set: (key, value) => setItem(storage, key, value) };
  } catch {
    return null;
  }
}

/** When the storage is full it refuses every change. The game then goes on without saving. */
function setItem(storage: Storage, key: string, value: string): void {
  try {
    storage.setItem(key, value);
  } catch (error) {
    console.log(error);
  }
}
