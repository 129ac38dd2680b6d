/**
 * The one seam between the engine and the outside: screen, page, clock, sound, files.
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

/** A decoded picture, or a part of an atlas page. Handles are made and understood by the backend alone. */
export interface Picture {
  /** Size in design units: pictures are stored at twice that. */
  readonly width: number;
  readonly height: number;
  readonly textureId: string;
  readonly atlasId: string | null;
  readonly handle: unknown;
  /** Decodes it ahead, so that it shows without holding up a frame; null when nothing has to be done for that. */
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
  /** When the finger did it, in milliseconds: a busy page hears of it late. */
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
   * `isCovered` = nothing of the game is seen, since the page asks to turn the phone.
   */
  resize(width: number, height: number, notch?: number, isCovered?: boolean): void;
  /** A font has arrived: texts have other shapes and widths than before. */
  fontArrived(): void;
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
  /** What the browser's password manager may fill in: "username", "current-password", "new-password". */
  autocomplete?: string;
  onInput(text: string): void;
  /** The player has come from another input with the Tab key. */
  onTab(): void;
  /** Tab (1) or Shift and Tab (-1), in an input whose neighbours the browser does not know. */
  onTabAway(step: 1 | -1): void;
  onReturn(): void;
  onEnd(): void;
}

/** A text input over a box. Until it is edited it lies there unseen: the password manager may fill it. */
export interface TextEntry {
  setText(text: string): void;
  place(box: OverlayBox): void;
  /** Puts the cursor into it. */
  edit(): void;
  /** What is typed next replaces the text. */
  selectAll(): void;
  /** Ends the editing; it may be edited again. */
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
  /** 1.1 is a tenth faster, and higher. */
  rate: number;
  /** Seconds in which it rises to its volume. */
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
  /** @param fade seconds in which it falls silent */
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
  /** In small letters; empty without a browser. */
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

export interface Backend {
  /** Monotonic clock in milliseconds. */
  now(): number;
  /** The device's clock, in milliseconds since 1970. */
  date(): number;
  nextFrame(fn: (now: number) => void): void;
  /** One-shot timer; the result cancels it. */
  after(ms: number, fn: () => void): () => void;

  attach(sink: InputSink): void;
  /** Tells the page how much of the design is visible, with `bleed` more above and below, after fitting it to the window. */
  setView(width: number, height: number, bleed: number): void;

  /** Width of one line in design units. */
  textWidth(text: string, style: TextStyle): number;
  draw(root: DrawGroup): DrawStats;

  openTextEntry(options: TextEntryOptions): TextEntry;
  /** `onLost` tells of a film that can't be had; nobody learns that of a page. */
  openWebPage(url: string, onLost: () => void): WebPage;

  // These try again after a bad moment of the network. A file that the server does not have rejects with `FileGone`.

  /** Of a file that `mayHaveChanged`, no cached copy counts before the server has confirmed it. */
  readText(url: string, options?: { mayHaveChanged?: boolean }): Promise<string>;
  readBytes(url: string): Promise<Uint8Array>;
  readPicture(url: string): Promise<Picture>;
  /** A part of a decoded picture, in stored pixels. */
  cutPicture(page: Picture, x: number, y: number, width: number, height: number): Picture;
  /** @param loop where looping voices go round; by itself from end to end */
  readSound(url: string, loop?: LoopMarks): Promise<SoundClip>;

  readonly store: KeyValueStore | null;
  readonly platform: PlatformFacts;
}

/** The backend in use, set once at the start. Nothing may ask for it while modules load. */
export let backend: Backend;

export function useBackend(chosen: Backend): void {
  backend = chosen;
}
