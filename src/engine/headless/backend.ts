import { fileURLToPath } from 'node:url';
import type {
  Backend,
  DrawStats,
  InputSink,
  KeyValueStore,
  Picture,
  PlatformFacts,
  SoundClip,
  TextEntryOptions,
  TextStyle,
} from '../backend';
import { type DrawGroup, isGroup } from '../drawList';
import type { LoopMarks } from '../playhead';
import { type Clock, RealClock, TestClock } from './clock';
import { Files, type GivenFiles, makePicture } from './files';
import { ShownPage, TypedEntry } from './overlays';
import { makeClip, type PlayedSound } from './sounds';

export interface HeadlessOptions {
  /** Frames and timers follow the machine's clock. Without this, time passes only in `play`. */
  realTime?: boolean;
  /** What the device's clock shows at the start. */
  date?: string | number;
  /** The folder that stands for the page's own address. */
  root?: string;
  /** Contents of files by their address, such as '/content/manifest.json'. These are not read from the disk. */
  files?: GivenFiles;
  /** What the device has stored; null for a device without a store. */
  store?: Record<string, string> | null;
  platform?: Partial<PlatformFacts>;
}

const BUILT_CONTENT = fileURLToPath(new URL('../../../.cache/public/', import.meta.url));

/** A backend without a screen. It remembers all that the engine asks for, so that tests can read it. */
export class HeadlessBackend implements Backend {
  readonly clock: Clock;
  readonly store: KeyValueStore | null;
  readonly platform: PlatformFacts;

  readonly sounds: PlayedSound[] = [];
  readonly pages: ShownPage[] = [];
  readonly openedUrls: string[] = [];
  readonly scripts: string[] = [];
  /** The files that were read ahead. */
  readonly ahead: string[] = [];
  restarts = 0;
  /** What the last frame drew. The next frame uses the same arrays again. */
  drawn: DrawGroup | null = null;

  private readonly files: Files;
  private readonly entries: TypedEntry[] = [];
  private sink: InputSink | null = null;

  constructor(options: HeadlessOptions = {}) {
    this.clock = options.realTime ? new RealClock() : new TestClock(+new Date(options.date ?? '2025-01-01T12:00:00'));
    this.files = new Files(options.root ?? BUILT_CONTENT, options.files ?? {});
    this.store = options.store === null ? null : makeStore(options.store ?? {});
    this.platform = {
      host: 'browser',
      os: 'unknown',
      isDesktop: true,
      userAgent: '',
      query: {},
      openUrl: (url) => this.openedUrls.push(url),
      restart: () => {
        this.restarts++;
      },
      page: null,
      ...options.platform,
    };
  }

  now(): number {
    return this.clock.now();
  }

  date(): number {
    return this.clock.date();
  }

  nextFrame(fn: (now: number) => void): void {
    this.clock.nextFrame(fn);
  }

  after(ms: number, fn: () => void): () => void {
    return this.clock.after(ms, fn);
  }

  attach(sink: InputSink): void {
    this.sink = sink;
  }

  /** Where the engine listens for fingers, keys and the window. */
  get input(): InputSink {
    if (!this.sink) throw new Error('The engine has not been started: call run() first.');
    return this.sink;
  }

  setView(): void {}

  textWidth(text: string, style: TextStyle): number {
    let halves = 0;
    for (const char of text) halves += isFullWidth(char.codePointAt(0)!) ? 2 : 1;
    return (halves * style.fontSize) / 2;
  }

  draw(root: DrawGroup): DrawStats {
    this.drawn = root;
    const items = countItems(root);
    return { drawCalls: items, triangles: items * 2 };
  }

  /** The text input being edited, or null. */
  get textEntry(): TypedEntry | null {
    return this.entries.find((entry) => entry.open) ?? null;
  }

  openTextEntry(options: TextEntryOptions): TypedEntry {
    const entry = new TypedEntry(options);
    this.entries.push(entry);
    return entry;
  }

  openWebPage(url: string, onLost: () => void): ShownPage {
    const page = new ShownPage(url, onLost);
    this.pages.push(page);
    return page;
  }

  async readText<T>(url: string, parse: (text: string) => T): Promise<T> {
    return parse(await this.files.text(url));
  }

  async readBytes<T>(url: string, parse: (bytes: Uint8Array) => T): Promise<T> {
    return parse(await this.files.bytes(url));
  }

  readPicture(url: string): Promise<Picture> {
    return this.files.picture(url);
  }

  cutPicture(page: Picture, x: number, y: number, width: number, height: number): Picture {
    return makePicture(`${page.textureId}@${x},${y}`, page.textureId, width / 2, height / 2);
  }

  async readAhead(url: string): Promise<boolean> {
    this.ahead.push(url);
    return true;
  }

  async readSound(url: string, loop?: LoopMarks): Promise<SoundClip> {
    return makeClip(url, await this.files.bytes(url), this.clock, this.sounds, loop);
  }
}

function makeStore(values: Record<string, string>): KeyValueStore {
  const stored = new Map(Object.entries(values));
  return {
    get: (key) => stored.get(key) ?? null,
    set: (key, value) => {
      stored.set(key, value);
    },
  };
}

/** Chinese, Japanese and Korean characters with their punctuation, full-width forms and emoji. */
function isFullWidth(code: number): boolean {
  const isHalfForm = code >= 0xff61 && code <= 0xffdc;
  return code >= 0x2e80 && !isHalfForm;
}

function countItems(group: DrawGroup): number {
  let count = 0;
  for (const entry of group.items) count += isGroup(entry) ? countItems(entry) : 1;
  return count;
}
