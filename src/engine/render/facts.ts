import type { Host, KeyValueStore, PlatformFacts } from '../backend';

const SYSTEMS: [RegExp, PlatformFacts['os']][] = [
  [/android/, 'android'],
  [/iphone|ipad|ipod/, 'ios'],
  [/windows/, 'windows'],
  [/mac os/, 'macos'],
  [/linux|cros/, 'linux'],
];

export function readPlatform(): PlatformFacts {
  const userAgent = navigator.userAgent.toLowerCase();
  const query = Object.fromEntries(new URLSearchParams(location.search));
  const named = SYSTEMS.find(([pattern]) => pattern.test(userAgent))?.[1] ?? 'unknown';
  // Tablets of that maker call themselves desktop computers, but these have no touch screens.
  const os = named === 'macos' && navigator.maxTouchPoints > 1 ? 'ios' : named;
  return {
    host: hostOf(query),
    os,
    isDesktop: os !== 'android' && os !== 'ios',
    userAgent,
    query,
    openUrl: (url) => window.open(url, '_blank', 'noopener'),
    restart: () => location.reload(),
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
 * Portals and app shells open the page with parameters of their own. A shell may show the portal's page. Half a portal
 * logs nobody in, and counts as a plain page.
 */
function hostOf(query: Record<string, string>): Host {
  if (query.deviceId !== undefined) return 'appShell';
  return query.device !== undefined && 'H5API' in globalThis ? 'portal' : 'browser';
}

/** By these, app shells know a frame that is meant for them. */
const SHELL_FRAME = { tag: 'pmqe', height: '0px', width: '0px', frameborder: '0' };

/** App shells read their messages from the address of a frame that is gone at once. */
function hiddenFrame(url: string): void {
  const frame = document.createElement('iframe');
  frame.style.display = 'none';
  for (const [name, value] of Object.entries(SHELL_FRAME)) frame.setAttribute(name, value);
  frame.src = url;
  document.body.append(frame);
  frame.remove();
}

/** Null when the browser keeps nothing, as with blocked cookies. */
export function openStore(): KeyValueStore | null {
  try {
    const storage = window.localStorage;
    storage.getItem('');
    return { get: (key) => storage.getItem(key), set: (key, value) => setItem(storage, key, value) };
  } catch {
    return null;
  }
}

/** Full storage refuses every change: the game goes on without it. */
function setItem(storage: Storage, key: string, value: string): void {
  try {
    storage.setItem(key, value);
  } catch (error) {
    console.log(error);
  }
}
