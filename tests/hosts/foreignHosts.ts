/** Hosts that others have built, as apps and pages around the whole game. Each can lack functions and fields. */
import { vi } from 'vitest';
import { serveAnyone } from '../../sandbox/serve';
import { GAME_CODE } from '../../src/define';
import { assets, type Host, platform, TextAsset } from '../../src/engine';
import { device } from '../../src/engine/headless';
import { message, pressStart, startPage } from '../net/wholeGame';
import { openLoggedOut, type Session } from '../play/openAs';

// biome-ignore lint/suspicious/noExplicitAny: each function of a host has arguments of its own.
export type Native = (name: string, ...args: any[]) => unknown;

interface Surroundings {
  host: Host;
  os?: 'android' | 'ios';
  query?: Record<string, string>;
  /** The functions of the app around the page. */
  native?: Native;
  /** What the page around the game offers, by its global name. */
  globals?: Record<string, unknown>;
  /** Called with each message from the page to the app. */
  onFrame?(message: { webMessageType: number }): void;
}

const BROWSER = { host: 'browser', os: 'unknown', isDesktop: true, query: {}, page: null } as const;
const INSTALLED = { version: '3.0.1', searchPaths: [] };
const loadAsset = assets.load.bind(assets) as Native;

export const soon = (step: () => unknown) => void device().clock.after(100, () => void step());

/** An installed client that is up to date. */
function upToDate() {
  const manager = {
    initialised: true,
    localManifest: INSTALLED,
    remoteManifest: INSTALLED,
    onReport: null as ((report: { kind: string }) => void) | null,
    check: () => soon(() => manager.onReport?.({ kind: 'upToDate' })),
  };
  return {
    writableFolder: '/',
    searchPaths: [],
    describeFile: () => ({ md5: '', size: 0 }),
    createManager: () => manager,
  };
}

/** Starts the game there, up to the welcome screen. */
export async function openAt({ host, os = 'android', query = {}, ...surroundings }: Surroundings): Promise<Session> {
  const { native = () => {}, globals = {}, onFrame } = surroundings;
  const page = {
    global: (name: string) => globals[name],
    expose: (name: string, value: unknown) => void Object.assign(globals, { [name]: value }),
    hiddenFrame: (url: string) => onFrame?.(JSON.parse(decodeURIComponent(url.split('msg=')[1]!))),
  };
  vi.spyOn(assets, 'load').mockImplementation(((path: string, ...how: unknown[]) =>
    path === 'project' ? new TextAsset(path, JSON.stringify(INSTALLED)) : loadAsset(path, ...how)) as never);
  return startPage(async () => {
    const me = await openLoggedOut();
    Object.assign(device().platform, { host, os, isDesktop: false, query, page });
    platform.native = { call: native, onMessage: null, hotUpdate: upToDate() as never };
    return me;
  });
}

export function leaveHost(): void {
  Object.assign(device().platform, BROWSER);
  platform.native = null;
}

export const isAdmitted = (me: Session) => me.texts().includes('换区');

/** Presses the start button once the player is logged in. Returns what he sees then. */
export async function enter(me: Session): Promise<string | undefined> {
  await me.until(() => isAdmitted(me) || message(me));
  if (!message(me)) await pressStart(me);
  return arrive(me);
}

export async function arrive(me: Session): Promise<string | undefined> {
  await me.until(() => me.screens().includes('TownForm') || message(me));
  return message(me) ?? me.screens()[0];
}

/** Whatever ends so does not exist in an older app. */
export const lacks =
  (missing: RegExp, native: Native): Native =>
  (name, ...args) => {
    if (missing.test(name)) throw new TypeError(`${name} is not a function`);
    return native(name, ...args);
  };

/** The SDK of a channel, within an app for Android. */
export const channelSdk: Native = (name, ...args) => {
  const listener = args.at(-1);
  if (/\.gameProtocol$/.test(name)) soon(() => listener.onResult());
  if (/\.init$/.test(name)) soon(() => listener.onInitFinished());
  if (/\.login$/.test(name)) soon(() => listener.onLoginFinished(0, '', { getUid: () => 17 }));
};

let codes = 0;
const known = new Set<string>();

/** A mini-game host. Each of its login codes works once. */
export const miniGame: Native = (name, options) => {
  if (name === 'login') soon(() => options.success({ code: `code ${codes++}`, isLogin: true }));
  if (name === 'checkSession') soon(() => options.success());
};
serveAnyone('hall/auth/Code2Session', ({ loginCode }) => {
  const errcode = !loginCode || known.has(loginCode) ? 1 : 0;
  known.add(loginCode);
  return { code: GAME_CODE.SUCCESS, wxSessionInfo: { errcode, openid: 'o1', session_key: loginCode } };
});

/** Sends a message from the app to the page. */
export const tellPage = (record: object) => (platform.page!.global('nativeInteractive') as Native)(record as never);

/** An app around the page, which logs the player in with what `login` returns. */
export function appShell(login: () => object): Surroundings {
  const answers = [{ nativeMessageType: 0 }, login] as const;
  return {
    host: 'appShell',
    query: { origin: 'ANDROID', deviceId: 'd0' },
    onFrame: ({ webMessageType }) => {
      const answer = answers[webMessageType];
      if (answer) soon(() => tellPage(typeof answer === 'function' ? { nativeMessageType: 1, ...answer() } : answer));
    },
  };
}
