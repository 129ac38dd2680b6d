import type { SoundClip, SoundOptions, SoundVoice } from '../backend';
import { type LoopMarks, Playhead } from '../playhead';
import { readFile } from './files';

/** Seconds. Cut within a wave, a sound would click. */
const SOFTLY = 0.05;
/** Longer ones are music, whose samples are given up while nobody plays it: a minute takes 23 MB. */
const LONGEST_KEPT_SECONDS = 10;
const UNUSED_AFTER_MS = 5000;
/** A change of volume comes nearer by two thirds in each; what then is left of it is not heard. */
const GLIDE_STEPS = 6;
/** So long after a gesture the device may still be waking up. */
const WAKING_MS = 500;

let context: AudioContext | null = null;
let wokenAt = Number.NEGATIVE_INFINITY;

const output = (): AudioContext => {
  context ??= new AudioContext();
  return context;
};

/** Browsers allow sound only after a gesture, phones take it away for a call, and a hidden page is silent. */
export function watchPage(): void {
  const wake = () => {
    if (document.hidden || context?.state === 'running') return;
    wokenAt = performance.now();
    output()
      .resume()
      .catch(() => {});
  };
  for (const gesture of ['pointerup', 'touchend', 'keydown']) {
    document.addEventListener(gesture, wake, { capture: true });
  }
  document.addEventListener('visibilitychange', () => {
    if (document.hidden) context?.suspend().catch(() => {});
    else if (context) wake();
  });
}

/** Effects that come while the device is silent are dropped, or they would all sound at once later. */
const isAudible = (): boolean =>
  !document.hidden && (output().state === 'running' || performance.now() - wokenAt < WAKING_MS);

export function readSound(url: string, loop?: LoopMarks): Promise<SoundClip> {
  return readFile(url, async (answer) => {
    const bytes = await answer.arrayBuffer();
    return new WebClip(bytes, await decode(bytes), loop);
  });
}

/** The browser takes away the bytes that it is given. */
const decode = (bytes: ArrayBuffer): Promise<AudioBuffer> => output().decodeAudioData(bytes.slice(0));

class WebClip implements SoundClip {
  readonly duration: number;
  readonly loop: LoopMarks;
  private samples: Promise<AudioBuffer> | null;
  private voices = 0;

  constructor(
    private readonly bytes: ArrayBuffer,
    samples: AudioBuffer,
    loop?: LoopMarks,
  ) {
    this.duration = samples.duration;
    this.loop = loop ?? [0, samples.duration];
    this.samples = Promise.resolve(samples);
    // It may have come too late to be played.
    setTimeout(() => this.rest(), UNUSED_AFTER_MS);
  }

  play(options: SoundOptions): SoundVoice {
    return new WebVoice(this, options);
  }

  hold(): Promise<AudioBuffer> {
    this.voices++;
    this.samples ??= decode(this.bytes);
    return this.samples;
  }

  letGo(): void {
    this.voices--;
    this.rest();
  }

  /** Whoever still plays it has the samples. */
  unload(): void {
    this.samples = null;
  }

  private rest(): void {
    if (this.voices === 0 && this.duration > LONGEST_KEPT_SECONDS) this.unload();
  }
}

class WebVoice implements SoundVoice {
  private readonly head: Playhead;
  private samples: AudioBuffer | null = null;
  private strain: Strain | null = null;
  private isPaused = false;
  private isOver = false;

  constructor(
    private readonly clip: WebClip,
    private readonly options: SoundOptions,
  ) {
    this.head = new Playhead(options.from, () => output().currentTime);
    this.setLoop(options.loop);
    clip.hold().then(
      (samples) => {
        this.samples = samples;
        // Looping ones wait for the device.
        if (options.loop || isAudible()) this.begin(options.fade);
        else this.finish();
      },
      () => this.finish(),
    );
  }

  get currentTime(): number {
    return this.head.seconds;
  }

  setVolume(volume: number): void {
    this.options.volume = volume;
    this.strain?.glide(volume, SOFTLY);
  }

  setLoop(loop: boolean): void {
    this.head.loop = loop ? this.clip.loop : null;
    this.strain?.setLoop(this.head.loop);
  }

  seek(seconds: number): void {
    this.silence(SOFTLY);
    this.head.seconds = seconds;
    this.begin(SOFTLY);
  }

  pause(): void {
    this.isPaused = true;
    this.silence(SOFTLY);
  }

  resume(): void {
    this.isPaused = false;
    this.begin(SOFTLY);
  }

  stop(fade: number): void {
    if (this.isOver) return;
    this.silence(fade);
    this.end();
  }

  private begin(fade: number): void {
    if (!this.samples || this.strain || this.isPaused || this.isOver) return;
    const strain = new Strain(this.samples, this.options, this.head, fade, () => {
      if (this.strain === strain) this.finish();
    });
    this.strain = strain;
    this.head.run();
  }

  private silence(fade: number): void {
    this.strain?.fadeOut(fade);
    this.strain = null;
    this.head.halt();
  }

  private finish(): void {
    if (this.isOver) return;
    this.end();
    this.options.onEnd();
  }

  private end(): void {
    this.isOver = true;
    this.samples = null;
    this.clip.letGo();
  }
}

/** What is heard between a start and a stop. The device begins each anew. */
class Strain {
  private readonly source: AudioBufferSourceNode;
  private readonly gain: GainNode;

  constructor(samples: AudioBuffer, { volume, rate }: SoundOptions, head: Playhead, fade: number, onEnd: () => void) {
    const device = output();
    this.source = device.createBufferSource();
    this.gain = device.createGain();
    this.source.buffer = samples;
    this.source.playbackRate.value = rate;
    this.source.connect(this.gain).connect(device.destination);
    this.source.onended = () => {
      this.gain.disconnect();
      onEnd();
    };
    this.setLoop(head.loop);
    this.gain.gain.value = fade ? 0 : volume;
    if (fade) this.glide(volume, fade);
    this.source.start(0, this.whole(head.seconds));
  }

  setLoop(loop: LoopMarks | null): void {
    this.source.loop = loop !== null;
    if (!loop) return;
    this.source.loopStart = this.whole(loop[0]);
    this.source.loopEnd = this.whole(loop[1]);
  }

  /** Takes over from whatever change is still going on. */
  glide(volume: number, seconds: number): void {
    this.gain.gain.setTargetAtTime(volume, output().currentTime, seconds / GLIDE_STEPS);
  }

  fadeOut(seconds: number): void {
    this.glide(0, seconds);
    this.source.stop(output().currentTime + seconds);
  }

  /** Between two samples, the device would blur all that follows. */
  private whole(seconds: number): number {
    const { sampleRate } = this.source.buffer!;
    return Math.round(seconds * sampleRate) / sampleRate;
  }
}
