/*
 * Joins the page's canvas, Pixi's screen, the font and the file readers into the one object that
 * the engine calls. Only `open` can make it, since each step there needs the one before: the
 * canvas comes first, then the font, then the screen. After that, `attach` hands over the sink for
 * input, `setView` sizes page and screen together, and `draw` renders a group once it has dealt
 * with a newly arrived font.
 */
import { isWebGLSupported } from 'pixi.js';
import type {
  Backend,
  DrawStats,
  InputSink,
  KeyValueStore,
  PlatformFacts,
  TextEntry,
  TextEntryOptions,
  WebPage,
} from '../backend';
import type { DrawGroup } from '../drawList';
import { openStore, readPlatform } from './facts';
import { readAhead, readFile, scriptsOfPage } from './files';
import { glyphAtlas } from './glyphs';
import { DomTextEntry, DomWebPage } from './overlays';
import { Page } from './page';
import { cutPicture, readPicture } from './pictures';
import { Screen } from './screen';
import { readSound, watchPage } from './sounds';
import { NoGraphicsError } from './startLine';
import { ensureChineseFont, forgetWidths, hasNewFont, textWidth } from './text';

/** The backend for browsers. */
export class BrowserBackend implements Backend {
  readonly store: KeyValueStore | null = openStore();
  readonly platform: PlatformFacts = readPlatform();
  readonly textWidth = textWidth;
  readonly readPicture = readPicture;
  readonly cutPicture = cutPicture;
  readonly readSound = readSound;
  readonly readAhead = readAhead;
  readonly scripts = scriptsOfPage();

  private sink: InputSink | null = null;

  private constructor(
    private readonly page: Page,
    private readonly screen: Screen,
  ) {}

  /** Makes the backend fill the element, which should fill the window. */
  static async open(parent: HTMLElement = document.body): Promise<BrowserBackend> {
    const page = new Page(parent);
    watchPage();
    await ensureChineseFont();
    const screen = await Screen.open(page.canvas).catch((cause) => {
      // Where WebGL works, the failure has another reason and is passed on as it is.
      throw isWebGLSupported() ? cause : new NoGraphicsError('WebGL is not to be had', { cause });
    });
    return new BrowserBackend(page, screen);
  }

  now(): number {
    return performance.now();
  }

  date(): number {
    return Date.now();
  }

  nextFrame(fn: (now: number) => void): void {
    requestAnimationFrame((now) => {
      this.page.noteDensity();
      fn(now);
    });
  }

  after(ms: number, fn: () => void): () => void {
    const timer = setTimeout(fn, ms);
    return () => clearTimeout(timer);
  }

  attach(sink: InputSink): void {
    this.page.attach(sink);
    this.sink = sink;
  }

  setView(width: number, height: number, bleed: number): void {
    this.page.place(width, height, bleed);
    // The page is placed first, as its fit sets the sharpness: a scale of 0.5 at a pixel ratio of
    // 2 gives 1.
    this.screen.resize(width, height, bleed, this.page.fit.scale * window.devicePixelRatio);
  }

  draw(root: DrawGroup): DrawStats {
    // This comes before drawing, because widths and glyphs kept from the old font would not match
    // the new one.
    if (hasNewFont()) this.writeAnew();
    return this.screen.draw(root);
  }

  private writeAnew(): void {
    forgetWidths();
    glyphAtlas.clear();
    this.sink?.fontArrived();
  }

  openTextEntry(options: TextEntryOptions): TextEntry {
    // The height is passed as a function, so it is read when needed and follows later resizes.
    return new DomTextEntry(this.page.overlays, options, () => this.page.fit.height);
  }

  openWebPage(url: string, onLost: () => void): WebPage {
    return new DomWebPage(this.page.overlays, url, onLost, () => this.page.fit.height);
  }

  readText<T>(url: string, parse: (text: string) => T, { mayHaveChanged = false } = {}): Promise<T> {
    // With `no-cache` the browser asks the server whether its stored copy still holds.
    return readFile(url, async (file) => parse(await file.text()), mayHaveChanged ? 'no-cache' : 'default');
  }

  readBytes<T>(url: string, parse: (bytes: Uint8Array) => T): Promise<T> {
    return readFile(url, async (file) => parse(new Uint8Array(await file.arrayBuffer())));
  }
}
