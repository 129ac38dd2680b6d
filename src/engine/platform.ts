import { backend, type Host, type PlatformFacts } from './backend';

/** What the native app around the page offers to it. A plain browser has none. */
export interface NativeHost {
  call(name: string, ...args: unknown[]): unknown;
  /** Set this to handle the app's messages. The function also gets messages that came earlier. */
  onMessage: ((name: string, payload: string) => void) | null;
  hotUpdate?: HotUpdate;
  keyboard?: {
    onComplete(fn: (text: string) => void): void;
    off(fn: (text: string) => void): void;
  };
  /** Plays a sound by the host's own player. */
  innerAudio?: { play(url: string, volume: number): void };
  systemInfo?: Record<string, unknown>;
}

export interface HotUpdate {
  readonly writableFolder: string;
  searchPaths: string[];
  /** Tells about a file on the device. */
  describeFile(path: string): { md5: string; size: number };
  createManager(manifestUrl: string, folder: string, compare: (a: string, b: string) => number): HotUpdateManager;
}

export interface UpdateManifest {
  version: string;
  searchPaths: string[];
}

export type HotUpdateReport =
  | { kind: 'progress'; bytes: number; totalBytes: number; files: number; totalFiles: number }
  | {
      kind:
        | 'noLocalManifest'
        | 'manifestDownloadFailed'
        | 'manifestParseFailed'
        | 'newVersionFound'
        | 'upToDate'
        | 'fileUpdated'
        | 'updateError'
        | 'updateFailed'
        | 'decompressionError'
        | 'finished';
    };

export interface HotUpdateManager {
  readonly initialised: boolean;
  /** Null until the manifest is loaded. */
  readonly localManifest: UpdateManifest | null;
  readonly remoteManifest: UpdateManifest | null;
  readonly totalBytes: number;
  readonly totalFiles: number;
  onReport: ((report: HotUpdateReport) => void) | null;
  verify: ((path: string, entry: { md5: string; size?: number }) => boolean) | null;
  loadLocalManifest(url: string): void;
  check(): void;
  update(): void;
  retryFailed(): void;
}

/** The servers' names for hosts that are not browsers. */
const NATIVE_NAMES: Partial<Record<Host, string>> = {
  android: 'ANDROID',
  ios: 'IOS',
  wechat: 'WECHAT_GAME',
  douyin: 'BYTEDANCE_MINI_GAME',
};

/** Where the client runs. For differences between hosts, game code asks `host` and never the operating system. */
class Platform {
  /** Set at the start by a native shell, or by tests. */
  native: NativeHost | null = null;

  get host(): Host {
    return backend.platform.host;
  }

  get os(): PlatformFacts['os'] {
    return backend.platform.os;
  }

  get isDesktop(): boolean {
    return backend.platform.isDesktop;
  }

  /** The platform's name for the servers. */
  get name(): string {
    return NATIVE_NAMES[this.host] ?? (this.isDesktop ? 'DESKTOP_BROWSER' : 'MOBILE_BROWSER');
  }

  /** The browser's name for itself, in small letters. */
  get userAgent(): string {
    return backend.platform.userAgent;
  }

  get query(): Record<string, string> {
    return backend.platform.query;
  }

  /** The page's globals and frames, for portals and app shells; null without a page. */
  get page(): PlatformFacts['page'] {
    return backend.platform.page;
  }

  /** Call it from a tap: browsers block pages opened at any other time. */
  openUrl(url: string): void {
    backend.platform.openUrl(url);
  }
}

export const platform = new Platform();

/** What the device keeps between visits. */
export const store = {
  /** False when the device keeps nothing. */
  get exists(): boolean {
    return backend.store !== null;
  },
  get: (key: string): string | null => backend.store?.get(key) ?? null,
  set: (key: string, value: string): void => backend.store?.set(key, value),
};
