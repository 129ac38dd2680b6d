import { Howl, Howler, type HowlOptions } from 'howler';
import type { SoundClip, SoundOptions, SoundVoice } from '../backend';
import { PAUSES_MS } from './files';

/**
 * Browsers allow sound only after a gesture. What loops (music) is remembered until then and starts with the first
 * touch; single effects are dropped, or they would all sound at once.
 */
class Gate {
  isOpen = false;
  private readonly waiting = new Set<() => void>();

  constructor() {
    // Reading the volume makes howler open the audio context.
    Howler.volume();
    const context = Howler.ctx as AudioContext | null;
    const open = () => {
      if (this.isOpen || (context && context.state !== 'running')) return;
      this.isOpen = true;
      for (const start of this.waiting) start();
      this.waiting.clear();
    };
    context?.addEventListener('statechange', open);
    const resume = () => context?.resume().then(open, () => {});
    for (const gesture of ['pointerup', 'touchend', 'keydown']) {
      document.addEventListener(gesture, () => this.isOpen || resume(), { capture: true });
    }
    open();
  }

  /** The result takes the start back. */
  whenOpen(start: () => void): () => void {
    this.waiting.add(start);
    return () => this.waiting.delete(start);
  }
}

let gate: Gate | null = null;

export function readSound(url: string): Promise<SoundClip> {
  gate ??= new Gate();
  return new Promise((resolve, reject) => {
    const howl: Howl = openHowl(url, {
      onload: () => resolve(new HowlClip(url, howl)),
      onloaderror: (_id, error) => reject(new Error(`${url}: ${error}`)),
    });
  });
}

/** Tries again after a failure. What is to be played meanwhile waits in the howl. */
function openHowl(url: string, { onload, onloaderror }: Pick<HowlOptions, 'onload' | 'onloaderror'> = {}): Howl {
  const pauses = [...PAUSES_MS];
  const howl: Howl = new Howl({
    src: [url],
    onload,
    onloaderror: (id, error) => {
      const pause = pauses.shift();
      if (pause) setTimeout(() => howl.state() === 'loading' && howl.load(), pause);
      else onloaderror?.(id, error);
    },
  });
  return howl;
}

class HowlClip implements SoundClip {
  private voices = 0;
  private isUnwanted = false;

  readonly duration: number;

  constructor(
    private readonly url: string,
    private howl: Howl,
  ) {
    this.duration = howl.duration();
  }

  play(options: SoundOptions): SoundVoice {
    this.isUnwanted = false;
    this.voices++;
    if (this.howl.state() === 'unloaded') this.howl = openHowl(this.url);
    return new HowlVoice(this.howl, options, () => {
      this.voices--;
      if (this.isUnwanted) this.unload();
    });
  }

  /** Waits for the end of what is being played. */
  unload(): void {
    this.isUnwanted = this.voices > 0;
    if (!this.isUnwanted) this.howl.unload();
  }
}

class HowlVoice implements SoundVoice {
  /** Null until the browser allows sound. */
  private id: number | null = null;
  private from: number;
  private isOver = false;
  private forget: () => void = () => {};

  constructor(
    private readonly howl: Howl,
    private readonly options: SoundOptions,
    private readonly onGone: () => void,
  ) {
    this.from = options.from;
    if (gate?.isOpen || options.loop) this.resume();
    else queueMicrotask(this.onEnd);
  }

  get currentTime(): number {
    return this.id === null ? this.from : Number(this.howl.seek(this.id)) || 0;
  }

  setVolume(volume: number): void {
    this.options.volume = volume;
    if (this.id !== null) this.howl.volume(volume, this.id);
  }

  setLoop(loop: boolean): void {
    this.options.loop = loop;
    if (this.id !== null) this.howl.loop(loop, this.id);
  }

  seek(seconds: number): void {
    this.from = seconds;
    if (this.id !== null) this.howl.seek(seconds, this.id);
  }

  pause(): void {
    this.forget();
    if (this.id !== null) this.howl.pause(this.id);
  }

  resume(): void {
    if (this.isOver) return;
    if (this.id !== null) this.howl.play(this.id);
    else if (gate?.isOpen) this.begin();
    else this.forget = gate?.whenOpen(() => this.begin()) ?? this.forget;
  }

  stop(): void {
    if (this.isOver) return;
    this.forget();
    if (this.id !== null) this.howl.stop(this.id);
    this.end();
  }

  private begin(): void {
    const id = this.howl.play();
    this.id = id;
    this.howl.volume(this.options.volume, id);
    this.howl.loop(this.options.loop, id);
    if (this.from) this.howl.seek(this.from, id);
    this.howl.on('end', this.onEnd, id);
  }

  /** Looping clips report the end of each pass. */
  private readonly onEnd = (): void => {
    if (this.isOver || (this.options.loop && this.id !== null)) return;
    this.end();
    this.options.onEnd();
  };

  private end(): void {
    this.isOver = true;
    if (this.id !== null) this.howl.off('end', this.onEnd, this.id);
    this.onGone();
  }
}
