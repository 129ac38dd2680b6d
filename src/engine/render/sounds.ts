import type { SoundClip, SoundOptions, SoundVoice } from '../backend';
import { type LoopMarks, Playhead } from '../playhead';
import { readFile } from './files';
import { Mp3 } from './mp3';

/** Seconds for a short fade, since a sound that is cut off suddenly would click. */
const SOFTLY = 0.05;
/** How many time constants a change of volume takes. Each covers two thirds of the way that is still left. */
const GLIDE_STEPS = 6;
/** A sound is planned this many seconds ahead, so that the device begins it exactly in time and the next fits to it. */
const AHEAD = 0.05;
/** For this long after a gesture, the sound device may still be starting. */
const WAKING_MS = 500;
/** Bytes of decoded effects that are kept. All that a beginner hears would take 80 MB, but only 3 MB as files. */
const MOST_DECODED = 16 * 2 ** 20;

let context: AudioContext | null = null;
let wokenAt = Number.NEGATIVE_INFINITY;

const output = (): AudioContext => {
  context ??= new AudioContext();
  return context;
};

/** Starts sound at each gesture: browsers demand one, and phones stop sound for calls. A hidden page is silent. */
export function watchPage(): void {
  if (!globalThis.AudioContext) return;
  const update = () => {
    const device = output();
    if (!document.hidden) wokenAt = performance.now();
    (document.hidden ? device.suspend() : device.resume()).catch(() => {});
  };
  for (const event of ['pointerup', 'touchend', 'keydown', 'visibilitychange']) {
    document.addEventListener(event, update, { capture: true });
  }
}

/** Whether an effect would be heard now. Others are dropped, or they would all sound at once later. */
function isAudible(): boolean {
  const { state } = output();
  const isWaking = state === 'suspended' && performance.now() - wokenAt < WAKING_MS;
  return !document.hidden && (state === 'running' || isWaking);
}

export async function readSound(url: string, loop?: LoopMarks): Promise<SoundClip> {
  // Throws in a browser without sound, before anything is fetched.
  output();
  return readFile(url, async (file) => {
    const bytes = await file.arrayBuffer();
    const sound = (loop && (await openMusic(bytes, loop))) ?? (await Samples.open(bytes));
    if (loop && sound.seconds < loop[1]) throw new Error(`${url} came cut`);
    return new WebClip(sound, loop);
  });
}

/** Null if the file's format or the browser does not allow to decode single pieces. */
async function openMusic(bytes: ArrayBuffer, [from, to]: LoopMarks): Promise<Music | null> {
  const mp3 = Mp3.open(bytes);
  if (!mp3) return null;
  const { sampleRate } = output();
  const piece = mp3.pieceAt(Math.round(from * sampleRate), Math.round(to * sampleRate), sampleRate);
  const samples = await output()
    .decodeAudioData(piece.bytes)
    .catch(() => null);
  return samples && samples.length >= piece.from + piece.length ? new Music(mp3) : null;
}

class WebClip implements SoundClip {
  readonly duration: number;
  readonly loop: LoopMarks;

  constructor(
    readonly sound: Samples | Music,
    loop?: LoopMarks,
  ) {
    this.duration = sound.seconds;
    this.loop = loop ?? [0, this.duration];
  }

  play(options: SoundOptions): SoundVoice {
    return new WebVoice(this, options);
  }

  /** Nothing to do: the memory is freed when nobody refers to the clip any more. */
  unload(): void {}
}

class WebVoice implements SoundVoice {
  private readonly head: Playhead;
  private channel: Channel | null = null;
  private isOver = false;

  constructor(
    private readonly clip: WebClip,
    private readonly options: SoundOptions,
  ) {
    this.head = new Playhead(options.from, () => output().currentTime);
    this.head.loop = options.loop ? clip.loop : null;
    // A looping sound begins even when the device is silent, and is heard when the device has started.
    if (options.loop || isAudible()) this.begin(options.fade);
    else queueMicrotask(() => this.finish());
  }

  get currentTime(): number {
    return this.head.seconds;
  }

  setVolume(volume: number): void {
    this.options.volume = volume;
    this.channel?.takeVolume();
  }

  setLoop(loop: boolean): void {
    const marks = loop ? this.clip.loop : null;
    if (marks === this.head.loop) return;
    this.head.loop = marks;
    if (this.channel) this.seek(this.head.seconds);
  }

  seek(seconds: number): void {
    const isPlaying = this.channel !== null;
    this.pause();
    this.head.seconds = seconds;
    if (isPlaying) this.resume();
  }

  pause(): void {
    this.silence(SOFTLY);
  }

  resume(): void {
    if (!this.channel && !this.isOver) this.begin(SOFTLY);
  }

  stop(fade: number): void {
    this.isOver = true;
    this.silence(fade);
  }

  private begin(fade: number): void {
    const channel = new Channel(this.options, fade);
    this.channel = channel;
    void this.clip.sound.play(channel, this.head).then(() => {
      if (this.channel === channel) this.finish();
    });
  }

  private silence(fade: number): void {
    this.channel?.close(fade);
    this.channel = null;
    this.head.halt();
  }

