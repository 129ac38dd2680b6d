import type { SoundClip, SoundOptions, SoundVoice } from '../backend';
import { type LoopMarks, Playhead } from '../playhead';
import { readFile } from './files';
import { Mp3 } from './mp3';

/** Seconds. Cut within a wave, a sound would click. */
const SOFTLY = 0.05;
/** A change of volume comes nearer by two thirds in each; what then is left of it is not heard. */
const GLIDE_STEPS = 6;
/** Seconds in which the device surely has taken up a sound, so that the next can follow it to the sample. */
const AHEAD = 0.05;
/** So long after a gesture the device may still be waking up. */
const WAKING_MS = 500;
/** In bytes. A beginner, whom the guide speaks to, would come to 80 MB, whose files take 3. */
const MOST_DECODED = 16 * 2 ** 20;

let context: AudioContext | null = null;
let wokenAt = Number.NEGATIVE_INFINITY;

const output = (): AudioContext => {
  context ??= new AudioContext();
  return context;
};

/** Browsers allow sound only after a gesture, phones take it away for a call, and a hidden page is silent. */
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

/** Effects that come while the device is silent are dropped, or they would all sound at once later. */
function isAudible(): boolean {
  const { state } = output();
  const isWaking = state === 'suspended' && performance.now() - wokenAt < WAKING_MS;
  return !document.hidden && (state === 'running' || isWaking);
}

export async function readSound(url: string, loop?: LoopMarks): Promise<SoundClip> {
  // Fails where the browser has no sound, before anything is fetched.
  output();
  return readFile(url, async (answer) => {
    const bytes = await answer.arrayBuffer();
    const sound = (loop && (await openMusic(bytes, loop))) ?? (await Samples.open(bytes));
    if (loop && sound.seconds < loop[1]) throw new Error(`${url} came cut`);
    return new WebClip(sound, loop);
  });
}

/** Null where the browser, or the format, does not allow to decode a piece alone. */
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

  /** Its memory goes with the last who knows it. */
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
    // What loops waits for the device.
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

/** An effect. One that has not been heard for long is decoded again, which takes some milliseconds. */
class Samples {
  /** Whatever was played last stands last. */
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

/** The device takes away the bytes that it decodes. */
const decode = (file: ArrayBuffer): Promise<AudioBuffer> => output().decodeAudioData(file.slice(0));

const sizeOf = ({ length, numberOfChannels }: AudioBuffer): number => length * numberOfChannels * 4;

/** Decoded a few seconds ahead: a whole piece would take 30 MB, hold up the game for a moment, and begin late. */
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
      // This piece is heard now.
      await before;
      before = now;
    }
    await before;
  }
}

interface Span {
  /** Seconds of the samples. */
  from: number;
  seconds?: number;
  loop?: LoopMarks | null;
  /** By the device's clock; by itself at once. */
  when?: number;
}

/** What a voice plays between two pauses, with one volume. */
class Channel {
  isOpen = true;
  private readonly gain = output().createGain();
  private readonly sources = new Set<AudioBufferSourceNode>();

  /** @param rise seconds for it, once there is something to hear; none are left after that */
  constructor(
    private readonly options: SoundOptions,
    private rise: number,
  ) {
    this.gain.gain.value = rise ? 0 : options.volume;
    this.gain.connect(output().destination);
  }

  /** Ends with the sound. */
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

  /** Takes over from whatever change is going on or still to come. */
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
