/**
 * All that the engine needs from outside: screen, page, clock, sound and files.
 * `render/` implements it with pixi.js and the DOM, `headless/` without either.
 */
import type { DrawGroup } from './drawList';
import type { LoopMarks } from './playhead';

/** x' = a x + c y + tx, y' = b x + d y + ty; y points up. */
export interface Matrix {
  a: number;
  b: number;
  c: number;
  d: number;
  tx: number;
  ty: number;
}

export interface TextStyle {
  fontSize: number;
  bold: boolean;
}

/** A picture, or a part of an atlas page. Only the backend that has made the `handle` knows what it is. */
export interface Picture {
  /** Size in design units: pictures are stored at twice that. */
  readonly width: number;
  readonly height: number;
  readonly textureId: string;
  readonly atlasId: string | null;
  readonly handle: unknown;
  /** Decodes the picture ahead, so that showing it delays no frame; null when it is ready already. */
  prepare(): Promise<unknown> | null;
}

export interface DrawStats {
  drawCalls: number;
  triangles: number;
}

export interface PointerInput {
  /** "hover" comes for every move of a mouse, pressed or not; a pressed one sends "move" as well. */
  kind: 'start' | 'move' | 'end' | 'cancel' | 'hover' | 'wheel';
  id: number;
  /** World units: origin at the lower left of the design's visible part, y up. */
  x: number;
  y: number;
  /** When the finger moved, in milliseconds. A busy page may be told of it much later. */
  time: number;
  /** World units; positive values turn towards the right and the lower end. */
  wheelX?: number;
  wheelY?: number;
}

export interface KeyInput {
  down: boolean;
  /** The physical key: "KeyW", "Digit1", "ArrowUp". */
  code: string;
  repeat: boolean;
}

export interface InputSink {
  pointer(input: PointerInput): void;
  key(input: KeyInput): void;
  /** The window has lost the focus or was hidden. */
  blur(): void;
  /**
   * Size of the window in CSS pixels; `notch` = what the device cuts off at its left and right ends, together.
   * `isCovered` = nothing of the game is seen, since the page asks to turn the phone. `homeLine` = the height of the
   * strip at the lower edge in which a phone draws its home line.
   */
  resize(width: number, height: number, notch?: number, isCovered?: boolean, homeLine?: number): void;
  /** A font has arrived: texts have other shapes and widths than before. */
  fontArrived(): void;
  /** The device has a network again. */
  online(): void;
}

/** Where an overlay lies, in world units, and whether it shows at all. */
export interface OverlayBox {
  matrix: Matrix;
  x: number;
  y: number;
  width: number;
  height: number;
  visible: boolean;
}

export interface TextEntryOptions {
  text: string;
  placeholder: string;
  password: boolean;
  multiline: boolean;
  fontSize: number;
  lineHeight: number;
  color: string;
  align: 'left' | 'center' | 'right';
  /** What the browser may fill in: "username", "current-password", "new-password", "one-time-code". */
  autocomplete?: string;
  /** What a phone's keyboard offers: "numeric" or "tel"; all keys if it is empty. */
  inputMode: string;
  onInput(text: string): void;
  /** Called when the player has come to this input from another input with the Tab key. */
  onTab(): void;
  /** Called for Tab (1) or Shift and Tab (-1) when the browser itself does not know the next input. */
  onTabAway(step: 1 | -1): void;
  onReturn(): void;
  onEnd(): void;
}

/** A text input over a box. Until it is edited it is invisible, but the password manager may fill it already. */
export interface TextEntry {
  /** With the word that an input method is still composing, of which `onInput` is not told yet. */
  readonly text: string;
  setText(text: string): void;
  place(box: OverlayBox): void;
  /** Puts the cursor into the input. */
  edit(): void;
  /** Selects the text, so that what is typed next replaces it. */
  selectAll(): void;
  /** Ends the editing but keeps the input, which can be edited again. */
  rest(): void;
  close(): void;
}

export interface WebPage {
  setUrl(url: string): void;
  place(box: OverlayBox): void;
  close(): void;
}