  private finish(): void {
    if (this.isOver) return;
    this.stop(0);
    this.options.onEnd();
  }
}

/** A sound effect. If it was not played for a long time it is decoded again, which takes some milliseconds. */
class Samples {
  /** Decoded effects; the one that was played last stands at the end. */
  private static readonly decoded = new Map<Samples, AudioBuffer>();

  private constructor(
    private readonly file: ArrayBuffer,
    readonly seconds: number,
  ) {}

  static async open(file: ArrayBuffer): Promise<Samples> {
    const samples = await decode(file);
    const effect = new Samples(file, samples.duration);
    effect.keep(samples);
    return effect;
  }

  async play(channel: Channel, head: Playhead): Promise<void> {
    const samples = Samples.decoded.get(this) ?? (await decode(this.file).catch(() => null));
    if (!samples || !channel.isOpen) return;
    this.keep(samples);
    head.run();
    await channel.play(samples, { from: head.seconds, loop: head.loop });
  }

  private keep(samples: AudioBuffer): void {
    const { decoded } = Samples;
    decoded.delete(this);
    decoded.set(this, samples);
    let size = [...decoded.values()].reduce((sum, one) => sum + sizeOf(one), 0);
    for (const [oldest, one] of decoded) {
      if (size <= MOST_DECODED) return;
      decoded.delete(oldest);
      size -= sizeOf(one);
    }
  }
}

/** Decodes a copy, because the browser takes the bytes that it decodes away from us. */
const decode = (file: ArrayBuffer): Promise<AudioBuffer> => output().decodeAudioData(file.slice(0));

const sizeOf = ({ length, numberOfChannels }: AudioBuffer): number => length * numberOfChannels * 4;

/** Music, decoded a few seconds ahead. A whole piece would take 30 MB, stop the game for a moment and begin late. */
class Music {
  constructor(private readonly mp3: Mp3) {}

  get seconds(): number {
    return this.mp3.seconds;
  }

  async play(channel: Channel, head: Playhead): Promise<void> {
    const device = output();
    const { sampleRate } = device;
    const samplesOf = (seconds: number) => Math.round(seconds * sampleRate);
    const [start, end] = (head.loop ?? [0, this.seconds]).map(samplesOf) as [number, number];
    let place = samplesOf(head.seconds);
    let when = 0;
    let before: Promise<void> | null = null;
    while (channel.isOpen && place < end) {
      const { bytes, from, length } = this.mp3.pieceAt(place, end, sampleRate);
      const samples = await device.decodeAudioData(bytes).catch(() => null);
      if (!channel.isOpen || !samples) break;
      when = Math.max(when, samplesOf(device.currentTime + AHEAD));
      const now = channel.play(samples, {
        from: from / sampleRate,
        seconds: length / sampleRate,
        when: when / sampleRate,
      });
      head.run();
      when += length;
      place += length;
      if (place === end && head.loop) place = start;
      // Waits until the piece before has ended, so that only one is decoded ahead.
      await before;
      before = now;
    }
    await before;
  }
}

interface Span {
  /** Where to begin in the samples, in seconds. */
  from: number;
  seconds?: number;
  loop?: LoopMarks | null;
  /** When to begin, by the device's clock in seconds; by default at once. */
  when?: number;
}

/** All that a voice plays between two pauses, with one common volume. */
class Channel {
  isOpen = true;
  private readonly gain = output().createGain();
  private readonly sources = new Set<AudioBufferSourceNode>();

  /** @param rise seconds of the fade at the start; set to 0 once that has begun */
  constructor(
    private readonly options: SoundOptions,
    private rise: number,
  ) {
    this.gain.gain.value = rise ? 0 : options.volume;
    this.gain.connect(output().destination);
  }

  /** Resolves when the sound has ended. */
  play(samples: AudioBuffer, { from, seconds, loop, when = 0 }: Span): Promise<void> {
    const source = output().createBufferSource();
    source.buffer = samples;
    source.playbackRate.value = this.options.rate;
    if (loop) Object.assign(source, { loop: true, loopStart: loop[0], loopEnd: loop[1] });
    source.connect(this.gain);
    source.start(when, from, seconds);
    if (this.rise) this.glide(this.options.volume, this.rise, when);
    this.rise = 0;
    this.sources.add(source);
    return new Promise((resolve) => {
      source.onended = () => {
        this.sources.delete(source);
        this.rest();
        resolve();
      };
    });
  }

  takeVolume(): void {
    if (!this.rise) this.glide(this.options.volume, SOFTLY);
  }

  close(fade: number): void {
    this.isOpen = false;
    this.glide(0, fade);
    for (const source of this.sources) source.stop(output().currentTime + fade);
    this.rest();
  }

  /** Changes the volume smoothly, and cancels earlier changes. */
  private glide(volume: number, seconds: number, when = 0): void {
    const { gain } = this.gain;
    const now = output().currentTime;
    gain.cancelScheduledValues(now);
    gain.setTargetAtTime(volume, Math.max(now, when), seconds / GLIDE_STEPS);
  }

  private rest(): void {
    if (!this.isOpen && this.sources.size === 0) this.gain.disconnect();
  }
}