export interface SoundOptions {
  loop: boolean;
  volume: number;
  /** Seconds from the clip's start. */
  from: number;
  /** Speed and pitch: 1.1 is a tenth faster and higher. */
  rate: number;
  /** Seconds in which the sound rises to its volume. */
  fade: number;
  onEnd(): void;
}

export interface SoundVoice {
  setVolume(volume: number): void;
  setLoop(loop: boolean): void;
  seek(seconds: number): void;
  readonly currentTime: number;
  pause(): void;
  resume(): void;
  /** @param fade seconds in which the sound falls silent */
  stop(fade: number): void;
}

export interface SoundClip {
  readonly duration: number;
  play(options: SoundOptions): SoundVoice;
  unload(): void;
}

export type Host = 'browser' | 'portal' | 'appShell' | 'wechat' | 'douyin' | 'android' | 'ios';

export interface PlatformFacts {
  host: Host;
  os: 'windows' | 'macos' | 'linux' | 'android' | 'ios' | 'unknown';
  isDesktop: boolean;
  /** The browser's name for itself in small letters; empty without a browser. */
  userAgent: string;
  /** Parameters of the page's address. */
  query: Record<string, string>;
  openUrl(url: string): void;
  restart(): void;
  /** The page's own globals and frames, for portals and app shells; null without a page. */
  page: {
    global(name: string): unknown;
    expose(name: string, value: unknown): void;
    hiddenFrame(url: string): void;
  } | null;
}

export interface KeyValueStore {
  get(key: string): string | null;
  set(key: string, value: string): void;
}

/** The server answers, but has no such file. */
export class FileGone extends Error {}

/** Whether the line has lost the file. Of a server that refuses it, or a file that can't be read, the error is another. */
export const isLineFailure = (error: unknown): boolean => error instanceof TypeError;

export interface Backend {
  /** Milliseconds of a clock that never goes back. */
  now(): number;
  /** The device's clock, in milliseconds since 1970. */
  date(): number;
  nextFrame(fn: (now: number) => void): void;
  /** Calls `fn` once after this time. The returned function cancels the call. */
  after(ms: number, fn: () => void): () => void;

  attach(sink: InputSink): void;
  /** Sets how much of the design is visible, in design units, with `bleed` more above and below. */
  setView(width: number, height: number, bleed: number): void;

  /** Width of one line in design units. */
  textWidth(text: string, style: TextStyle): number;
  draw(root: DrawGroup): DrawStats;

  openTextEntry(options: TextEntryOptions): TextEntry;
  /** `onLost` is called when a film cannot be loaded. For a page the browser does not tell. */
  openWebPage(url: string, onLost: () => void): WebPage;

  // The `read…` functions try again when the network fails, and reject with `FileGone` if the server has no such file.
  // They also try again when `parse` throws, since a file may come cut.

  /** If a file `mayHaveChanged`, a cached copy is used only after the server has confirmed it. */
  readText<T>(url: string, parse: (text: string) => T, options?: { mayHaveChanged?: boolean }): Promise<T>;
  readBytes<T>(url: string, parse: (bytes: Uint8Array) => T): Promise<T>;
  readPicture(url: string): Promise<Picture>;
  /** A part of a decoded picture, in stored pixels. */
  cutPicture(page: Picture, x: number, y: number, width: number, height: number): Picture;
  /** @param loop the part that is repeated by looping voices; by default the whole sound */
  readSound(url: string, loop?: LoopMarks): Promise<SoundClip>;

  /** The addresses of scripts that can be read ahead. */
  readonly scripts: readonly string[];
  /**
   * Reads a file that may be needed soon, and keeps it as it came, unless it has been read before. False if the line
   * fails: then the file is read when it is needed.
   */
  readAhead(url: string): Promise<boolean>;

  readonly store: KeyValueStore | null;
  readonly platform: PlatformFacts;
}

/** The backend in use, set once at the start. Nothing may ask for it while modules load. */
export let backend: Backend;

export function useBackend(chosen: Backend): void {
  backend = chosen;
}
